"""The monster's textures: charred skin, the porcelain of its mask and the rotten cloth of a christening gown."""
import math

import numpy as np

from creatures.clay import noise, ramp
from creatures.monster.shape import FACE, crack
from creatures.painted import Canvas


def skin_colours(v, ridge):
    """Colour and roughness of each point of the fine mesh: charred, pale where bones stretch it, tarred hands and feet."""
    blotch, strips = noise(v, .14, 1), noise(v, (.035, .035, .16), 2)
    colour = np.tile((.060, .040, .042), (len(v), 1))
    rough = np.full(len(v), .50)

    def layer(new, share, shine=None):
        nonlocal colour, rough
        share = np.clip(share, 0, 1)
        colour = colour + (np.array(new) - colour) * share[:, None]
        if shine is not None:
            rough = rough + (shine - rough) * share

    layer((.145, .085, .080), ramp(blotch, 0, .5) * .8)
    layer((.185, .150, .115), ramp(strips, .15, .5) * .7, .62)
    layer((.42, .35, .27), ramp(ridge, .5, 1.7) * .85, .40)
    layer((.020, .004, .004), ramp(-ridge, .15, 1.2) * .9, .30)
    reach = np.clip((np.abs(v[:, 0]) - .50) / .20, 0, 1)
    foot = np.clip((.42 - v[:, 2]) / .34, 0, 1) * (np.abs(v[:, 0]) < .3)
    layer((.008, .006, .007), ramp(np.maximum(reach, foot) + strips * .35, .30, .62) * .96, .16)          # tar
    x, y, z = (v - FACE).T
    oval = np.sqrt((x / .079) ** 2 + (z / .117) ** 2)
    front = ramp(-v[:, 1], .46, .50)
    layer((.105, .022, .024), front * ramp(np.abs(oval - .98), .34, .05) * (.75 + blotch * .5), .24)       # swollen rim
    layer((.30, .022, .020), front * ramp(oval, .92, .80), .10)
    layer((.030, .001, .001), ramp(y, .02, .09) * ramp(oval, .90, .75), .10)                              # throat
    return np.column_stack([colour * .70, rough])


MASK_WIDTH = .172                                                # metres that the left three quarters of the picture show


def mask_place(point, outside):
    """Texture coordinates of the mask: its outside as seen from the front; the inside is in a small dark corner of the texture, the teeth in another."""
    u, v = (point[0] / MASK_WIDTH + .5) * .74, (point[2] - FACE[2]) / .246 + .5
    return (u, v) if outside else (.76 + u * .3, .02 + v * .3)


def paint_mask(size, path):
    c = Canvas(size, size)
    x, z = (c.u / .74 - .5) * MASK_WIDTH, (c.v - .5) * .246
    cloud, fine, streak = c.noise(4, 4, 1), c.noise(40, 40, 2), c.noise(48, 3, 3)
    side = np.abs(x)
    spot = lambda cx, cz, rx, rz: np.sqrt(((side - cx) / rx) ** 2 + ((z - cz) / rz) ** 2)
    c.layer((.60, .53, .42), np.ones_like(x), .13)
    c.layer((.46, .37, .25), ramp(cloud, -.2, .6) * .7, .22)
    c.layer((.55, .13, .10), ramp(spot(.043, -.030, .025, .020), 1.1, .1) * .62)                          # rouge
    upper = spot(.0062, -.0462, .0112, .0052) + fine * .10
    lower = spot(0, -.0560, .0150, .0060) + fine * .10
    c.layer((.25, .012, .014), ramp(np.minimum(upper, lower), 1.05, .85), .10)
    c.layer((.02, .002, .002), ramp(np.abs(z + .0508 + side * side * -14), .0011, .0004) * ramp(side, .017, .014), .5)
    brow = np.abs(z - .040 + (side - .034) ** 2 * 11)
    c.layer((.050, .024, .014), ramp(brow, .0024, .0010) * ramp(np.abs(side - .034), .022, .012) * (.8 + fine * .4))
    lid = spot(.034, .012, .0165, .0098)
    c.layer((.030, .012, .010), ramp(lid, 1.32, 1.10))
    angle = np.arctan2(z - .012, side - .034)
    lash = ramp(np.abs((angle * 4.6) % 1 - .5), .12, .04) * ramp(lid, 1.80, 1.62) * (np.abs(angle) < 2.9)
    c.layer((.030, .014, .010), lash * .9)
    glaze = c.cells(1300, 5)
    c.layer((.12, .075, .040), ramp(glaze, .075, .02) * ramp(cloud + fine * .3, -.35, .25) * .75, .55, -.20)
    split = np.abs(x - crack(z + FACE[2]))
    c.layer((.055, .030, .018), ramp(split + fine * .003, .0070, .0012) * .85, .7, -.4)
    tear = ramp(np.abs(side - .036 + streak * .003), .0085, .0030) * ramp(z, .016, .006) * ramp(z, -.108, -.03) + ramp(lid, 1.6, 1.1) * .5
    c.layer((.012, .006, .006), tear * (.72 + streak * .5), .20, .10)                                     # tears of tar
    rim = np.sqrt((x / .080) ** 2 + (z / .118) ** 2)
    c.layer((.070, .018, .012), ramp(rim + cloud * .10 + fine * .05, .84, 1.0) * .92, .45)
    scratch = ramp(np.abs(c.noise(3, 60, 9, 2)), .015, .003) * ramp(cloud, .1, .5)
    c.layer((.30, .24, .17), scratch * .6, .6, -.15)
    inside = ramp(c.u, .745, .750)
    c.layer((.022, .012, .010), inside, .45)
    tooth = inside * (c.v > .5)
    c.layer((.10, .045, .018), tooth, .25)
    c.layer((.52, .44, .27), tooth * ramp(c.v, .55, .80), .14)
    c.colour *= .84
    c.save(path, 2.2)


def paint_gown(size, path):
    c = Canvas(size, size)
    cloud, fine, hang = c.noise(5, 5, 1), c.noise(60, 60, 2), c.noise(40, 4, 3)
    weave = np.sin(c.u * math.tau * 240) * np.sin(c.v * math.tau * 240)
    c.layer((.40, .345, .235), np.ones_like(c.u), .88, .0)
    c.layer((.23, .175, .100), ramp(cloud, -.2, .5) * .8)
    c.height += weave * .05 + hang * .9
    gather = np.cos(c.u * math.tau * 11 + .8 * np.sin(c.u * math.tau * 2) + hang * 1.5)
    c.layer((.075, .052, .030), ramp(hang, .0, -.6) * .6)
    c.layer((.055, .038, .024), ramp(gather, .1, -1) * ramp(c.v, .86, .78) * .62, height=-1.4)
    c.layer((.095, .060, .032), ramp(c.v + cloud * .25 + hang * .12, .62, .22) * .85, .8)                # dirt climbs up from the hem
    c.layer((.020, .011, .008), ramp(c.v + hang * .20 + cloud * .1, .30, .10) * .9, .5)
    blood = ramp(cloud + c.noise(9, 9, 7) * .5 + ramp(c.v, .6, .98) * .5, .55, .72) * ramp(np.abs(c.u - .52), .22, .08)
    c.layer((.055, .008, .006), blood * .92, .42)
    lace = (c.v > .885) & (c.v < .965)                                                                    # an embroidered band of flowers
    fu, fv = (c.u * 30) % 1 - .5, ((c.v - .885) / .08 - .5)
    r, a = np.hypot(fu, fv), np.arctan2(fv, fu)
    flower = ramp(np.abs(r - .30 - .09 * np.cos(a * 5)), .07, .03) + ramp(r, .10, .06)
    c.layer((.50, .44, .31), lace * np.clip(flower, 0, 1) * .7, .8, .5)
    c.layer((.05, .03, .02), lace * (1 - np.clip(flower, 0, 1)) * .55)
    for edge in (.885, .965):
        c.layer((.30, .05, .045), ramp(np.abs(c.v - edge), .006, .003), .5, .4)                           # a thin red ribbon
    c.layer((.10, .075, .05), ramp(fine, .25, .6) * .35)
    c.layer((.10, .07, .045), ramp(c.noise(7, 3, 21), .05, .45) * .65)
    c.colour *= .52
    c.save(path, 2.5)
