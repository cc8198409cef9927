"""Framework for the scripts of single things: they say what a thing is made of and how its parts move; everything else happens here.

    @model('Locker/mdToyChest')
    def toy_chest():
        with part('Lid', at=(0, 0, .5)) as lid:
            lid.box(-.4, -.4, 0, .4, 0, .03)
        there_and_back('open', 'close', .8, Lid=turn(-80))
        states(Close='close', Open='open')
"""
import json
import os
import struct
from contextlib import contextmanager

import bpy

from kit import CONTENT
from kit.export import export
from kit.shapes import TILES, Shape, empty
from things import animator, surfaces

TILES.update({name: {'metres': metres} for name, (_, metres, _) in surfaces.RECIPES.items()})
MODELS = {}                                                  # path below World without ending -> function
FRAMES = 30


def model(path, **fixed):
    """Registers a function as the maker of a model; several lines over one function make variants."""
    def register(function):
        MODELS[path] = (function, fixed)
        return function
    return register


@contextmanager
def part(name, parent=None, at=(0, 0, 0), turn=0, **extras):
    """A named node with a mesh of its own, below the node called parent."""
    shape = Shape(name, bpy.data.objects[parent] if parent else None, at, turn, **extras)
    yield shape
    shape.build()


def spot(name, parent=None, at=(0, 0, 0), turn=0):
    """A named place without a mesh, for instance for what lies in a drawer or for a tool that is put in."""
    return empty(name, bpy.data.objects[parent] if parent else None, at, turn)


def pose(move=(0, 0, 0), turn=(0, 0, 0), size=1):
    """A part's pose against its rest: moved in metres, turned in degrees about x, y, z. size: one factor, or one for each axis."""
    return move, turn, size


def turn(x=0, y=0, z=0):
    return pose(turn=(x, y, z))


def move(x=0, y=0, z=0):
    return pose(move=(x, y, z))


REST, GONE = pose(), pose(size=.0001)


def clip(name, seconds, **parts):
    """A clip that moves parts softly from key to key. parts: name of the part = keys (share of the time, pose)."""
    for part, keys in parts.items():
        ob = bpy.data.objects[part]
        place, angles = ob.location.copy(), ob.rotation_euler.copy()
        ob.rotation_mode = 'XYZ'
        action = bpy.data.actions.new(f'{name} {part}')
        ob.animation_data_create().action = action
        for share, (shift, angle, size) in keys:
            frame = share * seconds * FRAMES
            ob.location = [a + b for a, b in zip(place, shift)]
            ob.rotation_euler = [a + b * .017453293 for a, b in zip(angles, angle)]
            ob.scale = size if isinstance(size, tuple) else (size,) * 3
            for channel in ('location', 'rotation_euler', 'scale'):
                ob.keyframe_insert(channel, frame=frame)
        for curve in action.fcurves:
            for key in curve.keyframe_points:
                key.interpolation = 'BEZIER'
                key.handle_left_type = key.handle_right_type = 'AUTO_CLAMPED'
        ob.animation_data.action = None
        ob.location, ob.rotation_euler, ob.scale = place, angles, (1, 1, 1)
        actions.setdefault(ob, []).append((keys[0][1] == REST, name, action))


def lay_tracks():
    """Puts the clips into tracks. The exporter takes a node's own pose from the start of its last track, so a clip that begins at rest comes last."""
    for ob, found in actions.items():
        for _, name, action in sorted(found, key=lambda each: each[0]):
            track = ob.animation_data.nla_tracks.new()
            track.name = name
            track.strips.new(name, 0, action)


def there_and_back(there, back, seconds, bounce=.04, **parts):
    """Two clips, from rest to a pose and back. Parts swing a little past their goal. parts: name of the part = the pose."""
    def between(a, b, share):
        return tuple(tuple(x + (y - x) * share for x, y in zip(p, q)) if isinstance(p, tuple) else p + (q - p) * share for p, q in zip(a, b))
    clip(there, seconds, **{part: [(0, REST), (.78, between(REST, end, 1 + bounce)), (1, end)] for part, end in parts.items()})
    clip(back, seconds, **{part: [(0, end), (.82, REST), (.90, between(REST, end, bounce)), (1, REST)] for part, end in parts.items()})


switched = []                                                # states of the model being made
actions = {}                                                 # object -> (begins at rest, clip, action)


def state(flag, played, name=None, loop=False, blend=0, once=False, events=(), unheard=()):
    """A clip that runs while the switch is set, or once if the switch is a trigger. See animator.Switch."""
    switched.append(animator.Switch(flag, played, name or flag, loop, blend, once, tuple(events), unheard=tuple(unheard)))


def sounds(**clips):
    """Adds sounds to the clips. clips: clip = name of the sound, or (share of the clip, name). Call it after the states."""
    for switch in switched:
        if heard := clips.get(switch.clip):
            switch.events += (animator.sound(*(heard if isinstance(heard, tuple) else (0, heard))),)


def begins(**clips):
    """Like sounds(), for sounds of looped clips that only play in the first round."""
    for switch in switched:
        if heard := clips.get(switch.clip):
            switch.begins += (animator.sound(0, heard),)


def states(**clips):
    """States that are only a switch and its clip. clips: switch = clip."""
    for flag, played in clips.items():
        state(flag, played)


def keep_clips(file, names):
    """Removes the extra clips that the exporter adds for nodes that never move."""
    with open(file, 'rb') as source:
        data = source.read()
    end = 20 + struct.unpack('<I', data[12:16])[0]
    scene = json.loads(data[20:end])
    scene['animations'] = [found for found in scene.get('animations', ()) if found['name'] in names]
    if not scene['animations']:
        del scene['animations']
    text = json.dumps(scene, separators=(',', ':')).encode()
    text += b' ' * (-len(text) % 4)
    with open(file, 'wb') as target:
        target.write(data[:8] + struct.pack('<III', 20 + len(text) + len(data) - end, len(text), 0x4E4F534A) + text + data[end:])


def make(path):
    """Builds one model and writes it with its animator."""
    function, fixed = MODELS[path]
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = FRAMES
    switched.clear()
    actions.clear()
    function(**fixed)
    lay_tracks()
    file = os.path.join(CONTENT, 'World', path + '.glb')
    os.makedirs(os.path.dirname(file), exist_ok=True)
    roots = [ob for ob in bpy.data.objects if not ob.parent]
    export(file, roots, clips=bool(actions))
    keep_clips(file, {name for found in actions.values() for _, name, _ in found})
    if switched:
        animator.write_thing(os.path.join(os.path.dirname(file), 'ac' + os.path.basename(path)[2:] + '.animator.xml'), 'World/' + path, switched)
    return sum(len(p.vertices) - 2 for ob in bpy.data.objects if ob.type == 'MESH' for p in ob.data.polygons)
