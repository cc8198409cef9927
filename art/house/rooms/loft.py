from house import plan, stairs
from house.furniture import boxes, chair, crate, hanging_lamp, litter, sheeted, shelf, trunk, wardrobe
from house.relics import doll
from house.rooms.attic import beams


def furnish(room):
    beams(room, 5.0, 12.2, ((6.4, 5.1), (6.4, 10.3), (10.6, 5.1), (10.6, 10.3)))
    stairs.slab_edge(room, (7.6, 5.5, 8.8, 9.8), 0, 'planks', 'NEW')
    stairs.well(room, 7.6, 5.5, 8.8, 9.8, plan.ATTIC - .42, plan.ATTIC, 'planks', 'S')      # hides the gallery's beam, which would be black from here
    stairs.slab_edge(room, plan.BROKEN[plan.ATTIC][0], 0, 'planks')
    stairs.railing(room, 7.55, 5.4, 7.55, 9.8, mat='planks')
    stairs.railing(room, 8.85, 5.4, 8.85, 9.8, mat='planks')
    stairs.railing(room, 7.55, 5.4, 8.85, 5.4, mat='planks')
    for x, y in ((7.55, 5.4), (8.85, 5.4), (7.55, 9.8), (8.85, 9.8)):
        stairs.newel(room.things, x, y, mat='timber')
    with room.against('W', 8.6):                             # a hiding place
        wardrobe(room, 1.2, 1.75, .6, 30, True, .75)
    for x, y, turn, wide, deep, high in ((5.9, 4.1, 10, 1.3, .8, 1.1), (9.6, 11.2, 0, 1.6, .8, .95), (11.76, 8.2, 90, 1.2, .8, 1.25)):
        with room.at(x, y, 0, turn):
            sheeted(room, wide, deep, high, x)
    with room.against('N', 6.3):
        trunk(room)
    with room.against('N', 7.3):
        trunk(room, .8, .45, .42, (.22, .25, .20))
    with room.against('S', 8.2):
        shelf(room, 1.4, 1.6, .42, 4, 'planks', boxes)
    for x, y, z, turn in ((9.6, 3.7, 0, 4), (9.65, 3.72, .42, 17), (11.8, 11.3, 0, 0)):
        with room.at(x, y, z, turn):
            crate(room, solid=z == 0)
    with room.at(6.15, 6.4, 0, 70) as sh:
        chair(room)
        doll(sh, 0, .05, .455, 8, 4, 1.3)
    litter(room.things, 10.8, 6.2, .9, 8, 4)
    with room.at(9.8, 7.0, 3.2):
        hanging_lamp(room, 'LoftLamp', 26, .7, bare=True)
