from house.furniture import boxes, crate, jars, shelf, table


def furnish(room):
    with room.against('W', 10.95):
        shelf(room, .9, 1.9, .32, 5, goods=jars)
    with room.against('N', 8.6):
        shelf(room, 1.2, 1.7, .38, 4, 'planks', goods=boxes)
    with room.against('N', 11.3, out=.28):
        table(room, 1.1, .5, .8, 'paint_green')
    room.boards('N', 0, 3)
    with room.at(11.75, 10.85):
        crate(room)
    with room.against('E', 10.75, 1.9) as sh:                # board with the servants' bells
        sh.box(-.3, -.03, 0, .3, 0, .35, 'wood', .008, skip='+y')
        for i in range(5):
            x = -.22 + i * .11
            sh.tube([(x, -.03, .26), (x, -.08, .30), (x, -.09, .2)], .004, 'iron', 5)
            sh.turned(x, -.09, [(.026, .13), (.02, .17), (.006, .20)], 'iron', 9)
    with room.against('N', 9.4, .02, .02) as sh:             # broom and mop
        for i, lean in enumerate((.06, -.05)):
            x = -.25 + i * .16
            sh.tube([(x, -.20, .18), (x + lean, -.02, 1.45)], .012, 'planks', 6)
            sh.cushion(x, -.2, .1, .11 - i * .04, .05, .1, 'linen', .5, .02, (.5, .42, .25), 6)
