"""White icons of 48 units, to be coloured where they are used. Their thick strokes look like marks cut into wood."""
import math
import os

from PIL import Image, ImageDraw

from interface.sheet import DENSITY, FOLDER

SIZE, FINE = 48, 8
PEN = 4.2


class Pen:
    def __init__(self):
        self.scale = DENSITY * FINE // 2
        self.image = Image.new('L', (SIZE * self.scale, SIZE * self.scale))
        self.draw = ImageDraw.Draw(self.image)

    def at(self, points):
        return [(x * self.scale, y * self.scale) for x, y in points]

    def stroke(self, *points, thick=PEN, shade=255):
        places = self.at(points)
        self.draw.line(places, fill=shade, width=round(thick * self.scale), joint='curve')
        for x, y in places:
            r = thick * self.scale / 2
            self.draw.ellipse((x - r, y - r, x + r, y + r), fill=shade)

    def shape(self, *points, shade=255):
        self.draw.polygon(self.at(points), fill=shade)

    def disc(self, x, y, radius, shade=255):
        self.draw.ellipse([c * self.scale for c in (x - radius, y - radius, x + radius, y + radius)], fill=shade)

    def ring(self, x, y, radius, thick=PEN):
        self.arc(x, y, radius, 0, 360, thick)

    def arc(self, x, y, radius, start, end, thick=PEN):
        """A part of a circle. Degrees run clockwise from the right."""
        steps = max(8, round(abs(end - start) / 5))
        turns = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
        self.stroke(*[(x + radius * math.cos(t), y + radius * math.sin(t)) for t in turns], thick=thick)

    def save(self, path):
        alpha = self.image.resize((SIZE * DENSITY, SIZE * DENSITY), Image.LANCZOS)
        picture = Image.new('RGBA', alpha.size, (255, 255, 255, 0))
        picture.putalpha(alpha)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        picture.save(path, optimize=True)


def close(p):
    p.stroke((12, 12), (36, 36))
    p.stroke((36, 12), (12, 36))


def check(p):
    p.stroke((10, 25), (20, 35), (38, 13), thick=5.5)


def down(p):
    p.stroke((12, 18), (24, 30), (36, 18))


def left(p):
    p.stroke((30, 12), (18, 24), (30, 36))


def right(p):
    p.stroke((18, 12), (30, 24), (18, 36))


def gear(p):
    for i in range(8):
        t = math.radians(i * 45)
        p.stroke((24 + 13 * math.cos(t), 24 + 13 * math.sin(t)), (24 + 18 * math.cos(t), 24 + 18 * math.sin(t)), thick=7)
    p.disc(24, 24, 14)
    p.disc(24, 24, 6, shade=0)


def lock(p):
    p.arc(24, 19, 8.5, 180, 360)
    p.stroke((15.5, 19), (15.5, 24))
    p.stroke((32.5, 19), (32.5, 24))
    p.shape((10, 22), (38, 22), (38, 41), (10, 41))
    p.disc(24, 30, 3.2, shade=0)
    p.stroke((24, 30), (24, 35), thick=2.6, shade=0)


def info(p):
    p.ring(24, 24, 17)
    p.stroke((24, 23), (24, 33))
    p.disc(24, 15.5, 2.6)


def pause(p):
    p.stroke((17, 12), (17, 36), thick=6)
    p.stroke((31, 12), (31, 36), thick=6)


def plus(p):
    p.stroke((24, 10), (24, 38))
    p.stroke((10, 24), (38, 24))


def coin(p):
    p.ring(24, 24, 16)
    p.shape((24, 14), (31, 24), (24, 34), (17, 24))


def gift(p):
    p.shape((9, 22), (39, 22), (39, 41), (9, 41))
    p.shape((6, 14), (42, 14), (42, 20), (6, 20))
    p.stroke((24, 14), (24, 41), thick=3.6, shade=0)
    p.ring(18, 10, 4, 3)
    p.ring(30, 10, 4, 3)


def save(p):
    p.stroke((24, 8), (24, 28))
    p.stroke((15, 20), (24, 29), (33, 20))
    p.stroke((9, 32), (9, 40), (39, 40), (39, 32))


def again(p):
    p.arc(24, 24, 14, -50, 220)
    p.shape((6, 22), (21, 22), (12, 11))


def tree(p):
    p.shape((24, 5), (33, 18), (29, 18), (37, 29), (31, 29), (40, 40), (8, 40), (17, 29), (11, 29), (19, 18), (15, 18))
    p.stroke((24, 39), (24, 44), thick=5)


def clock(p):
    p.ring(24, 24, 16.5)
    p.stroke((24, 15), (24, 25), (31, 29), thick=3.6)


def dollar(p):
    # Drawn at the right edge, close to the number that follows.
    p.arc(32, 17.5, 7.5, 90, 325)
    p.arc(32, 32.5, 7.5, -90, 145)
    p.stroke((32, 5), (32, 45), thick=3)


ICONS = dict(Close=close, Check=check, Down=down, Left=left, Right=right, Gear=gear, Lock=lock, Info=info, Pause=pause, Plus=plus,
             Coin=coin, Gift=gift, Save=save, Again=again, Tree=tree, Clock=clock)

CURRENCIES = dict(Usd=dollar)


def make():
    pictures = {os.path.join(FOLDER, f'icon{name}.png'): draw for name, draw in ICONS.items()}
    pictures |= {os.path.join(FOLDER, '..', 'UI', 'Shop', 'Texture', 'Currency', f'tx{name}CurrencyIcon.png'): draw for name, draw in CURRENCIES.items()}
    for path, draw in pictures.items():
        pen = Pen()
        draw(pen)
        pen.save(path)
