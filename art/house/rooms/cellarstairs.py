from house import stairs
from house.rooms.cellar import lantern


def furnish(room):
    stairs.steps(room, 'BoilerStairs', 'planks', 'planks')
    stairs.well(room, 18.8, 8.7, 20.0, 11.8, -.3, 0, 'brick', 'EW')
    with room.against('N', 19.7, 1.5, .12) as sh:
        sh.tube([(0, .12, .35), (0, 0, .35)], .01, 'iron', 6)
        lantern(room, 'StairsLantern', 9)
