"""Engraved posters of the shops that advertise in the game. The game writes their texts below the pictures.

blender -b --factory-startup --python art/adverts/posters.py
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import numpy as np
from PIL import Image
from scipy import ndimage

from creatures.clay import ramp
from kit import CONTENT
from kit.tiles import srgb
from things.pictures import INK, RED, paper

WIDTH, HEIGHT, FINE = 768, 960, 2
LIGHT = np.array([-.45, .62, .64])


class Relief:
    """Heights of things on a table seen from above; x and y run from -1 to 1 over the width, y upwards."""
    def __init__(self, middle):
        across = np.linspace(-1, 1, WIDTH * FINE)
        down = (middle - np.arange(HEIGHT * FINE) / (HEIGHT * FINE)) * 2 * HEIGHT / WIDTH
        self.x, self.y = np.meshgrid(across, down)
        self.height = np.zeros_like(self.x)
        self.inside = np.zeros_like(self.x)

    def lay(self, height, inside):
        """Puts a thing on top of the others, with its shadow on what lies below."""
        shadow = ndimage.shift(ndimage.gaussian_filter(inside.astype(float), 7 * FINE), (9 * FINE, 7 * FINE), order=1)
        self.shade = np.where(inside, 0, np.maximum(getattr(self, 'shade', 0), shadow * .9))
        self.height = np.where(inside, height, self.height)
        self.inside = np.maximum(self.inside, inside)

    def engrave(self, rows=118):
        """Draws rows of ink lines that bend with the heights and get thicker in the dark; in the shadows a second set crosses them."""
        height = ndimage.gaussian_filter(self.height, 1.2 * FINE)
        step = 2 / (WIDTH * FINE)
        dy, dx = np.gradient(height, step)
        normal = np.dstack([-dx, dy, np.ones_like(dx)])
        lit = np.clip(normal @ LIGHT / np.linalg.norm(normal, axis=-1), 0, 1)
        dark = np.clip(1.06 - lit * 1.08, 0, 1) * self.inside
        dark = np.maximum(dark, self.shade * .75)
        first = line(self.y * rows / 2 + height * rows * .35, dark * 1.15)
        cross = line((self.x + self.y) * rows / 2.6, (dark - .45) * 1.3)
        edge = ramp(np.hypot(dx, dy), 3.2, 6)
        return np.clip(first + cross + edge, 0, 1)


def line(phase, width):
    return np.clip((np.clip(width, 0, 1) * .5 - np.abs(phase % 1 - .5)) * 14 + .5, 0, 1) * (width > .03)


def round_edge(distance, width, tall):
    """Heights of an edge that is rounded like a quarter of a circle."""
    t = np.clip(distance / width, 0, 1)
    return tall * np.sqrt(1 - (1 - t) ** 2)


def button(r, at, size, turn, holes=4, lean=(0, 0)):
    x, y = (r.x - at[0]) / size, (r.y - at[1]) / size
    far = np.hypot(x, y)
    height = round_edge(1 - far, .14, .17) - round_edge(.78 - far, .16, .11)
    for i in range(holes):
        a = turn + np.pi * 2 * i / holes
        near = np.hypot(x - np.cos(a) * .24, y - np.sin(a) * .24)
        height = np.where(near < .115, -.35, height)
    r.lay((height + x * lean[0] + y * lean[1]) * size + .1, far < 1)


def buttons():
    r = Relief(.31)
    for at, size, turn, holes, lean in (
            ((-.50, .30), .25, .2, 4, (.1, 0)), ((.50, .33), .21, .9, 2, (0, -.1)), ((.02, .44), .16, .1, 4, (0, 0)),
            ((-.62, -.14), .18, .5, 2, (0, .1)), ((.62, -.10), .24, .4, 4, (-.1, .1)), ((-.26, -.30), .22, 1.1, 4, (.1, .1)),
            ((.30, -.33), .16, .3, 2, (0, .1)), ((.06, .02), .36, .5, 4, (.06, -.05))):
        button(r, at, size, turn, holes, lean)
    return r.engrave()


def bar(r, a, b, radius):
    """A round rod between two points."""
    (ax, ay), (bx, by) = a, b
    long = np.hypot(bx - ax, by - ay)
    t = np.clip(((r.x - ax) * (bx - ax) + (r.y - ay) * (by - ay)) / long ** 2, 0, 1)
    far = np.hypot(r.x - ax - t * (bx - ax), r.y - ay - t * (by - ay))
    return round_edge(radius - far, radius, radius), far < radius


def locks():
    r = Relief(.31)
    plate = 1 - np.maximum(np.hypot(r.x / .40, np.maximum(np.abs(r.y) - .20, 0) / .40), np.abs(r.x) / .40)
    r.lay(round_edge(plate, .12, .05) - round_edge(plate - .2, .08, .025), plate > 0)
    for y in (.46, -.46):
        far = np.hypot(r.x, r.y - y)
        r.lay(np.where(np.abs(r.x - (r.y - y)) < .009, .03, round_edge(.05 - far, .05, .04) + .05), far < .05)
    hole = np.minimum(np.hypot(r.x, r.y - .10) - .105, np.maximum(np.abs(r.x) - .05 - (.10 - r.y) * .10, np.maximum(r.y - .10, -.24 - r.y)))
    r.lay(np.where(hole < 0, -.5, round_edge(.035 - hole, .035, .03) + .05), hole < .035)
    mask = r.engrave()
    black = np.clip(-hole * 120, 0, 1)
    key = Relief(.31)
    key.shade = np.zeros_like(key.x)
    head = np.hypot(key.x + .62, key.y + .37)
    ring = np.abs(head - .15)
    key.lay(round_edge(.045 - ring, .045, .045), ring < .045)
    for a, b, thick in (((-.47, -.37), (.66, -.37), .034), ((.50, -.37), (.50, -.53), .03), ((.62, -.37), (.62, -.57), .03), ((-.44, -.425), (-.44, -.315), .028)):
        key.lay(*bar(key, a, b, thick))
    front = np.maximum(key.inside, key.shade > .02)
    return np.where(key.inside > 0, key.engrave(), np.maximum(np.maximum(mask, black), key.engrave() * front))


def poster(name, engraving, seed):
    c = paper(WIDTH, HEIGHT, (.62, .51, .34), seed)
    small = np.asarray(Image.fromarray((engraving * 255).astype('uint8')).resize((WIDTH, HEIGHT), Image.LANCZOS), float) / 255
    worn = ramp(c.noise(60, 60, 77), -1, -.72)
    c.layer(INK, small * .93 * worn)
    x, y = c.u * WIDTH, (1 - c.v) * HEIGHT
    edge = np.minimum(np.minimum(x, WIDTH - x), np.minimum(y, HEIGHT - y))
    c.layer(INK, (ramp(np.abs(edge - 34), 3.5, 2.5) + ramp(np.abs(edge - 43), 1.6, .6)) * .9 * worn)
    c.layer(RED, ramp(np.abs(y - HEIGHT * .60), 2.6, 1.6) * ramp(np.abs(x - WIDTH / 2), 250, 245) * .9 * worn)
    folder = os.path.join(CONTENT, 'Ad')
    os.makedirs(folder, exist_ok=True)
    Image.fromarray((np.clip(srgb(c.colour), 0, 1) * 255).astype('uint8')).save(os.path.join(folder, f'{name}.png'), optimize=True)


if __name__ == '__main__':
    poster('txLocksmith', locks(), 41)
    poster('txHaberdasher', buttons(), 47)
