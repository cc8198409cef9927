"""The monster: a starved thing in a child's christening gown, its neck hanging forward, with a doll's face for a lid.

blender -b --factory-startup --python art/creatures/monster.py [-- draft]
"""
import math
import os
import random
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import bpy
import numpy as np
from mathutils import Vector

from creatures.clay import Clay, noise, normals, ramp
from creatures.painted import Canvas
from creatures.puppet import FRAMES, Pose, Puppet, turned
from kit import CONTENT, arguments
from kit.export import export
from kit.tiles import save, srgb

SKIN_TRIANGLES, MASK_TRIANGLES = 7200, 1500

HIPS, BELLY, CHEST, BACK = (0, .03, 1.00), (0, .06, 1.16), (0, .09, 1.34), (0, .045, 1.66)
NECK = [(0, .045, 1.66), (0, -.07, 1.775), (0, -.20, 1.81), (0, -.325, 1.785)]
SKULL, CROWN, FACE = (0, -.325, 1.785), (0, -.43, 1.86), (0, -.535, 1.70)
ARM = dict(collar=(.05, .02, 1.62), shoulder=(.205, .05, 1.635), elbow=(.45, .09, 1.275), wrist=(.70, -.01, .925),
           knuckle=(.765, -.045, .825))
LEG = dict(thigh=(.092, .03, .97), knee=(.122, -.045, .525), ankle=(.128, .045, .085), ball=(.142, -.085, .022),
           toe=(.150, -.19, .018))
FINGERS = [((.742, -.085, .835), 1.0), ((.762, -.058, .822), 1.13), ((.772, -.028, .820), 1.06), ((.770, .004, .828), .86)]
THUMB = (.715, -.055, .885)


def mirrored(point, side):
    return point[0] * side, point[1], point[2]


def finger(index):
    """Knuckle, middle and tip of one finger of the left hand."""
    start, length = FINGERS[index]
    spread = index - 1.4
    middle = Vector(start) + Vector((.046, -.030 + .012 * spread, -.118)) * length
    return Vector(start), middle, middle + Vector((.012, -.040 + .008 * spread, -.135)) * length


def thumb():
    start = Vector(THUMB)
    middle = start + Vector((-.010, -.060, -.062))
    return start, middle, middle + Vector((.008, -.034, -.085))


# ---------------------------------------------------------------------------------------------------------- shape

def body():
    c = Clay((-.96, -.62, -.01), (.96, .26, 1.93), .0048)
    c.ball((0, .05, 1.475), (.150, .112, .185), .03)
    c.ball((0, .085, 1.60), (.135, .085, .085), .04)
    c.ball((0, .03, 1.02), (.118, .080, .075), .03)
    c.limb((0, .045, 1.03), (0, .065, 1.36), .066, .074, .05)
    c.ball((0, -.055, 1.25), (.085, .058, .105), .05, carve=True)
    c.chain(NECK, (.058, .043, .037, .043), .035)
    for s in (-1, 1):
        arm = {k: mirrored(v, s) for k, v in ARM.items()}
        leg = {k: mirrored(v, s) for k, v in LEG.items()}
        c.limb((s * .025, -.045, 1.60), (s * .195, .030, 1.66), .014, .013, .018)             # collar bone
        c.ball((s * .095, .145, 1.545), (.062, .024, .092), .025)                              # shoulder blade
        c.limb((s * .09, .06, 1.60), arm['shoulder'], .046, .042, .04)
        c.limb(arm['shoulder'], arm['elbow'], .037, .020, .025)
        c.ball(Vector(arm['shoulder']).lerp(Vector(arm['elbow']), .38), (.034, .034, .075), .03)
        c.ball(arm['elbow'], .028, .016)
        c.limb(arm['elbow'], arm['wrist'], .027, .015, .018)
        c.limb(Vector(arm['elbow']) + Vector((0, .014, 0)), Vector(arm['wrist']) + Vector((0, .012, 0)), .017, .012, .006)
        c.ball(arm['wrist'], .021, .012)
        for i in range(4):
            a, b, tip = (mirrored(p, s) for p in finger(i))
            c.limb(arm['wrist'], a, .013, .0135, .010)
            c.ball(a, .0155, .005)
            c.limb(a, b, .0115, .0090, .006)
            c.ball(b, .0128, .005)
            c.limb(b, tip, .0095, .0036, .005)
        a, b, tip = (mirrored(p, s) for p in thumb())
        c.limb(arm['wrist'], a, .016, .015, .012)
        c.limb(a, b, .0135, .0105, .008)
        c.ball(b, .0135, .005)
        c.limb(b, tip, .0105, .0038, .005)
        c.limb(leg['thigh'], leg['knee'], .058, .031, .035)
        c.ball((s * .108, .050, .80), (.040, .036, .13), .03)
        c.ball(Vector(leg['knee']) + Vector((0, -.010, 0)), (.035, .034, .042), .016)
        c.limb(leg['knee'], leg['ankle'], .033, .018, .02)
        c.ball((s * .127, .012, .37), (.029, .034, .11), .03)
        c.ball(leg['ankle'], (.024, .024, .026), .012)
        c.limb(leg['ankle'], (s * .130, .082, .030), .020, .022, .02)                          # heel
        for i in range(4):
            root = (s * (.106 + .025 * i), -.075 - .012 * (i in (1, 2)), .026)
            tip = (s * (.100 + .033 * i), -.185 + .016 * abs(i - 1.3), .012)
            c.limb(leg['ankle'], root, .020, .013, .014)
            c.ball(root, .0155, .006)
            c.limb(root, tip, .0125, .0065, .006)
        c.limb(Vector(NECK[0]) + Vector((s * .035, -.03, -.01)), Vector(NECK[3]) + Vector((s * .025, .0, -.022)), .011, .010, .014)

    def ribs(x, y, z):
        wave = np.sin((z - .60 * np.abs(x) * (y < .06) + .25 * y) * 6.283 / .042)
        band = np.clip((z - 1.30) / .06, 0, 1) * np.clip((1.60 - z) / .05, 0, 1)
        return .0095 * wave * band * np.clip((np.abs(x) - .018) / .03, 0, 1) * np.clip((.185 - np.abs(x)) / .03, 0, 1)

    c.emboss((-.2, -.13, 1.26), (.2, .2, 1.62), ribs)
    knobs = [Vector(p) for p in ((0, .125, 1.10), (0, .150, 1.22), (0, .165, 1.34), (0, .170, 1.46), (0, .172, 1.57), (0, .130, 1.68),
                                 (0, .030, 1.775), (0, -.09, 1.840), (0, -.21, 1.862), (0, -.30, 1.850))]
    for a, b in zip(knobs, knobs[1:]):                           # a spine that shows
        for t in (0, .5):
            c.ball(a.lerp(b, t), (.014, .019, .017), .016)
    head(c)
    return c


def head(c):
    c.ball((0, -.425, 1.775), (.094, .125, .112), .03)
    c.ball((0, -.470, 1.700), (.080, .062, .110), .04)
    for s in (-1, 1):
        c.ball((s * .098, -.395, 1.735), (.010, .026, .034), .012)                             # what is left of an ear
        c.limb((s * .086, -.40, 1.70), (s * .06, -.44, 1.615), .014, .010, .02)
    rim = [Vector((math.cos(a) * .079, FACE[1] + .020 + .028 * math.cos(a) ** 2, FACE[2] + math.sin(a) * .117))
           for a in np.linspace(0, math.tau, 25)]
    for i, (a, b) in enumerate(zip(rim, rim[1:])):               # flesh that has grown over the edge of the mask
        c.limb(a, b, .011 + .003 * math.sin(i * 2.3), .011 + .003 * math.sin(i * 2.3 + 2.3), .012)
    c.ball((0, -.545, 1.70), (.064, .060, .098), .008, carve=True)
    c.ball((0, -.470, 1.70), (.040, .070, .060), .012, carve=True)


def crack(z):
    """Where the mask has split, as x over z."""
    t = (z - FACE[2]) * 100
    return .004 * np.sin(t * .9 + .5) + .0035 * np.abs((t * .55) % 2 - 1) - .002 + .0012 * np.sin(t * 4.1)


def mask():
    """A doll's face of porcelain: a thin shell with holes for eyes, cracked from the forehead to the chin."""
    c = Clay((-.105, -.66, 1.55), (.105, -.45, 1.85), .0013)
    f = Vector(FACE)
    at = lambda x, y, z: (f.x + x, f.y + y, f.z + z)
    c.ball(at(0, .045, .012), (.082, .088, .112), .01)
    c.ball(at(0, .020, -.050), (.062, .070, .068), .03)                                        # jaw
    c.ball(at(0, -.036, -.095), (.022, .020, .018), .022)                                      # chin
    for s in (-1, 1):
        c.ball(at(s * .036, -.020, -.030), (.030, .030, .030), .022)                           # cheek
        c.ball(at(s * .034, -.046, .012), (.021, .016, .013), .012, carve=True)                # socket
    c.limb(at(0, -.040, .012), at(0, -.058, -.018), .006, .0085, .012)                         # nose
    c.ball(at(0, -.053, -.020), (.012, .009, .007), .008)
    c.limb(at(-.011, -.051, -.047), at(.011, -.051, -.047), .0055, .0055, .007)                # lips
    c.limb(at(-.008, -.050, -.056), at(.008, -.050, -.056), .0062, .0062, .006)
    c.limb(at(-.018, -.055, -.051), at(.018, -.055, -.051), .0012, .0012, .003, carve=True)
    c.distance = np.maximum(c.distance, -(c.distance + .0042))
    x, y, z = (c.low[i] + c.cell * np.arange(c.distance.shape[i], dtype=np.float32) for i in range(3))
    x, y, z = x[:, None, None], y[None, :, None], z[None, None, :]
    back = y - (f.y + .030)
    oval = np.sqrt((x / .080) ** 2 + ((z - f.z) / .118) ** 2) - 1
    eyes = np.sqrt(((np.abs(x) - .034) / .0165) ** 2 + ((z - f.z - .012 - .10 * (np.abs(x) - .034)) / .0098) ** 2) - 1
    split = .0011 + .0016 * ramp(z, f.z + .03, f.z + .11) - np.abs(x - crack(z))
    chip = .016 - np.sqrt((x - .016) ** 2 + (z - f.z - .098) ** 2) + .004 * np.sin(z * 900) * np.sin(x * 700)
    for cut in (oval * .07, -eyes * .010, split, chip, back):
        c.distance = np.maximum(c.distance, cut)
    return c


def teeth():
    """Two rings of teeth in the throat behind the mask."""
    v, f, rnd = [], [], random.Random(4)
    for count, width, height, y, length in ((22, .056, .088, -.528, .030), (16, .040, .062, -.500, .024), (11, .026, .040, -.470, .018)):
        for i in range(count):
            a = math.tau * (i + rnd.uniform(-.2, .2)) / count
            out = Vector((math.cos(a) * width, 0, math.sin(a) * height))
            inward = -out.normalized()
            side = Vector((-math.sin(a), 0, math.cos(a)))
            root = Vector((0, y, FACE[2])) + out - inward * .008
            tip = root + inward * (length + .008) * rnd.uniform(.75, 1.2) + Vector((0, -.012, 0))
            base, thick = len(v), .0052
            v += [root + side * thick, root + Vector((0, -thick, 0)), root - side * thick, root + Vector((0, thick, 0)), tip]
            f += [(base + k, base + (k + 1) % 4, base + 4) for k in range(4)]
    return v, outwards(v, f)


def outwards(v, faces):
    """Turns the sides of loose cones (5 vertices each) to the outside."""
    result = []
    for face in faces:
        a, b, c = (Vector(v[i]) for i in face)
        base = face[2] - 4
        middle = sum((Vector(v[base + i]) for i in range(5)), Vector()) / 5
        result.append(face if (b - a).cross(c - a).dot((a + b + c) / 3 - middle) > 0 else face[::-1])
    return result


GOWN_COLUMNS = 44


def gown():
    """Rings of cloth from the armpits to the knees, the hem torn into strips. Vertices as [ring][column], and texture places."""
    rnd = random.Random(11)
    hem = [.60 + .05 * math.sin(j * 1.7) + rnd.choice((0, .02, .05, .17, .24)) for j in range(GOWN_COLUMNS)]
    top, rings, rows, places = 1.560, 17, [], []
    middle = [(1.60, .052, .150, .112), (1.47, .050, .158, .124), (1.33, .055, .122, .110), (1.20, .065, .092, .088), (1.08, .045, .124, .100),
              (.97, .035, .158, .126), (.80, .020, .190, .160), (.50, .010, .245, .210)]
    for i in range(rings):
        share = i / (rings - 1)
        row, place = [], []
        for j in range(GOWN_COLUMNS):
            a = math.tau * j / GOWN_COLUMNS
            sag = .030 * math.sin(a + 2.2) + .016 * math.sin(a * 3) - .045 * bump(math.sin(a / 2), 0, .35)
            z = top + (hem[j] - top) * share + sag * (1 - share) ** 2
            y, rx, ry = (np.interp(-z, [-m[0] for m in middle], [m[k] for m in middle]) for k in (1, 2, 3))
            fold = (math.sin(a * 9 + z * 3) * .5 + math.sin(a * 14 - z * 7) * .35 + .3 * math.sin(a * 5 + 2)) * max(0, 1.22 - z) * .036
            fold += .0065 * math.sin(a * 6 + z * 26) * math.sin(z * 17 + a) + .010 * (1 - share) ** 6 * math.sin(a * 17)
            row.append(Vector(((rx + fold) * math.sin(a), y - (ry + fold) * math.cos(a), z)))
            place.append((j / GOWN_COLUMNS, (z - .5) / 1.12))
        rows.append(row)
        places.append(place)
    return rows, places


# ------------------------------------------------------------------------------------------------------------ rig

def bones():
    result = [('hips', HIPS, BELLY, None), ('belly', BELLY, CHEST, 'hips'), ('chest', CHEST, BACK, 'belly'),
              ('neck1', NECK[0], NECK[1], 'chest'), ('neck2', NECK[1], NECK[2], 'neck1'), ('neck3', NECK[2], NECK[3], 'neck2'),
              ('head', SKULL, CROWN, 'neck3')]
    for s, x in ((1, '.L'), (-1, '.R')):
        def bone(name, head, tail, parent):
            result.append((name + x, mirrored(head, s), mirrored(tail, s), parent))
        bone('face', (.080, -.520, 1.70), (.080, -.520, 1.80), 'head')
        bone('collar', ARM['collar'], ARM['shoulder'], 'chest')
        bone('arm', ARM['shoulder'], ARM['elbow'], 'collar' + x)
        bone('forearm', ARM['elbow'], ARM['wrist'], 'arm' + x)
        bone('hand', ARM['wrist'], ARM['knuckle'], 'forearm' + x)
        for i in range(4):
            a, b, tip = finger(i)
            bone(f'finger{i}', a, b, 'hand' + x)
            bone(f'claw{i}', b, tip, f'finger{i}' + x)
        a, b, tip = thumb()
        bone('thumb', a, b, 'hand' + x)
        bone('thumbclaw', b, tip, 'thumb' + x)
        bone('thigh', LEG['thigh'], LEG['knee'], 'hips')
        bone('shin', LEG['knee'], LEG['ankle'], 'thigh' + x)
        bone('foot', LEG['ankle'], LEG['ball'], 'shin' + x)
        bone('toes', LEG['ball'], LEG['toe'], 'foot' + x)
    return result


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
    """worth(point): 1 keeps detail, 0 gives it up first."""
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


# -------------------------------------------------------------------------------------------------------- surface

def skin_colours(v, ridge):
    """Colour and roughness of each point of the fine mesh: charred, pale where bones stretch it, tarred hands and feet."""
    blotch, strips = noise(v, .14, 1), noise(v, (.035, .035, .16), 2)
    colour = np.tile((.060, .040, .042), (len(v), 1))
    rough = np.full(len(v), .50)

    def layer(new, share, shine=None):
        nonlocal colour, rough
        share = np.clip(share, 0, 1)
        colour = colour + (np.array(new) - colour) * share[:, None]
        if shine is not None:
            rough = rough + (shine - rough) * share

    layer((.145, .085, .080), ramp(blotch, 0, .5) * .8)
    layer((.185, .150, .115), ramp(strips, .15, .5) * .7, .62)
    layer((.42, .35, .27), ramp(ridge, .5, 1.7) * .85, .40)
    layer((.020, .004, .004), ramp(-ridge, .15, 1.2) * .9, .30)
    reach = np.clip((np.abs(v[:, 0]) - .50) / .20, 0, 1)
    foot = np.clip((.42 - v[:, 2]) / .34, 0, 1) * (np.abs(v[:, 0]) < .3)
    layer((.008, .006, .007), ramp(np.maximum(reach, foot) + strips * .35, .30, .62) * .96, .16)          # tar
    x, y, z = (v - FACE).T
    oval = np.sqrt((x / .079) ** 2 + (z / .117) ** 2)
    front = ramp(-v[:, 1], .46, .50)
    layer((.105, .022, .024), front * ramp(np.abs(oval - .98), .34, .05) * (.75 + blotch * .5), .24)       # swollen rim
    layer((.30, .022, .020), front * ramp(oval, .92, .80), .10)
    layer((.030, .001, .001), ramp(y, .02, .09) * ramp(oval, .90, .75), .10)                              # throat
    return np.column_stack([colour, rough])


def skin_material(channel):
    """Emits the colour, or the roughness, with the fine marks that the mesh is too coarse for; its bumps go into the normal map."""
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
    fibre = node('TexNoise', {'Vector': stretched, 'Scale': 150, 'Detail': 4}).outputs['Fac']
    bend = node('TexNoise', {'Vector': place, 'Scale': 40, 'Detail': 3}).outputs['Color']
    warped = node('VectorMath', {0: bend, 1: (.06,) * 3, 2: stretched}, operation='MULTIPLY_ADD').outputs[0]
    cells = node('TexVoronoi', {'Vector': warped, 'Scale': 62}, feature='DISTANCE_TO_EDGE').outputs[0]
    wrinkle = node('MapRange', {'Value': cells, 'From Max': .10}).outputs[0]
    veins = node('TexVoronoi', {'Vector': warped, 'Scale': 17}, feature='DISTANCE_TO_EDGE').outputs[0]
    vein = node('MapRange', {'Value': veins, 'From Max': .05}).outputs[0]
    if channel == 'normal':
        height = node('Math', {0: wrinkle, 1: .45, 2: fibre}, operation='MULTIPLY_ADD').outputs[0]
        height = node('Math', {0: vein, 1: -.6, 2: height}, operation='MULTIPLY_ADD').outputs[0]
        dry = node('MapRange', {'Value': node('VertexColor', layer_name='skin').outputs['Alpha'], 'From Min': .14, 'From Max': .5, 'To Min': .12}).outputs[0]
        bump = node('Bump', {'Height': height, 'Distance': .0020, 'Strength': dry}).outputs[0]
        shader = node('BsdfDiffuse', {'Normal': bump})
    else:
        painted = node('VertexColor', layer_name='skin')
        dark = node('MapRange', {'Value': wrinkle, 'To Min': .62, 'To Max': 1.05}).outputs[0]
        grain = node('MapRange', {'Value': fibre, 'From Min': .3, 'From Max': .7, 'To Min': .74, 'To Max': 1.22}).outputs[0]
        if channel == 'rough':
            value = node('Math', {0: grain, 1: painted.outputs['Alpha']}, operation='MULTIPLY').outputs[0]
        else:
            value = painted.outputs['Color']
            hollow = node('AmbientOcclusion', {'Distance': .07}, samples=8).outputs['AO']
            blue = node('MixRGB', {'Fac': vein, 'Color1': (.45, .42, .62, 1), 'Color2': (1, 1, 1, 1)}).outputs[0]
            for factor in (dark, grain, hollow, blue):
                value = node('MixRGB', {'Fac': 1, 'Color1': value, 'Color2': factor}, blend_type='MULTIPLY').outputs[0]
        shader = node('Emission', {'Color': value})
    node('OutputMaterial', {'Surface': shader.outputs[0]})
    return mat


def bake_skin(fine, low, size, path):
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
        fine.data.materials.append(skin_material(channel))
        bpy.ops.object.bake(type='NORMAL' if channel == 'normal' else 'EMIT', use_selected_to_active=True,
                            cage_extrusion=.010, max_ray_distance=.025, margin=6)
        pixels = np.empty(size * size * 4, np.float32)
        image.pixels.foreach_get(pixels)
        return pixels.reshape(size, size, 4)[::-1, :, :3]        # Blender's first row is the lowest

    colour, rough = shoot('colour'), shoot('rough')[..., 0]
    save(np.dstack([srgb(colour), rough]), path + '_c.png')
    save(shoot('normal'), path + '_n.png')
    nodes.remove(nodes.active)


MASK_WIDTH = .172                                                # metres that the left three quarters of the picture show


def mask_place(point, outside):
    """The outside of the mask is seen from the front; the inside lies in a small dark corner, the teeth in another."""
    u, v = (point[0] / MASK_WIDTH + .5) * .74, (point[2] - FACE[2]) / .246 + .5
    return (u, v) if outside else (.76 + u * .3, .02 + v * .3)


def paint_mask(size, path):
    c = Canvas(size, size)
    x, z = (c.u / .74 - .5) * MASK_WIDTH, (c.v - .5) * .246
    cloud, fine, streak = c.noise(4, 4, 1), c.noise(40, 40, 2), c.noise(48, 3, 3)
    side = np.abs(x)
    spot = lambda cx, cz, rx, rz: np.sqrt(((side - cx) / rx) ** 2 + ((z - cz) / rz) ** 2)
    c.layer((.60, .53, .42), np.ones_like(x), .13)
    c.layer((.46, .37, .25), ramp(cloud, -.2, .6) * .7, .22)
    c.layer((.55, .13, .10), ramp(spot(.043, -.030, .025, .020), 1.1, .1) * .62)                          # rouge
    upper = spot(.0062, -.0462, .0112, .0052) + fine * .10
    lower = spot(0, -.0560, .0150, .0060) + fine * .10
    c.layer((.25, .012, .014), ramp(np.minimum(upper, lower), 1.05, .85), .10)
    c.layer((.02, .002, .002), ramp(np.abs(z + .0508 + side * side * -14), .0011, .0004) * ramp(side, .017, .014), .5)
    brow = np.abs(z - .040 + (side - .034) ** 2 * 11)
    c.layer((.050, .024, .014), ramp(brow, .0024, .0010) * ramp(np.abs(side - .034), .022, .012) * (.8 + fine * .4))
    lid = spot(.034, .012, .0165, .0098)
    c.layer((.030, .012, .010), ramp(lid, 1.32, 1.10))
    angle = np.arctan2(z - .012, side - .034)
    lash = ramp(np.abs((angle * 4.6) % 1 - .5), .12, .04) * ramp(lid, 1.80, 1.62) * (np.abs(angle) < 2.9)
    c.layer((.030, .014, .010), lash * .9)
    glaze = c.cells(1300, 5)
    c.layer((.12, .075, .040), ramp(glaze, .075, .02) * ramp(cloud + fine * .3, -.35, .25) * .75, .55, -.20)
    split = np.abs(x - crack(z + FACE[2]))
    c.layer((.055, .030, .018), ramp(split + fine * .003, .0070, .0012) * .85, .7, -.4)
    tear = ramp(np.abs(side - .036 + streak * .003), .0085, .0030) * ramp(z, .016, .006) * ramp(z, -.108, -.03) + ramp(lid, 1.6, 1.1) * .5
    c.layer((.012, .006, .006), tear * (.72 + streak * .5), .20, .10)                                     # it has wept tar
    rim = np.sqrt((x / .080) ** 2 + (z / .118) ** 2)
    c.layer((.070, .018, .012), ramp(rim + cloud * .10 + fine * .05, .84, 1.0) * .92, .45)
    scratch = ramp(np.abs(c.noise(3, 60, 9, 2)), .015, .003) * ramp(cloud, .1, .5)
    c.layer((.30, .24, .17), scratch * .6, .6, -.15)
    inside = ramp(c.u, .745, .750)
    c.layer((.022, .012, .010), inside, .45)
    tooth = inside * (c.v > .5)
    c.layer((.10, .045, .018), tooth, .25)
    c.layer((.52, .44, .27), tooth * ramp(c.v, .55, .80), .14)
    c.save(path, 2.2)


def paint_gown(size, path):
    c = Canvas(size, size)
    cloud, fine, hang = c.noise(5, 5, 1), c.noise(60, 60, 2), c.noise(40, 4, 3)
    weave = np.sin(c.u * math.tau * 240) * np.sin(c.v * math.tau * 240)
    c.layer((.40, .345, .235), np.ones_like(c.u), .88, .0)
    c.layer((.23, .175, .100), ramp(cloud, -.2, .5) * .8)
    c.height += weave * .05 + hang * .9
    c.layer((.060, .040, .024), ramp(hang, .0, -.6) * .55)
    c.layer((.095, .060, .032), ramp(c.v + cloud * .25 + hang * .12, .62, .22) * .85, .8)                # dirt climbs up from the hem
    c.layer((.020, .011, .008), ramp(c.v + hang * .20 + cloud * .1, .30, .10) * .9, .5)
    blood = ramp(cloud + c.noise(9, 9, 7) * .5 + ramp(c.v, .6, .98) * .5, .55, .72) * ramp(np.abs(c.u - .52), .22, .08)
    c.layer((.055, .008, .006), blood * .92, .42)
    lace = (c.v > .885) & (c.v < .965)                                                                    # a band of worked flowers
    fu, fv = (c.u * 30) % 1 - .5, ((c.v - .885) / .08 - .5)
    r, a = np.hypot(fu, fv), np.arctan2(fv, fu)
    flower = ramp(np.abs(r - .30 - .09 * np.cos(a * 5)), .07, .03) + ramp(r, .10, .06)
    c.layer((.50, .44, .31), lace * np.clip(flower, 0, 1) * .7, .8, .5)
    c.layer((.05, .03, .02), lace * (1 - np.clip(flower, 0, 1)) * .55)
    for edge in (.885, .965):
        c.layer((.30, .05, .045), ramp(np.abs(c.v - edge), .006, .003), .5, .4)                           # a thread of red ribbon
    c.layer((.10, .075, .05), ramp(fine, .25, .6) * .35)
    c.save(path, 2.5)


# ------------------------------------------------------------------------------------------------------------ parts

def surface(name):
    mat = bpy.data.materials.new(name)
    mat.use_nodes = True
    return mat


def place_texture(ob, place):
    """place(point, polygon) gives the texture place of each corner."""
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


def make_skin(puppet, size, path):
    v, f, ridge = body().mesh()
    low = mesh_object('Skin', v, f, surface('monsterSkin'))
    v = v + normals(v, f) * (noise(v, (.020, .020, .075), 5, 3) * .0022)[:, None]
    fine = mesh_object('fine', v, f)
    attribute = fine.data.color_attributes.new('skin', 'FLOAT_COLOR', 'POINT')
    attribute.data.foreach_set('color', skin_colours(v, ridge).astype(np.float32).ravel())
    fewer(low, SKIN_TRIANGLES, lambda p: 1 if p.y < -.30 or abs(p.x) > .66 else .45 if p.z > 1.5 else .2 if p.z > .5 else .35)
    for bone in puppet.object.data.bones:
        bone.use_deform = not bone.name.startswith('face')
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
    bake_skin(fine, low, size, path)
    bpy.data.objects.remove(fine)
    return low


def make_mask(material):
    v, f, _ = mask().mesh(.5)
    ob = mesh_object('Mask', v, f, material)
    fewer(ob, MASK_TRIANGLES)
    hollow = Vector(FACE) + Vector((0, .06, 0))
    place_texture(ob, lambda p, face: mask_place(p, face.normal.dot(face.center - hollow) > 0))
    weigh(ob, [{'face.L' if p.co.x > crack(p.co.z) else 'face.R': 1} for p in ob.data.vertices])
    return ob


def make_teeth(material):
    v, f = teeth()
    ob = mesh_object('Teeth', v, f, material)
    tips = {i for i in range(4, len(v), 5)}
    layer = ob.data.uv_layers.new(name='tile')
    for loop in ob.data.loops:
        layer.data[loop.index].uv = (.87, .93 if loop.vertex_index in tips else .55)
    weigh(ob, [{'head': 1}] * len(v))
    return ob


def make_eyes():
    v, f = [], []
    for s in (-1, 1):
        base = len(v)
        centre, radius = Vector((s * .034, FACE[1] + .004, FACE[2] + .011)), .0062
        for ring in range(5):
            for i in range(8):
                a, b = math.pi * ring / 4, math.tau * i / 8
                v.append(centre + radius * Vector((math.sin(a) * math.cos(b), -math.cos(a), math.sin(a) * math.sin(b))))
        f += [(base + r * 8 + i, base + r * 8 + (i + 1) % 8, base + r * 8 + 8 + (i + 1) % 8, base + r * 8 + 8 + i)
              for r in range(4) for i in range(8)]
    material = surface('monsterEye')
    shader = material.node_tree.nodes['Principled BSDF']
    shader.inputs['Base Color'].default_value = (1, .72, .36, 1)
    shader.inputs['Emission'].default_value = (1, .62, .26, 1)
    ob = mesh_object('Eyes', v, f, material)
    ob.data.uv_layers.new(name='tile')
    weigh(ob, [{'face.R' if p.co.x < 0 else 'face.L': 1} for p in ob.data.vertices])
    return ob


def make_gown(material):
    rows, places = gown()
    count = GOWN_COLUMNS
    outside = [p for row in rows for p in row]
    faces, corners = [], []
    for i in range(len(rows) - 1):
        for j in range(count):
            k = (j + 1) % count
            quad = [i * count + j, (i + 1) * count + j, (i + 1) * count + k, i * count + k]
            uv = [places[i][j], places[i + 1][j], (places[i + 1][j][0] + 1 / count, places[i + 1][k][1]), (places[i][j][0] + 1 / count, places[i][k][1])]
            faces += [quad, [len(outside) + q for q in reversed(quad)]]
            corners += uv + uv[::-1]
    ob = mesh_object('Gown', outside + outside, faces, material)
    layer = ob.data.uv_layers.new(name='tile')
    layer.data.foreach_set('uv', [c for uv in corners for c in uv])
    weigh(ob, [gown_weights(p.co) for p in ob.data.vertices])
    return ob


def make_straps(material):
    """Two ruffled bands over the shoulders that hold the gown."""
    v, f, corners = [], [], []
    arc = [(-.070, 1.535), (-.078, 1.600), (-.045, 1.655), (.020, 1.700), (.085, 1.702), (.140, 1.660), (.168, 1.590), (.172, 1.520)]
    for s in (-1, 1):
        for flip in (0, 1):
            base = len(v)
            for i, (y, z) in enumerate(arc):
                for j, x in enumerate((.088, .112, .150)):
                    frill = .012 * math.sin(i * 2.6 + s) if j == 2 else 0
                    v.append(Vector((s * (x + .012 * math.sin(i * .45)), y, z + frill - .010 * (j == 2))))
            for i in range(len(arc) - 1):
                for j in range(2):
                    quad = [base + i * 3 + j, base + i * 3 + j + 1, base + i * 3 + j + 4, base + i * 3 + j + 3]
                    uv = [(a / 10 + .3 * (s > 0), .97 - .04 * b) for a, b in ((i, j), (i, j + 1), (i + 1, j + 1), (i + 1, j))]
                    f.append(quad[::-1] if flip else quad)
                    corners += uv[::-1] if flip else uv
    ob = mesh_object('Straps', v, f, material)
    ob.data.uv_layers.new(name='tile').data.foreach_set('uv', [c for uv in corners for c in uv])
    weigh(ob, [{'chest': 1}] * len(v))
    return ob


def drop_hidden(skin):
    """Nobody sees the skin under the tight part of the gown, and it would show through."""
    import bmesh
    mesh = bmesh.new()
    mesh.from_mesh(skin.data)
    hidden = [f for f in mesh.faces if 1.04 < f.calc_center_median().z < 1.47 and abs(f.calc_center_median().x) < .165]
    bmesh.ops.delete(mesh, geom=hidden, context='FACES')
    mesh.to_mesh(skin.data)
    mesh.free()


def gown_weights(p):
    spine = [(1.46, 'chest'), (1.24, 'belly'), (1.02, 'hips')]
    if p.z >= spine[0][0]:
        return {'chest': 1}
    for (high, upper), (low, lower) in zip(spine, spine[1:]):
        if p.z >= low:
            share = float(ramp(p.z, low, high))
            return {upper: share, lower: 1 - share}
    legs = .82 * float(ramp(p.z, 1.02, .72))
    left = float(ramp(p.x, -.11, .11))
    return {'hips': 1 - legs, 'thigh.L': legs * left, 'thigh.R': legs * (1 - left)}


# ------------------------------------------------------------------------------------------------------------ clips

SPEED = 2.0                                                      # metres a second at which the walking feet hold the ground


def wave(t, times=1, late=0):
    return math.sin(math.tau * (t * times - late))


def bump(t, at, width):
    return math.exp(-((t - at) / width) ** 2)


def rise(t, start, end):
    return float(ramp(t, start, end))


def stand(pose, spread=0, back=0, bend=0):
    """Both feet flat where the rest pose has them, a little apart or one behind the other."""
    for s, x in ((1, '.L'), (-1, '.R')):
        ankle = Vector(mirrored(LEG['ankle'], s)) + Vector((s * spread, s * back, 0))
        pose.reach('thigh' + x, 'shin' + x, 'foot' + x, ankle, (s * (.15 + bend), -1, 0), (0, 0, s * 8))
    return pose


def slack(pose, hang=26, fingers=10):
    for s, x in ((1, '_L'), (-1, '_R')):
        pose.add(**{'arm' + x: (0, s * hang, 0), 'forearm' + x: (-14, s * 6, 0)})
        for i in range(4):
            pose.add(**{f'finger{i}{x}': (-fingers, 0, 0), f'claw{i}{x}': (-fingers * 1.3, 0, 0)})
    return pose


def restless(pose, t, strength=9):
    """Fingers that never rest, one after the other."""
    for s, x in ((1, '_L'), (-1, '_R')):
        for i in range(4):
            curl = strength * (wave(t, 2, i * .13 + s * .2) + .5 * wave(t, 5, i * .21))
            pose.add(**{f'finger{i}{x}': (-curl, 0, 0), f'claw{i}{x}': (-curl * 1.2, 0, 0)})
    return pose


def base(t):
    return stand(slack(Pose()))


def idle(t):
    tick = bump(t, .30, .015) - bump(t, .33, .02) * .6 + 1.0 * (rise(t, .52, .54) - rise(t, .80, .83))
    pose = slack(Pose(chest=(2 * wave(t, 2), 0, 3 * wave(t)), neck1=(3 * wave(t, 1, .1), 0, 4 * wave(t)), neck2=(0, 0, 5 * wave(t, 1, .1)),
                      head=(3 * wave(t, 2, .2), 22 * tick, 10 * wave(t, 1, .2) + 8 * tick),
                      arm_L=(4 * wave(t, 1, .1), 0, 0), arm_R=(5 * wave(t, 1, .3), 0, 0)))
    pose.shift = Vector((.025 * wave(t), 0, -.030 + .008 * wave(t, 2)))
    return stand(restless(pose, t))


def step(t, reach_front, reach_back, stance, lift):
    """One foot: place of its ball along the way, height and pitch. On the ground it moves back at an even speed."""
    if t < stance:
        share = t / stance
        return -reach_front + (reach_front + reach_back) * share, 0, 52 * rise(share, .55, 1)
    share = (t - stance) / (1 - stance)
    speed = (reach_front + reach_back) / stance * (1 - stance)
    h = share
    along = ((2 * h ** 3 - 3 * h ** 2 + 1) * reach_back + (h ** 3 - 2 * h ** 2 + h) * speed
             - (-2 * h ** 3 + 3 * h ** 2) * reach_front + (h ** 3 - h ** 2) * speed)
    return along, lift * math.sin(math.pi * share) ** 1.3, 52 * (1 - rise(share, 0, .55)) - 10 * bump(share, .75, .18)


def walking(t):
    pose = slack(Pose(hips=(8, 3 * wave(t), -9 * wave(t, 1, .25)), belly=(4, 0, 5 * wave(t, 1, .25)), chest=(4 + 3 * wave(t, 2), -4 * wave(t), 12 * wave(t, 1, .25)),
                      neck1=(-8, 0, -4 * wave(t, 1, .25)), neck2=(-4 + 3 * wave(t, 2, .1), 0, -4 * wave(t, 1, .25)),
                      arm_L=(24 * wave(t, 1, .20), 0, 0), arm_R=(-19 * wave(t, 1, .20), 0, 0),
                      forearm_L=(-12 + 12 * wave(t, 1, .30), 0, 0), forearm_R=(-18 - 10 * wave(t, 1, .30), 0, 0)), 22, 16)
    pose.hold('head', (2 * wave(t, 2), 9 + 5 * wave(t, 1, .1), 2 * wave(t)))              # it never lets you out of its eyes
    pose.shift = Vector((-.030 * wave(t, 1, .05), 0, -.105 + .022 * wave(t, 2, .12)))
    front, back, stance = .46, .56, .60
    for s, x, late in ((1, '.L', 0), (-1, '.R', .5)):
        along, height, pitch = step((t + late) % 1, front, back, stance, .13)
        ball, ankle = Vector(mirrored(LEG['ball'], s)), Vector(mirrored(LEG['ankle'], s))
        ball_now = Vector((ball.x * .80, along, ball.z + height))
        foot = (pitch, 0, s * 4)
        pose.reach('thigh' + x, 'shin' + x, 'foot' + x, ball_now + turned(foot) @ (ankle - ball), (s * .12, -1, 0), foot)
        if pitch > 0:
            pose.hold('toes' + x, (pitch * (.0 if height == 0 else .5), 0, s * 4))
    return pose


WALK_SECONDS = (.46 + .56) / .60 / SPEED


def opened(pose, share):
    return pose.add(face_L=(0, 0, 118 * share), face_R=(0, 0, -118 * share))


def attack(t):
    """Rises with arms spread and the mask open, falls upon its victim at 0.45, then draws back."""
    up, hit = rise(t, .02, .26) * (1 - rise(t, .34, .45)), rise(t, .36, .45) * (1 - rise(t, .70, 1))
    shake = wave(t, 17) * hit
    pose = Pose(hips=(-6 * up + 12 * hit, 0, 0), belly=(-8 * up + 8 * hit, 0, 0), chest=(-12 * up + 8 * hit, 0, 3 * shake),
                neck1=(-18 * up - 6 * hit, 0, 0), neck2=(-10 * up - 6 * hit, 0, 0), neck3=(0, 0, 2 * shake),
                arm_L=(-95 * up - 74 * hit, -42 * up + 12 * hit, 0), arm_R=(-95 * up - 74 * hit, 42 * up - 12 * hit, 0),
                forearm_L=(-48 * up - 28 * hit, 0, 0), forearm_R=(-48 * up - 28 * hit, 0, 0), hand_L=(-18 * up + 26 * hit, 0, 0), hand_R=(-18 * up + 26 * hit, 0, 0))
    slack(pose, 26 * (1 - max(up, hit)), 10 - 26 * up + 30 * hit)
    opened(pose, max(rise(t, .08, .22) * (1 - rise(t, .78, .95)), 0))
    pose.hold('head', (12 * up - 4 * hit, 7 * shake, 6 * shake))
    pose.shift = Vector((0, .05 * up - .22 * hit, -.02 - .10 * hit))
    return stand(pose, .03, .10 * max(up, hit))


def victory(t):
    """Rocks in its arms what isn't there any more."""
    pose = Pose(hips=(0, 5 * wave(t), 6 * wave(t)), belly=(6, 4 * wave(t), 4 * wave(t)), chest=(8, 4 * wave(t), 5 * wave(t)), neck1=(10, 0, 4 * wave(t, 1, .1)),
                neck2=(6, 0, 5 * wave(t, 1, .1)), head=(2 + 3 * wave(t, 2), 16 + 5 * wave(t, 1, .1), 8 * wave(t, 1, .1)))
    pose.shift = Vector((.045 * wave(t), 0, -.05 + .012 * wave(t, 2, .1)))
    opened(pose, .10 + .08 * wave(t, 2))
    sway = Vector((.07 * wave(t, 1, -.03), 0, .02 * wave(t, 2)))
    pose.reach('arm.L', 'forearm.L', 'hand.L', Vector((-.10, -.34, 1.20)) + sway, (1, .2, -.5), (-70, 20, -100))
    pose.reach('arm.R', 'forearm.R', 'hand.R', Vector((.12, -.30, 1.12)) + sway, (-1, .2, -.5), (-70, -20, 100))
    return stand(restless(pose, t, 6), .04)


def locked(t):
    """Folded up on its feet, as if hung on a hook; only its breath moves."""
    breath = wave(t) * .5 + .5
    pose = slack(Pose(hips=(10, 0, 0), belly=(12 + 2 * breath, 0, 0), chest=(14 + 3 * breath, 0, 0), neck1=(22, 0, 0), neck2=(26 - 3 * breath, 0, 0), neck3=(18, 0, 0),
                      head=(14, 12 + 2 * wave(t, 3), 0), arm_L=(-24, 0, 0), arm_R=(-20, 0, 0)), 24, 14)
    pose.shift = Vector((0, .04, -.09 - .010 * breath))
    return stand(pose, 0)


def stunned(t):
    """Presses its mask together with both hands and reels."""
    shake = wave(t, 11) * 2.2
    pose = Pose(hips=(14, 7 * wave(t), 0), belly=(8, 5 * wave(t, 1, .1), 0), chest=(4, 4 * wave(t, 1, .15), 5 * wave(t, 2)), neck1=(-6, 0, 0), neck2=(-4, 0, 0),
                head=(10 + shake, 10 * wave(t, 1, .2) + shake, 8 * wave(t, 2, .1)))
    opened(pose, .14 + .10 * abs(wave(t, 5)))
    pose.shift = Vector((.06 * wave(t), .02 * wave(t, 2), -.20 + .02 * wave(t, 2, .2)))
    for s, x in ((1, '.L'), (-1, '.R')):
        pose.reach('arm' + x, 'forearm' + x, 'hand' + x, (s * .150, -.500, 1.560), (s, -.2, -.6), on='head')
    return stand(pose, .05, .08, .2)


def trapping(t):
    """Sinks to the floor, works there with both hands, and rises."""
    down = rise(t, 0, .22) * (1 - rise(t, .80, 1))
    work = down * (1 if .2 < t < .8 else 0)
    pose = Pose(hips=(34 * down, 0, 0), belly=(16 * down, 0, 0), chest=(14 * down, 0, 5 * wave(t, 5) * work), neck1=(-8 * down, 0, 0), neck2=(-10 * down, 0, 0),
                head=(8 * down, 14 * down, 10 * wave(t, 3) * work))
    pose.shift = Vector((0, .16 * down, -.03 - .46 * down))
    if down < .02:
        slack(pose)
    else:
        for s, x in ((1, '.L'), (-1, '.R')):
            relaxed = Vector((s * .42, -.02, .86))
            floor = Vector((s * (.10 + .05 * wave(t, 5, s * .2) * work), -.56 + .03 * wave(t, 7, s * .1) * work, .17))
            pose.reach('arm' + x, 'forearm' + x, 'hand' + x, relaxed.lerp(floor, down), (s, .5, .2), (-25 * down, s * 28, 0))
        restless(pose, t, 12)
    return stand(pose, .05 * down, .10 * down, .5 * down)


CLIPS = [('base', .2, base, True), ('idle', 6, idle, True), ('walking', WALK_SECONDS, walking, True), ('attack', 1.4, attack, False),
         ('victory', 3.2, victory, True), ('locked', 3.5, locked, True), ('stunned', 2.4, stunned, True), ('trapping', 2.5, trapping, False)]


def main(draft):
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.object.delete()
    bpy.context.scene.render.fps = FRAMES
    folder = os.path.join(CONTENT, 'World', 'Monster')
    os.makedirs(folder, exist_ok=True)
    puppet = Puppet('Monster', bones())
    puppet.object['metresPerSecond'] = SPEED
    skin = make_skin(puppet, 1024 if draft else 2048, os.path.join(folder, 'monsterSkin'))
    drop_hidden(skin)
    paint_mask(1024, os.path.join(folder, 'monsterMask'))
    paint_gown(1024, os.path.join(folder, 'monsterGown'))
    porcelain, cloth = surface('monsterMask'), surface('monsterGown')
    for part in (make_mask(porcelain), make_teeth(porcelain), make_eyes(), make_gown(cloth), make_straps(cloth)):
        part.parent = puppet.object
        part.modifiers.new('rig', 'ARMATURE').object = puppet.object
    for clip in CLIPS:
        puppet.clip(*clip)
    with open(os.path.join(folder, 'monsterEye.material.xml'), 'w') as file:
        file.write('<material shader="glow" color="#FFB05AFF"/>\n')
    export(os.path.join(folder, 'mdMonster.glb'), [puppet.object], clips=True)
    print('triangles', sum(len(p.vertices) - 2 for part in puppet.object.children for p in part.data.polygons), 'bones', len(puppet.bones))


if __name__ == '__main__':
    main('draft' in arguments())
