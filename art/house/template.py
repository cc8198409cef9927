"""Writes World/House/pfHouseShell.template.xml: rooms with their light, solid shapes, openings, and places for everything else."""
import functools
import math
import os

from mathutils import Vector
from mathutils.bvhtree import BVHTree

from house import plan, solids

FLOORS = {plan.SEWER: 'Sewer', plan.CELLAR: 'Cellar', plan.GROUND: 'Ground', plan.UPPER: 'Upper', plan.ATTIC: 'Attic'}
HEIGHTS = {plan.SEWER: 2.7, plan.CELLAR: 2.7, plan.GROUND: 3.0, plan.UPPER: 2.8, plan.ATTIC: 3.2}
GEOMETRY, FURNITURE, OFF_MESHES = 12, 13, 15
NEEDED, PLENTY = .15, 1.0                                # metres that a key is long, and the longest tool
WALKERS_ONLY = 'NavShape'                                # stops or carries walkers; everything else passes through it
SURFACES = (('Humanoid', (10, 12, 13, 15, 18), 'Walkable'), ('Monster', (12, 13, 14, 18), 'Walkable'), ('Suggest', (12, 13), 'Suggest'))


def number(value):
    return f'{round(value, 3) + 0.0:g}' if abs(value) >= .0005 else '0'


def point(x, y, z):
    """A place of the plan in the game's coordinates."""
    return ' '.join(number(part) for part in (-x, z, -y))


def size(x, y, z):
    return ' '.join(number(part) for part in (x, z, y))


class Writer:
    def __init__(self):
        self.lines, self.depth = [], 0

    def line(self, text):
        self.lines.append('  ' * self.depth + text)

    def open(self, name, attributes='', at=None, turn=0.0):
        self.line(f'<object name="{name}"{attributes}>')
        self.depth += 1
        if at:
            self.line(transform(at, turn))

    def close(self):
        self.depth -= 1
        self.line('</object>')

    def place(self, name, at, turn=0.0, attributes=''):
        self.line(f'<object name="{name}"{attributes}>{transform(at, turn)}</object>')

    def box(self, low, high, kind='BoxCollider'):
        center, extent = [(a + b) / 2 for a, b in zip(low, high)], [b - a for a, b in zip(low, high)]
        self.line(f'<{kind} center="{point(*center)}" size="{size(*extent)}"/>')


def transform(at, turn=0.0):
    rotation = f' rotation="0 {number(-turn)} 0"' if turn else ''
    return f'<Transform position="{point(*at)}"{rotation}/>'


def write(spaces, folder):
    out = Writer()
    out.line('<!-- Made by art/make house: change art/house/plan.py instead. -->')
    out.open('pfHouseShell')
    for agent, layers, area in SURFACES:
        out.line(f'<NavSurface agent="{agent}" layerMask="{sum(1 << layer for layer in layers)}" area="{area}"/>')
    for space in sorted(spaces.values(), key=lambda space: (space.room.floor, space.name)):      # where rooms overlap, the first one counts: the lower one
        room(out, space, folder)
    for floor in FLOORS:
        shell(out, floor)
    openings(out)
    places(out, spaces)
    out.close()
    with open(os.path.join(folder, 'pfHouseShell.template.xml'), 'w') as file:
        file.write('\n'.join(out.lines) + '\n')


def room(out, space, folder):
    name = space.name
    out.open(name, f' model="World/House/md{name}#{name}"', (0, 0, space.room.floor))
    if os.path.exists(os.path.join(folder, f'tx{name}Light.json')):
        out.line(f'<BakedLight map="World/House/tx{name}Light" notes="World/House/tx{name}Light"/>')
    out.line('<RoomShape><Areas>')
    for low, high in areas(space.room):
        low, high = (-high[0], low[2], -high[1]), (-low[0], high[2], -low[1])
        out.line(f'  <item min="{" ".join(map(number, low))}" max="{" ".join(map(number, high))}"/>')
    out.line('</Areas></RoomShape>')
    furniture(out, space)
    for thing in plan.THINGS:
        if thing.room == name:
            out.place('At' + thing.name.removeprefix('pf'), (thing.x, thing.y, thing.z), thing.turn)
    for hide in plan.HIDES:
        if hide.room == name:
            hiding_place(out, space, hide)
    out.close()


def hiding_place(out, space, hide):
    """A hiding place. The player selects it by a box around its furniture, and looks from inside towards the way out."""
    out.open(hide.name, at=(*hide.inside, 0))
    low, high = around(space, hide.inside)
    out.box((low[0] - hide.inside[0] - .02, low[1] - hide.inside[1] - .02, 0), (high[0] - hide.inside[0] + .02, high[1] - hide.inside[1] + .02, high[2] + .005))
    out_there = facing(hide.inside, hide.outside)
    for part, (x, y), turn in (('Enter', hide.inside, out_there if hide.look is None else hide.look), ('Exit', hide.outside, out_there)):
        out.place(part, (x - hide.inside[0], y - hide.inside[1], 0), turn)
    out.close()


def facing(start, end):
    return math.degrees(math.atan2(end[0] - start[0], start[1] - end[1]))


def around(space, point):
    """The lowest and highest corner of all furniture at a point."""
    found = []
    for frame, low, high, rail in space.solid_boxes:
        corners = [frame @ Vector(corner) for corner in (low, high)]
        low, high = ([pick(a, b) for a, b in zip(*corners)] for pick in (min, max))
        if not rail and all(a - .35 < part < b + .35 for a, part, b in zip(low, point, high)):
            found.append((low, high))
    return [min(parts) for parts in zip(*(low for low, _ in found))], [max(parts) for parts in zip(*(high for _, high in found))]


def areas(room):
    """Boxes in which a camera is in this room, measured from its floor. A stairwell belongs to one of the rooms at its ends."""
    top = room.height + plan.SLAB if room.floor != plan.ATTIC else 3.2
    boxes = [((x0, y0, -.05), (x1, y1, top)) for x0, y0, x1, y1 in room.areas]
    if room.name == 'Gallery':
        boxes.append(((7.6, 5.4, -.2), (8.8, 10.2, 3.1)))
    if room.name == 'Vault':                                 # includes the space below the main stairs
        main = next(flight for flight in plan.STAIRS if flight.name == 'MainStairs')
        boxes[1] = boxes[1][0], (8.8, 10.2, 3.0)
        for y0, y1 in ((7.0, 8.0), (8.0, 9.0), (9.0, 10.2)):
            boxes.append(((7.6, y0, 2.9), (8.8, y1, 3.0 + (y0 - main.foot) / main.run * main.rise - .3)))
    return boxes


def furniture(out, space):
    straight, index = {}, 0
    for frame, low, high, rail in space.solid_boxes:
        turn = round(math.degrees(frame.to_euler().z), 2) % 360
        if turn % 90 in (0, 90):
            corners = [frame @ Vector(corner) for corner in (low, high)]
            straight.setdefault(rail, []).append([[f(a, b) for a, b in zip(*corners)] for f in (min, max)])
            continue
        index += 1
        middle = frame @ Vector([(a + b) / 2 for a, b in zip(low, high)])
        out.open(f'{space.name}Solid{index}', f' layer="{FURNITURE}"', middle, turn)
        half = [(b - a) / 2 for a, b in zip(low, high)]
        out.box([-part for part in half], half, WALKERS_ONLY if rail else 'BoxCollider')
        out.close()
    for x0, y0, x1, y1 in plan.GAPS.get(space.name, []):
        straight.setdefault(True, []).append([(x0, y0, 0), (x1, y1, 1)])
    for rail, boxes in straight.items():
        out.open(space.name + ('Rails' if rail else 'Furniture'), f' layer="{FURNITURE}"')
        for low, high in boxes:
            out.box(low, high, WALKERS_ONLY if rail else 'BoxCollider')
        out.close()


def shell(out, floor):
    name, height = FLOORS[floor], HEIGHTS[floor]
    inside = solids.open_floor(floor)
    holes = solids.cells(plan.HOLES.get(floor, []))
    out.open('Floor' + name, f' layer="{GEOMETRY}" tag="Ground"')
    broken = plan.BROKEN.get(floor, [])
    for x0, y0, x1, y1 in solids.rectangles(inside & ~holes & ~solids.cells(broken)):
        out.box((x0, y0, floor - plan.SLAB), (x1, y1, floor))
    for x0, y0, x1, y1 in broken:                            # rotten boards: things that fall on them fall through
        out.box((x0, y0, floor - plan.SLAB), (x1, y1, floor), WALKERS_ONLY)
    for flight in plan.STAIRS:
        if flight.low == floor:
            for i in range(flight.steps):
                ends = sorted((flight.foot + i * flight.run, flight.foot + (i + 1) * flight.run))
                top = flight.low + (i + 1) * flight.rise
                out.box((flight.x0, ends[0], top - .28), (flight.x1, ends[1], top))
    out.close()
    out.open('Walls' + name, f' layer="{GEOMETRY}"')
    for x0, y0, x1, y1 in solids.walls(floor):
        out.box((x0, y0, floor - plan.SLAB), (x1, y1, floor + height))
    for way, (x0, y0, x1, y1) in solids.ways(floor):
        out.box((x0, y0, floor + way.top), (x1, y1, floor + height))
    above = next((other for other in FLOORS if other > floor), None)
    covered = solids.open_floor(above) if above is not None and floor != plan.SEWER else solids.cells([])
    open_above = solids.cells(plan.HOLES.get(above, []))
    for x0, y0, x1, y1 in solids.rectangles(inside & ~covered & ~open_above):
        out.box((x0, y0, floor + height), (x1, y1, floor + height + plan.SLAB))
    out.close()
    if floor == plan.GROUND:
        stair_side(out)


def stair_side(out):
    """The panelled wall below the main stairs, and the banister on it."""
    flight = next(flight for flight in plan.STAIRS if flight.name == 'MainStairs')
    out.open('StairSide', f' layer="{GEOMETRY}"')
    for i in range(flight.steps):
        y = flight.foot + i * flight.run
        out.box((8.8, y, -.3), (9.0, min(y + flight.run, 10.2), min(3.0, (i + 1) * flight.rise + .05)))
    out.close()
    out.open('StairRail', f' layer="{FURNITURE}"')
    for i in range(1, 12):
        y, top = flight.foot + i * flight.run, (i + 1) * flight.rise + .05
        out.box((8.8, y, top), (9.0, y + flight.run, min(3.0, top + .85)), WALKERS_ONLY)
    out.close()


def openings(out):
    """The openings through which rooms see each other. Doors stand in the ones with their names; x leads through the doorway."""
    out.open('Ways')
    used = {}
    for floor in FLOORS:
        for way, (x0, y0, x1, y1) in solids.ways(floor):
            name = way.door or 'Way' + ''.join(way.rooms)
            used[name] = used.get(name, 0) + 1
            name += str(used[name]) if used[name] > 1 else ''
            depth, wide = (x1 - x0, y1 - y0) if way.across == 'x' else (y1 - y0, x1 - x0)
            out.open(name, at=((x0 + x1) / 2, (y0 + y1) / 2, floor), turn=0 if way.across == 'x' else 90)
            out.line(f'<RoomOpening center="0 {number(way.top / 2)} 0" size="{size(depth, wide, way.top)}"/>')
            out.close()
    for floor, holes in plan.HOLES.items():
        for i, (x0, y0, x1, y1) in enumerate(holes):
            out.open(f'Well{FLOORS[floor]}{i + 1}', at=((x0 + x1) / 2, (y0 + y1) / 2, floor - plan.SLAB / 2))
            out.line(f'<RoomOpening size="{size(x1 - x0, y1 - y0, plan.SLAB)}"/>')
            out.close()
    out.open('WayBackStairs', at=(19.4, 7.6, plan.UPPER + 1.4))
    out.line(f'<RoomOpening size="{size(1.2, .1, 2.8)}"/>')
    out.close()
    out.close()


@functools.cache
def surfaces(space):
    points, faces = [], []
    for thing in space.meshes:
        first = len(points)
        points += [thing.matrix_world @ vertex.co for vertex in thing.data.vertices]
        faces += [[first + corner for corner in face.vertices] for face in thing.data.polygons]
    return BVHTree.FromPolygons(points, faces)


def length(space, at):
    """How long a tool may be that lies along x with its middle at a place, before it would stick in a bowl, a lamp or books."""
    free = PLENTY / 2
    for side in (-1, 1):
        for across in (-.05, -.025, 0, .025, .05):
            for up in (.015, .04):
                hit = surfaces(space).ray_cast(Vector(at) + Vector((0, across, up)), Vector((side, 0, 0)), PLENTY / 2)
                if hit[0]:
                    free = min(free, hit[3])
    return 2 * free


def places(out, spaces):
    """Places: where player and monster start, where things may lie, creaking boards, the ledge and dark corners."""
    out.open('Places')
    for name, (room, x, y, z, turn) in plan.STARTS.items():
        out.place(name, (x, y, plan.ROOMS[room].floor + z), turn)
    for name, (room, x, y) in plan.CREAKS.items():
        out.place(name, (x, y, plan.ROOMS[room].floor))
    for tag, spots in plan.SPAWNS.items():
        for i, (room, x, y, z) in enumerate(spots):
            at = (x, y, plan.ROOMS[room].floor + z)
            long = length(spaces[room], at)
            if long < NEEDED:
                raise ValueError(f'{tag}{i + 1:02} in {room}: something stands where tools should lie')
            out.open(f'{tag}{i + 1:02}', f' tag="{tag}"', at)
            out.line(f'<SpawnModel length="{number(long)}"/>' if long < PLENTY else '<SpawnModel/>')
            out.close()
    room, edge, (below, landing) = plan.LEDGE
    out.open('LedgeTop', f' layer="{OFF_MESHES}"', (*edge, plan.ROOMS[room].floor))
    out.box((-.6, -.7, -.2), (.6, .05, 0), WALKERS_ONLY)          # carries the player out to the edge; the monster's paths leave it out
    out.close()
    out.place('LedgeBottom', (*landing, plan.ROOMS[below].floor))
    for name, (room, (x0, y0, x1, y1)) in plan.DARK.items():
        out.open(name, at=((x0 + x1) / 2, (y0 + y1) / 2, plan.ROOMS[room].floor + 1))
        out.line(f'<BoxCollider trigger="true" size="{size(x1 - x0, y1 - y0, 2)}"/>')
        out.close()
    out.close()
