"""The fireplace: the player puts in a gas pipe, lights it and burns a glove. A child's face is carved into the wood above."""
import math

from kit.shapes import aim
from things.making import GONE, begins, clip, model, part, sounds, spot, state
from things.props.fittings import ball
from things.props.walls import flame, flicker

STONE = (1.15, 1.1, 1.05)


@model('Fireplace/mdFireplace')
def fireplace():
    w, deep, high = .85, .46, 1.28
    with part('Surround') as s:
        for x0, x1 in ((-w, -.46), (.46, w)):                # pillars
            s.box(x0, -deep + .06, 0, x1, 0, 1.10, 'concrete', .008, tint=STONE)
            s.box(x0 - .02, -deep + .03, 0, x1 + .02, 0, .12, 'concrete', .010, tint=STONE)
            s.box(x0 + .06, -deep + .045, .20, x1 - .06, -deep + .07, .98, 'concrete', .010, tint=STONE)
            s.box(x0 - .015, -deep + .035, 1.0, x1 + .015, 0, 1.07, 'concrete', .012, tint=STONE)
        s.box(-.47, -deep + .06, .84, .47, 0, 1.10, 'concrete', .006, '+x-x', STONE)
        s.box(-w - .05, -deep - .02, 1.10, w + .05, 0, 1.19, 'concrete', .022, tint=STONE)
        s.box(-w - .09, -deep - .06, 1.19, w + .09, 0, high, 'wood', .014, tint=.8)
        s.box(-.95, -deep - .30, -.012, .95, -deep + .10, .014, 'flagstone', .006, '-z')
        for x, turned in ((-.46, 1), (.46, -1)):             # brick inside
            s.box(x - .03, -deep + .08, 0, x + .03, -.02, .86, 'brick', 0, tint=.42)
        s.box(-.45, -.04, 0, .45, -.01, .86, 'brick', 0, tint=.30)
        s.box(-.45, -deep + .08, .82, .45, -.02, .86, 'brick', 0, tint=.25)
        s.box(-.45, -deep + .07, 0, .45, -.02, .03, 'brick', .003, tint=.35)
        face(s, -deep + .06, .965)
    with part('Grate', at=(0, -.22, .03)) as s:
        for x in (-.26, .26):
            s.tube([(x, -.13, 0), (x, -.13, .22), (x, -.15, .25)], [.012, .011, .016], 'rust', 8)
            s.tube([(x, -.13, .07), (x, .12, .07), (x, .12, 0)], .010, 'rust', 6)
        for i in range(9):
            x = -.24 + i * .06
            s.tube([(x, -.13, .075), (x, .12, .075)], .007, 'rust', 6)
        s.tube([(-.27, -.135, .13), (.27, -.135, .13)], .008, 'rust', 6)
        for x, y, z, turned, r in ((-.02, -.06, .115, 8, .040), (.03, .06, .118, -7, .044), (0, 0, .185, 3, .038)):
            place = aim(x, y, z, turned)
            s.tube([(-.24, 0, 0), (-.05, .008, .004), (.12, -.004, 0), (.25, 0, .006)], [r, r * 1.05, r, r * .9], 'planks', 10, .32, M=place)
        for i in range(14):
            x, y = math.sin(i * 7.1) * .22, math.cos(i * 5.3) * .09
            s.turned(x, y, [(.025, .0), (.022, .018), (0, .026)], 'coal', 6)
    for name, at in (('pfPipe', (-.30, -.20, .06)), ('pfLighter', (.20, -.34, .05)), ('pfCandle', (.20, -.34, .05)), ('pfGlove', (.02, -.24, .25))):
        spot(name, at=at)
    for i, (x, y, z, size) in enumerate(((-.11, -.25, .15, 5.2), (.10, -.23, .15, 6.2), (.0, -.18, .17, 7.6), (-.19, -.19, .14, 4.2), (.20, -.20, .14, 4.6))):
        flame(f'Fire{i}', (x, y, z), size, seed=i)
    spot('Light', at=(0, -.30, .35))
    fires = range(5)
    clip('off', .2, **{f'Fire{i}': [(0, GONE), (1, GONE)] for i in fires})
    clip('connected', .2, **{f'Fire{i}': [(0, GONE), (1, GONE)] for i in fires})
    clip('burn', 8, **{f'Fire{i}': flicker(1, i + 2, 50, .55 if i < 2 else .0001) for i in fires})      # as long as the sound of the fire
    clip('blaze', 8, **{f'Fire{i}': flicker(1.3, i + 9, 60, 1.1) for i in fires})
    state('Off', 'off')
    state('Connected', 'connected')
    state('Fire', 'burn', loop=True, blend=.4)
    state('OnFire', 'blaze', loop=True, blend=.4)
    sounds(connected='Gas', burn=(.1, 'FireLoop'), blaze=(.1, 'FireLoop'))      # the fire is heard shortly after the match
    begins(burn='MatchLight')


def face(s, y, z):
    """A child's face in relief, its eyes shut."""
    place = aim(0, y, z)
    ball(s, 0, .02, 0, .095, .050, .115, 'concrete', 0, STONE, 9, M=place)
    for x in (-.033, .033):
        s.tube([(x - .018, -.022, .016), (x, -.031, .009), (x + .018, -.022, .016)], [.002, .004, .002], 'concrete', 6, .5, M=place)
    s.tube([(0, -.026, .012), (0, -.037, -.016)], [.006, .010], 'concrete', 8, STONE, M=place)
    s.tube([(-.022, -.024, -.046), (0, -.031, -.052), (.022, -.024, -.046)], [.002, .0045, .002], 'concrete', 6, .5, M=place)
    for side in (-1, 1):                                     # wings of leaves
        for i in range(5):
            a = .5 - i * .32
            x = side * (.115 + i * .045)
            ball(s, x, 0, math.sin(a) * .03, .042, .012, .020, 'concrete', 0, STONE, 5, M=place @ aim(x, 0, 0) @ aim(turn=side * -28 + side * i * 12, axis='Y') @ aim(-x, 0, 0))
