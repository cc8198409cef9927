"""What the monster has gathered in the house: dolls, masks like its own, and bones."""
import math

from mathutils import Matrix

from kit.shapes import aim, times

PORCELAIN, BONE = (1.5, 1.35, 1.12), (1.0, .86, .62)
HAIR = ((.10, .06, .04), (.30, .18, .08), (.05, .045, .045))
DRESSES = ((.42, .10, .09), (.62, .56, .46), (.16, .22, .34), (.36, .30, .14), (.30, .16, .24))


def doll(sh, x, y, z, turn=0, number=0, size=1.0, sits=True):
    """A doll that sits on its origin, or hangs with its legs below it."""
    def scaled(*points): return [tuple(part * size for part in point) for point in points]

    def radii(*values): return [value * size for value in values]
    with sh.placed(x, y, z, turn):
        sh.turned(0, 0, scaled((0, .02), (.115, 0), (.09, .06), (.045, .16), (.052, .20), (.02, .235)), 'linen', 10, DRESSES[number % len(DRESSES)])
        for side in (-1, 1):
            sh.tube(scaled((side * .048, 0, .20), (side * .092, -.02, .13), (side * .08, -.065, .08)), radii(.017, .013, .012), 'enamel', 5, PORCELAIN)
            foot = ((side * .04, -.08, .03), (side * .05, -.20, .025), (side * .05, -.215, .055)) if sits else ((side * .035, 0, .02), (side * .04, .01, -.13), (side * .04, -.03, -.145))
            sh.tube(scaled(*foot), radii(.02, .015, .013), 'enamel', 5, PORCELAIN)
        tilt = aim(0, 0, .24 * size, (17, -23, 8, -11, 30)[number % 5], 'Y')
        sh.cushion(0, 0, .055 * size, .048 * size, .048 * size, .06 * size, 'enamel', .9, 0, PORCELAIN, 7, M=tilt)
        sh.cushion(0, .014 * size, .068 * size, .054 * size, .048 * size, .06 * size, 'linen', .9, .012 * size, HAIR[number % 3], 7, number, tilt)
        for side in (-1, 1):
            sh.cushion(side * .019 * size, -.043 * size, .058 * size, .011 * size, .008 * size, .010 * size, 'steel', .9, 0, .03, 4, M=tilt)


def head(sh, M, size=1.0):
    """The head of an unfinished doll: bald, with holes for its eyes. Its origin is at the neck."""
    def pad(x, y, z, wide, deep, high, tint, steps=3):
        sh.cushion(x * size, y * size, z * size, wide * size, deep * size, high * size, 'enamel', .9, 0, tint, steps, M=M)
    sh.turned(0, 0, [(r * size, z * size) for r, z in ((.022, 0), (.020, .018), (.016, .03))], 'enamel', 9, PORCELAIN, M)
    pad(0, 0, .078, .052, .054, .064, PORCELAIN, 6)
    pad(0, -.052, .068, .006, .009, .010, PORCELAIN)
    pad(0, -.046, .044, .012, .006, .005, (.55, .05, .04))
    for side in (-1, 1):
        pad(side * .020, -.045, .080, .012, .010, .012, .015)
        pad(side * .033, -.038, .056, .012, .006, .009, (1.1, .50, .42))


def shoe(sh, x, y, z, turn, tint=(.34, .06, .05)):
    """A single child's shoe with a strap."""
    with sh.placed(x, y, z, turn):
        sh.cushion(0, -.035, .010, .034, .058, .010, 'leather', .8, 0, .10, 5)
        sh.cushion(0, .042, .012, .028, .030, .013, 'leather', .6, 0, .10, 5)
        sh.cushion(0, -.048, .026, .032, .046, .022, 'leather', .85, 0, tint, 6)
        for side in (-1, 1):
            sh.tube([(side * .024, -.02, .026), (side * .027, .03, .034), (side * .016, .068, .038), (0, .074, .038)], [.013, .012, .012, .012], 'leather', 5, tint)
        sh.tube([(-.027, .012, .040), (-.016, .004, .060), (.016, .004, .060), (.027, .012, .040)], .006, 'leather', 5, times(tint, .7))
        sh.cushion(.026, .008, .048, .006, .006, .006, 'iron', .9, 0, 1.4, 4)


def mask(sh, M, size=1.0, fine=1.0):
    """A porcelain face that looks along -y, hollow behind, with a strap; its middle is the origin. fine: share of the usual number of faces along each side."""
    def pad(x, y, z, wide, deep, high, tint, steps=6):
        sh.cushion(x * size, y * size, z * size, wide * size, deep * size, high * size, 'enamel', .9, 0, tint, round(steps * fine), M=M)
    pad(0, 0, 0, .078, .045, .112, PORCELAIN, 10)
    pad(0, -.045, -.012, .010, .014, .022, PORCELAIN)
    for side in (-1, 1):
        pad(side * .030, -.036, .018, .017, .012, .013, (.02, .015, .015))
        pad(side * .040, -.031, -.028, .018, .008, .014, (1.1, .45, .38))
    pad(0, -.038, -.055, .020, .010, .009, (.55, .03, .03))
    pad(0, .026, 0, .066, .024, .098, (.055, .042, .036), 9)
    strap = [(x * size, y * size, .022 * size) for x, y in ((-.072, .012), (-.052, .050), (0, .066), (.052, .050), (.072, .012))]
    sh.tube(strap, .005 * size, 'leather', 5, (.30, .16, .09), M=M)


def sleeper(sh, M):
    """The head of a doll as large as a child, that looks along -y with open eyes; its middle is the origin."""
    def oval(profile, deep, y, mat, tint, sides):
        sh.turned(0, 0, profile, mat, sides, tint, M @ Matrix.Translation((0, y, 0)) @ Matrix.Diagonal((1, deep, 1, 1)))

    def ball(x, y, z, wide, deep, high, tint, sides=10):
        profile = [(math.cos(math.radians(a)), math.sin(math.radians(a))) for a in range(-90, 91, 30)]
        sh.turned(0, 0, profile, 'enamel', sides, tint, M @ Matrix.Translation((x, y, z)) @ Matrix.Diagonal((wide, deep, high, 1)))
    oval([(0, -.112), (.022, -.108), (.042, -.090), (.060, -.058), (.071, -.015), (.076, .030), (.070, .070), (.050, .100), (.024, .114), (0, .118)], .80, 0, 'enamel', PORCELAIN, 22)
    oval([(0, -.075), (.050, -.060), (.078, -.010), (.086, .045), (.078, .095), (.050, .126), (0, .137)], .84, .018, 'linen', HAIR[0], 16)
    sh.tube([(0, .02, -.08), (0, .05, -.15), (0, .11, -.22)], [.028, .030, .040], 'enamel', 10, PORCELAIN, M=M)
    sh.tube([(0, -.060, .022), (0, -.068, -.004), (0, -.074, -.022), (0, -.056, -.031)], [.004, .006, .010, .006], 'enamel', 8, PORCELAIN, M=M)
    ball(0, -.050, -.058, .016, .006, .0045, (.42, .05, .04))
    ball(0, -.047, -.066, .011, .006, .0045, (.50, .07, .06))
    for side in (-1, 1):
        ball(side * .030, -.050, .010, .020, .010, .013, .02)
        ball(side * .030, -.054, .010, .014, .0085, .0095, (1.5, 1.4, 1.3))
        ball(side * .030, -.0605, .010, .0058, .003, .0062, .02, 8)
        sh.tube([(side * .013, -.061, .034), (side * .030, -.059, .038), (side * .048, -.046, .033)], [.0015, .0025, .001], 'linen', 5, HAIR[0], M=M)
        for i in range(5):                                   # locks from the parting over the pillow
            out, down = .092 + .006 * i, .066 - .030 * i
            sh.tube([(0, -.040 + .004 * i, .112 + .003 * i), (side * .050, -.034 + .006 * i, .084 - .010 * i), (side * .086, .008, .034 - .020 * i), (side * out, .030, down - .03), (side * (out + .006 * i), .036, down - .055)],
                    [.010, .014, .015, .012, .004], 'linen', 7, HAIR[0], M=M)


def bone(sh, x, y, turn, z=.018):
    with sh.placed(x, y, z, turn):
        sh.tube([(-.13, 0, 0), (-.10, 0, 0), (.10, 0, 0), (.13, 0, 0)], [.022, .012, .012, .022], 'enamel', 7, BONE)


def skull(sh, x, y):
    sh.cushion(x, y, .10, .075, .095, .08, 'enamel', .85, 0, BONE, 9)
    sh.box(x - .045, y - .11, 0, x + .045, y - .02, .07, 'enamel', .02, tint=BONE)
    for side in (-.032, .032):
        sh.cushion(x + side, y - .085, .095, .02, .016, .02, 'steel', .9, 0, .05, 6)


def hung(sh, x, y, ceiling, low, kind, number=0):
    """A doll, a mask or a bundle of bones on a string from the ceiling. low: height of its middle."""
    sh.tube([(x, y, ceiling), (x, y, low + .1)], .0025, 'linen', 4, .5)
    if kind == 'doll':
        doll(sh, x, y, low - .13, number * 77, number, 1.0, False)
    elif kind == 'mask':
        mask(sh, aim(x, y, low, number * 77), fine=.7)       # fewer faces: it is seen from further away than the mask that the monster wears
    else:
        for i in range(3):
            bone(sh, x, y, number * 50 + i * 60, low + .07 - i * .07)


def hand(sh, x, z, turn, left, tint=(.20, .035, .025), size=.85):
    """The print of a small hand on a wall behind the origin; its fingers have slid down."""
    k = -1 if left else 1

    def spot(px, pz, wide, high, lean=0.0):
        c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        ring = []
        for i in range(10):
            a, b = wide * math.cos(math.tau * i / 10), high * math.sin(math.tau * i / 10)
            a, b = (px + a + b * lean) * k, pz + b
            ring.append((x + (a * c - b * s) * size, -.003, z + (a * s + b * c) * size))
        middle = [sum(point[i] for point in ring) / 10 for i in range(3)]
        sh.soft([ring[::k], [middle] * 10], 'linen', True, tint)
    spot(0, 0, .040, .044)
    for px, pz, long, lean in ((-.033, .078, .030, -.16), (-.011, .092, .034, -.04), (.012, .088, .032, .08), (.033, .072, .026, .22), (-.058, .018, .026, -.9)):
        spot(px, pz, .0095, long, lean)
    for px in (-.026, .004, .027):
        long = .10 + .9 * abs(px)
        spot(px, -.04 - long, .008, long)             # thinner lines would break up into dots from a distance


def tally(sh, x, z, rows, tint=1.2, mat='linen'):
    """Tally marks for days, scratched into the wall behind the origin. rows: number of days in each row; the fifth stroke crosses the others."""
    for row, count in enumerate(rows):
        for i in range(count):
            low, lean = z - row * .155 + .006 * math.sin(i * 5 + row), .006 * math.sin(i * 3 + row * 2)
            left = x + i * .028
            if i == 4:
                sh.quad((x - .020, -.0045, low + .036), (x - .017, -.0045, low + .026), (left + .006, -.0045, low + .092), (left + .003, -.0045, low + .102), mat, tint)
            else:
                sh.quad((left, -.004, low), (left + .008, -.004, low), (left + .008 + lean, -.004, low + .12), (left + lean, -.004, low + .128), mat, tint)


def puddle(sh, x, y, wide, deep, tint=(.075, .007, .006)):
    ring = [(x + wide * math.cos(a) * (1 + .16 * math.sin(a * 3 + x) + .07 * math.sin(a * 7)), y + deep * math.sin(a) * (1 + .14 * math.sin(a * 4 + 1)), .0022) for a in (math.tau * i / 26 for i in range(26))]
    sh.soft([ring, [(x, y, .003)] * 26], 'enamel', True, tint)


def footprint(sh, x, y, turn, left, tint=(.16, .11, .10)):
    """A bare, wet foot, longer than it should be."""
    k = -1 if left else 1
    with sh.placed(x, y, .0025, turn):
        def spot(px, py, wide, deep, sides=9):
            ring = [(px + wide * math.cos(math.tau * i / sides), py + deep * math.sin(math.tau * i / sides), 0) for i in range(sides)]
            sh.soft([ring, [(px, py, 0)] * sides], 'leather', True, tint)
        spot(0, .12, .030, .045)
        spot(k * .012, .02, .022, .08)
        spot(0, -.08, .045, .05)
        for i in range(5):
            spot(k * (.040 - i * .021), -.155 - (.012, .026, .024, .014, -.004)[i], .010, .022 - i * .002, 5)
