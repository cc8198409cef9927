"""The player's body, the monster, the rat, tools and traps."""
import numpy as np
from house import *


def step(seed, body, hardness, grit=0.0):
    r = rng(seed)
    heel = struck(.18, [(f * r.uniform(.92, 1.08), d, a) for f, d, a in body], hardness, seed)
    toe = struck(.15, [(f * r.uniform(1.1, 1.3), d * .8, a) for f, d, a in body], hardness * 1.3, seed + 1)
    scrape = band(noise(.1, seed + 2, 1), 700, 4500) * np.hanning(int(.1 * RATE))
    return place(.4, (0, heel, 1), (.075, toe, .45), (.02, scrape, grit))


STONE = [(210, .02, .8), (480, .015, .7), (1150, .012, .6), (2300, .01, .4)]
CARPET = [(72, .05, 1), (120, .04, .6), (190, .03, .3)]


def breath(seconds, inward, seed):
    x = noise(seconds, seed)
    low, high = (900, 3600) if inward else (450, 2300)
    return (band(x, low, high) + .4 * band(x, low * .5, low)) * np.hanning(int(seconds * RATE)) ** .8


def breathing():
    parts, at = [], 0
    for i in range(6):
        parts += [(at, breath(.42, True, 500 + i), .7), (at + .5, breath(.5, False, 520 + i), 1)]
        at += 1.1
    return seamless(place(at + .6, *parts), .6)


def heartbeat():
    def thump(f, seed):
        t = time(.25)
        drop = f * t + 4 * (1 - np.exp(-t * 30))
        return (np.sin(2 * np.pi * drop) * np.exp(-t * 20) + band(noise(.25, seed), high=160) * np.exp(-t * 30) * .4) * envelope(.25, (0, 0), (.006, 1), (.15, 1), (.25, 0))
    beats = [part for i in range(6) for part in ((i * .8, thump(58, i), 1), (i * .8 + .26, thump(50, i + 9), .7))]
    # What small speakers can't play is heard by its overtones.
    return np.tanh(place(4.8, *beats) * 2.2)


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
    """An overdriven throat, at the same level whatever went in."""
    return np.tanh(x / np.abs(x).max() * drive)


def monster_idle():
    x = voice(3.2, [(0, 62), (1, 78), (2, 58), (3.2, 45)], [(420, 1), (980, .6), (2400, .3)], .7, 600) * envelope(3.2, (0, 0), (.5, 1), (1.4, .4), (2, .9), (3.2, 0))
    lullaby = place(3.2, *[(.3 + i * .5, struck(1.2, [(f, .9, .5), (f * 2.76, .3, .2), (f * 5.4, .1, .1)], 7000, 610 + i), .06) for i, f in enumerate((880, 698, 587, 659))])
    return room(growl(x, 1) * .6 + lullaby, 1.1, .4, 2800)


def monster_notice():
    x = voice(1.3, [(0, 120), (.4, 330), (1.3, 170)], [(700, 1), (1500, .8), (3200, .5)], .5, 620)
    return room(growl(x * envelope(1.3, (0, 0), (.1, 1), (.8, .7), (1.3, 0)), 2), 1.2, .4)


def monster_scream():
    high = voice(2.1, [(0, 260), (.25, 690), (1.3, 610), (2.1, 220)], [(1100, 1), (2300, .9), (3900, .7)], .6, 640)
    low = voice(2.1, [(0, 70), (.4, 130), (2.1, 60)], [(380, 1), (900, .7)], .8, 650)
    return room(growl((growl(high, 1.6) + .8 * growl(low, 2)) * envelope(2.1, (0, .1), (.08, 1), (1.4, .9), (2.1, 0)), 1.5), 1.5, .45)


def monster_attack():
    swish = band(noise(.35, 660), 500, 4000) * np.hanning(int(.35 * RATE)) ** 2
    bite = struck(.4, [(90, .2, 1), (160, .15, .8), (2600, .02, .5)], 3500, 661)
    return place(1.6, (0, swish, .6), (.22, bite, 1.6), (.05, monster_scream()[:int(1.3 * RATE)], .8))


def monster_stun():
    x = voice(1.8, [(0, 420), (.3, 250), (1.8, 50)], [(600, 1), (1400, .6), (2600, .4)], .8, 670)
    return room(growl(x * envelope(1.8, (0, 1), (.5, .8), (1.8, 0)), 2), 1, .35)


def monster_victory():
    notes = (587, 698, 880, 831, 698, 587)
    box = place(5, *[(i * .62, struck(2, [(f * .985, 1.6, .6), (f * 2.76, .4, .25), (f * 5.4, .15, .1)], 8000, 680 + i), .5) for i, f in enumerate(notes)])
    return room(place(5, (0, box, 1), (2.4, monster_idle(), .5)), 1.8, .5)


def monster_step(seed):
    foot = struck(.35, [(55, .16, 1), (88, .12, .9), (170, .07, .5), (420, .03, .25)], 900, seed)
    porcelain = struck(.2, [(2100, .05, .6), (3350, .04, .5)], 9000, seed + 3)
    return room(place(.5, (0, foot, 1), (.05, porcelain, .08), (.02, floor_creak(seed)[:int(.4 * RATE)], .25)), .5, .25)


def rat(seed):
    r = rng(seed)
    parts = []
    for i in range(5):
        n = time(.06)
        f = r.uniform(3200, 5200)
        parts.append((i * .085 + r.uniform(0, .02), np.sin(2 * np.pi * (f * n + 9000 * n * n)) * np.hanning(len(n)), r.uniform(.4, 1)))
    return place(.55, *parts)


def hurt():
    x = voice(.5, [(0, 190), (.12, 240), (.5, 130)], [(650, 1), (1150, .8), (2600, .4)], .35, 700)
    return place(.8, (0, struck(.3, CARPET, 900, 701), 1.2), (.03, growl(x * envelope(.5, (0, 0), (.03, 1), (.5, 0)), 1.5), .5))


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


def shot():
    blast = band(noise(.5, 800), 60, 9000) * decay(.5, .025)
    return room(place(1, (0, blast, 1), (0, struck(.4, [(70, .15, 1), (130, .1, .8)], 4000, 801), 1.2)), 1.6, .6)


def crossbow():
    return room(place(.7, (0, struck(.5, [(98, .25, 1), (196, .18, .6), (294, .1, .4)], 6000, 810), 1), (.01, band(noise(.25, 811), 1200, 7000) * decay(.25, .03), .35)), .4, .2)


def spray():
    return band(noise(1.2, 820), 2500, 12000) * envelope(1.2, (0, 0), (.04, 1), (1, .8), (1.2, 0))


def saw():
    strokes = [(i * .33, band(noise(.28, 830 + i), 700, 5500) * np.hanning(int(.28 * RATE)) * (1 + .8 * np.sign(np.sin(2 * np.pi * 95 * time(.28)))), .6 + .3 * (i % 2)) for i in range(5)]
    return room(ringing(place(1.9, *strokes), WOOD) * 25 + place(1.9, *strokes) * .2, .4, .2)


SOUNDS = {
    'Footstep1': (lambda: step(400, WOOD, 1500, .03), -24), 'Footstep2': (lambda: step(410, WOOD, 1500, .03), -24),
    'FootstepStone1': (lambda: step(420, STONE, 3500, .12), -24), 'FootstepStone2': (lambda: step(430, STONE, 3500, .12), -24),
    'FootstepCarpet1': (lambda: step(440, CARPET, 700, .04), -27), 'FootstepCarpet2': (lambda: step(450, CARPET, 700, .04), -27),
    'Hurt': (hurt, -17), 'Fall': (fall, -17), 'MonsterIdle': (monster_idle, -20), 'MonsterNotice': (monster_notice, -15),
    'MonsterScream': (monster_scream, -12), 'MonsterAttack': (monster_attack, -12), 'MonsterStun': (monster_stun, -15),
    'MonsterVictory': (monster_victory, -18), 'MonsterStep1': (lambda: monster_step(690), -19), 'MonsterStep2': (lambda: monster_step(696), -19),
    'Rat1': (lambda: rat(706), -25), 'Rat2': (lambda: rat(707), -25), 'TrapClose': (trap_close, -13), 'TrapSet': (trap_set, -20),
    'ToolDropLight': (lambda: tool_drop(False), -21), 'ToolDropHeavy': (lambda: tool_drop(True), -17), 'ToolTake': (take, -25),
    'ButtonsTake': (buttons, -23), 'KeyUse': (key_use, -22), 'CraftInsert': (craft_insert, -21), 'CraftDone': (craft_done, -20),
    'Shot': (shot, -11), 'Crossbow': (crossbow, -16), 'Spray': (spray, -23), 'Saw': (saw, -19),
}
LOOPS = {'FrequentBreathing': (breathing, -24), 'Heartbeat': (heartbeat, -24)}
