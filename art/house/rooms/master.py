from house.furniture import armchair, bed, lamp, picture, rug, table, wardrobe
from house.relics import sleeper
from kit.shapes import aim


def furnish(room):
    with room.against('E', 4.1):                             # a four-poster bed; the player can hide below it
        bed(room, 1.7, 2.1, (.32, .07, .07), 2.2, sleeper=.36)
        sleeper(room.things, aim(.36, -.42, .735, -84, 'X'))
        room.things.cushion(.36, -.81, .615, .19, .27, .082, 'linen', .55, .006, (.95, .88, .76), 10)      # the nightdress, seen below the blanket's edge
    with room.against('E', 5.5, out=.24):
        table(room, .45, .42, .62)
        with room.at(0, 0, .62):
            lamp(room, 'MasterLamp', 26, .85)
    with room.at(15.9, 4.1):
        rug(room, 3.0, 2.2, mat='carpet_green')
    with room.against('N', 15.9):
        wardrobe(room, 1.4, 2.15, .6, 0, False, .9)
    with room.at(14.45, 3.85, 0, 60):
        armchair(room, (.14, .20, .16))
    with room.against('S', 13.4, 1.55):                      # above the vanity
        picture(room, 'portrait_lady', .6, .8)
    for index in (0, 1):
        room.curtains('S', index, (.40, .07, .06))
    for side, along, mat, wide, high in (('W', 3.4, 'landscape', .8, .56), ('N', 13.2, 'portrait_old', .45, .6)):
        with room.against(side, along, 1.75):
            picture(room, mat, wide, high)
