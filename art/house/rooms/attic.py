"""Rafters, collar beams and posts, which all rooms below the roof have."""


def beams(room, start, end, posts=()):
    """Pairs of rafters between two values of x, across the whole room in y."""
    sh, (_, y0, _, y1) = room.things, room.room.area
    count = round((end - start) / 1.2)
    for i in range(count + 1):
        x = start + .1 + i * (end - start - .2) / count
        bends = [y0, *(y for y in (5.1, 9.9) if y0 < y < y1), y1]
        for a, b in zip(bends, bends[1:]):
            za, zb = room.room.ceiling_at(a), room.room.ceiling_at(b)
            near, far = ([(x - .06, y, z - .01), (x - .06, y, z - .17), (x + .06, y, z - .17), (x + .06, y, z - .01)] for y, z in ((a, za), (b, zb)))
            for j in range(3):
                sh.quad(near[j], far[j], far[j + 1], near[j + 1], 'timber', .75, (i * .37, j * .23), (b - a, .14))
    for x, y in posts:
        sh.box(x - .08, y - .08, 0, x + .08, y + .08, room.room.ceiling_at(y), 'timber', .012, skip='-z+z', tint=.8)
        for side in (-1, 1):
            sh.tube([(x, y, 2.35), (x + side * .7, y, room.room.ceiling_at(y) - .1)], .05, 'timber', 4, .75)
        room.solid(x - .08, y - .08, 0, x + .08, y + .08, 3.2)
