"""Icons of everything that the player can carry: 256 pixels, with a transparent background and the same light for all.

blender -b --factory-startup --python art/things/icons.py [-- part of a name ...]
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import numpy as np
from mathutils import Matrix, Vector
from PIL import Image, ImageFilter

from kit import CONTENT, arguments
from things import studio
from things.make import chosen

FOLDER = os.path.join(CONTENT, 'UI', 'Shop', 'Texture', 'ItemIcons')
SIZE = 256
CARRIED = 'Tool/', 'Weapon/', 'FlashLight/', 'Christmas/mdChristmasBall'
VIEWS = {   # degrees by which the model is turned about z, and by which the camera looks down on it; all others are seen from the left front
    'DarkBook': (-20, 62), 'Glove': (-10, 72), 'Belt': (0, 70), 'HandSaw': (0, 80), 'Pliers': (0, 75), 'Hammer': (0, 78), 'NailPuller': (0, 78),
    'Rubber': (0, 72), 'Fork': (0, 78), 'ExitKey': (0, 80), 'ExtraKey': (0, 80), 'LockerKey': (0, 80), 'CellKey': (0, 80), 'Handle': (0, 72), 'Pipe': (0, 74),
    'Fireiron': (0, 76), 'Screwdriver': (0, 70), 'Slingshot': (205, 8), 'StunGun': (62, 14), 'FlashLight': (58, 24), 'PlayerTrapTool': (25, 42),
    'ElectricTape': (25, 40), 'Valve': (-22, 12), 'Grip': (0, 82), 'ToolDoorLock': (-16, 10),
}

UPRIGHT = {'Rabbit'}

BOOSTS = {'StunGun': 'boostStunGun', 'PlayerTrapTool': 'boostTrap'}                  # tools that are also sold as boosts, whose icons have other names


def icon(path):
    name = os.path.basename(path)[2:]
    scene = studio.clear()
    studio.ambient(.20, .21, .24)
    objects = studio.open_model(os.path.join(CONTENT, 'World', path + '.glb'))
    names = studio.clips(objects)
    studio.play(objects, 'base' if 'base' in names else (names or [''])[0], 1 if 'base' in names else 0)
    turn, above = (np.radians(a) for a in VIEWS.get(name, (-28, 18)))
    eye = Vector((0, -np.cos(above), np.sin(above)))
    eye.rotate(Matrix.Rotation(-turn, 3, 'Z'))
    look = (-eye).to_track_quat('-Z', 'Y').to_matrix()
    graph = studio.bpy.context.evaluated_depsgraph_get()
    shown = [ob for ob in (each.evaluated_get(graph) for each in objects if each.type == 'MESH') if ob.matrix_world.median_scale > .01]
    points = np.array([ob.matrix_world @ v.co for ob in shown for v in ob.data.vertices])
    right, up, back = (np.array(look.col[i]) for i in range(3))
    flat = points @ np.column_stack([right, up])
    spread = np.ptp(flat, axis=0)
    if max(spread) > 1.9 * min(spread) and name not in UPRIGHT:                      # long things lie diagonally
        lean = np.radians(42 if spread[0] > spread[1] else -42)
        look = look @ Matrix.Rotation(-lean, 3, 'Z')
        right, up, back = (np.array(look.col[i]) for i in range(3))
        flat = points @ np.column_stack([right, up])
    low, high = flat.min(0), flat.max(0)
    size = max(high - low)
    middle = Vector(right * (low[0] + high[0]) / 2 + up * (low[1] + high[1]) / 2 + back * (points @ back).mean())
    scene.camera.data.type, scene.camera.data.ortho_scale = 'ORTHO', size * 1.14
    scene.camera.data.clip_start, scene.camera.data.clip_end = size / 100, size * 40
    scene.camera.location, scene.camera.rotation_euler = middle + Vector(back) * size * 6, look.to_euler()
    side, top, front = Vector(right), Vector(up), Vector(back)
    studio.lamp('AREA', middle + (-side * .9 + top * 1.3 + front * 1.5) * size, middle, 42 * size ** 2, (1, .90, .74), size * .9)
    studio.lamp('AREA', middle + (side * 1.6 + top * .2 - front * .7) * size, middle, 55 * size ** 2, (.55, .74, 1), size * .6)       # cold rim
    scene.render.film_transparent = True
    picture = studio.shoot(SIZE * 2, SIZE * 2, 40).convert('RGBA').resize((SIZE, SIZE), Image.LANCZOS)
    return shadowed(picture)


def shadowed(picture):
    """A thin light edge in a soft dark one, so that the thing stands out on any ground."""
    body = picture.getchannel('A')
    shade, rim = Image.new('RGBA', picture.size, (8, 6, 5, 0)), Image.new('RGBA', picture.size, (236, 222, 192, 0))
    shade.putalpha(body.filter(ImageFilter.GaussianBlur(9)).point(lambda a: min(225, int(a * 1.7))))
    rim.putalpha(body.filter(ImageFilter.MaxFilter(7)).filter(ImageFilter.GaussianBlur(1.2)).point(lambda a: int(a * .8)))
    return Image.alpha_composite(Image.alpha_composite(shade, rim), picture)


if __name__ == '__main__':
    os.makedirs(FOLDER, exist_ok=True)
    for path in chosen(arguments()):
        if path.startswith(CARRIED):
            name, picture = os.path.basename(path)[2:], icon(path)
            picture.save(os.path.join(FOLDER, f'tx{name}Icon.png'), optimize=True)
            if name in BOOSTS:
                picture.save(os.path.join(FOLDER, os.pardir, 'Bonuses', f'txIconBonus{BOOSTS[name]}.png'), optimize=True)
            print(path, flush=True)
