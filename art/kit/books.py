"""Books for shelves and piles. Their backs are places on one picture, which surfaces.py draws."""
from kit.shapes import aim
from kit.surfaces import BINDINGS, COLUMNS, PAGES, ROWS

LEATHER = (.214, .168, .121)                             # mean colour of the texture; tints divide by it


def book(sh, thick, high, deep, number, M=None, lying=False):
    """A book that stands with its back to -y and its lower left front corner at the origin. lying: also draws the pages at the sides that a shelf hides."""
    M = M or aim()

    def sheet(rows, cell):
        left, low = cell % COLUMNS / COLUMNS, cell // COLUMNS / ROWS
        count = len(rows[0]) - 1
        sh.soft(rows, 'spines', places=[[(left + j / count / COLUMNS, low + i / ROWS) for j in range(count + 1)] for i in range(2)], M=M)
    cell = number % (COLUMNS * ROWS)
    if cell == PAGES:
        cell = 0
    bulge, edge = min(.007, thick * .18), high - .003
    sheet([[(0, 0, z), (thick / 2, -bulge, z), (thick, 0, z)] for z in (0, high)], cell)
    tint = tuple(part / mean for part, mean in zip(BINDINGS[cell % len(BINDINGS)], LEATHER))
    sh.box(0, 0, 0, thick, deep, high, 'leather', 0, '+y-y-z+z', tint, M)
    sheet([[(0, 0, edge), (thick, 0, edge)], [(0, deep, edge), (thick, deep, edge)]], PAGES)
    if lying:
        sheet([[(thick, deep - .003, 0), (0, deep - .003, 0)], [(thick, deep - .003, high), (0, deep - .003, high)]], PAGES)
        sheet([[(thick, 0, .003), (0, 0, .003)], [(thick, deep, .003), (0, deep, .003)]], PAGES)


def pile(sh, x, y, z, count, thick=.034, first=0, turn=20):
    """Books that lie on each other, each turned a little against the one below."""
    for i in range(count):
        book(sh, thick, .22, .16, first + i * 5, aim(x, y, z + i * (thick + .001), i * turn + 12) @ aim(.11, -.08, 0) @ aim(turn=-90, axis='Y'), True)
