"""The solid parts of the house as boxes on a grid of 0.1 m. Walls, floors and ceilings follow from the plan."""
import numpy as np

from house import plan

CELL, LOW, SIZE = .1, (0.0, 0.0), (230, 220)
WALL = 3                                                 # cells
ALSO_OPEN = {plan.UPPER: [(7.6, 5.4, 8.8, 10.2), (18.8, 7.6, 20.0, 13.0)]}     # stairwells that reach into a floor


def cells(rects):
    """A grid that is true inside the rectangles."""
    grid = np.zeros(SIZE, bool)
    for x0, y0, x1, y1 in rects:
        grid[round(x0 / CELL):round(x1 / CELL), round(y0 / CELL):round(y1 / CELL)] = True
    return grid


def rectangles(grid):
    """Covers the true cells with few rectangles (x0, y0, x1, y1) in metres."""
    grid, found = grid.copy(), []
    while grid.any():
        best = 0, None
        for x, y in zip(*np.nonzero(grid & ~np.roll(grid, 1, 0) | grid & ~np.roll(grid, 1, 1))):
            if (x and grid[x - 1, y]) and (y and grid[x, y - 1]):
                continue
            high, right = grid.shape[1], x
            while right < grid.shape[0] and grid[right, y]:
                run = y
                while run < high and grid[right, run]:
                    run += 1
                high, right = run, right + 1
                if (right - x) * (high - y) > best[0]:
                    best = (right - x) * (high - y), (x, y, right, high)
        x0, y0, x1, y1 = best[1]
        grid[x0:x1, y0:y1] = False
        found.append(tuple(round(float(part) * CELL, 2) for part in (x0, y0, x1, y1)))
    return found


def gap(way):
    """The rectangle of wall that an opening cuts through."""
    first, second = (plan.ROOMS[name] for name in way.rooms)
    axis, found = (0 if way.across == 'x' else 1), []
    for a in first.areas:
        for b in second.areas:
            for near, far in ((a, b), (b, a)):
                start, end = near[axis + 2], far[axis]
                if 0 < end - start <= 1.7 and all(r[1 - axis] - .01 <= way.start and way.end <= r[3 - axis] + .01 for r in (a, b)):
                    found.append((end - start, (start, way.start, end, way.end) if axis == 0 else (way.start, start, way.end, end)))
    if not found:
        raise ValueError(f'{way.rooms} are not side by side at {way.start}')
    return min(found)[1]


def ways(height):
    """Openings on a floor, each with its piece of wall."""
    return [(way, gap(way)) for way in plan.WAYS if max(plan.ROOMS[name].floor for name in way.rooms) == height]


def open_floor(height):
    rects = [rect for room in plan.ROOMS.values() if room.floor == height for rect in room.areas]
    return cells(rects + [rect for _, rect in ways(height)] + ALSO_OPEN.get(height, []))


def edges(room):
    """The room's outline: (side, place of the wall, from, to)."""
    inside, found = cells(room.areas), []
    for side, (dx, dy) in {'N': (0, 1), 'S': (0, -1), 'E': (1, 0), 'W': (-1, 0)}.items():
        border = inside & ~np.roll(inside, (-dx, -dy), (0, 1))
        lines = border.T if dy else border
        for number in np.flatnonzero(lines.any(1)):
            marks = np.flatnonzero(np.diff(np.concatenate(([0], lines[number].astype(int), [0]))))
            for start, end in zip(marks[::2], marks[1::2]):
                found.append((side, *(round(float(part) * CELL, 2) for part in (number + (dx + dy > 0), start, end))))
    return found


def walls(height):
    """Rectangles of wall around everything that is open on a floor."""
    inside = open_floor(height)
    around = inside.copy()
    for dx in range(-WALL, WALL + 1):
        for dy in range(-WALL, WALL + 1):
            around |= np.roll(inside, (dx, dy), (0, 1))
    return rectangles(around & ~inside)
