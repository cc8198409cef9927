"""Draws a sheet of pictures of things, at rest and at the end of each of their clips.

blender -b --factory-startup --python art/things/sheet.py -- out=doors [part of a name ...]"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from mathutils import Vector

from kit import BUILD, CONTENT, arguments
from things import studio
from things.make import chosen


RESTING = {'close', 'normal', 'off', 'blocked'}


def pictures(path, turned, size, most):
    scene = studio.clear()
    studio.ambient(.10, .11, .13)
    objects = studio.open_model(os.path.join(CONTENT, 'World', path + '.glb'))
    low, high = studio.bounds(objects)
    middle, wide = (low + high) / 2, (high - low).length
    eye = middle + Vector((.55 * turned, -1, .45)).normalized() * wide * 1.5
    scene.camera.data.lens = 50
    scene.camera.data.clip_start = wide / 100
    studio.aim_at(scene.camera, eye, middle)
    studio.lamp('AREA', middle + Vector((-1.2, -1.4, 1.7)) * wide, middle, 75 * wide ** 2, (1, .93, .82), wide)
    studio.lamp('AREA', middle + Vector((1.6, -.4, .6)) * wide, middle, 18 * wide ** 2, (.7, .82, 1), wide)
    studio.play(objects, '', 0)
    names = [name for name in studio.clips(objects) if name not in RESTING]
    studio.play(objects, (names or [''])[0], 0)
    row = [studio.shoot(size, size, 16)]
    for name in names[:most]:
        studio.play(objects, name, 1)
        row.append(studio.shoot(size, size, 16))
    return row


if __name__ == '__main__':
    words = arguments()
    options = dict(w.split('=') for w in words if '=' in w)
    found = chosen([w for w in words if '=' not in w])
    rows = [pictures(path, float(options.get('side', 1)), int(options.get('size', 280)), int(options.get('clips', 1))) for path in found]
    across = int(options.get('across', 3))                   # things side by side
    rows = [sum(rows[i:i + across], []) for i in range(0, len(rows), across)]
    studio.sheet(rows, os.path.join(BUILD, options.get('out', 'things') + '.png'))
    print('\n'.join(found))
