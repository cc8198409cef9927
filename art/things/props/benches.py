"""Workbenches, where the player puts tools together. The spots have the names that the game's recipes use."""
import math

from kit.shapes import aim
from things.making import REST, clip, model, move, part, pose, sounds, spot, state
from things.props.fittings import ball


def place(name, at, tilt=0):
    """A place for an ingredient: a spot with one child, to which the ingredient is fastened."""
    spot(name, at=at)
    spot(name + 'Attach', name, (0, 0, 0), tilt)


def bench(s, wide, deep, high, tint=1.0):
    w = wide / 2
    for i in range(3):
        y = -deep + i * deep / 3
        s.box(-w, y + .002, high - .05, w, y + deep / 3 - .002, high, 'planks', .006, tint=tint * (.9 + .1 * (i % 2)))
    for x in (-w + .06, w - .14):
        for y in (-deep + .05, -.13):
            s.box(x, y, 0, x + .08, y + .08, high - .05, 'planks', .006, tint=tint * .8)
    for y in (-deep + .06, -.10):
        s.box(-w + .10, y, high - .18, w - .10, y + .04, high - .05, 'planks', .004, tint=tint * .8)
    s.box(-w + .08, -deep + .08, .20, w - .08, -.06, .225, 'planks', .004, tint=tint * .85)


def crafting():
    """The clip of crafting: the work shakes the bench, and the new tool appears a little before its end."""
    shake = [(i / 14, move(x=.004 * math.sin(i * 2.4), z=.002 * abs(math.sin(i * 1.7))) if 0 < i < 14 else REST) for i in range(15)]
    clip('normal', .2, Body=[(0, REST), (1, REST)])
    clip('craft', 1.8, Body=shake)
    state('Normal', 'normal')
    state('Crafting', 'craft', events=((.85, 'OnDestroyCraftIngredients'), (.88, 'OnCreateCraftedObject')))
    sounds(craft=(.9, 'CraftDone'))


@model('Workbench/mdWorkbench')
def workbench():
    wide, deep, high = 1.8, .68, .88
    with part('Body') as s:
        bench(s, wide, deep, high)
        s.box(-.78, -deep - .035, high - .14, -.52, -deep + .01, high, 'wood', .006)                   # vice of wood
        s.tube([(-.65, -deep - .16, high - .07), (-.65, -deep, high - .07)], .014, 'wood', 9, 1.2)
        s.tube([(-.74, -deep - .14, high - .07), (-.56, -deep - .14, high - .07)], .008, 'wood', 7, 1.2)
        s.box(-.30, -.46, high, .22, -.14, high + .006, 'linen', .002, tint=(.42, .40, .34),
              M=aim(turn=3))          # a cloth with the outlines of the missing parts
        fork = [(.02, -.40), (.02, -.31), (-.02, -.25), (-.03, -.20)], [(.02, -.31), (.06, -.25), (.07, -.20)]
        for line in fork:
            s.tube([(x - .08, y, high + .0075) for x, y in line], .0030, 'coal', 4)
        s.tube([(-.04 + .055 * math.cos(a) + .18, -.30 + .03 * math.sin(a), high + .0075) for a in (i * math.tau / 16 for i in range(17))], .0022, 'coal', 4)
        s.box(.42, -.50, high, .80, -.30, high + .10, 'planks', .005, tint=1.1)
        for i in range(5):
            s.tube([(.46 + i * .07, -.40, high + .08), (.46 + i * .07, -.40 + .02 * (i % 2), high + .19)], [.011, .009],
                   ('wood', 'wax', 'wood', 'wood', 'wax')[i], 7, (1.2, (1, .2, .1), 1, 1.3, (.2, .3, .9))[i])
        for i in range(3):                                   # shavings
            s.tube([(-.55 + i * .09 + .018 * math.cos(a) * (1 - a / 20), -.20 - .05 * i + a * .003,
                     high + .014 + .012 * math.sin(a)) for a in (k * .7 for k in range(13))], .0035, 'planks', 4, 1.6)
        s.turned(.62, -.18, [(.05, .225), (.055, .24), (.055, .38), (.05, .38), (0, .37)], 'rust', 14)
        s.box(-.70, -.50, .225, -.30, -.20, .42, 'planks', .006, tint=.9)
    place('pfSpotFork', (-.08, -.30, high + .014))
    place('pfSpotRubber', (.14, -.30, high + .012))
    spot('TargetObjectContainer', at=(.02, -.42, high + .03))
    crafting()


@model('Workbench/mdElectricBench')
def electric_bench():
    wide, deep, high = 1.6, .68, .88
    with part('Body') as s:
        bench(s, wide, deep, high, .85)
        s.box(-.42, -.50, high, .42, -.12, high + .012, 'rubber', .004, tint=1.5)
        for x, side in ((-.62, -1), (.62, 1)):               # two columns with coils
            s.turned(x, -.22, [(.08, high), (.08, high + .02), (.03, high + .03), (.03, high + .34)], 'wood', 16, .7)
            s.tube([(x + .036 * math.cos(a), -.22 + .036 * math.sin(a),
                     high + .05 + a * .0022) for a in (i * math.tau / 7 for i in range(7 * 18 + 1))], .0042, 'copper', 3, 1.1)
            ball(s, x, -.22, high + .40, .055, .055, .055, 'brass', 0, 1, 9)
            s.tube([(x, -.18, high + .02), (x - side * .12, -.10, high + .015), (x - side * .25, -.16, high + .02)], .007, 'rubber', 6)
        s.box(-.20, -.10, high, .20, -.02, high + .24, 'steel', .006, tint=.7)
        for i, x in enumerate((-.11, .04)):
            s.turned(0, 0, [(.045, 0), (.045, .012), (.040, .015), (0, .015)], 'brass', 18, M=aim(x, -.10, high + .15) @ aim(turn=90, axis='X'))
            s.turned(0, 0, [(.038, .0155), (0, .016)], 'paper', 16, 1.3, aim(x, -.10, high + .15) @ aim(turn=90, axis='X'))
            s.box(-.0012, -.0010, 0, .0012, .0010, .030, 'coal', 0, M=aim(x, -.117, high + .15) @ aim(turn=-40 + 70 * i, axis='Y'))
        for i in range(3):
            s.turned(0, 0, [(.010, 0), (.010, .008), (.006, .012), (0, .012)], 'plastic', 10, M=aim(.10 + i * .032, -.10, high + .05) @ aim(turn=90, axis='X'))
        s.tube([(.30, -.55, high + .01), (.40, -.50, high + .02), (.46, -.40, high + .015)], [.006, .009, .010], 'wood', 7, 1.3)       # soldering iron
        s.tube([(.30, -.55, high + .01), (.26, -.57, high + .008)], [.004, .001], 'copper', 6)
        for i in range(4):
            s.box(-.55 + i * .32, -.45, .225, -.33 + i * .32, -.15, .36 + .05 * (i % 2), 'leather', .005, tint=(.6, .5, .35))
    for name, x in (('pfSpotGrip', -.24), ('pfSpotCoil', 0), ('pfSpotBattery', .24)):
        place(name, (x, -.30, high + .052))
    spot('TargetObjectContainer', at=(0, -.44, high + .06))
    with part('Sparks', at=(0, -.22, high + .40)) as s:
        for k in range(2):
            s.tube([(-.57 + 1.14 * i / 14, .05 * math.sin(i * 2.9 + k * 2),
                     .05 * math.sin(i * 4.3 + k) + .10 * math.sin(math.pi * i / 14)) for i in range(15)], [.004 - .001 * k] * 15, 'sparkLight', 4)
    gone, lit = pose(size=.0001), lambda a: pose(turn=(a, 0, 0))
    clip('normal', .2, Body=[(0, REST), (1, REST)], Sparks=[(0, gone), (1, gone)])
    clip('craft', 2.0, Body=[(i / 14, move(x=.003 * math.sin(i * 2.4)) if 0 < i < 14 else REST) for i in range(15)],
         Sparks=[(0, gone), (.10, gone), (.11, lit(0)), (.18, lit(80)), (.19, gone), (.30, gone), (.31, lit(170)), (.42, lit(60)), (.5, lit(250)),
                 (.62, lit(120)), (.72, lit(300)), (.86, lit(20)), (.87, gone), (1, gone)])
    state('Normal', 'normal')
    state('Crafting', 'craft', events=((.85, 'OnDestroyCraftIngredients'), (.88, 'OnCreateCraftedObject')))
    sounds(craft=(.9, 'CraftDone'))
