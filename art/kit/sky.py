"""The night outside the windows: moon haze, clouds and bare trees, drawn to sky_c.png."""
import math
import os
import random

import numpy as np
from PIL import Image, ImageDraw, ImageFilter
from scipy import ndimage

from kit import TEXTURES, tiles

SIZE, DOUBLE = 512, 2


def clouds(seed):
    """Soft noise from 0 to 1."""
    random_numbers, total, weight = np.random.default_rng(seed), 0, 1
    for octave in range(6):
        rows, columns = 5 * 2 ** octave, 3 * 2 ** octave
        grid = random_numbers.random((rows, columns))
        total = total + weight * ndimage.zoom(grid, (SIZE / rows, SIZE / columns), order=3, mode='grid-wrap', grid_mode=True)
        weight *= .5
    return (total - total.min()) / (total.max() - total.min())


def branch(pen, chance, x, y, angle, length, width):
    if length < 6 or width < .6:
        return
    for _ in range(4):
        angle += chance.uniform(-.16, .16)
        end = x + math.cos(angle) * length / 4, y - math.sin(angle) * length / 4
        pen.line([x, y, *end], fill=255, width=max(1, round(width)))
        (x, y), width = end, width * .93
        if chance.random() < .45:
            branch(pen, chance, x, y, angle + chance.choice((-1, 1)) * chance.uniform(.5, 1.1), length * chance.uniform(.45, .7), width * .55)
    for side in (-1, 1):
        branch(pen, chance, x, y, angle + side * chance.uniform(.2, .5), length * chance.uniform(.62, .82), width * .72)


def make():
    x, y = np.meshgrid(np.linspace(0, 1, SIZE), np.linspace(1, 0, SIZE))
    moon = np.hypot(x - .64, y - .70)
    cloud, haze = clouds(3), np.exp(-(moon / .30) ** 2)
    bright = haze * .8 + .10 + np.clip(cloud - .45, 0, 1) * (haze + .15) * 1.3
    color = np.array([.020, .032, .060]) + bright[..., None] * np.array([.17, .22, .30])
    disc = np.clip((.048 - moon) / .004, 0, 1) * np.clip(1.35 - cloud * .9, 0, 1)
    color += disc[..., None] * np.array([.62, .66, .66])

    drawing = Image.new('L', (SIZE * DOUBLE, SIZE * DOUBLE))
    pen, chance = ImageDraw.Draw(drawing), random.Random(11)
    for at, angle, length, width in ((.20, 1.5, 330, 24), (.93, 1.75, 250, 15), (.52, 1.6, 130, 7)):
        branch(pen, chance, SIZE * DOUBLE * at, SIZE * DOUBLE * .90, angle, length, width)
    ground = [(0, SIZE * DOUBLE)]
    ground += [(i * 16, SIZE * DOUBLE * (.87 + .03 * math.sin(i * .21) + chance.uniform(-.006, .006))) for i in range(SIZE * DOUBLE // 16 + 1)]
    pen.polygon(ground + [(SIZE * DOUBLE, SIZE * DOUBLE)], fill=255)
    dark = np.asarray(drawing.resize((SIZE, SIZE), Image.LANCZOS).filter(ImageFilter.GaussianBlur(.6)), np.float32)[..., None] / 255
    color = color * (1 - dark) + np.array([.004, .006, .009]) * dark
    Image.fromarray((tiles.srgb(color) * 255 + .5).astype(np.uint8)).save(os.path.join(TEXTURES, 'sky_c.png'), optimize=True)
