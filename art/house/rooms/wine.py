import math

from house.furniture import barrel, crate, table
from house.relics import footprint, puddle
from house.rooms.cellar import hanging_lantern
from kit.shapes import aim


def furnish(room):
    for along in (5.2, 6.35):
        with room.against('E', along):
            rack(room)
    with room.against('S', 3.3):
        rack(room, 1.9)
    for x, y in ((6.35, 2.4), (6.95, 3.0)):                 # barrels that the player can hide behind
        with room.at(x, y):
            barrel(room, 1.0, .30)
    with room.against('N', 5.6) as sh:                       # great casks on a stand
        for x in (-.55, .55):
            with room.at(x, -.55, .18):
                barrel(room, .9, .42, lying=True, solid=False)
            sh.tube([(x, -1.02, .36), (x, -1.10, .36), (x, -1.10, .31)], .014, 'iron', 6)
        for y in (-.85, -.3):
            sh.box(-1.1, y - .06, 0, 1.1, y + .06, .2, 'timber', .008, tint=.7)
        room.solid(-1.1, -1.05, 0, 1.1, 0, 1.1)
    puddle(room.things, 5.05, 5.58, .36, .27)                # a dark puddle below the cask
    for i in range(6):
        footprint(room.things, 4.78 - i * .33, 5.46 + (.08 if i % 2 else -.08) + .03 * i, -93 + 6 * math.sin(i * 2), i % 2, (.17 - .02 * i, .014, .012))
    with room.at(4.5, 4.4) as sh:
        table(room, .9, .6, .74, 'planks')
        bottle(sh, .2, .1, .74)
        bottle(sh, .3, -.05, .74)
        sh.turned(-.1, .1, [(.03, .74), (.006, .75), (.006, .80), (.03, .83), (.034, .88)], 'glass', 12)
        with room.at(0, 0, 2.7):
            hanging_lantern(room, 'WineLantern', 24)
    with room.at(2.5, 2.5, 0, 8):
        crate(room, open_=True)


def bottle(sh, x, y, z, M=None, full=True):
    color = sh.random.choice(((.06, .12, .06), (.10, .08, .035), (.05, .075, .07)))
    if full:
        profile = [(0, z), (.038, z), (.038, z + .18), (.014, z + .23), (.014, z + .30), (0, z + .30)]
    else:                                                    # its foot is at the wall
        profile = [(.038, z), (.037, z + .185), (.0145, z + .225), (.0135, z + .305), (0, z + .306)]
    sh.turned(x, y, profile, 'enamel', 8 if full else 6, color, M)


def rack(room, wide=1.1, high=1.7, deep=.36):
    sh, w = room.things, wide / 2
    for x in (-w, w - .03):
        sh.box(x, -deep, 0, x + .03, 0, high, 'planks', .005, tint=.7)
    rows, columns = int(high / .17), int((wide - .06) / .115)
    for i in range(rows + 1):
        z = .04 + i * (high - .06) / rows
        for y in (-deep + .02, -.05):
            sh.box(-w + .03, y, z - .012, w - .03, y + .02, z, 'planks', 0, skip='-x+x', tint=.7)
        if i == rows:
            break
        for j in range(columns):
            if sh.random.random() < .43:
                x = -w + .03 + (j + .5) * (wide - .06) / columns
                bottle(sh, 0, 0, 0, aim(x, -.03, z + .04) @ aim(turn=90, axis='X'), False)
    room.solid(-w, -deep, 0, w, 0, high)
