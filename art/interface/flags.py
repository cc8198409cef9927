"""Small flags for the leaderboard, in slightly faded colours. Each country is one line.

art/make flags
"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from PIL import Image, ImageDraw, ImageEnhance

from kit import CONTENT

WIDTH, HEIGHT, FINE = 96, 64, 4
COLOURS = dict(r='#C8242B', w='#F2EDE2', b='#1F3F8F', g='#1E7A3E', y='#F2C230', k='#1B1A1C', o='#E8802A', s='#7FB4DE', n='#16285A', m='#7C1A2E', d='#0E5A43')


class Flag:
    """A flag to draw on. Its x runs from 0 to 3, its y from 0 at the top to 2."""

    def __init__(self):
        self.image = Image.new('RGB', (WIDTH * FINE, HEIGHT * FINE))
        self.pen = ImageDraw.Draw(self.image)

    def at(self, *points):
        return [(x * WIDTH * FINE / 3, y * HEIGHT * FINE / 2) for x, y in points]

    def box(self, ink, left, top, right, bottom):
        self.pen.rectangle(self.at((left, top), (right, bottom)), fill=COLOURS[ink])

    def shape(self, ink, *points):
        self.pen.polygon(self.at(*points), fill=COLOURS[ink])

    def disc(self, ink, x, y, radius):
        self.pen.ellipse(self.at((x - radius, y - radius), (x + radius, y + radius)), fill=COLOURS[ink])

    def star(self, ink, x, y, radius, turn=0):
        corners = [(x + math.sin(turn + i * math.pi / 5) * radius * (.4 if i % 2 else 1), y - math.cos(turn + i * math.pi / 5) * radius * (.4 if i % 2 else 1)) for i in range(10)]
        self.shape(ink, *corners)

    def moon(self, ink, sky, x, y, radius):
        self.disc(ink, x, y, radius)
        self.disc(sky, x + radius * .28, y, radius * .8)


def across(*inks):
    """Horizontal stripes from the top down; a number after a colour is its share of the height."""
    return stripes(inks, lambda f, ink, a, b: f.box(ink, 0, a * 2, 3, b * 2))


def down(*inks):
    return stripes(inks, lambda f, ink, a, b: f.box(ink, a * 3, 0, b * 3, 2))


def stripes(inks, lay):
    parts = [(ink[0], float(ink[1:] or 1)) for ink in inks]
    total = sum(weight for _, weight in parts)

    def draw(f):
        at = 0
        for ink, weight in parts:
            lay(f, ink, at / total, (at + weight) / total)
            at += weight
    return draw


def cross(ground, outer, inner=None):
    def draw(f):
        f.box(ground, 0, 0, 3, 2)
        for ink, half in ((outer, .2), (inner, .1)):
            if ink:
                f.box(ink, 1.05 - half, 0, 1.05 + half, 2)
                f.box(ink, 0, 1 - half, 3, 1 + half)
    return draw


def with_(ground, *marks):
    def draw(f):
        ground(f)
        for mark in marks:
            mark(f)
    return draw


def union(f, right=3, bottom=2):
    f.box('b', 0, 0, right, bottom)
    for ink, wide in (('w', .13), ('r', .05)):
        for a, b in (((0, 0), (right, bottom)), ((right, 0), (0, bottom))):
            f.pen.line(f.at(a, b), fill=COLOURS[ink], width=round(wide * 2 * WIDTH * FINE / 3 * bottom / 2))
    for ink, half in (('w', .165), ('r', .1)):
        half = half * bottom
        f.box(ink, right / 2 - half, 0, right / 2 + half, bottom)
        f.box(ink, 0, bottom / 2 - half, right, bottom / 2 + half)


def states(f):
    across(*'rwrwrwrwrwrwr')(f)
    f.box('n', 0, 0, 1.25, 14 / 13)
    for row in range(4):
        for i in range(5):
            f.star('w', .16 + i * .235, .16 + row * .25, .07)


def maple(f):
    down('r1', 'w2', 'r1')(f)
    f.shape('r', *[(1.5 + x * .5, 1 + y * .62) for x, y in ((0, -1), (.2, -.6), (.42, -.72), (.34, -.2), (.62, -.42), (.7, -.2), (1, -.24), (.84, .06), (.98, .2), (.4, .56), (.44, .72), (.05, .66), (.05, 1), (-.05, 1), (-.05, .66), (-.44, .72), (-.4, .56), (-.98, .2), (-.84, .06), (-1, -.24), (-.7, -.2), (-.62, -.42), (-.34, -.2), (-.42, -.72), (-.2, -.6))])


def south(f, ink, stars):
    f.box('n', 0, 0, 3, 2)
    union(f, 1.5, 1)
    for x, y, size in stars:
        f.star(ink, x, y, size)


FLAGS = dict(
    AR=with_(across(*'sws'), lambda f: f.disc('y', 1.5, 1, .2)), AT=across(*'rwr'),
    AU=lambda f: south(f, 'w', ((.75, 1.5, .25), (2.25, .35, .13), (2.6, .75, .13), (1.95, .9, .13), (2.25, 1.65, .13))),
    BE=down(*'kyr'), BG=across(*'wgr'), BR=with_(across('g'), lambda f: f.shape('y', (.2, 1), (1.5, .18), (2.8, 1), (1.5, 1.82)), lambda f: f.disc('b', 1.5, 1, .46)),
    CA=maple, CH=with_(across('r'), lambda f: f.box('w', 1.32, .4, 1.68, 1.6), lambda f: f.box('w', .9, .82, 2.1, 1.18)),
    CL=with_(across(*'wr'), lambda f: f.box('b', 0, 0, 1, 1), lambda f: f.star('w', .5, .5, .28)),
    CN=with_(across('r'), lambda f: f.star('y', .5, .5, .3), *[lambda f, x=x, y=y: f.star('y', x, y, .1) for x, y in ((1, .2), (1.2, .42), (1.2, .7), (1, .92))]),
    CO=across('y2', 'b', 'r'), CZ=with_(across(*'wr'), lambda f: f.shape('b', (0, 0), (1.5, 1), (0, 2))), DE=across(*'kry'), DK=cross('r', 'w'), EE=across(*'skw'),
    EG=with_(across(*'rwk'), lambda f: f.disc('y', 1.5, 1, .16)), ES=across('r', 'y2', 'r'), FI=cross('w', 'b'), FR=down(*'bwr'), GB=union,
    GR=with_(across(*'bwbwbwbwb'), lambda f: f.box('b', 0, 0, 1.1, 1.11), lambda f: f.box('w', .44, 0, .66, 1.11), lambda f: f.box('w', 0, .444, 1.1, .666)),
    HU=across(*'rwg'), ID=across(*'rw'), IE=down(*'gwo'), IN=with_(across(*'owg'), lambda f: f.disc('b', 1.5, 1, .26), lambda f: f.disc('w', 1.5, 1, .19), lambda f: f.disc('b', 1.5, 1, .06)),
    IS=cross('b', 'w', 'r'), IT=down(*'gwr'), JP=with_(across('w'), lambda f: f.disc('r', 1.5, 1, .58)), KZ=with_(across('s'), lambda f: f.disc('y', 1.5, .95, .4)),
    KR=with_(across('w'), lambda f: f.disc('r', 1.5, 1, .48), lambda f: f.pen.pieslice(f.at((1.02, .52), (1.98, 1.48)), 20, 200, fill=COLOURS['b']), lambda f: f.disc('r', 1.27, .92, .24), lambda f: f.disc('b', 1.73, 1.08, .24)),
    LT=across(*'ygr'), LV=across('m2', 'w', 'm2'), MX=with_(down(*'gwr'), lambda f: f.disc('d', 1.5, 1, .2)), NL=across(*'rwb'), NO=cross('r', 'w', 'b'),
    NZ=lambda f: south(f, 'r', ((2.25, .4, .15), (2.6, .85, .15), (1.95, .95, .15), (2.25, 1.6, .17))), PE=down(*'rwr'), PL=across(*'wr'),
    PT=with_(down('g2', 'r3'), lambda f: f.disc('y', 1.2, 1, .34), lambda f: f.disc('r', 1.2, 1, .2), lambda f: f.disc('w', 1.2, 1, .1)), RO=down(*'byr'), RU=across(*'wbr'),
    SE=cross('b', 'y'), TH=across('r', 'w', 'b2', 'w', 'r'), TR=with_(across('r'), lambda f: f.moon('w', 'r', 1.15, 1, .5), lambda f: f.star('w', 1.78, 1, .24, -.3)),
    UA=across(*'by'), US=states, VN=with_(across('r'), lambda f: f.star('y', 1.5, 1, .6)), ZA=with_(across('r', 'w.4', 'g', 'w.4', 'b'), lambda f: f.shape('w', (0, 0), (1.6, 1), (0, 2)), lambda f: f.shape('g', (0, .2), (1.35, 1), (0, 1.8)), lambda f: f.shape('y', (0, .42), (.95, 1), (0, 1.58)), lambda f: f.shape('k', (0, .55), (.75, 1), (0, 1.45))),
)


def make():
    folder = os.path.join(CONTENT, 'Textures', 'UiTexture', 'Icons', 'Flags')
    os.makedirs(folder, exist_ok=True)
    for code, draw in FLAGS.items():
        flag = Flag()
        draw(flag)
        picture = ImageEnhance.Color(flag.image.resize((WIDTH, HEIGHT), Image.LANCZOS)).enhance(.86)
        picture = Image.blend(picture, Image.new('RGB', picture.size, '#6B5638'), .14)
        rim = ImageDraw.Draw(picture)
        rim.rectangle((0, 0, WIDTH - 1, HEIGHT - 1), outline='#2A2018', width=2)
        picture.save(os.path.join(folder, f'txCountry{code}.png'), optimize=True)


if __name__ == '__main__':
    make()
