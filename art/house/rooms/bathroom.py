import math

from house import plan
from house.furniture import hanging_lamp, jars, shelf
from house.relics import footprint
from kit.shapes import aim


def furnish(room):
    tub(room)
    basin(room)
    toilet(room)
    with room.at(4.6, 11.3, 2.8):
        hanging_lamp(room, 'BathroomLamp', 15, .45, (.85, .95, .75))
    with room.against('S', 3.2, 1.2) as sh:                  # towel rail
        sh.tube([(-.35, 0, 0), (-.35, -.08, 0), (.35, -.08, 0), (.35, 0, 0)], .011, 'iron', 8)
        rows = [[(-.2 + j * .04, -.095 - .012 * math.sin(j * 1.7 + i), -.75 + i * .095) for j in range(11)] for i in range(9)]
        sh.soft(rows, 'linen', tint=(.8, .78, .7))
    with room.at(4.9, 12.0) as sh:
        sh.box(-.45, -.3, 0, .45, .3, .012, 'linen', .005, tint=(.5, .42, .38), skip='-z')
    with room.against('W', 9.95, 0, .06) as sh:              # pipes
        for x in (.02, .1):
            sh.tube([(x, -.02, 0), (x, -.02, 2.8)], .02, 'rust', 8)
    soaked(room)
    with room.against('N', 3.9):
        shelf(room, .7, 1.3, .26, 4, 'paint', jars)
    for i in range(11):                                      # wet footprints that lead away from the tub
        t = i / 10
        footprint(room.things, 3.2 + t * 3.8, 12.0 - t * .35 + (.09 if i % 2 else -.09), 85 + 7 * math.sin(i * 2), i % 2)


def soaked(room):
    """The stained ceiling around the hole below the loft. The boards and plaster in the hole are a thing of the game, because they can fall."""
    x0, y0, x1, y1 = plan.BROKEN[plan.ATTIC][0]
    room.stain((x0 + x1) / 2, (y0 + y1) / 2, 2.6, 2.6, hole=((x1 - x0) / 2, (y1 - y0) / 2))


def curtain(sh):
    """A shower curtain, half drawn around the tub."""
    rail = [(.95, .40, 2.0), (.95, -.48, 2.0), (-.9, -.48, 2.0)]
    sh.tube(rail, .012, 'iron', 6)
    rows = []
    for i in range(12):
        t = i / 11
        rows.append([(-.86 + j * .021 * (1 + .1 * (1 - t)), -.48 - .036 * math.sin(j * .55 + t) * (1 - .5 * t), .16 + t * 1.82) for j in range(42)])
    sh.soft(rows, 'linen', tint=(1.0, 1.0, .86))
    sh.soft([[(x, y + .008, z) for x, y, z in row[::-1]] for row in rows], 'linen', tint=(.9, .9, .78))
    for j in range(7):
        sh.turned(0, 0, [(.02, -.004), (.024, 0), (.02, .004)], 'iron', 8, M=aim(-.84 + j * .14, -.48, 1.99) @ aim(turn=90, axis='Y'))


def oval(wide, deep, z):
    """The outline of the tub, nearly a box."""
    turns = [math.tau * j / 28 for j in range(28)]
    return [(wide * math.copysign(abs(math.cos(a)) ** .6, math.cos(a)), deep * math.copysign(abs(math.sin(a)) ** .6, math.sin(a)), z) for a in turns]


def water(sh):
    """The dark water in the tub, with hair in it."""
    ring = oval(.76, .35, .47)
    sh.soft([ring, [(0, 0, .47)] * 28], 'steel', True, (.10, .055, .045))
    for i in range(16):
        a, long = i * 2.4, .16 + .05 * (i % 4)
        sh.tube([(.25 + r * long * math.cos(a + r * .9), r * long * .7 * math.sin(a + r * .9), .473) for r in (.1, .4, .7, 1)], [.006, .005, .004, .002], 'linen', 4, .04)


def tub(room):
    with room.against('W', 12.1, out=.42) as sh:
        rows, inner = [], []
        for share, z in ((.62, .12), (.80, .16), (.93, .30), (.98, .50), (1.0, .58), (1.05, .60), (1.05, .62)):
            rows.append(oval(.82 * share, .38 * share, z))
        for share, z in ((1.05, .62), (.97, .62), (.94, .50), (.88, .30), (.74, .19), (0, .17)):
            inner.append(oval(.82 * share, .38 * share, z))
        sh.soft(rows, 'enamel', True)
        sh.soft(inner, 'enamel', True, (.52, .27, .19))
        water(sh)
        curtain(sh)
        for x in (-.52, .52):
            for y in (-.24, .24):
                sh.turned(x, y, [(.03, 0), (.045, .03), (.02, .08), (.05, .2)], 'iron', 8)
        sh.tube([(.72, .36, .0), (.72, .36, .75), (.66, .24, .78), (.60, .16, .74)], .016, 'iron', 8)
        room.solid(-.86, -.4, 0, .86, .4, .62)


def basin(room):
    with room.against('N', 5.2) as sh:
        sh.turned(0, -.26, [(.10, 0), (.11, .04), (.07, .10), (.06, .55), (.10, .68)], 'enamel', 14)
        sh.turned(0, -.27, [(.10, .66), (.22, .74), (.29, .82), (.30, .86)], 'enamel', 22)
        sh.turned(0, -.27, [(.285, .86), (.24, .79), (.10, .73), (0, .72)], 'enamel', 22, (.8, .74, .62))
        sh.box(-.26, -.10, .76, .26, 0, .89, 'enamel', .02)
        sh.tube([(0, -.06, .88), (0, -.06, .97), (0, -.17, .98), (0, -.18, .94)], .013, 'iron', 8)
        for x in (-.1, .1):
            sh.turned(x, -.06, [(.012, .88), (.012, .93), (.03, .935), (.03, .95), (0, .955)], 'iron', 8)
        room.solid(-.3, -.56, 0, .3, 0, .88)


def toilet(room):
    with room.against('S', 7.05) as sh:
        sh.turned(0, -.38, [(.12, 0), (.13, .05), (.10, .16), (.17, .32), (.205, .38), (.205, .40)], 'enamel', 18)
        sh.turned(0, -.38, [(.21, .40), (.215, .425), (.14, .43)], 'wood', 18)
        sh.turned(0, -.38, [(.14, .43), (.11, .32), (0, .25)], 'enamel', 18, (.6, .5, .36))
        sh.box(-.22, -.17, 1.55, .22, 0, 1.85, 'wood', .012)
        sh.tube([(0, -.1, 1.55), (0, -.06, .5), (0, -.2, .36)], .025, 'iron', 8)
        sh.tube([(.17, -.12, 1.6), (.17, -.14, 1.1)], .004, 'iron', 5)
        sh.turned(.17, -.14, [(.012, 1.02), (.02, 1.06), (.006, 1.1)], 'wood', 8)
        room.solid(-.21, -.6, 0, .21, 0, .45)
