"""Things of the ritual: coffin, lectern for the dark book, the open book of the ritual, and the runes of the nursery."""
import math
import random

from mathutils import Vector

from kit.shapes import aim
from things.making import GONE, REST, clip, model, move, part, pose, sounds, spot, state, states
from things.props.fittings import ball


def bone(s, a, b, thick=.012, mat='bone', tint=1.0):
    a, b = Vector(a), Vector(b)
    points = [a, a.lerp(b, .10), a.lerp(b, .5), a.lerp(b, .90), b]
    s.tube(points, [thick * 1.25, thick * .9, thick * .72, thick * .9, thick * 1.3], mat, 7, tint)


@model('Coffin/mdCoffin')
def coffin():
    """A coffin with a headless skeleton. Its origin is on the floor, in the middle of its foot end."""
    outline = [(.20, 0), (-.20, 0), (-.38, -1.36), (-.22, -1.95), (.22, -1.95), (.38, -1.36)]         # from the feet up, anticlockwise
    high = .42

    def ring(z, grow):
        middle = (0, -1.05)
        return [(middle[0] + (x - middle[0]) * grow, middle[1] + (y - middle[1]) * grow, z) for x, y in outline]

    with part('Box') as s:
        for i in range(6):
            a, b = outline[i], outline[(i + 1) % 6]
            length, angle = math.hypot(b[0] - a[0], b[1] - a[1]), math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))
            side = aim(a[0], a[1], 0, angle)
            s.box(-.004, 0, .05, length + .004, .026, high, 'wood', .004, M=side)
            s.box(-.012, -.010, .05, length + .012, .002, .09, 'wood', .004, M=side, tint=.8)
            s.box(-.012, -.010, high - .04, length + .012, .002, high, 'wood', .004, M=side, tint=.8)
        s.soft([ring(.07, .97), [(0, -1.05, .07)] * 6], 'linen', True, (.42, .10, .10))
        for y in (-.30, -1.50):
            s.box(-.34, y - .05, 0, .34, y + .05, .06, 'wood', .008, tint=.6)
        s.cushion(0, -1.72, .12, .17, .13, .05, 'linen', .3, .012, (.5, .12, .12), 8)
        for side in (-1, 1):
            for y in (-.45, -.95, -1.20):
                x = side * (.20 + .18 * (-y / 1.36) + .012)
                s.tube([(x, y - .07, .26), (x + side * .03, y - .06, .23), (x + side * .03, y + .06, .23), (x, y + .07, .26)], .008, 'iron', 6)
        skeleton(s)
    with part('Lid', at=(.62, -.08, .0)) as s:               # the lid leans at the side of the coffin
        flat = [(x * .86, y * .96 - .04, .085) for x, y in outline]
        low = [(x * 1.03, y * 1.01 + .01, 0) for x, y in outline]
        s.soft([low, [(x * 1.03, y * 1.01 + .01, .05) for x, y in outline]], 'wood', True)
        s.soft([[(x * 1.03, y * 1.01 + .01, .05) for x, y in outline], flat], 'wood', True, 1.1)
        s.soft([flat, [(0, -1.05, .088)] * 6], 'wood', True, 1.1)
        s.soft([low[::-1], [(0, -1.05, .0)] * 6], 'planks', True, .7)
        ball(s, 0, -1.34, .089, .050, .055, .004, 'bone', 0, 1, 8)                             # a hand, inlaid in bone
        for x, y, long, lean in ((-.040, -1.38, .085, 18), (-.014, -1.395, .115, 5), (.013, -1.395, .110, -5), (.039, -1.38, .080, -18),
                                 (.048, -1.33, .070, -58)):
            ball(s, 0, -long / 2, 0, .0095, long / 2, .004, 'bone', 0, 1, 6, M=aim(x, y, .0895, -lean))
    spot('pfSkull', at=(0, -1.66, .185))
    aside = pose((0, 0, .08), (0, 66, 0))
    shut = pose((-.62, .08, high), (0, 0, 0))
    clip('open', .2, Lid=[(0, aside), (1, aside)])
    clip('close', 2.2, Lid=[(0, aside), (.30, pose((-.05, 0, .62), (0, 40, 0))), (.55, pose((-.50, .05, high + .16), (0, 6, 0))),
                            (.74, pose((-.62, .08, high + .10))), (.82, shut), (1, shut)])
    state('Open', 'open')
    state('Close', 'close')
    sounds(close=(.8, 'DoorSlam'))


def skeleton(s):
    dress = (.55, .52, .46)
    for side in (-1, 1):
        bone(s, (side * .07, -.86, .12), (side * .065, -.50, .13), .016)
        bone(s, (side * .065, -.49, .12), (side * .06, -.14, .11), .013)
        s.cushion(side * .062, -.08, .13, .028, .035, .045, 'leather', .6, 0, (.35, .25, .2), 6)
        bone(s, (side * .15, -1.46, .14), (side * .19, -1.16, .13), .012)
        bone(s, (side * .19, -1.15, .14), (side * .03, -1.03, .20), .010)
        for i in range(4):                                   # hands folded over the belly
            bone(s, (side * .03, -1.03 + i * .010, .205), (side * -.035, -1.00 + i * .014, .21), .0045)
        bone(s, (side * .02, -1.49, .17), (side * .15, -1.47, .15), .008)
        for i in range(7):                                   # ribs
            y, r = -1.44 + i * .040, .115 - .006 * abs(i - 3)
            arc = [(side * r * math.sin(a), y + .02 * math.sin(a), .14 + .06 * math.cos(a) * 1.05) for a in (j * 2.6 / 6 + .12 for j in range(7))]
            s.tube(arc, .0055, 'bone', 5)
    s.tube([(0, -1.47, .20), (0, -1.30, .21), (0, -1.22, .20)], [.014, .012, .006], 'bone', 6)
    for i in range(14):                                      # the spine ends where a head should be
        ball(s, 0, -.92 - i * .046, .105 + .012 * math.sin(i * .4), .020, .019, .016, 'bone', 0, 1, 4)
    s.cushion(0, -.88, .13, .12, .06, .045, 'bone', .8, .02, 1, 7)
    rows = []
    for i in range(9):                                       # what is left of a dress
        t = i / 8
        rows.append([((j / 12 - .5) * (.34 + .10 * t), -1.02 + .72 * t,
                      .16 + .045 * math.cos((j / 12 - .5) * 2.6) + .010 * math.sin(j * 2.3 + i)) for j in range(13)])
    s.soft(rows, 'linen', tint=dress)


def book(s, wide=.24, high=.31, thick=.045, cover=(.10, .07, .07), M=None):
    """A closed book that lies flat, its spine to -x."""
    M = M or aim()
    s.box(-wide / 2, -high / 2, 0, wide / 2, high / 2, .006, 'leather', .002, tint=cover, M=M)
    s.box(-wide / 2, -high / 2, thick - .006, wide / 2, high / 2, thick, 'leather', .002, tint=cover, M=M)
    s.box(-wide / 2 - .004, -high / 2, 0, -wide / 2 + .006, high / 2, thick, 'leather', .004, tint=cover, M=M)
    s.box(-wide / 2 + .006, -high / 2 + .006, .006, wide / 2 - .007, high / 2 - .006, thick - .006, 'paper', .001, '+z-z', .8, M)


def sigil(s, M, size=1.0, mat='bone'):
    """An eye shut by stitches: the sign of the dark book."""
    lid = [(x * size, (.030 * math.cos(x * 22)) * size * -1, 0) for x in (i / 10 * .14 - .07 for i in range(11))]
    s.tube(lid, .0032 * size, mat, 5, M=M)
    for i in range(5):
        x = (-.048 + .024 * i) * size
        s.tube([(x, -.030 * size + (.010 - abs(x) * .1), .001), (x + .004 * (i - 2) * size, -.058 * size, .001)], .0024 * size, mat, 5, M=M)


@model('Pedestal/mdPedestal')
def pedestal():
    with part('Pedestal') as s:
        for x, z0, z1, bevel in ((.25, 0, .07, .012), (.21, .07, .13, .020), (.14, .13, .86, .010), (.18, .86, .92, .016)):
            s.box(-x, -.25 - x, z0, x, -.25 + x, z1, 'concrete', bevel, tint=.75)
        for side in range(4):                                # small hands reach up its sides
            M = aim(0, -.25, 0, side * 90)
            for i in range(3):
                x, z = -.08 + .08 * i, .36 + .14 * ((i + side) % 3)
                ball(s, x, -.142, z, .020, .010, .026, 'concrete', 0, .95, 5, M=M)
                for k in range(4):
                    s.tube([(x - .013 + k * .009, -.146, z + .02), (x - .018 + k * .012, -.149, z + .055 - .006 * abs(k - 1.5))], [.0048, .003],
                           'concrete', 5, .95, M=M)
                s.tube([(x, -.142, z - .02), (x, -.138, z - .11)], [.011, .013], 'concrete', 6, .9, M=M)
        lean = aim(0, -.25, .95) @ aim(turn=18, axis='X')
        s.box(-.22, -.20, -.015, .22, .20, .025, 'concrete', .008, tint=.8, M=lean)
        s.box(-.135, -.17, .0245, .135, .17, .0265, 'coal', 0, '-z', 1.2, lean)
        s.box(-.22, -.20, .02, .22, -.175, .055, 'concrete', .006, tint=.8, M=lean)
    spot('pfDarkBook', 'Pedestal', (0, -.267, 1.001))
    clip('wait', .2, Pedestal=[(0, REST), (1, REST)])
    clip('sink', 1.6, Pedestal=[(0, REST), (.2, move(x=.004)), (.4, move(x=-.004, z=-.02)), (.6, move(x=.003, z=-.04)), (1, move(z=-.05))])
    states(NeedingTool='wait', ToolApplied='sink')
    sounds(sink='FloorCreak1')


@model('RitualBook/mdRitualBook')
def ritual_book():
    """A stand of antlers; the book opens by itself, then its page burns with light."""
    with part('Stand') as s:
        s.turned(0, -.25, [(.20, 0), (.21, .02), (.17, .05), (.05, .08), (.035, .14), (.030, .60), (.045, .66), (.03, .72), (.05, .80)], 'wood', 14, .7)
        for side in (-1, 1):
            beam = [(side * .02, -.25, .70), (side * .11, -.30, .80), (side * .19, -.28, .93), (side * .21, -.22, 1.06)]
            s.tube(beam, [.020, .017, .013, .004], 'bone', 7, .8)
            for i, (x, z) in enumerate(((.11, .80), (.16, .88), (.19, .96))):
                s.tube([(side * x, -.295, z), (side * (x + .05), -.38 + i * .02, z + .05 + .03 * i)], [.010, .002], 'bone', 6, .8)
        for i in range(3):
            a = i * math.tau / 3 + .5
            s.turned(.14 * math.cos(a), -.25 + .14 * math.sin(a), [(.020, .045), (.020, .09 + .02 * i), (.014, .10 + .02 * i), (0, .095 + .02 * i)], 'wax', 9)
        lean = aim(0, -.27, .885) @ aim(turn=20, axis='X')
        s.box(-.26, -.18, -.012, .26, .18, .0, 'wood', .004, tint=.6, M=lean)
        s.box(-.26, -.20, -.012, .26, -.18, .035, 'wood', .004, tint=.6, M=lean)
    lean = 20
    with part('Book', at=(0, -.27, .886)) as s:
        M = aim(turn=lean, axis='X')
        s.box(0, -.165, 0, .235, .165, .006, 'leather', .002, tint=(.10, .07, .07), M=M)
        s.box(0, -.158, .006, .226, .158, .026, 'paper', .002, '-z', .75, M)
        s.soft([[(.02, -.15, .0265), (.215, -.15, .0265)], [(.02, .15, .0265), (.215, .15, .0265)]], 'bookPage',
               places=[[(0, 0), (1, 0), (1, 0)], [(0, 1), (1, 1), (1, 1)]], M=M)
        s.box(-.008, -.165, 0, .008, .165, .012, 'leather', .003, tint=(.10, .07, .07), M=M)
    with part('Cover', 'Book', (0, 0, .014)) as s:           # swings about the spine, to the left
        M = aim(turn=lean, axis='X')
        s.box(0, -.165, .022, .235, .165, .028, 'leather', .002, tint=(.10, .07, .07), M=M)
        s.box(.004, -.158, .006, .226, .158, .022, 'paper', .002, '+z', .75, M)
        s.soft([[(.215, -.15, .0055), (.02, -.15, .0055)], [(.215, .15, .0055), (.02, .15, .0055)]], 'bookPage',
               places=[[(0, 0), (1, 0), (1, 0)], [(0, 1), (1, 1), (1, 1)]], M=M)
        sigil(s, M @ aim(.118, .02, .030), 1.1)
        for x in (.02, .215):
            for y in (-.148, .148):
                s.turned(x, y, [(.010, .027), (.006, .032), (0, .033)], 'iron', 8, M=M)
    with part('Light', 'Book', (0, 0, 0)) as s:
        M = aim(turn=lean, axis='X')
        sigil(s, M @ aim(.118, .03, .029), 1.0, 'runeLight')
        for i in range(5):
            s.tube([(.04, -.06 - .016 * i, .028), (.19 - .02 * (i % 3), -.06 - .016 * i, .028)], .0016, 'runeLight', 4, M=M)
    # the hinge lies along the leaning spine, so the cover turns about a slanted axis
    def open_by(degrees):
        from mathutils import Matrix
        axis = Vector((0, math.cos(math.radians(lean)), math.sin(math.radians(lean))))
        return pose(turn=tuple(math.degrees(a) for a in Matrix.Rotation(math.radians(degrees), 3, axis).to_euler('XYZ')))
    hidden = [(0, GONE), (1, GONE)]
    opened = open_by(-176)
    clip('off', .2, Cover=[(0, REST), (1, REST)], Light=hidden)
    clip('open', 1.6, Cover=[(i / 8, open_by(-176 * (i / 8) ** 1.5)) for i in range(9)], Light=hidden)
    clip('on', 2.0, Cover=[(0, opened), (1, opened)], Light=[(0, GONE), (.02, REST), (.5, pose(size=1.015)), (1, REST)])
    clip('done', 2.4, Cover=[(i / 12, open_by(-176 * (1 - i / 12) ** .6)) for i in range(13)], Light=[(0, REST), (.6, GONE), (1, GONE)],
         Book=[(0, REST), (.85, REST), (.9, move(z=.015)), (1, REST)])
    state('Off', 'off')
    state('Open', 'open')
    state('On', 'on', loop=True)
    state('Interacted', 'done')
    sounds(open='FloorCreak2', done=(.85, 'DoorSlam'))


TEDDY = [(0, .30, .075, .070), (-.062, .365, .026, .026), (.062, .365, .026, .026), (0, .165, .085, .095), (-.095, .205, .035, .028),
         (.095, .205, .035, .028), (-.058, .065, .034, .045), (.058, .065, .034, .045)]
RABBIT = [(0, .255, .062, .060), (-.030, .365, .017, .070), (.030, .365, .017, .070), (0, .140, .068, .085), (-.075, .165, .026, .035),
          (.075, .165, .026, .035), (-.045, .050, .036, .030), (.045, .050, .036, .030)]
MONKEY = [(0, .290, .066, .062), (-.078, .290, .026, .030), (.078, .290, .026, .030), (0, .160, .066, .085), (-.100, .150, .020, .080),
          (.100, .150, .020, .080), (-.045, .050, .026, .045), (.045, .050, .026, .045)]


@model('Rune/mdRuneTeddy', shadow=TEDDY)
@model('Rune/mdRuneRabbit', shadow=RABBIT)
@model('Rune/mdRuneMonkey', shadow=MONKEY)
def rune(shadow):
    """A slab with the hollow shape of a toy; when the toy stands in it the shape's edge glows."""
    with part('Slab') as s:
        s.box(-.225, -.050, 0, .225, 0, .50, 'flagstone', .014, tint=.9)
        s.box(-.225, -.188, 0, .225, -.04, .045, 'flagstone', .008, tint=1.0)
        for x, z, rx, rz in shadow:                          # a little larger than the toy, or the toy would hide the shape
            disc(s, .7 * x, .045 + .7 * z, .7 * rx, .7 * rz, 'coal', .0014)
        for x0, x1 in ((-.225, -.20), (.20, .225)):
            s.box(x0, -.062, .045, x1, -.045, .50, 'flagstone', .006, '+y')
        s.box(-.20, -.062, .475, .20, -.045, .50, 'flagstone', .006, '+x-x+y')
    with part('Sign') as s:                                  # larger and behind the shape, so that only a rim of it shows
        for x, z, rx, rz in shadow:
            disc(s, .7 * x, .045 + .7 * z, .7 * rx + .005, .7 * rz + .005, 'runeLight', .0007)
    spot('ToolContainer', at=(0, -.098, .153))                # the middle of a toy that sits on the ledge
    clip('wait', .2, Sign=[(0, GONE), (1, GONE)])
    clip('glow', .9, Sign=[(0, GONE), (.2, REST), (.3, GONE), (.45, REST), (.55, GONE), (.62, REST), (1, REST)])
    states(NeedingTool='wait', ToolApplied='glow')
    sounds(glow='Spark')


def disc(s, x, z, rx, rz, mat, out):
    """A flat oval in front of the slab; several of them make a silhouette."""
    rim = [(x + rx * math.cos(a), -.05 - out, z + rz * math.sin(a)) for a in (i * math.tau / 18 for i in range(18))]
    s.soft([rim, [(x, -.05 - out, z)] * 18], mat, True)
