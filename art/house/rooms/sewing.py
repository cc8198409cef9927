import math

from house.furniture import chair, lamp, picture, shelf, table, trunk, wardrobe
from house.relics import mask
from kit.shapes import aim, wrinkle


def furnish(room):
    with room.against('N', 15.5, out=.5) as sh:
        table(room, 1.3, .6, .75)
        machine(sh, -.2, 0, .75)
        with room.at(.5, .1, .75):
            lamp(room, 'SewingLamp', 26, .85)
    with room.at(15.5, 11.75):
        chair(room)
    with room.against('E', 8.9):                             # a hiding place
        wardrobe(room, 1.2, 2.05, .6, 30)
    with room.against('N', 13.3):
        shelf(room, 1.3, 2.0, .4, 6, 'wood', cloth)
    for x, y in ((14.1, 10.7), (18.2, 11.3), (14.4, 12.5), (17.5, 12.35)):      # tailor's dummies, all turned towards the door
        with room.at(x, y, 0, math.degrees(math.atan2(12.4 - x, y - 11.5))) as sh:
            dummy(room, sh)
            if x == 17.5:
                gown(sh)
    with room.against('E', 12.45):
        trunk(room, 1.1, .65, .6)
    with room.at(15.6, 9.6) as sh:                           # work table with cloth; it leaves a way past the dummy with the face
        table(room, 1.5, .8, .78)
        rows = [[(-.7 + j * .1, -.3 + i * .08 - .03 * math.sin(j), .785 + .014 * (1 + math.sin(j * 1.3 + i * .8))) for j in range(12)] for i in range(8)]
        sh.soft(rows, 'linen', tint=(.42, .09, .10))
        for i in range(4):
            sh.turned(.5 + .1 * (i % 2), -.2 + i * .12, [(.024, .78), (.024, .784), (.012, .79), (.016, .82), (.012, .85), (.024, .856), (0, .86)], 'linen', 8, ((.5, .1, .1), (.1, .2, .4), (.5, .42, .2), (.2, .3, .16))[i])
    room.boards('N', 0, 3)
    room.curtains('N', tint=(.60, .52, .40))
    for side, along, mat in (('S', 13.6, 'portrait_lady'), ('W', 10.3, 'portrait_child')):
        with room.against(side, along, 1.65):
            picture(room, mat, .45, .6)
    with room.at(17.0, 10.6, 2.8) as sh:                     # trapdoor above the ladder
        sh.box(-.5, -.5, -.04, .5, .5, 0, 'planks', .006, skip='+z')
        sh.box(-.56, -.56, -.05, .56, -.5, 0, 'paint', .006, skip='+z')
        sh.box(-.56, .5, -.05, .56, .56, 0, 'paint', .006, skip='+z')


def machine(sh, x, y, z):
    sh.box(x - .22, y - .09, z, x + .22, y + .09, z + .04, 'wood', .006)
    sh.box(x - .19, y - .05, z + .04, x + .2, y + .05, z + .06, 'steel', .01, tint=.2)
    sh.tube([(x + .15, y, z + .05), (x + .15, y, z + .24), (x + .08, y, z + .28), (x - .12, y, z + .28), (x - .16, y, z + .24), (x - .16, y, z + .14)], [.045, .038, .038, .03, .034, .02], 'steel', 10, .2)
    sh.turned(0, 0, [(.03, 0), (.075, .004), (.075, .02), (.03, .024)], 'steel', 16, .6, aim(x + .2, y, z + .25) @ aim(turn=90, axis='Y'))


def dummy(room, sh):
    """A tailor's dummy without a head."""
    sh.turned(0, 0, [(.03, .02), (.022, .06), (.018, .95)], 'wood', 8)
    for i in range(3):
        a = math.tau * i / 3
        sh.tube([(0, 0, .10), (.24 * math.cos(a), .24 * math.sin(a), .02)], .016, 'wood', 6)
    rows = []
    for wide, deep, z in ((.02, .02, .88), (.16, .12, .90), (.185, .135, .98), (.14, .11, 1.12), (.16, .125, 1.25), (.185, .13, 1.36), (.18, .10, 1.45), (.07, .07, 1.50), (.055, .055, 1.56), (0, 0, 1.57)):
        rows.append([(wide * math.cos(math.tau * j / 18), deep * math.sin(math.tau * j / 18), z) for j in range(18)])
    sh.soft(rows, 'linen', True, (1.0, .86, .66))
    room.solid(-.2, -.2, 0, .2, .2, 1.6)


def gown(sh):
    """A second gown of the monster, with another mask."""
    rows = []
    for i in range(13):
        t = i / 12
        row = []
        for j in range(40):
            a = math.tau * j / 40
            fold = 1 + (.13 * math.sin(a * 9) + .08 * math.sin(a * 5 + 1)) * (1.02 - t) ** .5
            wide = .19 + .10 * (1 - t) - .035 * math.exp(-((t - .66) / .12) ** 2) + .03 * math.exp(-((t - .93) / .08) ** 2)
            row.append((wide * fold * math.cos(a), wide * .72 * fold * math.sin(a), .34 + t * 1.12 - (.16 * wrinkle(a * 1.7, 3) if not i else 0)))
        rows.append(row)
    sh.soft(rows[3:], 'linen', True, (.40, .33, .25))
    for low, tint in ((2, (.32, .25, .19)), (1, (.24, .17, .13)), (0, (.16, .10, .08))):        # dirty at its hem
        sh.soft(rows[low:low + 2], 'linen', True, tint)
    sh.cushion(0, .02, 1.70, .10, .10, .14, 'linen', .9, .01, (.09, .05, .04), 9)
    for i in range(18):                                      # hair
        a = math.pi * (i / 17 * 1.3 - .15)
        x, y = .10 * math.cos(a), .02 + .10 * math.sin(a)
        sh.tube([(x * .7, y * .7, 1.80), (x * 1.05, y * 1.05, 1.68), (x * 1.15, y * 1.2, 1.45), (x * 1.3 + .02 * math.sin(i * 5), y * 1.3, 1.22 + .05 * math.sin(i * 3))], [.022, .024, .016, .004], 'linen', 5, (.09, .05, .04))
    mask(sh, aim(0, -.07, 1.70) @ aim(turn=9, axis='Y'), 1.1)


def cloth(sh, start, end, y, z):
    x = start
    while x < end - .2:
        color = sh.random.choice(((.45, .10, .09), (.16, .22, .32), (.42, .34, .18), (.20, .28, .17), (.6, .55, .46)))
        wide = sh.random.uniform(.2, .34)
        for i in range(sh.random.randint(1, 4)):
            sh.box(x, y - .15, z + i * .045, min(end, x + wide), y + .15, z + i * .045 + .043, 'linen', .016, tint=[part * sh.random.uniform(.7, 1.2) for part in color], skip='-z')
        x += wide + .02
