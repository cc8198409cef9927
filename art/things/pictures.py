"""Textures of single things: calendar sheet, book page, newspaper, notes. Models find them by the names of their materials.

blender -b --factory-startup --python art/things/pictures.py
"""
import math
import os
import random
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from creatures.clay import ramp
from creatures.painted import Canvas
from kit import CONTENT

FOLDER = os.path.join(CONTENT, 'World', 'Pictures')
INK, RED = (.030, .022, .020), (.22, .020, .014)


def paper(width, height, tone=(.52, .43, .28), seed=1):
    """Old paper: foxed, creased, dark at the edges."""
    c = Canvas(width, height)
    cloud, fine = c.noise(4, 4, seed), c.noise(60, 60, seed + 1, 3)
    c.layer(tone, np.ones_like(c.u), .82)
    c.layer([t * .62 for t in tone], ramp(cloud, -.1, .6) * .7)
    edge = np.minimum(np.minimum(c.u, 1 - c.u), np.minimum(c.v, 1 - c.v)) + cloud * .03
    c.layer([t * .35 for t in tone], ramp(edge, .07, .0) * .8)
    c.layer([t * .45 for t in tone], ramp(c.cells(90, seed), .02, .0) * ramp(cloud, 0, .5) * .5, height=-.4)
    for place in (c.u, c.v):
        c.layer([t * .7 for t in tone], ramp(np.abs(place - .5), .004, .0) * .5, height=-.5)
    c.height += fine * .15
    return c


def ink(c, draw, colour=INK, strength=.9, rough=.7):
    """Prints what draw(pen, width, height) draws in white on black. The ink soaks in unevenly."""
    height, width = c.u.shape
    mask = Image.new('L', (width, height))
    draw(ImageDraw.Draw(mask), width, height)
    worn = ramp(c.noise(30, 30, 77), -.95, -.45)
    c.layer(colour, np.asarray(mask, float) / 255 * strength * worn, rough)


def font(size, face='DejaVuSerif-Bold.ttf'):
    return ImageFont.truetype(face, size)


def lines(pen, x0, x1, y0, y1, step, rnd, thick=2, words=True, wild=1.0):
    """Illegible handwriting: rows of hasty loops."""
    y = y0
    while y < y1:
        x, end = x0 + rnd.uniform(0, 8), x1 - rnd.uniform(0, (x1 - x0) * .18)
        while x < end:
            long, points = rnd.uniform(step * .7, step * 3.2), []
            phase, t = rnd.uniform(0, 6), 0
            while t < long and x + t < end:
                tall = step * (.20 if rnd.random() < .85 else .42)
                points.append((x + t + math.sin(phase + t * .9) * step * .08, y - abs(math.sin(phase + t * 1.7 / step * 5)) * tall * wild + rnd.uniform(-1, 1)))
                t += step * .11
            if len(points) > 1:
                pen.line(points, 255, thick, 'curve')
            x += long + step * .45
        y += step
    return y


def calendar():
    c = paper(768, 896, (.56, .50, .38), 3)
    rnd = random.Random(4)

    def heading(pen, w, h):
        pen.rectangle((40, 40, w - 40, 380), outline=255, width=3)
        pen.line((40, 385, w - 40, 385), 255, 6)
        x = 60                                               # a house on a hill under a moon
        pen.polygon([(50, 372), (240, 300), (420, 286), (600, 310), (w - 50, 372)], 255)
        pen.polygon([(300, 292), (300, 190), (270, 196), (360, 120), (392, 146), (392, 112), (414, 112), (414, 166), (450, 196), (430, 196), (430, 292)], 255)
        pen.ellipse((560, 70, 640, 150), outline=255, width=4)
        for tree, high in ((130, 190), (200, 150), (560, 170), (650, 140)):
            pen.line((tree, 330, tree + 4, 330 - high), 255, 8)
            for i in range(9):
                z, side = 330 - high * (.3 + .07 * i), (-1) ** i
                pen.line((tree, z, tree + side * (46 - 3 * i), z - 30), 255, 4)
        for i in range(60):
            x = 50 + i * 11.5
            pen.line((x, 374, x + rnd.uniform(-5, 5), 374 - rnd.uniform(5, 16)), 255, 2)

    def windows(pen, w, h):
        for x, y in ((330, 205), (385, 205), (330, 250)):
            pen.rectangle((x, y, x + 18, y + 24), 255)

    def days(pen, w, h):
        """The calendar's fields in two rows, where the game hangs its markers. Days beyond the fifth are marked on the bare paper below."""
        for day in range(5):
            col, row = (day + .5, 0) if day < 3 else (day - 2, 1)
            x, y = w / 2 + (-.162 + col * .108) / .47 * w, h - (.262 - row * .135 - .015) / .57 * h
            pen.rectangle((x - 80, y - 94, x + 80, y + 94), outline=255, width=3)
            pen.text((x - 70, y - 88), str(day + 1), 255, font(40))

    ink(c, heading)
    ink(c, windows, (.42, .30, .08), 1)
    ink(c, days)
    c.save(os.path.join(FOLDER, 'calendar'), 1.2)


def book_page():
    c = paper(384, 512, (.46, .37, .23), 9)
    rnd = random.Random(3)

    def drawing(pen, w, h):
        pen.ellipse((w * .28, 40, w * .72, 40 + w * .50), outline=255, width=3)
        for i in range(13):
            a = math.tau * i / 13
            x, y = w / 2 + math.cos(a) * w * .22, 40 + w * .25 + math.sin(a) * w * .25
            b = math.tau * (i * 5 % 13) / 13
            pen.line((x, y, w / 2 + math.cos(b) * w * .22, 40 + w * .25 + math.sin(b) * w * .25), 255, 2)
        lines(pen, 34, w - 34, 300, h - 40, 21, rnd, 2)

    ink(c, drawing)
    ink(c, lambda pen, w, h: pen.text((36, 258), 'S', 255, font(44)), RED)
    c.layer(RED, ramp(np.hypot(c.u - .75, (c.v - .14) * 1.3) + c.noise(8, 8, 5) * .05, .13, .11) * .75, .4)
    c.save(os.path.join(FOLDER, 'bookPage'), 1.2)


def newspaper():
    c = paper(512, 704, (.47, .42, .31), 14)
    rnd = random.Random(8)

    def printed(pen, w, h):
        pen.text((w / 2, 46), 'EVENING POST', 255, font(46), 'mm')
        for y in (78, 84, 104):
            pen.line((24, y, w - 24, y), 255, 2)
        pen.text((w / 2, 94), 'LATE EDITION', 255, font(12), 'mm')
        pen.rectangle((180, 180, w - 26, 420), 170)
        for x0, x1, y0, y1 in ((24, 164, 184, h - 30), (180, 326, 436, h - 30), (342, w - 26, 436, h - 30), (24, w - 26, 120, 168)):
            tall = 9 if y1 - y0 > 60 else 22
            y = y0
            while y < y1:
                x = x0
                while x < x1 - 4:
                    long = min(rnd.uniform(tall * .8, tall * 3.6), x1 - x)
                    pen.rectangle((x, y, x + long, y + tall * .45), 215)
                    x += long + tall * .5
                y += tall

    def photograph(pen, w, h):
        pen.rectangle((196, 330, w - 40, 408), 60)
        pen.polygon([(270, 372), (270, 270), (256, 274), (330, 216), (400, 270), (388, 270), (388, 372)], 255)
        for x in (288, 326, 362):
            pen.rectangle((x, 290, x + 12, 308), 0)

    ink(c, printed, (.07, .062, .055))
    ink(c, photograph, (.018, .016, .015))
    c.save(os.path.join(FOLDER, 'newspaper'), 1.0)


def note():
    c = paper(384, 512, (.58, .50, .34), 21)
    rnd = random.Random(12)
    ink(c, lambda pen, w, h: lines(pen, 40, w - 36, 70, h * .74, 34, rnd, 3), (.035, .030, .060))
    ink(c, lambda pen, w, h: lines(pen, 150, w - 40, h * .84, h * .86, 44, rnd, 5, wild=1.7), RED)
    c.save(os.path.join(FOLDER, 'note'), 1.2)


def drawing():
    """A child's drawing of a tall lady with a small white face."""
    c = paper(384, 512, (.60, .54, .42), 33)
    rnd = random.Random(5)

    def scrawl(points, thick, times=3):
        def draw(pen, w, h):
            for _ in range(times):
                pen.line([(x * w + rnd.uniform(-4, 4), y * h + rnd.uniform(-4, 4)) for x, y in points], 255, thick, 'curve')
        return draw

    crayon = (.030, .026, .030)
    ink(c, scrawl([(.52, .40), (.47, .30), (.44, .22)], 9), crayon, .8)
    for x in (.44, .50, .56):
        ink(c, scrawl([(x, .42), (x - .06, .58), (x + .05, .60), (x - .03, .72), (x + .04, .74)], 10, 4), (.34, .27, .12), .7)
    for side in (-1, 1):
        ink(c, scrawl([(.50, .43), (.50 + side * .20, .50), (.50 + side * .26, .74)], 7), crayon, .8)
        for i in range(4):
            ink(c, scrawl([(.50 + side * .26, .74), (.50 + side * (.20 + .05 * i), .83)], 4, 2), crayon, .8)
        ink(c, scrawl([(.50 + side * .05, .76), (.50 + side * .06, .93)], 8), crayon, .8)
    ink(c, lambda pen, w, h: pen.ellipse((.33 * w, .10 * h, .53 * w, .25 * h), 255), (.80, .77, .70), .95)
    ink(c, scrawl([(.43, .10), (.34, .14), (.34, .21), (.43, .25), (.52, .21), (.52, .14), (.43, .10)], 4, 2), crayon)
    for x in (.385, .470):
        ink(c, lambda pen, w, h: pen.ellipse((x * w - 9, .16 * h - 9, x * w + 9, .16 * h + 9), 255), crayon, 1)
    ink(c, scrawl([(.39, .205), (.43, .218), (.48, .203)], 4, 2), RED)
    ink(c, scrawl([(.78, .93), (.78, .86), (.76, .84), (.78, .82), (.80, .84), (.78, .86)], 4, 2), (.05, .09, .30))
    ink(c, lambda pen, w, h: pen.text((.60 * w, .05 * h), 'she\nsings', 255, font(30, 'DejaVuSans.ttf')), crayon)
    c.save(os.path.join(FOLDER, 'drawing'), 1.2)


def main():
    os.makedirs(FOLDER, exist_ok=True)
    for make in (calendar, book_page, newspaper, note, drawing):
        make()


if __name__ == '__main__':
    main()
