"""Turns the studio's pictures into the files that the screens show: cuts and scales them, and prints the newspaper's photographs in dots.

art/interface/studio/run
"""
import os

import numpy as np
from PIL import Image, ImageFilter

ROOT = os.path.abspath(os.path.join(os.path.dirname(__file__), *[os.pardir] * 3))
STUDIO = os.path.join(ROOT, 'art', 'build', 'studio')
UI = os.path.join(ROOT, 'content', 'Embeded', 'UI')


def cut(name, width, height, middle=.5, zoom=1.0):
    """Cuts out the largest part with these proportions. middle: where it lies, from 0 at the top to 1."""
    picture = Image.open(os.path.join(STUDIO, name + '.png')).convert('RGB')
    size = picture.width / zoom
    w, h = (size, size * height / width) if width >= height else (size * width / height, size)
    left, top = (picture.width - w) / 2, (picture.height - h) * middle
    return picture.resize((width, height), Image.LANCZOS, (left, top, left + w, top + h))


def save(picture, folder, name, quality=88):
    os.makedirs(os.path.join(UI, folder), exist_ok=True)
    picture.save(os.path.join(UI, folder, name + '.jpg'), quality=quality, optimize=True)


def printed(picture, dot=5.2, angle=45):
    """Prints a picture as in a newspaper: with black dots, larger in darker places."""
    grey = np.asarray(picture.convert('L').filter(ImageFilter.UnsharpMask(6, 120)), float) / 255
    low, high = np.percentile(grey, (2, 97))
    grey = np.clip((grey - low) / (high - low), 0, 1) ** .80
    y, x = np.mgrid[0:picture.height, 0:picture.width]
    turn = np.radians(angle)
    u, v = (x * np.cos(turn) + y * np.sin(turn)) / dot, (y * np.cos(turn) - x * np.sin(turn)) / dot
    screen = .5 + .25 * (np.cos(2 * np.pi * u) + np.cos(2 * np.pi * v))
    ink = np.clip((screen - grey) * 3.2 + .5, 0, 1) * .94
    paper, black = np.array([196, 181, 148.]), np.array([30, 25, 22.])
    return Image.fromarray((paper * (1 - ink[..., None]) + black * ink[..., None]).astype(np.uint8))


def make():
    for file in sorted(os.listdir(STUDIO)):
        name = file[:-4]
        if name.endswith('Icon'):
            save(cut(name, 512, 512), 'Shop/Texture/ItemIcons', name)
        elif name.startswith('txPack'):
            save(cut(name, 448, 448), 'Shop/Texture/Packs', name)
        elif name.startswith('txDay'):
            save(cut(name, 400, 400, zoom=1.12) if name != 'txDay7' else cut(name, 448, 586), 'DailyGift/Texture', name)
        elif name.startswith('txGift'):
            save(cut(name, 320, 320), 'Challenge/Texture', name)
        elif name.startswith('txTree'):
            save(cut(name, 448, 860), 'Challenge/Texture', name)
            if name == 'txTree1':
                save(cut(name, 320, 320, .93, 1.9), 'Challenge/Texture', 'txGift1')
        elif name.startswith('txCandle'):
            save(cut(name, 280, 400, zoom=1.06, middle=.72), 'StartGameOption/Texture', name)
        elif name.startswith('txSeason'):
            save(cut(name, 1120, 768, .02), 'Challenge/Texture', name)
        elif name == 'txSewnDay':
            save(cut(name, 720, 816), 'Dialog/Texture', name)
        elif name == 'txFilm':
            save(cut(name, 448, 448), 'Shop/Texture/Packs', name)
        elif name in ('txFound', 'txFoundSewer', 'txMissing'):
            save(printed(cut(name, 1000, 680, .55)), 'Dialog/Texture', name, 84)


if __name__ == '__main__':
    make()
