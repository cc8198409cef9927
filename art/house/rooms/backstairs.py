import math

from house import stairs
from house.furniture import sconce
from house.relics import hand


def furnish(room):
    stairs.steps(room, 'ServantsStairs', 'timber', 'timber')
    stairs.underside(room, 'ServantsStairs', 'planks')
    stairs.slab_edge(room, (18.8, 8.7, 20.0, 11.8), 0, 'planks', 'NS')
    with room.at(18.83, 11.85) as sh:                        # hand rail on the wall
        sh.tube([(.05, .1, .95), (.05, -4.2, 4.2)], .022, 'wood', 8)
        for i in range(5):
            y = -.2 - i * .9
            sh.tube([(0, y, .95 + (.1 - y) * .756 - .09), (.05, y, .95 + (.1 - y) * .756)], .009, 'iron', 5)
    with room.against('N', 19.5, 2.0) as sh:
        sh.tube([(0, 0, 0), (0, -.1, 0), (0, -.1, -.08)], .01, 'iron', 6)
        sh.turned(0, -.1, [(.03, -.30), (.05, -.28), (.05, -.12), (.03, -.08)], 'iron', 10)
        with room.at(0, -.1, -.2):
            room.lamp('BackStairsLamp', 0, -.08, 0, 9)
    with room.against('E', 8.35, 5.0):                       # above the last steps
        sconce(room, 'LandingLamp', 17)
    hands(room)


def hands(room):
    """Prints of a child's hands along the wall, higher with each step: it felt its way up in the dark."""
    flight = stairs.FLIGHTS['ServantsStairs']
    with room.against('E', 0) as sh:                         # along this wall x is -y of the plan
        for i in range(9):
            y = flight.foot - .35 - i * .40
            height = (flight.foot - y) / -flight.run * flight.rise + .95 + .12 * math.sin(i * 2.3)
            hand(sh, -y, height, -24 + 11 * math.sin(i * 1.9), i % 2, (.62 - .03 * i, .09, .06), 1.15)
