import math

from house.furniture import armchair, lamp, picture, rug, table, wardrobe
from house.relics import doll
from kit.shapes import aim


def furnish(room):
    with room.at(4.0, 4.95):
        rug(room, 2.6, 2.0)
    with room.at(5.55, 4.95, 0, -90):
        armchair(room, (.30, .055, .05), 1.9)
        for x, turn, number in ((.02, -5, 2), (.52, 9, 4)):  # dolls that sit before the fire, with room for the player between them
            doll(room.things, x, -.38, .475, turn, number, 1.45)
    with room.at(3.66, 2.67, 0, 155):
        armchair(room, (.30, .055, .05))
    with room.at(3.72, 5.05, 0, 90):                         # far enough from the sofa for the player to pass
        table(room, .9, .55, .45)
    with room.against('N', 2.75):                            # a hiding place
        wardrobe(room, 1.1, 2.05, .6, 26, False)
    piano(room)
    with room.against('S', 5.6, out=.25):
        table(room, .5, .4, .72)
        with room.at(0, 0, .72):
            lamp(room, 'ParlourLamp', 26, 1.1)
    room.curtains('S', tint=(.40, .06, .05))
    for side, along, mat, wide, high in (('W', 4.8, 'portrait_man', .7, .9), ('W', 3.1, 'portrait_old', .45, .58), ('W', 6.6, 'landscape', .6, .45), ('E', 2.7, 'portrait_lady', .5, .66)):
        with room.against(side, along, 1.95 if mat == 'portrait_man' else 1.7):
            picture(room, mat, wide, high)


def piano(room):
    with room.against('E', 5.9) as sh:
        sh.box(-.72, -.32, .0, .72, 0, 1.25, 'wood', .01, tint=.6)
        sh.box(-.76, -.36, 1.25, .76, .0, 1.29, 'wood', .012, tint=.6)
        sh.box(-.72, -.62, .58, .72, -.32, .70, 'wood', .01, tint=.6)
        sh.box(-.64, -.61, .70, .64, -.34, .725, 'enamel', .002, tint=.9, skip='-z')
        for i in range(36):
            if i % 7 not in (2, 6):
                x = -.64 + (i + 1) * 1.28 / 37
                sh.box(x - .008, -.50, .725, x + .008, -.34, .737, 'wood', .002, tint=.12, skip='-z')
        for x in (-.66, .66):
            sh.turned(x, -.56, [(.03, 0), (.04, .04), (.028, .10), (.042, .40), (.03, .50), (.045, .58)], 'wood', 10, .6)
        for x in (-.36, .36):
            sh.box(x - .28, -.33, .80, x + .28, -.32, 1.15, 'wood', .008, tint=.75)
        sh.box(-.3, -.36, .86, .3, -.33, .88, 'wood', .003)
        sh.box(-.1, -.148, 0, .1, .148, .001, 'page', 0, '-z', M=aim(0, -.35, 1.02) @ aim(turn=80, axis='X'), fit=True)
        room.solid(-.74, -.62, 0, .74, 0, 1.27)
    with room.against('E', 5.9, out=.75) as sh:              # stool
        sh.turned(0, 0, [(.05, .02), (.03, .08), (.025, .40), (.16, .44)], 'wood', 12)
        sh.cushion(0, 0, .47, .19, .19, .035, 'leather', .9, .004, (.3, .08, .06), 6)
        for i in range(3):
            a = math.tau * i / 3
            sh.tube([(0, 0, .08), (.2 * math.cos(a), .2 * math.sin(a), .015)], .016, 'wood', 6)
        room.solid(-.17, -.17, 0, .17, .17, .48)
