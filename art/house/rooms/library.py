from house.furniture import armchair, bookcase, lamp, litter, papers, picture, rug, sconce, table
from house.relics import doll
from kit.books import pile
from kit.shapes import aim


def furnish(room):
    for along in (2.75, 3.9, 5.0):
        with room.against('W', along):
            bookcase(room, 1.08, 2.45)
    with room.against('E', 5.05):
        bookcase(room, 1.3, 2.45)
    with room.against('E', 6.7):
        bookcase(room, 1.25, 1.0, full=.7)                   # low, because the shelf above falls onto it
    with room.at(14.3, 5.2, 0, 90):                          # stands free, with an aisle on each side
        bookcase(room, 1.7, 1.95, .28, .85, both=True)
    with room.at(14.3, 3.1):
        rug(room, 1.9, 1.0)
    with room.at(14.75, 2.25, 0, 165):
        armchair(room, (.10, .16, .10), mat='leather')
    with room.at(13.75, 2.45) as sh:
        table(room, .5, .5, .65)
        pile(sh, .12, -.1, .65, 2)
        with room.at(-.08, .06, .65):
            lamp(room, 'LibraryLamp', 24, .8)
    room.curtains('S', tint=(.16, .28, .16))
    with room.against('N', 12.7) as sh:                      # ladder for the upper shelves
        for x in (-.2, .2):
            sh.tube([(x, -.55, 0), (x, -.04, 2.4)], .018, 'wood', 6)
        for i in range(8):
            t = .1 + i * .115
            sh.tube([(-.2, -.55 + t * .51, t * 2.4), (.2, -.55 + t * .51, t * 2.4)], .012, 'wood', 6)
        room.solid(-.22, -.55, 0, .22, 0, 1.0)
    with room.at(13.2, 6.9) as sh:
        pile(sh, 0, 0, 0, 6)
        pile(sh, .3, .12, 0, 3)
    with room.against('N', 15.3, 1.65):
        sconce(room, 'LibrarySconce', 15)
    with room.against('N', 14.55, 1.75):
        picture(room, 'portrait_man', .6, .8)
    with room.against('N', 15.0) as sh:                      # a child's house built of books, in which a doll lives
        for x, y, count in ((-.34, -.11, 8), (.34, -.11, 8), (-.34, -.31, 8), (.35, -.32, 8)):
            pile(sh, x, y, 0, count)
        for side in (-1, 1):                                 # a cloth is its roof
            sh.box(0, -.46, -.004, .52, -.01, .004, 'linen', .002, tint=(.34, .07, .06), M=aim(0, 0, .47) @ aim(turn=90 - side * 68, axis='Y'))
        doll(sh, .01, -.36, .004, 6, 0, 1.0)
        room.solid(-.46, -.46, 0, .46, 0, .3)
    with room.at(13.3, 4.4) as sh:
        papers(sh, 0, 0, 0, 5)
        litter(sh, .3, -.5, .8, 7, 2)
