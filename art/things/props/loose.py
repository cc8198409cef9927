"""Loose things: notes, a newspaper, the diary, vases, buttons."""
import math
import random

from kit.shapes import aim
from things.making import GONE, REST, clip, model, part, pose, sounds, state, states
from things.props.fittings import ball
from things.props.ritual import book


def sheet(s, wide, high, picture, curl=.02, M=None, back='paper'):
    """A page of paper that lies face up, with raised corners."""
    rows, places = [], []
    for i in range(7):
        v = i / 6 - .5
        lift = lambda u: curl * (abs(u * 2) ** 3 + abs(v * 2) ** 4) * (.5 if u * v > 0 else .15)
        rows.append([(u * wide, v * high, .001 + lift(u)) for u in (j / 6 - .5 for j in range(7))])
        places.append([(j / 6, i / 6) for j in range(8)])
    s.soft(rows, picture, places=places, M=M)
    s.soft([[(x, y, z - .0006) for x, y, z in row[::-1]] for row in rows], back, tint=.8, M=M)


@model('Note/mdNote')
def note():
    """A note that lies on a table."""
    with part('Note') as s:
        sheet(s, .15, .20, 'note', .010)


@model('Note/mdNoteWall', picture='note')
@model('Note/mdNoteWallDrawing', picture='drawing')
def note_on_wall(picture):
    """A note on a wall: its back at y = 0, its lower edge at the origin."""
    upright = aim(0, -.002, .11) @ aim(turn=90, axis='X')
    with part('Note') as s:
        sheet(s, .165, .22, picture, .012, upright)
        s.turned(0, 0, [(.0065, .002), (.0055, .006), (.0025, .007), (.0025, .011), (.0050, .013), (0, .014)], 'wax', 10, (1, .12, .09),
                 aim(.004, 0, .205) @ aim(turn=90, axis='X'))


@model('Note/mdNewspaper')
def newspaper():
    with part('Newspaper') as s:
        sheet(s, .26, .36, 'newspaper', .006, aim(0, 0, .012))
        for i in range(4):
            s.box(-.128, -.178, .0015 + i * .0026, .130, .178, .0034 + i * .0026, 'paper', .0006, tint=.75, M=aim(turn=1.2 * (i % 3 - 1)))
        s.tube([(.130, -.178, .007), (.130, .178, .007)], .0062, 'paper', 8, .75)


@model('Note/mdNewsScrap')
def scrap():
    with part('Scrap') as s:
        rnd, M = random.Random(4), aim(0, -.002, .10) @ aim(turn=90, axis='X') @ aim(turn=-4)
        # Cut along the top and the left, torn off below and on the right.
        right = [(.086 + rnd.uniform(-.014, .006), -.085 + .185 * i / 9) for i in range(10)]
        below = [(-.085 + .165 * i / 9, -.10 + rnd.uniform(-.004, .016)) for i in range(10)]
        rim = [(x, y, .002 + 9 * max(0, -y) * x * x) for x, y in below + right + [(.03, .104), (-.03, .104), (-.085, .104), (-.085, .04), (-.085, -.03)]]
        places = [[(.5 + x * 4.6, .66 + y * 3.2) for x, y, _ in rim + rim[:1]], [(.5, .66)] * (len(rim) + 1)]
        s.soft([rim, [(0, 0, .001)] * len(rim)], 'newspaper', True, places=places, M=M)
        s.turned(0, 0, [(.0062, .002), (.0052, .006), (.0024, .010), (.0048, .013), (0, .014)], 'wax', 10, (1, .12, .09),
                 aim(0, 0, .18) @ aim(turn=90, axis='X'))


@model('Note/mdDiary')
def diary():
    with part('Diary') as s:
        book(s, .15, .21, .028, (.42, .16, .10))
        s.box(-.02, -.105, .0275, .0, .105, .0288, 'leather', 0, '-z', .25)
        s.tube([(.076, -.02, .004), (.084, 0, .014), (.076, .02, .026)], .0028, 'leather', 6, .4)
        s.box(-.045, .02, .0281, .045, .060, .0288, 'paper', .0003, '-z', 1.2)
        ball(s, .02, -.04, .0288, .018, .014, .0006, 'wax', 0, (.35, .03, .02), 6)


@model('Vase/mdVase', tint=(.55, .70, 1.0), tall=.36, belly=.105)
@model('Vase/mdVaseRed', tint=(1.0, .30, .22), tall=.34, belly=.115)
@model('Vase/mdVaseJug', tint=(.82, .74, .52), tall=.30, belly=.12)
def vase(tint, tall, belly):
    """A vase that falls when the player brushes past it. Its origin is its middle, so that it tumbles about it."""
    with part('Vase') as s:
        outline = [(0, 0), (.50, 0), (.55, .02), (.62, .08), (.92, .28), (1, .46), (.86, .66), (.45, .82), (.36, .90), (.50, .98), (.54, 1)]
        s.turned(0, 0, [(r * belly, (h - .5) * tall) for r, h in outline], 'enamel', 22, tint)
        s.turned(0, 0, [(.50 * belly, .498 * tall), (.32 * belly, .40 * tall), (0, .38 * tall)], 'coal', 22)
        for i in range(7):                                   # painted boughs
            a, z = i * .9, -.12 + .035 * (i % 3)
            stem = [(a + k * .10, tall * (z + .055 * k)) for k in range(4)]
            on = lambda angle, h, out=1.003: (belly * out * shrink(tall, h, outline) * math.cos(angle),
                                              belly * out * shrink(tall, h, outline) * math.sin(angle), h)
            s.tube([on(*point) for point in stem], .0014, 'wax', 4, (.10, .10, .22))
            for k in range(5):                               # a flower, flat on the glaze
                b = math.tau * k / 5
                s.cushion(*on(stem[-1][0] + .075 * math.cos(b), stem[-1][1] + .0075 * math.sin(b), .975), .0058, .0058, .0058, 'wax', 1, 0,
                          (.85, .16, .14) if i % 2 else (.12, .14, .35), 4)
    shards(tint, belly)


def shards(tint, belly):
    """The pieces of a vase, invisible until it hits the floor. They come to lie around the point below it."""
    rnd, burst, none = random.Random(4), {}, {}
    for i in range(13):
        size = belly * (.62, .40, .50, .30, .24)[i % 5]
        a, far = i * 2.4, belly * .35 + .030 * i
        x, y = far * math.cos(a), far * math.sin(a)

        def bent(px, py, size=size):
            return px, py, .32 * size - px * px / (belly * 1.5)
        with part(f'Shard{i}', at=(x, y, .006)) as s:
            edge = [(size * rnd.uniform(.62, 1.1) * math.cos(b), size * rnd.uniform(.5, .95) * math.sin(b)) for b in (math.tau * k / 7 for k in range(7))]
            glaze = [*([bent(px * share, py * share) for px, py in edge] for share in (1, .5)), [bent(0, 0)] * 7]
            clay = [[(px, py, pz - .005) for px, py, pz in ring] for ring in glaze]
            s.soft(glaze, 'enamel', True, tint)
            s.soft(clay[::-1], 'enamel', True, .55)
            s.soft([clay[0], glaze[0]], 'enamel', True, 1.2)
        tumble = rnd.uniform(-200, 200), rnd.uniform(-200, 200)
        burst[f'Shard{i}'] = [(0, pose((-x * .8, -y * .8, .05), (*tumble, 0), .6)), (.18, pose((-x * .45, -y * .45, .10 + .012 * (i % 6)), (tumble[0] * .6, tumble[1] * .6, 0))),
                              (.42, pose((-x * .1, -y * .1, .002), (8, -6, 0))), (.52, pose((0, 0, .022), (-14, 10, 8))), (.66, REST), (1, REST)]
        none[f'Shard{i}'] = [(0, GONE), (1, GONE)]
    clip('whole', .1, Vase=[(0, REST), (1, REST)], **none)
    clip('break', 1, Vase=[(0, GONE), (1, GONE)], **burst)
    states(Whole='whole', Broken='break')


def shrink(tall, z, outline):
    """The vase's radius at a height, as a share of its belly."""
    share = z / tall + .5
    for (r0, h0), (r1, h1) in zip(outline[1:], outline[2:]):
        if h0 <= share <= h1:
            return r0 + (r1 - r0) * (share - h0) / max(1e-6, h1 - h0)
    return 1


@model('Buttons/mdButtons')
def buttons():
    """A heap of buttons of all kinds, which fly up and disappear when the player takes them."""
    rnd = random.Random(6)
    tints = ((.9, .13, .10), (.20, .40, .85), (.95, .72, .22), (1, .97, .88), (.22, .55, .30), (.45, .24, .12), (.9, .5, .6))
    for group in range(3):
        with part(f'Heap{group}') as s:
            for i in range(8):
                k = group * 8 + i
                a, far = k * 2.4, .012 + .0027 * k
                r, z = rnd.uniform(.0105, .0165), .0035 + max(0, .018 - far * .30) * rnd.uniform(.2, 1)
                M = aim(far * math.cos(a), far * math.sin(a), z) @ aim(turn=rnd.uniform(-24, 24), axis='X') @ aim(turn=rnd.uniform(-24, 24), axis='Y')
                mat, tint = ('brass', 1.1) if k % 7 == 3 else ('ceramic', tints[k % len(tints)])
                s.turned(0, 0, [(0, -.0018), (r * .9, -.0018), (r, 0), (r * .95, .0020), (r * .72, .0020), (r * .66, .0008), (0, .0008)], mat, 14, tint, M)
                for x in (-1, 1):
                    for y in (-1, 1):
                        s.turned(x * r * .22, y * r * .22, [(r * .11, .0010), (0, .0012)], 'coal', 5, M=M)
    parts = {}
    for group in range(3):
        late = .12 * group
        up = pose((.05 * math.cos(group * 2.1), .05 * math.sin(group * 2.1), .28), (0, 0, 200), .9)
        parts[f'Heap{group}'] = [(0, REST), (late, REST), (late + .45, up), (late + .62, pose((0, 0, .40), (0, 0, 320), .0001)),
                                 (1, pose((0, 0, .40), (0, 0, 320), .0001))]
    clip('normal', .2, **{name: [(0, REST), (1, REST)] for name in parts})
    clip('done', 1.2, **parts)
    state('Normal', 'normal')
    state('Done', 'done')
    sounds(done='ButtonsTake')
