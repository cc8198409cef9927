"""Sounds of the player's body, the monster, the rat, tools and traps."""
import numpy as np
from house import *


def step(seed, body, hardness, grit=0.0):
    r = rng(seed)
    heel = struck(.18, [(f * r.uniform(.92, 1.08), d, a) for f, d, a in body], hardness, seed)
    toe = struck(.15, [(f * r.uniform(1.1, 1.3), d * .8, a) for f, d, a in body], hardness * 1.3, seed + 1)
    scrape = band(noise(.1, seed + 2, 1), 700, 4500) * np.hanning(int(.1 * RATE))
    return place(.4, (0, heel, 1), (.075, toe, .45), (.02, scrape, grit))


CARPET = [(72, .05, 1), (120, .04, .6), (190, .03, .3)]


def breath(seconds, inward, seed):
    x = noise(seconds, seed)
    low, high = (900, 3600) if inward else (450, 2300)
    return (band(x, low, high) + .4 * band(x, low * .5, low)) * np.hanning(int(seconds * RATE)) ** .8


def voice(seconds, pitch, formants, rough, seed):
    """A throat: a rattling source through resonances that may move."""
    t = time(seconds)
    f = np.interp(t, *zip(*pitch)) * (1 + .03 * band(noise(seconds, seed), high=25) / .03 * .03)
    phase = 2 * np.pi * np.cumsum(f) / RATE
    source = np.sum([np.sin(k * phase) / k ** .8 for k in range(1, 24)], axis=0)
    rattle = 1 - rough * (np.sin(phase / 3) > .3)
    source = source * rattle + noise(seconds, seed + 1) * rough * .5
    return ringing(source, [(f, .012, a) for f, a in formants])


def growl(x, drive):
    """Distorts a voice to a growl, always at the same level."""
    return np.tanh(x / np.abs(x).max() * drive)


def fall():
    return room(place(1.2, (0, band(noise(.35, 710, 1), 200, 1600) * envelope(.35, (0, 0), (.35, 1)), .15), (.35, struck(.6, CARPET, 700, 711), 2), (.42, struck(.5, PLANK, 900, 712), 1)), .7, .3)


def trap_close():
    jaw = struck(.9, [(f * .8, d * .8, a) for f, d, a in IRON], 10000, 720)
    return room(place(1.3, (0, struck(.2, [(900, .05, 1), (2400, .04, .8)], 9000, 721), .4), (.04, jaw, 1.6), (.17, chain(), .3)), .7, .3, 6000)


def trap_set():
    return room(place(1.4, (0, creak(.9, [(0, 60), (.9, 120)], IRON, 730) * envelope(.9, (0, .2), (.8, 1), (.9, .2)), 1.3), (.92, padlock(), 1)), .5, .2)


def tool_drop(heavy):
    body = [(f * (.55 if heavy else 1.3), d * (.6 if heavy else .25), a) for f, d, a in IRON]
    return room(place(1.1, *[(t, struck(.5, body, 5000 if heavy else 9000, 740 + i), v) for i, (t, v) in enumerate(((0, 1), (.19, .45), (.3, .22), (.36, .1)))],
                      (0, struck(.3, PLANK, 900, 745), 1.2 if heavy else .3)), .5, .25)


def take():
    return place(.3, (0, band(noise(.2, 750, 1), 600, 5000) * np.hanning(int(.2 * RATE)), .25), (.12, struck(.15, [(f, d * .1, a) for f, d, a in IRON], 8000, 751), .35))


def buttons():
    return place(.45, *[(i * .05 + .01 * (i % 3), struck(.12, [(2300 + 260 * i, .03, .8), (4100 + 190 * i, .02, .6)], 9000, 760 + i), .9 - i * .1) for i in range(6)])


def key_use():
    ticks = [(.05 + i * .045, struck(.05, [(2600, .015, 1), (4200, .01, .7)], 9000, 770 + i), .4) for i in range(5)]
    return place(.7, *ticks, (.42, padlock(), 1))


def craft_insert():
    return room(place(.5, (0, struck(.3, WOOD, 2600, 780), 1), (.05, struck(.25, [(f, d * .2, a) for f, d, a in IRON], 7000, 781), .5)), .3, .15)


def craft_done():
    return room(place(1.6, (0, craft_insert(), .7), *[(.12 + i * .09, struck(1.2, [(f, .9, .6), (f * 2.76, .2, .2)], 7000, 790 + i), .4) for i, f in enumerate((587, 880, 1175))]), .8, .25)


def crossbow():
    return room(place(.7, (0, struck(.5, [(98, .25, 1), (196, .18, .6), (294, .1, .4)], 6000, 810), 1), (.01, band(noise(.25, 811), 1200, 7000) * decay(.25, .03), .35)), .4, .2)


SOUNDS = {
    'Fall': (fall, -17),
    'TrapClose': (trap_close, -13), 'TrapSet': (trap_set, -20),
    'ToolDropLight': (lambda: tool_drop(False), -21), 'ToolDropHeavy': (lambda: tool_drop(True), -17), 'ToolTake': (take, -25),
    'ButtonsTake': (buttons, -23), 'KeyUse': (key_use, -22), 'CraftInsert': (craft_insert, -21), 'CraftDone': (craft_done, -20),
    'Crossbow': (crossbow, -16),
}
LOOPS = {}
