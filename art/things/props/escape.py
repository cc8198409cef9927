"""The front door and what bars it: padlock, chain and boards. Back at y = 0, front to -y."""
import math

from mathutils import Vector

from kit.shapes import aim
from things.making import REST, clip, model, part, pose, sounds, spot, state, states, turn
from things.props.fittings import screw


@model('EscapeDoor/mdEscapeDoor')
def escape_door():
    wide, high = 1.16, 2.17
    with part('Leaf', at=(-wide / 2, .02, 0)) as s:
        for i in range(6):                                   # thick oak planks
            x = wide * i / 6
            s.box(x + .001, -.055, .012, x + wide / 6 - .002, 0, high, 'wood', .005, tint=.72 + .07 * (i % 3))
        s.box(.004, -.030, .016, wide - .006, -.024, high - .004, 'wood', 0, tint=.25)              # keeps the outline from shining through the cracks
        for z in (.16, 1.0, high - .26):
            s.box(.01, -.068, z, wide - .01, -.055, z + .12, 'wood', .005, '+y', .85)
        for z in (.22, 1.06, high - .20):                    # iron bands, their ends forged to thorns
            s.box(.0, -.076, z - .026, wide - .16, -.067, z + .026, 'rust', .002, '+y')
            for k in (-1, 0, 1):
                s.tube([(wide - .17, -.072, z), (wide - .11, -.072, z + k * .035), (wide - .05, -.072, z + k * .075)], [.014, .011, .002], 'rust', 6)
            for i in range(6):
                s.turned(0, 0, [(.013, 0), (.009, .007), (0, .010)], 'rust', 8, 1.2, aim(.08 + i * .165, -.076, z) @ aim(turn=90, axis='X'))
        for i in range(7):                                   # a tree, scratched in with finger nails
            x = .33 + .07 * i + .02 * math.sin(i * 5)
            s.box(-.002, -.002, 0, .003, 0, .22 + .05 * math.sin(i * 2.3), 'planks', 0, '+y', .06, aim(x, -.0555, 1.30) @ aim(turn=-18 + 6 * i, axis='Y'))
        s.box(wide - .155, -.084, .99, wide - .055, -.066, 1.24, 'iron', .004)                     # lock plate with an empty square for the handle
        s.box(wide - .112, -.0855, 1.135, wide - .098, -.0835, 1.149, 'coal', 0)
        s.turned(0, 0, [(.020, 0), (.020, .006), (.013, .008), (.013, .001)], 'iron', 14, 1.2, aim(wide - .105, -.084, 1.142) @ aim(turn=90, axis='X'))
        s.box(wide - .109, -.0855, 1.035, wide - .101, -.083, 1.065, 'coal', 0)
        for z in (.22, 1.06, high - .20):
            s.tube([(-.002, -.074, z - .06), (-.002, -.074, z + .06)], .014, 'rust', 10)
    spot('ToolPosition', 'Leaf', (wide - .105, -.090, 1.142))
    clip('close', .3, Leaf=[(0, REST), (1, REST)])
    clip('blocked', .6, Leaf=[*((i / 10, turn(z=-.8 if i % 2 else 0)) for i in range(10)), (1, REST)])
    clip('open', 2.6, Leaf=[(0, REST), (.12, turn(z=-2)), (.20, turn(z=-1.5)), (.9, turn(z=-104)), (1, turn(z=-101))])
    state('Off', 'close')
    state('Blocked', 'blocked')
    state('Close', 'close')
    state('Open', 'open', 'anEscapeDoor', once=True)
    sounds(open='DoorOpen', blocked='DoorLocked')


def padlock(s, wide=.07, mat='brass', tint=1.0):
    """A padlock whose body hangs below the origin; the ends of its bow go into the top."""
    w, h = wide / 2, wide * .82
    s.box(-w, -.018, -h, w, .018, 0, mat, .007, tint=tint)
    s.box(-w + .006, -.0205, -h + .006, w - .006, -.017, -.006, mat, .003, '+y', tint * 1.1)
    s.turned(0, 0, [(.011, 0), (.011, .002), (0, .003)], 'iron', 12, M=aim(0, -.0205, -h * .52) @ aim(turn=90, axis='X'))
    s.box(-.0018, -.0245, -h * .52 - .007, .0018, -.0225, -h * .52 + .002, 'coal', 0)


def bow(s, wide=.07, high=.05, mat='steel'):
    r = wide * .33
    arc = [(math.cos(a) * r, 0, high - r + math.sin(a) * r) for a in (i * math.pi / 8 for i in range(9))]
    s.tube([(r, 0, -.008), *arc, (-r, 0, -.008)], wide * .075, mat, 8)


@model('Lock/mdPadlock', size=.085, mat='brass')
@model('Lock/mdPadlockExtra', size=.10, mat='steel')
@model('Lock/mdPadlockCell', size=.065, mat='rust')
def lock(size, mat):
    with part('Hasp') as s:                                  # stays at the door; the other parts fall off when it is unlocked
        for x in (-1, 1):
            s.box(x * size * .5 - .02, -.006, size * .9, x * size * .5 + .02, 0, size * 1.5, 'rust', .002)
            screw(s, x * size * .5, -.006, size * 1.35, .005, 'rust')
        s.box(-size * .6, -.010, size * 1.02, size * .6, -.004, size * 1.30, 'rust', .002)
        s.tube([(.0, -.006, size * 1.04), (0, -.030, size * 1.06), (0, -.030, size * 1.24), (0, -.006, size * 1.26)], .0045, 'rust', 6)
    with part('Lock', at=(0, -.024, size * .82)) as s:
        padlock(s, size, mat)
    with part('Bow', 'Lock') as s:
        bow(s, size, size * .62)
    clip('close', .2, Lock=[(0, REST), (1, REST)], Bow=[(0, REST), (1, REST)])
    fall = [(0, REST), (.25, turn(y=6)), (.40, pose((0, -.02, -.02), (0, 24, 0))), (.7, pose((.02, -.10, -.50), (150, 60, 40))),
            (.95, pose((.03, -.14, -1.05), (260, 90, 70))), (1, pose((.03, -.14, -1.05), (260, 90, 70), .0001))]
    clip('unlock', 1.1, Lock=fall, Bow=[(0, REST), (.15, pose((0, 0, size * .22))), (.3, pose((0, 0, size * .22), (0, 0, 70))),
                                        (1, pose((0, 0, size * .22), (0, 0, 70)))])
    states(Close='close', Unlock='unlock')
    sounds(unlock=(.15, 'Padlock'))


def link(s, x, y, z, flat, size=.034, mat='rust', lean=0):
    """One link of a chain along x."""
    a, b, points = size * .62, size * .34, []
    for i in range(9):
        t = math.tau * i / 8
        u, v = math.cos(t) * a, math.sin(t) * b
        points.append((u, v if flat else 0, 0 if flat else v))
    s.tube(points, size * .115, mat, 4, capped=False, M=aim(x, y, z) @ aim(turn=lean, axis='Y'))


@model('Chain/mdChain')
def chain():
    half, drop = .60, .10
    for name, side in (('Left', -1), ('Right', 1)):
        with part(name + 'Ring', at=(side * half, 0, .15)) as s:
            s.box(-.035, -.008, -.05, .035, 0, .05, 'rust', .003)
            for z in (-.035, .035):
                screw(s, 0, -.008, z, .007, 'rust')
            s.tube([(0, -.006, .016), (0, -.034, .012), (0, -.034, -.012), (0, -.006, -.016)], .006, 'rust', 6)
        with part(name, at=(side * half, -.034, .15)) as s:
            count = 13
            for line in (0, 1):                              # the chain runs twice across the door
                for i in range(count):
                    t = (i + .5) / count
                    x, z = -side * half * t, -drop * (1 - (1 - t) ** 2) * (.5 + line * .9)
                    slope = math.degrees(math.atan2(drop * 2 * (1 - t) * (.5 + line * .9), half)) * side
                    link(s, x, -.004 - .016 * line, z, (i + line) % 2, .052, lean=-slope)
    with part('Lock', at=(0, -.052, .15 - drop * 1.05)) as s:
        padlock(s, .062, 'iron')
        bow(s, .062, .048)
    swing = lambda side: [(0, REST), (.08, REST), (.42, turn(y=side * 92)), (.60, turn(y=side * 64)), (.78, turn(y=side * 82)), (1, turn(y=side * 74))]
    clip('normal', .2, Left=[(0, REST), (1, REST)], Right=[(0, REST), (1, REST)])
    clip('break', 1.6, Left=swing(1), Right=swing(-1), Lock=[(0, REST), (.08, REST), (.45, pose((.05, -.10, -1.40), (200, 40, 80))),
                                                             (.5, pose((.05, -.10, -1.40), (200, 40, 80), .0001)), (1,
                                                             pose((.05, -.10, -1.40), (200, 40, 80), .0001))])
    states(Normal='normal', Broken='break')
    sounds(**{'break': 'Chain'})


def nailed(s, x0, x1, z0, z1, y, lean=0, tint=1.0):
    """A rough board on a wall with two bent nails at each end."""
    middle = Vector(((x0 + x1) / 2, y, (z0 + z1) / 2))
    place = aim(*middle) @ aim(turn=lean, axis='Y')
    w, h = (x1 - x0) / 2, (z1 - z0) / 2
    s.box(-w, -.026, -h, w, 0, h, 'planks', .005, tint=tint, M=place)
    for x in (-w + .05, w - .05):
        for z in (-h * .45, h * .45):
            s.tube([(x, -.024, z), (x + .002, -.036, z + .002), (x + .010, -.041, z + .006)], [.0032, .0032, .0055], 'rust', 3, M=place)


@model('Board/mdBoard')
def board():
    with part('Board', at=(0, 0, .10)) as s:
        nailed(s, -.75, .75, -.085, .085, 0, 3.5)
        nailed(s, -.70, .66, -.075, .075, -.028, -7, .8)
    falling(.85)


@model('Board/mdBoardHole')
def board_over_hole():
    """A hole in the boarded wall, nailed up, in which a tool may lie."""
    w, deep, low, high = .37, .21, .04, .52
    with part('Hole') as s:
        s.box(-w, -.004, low, w, -.001, high, 'coal', 0, '+y')
        for x in (-w, w - .022):
            s.box(x, -deep, low, x + .022, 0, high, 'planks', .004, tint=.8)
        for z in (low, high - .022):
            s.box(-w + .022, -deep + .002, z, w - .022, 0, z + .022, 'planks', .004, '+x-x', .75)
    with part('Board', at=(0, -deep, .28)) as s:
        for i, (z, lean, tint) in enumerate(((-.19, 3, 1.0), (-.01, -4, .8), (.17, 2, .92))):
            nailed(s, -.43 + .02 * i, .44 - .03 * i, z - .08, z + .08, 0, lean, tint)
    spot('Inside', at=(0, -deep / 2, low + .024))
    falling(.58)


def falling(high):
    """A nailed board breaks off and falls. high: height of its middle above the floor."""
    flat = pose((0, -.28, -high + .03), (88, 4, 3))
    clip('normal', .2, Board=[(0, REST), (1, REST)])
    clip('break', 1.2, Board=[(0, REST), (.14, turn(y=5)), (.30, pose((.02, -.04, -.05), (8, -14, 0))), (.66, flat),
                              (.76, pose((0, -.28, -high + .06), (80, 3, 3))), (.88, flat), (1, flat)])
    states(Normal='normal', Broken='break')
    sounds(**{'break': 'WoodBreak'})


@model('Board/mdBrokenRail')
def broken_rail():
    """The rest of a broken balustrade, 1.2 m wide: splintered ends at both posts, and stumps between them."""
    def splinters(x, y, z, way, long):
        for i in range(4):
            reach = long * (.4 + .6 * abs(math.sin(i * 2.3 + x * 9)))
            s.tube([(x, y - .024 + i * .012, z), (x + way * reach, y - .026 + i * .013, z - .012 + .008 * (i % 3))], [.010, .0015], 'wood', 3, 1.5)
    with part('Rail') as s:
        for side, long in ((-1, .17), (1, .10)):
            edge, end = side * .55, side * (.55 - long)
            s.box(min(edge, end), -.04, .92, max(edge, end), .04, .97, 'wood', 0)
            splinters(end, 0, .945, -side, .13)
            s.box(min(edge, side * .30), -.03, .06, max(edge, side * .30), .03, .10, 'wood', 0)
            splinters(side * .30, 0, .08, -side, .10)
        s.tube([(.50, .01, .90), (.40, .05, .50), (.33, .07, .12)], [.016, .018, .014], 'wood', 6)          # a baluster that still hangs there
        for x, high in ((-.47, .34), (-.33, .16), (.46, .22)):
            s.turned(x, 0, [(.016, .10), (.016, .13), (.020, .15), (.012, high)], 'wood', 6)
            for i in range(3):
                s.tube([(x + .006 * (i - 1), .004 * (i % 2), high - .01), (x + .012 * (i - 1), .005 * i, high + .05 + .03 * (i % 2))], [.007, .001], 'wood', 3, 1.5)
