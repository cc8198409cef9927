"""The tools that the player carries. Each lies on its side, its middle at the origin, its long side along x."""
import math

from mathutils import Vector

from kit.shapes import aim
from things.making import model, part
from things.props.fittings import ball
from things.props.ritual import book, sigil

LYING, ALONG = aim(turn=90, axis='X'), aim(turn=90, axis='Y')


def circle(r, count=24, start=0.0, end=math.tau, z=0.0):
    return [(r * math.cos(start + (end - start) * i / count), r * math.sin(start + (end - start) * i / count), z) for i in range(count + 1)]


def profile(s, outline, thick, mat, tint=1.0, M=None, bevel=.12):
    """A flat piece cut out along an outline (x, y), its middle at z = 0; edges a little rounded."""
    M = M or aim()
    cx, cy = (sum(p[i] for p in outline) / len(outline) for i in (0, 1))
    inner = [(cx + (x - cx) * (1 - bevel), cy + (y - cy) * (1 - bevel)) for x, y in outline]
    h = thick / 2
    levels = [[(x, y, z) for x, y in ring] for ring, z in ((inner, -h), (outline, -h * .5), (outline, h * .5), (inner, h))]
    for low, high in zip(levels, levels[1:]):
        s.soft([low, high], mat, True, tint, M=M)
    s.soft([levels[3], [(cx, cy, h)] * len(outline)], mat, True, tint, M=M)
    s.soft([[(cx, cy, -h)] * len(outline), levels[0]], mat, True, tint, M=M)


@model('Tool/mdExitKey', long=.115, mat='iron', head='house')
@model('Tool/mdExtraKey', long=.10, mat='steel', head='round')
@model('Tool/mdLockerKey', long=.070, mat='brass', head='heart')
@model('Tool/mdCellKey', long=.085, mat='rust', head='ring')
def key(long, mat, head):
    k = long / .1
    with part('Key') as s:
        s.tube([(-.020 * k, 0, 0), (.046 * k, 0, 0)], .0042 * k, mat, 10)
        for x in (-.016, -.011):
            s.turned(0, 0, [(0, -.002), (.0075 * k, -.002), (.0075 * k, .002), (0, .002)], mat, 12, 1.1, aim(x * k, 0, 0) @ ALONG)
        for x0, x1, y in ((.024, .030, .021), (.033, .037, .016), (.040, .046, .021)):
            s.box(x0 * k, -.0018 * k, 0, x1 * k, .0018 * k, y * k, mat, .0005, M=aim(turn=-90, axis='X'))
        s.box(.024 * k, -.0018 * k, 0, .046 * k, .0018 * k, .009 * k, mat, .0005, M=aim(turn=-90, axis='X'))
        middle = -.038 * k
        if head == 'heart':
            s.tube([(middle + .020 * k - .0125 * k * (1 - math.cos(a)) * 1.35, .0155 * k * math.sin(a) * (1.25 - .25 * math.cos(a)),
                     0) for a in (i * math.tau / 20 for i in range(21))], .0032 * k, mat, 7, capped=False)
        elif head == 'house':
            points = [(-.020, -.013), (-.034, -.017), (-.034, -.017), (-.056, 0), (-.034, .017), (-.020, .013), (-.020, -.013)]
            s.tube([(x * k, y * k, 0) for x, y in points], .0036 * k, mat, 7)
            s.turned(-.034 * k, 0, [(0, -.002), (.006 * k, -.002), (.006 * k, .002), (0, .002)], mat, 10)
        else:
            s.tube([(x + middle, y, z) for x, y, z in circle(.0165 * k)], .0036 * k, mat, 7, capped=False)
            if head == 'round':
                for a in (0, math.tau / 3, math.tau / 1.5):
                    s.tube([(x + middle + .0085 * k * math.cos(a), y + .0085 * k * math.sin(a), z) for x, y, z in circle(.0068 * k, 14)], .0022 * k,
                           mat, 6, capped=False)
        if head in ('house', 'ring'):                        # a tag on a string
            s.tube([(middle - .012 * k, .004, .002), (middle - .026 * k, .014, .001), (middle - .030 * k, .026, 0)], .0010, 'string', 4)
            s.box(-.011, 0, -.0008, .011, .032, .0008, 'paper' if head == 'house' else 'wood', .0004, M=aim(middle - .031 * k, .026, 0, 16))


@model('Tool/mdPliers')
def pliers():
    with part('Pliers') as s:
        for side in (-1, 1):
            flip = aim(turn=0 if side > 0 else 180, axis='X')
            s.tube([(-.005, .001, .0015), (-.030, .013, .0015), (-.060, .020, .0015), (-.105, .019, .0015), (-.125, .014, .0015)],
                   [.0065, .0065, .0070, .0068, .0055], 'wax', 8, (1.2, .13, .10), M=flip)
            profile(s, [(-.016, -.010), (.004, -.014), (.018, -.002), (.030, .0005), (.062, .0008), (.060, .007), (.030, .014), (.010, .016),
                        (-.012, .010)], .012, 'steel', .8, flip)
            for i in range(6):
                s.box(.032 + i * .0048, .0002, -.005, .034 + i * .0048, .0022, .005, 'steel', 0, tint=.4, M=flip)
        s.turned(0, 0, [(0, -.009), (.009, -.009), (.010, -.007), (.010, .007), (.009, .009), (0, .0095)], 'steel', 14, 1.3)


@model('Tool/mdNailPuller')
def nail_puller():
    with part('Bar') as s:
        s.tube([(-.165, 0, 0), (.10, 0, 0), (.135, .004, 0), (.152, .018, 0), (.150, .036, 0)], [.0085, .0085, .0085, .008, .007], 'rust', 6, (.75, .22, .18))
        for side in (-1, 1):                                 # split claws on both ends
            s.tube([(.150, .034, side * .002), (.143, .052, side * .006), (.128, .064, side * .009)], [.006, .005, .002], 'steel', 6)
            s.tube([(-.160, 0, side * .002), (-.182, .002, side * .007), (-.200, .008, side * .010)], [.0065, .005, .002], 'steel', 6)


@model('Tool/mdHammer')
def hammer():
    with part('Hammer') as s:
        s.tube([(-.15, 0, 0), (-.14, 0, 0), (-.09, 0, 0), (-.02, 0, 0), (.06, 0, 0), (.105, 0, 0)], [.011, .0155, .0135, .0115, .0105, .0100], 'wood', 10, 1.4)
        s.box(.088, -.014, -.013, .118, .016, .013, 'steel', .004, tint=.75)
        for side in (0, 180):                                # two heads and no claw: nails are pulled with the nail puller
            s.turned(0, 0, [(.010, 0), (.010, .012), (.0155, .018), (.0155, .034), (.0135, .037), (0, .0375)], 'steel', 14, .9,
                     aim(.103, .012 if side else -.012, 0) @ aim(turn=side, axis='X') @ LYING)
        s.box(.1175, -.002, -.008, .1195, .002, .008, 'steel', 0, tint=.4)


@model('Tool/mdScrewdriver')
def screwdriver():
    with part('Screwdriver') as s:
        s.turned(0, 0, [(0, -.105), (.010, -.104), (.0145, -.096), (.0150, -.060), (.0120, -.035), (.0145, -.026), (.0130, -.018), (0, -.018)], 'wood',
                 10, (2.0, .85, .28), ALONG)
        for i in range(6):
            a = math.tau * i / 6
            s.tube([(-.094, .0148 * math.cos(a), .0148 * math.sin(a)), (-.060, .0152 * math.cos(a), .0152 * math.sin(a))], .0022, 'coal', 4)
        s.tube([(-.02, 0, 0), (.085, 0, 0)], .0036, 'steel', 8)
        s.box(.083, -.0048, -.0012, .104, .0048, .0012, 'steel', .0006, tint=.8)
        s.turned(0, 0, [(.0070, -.018), (.0070, -.010), (0, -.009)], 'steel', 10, M=ALONG)


@model('Tool/mdHandSaw')
def hand_saw():
    with part('Saw') as s:
        profile(s, [(-.10, -.040), (.215, -.022), (.225, .012), (.218, .018), (-.10, .040)], .0022, 'steel', .85, bevel=.01)
        for i in range(44):                                  # teeth
            x = -.095 + i * .0070
            y = -.0395 + (x + .10) * .0571
            s.soft([[(x, y, .0009), (x + .0070, y + .0004, .0009)], [(x + .0045, y - .0052, 0)] * 2][::-1], 'steel', tint=1.2)
            s.soft([[(x, y, -.0009), (x + .0070, y + .0004, -.0009)], [(x + .0045, y - .0052, 0)] * 2], 'steel', tint=1.2)
        grip = [(-.085, .030), (-.120, .044), (-.175, .036), (-.198, .006), (-.190, -.030), (-.168, -.050), (-.150, -.040), (-.105, -.052),
                (-.085, -.036), (-.088, 0)]
        s.tube([(x, y, 0) for x, y in grip + grip[:1]], .0125, 'wood', 9, 1.2, capped=False)
        for x, y in ((-.092, .018), (-.092, -.018)):
            s.turned(x, y, [(0, -.014), (.006, -.0135), (.006, .0135), (0, .014)], 'brass', 10)


@model('Tool/mdHandle')
def handle():
    """The handle of the front door."""
    with part('Handle') as s:
        s.box(-.062, -.0050, -.0050, -.020, .0050, .0050, 'iron', .001, tint=.8)
        s.turned(0, 0, [(0, -.022), (.016, -.022), (.018, -.016), (.012, -.010), (.012, .004), (.016, .010), (0, .012)], 'iron', 16, 1.2, ALONG)
        s.tube([(.002, 0, 0), (.008, .030, .003), (.004, .075, 0), (.008, .105, -.003), (.020, .118, 0), (.026, .108, .003)],
               [.0105, .0095, .0080, .0085, .0080, .0050], 'iron', 10, 1.2)


@model('Tool/mdBelt')
def belt():
    """A drive belt with cogs on its inside, worn pale along its edges. It hangs a little slack around both wheels of the pump."""
    def bow(x0, y0, x1, y1, slack):
        return [(x0 + (x1 - x0) * t, y0 + (y1 - y0) * t - slack * math.sin(math.pi * t) ** 2) for t in (i / 24 for i in range(1, 24))]
    left = [(-.29 + .112 * math.cos(a), .112 * math.sin(a)) for a in (math.pi / 2 + i * math.pi / 16 for i in range(17))]
    right = [(.29 + .182 * math.cos(a), .182 * math.sin(a) - .02) for a in (-math.pi / 2 + i * math.pi / 24 for i in range(25))]
    corners = [Vector((x, y, 0)) for x, y in left + bow(*left[-1], *right[0], .050) + right + bow(*right[-1], *left[0], .034)]
    lengths = [(b - a).length for a, b in zip(corners, corners[1:] + corners[:1])]
    cogs, way = 48, sum(lengths)
    rows, dirt = [], []
    for i in range(cogs * 4 + 1):                            # each cog: two rows above, two below
        along = way * (i % (cogs * 4)) / (cogs * 4)
        at, passed = 0, 0
        while passed + lengths[at] < along:
            passed, at = passed + lengths[at], at + 1
        a, b = corners[at], corners[(at + 1) % len(corners)]
        middle, out = a.lerp(b, (along - passed) / lengths[at]), Vector((b.y - a.y, a.x - b.x, 0)).normalized()
        inside = -.020 if i % 4 < 2 else -.010
        rows.append([middle + out * d + Vector((0, 0, z)) for d, z in ((inside, -.020), (.006, -.034), (.020, -.032), (.020, .032), (.006, .034), (inside, .020))])
        worn = 1 + .5 * max(0, math.sin(along * 5) * math.sin(along * 13 + 1))
        dirt += [.9 if i % 4 < 2 else .5, 2.2 * worn, 1.5 * worn, 1.5 * worn, 2.2 * worn, .9 if i % 4 < 2 else .5]
    with part('Belt') as s:
        s.soft([row[::-1] for row in rows], 'rubber', True, 1.15, dirt=dirt)


@model('Tool/mdElectricTape')
def tape():
    with part('Tape') as s:
        s.turned(0, 0, [(.024, -.011), (.044, -.011), (.045, -.010), (.045, .010), (.044, .011), (.024, .011)], 'plastic', 28, (1.2, 1.1, 1.0))
        s.turned(0, 0, [(.024, .011), (.0235, 0), (.024, -.011)], 'paper', 28)
        for r in (.030, .036):
            s.turned(0, 0, [(r + .002, .0112), (r + .0010, .0114), (r, .0112)], 'coal', 28)
        s.soft([[(.030, .033, .0105), (.030, .033, -.0105)], [(.046, .030, .0105), (.046, .030, -.0105)], [(.064, .037, .009), (.064, .037, -.0115)],
                [(.078, .034, .006), (.078, .036, -.0125)]], 'plastic', tint=1.3)
        s.soft([[(.030, .0325, -.0105), (.030, .0325, .0105)], [(.046, .0295, -.0105), (.046, .0295, .0105)],
                [(.064, .0365, -.0115), (.064, .0365, .009)], [(.078, .0355, -.0125), (.078, .0335, .006)]], 'plastic', tint=.9)


@model('Tool/mdFuse')
def fuse():
    with part('Fuse') as s:
        for side in (-1, 1):
            s.turned(0, 0, [(0, .030), (.013, .030), (.013, .056), (.011, .058), (0, .058)], 'copper', 16, 1.1, aim(turn=90 * side, axis='Y'))
            s.box(side * .056, -.0025, -.008, side * .078, .0025, .008, 'copper', .001)
        s.turned(0, 0, [(.0118, -.032), (.0118, .032)], 'ceramic', 16, M=ALONG)
        s.turned(0, 0, [(.0121, -.008), (.0121, .008)], 'wax', 16, (1.1, .16, .12), ALONG)


@model('Tool/mdValve')
def valve():
    with part('Wheel') as s:
        s.tube(circle(.085, 24), .0095, 'wax', 9, (1.0, .11, .08), capped=False, M=LYING)
        for i in range(5):
            a = math.tau * i / 5 + .3
            s.tube([(0, 0, .004), (.045 * math.cos(a), .045 * math.sin(a), .002), (.085 * math.cos(a), .085 * math.sin(a), 0)], [.0085, .0065, .0075],
                   'wax', 7, (1.0, .11, .08), M=LYING)
        s.turned(0, 0, [(0, -.014), (.017, -.014), (.020, -.010), (.020, .010), (.014, .016), (0, .016)], 'rust', 14, M=LYING)
        s.box(-.0072, -.0072, .0155, .0072, .0072, .0175, 'coal', 0, M=LYING)


@model('Tool/mdSkull')
def skull():
    with part('Skull') as s:
        ball(s, 0, .018, .022, .068, .086, .070, 'bone', .003, 1, 13)
        ball(s, 0, -.045, -.012, .050, .038, .050, 'bone', .002, .97, 9)
        for x in (-1, 1):
            ball(s, x * .0255, -.0665, .006, .0175, .016, .0165, 'coal', 0, .8, 10)
            s.tube([(x * .010, -.080, .024), (x * .030, -.078, .029), (x * .050, -.058, .018)], [.005, .0075, .006], 'bone', 7)
            s.tube([(x * .046, -.056, -.010), (x * .060, -.030, -.012), (x * .063, .004, -.004)], [.0085, .0055, .0045], 'bone', 7)
            s.tube([(x * .004, -.082, -.020), (x * .0055, -.083, -.012)], [.0046, .0030], 'coal', 6)
            s.tube([(x * .052, -.012, -.035), (x * .047, -.035, -.062), (x * .024, -.072, -.074), (0, -.080, -.076)], [.007, .0075, .0085, .0090],
                   'bone', 7, .95)
        for row, z in ((1, -.046), (-1, -.060)):
            for i in range(10):
                x = (i - 4.5) * .0068
                y = -.083 + 11 * x * x
                s.box(x - .0029, y - .003, z - .006, x + .0029, y + .005, z + .006, 'bone', .0014, tint=1.18 if (i * 7 + row) % 5 else .6)
        s.box(-.03, -.075, -.056, .03, -.05, -.050, 'coal', 0)
        s.tube([(.030, -.020, .082), (.042, .004, .079), (.038, .030, .078), (.050, .044, .068)], .0011, 'coal', 4)


@model('Tool/mdDarkBook')
def dark_book():
    with part('Book') as s:
        M = aim(0, 0, -.024)
        book(s, .20, .27, .048, (.10, .065, .07), M)
        sigil(s, M @ aim(.005, .025, .050), 1.15)
        for x in (-.078, .088):
            for y in (-.122, .122):
                s.turned(x, y, [(.013, .047), (.009, .052), (0, .053)], 'iron', 8, M=M)
        for y in (-.06, .06):
            s.box(.085, y - .010, -.002, .107, y + .010, .050, 'leather', .002, tint=.35, M=M)
            s.turned(0, 0, [(.0065, 0), (0, .004)], 'brass', 8, M=M @ aim(.107, y, .024) @ ALONG)
        s.tube([(-.02, -.135, .022), (-.022, -.160, .018), (-.012, -.185, .004)], .0016, 'wax', 4, (1, .1, .1))


PLUSH = {'Teddy': ((.62, .40, .20), (.95, .70, .42)), 'Rabbit': ((1.05, .98, .92), (1.2, .72, .68)), 'Monkey': ((.36, .24, .15), (1.05, .78, .52))}


@model('Tool/mdTeddy', kind='Teddy')
@model('Tool/mdRabbit', kind='Rabbit')
@model('Tool/mdMonkey', kind='Monkey')
def toy(kind):
    """A stuffed toy, worn and mended. Each kind has lost a part."""
    fur, light = PLUSH[kind]

    def soft(x, y, z, rx, ry, rz, tint=fur, fold=.006, steps=8):
        ball(s, x, y, z, rx, ry, rz, 'felt', fold, tint, steps)

    with part('Toy') as s:
        soft(0, 0, -.035, .052, .042, .060)
        soft(0, -.030, -.040, .034, .018, .042, light, .003)
        head = .062
        soft(0, -.004, head, .050, .044, .045)
        for x in (-1, 1):
            soft(x * .036, -.042, -.086, .023, .034, .022)
            soft(x * .036, -.074, -.084, .0195, .008, .0195, light, .002, 6)
            if kind == 'Rabbit':
                s.tube([(x * .020, 0, head + .036), (x * .028, .004, head + .085), (x * (.034 if x > 0 else .062), .000,
                    head + (.135 if x > 0 else .098))], [.012, .0165, .009], 'felt', 8, fur)
                s.tube([(x * .020, -.010, head + .048), (x * .028, -.0115, head + .085),
                        (x * (.033 if x > 0 else .052), -.010, head + (.118 if x > 0 else .095))], [.004, .008, .003], 'felt', 6, light)
            else:
                out, up, r = (.036, .038, .019) if kind == 'Teddy' else (.052, .004, .021)
                soft(x * out, .002, head + up, r, .009, r, steps=6)
                soft(x * out, -.006, head + up, r * .62, .006, r * .62, light, .001, 5)
            if kind == 'Monkey':
                s.tube([(x * .040, 0, -.002), (x * .075, -.014, -.030), (x * .080, -.030, -.070)], [.015, .0125, .013], 'felt', 8, fur)
                soft(x * .081, -.034, -.082, .014, .012, .014, light, .002, 6)
            elif not (kind == 'Teddy' and x > 0):            # the bear has lost an arm
                s.tube([(x * .040, -.004, .002), (x * .066, -.020, -.022), (x * .070, -.034, -.044)], [.0155, .0155, .0165], 'felt', 8, fur)
        if kind == 'Teddy':
            soft(.048, -.004, .000, .010, .012, .012, (1.5, 1.4, 1.2), .006, 5)
        soft(0, -.038, head - .012, .024 if kind != 'Monkey' else .033, .018, .018 if kind != 'Monkey' else .022, light, .002, 7)
        if kind == 'Monkey':
            soft(0, -.032, head + .014, .031, .014, .017, light, .002, 7)
        ball(s, 0, -.056 if kind != 'Monkey' else -.052, head - .004, .0075, .005, .0055, 'plastic', 0, 1, 6)
        s.tube([(-.010, -.0545, head - .020), (0, -.0575, head - .024), (.010, -.0545, head - .020)], .0013, 'coal', 4)
        for x in (-1, 1):
            if x > 0:                                        # one eye is a button, sewn on with red thread
                s.turned(0, 0, [(0, -.001), (.0095, 0), (.0100, .003), (.0075, .0035), (0, .0028)], 'ceramic', 14, (.55, .75, 1.0),
                         aim(x * .0185, -.0405, head + .013) @ LYING)
                for k in (45, 135):
                    s.box(-.0045, -.0048, -.0008, .0045, -.0034, .0008, 'wax', 0, tint=(1, .1, .08),
                          M=aim(x * .0185, -.0405, head + .013) @ aim(turn=k, axis='Y'))
            else:
                ball(s, x * .0185, -.042, head + .013, .0062, .005, .0062, 'ratEye', 0, 1, 7)
        for i in range(6):                                   # a seam down the belly
            z = -.075 + i * .014
            s.tube([(-.0055, -.0495 + abs(i - 2.5) * .0014, z), (.0055, -.0495 + abs(i - 2.5) * .0014, z + .003)], .0011, 'coal', 4)
        if kind == 'Rabbit':
            s.tube([(x * .9, y * .85 - .002, .026) for x, y, _ in circle(.040, 16)], .0042, 'wax', 6, (1.0, .13, .12), capped=False)
        if kind == 'Monkey':
            s.tube([(0, .038, -.080), (.014, .070, -.084), (.030, .092, -.060), (.022, .100, -.034)], [.006, .0055, .005, .004], 'felt', 6, fur)
            s.turned(0, 0, [(.030, 0), (.027, .020), (.020, .034), (0, .036)], 'wax', 12, (1.0, .12, .10), aim(.010, 0, head + .038) @ aim(turn=12, axis='Y'))


@model('Tool/mdPipe')
def pipe():
    with part('Pipe') as s:
        s.tube([(-.11, 0, 0), (.075, 0, 0), (.105, .006, 0), (.117, .022, 0), (.118, .055, 0)], .0125, 'copper', 12)
        for M in (aim(-.105, 0, 0) @ ALONG, aim(.068, 0, 0) @ ALONG, aim(.118, .048, 0) @ aim(turn=-90, axis='X')):
            s.turned(0, 0, [(.0125, -.013), (.018, -.012), (.018, .010), (.0125, .011)], 'brass', 6, M=M)
        s.turned(0, 0, [(0, -.0005), (.0095, 0)], 'coal', 10, M=aim(-.111, 0, 0) @ aim(turn=-90, axis='Y'))


@model('Tool/mdLighter')
def lighter():
    with part('Lighter') as s:
        s.box(-.019, -.0065, -.034, .019, .0065, .010, 'brass', .0035)
        s.box(-.0185, -.0062, .0108, .0185, .0062, .026, 'brass', .0035, M=aim(.0170, 0, .0085) @ aim(turn=112, axis='Y') @ aim(-.0185, 0, -.0108))
        s.tube([(.0195, -.0058, .0100), (.0195, .0058, .0100)], .0030, 'brass', 8)                                  # its hinge
        s.box(-.013, -.0048, .010, .009, .0048, .022, 'steel', .001)
        s.turned(0, 0, [(0, -.004), (.0052, -.004), (.0052, .004), (0, .004)], 'steel', 12, .6, aim(-.0125, 0, .021) @ LYING)
        s.tube([(0, 0, .020), (0, 0, .026)], .0015, 'string', 5)
        for i in range(5):
            a = math.tau * i / 5
            ball(s, .0065 * math.cos(a), -.0070, -.012 + .0065 * math.sin(a), .0038, .0008, .0038, 'silver', 0, 1, 4)
        ball(s, 0, -.0072, -.012, .0030, .0010, .0030, 'wax', 0, (1, .1, .08), 4)


@model('Tool/mdGlove')
def glove():
    """A lady's glove, shaped as if there were still a hand in it."""
    with part('Glove') as s:
        tint = (.52, .09, .09)
        s.cushion(.004, 0, 0, .042, .036, .015, 'leather', .7, .004, tint, 9)
        for i, (y, long, bend) in enumerate(((-.027, .058, -.5), (-.009, .072, -.1), (.009, .068, .1), (.026, .050, .4))):
            s.tube([(.034, y, 0), (.060, y * 1.15, .003), (.040 + long * .85, y * 1.25 + bend * .008, .001),
                    (.042 + long, y * 1.3 + bend * .012, -.003)], [.0098, .0100, .0088, .0050], 'leather', 8, tint)
        s.tube([(-.004, -.030, .002), (.018, -.052, .003), (.038, -.064, -.001)], [.0115, .0110, .0070], 'leather', 8, tint)
        rows = []
        for x, r in ((-.100, .044), (-.098, .047), (-.070, .036), (-.040, .032), (-.020, .034)):
            turns = [k * math.tau / 16 for k in range(16)]
            rows.append([(x, r * math.cos(a), r * .42 * math.sin(a) * (1 + .1 * math.sin(a * 5 + x * 90))) for a in turns])
        s.soft(rows, 'leather', True, tint)
        s.soft([[(x + .002, y * .9, z * .9) for x, y, z in row] for row in (rows[2], rows[1])], 'leather', True, .2)
        for k in range(3):
            s.turned(-.055 + k * .016, .0, [(.0042, .0135), (.0042, .0155), (0, .0162)], 'bone', 8)


@model('Tool/mdFireiron')
def fire_iron():
    with part('Poker') as s:
        s.tube([(-.24, 0, 0), (.19, 0, 0), (.215, 0, 0), (.240, 0, 0)], [.0080, .0080, .0072, .0012], 'iron', 8, .8)
        s.tube([(.180, 0, 0), (.200, .016, 0), (.196, .034, 0), (.180, .040, 0)], [.0072, .0066, .0052, .0014], 'iron', 7, .8)
        s.turned(0, 0, [(0, -.310), (.012, -.307), (.016, -.297), (.011, -.287), (.0105, -.270), (.0130, -.250), (.0105, -.232), (.0150, -.226),
                        (0, -.222)], 'brass', 12, M=ALONG)


@model('Tool/mdFloorBoard')
def floor_board():
    with part('Board') as s:
        s.box(-.40, -.10, 0, .40, .10, .026, 'planks', .005)
        for x in (-.36, .36):
            for y in (-.05, .05):
                s.box(x - .005, y - .005, .024, x + .005, y + .005, .028, 'rust', 0)


@model('Tool/mdRatFood')
def rat_food():
    with part('Tin') as s:
        s.turned(0, 0, [(0, -.045), (.036, -.045), (.037, -.043), (.035, -.040), (.035, .040), (.037, .043), (.0365, .045), (.0335, .044),
                        (.0330, .030), (0, .030)], 'steel', 22)
        s.turned(0, 0, [(.0354, -.036), (.0354, .036)], 'page', 22, (1.3, .75, .35))
        s.turned(0, 0, [(.0357, -.004), (.0357, .014)], 'wax', 22, (.9, .12, .08))
        for i in range(11):
            a, r = i * 2.4, .006 + .0021 * i
            ball(s, r * math.cos(a), r * math.sin(a), .033, .0085, .007, .006, 'leather', .002, (.95, .62, .32), 4)
        s.turned(0, 0, [(0, -.0008), (.033, -.0008), (.034, .0006), (0, .0008)], 'steel', 20, 1.1,
                 aim(.034, 0, .046) @ aim(turn=-62, axis='Y') @ aim(.033, 0, 0))
        ball(s, 0, -.0352, .004, .010, .002, .006, 'coal', 0, 1, 5)
        s.tube([(.008, -.0358, .003), (.015, -.0345, .000), (.018, -.0330, .007)], .0009, 'coal', 4)


@model('Tool/mdFork')
def fork():
    """A forked branch, half of a slingshot."""
    with part('Fork') as s:
        s.tube([(-.085, 0, 0), (-.03, .002, 0), (.010, -.001, 0)], [.0125, .0115, .0125], 'planks', 9, .8)
        for side in (-1, 1):
            s.tube([(.004, 0, 0), (.035, side * .020, .002), (.070, side * .036, 0), (.092, side * .037, 0)], [.0105, .0095, .0085, .0080], 'planks', 9, .8)
            s.turned(0, 0, [(.0086, -.0025), (.0078, 0), (.0086, .0025)], 'coal', 10, M=aim(.080, side * .0368, 0) @ ALONG)
        s.tube([(-.045, .010, 0), (-.038, .020, .004)], [.005, .003], 'planks', 6, 1.1)
        for i in range(9):
            s.tube([(x * 1.0 - .072 + i * .0042, y, z) for z, y, x in circle(.0130, 10)], .0021, 'string', 4, capped=False)


@model('Tool/mdRubber')
def rubber():
    with part('Rubber') as s:
        for side in (-1, 1):
            s.tube([(-.012, side * .004, 0), (.020, side * .020, .003), (.060, side * .026, 0), (.090, side * .012, .002), (.094, side * .004, .004)],
                   .0038, 'wax', 6, (.95, .35, .22))
        rows = [[(-.034 + .022 * j / 4 * 1.0, (i / 6 - .5) * .050, .006 * math.cos((i / 6 - .5) * 3) - .003) for j in range(5)] for i in range(7)]
        s.soft(rows, 'leather', tint=.7)
        s.soft([row[::-1] for row in rows], 'leather', tint=.45)
        s.tube([(-.012, -.004, 0), (-.012, .004, 0)], .0048, 'string', 6)


@model('Tool/mdGrip')
def grip():
    """The grip of an old drill, torn off: an open tray, in which coil and battery are missing, two wires that lead nowhere, no trigger."""
    with part('Grip') as s:
        s.tube([(-.058, -.050, 0), (-.046, -.020, 0), (-.034, .010, 0), (-.030, .022, 0)], [.0165, .0175, .0160, .0150], 'plastic', 10, 1.2)
        s.box(-.054, .014, -.019, .030, .020, .019, 'plastic', .002, tint=1.4)
        for z, torn in ((-.019, (.036, .030, .033, .022)), (.016, (.034, .036, .026, .021))):      # the walls of the tray, broken off at different heights
            for i, top in enumerate(torn):
                s.box(-.054 + i * .021, .018, z, -.033 + i * .021, top, z + .003, 'plastic', .0006, tint=1.4)
        for x in (-.042, .012):                              # empty clips for the missing parts
            s.tube([(x, .021, -.011), (x, .034, -.013), (x, .040, -.008)], .0014, 'brass', 5)
            s.tube([(x, .021, .011), (x, .034, .013), (x, .040, .008)], .0014, 'brass', 5)
        for way, tint, colour in (((.020, .024, -.006), (1, .13, .1), 'wax'), ((-.010, .024, .005), .9, 'rubber')):
            x, y, z = way
            bend = [(x, y, z), (x + .014, y + .022, z * 1.6), (x + .034, y + .030, z * 3), (x + .050, y + .014, z * 4.2), (x + .056, y - .010, z * 4.6)]
            s.tube(bend, .0021, colour, 6, tint)
            s.tube([bend[-1], (x + .058, y - .017, z * 4.5), (x + .055, y - .025, z * 4.7)], .0010, 'copper', 4, 1.5)


@model('Tool/mdCoil')
def coil():
    with part('Coil') as s:
        for x in (-.038, .038):
            s.turned(0, 0, [(0, -.003), (.026, -.003), (.027, 0), (.026, .003), (0, .003)], 'wood', 18, 1.1, aim(x, 0, 0) @ ALONG)
        turns, steps = 15, 12
        s.tube([(-.034 + .068 * i / (turns * steps), .0185 * math.cos(i * math.tau / steps),
                 .0185 * math.sin(i * math.tau / steps)) for i in range(turns * steps + 1)], .0023, 'copper', 5, 1.2)
        s.tube([(-.044, 0, 0), (.044, 0, 0)], .0165, 'coal', 12)
        for x in (-1, 1):
            s.tube([(x * .034, .018, .004), (x * .045, .030, .006), (x * .064, .034, 0), (x * .074, .026, -.004)], .0016, 'copper', 5)


@model('Tool/mdBattery')
def battery():
    with part('Battery') as s:
        s.box(-.033, -.020, -.048, .033, .020, .034, 'paint', .004, tint=(.25, .42, .95))
        s.box(-.0335, -.0205, .006, .0335, .0205, .020, 'paint', .001, '+z-z', (1.7, 1.2, .3))
        s.box(-.034, -.021, .032, .034, .021, .040, 'plastic', .002)
        for x, long in ((-.018, .018), (.018, .028)):
            s.box(x - .005, -.0008, .038, x + .005, .0008, .038 + long, 'brass', .0004)
            s.box(-.005, -.0008, 0, .005, .0008, .012, 'brass', .0004, M=aim(x, 0, .038 + long) @ aim(turn=70, axis='X'))
        for a, b in (((-.006, .019), (.002, .013)), ((.002, .013), (-.003, .012)), ((-.003, .012), (.005, .007))):
            s.tube([(a[0], -.0212, a[1]), (b[0], -.0212, b[1])], .0012, 'coal', 4)


@model('Tool/mdPlayerTrapTool')
def player_trap_tool():
    """The folded trap; mdPlayerTrap is the same thing set up."""
    from things.props.traps import jaws
    with part('Trap') as s:
        jaws(s, closed=True, size=.82)
        s.tube([(.10, 0, -.01), (.13, .03, -.012), (.12, .07, -.010), (.08, .085, -.012)], .0035, 'rust', 5)


@model('Tool/mdToolDoorLock')
def door_lock_tool():
    """A bar with a padlock, to be clamped behind a door handle."""
    with part('Lock') as s:
        for y in (-.012, .012):
            s.box(-.105, y - .003, -.012, .105, y + .003, .012, 'steel', .002, tint=.7)
        for x in (-.095, .095):
            s.box(x - .012, -.018, -.016, x + .012, .018, .016, 'rust', .003)
            s.tube([(x, -.016, 0), (x + math.copysign(.020, x), -.038, 0), (x + math.copysign(.012, x), -.056, 0)], [.0065, .006, .003], 'rust', 7)
        s.turned(0, 0, [(0, -.008), (.015, -.008), (.015, .020), (0, .020)], 'steel', 12, .8, aim(0, 0, 0) @ LYING)
        s.box(-.028, -.042, -.062, .028, -.012, -.014, 'brass', .006)
        s.tube([(-.018, -.027, -.016), (-.018, -.027, .014), (-.010, -.027, .026), (.010, -.027, .026), (.018, -.027, .014), (.018, -.027, -.016)],
               .005, 'steel', 8)
        s.turned(0, 0, [(.008, 0), (.008, .002), (0, .0025)], 'iron', 10, M=aim(0, -.042, -.040) @ LYING)
        s.box(-.0013, -.0448, -.046, .0013, -.0438, -.038, 'coal', 0)


