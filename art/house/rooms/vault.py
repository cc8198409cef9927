import math

from house import stairs
from house.furniture import barrel, boxes, crate, shelf
from house.relics import doll
from house.rooms.cellar import arch, hanging_lantern
from kit.shapes import aim, times

EARTH = (.46, .78, 1.15)                                 # tint that turns the texture of rust into brown earth


def furnish(room):
    stairs.steps(room, 'VaultStairs', 'timber', 'timber')
    stairs.well(room, 7.6, 5.6, 8.8, 10.2, -.3, 0, 'brick', 'NEW')
    main_underside(room)
    arch(room, 7.6, 4.65, 12.2, 4.65)
    with room.against('S', 8.5):
        shelf(room, 1.4, 1.8, .42, 4, 'planks', boxes)
    with room.at(11.75, 5.15):
        barrel(room)
    with room.at(11.8, 2.45, 0, 10):
        crate(room, .65, .5, .5)
    with room.at(11.0, 2.4):
        barrel(room, .8, .28)
    with room.at(10.9, 3.1, 2.7):
        hanging_lantern(room, 'VaultLantern', 24)
    grave(room)


def main_underside(room):
    flight = stairs.FLIGHTS['MainStairs']
    sh, z = room.things, -room.room.floor
    high, end = flight.high - flight.low, flight.foot + flight.run * flight.steps
    sh.quad((7.6, 10.22, z + high - .28), (8.8, 10.22, z + high - .28), (8.8, end, z + high - .28), (7.6, end, z + high - .28), 'planks', .8)
    sh.quad((7.6, end, z + high - .28), (8.8, end, z + high - .28), (8.8, flight.foot, z - .28), (7.6, flight.foot, z - .28), 'planks', .8)
    sh.quad((8.8, end, z), (8.8, flight.foot + .3, z), (8.8, flight.foot + .3, z - .06), (8.8, end, z + high - .28), 'planks', .8)      # back of the panels


def grave(room):
    """A child's grave, for which slabs of the floor were lifted."""
    with room.at(10.05, 2.78, 0, 3) as sh:
        rows, dirt = [], []
        for r in (1, .94, .86, .76, .64, .50, .34, .17, 0):  # loose earth
            row = []
            for a in (math.tau * i / 30 for i in range(30)):
                x, y, rough = math.cos(a), math.sin(a), sh.random.uniform(-1, 1) * min(1, r * 3)
                out = r * (1 + (.07 * math.sin(a * 5) + .05 * math.sin(a * 9 + 1) + .05 * rough) * r)
                row.append((.60 * out * x, .33 * out * y, .185 * (1 - r * r) ** .8 + (.022 * rough + .012 if r < 1 else 0)))
            rows.append(row)
            dirt += [sh.random.uniform(.55, 1.25) for _ in row]
        sh.soft(rows, 'rust', True, EARTH, [[(row[j % 30][0] * 2.5, row[j % 30][1] * 2.5) for j in range(31)] for row in rows], dirt=dirt)
        for _ in range(70):
            a, r = sh.random.uniform(0, math.tau), sh.random.choice((.3, .5, .7, .8, .9, .97, 1.05, 1.2))
            clod(sh, .60 * r * math.cos(a), .33 * r * math.sin(a), .185 * max(0, 1 - r * r) ** .8, sh.random.uniform(.012, .038) / max(1, r * r))
        for low, high, turn in (((-.014, -.012, 0), (.014, .012, .52), 5), ((-.13, -.024, .34), (.13, -.008, .37), -4)):        # a cross of laths
            sh.box(*low, *high, 'timber', .002, M=aim(-.62, .02, 0) @ aim(turn=turn, axis='Y'))
        doll(sh, .26, .02, .165, 200, 1, .95)
    with room.against('S', 10.40) as sh:                     # slabs and the spade lean on the wall
        for i, x in enumerate((0, .10)):
            sh.box(-.24, -.035, 0, .24, 0, .40 + .05 * i, 'flagstone', .008, M=aim(x, -.10 - .045 * i, 0) @ aim(turn=-12, axis='X'))
        sh.tube([(.46, -.24, .20), (.52, -.03, 1.12)], .015, 'timber', 7)
        sh.box(-.10, -.008, -.24, .10, .008, .02, 'steel', .004, tint=.4, M=aim(.455, -.245, .23) @ aim(turn=-13, axis='X'))


def clod(sh, x, y, z, size):
    rows = []
    for wide, high in ((1, -.4), (.85, .6), (0, .95)):
        ring = [wide * size * sh.random.uniform(.7, 1.25) for _ in range(5)]
        rows.append([(x + r * math.cos(math.tau * i / 5), y + r * math.sin(math.tau * i / 5), z + high * size) for i, r in enumerate(ring)])
    sh.soft(rows, 'rust', True, times(EARTH, sh.random.uniform(.65, 1.15)))
