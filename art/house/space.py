"""A room under construction: its empty shell from the plan, and help for furnishing it.

Inside a room x and y are those of the plan and z starts at its floor. Against a wall, x runs along it to the right (seen from
the room), -y leads into the room.
"""
import functools
import math
import os
from contextlib import contextmanager

import bpy
import numpy as np
from mathutils import Vector
from PIL import Image

from house import plan, solids
from kit import TEXTURES
from kit.shapes import TILES, Shape, aim, empty, wrinkle

HALF_WALL, OUTER_WALL = .1, .3
NIGHT = 'Night'                                          # name of the group of light that comes in through the windows
POWER = 1.9                                              # factor on the power of all lamps
BARE = {'brick', 'concrete', 'planks'}
DIRT = {'brick': 1.0, 'concrete': .9, 'planks': .7, 'plaster': .6, 'tile_wall': .45}      # how dirty walls of these materials look


@functools.cache
def stain_roughness():
    return np.asarray(Image.open(os.path.join(TEXTURES, 'ceiling_stain_c.png')))[..., 3]


def stain_reach(c, s):
    """Distance of the stain's edge from the middle of its texture, whose size is 1, in the direction (c, s). Around the stain, the texture is fully rough."""
    rough = stain_roughness()
    half = len(rough) / 2
    return next((i / 200 for i in range(99, 0, -1) if rough[int(half - i / 100 * s * half), int(half + i / 100 * c * half)] < 252), .1)


class Wall:
    """A straight piece of wall with its openings: (from, to, lower end, upper end), in its own direction."""
    def __init__(self, room, side, place, start, end):
        self.side, self.length = side, end - start
        self.turned = side in 'SE'                           # seen from the room, x or y gets smaller to the right
        self.start, self.end, self.place = start, end, place
        self.doors, self.windows, self.gaps = [], [], []
        ends = (end + .05, start - .05) if self.turned else (start - .05, end + .05)
        self.juts = [self._inside(room, along) for along in ends]      # whether the corner at each end stands out into the room
        for way, rect in solids.ways(room.floor):
            if room.name in way.rooms and self._meets(rect) and start <= way.start and way.end <= end:
                depth = rect[2] - rect[0] if side in 'EW' else rect[3] - rect[1]
                self.doors.append((*self.along(way.start, way.end), 0, way.top, depth / 2, way))
        for name, window_side, low, high, bottom, top in plan.WINDOWS:
            if name == room.name and window_side == side and start <= low and high <= end:
                self.windows.append((*self.along(low, high), bottom, top))
        for name, open_side, where, low, high, bottom, top in plan.OPEN:
            if name == room.name and open_side == side and abs(where - place) < .01:
                self.gaps.append((*self.along(low, high), bottom, top))
        if room.name == 'Hall' and side == 'S':
            self.doors.append((*self.along(*plan.EXIT), 0, 2.2, OUTER_WALL, None))

    def _inside(self, room, along):
        before = self.place + (.05 if self.side in 'SW' else -.05)
        x, y = (along, before) if self.side in 'NS' else (before, along)
        return any(x0 < x < x1 and y0 < y < y1 for x0, y0, x1, y1 in room.areas)

    def _meets(self, rect):
        return abs((rect[0] if self.side == 'E' else rect[2] if self.side == 'W' else rect[1] if self.side == 'N' else rect[3]) - self.place) < .01

    def along(self, low, high):
        """Converts coordinates of the plan to distances along this wall."""
        return (self.end - high, self.end - low) if self.turned else (low - self.start, high - self.start)

    def frame(self):
        corner = self.end if self.turned else self.start
        return (*((corner, self.place) if self.side in 'NS' else (self.place, corner)), 0, plan.FACING[self.side])

    @property
    def holes(self):
        return [hole[:4] for hole in self.doors + self.windows + self.gaps]


class Space:
    def __init__(self, name):
        self.room = plan.ROOMS[name]
        self.name = name
        self.node = empty(name, at=(0, 0, self.room.floor))
        self.shell = Shape(name + 'Shell', self.node, detail=1)
        self.paper = Shape(plan.WALLPAPERS[name], self.node, detail=1) if name in plan.WALLPAPERS else self.shell
        self.things = Shape(name + 'Things', self.node)
        self.walls = [Wall(self.room, *edge) for edge in solids.edges(self.room)]
        self.lamps, self.night = {}, []
        self.sheets = []                                     # thin sheets, which take their baked light from the surface behind them
        self.solid_boxes = []                                # (frame, low corner, high corner, whether a rail)

    # The shell

    def build_shell(self):
        room, sh = self.room, self.shell
        holes = self._holes(room.floor)
        for x0, y0, x1, y1 in solids.rectangles(solids.cells(room.areas) & ~solids.cells(holes)):
            sh.quad((x0, y0, 0), (x1, y0, 0), (x1, y1, 0), (x0, y1, 0), room.ground)
        self._ceiling()
        for wall in self.walls:
            with self.paper.placed(*wall.frame()):
                self._wall(wall)
            with sh.placed(*wall.frame()), self.things.placed(*wall.frame()):
                self._trim(wall)
                for door in wall.doors:
                    self._doorway(door, wall.length)
            for window in wall.windows:
                self._window(wall, window)

    @staticmethod
    def _holes(floor):
        return plan.HOLES.get(floor, []) + plan.BROKEN.get(floor, [])

    def _ceiling(self):
        room, sh = self.room, self.shell
        above = self._holes(round(room.floor + room.height + plan.SLAB, 2))
        if room.floor == plan.ATTIC:
            for x0, y0, x1, y1 in room.areas:
                cuts = [y0, *(y for y in (5.1, 9.9) if y0 < y < y1), y1]
                for low, high in zip(cuts, cuts[1:]):
                    z0, z1 = room.ceiling_at(low), room.ceiling_at(high)
                    sh.quad((x0, high, z1), (x1, high, z1), (x1, low, z0), (x0, low, z0), room.ceiling)
            return
        for x0, y0, x1, y1 in solids.rectangles(solids.cells(room.areas) & ~solids.cells(above)):
            sh.quad((x0, y1, room.height), (x1, y1, room.height), (x1, y0, room.height), (x0, y0, room.height), room.ceiling)

    def _wall(self, wall):
        """The wall's surface, in strips around all openings."""
        slopes = self.room.floor == plan.ATTIC and wall.side in 'EW'

        def top(s):
            return self.room.ceiling_at(wall.end - s if wall.turned else wall.start + s) if slopes else self.room.ceiling_at(wall.place) if self.room.floor == plan.ATTIC else self.room.height
        bends = [s for y in (5.1, 9.9) for s in wall.along(y, y)[:1] if slopes and 0 < s < wall.length]
        cuts = sorted({0, wall.length, *bends, *(edge for hole in wall.holes for edge in hole[:2])})
        for a, b in zip(cuts, cuts[1:]):
            if b - a < .001:
                continue
            z = 0.0
            for _, _, low, high in sorted((hole for hole in wall.holes if hole[0] <= a and b <= hole[1]), key=lambda hole: hole[2]):
                if low > z:
                    self._surface(a, b, z, low, low)
                z = high
            if z < min(top(a), top(b)) - .001:
                self._surface(a, b, z, top(a), top(b))

    def _surface(self, a, b, low, high, high_b):
        """A piece of wall. Walls without wallpaper are stained: damp at the floor, sooty below the ceiling."""
        sh, mat = self.paper, self.room.walls
        if mat not in DIRT:
            sh.quad((a, 0, low), (b, 0, low), (b, 0, high_b), (a, 0, high), mat)
            return
        across, up = max(1, round((b - a) / .55)), max(1, round((high - low) / .3))
        metres, ceiling, rows, dirt, places = TILES[mat]['metres'], 3.2 if self.room.floor == plan.ATTIC else self.room.height, [], [], []
        for i in range(up + 1):
            for j in range(across + 1):
                s = a + (b - a) * j / across
                z = low + (high + (high_b - high) * j / across - low) * i / up
                spot = sh.frame @ Vector((s, 0, z))
                stain = .60 * wrinkle(spot.x * .55 + spot.y * .7, z * .8, 3) + .50 * math.exp(-z / .22) + .34 * math.exp((z - ceiling) / .3)
                rows.append((s, 0, z))
                dirt.append(1.10 - DIRT[mat] * stain)
                places.append((s / metres, z / metres))
        wide = across + 1
        sh.soft([rows[i:i + wide] for i in range(0, len(rows), wide)], mat, places=[places[i:i + wide] for i in range(0, len(rows), wide)], dirt=dirt)

    def _trim(self, wall):
        """Skirting, panels and cornice between the doors."""
        room, sh, mat = self.room, self.things, self.room.trim
        if not mat:
            return
        off = .001 if wall.side in 'NS' else 0                # strips of two walls that meet in a corner must not lie in one plane, or both would flicker
        doors = sorted((a - .12, b + .12) for a, b, low, *_ in wall.doors + wall.gaps if low < .1)
        edges = [0, *(edge for door in doors for edge in door), wall.length]
        for a, b in zip(edges[::2], edges[1::2]):
            if b - a < .05:
                continue

            def strip(depth, low, high, bevel=.006, start=a, end=b):
                if wall.side in 'NS':                        # continue around a corner, up to the strip on the other wall
                    start, end = start - depth * (wall.juts[0] and start == 0), end + depth * (wall.juts[1] and end == wall.length)
                sh.box(start, -depth, low - off, end, 0, high - off, mat, bevel, skip='+y')
            strip(.024, 0, .17)
            strip(.034, .17, .19)
            if room.panels:
                below = sorted((max(a, x0 - .11), min(b, x1 + .11), low - .14) for x0, x1, low, _ in wall.windows if low < .95 and a < x0 < b)
                cuts = [a, *(edge for window in below for edge in window[:2]), b]
                for start, end in zip(cuts[::2], cuts[1::2]):
                    strip(.05, .90, .93, .01, start, end)
                    strip(.022, .80, .90, .006, start, end)
                    self._panels(start, end, .80)
                for start, end, top in below:                # below windows: panels without a rail, which would cross the glass
                    self._panels(start, end, top)
        if room.floor != plan.ATTIC and not any(gap[3] >= room.height - .1 for gap in wall.gaps):
            sh.box(0, -.05, room.height - .13 - off, wall.length, 0, room.height - .04, mat, .02, skip='+y+z')
            sh.box(0, -.09, room.height - .045 - off, wall.length, 0, room.height, mat, .012, skip='+y+z')

    def _panels(self, a, b, top):
        if b - a < .05 or top < .25:
            return
        sh, mat = self.things, self.room.trim
        count = max(1, round((b - a) / .62))
        step = (b - a) / count
        sh.quad((a, -.006, .19), (b, -.006, .19), (b, -.006, top), (a, -.006, top), mat)
        for i in range(count + 1):
            sh.box(max(a, a + i * step - .045), -.02, .19, min(b, a + i * step + .045), 0, top, mat, .005, skip='+y')
        for i in range(count if top > .4 else 0):
            sh.box(a + i * step + .085, -.017, .235, a + (i + 1) * step - .085, 0, top - .045, mat, .010, skip='+y')

    def _doorway(self, door, length):
        """Lining of the opening as deep as half the wall, and a frame around it."""
        a, b, _, top, depth, way = door
        room, sh = self.room, self.things
        inner = room.trim or ('wood' if way and way.door else room.walls)
        head, sill = (top - .0055, .0095) if way and way.door else (top, 0)      # close to the door, or dark slits would flicker there
        self.shell.quad((a, 0, 0), (b, 0, 0), (b, depth, sill), (a, depth, sill), 'wood' if room.trim else room.ground)
        self.shell.quad((a, 0, head), (a, depth, head), (b, depth, head), (b, 0, head), inner)
        self.shell.quad((a, 0, 0), (a, depth, 0), (a, depth, top), (a, 0, top), inner)
        self.shell.quad((b, depth, 0), (b, 0, 0), (b, 0, top), (b, depth, top), inner)
        if not room.trim and not (way and way.door):
            if not way.crouch and room.walls in BARE:                # a beam above openings in bare walls
                sh.box(a - .2, -.03, top - .008, b + .2, .05, top + .2, 'wood', .012, tint=.7)      # in front of the stones, or both would flicker
            return
        mat, wide = room.trim or 'wood', .12 if top > 1.5 else .07
        for low, high in ((a - wide, a), (b, b + wide)):
            low, high = max(low, 0), min(high, length)       # near a corner there may be no room for the frame
            if high - low < .07:
                continue
            sh.box(low, -.03, 0, high, 0, top, mat, .010, skip='+y')          # a narrower bevel than a pixel would flicker as a broken line
            sh.box(low + .03, -.04, .22, high - .03, -.016, top, mat, .0105, skip='+y')
            sh.box(low - .01, -.045, 0, high + .01, 0, .21, mat, .010, skip='+y')
        for more, deep, low, high in ((.02, .035, 0, .14), (.06, .075, .14, .175)):
            sh.box(max(a - wide - more, .001), -deep, head + low, min(b + wide + more, length - .001), 0, head + high, mat, .010, skip='+y')

    def _window(self, wall, window):
        a, b, low, high = window
        sh, mat, depth = self.things, self.room.trim if self.room.trim.startswith('paint') else 'paint', .16
        with sh.placed(*wall.frame()):
            for start, end in ((a - .11, a + .004), (b - .004, b + .11)):
                sh.box(start, -.035, low - .02, end, 0, high, mat, skip='+y')
            sh.box(a - .13, -.04, high, b + .13, 0, high + .13, mat, skip='+y')
            sh.box(a - .16, -.075, high + .13, b + .16, 0, high + .16, mat, skip='+y')
            sh.box(a - .15, -.10, low - .05, b + .15, 0, low - .015, mat, .01, skip='+y')
            sh.box(a - .12, -.03, low - .14, b + .12, 0, low - .05, mat, skip='+y')
            for start, end in ((a - .02, a + .03), (b - .03, b + .02)):
                sh.box(start, 0, low - .02, end, depth, high, mat, 0, tint=.2)      # dark: the lamp outside would make it pure white
            for start, end in ((low - .02, low + .03), (high - .03, high + .02)):
                sh.box(a + .03, 0, start, b - .03, depth, end, mat, 0, tint=.2)
            middle, half = (a + b) / 2, (low + high) / 2
            sh.box(a + .03, .06, half - .025, b - .03, .11, half + .025, mat, 0, tint=.22)
            sh.box(middle - .013, .075, low + .03, middle + .013, .10, high - .03, mat, 0, tint=.22)
            for z in ((low + half) / 2, (half + high) / 2):
                sh.box(a + .03, .075, z - .012, b - .03, .10, z + .012, mat, 0, tint=.22)
        sky = Shape(f'{self.name}Sky{len(self.night)}', self.node)
        bow = [(math.cos(math.pi * i / 12), math.sin(math.pi * i / 12)) for i in range(12, -1, -1)]      # bent, so that it is also seen from the side
        wide, deep = (b - a) / 2 + .9, .7 + .05 * len(self.night)
        with sky.placed(*wall.frame()):
            sky.soft([[(middle + x * wide, .17 + y * deep, z) for x, y in bow] for z in (low - .7, high + .8)], 'sky')
        sky.build()['outside'] = 1
        # A lamp outside the window instead of light from the sky, which would be baked as noise through such small openings.
        lamp = bpy.data.lights.new(f'{self.name}Skylight{len(self.night)}', 'AREA')
        lamp.shape, lamp.size, lamp.size_y, lamp.energy, lamp.color = 'RECTANGLE', b - a, high - low, 34 * (b - a) * (high - low), (.30, .47, 1)
        made = bpy.data.objects.new(lamp.name, lamp)
        bpy.context.collection.objects.link(made)
        turn = math.radians(plan.FACING[wall.side])
        inward = Vector((math.sin(turn), -math.cos(turn), 0))
        along = (wall.end - middle) if wall.turned else wall.start + middle
        spot = Vector((along, wall.place, half) if wall.side in 'NS' else (wall.place, along, half))
        made.location = spot - inward * .3 + Vector((0, 0, self.room.floor))
        made.rotation_euler = (inward + Vector((0, 0, -.25))).to_track_quat('-Z', 'Y').to_euler()
        self.night.append(made)

    # Furnishing

    @contextmanager
    def at(self, x, y, z=0.0, turn=0.0):
        """Parts that are made inside this context stand at this place. Their front faces south if turn is 0."""
        with self.things.placed(x, y, z, turn):
            yield self.things

    def against(self, side, along, z=0.0, out=0.0):
        """Like at(), with the back against a wall of the main area."""
        place = plan.at('', '', self.name, side, along, z, out=out)
        return self.at(place.x, place.y, z, place.turn)

    def solid(self, x0, y0, z0, x1, y1, z1, rail=False):
        """A solid box, in the space of the parts that are being made. rail: it only stops walkers."""
        self.solid_boxes.append((self.things.frame.copy(), (x0, y0, z0), (x1, y1, z1), rail))

    def lamp(self, name, x, y, z, power, color=(1, .56, .22), size=.1):
        """A lamp whose baked light is a group of its own, in the space of the parts that are being made."""
        data = bpy.data.lights.new(name, 'POINT')
        data.energy, data.color, data.shadow_soft_size = power * POWER, color, size
        made = bpy.data.objects.new(name, data)
        bpy.context.collection.objects.link(made)
        made.parent, made.location = self.node, self.things.frame @ Vector((x, y, z))
        self.lamps[name] = made
        return made

    def spill(self, name, x, y, z, share, size=.15):
        """A second light of the same lamp at another place. share: of the lamp's power."""
        lamp = self.lamps[name]
        data = lamp.data.copy()
        data.energy, data.shadow_soft_size = lamp.data.energy * share, size
        made = bpy.data.objects.new(name + 'Spill', data)
        bpy.context.collection.objects.link(made)
        made.location = self.node.matrix_basis @ self.things.frame @ Vector((x, y, z))

    def glow(self, name, mat='shade'):
        """A glowing part with a mesh of its own, in the space of the parts that are being made. Each lamp dims the glowing part nearest to it."""
        return Shape(name, self.node, self.things.frame.translation, math.degrees(self.things.frame.to_euler().z))

    def stain(self, x, y, wide=1.1, deep=.9, turn=0.0, hole=(0, 0)):
        """A water stain on the ceiling, cut out along its dark rim: a straight edge would show. hole: half the size of a hole in its middle."""
        corners = {math.atan2(b, a) % math.tau for a in (-hole[0], hole[0]) for b in (-hole[1], hole[1])}
        outer, inner, high = [], [], self.room.height - .004
        for angle in sorted({math.tau * i / 44 for i in range(44)} | corners, reverse=True):
            c, s = math.cos(angle), math.sin(angle)
            far, near = stain_reach(c, s), min(hole[0] / max(abs(c), 1e-6), hole[1] / max(abs(s), 1e-6))
            outer.append((far * c * wide, max(far * s * deep, self.room.area[1] - y), high))       # must not reach beyond the wall
            inner.append((near * c, near * s, high))
        places = [[(.5 + px / wide, .5 + py / deep) for px, py, _ in (*row, row[0])] for row in (outer, inner)]
        around_hole = hole != (0, 0)                         # around a hole there is no single surface behind the sheet whose light it could take
        sheet = self.shell if around_hole else Shape(self.name + 'Stain', self.node)
        with sheet.placed(x, y, 0, turn):
            sheet.soft([outer, inner], 'ceiling_stain', True, places=places)
        if not around_hole:
            self.sheets.append(sheet.build())

    def curtains(self, side, index=0, tint=(.62, .30, .24)):
        """Curtains on both sides of a window."""
        wall = [wall for wall in self.walls if wall.side == side and wall.windows][0]
        a, b, low, high = wall.windows[index]
        sh = self.things
        with sh.placed(*wall.frame()):
            for start, end, seed in ((a - .24, a + .17, 0), (b - .17, b + .24, 5)):
                rows, middle = [], start if seed == 0 else end
                for i in range(11):                          # few rows are enough, because the folds run down
                    t = i / 10
                    pinch = 1 - .38 * math.exp(-((t - .45) / .22) ** 2)
                    row = []
                    for j in range(31):
                        u = j / 30
                        x = middle + (start + (end - start) * u - middle) * pinch
                        row.append((x, -.115 - .028 * math.sin(u * 34 + seed + t * 1.5) * (1 - .45 * t) - .02 * wrinkle(u * 3, t * 2, seed), .05 + t * (high + .15)))
                    rows.append(row)
                sh.soft(rows, 'linen', tint=tint)
            sh.tube([(a - .34, -.115, high + .21), (b + .34, -.115, high + .21)], .014, 'iron')

    def boards(self, side, index=0, count=3):
        """Boards that are nailed across a window."""
        wall = [wall for wall in self.walls if wall.side == side and wall.windows][0]
        a, b, low, high = wall.windows[index]
        sh, chance = self.things, self.things.random
        with sh.placed(*wall.frame()):
            for i in range(count):
                z, lean = low + (i + .6) * (high - low) / count, chance.uniform(-9, 9)
                half = (b - a) / 2 + chance.uniform(.12, .22)
                board = aim((a + b) / 2 + chance.uniform(-.04, .04), -.062 - .001 * i, z) @ aim(turn=lean, axis='Y')
                sh.box(-half, 0, -.07, half, .022, .07, 'timber', .004, M=board, tint=chance.uniform(.7, 1))
                for x in (-half + .07, half - .07):
                    sh.turned(0, 0, [(.008, 0), (.006, .004), (0, .005)], 'rust', 6, M=board @ aim(x, 0, chance.uniform(-.02, .02)) @ aim(turn=90, axis='X'))

    def finish(self):
        self.meshes = [shape.build() for shape in dict.fromkeys((self.shell, self.paper, self.things)) if shape.faces]
