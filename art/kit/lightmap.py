"""Light maps: packs the charts of static shapes into second texture coordinates and bakes each group of lights alone.

bake() writes
    <path>.png   R, G, B, A = strength of the first to fourth group, as (light / 4) ^ (1 / 2.2)
    <path>.json  name and mean colour of each group; a grid of probes: light from +x -x +y -y +z -z (game axes) for moving things
The game adds the groups up, each times its colour and a switch: lamps flicker and fail with their bounced light.
"""
import json
import math
import os
import time
from concurrent.futures import ThreadPoolExecutor

import bmesh
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import barycentric_transform
from PIL import Image
from scipy.spatial import cKDTree

from kit import shapes

RANGE = 4.0
THREADS = int(os.environ.get('ART_THREADS', 3))           # leaves processor cores for other work
PROBE = .006                                             # half the side of a probe's cube in metres: small enough to throw no shadow
PROBE_DETAIL = 14                                        # gives each side of that cube several texels: with fewer, some fall between the baked ones and stay black


def pack(objects, size):
    """Second texture coordinates "light" for every object. Returns texels a metre."""
    charts, loops = [], {}
    for thing in objects:
        of_face, flat, detail = shapes.charts[thing.name]
        of_face, flat = np.array(of_face), np.array(flat, np.float32) * detail
        corners = np.empty(len(thing.data.polygons), np.int32)
        thing.data.polygons.foreach_get('loop_total', corners)
        of_loop = np.repeat(of_face, corners)
        low = np.full((of_loop.max() + 1, 2), 1e9, np.float32)
        high = -low
        np.minimum.at(low, of_loop, flat)
        np.maximum.at(high, of_loop, flat)
        loops[thing.name] = of_loop, flat
        charts += [(thing.name, chart, low[chart], high[chart] - low[chart]) for chart in np.unique(of_loop)]

    def shelves(density):
        """Places the charts in rows, the tallest first. None when they don't fit."""
        items = []
        for chart in charts:
            wide, tall = (math.ceil(part * density) + 1 for part in chart[3])
            items.append((min(wide, tall), max(wide, tall), wide < tall, chart))
        items.sort(key=lambda item: (-item[0], -item[1]))
        rows, top, placed = [], 1, {}
        for tall, wide, turned, chart in items:
            row = next((row for row in rows if row[0] + wide + 1 <= size and tall <= row[2]), None)
            if not row:
                if top + tall + 1 > size or wide + 2 > size:
                    return None
                row = [1, top, tall]
                rows.insert(0, row)
                del rows[60:]
                top += tall + 1
            placed[chart[0], chart[1]] = (row[0], row[1], wide, tall, turned, chart)
            row[0] += wide + 1
        return placed

    low, high = .5, 300.0
    for _ in range(12):
        middle = (low + high) / 2
        low, high = (middle, high) if shelves(middle) else (low, middle)
    placed = shelves(low)
    for thing in objects:
        of_loop, flat = loops[thing.name]
        result = np.empty_like(flat)
        for chart in np.unique(of_loop):
            x, y, wide, tall, turned, (_, _, corner, extent) = placed[thing.name, chart]
            mine = of_loop == chart
            inside = (flat[mine] - corner) / np.maximum(extent, 1e-6)
            if turned:
                inside = inside[:, ::-1]
            # A chart's edges lie on the centres of texels, so that no light bleeds in from its neighbours, and a hair outside, or thin charts would cover no texel.
            result[mine] = (np.array([x, y]) + .5 + inside * [wide - 1, tall - 1] + (inside - .5) * .04) / size
        layer = thing.data.uv_layers.get('light') or thing.data.uv_layers.new(name='light')
        layer.data.foreach_set('uv', result.ravel())
    return low


def borrow(sheet, ground):
    """Gives a thin sheet the light coordinates of the surface right behind it, so that no edge shows."""
    places, light = [ground.matrix_world @ vertex.co for vertex in ground.data.vertices], ground.data.uv_layers['light'].data
    tree, layer = BVHTree.FromPolygons(places, [face.vertices for face in ground.data.polygons]), sheet.data.uv_layers.new(name='light')
    for loop in sheet.data.loops:
        spot = sheet.matrix_world @ sheet.data.vertices[loop.vertex_index].co
        behind = ground.data.polygons[tree.find_nearest(spot)[2]]
        corners = list(behind.loop_indices)[:3]
        flat = barycentric_transform(spot, *(places[ground.data.loops[i].vertex_index] for i in corners), *(light[i].uv.to_3d() for i in corners))
        layer.data[loop.index].uv = flat.to_2d()


def join(objects):
    """One copy of all objects, used only for baking; the order of faces is kept."""
    whole, materials = bmesh.new(), []
    for thing in objects:
        mesh = thing.data.copy()
        mesh.transform(thing.matrix_world)
        for material in mesh.materials:
            if material not in materials:
                materials.append(material)
        numbers = np.empty(len(mesh.polygons), np.int32)
        mesh.polygons.foreach_get('material_index', numbers)
        mesh.polygons.foreach_set('material_index', np.array([materials.index(m) for m in mesh.materials], np.int32)[numbers])
        whole.from_mesh(mesh)
        bpy.data.meshes.remove(mesh)
    mesh = bpy.data.meshes.new('lightmap')
    whole.to_mesh(mesh)
    whole.free()
    for material in materials:
        mesh.materials.append(material)
    joined = bpy.data.objects.new('lightmap', mesh)
    bpy.context.collection.objects.link(joined)
    mesh.uv_layers.active = mesh.uv_layers['light']
    bpy.ops.object.select_all(action='DESELECT')
    joined.select_set(True)
    bpy.context.view_layer.objects.active = joined
    return joined


def smooth(light, target, steps, reach, softness):
    """Takes the noise out of the light. Neighbouring texels count only when they are near in the world, face the same way and are about as bright."""
    position, normal, mask = target.position, target.normal, target.mask
    kernel = {-2: 1 / 16, -1: 1 / 4, 0: 3 / 8, 1: 1 / 4, 2: 1 / 16}
    for step in steps:
        total, weights = np.zeros_like(light), np.zeros_like(mask)
        brightness = np.log2(light.sum(-1) + .01)
        for dy in kernel:
            for dx in kernel:
                def moved(values): return np.roll(values, (dy * step, dx * step), (0, 1))
                distance = ((position - moved(position)) ** 2).sum(-1)
                weight = kernel[dy] * kernel[dx] * moved(mask) * np.exp(-distance / reach ** 2) * ((normal * moved(normal)).sum(-1) > .9)
                weight = weight * np.exp(-((brightness - moved(brightness)) / softness) ** 2)
                total += moved(light) * weight[..., None]
                weights += weight
        light = np.where(weights[..., None] > 1e-6, total / np.maximum(weights, 1e-6)[..., None], light)
    return light


def grow(light, mask, times):
    """Spreads the charts over the empty texels around them."""
    for _ in range(times):
        total, count = np.zeros_like(light), np.zeros_like(mask)
        for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0), (1, 1), (-1, -1), (1, -1), (-1, 1)):
            near = np.roll(mask, (dy, dx), (0, 1))
            total += np.roll(light, (dy, dx), (0, 1)) * near[..., None]
            count += near
        new = (mask == 0) & (count > 0)
        light[new] = total[new] / count[new][:, None]
        mask = np.where(new, 1, mask).astype(np.float32)
    return light


def probe_grid(low, high):
    """Points about a metre apart, two layers high, inside a box (Blender axes)."""
    spans = [max(2, round((b - a - .6) / 1.1) + 1) for a, b in zip(low[:2], high[:2])]
    axes = [np.linspace(a + .3, b - .3, count) for a, b, count in zip(low, high, spans)] + [np.array([low[2] + .45, low[2] + 1.55])]
    return axes, [(x, y, z) for z in axes[2] for y in axes[1] for x in axes[0]]


def buried(point):
    """Whether a point lies inside something solid: then most rays leave through the back of a face."""
    graph, backs = bpy.context.evaluated_depsgraph_get(), 0
    for way in ((1, 0, 0), (-1, 0, 0), (0, 1, 0), (0, -1, 0), (0, 0, 1), (0, 0, -1)):
        hit, _, normal, *_ = bpy.context.scene.ray_cast(graph, point, way)
        backs += hit and normal.dot(Vector(way)) > 0
    return backs >= 3


def bake(objects, path, groups, size=1024, direct=6, indirect=48, room=None):
    """groups: up to four {name: [lights]}. room: (low corner, high corner) to fill with probes. Everything else in the scene casts shadows.

    Direct light of lamps is baked in full size. Light from walls and windows is soft, so half the size is enough for it.
    """
    scene = bpy.context.scene
    scene.render.engine, scene.render.threads_mode, scene.render.threads = 'CYCLES', 'FIXED', THREADS
    scene.cycles.use_denoising = scene.cycles.use_adaptive_sampling = False
    scene.cycles.sample_clamp_indirect, scene.cycles.max_bounces, scene.cycles.diffuse_bounces = 1, 3, 3
    start, objects = time.time(), list(objects)
    if room:
        axes, points = probe_grid(*room)
        hidden = [buried(point) for point in points]
        probes = shapes.Shape('probes', detail=PROBE_DETAIL)
        for x, y, z in points:
            probes.box(x - PROBE, y - PROBE, z - PROBE, x + PROBE, y + PROBE, z + PROBE, 'plaster', 0)
        objects.append(probes.build())
        bpy.context.view_layer.update()
    density = pack(objects, size)
    joined = join(objects)
    for thing in objects:
        thing.hide_render = True                             # the joined copy stands in for them
    full, half = Target(joined, size), Target(joined, size // 2)

    raw, lights = [], [thing for thing in scene.objects if thing.type == 'LIGHT']

    def switch(on):
        for light in lights:
            light.hide_render = light not in on
    for members in groups.values():
        wide = [light for light in members if light.data.type == 'AREA']
        small = [light for light in members if light not in wide]
        near, far, bounced = (np.zeros((side, side, 3), np.float32) for side in (size, size // 2, size // 2))
        if small:
            switch(small)
            near += full.shoot('DIFFUSE', direct, pass_filter={'DIRECT'})
            bounced += half.bounced(indirect)
        if wide:
            switch(wide)
            far += half.shoot('DIFFUSE', indirect, pass_filter={'DIRECT', 'INDIRECT'})
        raw.append((near, far, bounced))
    geometry(joined, full, half)

    def finish(parts):
        near = smooth(parts[0], full, (1, 2), .05, .8)
        far = smooth(parts[1], half, (1, 2, 4), .5, 2.5)
        far += smooth(parts[2], half, (1, 2, 4, 8), 1, math.inf)     # light from walls has no edges to keep
        return grow(near + enlarge(far, half, full), full.mask.copy(), 2)
    with ThreadPoolExecutor(THREADS) as pool:
        parts = list(pool.map(finish, raw))

    weigh, info, layers = np.array([.3, .6, .1]), [], []
    for name, light in zip(groups, parts):
        color = np.minimum(light, 1)[full.mask > 0].mean(0)
        color = color / max(color @ weigh, 1e-9)
        info.append({'name': name, 'color': [round(float(part), 4) for part in color]})
        layers.append(light @ weigh)
    while len(layers) < 4:
        layers.append(np.zeros_like(full.mask))
    layers = np.stack(layers, -1)
    facts = {'range': RANGE, 'groups': info}
    if room:
        facts['probes'] = read_probes(objects[-1], axes, hidden, layers, size)
        bpy.data.objects.remove(objects.pop())
    noise = np.random.default_rng(1).random(layers.shape) * (layers > 0)     # without noise, dark gradients would show bands
    Image.fromarray(np.clip(code(layers) + noise, 0, 255).astype(np.uint8)[::-1]).save(path + '.png', optimize=True)
    with open(path + '.json', 'w') as file:
        json.dump(facts, file, separators=(',', ':'))
    for thing in objects + lights:
        thing.hide_render = False
    bpy.data.objects.remove(joined)
    print(f'LIGHT {path.split("/")[-1]}: {len(groups)} groups, {density:.0f} texels/m, {time.time() - start:.0f} s', flush=True)


class Target:
    """A picture to bake into, with the place and the normal of each texel."""
    def __init__(self, joined, size):
        self.joined, self.size = joined, size
        self.image = bpy.data.images.new('light', size, size, float_buffer=True)
        self.image.colorspace_settings.name = 'Non-Color'
        self.mask = self.position = self.normal = None

    def shoot(self, kind, samples, **options):
        for material in {slot.material for slot in self.joined.material_slots}:
            nodes = material.node_tree.nodes
            node = nodes.get('bake') or nodes.new('ShaderNodeTexImage')
            node.name, node.image, nodes.active = 'bake', self.image, node
        bpy.context.scene.cycles.samples = samples
        bpy.ops.object.bake(type=kind, margin=0, use_clear=True, **options)
        pixels = np.empty(self.size * self.size * 4, np.float32)
        self.image.pixels.foreach_get(pixels)
        return np.nan_to_num(pixels.reshape(self.size, self.size, 4)[..., :3])       # a few texels are baked as NaN

    def bounced(self, samples):
        """Light that walls throw back: all light without the direct one. Asked for indirect light alone, this version of Blender bakes black."""
        whole = self.shoot('DIFFUSE', samples, pass_filter={'DIRECT', 'INDIRECT'})
        return np.maximum(whole - self.shoot('DIFFUSE', samples, pass_filter={'DIRECT'}), 0)


def enlarge(light, half, full):
    """Doubles the size of a light picture. Each texel mixes those of the small picture that lie near it in the world and face the same way."""
    light = grow(light.copy(), half.mask.copy(), 2)
    rows, columns = (np.arange(full.size) // 2, np.arange(full.size) // 2)
    total, weights = np.zeros_like(full.position), np.zeros_like(full.mask)
    for dy in (-1, 0, 1):
        for dx in (-1, 0, 1):
            at = np.ix_(np.clip(rows + dy, 0, half.size - 1), np.clip(columns + dx, 0, half.size - 1))
            distance = ((full.position - half.position[at]) ** 2).sum(-1)
            weight = half.mask[at] * np.exp(-distance / .08 ** 2) * ((full.normal * half.normal[at]).sum(-1) > .8)
            total += light[at] * weight[..., None]
            weights += weight
    result, lost = total / np.maximum(weights, 1e-4)[..., None], (full.mask > 0) & (weights <= 1e-4)
    if lost.any():                                           # thin charts have no texel in the small picture: take the light of the nearest place in the room
        def spots(target, which): return np.concatenate((target.position[which], target.normal[which] * .2), 1)
        covered = half.mask > 0
        result[lost] = light[covered][cKDTree(spots(half, covered)).query(spots(full, lost))[1]]
    return result


def code(light):
    return np.clip(light / RANGE, 0, 1) ** (1 / 2.2) * 255


def geometry(joined, *targets):
    """Sets the world position and normal of each texel in the targets, and the mask of texels that a chart covers."""
    material = bpy.data.materials.new('geometry')
    material.use_nodes = True
    tree = material.node_tree
    tree.nodes.clear()
    emission, output, source = (tree.nodes.new(kind) for kind in ('ShaderNodeEmission', 'ShaderNodeOutputMaterial', 'ShaderNodeNewGeometry'))
    tree.links.new(emission.outputs[0], output.inputs[0])
    for i in range(len(joined.data.materials)):
        joined.data.materials[i] = material
    for wanted in ('Position', 'True Normal'):
        tree.links.new(source.outputs[wanted], emission.inputs[0])
        for target in targets:
            values = target.shoot('EMIT', 1)
            if wanted == 'Position':
                target.position = values
            else:
                length = np.linalg.norm(values, axis=-1, keepdims=True)
                target.normal, target.mask = values / np.maximum(length, 1e-6), (length[..., 0] > .5).astype(np.float32)


def read_probes(thing, axes, hidden, layers, size):
    """Six values a group and point, coded like the picture; buried points take those of their neighbours."""
    places = np.empty(len(thing.data.loops) * 2, np.float32)
    thing.data.uv_layers['light'].data.foreach_get('uv', places)
    x, y = (places.reshape(-1, 4, 2).mean(1).T * size - .5).round().astype(int)
    light = layers[y, x].reshape(len(hidden), 6, 4)          # sides as the box has them: -x +x -y +y -z +z
    light = light[:, [0, 1, 5, 4, 2, 3]]                     # +x -x +y -y +z -z of the game, which looks from the other side
    places = np.array([(a, b, c) for c in axes[2] for b in axes[1] for a in axes[0]])
    clear = ~np.array(hidden)
    if clear.any():
        for i in np.flatnonzero(hidden):
            light[i] = light[clear][((places[clear] - places[i]) ** 2).sum(1).argmin()]
    count = [len(axis) for axis in axes]
    light = light.reshape(count[2], count[1], count[0], 6, 4)[:, ::-1, ::-1]
    step = [float(axis[1] - axis[0]) for axis in axes]
    return {'low': [round(float(part), 3) for part in (-axes[0][-1], axes[2][0], -axes[1][-1])],
            'step': [round(step[i], 3) for i in (0, 2, 1)], 'count': [count[i] for i in (0, 2, 1)],
            'light': [int(value + .5) for value in code(light).ravel()]}      # x runs fastest, then z, then y
