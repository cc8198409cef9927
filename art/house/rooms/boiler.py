import math

from house.furniture import barrel, crate, hanging_lamp
from house.rooms.cellar import pipe
from kit.shapes import aim


def furnish(room):
    with room.at(11.5, 9.4, 0, 0) as sh:                     # stands free, so that the player can run around it
        for y in (-.62, .55):
            sh.box(-.75, y, 0, .75, y + .12, .34, 'brick', .01)
        body = aim(0, 1.05, 1.10) @ aim(turn=90, axis='X')
        sh.turned(0, 0, [(0, -.06), (.4, -.02), (.70, .10), (.74, .14), (.74, 1.96), (.70, 2.0), (.4, 2.12), (0, 2.16)], 'rust', 28, M=body)
        for z in (.16, .80, 1.45, 1.94):
            sh.turned(0, 0, [(.74, z - .03), (.77, z - .025), (.77, z + .025), (.74, z + .03)], 'steel', 28, .5, body)
            for i in range(20):
                a = math.tau * i / 20
                if -1.06 < math.sin(a) < .98:
                    x, height = .775 * math.cos(a), 1.10 + .775 * math.sin(a)
                    sh.box(x - .012, 1.05 - z - .012, height - .012, x + .012, 1.05 - z + .012, height + .012, 'steel', 0, tint=.6)
        front = -1.1
        sh.box(-.30, front - .03, .62, .30, front + .05, 1.10, 'steel', .02, tint=.3)
        sh.box(-.24, front - .05, .67, .24, front - .02, 1.05, 'steel', .012, tint=.4)
        fire = room.glow('BoilerFire')
        for i in range(5):
            fire.box(-.17 + i * .075, front - .056, .72, -.135 + i * .075, front - .049, .98, 'flame', 0)
        fire.build()['shade'] = 1
        room.lamp('BoilerGlow', 0, front - .32, .85, 55, (1, .33, .08), .16)
        for x in (-.36, .36):
            sh.turned(0, 0, [(.085, 0), (.09, .02), (.08, .035)], 'iron', 16, M=aim(x, front + .07, 1.42) @ aim(turn=90, axis='X'))
            sh.turned(0, 0, [(.078, .034), (0, .035)], 'enamel', 16, M=aim(x, front + .07, 1.42) @ aim(turn=90, axis='X'))
        room.solid(-.78, -1.12, 0, .78, 1.1, 1.9)
    pipe(room, [(11.5, 9.8, 1.8), (11.5, 9.8, 2.45), (11.5, 13.3, 2.45)], .13, 'steel')
    pipe(room, [(11.2, 8.8, 1.8), (11.2, 8.8, 2.35), (9.1, 8.8, 2.35)], .06)
    pipe(room, [(11.8, 8.8, 1.8), (11.8, 8.8, 2.3), (14.1, 8.8, 2.3), (14.1, 12.0, 2.3), (14.1, 12.0, 1.6)], .05)
    for z, r in ((2.5, .05), (2.38, .03)):
        pipe(room, [(9.15, 5.9, z), (9.15, 13.3, z)], r)
    with room.against('S', 12.6) as sh:                      # coal
        sh.box(-.9, -1.0, 0, -.85, 0, .6, 'planks', .006)
        sh.box(.85, -1.0, 0, .9, 0, .6, 'planks', .006)
        sh.box(-.9, -1.05, 0, .9, -1.0, .45, 'planks', .006)
        rows = [[(-.85 + j * .1, -1.0 + i * .1, .28 + .03 * i + .05 * math.sin(j * 5.3 + i * 3.1) + .03 * math.sin(j * 11 + i * 7)) for j in range(18)] for i in range(11)]
        sh.soft(rows, 'steel', tint=.08)
        room.solid(-.9, -1.05, 0, .9, 0, .6)
        sh.tube([(1.05, -.35, .02), (1.15, -.04, 1.05)], .014, 'planks', 6)
        sh.box(.93, -.45, 0, 1.15, -.36, .26, 'steel', .01, tint=.4)
    with room.at(9.6, 6.5):
        barrel(room, .9, .30)
    with room.at(9.5, 13.0, 0, 5):
        crate(room)
    with room.at(12.7, 12.2, 2.7):                           # behind the boiler, where switch and valve are
        hanging_lamp(room, 'BoilerBulb', 11, .4, (1, .66, .36), True)
