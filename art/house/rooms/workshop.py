from house.furniture import barrel, boxes, crate, hanging_lamp, jars, shelf, wardrobe
from house.rooms.cellar import pipe


def furnish(room):
    with room.at(16.4, 9.2, 2.7):
        hanging_lamp(room, 'WorkshopLamp', 44, .55)
    with room.against('E', 8.2):                             # where one can hide
        wardrobe(room, 1.0, 1.95, .55, 24, False, (.45, .55, .5), 'steel')
    with room.against('E', 10.8):
        shelf(room, 1.5, .9, .45, 2, 'planks', lambda sh, start, end, y, z: z < .8 and jars(sh, start, end, y, z))
    with room.against('E', 6.7):
        shelf(room, 1.4, 1.9, .42, 5, 'steel', boxes)
    with room.against('W', 7.4, 1.15) as sh:                 # tools on a board
        sh.box(-.95, -.03, 0, .95, 0, .85, 'planks', .006, skip='+y')
        for i in range(7):
            x = -.8 + i * .26
            long = .22 + .1 * (i * 7 % 3)
            sh.tube([(x, -.05, .72), (x, -.05, .72 - long)], .013, 'wood', 6)
            if i % 3 == 0:
                sh.box(x - .06, -.07, .70, x + .06, -.035, .75, 'steel', .006, tint=.6)
            elif i % 3 == 1:
                sh.box(x - .015, -.055, .50 - long / 2, x + .015, -.045, .72 - long, 'steel', .002, tint=.9)
            else:
                sh.tube([(x, -.05, .72 - long), (x + .03, -.05, .64 - long), (x - .03, -.05, .58 - long)], .009, 'steel', 6)
    with room.at(16.6, 12.9):
        barrel(room, .9, .3)
    with room.at(17.3, 6.2, 0, -5):
        crate(room, .6, .45, .42, open_=True)
    pipe(room, [(14.5, 13.2, 2.4), (18.5, 13.2, 2.4)], .05)
    pipe(room, [(15.3, 13.33, 1.9), (15.3, 13.33, 2.6)], .018, 'steel', False)
