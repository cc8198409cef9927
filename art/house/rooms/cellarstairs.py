import math

from house import stairs
from house.relics import hand
from house.rooms.cellar import lantern


def furnish(room):
    stairs.steps(room, 'BoilerStairs', 'timber', 'timber')
    stairs.well(room, 18.8, 8.7, 20.0, 11.8, -.3, 0, 'brick', 'EW')
    dragged(room)
    with room.against('E', 12.9, 1.5, .12) as sh:            # shines into the workshop, or players in there would not notice this way out
        sh.tube([(0, .12, .35), (0, 0, .35)], .01, 'iron', 6)
        lantern(room, 'StairsLantern', 16)


def dragged(room):
    """Marks of a victim who was dragged down the stairs and clung to the wall."""
    flight = stairs.FLIGHTS['BoilerStairs']

    def height(y):
        return max(0, (flight.foot - y) / -flight.run * flight.rise)
    with room.against('E', 0) as sh:                         # along this wall x is -y of the plan
        for start, end, over in ((9.9, 11.7, .62), (11.5, 12.9, .40)):
            for finger in range(4):
                last = None
                for i in range(13):
                    t = i / 12
                    y = start + (end - start) * t + .02 * finger
                    spot = (-y, height(y) + over + finger * .026 * (1 + .4 * t) + .012 * math.sin(t * 9 + finger))
                    if last:
                        wide = .012 * (1.2 - t)
                        sh.quad((spot[0], -.004, spot[1] - wide), (last[0], -.004, last[1] - wide), (last[0], -.004, last[1] + wide), (spot[0], -.004, spot[1] + wide), 'linen', (.80, .13, .09))
                    last = spot
            hand(sh, -start + .05, height(start) + over - .02, 62, False, (.62, .08, .06), 1.0)
