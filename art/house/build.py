"""Builds the house. blender -b --python art/house/build.py -- [room ...] [--draft | --unlit | --places] [--look]

Every room becomes World/House/md<Room>.glb with its light map tx<Room>Light.png and the map's notes beside it (.json).
--draft bakes small and fast, --unlit not at all, --places writes only the template; --look takes pictures with Cycles into art/build.
"""
import importlib
import math
import os
import sys
import time

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import bpy
from mathutils import Vector

from house import plan, solids, template
from house.space import NIGHT, Space
from kit import BUILD, CONTENT, arguments, hidden, lightmap, sky
from kit.export import export
from kit.shapes import Shape

FOLDER = os.path.join(CONTENT, 'World', 'House')


def build():
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.object.delete()
    spaces = {}
    for name in plan.ROOMS:
        space = spaces[name] = Space(name)
        space.build_shell()
        importlib.import_module(f'house.rooms.{name.lower()}').furnish(space)
        space.finish()
    blockers()
    moon()
    for thing in bpy.data.objects:
        if thing.get('outside') or thing.get('shade') or any(thing in space.sheets for space in spaces.values()):
            thing.hide_render = True
    bpy.context.view_layer.update()
    return spaces


def blockers():
    """Simple shapes that keep light from passing closed doors while it is baked; the doors themselves are things of the game and not in the scene."""
    doors = Shape('Blockers')
    for floor in {room.floor for room in plan.ROOMS.values()}:
        for way, (x0, y0, x1, y1) in solids.ways(floor):
            if way.door:
                x, y = (x0 + x1) / 2, (y0 + y1) / 2
                # Flat shapes: beside thicker ones, the lining of the opening would get black edges.
                a, b = ((x, y0), (x, y1)) if way.across == 'x' else ((x0, y), (x1, y))
                doors.quad((*a, floor), (*b, floor), (*b, floor + way.top), (*a, floor + way.top), 'wood')
    doors.box(plan.EXIT[0], 1.82, 0, plan.EXIT[1], 1.88, 2.2, 'wood', 0)
    doors.build()


def moon():
    light = bpy.data.lights.new('Moon', 'SUN')
    light.energy, light.color, light.angle = 9, (.50, .68, 1), math.radians(.8)
    made = bpy.data.objects.new('Moon', light)
    bpy.context.collection.objects.link(made)
    made.rotation_euler = Vector(sky.MOONLIGHT).to_track_quat('-Z', 'Y').to_euler()
    world = bpy.context.scene.world or bpy.data.worlds.new('Night')
    bpy.context.scene.world = world
    world.use_nodes = True
    world.node_tree.nodes['Background'].inputs[1].default_value = 0


def bake(space, spaces, draft):
    """Bakes a room's light. Each lamp that reaches the room is a group of its own; all light from windows is one more group."""
    near = {space.name, *(other for other in spaces if looks_into(space.name, other))}
    night = [light for name in near for light in spaces[name].night]
    if space.night:                                          # only into rooms with windows: from the next room, only slivers of moonlight would arrive
        night.append(bpy.data.objects['Moon'])
    lamps = [light for name in near for light in spaces[name].lamps.values()]
    x0, y0 = (min(rect[i] for rect in space.room.areas) for i in (0, 1))
    x1, y1 = (max(rect[i] for rect in space.room.areas) for i in (2, 3))
    floor = space.room.floor
    low, high = (x0, y0, floor), (x1, y1, floor + space.room.height)

    def reaches(light):                                      # how much a lamp lights this room; distance in height counts most, because floors are in between
        x, y, z = (max(a - place, 0, place - b) for place, a, b in zip(light.matrix_world.translation, low, high))
        return light.data.energy / (1 + x * x / 9 + y * y / 9 + z * z)
    lamps.sort(key=lambda light: (light.name not in space.lamps, -reaches(light)))
    groups = {light.name: [light for light in (light, bpy.data.objects.get(light.name + 'Spill')) if light] for light in lamps[:3 if night else 4]}
    if night:
        groups[NIGHT] = night
    for other in spaces.values():                            # furniture of distant rooms throws no shadow here
        for mesh in other.meshes[-1:]:
            mesh.hide_render = other.name not in near
    area = sum((x1 - x0) * (y1 - y0) for x0, y0, x1, y1 in space.room.areas)
    size = 512 if draft or area < 13 else 1024
    lightmap.bake(space.meshes, os.path.join(FOLDER, f'tx{space.name}Light'), groups, size, *((4, 24) if draft else (18, 20)),
                  room=(low, high))


def looks_into(first, second):
    """Whether light gets from one room into the other without opening a door."""
    return {first, second} in STAIRWELLS or any({first, second} == set(way.rooms) and not way.door and not way.crouch for way in plan.WAYS)


STAIRWELLS = ({'Hall', 'Gallery'}, {'Gallery', 'Loft'}, {'Corridor', 'BackStairs'}, {'BackStairs', 'CellarStairs'}, {'Cistern', 'Sewer'})


def look(space, width=720, samples=24):
    """Two plainly lit pictures of a room from opposite corners, to judge its shapes."""
    scene = bpy.context.scene
    scene.render.engine, scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = 'CYCLES', samples, False, 2
    scene.render.resolution_x, scene.render.resolution_y = width, width * 9 // 16
    scene.render.threads_mode, scene.render.threads, scene.view_settings.exposure = 'FIXED', lightmap.THREADS, 1.4
    for thing in bpy.data.objects:
        thing.hide_render = thing.type == 'LIGHT'
    x0, y0, x1, y1 = space.room.area
    bulb = bpy.data.lights.new('Bulb', 'POINT')
    bulb.energy, bulb.shadow_soft_size = 26 * (x1 - x0 + y1 - y0), .3
    lamp, camera = bpy.data.objects.new('Bulb', bulb), bpy.data.objects.new('Look', bpy.data.cameras.new('Look'))
    for thing in (lamp, camera):
        scene.collection.objects.link(thing)
    lamp.location = (x0 + x1) / 2, (y0 + y1) / 2, space.room.floor + 2.1
    camera.data.lens, scene.camera = 17, camera
    for i, (a, b) in enumerate((((x0 + .3, y0 + .3), (x1 - .9, y1 - 1)), ((x1 - .3, y1 - .3), (x0 + .9, y0 + 1)))):
        eye, aim = Vector((*a, space.room.floor + 1.7)), Vector((*b, space.room.floor + .9))
        camera.location, camera.rotation_euler = eye, (aim - eye).to_track_quat('-Z', 'Y').to_euler()
        scene.render.filepath = os.path.join(BUILD, f'room-{space.name}-{i}.png')
        bpy.ops.render.render(write_still=True)
    for thing in (lamp, camera):
        bpy.data.objects.remove(thing)


def main():
    words = arguments()
    options, names = {word for word in words if word.startswith('--')}, [word for word in words if not word.startswith('--')]
    start, spaces = time.time(), build()
    os.makedirs(FOLDER, exist_ok=True)
    counts = {name: sum(len(face.vertices) - 2 for mesh in space.meshes for face in mesh.data.polygons) for name, space in spaces.items()}
    print(f'BUILT {sum(counts.values())} triangles in {time.time() - start:.0f} s: {counts}', flush=True)
    for name in () if '--places' in options else names or spaces:
        space = spaces[name]
        if '--look' in options:
            look(space)
            continue
        if '--unlit' not in options:
            bake(space, spaces, '--draft' in options)
            for sheet in space.sheets:
                lightmap.borrow(sheet, space.meshes[0])
        hidden.drop(space.meshes)
        export(os.path.join(FOLDER, f'md{name}.glb'), [space.node])
    if '--look' not in options:
        template.write(spaces, FOLDER)


if __name__ == '__main__':
    main()
