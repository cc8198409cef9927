import math

from mathutils import Vector

from house.furniture import candle, chair, hanging_lamp, picture, rug
from house.relics import doll
from kit.shapes import wrinkle


def furnish(room):
    room.stain(3.0, 11.7, 1.7, 1.3, 8)                       # water from the tub in the room above
    with room.at(4.7, 10.4):
        rug(room, 4.0, 3.0)
    with room.at(4.7, 10.4) as sh:
        long_table(room, 2.6, 1.1)
        for x in (-.75, 0, .75):
            plate(sh, x, -.33)
            plate(sh, x, .33)
        for x in (-.35, .4):
            sh.turned(x, 0, [(.05, .765), (.012, .785), (.012, .93), (.03, .95)], 'iron', 10)
            candle(sh, x, 0, .95, .10)
        sh.turned(0, 0, [(.03, .765), (.05, .77), (.02, .80), (.16, .86), (.17, .90)], 'iron', 14)
        sh.turned(0, 0, [(.165, .90), (.15, .865), (0, .82)], 'iron', 14)
    for i, (x, y, turn) in enumerate(((3.9, 9.62, 180), (4.75, 9.6, 175), (5.45, 9.5, 200), (3.95, 11.2, 4), (4.7, 11.25, -6), (5.5, 11.2, 0), (3.1, 10.4, 90))):
        with room.at(x, y, 0, turn) as sh:
            chair(room, seat=(.42, .08, .07))
            if i == 6:                                       # a doll sits at the head of the table
                doll(sh, 0, .03, .49, 0, 0, 1.5)
    with room.at(4.7, 10.4, 3.0) as sh:
        hanging_lamp(room, 'DiningLamp', 27, 1.0)
    room.boards('W', 1, 4)
    room.curtains('W', 0, (.20, .26, .22))
    room.curtains('W', 1, (.20, .26, .22))
    for side, along, mat, wide, high in (('N', 2.9, 'portrait_old', .5, .64), ('N', 6.6, 'portrait_lady', .5, .64), ('W', 10.55, 'landscape', .62, .46), ('E', 10.6, 'portrait_child', .45, .56)):
        with room.against(side, along, 1.75):
            picture(room, mat, wide, high)


def long_table(room, long, deep):
    """A table whose cloth hangs down far enough for the player to hide below it."""
    sh, w, d = room.things, long / 2, deep / 2
    sh.box(-w, -d, .72, w, d, .755, 'wood', .01)
    for x in (-w + .12, w - .12):
        for y in (-d + .12, d - .12):
            sh.turned(x, y, [(.03, 0), (.05, .05), (.035, .12), (.05, .35), (.035, .6), (.055, .72)], 'wood', 10)
    def stations(half):                                      # the cloth bends exactly at the edge, or the table's rim cuts through it
        over, inner = [half + .42, half + .30, half + .18, half + .08, half + .02], max(2, round(half * 2 / .07))
        return [-u for u in over] + [half * (2 * i / inner - 1) for i in range(inner + 1)] + over[::-1]
    rows, flat = [], []
    for v in stations(d):
        row = []
        for u in stations(w):
            over_x, over_y = max(0, abs(u) - w), max(0, abs(v) - d)
            over = max(over_x, over_y)
            wave = .022 * math.sin((u if over_y > over_x else v) * 17) * min(1, over * 4)
            x = math.copysign(min(abs(u), w + .016 + max(0, wave)), u)
            y = math.copysign(min(abs(v), d + .016 + max(0, wave)), v)
            row.append((x, y, .764 + .003 * wrinkle(u * 2, v * 2) - over))
            flat.append((math.copysign(min(abs(u), w + .016), u), math.copysign(min(abs(v), d + .016), v), row[-1][2] - wave * .5))
        rows.append(row)
    first = len(sh.vertices)
    sh.soft(rows, 'linen', tint=1.15)
    # The cloth has no inner side, so that a player who hides below it can see out. Its folds are only shaded: real ones would show from there as slivers.
    sh.vertices[first:] = [sh.frame @ Vector(point) for point in flat]
    room.solid(-w, -d, 0, w, d, .76)


def plate(sh, x, y):
    sh.turned(x, y, [(.06, .768), (.125, .786)], 'enamel', 16)
    sh.turned(x, y, [(.125, .787), (.07, .773), (0, .773)], 'enamel', 16)
    side = .165 if y < 0 else -.165
    way = 1 if y < 0 else -1                                 # knife and fork point to the middle of the table
    sh.tube([(x + side, y - .09 * way, .772), (x + side, y + .01 * way, .772)], .006, 'steel', 5, .6)
    sh.box(x + side - .008, y + .01 * way, .770, x + side + .007, y + .10 * way, .772, 'steel', 0, '-z', 1.3)
    sh.tube([(x - side, y - .09 * way, .770), (x - side, y + .03 * way, .772)], [.005, .003], 'steel', 5)
    sh.box(x - side - .012, y + .03 * way, .770, x - side + .012, y + .045 * way, .773, 'steel', 0, '-z')
    for k in (-.010, 0, .010):
        sh.box(x - side + k - .002, y + .045 * way, .770, x - side + k + .002, y + .085 * way, .773, 'steel', 0, '-z', 1.2)
