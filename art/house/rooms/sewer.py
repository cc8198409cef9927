import math

from house.furniture import crate
from house.relics import shoe
from kit.shapes import aim


def furnish(room):
    sh = room.things
    for y in (13.5, 15.0, 16.5, 18.0):                       # ribs of the tunnel
        for a, b in ((3.9, 4.02), (5.38, 5.5)):
            sh.box(a, y - .12, 0, b, y + .12, 2.7, 'brick', .01, skip='-z+z')
        sh.box(3.9, y - .125, 2.5, 5.5, y + .125, 2.7, 'brick', .01, skip='+z-x+x')
    rows = [[(4.70 + side * (.36 + .07 * math.sin(i * 1.3 + side) + .03 * math.sin(i * 3.1)) * min(1, (i + .3) / 3), 11.4 + i * .38, .010) for side in (-1, 0, 1)] for i in range(21)]
    sh.soft(rows, 'enamel', tint=(.035, .040, .038))         # a little water on the floor
    for i in range(9):
        a, r = i * 2.1, .3 + .1 * (i % 4)
        sh.box(-.11, -.055, 0, .11 - .06 * (i % 2), .055, .062, 'flagstone', .010, '-z', (.62, .30, .22), aim(4.3 + r * 2 * math.cos(a), 10.4 + r * 2 * math.sin(a), 0, i * 71))      # fallen bricks
    with room.at(5.7, 11.5, 0, 20):
        crate(room, .5, .4, .35)
    for i, tint in enumerate(((.34, .06, .05), (.10, .12, .20), (.30, .18, .08), (.08, .08, .08), (.40, .30, .20), (.12, .20, .12), (.34, .06, .05))):
        for side in (-1, 1):                                 # pairs of children's shoes; the last one is single
            if i < 6 or side > 0:
                shoe(sh, 6.02 - .02 * (i * 3 % 4) - .015 * side, 9.45 + i * .25 + side * .047, 0, -90 + 6 * math.sin(i * 4 + side), tint)
    with room.at(4.7, 18.6, 1.7):                            # moonlight at the end of the tunnel
        room.lamp('SewerMoon', 0, 0, 0, 34, (.45, .62, 1), .3)
    night = room.glow('SewerNight')
    night.quad((3.9, 18.97, 0), (5.5, 18.97, 0), (5.5, 18.97, 2.7), (3.9, 18.97, 2.7), 'sky')
    night.build()['outside'] = 1
