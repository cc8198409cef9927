import math

from house.furniture import candle, crate
from house.relics import hung, mask
from house.rooms.attic import beams
from kit.shapes import aim


def furnish(room):
    beams(room, 12.4, 18.4)
    with room.at(15.2, 5.8) as sh:                           # signs in chalk and wax
        for r in (1.25, 1.12):
            ring(sh, r, .02)
        points = [(1.12 * math.cos(math.tau * i / 7 + .3), 1.12 * math.sin(math.tau * i / 7 + .3)) for i in range(7)]
        for i in range(7):
            line(sh, points[i], points[(i + 3) % 7], .012)
        for x, y in points:
            candle(sh, x * 1.16, y * 1.16, .0, .05 + .07 * abs(math.sin(x * 9)), .022)
        flames = room.glow('RitualFlames')
        for x, y in points:
            z = .05 + .07 * abs(math.sin(x * 9))
            flames.turned(x * 1.16, y * 1.16, [(0, z), (.007, z + .008), (.008, z + .016), (0, z + .04)], 'flame', 6)
        flames.build()['shade'] = 1
        room.lamp('RitualCandles', 0, 0, .34, 26, (1, .42, .13), .22)
    with room.against('E', 7.6):
        crate(room)
    with room.against('W', 7.4) as sh:                       # drawn on the wall
        for i in range(5):
            with sh.placed(-.5 + i * .25, -.004, 1.35 + .1 * math.sin(i * 2)):
                for j in range(3):
                    a = i * 1.7 + j * 2.1
                    sh.quad((-.06 * math.cos(a) - .006, 0, -.08 * math.sin(a)), (-.06 * math.cos(a) + .008, 0, -.08 * math.sin(a)), (.06 * math.cos(a) + .008, 0, .08 * math.sin(a)), (.06 * math.cos(a) - .006, 0, .08 * math.sin(a)), 'linen', (.5, .05, .03))
    for along, long in ((13.3, 1.5), (15.5, 1.3)):           # banners with the monster's face
        with room.against('N', along) as sh:
            rows = [[(-.28 + j * .056, -.03 - .012 * math.sin(j * 1.9 + i * .3), 2.3 - long + (.05 * (j % 3) if not i else 0) + i * long / 10) for j in range(11)] for i in range(11)]
            sh.soft(rows, 'linen', tint=(.30, .035, .03))
            sh.tube([(-.34, -.03, 2.3), (.34, -.03, 2.3)], .014, 'planks', 6)
            mask(sh, aim(0, -.05, 1.85), 1.15)
    for i, kind in enumerate(('bones', 'mask', 'bones', 'doll', 'bones', 'mask', 'bones')):
        a = i * math.tau / 7
        hung(room.things, 15.2 + 1.05 * math.cos(a), 5.8 + 1.05 * math.sin(a), 3.15, 2.1 + .16 * (i % 3), kind, i)
    with room.at(13.2, 4.0) as sh:                           # skulls of small animals on a cloth
        sh.box(-.35, -.35, 0, .35, .35, .01, 'linen', .004, '-z', (.34, .05, .05))
        for i in range(4):
            x, y = .2 * math.cos(i * 1.7), .2 * math.sin(i * 1.7)
            sh.cushion(x, y, .045, .035, .05, .035, 'enamel', .8, 0, (1.0, .88, .66), 7)
            sh.cushion(x, y - .055, .03, .018, .035, .018, 'enamel', .8, 0, (1.0, .88, .66), 6)


def ring(sh, r, wide):
    count = 36
    for i in range(count):
        a, b = math.tau * i / count, math.tau * (i + 1) / count
        sh.quad((r * math.cos(a), r * math.sin(a), .003), ((r + wide) * math.cos(a), (r + wide) * math.sin(a), .003),
                ((r + wide) * math.cos(b), (r + wide) * math.sin(b), .003), (r * math.cos(b), r * math.sin(b), .003), 'linen', 1.7)


def line(sh, a, b, wide):
    length = math.hypot(b[0] - a[0], b[1] - a[1])
    x, y = -(b[1] - a[1]) / length * wide, (b[0] - a[0]) / length * wide
    sh.quad((a[0] - x, a[1] - y, .003), (b[0] - x, b[1] - y, .003), (b[0] + x, b[1] + y, .003), (a[0] + x, a[1] + y, .003), 'linen', 1.7)
