"""Builds props from bevelled boxes, turned parts, tubes and soft sheets, with tile coordinates, normals and worn edges.

Texture coordinates "tile": metres / tile size, wood grain along the longest side of a box.
Charts: every box side and every sheet knows its flat layout in metres; lightmap.py packs the second coordinates from them.
Vertex colour "tint": half of the factor on the surface's colour; worn edges are lighter.
"""
import json
import math
import os
import random
from contextlib import contextmanager

import bpy
from mathutils import Matrix, Vector, noise

from kit import TEXTURES

TILES = json.load(open(os.path.join(TEXTURES, 'tiles.json')))
GRAINED = {'wood', 'timber', 'paint', 'paint_green', 'leather', 'steel', 'rust', 'iron'}     # each box shows another part of these tiles
WORN = {'wood': 1.35, 'paint': .75, 'paint_green': .8, 'iron': 1.4, 'steel': 1.3}    # tint of bevels

LATH = .12                                               # metres; narrower parts are a single piece of wood and get a tile without joints
charts = {}                                              # object name -> (chart of each face, flat place of each corner, detail)


def material(name):
    """The game finds the textures by this name; the picture here serves bakes and previews."""
    found = bpy.data.materials.get(name)
    if found:
        return found
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    tree = made.node_tree
    surface = tree.nodes['Principled BSDF']
    surface.inputs['Roughness'].default_value = .8
    surface.inputs['Specular'].default_value = .2
    path = os.path.join(TEXTURES, name + '_c.png')
    if not os.path.exists(path):
        surface.inputs['Base Color'].default_value = (.5, .5, .5, 1)
        return made
    picture, where, tint, tinted = (tree.nodes.new(kind) for kind in
                                    ('ShaderNodeTexImage', 'ShaderNodeUVMap', 'ShaderNodeVertexColor', 'ShaderNodeVectorMath'))
    picture.image = bpy.data.images.load(path, check_existing=True)
    picture.image.alpha_mode = 'CHANNEL_PACKED'
    where.uv_map, tint.layer_name, tinted.operation = 'tile', 'tint', 'MULTIPLY'
    scale = tree.nodes.new('ShaderNodeVectorMath')
    scale.operation = 'SCALE'
    scale.inputs['Scale'].default_value = 2
    tree.links.new(where.outputs[0], picture.inputs[0])
    tree.links.new(tint.outputs[0], scale.inputs[0])
    tree.links.new(picture.outputs[0], tinted.inputs[0])
    tree.links.new(scale.outputs[0], tinted.inputs[1])
    least = tree.nodes.new('ShaderNodeVectorMath')          # baking divides the reflected light by the colour: on black there would be none
    least.operation, least.inputs[1].default_value = 'MAXIMUM', (.03, .03, .03)
    tree.links.new(tinted.outputs[0], least.inputs[0])
    tree.links.new(least.outputs[0], surface.inputs['Base Color'])
    tree.links.new(picture.outputs[1], surface.inputs['Roughness'])
    return made


def three(value):
    return (value,) * 3 if isinstance(value, (int, float)) else tuple(value)


def times(tint, factor):
    return tuple(part * factor for part in three(tint))


class Shape:
    """One named mesh. Its parts stand in its own space; at and turn (degrees about z) place it below its parent."""
    def __init__(self, name, parent=None, at=(0, 0, 0), turn=0, detail=.6, **extras):
        self.name, self.parent, self.at, self.turn, self.extras = name, parent, at, turn, extras
        self.detail = detail                             # texels in the light map, as a multiple of those of a room's walls
        self.random = random.Random(name)
        self.vertices, self.normals, self.tints = [], [], []
        self.faces, self.face_materials, self.face_charts = [], [], []
        self.tile_places, self.flat_places = [], []
        self.materials, self.chart_count = [], 0
        self.frame = Matrix()                            # where new parts go, see placed()

    @contextmanager
    def placed(self, x=0.0, y=0.0, z=0.0, turn=0.0):
        """Parts made inside stand in a space of their own, moved and turned (degrees) within the one around it."""
        before = self.frame
        self.frame = before @ aim(x, y, z, turn)
        yield self
        self.frame = before

    def _material(self, name):
        if name not in self.materials:
            self.materials.append(name)
        return self.materials.index(name)

    def _metres(self, name):
        return TILES.get(name, {'metres': 1})['metres']

    def box(self, x0, y0, z0, x1, y1, z1, mat='wood', bevel=.005, skip='', tint=1.0, M=None, origin=None, grain=None, fit=False):
        """A box between two corners. skip: hidden sides such as '-x+z'. origin: where the tile starts. grain: axis along which the wood's grain runs.

        fit: one whole picture on each side.
        """
        M = self.frame @ M if M else self.frame
        low, high = zip(*(sorted(pair) for pair in ((x0, x1), (y0, y1), (z0, z1))))
        size = [b - a for a, b in zip(low, high)]
        if mat == 'planks' and sorted(size)[1] < LATH:
            mat = 'timber'
        bevel = min(bevel, min(size) * .45)
        metres, number = self._metres(mat), self._material(mat)
        length = grain if grain is not None else max(range(3), key=lambda axis: size[axis])
        start = (self.random.random(), self.random.random()) if mat in GRAINED and not origin else (0, 0)
        tint = three(tint)
        edge_tint = tuple(part * WORN.get(mat, 1) for part in tint)
        hidden = {('xyz'.index(skip[i + 1]), skip[i] == '+') for i in range(0, len(skip), 2)}
        first, made, flat = self.chart_count, {}, {}
        self.chart_count += 6

        def tile_place(point, axis):
            a, b = (i for i in range(3) if i != axis)
            if fit:
                return (point[a] - low[a]) / max(size[a], 1e-6), (point[b] - low[b]) / max(size[b], 1e-6)
            if b == length:
                a, b = b, a
            if mat.startswith(('paper', 'brick', 'tile_wall', 'concrete')) and axis != 2:
                a, b = (0 if axis == 1 else 1), 2            # these patterns have an upper end
            x, y = (point[i] - (origin[i] if origin else 0) for i in (a, b))
            return x / metres + start[0], y / metres + start[1]

        def vertex(corner, axis, worn=True):
            """A corner's vertex for one of its sides. It is set back by the bevel, except from hidden sides, where that would open a gap to the wall."""
            key = (corner, axis, worn)
            if key not in made:
                ends = [(high if part else low)[i] for i, part in enumerate(corner)]
                point = [end if i == axis else end - bevel if corner[i] else end + bevel for i, end in enumerate(ends)]
                normal = [0, 0, 0]
                normal[axis] = 1 if corner[axis] else -1
                made[key] = len(self.vertices)
                flat[made[key]] = point                      # take the light from beside the corner: in the corner itself it is black
                reached = [end if (i, bool(corner[i])) in hidden else part for i, (end, part) in enumerate(zip(ends, point))]
                self._vertex(reached, normal, edge_tint if worn else tint, M)
            return made[key]

        def face(corners, axis, outward):
            a, b, c = (Vector(flat[i]) for i in corners[:3])
            if (b - a).cross(c - a).dot(Vector(outward)) < 0:
                corners = corners[::-1]
            self.faces.append(corners)
            self.face_materials.append(number)
            self.face_charts.append(first + axis * 2 + (outward[axis] > 0))
            self.tile_places += [tile_place(flat[i], axis) for i in corners]
            self.flat_places += [tuple(flat[i][k] for k in range(3) if k != axis) for i in corners]

        for axis in range(3):
            a, b = (i for i in range(3) if i != axis)
            for side in (0, 1):
                if (axis, bool(side)) in hidden:
                    continue
                corners = []
                for i, j in ((0, 0), (1, 0), (1, 1), (0, 1)):
                    corner = [side] * 3
                    corner[a], corner[b] = i, j
                    corners.append(tuple(corner))
                outward = [0, 0, 0]
                outward[axis] = 1 if side else -1
                face([vertex(corner, axis, False) for corner in corners], axis, outward)
        if bevel <= 0:
            return self

        signs = [(i, j, k) for i in (0, 1) for j in (0, 1) for k in (0, 1)]
        for axis in range(3):                                # strips along the edges
            a, b = (i for i in range(3) if i != axis)
            for start_corner in (corner for corner in signs if not corner[axis]):
                if (a, bool(start_corner[a])) in hidden or (b, bool(start_corner[b])) in hidden:
                    continue
                end_corner = tuple(1 if i == axis else part for i, part in enumerate(start_corner))
                outward = [0 if i == axis else (1 if part else -1) for i, part in enumerate(start_corner)]
                broad = a if size[b] >= size[a] else b           # take the light of the broader side: that of a board's narrow side would show as a broken dark line
                face([vertex(start_corner, a), vertex(end_corner, a), vertex(end_corner, b), vertex(start_corner, b)], broad, outward)
        for corner in signs:
            if not any((axis, bool(corner[axis])) in hidden for axis in range(3)):
                face([vertex(corner, axis) for axis in range(3)], size.index(min(size)), [1 if part else -1 for part in corner])
        return self

    def _vertex(self, point, normal, tint, M=None):
        point, normal = Vector(point), Vector(normal)
        if M:
            point, normal = M @ point, (M.to_3x3() @ normal).normalized()
        self.vertices.append(point)
        self.normals.append(normal)
        self.tints.append(tint)

    def quad(self, a, b, c, d, mat, tint=1.0, shift=(0, 0), fit=None):
        """A flat piece, seen from the side on which the corners run against the clock. The tile lies upright on walls.

        fit: so many tiles lie along the first and the second edge instead; wood's grain runs along the first.
        """
        corners = [Vector(point) for point in (a, b, c, d)]
        normal = (corners[2] - corners[0]).cross(corners[3] - corners[1]).normalized()
        side = max(range(3), key=lambda axis: abs(normal[axis]))
        across, up = (1, 2) if side == 0 else (0, 2) if side == 1 else (0, 1)
        right = (corners[1] - corners[0]).normalized()
        ahead = normal.cross(right)
        metres, base, tint = self._metres(mat), len(self.vertices), three(tint)
        for corner in corners:
            self._vertex(corner, normal, tint, self.frame)
        self.faces.append([base, base + 1, base + 2, base + 3])
        self.face_materials.append(self._material(mat))
        self.face_charts.append(self.chart_count)
        self.chart_count += 1
        places = [(0, 0), (fit[0], 0), fit, (0, fit[1])] if fit else [(p[across] / metres, p[up] / metres) for p in corners]
        self.tile_places += [(x + shift[0], y + shift[1]) for x, y in places]
        self.flat_places += [((p - corners[0]).dot(right), (p - corners[0]).dot(ahead)) for p in corners]
        return self

    def soft(self, rows, mat, closed=False, tint=1.0, places=None, M=None, dirt=None):
        """A smooth sheet through a grid of points. It is seen from the side on which rows run up and columns to the right.

        closed joins the last column to the first. places: tile coordinates of each point, one more a row when closed.
        dirt: what is left of the tint at each point, row by row.
        """
        M = self.frame @ M if M else self.frame
        rows = [[M @ Vector(point) for point in row] for row in rows]
        count, width = len(rows), len(rows[0])
        metres, number, tint, base = self._metres(mat), self._material(mat), three(tint), len(self.vertices)
        columns = width if closed else width - 1

        across = [[0.0] for _ in rows]                       # arc length along each row
        for lengths, row in zip(across, rows):
            for j in range(1, width + 1):
                lengths.append(lengths[-1] + (row[j % width] - row[j - 1]).length)
        along = [0.0]
        for row, last in zip(rows[1:], rows):
            along.append(along[-1] + max(.002, sum((a - b).length for a, b in zip(row, last)) / width))
        step = max(lengths[columns] for lengths in across) / columns
        if places is None:
            places = [[(lengths[j] / metres, along[i] / metres) for j in range(width + 1)] for i, lengths in enumerate(across)]

        points, normals = [point for row in rows for point in row], [Vector() for _ in range(count * width)]
        chart = self.chart_count
        self.chart_count += 1
        for i in range(count - 1):
            for j in range(columns):
                right = (j + 1) % width
                corners = [i * width + j, i * width + right, (i + 1) * width + right, (i + 1) * width + j]
                normal = (points[corners[2]] - points[corners[0]]).cross(points[corners[3]] - points[corners[1]])
                if normal.length < 1e-10:
                    continue
                spots = [(i, j), (i, j + 1), (i + 1, j + 1), (i + 1, j)]
                for corner in corners:
                    normals[corner] += normal
                # Where a row meets in one point, the face is a triangle: light baked for the other half would be black.
                kept = [k for k in range(4) if (points[corners[k]] - points[corners[k - 1]]).length > 1e-7]
                self.faces.append([base + corners[k] for k in kept])
                self.face_materials.append(number)
                self.face_charts.append(chart)
                self.tile_places += [places[spots[k][0]][spots[k][1]] for k in kept]
                self.flat_places += [(spots[k][1] * step, along[spots[k][0]]) for k in kept]
        for point, normal, clean in zip(points, normals, dirt or [1] * len(points)):
            self._vertex(point, normal.normalized() if normal.length else (0, 0, 1), times(tint, clean))
        return self

    def turned(self, x, y, profile, mat='wood', sides=12, tint=1.0, M=None):
        """Lathe work about a vertical axis; profile: (radius, z) from the bottom up."""
        if mat == 'planks' and max(r for r, _ in profile) < LATH / 2:
            mat = 'timber'
        metres, start = self._metres(mat), self.random.random()

        def ring(r, z):
            return [(x + r * math.cos(a * math.tau / sides), y + r * math.sin(a * math.tau / sides), z) for a in range(sides)]
        for up in (False, True):                             # lay the tile flat on flat ends: wrapped around the axis, its pattern would be a star
            outwards = profile[::-1] if up else profile
            count = 1
            while count < len(outwards) and outwards[count][0] - outwards[count - 1][0] > 2 * abs(outwards[count][1] - outwards[count - 1][1]):
                count += 1
            if outwards[0][0] or outwards[count - 1][0] <= .1 or count == len(outwards):
                continue
            lid = [ring(*point) for point in (profile[-count:] if up else profile[:count])]
            self.soft(lid, mat, True, tint, [[(row[j % sides][0] / metres + start, row[j % sides][1] / metres) for j in range(sides + 1)] for row in lid], M)
            profile = profile[:len(profile) - count + 1] if up else profile[count - 1:]
        rows = [ring(*point) for point in profile]
        widest = max(r for r, _ in profile)
        around = .3 if widest < .3 else max(1, round(math.tau * widest / metres))             # thin parts show a strip of the tile, thick ones whole tiles
        along = [profile[0][1]]
        for (r0, z0), (r1, z1) in zip(profile, profile[1:]):
            along.append(along[-1] + (z1 - z0 if widest < .3 else math.hypot(r1 - r0, z1 - z0)))
        places = [[(far / metres + start, j / sides * around) for j in range(sides + 1)] for far in along]
        return self.soft(rows, mat, True, tint, places, M)

    def tube(self, points, radius, mat='iron', sides=8, tint=1.0, capped=True, M=None):
        """A pipe, cable or bar through the points; radius may be a list."""
        points = [Vector(point) for point in points]
        if mat == 'planks':
            mat = 'timber'
        radii = radius if isinstance(radius, (list, tuple)) else [radius] * len(points)
        rows, side = [], None
        for i, (point, r) in enumerate(zip(points, radii)):
            way = ((points[i] - points[i - 1]).normalized() if i else Vector()) + ((points[i + 1] - point).normalized() if i + 1 < len(points) else Vector())
            way.normalize()
            side = (side - way * side.dot(way)).normalized() if side else way.orthogonal().normalized()
            other = way.cross(side)
            ring = [point + (side * math.cos(a * math.tau / sides) + other * math.sin(a * math.tau / sides)) * r for a in range(sides)]
            if capped and i == 0:
                rows.append([point] * sides)
            rows.append(ring)
            if capped and i == len(points) - 1:
                rows.append([point] * sides)
        return self.soft(rows, mat, True, tint, M=M)

    def cushion(self, x, y, z, wide, deep, high, mat='linen', square=.28, folds=.01, tint=1.0, steps=10, seed=0, M=None):
        """A stuffed, rounded pad about its centre; sizes are half sizes. square: 0 is a box, 1 an ellipse."""
        def curve(value, power):
            return math.copysign(abs(value) ** power, value)
        rows = []
        for i in range(steps + 1):
            tilt, row = math.pi * (i / steps - .5), []
            for j in range(2 * steps):
                turn, out = math.pi * j / steps, curve(math.cos(tilt), .5)
                px, py = wide * out * curve(math.cos(turn), square), deep * out * curve(math.sin(turn), square)
                pz = high * curve(math.sin(tilt), .8)
                row.append((x + px, y + py, z + pz + folds * (wrinkle(px * 4, py * 4, seed) - .4) * (pz > 0)))
            rows.append(row)
        metres = self._metres(mat)
        places = [[(row[j % len(row)][0] / metres, (row[j % len(row)][1] + row[j % len(row)][2]) / metres) for j in range(len(row) + 1)] for row in rows]
        return self.soft(rows, mat, True, tint, places, M)

    def build(self):
        mesh = bpy.data.meshes.new(self.name)
        mesh.from_pydata(self.vertices, [], self.faces)
        mesh.polygons.foreach_set('material_index', self.face_materials)
        mesh.polygons.foreach_set('use_smooth', [True] * len(self.faces))
        mesh.uv_layers.new(name='tile').data.foreach_set('uv', [part for place in self.tile_places for part in place])
        # One colour a vertex: the exporter mixes up colours kept for each corner. Halved, so that 2 fits.
        tint = mesh.color_attributes.new('tint', 'FLOAT_COLOR', 'POINT')
        tint.data.foreach_set('color', [part for color in self.tints for part in (*(min(1, c / 2) for c in color), 1)])
        mesh.color_attributes.render_color_index = 0
        mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.pi
        mesh.normals_split_custom_set_from_vertices(self.normals)
        for name in self.materials:
            mesh.materials.append(material(name))
        made = place(self.name, mesh, self.parent, self.at, self.turn, self.extras)
        charts[self.name] = (self.face_charts, self.flat_places, self.detail)
        return made


def empty(name, parent=None, at=(0, 0, 0), turn=0, **extras):
    """A named place without a mesh; extras travel with it into the game."""
    return place(name, None, parent, at, turn, extras)


def place(name, data, parent, at, turn, extras):
    if name in bpy.data.objects:
        raise ValueError(f'two objects are called {name}')   # Blender would rename the second one silently
    made = bpy.data.objects.new(name, data)
    bpy.context.collection.objects.link(made)
    made.location, made.rotation_euler.z, made.parent = at, math.radians(turn), parent
    for key, value in extras.items():
        made[key] = value
    return made


def aim(x=0.0, y=0.0, z=0.0, turn=0, axis='Z'):
    """A matrix for the parameter M of Shape's methods: it moves a part to a point and turns it by degrees about an axis."""
    return Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(turn), 4, axis)


def wrinkle(x, y, z=0.0, octaves=3):
    """Folds of cloth, 0 to 1."""
    total, weight, most = 0, 1, 0
    for octave in range(octaves):
        total += weight * (1 - min(1, abs(noise.noise(Vector((x, y, z + octave * 7)))) * 2.6))
        most += weight
        weight, x, y = weight * .5, x * 1.9, y * 1.9
    return total / most
