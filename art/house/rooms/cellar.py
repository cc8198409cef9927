"""Arches, lanterns and pipes, which several cellar rooms have."""
import math

from kit.shapes import aim


def arch(room, x0, y0, x1, y1, springing=1.95, high=2.7, thick=.4, mat='brick'):
    """A brick arch between two points below the ceiling, with its piers. It has no solid shapes, so it begins above everybody's head."""
    sh = room.things
    length, turn = math.hypot(x1 - x0, y1 - y0), math.degrees(math.atan2(y1 - y0, x1 - x0))
    with room.at(x0, y0, 0, turn):
        half, t, count = length / 2, thick / 2, 12
        under = [(half - math.cos(math.pi * i / count) * half, springing + math.sin(math.pi * i / count) * (high - springing - .25)) for i in range(count + 1)]
        for (ax, az), (bx, bz) in zip(under, under[1:]):
            sh.quad((ax, -t, az), (ax, t, az), (bx, t, bz), (bx, -t, bz), mat)
            sh.quad((ax, -t, az), (bx, -t, bz), (bx, -t, high), (ax, -t, high), mat)
            sh.quad((bx, t, bz), (ax, t, az), (ax, t, high), (bx, t, high), mat)
        for x in (0, length - .12):
            sh.box(x, -t - .03, springing - .16, x + .12, t + .03, springing + .02, mat, .015)


def lantern(room, name, power, color=(1, .50, .18)):
    """A stable lantern that stands on its origin or hangs there."""
    sh = room.things
    sh.turned(0, 0, [(0, 0), (.07, 0), (.075, .03), (.05, .05)], 'rust', 12)
    sh.turned(0, 0, [(.05, .20), (.07, .21), (.04, .26), (0, .27)], 'rust', 12)
    for i in range(4):
        a = math.tau * (i + .5) / 4
        sh.tube([(.06 * math.cos(a), .06 * math.sin(a), .04), (.06 * math.cos(a), .06 * math.sin(a), .21)], .004, 'rust', 4)
    sh.tube([(-.06, 0, .22), (-.05, 0, .32), (0, 0, .35), (.05, 0, .32), (.06, 0, .22)], .004, 'rust', 4)
    flame = room.glow(name + 'Flame')
    flame.turned(0, 0, [(0, .05), (.016, .07), (.018, .09), (0, .15)], 'flame', 8)
    flame.build()['shade'] = 1
    room.lamp(name, 0, 0, .12, power, color, .03)


def chain(sh, high, low, thick=.003):
    """A chain that hangs from one height to another: rings, with bars between them."""
    count = round((high - low) / thick / 18)
    step = (high - low) / count
    ring = [(0, thick * 3.5 * math.cos(math.tau * i / 6), (step / 2 + thick) * 1.15 * math.sin(math.tau * i / 6)) for i in range(7)]
    bar = [(0, 0, -step / 2 - thick), (0, 0, step / 2 + thick)]
    for i in range(count):
        sh.tube(bar if i % 2 else ring, thick, 'rust', 3, capped=False, M=aim(0, 0, low + (i + .5) * step, i * 45))


def hanging_lantern(room, name, power, drop=.75):
    """A lantern that hangs from the ceiling, at the origin. Unlike one on a table, it lights the floor."""
    chain(room.things, 0, .35 - drop)
    with room.at(0, 0, -drop):
        lantern(room, name, power)
        room.spill(name, 0, 0, -.10, .45, .07)


def pipe(room, points, r=.05, mat='rust', flanges=True):
    """A pipe with flanges at its bends."""
    sh = room.things
    sh.tube(points, r, mat, 10)
    for point in points[1:-1] if flanges else ():
        sh.cushion(*point, r * 1.5, r * 1.5, r * 1.5, mat, .9, 0, .9, 6)
