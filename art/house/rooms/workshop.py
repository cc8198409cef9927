from house.furniture import barrel, boxes, crate, hanging_lamp, jars, shelf, wardrobe
from house.relics import PORCELAIN, doll, head
from house.rooms.cellar import pipe
from kit.shapes import aim


def furnish(room):
    with room.at(16.4, 9.2, 2.7):
        hanging_lamp(room, 'WorkshopLamp', 44, .55)
    with room.against('E', 8.2):                             # a hiding place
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
    dolls(room)
    with room.at(16.6, 12.9):
        barrel(room, .9, .3)
    with room.at(17.3, 6.2, 0, -5):
        crate(room, .6, .45, .42, open_=True)
    pipe(room, [(14.5, 13.2, 2.4), (18.5, 13.2, 2.4)], .05)
    pipe(room, [(15.3, 13.33, 1.9), (15.3, 13.33, 2.6)], .018, 'steel', False)


def dolls(room):
    """Where the dolls are made: heads on a board, arms on strings, and a doll in a vice."""
    with room.against('W', 11.6, 1.62) as sh:
        sh.box(-.72, -.20, -.025, .72, 0, 0, 'timber', .004, tint=.8)
        for x in (-.55, .55):
            sh.tube([(x, -.01, -.16), (x, -.17, -.03)], .010, 'iron', 6)
        for i, turn in enumerate((14, -9, 31, 3, -22, 8)):
            head(sh, aim(-.58 + i * .23, -.10 + .02 * (i % 2), 0, turn) @ aim(turn=(0, 4, -7, 0, 12, -3)[i], axis='Y'), 1.25)
        for i in range(7):
            x, low = -.60 + i * .17, -.24 - .05 * (i * 3 % 4)
            sh.tube([(x, -.19, -.02), (x, -.19, low)], .0016, 'linen', 4, .5)
            sh.tube([(x, -.19, low), (x + .012, -.195, low - .07), (x + .004, -.215, low - .13)], [.014, .011, .009], 'enamel', 6, PORCELAIN)
            sh.cushion(x + .004, -.218, low - .145, .011, .008, .018, 'enamel', .8, 0, PORCELAIN, 5)
    with room.against('E', 10.25, .85, .20) as sh:
        for y in (-.125, .125):
            sh.box(-.075, y - .022, .07, .075, y + .022, .215, 'steel', .006, tint=.45)
        sh.box(-.05, -.15, 0, .05, .14, .09, 'steel', .010, tint=.40)
        sh.tube([(0, -.13, .12), (0, -.25, .12)], .012, 'steel', 7, .8)
        sh.tube([(-.08, -.24, .135), (.08, -.24, .105)], .006, 'steel', 6, .8)
        doll(sh, 0, 0, .10, 12, 1, 1.25)
        head(sh, aim(.20, -.06, .03, 40) @ aim(turn=78, axis='Y'), 1.3)
