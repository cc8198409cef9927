from house import stairs
from house.furniture import chair, chandelier, lamp, picture, rug, table
from kit.shapes import aim


def furnish(room):
    stairs.steps(room, 'AtticStairs', 'timber', 'timber')
    stairs.underside(room, 'AtticStairs')
    stairs.well(room, 7.6, 5.4, 8.8, 10.2, 3.0, 6.1, 'plaster', 'EW')       # plain, because a pattern would blur on walls that are seen at such a flat angle
    for y0, y1 in ((9.78, 10.2), (5.4, 5.5)):                # between the ceiling and the hole in the floor above
        room.shell.quad((7.6, y1, 2.8), (8.8, y1, 2.8), (8.8, y0, 2.8), (7.6, y0, 2.8), room.room.ceiling)
    stairs.slab_edge(room, (7.6, 5.5, 8.8, 10.1), 0, 'wood', 'S')
    for y0, y1 in ((5.4, 5.5), (9.795, 10.2)):               # in front of the attic's stairs, and over the last of the main stairs
        room.shell.quad((7.6, y0, 0), (8.8, y0, 0), (8.8, y1, 0), (7.6, y1, 0), room.room.ground)
    for y, deep in ((5.40, .098), (10.20, .035)):            # where the ceiling ends at the well
        room.things.box(7.6, y - .035, 2.68, 8.998, y + deep, 2.81, 'wood', .012, skip='+z')
        room.things.box(7.6, y - .04, 0, 7.622, y + .04, 2.68, 'wood', .006, skip='-x')
    room.things.box(7.6, 5.4, -.34, 7.624, 10.2, -.27, 'wood', .006, skip='-x')       # the hall's wallpaper ends here
    stairs.slab_edge(room, (9.2, 2.0, 12.2, 4.2), 0, 'wood')
    stairs.railing(room, 9.2, 2.0, 9.2, 4.2)
    stairs.railing(room, 9.2, 4.2, 10.1, 4.2)                # broken in the middle, where the player can jump down
    stairs.railing(room, 11.3, 4.2, 12.2, 4.2)
    for x, y in ((9.2, 4.2), (10.1, 4.2), (11.3, 4.2)):
        stairs.newel(room.things, x, y)
    with room.at(9.36, 4.46, 0, 7) as sh:                    # the fallen piece of the railing lies out of the way
        sh.box(0, -.04, 0, .52, .04, .05, 'wood', .012)
        for i in range(5):
            y, z = -.028 + i * .014, .014 + .011 * (i * 2 % 3)
            sh.tube([(.50, y, z), (.58 + .05 * (i * 3 % 4) / 3, y * 1.15, z - .004)], [.010, .001], 'wood', 4, 1.3)
    for x, y, turn, long in ((10.42, 4.78, 62, .46), (11.02, 4.60, 104, .34)):
        with room.at(x, y) as sh:
            sh.turned(0, 0, [(0, 0), (.016, 0), (.016, .08), (.022, .10), (.011, .15), (.018, long - .05), (.004, long)], 'wood', 6, M=aim(0, 0, .021, turn) @ aim(turn=90, axis='X'))
    with room.at(10.7, 3.1, 2.8):                            # above the hall
        chandelier(room, 'Chandelier', 60, 8, 1.15)
    with room.at(10.75, 7.9):
        rug(room, 1.0, 5.0, .9)
    with room.against('N', 9.6, out=.2):
        table(room, .8, .38, .8)
        with room.at(0, 0, .8):
            lamp(room, 'GalleryLamp', 24, .85)
    with room.against('S', 8.39):                            # fills the nook behind the bedroom's open door, into which the monster could not follow the player
        settle(room, 1.44, .64)
    with room.at(11.85, 9.2, 0, -90):
        chair(room, seat=(.3, .07, .06))
    for side, along, mat, wide, high in (('E', 8.4, 'portrait_boy', .5, .66), ('E', 10.2, 'portrait_widow', .5, .66), ('N', 11.2, 'landscape', .7, .5),
                                         ('W', 6.3, 'portrait_old', .55, .72), ('W', 7.6, 'portrait_bride', .6, .8), ('W', 8.9, 'portrait_lady', .42, .56)):
        with room.against(side, along, 1.6):
            picture(room, mat, wide, high)


def settle(room, wide, deep):
    """A bench with a high back and a chest below its seat."""
    sh, w = room.things, wide / 2
    sh.box(-w + .02, -deep + .04, 0, w - .02, -.01, .40, 'wood', .006, tint=.9)
    sh.box(-w, -deep, .40, w, 0, .44, 'wood', .010)
    sh.box(-w, -.05, .44, w, 0, 1.14, 'wood', .008)
    for i in range(3):
        x = -w + .09 + i * (wide - .14) / 3
        sh.box(x, -.062, .56, x + (wide - .14) / 3 - .04, -.05, 1.04, 'wood', 0, tint=.8)
    for x in (-w, w - .05):
        sh.box(x, -deep + .05, .44, x + .05, -.05, .70, 'wood', .010)
    sh.cushion(0, -.33, .475, w - .07, .24, .045, 'linen', .2, .006, (.30, .07, .06), 5)
    room.solid(-w, -deep, 0, w, 0, .45)
    room.solid(-w, -.06, .45, w, 0, 1.14)
