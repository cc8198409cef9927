"""Sounds of the house: doors, lockers, machines, weather."""
import numpy as np
from synth import *


def latch(seed=0, heavy=1.0):
    return place(.25, (0, struck(.2, [(f * (1.3 - .3 * heavy), d * .3, a) for f, d, a in IRON], 5000, seed), .5),
                 (.035, struck(.2, WOOD, 2500, seed + 1), .6))


def door_locked():
    hits = [(.0, .9), (.13, .7), (.42, 1), (.53, .6)]
    return room(place(.9, *[(t, latch(20 + i), v) for i, (t, v) in enumerate(hits)]), .5, .25)


def door_slam():
    return room(place(1, (0, struck(.8, [(f * .7, d * 2, a) for f, d, a in PLANK], 1500, 6), 2), (.02, latch(7), 1.2)), 1.4, .6)


def locker_close():
    return room(place(.6, (0, struck(.4, WOOD, 1800, 9), 1.2), (.03, latch(10, .5), .5)), .4, .2)


def drawer():
    slide = band(noise(.5, 14, 1), 180, 2200) * envelope(.5, (0, 0), (.08, 1), (.4, .7), (.5, 0))
    return room(place(.8, (0, slide, .12), (.46, struck(.3, WOOD, 1500, 15), .8)), .4, .2)


def switch():
    return place(.12, (0, struck(.08, [(2100, .03, .8), (3400, .02, .7), (900, .03, .6)], 8000, 16), 1), (.022, struck(.08, [(1500, .03, .8), (2700, .02, .5)], 8000, 17), .6))


def lever():
    drag = creak(.5, [(0, 90), (.5, 130)], IRON, 18) * envelope(.5, (0, .3), (.4, 1), (.5, .4))
    return room(place(1.2, (0, drag, 1.6), (.5, struck(.7, [(f * .5, d, a) for f, d, a in IRON], 3000, 19), .9)), .8, .4)


def valve():
    turn = creak(1.6, [(0, 30), (.3, 70), (.6, 25), (.9, 80), (1.3, 30), (1.6, 15)], [(f * .8, d * .5, a) for f, d, a in IRON], 20)
    return room(turn * envelope(1.6, (0, 0), (.2, 1), (.6, .2), (.85, 1), (1.5, .3), (1.6, 0)), .8, .4)


def bell_single():
    return room(struck(2, [(740, 1.8, .8), (1480, 1.2, .5), (1990, 1, .5), (2960, .6, .3)], 6000, 33), .8, .2)


def wood_break():
    r = rng(36)
    cracks = [(r.uniform(0, .35) ** 1.5, struck(.3, [(f * r.uniform(.8, 2), d, a) for f, d, a in WOOD], 6000, 90 + i), r.uniform(.3, 1)) for i in range(16)]
    return room(place(1, (0, struck(.5, PLANK, 4000, 37), 1.5), *cracks), .6, .3)


def chain():
    r = rng(38)
    links = [(i * .035 + r.uniform(0, .03), struck(.2, [(f * r.uniform(.9, 1.5), d * .25, a) for f, d, a in IRON], 9000, 110 + i), r.uniform(.2, .7)) for i in range(26)]
    return room(place(1.3, *links), .5, .2, 6000)


def padlock():
    return place(.4, (0, struck(.2, [(f * 1.2, d * .2, a) for f, d, a in IRON], 9000, 140), .6), (.14, struck(.25, [(f, d * .3, a) for f, d, a in IRON], 7000, 141), 1))


def pump():
    """One round of the pump's wheels, and a little more: the next sound begins with a knock while this one dies away."""
    long = 20 / 3
    t = time(long + .15)
    beat = (t * 1.5) % 1
    hum = np.sin(2 * np.pi * 49.05 * t) + .5 * np.sin(2 * np.pi * 98.1 * t + .4) + .3 * np.sin(2 * np.pi * 147.15 * t)
    stroke = band(noise(long + .15, 300, 1), 90, 900) * np.exp(-beat * 5)
    knock = place(long + .15, *[(i / 1.5, struck(.3, [(f * .4, d * .3, a) for f, d, a in IRON], 1500, 301 + i), .5) for i in range(10)])
    ends = envelope(long + .15, (0, 0), (.002, 1), (long, 1), (long + .15, 0))
    return (hum * .16 + stroke * .35 + knock) * ends


def pipe():
    """A pipe has been mended: iron gives way, and water pushes through."""
    push = band(noise(.9, 305, .6), 160, 1400) * envelope(.9, (0, 0), (.12, 1), (.5, .4), (.9, 0)) * (1 + .5 * np.sin(2 * np.pi * 9 * time(.9)))
    return room(place(1.1, (0, struck(.7, [(f * .45, d * .6, a) for f, d, a in IRON], 2200, 306), .8), (.08, push, .3)), .7, .35)


def contact():
    """Two wires touch: they crackle, then a device hums with the current."""
    r = rng(307)
    crackle = place(.3, *[(at, band(noise(.012, 308 + i), 1800, 9000) * np.exp(-time(.012) * 400), r.uniform(.3, 1)) for i, at in enumerate(np.sort(r.uniform(0, .22, 9)))])
    hum = (np.sin(2 * np.pi * 100 * time(.7)) + .6 * np.sin(2 * np.pi * 300 * time(.7))) * envelope(.7, (0, 0), (.1, 1), (.3, .7), (.7, 0))
    return place(.8, (0, crackle, 1), (.05, hum, .12))


def gas():
    """Gas streams out of the new pipe."""
    hiss = band(noise(1.3, 320), 1500, 8000) * envelope(1.3, (0, 0), (.05, 1), (.3, .45), (1, .3), (1.3, 0))
    return room(place(1.4, (0, latch(321, .8), .7), (.07, hiss, .16)), .4, .2)


def water():
    r = rng(320)
    x = band(noise(6, 321, .6), 250, 5000) * .12
    bubbles = []
    for i in range(320):
        n = time(.06)
        f = r.uniform(350, 1600)
        bubbles.append((r.uniform(0, 5.9), np.sin(2 * np.pi * (f * n + f * 2.5 * n * n)) * np.exp(-n * 70), r.uniform(.1, .5)))
    return seamless(place(6, (0, x, 1), *bubbles), 1)


def drip():
    n = time(.12)
    return room(np.sin(2 * np.pi * (900 * n + 5200 * n * n)) * np.exp(-n * 45), 1.6, .5)


def thunder(seed, near):
    r = rng(seed)
    x = np.zeros(int(7 * RATE))
    for i in range(26):
        at = r.exponential(1.0) + (0 if near else .5)
        length = r.uniform(.3, 1.3)
        clap = band(noise(length, seed + 10 + i, 1.6), 28, r.uniform(150, 900 if near else 260)) * decay(length, length / 5)
        start = int(min(at, 5.5) * RATE)
        clap = clap[:len(x) - start]
        x[start:start + len(clap)] += clap * r.uniform(.2, 1) * np.exp(-at * .5)
    if near:
        crack = band(noise(.5, seed + 1), 500, 7000) * decay(.5, .04)
        x[:len(crack)] += crack * .9
    return room(x, 2.5, .5, 1200)


def rain():
    r = rng(360)
    x = band(noise(9, 361, .3), 500, 9000) * .09
    drops = [(r.uniform(0, 8.9), struck(.03, [(r.uniform(1500, 5200), .01, 1)], 9000, 362 + i), r.exponential(.25)) for i in range(500)]
    return seamless(place(9, (0, x, 1), *drops), 1)


def floor_creak(seed):
    return room(creak(.9, [(0, 18), (.3, 45), (.7, 30), (.9, 8)], PLANK, seed) * envelope(.9, (0, 0), (.15, 1), (.6, .6), (.9, 0)), .6, .25)


def floor_break():
    return room(place(2, (0, wood_break(), 1), (.25, creak(.5, [(0, 120), (.5, 30)], PLANK, 921), 3), (.9, struck(.6, PLANK, 700, 922), 2), (1.1, wood_break(), .4)), .9, .35)


def keypad(tone):
    t = time(.11)
    return (np.sin(2 * np.pi * tone * t) + .3 * np.sin(2 * np.pi * tone * 2 * t)) * envelope(.11, (0, 0), (.005, 1), (.09, .8), (.11, 0))


def keypad_error():
    return place(.5, (0, keypad(310), 1), (.13, keypad(233), 1), (.26, keypad(233), 1))


def keypad_success():
    return place(.5, (0, keypad(660), 1), (.12, keypad(880), 1), (.24, keypad(1320), 1))


def monitor():
    t = time(.5)
    whine = np.sin(2 * np.pi * 7800 * t) * .03 * envelope(.5, (0, 0), (.1, 1), (.5, 0))
    return place(.6, (0, switch(), .8), (.02, band(noise(.4, 930), 800, 7000) * decay(.4, .05), .2), (.02, whine, 1))


def spark():
    r = rng(940)
    return room(place(.8, *[(r.uniform(0, .5), band(noise(.03, 941 + i), 2500, 14000) * decay(.03, .006), r.uniform(.2, 1)) for i in range(22)]), .4, .2, 8000)


SOUNDS = {
    'DoorLocked': (door_locked, -20), 'DoorSlam': (door_slam, -15),
    'LockerClose': (locker_close, -21), 'Drawer': (drawer, -23), 'SwitchClick': (switch, -22),
    'Lever': (lever, -19), 'Valve': (valve, -21), 'PumpLoop': (pump, -22), 'BellSingle': (bell_single, -22),
    'WoodBreak': (wood_break, -17), 'Padlock': (padlock, -22), 'WaterDrip': (drip, -25),
    'ThunderNear': (lambda: thunder(330, True), -15), 'ThunderFar': (lambda: thunder(345, False), -20),
    'FloorBreak': (floor_break, -16),
    'KeypadKey': (lambda: keypad(740), -25), 'KeypadError': (keypad_error, -23), 'KeypadSuccess': (keypad_success, -23),
    'MonitorClick': (monitor, -23), 'Spark': (spark, -20), 'Pipe': (pipe, -24), 'Contact': (contact, -25), 'Gas': (gas, -26),
}
LOOPS = {'WaterDrain': (water, -24), 'RainLoop': (rain, -30)}
