"""What she has gathered: dolls, masks like her own, and bones."""
import math

from kit.shapes import aim

PORCELAIN, BONE = (1.5, 1.35, 1.12), (1.0, .86, .62)
HAIR = ((.10, .06, .04), (.30, .18, .08), (.05, .045, .045))
DRESSES = ((.42, .10, .09), (.62, .56, .46), (.16, .22, .34), (.36, .30, .14), (.30, .16, .24))


def doll(sh, x, y, z, turn=0, number=0, size=1.0, sits=True):
    """Sits on its origin, or hangs with its legs below it."""
    def scaled(*points): return [tuple(part * size for part in point) for point in points]

    def radii(*values): return [value * size for value in values]
    with sh.placed(x, y, z, turn):
        sh.turned(0, 0, scaled((.115, 0), (.09, .06), (.045, .16), (.052, .20), (.02, .235)), 'linen', 10, DRESSES[number % len(DRESSES)])
        for side in (-1, 1):
            sh.tube(scaled((side * .048, 0, .20), (side * .092, -.02, .13), (side * .08, -.065, .08)), radii(.017, .013, .012), 'enamel', 5, PORCELAIN)
            foot = ((side * .04, -.08, .03), (side * .05, -.20, .025), (side * .05, -.215, .055)) if sits else ((side * .035, 0, .02), (side * .04, .01, -.13), (side * .04, -.03, -.145))
            sh.tube(scaled(*foot), radii(.02, .015, .013), 'enamel', 5, PORCELAIN)
        tilt = aim(0, 0, .24 * size, (17, -23, 8, -11, 30)[number % 5], 'Y')
        sh.cushion(0, 0, .055 * size, .048 * size, .048 * size, .06 * size, 'enamel', .9, 0, PORCELAIN, 7, M=tilt)
        sh.cushion(0, .014 * size, .068 * size, .054 * size, .048 * size, .06 * size, 'linen', .9, .012 * size, HAIR[number % 3], 7, number, tilt)
        for side in (-1, 1):
            sh.cushion(side * .019 * size, -.043 * size, .058 * size, .011 * size, .008 * size, .010 * size, 'steel', .9, 0, .03, 4, M=tilt)


def mask(sh, M, size=1.0):
    """A porcelain face that looks along -y; its middle is the origin."""
    def pad(x, y, z, wide, deep, high, tint, steps=6):
        sh.cushion(x * size, y * size, z * size, wide * size, deep * size, high * size, 'enamel', .9, 0, tint, steps, M=M)
    pad(0, 0, 0, .078, .045, .112, PORCELAIN, 10)
    pad(0, -.045, -.012, .010, .014, .022, PORCELAIN)
    for side in (-1, 1):
        pad(side * .030, -.036, .018, .017, .012, .013, (.02, .015, .015))
        pad(side * .040, -.031, -.028, .018, .008, .014, (1.1, .45, .38))
    pad(0, -.038, -.055, .020, .010, .009, (.55, .03, .03))


def bone(sh, x, y, turn, z=.018):
    with sh.placed(x, y, z, turn):
        sh.tube([(-.13, 0, 0), (-.10, 0, 0), (.10, 0, 0), (.13, 0, 0)], [.022, .012, .012, .022], 'enamel', 7, BONE)


def skull(sh, x, y):
    sh.cushion(x, y, .10, .075, .095, .08, 'enamel', .85, 0, BONE, 9)
    sh.box(x - .045, y - .11, 0, x + .045, y - .02, .07, 'enamel', .02, tint=BONE)
    for side in (-.032, .032):
        sh.cushion(x + side, y - .085, .095, .02, .016, .02, 'steel', .9, 0, .05, 6)


def hung(sh, x, y, ceiling, low, kind, number=0):
    """On a string from the ceiling: a doll, a mask or a bundle of bones; low is its middle."""
    sh.tube([(x, y, ceiling), (x, y, low + .1)], .0025, 'linen', 4, .5)
    if kind == 'doll':
        doll(sh, x, y, low - .13, number * 77, number, 1.0, False)
    elif kind == 'mask':
        mask(sh, aim(x, y, low, number * 77))
    else:
        for i in range(3):
            bone(sh, x, y, number * 50 + i * 60, low + .07 - i * .07)


def footprint(sh, x, y, turn, left):
    """A bare, wet foot, longer than it should be."""
    k = -1 if left else 1
    with sh.placed(x, y, .0025, turn):
        def spot(px, py, wide, deep, sides=9):
            ring = [(px + wide * math.cos(math.tau * i / sides), py + deep * math.sin(math.tau * i / sides), 0) for i in range(sides)]
            sh.soft([ring, [(px, py, 0)] * sides], 'leather', True, (.16, .11, .10))
        spot(0, .12, .030, .045)
        spot(k * .012, .02, .022, .08)
        spot(0, -.08, .045, .05)
        for i in range(5):
            spot(k * (.040 - i * .021), -.155 - (.012, .026, .024, .014, -.004)[i], .010, .022 - i * .002, 5)
