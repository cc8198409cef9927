import math

from house.furniture import chair, crate, table
from house.relics import bone, doll, hung, skull, tally
from house.rooms.cellar import arch, chain, hanging_lantern


def furnish(room):
    arch(room, 16.2, 2.0, 16.2, 5.6)
    with room.at(18.6, 3.7, 0, 12) as sh:                    # the nest: a mattress, rags and what is left
        sh.cushion(0, 0, .10, .95, .6, .12, 'linen', .2, .04, (.5, .42, .32), 12)
        for i in range(5):
            x, y = .8 * math.cos(i * 1.4), .6 * math.sin(i * 1.4)
            sh.cushion(x, y, .06, .34, .26, .09, 'linen', .7, .05, ((.28, .08, .07), (.25, .22, .18), (.14, .16, .17))[i % 3], 8, i)
        for i in range(11):
            x, y = 1.25 * math.cos(i * 2.4) * (.7 + .05 * i), .9 * math.sin(i * 2.4) * (.7 + .04 * i)
            bone(sh, x, y, i * 67)
        for x, y in ((.9, -.75), (-1.0, .7)):
            skull(sh, x, y)
    with room.against('N', 18.6) as sh:
        for i in range(6):
            tally(sh, -.9 + i * .24, 1.55 + .05 * math.sin(i * 2), (5, 5, 5, 5 if i < 5 else 2))
    tea_party(room)
    for x, y, turn in ((13.0, 5.1, 0), (13.65, 5.15, 12)):
        with room.at(x, y, 0, turn):
            crate(room)
    for i, (x, y) in enumerate(((17.3, 2.5), (17.9, 4.9), (18.9, 2.6), (19.5, 4.6), (19.6, 3.1), (16.9, 5.0))):
        hung(room.things, x, y, 2.7, 1.75 + .17 * (i * 3 % 4), ('mask', 'doll')[i % 2], i)
    for x in (14.6, 17.5, 19.2):                             # chains from the ceiling
        with room.at(x, 3.2 + .3 * math.sin(x * 5)) as sh:
            chain(sh, 2.7, 1.95 - .085 * (int(x) % 4), .006)


def tea_party(room):
    """Four dolls at a table, and a free chair for the player."""
    with room.at(14.2, 2.75) as sh:
        table(room, 1.0, .62, .58, 'paint')
        sh.box(-.36, -.33, .58, .36, .33, .586, 'linen', .002, tint=(.62, .52, .42), skip='-z')
        for x, y in ((-.30, .17), (.10, .20), (.34, .12), (-.34, -.16), (.10, -.20)):
            sh.turned(x, y, [(.03, .587), (.055, .594), (.03, .592), (0, .592)], 'enamel', 10)
            sh.turned(x, y, [(.014, .594), (.026, .62), (.029, .64), (.025, .638), (0, .61)], 'enamel', 10)
        sh.turned(-.1, 0, [(.04, .587), (.075, .62), (.07, .68), (.03, .71), (.035, .72), (.012, .74), (0, .75)], 'enamel', 14)
        sh.tube([(-.04, 0, .64), (.02, 0, .67), (.05, 0, .72)], [.016, .011, .008], 'enamel', 6)
        for i, (x, y, turn) in enumerate(((-.78, 0, 90), (-.32, .52, 4), (.05, -.50, 176), (.78, .05, -90))):
            sh.box(x - .15, y - .15, .36, x + .15, y + .15, .39, 'paint', .006)
            for a in (-.12, .12):
                for b in (-.12, .12):
                    sh.tube([(x + a, y + b, 0), (x + a, y + b, .36)], .014, 'paint', 5)
            doll(sh, x, y, .39, turn, i, 1.35)
            room.solid(x - .15, y - .15, 0, x + .15, y + .15, .7)
        with room.at(0, 0, 2.7):
            hanging_lantern(room, 'LairLantern', 24, .8)
    with room.at(14.42, 3.38, 0, -7):
        chair(room)
