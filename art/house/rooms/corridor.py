from house.furniture import picture, rug


def furnish(room):
    with room.at(15.9, 7.0):
        rug(room, 6.6, .8, .7)
    for along, mat in ((13.3, 'portrait_man'), (16.3, 'portrait_old'), (18.2, 'portrait_child')):
        with room.against('N', along, 1.55):
            picture(room, mat, .42, .56, tint=.8)
    for along, mat in ((14.0, 'portrait_lady'), (15.5, 'landscape'), (18.9, 'portrait_man')):
        with room.against('S', along, 1.55):
            picture(room, mat, .5, .42 if mat == 'landscape' else .62, tint=.8)
