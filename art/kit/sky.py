"""The night outside the windows, once around the horizon: moon haze, clouds and bare trees, drawn to sky_c.png.

The game looks its colour up by the direction of view. So all windows show the same sky, however near the player stands.
"""
import math
import os
import random

import numpy as np
from PIL import Image, ImageDraw, ImageFilter
from scipy import ndimage

from kit import TEXTURES, tiles

MOONLIGHT = (.80, .34, -.60)                             # direction in which moonlight falls, in Blender's axes; the rooms are baked with it, too
WIDE, HIGH, DOUBLE = 4096, 1024, 2
TOP, LOW = 65, -35                                       # degrees above the horizon at the picture's upper and lower edge, as in surface.frag
HORIZON, FENCE = -1.5, -6
MOON = 11                                                # degrees above the horizon; lower than its light comes from, or only a player right below a window saw it


def clouds(seed):
    """Soft noise from 0 to 1."""
    random_numbers, total, weight = np.random.default_rng(seed), 0, 1
    for octave in range(7):
        rows, columns = 4 * 2 ** octave, 8 * 2 ** octave
        grid = random_numbers.random((rows, columns))
        total = total + weight * ndimage.zoom(grid, (HIGH / rows, WIDE / columns), order=3, mode='grid-wrap', grid_mode=True)
        weight *= .5
    return (total - total.min()) / (total.max() - total.min())


def branch(pen, chance, x, y, angle, length, width):
    if length < 6 or width < .6:
        return
    for _ in range(4):
        angle += chance.uniform(-.16, .16)
        end = x + math.cos(angle) * length / 4, y - math.sin(angle) * length / 4
        for turn in (-1, 0, 1):                              # draw branches that cross the edge of the picture at its other end, too
            pen.line([x + turn * WIDE * DOUBLE, y, end[0] + turn * WIDE * DOUBLE, end[1]], fill=255, width=max(1, round(width)))
        (x, y), width = end, width * .93
        if chance.random() < .45:
            branch(pen, chance, x, y, angle + chance.choice((-1, 1)) * chance.uniform(.5, 1.1), length * chance.uniform(.45, .7), width * .55)
    for side in (-1, 1):
        branch(pen, chance, x, y, angle + side * chance.uniform(.2, .5), length * chance.uniform(.62, .82), width * .72)


def make():
    """Paints the picture. The nearer a tree on the misty ground, the taller and the lower it is drawn."""
    around, above = np.meshgrid((np.arange(WIDE) / WIDE - .5) * math.tau, np.radians(TOP - (TOP - LOW) * (np.arange(HIGH) + .5) / HIGH))
    side, high = math.atan2(MOONLIGHT[0], MOONLIGHT[1]), math.radians(MOON)      # the game's axes
    moon = np.degrees(np.arccos(np.clip(np.cos(around - side) * np.cos(above) * math.cos(high) + np.sin(above) * math.sin(high), -1, 1)))
    cloud, haze = clouds(3), np.exp(-(moon / 26) ** 2)
    bright = haze * .42 + np.exp(-np.abs(above) / .12) * .10 + .10 + np.clip(cloud - .45, 0, 1) * (haze + .22) * 1.2
    color = np.array([.020, .032, .060]) + bright[..., None] * np.array([.17, .22, .30])
    disc = np.clip((1.9 - moon) / .14, 0, 1) * np.clip(1.35 - cloud * .9, 0, 1)
    color += disc[..., None] * np.array([.62, .66, .66])

    scale, chance = HIGH * DOUBLE / (TOP - LOW), random.Random(11)
    drawing = Image.new('L', (WIDE * DOUBLE, HIGH * DOUBLE))
    pen = ImageDraw.Draw(drawing)
    hills = [HORIZON + .5 * math.sin(math.tau * i / 512 * 5) + .35 * math.sin(math.tau * i / 512 * 23 + 1) for i in range(513)]
    pen.polygon([(0, HIGH * DOUBLE), *((i * WIDE * DOUBLE // 512, (TOP - hill) * scale) for i, hill in enumerate(hills)), (WIDE * DOUBLE, HIGH * DOUBLE)], fill=255)
    land = np.asarray(drawing.resize((WIDE, HIGH), Image.LANCZOS), np.float32)[..., None] / 255
    mist = np.exp(np.minimum(above - math.radians(HORIZON), 0) / .17) * (.45 + .55 * haze) * (.6 + .8 * np.roll(cloud, WIDE // 3, 1))
    color = color * (1 - land) + (np.array([.009, .013, .019]) + mist[..., None] * np.array([.045, .062, .088])) * land

    drawing = Image.new('L', (WIDE * DOUBLE, HIGH * DOUBLE))
    pen = ImageDraw.Draw(drawing)
    for i in range(26):
        place, size = (i + chance.uniform(.2, .8)) / 26, (1, .42, .62, .30)[i % 4] * chance.uniform(.8, 1.15)
        if i % 4 == 3:                                       # every fourth tree stands near, in the garden
            size *= 5.5
        if abs(place - .5 - side / math.tau) < .03 * max(1, size):         # keep the trees before the moon small
            size = .2
        foot = HORIZON - .6 - 7 * size ** 1.4
        x, y, wide = WIDE * DOUBLE * place, (TOP - foot) * scale, 1.3 * size * scale
        pen.polygon([(x - wide * part, y - wide * up) for part, up in ((1.5, -.3), (.75, .3), (.45, 1.6), (-.45, 1.6), (-.8, .3), (-1.7, -.3), (0, -.1))], fill=255)
        branch(pen, chance, x, y, chance.uniform(1.4, 1.75), 16 * size * scale, wide)
    for i in range(360):                                     # a fence with gaps
        x, top = WIDE * DOUBLE * i / 360, FENCE + chance.uniform(-.25, .25)
        if chance.random() < .93:
            pen.line([x, (TOP - top) * scale, x + chance.uniform(-4, 4), (TOP - FENCE + 9) * scale], fill=255, width=6 if i % 9 else 14)
        for below in (1.3, 7.5):
            pen.line([x, (TOP - FENCE + below) * scale, x + WIDE * DOUBLE / 360, (TOP - FENCE + below) * scale], fill=255, width=5)
    dark = np.asarray(drawing.resize((WIDE, HIGH), Image.LANCZOS).filter(ImageFilter.GaussianBlur(.6)), np.float32)[..., None] / 255
    color = color * (1 - dark) + np.array([.004, .006, .009]) * dark
    color = np.concatenate(np.split(color, 2, axis=1))       # store the halves one above the other: the game's pictures may not be wider than 2048
    Image.fromarray((tiles.srgb(color) * 255 + .5).astype(np.uint8)).save(os.path.join(TEXTURES, 'sky_c.png'), optimize=True)
