"""The flights of stairs and the surfaces of their wells."""
import math

from house import plan
from kit.shapes import aim

FLIGHTS = {flight.name: flight for flight in plan.STAIRS}


def placed(room, name):
    """The space of a flight: x across it, y up the steps from its foot, z from the foot's height."""
    flight = FLIGHTS[name]
    south = flight.run < 0
    return flight, room.at(flight.x1 if south else flight.x0, flight.foot, flight.low - room.room.floor, 180 if south else 0)


def steps(room, name, tread='wood', riser='wood', carpet=False, tint=1.0, landing=False):
    """landing: the boards of the floor above cover the last step, and the carpet ends below them."""
    flight, space = placed(room, name)
    rise, run, wide = flight.rise, abs(flight.run), flight.x1 - flight.x0
    with space as sh:
        for i in range(flight.steps):
            y, z = i * run, (i + 1) * rise
            sh.quad((0, y, z - rise), (wide, y, z - rise), (wide, y, z - .03), (0, y, z - .03), riser, tint)
            sh.box(0, y - .025, z - .035, wide, y + run, z, tread, .010, skip='-x+x+y+z' if landing and i == flight.steps - 1 else '-x+x+y', tint=tint)
        if carpet:
            path = [point for i in range(flight.steps) for point in carpet_on_step(i * run, i * rise, rise)]
            runner(sh, path[:-3] if landing else [*path, (flight.steps * run, flight.steps * rise + .006)], .24, wide - .24)


def carpet_on_step(y, z, rise):
    """The path of a carpet over one step: up the riser, around the edge of the tread and on to the next riser."""
    return (y - .012, z + .006), (y - .012, z + rise - .036), (y - .032, z + rise - .036), (y - .032, z + rise + .002), (y - .028, z + rise + .006)


def runner(sh, path, x0, x1):
    """A carpet in one piece along a path of (y, z)."""
    far, wide = 0, x1 - x0
    for (y0, z0), (y1, z1) in zip(path, path[1:]):
        long = math.hypot(y1 - y0, z1 - z0) / wide
        sh.quad((x1, y0, z0), (x1, y1, z1), (x0, y1, z1), (x0, y0, z0), 'rug', shift=(far, 0), fit=(long, 1))
        far += long


def underside(room, name, mat='plaster', thick=.28):
    """The underside of a flight of stairs."""
    flight, space = placed(room, name)
    length, high, wide = abs(flight.run) * flight.steps, flight.high - flight.low, flight.x1 - flight.x0
    with space as sh:
        sh.quad((0, length, high - thick), (wide, length, high - thick), (wide, 0, -thick), (0, 0, -thick), mat)


def banister(room, name, side):
    """The banister along the open side of a flight: string board, balusters and rail. side: metres from the left edge."""
    flight, space = placed(room, name)
    rise, run = flight.rise, abs(flight.run)
    slope, length = math.degrees(math.atan2(rise, run)), math.hypot(rise, run) * flight.steps

    def string_top(y):
        return y / run * rise + rise + .05
    with space as sh:
        along = aim(side, 0, string_top(0)) @ aim(turn=slope, axis='X')
        end = length - .34 * math.tan(math.radians(slope))       # or its lower corner would stick out of the wall on the floor above
        sh.box(-.104, -.05, -.34, .118, end, -.02, 'wood', .012, M=along)      # in front of the well's wall on the floor above, or both would flicker
        sh.box(-.115, -.06, -.02, .135, end, .012, 'wood', .012, M=along)
        top = .79 / math.cos(math.radians(slope))            # height of the sloping rail above the string board, measured vertically
        for i in range(flight.steps * 2):
            y = (i + .5) * run / 2
            low = string_top(y)
            sh.turned(side, y, [(r, low + h) for r, h in ((.018, -.01), (.018, .09), (.025, .11), (.012, .16), (.023, .48), (.012, top - .18), (.019, top))], 'wood', 7)
        post = -.09
        low = post / math.cos(math.radians(slope)) + .79 * math.tan(math.radians(slope))      # begins at the post: the slope shifts the rail backwards
        sh.box(-.036, low, .76, .036, length, .82, 'wood', .016, M=along)
        newel(sh, side, post, tall=1.24)


def newel(sh, x, y, z=0.0, mat='wood', tall=1.08):
    sh.box(x - .065, y - .065, z, x + .065, y + .065, z + .32, mat, .008)
    sh.box(x - .05, y - .05, z + .32, x + .05, y + .05, z + tall, mat, .012)
    sh.box(x - .07, y - .07, z + tall, x + .07, y + .07, z + tall + .035, mat, .01)
    sh.turned(x, y, [(r, z + tall + h) for r, h in ((.03, .03), (.028, .05), (.05, .08), (.062, .12), (.05, .165), (.022, .19), (0, .195))], mat, 12)


def railing(room, x0, y0, x1, y1, z=0.0, mat='wood', solid=True):
    """A level balustrade between two points."""
    length, turn = math.hypot(x1 - x0, y1 - y0), math.degrees(math.atan2(y1 - y0, x1 - x0))
    with room.at(x0, y0, z, turn) as sh:
        sh.box(0, -.04, .92, length, .04, .97, mat, .014)
        sh.box(0, -.03, .06, length, .03, .10, mat, .006)
        count = max(1, round(length / .15))
        for i in range(count):
            x = (i + .5) * length / count
            sh.turned(x, 0, [(.016, .10), (.016, .18), (.022, .20), (.011, .25), (.021, .50), (.011, .78), (.018, .92)], mat, 7)
        if solid:
            room.solid(0, -.05, 0, length, .05, 1.0, rail=True)


def hall_side(room):
    """Boards that close the space below the main stairs towards the hall."""
    flight, sh = FLIGHTS['MainStairs'], room.things
    end, wide, x = 10.2, .155, 9.0
    count = round((end - flight.foot) / wide)
    for i in range(count):
        y0, y1 = flight.foot + i * (end - flight.foot) / count, flight.foot + (i + 1) * (end - flight.foot) / count
        top = min(3.0, (y0 - flight.foot) / flight.run * flight.rise + flight.rise)
        sh.box(x - .03, y0, 0, x, y1, top, 'wood', .005, skip='-x-z+z', tint=.92)
    sh.box(x, flight.foot, 0, x + .026, end, .17, 'wood', .006, skip='-x')
    sh.box(x, flight.foot + 1.6, 1.0, x + .02, end, 1.07, 'wood', .008, skip='-x')


def well(room, x0, y0, x1, y1, low, high, mat, sides='NSEW'):
    """Walls around a stairwell between two heights (of the plan), seen from inside."""
    sh, z0, z1 = room.shell, low - room.room.floor, high - room.room.floor
    walls = {'N': ((x0, y1), (x1, y1)), 'S': ((x1, y0), (x0, y0)), 'E': ((x1, y1), (x1, y0)), 'W': ((x0, y0), (x0, y1))}
    for side in sides:
        (ax, ay), (bx, by) = walls[side]
        sh.quad((ax, ay, z0), (bx, by, z0), (bx, by, z1), (ax, ay, z1), mat)


def slab_edge(room, hole, z, mat='wood', sides='NSEW'):
    """The edge of a floor around an opening; its faces look into the opening. z: the floor's upper side, in the room."""
    x0, y0, x1, y1 = hole
    well(room, x0, y0, x1, y1, z - plan.SLAB + room.room.floor, z + room.room.floor, mat, sides)
