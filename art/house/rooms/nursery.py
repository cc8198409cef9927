import math

from house.furniture import bed, picture, rug, shelf, table
from house.relics import doll
from kit.shapes import aim


def furnish(room):
    with room.against('W', 9.05) as sh:
        bed(room, .8, 1.5, (.30, .40, .50), mat='paint')
        for i, x in enumerate((-.22, .02, .25)):
            doll(sh, x, -.42 - .05 * (i % 2), .66, 12 * (1 - i), i + 1)
    with room.at(4.9, 7.9):
        rug(room, 2.0, 1.0, (.9, .9, 1.1))
    with room.against('N', 4.6, out=.2):
        table(room, .8, .4, .55, 'paint')
    horse(room)
    dollhouse(room)
    with room.against('S', 6.62):
        shelf(room, .8, 1.1, .28, 3, 'paint', toys)
    blocks(room)
    room.curtains('W', tint=(.30, .42, .55))
    with room.against('S', 6.62, 1.72):
        picture(room, 'portrait_child', .45, .58, 'paint')


def toys(sh, start, end, y, z):
    x = start + .06
    while x < end - .1:
        color = sh.random.choice(((.55, .12, .08), (.15, .25, .45), (.6, .45, .12), (.16, .32, .18)))
        kind = sh.random.random()
        if kind < .4:
            sh.turned(x, y, [(0, z), (.05, z + .01), (.06, z + .06), (.05, z + .11), (0, z + .12)], 'enamel', 12, color)
        elif kind < .7:
            sh.box(x - .05, y - .05, z, x + .05, y + .05, z + .1, 'paint', .006, tint=color)
        else:
            sh.turned(x, y, [(.035, z), (.04, z + .02), (.012, z + .06), (.03, z + .09), (.03, z + .13), (0, z + .15)], 'enamel', 10, color)
        x += .15


def horse(room):
    with room.at(2.45, 7.72) as sh:                          # before the window, out of the way from door to door
        for x in (-.14, .14):
            arc = [(x, -.55 + i * .11, .02 + .10 * (abs(i - 5) / 5) ** 2) for i in range(11)]
            sh.tube(arc, .018, 'wood', 6, (1.3, .4, .3))
        for x in (-.12, .12):
            for y, lean in ((-.24, -.08), (.24, .08)):
                sh.tube([(x, y + lean, .06), (x * .7, y, .48)], [.022, .035], 'paint', 8)
        sh.cushion(0, 0, .56, .13, .34, .13, 'paint', .8, 0)
        sh.tube([(0, -.26, .62), (0, -.40, .84), (0, -.44, .90)], [.10, .07, .06], 'paint', 10)
        sh.tube([(0, -.40, .92), (0, -.60, .80)], [.075, .045], 'paint', 10)
        for x in (-.035, .035):
            sh.tube([(x, -.39, .96), (x * 1.3, -.38, 1.03)], [.018, .005], 'paint', 6)
        sh.cushion(0, -.32, .86, .018, .09, .13, 'linen', .7, .02, (.3, .16, .08), 7)
        sh.tube([(0, .33, .60), (0, .42, .52), (0, .44, .34)], [.03, .035, .01], 'linen', 7, (.3, .16, .08))
        sh.cushion(0, 0, .69, .12, .13, .03, 'leather', .7, 0, (.5, .1, .08), 6)
        sh.tube([(-.14, -.40, .82), (.14, -.40, .82)], .012, 'wood', 6)
        room.solid(-.18, -.6, 0, .18, .5, .9)


def dollhouse(room):
    with room.against('S', 4.4) as sh:
        sh.box(-.45, -.42, 0, .45, -.02, .4, 'wood', .008)
        with sh.placed(0, 0, .4):
            for x in (-.38, .365, -.01):
                sh.box(x, -.36, 0, x + .015, -.04, .5, 'paint', .002)
            for z in (0, .25, .5):
                sh.box(-.38, -.36, z, .38, -.04, z + .012, 'paint', .002)
            sh.quad((-.38, -.05, 0), (.38, -.05, 0), (.38, -.05, .5), (-.38, -.05, .5), 'paper_rose', 1)
            for k in (-1, 1):
                sh.box(0, -.40, 0, .50, 0, .014, 'wood', .003, tint=(1.6, .6, .5), M=aim(0, 0, .78) @ aim(turn=90 - k * 57, axis='Y') if k > 0 else aim(0, 0, .78) @ aim(turn=90 + 57, axis='Y'))
        room.solid(-.45, -.42, 0, .45, 0, 1.0)


def blocks(room):
    with room.at(5.6, 7.5) as sh:
        for i in range(7):
            x, y = .35 * math.cos(i * 2.4) * (i % 3 + 1) / 3, .3 * math.sin(i * 2.4) * (i % 3 + 1) / 3
            sh.box(-.04, -.04, 0, .04, .04, .08, 'paint', .005, tint=((.7, .2, .15), (.2, .3, .6), (.8, .65, .2))[i % 3], M=aim(x, y, 0, i * 31), skip='-z')
