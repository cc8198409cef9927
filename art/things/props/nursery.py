"""Toys that move: the clown in his box, and the dummy whose head follows the player."""
import math

import numpy as np
from kit.shapes import aim
from things.making import REST, clip, model, part, pose, sounds, state, turn
from things.props.fittings import ball

WHITE, RED, BLUE, YELLOW = (1.7, 1.65, 1.55), (1.5, .18, .14), (.25, .42, .95), (1.6, 1.1, .25)


SPRUNG = ((.10, .50), (.18, .28), (.28, .40), (.42, .34), (.6, .37), (1, .36))          # (share of the clip, height of the clown above his box in metres)


@model('Clown/mdClown')
def clown():
    w, high = .14, .27
    with part('Box') as s:
        for i, tint in enumerate((RED, BLUE, RED, BLUE)):
            M = aim(0, -.15, 0, 90 * i)
            s.box(-w, -w, 0, w, -w + .010, high, 'paint', .004, tint=tint, M=M)
            for x in (-w, w - .022):
                s.box(x, -w - .005, 0, x + .022, -w + .001, high, 'paint', .002, '+y', YELLOW, M)
            for z in (0, high - .022):
                s.box(-w + .022, -w - .005, z, w - .022, -w + .001, z + .022, 'paint', .002, '+x-x+y', YELLOW, M)
            for k in range(2):                               # a star, half worn off
                s.box(-.036, -.001, -.036, .036, .001, .036, 'paint', 0, '+y', YELLOW,
                      M @ aim(0, -w - .0012 - k * .0007, high / 2) @ aim(turn=45 * k, axis='Y'))
        s.box(-w + .008, -.15 - w + .008, .005, w - .008, -.15 + w - .008, .012, 'coal', 0)
    with part('Lid', at=(0, -.15 + w, high)) as s:
        s.box(-w - .004, -2 * w - .004, 0, w + .004, .004, .014, 'paint', .004, tint=RED)
        s.box(-w + .02, -2 * w + .02, .013, w - .02, -.02, .017, 'paint', .002, '-z', YELLOW)
    with part('Crank', at=(w, -.15, .13)) as s:
        s.tube([(-.01, 0, 0), (.035, 0, 0), (.038, 0, -.005), (.040, 0, -.055), (.043, 0, -.058)], .0045, 'steel', 7)
        s.turned(0, 0, [(0, 0), (.008, .002), (.010, .018), (.007, .034), (0, .036)], 'wood', 10, M=aim(.040, 0, -.057) @ aim(turn=90, axis='Y'))
    with part('Spring', at=(0, -.15, .012)) as s:
        coil = [(.062 * math.cos(a), .062 * math.sin(a), a * .0040) for a in (i * math.tau / 9 for i in range(9 * 6 + 1))]
        s.tube(coil, .0045, 'steel', 4)
    with part('Clown', at=(0, -.15, .17)) as s:
        for i in range(12):                                  # ruff
            a = math.tau * i / 12
            ball(s, .062 * math.cos(a), .062 * math.sin(a), .010, .030, .030, .012, 'linen', .004, WHITE if i % 2 else RED, 4)
        s.turned(0, 0, [(.07, -.10), (.066, -.04), (.045, 0), (.030, .02)], 'linen', 14, BLUE)
        ball(s, 0, 0, .105, .066, .070, .085, 'ceramic', 0, 1.08, 9)                          # head
        ball(s, 0, -.058, .062, .030, .022, .020, 'ceramic', 0, 1.08, 6)
        for x in (-1, 1):
            ball(s, x * .027, -.060, .122, .0165, .010, .021, 'coal', 0, 1, 6)
            ball(s, x * .026, -.069, .119, .0055, .004, .0065, 'ceramic', 0, 1.5, 4)
            s.tube([(x * .027, -.066, .150), (x * .027, -.070, .122), (x * .027, -.066, .078)], [.0012, .0028, .0012], 'wax', 5, RED)
            s.tube([(x * .012, -.052, .166), (x * .030, -.050, .176), (x * .048, -.040, .168)], .0032, 'coal', 5)
            for i in range(6):                               # tufts of hair
                a = .25 + i * .42
                ball(s, x * (.066 + .012 * math.sin(i)), .008 + .012 * math.cos(i * 2), .085 + .018 * i, .022, .024, .019, 'felt', .010, (1.4, .42, .12), 4)
            ball(s, x * .040, -.052, .078, .015, .010, .014, 'wax', 0, (1.0, .25, .2), 4)
        ball(s, 0, -.078, .100, .015, .015, .014, 'wax', 0, RED, 6)
        smile = [(x, -.082 + .05 * abs(x) * 6 * abs(x) * 6 * .35, .055 + 6.5 * x * x) for x in (-.044 + .011 * i for i in range(9))]
        s.tube(smile, [.002, .005, .0075, .0095, .0105, .0095, .0075, .005, .002], 'coal', 6)
        for i in range(7):                                   # the clown's teeth
            x = -.024 + .008 * i
            s.box(x - .0032, -.0945 + 12 * x * x, .052 + 6.5 * x * x, x + .0032, -.088 + 12 * x * x, .0615 + 6.5 * x * x, 'bone', .001)
        s.turned(0, 0, [(.040, 0), (.036, .03), (.018, .085), (.004, .12), (0, .122)], 'felt', 12, BLUE, aim(.012, .012, .170) @ aim(turn=14, axis='Y'))
        ball(s, .045, .012, .290, .014, .014, .014, 'felt', .005, YELLOW, 5)
    for side, x in ((-1, 'L'), (1, 'R')):
        with part('Arm' + x, 'Clown', (side * .060, 0, -.020)) as s:
            s.tube([(0, 0, 0), (side * .04, -.02, -.05), (side * .05, -.08, -.04)], [.020, .017, .013], 'linen', 8, RED)
            ball(s, side * .050, -.095, -.038, .017, .020, .013, 'linen', 0, WHITE, 6)
            for i in range(4):
                s.tube([(side * .05 + (i - 1.5) * .008, -.108, -.036), (side * .05 + (i - 1.5) * .014, -.140, -.030)], [.005, .003], 'linen', 5, WHITE)
    down, folded = pose((0, 0, -.115), size=.72), pose(size=.5)
    crank = [(i / 8, turn(x=i * 90)) for i in range(9)]
    shaking = [(i / 10, pose(turn=(0, 1.6 * math.sin(i * 3.1), 1.2 * math.cos(i * 2.3)) if 0 < i < 10 else (0, 0, 0))) for i in range(11)]
    still = lambda p: [(0, p), (1, p)]
    clip('off', .2, Lid=still(REST), Crank=still(REST), Spring=still(folded), Clown=still(down), Box=still(REST))
    clip('sound', 1.6, Lid=[(0, REST), (.5, turn(x=-3)), (.6, REST), (.9, turn(x=-4)), (1, REST)], Crank=crank, Spring=still(folded),
         Clown=still(down), Box=shaking)
    clip('scare', 1.8, Lid=[(0, REST), (.06, turn(x=-125)), (.12, turn(x=-105)), (1, turn(x=-112))], Crank=still(REST),
         Box=[(0, REST), (.06, pose(turn=(-4, 0, 0))), (.14, REST), (1, REST)],
         Spring=[(0, folded), *((at, pose(size=(1, 1, (.07 + up) / .150))) for at, up in SPRUNG)],         # the spring ends inside the clown
         Clown=[(0, down), *((at, pose((0, 0, up), lean, 1.1)) for (at, up), lean in
                             zip(SPRUNG, ((20, 0, 0), (-10, 6, 0), (15, -5, 0), (2, 4, 0), (10, -3, 5), (8, 0, -4))))],
         ArmL=[(0, REST), (.10, turn(x=-70)), (.3, turn(x=-40)), (1, turn(x=-52))], ArmR=[(0, REST), (.10, turn(x=-70)), (.3, turn(x=-40)), (1, turn(x=-52))])
    state('Off', 'off')
    state('Sounding', 'sound', loop=True)
    state('Scaring', 'scare')
    sounds(sound='ClownCrank', scare='Clown')


@model('TrackingHead/mdMannequin')
def mannequin():
    """A tailor's dummy with a doll's head. The game turns the node "Head" towards the player."""
    with part('Body') as s:
        for i in range(3):
            a = i * math.tau / 3 + .5
            s.tube([(0, 0, .20), (.12 * math.cos(a), .12 * math.sin(a), .13), (.24 * math.cos(a), .24 * math.sin(a), .012)], [.020, .016, .014], 'wood', 8)
        s.turned(0, 0, [(.030, .12), (.036, .20), (.020, .24), (.020, .68), (.035, .72), (.028, .78)], 'wood', 12)
        outline = [(0, .76), (.125, .765), (.150, .82), (.165, .90), (.150, .98), (.115, 1.07), (.108, 1.12), (.130, 1.22), (.158, 1.31),
                   (.160, 1.37), (.150, 1.42), (.105, 1.46), (.058, 1.49), (.048, 1.53)]

        def skin(r, z, a):
            chest = math.exp(-((z - 1.30) / .07) ** 2)
            return r * 1.12 * math.cos(a), r * .80 * math.sin(a) - .034 * chest * max(0, -math.sin(a)) * (1 - .35 * math.cos(a * 2 + math.pi)), z
        s.soft([[skin(r, z, j * math.tau / 24) for j in range(24)] for r, z in outline], 'linen', True, (.62, .50, .40))
        for side in (-1, 1):
            M, disc = aim(side * .163, 0, 1.365) @ aim(turn=side * 84, axis='Y'), [math.tau * k / 20 for k in range(21)]
            s.turned(0, 0, [(.052, -.03), (.052, .010), (.047, .015)], 'wood', 20, M=M)
            s.soft([[(r * math.cos(a), r * math.sin(a), z) for a in disc[:-1]] for r, z in ((.047, .015), (0, .016))], 'wood', True, .9,
                   [[(r * math.cos(a), r * math.sin(a)) for a in disc] for r in (.047, 0)], M)
        for a in (math.pi * 1.5, math.pi * .5):              # seams, and pins that stayed in
            s.tube([(r * 1.125 * math.cos(a), r * .81 * math.sin(a) - (.034 * math.exp(-((z - 1.30) / .07) ** 2) if a > 3 else 0), z) for r,
                    z in outline[1:-1]], .0022, 'string', 4, .6)
        for i in range(9):
            a, z = 4.0 + .19 * i, 1.28 - .05 * (i % 4)
            r = np.interp(z, [high for _, high in outline], [r for r, _ in outline])
            head = skin(r + .016, z + .006, a)
            s.tube([skin(r - .006, z, a), head], [.0008, .0008], 'steel', 4)
            ball(s, *head, .004, .004, .004, 'wax', 0, RED, 4)
        for side, end in ((-1, .98), (1, 1.13)):             # a tape measure about its neck
            strip = [[(side * .052 + k, .012, 1.512) for k in (-.007, .007)]]
            for i in range(14):
                z = 1.494 - (1.494 - end) * i / 13
                radius = [at for _, at in sorted((high, r) for r, high in outline)]
                r, chest = np.interp(z, [high for _, high in outline], radius), math.exp(-((z - 1.30) / .07) ** 2)
                middle, row = side * (.050 + .022 * math.sin(i / 13 * 2)), []
                for x in (middle - .007, middle + .007):
                    a = math.acos(max(-1, min(1, x / (r * 1.12))))
                    row.append((x, -(r * .80 + .034 * chest * (1 - .35 * math.cos(a * 2 + math.pi))) * math.sin(a) - .004, z))
                strip.append(row)
            s.soft(strip[::-1], 'paper', tint=(1.5, 1.2, .4))
    with part('Head', at=(0, -.01, 1.525)) as s:
        s.turned(0, 0, [(.026, -.02), (.029, .02), (.036, .06)], 'ceramic', 12, .95)
        ball(s, 0, -.004, .135, .078, .088, .108, 'ceramic', 0, .98, 13)
        ball(s, 0, -.050, .080, .046, .040, .040, 'ceramic', 0, .98, 8)
        s.tube([(0, -.086, .145), (0, -.101, .118), (0, -.095, .108)], [.004, .010, .006], 'ceramic', 8, .98)
        for x in (-1, 1):
            ball(s, x * .033, -.074, .142, .0185, .013, .0125, 'coal', 0, 1, 8)
            ball(s, x * .033, -.0795, .142, .0125, .010, .0105, 'ceramic', 0, 1.6, 8)
            ball(s, x * .033, -.0885, .142, .0052, .003, .0054, 'ratEye', 0, 1, 6)
            s.tube([(x * .014, -.082, .166), (x * .034, -.080, .173), (x * .056, -.064, .166)], .0022, 'leather', 5, .5)
            ball(s, x * .047, -.0655, .100, .017, .0045, .013, 'ceramic', 0, (1.15, .62, .55), 6)
        s.tube([(-.018, -.089, .076), (0, -.093, .074), (.018, -.089, .076)], [.002, .0055, .002], 'wax', 6, (.9, .12, .12))
        for i in range(9):                                   # cracks run over the bare crown
            a = i * .7
            points = [(.076 * math.cos(a) * math.sin(b), -.004 + .086 * math.sin(a) * math.sin(b),
                       .135 + .1085 * math.cos(b)) for b in (.1 + k * .16 + .05 * math.sin(k * 7 + i) for k in range(6))]
            s.tube([(x * 1.012, y * 1.012, .135 + (z - .135) * 1.012) for x, y, z in points], .0009, 'coal', 4)
    still = [(0, REST), (1, REST)]
    clip('off', .2, Head=still)
    clip('track', .4, Head=still)
    state('Off', 'off')
    state('Tracking', 'track')
