import math

from house import stairs
from house.furniture import crate, wardrobe
from house.plan import CELLAR, HOLES, SLAB, WAYS
from house.relics import footprint, shoe
from house.rooms.cellar import hanging_lantern, pipe
from kit.shapes import aim


def furnish(room):
    hole = HOLES[CELLAR][0]
    x0, y0, x1, y1 = hole
    stairs.well(room, *hole, CELLAR - SLAB, CELLAR, 'concrete')
    sh = room.things
    for a, b, c, d in ((x0 - .25, y0 - .25, x1 + .25, y0), (x0 - .25, y1, x1 + .25, y1 + .25), (x0 - .25, y0, x0, y1), (x1, y0, x1 + .25, y1)):
        sh.box(a, b, 0, c, d, .10, 'concrete', .02, skip='-z')
    for x in (x0 - .12, x1 + .12):                           # low rail of pipes
        for y in (y0, (y0 + y1) / 2, y1):
            sh.tube([(x, y, .1), (x, y, .95)], .025, 'rust', 8)
        for z in (.5, .95):
            sh.tube([(x, y0 - .12, z), (x, y1 + .12, z)], .022, 'rust', 8)
    sh.tube([(x0 - .12, y1 + .12, .95), (x1 + .12, y1 + .12, .95)], .022, 'rust', 8)
    room.solid(x0 - .15, y0, 0, x0, y1, 1.0, rail=True)
    room.solid(x1, y0, 0, x1 + .15, y1, 1.0, rail=True)
    room.solid(x0, y1, 0, x1, y1 + .15, 1.0, rail=True)
    room.solid(x0, y0 - .1, 0, x1, y0, 1.0, rail=True)
    pipe(room, [(2.12, 12.9, .5), (2.12, 9.0, .5), (2.12, 8.7, .5)], .07)
    pipe(room, [(2.25, 13.0, 2.35), (2.25, 7.0, 2.35)], .09)
    pipe(room, [(2.5, 13.0, 2.42), (2.5, 7.0, 2.42)], .05)
    pipe(room, [(7.25, 7.0, 2.4), (7.25, 12.8, 2.4), (7.25, 12.8, .0)], .08)
    pipe(room, [(4.7, 12.95, 2.15), (4.7, 12.3, 2.15), (4.7, 11.9, 2.15), (4.7, 11.9, -.6)], .12)
    with room.against('S', 5.0):
        crate(room, .7, .5, .5)
    with room.against('E', 7.55):                            # a hiding place
        wardrobe(room, .95, 1.95, .55, 24, False, (.45, .55, .5), 'steel')
    with room.at(2.54, 8.61) as tank:                        # closes the corner, so that the only way to the rat's hoard leads past the rat
        tank.box(-.52, -.30, .06, .52, .30, .95, 'rust', .02)
        for z in (.06, .50, .92):                            # the upper band ends below the lid, or both would flicker
            tank.box(-.535, -.315, z - .02, .535, .315, z + .02, 'steel', .004, tint=.5)
        for x in (-.40, .34):
            tank.box(x, -.28, 0, x + .06, .28, .06, 'concrete', 0)
        room.solid(-.54, -.31, 0, .54, .31, .97)
    tunnel(room)
    shoe(sh, 3.72, y0 - .13, .10, 24)                        # the other shoe floats on the water
    for i in range(5):                                       # bare footprints that lead to the water, and none back
        footprint(sh, 3.55 + .03 * i + (.08 if i % 2 else -.08), 7.25 + i * .30, 178 + 5 * math.sin(i * 2), i % 2)
    with room.at(4.9, 8.1, 2.7):
        hanging_lantern(room, 'CisternLantern', 30)


def tunnel(room):
    """A pale frame around the way to the boiler room, and its grate beside it: a player who is chased must see it from the door."""
    way = next(way for way in WAYS if way.crouch and room.name in way.rooms)
    with room.against('E', (way.start + way.end) / 2) as sh:
        half = (way.end - way.start) / 2
        for x in (-half - .09, half):
            sh.box(x, -.03, 0, x + .09, 0, way.top, 'paint', .006, tint=1.3)
        sh.box(-half - .09, -.035, way.top, half + .09, 0, way.top + .10, 'paint', .006, tint=1.3)
    with room.against('E', way.start - .62) as sh:
        lean = aim(0, -.20, 0) @ aim(turn=-11, axis='X')
        for i in range(6):
            x = -.42 + i * .168
            sh.tube([(x, 0, .03), (x, 0, .93)], .012, 'rust', 5, M=lean)
        for z in (.03, .93):
            sh.box(-.46, -.018, z - .02, .46, .018, z + .02, 'rust', .004, M=lean)
