"""Flat pictures painted in layers, from shapes given by their distance functions (negative inside), in units."""
import os

import numpy as np
from PIL import Image

from kit import CONTENT

FOLDER = os.path.join(CONTENT, 'Kit')
DENSITY = 2
SAMPLES = 4


def colour(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


class Sheet:
    def __init__(self, width, height):
        self.width, self.height = width, height
        scale = DENSITY * SAMPLES
        self.y, self.x = (np.mgrid[0:height * scale, 0:width * scale] + .5) / scale
        self.rgb = np.zeros(self.x.shape + (3,))
        self.alpha = np.zeros(self.x.shape)
        self.under = None

    def lay(self, tone, cover, opacity=1.0):
        """Paints a colour over the picture. cover: how much each point is painted, from 0 to 1."""
        tone = colour(tone) if isinstance(tone, str) else tone
        if self.under is None:
            self.under = tone if tone.ndim == 1 else tone.reshape(-1, 3).mean(0)
        a = np.clip(cover, 0, 1) * opacity
        total = a + self.alpha * (1 - a)
        share = np.where(total > 0, a / np.maximum(total, 1e-6), 0)[..., None]
        self.rgb = self.rgb * (1 - share) + tone * share
        self.alpha = total

    def fill(self, tone, distance, opacity=1.0):
        self.lay(tone, distance < 0, opacity)

    def line(self, tone, distance, thick, opacity=1.0):
        """A line along the inside of a shape's edge."""
        self.lay(tone, (distance < 0) & (distance > -thick), opacity)

    def save(self, name, border=0):
        """Saves the picture. border: width of the edges that keep their size when the picture is stretched."""
        # Transparent pixels need a colour, too, or edges would get dark rims when the picture is scaled.
        weight = self.alpha[..., None]
        shape = (self.height * DENSITY, SAMPLES, self.width * DENSITY, SAMPLES)
        alpha = self.alpha.reshape(shape).mean((1, 3))
        rgb = (self.rgb * weight).reshape(shape + (3,)).mean((1, 3))
        rgb = np.where(alpha[..., None] > 1e-4, rgb / np.maximum(alpha[..., None], 1e-4), self.under)
        os.makedirs(FOLDER, exist_ok=True)
        data = np.concatenate([rgb, alpha[..., None]], 2)
        file = os.path.join(FOLDER, name)
        Image.fromarray((np.clip(data, 0, 1) * 255 + .5).astype(np.uint8), 'RGBA').save(file + '.png', optimize=True)
        sides = border if isinstance(border, tuple) else (border,) * 4
        with open(file + '.sprite.xml', 'w') as facts:
            facts.write(f'<sprite border="{" ".join(map(str, sides))}" density="{DENSITY}"/>\n')


def box(s, left, top, right, bottom):
    return np.maximum(np.maximum(left - s.x, s.x - right), np.maximum(top - s.y, s.y - bottom))


def bitten(s, margin, bite, below=True):
    """The shape of an old name plate, with round notches in its corners, as large as the sheet."""
    d = box(s, margin, margin, s.width - margin, s.height - margin if below else s.height + 99)
    for x in (margin, s.width - margin):
        for y in (margin, s.height - margin) if below else (margin,):
            d = np.maximum(d, bite - np.hypot(s.x - x, s.y - y))
    return d


def rounded(s, left, top, right, bottom, radius):
    cx, cy = (left + right) / 2, (top + bottom) / 2
    qx = np.abs(s.x - cx) - (right - left) / 2 + radius
    qy = np.abs(s.y - cy) - (bottom - top) / 2 + radius
    return np.hypot(np.maximum(qx, 0), np.maximum(qy, 0)) + np.minimum(np.maximum(qx, qy), 0) - radius


def disc(s, x, y, radius):
    return np.hypot(s.x - x, s.y - y) - radius


def diamond(s, x, y, radius):
    return np.abs(s.x - x) + np.abs(s.y - y) - radius


def glow(distance, reach):
    """Light that a shape throws around itself."""
    return np.clip(1 - np.maximum(distance, 0) / reach, 0, 1) ** 2
