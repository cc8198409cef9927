from house import plan, stairs
from house.furniture import clock, coat, lamp, picture, rug, sconce, suitcase, table
from house.relics import shoe


def furnish(room):
    stairs.steps(room, 'MainStairs', carpet=True, landing=True)
    stairs.banister(room, 'MainStairs', 1.3)
    stairs.hall_side(room)
    with room.at(10.75, 6.2):
        rug(room, 1.0, 7.0)
    with room.against('E', 8.55):
        clock(room)
    with room.against('E', 7.45, out=.22):
        table(room, .95, .40, .8)
        with room.at(.22, 0, .8):
            lamp(room, 'HallLamp', 26, .85)
    with room.against('N', 9.55, out=.2):
        table(room, .7, .36, .8)
    with room.against('W', 7.4, 3.45):                       # half way up the stairs
        sconce(room, 'StairLamp', 27)                    # must be stronger than the hall's other lamp: only the strongest lamps are baked into the gallery
    # The main menu looks along the east wall, where a face would be distorted: a landscape hangs in its view.
    for side, along, mat, wide, high in (('W', 2.98, 'portrait_lady', .4, .52), ('E', 2.75, 'portrait_old', .4, .52), ('E', 4.35, 'landscape', .9, .62),
                                         ('S', 9.05, 'portrait_widow', .55, .72), ('W', 4.95, 'portrait_boy', .36, .46)):
        with room.against(side, along, 1.75):
            picture(room, mat, wide, high)
    with room.at(8.75, 2.24, 0, 176):                        # suitcases of guests who wanted to leave
        suitcase(room, .62, .42, (.30, .17, .09))
    with room.at(9.36, 2.34, 0, 158):
        suitcase(room, .46, .32, (.16, .07, .06))
    shoe(room.things, 9.15, 2.78, 0, 38)
    with room.against('S', sum(plan.EXIT) / 2) as sh:        # a frame for the front door, or the night would shine in around it
        for x in (-.6, .555):
            sh.box(x, .025, 0, x + .045, .10, 2.2, 'wood', .004, tint=.8)
        sh.box(-.555, .025, 2.14, .555, .10, 2.2, 'wood', .004, tint=.8)
    with room.against('W', 2.3) as sh:                       # coats by the door
        sh.box(-.45, -.03, 1.55, .45, 0, 1.65, 'wood')
        for i in range(4):
            sh.tube([(-.36 + i * .24, -.02, 1.6), (-.36 + i * .24, -.10, 1.57), (-.36 + i * .24, -.11, 1.62)], .008, 'iron', 6)
        for x, long, color in ((-.36, 1.05, (.10, .10, .09)), (.12, .62, (.34, .07, .06))):
            with sh.placed(x, -.11, 0, 90):
                coat(sh, 0, 0, 1.58, long, color, x * 9)
