"""The rat: as long as a forearm, half bald, blind in one eye, with a string of milk teeth around its neck.

blender -b --factory-startup --python art/creatures/rat.py
"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import bpy
import numpy as np
from mathutils import Vector

from creatures import flesh
from creatures.clay import Clay, noise, ramp
from creatures.flesh import mesh_object, surface, weigh
from creatures.puppet import FRAMES, Pose, Puppet, bump, rise, step, turned, wave
from kit import CONTENT, arguments
from kit.export import export
from things import animator
from things.animator import sound

RUMP, LOIN, BACK, NECK, SKULL, NOSE = (0, .150, .085), (0, .060, .115), (0, -.045, .105), (0, -.125, .100), (0, -.165, .105), (0, -.265, .088)
JAW = (0, -.190, .088)
TAIL = [(0, .195 + .075 * i, .080 - .068 * min(1, i / 2.5)) for i in range(7)]
FRONT = dict(arm=(.034, -.085, .080), forearm=(.046, -.060, .043), hand=(.045, -.092, .012), fingers=(.046, -.112, .006), nails=(.047, -.128, .004))
HIND = dict(thigh=(.040, .115, .080), shin=(.058, .075, .052), foot=(.054, .130, .020), toes=(.056, .085, .006), nails=(.058, .058, .004))
HIT = .45                                                    # share of the attack at which the rat bites
SPEED = .9                                                   # metres a second at which the feet hold the ground


def mirrored(point, side):
    return point[0] * side, point[1], point[2]


def body():
    c = Clay((-.10, -.31, -.004), (.10, .70, .20), .0020)
    c.ball((0, .100, .088), (.064, .092, .064), .02)
    c.ball((0, .000, .088), (.052, .095, .054), .03)
    c.ball((0, .050, .115), (.034, .080, .036), .03)
    c.chain([(0, -.06, .092), (0, -.13, .100), (0, -.175, .102)], (.040, .032, .027), .02)
    c.ball((0, -.180, .105), (.029, .038, .028), .012)
    c.chain([(0, -.195, .102), (0, -.235, .094), NOSE], (.024, .0155, .0080), .010)
    c.ball((0, -.268, .090), (.0075, .006, .006), .004)
    c.chain([JAW, (0, -.225, .078), (0, -.243, .077)], (.0145, .0090, .0055), .004)
    c.limb((0, -.262, .0805), (0, -.205, .0795), .0012, .0035, .003, carve=True)              # mouth
    for s in (-1, 1):
        c.ball((s * .0265, -.158, .130), (.0050, .0115, .0165), .008)                           # ears
        c.ball((s * .0315, -.164, .134), (.0035, .007, .010), .002, carve=True)
        c.ball((s * .0205, -.208, .112), .0058, .004, carve=True)                              # eye sockets
        c.ball((s * .022, -.205, .098), (.010, .018, .010), .008)
        front, hind = ({k: mirrored(v, s) for k, v in limb.items()} for limb in (FRONT, HIND))
        c.chain([front['arm'], front['forearm'], front['hand']], (.021, .0115, .0068), .010)
        c.chain([hind['thigh'], hind['shin']], (.034, .019), .016)
        c.chain([hind['shin'], hind['foot'], hind['toes']], (.017, .0080, .0078), .008)
        for limb, root, spread in ((front, 'hand', .0052), (hind, 'toes', .0062)):
            for i in range(4):
                a, b = Vector(limb[root]), Vector(limb['nails'])
                out = Vector((spread * (i - 1.5), .003 * abs(i - 1.5), 0))
                c.limb(a + out * .5, b + out * 1.5, .0046, .0026, .003)
                c.limb(b + out * 1.5, b + out * 1.7 + Vector((0, -.007, -.002)), .0022, .0008, .001)
    c.chain([(0, .165, .084), *TAIL], (.016, .0125, .0100, .0085, .0070, .0058, .0046, .0028), .008)
    rings = lambda x, y, z: .0007 * np.sin(y * 6.283 / .0065) * ramp(y, .20, .23)
    c.emboss((-.02, .18, 0), (.02, .69, .10), rings)
    return c


def colours(v, ridge):
    """Greasy fur with bald, sore patches; bare tail, ears, nose and feet."""
    patch, tuft = noise(v, .055, 3), noise(v, (.006, .022, .006), 4)
    colour, rough = np.tile((.060, .046, .036), (len(v), 1)), np.full(len(v), .55)

    def layer(new, share, shine=None):
        nonlocal colour, rough
        share = np.clip(share, 0, 1)
        colour = colour + (np.array(new) - colour) * share[:, None]
        if shine is not None:
            rough = rough + (shine - rough) * share

    layer((.135, .110, .085), ramp(tuft, 0, .5) * .8)
    layer((.018, .013, .011), ramp(tuft, 0, -.5) * .8, .35)
    layer((.17, .15, .125), ramp(v[:, 2], .065, .030) * (np.abs(v[:, 1]) < .16) * .6)
    layer((.34, .165, .135), ramp(patch, .46, .54) * (v[:, 1] > -.15), .38)
    layer((.13, .022, .018), ramp(patch, .64, .80) * .9, .20)
    bare = np.maximum(ramp(v[:, 1], .185, .205), ramp(v[:, 2], .030, .018) * (v[:, 1] < .19))
    bare = np.maximum(bare, ramp(v[:, 1], -.250, -.262))
    bare = np.maximum(bare, ramp(np.abs(v[:, 0]), .024, .029) * ramp(v[:, 2], .120, .128) * (v[:, 1] < -.13))
    layer((.30, .150, .125), bare, .42)
    layer((.10, .05, .045), bare * ramp(-ridge, -.2, .6) * .7)
    layer((.012, .005, .005), ramp(-ridge, .5, 1.5) * (v[:, 1] < -.18), .2)
    return np.column_stack([colour, rough])


def cones(spots):
    """Pointed teeth: (root, tip, thickness)."""
    v, f = [], []
    for root, tip, thick in spots:
        way = (tip - root).normalized()
        side = way.orthogonal().normalized()
        base = len(v)
        v += [root + (side * math.cos(a) + way.cross(side) * math.sin(a)) * thick for a in (0, math.tau / 4, math.tau / 2, math.tau * .75)] + [tip]
        f += [(base + k, base + (k + 1) % 4, base + 4) for k in range(4)]
    return v, f


def bones():
    result = [('rump', RUMP, LOIN, None), ('loin', LOIN, BACK, 'rump'), ('chest', BACK, NECK, 'loin'), ('neck', NECK, SKULL, 'chest'),
              ('head', SKULL, NOSE, 'neck'), ('jaw', JAW, (0, -.243, .077), 'head')]
    for i, (a, b) in enumerate(zip(TAIL, TAIL[1:])):
        result.append((f'tail{i}', a, b, f'tail{i - 1}' if i else 'rump'))
    for s, x in ((1, '.L'), (-1, '.R')):
        for limb, root in ((FRONT, 'chest'), (HIND, 'rump')):
            names, parent = list(limb), root
            for name, end in zip(names, names[1:]):
                own = ('hand' if limb is FRONT else 'foot') + 'toes' if name in ('fingers', 'toes') else name
                result.append((own + x, mirrored(limb[name], s), mirrored(limb[end], s), parent))
                parent = own + x
    return result


def planted(pose, feet=None):
    """Puts the feet on the ground, where the rest pose has them. feet: shift and pitch of those that move, by 'hand.L', 'hand.R', 'foot.L', 'foot.R'."""
    for s, x in ((1, '.L'), (-1, '.R')):
        for limb, (upper, lower, end), pole in ((FRONT, ('arm', 'forearm', 'hand'), (s * .3, 1, .2)), (HIND, ('thigh', 'shin', 'foot'), (s * .3, -1, .4))):
            shift, pitch = (feet or {}).get(end + x, ((0, 0, 0), 0))
            ball = Vector(mirrored(limb['fingers' if limb is FRONT else 'toes'], s))
            foot = (pitch, 0, 0)
            ankle = ball + Vector(shift) + turned(foot) @ (Vector(mirrored(limb[end], s)) - ball)
            pose.reach(upper + x, lower + x, end + x, ankle, pole, foot)
            if pitch:
                pose.hold(end + 'toes' + x, (0, 0, 0))
    return pose


def tail(pose, t, swing=7, times=1, lift=0):
    for i in range(6):
        pose.add(**{f'tail{i}': (lift * (1 if i < 2 else -.7), 0, swing * wave(t, times, i * .14))})
    return pose


def base(t):
    return planted(tail(Pose(), 0))


def idle(t):
    """Sniffs, sits up a little, listens."""
    up = rise(t, .35, .45) * (1 - rise(t, .75, .85))
    sniff = wave(t, 24) * (1.6 if t < .35 or t > .6 else .4)
    pose = Pose(chest=(-9 * up, 0, 0), neck=(-10 * up + 3 * wave(t, 2), 0, 12 * wave(t, 1, .1)),
                head=(-8 * up + sniff, 8 * wave(t, 2, .3), 14 * wave(t, 1, .15)), jaw=(2 + sniff, 0, 0))
    return planted(tail(pose, t))


def walking(t):
    front, back, stance = .030, .036, .55
    pose = Pose(rump=(2 * wave(t, 2), 0, 7 * wave(t)), loin=(-3 * wave(t, 2, .1), 0, -8 * wave(t)), chest=(3 * wave(t, 2, .2), 0, -5 * wave(t)),
                neck=(0, 0, 4 * wave(t)), head=(3 * wave(t, 2, .3), 0, 3 * wave(t)))
    pose.shift = Vector((0, 0, -.006 + .004 * wave(t, 2)))
    feet = {}
    for end, late in (('hand.L', 0), ('foot.R', .08), ('hand.R', .5), ('foot.L', .58)):
        along, height, pitch = step((t + late) % 1, front, back, stance, .020)
        feet[end] = ((0, along, height), pitch * .7)
    return planted(tail(pose, t, 9, 1, 5), feet)


WALK_SECONDS = (.030 + .036) / .55 / SPEED


def attack(t):
    """Rears up and snaps at 0.45."""
    up, bite = rise(t, 0, .26) * (1 - rise(t, .34, .45)), rise(t, .36, .45) * (1 - rise(t, .62, 1))
    gape = max(rise(t, .10, .30) - rise(t, .44, .48), 0)
    pose = Pose(rump=(-16 * up - 4 * bite, 0, 0), loin=(-20 * up + 4 * bite, 0, 0), chest=(-16 * up, 0, 0), neck=(-4 * up - 6 * bite, 0, 0),
                head=(10 * up - 10 * bite, 0, 14 * wave(t, 8) * bite), jaw=(44 * gape, 0, 0))
    pose.shift = Vector((0, .015 * up - .050 * bite, -.010 * up))
    lifted = {f'hand{x}': ((0, -.03 * up - .055 * bite, .085 * up + .02 * bump(t, .40, .05)), 40 * up) for x in ('.L', '.R')}
    return planted(tail(pose, t, 5, 2, 10 * up), lifted)


def eating(t):
    down = rise(t, 0, .10) * (1 - rise(t, .90, 1))
    chew = abs(wave(t, 9)) * down
    pose = Pose(chest=(9 * down, 0, 0), neck=(20 * down, 0, 0), head=(8 * down + 5 * wave(t, 9) * down, 0, 7 * wave(t, 3) * down), jaw=(18 * chew, 0, 0))
    return planted(tail(pose, t, 4))


def dying(t):
    """Falls on its side; the legs kick, then nothing."""
    fall = rise(t, .08, .38)
    kick = (1 - rise(t, .35, .85)) * fall
    pose = Pose(rump=(0, -88 * fall, 0), loin=(0, 0, 12 * fall), chest=(0, 0, 8 * fall), neck=(-16 * fall, 0, 0),
                head=(-12 * fall + 8 * wave(t, 9) * kick, 0, 0), jaw=(20 * fall, 0, 0))
    pose.shift = Vector((.015 * fall, 0, -.036 * fall + .02 * bump(t, .2, .08)))
    for i, name in enumerate(('arm_L', 'arm_R', 'thigh_L', 'thigh_R')):
        pose.add(**{name: (18 * wave(t, 7, i * .23) * kick + (-24 if i < 2 else 14) * fall, 0, 0)})
    if fall == 0:
        planted(pose)
    return tail(pose, t * (1 - fall) + .1 * fall, 6)


CLIPS = [('base', .2, base, True), ('idle', 4, idle, True), ('walking', WALK_SECONDS, walking, True), ('attack', .8, attack, False),
         ('eating', 2.4, eating, False), ('die', 1.6, dying, False)]


def eyes(material, side, pale):
    v, f = [], []
    centre, radius = Vector((side * .0205, -.209, .112)), .0052
    for ring in range(6):
        for i in range(8):
            a, b = math.pi * ring / 5, math.tau * i / 8
            v.append(centre + radius * Vector((math.cos(a) * side, math.sin(a) * math.cos(b), math.sin(a) * math.sin(b))))
    for r in range(5):
        for i in range(8):
            quad = (r * 8 + i, r * 8 + (i + 1) % 8, r * 8 + 8 + (i + 1) % 8, r * 8 + 8 + i)
            f.append(quad if side > 0 else quad[::-1])
    ob = mesh_object('EyeBlind' if pale else 'Eye', v, f, material)
    ob.data.uv_layers.new(name='tile')
    weigh(ob, [{'head': 1}] * len(v))
    return ob


def teeth(material):
    spots = [(Vector((s * .0024, -.2575, .0835)), Vector((s * .0016, -.2600, .0720)), .0019) for s in (-1, 1)]
    lower = [(Vector((s * .0020, -.2400, .0790)), Vector((s * .0014, -.2460, .0875)), .0016) for s in (-1, 1)]
    string = []
    for i in range(13):                                      # milk teeth on a string, worn as a collar
        a = math.tau * i / 13
        root = Vector((math.cos(a) * .0340, -.128 - .010 * math.sin(a), .098 + math.sin(a) * .0340))
        string.append((root, root + Vector((math.cos(a) * .003, -.004, math.sin(a) * .003 - .009)), .0030))
    v, f = cones(spots + lower + string)
    ob = mesh_object('Teeth', v, f, material)
    ob.data.uv_layers.new(name='tile')
    weigh(ob, [{'head': 1}] * 10 + [{'jaw': 1}] * 10 + [{'neck': 1}] * (13 * 5))
    return ob


def write_animator(file):
    """Idle and walking are switches. The other clips play once; only after dying the rat stays as it is."""
    clips = [('Base', 'base', False, ()), ('Idle', 'idle', True, ()), ('Walking', 'walking', True, ()),
             ('Attack', 'attack', False, (sound(.1, 'Rat2'), (HIT, 'OnAttack'))), ('Eating', 'eating', False, ((.9, 'OnRatEat'),)),
             ('Die', 'die', False, (sound(0, 'Rat2'),))]
    calm = 'Base', 'Idle', 'Walking'
    ways = [('*', 'RatDie', 'Die', .1, 0)]
    ways += [('Rat' + source, 'Rat' + name, name, .1, 0) for name in ('Attack', 'Eating') for source in calm]
    ways += [('Rat' + source, 'Rat' + name, name, .15, 0) for name in calm[1:] for source in calm if source != name]
    ways += [('Rat' + source, 'RatBase', '!Idle !Walking', .1, 0) for source in calm[1:]]
    ways += [('Rat' + source, 'RatBase', '', .1, 1) for source in ('Attack', 'Eating')]
    switches = {'Idle': 'bool', 'Walking': 'bool', 'Attack': 'trigger', 'Eating': 'trigger', 'Die': 'trigger'}
    animator.write(file, 'RatBase', switches, [('Rat' + name, 'World/Rat/mdRat#' + clip, loop, events) for name, clip, loop, events in clips], ways)


def main():
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.object.delete()
    bpy.context.scene.render.fps = FRAMES
    folder = os.path.join(CONTENT, 'World', 'Rat')
    os.makedirs(folder, exist_ok=True)
    puppet = Puppet('Rat', bones())
    puppet.object['metresPerSecond'] = SPEED
    flesh.grow(puppet, 'ratSkin', body(), colours, 3600, 512 if 'draft' in arguments() else 1024, os.path.join(folder, 'ratSkin'), stiff=['jaw'], scale=5)
    for part in (eyes(surface('ratEye'), 1, False), eyes(surface('bone'), -1, True), teeth(surface('bone'))):
        part.parent = puppet.object
        part.modifiers.new('rig', 'ARMATURE').object = puppet.object
    for clip in CLIPS:
        puppet.clip(*clip)
    write_animator(os.path.join(folder, 'acRat.animator.xml'))
    export(os.path.join(folder, 'mdRat.glb'), [puppet.object], clips=True)
    print('triangles', sum(len(p.vertices) - 2 for part in puppet.object.children for p in part.data.polygons), 'bones', len(puppet.bones))


if __name__ == '__main__':
    main()
