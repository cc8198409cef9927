import math

from house.furniture import crate


def furnish(room):
    sh = room.things
    for y in (13.5, 15.0, 16.5, 18.0):                       # ribs of the tunnel
        for a, b in ((3.9, 4.02), (5.38, 5.5)):
            sh.box(a, y - .12, 0, b, y + .12, 2.7, 'brick', .01, skip='-z+z')
        sh.box(3.9, y - .12, 2.5, 5.5, y + .12, 2.7, 'brick', .01, skip='+z-x+x')
    sh.quad((4.35, 12.0, .012), (5.05, 12.0, .012), (5.05, 19.0, .012), (4.35, 19.0, .012), 'steel', .12)      # a rest of water
    for i in range(9):
        a, r = i * 2.1, .3 + .1 * (i % 4)
        sh.cushion(4.7 + r * 2 * math.cos(a), 10.5 + r * 2 * math.sin(a), .02, .14, .1, .05, 'concrete', .8, .03, .6, 6, i)
    with room.at(5.7, 11.5, 0, 20):
        crate(room, .5, .4, .35)
    with room.at(4.7, 18.6, 1.7):                            # the night at its end
        room.lamp('SewerMoon', 0, 0, 0, 34, (.45, .62, 1), .3)
    night = room.glow('SewerNight')
    night.quad((3.9, 18.97, 0), (5.5, 18.97, 0), (5.5, 18.97, 2.7), (3.9, 18.97, 2.7), 'sky', fit=True)
    night.build()['outside'] = 1
