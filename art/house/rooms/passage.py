import math

from house.furniture import boxes, crate, hanging_lamp, jars, shelf, table
from house.relics import footprint
from kit.shapes import aim


def furnish(room):
    with room.against('W', 10.85):                           # between two doors
        shelf(room, .8, 1.9, .32, 5, goods=jars)
    with room.against('N', 8.6):
        shelf(room, 1.2, 1.7, .38, 4, 'planks', goods=boxes)
    with room.against('N', 11.3, out=.28):
        table(room, 1.1, .5, .8, 'paint_green')
    room.boards('N', 0, 3)
    room.stain(8.9, 12.0, 1.2, 1.0, 20)
    with room.at(11.75, 10.85):
        crate(room)
    with room.at(10.35, 11.65, 3.0):
        hanging_lamp(room, 'PassageLamp', 15, .62, (1, .60, .27), bare=True)
    bells(room)
    with room.against('N', 9.4, .02, .02) as sh:             # broom and mop
        for i, lean in enumerate((.06, -.05)):
            x = -.25 + i * .16
            sh.tube([(x, -.20, .18), (x + lean, -.02, 1.45)], .012, 'planks', 6)
            sh.cushion(x, -.2, .1, .11 - i * .04, .05, .1, 'linen', .5, .02, (.5, .42, .25), 6)


def bells(room):
    """Servants' bells, one for each room upstairs, and footprints that lead to them. The fifth bell is a thing of the game, because it moves now and then."""
    with room.against('E', 10.75, 1.9) as sh:
        sh.box(-.3, -.03, 0, .3, 0, .35, 'wood', .008, skip='+y')
        for i in range(5):
            x = -.22 + i * .11
            sh.box(x - .035, -.034, .035, x + .035, -.03, .075, 'page', 0, '+y', .9 if i < 4 else (.75, .16, .12), fit=True)
            sh.tube([(x, -.03, .26), (x, -.08, .30)], .004, 'iron', 5)
            if i < 4:
                swung = aim(x, -.08, .30) @ aim(turn=(4, -3, 5, -4)[i], axis='Y')
                sh.tube([(0, 0, 0), (0, -.01, -.10)], .004, 'iron', 5, M=swung)
                sh.turned(0, -.01, [(.026, -.17), (.02, -.13), (.006, -.10)], 'iron', 9, M=swung)
            sh.tube([(x, -.012, .34), (x * .55, -.012, .62), (x * .45, -.012, 1.12)], .0022, 'iron', 4, .7)      # wires to the ceiling
    for i in range(6):
        footprint(room.things, 11.55 - i * .42, 11.45 + (.09 if i % 2 else -.09) + i * .05, -96 + 5 * math.sin(i * 2), i % 2)
