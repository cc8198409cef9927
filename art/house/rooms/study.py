from house.furniture import bookcase, chair, lamp, litter, papers, picture, rug
from kit.books import pile
from kit.shapes import aim


def furnish(room):
    with room.at(18.2, 4.7):
        rug(room, 2.6, 2.0, mat='carpet_green')
    with room.at(18.6, 4.7, 0, -90) as sh:                   # the player can hide below the desk
        desk(room)
        papers(sh, -.1, -.05, .784, 7)
        pile(sh, .55, .2, .784, 3)
        sh.turned(.35, -.25, [(.03, .78), (.035, .80), (.02, .83), (.022, .84)], 'iron', 10)
        with room.at(-.52, .15, .78):
            lamp(room, 'StudyLamp', 30, 1.1)
    with room.at(19.68, 3.55, 0, -72):                       # pushed back, so that the player can walk around the desk
        chair(room, seat=(.10, .16, .10))
    with room.against('W', 5.3):
        bookcase(room, 1.1, 2.3)
    with room.against('E', 6.65) as sh:                      # stand of the monitor
        sh.box(-.40, -.48, 0, .40, 0, .74, 'wood', .01)
        sh.box(-.43, -.51, .74, .43, 0, .78, 'wood', .01)
        room.solid(-.43, -.51, 0, .43, 0, .78)
    litter(room.things, 17.3, 3.6, .7, 8, 1)
    with room.against('E', 2.6) as sh:                       # stand of the safe
        sh.box(-.32, -.5, 0, .32, 0, .56, 'wood', .01)
        sh.box(-.34, -.52, .56, .34, 0, .60, 'wood', .01)
        room.solid(-.34, -.52, 0, .34, 0, .6)
    room.curtains('S', tint=(.34, .08, .06))
    for side, along, mat, wide, high in (('S', 17.0, 'landscape', .6, .44), ('W', 2.5, 'portrait_old', .45, .6), ('E', 3.6, 'portrait_man', .5, .66)):
        with room.against(side, along, 1.8):
            picture(room, mat, wide, high)
    with room.against('E', 5.5, 1.4) as sh:                  # map with threads
        sh.box(-.4, -.015, -.3, .4, 0, .3, 'wood', .004, skip='+y')
        for i, (x, z) in enumerate(((-.25, .1), (.05, .16), (.24, -.05), (-.1, -.14))):
            sh.box(-.07, -.1, 0, .07, .1, .001, 'page', 0, '-z', M=aim(x, -.017, z) @ aim(turn=90, axis='X') @ aim(turn=i * 9 - 12), fit=True)
            sh.tube([(x, -.022, z + .07), (x / 2 + .02, -.026, z / 2 + .10 - .01 * i), (.04, -.024, -.215)], .0022, 'linen', 4, (.75, .04, .03))
        sh.turned(0, 0, [(.012, 0), (.010, .006), (0, .009)], 'enamel', 8, (.8, .05, .04), aim(.04, -.016, -.215) @ aim(turn=90, axis='X'))


def desk(room):
    sh = room.things
    sh.box(-.8, -.42, .74, .8, .42, .78, 'wood', .012)
    sh.box(-.74, -.36, .775, .74, .36, .782, 'leather', .002, tint=(.12, .2, .12), skip='-z')
    for side in (-1, 1):
        x = side * .55
        sh.box(x - .2, -.38, .06, x + .2, .38, .74, 'wood', .006)
        for i in range(3):
            z = .1 + i * .21
            sh.box(x - .17, .38, z, x + .17, .392, z + .19, 'wood', .006)
            sh.turned(0, 0, [(0, 0), (.008, .015), (.016, .022), (0, .034)], 'iron', 8, M=aim(x, .392, z + .1) @ aim(turn=-90, axis='X'))
    sh.box(-.35, -.38, .60, .35, -.36, .74, 'wood', .004)     # high enough for a player who hides below to see the door
    room.solid(-.8, -.42, 0, .8, .42, .78)
