"""Other looks of the monster: art/make skins repaints its skin and gown and writes their materials.

Surfaces that only get darker are tinted by their material; those that get brighter have textures of their own, coloured from dark to light.
"""
import os

import numpy as np
from PIL import Image

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../../content/Embeded/World/Monster')
TINTS = {'Ash': {'Mask': '#4A4540', 'Eye': '#FF5A1E'}, 'Crimson': {'Mask': '#A64A40', 'Skin': '#C25A4A', 'Gown': '#7E1E1E', 'Eye': '#FF2A1E'},
         'Frost': {'Mask': '#A4CCEE', 'Eye': '#9CDCFF'}}
RAMPS = {                                                    # colours of the darkest, the middle and the lightest places, and the picture's size
    'Ash': {'Skin': ('#8C2C0A', '#161412', '#4E4842', 1024), 'Gown': ('#060606', '#191716', '#423D38', 512)},
    'Frost': {'Skin': ('#0A1420', '#456078', '#A6C0D2', 1024), 'Gown': ('#101C2A', '#4C667C', '#A4BCCC', 512)},
}


def rgb(colour):
    return [int(colour[i:i + 2], 16) for i in (1, 3, 5)]


def paint(part, dark, middle, light, size):
    """Writes a texture in other colours. Its alpha channel, the roughness, stays as it is."""
    picture = Image.open(os.path.join(FOLDER, f'monster{part}_c.png')).convert('RGBA').resize((size, size), Image.LANCZOS)
    pixels = np.asarray(picture).astype(np.float32)
    bright = pixels[..., :3] @ np.array([.3, .6, .1], np.float32)
    low, half, high = np.percentile(bright, (25, 65, 99.5))
    for i, values in enumerate(zip(rgb(dark), rgb(middle), rgb(light))):
        pixels[..., i] = np.interp(bright, (low, half, high), values)
    return Image.fromarray(pixels.round().astype(np.uint8))


def write(name, text):
    with open(os.path.join(FOLDER, name + '.material.xml'), 'w') as file:
        file.write(text + '\n')


for look, parts in RAMPS.items():
    for part, colours in parts.items():
        paint(part, *colours).save(os.path.join(FOLDER, f'monster{part}{look}_c.png'), optimize=True)
        write(f'monster{part}{look}', f'<material shader="lit" main="World/Monster/monster{part}{look}_c" normal="World/Monster/monster{part}_n"/>')
for look, parts in TINTS.items():
    for part, colour in parts.items():
        write(f'monster{part}{look}', f'<material shader="glow" color="{colour}FF"/>' if part == 'Eye' else
              f'<material shader="lit" main="World/Monster/monster{part}_c" normal="World/Monster/monster{part}_n" color="{colour}FF"/>')
