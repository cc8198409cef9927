from house.furniture import picture, rug


def furnish(room):
    with room.at(15.9, 7.0):
        rug(room, 6.6, .8, .7)
    for side, along, wide, high in (('N', 13.3, .42, .56), ('N', 16.3, .42, .56), ('N', 18.2, .42, .56), ('S', 14.0, .5, .62), ('S', 15.5, .5, .42)):
        with room.against(side, along, 1.55) as sh:          # pictures that are turned to the wall
            picture(room, 'timber', wide, high, 'timber', .55)
            sh.tube([(-wide / 2 + .03, -.037, high * .2), (0, -.040, high * .12), (wide / 2 - .03, -.037, high * .2)], .003, 'iron', 4)
    with room.against('S', 18.9, 1.6):
        picture(room, 'portrait_bride', .62, .82)
