from house.furniture import boxes, crate, sheeted, shelf
from house.relics import shoe
from house.rooms.attic import beams
from kit.shapes import aim


def furnish(room):
    beams(room, 12.4, 18.4)
    with room.against('N', 14.0):
        shelf(room, 1.6, 1.6, .4, 4, 'planks', boxes)
    with room.against('S', 13.6) as sh:                      # boards and old doors leaning
        for i in range(5):
            with sh.placed(-.5 + i * .26, -.06 - i * .012, 0):
                sh.box(-.11, -.32, 0, .11, -.295, 1.9 + .13 * (i % 3), 'timber', .004, M=aim(turn=-9, axis='X'))
        room.solid(-.7, -.4, 0, .8, 0, 1.8)
    for x, y, turn, wide in ((15.9, 11.0, 5, 1.3), (13.0, 11.2, -8, .9)):
        with room.at(x, y, 0, turn):
            sheeted(room, wide, .8, .9, x)
    for side in (-1, 1):                                     # shoes below the sheet, as if somebody stood there
        shoe(room.things, 15.86 + side * .05, 10.53, 0, 5 + side * 7)
    for x, y, z, turn in ((15.2, 9.1, 0, 3), (15.2, 9.1, .42, 14)):
        with room.at(x, y, z, turn):
            crate(room, solid=z == 0)
    with room.at(17.0, 10.6) as sh:                          # trapdoor to the sewing room
        sh.box(-.5, -.5, 0, .5, .5, .025, 'planks', .006, '-z', 1.1)
        for x in (-.34, .34):
            sh.box(x - .05, -.48, .025, x + .05, .48, .045, 'planks', .005, '-z', .8)
        sh.tube([(-.08, -.4, .04), (-.08, -.4, .07), (.08, -.4, .07), (.08, -.4, .04)], .01, 'iron', 6)
