from house import stairs
from house.furniture import barrel, boxes, crate, shelf
from house.rooms.cellar import arch, hanging_lantern


def furnish(room):
    stairs.steps(room, 'VaultStairs', 'planks', 'planks')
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


def main_underside(room):
    flight = stairs.FLIGHTS['MainStairs']
    sh, z = room.things, -room.room.floor
    high, end = flight.high - flight.low, flight.foot + flight.run * flight.steps
    sh.quad((7.6, 10.22, z + high - .28), (8.8, 10.22, z + high - .28), (8.8, end, z + high - .28), (7.6, end, z + high - .28), 'planks', .8)
    sh.quad((7.6, end, z + high - .28), (8.8, end, z + high - .28), (8.8, flight.foot, z - .28), (7.6, flight.foot, z - .28), 'planks', .8)
    sh.quad((8.8, end, z), (8.8, flight.foot + .3, z), (8.8, flight.foot + .3, z - .06), (8.8, end, z + high - .28), 'planks', .8)      # back of the panels
