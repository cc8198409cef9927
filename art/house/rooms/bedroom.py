from house.furniture import bed, chair, lamp, picture, rug, table, wardrobe
from house.relics import tally


def furnish(room):
    with room.against('N', 5.6):
        bed(room)
    with room.against('N', 5.4) as sh:                       # earlier guests counted their days: none got further than five
        tally(sh, -.16, 1.62, (5, 3, 4), .16)
        tally(sh, .06, 1.60, (2, 5, 5), .16)
    with room.against('N', 4.72, out=.24):                   # the note and the flashlight lie here
        table(room, .48, .42, .6)
        with room.at(.08, .06, .6):
            lamp(room, 'BedroomLamp', 15, .68)
    with room.against('S', 6.6):
        wardrobe(room, 1.3, 2.0, .58, 13, torn=True)         # the player who hides in it must see the room's door, so the other wardrobe door is ajar
    with room.at(3.5, 4.3, 0, 8):
        rug(room, 2.0, 1.0)
    with room.at(2.34, 5.42, 0, 112):
        chair(room)
    with room.against('S', 3.0, out=.28) as sh:              # wash stand
        table(room, .8, .5, .75)
        sh.turned(0, 0, [(.08, .75), (.17, .84), (.19, .86)], 'enamel', 16)
        sh.turned(0, 0, [(.185, .86), (.12, .79), (0, .77)], 'enamel', 16)
        sh.turned(.28, .05, [(.05, .75), (.07, .84), (.045, .95), (.05, 1.0)], 'enamel', 14)
    room.boards('W', 0, 3)
    room.curtains('W', tint=(.62, .30, .24))
    for side, along, mat, wide, high in (('N', 4.15, 'portrait_lady', .40, .54), ('S', 4.1, 'portrait_child', .4, .5), ('W', 2.9, 'landscape', .5, .36)):
        with room.against(side, along, 1.65):
            picture(room, mat, wide, high)
