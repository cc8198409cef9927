import math

from house.furniture import barrel, chair, crate, hanging_lamp, jars, leaf, litter, table, wardrobe
from kit.shapes import aim


def furnish(room):
    with room.at(15.5, 10.3) as sh:
        table(room, 1.8, .9, .78, 'planks')
        sh.box(-.25, -.16, .78, .25, .16, .81, 'wood', .006)
        sh.box(-.10, -.012, .811, .09, .012, .814, 'steel', .001)
        sh.box(.09, -.014, .811, .20, .014, .83, 'wood', .004)
        sh.turned(.6, .2, [(.10, .78), (.15, .86), (.16, .88)], 'enamel', 16)
        sh.turned(.6, .2, [(.155, .88), (.10, .80), (0, .79)], 'enamel', 16)
    with room.at(15.2, 9.5, 0, 170):
        chair(room, 'paint_green')
    with room.at(15.5, 10.3, 3.0):
        hanging_lamp(room, 'KitchenLamp', 32, .95)
    litter(room.things, 17.0, 9.1, .6, 6, 3)
    stove(room)
    sink(room)
    with room.against('W', 9.5):                             # the larder, a hiding place
        wardrobe(room, 1.0, 2.1, .62, 20, False, 1.0, 'paint_green')
    with room.against('W', 8.2) as sh:                       # shelf with jars
        for z in (1.35, 1.75):
            sh.box(-.45, -.22, z - .025, .45, 0, z, 'wood', .005)
            jars(sh, -.42, .42, -.11, z)
        sh.box(-.45, -.4, .0, .45, 0, .9, 'paint_green', .006)
        for k in (-1, 1):
            with sh.placed(k * .44, -.41):
                leaf(sh, -k, .43, .08, .86, 'paint_green')
        room.solid(-.45, -.42, 0, .45, 0, .9)
    with room.at(13.1, 12.5):
        barrel(room, .7, .26)
    with room.at(15.0, 8.0):
        crate(room, .5, .4, .35, open_=True)
    hooks(room)
    room.stain(13.95, 12.25, 1.0, 1.0, 40)
    with room.against('S', 15.6, 1.55) as sh:                # knives
        sh.box(-.65, -.03, 0, .65, 0, .06, 'planks', .005, skip='+y')
        for i, (wide, long) in enumerate(((.03, .24), (.024, .18), (.09, .17), (.036, .30), (.02, .15), (.10, .20), (.03, .22))):
            x = -.54 + i * .18
            sh.box(x - wide / 2, -.042, -.04 - long, x + wide / 2, -.038, -.02, 'steel', .001, tint=1.2)
            sh.box(x - .013, -.05, -.02, x + .013, -.031, .11, 'wood', .005, tint=.5)


def hooks(room):
    """Two large pieces of meat, wrapped in cloth, that hang from hooks."""
    with room.against('E', 10.4) as sh:
        for x in (-.62, .62):
            sh.tube([(x, 0, 2.30), (x, -.36, 2.30)], .016, 'iron', 6)
        sh.tube([(-.72, -.34, 2.32), (.72, -.34, 2.32)], .018, 'iron', 8)
        for x, long, wide, seed in ((-.36, 1.30, .19, 1), (.22, .95, .16, 4)):
            sh.tube([(x, -.34, 2.34), (x + .03, -.34, 2.30), (x, -.34, 2.20), (x, -.34, 2.12)], .008, 'steel', 6)
            rows = []
            for i in range(17):
                t = i / 16                                   # from the bottom up
                r = wide * (math.sin(math.pi * min(1, t * 1.15 + .04)) ** .55 if t < .85 else .32 - (t - .85) * 1.2) * (1 - .13 * (i % 4 == 0))
                turns = [math.tau * j / 20 for j in range(20)]
                rows.append([(x + r * (1 + .07 * math.sin(a * 4 + seed + t * 5)) * math.cos(a), -.34 + r * .8 * math.sin(a), 2.16 - long + t * long) for a in turns])
            sh.soft(rows[5:], 'linen', True, (.80, .72, .58))
            for low, tint in ((4, (.66, .50, .40)), (3, (.50, .30, .23)), (2, (.38, .16, .12)), (1, (.28, .08, .06))):      # soaked with blood from below
                sh.soft(rows[low:low + 2], 'linen', True, tint)
            sh.soft([[(x, -.34, 2.155 - long)] * 20, *rows[:2]], 'linen', True, (.22, .05, .04))
            sh.tube([(x, -.34, 2.06), (x + .004, -.34, 2.16), (x, -.34, 2.19)], [.032, .020, .027], 'enamel', 8, (1.0, .84, .62))       # the bone that it hangs by
            for k in range(3):
                sh.tube([(x + .030 * math.cos(a), -.34 + .030 * math.sin(a), 2.105 + k * .012) for a in (math.tau * j / 8 for j in range(9))], .005, 'linen', 4, (.5, .38, .22))
            for i in (4, 8, 12):
                sh.tube([(px + (px - x) * .04, py + (py + .34) * .04, pz) for px, py, pz in (*rows[i], rows[i][0])], .006, 'linen', 4, (.5, .38, .22))
        room.solid(-.6, -.54, 0, .42, 0, 2.3)
        sh.turned(-.36, -.34, [(.10, 0), (.17, .09), (.18, .11)], 'enamel', 16)
        sh.turned(-.36, -.34, [(.175, .11), (.165, .07)], 'enamel', 16)
        sh.turned(-.36, -.34, [(.165, .07), (0, .07)], 'steel', 16, (.20, .012, .010))


def stove(room):
    with room.against('N', 13.9) as sh:
        sh.box(-.55, -.62, .12, .55, -.04, .86, 'steel', .012, tint=(.28, .28, .30))
        sh.box(-.60, -.66, .86, .60, 0, .90, 'steel', .01, tint=(.4, .4, .42))
        for x in (-.5, .5):
            for y in (-.57, -.1):
                sh.turned(x, y, [(.03, 0), (.02, .05), (.04, .12)], 'steel', 8, .4)
        for x, z, w, h in ((-.27, .18, .46, .36), (.27, .18, .46, .36), (-.27, .60, .46, .2), (.27, .60, .46, .2)):
            sh.box(x - w / 2, -.64, z, x + w / 2, -.62, z + h, 'steel', .008, tint=(.36, .36, .38))
            sh.tube([(x - .1, -.665, z + h - .04), (x + .1, -.665, z + h - .04)], .009, 'iron', 6)
        for x in (-.28, .28):
            for y in (-.46, -.2):
                sh.turned(x, y, [(.10, .90), (.10, .908), (0, .909)], 'steel', 16, .25)
        sh.turned(-.28, -.2, [(.11, .91), (.125, .93), (.125, 1.06), (.13, 1.07)], 'enamel', 16, (.5, .55, .6))
        sh.turned(-.28, -.2, [(.12, 1.07), (.115, .94), (0, .93)], 'steel', 16, .5)
        sh.tube([(.0, -.14, .9), (.0, -.14, 2.30), (.0, -.13, 2.38), (.0, -.08, 2.44), (.0, .05, 2.45)], .075, 'steel', 12, .35)
        sh.turned(0, 0, [(.078, .0), (.125, .002), (.120, .014), (.080, .018)], 'steel', 18, .30, aim(0, 0, 2.45) @ aim(turn=90, axis='X'))
        for z in (1.45, 2.02):
            sh.turned(0, -.14, [(.075, z - .016), (.081, z - .012), (.081, z + .012), (.075, z + .016)], 'steel', 14, .5)
        for i in range(4):                                   # pans on the wall
            x = -1.36 + i * .2
            sh.turned(0, 0, [(0, 0), (.08, .004), (.09, .03)], 'iron', 14, .7, aim(x, -.04, 1.5) @ aim(turn=-90, axis='X'))
            sh.tube([(x, -.02, 1.58), (x, -.015, 1.74)], .008, 'iron', 5)
        sh.tube([(-1.46, -.03, 1.75), (-.66, -.03, 1.75)], .01, 'iron', 6)
        room.solid(-.58, -.64, 0, .58, 0, .9)


def sink(room):
    with room.against('N', 15.6) as sh:
        sh.box(-.75, -.56, .08, .75, -.02, .82, 'paint_green', .006)
        for x in (-.37, .37):
            with sh.placed(x + .35, -.572):
                leaf(sh, -1, .70, .12, .80, 'paint_green')
        for x0, x1, y0, y1 in ((-.8, -.42, -.6, 0), (.42, .8, -.6, 0), (-.42, .42, -.6, -.52), (-.42, .42, -.1, 0)):
            sh.box(x0, y0, .82, x1, y1, .87, 'enamel', .006)
        sh.box(-.42, -.52, .64, .42, -.10, .65, 'enamel', 0, skip='-z')
        for a, b in (((-.42, -.52), (.42, -.52)), ((.42, -.10), (-.42, -.10)), ((-.42, -.10), (-.42, -.52)), ((.42, -.52), (.42, -.10))):
            sh.quad((*b, .65), (*a, .65), (*a, .822), (*b, .822), 'enamel')
        sh.tube([(0, -.04, .87), (0, -.04, 1.08), (0, -.1, 1.12), (0, -.22, 1.10), (0, -.23, 1.05)], .014, 'iron', 8)
        for x in (-.1, .1):
            sh.tube([(x, -.05, .87), (x, -.05, .95)], .012, 'iron', 6)
            sh.tube([(x - .035, -.05, .95), (x + .035, -.05, .95)], .008, 'iron', 6)
        for i in range(5):
            sh.turned(0, 0, [(0, 0), (.06, 0), (.11, .012), (.11, .016), (.06, .005), (0, .005)], 'enamel', 14, M=aim(.55 + i * .025, -.3, .98) @ aim(turn=80, axis='Y'))
        room.solid(-.78, -.58, 0, .78, 0, .87)
