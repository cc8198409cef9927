"""Bakes a surface to a seamless tile: <name>_c.png (colour, roughness in the alpha channel) and <name>_n.png (normals, green up)."""
import os

import bpy
import numpy as np
from PIL import Image


def bake(graph, folder, size=1024, relief=4.0, samples=4):
    """Returns the mean colour in linear light. relief is the height of the bumps."""
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.samples = samples
    scene.cycles.use_adaptive_sampling = False
    scene.cycles.use_denoising = False                   # this build has no denoiser: left on, every bake is black
    scene.render.bake.margin = 0
    bpy.ops.mesh.primitive_plane_add(size=1)
    plane = bpy.context.object
    plane.data.materials.append(graph.material)
    emission, output, target = (graph.node(kind) for kind in ('ShaderNodeEmission', 'ShaderNodeOutputMaterial', 'ShaderNodeTexImage'))
    graph.tree.links.new(emission.outputs[0], output.inputs[0])
    image = bpy.data.images.new(graph.material.name, size, size, float_buffer=True)
    image.colorspace_settings.name = 'Non-Color'
    target.image = image
    graph.tree.nodes.active = target

    def shoot(socket):
        graph.tree.links.new(socket, emission.inputs[0])
        bpy.ops.object.bake(type='EMIT')
        pixels = np.empty(size * size * 4, np.float32)
        image.pixels.foreach_get(pixels)
        return pixels.reshape(size, size, 4)[::-1, :, :3].copy()      # Blender's first row is the lowest

    color = shoot(graph.color.socket)
    both = graph.node('ShaderNodeCombineXYZ')
    graph.link(graph.height, both.inputs[0])
    graph.link(graph.rough, both.inputs[1])
    height, rough, _ = np.moveaxis(shoot(both.outputs[0]), -1, 0)

    scale = relief * size / 1024
    slope_x = (np.roll(height, -1, 1) - np.roll(height, 1, 1)) * scale
    slope_y = (np.roll(height, 1, 0) - np.roll(height, -1, 0)) * scale
    normal = np.stack([-slope_x, -slope_y, np.ones_like(height)], -1)
    normal /= np.linalg.norm(normal, axis=-1, keepdims=True)

    os.makedirs(folder, exist_ok=True)
    path = os.path.join(folder, graph.material.name)
    save(np.dstack([srgb(color), rough]), path + '_c.png')
    save(normal * .5 + .5, path + '_n.png')
    bpy.data.objects.remove(plane)
    bpy.data.images.remove(image)
    return [round(float(channel), 4) for channel in color.mean((0, 1))]


def srgb(linear):
    linear = np.clip(linear, 0, 1)
    return np.where(linear <= .0031308, linear * 12.92, 1.055 * np.maximum(linear, 1e-6) ** (1 / 2.4) - .055)


def save(values, path):
    Image.fromarray((np.clip(values, 0, 1) * 255 + .5).astype(np.uint8)).save(path, optimize=True)
