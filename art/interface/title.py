"""The game's name, scratched with finger nails like the tree on the front door."""
import math
import os
import random
import sys

import numpy as np
from PIL import Image, ImageChops, ImageDraw, ImageFilter

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from interface.sheet import FOLDER

HIGH, FINE = 260, 3                                          # pixels of a letter; drawn that much larger first
LETTERS = {                                                  # strokes, from the point where the nails begin to where they end
    'N': (.62, [[(.02, 1.02), (.00, .50), (.03, -.04)], [(.00, 1.0), (.30, .52), (.60, .00)], [(.61, -.02), (.60, .50), (.64, 1.10)]]),
    'O': (.74, [[(.44, 1.03), (.10, .80), (.00, .46), (.12, .16)], [(.10, .20), (.34, -.04), (.62, .12)], [(.60, .09), (.76, .44), (.66, .82), (.36, 1.02)]]),
    'X': (.64, [[(.00, 1.04), (.34, .50), (.70, -.16)], [(.64, 1.00), (.34, .52), (-.06, -.05)]]),
    'E': (.52, [[(.03, 1.01), (.00, .50), (.02, -.02)], [(.00, .99), (.28, 1.00), (.53, 1.04)], [(.00, .52), (.22, .51), (.42, .54)], [(.00, .01), (.30, -.02), (.58, .02)]]),
    'L': (.56, [[(.02, 1.06), (.00, .50), (.02, -.02)], [(.00, .01), (.40, -.02), (.98, .03)]]),
}


def curve(points, share):
    """A point on the smooth line through all points."""
    place = share * (len(points) - 1)
    i = min(int(place), len(points) - 2)
    t = place - i
    before, a, b, after = (points[max(0, min(len(points) - 1, i + k))] for k in (-1, 0, 1, 2))
    return [.5 * (2 * a[k] + (b[k] - before[k]) * t + (2 * before[k] - 5 * a[k] + 4 * b[k] - after[k]) * t * t
                  + (3 * a[k] - before[k] - 3 * b[k] + after[k]) * t ** 3) for k in (0, 1)]


def nail(points, offset, wide, rnd):
    """The outline of one scratch: deepest at its beginning, then shallower."""
    steps, line = 60, []
    bend, start, end = rnd.uniform(0, 9), rnd.uniform(0, .05), rnd.uniform(.90, 1.0)
    for i in range(steps + 1):
        share = start + (end - start) * i / steps
        (x, y), (ax, ay) = curve(points, share), curve(points, min(1, share + .01))
        (bx, by) = curve(points, max(0, share - .01))
        length = math.hypot(ax - bx, ay - by) or 1
        across = offset + .006 * math.sin(share * 7 + bend) + .0025 * math.sin(share * 31 + bend)
        deep = wide * min(1, .35 + share * 9) * (1 - share * .72) * (1 + .30 * math.sin(share * 23 + bend) * math.sin(share * 57))
        line.append((x - (ay - by) / length * across, y + (ax - bx) / length * across, deep, (ay - by) / length, (ax - bx) / length))
    return [(x - s * d, y + c * d) for x, y, d, s, c in line] + [(x + s * d, y - c * d) for x, y, d, s, c in line[::-1]]


def make(word='NOXEL'):
    rnd, high = random.Random(11), HIGH * FINE
    wide = int(sum(LETTERS[letter][0] + .24 for letter in word) * high + high * .7)
    size, pad = (wide, int(high * 1.5)), high * .2
    cut, raw = Image.new('L', size), Image.new('L', size)
    x = pad
    for letter in word:
        reach, strokes = LETTERS[letter]
        for stroke in strokes:
            for k, tone in ((-1.45, 150), (-.45, 255), (.55, 215), (1.5, 120)):
                points = [(px + rnd.uniform(-.012, .012), py + rnd.uniform(-.012, .012)) for px, py in stroke]
                edge = [(x + px * high, high * 1.22 - py * high) for px, py in nail(points, k * .026, .0185 if abs(k) < 1 else .0120, rnd)]
                ImageDraw.Draw(cut).polygon(edge, fill=tone)
                ImageDraw.Draw(raw).line(edge[:len(edge) // 2], fill=tone, width=FINE * 2)
        x += (reach + .24) * high
    small = (size[0] // FINE, size[1] // FINE)
    cut, raw = (each.resize(small, Image.LANCZOS) for each in (cut, raw))
    grain = np.random.default_rng(3).random((small[1] // 2, small[0] // 14))
    grain = np.asarray(Image.fromarray((grain * 255).astype(np.uint8)).resize(small, Image.BICUBIC), float) / 255      # torn edges follow the grain of the wood
    letters = np.asarray(cut, float) / 255 * np.clip(.68 + grain * .8, 0, 1)
    light = np.asarray(raw, float) / 255
    shadow = np.asarray(ImageChops.offset(cut, 2, 4).filter(ImageFilter.GaussianBlur(7)), float) / 255
    tone = np.array([226, 205, 168]) * (1 - light[..., None] * .25) + np.array([255, 236, 200]) * light[..., None] * .25
    alpha = np.clip(letters + shadow * .75 * (1 - letters), 0, 1)
    colour = tone * (letters / np.maximum(alpha, 1e-3))[..., None]
    picture = Image.fromarray(np.dstack([colour, alpha * 255]).clip(0, 255).astype(np.uint8), 'RGBA')
    picture = picture.crop(picture.getbbox())
    picture.save(f'{FOLDER}/txTitle.png', optimize=True)
    return picture.size


if __name__ == '__main__':
    print(make())
