"""Makes the monster. blender -b --factory-startup --python art/creatures/monster/make.py [-- draft]"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__)))))
import bpy
from mathutils import Vector

from creatures import flesh
from creatures.clay import ramp
from creatures.flesh import fewer, mesh_object, place_texture, surface, weigh
from creatures.monster.clips import CLIPS, HIT, SPEED
from creatures.monster.shape import FACE, GOWN_COLUMNS, body, bones, crack, gown, hair, mask, teeth
from creatures.monster.surface import mask_place, paint_gown, paint_mask, skin_colours
from creatures.puppet import FRAMES, Puppet
from kit import CONTENT, arguments
from kit.export import export
from things import animator
from things.animator import sound

MASK_TRIANGLES = 1500


def worth(p):
    """How much detail a point of the skin keeps: most on head and hands."""
    if p.y < -.30 or abs(p.x) > .66:
        return 1
    return .45 if p.z > 1.5 else .2 if p.z > .5 else .35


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
        centre, radius = Vector((s * .034, FACE[1] - .020, FACE[2] + .011)), .0062           # in the hole, or it would hang beside it when the mask is open
        for ring in range(9):
            for i in range(16):
                a, b = math.pi * ring / 8, math.tau * i / 16
                v.append(centre + radius * Vector((math.sin(a) * math.cos(b), -math.cos(a), math.sin(a) * math.sin(b))))
        f += [(base + r * 16 + i, base + r * 16 + (i + 1) % 16, base + r * 16 + 16 + (i + 1) % 16, base + r * 16 + 16 + i)
              for r in range(8) for i in range(16)]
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


def make_hair(material):
    v, f, weights = [], [], []
    for points, across, free in hair():
        for flip in (0, 1):
            base, count = len(v), len(points)
            for i, point in enumerate(points):
                half = .0075 * (1 - .85 * i / (count - 1))
                v += [point - across * half, point + across * half]
                weights += [{'head': 1 - free[i], 'hair': free[i]}] * 2
            for i in range(count - 1):
                quad = [base + i * 2, base + i * 2 + 1, base + i * 2 + 3, base + i * 2 + 2]
                f.append(quad[::-1] if flip else quad)
    ob = mesh_object('Hair', v, f, material)
    place_texture(ob, lambda p, face: (.87, .25))
    weigh(ob, weights)
    return ob


def make_straps(material):
    """Two ruffled bands over the shoulders that hold the gown."""
    v, f, corners = [], [], []
    arc = [(-.064, 1.520), (-.066, 1.585), (-.040, 1.640), (.015, 1.678), (.075, 1.684), (.130, 1.650), (.162, 1.585), (.168, 1.510)]
    for s in (-1, 1):
        for flip in (0, 1):
            base = len(v)
            for i, (y, z) in enumerate(arc):
                for j, x in enumerate((.098, .118, .140)):
                    frill = .014 * math.sin(i * 2.6 + s) if j == 2 else 0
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
    """Removes the skin under the tight part of the gown: it is never seen, and would poke through the cloth."""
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


STATES = [   # switch, state, clip, loop, events
    ('Idle', 'MonsterIdle1', 'idle', True, ((.52, 'OnWait'),)),
    ('Walking', 'Walking', 'walking', True, ((0, 'OnStep'), (.5, 'OnStep'))),
    ('Attack', 'MonsterAttack', 'attack', False, (sound(.04, 'MonsterAttack'), (HIT, 'OnAttacked'))),
    ('PlayerDead', 'Victory', 'victory', True, (sound(0, 'MonsterVictory'),)),
    ('Locked', 'MonsterLocked', 'locked', True, ()),
    ('Stunned', 'MonsterStunned', 'stunned', True, (sound(0, 'MonsterStun'),)),
    ('Trapping', 'MonsterStartTrapping', 'trapping', False, (sound(.5, 'TrapSet'),)),
]


def write_animator(file):
    """Without any switch the monster returns to its base pose. Victory after an attack starts only when the blow is over."""
    states = [('MonsterBase', 'World/Monster/mdMonster#base', False, ())]
    states += [(name, 'World/Monster/mdMonster#' + clip, loop, events) for _, name, clip, loop, events in STATES]
    ways = [('*', name, switch, .2, 0) for switch, name, *_ in STATES if name != 'Victory']
    ways += [(name, 'Victory', 'PlayerDead', *((.4, .72) if name == 'MonsterAttack' else (.2, 0))) for name, *_ in states if name != 'Victory']
    ways.append(('*', 'MonsterBase', ' '.join('!' + switch for switch, *_ in STATES), .15, 0))
    animator.write(file, 'MonsterBase', {switch: 'bool' for switch, *_ in STATES}, states, ways)


def main(draft):
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.object.delete()
    bpy.context.scene.render.fps = FRAMES
    folder = os.path.join(CONTENT, 'World', 'Monster')
    os.makedirs(folder, exist_ok=True)
    puppet = Puppet('Monster', bones())
    puppet.object['metresPerSecond'] = SPEED
    skin = flesh.grow(puppet, 'monsterSkin', body(), skin_colours, 7200, 1024 if draft else 2048, os.path.join(folder, 'monsterSkin'), worth, ['face', 'hair'])
    drop_hidden(skin)
    paint_mask(1024, os.path.join(folder, 'monsterMask'))
    paint_gown(1024, os.path.join(folder, 'monsterGown'))
    porcelain, cloth = surface('monsterMask'), surface('monsterGown')
    for part in (make_mask(porcelain), make_teeth(porcelain), make_eyes(), make_hair(porcelain), make_gown(cloth), make_straps(cloth)):
        part.parent = puppet.object
        part.modifiers.new('rig', 'ARMATURE').object = puppet.object
    for clip in CLIPS:
        puppet.clip(*clip)
    with open(os.path.join(folder, 'monsterEye.material.xml'), 'w') as file:
        file.write('<material shader="glow" color="#FFB05AFF"/>\n')
    write_animator(os.path.join(folder, 'acMonster.animator.xml'))
    export(os.path.join(folder, 'mdMonster.glb'), [puppet.object], clips=True)
    print('triangles', sum(len(p.vertices) - 2 for part in puppet.object.children for p in part.data.polygons), 'bones', len(puppet.bones))


if __name__ == '__main__':
    main('draft' in arguments())
