"""Draws a sheet of pictures of a creature's clips, lit by a flashlight, in art/build.

blender -b --factory-startup --python art/creatures/sheet.py -- Monster/mdMonster [clip ...] [view=front] [count=8] [size=300] [out=name]
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from mathutils import Vector

from kit import BUILD, CONTENT, arguments
from things import studio

VIEWS = {'front': ((.9, -3.9, 1.5), (0, -.15, 1.0), 50), 'side': ((4.3, -.4, 1.2), (0, -.15, 1.0), 50), 'back': ((-1.8, 3.6, 1.9), (0, 0, 1.05), 50),
         'face': ((.25, -1.75, 1.62), (0, -.4, 1.62), 50), 'close': ((.05, -1.25, 1.66), (0, -.5, 1.70), 60),
         'player': ((.15, -1.9, 1.62), (0, 0, 1.35), 28), 'rat': ((.45, -.75, .35), (0, 0, .05), 45), 'ratside': ((1.1, 0, .18), (0, 0, .06), 50)}


def main(model, *names, view='front', count=8, size=300, out='clips'):
    scene = studio.clear()
    studio.ambient(.004, .005, .008)
    objects = studio.open_model(os.path.join(CONTENT, 'World', model + '.glb'))
    studio.bpy.ops.mesh.primitive_plane_add(size=30)
    floor = studio.bpy.data.materials.new('floor')
    floor.use_nodes = True
    studio.dress(floor)
    studio.bpy.context.object.data.materials.append(floor)
    for loop in studio.bpy.context.object.data.uv_layers[0].data:
        loop.uv *= 15
    eye, at, lens = VIEWS[view]
    studio.aim_at(scene.camera, eye, at)
    scene.camera.data.lens = lens
    far = (Vector(at) - Vector(eye)).length
    studio.lamp('SPOT', Vector(eye) + Vector((.12, 0, -.14)), at, 30 * far ** 2, (1, .92, .76), .03)
    rows = []
    for name in names or studio.clips(objects):
        rows.append([])
        for index in range(int(count)):
            studio.play(objects, name, index / int(count))
            rows[-1].append(studio.shoot(int(size), int(size) * 7 // 5, 16))
    studio.sheet(rows, os.path.join(BUILD, out + '.png'))


if __name__ == '__main__':
    words = arguments()
    main(*(w for w in words if '=' not in w), **dict(w.split('=') for w in words if '=' in w))
