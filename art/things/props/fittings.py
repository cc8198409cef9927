"""Small parts that many things share: knobs, hinges, nails, panels."""
import math

from kit.shapes import TILES, aim, wrinkle


def knob(s, x, y, z, size=1.0, mat='iron', tint=1.0):
    """A knob that stands out towards -y."""
    profile = [(0, 0), (.016, 0), (.016, .003), (.007, .006), (.007, .018), (.015, .024), (.017, .031), (.011, .038), (0, .040)]
    s.turned(0, 0, [(r * size, h * size) for r, h in profile], mat, 12, tint, aim(x, y, z) @ aim(turn=90, axis='X'))


def handle(s, x, y, z, wide=.10, mat='iron', upright=False, tint=1.0):
    """A bow to pull at, standing out towards -y."""
    out, w = wide * .32, wide / 2
    points = [(-w, 0), (-w * .96, -out * .8), (-w * .6, -out), (w * .6, -out), (w * .96, -out * .8), (w, 0)]
    s.tube([(x, y + b, z + a) if upright else (x + a, y + b, z) for a, b in points], wide * .055, mat, 8, tint)
    for a in (-w, w):
        place = aim(x, y, z + a) if upright else aim(x + a, y, z)
        s.turned(0, 0, [(0, 0), (wide * .12, 0), (wide * .12, .003), (0, .005)], mat, 10, tint, place @ aim(turn=90, axis='X'))


def screw(s, x, y, z, size=.006, mat='iron', tint=1.0):
    """The head of a screw in a surface that faces -y."""
    s.turned(0, 0, [(size, 0), (size * .9, size * .35), (0, size * .5)], mat, 8, tint, aim(x, y, z) @ aim(turn=90, axis='X'))


def panel(s, x0, z0, x1, z1, y, deep=.012, frame=.055, mat='wood', tint=1.0):
    """A raised field with a groove about it on a side that looks to -y."""
    s.box(x0, y - deep * .15, z0, x1, y + .002, z1, mat, .002, '+y', tint * .6 if isinstance(tint, float) else tint)
    s.box(x0 + .012, y - deep, z0 + .012, x1 - .012, y, z1 - .012, mat, min(.02, deep), '+y', tint)


def plate(s, x, y, z, wide, high, mat='iron', tint=1.0):
    """Thin metal on a side that looks to -y, held by four screws."""
    s.box(x - wide / 2, y - .004, z - high / 2, x + wide / 2, y, z + high / 2, mat, .0015, '+y', tint)
    for a in (-1, 1):
        for b in (-1, 1):
            screw(s, x + a * (wide / 2 - .008), y - .004, z + b * (high / 2 - .008), .004, mat, tint)


def keyhole(s, x, y, z, size=1.0, mat='iron'):
    s.turned(0, 0, [(0, 0), (.013 * size, 0), (.012 * size, .003), (0, .004)], mat, 14, 1.2, aim(x, y, z) @ aim(turn=90, axis='X'))
    s.box(x - .0022 * size, y - .0048, z - .008 * size, x + .0022 * size, y - .003, z + .002 * size, 'coal', 0)
    s.turned(0, 0, [(0, .0042), (.0035 * size, .0042), (0, .0048)], 'coal', 8, M=aim(x, y, z + .003 * size) @ aim(turn=90, axis='X'))


def feet(s, wide, deep, high, mat='wood', thick=.045, tint=1.0, inset=.02):
    """Turned feet under a piece of furniture whose back is at y = 0."""
    for x in (-wide / 2 + thick / 2 + inset, wide / 2 - thick / 2 - inset):
        for y in (-deep + thick / 2 + inset, -thick / 2 - inset):
            r = thick / 2
            s.turned(x, y, [(r * .6, 0), (r * .9, high * .15), (r * .7, high * .35), (r * 1.1, high * .8), (r * 1.15, high)], mat, 10, tint)


def ring(radius, count, z=0.0, start=0.0):
    return [(radius * math.cos(start + math.tau * i / count), radius * math.sin(start + math.tau * i / count), z) for i in range(count)]


def ball(s, x, y, z, wide, deep, high, mat, folds=0, tint=1.0, steps=8, M=None):
    """A round body about its centre; sizes are half sizes, folds the depth of its unevenness."""
    metres, rows, places = TILES.get(mat, {'metres': 1})['metres'], [], []
    around = max(1, round(math.tau * max(wide, deep) / metres))
    for i in range(steps + 1):
        tilt, row = math.pi * (i / steps - .5), []
        for j in range(2 * steps):
            a = math.pi * j / steps
            px, py, pz = math.cos(tilt) * math.cos(a), math.cos(tilt) * math.sin(a), math.sin(tilt)
            swell = 1 + folds / max(wide, deep, high) * (wrinkle(px * 1.7 + x * 9, py * 1.7 + y * 9, pz + z * 9) - .4) * .5 if folds else 1
            row.append((x + wide * px * swell, y + deep * py * swell, z + high * pz * swell))
        rows.append(row)
        places.append([(j / 2 / steps * around, i / steps * math.pi * high / metres) for j in range(2 * steps + 1)])
    return s.soft(rows, mat, True, tint, places, M)
