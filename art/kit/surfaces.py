"""The surfaces of the house as seamless tiles. blender -b --factory-startup --python art/kit/surfaces.py [-- name ...]

Each recipe sets colour, roughness and height of a Graph. Colours are in linear light; TILES at the end names them all.
"""
import json
import math
import os
import sys
import time

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from kit import TEXTURES, arguments, materials, sky, tiles
from kit.nodes import Graph

TURN = math.tau
BINDINGS = ((.100, .018, .014), (.026, .042, .028), (.018, .025, .044), (.095, .052, .022), (.046, .022, .012), (.190, .155, .100), (.013, .011, .010), (.062, .013, .018))
COLUMNS, ROWS, PAGES = 16, 2, 29                         # grid of book backs on the picture; the place PAGES shows the edges of pages instead


def boards(g, rows, dark, light, worn_color, nails=True):
    """Floor boards along u, each row cut twice."""
    row, across = (g.v * rows).floor(), (g.v * rows).fract()
    along = (g.u + g.white(row)).fract() * 2
    board, along = row * 2 + along.floor(), along.fract()
    edge, end = across.min(1 - across) * (2 / rows), along.min(1 - along)
    gap = edge.step(.007, .002).max(end.step(.004, .001))
    grain = g.noise(5, 130, offset=board * 3.1, detail=5)
    fine = g.noise(14, 420, offset=board * 1.7, detail=2)
    tone = g.white(board + 9)
    worn = g.noise(3, 4, detail=6, rough=.65).step(.42, .66)
    color = g.mix(g.rgb(*dark), g.rgb(*light), (grain * 1.3 - .25 + tone * .35).clamp())
    color = g.mix(color, g.rgb(*worn_color), worn * fine.step(.35, .62) * .55)
    knot = g.noise(9, 28, offset=board * 5.3, detail=1).step(.70, .78)
    color = g.mix(color, g.rgb(.025, .012, .006), knot * .7)
    nail = ((end - .022) ** 2 + (((across - .5).abs() - .27) * (2 / rows)) ** 2).sqrt().step(.0042, .0028) * (1 if nails else 0)
    color = g.mix(color, g.rgb(.012, .010, .009), nail * .85)
    g.color = g.mix(color, g.rgb(.006, .004, .003), gap)
    g.rough = (.42 + worn * .3 + grain * .15 + gap * .3).clamp()
    g.height = (1 - gap) * .75 + grain * .16 + fine * .08 - nail * .2 + tone * .05


def floor(g):
    boards(g, 14, (.060, .030, .015), (.21, .115, .058), (.27, .19, .125))


def planks(g):
    """Grey, unpainted boards of attic and sheds."""
    boards(g, 11, (.055, .042, .032), (.20, .155, .115), (.25, .215, .175))


def wood(g, dark=(.030, .012, .006), light=(.15, .062, .028)):
    """Polished wood, grain along u."""
    bend = g.noise(2, 3, detail=2)
    grain = g.noise(3, 46, offset=bend * 1.2, detail=6, rough=.6)
    fine = g.noise(12, 330, detail=2)
    rings = ((g.v * 9 + bend * 4) * TURN).sin() * .5 + .5
    color = g.mix(g.rgb(*dark), g.rgb(*light), (grain * 1.2 - .3 + rings * .22).clamp())
    color = g.mix(color, g.rgb(*(part * .4 for part in dark)), fine.step(.56, .72) * .6)
    dust = g.noise(5, 5, detail=7, rough=.7).step(.5, .72)
    scratch = g.noise(4, 190, offset=7.0, detail=1).step(.74, .78) * g.noise(6, 6, offset=3.0).step(.5, .6)
    color = g.mix(color, g.rgb(.23, .15, .09), scratch * .5)
    g.color = g.mix(color, g.rgb(.16, .13, .10), dust * .16)
    g.rough = (.30 + dust * .35 + fine * .12).clamp()
    g.height = grain * .22 + fine * .16 - scratch * .12


def paint(g, new=(.36, .31, .22), old=(.20, .16, .10), lip_color=(.42, .37, .28)):
    """Old paint, chipped to grey wood."""
    wear = g.noise(7, 10, detail=8, rough=.68)
    chip = wear.step(.60, .615)
    lip = wear.step(.585, .60) * (1 - chip)
    grain = g.noise(3, 60, detail=5)
    under = g.mix(g.rgb(.06, .042, .03), g.rgb(.17, .13, .095), grain)
    top = g.mix(g.rgb(*new), g.rgb(*old), g.noise(3, 4, offset=3.0, detail=7).step(.38, .7))
    g.color = g.mix(g.mix(top, g.rgb(*lip_color), lip * .5), under, chip)
    g.rough = .45 + chip * .4
    g.height = (1 - chip) * .3 + grain * .15 + lip * .06


def paint_green(g):
    paint(g, (.085, .135, .110), (.045, .072, .056), (.13, .19, .155))


def aged(g, color, flower, net, tear_at=.675):
    """Ages a wallpaper: faded and damp patches, seams, tears down to the plaster."""
    fade = g.noise(5, 4, detail=6, rough=.6)
    color = g.mix(color, g.rgb(.20, .155, .085), fade.step(.40, .75) * .5)
    wet = g.noise(12, 2, offset=4.0, detail=6, rough=.6)
    color = g.mix(color, g.rgb(.050, .034, .018), wet.step(.56, .70) * .5)
    color = g.mix(color, g.rgb(.045, .028, .012), wet.step(.535, .56) * wet.step(.60, .565) * .5)
    seam = ((g.u * 4).fract() - .5).abs().step(.4975, .4995)
    torn = g.noise(6, 5, offset=11.0, detail=7, rough=.62)
    tear = torn.step(tear_at, tear_at + .007)
    lip = torn.step(tear_at - .02, tear_at) * (1 - tear)
    wall = g.mix(g.rgb(.20, .17, .13), g.rgb(.10, .08, .06), g.noise(20, 20, detail=5))
    color = g.mix(g.mix(color, g.rgb(.30, .25, .17), lip * .5), wall, tear)
    g.color = g.mix(color, g.rgb(.03, .02, .01), seam * .6)
    g.rough = (.78 - flower * .16 + tear * .2).clamp()
    g.height = flower * .05 + net * .04 - tear * .5 + lip * .22 + g.noise(90, 90, detail=3) * .10 + fade * .5 - seam * .2


def paper(g, ground, motif, line):
    """A net of ogees with a flower in each mesh."""
    across, up = 8, 5
    x, y = g.u * across * TURN, g.v * up * TURN
    field = x.cos() + y.cos()                             # above 0 near one set of centres, below 0 near the other
    wobble = g.noise(50, 50, detail=2) * .10 - .05
    odd = field.above(0.0) * .5
    px, py = ((g.u * across + odd).fract() - .5) * (2 / across), ((g.v * up + odd).fract() - .5) * (2 / up)
    py = py + px.abs() * .35                              # bends the flower into a palmette
    radius, angle = (px * px + py * py * .55).sqrt() / .105 + wobble, g.math('ARCTAN2', px, py)
    outer, inner = (angle * 3.5).cos().abs() * .42 + .52, (angle * 4).cos() * .10 + .30
    flower = (radius - outer).step(.03, -.02) * (radius - outer * .72).abs().step(.02, .05) * (radius - inner).abs().step(.02, .05)
    net = ((field + wobble * 2).abs() - .10).abs().step(.055, .03).max((field + (y * 4).sin() * .10).abs().step(.05, .02))
    color = g.mix(g.rgb(*ground), g.rgb(*motif), flower * .9)
    color = g.mix(color, g.rgb(*line), radius.step(.12, .08))
    aged(g, g.mix(color, g.rgb(*line), net * .6), flower, net)


def paper_stripe(g, ground, stripe, line):
    """Broad stripes with a chain of small leaves."""
    x = (g.u * 12).fract() - .5
    wide = x.abs().step(.27, .255)
    thin = (x.abs() - .31).abs().step(.014, .006)
    up = (g.v * 12 + (g.u * 12).floor() * .5).fract() - .5
    leaf = ((x * 4.2) ** 2 + ((up + x.abs() * .9) * 3.4) ** 2).sqrt().step(1.0, .9) * (x.abs() * 30).step(.25, .6)
    color = g.mix(g.rgb(*ground), g.rgb(*stripe), wide)
    color = g.mix(g.mix(color, g.rgb(*line), thin), g.rgb(*line), leaf * wide * .55)
    aged(g, color, leaf * wide, thin)


def paper_stars(g):
    """Child's room: stars and small moons on faded blue."""
    across, up = 8, 8
    cell = (g.u * across).floor() + (g.v * up).floor() * 17
    px, py = (g.u * across).fract() - .5 + (g.white(cell) - .5) * .4, (g.v * up).fract() - .5 + (g.white(cell + 3) - .5) * .4
    radius, angle = (px * px + py * py).sqrt(), g.math('ARCTAN2', px, py) + g.white(cell + 5) * 6
    star = (radius - (angle * 2.5).cos().abs() * -.085 - .15).step(.012, -.004)
    moon = radius.step(.17, .16) * (((px - .07) ** 2 + (py - .04) ** 2).sqrt()).step(.13, .14)
    shape = star + (moon - star) * g.white(cell + 8).above(.72)
    dots = (((g.u * 40).fract() - .5) ** 2 + ((g.v * 40).fract() - .5) ** 2).sqrt().step(.10, .06) * .35
    color = g.mix(g.rgb(.085, .125, .165), g.rgb(.17, .20, .20), dots)
    aged(g, g.mix(color, g.rgb(.34, .27, .13), shape * .85), shape, dots, .66)


def paper_moss(g):
    """Ferns that sway on fresh green, with real moss wherever it is damp."""
    across, up = 8, 4
    column = (g.u * across).floor()
    odd = (column * .5).fract()                               # 0 or a half: every other column half a fern higher
    py = (g.v * up + odd).fract()
    px = ((g.u * across).fract() - .5 + (py * (TURN / 2)).sin() * (odd - .25) * .5).abs()
    width = (1 - py) * py.step(-.12, .30) * .46
    leaves = ((py - px * .55) * 15).fract()
    leaves = (leaves - .5).abs().step(.40, .30) * (px - width).step(.01, -.02) * py.step(.07, .10)
    stem = px.step(.030, .014) * py.step(.0, .04) * py.step(.97, .93)
    frond = leaves.max(stem)
    color = g.mix(g.rgb(.155, .185, .060), g.rgb(.022, .062, .020), frond * .95)
    aged(g, color, frond, stem, .70)
    moss = g.noise(5, 4, offset=6.0, detail=8, rough=.66).step(.54, .63)
    tuft = g.noise(90, 90, offset=2.0, detail=4)
    g.color = g.mix(g.color, g.mix(g.rgb(.045, .085, .012), g.rgb(.15, .23, .035), tuft), moss * .9)
    g.rough = (g.rough + moss * .2).clamp()
    g.height = g.height + moss * (.25 + tuft * .3)


def paper_frost(g):
    """Flowers of ice, large and small, that grow over each other on a pale wall."""
    def flowers(across, up, shift, grown):
        cell = (g.u * across + shift).floor() + (g.v * up + shift).floor() * 13
        px, py = (g.u * across + shift).fract() - .5 + (g.white(cell) - .5) * .22, (g.v * up + shift).fract() - .5 + (g.white(cell + 3) - .5) * .22
        radius, angle = (px * px + py * py).sqrt() / grown, g.math('ARCTAN2', px, py) + g.white(cell + 5) * 6
        fold = ((angle * (6 / TURN)).fract() - .5).abs() * (TURN / 6)
        along, beside = radius * fold.cos(), radius * fold.sin()
        arm = beside.step(.035, .012) * radius.step(1, .96)
        twigs = ((along - beside * .6) * 7).fract()
        twigs = (twigs - .5).abs().step(.17, .07) * (beside - (1 - along) * .42).step(.0, -.03) * along.step(.1, .16)
        return arm.max(twigs)
    ice = flowers(4, 4, 0, .37).max(flowers(9, 9, .5, .34) * .55)
    breath = g.noise(4, 4, offset=3.0, detail=7, rough=.62).step(.35, .72)
    color = g.mix(g.rgb(.10, .175, .235), g.rgb(.27, .37, .43), breath)
    aged(g, color, ice, breath, .72)
    g.color = g.mix(g.color, g.rgb(.66, .76, .82), ice * .85)
    g.rough = (g.rough - ice * .35).clamp()


def plaster(g):
    rough, fine = g.noise(4, 4, detail=8, rough=.62), g.noise(60, 60, detail=4)
    bend = g.noise(5, 5, offset=2.0, detail=6)
    crack = g.cracks(2, 2, u=g.u + bend * .16, v=g.v + bend * .12).step(.006, .001) * g.noise(3, 3, offset=5.0).step(.52, .60)
    color = g.mix(g.rgb(.27, .235, .185), g.rgb(.15, .122, .090), rough.step(.35, .72))
    damp = g.noise(2, 2, offset=8.0, detail=7)
    color = g.mix(color, g.rgb(.085, .066, .042), damp.step(.55, .68) * .55)
    color = g.mix(color, g.rgb(.10, .07, .035), damp.step(.535, .55) * damp.step(.575, .555) * .5)
    g.color = g.mix(color, g.rgb(.03, .022, .015), crack * .8)
    g.rough = .85 + rough * .1
    g.height = rough * .3 + fine * .12 - crack * .4


def plaster_ceiling(g, stained=False):
    """Limewash without cracks, which would show that tiles repeat. stained: one piece on which water stood, fully rough around its rim."""
    broad, fine = g.noise(3, 3, detail=6, rough=.55), g.noise(70, 70, detail=4)
    color = g.mix(g.rgb(.225, .200, .160), g.rgb(.185, .160, .125), broad.step(.36, .66))
    g.rough = .9 + broad * .05
    g.height = broad * .12 + fine * .14
    if stained:
        far = (((g.u - .5) ** 2 + (g.v - .5) ** 2).sqrt() * 2 + g.noise(4, 4, offset=3.0, detail=7) * .75 - .36)
        for reach, tone, much in ((.80, (.15, .105, .058), .45), (.52, (.10, .064, .032), .55), (.26, (.035, .028, .018), .60)):
            color = g.mix(color, g.rgb(*tone), far.step(reach, reach - .16) * much)
            color = g.mix(color, g.rgb(.070, .040, .018), far.step(reach + .012, reach - .004) * far.step(reach - .07, reach - .01) * .6)
        g.rough = g.rough.max(far.above(.80))
    g.color = color


def brick(g):
    """Old bricks with crumbling joints, 8 across and 26 up."""
    row = (g.v * 26).floor()
    along = g.u * 8 + (row * .5).fract()
    stone = row * 8.13 + along.floor() - (along / 8).floor() * 8 + 3
    wobble = g.noise(26, 26, detail=5) * .05 - .025
    x, y = ((along.fract() - .5).abs() * -1 + .5) * .25 + wobble * .25, (((g.v * 26).fract() - .5).abs() * -1 + .5) * .077 + wobble * .25
    joint = x.min(y).step(.011, .005)
    tone, burnt = g.white(stone), g.white(stone + 31).above(.84)
    grit = g.noise(70, 70, detail=6, rough=.7)
    color = g.mix(g.rgb(.085, .038, .027), g.rgb(.165, .088, .060), tone)
    color = g.mix(color, g.rgb(.045, .028, .024), burnt * .7)
    color = g.mix(color, g.rgb(.05, .025, .017), grit.step(.48, .72) * .6)
    salt = g.noise(4, 3, offset=5.0, detail=8, rough=.66)
    color = g.mix(color, g.rgb(.25, .225, .19), salt.step(.50, .72) * (.25 + grit * .5))
    mortar = g.mix(g.rgb(.095, .080, .064), g.rgb(.042, .034, .027), grit)
    color = g.mix(color, mortar, joint)
    moss = g.noise(3, 2, offset=9.0, detail=7).step(.60, .72)
    g.color = g.mix(color, g.rgb(.028, .036, .018), moss * .55)
    g.rough = .82 + grit * .12
    g.height = (1 - joint) * .55 + grit * .22 + tone * .10 - salt.step(.62, .7) * .06


def flagstone(g):
    """Worn slabs of a cellar floor: rows of slabs of changing width."""
    row = (g.v * 4).floor()
    along = (g.u + g.white(row) * .7).fract()
    cut = g.white(row + 7) * .12 + .28
    second = along.above(cut)
    third = along.above(cut + .36)
    slab = row * 3 + second + third
    wobble = g.noise(18, 18, detail=6) * .016 - .008
    nearest = along.min((along - cut).abs()).min((along - cut - .36).abs()).min(1 - along) * 2
    edge = nearest.min(((g.v * 4).fract() - .5).abs() * -.5 + .25) + wobble
    joint = edge.step(.016, .006)
    grit, worn = g.noise(50, 50, detail=7, rough=.68), g.noise(5, 5, offset=slab * 2.3, detail=5)
    color = g.mix(g.rgb(.075, .068, .060), g.rgb(.155, .145, .130), (worn * .9 + g.white(slab + 2) * .35 - .1).clamp())
    color = g.mix(color, g.rgb(.04, .034, .028), grit.step(.5, .74) * .6)
    wet = g.noise(3, 3, offset=4.0, detail=6).step(.52, .64)
    color = g.mix(color, g.rgb(.025, .024, .020), wet * .55)
    g.color = g.mix(color, g.rgb(.016, .014, .010), joint)
    g.rough = (.72 + grit * .2 - wet * .42).clamp()
    g.height = (1 - joint) * .6 + grit * .14 + worn * .25 + edge.step(.03, .09) * .12


def concrete(g):
    """Wet, stained walls of boiler room and sewer."""
    rough, grit = g.noise(4, 4, detail=8, rough=.6), g.noise(80, 80, detail=5, rough=.7)
    runs = g.noise(22, 1, offset=3.0, detail=6, rough=.6).step(.50, .70) * g.noise(5, 2, offset=6.0).step(.4, .6)
    color = g.mix(g.rgb(.135, .130, .118), g.rgb(.065, .062, .054), rough.step(.32, .7))
    color = g.mix(color, g.rgb(.032, .036, .024), runs * .75)
    color = g.mix(color, g.rgb(.15, .075, .03), g.noise(16, 2, offset=12.0, detail=5).step(.64, .74) * .4)
    holes = g.noise(46, 46, offset=7.0, detail=1).step(.73, .78)
    bend = g.noise(6, 6, offset=2.0, detail=5)
    crack = g.cracks(2, 3, u=g.u + bend * .14, v=g.v + bend * .1).step(.007, .002) * g.noise(3, 3, offset=5.0).step(.5, .58)
    board = ((g.v * 8).fract() - .5).abs().step(.485, .497)
    g.color = g.mix(color, g.rgb(.014, .013, .010), holes.max(crack) * .8)
    g.rough = (.86 - runs * .45 + grit * .1).clamp()
    g.height = rough * .3 + grit * .12 - holes * .35 - crack * .5 + board * .14


def tile_floor(g):
    """Black and white tiles, 4 by 4 to the metre, some cracked."""
    column, row = (g.u * 4).floor(), (g.v * 4).floor()
    number = column + row * 4
    dark = ((column + row) * .5).fract().above(.25)
    x, y = ((g.u * 4).fract() - .5).abs(), ((g.v * 4).fract() - .5).abs()
    joint = x.max(y).step(.480, .490)
    dirt = g.noise(5, 5, detail=8, rough=.66)
    veins = g.noise(9, 9, offset=number * 1.9, detail=8, rough=.7)
    bend = g.noise(8, 8, offset=4.0, detail=4)
    crack = g.cracks(3, 3, offset=number * 3.7, u=g.u + bend * .05, v=g.v + bend * .05).step(.006, .002) * g.white(number + 40).above(.70)
    white = g.mix(g.rgb(.36, .33, .27), g.rgb(.24, .21, .165), veins)
    color = g.mix(white, g.mix(g.rgb(.018, .018, .020), g.rgb(.045, .043, .042), veins), dark)
    color = g.mix(color, g.rgb(.095, .072, .045), dirt.step(.48, .74) * .6)
    g.color = g.mix(color, g.rgb(.022, .017, .011), joint.max(crack))
    g.rough = (.20 + dirt.step(.42, .70) * .5 + joint * .5).clamp()
    g.height = (1 - joint) * .4 - crack * .3 + g.white(number + 5) * .04 + dirt * .06


def tile_wall(g):
    """Glazed wall tiles in bond, grimy between."""
    row = (g.v * 10).floor()
    along = g.u * 5 + (row * .5).fract()
    number = row * 5.31 + along.floor() - (along / 5).floor() * 5
    x, y = ((along.fract() - .5).abs() * -1 + .5) * .2, (((g.v * 10).fract() - .5).abs() * -1 + .5) * .1
    edge = x.min(y)
    joint = edge.step(.0035, .0018)
    glaze, dirt = g.noise(7, 7, detail=6), g.noise(4, 3, offset=3.0, detail=8, rough=.66)
    craze = g.cracks(24, 24, offset=number * 1.3).step(.012, .004) * g.white(number + 9).above(.55)
    color = g.mix(g.rgb(.36, .37, .32), g.rgb(.27, .28, .235), (glaze * .7 + g.white(number) * .4).clamp())
    color = g.mix(color, g.rgb(.12, .095, .055), craze * .45)
    color = g.mix(color, g.rgb(.11, .088, .048), dirt.step(.50, .74) * .6 + edge.step(.014, .003) * .25)
    g.color = g.mix(color, g.rgb(.045, .036, .024), joint)
    g.rough = (.14 + dirt.step(.45, .7) * .45 + joint * .6).clamp()
    g.height = edge.step(.0, .010) * .5 + glaze * .06


def linen(g):
    weave = (g.u * 220 * TURN).sin() * (g.v * 220 * TURN).sin() * .5 + .5
    fold, stain = g.noise(4, 5, detail=4), g.noise(3, 3, offset=6.0, detail=7, rough=.6).step(.52, .70)
    color = g.mix(g.rgb(.40, .36, .29), g.rgb(.24, .205, .155), fold)
    color = g.mix(color, g.rgb(.13, .085, .045), stain * .65)
    g.color = g.mix(color, g.rgb(.1, .08, .06), weave * .15)
    g.rough = .9 + weave * 0
    g.height = weave * .05 + fold * .9


def leather(g):
    """Cracked leather, meant to be tinted."""
    skin = g.cracks(60, 60, u=g.u + g.noise(30, 30) * .01).step(.0, .25)
    worn = g.noise(4, 4, detail=7, rough=.65).step(.46, .70)
    color = g.mix(g.rgb(.16, .12, .085), g.rgb(.26, .21, .155), skin)
    g.color = g.mix(color, g.rgb(.36, .29, .21), worn * .6)
    g.rough = .42 + worn * .3
    g.height = skin * .22 + worn * .1


def spines(g):
    """The backs of many books beside each other, and the edges of pages, see books.py. Some have raised bands, some a label."""
    column, row, x, y = (g.u * COLUMNS).floor(), (g.v * ROWS).floor(), (g.u * COLUMNS).fract(), (g.v * ROWS).fract()
    book, bindings = column + row * COLUMNS, len(BINDINGS)
    kind, color = (column / bindings).fract() * bindings, g.rgb(*BINDINGS[0])
    for i, ink in enumerate(BINDINGS[1:]):
        color = g.mix(color, g.rgb(*ink), kind.above(i + .5))
    grain, rubbed, side = g.noise(120, 60, detail=3), g.noise(50, 14, offset=3.0, detail=5), (x - .5).abs()
    color = g.mix(color, g.rgb(.17, .12, .075), rubbed.step(.52, .75) * .35)
    bound, band = g.white(book + 40).above(.35), ((y * 5 + .5).fract() - .5).abs()
    ridge = band.step(.055, .030) * bound * side.step(.49, .46)
    title = (y - .64 - g.white(book + 3) * .14).abs()
    color = g.mix(color, g.rgb(.030, .010, .008), title.step(.084, .080) * side.step(.47, .45) * g.white(book + 7).above(.55) * .85)
    line = (y * 48).floor()

    def letters(cells, seed, least):
        return g.white((x * cells).floor() + line * 17 + book * seed).above(least) * (line * .5).fract().above(.25)
    gilt = band.step(.085, .080) * band.step(.062, .067) * bound
    gilt = gilt.max((y - .06).abs().step(.008, .005)).max((y - .94).abs().step(.008, .005))
    gilt = gilt.max(letters(11, 331, .30) * title.step(.062, .058) * side.step(.36, .34))
    gilt = gilt.max(letters(9, 173, .45) * (y - .30).abs().step(.024, .020) * side.step(.26, .24))
    gilt = gilt * g.noise(60, 60, offset=9.0, detail=4).step(.30, .48)
    color = g.mix(g.mix(color, g.rgb(.34, .22, .075), gilt * .85), g.rgb(.006, .004, .003), side.step(.44, .50) * .75)
    pages, leaf = (book - PAGES).abs().step(.6, .4), g.noise(1, 900, detail=1, u=g.v * 0, v=g.u)
    g.color = g.mix(color, g.mix(g.rgb(.34, .28, .19), g.rgb(.17, .125, .075), leaf.step(.35, .65)), pages)
    g.rough = .62 - gilt * .2 + pages * .3
    g.height = (.25 - side * side) * 1.6 * (1 - pages) + ridge * .25 + grain * .05 - gilt * .02


def rug(g):
    """Worn woven runner, v across it."""
    x, y = g.u * 4 * TURN, g.v * 3 * TURN
    field = x.cos() + y.cos() + (x * 3).cos() * .25
    color = g.mix(g.rgb(.15, .018, .014), g.rgb(.030, .022, .045), field.step(.05, .12))
    color = g.mix(color, g.rgb(.30, .19, .07), field.abs().step(.16, .09))
    color = g.mix(color, g.rgb(.26, .15, .06), field.abs().step(1.7, 1.78))
    border = (g.v - .5).abs()
    color = g.mix(color, g.rgb(.035, .02, .03), border.step(.40, .405))
    color = g.mix(color, g.rgb(.28, .17, .07), border.step(.43, .435) * border.step(.455, .45))
    wear, pile = g.noise(4, 4, detail=7, rough=.65).step(.44, .68), g.noise(200, 200, detail=2)
    color = g.mix(color, g.rgb(.17, .125, .085), wear * .55)
    g.color = g.mix(color, g.rgb(.01, .008, .006), pile.step(.45, .7) * .5)
    g.rough = .95 + pile * 0
    g.height = pile * .35 - wear * .3


def carpet(g, ground, dark, gold=(.27, .17, .075)):
    """A whole carpet that does not repeat: medallion, strewn field and borders all around. It is one and a half times as long as wide."""
    x, y = (g.u - .5).abs(), (g.v - .5).abs()
    side, end = (.5 - x) * 1.35, .5 - y                      # metres to the edge, about
    edge = side.min(end)
    strewn = (g.u * 13 * TURN).cos() + (g.v * 10 * TURN).cos()
    color = g.mix(g.rgb(*ground), g.rgb(*gold), strewn.step(1.55, 1.7) * .8)
    color = g.mix(color, g.rgb(*dark), strewn.step(-1.5, -1.7) * .8)
    star = x * 1.5 + y * 1.2 + ((x * 9 * TURN).cos() + (y * 8 * TURN).cos()) * .012
    for reach, tone in ((.40, gold), (.385, dark), (.27, gold), (.255, ground), (.12, gold), (.105, dark)):
        color = g.mix(color, g.rgb(*tone), star.step(reach + .004, reach))
    corner = (.5 - x) * 1.5 + (.5 - y) * 1.2
    color = g.mix(color, g.rgb(*dark), corner.step(.36, .355))
    color = g.mix(color, g.rgb(*gold), corner.step(.375, .37) * corner.step(.355, .36))
    wave = ((g.u * 16 * TURN).cos() * (end - side).step(0, .001) * -1 + (g.v * 12 * TURN).cos() * (side - end).step(0, .001) * -1) * .012
    for reach, tone in ((.135, gold), (.127, dark), (.030, gold), (.022, ground)):
        color = g.mix(color, g.rgb(*tone), edge.step(reach + .002, reach))
    color = g.mix(color, g.rgb(*gold), ((edge - .078 + wave).abs()).step(.013, .009))
    wear, pile = g.noise(4, 4, detail=7, rough=.65).step(.46, .70), g.noise(260, 200, detail=2)
    color = g.mix(color, g.rgb(.17, .125, .085), wear * .5)
    g.color = g.mix(color, g.rgb(.01, .008, .006), pile.step(.45, .7) * .45)
    g.rough = .95 + pile * 0
    g.height = pile * .35 - wear * .3


def iron(g):
    """Tarnished brass and iron."""
    tarnish, fine = g.noise(6, 6, detail=8, rough=.7), g.noise(50, 50, detail=4)
    g.color = g.mix(g.rgb(.24, .155, .060), g.rgb(.035, .028, .020), tarnish.step(.38, .62))
    g.rough = .28 + tarnish * .5
    g.height = fine * .1 + tarnish * .1


def steel(g):
    """Grey metal with scratches and rust, meant to be tinted."""
    stain, fine = g.noise(5, 5, detail=8, rough=.68), g.noise(60, 60, detail=4)
    scratch = g.noise(3, 160, offset=4.0, detail=1).step(.72, .77) * g.noise(7, 7, offset=2.0).step(.48, .6)
    rust = g.noise(6, 5, offset=8.0, detail=8, rough=.72)
    color = g.mix(g.rgb(.19, .19, .185), g.rgb(.095, .095, .092), stain)
    color = g.mix(color, g.rgb(.34, .34, .33), scratch * .5)
    color = g.mix(color, g.mix(g.rgb(.16, .062, .022), g.rgb(.055, .024, .012), fine), rust.step(.56, .64))
    g.color = color
    g.rough = (.30 + stain * .25 + rust.step(.56, .64) * .45).clamp()
    g.height = fine * .08 + rust.step(.55, .66) * fine * .4 - scratch * .08


def rust(g):
    """Iron that stood in the wet for fifty years."""
    flake, fine, old = g.noise(9, 9, detail=8, rough=.74), g.noise(70, 70, detail=5), g.noise(3, 3, offset=5.0, detail=5)
    color = g.mix(g.rgb(.050, .022, .013), g.rgb(.175, .070, .025), flake.step(.36, .64))
    color = g.mix(color, g.rgb(.26, .125, .05), flake.step(.60, .72) * fine * .8)
    g.color = g.mix(color, g.rgb(.045, .042, .040), old.step(.54, .68) * .7)
    g.rough = .70 + flake * .25
    g.height = flake * .45 + fine * .2


def enamel(g):
    """White enamel of tubs, stoves and fridges, chipped to black."""
    wear, dirt = g.noise(8, 8, detail=8, rough=.7), g.noise(3, 3, offset=3.0, detail=7)
    chip = wear.step(.665, .672)
    ring = wear.step(.635, .665) * (1 - chip)
    color = g.mix(g.rgb(.43, .42, .37), g.rgb(.30, .27, .205), dirt.step(.4, .72))
    color = g.mix(color, g.rgb(.17, .085, .035), ring * .6)
    g.color = g.mix(color, g.rgb(.022, .016, .013), chip)
    g.rough = (.14 + dirt * .22 + chip * .6).clamp()
    g.height = (1 - chip) * .25 + dirt * .05


def portrait(g, coat, hair, skin, lean=.0, wide=1.0, bun=0.0, rubbed=.93, stares=False):
    """A portrait whose face has been rubbed out, or one that stares. It fills the whole tile. The light falls from the upper left."""
    across = (g.u - .5) * .76 + .5                           # frames are narrower than high: widen the face, or it would look squeezed

    def disc(x, y, rx, ry):
        return (((across - x - lean * (g.v - .2)) / rx) ** 2 + ((g.v - y) / ry) ** 2).sqrt()

    def round_light(x, y, rx, ry):
        """Brightness of each point on a round body."""
        a, b = (across - x - lean * (g.v - .2)) / rx, (g.v - y) / ry
        toward = (a * a * -1 - b * b + 1).max(0).sqrt()
        return (a * -.62 + b * .38 + toward * .72 + brush * .5 - .25).clamp()

    def painted(color, tone, light, least=.12):
        """Shades a colour from its shadow to the light."""
        dark = g.rgb(*(part * least + .004 for part in tone))
        return g.mix(dark, g.rgb(*tone), light)
    wobble, brush = g.noise(6, 6, detail=5) * .06 - .03, g.noise(26, 9, offset=1.0, detail=5)
    color = g.mix(g.rgb(.105, .072, .036), g.rgb(.012, .009, .007), (disc(.30, .66, .62, .62) + wobble * 2 + brush * .25).step(.15, 1.15))
    body = disc(.5, .06, .37 * wide, .37) + wobble
    color = g.mix(color, painted(color, coat, round_light(.5, .02, .44 * wide, .46), .18), body.step(1.0, .95))
    fold = ((across - .5).abs() - (g.v - .05) * .30).abs()                                    # lapels
    color = g.mix(color, g.rgb(*(part * .25 for part in coat)), fold.step(.012, .002) * body.step(.9, .8) * g.v.step(.36, .33) * .8)
    neck = disc(.5, .37, .072, .10) + wobble * .5
    color = g.mix(color, painted(color, skin, round_light(.46, .40, .11, .12), .10), neck.step(1.0, .9))
    color = g.mix(color, painted(color, (.34, .30, .22), round_light(.46, .30, .13, .08)), (disc(.5, .315, .088, .042) + wobble * .6).step(1.0, .88))
    crown = (disc(.5, .635, .158, .205) + wobble * 1.4).step(1.0, .90)
    if bun:
        crown = crown.max((disc(.5, .84, .085, .065) + wobble).step(1.0, .88))
    strand = g.noise(60, 5, offset=4.0, detail=3)
    color = g.mix(color, painted(color, hair, (round_light(.5, .66, .19, .25) * (strand * 1.2 + .3)).clamp(), .2), crown)
    face = painted(color, skin, round_light(.495, .575, .155, .215), .07)
    color = g.mix(color, face, (disc(.5, .572, .120, .172) + wobble * .8).step(1.0, .90))
    if stares:
        for x in (.445, .555):
            color = g.mix(color, g.rgb(.006, .004, .004), (disc(x, .60, .036, .030) + wobble * .3).step(1.0, .6))
            color = g.mix(color, g.rgb(.05, .008, .006), (disc(x, .51, .009, .085) + wobble).step(1.0, .6) * .8)
            color = g.mix(color, g.rgb(.8, .7, .5), disc(x - .006, .607, .0055, .0055).step(1.0, .5))
        color = g.mix(color, g.rgb(.10, .012, .010), (disc(.5, .470, .040, .011) + wobble * .4).step(1.0, .6))
    else:
        for x in (.452, .548):                               # what is left of the eyes
            color = g.mix(color, g.rgb(.020, .012, .008), (disc(x, .60, .030, .020) + wobble * .8).step(1.1, .4) * .85)
        color = g.mix(color, g.rgb(.045, .022, .014), disc(.512, .545, .011, .045).step(1.2, .3) * .6)
        color = g.mix(color, g.rgb(.10, .030, .022), (disc(.5, .480, .036, .009) + wobble * .5).step(1.1, .5) * .8)
    stroke = g.noise(5, 46, u=g.u + g.v * .5, offset=3.0, detail=4)                        # strokes of the hand that wiped the face away
    rub = (disc(.5, .585, .17, .085) + stroke * 1.5 - .75).step(.95, .55)
    smear = g.mix(g.rgb(*(part * .16 for part in skin)), g.rgb(*(part * .62 for part in skin)), stroke.step(.36, .66))
    color = g.mix(color, smear, rub * rubbed)
    rim = (g.u - .5).abs().max((g.v - .5).abs())
    color = g.mix(color, g.rgb(.016, .010, .005), (rim + wobble).step(.30, .52) * .85)     # varnish goes dark from the frame inwards
    crack = g.cracks(17, 21, u=g.u + wobble * .12).step(.020, .004) * g.noise(4, 4, offset=7.0).step(.42, .60)
    g.color = g.mix(color, g.rgb(.010, .007, .004), crack * .55)
    g.rough = .30 + rub * .35 + brush * .15
    g.height = brush * .45 + rub * stroke * .4 - crack * .4


def landscape(g):
    """A painting of a dark lake under an evening sky. It fills the whole tile."""
    brush, hills = g.noise(14, 46, detail=5), g.noise(5, 1, offset=2.0, detail=5)
    sky = g.mix(g.rgb(.20, .105, .045), g.rgb(.045, .050, .052), (g.v + brush * .16).step(.50, .95))
    sky = g.mix(sky, g.rgb(.30, .20, .10), g.noise(4, 12, offset=5.0, detail=6).step(.52, .70) * .5)
    ridge = g.v - hills * .26
    color = g.mix(sky, g.rgb(.020, .024, .018), ridge.step(.385, .375))
    water = g.mix(g.rgb(.028, .034, .036), g.rgb(.16, .095, .045), g.noise(3, 60, offset=8.0, detail=3).step(.50, .68) * g.v.step(.05, .3))
    color = g.mix(color, water, g.v.step(.302, .298))
    color = g.mix(color, g.rgb(.010, .011, .008), (g.v - g.noise(9, 1, offset=6.0, detail=6) * .22).step(.035, .02))
    g.color = g.mix(color, g.rgb(.05, .035, .02), brush * .25)
    g.rough = .35 + brush * .1
    g.height = brush * .3


def page(g):
    """Yellowed paper with faded writing. It fills the whole tile."""
    line = (g.v * 26).fract()
    word = g.noise(60, 1, offset=(g.v * 26).floor() * 2.1, detail=3)
    ink = (line - .45 - (word - .5) * .9).abs().step(.16, .06) * g.noise(14, 1, offset=(g.v * 26).floor() * 5.3, detail=0).step(.34, .40)
    ink = ink * (g.u - .5).abs().step(.42, .40) * (g.v - .5).abs().step(.44, .43)
    age = g.noise(3, 3, detail=7)
    color = g.mix(g.rgb(.50, .42, .28), g.rgb(.33, .24, .13), age.step(.4, .75))
    edge = (g.u - .5).abs().max((g.v - .5).abs())
    color = g.mix(color, g.rgb(.20, .125, .06), (edge + age * .06).step(.46, .53))
    g.color = g.mix(color, g.rgb(.035, .022, .018), ink * .8)
    g.rough = .9 + age * 0
    g.height = age * .2


TILES = {   # name: (recipe, metres a tile, relief, pixels)
    'floor': (floor, 2, 5, 1024),
    'planks': (planks, 2, 5, 1024),
    'timber': (lambda g: wood(g, (.055, .042, .032), (.20, .155, .115)), 1, 4, 512),     # posts and laths: boards too narrow for joints
    'wood': (wood, 1, 4, 1024),
    'paint': (paint, 1, 4, 512),
    'paint_green': (paint_green, 1, 4, 512),
    'paper_green': (lambda g: paper(g, (.105, .125, .070), (.045, .070, .042), (.20, .15, .06)), 2, 5, 1024),
    'paper_rose': (lambda g: paper(g, (.20, .105, .080), (.105, .030, .028), (.24, .17, .08)), 2, 5, 1024),
    'paper_wine': (lambda g: paper_stripe(g, (.135, .060, .045), (.085, .018, .020), (.23, .145, .060)), 2, 5, 1024),
    'paper_grey': (lambda g: paper_stripe(g, (.20, .185, .140), (.135, .135, .115), (.075, .080, .070)), 2, 5, 1024),
    'paper_stars': (paper_stars, 2, 5, 1024),
    'paper_moss': (paper_moss, 2, 5, 1024),
    'paper_frost': (paper_frost, 2, 5, 1024),
    'plaster': (plaster, 2, 4, 1024),
    'plaster_ceiling': (plaster_ceiling, 2, 4, 512),
    'ceiling_stain': (lambda g: plaster_ceiling(g, True), 2, 4, 512),
    'brick': (brick, 2, 5, 1024),
    'flagstone': (flagstone, 2, 5, 1024),
    'concrete': (concrete, 2, 4, 1024),
    'tile_floor': (tile_floor, 1, 4, 1024),
    'tile_wall': (tile_wall, 1, 4, 1024),
    'linen': (linen, 1, 6, 512),
    'leather': (leather, 1, 3, 512),
    'spines': (spines, 1, 4, 1024),
    'rug': (rug, 1, 3, 512),
    'carpet_red': (lambda g: carpet(g, (.13, .016, .013), (.020, .020, .042)), 1, 3, 1024),
    'carpet_green': (lambda g: carpet(g, (.030, .050, .034), (.085, .018, .016)), 1, 3, 1024),
    'iron': (iron, 1, 3, 512),
    'steel': (steel, 1, 3, 512),
    'rust': (rust, 1, 4, 512),
    'enamel': (enamel, 1, 3, 512),
    'page': (page, 1, 1, 512),
    'landscape': (landscape, 1, 3, 512),
    'portrait_man': (lambda g: portrait(g, (.012, .009, .010), (.018, .012, .008), (.34, .22, .13)), 1, 3, 512),
    'portrait_lady': (lambda g: portrait(g, (.075, .016, .014), (.055, .026, .012), (.40, .27, .18), -.12, .82, bun=1), 1, 3, 512),
    'portrait_child': (lambda g: portrait(g, (.13, .13, .11), (.13, .075, .030), (.42, .28, .19), .10, .66), 1, 3, 512),
    'portrait_old': (lambda g: portrait(g, (.022, .030, .026), (.21, .20, .18), (.30, .20, .13), .06, 1.1, rubbed=.7), 1, 3, 512),
    'portrait_widow': (lambda g: portrait(g, (.006, .006, .008), (.010, .009, .010), (.33, .27, .22), .05, .92, bun=1), 1, 3, 512),
    'portrait_boy': (lambda g: portrait(g, (.030, .045, .085), (.21, .13, .05), (.44, .30, .21), -.08, .60), 1, 3, 512),
    'portrait_bride': (lambda g: portrait(g, (.36, .33, .27), (.030, .016, .012), (.60, .53, .43), 0, .78, rubbed=0, stares=True), 1, 3, 512),
}


def make(names=()):
    table = os.path.join(TEXTURES, 'tiles.json')
    known = json.load(open(table)) if os.path.exists(table) else {}
    for name in names or TILES:
        start = time.time()
        recipe, metres, relief, size = TILES[name]
        graph = Graph(name)
        recipe(graph)
        known[name] = {'metres': metres, 'mean': tiles.bake(graph, TEXTURES, size, relief)}
        print(f'TILE {name}: {time.time() - start:.1f} s', flush=True)
    with open(table, 'w') as file:
        json.dump(dict(sorted(known.items())), file, indent=1)
    materials.write(TILES)
    sky.make()


if __name__ == '__main__':
    make(arguments())
