"""Floor boards that creak. Players who look down can tell them: one end stands up, the gap around them is dark, and the nails are loose."""
import math

from kit.shapes import aim
from things.making import model, part


def loose(s, x, y, wide, deep, mat, tint, rises):
    """A loose board along x. rises: degrees by which its right end stands up; below 0, its left end."""
    gap(s, x, y, wide, deep)
    M = aim(x, y, .001 + wide / 2 * abs(math.sin(math.radians(rises)))) @ aim(turn=-rises, axis='Y')
    s.box(-wide / 2, -deep / 2, -.012, wide / 2, deep / 2, .007, mat, 0, '-z', tint, M)
    for end in (-1, 1):
        up = .012 if end * rises > 0 else .007
        for side in (-.28, .28):
            s.turned(end * (wide / 2 - .032), deep * side, [(.0065, .007), (.0065, up + .001), (0, up + .003)], 'rust', 4, 1.3, M)


def gap(s, x, y, wide, deep):
    wide, deep = wide / 2 + .010, deep / 2 + .010
    s.quad((x - wide, y - deep, .002), (x + wide, y - deep, .002), (x + wide, y + deep, .002), (x - wide, y + deep, .002), 'coal')


@model('Floor/mdCreakLanding')
def landing():
    """A board below the carpet on the landing. The carpet above it is raised to a ridge, with the same pattern."""
    with part('Board') as s:
        loose(s, -.05, 0, 1.75, .135, 'wood', (1.15, .95, .8), .35)
        ways = [-.17 + i * .0425 for i in range(9)]
        s.soft([[(x, y, .0175 + .010 * math.cos(math.pi * y / .17)) for x in (-.452, .552)] for y in ways], 'rug', tint=.9,
               places=[[(y + 3.6, x + .452) for x in (-.452, .552, .552)] for y in ways])


@model('Floor/mdCreakLoft')
def loft():
    with part('Board') as s:
        loose(s, 0, 0, .95, .17, 'timber', (.95, .9, .85), 1.4)


@model('Floor/mdCreakPassage')
def passage():
    """Two boards over a hole among the tiles."""
    with part('Board') as s:
        gap(s, 0, 0, .86, .45)
        loose(s, 0, -.115, .84, .20, 'timber', (.8, .75, .7), 1.2)
        loose(s, .01, .115, .82, .20, 'timber', (.7, .66, .6), -.5)
