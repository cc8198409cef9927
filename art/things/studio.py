"""A small photo studio: shows the game's .glb files with their textures, as the game would."""
import glob
import os
import tempfile

import bpy
import numpy
from mathutils import Vector
from PIL import Image

from kit import CONTENT
from things.materials import GLOWING, PLAIN, linear

numpy.bool = bool                                            # Blender's importer uses a name that numpy has removed
GLOW = {'monsterEye': '#FFB05A', 'shade': '#FFB060', 'flame': '#FFA040', **GLOWING}
CLEAR = {'glass': (.25, (.35, .42, .44)), 'water': (.85, (.010, .020, .013))}


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.use_denoising = False                       # Debian's Blender has no denoiser
    scene.render.fps = 30
    scene.view_settings.view_transform = 'Standard'
    scene.world = bpy.data.worlds.new('world')
    scene.world.use_nodes = True
    scene.camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    scene.collection.objects.link(scene.camera)
    return scene


def ambient(red, green, blue):
    bpy.context.scene.world.node_tree.nodes['Background'].inputs[0].default_value = red, green, blue, 1


def open_model(path):
    """Opens a model and gives its materials the shared textures. Returns all its objects."""
    before = set(bpy.data.objects)
    bpy.ops.import_scene.gltf(filepath=path)
    for material in bpy.data.materials:
        dress(material)
    made = [ob for ob in bpy.data.objects if ob not in before]
    for ob in made:
        if ob.animation_data:
            ob.animation_data.action = None
    return made


def dress(material):
    name = material.name.split('.')[0]
    tree = material.node_tree
    shader = next((n for n in tree.nodes if n.type == 'BSDF_PRINCIPLED'), None) if tree else None
    if not shader or 'dressed' in material:
        return
    material['dressed'] = True
    if name in GLOW:
        shader.inputs['Emission'].default_value = *linear(GLOW[name]), 1
        shader.inputs['Emission Strength'].default_value = 3
    if name in CLEAR:
        alpha, colour = CLEAR[name]
        shader.inputs['Alpha'].default_value, shader.inputs['Base Color'].default_value, shader.inputs['Roughness'].default_value = alpha, (*colour, 1), .05
    if name == 'mirror':
        shader.inputs['Metallic'].default_value, shader.inputs['Roughness'].default_value = 1, .04
    found = glob.glob(os.path.join(CONTENT, '**', name + '_c.png'), recursive=True)
    if not found and name not in PLAIN:
        return

    def node(kind):
        return tree.nodes.new('ShaderNode' + kind)

    link = tree.links.new
    if found:
        colour, normal, bend = (node(kind) for kind in ('TexImage', 'TexImage', 'NormalMap'))
        colour.image, normal.image = (bpy.data.images.load(found[0][:-5] + end, check_existing=True) for end in ('c.png', 'n.png'))
        colour.image.alpha_mode, normal.image.colorspace_settings.name = 'CHANNEL_PACKED', 'Non-Color'
        link(colour.outputs[1], shader.inputs['Roughness'])
        link(normal.outputs[0], bend.inputs['Color'])
        link(bend.outputs[0], shader.inputs['Normal'])
    else:
        colour = node('RGB')
        colour.outputs[0].default_value, shader.inputs['Roughness'].default_value = (*linear(PLAIN[name][0]), 1), PLAIN[name][1]
    if not any(material.name in ob.data.materials and ob.data.color_attributes for ob in bpy.data.objects if ob.type == 'MESH'):
        link(colour.outputs[0], shader.inputs['Base Color'])
        return
    tint, scale, tinted = (node(kind) for kind in ('VertexColor', 'VectorMath', 'VectorMath'))
    scale.operation, scale.inputs['Scale'].default_value, tinted.operation = 'SCALE', 2, 'MULTIPLY'
    link(tint.outputs[0], scale.inputs[0])
    link(scale.outputs[0], tinted.inputs[0])
    link(colour.outputs[0], tinted.inputs[1])
    link(tinted.outputs[0], shader.inputs['Base Color'])


def aim_at(ob, eye, at):
    ob.location, ob.rotation_euler = eye, (Vector(at) - Vector(eye)).to_track_quat('-Z', 'Y').to_euler()


def lamp(kind, eye, at, energy, color=(1, 1, 1), size=.05, angle=1.0):
    made = bpy.data.objects.new('lamp', bpy.data.lights.new('lamp', kind))
    made.data.energy, made.data.color = energy, color
    if kind == 'AREA':
        made.data.size = size
    else:
        made.data.shadow_soft_size = size
    if kind == 'SPOT':
        made.data.spot_size, made.data.spot_blend = angle, .6
    bpy.context.scene.collection.objects.link(made)
    aim_at(made, eye, at)
    return made


def bounds(objects):
    """Lowest and highest corner of all meshes."""
    bpy.context.view_layer.update()
    corners = [ob.matrix_world @ Vector(c) for ob in objects if ob.type == 'MESH' for c in ob.bound_box]
    return (Vector(min(c[i] for c in corners) for i in range(3)), Vector(max(c[i] for c in corners) for i in range(3)))


def play(objects, clip, share):
    """Poses the objects as in a clip of the file. share: of the clip's length."""
    tracks = [track for ob in objects if ob.animation_data for track in ob.animation_data.nla_tracks]
    for track in tracks:
        track.mute = track.name != clip
    end = max([track.strips[0].frame_end for track in tracks if track.name == clip], default=0)
    bpy.context.scene.frame_set(round(end * share))


def clips(objects):
    return list(dict.fromkeys(track.name for ob in objects if ob.animation_data for track in ob.animation_data.nla_tracks))


def shoot(width, height, samples=20):
    scene = bpy.context.scene
    scene.render.resolution_x, scene.render.resolution_y, scene.cycles.samples = width, height, samples
    scene.render.filepath = os.path.join(tempfile.gettempdir(), f'studio{os.getpid()}.png')
    bpy.ops.render.render(write_still=True)
    with Image.open(scene.render.filepath) as picture:
        picture.load()
    os.remove(scene.render.filepath)
    return picture


def sheet(rows, path):
    """Lays out rows of equally large pictures."""
    width, height = rows[0][0].size
    whole = Image.new('RGB', (width * max(len(row) for row in rows), height * len(rows)))
    for y, row in enumerate(rows):
        for x, picture in enumerate(row):
            whole.paste(picture.convert('RGB'), (x * width, y * height))
    os.makedirs(os.path.dirname(path), exist_ok=True)
    whole.save(path)
