from house import stairs


def furnish(room):
    stairs.steps(room, 'ServantsStairs', 'planks', 'planks')
    stairs.underside(room, 'ServantsStairs', 'planks')
    stairs.slab_edge(room, (18.8, 8.7, 20.0, 11.8), 0, 'planks', 'NS')
    with room.at(18.83, 11.85) as sh:                        # hand rail on the wall
        sh.tube([(.05, .1, .95), (.05, -4.2, 4.2)], .022, 'wood', 8)
    with room.against('N', 19.5, 2.0) as sh:
        sh.tube([(0, 0, 0), (0, -.1, 0), (0, -.1, -.08)], .01, 'iron', 6)
        sh.turned(0, -.1, [(.03, -.30), (.05, -.28), (.05, -.12), (.03, -.08)], 'iron', 10)
        with room.at(0, -.1, -.2):
            room.lamp('BackStairsLamp', 0, -.08, 0, 9)
