"""The monster's body: starved, with a neck that hangs forward, and a doll's face that splits open before a throat full of teeth."""
import math
import random

import numpy as np
from mathutils import Vector

from creatures.clay import Clay, ramp
from creatures.puppet import bump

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
    for a, b in zip(knobs, knobs[1:]):                           # the spine shows through the skin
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
    """The line along which the mask opens: its x at a height z."""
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
    """Three rings of teeth in the throat behind the mask."""
    v, f, rnd = [], [], random.Random(4)
    rings = ((22, .056, .088, -.528, .030, (0, .020)), (16, .040, .062, -.500, .024, (0, .010)), (11, .026, .040, -.470, .018, (.025, .004)))
    for count, width, height, y, length, gum in rings:
        for i in range(count):
            a = math.tau * (i + rnd.uniform(-.2, .2)) / count
            out = Vector((math.cos(a) * width, 0, math.sin(a) * height))
            inward = -out.normalized()
            side = Vector((-math.sin(a), 0, math.cos(a)))
            root = Vector((0, y, FACE[2])) + out - inward * .008
            tip = root + inward * (length + .008) * rnd.uniform(.75, 1.2) + Vector((0, -.012, 0))
            root += Vector((0, gum[1], 0)) - inward * gum[0]     # into the flesh, which lies deeper than the ring
            base, thick = len(v), .0052
            v += [root + side * thick, root + Vector((0, -thick, 0)), root - side * thick, root + Vector((0, thick, 0)), tip]
            f += [(base + k, base + (k + 1) % 4, base + 4) for k in range(4)]
    return v, outwards(v, f)


def outwards(v, faces):
    """Makes the sides of single cones (5 vertices each) face outwards."""
    result = []
    for face in faces:
        a, b, c = (Vector(v[i]) for i in face)
        base = face[2] - 4
        middle = sum((Vector(v[base + i]) for i in range(5)), Vector()) / 5
        result.append(face if (b - a).cross(c - a).dot((a + b + c) / 3 - middle) > 0 else face[::-1])
    return result


GOWN_COLUMNS = 44


def gown():
    """Rings of cloth from the armpits to the knees, gathered below a yoke, the hem torn into strips.

    Returns vertices as [ring][column], and their places on the texture.
    """
    rnd = random.Random(11)
    hem = [.60 + .05 * math.sin(j * 1.7) + rnd.choice((0, .02, .05, .17, .24)) for j in range(GOWN_COLUMNS)]
    outline = [(1.60, .052, .152, .112), (1.47, .050, .160, .128), (1.38, .052, .150, .128), (1.20, .046, .146, .124), (1.02, .034, .168, .138),
               (.80, .014, .196, .164), (.50, -.006, .236, .204)]                    # height, middle in y, half widths in x and y
    top, rings, rows, places = 1.560, 17, [], []
    for i in range(rings):
        share = i / (rings - 1)
        row, place = [], []
        for j in range(GOWN_COLUMNS):
            a = math.tau * j / GOWN_COLUMNS
            sag = .030 * math.sin(a + 2.2) + .016 * math.sin(a * 3) - .045 * bump(math.sin(a / 2), 0, .35)
            z = top + (hem[j] - top) * share + sag * (1 - share) ** 2
            y, wide, deep = (np.interp(-z, [-o[0] for o in outline], [o[k] for o in outline]) for k in (1, 2, 3))
            loose = float(ramp(z, 1.42, .70))
            fold = (.005 + .024 * loose) * (math.sin(a * 11 + .8 * math.sin(a * 2) + z * 2) + .35 * math.sin(a * 5 - z * 4))
            fold *= float(ramp(z, 1.47, 1.36)) * (.6 + .4 * math.sin(a * 3 + 1))
            fold += .010 * (1 - share) ** 6 * math.sin(a * 17)
            row.append(Vector(((wide + fold) * math.sin(a), y - (deep + fold) * math.cos(a), z)))
            place.append((j / GOWN_COLUMNS, (z - .5) / 1.12))
        rows.append(row)
        places.append(place)
    return rows, places


def hair():
    """Thin wet strands of hair that hang past the mask: for each its points, the direction of its width, and how freely each point hangs."""
    rnd, strands = random.Random(9), []
    for i in range(18):
        side = 1 if i % 2 else -1
        a = side * math.radians(rnd.uniform(38, 128))            # angle around the head; 0 is above the face
        out = Vector((math.sin(a), -math.cos(a), 0))
        points, free = [], []
        for k in range(5):
            b = math.radians(20 + 19 * k)
            points.append(Vector((out.x * .097 * math.sin(b), -.425 + out.y * .130 * math.sin(b), 1.775 + .116 * math.cos(b))) + out * .003)
            free.append(0)
        long = rnd.uniform(.16, .46)
        for k in range(1, 5):
            drift = Vector((rnd.uniform(-.008, .008), rnd.uniform(-.008, .008), 0))
            points.append(points[4] + Vector((0, 0, -long * k / 4)) - out * .012 * k / 4 + drift)
            free.append(k / 4)
        strands.append((points, Vector((out.y, -out.x, 0)), free))
    return strands


def bones():
    result = [('hips', HIPS, BELLY, None), ('belly', BELLY, CHEST, 'hips'), ('chest', CHEST, BACK, 'belly'),
              ('neck1', NECK[0], NECK[1], 'chest'), ('neck2', NECK[1], NECK[2], 'neck1'), ('neck3', NECK[2], NECK[3], 'neck2'),
              ('head', SKULL, CROWN, 'neck3'), ('hair', CROWN, (0, -.43, 1.60), 'head')]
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
