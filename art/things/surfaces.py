"""Seamless textures for small things. Each starts from its colour in materials.py; a tile covers only some centimetres."""
import os

import numpy as np

from creatures.clay import ramp
from creatures.painted import Canvas
from things.materials import FOLDER, PLAIN, linear

SIZE = 256


def times(colour, factor):
    return [part * factor for part in colour]


def felt(c, colour):
    """Worn plush: short hair in soft whorls."""
    turn = ramp(c.noise(6, 6, 4, 2), -.25, .25)
    hair = c.noise(90, 22, 1, 3) * turn + c.noise(22, 90, 2, 3) * (1 - turn)
    c.layer(times(colour, .45), ramp(hair, .2, -.8) * .75, height=-.8)
    c.layer(times(colour, 1.45), ramp(hair, .1, .9) * .6, height=.5)
    c.layer(times(colour, .70), ramp(c.noise(3, 3, 3), -.3, .9) * .6)


def bone(c, colour):
    stain, grain = c.noise(3, 3, 2, 6), c.noise(10, 60, 3, 4)
    c.layer([colour[0] * .62, colour[1] * .50, colour[2] * .36], ramp(stain, -.5, .9) * .8, .5)
    c.layer(times(colour, .66), ramp(grain, .0, .9) * .5, height=-.35)
    c.layer(times(colour, .25), ramp(np.abs(c.noise(5, 9, 5, 5)), .016, .003) * ramp(stain, -.2, .5) * .7, .7, -.5)


def metal(c, colour, tarnish=.42):
    """Old metal: bright where hands have touched it, dull in between, scratched all over."""
    cloud = c.noise(4, 4, 1, 6)
    c.layer(times(colour, tarnish), ramp(cloud, -.4, .9) * .85, .60)
    for seed, wide, high in ((2, 5, 80), (3, 80, 5), (4, 30, 60)):
        c.layer(times(colour, 1.35), ramp(np.abs(c.noise(wide, high, seed, 2)), .022, .004) * ramp(cloud, .6, -.3) * .55, .25, -.3)
    c.height += c.noise(12, 12, 5, 3) * .5


def copper(c, colour):
    metal(c, colour, .38)
    c.layer((.060, .115, .080), ramp(c.noise(7, 7, 8, 6), .30, 1.0) * .7, .8, .15)


def plastic(c, colour):
    cloud = c.noise(4, 4, 2)
    c.layer([part * 1.6 + .008 for part in colour], ramp(cloud, -.4, .9) * .6, .60)
    c.layer([part * 2.4 + .018 for part in colour], ramp(np.abs(c.noise(5, 60, 3, 2)), .016, .003) * ramp(cloud, .5, -.3) * .6, .6, -.3)
    c.height += c.noise(90, 90, 1, 2) * .4


def wax(c, colour):
    c.layer(times(colour, .66), ramp(c.noise(5, 5, 1), -.6, .9) * .7, .52)
    c.layer(times(colour, .40), ramp(c.noise(9, 9, 2, 6), .25, 1.0) * .6, .6)
    c.height += c.noise(10, 10, 4, 3) * .9


def ceramic(c, colour):
    """Old glaze under a fine net of cracks."""
    cloud = c.noise(3, 3, 6)
    net = np.minimum.reduce([np.abs(c.noise(7, 7, seed, 2)) for seed in (11, 12, 13)])
    c.layer([colour[0] * .80, colour[1] * .72, colour[2] * .58], ramp(cloud, -.5, .9) * .8, .22)
    c.layer((.085, .055, .032), ramp(net, .014, .003) * ramp(cloud, -.6, .5) * .6, .5, -.5)


def mirror(c, colour):
    """One picture for the whole glass of an old, blind mirror: a blurred haze, and brown edges where the silver has gone."""
    haze = c.noise(2, 3, 1, 2)
    c.layer(times(colour, .30), ramp(haze + 1.1 * (.45 - c.v), -.5, .9) * .9, .26)
    c.layer(times(colour, 1.5), ramp(c.noise(3, 2, 7, 2) + .7 * (c.v - .6), .05, 1.0) * .6)
    rim = np.minimum(np.minimum(c.u, 1 - c.u) - .075, np.minimum(c.v, 1 - c.v) - .055)          # the frame hides the rest
    gone = c.noise(14, 14, 3, 5) * .55 - rim * 9
    c.layer((.120, .092, .055), ramp(gone, -.75, .25) * .65, .4)
    c.layer((.020, .017, .013), ramp(gone, .0, .5) * .9, .6)
    fly = c.noise(60, 60, 5, 1) - .25 * c.noise(4, 4, 9, 2)
    c.layer((.035, .028, .020), ramp(fly, .92, 1.0) * .6, .6)


RECIPES = {   # name: (recipe, metres a tile, relief)
    'felt': (felt, .07, 2.2), 'bone': (bone, .12, 1.0), 'brass': (metal, .10, .8), 'copper': (copper, .10, .8), 'silver': (metal, .10, .6),
    'plastic': (plastic, .08, .8), 'rubber': (plastic, .10, 1.0), 'wax': (wax, .10, .9), 'ceramic': (ceramic, .14, .8),
    'mirror': (mirror, .6, .0),
}


def make():
    os.makedirs(FOLDER, exist_ok=True)
    for name, (recipe, _, relief) in RECIPES.items():
        colour, rough = linear(PLAIN[name][0]), PLAIN[name][1]
        canvas = Canvas(SIZE, SIZE)
        canvas.layer(colour, np.ones_like(canvas.u), rough)
        recipe(canvas, colour)
        canvas.colour *= np.array(colour) / np.maximum(canvas.colour.mean((0, 1)), 1e-4)     # keep the mean colour as materials.py has it
        canvas.save(os.path.join(FOLDER, name), relief)
