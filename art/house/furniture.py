"""Furniture that can't be opened or moved. Call these functions inside room.at(...) or room.against(...): the back is at y = 0, the front faces -y.
The origin of free-standing tables, chairs and beds is their middle. Each function also adds the solid shapes."""
import math

from kit.books import book
from kit.shapes import aim, times, wrinkle

LEG = [(.018, 0), (.03, .04), (.02, .09), (.034, .23), (.022, .52), (.034, .68), (.026, .72), (.036, .76), (.036, 1)]     # radius, share of the height


def leg(sh, x, y, high, mat='wood', thick=1.0, profile=LEG):
    sh.turned(x, y, [(r * thick, h * high) for r, h in profile], mat, 10)


def table(room, wide=1.4, deep=.84, high=.76, mat='wood', solid=True):
    sh, w, d = room.things, wide / 2, deep / 2
    sh.box(-w, -d, high - .035, w, d, high, mat, .010)
    for y in (-d + .06, d - .085):
        sh.box(-w + .06, y, high - .14, w - .06, y + .025, high - .035, mat, .004)
    for x in (-w + .06, w - .085):
        sh.box(x, -d + .085, high - .14, x + .025, d - .085, high - .035, mat, .004)
    for x in (-w + .09, w - .09):
        for y in (-d + .09, d - .09):
            leg(sh, x, y, high - .035, mat)
    if solid:
        room.solid(-w, -d, 0, w, d, high)


def chair(room, mat='wood', seat=None, solid=True):
    """Its front looks to -y."""
    sh = room.things
    for side in (-.19, .19):
        leg(sh, side, -.19, .43, mat, .62)
        back = aim(side, .19, .43) @ aim(turn=-9, axis='X')
        sh.box(-.018, -.015, 0, .018, .015, .62, mat, .006, M=back)
        sh.box(side - .018, .175, 0, side + .018, .205, .44, mat, .006)
        sh.box(side - .008, -.18, .2, side + .008, .18, .225, mat, .004)
    back = aim(0, .19, .43) @ aim(turn=-9, axis='X')
    for z in (.18, .36, .53):
        sh.box(-.185, -.009, z, .185, .009, z + .075, mat, .006, M=back)
    sh.box(-.22, -.22, .425, .22, .21, .455, mat, .012)
    if seat:
        sh.cushion(0, 0, .465, .20, .19, .03, 'linen', tint=seat, steps=6)
    if solid:
        room.solid(-.2, -.2, 0, .2, .2, .45)
        room.solid(-.2, .2, 0, .2, .26, .95)


def armchair(room, color=(.42, .10, .08), wide=.82, mat='linen'):
    """An upholstered chair, or a sofa when it is wide; origin at the middle of the back."""
    sh, w, d = room.things, wide / 2, .82
    sh.box(-w + .04, -d + .05, .12, w - .04, -.05, .30, mat, .03, tint=color)
    for x in (-w + .09, w - .09):
        for y in (-d + .1, -.1):
            leg(sh, x, y, .13, 'wood', .9, [(.02, 0), (.035, .5), (.04, 1)])
        sh.cushion(x, -d / 2, .42, .09, d / 2 - .04, .20, mat, .35, .008, color, 7)
        sh.tube([(x, -d + .03, .56), (x, -.08, .58)], .075, mat, 10, color)
    seats = max(1, round((wide - .3) / .55))
    each = (wide - .36) / seats
    for i in range(seats):
        x = -w + .18 + (i + .5) * each
        sh.cushion(x, -d / 2 - .03, .36, each / 2, d / 2 - .08, .11, mat, .2, .014, times(color, 1.1), 7, seed=i)
        sh.cushion(x, -.14, .70, each / 2 + .01, .11, .34, mat, .25, .012, color, 7, seed=i + 4)
    sh.tube([(-w + .22 + i * (wide - .44) / 8, -.10, .98 + .06 * math.sin(math.pi * i / 8) ** .3) for i in range(9)], .024, 'wood', 8)
    room.solid(-w, -d, 0, w, 0, .45)
    room.solid(-w, -.25, .45, w, 0, 1.0)


def bookcase(room, wide=1.1, high=2.1, deep=.3, full=.9, both=False):
    """A bookcase filled with books. full: share of it that is filled. both: books on the back, too, for one that stands free."""
    sh, w = room.things, wide / 2
    depth = deep * 2 if both else deep
    for side in (-w, w - .025):
        sh.box(side, -depth, 0, side + .025, 0, high, 'wood', .004)
    sh.box(-w - .03, -depth - .03, high, w + .03, 0 if not both else .03, high + .05, 'wood', .014)
    sh.box(-w + .002, -depth - .01, 0, w - .002, -.002, .07, 'wood', .006)
    shelves = int((high - .1) / .335)
    for turn in (0, 180) if both else (0,):
        with sh.placed(0, -deep if both else 0, 0, turn):
            sh.quad((-w, -.012, 0), (w, -.012, 0), (w, -.012, high), (-w, -.012, high), 'wood', .7)
            for i in range(shelves):
                z = .08 + i * .335
                sh.box(-w + .025, -deep + .005, z - .025, w - .025, -.012, z, 'wood', .003, skip='+y-x+x')
                books(sh, -w + .03, w - .03, -.03, z, full, deep=deep - .05)
    room.solid(-w, -depth, 0, w, 0, high)


def books(sh, start, end, back, z, full=.9, deep=.25):
    x, chance = start, sh.random
    while x < end - .06:
        thick, high, reach = chance.uniform(.022, .058), chance.uniform(.20, .285), min(deep, chance.uniform(.16, .21))
        if chance.random() > full:
            x += chance.uniform(.05, .2)
            continue
        lean = chance.uniform(4, 11) if chance.random() < .08 else 0
        place = aim(x, back - reach, z) @ aim(turn=lean, axis='Y')
        book(sh, thick, high, reach, chance.randrange(32), place)
        x += thick + math.sin(math.radians(lean)) * high + .001


CLOTH = ((.157, .268, .10), (.151, .292, .58), (.138, .335, .74), (.118, .39, .56), (.094, .436, .28), (.087, .455, .09))       # radius, height, brightness


def lamp(room, name, power, scale=1.0, color=(1, .56, .22)):
    """A table lamp. Its baked light is a group of its own."""
    sh, k = room.things, scale
    profile = ((0, 0), (.075, 0), (.078, .012), (.05, .03), (.02, .045), (.016, .07), (.045, .11), (.052, .15), (.03, .20), (.012, .23), (.012, .30), (.018, .31), (0, .315))
    sh.turned(0, 0, [(r * k, h * k) for r, h in profile], 'iron', 16)
    shade = room.glow(name + 'Shade')
    for rows, thick in ((CLOTH, 0), ((CLOTH[5], CLOTH[2], CLOTH[0]), .003)):        # outside and inside of the shade: brightest near the bulb, with ribs and a braid at both ends
        rings = [[((r - thick) * k * math.cos(math.tau * i / 18), (r - thick) * k * math.sin(math.tau * i / 18), h * k) for i in range(18)] for r, h, _ in rows]
        shade.soft(rings, 'shade', True, dirt=[light * (1, .88, .94)[i % 3] * (.72 if i % 6 == 0 else 1) for *_, light in rows for i in range(18)])
    shade.turned(0, 0, [(r * k, h * k) for r, h in ((.012, .31), (.029, .345), (.024, .378), (0, .395))], 'shade', 10)     # the bulb, seen from above
    shade.build()['shade'] = 1
    room.lamp(name, 0, 0, .36 * k, power * .32, color)
    room.spill(name, 0, -.50, .70 * k, 1.9, .2)              # most light starts further from the wall, which would be too bright near the bulb


def hanging_lamp(room, name, power, drop=.9, color=(1, .62, .30), bare=False):
    """A lamp that hangs from the ceiling, at the origin. bare: a bulb and its cord as one part, which can swing."""
    sh = room.things
    sh.turned(0, 0, [(0, -.03), (.06, -.025), (.05, 0)], 'iron', 12)
    if not bare:
        sh.tube([(0, 0, 0), (0, 0, -drop)], .006, 'iron', 5)
        sh.turned(0, 0, [(.21, -drop - .06), (.20, -drop - .04), (.05, -drop + .02), (.025, -drop + .06), (0, -drop + .06)], 'steel', 18, (.35, .5, .42))
        sh.turned(0, 0, [(0, -drop + .05), (.022, -drop + .055), (.047, -drop + .015), (.197, -drop - .045), (.207, -drop - .06)], 'enamel', 18)
    bulb = room.glow(name + 'Bulb')
    bulb.turned(0, 0, [(0, -drop - .11), (.022, -drop - .10), (.032, -drop - .07), (.028, -drop - .045), (.013, -drop - .02), (.012, -drop)], 'shade', 12)
    if bare:
        bulb.tube([(0, 0, -.01), (0, 0, -drop)], .006, 'iron', 5)
        bulb.turned(0, 0, [(.016, -drop - .025), (.017, -drop + .02), (.007, -drop + .035)], 'iron', 10, .5)
    bulb.build()['shade'] = 1
    room.lamp(name, 0, 0, -drop - .17, power, color, .05)
    if not bare:
        room.spill(name, 0, 0, -drop * .6, .11)


def picture(room, mat, wide=.44, high=.56, frame='iron', tint=1.0):
    """A framed picture on a wall, its middle at the origin."""
    sh, w, h = room.things, wide / 2, high / 2
    profile = ((0, 0), (0, -.026), (.010, -.036), (.024, -.032), (.036, -.020), (.046, -.022), (.050, -.012))      # from the outer edge inwards
    corners = ((-w, -h, 1, 1), (w, -h, -1, 1), (w, h, -1, -1), (-w, h, 1, -1))
    for (x0, z0, a0, b0), (x1, z1, a1, b1) in zip(corners, corners[1:] + corners[:1]):
        for (i0, d0), (i1, d1) in zip(profile, profile[1:]):
            sh.quad((x0 + a0 * i0, d0, z0 + b0 * i0), (x1 + a1 * i0, d0, z1 + b1 * i0), (x1 + a1 * i1, d1, z1 + b1 * i1), (x0 + a0 * i1, d1, z0 + b0 * i1),
                    frame, .55 if d1 > d0 + .005 else 1.25 if i1 in (.010, .046) else .9, (x0 + z0, i0), (math.hypot(x1 - x0, z1 - z0), i1 - i0))
    sh.quad((-w + .04, -.012, -h + .04), (w - .04, -.012, -h + .04), (w - .04, -.012, h - .04), (-w + .04, -.012, h - .04), mat, tint, fit=(1, 1))


def clock(room):
    sh = room.things
    for x, deep, low, high, bevel in ((.25, .30, 0, .45, .01), (.19, .25, .45, 1.45, .01), (.25, .30, 1.45, 1.95, .01), (.29, .34, 1.95, 2.0, .015), (.2, .28, 2.0, 2.09, .03)):
        sh.box(-x, -deep, low, x, 0, high, 'wood', bevel)
    sh.turned(0, 0, [(.20, 0), (.20, .010), (.185, .016), (.178, .006), (0, .006)], 'paint', 24, (1.2, 1.1, .9), aim(0, -.30, 1.70) @ aim(turn=90, axis='X'))
    for hour in range(12):
        c, s, low, wide = math.cos(math.tau * hour / 12), math.sin(math.tau * hour / 12), .130 if hour % 3 else .118, .004 if hour % 3 else .007
        corners = ((low, -wide), (.160, -wide), (.160, wide), (low, wide))
        sh.quad(*((r * c - t * s, -.3075, 1.70 + r * s + t * c) for r, t in corners), 'iron', .12)
    sh.box(-.12, -.262, .55, .12, -.25, 1.36, 'wood', .008, tint=.45)
    sh.box(-.006, -.318, 1.70, .006, -.314, 1.85, 'iron', 0, tint=.15)
    sh.box(0, -.318, 1.695, .10, -.314, 1.708, 'iron', 0, tint=.15)
    sh.turned(0, 0, [(0, 0), (.05, .003), (0, .012)], 'iron', 14, 1.6, aim(.02, -.264, .75) @ aim(turn=90, axis='X'))
    room.solid(-.27, -.32, 0, .27, 0, 2.1)


def wardrobe(room, wide=1.3, high=2.0, deep=.58, ajar=38, coats=True, tint=1.0, mat='wood', torn=False):
    """A wardrobe with two doors, the left one ajar. torn: the right one is ajar instead, and the left one has lost its panel."""
    sh, w, d = room.things, wide / 2, deep
    for side in (-w, w - .03):
        sh.box(side, -d, .1, side + .03, 0, high, mat, tint=tint)
        for y in (-d, -.09):
            sh.box(side - .01, y, 0, side + .06, y + .09, .1, mat, .01, tint=tint)
    sh.box(-w + .03, -.015, .1, w - .03, 0, high, mat, 0, tint=times(tint, .4 if torn else .7))
    sh.box(-w + .03, -d, .1, w - .03, -.015, .14, mat, tint=tint)
    sh.box(-w + .03, -d, high - .03, w - .03, -.015, high, mat, tint=tint)
    sh.box(-w - .03, -d - .03, high, w + .03, 0, high + .05, mat, .015, tint=tint)
    sh.box(-w - .07, -d - .07, high + .05, w + .07, 0, high + .10, mat, .02, tint=tint)
    if coats:
        sh.tube([(-w + .03, -d / 2, high - .15), (w - .03, -d / 2, high - .15)], .012, 'iron', 6)
        for i, color in enumerate(((.20, .17, .13), (.22, .07, .06), (.10, .12, .14), (.26, .22, .16))):
            coat(sh, -w + .2 + i * (wide - .4) / 3, -d / 2, high - .17, .9 + .08 * i, color, i)
    for side in (-1, 1):
        angle = ajar if (side > 0) == torn else 0
        with sh.placed(side * (w - .003), -d - .012, 0, side * angle):
            leaf(sh, -side, w - .006, .13, high - .03, mat, tint, torn and side < 0)
    room.solid(-w, -d, 0, w, 0, high)


def leaf(sh, k, wide, low, high, mat='wood', tint=1.0, torn=False):
    """A panelled door of a cupboard. k: side to which it reaches from its hinge, 1 or -1. torn: its panel is broken through."""
    for x0, x1 in ((0, .07), (wide - .07, wide)):
        sh.box(k * x0, -.012, low, k * x1, .012, high, mat, .004, tint=tint)
    for z0, z1 in ((low, low + .09), (high - .09, high)):
        sh.box(k * .07, -.011, z0, k * (wide - .07), .011, z1, mat, .004, tint=tint)
    if torn:
        for i in range(5):                                   # broken boards with pale splinters
            left, right = (.07 + (wide - .14) * (i + part) / 5 for part in (.02, .98))
            for end, way, long in ((low + .09, 1, .46 + .12 * math.sin(i * 2.3)), (high - .09, -1, .11 + .06 * math.sin(i * 4.1))):
                pieces, width = [(left, right, left, right, 0, long, mat, tint)], (right - left) / 3
                for j in range(3):
                    x, tip = left + j * width, left + (j + .2 + .6 * (i * .3 + j * .4) % 1) * width
                    pieces.append((x, x + width, tip, tip + .0015, long, long + .02 + .085 * ((i * 5 + j * 7) % 6) / 5, 'timber', (1.2, .88, .60)))
                for x0, x1, x2, x3, start, stop, kind, light in pieces:
                    points = [(k * x0, end + way * start), (k * x1, end + way * start), (k * x3, end + way * stop), (k * x2, end + way * stop)]
                    for y, order in ((-.004, 1), (.004, -1)):
                        sh.quad(*[(x, y, z) for x, z in points[::order * way * k]], kind, light)
    else:
        sh.box(k * .07, -.004, low + .09, k * (wide - .07), .004, high - .09, mat, 0, skip='-x+x-z+z', tint=tint)
    if high - low > .3 and not torn:
        sh.box(k * .10, -.009, low + .12, k * (wide - .10), .009, high - .12, mat, .008, tint=tint)
    sh.turned(0, 0, [(0, 0), (.008, 0), (.008, .015), (.016, .022), (.012, .034), (0, .036)], 'iron', 8, M=aim(k * (wide - .035), -.012, (low + high) / 2) @ aim(turn=90, axis='X'))


def coat(sh, x, y, top, length, color, seed=0):
    """An old coat that hangs on a hook or a rail along x: shoulders that slope, sleeves, a collar, buttons down the front (-x)."""
    rows, drape = [], lambda far: .045 + .125 * min(1, far / .15) ** .7 - .022 * math.exp(-((far - .42) / .15) ** 2) + .055 * max(0, far - .45)
    for i in range(11):
        far = length * (i / 10) ** 1.4
        half, loose, row = drape(far), min(1, far / .5), []
        for j in range(18):
            turn = math.tau * j / 18
            fold = 1 + (.12 * math.sin(turn * 5 + seed * 2) + .04 * math.sin(turn * 8 + seed)) * loose
            row.append((x + half * .42 * math.cos(turn) * fold, y + half * math.sin(turn) * fold, top - far - .012 * loose * math.sin(turn * 3 + seed)))
        rows.append(row)
    sh.soft(rows[::-1], 'linen', True, color)
    for side in (-1, 1):
        arm = [(x - .010 * i, y + side * out, top - down) for i, (out, down) in enumerate(((.120, .085), (.176, .17), (.212, .32), (.214, .46), (.196, min(.60, length * .85))))]
        sh.tube(arm, [.040, .052, .048, .043, .046], 'linen', 7, times(color, .86))
        end = arm[-1]
        sh.tube([(end[0], end[1], end[2] + .045), (end[0], end[1], end[2] - .004)], .051, 'linen', 7, times(color, .62))
    sh.tube([(x - .052 * math.cos(a), y + .066 * math.sin(a), top - .028 + .022 * abs(math.sin(a / 2))) for a in (math.tau * i / 8 for i in range(9))], .017, 'linen', 5, times(color, .70))
    front = [(x - drape(far) * .42 * 1.05 - .004, y + .012, top - far) for far in (.05, .14, .30, .48, .70, length * .98) if far < length]
    sh.tube(front, .0045, 'linen', 4, times(color, .45))
    for far in (.20, .33, .46):
        if far < length:
            at = x - drape(far) * .42 * 1.05 - .008
            sh.box(at - .004, y - .024, top - far - .009, at + .004, y - .006, top - far + .009, 'iron', 0, '+x', .8)


def bed(room, wide=1.15, long=2.0, blanket=(.50, .42, .40), posts=None, mat='wood', sleeper=None):
    """A bed with its head at the wall and its foot towards -y. sleeper: x at which the blanket is raised, as if somebody lay below it."""
    sh, w = room.things, wide / 2
    for x in (-w, w):
        for y, top in ((-.04, posts or 1.25), (-long, posts or .82)):
            share = [(.02, 0), (.034, .02), (.034, .10), (.026, .12), (.038, .17), (.038, .40), (.028, .43), (.036, .62), (.026, .85), (.04, .90), (.042, .96), (.02, .99), (0, 1)]
            sh.turned(x, y, [(r, h * top) for r, h in share], mat, 12)
        sh.box(x - .015, -long + .03, .24, x + .015, -.07, .40, mat, .006)
    sh.box(-w, -.055, .35, w, -.027, .95, mat)
    sh.box(-w, -.07, .95, w, -.01, 1.01, mat, .012)
    panels = round(wide / .29)
    for i in range(panels):
        x, step = -w + .05, (wide - .1) / panels
        sh.box(x + i * step + .02, -.065, .45, x + (i + 1) * step - .02, -.04, .90, mat, .012)
    sh.box(-w, -long - .014, .25, w, -long + .014, .60, mat)
    sh.box(-w, -long - .03, .60, w, -long + .03, .65, mat, .012)
    sh.box(-w + .01, -long + .01, .36, w - .01, -.05, .39, mat)               # slats below the mattress
    sh.cushion(0, -long / 2, .455, w - .005, long / 2 - .035, .10, 'linen', .12, .02, .8)
    for i in range(1 if wide < 1.3 else 2):
        x = .03 if wide < 1.3 else (-.38, .40)[i]
        sh.cushion(x, -.32, .60, .34, .20, .075, 'linen', .45, .03, 1.1, seed=3 + i)
    rows, side = [], w + .24
    for i in range(29):
        t, row = i / 28, []
        for j in range(37):
            s = (j / 36 - .5) * 2 * side
            start = .74 + .16 * math.sin(s * 2.2 + .6)
            if sleeper is not None:
                start += (.57 - start) * math.exp(-((s - sleeper) / .30) ** 4)    # pulled up to the chin
            y = start + (1 - t) * (long - .03 - start)
            over = max(0, abs(s) - w + .015)
            x = math.copysign(min(abs(s), w - .015 + .05 * math.tanh(over * 8)), s)
            fold = wrinkle(s * 1.9 + t, t * 3.0, 2)
            z = .575 + .07 * fold * (.5 + .5 * t) - over + .05 * math.exp(-(1 - t) * 14) - .02 * math.exp(-(1 - t) * 60)
            if sleeper is not None:
                body = .15 - .05 * (y - .7) + .07 * math.exp(-((y - 1.78) / .09) ** 2)
                z += body * math.exp(-((s - sleeper) / (.24 - .07 * (y - .7))) ** 4) * min(1, max(0, 1.98 - y) * 8)
            row.append((x * (1 + .05 * fold * (over > 0)), -y, z))
        rows.append(row)
    sh.soft(rows, 'linen', tint=blanket)
    if posts:
        canopy(sh, w, long, posts, blanket)
    room.solid(-w, -long, 0, w, 0, .62)


def canopy(sh, w, long, high, color):
    """A frame on the four posts with old curtains."""
    for x in (-w, w):
        sh.box(x - .03, -long - .03, high, x + .03, 0, high + .07, 'wood', .01)
    for y in (-long, -.04):
        sh.box(-w, y - .03, high, w, y + .03, high + .07, 'wood', .01)
    sh.quad((-w, -.04, high + .04), (w, -.04, high + .04), (w, -long, high + .04), (-w, -long, high + .04), 'linen', times(color, .8))
    for x, y, turn in ((-w - .02, -.25, 90), (w + .02, -.25, -90), (-w - .02, -long + .25, 90), (w + .02, -long + .25, -90)):
        with sh.placed(x, y, 0, turn):
            for way in (1, -1):                              # both sides of the cloth
                rows = []
                for i in range(10):
                    t = i / 9
                    pinch = 1 - .45 * math.exp(-((t - .40) / .2) ** 2)
                    folds = [(way * (j / 16 - .5), -.022 * math.sin((8 + way * (j - 8)) * 1.35 + t * 2) * (1.2 - .4 * t)) for j in range(17)]
                    rows.append([(s * .44 * pinch, y - way * .002, .06 + t * (high - .05)) for s, y in folds])
                sh.soft(rows, 'linen', tint=color)


def drawers(room, wide=.9, deep=.45, high=.8, rows=3, mat='wood', tint=1.0):
    sh, w = room.things, wide / 2
    sh.box(-w, -deep, .07, w, 0, high - .03, mat, .006, tint=tint)
    sh.box(-w - .02, -deep - .02, high - .03, w + .02, 0, high, mat, .01, tint=tint)
    sh.box(-w - .01, -deep - .01, 0, w + .01, 0, .08, mat, .008, tint=tint)
    tall = (high - .14) / rows
    for i in range(rows):
        z = .10 + i * tall
        sh.box(-w + .03, -deep - .012, z, w - .03, -deep, z + tall - .02, mat, .006, tint=times(tint, 1.05), skip='+y')
        for x in (-w / 2, w / 2):
            sh.turned(0, 0, [(0, 0), (.008, 0), (.008, .015), (.017, .022), (.012, .034), (0, .036)], 'iron', 8, M=aim(x, -deep - .012, z + tall / 2) @ aim(turn=90, axis='X'))
    room.solid(-w, -deep, 0, w, 0, high)


def shelf(room, wide=1.2, high=1.9, deep=.4, rows=5, mat='wood', goods=None, tint=1.0):
    """An open rack. goods(sh, x from, x to, z): fills one of its boards."""
    sh, w = room.things, wide / 2
    for x in (-w, w - .04):
        for y in (-deep, -.04):
            sh.box(x, y, 0, x + .04, y + .04, high, mat, .004, tint=tint)
    for i in range(rows):
        z = .15 + i * (high - .2) / (rows - 1)
        sh.box(-w + .002, -deep + .002, z - .025, w - .002, -.002, z, mat, .004, tint=tint)
        if goods:
            goods(sh, -w + .06, w - .06, -deep / 2, z)
    room.solid(-w, -deep, 0, w, 0, high)


def jars(sh, start, end, y, z, full=.75):
    x = start
    while x < end - .08:
        r, h = sh.random.uniform(.03, .06), sh.random.uniform(.08, .2)
        if sh.random.random() < full:
            kind = sh.random.random()
            color = sh.random.choice(((.25, .32, .20), (.40, .26, .10), (.5, .48, .40), (.16, .20, .22), (.34, .10, .06)))
            if kind < .62:
                sh.turned(x + r, y + sh.random.uniform(-.08, .08), [(0, z), (r, z), (r, z + h * .75), (r * .7, z + h * .86), (r * .7, z + h), (0, z + h)], 'enamel', 9, color)
            else:
                sh.turned(x + r, y + sh.random.uniform(-.08, .08), [(0, z), (r, z), (r, z + h), (r * 1.04, z + h), (0, z + h)], 'rust' if kind < .8 else 'steel', 9)
        x += 2 * r + sh.random.uniform(.005, .05)


def boxes(sh, start, end, y, z):
    """Cartons, tins and folded cloth."""
    x = start
    while x < end - .15:
        w, h, d = sh.random.uniform(.14, .34), sh.random.uniform(.08, .24), sh.random.uniform(.2, .3)
        if x + w > end:
            break
        if sh.random.random() < .8:
            mat, tint = sh.random.choice((('linen', (.42, .31, .20)), ('planks', .9), ('steel', (.5, .55, .45)), ('linen', (.34, .28, .21))))
            with sh.placed(x + w / 2, y, z, sh.random.uniform(-5, 5)):
                if mat == 'planks':
                    sh.box(-w / 2, -d / 2, 0, w / 2, d / 2, h, mat, .006, tint=tint, skip='-z')
                else:                                        # with a lid
                    lid = h - min(.045, h * .35)
                    sh.box(-w / 2 + .005, -d / 2 + .005, 0, w / 2 - .005, d / 2 - .005, lid + .002, mat, 0, tint=times(tint, .85), skip='-z+z')
                    sh.box(-w / 2, -d / 2, lid, w / 2, d / 2, h, mat, .004, tint=tint, skip='-z')
                if mat == 'linen' and h > .12:               # and a label
                    high = min(.05, lid * .5)
                    sh.quad((-.045, -d / 2 + .003, lid * .25), (.045, -d / 2 + .003, lid * .25), (.045, -d / 2 + .003, lid * .25 + high), (-.045, -d / 2 + .003, lid * .25 + high), 'page', .8, fit=(1, 1))
        x += w + sh.random.uniform(.01, .08)


def crate(room, wide=.6, deep=.45, high=.42, solid=True, open_=False):
    sh, w, d = room.things, wide / 2, deep / 2
    for x in (-w, w - .022):
        for i in range(3):
            z = .01 + i * (high - .02) / 3
            sh.box(x, -d, z, x + .022, d, z + high / 3 - .02, 'timber', .003)
    for y in (-d, d - .022):
        for i in range(3):
            z = .01 + i * (high - .02) / 3
            sh.box(-w + .022, y, z, w - .022, y + .022, z + high / 3 - .02, 'timber', .003)
    for x in (-w - .015, w - .045):
        for y in (-d - .015, d - .045):
            sh.box(x, y, 0, x + .06, y + .06, high - .004, 'planks', .004, tint=.8)
    if open_:
        sh.quad((-w, -d, .05), (w, -d, .05), (w, d, .05), (-w, d, .05), 'planks', .5)
    else:
        for i in range(4):
            y = -d + i * deep / 4
            sh.box(-w, y + .004, high - .02, w, y + deep / 4 - .004, high, 'planks', .003, tint=1.05)
    if solid and not open_:
        room.solid(-w, -d, 0, w, d, high)
    elif solid:                                              # an open box: solid sides only, so that things can lie in it
        room.solid(-w, -d, 0, w, d, .05)
        for y in (-d, d - .022):
            room.solid(-w, y, 0, w, y + .022, high)
        for x in (-w, w - .022):
            room.solid(x, -d, 0, x + .022, d, high)


def barrel(room, high=.95, r=.33, lying=False, solid=True):
    """A barrel, upright or lying along y on the floor."""
    sh = room.things
    M = aim(0, high / 2, r * 1.12) @ aim(turn=90, axis='X') if lying else aim()
    bulge = [(0, .05), (r * .84, .05), (r * .86, .0), (r * .9, 0), (r, high * .25), (r * 1.1, high * .5), (r, high * .75), (r * .9, high), (r * .86, high), (r * .84, high - .05), (0, high - .05)]
    sh.turned(0, 0, bulge, 'planks', 16, .75, M)
    for share, wide in ((.08, .92), (.28, 1.035), (.72, 1.035), (.92, .92)):
        sh.turned(0, 0, [(r * wide, high * share - .02), (r * wide + .008, high * share - .018), (r * wide + .008, high * share + .018), (r * wide, high * share + .02)], 'rust', 16, M=M)
    if solid:
        room.solid(-r * 1.05, -high / 2 if lying else -r * 1.05, 0, r * 1.05, high / 2 if lying else r * 1.05, r * 2.2 if lying else high)


def trunk(room, wide=.95, deep=.5, high=.5, tint=(.42, .30, .20)):
    sh, w = room.things, wide / 2
    sh.box(-w, -deep, 0, w, 0, high * .68, 'leather', .01, tint=tint)
    rows = []
    for i in range(9):
        a = math.pi * i / 8
        rows.append([(x, -deep / 2 - math.cos(a) * deep / 2, high * .70 + math.sin(a) * high * .32) for x in (-w, w)])
    sh.soft(rows, 'leather', tint=tint)
    for x in (-w, w):
        outline = [(x, -deep / 2 - math.cos(math.pi * i / 8) * deep / 2, high * .70 + math.sin(math.pi * i / 8) * high * .32) for i in range(9)]
        for a, b in zip(outline, outline[1:]):
            middle = (x, -deep / 2, high * .70)
            sh.quad(*((middle, a, b, b) if x < 0 else (middle, b, a, a)), 'leather', tint)
    for x in (-w + .12, w - .12, 0):
        sh.box(x - .025, -deep - .012, 0, x + .025, .0, high * .70, 'iron', .003, skip='+y')
    room.solid(-w, -deep, 0, w, 0, high)


def suitcase(room, wide=.6, high=.42, tint=(.30, .17, .09), deep=.19):
    """A suitcase that stands on its edge, with the origin in its middle."""
    sh, w, d = room.things, wide / 2, deep / 2
    sh.box(-w, -d, .008, w, d, high, 'leather', .018, tint=tint)
    for x in (-w * .55, w * .55):                            # straps
        sh.box(x - .016, -d - .005, .004, x + .016, d + .005, high + .005, 'leather', .003, tint=times(tint, .5))
        sh.box(x - .020, -d - .011, high * .66, x + .020, -d - .004, high * .66 + .034, 'iron', .002, tint=1.2)
    for x in (-w, w):
        for z in (.008, high):
            sh.cushion(x, 0, z, .030, d + .006, .030, 'iron', .3, 0, .8, 4)
    sh.tube([(-.075, 0, high), (-.065, 0, high + .035), (.065, 0, high + .035), (.075, 0, high)], .010, 'leather', 6, times(tint, .5))
    room.solid(-w, -d, 0, w, d, high)


def sheeted(room, wide=1.2, deep=.8, high=1.0, seed=0, color=(.95, .92, .86)):
    """A piece of furniture under a dust sheet, with the origin in its middle."""
    sh, chance, count, rows = room.things, room.things.random, 20, []
    bumps = [(chance.uniform(-.4, .4), chance.uniform(-.4, .4), chance.uniform(.1, .3)) for _ in range(3)]
    for i in range(count + 1):
        row = []
        for j in range(count + 1):
            u, v = j / count * 2 - 1, i / count * 2 - 1
            out = max(abs(u), abs(v), 1e-3)
            hangs = max(0, (out - .6) / .4)                  # 0 on top, 1 at the hem
            spread = min(out, .6) / .6 * (1 + .10 * hangs) / out
            turn = math.atan2(v, u)
            fold = .03 * math.sin(turn * 13 + seed) * hangs + .02 * wrinkle(u * 3 + seed, v * 3, seed)
            top = high * (.80 + .6 * sum(h * math.exp(-((u - a) ** 2 + (v - b) ** 2) / .06) for a, b, h in bumps))
            row.append((u * spread * (1 + fold) * wide / 2, v * spread * (1 + fold) * deep / 2, max(.004, top * (1 - hangs) + fold * .5)))
        rows.append(row)
    sh.soft(rows, 'linen', tint=color)
    room.solid(-wide / 2, -deep / 2, 0, wide / 2, deep / 2, high * .9)


def rug(room, wide, deep, tint=1.0, mat='carpet_red'):
    """A carpet, or a woven runner if it is much longer than wide. The pattern follows the longer side."""
    sh, x, y, high = room.things, wide / 2, deep / 2, .008
    sh.box(-x, -y, 0, x, y, high, 'linen', 0, skip='-z+z', tint=times(tint, .25))
    corners = [(-x, -y, high), (x, -y, high), (x, y, high), (-x, y, high)]
    if wide < deep:
        corners = corners[1:] + corners[:1]
    length, across = max(wide, deep), min(wide, deep)
    if length > across * 2.5:
        sh.quad(*corners, 'rug', tint, fit=(round(length / across * 4) / 4, 1))
    else:
        sh.quad(*corners[1:], corners[0], mat, tint, fit=(1, 1))


def candle(sh, x, y, z, high=.12, r=.014):
    sh.turned(x, y, [(r, z), (r, z + high), (r * .6, z + high - .004), (0, z + high - .006)], 'enamel', 8, (1.1, 1.0, .8))


def papers(sh, x, y, z, count=6):
    for i in range(count):
        place = aim(x + .07 * math.sin(i * 9), y + .05 * math.cos(i * 5), z + i * .0012, math.degrees(i * 1.3))
        sh.box(-.105, -.148, 0, .105, .148, .001, 'page', 0, '-z', 1 - .04 * i, place, fit=True)


def chandelier(room, name, power, arms=8, drop=1.0):
    """A chandelier that hangs from the origin. Half of its candles burn."""
    sh = room.things
    sh.turned(0, 0, [(0, -.04), (.09, -.035), (.07, 0)], 'iron', 14)
    for i in range(int(drop / .07) - 2):
        sh.tube([(0, 0, -.03 - i * .07), (0, 0, -.03 - i * .07 - .06)], .010, 'iron', 5, M=aim(turn=i * 90))
    z, flames = -drop, room.glow(name + 'Flames')
    sh.turned(0, 0, [(0, z - .28), (.03, z - .26), (.02, z - .20), (.07, z - .12), (.08, z - .06), (.03, z), (.025, z + .08), (.05, z + .12), (.015, z + .16), (0, z + .17)], 'iron', 14)
    for i in range(arms):
        turn = 360 * i / arms
        arm = [(.05 + .42 * t, 0, z - .05 - .13 * math.sin(t * 3.0) + .16 * t * t) for t in (j / 9 for j in range(10))]
        sh.tube(arm, [.014] * 5 + [.011] * 5, 'iron', 7, M=aim(turn=turn))
        end = aim(turn=turn) @ aim(.47, 0, arm[-1][2])
        sh.turned(0, 0, [(0, -.005), (.045, .0), (.05, .018), (.014, .02), (.016, .05)], 'iron', 10, M=end)
        sh.turned(0, 0, [(.012, .05), (.012, .07 + .06 * ((i * 5) % 7) / 7), (0, .075 + .06 * ((i * 5) % 7) / 7)], 'enamel', 7, (1.1, 1.0, .8), end)
        if i % 2:
            sh.turned(0, 0, [(0, -.10), (.011, -.07), (.004, -.03), (0, -.005)], 'glass', 6, M=end)
            wick = .07 + .06 * ((i * 5) % 7) / 7
            flames.turned(0, 0, [(0, wick), (.007, wick + .012), (.008, wick + .02), (0, wick + .05)], 'flame', 6, M=end)
    flames.build()['shade'] = 1
    room.lamp(name, 0, 0, z + .26, power, size=.3)
    room.spill(name, 0, 0, z - .36, .5, .3)


def sconce(room, name, power):
    """An oil lamp on the wall."""
    sh = room.things
    sh.box(-.05, -.015, -.11, .05, 0, .11, 'iron', .006, skip='+y')
    sh.tube([(0, -.01, -.05), (0, -.08, -.08), (0, -.12, -.05)], .009, 'iron', 6)
    sh.turned(0, -.12, [(.02, -.055), (.05, -.03), (.045, .0), (.03, .012)], 'iron', 12)
    chimney = room.glow(name + 'Glass')
    chimney.turned(0, -.12, [(.028, .012), (.045, .06), (.03, .13), (.026, .17)], 'shade', 12)
    chimney.build()['shade'] = 1
    room.lamp(name, 0, -.15, .09, power * .32, size=.08)
    room.spill(name, 0, -.50, .22, 1.9, .16)


def litter(sh, x, y, spread, count=7, seed=0):
    """Torn pages and splinters on the floor."""
    for i in range(count):
        a, r = (i + seed) * 2.4, spread * ((i * .37 + seed * .21) % 1)
        spot = aim(x + r * math.cos(a), y + r * math.sin(a), .0015 + .0004 * i, i * 71 + seed * 13)
        if i % 3:
            sh.box(-.10, -.14, 0, .10, .14, .001, 'page', 0, '-z', .8, spot, fit=True)
        else:
            sh.box(-.08, -.008, 0, .08, .008, .012, 'planks', .002, '-z', .7, spot)
