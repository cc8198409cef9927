"""Finds surfaces that a player sees from behind, where the game doesn't draw them. blender -b --python art/kit/backs.py [-- part of a file's name ...]

The rooms are looked at together, from everywhere on their floors; every other model by itself, from all around. Sheets that lie on
a wall or a floor, and ends of curtains, are listed as well and do no harm.
"""
import glob
import math
import os
import sys
from collections import Counter

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from kit import CONTENT, arguments

np.bool = bool                                           # Debian's Blender still reads this name
EYES, STEP, FAR = 1.6, .8, 9                             # height above the floor, distance between places, and how far one looks
WORTH_A_LOOK = .01                                       # share of the looks at a model that meet a back


def load(paths):
    """Points, faces, and for each face the name of its model and material."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    points, faces, names = [], [], []
    for path in paths:
        before = set(bpy.data.objects)
        bpy.ops.import_scene.gltf(filepath=path)
        for thing in set(bpy.data.objects) - before:
            if thing.type != 'MESH':
                continue
            first = len(points)
            points += [thing.matrix_world @ vertex.co for vertex in thing.data.vertices]
            for face in thing.data.polygons:
                faces.append([first + corner for corner in face.vertices])
                names.append((os.path.basename(path), thing.name, thing.data.materials[face.material_index].name.split('.')[0]))
    return points, faces, names


def around(count):
    """Directions that are spread evenly."""
    for i in range(count):
        z, turn = 1 - 2 * (i + .5) / count, i * math.pi * (3 - 5 ** .5)
        yield Vector((math.cos(turn) * math.sqrt(1 - z * z), math.sin(turn) * math.sqrt(1 - z * z), z))


def standing(tree, points):
    """The eyes of a player everywhere where he has room to stand."""
    low, high = np.min(points, 0), np.max(points, 0)
    for x in np.arange(low[0], high[0], STEP):
        for y in np.arange(low[1], high[1], STEP):
            z = high[2] + 1
            while (floor := tree.ray_cast(Vector((x, y, z)), Vector((0, 0, -1))))[0]:
                z, eye = floor[0].z - .01, floor[0] + Vector((0, 0, EYES))
                above = tree.ray_cast(floor[0] + Vector((0, 0, .02)), Vector((0, 0, 1)))
                sides = [tree.ray_cast(eye, Vector(way)) for way in ((1, 0, 0), (-1, 0, 0), (0, 1, 0), (0, -1, 0))]
                if floor[1].z > .9 and above[0] and above[1].z < 0 and above[3] > EYES and all(side[0] and side[3] > .25 for side in sides):
                    yield eye


def rooms(paths):
    points, faces, names = load(paths)
    tree, found, example = BVHTree.FromPolygons(points, faces), Counter(), {}
    ways = list(around(4000))
    for eye in standing(tree, points):
        for way in ways:
            hit, normal, index, far = tree.ray_cast(eye, way)
            if hit and normal.dot(way) > .05 and far < FAR:
                place = (*names[index], *(round(part) for part in hit))
                found[place] += 1
                example[place] = [round(part, 1) for part in eye]
    for place, count in found.most_common(40):
        print('BACK', count, *place, 'from', *example[place])


def model(path):
    points, faces, names = load([path])
    if not faces:
        return
    tree, middle = BVHTree.FromPolygons(points, faces), sum(points, Vector()) / len(points)
    far, found, looks = max((point - middle).length for point in points) * 2.2, Counter(), 0
    for i, way in enumerate(around(400)):
        eye = middle + way * far
        for face in faces[i % 17::max(1, len(faces) // 25)]:
            aim = (sum((points[corner] for corner in face), Vector()) / len(face) - eye).normalized()
            hit, normal, index, _ = tree.ray_cast(eye, aim)
            looks += 1
            if hit and normal.dot(aim) > .05:
                found[names[index]] += 1
    if found.total() > looks * WORTH_A_LOOK:
        print('BACK', f'{found.total() / looks:.0%}', *found.most_common(1)[0][0])


words = [word.lower() for word in arguments()]
chosen = [path for path in sorted(glob.glob(os.path.join(CONTENT, '**', 'md*.glb'), recursive=True)) if not words or any(word in path.lower() for word in words)]
house = [path for path in chosen if os.path.basename(os.path.dirname(path)) == 'House']
if house:
    rooms(house)
for path in chosen:
    if path not in house:
        model(path)
