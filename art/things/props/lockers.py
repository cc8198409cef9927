"""Furniture that opens: drawers, cupboards, chests, the fridge. Back at y = 0, front to -y. "Inside" marks where things lie, near enough to
the front for a player who stands before the open furniture to see them."""
from kit.shapes import aim
from things.making import model, move, part, sounds, spot, states, there_and_back, turn
from things.props.fittings import ball, feet, handle, keyhole, knob, panel

AGED = (.60, .57, .47)                                       # yellowed white: pure white would be evenly bright, without any shape, in the flashlight


def carcass(s, wide, deep, low, high, mat='wood', board=.022, back=True, tint=1.0):
    """An open box without its front."""
    w = wide / 2
    s.box(-w, -deep, low, -w + board, 0, high, mat, .003, tint=tint)
    s.box(w - board, -deep, low, w, 0, high, mat, .003, tint=tint)
    s.box(-w + board, -deep + .004, low, w - board, 0, low + board, mat, .002, '+x-x', tint)
    s.box(-w + board, -deep + .004, high - board, w - board, 0, high, mat, .002, '+x-x', tint)
    if back:
        s.box(-w + board, -.014, low + board, w - board, 0, high - board, mat, 0, '+x-x+z-z', tint * .6)


def drawer(name, x0, x1, z0, z1, deep, mat='wood', knobs=2, lock=False, tint=1.0, out=.30, metal='iron'):
    """A box that can be pulled out, with a place inside."""
    wide, high = x1 - x0, z1 - z0
    with part(name, at=((x0 + x1) / 2, -deep, z0)) as s:
        w, d = wide / 2, deep - .04
        s.box(-w + .002, -.018, .002, w - .002, .004, high - .002, mat, .005, tint=tint)
        s.box(-w + .025, -.021, .025, w - .025, -.017, high - .025, mat, .003, '+y', tint * 1.08)
        for x in (-w + .012, w - .024):
            s.box(x, .004, .012, x + .012, d, high - .03, 'planks', .001, tint=.9)
        s.box(-w + .024, d - .012, .012, w - .024, d, high - .03, 'planks', .001, '+x-x', .9)
        s.box(-w + .024, .004, .012, w - .024, d - .012, .020, 'planks', 0, '+x-x+y-y-z', .75)
        for i in range(knobs):
            knob(s, (i - (knobs - 1) / 2) * wide * .5, -.020, high / 2, 1, metal)
        if lock:
            keyhole(s, 0, -.020, high * .68)
    spot(name + 'Inside', name, (0, .14, .022))
    return {name: move(y=-out)}


def leaf(name, x, z0, high, wide, hinge, deep, mat='wood', glass=False, tint=1.0, angle=105, lock=False, metal='iron', y=None):
    """A cupboard door whose hinge is at x; hinge -1 opens to the left."""
    with part(name, at=(x, -deep if y is None else y, z0)) as s:
        a, b = sorted((0, -hinge * wide))
        frame = .05
        if glass:
            for p, q in ((a, a + frame), (b - frame, b)):
                s.box(p, -.020, 0, q, 0, high, mat, .003, tint=tint)
            for p, q in ((0, frame), (high - frame, high), (high * .48, high * .48 + .02)):
                s.box(a + frame, -.020, p, b - frame, 0, q, mat, .003, '+x-x', tint)
            s.box(a + frame - .005, -.012, frame - .005, b - frame + .005, -.009, high - frame + .005, 'glass', 0, '+x-x+z-z')
        else:
            s.box(a, -.020, 0, b, 0, high, mat, .004, tint=tint)
            panel(s, a + frame, frame, b - frame, high - frame, -.020, .010, mat=mat, tint=tint)
        knob(s, -hinge * (wide - .030), -.021, high * (.5 if high > .5 else .6), .9, metal)
        if lock:
            keyhole(s, -hinge * (wide - .030), -.021, high * .5 - .07)
    return {name: turn(z=hinge * angle)}


def moves(seconds=.8, **parts):
    there_and_back('open', 'close', seconds, **parts)
    states(Close='close', Open='open')
    sounds(close=(.72, 'LockerClose'), open='LockerOpen')


@model('Locker/mdSideboard')
def sideboard():
    wide, deep, high = 1.4, .48, .95
    with part('Body') as s:
        feet(s, wide, deep, .13)
        carcass(s, wide, deep, .13, high - .03)
        s.box(-wide / 2 - .02, -deep - .02, high - .03, wide / 2 + .02, 0, high, 'wood', .010)
        s.box(-wide / 2 + .02, -deep, .70, wide / 2 - .02, -.02, .715, 'wood', .002)
        for x in (-.235, .235):
            s.box(x - .011, -deep + .002, .15, x + .011, -.014, .70, 'wood', .002)
        s.box(-wide / 2 + .02, -deep + .03, .42, wide / 2 - .02, -.015, .435, 'wood', .002)
    for i, x in enumerate((-.455, 0, .455)):                 # only the middle drawer is not stuck
        if i == 1:
            parts = drawer('Drawer', x - .22, x + .22, .722, .915, deep)
        else:
            with part(f'Front{i}') as s:
                s.box(x - .222, -deep - .018, .722, x + .222, -deep + .004, .915, 'wood', .005)
                knob(s, x - .11, -deep - .018, .815)
                knob(s, x + .11, -deep - .018, .815)
    parts |= leaf('DoorLeft', -wide / 2 + .024, .155, .54, .435, -1, deep)
    parts |= leaf('DoorRight', wide / 2 - .024, .155, .54, .435, 1, deep, angle=80)
    with part('Middle') as s:
        s.box(-.222, -deep - .018, .155, .222, -deep + .004, .695, 'wood', .005)
        panel(s, -.17, .20, .17, .65, -deep - .018, .010)
    spot('Inside', at=(-.45, -.38, .152))
    spot('InsideUpper', at=(.45, -.38, .437))
    moves(**parts)


@model('Locker/mdChinaCabinet')
def china_cabinet():
    wide, deep, high = 1.1, .43, 1.9
    with part('Body') as s:
        feet(s, wide, deep, .10)
        carcass(s, wide, deep, .10, high - .06, back=False)
        s.box(-wide / 2 + .02, -.055, .12, wide / 2 - .02, -.04, high - .08, 'wood', 0, '+x-x+z-z', .6)     # in front of the rail on the wall
        s.box(-wide / 2 - .03, -deep - .03, high - .06, wide / 2 + .03, 0, high - .025, 'wood', .014)
        s.box(-wide / 2 - .05, -deep - .05, high - .025, wide / 2 + .05, 0, high, 'wood', .008)
        for z in (.46, .82, 1.18, 1.50):
            s.box(-wide / 2 + .02, -deep + .03, z, wide / 2 - .02, -.014, z + .016, 'wood', .002, '+x-x')
        s.box(-wide / 2 + .02, -deep, .80, wide / 2 - .02, -deep + .03, .84, 'wood', .003, '+x-x')
        for i in range(7):                                   # china that is left
            x, z = -.42 + .14 * i, 1.196 + .32 * (i % 2)
            s.turned(0, 0, [(0, 0), (.04, .002), (.062, .010), (.066, .014)], 'enamel', 14, (.95, 1, 1.02), aim(x, -.076, z + .068) @ aim(turn=82, axis='X'))
        for x, z, tint in ((-.30, .836, (.8, .9, 1.1)), (-.10, .836, 1.0), (.28, .836, (1, .85, .7))):
            s.turned(x, -.20, [(.02, z), (.03, z + .01), (.045, z + .05), (.048, z + .07), (.044, z + .07), (.03, z + .02), (0, z + .015)], 'enamel', 14, tint)
    parts = leaf('GlassLeft', -wide / 2 + .012, .85, high - .93, wide / 2 - .014, -1, deep, glass=True)
    parts |= leaf('GlassRight', wide / 2 - .012, .85, high - .93, wide / 2 - .014, 1, deep, glass=True, angle=70)
    parts |= leaf('DoorLeft', -wide / 2 + .012, .125, .67, wide / 2 - .014, -1, deep, angle=95)
    parts |= leaf('DoorRight', wide / 2 - .012, .125, .67, wide / 2 - .014, 1, deep, angle=60)
    spot('Inside', at=(.08, -.22, .836))
    spot('InsideLower', at=(-.2, -.22, .122))
    moves(1.0, **parts)


@model('Locker/mdKitchenLocker')
def kitchen_locker():
    wide, deep, high = 1.2, .53, .9
    with part('Body') as s:
        s.box(-wide / 2 + .03, -deep + .05, 0, wide / 2 - .03, 0, .09, 'paint_green', .003, tint=.5)
        carcass(s, wide, deep, .09, high - .035, 'paint_green')
        s.box(-wide / 2 - .015, -deep - .025, high - .035, wide / 2 + .015, 0, high, 'planks', .008, tint=1.1)
        s.box(-.011, -deep + .004, .11, .011, -.014, high - .05, 'paint_green', .002)
        s.box(-wide / 2 + .02, -deep + .06, .46, wide / 2 - .02, -.014, .476, 'planks', .002, '+x-x')
        s.turned(.38, -.25, [(.06, high), (.10, high + .05), (.115, high + .10), (.108, high + .10), (.09, high + .05), (0, high + .02)], 'enamel',
                 16, (.75, .85, .95))
        s.box(-.45, -.36, high, -.12, -.14, high + .018, 'planks', .004, tint=1.3)
    parts = leaf('DoorLeft', -wide / 2 + .012, .105, .745, wide / 2 - .018, -1, deep, 'paint_green')
    parts |= leaf('DoorRight', wide / 2 - .012, .105, .745, wide / 2 - .018, 1, deep, 'paint_green', angle=85)
    spot('Inside', at=(-.28, -.41, .112))
    spot('InsideUpper', at=(.28, -.41, .478))
    moves(**parts)


@model('Locker/mdDrawers', mat='wood', lock=False)
@model('Locker/mdLockedDrawers', mat='wood', lock=True)
@model('Locker/mdVanity', mat='paint', lock=True)
def chest_of_drawers(mat, lock):
    wide, deep, high = .9, .48, .8
    with part('Body') as s:
        feet(s, wide, deep, .09, mat)
        carcass(s, wide, deep, .09, high - .028, mat)
        s.box(-wide / 2 - .018, -deep - .02, high - .028, wide / 2 + .018, 0, high, mat, .010)
        for z in (.308, .524):
            s.box(-wide / 2 + .02, -deep + .002, z, wide / 2 - .02, -deep + .05, z + .014, mat, .002, '+x-x')
        for z0, z1 in ((.115, .305), (.325, .521)):
            s.box(-wide / 2 + .024, -deep - .016, z0, wide / 2 - .024, -deep + .004, z1, mat, .005)
            s.box(-wide / 2 + .05, -deep - .019, z0 + .025, wide / 2 - .05, -deep - .015, z1 - .025, mat, .003, '+y', 1.08)
            for x in (-.21, .21):
                handle(s, x, -deep - .018, (z0 + z1) / 2, .09)
    parts = drawer('Drawer', -wide / 2 + .024, wide / 2 - .024, .542, .768, deep, mat, 2, lock)
    moves(.7, **parts)


@model('Locker/mdMasterChest')
def master_chest():
    wide, deep, high = 1.1, .48, .9
    with part('Body') as s:
        feet(s, wide, deep, .12, thick=.06)
        carcass(s, wide, deep, .12, high - .03)
        s.box(-wide / 2 - .025, -deep - .025, high - .03, wide / 2 + .025, 0, high, 'wood', .012, tint=1.15)
        s.box(-.010, -deep + .002, .14, .010, -.014, .66, 'wood', .002)
        s.box(-wide / 2 + .02, -deep + .002, .655, wide / 2 - .02, -.014, .670, 'wood', .002, '+x-x')
        s.box(-wide / 2 + .02, -deep + .05, .40, wide / 2 - .02, -.014, .415, 'wood', .002, '+x-x')
    parts = drawer('Drawer', -wide / 2 + .024, wide / 2 - .024, .678, .866, deep, knobs=2, out=.28)
    parts |= leaf('DoorLeft', -wide / 2 + .014, .142, .51, wide / 2 - .018, -1, deep)
    parts |= leaf('DoorRight', wide / 2 - .014, .142, .51, wide / 2 - .018, 1, deep, angle=75)
    spot('Inside', at=(-.25, -.25, .144))
    moves(.9, **parts)


@model('Locker/mdSewingLocker')
def sewing_locker():
    wide, deep, high = 1.0, .43, .9
    with part('Body') as s:
        feet(s, wide, deep, .10, 'paint')
        carcass(s, wide, deep, .10, high - .025, 'paint')
        s.box(-wide / 2 - .015, -deep - .02, high - .025, wide / 2 + .015, 0, high, 'wood', .008)
        s.box(-wide / 2 + .02, -deep + .05, .48, wide / 2 - .02, -.014, .495, 'paint', .002, '+x-x')
        for i, tint in enumerate(((.8, .12, .10), (.15, .25, .5), (.75, .6, .2), (.25, .4, .2))):       # reels of thread
            x = -.34 + i * .075
            s.turned(x, -.14 - .03 * (i % 2), [(.022, high), (.022, high + .006), (.014, high + .008), (.018, high + .012), (.018, high + .042),
                                               (.014, high + .046), (.022, high + .048), (.022, high + .054), (0, high + .054)], 'linen', 10, tint)
    parts = leaf('DoorLeft', -wide / 2 + .012, .122, .74, wide / 2 - .014, -1, deep, 'paint')
    parts |= leaf('DoorRight', wide / 2 - .012, .122, .74, wide / 2 - .014, 1, deep, 'paint', angle=80)
    spot('Inside', at=(-.22, -.32, .124))
    spot('InsideUpper', at=(.22, -.32, .497))
    moves(**parts)


@model('Locker/mdBathCabinet')
def bath_cabinet():
    wide, deep, high = .6, .38, 1.0
    with part('Body') as s:
        feet(s, wide, deep, .12, 'paint', .035)
        carcass(s, wide, deep, .12, high - .022, 'paint')
        s.box(-wide / 2 - .012, -deep - .015, high - .022, wide / 2 + .012, 0, high, 'enamel', .006)
        s.box(-wide / 2 + .02, -deep + .04, .55, wide / 2 - .02, -.014, .564, 'paint', .002, '+x-x')
        s.cushion(.12, -.19, high + .035, .12, .10, .035, 'linen', .2, .008, (.8, .9, .85), 6)
    parts = leaf('Door', wide / 2 - .012, .142, .828, wide - .024, 1, deep, 'paint')
    spot('Inside', at=(0, -.20, .566))
    moves(.7, **parts)


@model('Locker/mdToyChest')
def toy_chest():
    wide, deep, high = .9, .48, .52
    w = wide / 2
    with part('Body') as s:
        for y0, y1 in ((-deep, -deep + .02), (-.02, 0)):
            s.box(-w, y0, .03, w, y1, high - .05, 'paint', .004)
        for x0, x1 in ((-w, -w + .02), (w - .02, w)):
            s.box(x0, -deep + .02, .03, x1, -.02, high - .05, 'paint', .002, '+y-y')
        s.box(-w + .01, -deep + .01, .03, w - .01, -.01, .05, 'planks', 0)
        s.box(-w - .012, -deep - .012, 0, w + .012, .0, .07, 'wood', .006)
        for i, tint in enumerate(((.9, .18, .14), (.95, .75, .2), (.2, .38, .7), (.25, .55, .28), (.9, .18, .14))):     # faded stars in a row
            x = -.34 + i * .17
            for k in range(2):
                s.box(-.034, -.002, -.034, .034, .001, .034, 'paint', 0, '+y', tint,
                      aim(x, -deep - .0005 - k * .0006, .27) @ aim(turn=45 * k + 8 * i, axis='Y'))
        for x, y, r, tint in ((-.25, -.2, .07, (.8, .2, .15)), (.10, -.28, .06, (.25, .4, .7)), (.28, -.14, .055, (.85, .7, .3))):
            ball(s, x, y, .11, r, r, r, 'linen', .0, tint, 6)
    with part('Lid', at=(0, 0, high - .05)) as s:
        s.box(-w - .012, -deep - .012, 0, w + .012, .0, .045, 'wood', .010)
        s.box(-w + .03, -deep + .03, .045, w - .03, -.04, .050, 'wood', .003, '-z', 1.1)
        handle(s, 0, -deep - .012, .022, .12)
    spot('Inside', at=(.0, -.24, .06))
    moves(.9, Lid=turn(x=-78))


@model('Fridge/mdFridge')
def fridge():
    wide, deep, high = .78, .62, 1.68
    w = wide / 2
    with part('Body') as s:
        for x in (-w + .06, w - .06):
            for y in (-deep + .06, -.06):
                s.turned(x, y, [(.025, 0), (.02, .02), (.03, .09)], 'steel', 10, .6)
        for x0, x1 in ((-w, -w + .06), (w - .06, w)):
            s.box(x0, -deep, .09, x1, 0, high, 'enamel', .018, tint=AGED)
        s.box(-w + .05, -deep, .09, w - .05, 0, .34, 'enamel', .012, '+x-x', AGED)
        s.box(-w + .05, -deep, high - .07, w - .05, 0, high, 'enamel', .018, '+x-x', AGED)
        s.box(-w + .05, -.05, .33, w - .05, 0, high - .06, 'enamel', 0, '+x-x', .8)
        for i in range(5):                                   # cooling slots
            s.box(-.24, -deep - .002, .14 + i * .03, .24, -deep + .001, .152 + i * .03, 'coal', 0)
        for z in (.62, .92, 1.22):
            for i in range(9):
                x = -w + .08 + i * (wide - .16) / 8
                s.tube([(x, -deep + .06, z), (x, -.06, z)], .003, 'steel', 4)
            s.tube([(-w + .06, -deep + .06, z - .002), (w - .06, -deep + .06, z - .002)], .005, 'steel', 5)
        s.turned(.18, -.25, [(0, .925), (.045, .925), (.045, 1.02), (.03, 1.05), (.03, 1.08), (0, 1.08)], 'glass', 12)
        s.cushion(-.16, -.28, 1.27, .10, .07, .045, 'leather', .6, .02, (1.1, .35, .3), 7)                # an unpleasant piece of meat
    with part('Door', at=(w - .005, -deep - .004, .35)) as s:
        tall = high - .36
        s.box(-wide + .01, -.075, 0, .005, 0, tall, 'enamel', .028, tint=AGED)
        s.box(-wide + .05, -.002, .04, -.035, .012, tall - .04, 'enamel', .004, tint=.75)
        s.box(-wide + .04, -.110, tall * .50, -wide + .075, -.072, tall * .50 + .20, 'steel', .010, tint=1.3)
        s.box(-wide * .62, -.078, tall - .22, -wide * .36, -.074, tall - .17, 'steel', .002, tint=1.5)
        for z in (.12, tall - .16):
            s.tube([(.0, -.082, z), (.0, -.082, z + .07)], .012, 'steel', 8)
        for z in (.25, .62):
            s.box(-wide + .09, .012, z, -.07, .085, z + .012, 'enamel', .003)
            s.tube([(-wide + .09, .085, z + .07), (-.07, .085, z + .07)], .004, 'steel', 5)
    spot('Inside', at=(-.12, -.30, .93))
    spot('InsideLower', at=(.1, -.30, .63))
    there_and_back('open', 'close', 1.0, .02, Door=turn(z=112))
    states(Close='close', Open='open')
    sounds(close=(.7, 'LockerClose'), open='LockerOpen')
