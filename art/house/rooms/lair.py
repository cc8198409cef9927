import math

from house.furniture import barrel, crate
from house.rooms.cellar import arch, lantern
from kit.shapes import aim


def furnish(room):
    arch(room, 16.2, 2.0, 16.2, 5.6)
    with room.at(18.6, 3.7, 0, 12) as sh:                    # the nest: a mattress, rags and what is left
        sh.cushion(0, 0, .10, .95, .6, .12, 'linen', .2, .04, (.5, .42, .32), 12)
        for i in range(5):
            x, y = .8 * math.cos(i * 1.4), .6 * math.sin(i * 1.4)
            sh.cushion(x, y, .06, .34, .26, .09, 'linen', .7, .05, ((.28, .08, .07), (.25, .22, .18), (.14, .16, .17))[i % 3], 8, i)
        for i in range(11):
            x, y = 1.25 * math.cos(i * 2.4) * (.7 + .05 * i), .9 * math.sin(i * 2.4) * (.7 + .04 * i)
            bone(sh, x, y, i * 67)
        for x, y in ((.9, -.75), (-1.0, .7)):
            skull(sh, x, y)
    with room.against('N', 18.6) as sh:                      # scratched rows of lines
        for i in range(46):
            x = -.9 + (i // 5) * .2 + (i % 5) * .025
            z = 1.1 + .12 * math.sin(i // 5 * 2)
            sh.quad((x, -.004, z), (x + .006, -.004, z), (x + .012, -.004, z + .15), (x + .004, -.004, z + .16), 'linen', 1.2)
    for x, y, turn in ((13.0, 5.1, 0), (13.65, 5.15, 12)):
        with room.at(x, y, 0, turn):
            crate(room)
    with room.at(13.0, 5.1, .42):
        lantern(room, 'LairLantern', 14)
    with room.at(15.2, 2.4):
        barrel(room)
    with room.at(14.3, 2.45) as sh:
        with sh.placed(0, 0, 0, 40):
            barrel(room, .9, .3, lying=True)
    for x in (14.6, 17.5, 19.2):                             # chains from the ceiling
        with room.at(x, 3.2 + .3 * math.sin(x * 5)) as sh:
            for i in range(9 + int(x) % 4):
                sh.tube([(0, 0, 2.7 - i * .085), (0, 0, 2.7 - i * .085 - .07)], .012, 'rust', 5, M=aim(turn=i * 90))


def bone(sh, x, y, turn):
    with sh.placed(x, y, .018, turn):
        sh.tube([(-.13, 0, 0), (-.10, 0, 0), (.10, 0, 0), (.13, 0, 0)], [.022, .012, .012, .022], 'enamel', 7, (1.0, .86, .62))


def skull(sh, x, y):
    sh.cushion(x, y, .10, .075, .095, .08, 'enamel', .85, 0, (1.0, .86, .62), 9)
    sh.box(x - .045, y - .11, 0, x + .045, y - .02, .07, 'enamel', .02, tint=(1.0, .86, .62))
    for side in (-.032, .032):
        sh.cushion(x + side, y - .085, .095, .02, .016, .02, 'steel', .9, 0, .05, 6)
