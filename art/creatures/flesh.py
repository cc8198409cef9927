"""From clay to a creature's skin: a light mesh that follows the bones, with colour, roughness and relief baked from the fine one."""
import math

import bpy
import numpy as np

from creatures.clay import noise, normals
from kit.tiles import save, srgb


def grow(puppet, material, clay, colours, triangles, size, path, worth=None, stiff=(), scale=1):
    """Makes the skin. colours(points, ridge): colour and roughness. stiff: how names of bones begin that don't move the skin. scale: 1 for the size of a man."""
    v, f, ridge = clay.mesh()
    low = mesh_object('Skin', v, f, surface(material))
    v = v + normals(v, f) * (noise(v * scale, (.020, .020, .075), 5, 3) * .0022 / scale)[:, None]
    fine = mesh_object('fine', v, f)
    attribute = fine.data.color_attributes.new('skin', 'FLOAT_COLOR', 'POINT')
    attribute.data.foreach_set('color', colours(v, ridge).astype(np.float32).ravel())
    fewer(low, triangles, worth)
    for bone in puppet.object.data.bones:
        bone.use_deform = not bone.name.startswith(tuple(stiff))
    only(low, puppet.object)
    bpy.ops.object.parent_set(type='ARMATURE_AUTO')
    for bone in puppet.object.data.bones:
        bone.use_deform = True
    only(low)
    bpy.ops.object.mode_set(mode='EDIT')
    bpy.ops.mesh.select_all(action='SELECT')
    bpy.ops.uv.smart_project(angle_limit=math.radians(66), island_margin=.003)
    bpy.ops.object.mode_set(mode='OBJECT')
    low.data.uv_layers[0].name = 'tile'
    bake_skin(fine, low, size, path, scale)
    bpy.data.objects.remove(fine)
    return low


def mesh_object(name, v, f, material=None):
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata([tuple(p) for p in v] if isinstance(v, list) else v.tolist(), [], f if isinstance(f, list) else f.tolist())
    mesh.polygons.foreach_set('use_smooth', [True] * len(mesh.polygons))
    ob = bpy.data.objects.new(name, mesh)
    bpy.context.collection.objects.link(ob)
    if material:
        mesh.materials.append(material)
    return ob


def only(*objects):
    bpy.ops.object.select_all(action='DESELECT')
    for ob in objects:
        ob.select_set(True)
    bpy.context.view_layer.objects.active = objects[-1]


def fewer(ob, triangles, worth=None):
    """Reduces a mesh to a number of triangles. worth(point): 1 where detail is kept, 0 where it is given up first."""
    only(ob)
    modifier = ob.modifiers.new('fewer', 'DECIMATE')
    if worth:
        group = ob.vertex_groups.new(name='worth')
        for vertex in ob.data.vertices:
            group.add([vertex.index], 1 - .92 * worth(vertex.co), 'REPLACE')
        modifier.vertex_group, modifier.vertex_group_factor = 'worth', .03
    modifier.ratio = triangles / len(ob.data.polygons)
    bpy.ops.object.modifier_apply(modifier='fewer')
    ob.vertex_groups.clear()


def surface(name):
    if name in bpy.data.materials:
        return bpy.data.materials[name]
    mat = bpy.data.materials.new(name)
    mat.use_nodes = True
    return mat


def place_texture(ob, place):
    """Sets texture coordinates. place(point, polygon): those of a corner."""
    layer = ob.data.uv_layers.new(name='tile')
    for polygon in ob.data.polygons:
        for loop in polygon.loop_indices:
            layer.data[loop].uv = place(ob.data.vertices[ob.data.loops[loop].vertex_index].co, polygon)


def weigh(ob, weights):
    """weights: for each vertex {bone: share}."""
    for index, shares in enumerate(weights):
        for bone, share in shares.items():
            if share > .001:
                group = ob.vertex_groups.get(bone) or ob.vertex_groups.new(name=bone)
                group.add([index], share, 'REPLACE')


def skin_material(channel, scale):
    """A material for baking, which emits the skin's colour or roughness with marks that are too fine for the mesh. Its bumps go into the normal map."""
    mat = bpy.data.materials.new('fine skin')
    mat.use_nodes = True
    tree = mat.node_tree
    tree.nodes.clear()

    def node(kind, inputs=(), **settings):
        n = tree.nodes.new('ShaderNode' + kind)
        for key, value in settings.items():
            setattr(n, key, value)
        for key, value in dict(inputs).items():
            if isinstance(value, bpy.types.NodeSocket):
                tree.links.new(value, n.inputs[key])
            else:
                n.inputs[key].default_value = value
        return n

    place = node('TexCoord').outputs['Object']
    stretched = node('VectorMath', {0: place, 1: (1, 1, .16)}, operation='MULTIPLY').outputs[0]
    fibre = node('TexNoise', {'Vector': stretched, 'Scale': 150 * scale, 'Detail': 4}).outputs['Fac']
    bend = node('TexNoise', {'Vector': place, 'Scale': 40 * scale, 'Detail': 3}).outputs['Color']
    warped = node('VectorMath', {0: bend, 1: (.06 / scale,) * 3, 2: stretched}, operation='MULTIPLY_ADD').outputs[0]
    cells = node('TexVoronoi', {'Vector': warped, 'Scale': 62 * scale}, feature='DISTANCE_TO_EDGE').outputs[0]
    wrinkle = node('MapRange', {'Value': cells, 'From Max': .10}).outputs[0]
    veins = node('TexVoronoi', {'Vector': warped, 'Scale': 17 * scale}, feature='DISTANCE_TO_EDGE').outputs[0]
    vein = node('MapRange', {'Value': veins, 'From Max': .05}).outputs[0]
    if channel == 'normal':
        height = node('Math', {0: wrinkle, 1: .45, 2: fibre}, operation='MULTIPLY_ADD').outputs[0]
        height = node('Math', {0: vein, 1: -.6, 2: height}, operation='MULTIPLY_ADD').outputs[0]
        dry = node('MapRange', {'Value': node('VertexColor', layer_name='skin').outputs['Alpha'], 'From Min': .14, 'From Max': .5, 'To Min': .12}).outputs[0]
        bump = node('Bump', {'Height': height, 'Distance': .0020 / scale, 'Strength': dry}).outputs[0]
        shader = node('BsdfDiffuse', {'Normal': bump})
    else:
        painted = node('VertexColor', layer_name='skin')
        dark = node('MapRange', {'Value': wrinkle, 'To Min': .62, 'To Max': 1.05}).outputs[0]
        grain = node('MapRange', {'Value': fibre, 'From Min': .3, 'From Max': .7, 'To Min': .74, 'To Max': 1.22}).outputs[0]
        if channel == 'rough':
            value = node('Math', {0: grain, 1: painted.outputs['Alpha']}, operation='MULTIPLY').outputs[0]
        else:
            value = painted.outputs['Color']
            hollow = node('AmbientOcclusion', {'Distance': .07 / scale}, samples=8).outputs['AO']
            blue = node('MixRGB', {'Fac': vein, 'Color1': (.45, .42, .62, 1), 'Color2': (1, 1, 1, 1)}).outputs[0]
            for factor in (dark, grain, hollow, blue):
                value = node('MixRGB', {'Fac': 1, 'Color1': value, 'Color2': factor}, blend_type='MULTIPLY').outputs[0]
        shader = node('Emission', {'Color': value})
    node('OutputMaterial', {'Surface': shader.outputs[0]})
    return mat


def bake_skin(fine, low, size, path, scale):
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.use_denoising = False                           # Debian's Blender has no denoiser: bakes come back black
    scene.cycles.samples = 8
    image = bpy.data.images.new('bake', size, size, float_buffer=True)
    image.colorspace_settings.name = 'Non-Color'
    nodes = low.data.materials[0].node_tree.nodes
    nodes.active = nodes.new('ShaderNodeTexImage')
    nodes.active.image = image
    only(fine, low)

    def shoot(channel):
        fine.data.materials.clear()
        fine.data.materials.append(skin_material(channel, scale))
        bpy.ops.object.bake(type='NORMAL' if channel == 'normal' else 'EMIT', use_selected_to_active=True,
                            cage_extrusion=.010 / scale, max_ray_distance=.025 / scale, margin=6)
        pixels = np.empty(size * size * 4, np.float32)
        image.pixels.foreach_get(pixels)
        return pixels.reshape(size, size, 4)[::-1, :, :3]        # Blender's first row is the lowest

    colour, rough = shoot('colour'), shoot('rough')[..., 0]
    save(np.dstack([srgb(colour), rough]), path + '_c.png')
    save(shoot('normal'), path + '_n.png')
    nodes.remove(nodes.active)
