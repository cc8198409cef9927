"""The Christmas tree, which gets more decorations with the balls that players hang on it, and the ball."""
import math
import random

from kit.shapes import aim
from things.making import GONE, REST, clip, model, part, sounds, states
from things.props.fittings import ball

HIGH, WIDE, LOW = 2.05, .60, .42                             # height of the tip, reach of the lowest branches, and their height
GREEN, DRY = (.18, .33, .16), (.62, .40, .20)
RED, WHITE, GOLD = (1.5, .16, .12), (1.5, 1.45, 1.35), (1.6, 1.05, .35)
STAGES = ('FirstLevel', 'SecondLevel', 'ThirdLevel', 'FourthLevel', 'FifthLevel', 'SixthLevel')


def reach(z):
    """Length of the branches at a height."""
    return WIDE * max(0, (HIGH - z) / (HIGH - LOW)) ** .85 + .03


def on_tree(z, turn, out=1.0):
    """A place on the surface of the tree; branches hang at their tips."""
    r = reach(z) * out
    return r * math.cos(turn), r * math.sin(turn), z - .22 * r


@model('Christmas/mdChristmasTree')
def tree():
    """A dry, crooked tree in a coal bucket."""
    rnd = random.Random(12)
    with part('Tree', at=(0, 0, -(HIGH + .03) / 2)) as s:    # the game places the middle of a new object half its height above the floor
        s.turned(0, 0, [(0, 0), (.15, 0), (.155, .01), (.19, .27), (.20, .28), (.195, .29), (.18, .28), (.17, .20), (0, .20)], 'iron', 18)
        for i in range(9):
            ball(s, .11 * math.cos(i * 2.4), .11 * math.sin(i * 2.4), .21, .045, .038, .035, 'coal', .01, 1.4, 4)
        s.tube([(0, 0, .05), (.012, -.008, .6), (-.010, .006, 1.2), (.004, 0, HIGH - .04)], [.034, .028, .018, .005], 'planks', 7, .55)
        rings = 15
        for ring in range(rings):
            z = LOW + (HIGH - .10 - LOW) * (ring / (rings - 1)) ** .78
            count = max(4, round(11 * reach(z) / WIDE + 2))
            for i in range(count):
                if ring < 2 and rnd.random() < .12:          # a few branches have broken off
                    continue
                branch(s, rnd, z + rnd.uniform(-.03, .03), math.tau * (i + .5 * (ring % 2)) / count + rnd.uniform(-.12, .12))
        for i in range(5):
            s.tube([(0, 0, HIGH - .10), (.035 * math.cos(i * 1.26), .035 * math.sin(i * 1.26), HIGH - .02)], [.010, .002], 'felt', 4, GREEN, False)
        s.tube([(0, 0, HIGH - .1), (0, 0, HIGH + .03)], [.012, .003], 'felt', 5, GREEN)
    with part('SecondLevel', 'Tree') as s:                           # chains of paper, once pages of a book
        for z0, z1, start in ((.62, 1.02, .4), (1.10, 1.45, 2.4), (1.52, 1.78, 4.6)):
            links = int(52 * reach(z0) / WIDE) + 8

            def along(t):
                x, y, z = on_tree(z0 + (z1 - z0) * t, start + t * math.tau, .96)
                return x, y, z - .045 * math.sin(t * math.tau * 3.5) ** 2
            s.tube([along(i / 40) for i in range(41)], .0025, 'string', 3, capped=False)
            for i in range(links):
                t = i / links
                x, y, z = along(t)
                place = aim(x, y, z, math.degrees(start + t * math.tau) + 90) @ aim(turn=90 if i % 2 else 12, axis='X')
                s.turned(0, 0, [(.021, -.008), (.021, .008)], 'paper', 6, RED if i % 3 == 0 else 1.25, place)
                s.turned(0, 0, [(.020, .008), (.020, -.008)], 'paper', 6, .9, place)
    with part('ThirdLevel', 'Tree') as s:                            # stars of straw
        for i, (z, turn) in enumerate(spread(9, .2)):
            x, y, z = on_tree(z, turn, .98)
            hang = aim(x, y, z - .07, math.degrees(turn) + 90)
            s.tube([(x, y, z), (x, y, z - .03)], .0012, 'string', 3, capped=False)
            for k in range(4):
                s.box(-.042, -.0022, -.0035, .042, .0022, .0035, 'string', .001, tint=(1.5, 1.35, .9), M=hang @ aim(turn=45 * k + 10 * i, axis='Y'))
            s.turned(0, 0, [(0, -.004), (.008, -.003), (.008, .003), (0, .004)], 'string', 7, RED, hang @ aim(turn=90, axis='X'))
    with part('FourthLevel', 'Tree') as s:                           # candles, burning
        for z, turn in spread(12, 1.1):
            x, y, z = on_tree(z, turn, .84)
            s.turned(x, y, [(0, z + .005), (.018, z + .008), (.021, z + .016), (.006, z + .014)], 'brass', 9)
            s.turned(x, y, [(.006, z + .012), (.006, z + .075), (.002, z + .078), (0, z + .077)], 'wax', 7, WHITE)
            s.turned(x, y, [(0, z + .078), (.005, z + .088), (.0055, z + .094), (0, z + .118)], 'flame', 6)
    with part('FifthLevel', 'Tree') as s:                            # balls of glass
        for i, (z, turn) in enumerate(spread(14, 2.3)):
            x, y, z = on_tree(z, turn, .95)
            bauble(s, aim(x, y, z - .065), .030 + .006 * (i % 3), (RED, GOLD, (.35, .55, 1.3))[i % 3])
    with part('SixthLevel', 'Tree') as s:                            # a star, and parcels below the tree
        top = aim(0, 0, HIGH + .075)
        for k in range(5):
            point = top @ aim(turn=72 * k, axis='Y')
            for side in (-1, 1):
                s.soft([[(0, side * .016, 0), (.034, 0, .026)], [(0, side * .016, 0), (0, 0, .105)]][::side], 'brass', tint=1.5, M=point)
                s.soft([[(-.034, 0, .026), (0, side * .016, 0)], [(0, 0, .105), (0, side * .016, 0)]][::side], 'brass', tint=1.3, M=point)
        for x, y, turn, wide, deep, high, tint, band in ((-.30, -.26, 14, .13, .10, .13, (.9, .12, .10), GOLD), (.27, -.30, -22, .16, .11, .09, (.16, .30, .18), RED),
                                                         (.02, -.42, 5, .09, .08, .07, (.95, .80, .5), (.2, .25, .7)), (-.36, .16, 60, .12, .12, .16, (.25, .25, .55), WHITE)):
            with s.placed(x, y, 0, turn):
                s.box(-wide, -deep, 0, wide, deep, high, 'paper', .004, '-z', tint)
                s.box(-wide - .002, -.012, 0, wide + .002, .012, high + .002, 'linen', .001, '-z', band)
                s.box(-.012, -deep - .002, 0, .012, deep + .002, high + .002, 'linen', .001, '-z', band)
                for k in (-1, 1):
                    ball(s, k * .024, 0, high + .014, .026, .010, .013, 'linen', .003, band, 5)
    late = STAGES[1:]
    for i, stage in enumerate(STAGES):
        clip(stage[0].lower() + stage[1:], .2, **{name: [(0, pose), (1, pose)] for k, name in enumerate(late) for pose in (REST if k < i else GONE,)})
    states(**{stage: stage[0].lower() + stage[1:] for stage in STAGES})
    sounds(**{stage[0].lower() + stage[1:]: 'BellSingle' for stage in late})


def branch(s, rnd, z, turn):
    """A bough that hangs at its tip, with twigs to both sides; all bristle with needles."""
    long, dry = reach(z) * rnd.uniform(.86, 1.08), rnd.random() < .10
    tint = [a * rnd.uniform(.75, 1.3) for a in (DRY if dry else GREEN)]

    def at(share): return long * share, z + .16 * long * share - .38 * long * share * share
    M = aim(turn=math.degrees(turn))
    s.tube([(x, 0, h) for x, h in map(at, (0, .35, .7, 1))], [.010, .016, .017, .003], 'felt', 4, tint, False, M)
    pairs = max(2, round(long / .085))
    for i in range(pairs):
        share = .22 + .70 * i / pairs
        (x, h), length = at(share), (.30 * long + .05) * (1.12 - share)
        for side in (-1, 1):
            out = side * length * .72
            s.tube([(x, 0, h), (x + length * .72, out, h - .16 * length + rnd.uniform(-.02, .02))], [.013, .002], 'felt', 3, [part * rnd.uniform(.8, 1.35) for part in tint], False, M)


def spread(count, start):
    """Heights and turns that cover the tree evenly."""
    return [(LOW + .10 + (HIGH - .25 - LOW) * (i + .5) / count, start + i * 2.4) for i in range(count)]


def bauble(s, M, r, tint, steps=8):
    s.turned(0, 0, [(r * math.cos(a), r * math.sin(a)) for a in (math.pi * (k / steps - .5) for k in range(steps + 1))], 'silver', steps * 2 - 4, tint, M)
    s.turned(0, 0, [(r * .26, r * .93), (r * .27, r * 1.16), (0, r * 1.18)], 'brass', 9, 1.2, M)
    s.tube([(r * .14 * math.cos(a), 0, r * 1.28 + r * .14 * math.sin(a)) for a in (k * math.tau / 8 for k in range(9))], r * .03, 'brass', 4, capped=False, M=M)


@model('Christmas/mdChristmasBall')
def single():
    with part('Ball') as s:
        bauble(s, aim(0, 0, -.006), .045, RED, 16)
        for z in (-.017, .005):                              # painted bands
            r = math.sqrt(.045 ** 2 - (z + .006) ** 2) + .0004
            s.turned(0, 0, [(r - .0012, z - .0022), (r + .0003, z - .0014), (r + .0003, z + .0014), (r - .0012, z + .0022)], 'brass', 28, 1.5)
        for i in range(12):
            a = math.tau * i / 12
            ball(s, .0446 * math.cos(a), .0446 * math.sin(a), -.006, .0022, .0022, .0030, 'ceramic', 0, 1.3, 4)
