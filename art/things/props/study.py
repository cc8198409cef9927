"""Study and its machines: safe, surveillance screen and cameras, the board over the hatch."""
import math

from kit.shapes import aim
from things.making import REST, clip, model, move, part, pose, sounds, spot, state, states, there_and_back, turn
from things.props.fittings import handle, screw


@model('PinCodeLocker/mdSafe')
def safe():
    wide, deep, high = .5, .42, .5
    w = wide / 2
    with part('Body') as s:
        for x0, x1 in ((-w, -w + .045), (w - .045, w)):
            s.box(x0, -deep, 0, x1, 0, high, 'steel', .010, tint=(.36, .42, .40))
        for z0, z1 in ((0, .045), (high - .045, high)):
            s.box(-w + .04, -deep, z0, w - .04, 0, z1, 'steel', .008, '+x-x', (.36, .42, .40))
        s.box(-w + .04, -.05, .04, w - .04, 0, high - .04, 'steel', 0, '+x-x+z-z', .3)
        s.box(-w + .05, -deep + .06, .23, w - .05, -.05, .238, 'steel', .002, '+x-x', .5)
        s.box(-.10, -.30, .045, .06, -.16, .062, 'page', .002, tint=.9, M=aim(turn=12))
    with part('Door', at=(w - .045, -deep, 0)) as s:
        wd = wide - .09
        s.box(-wd, -.004, .047, 0, .050, high - .047, 'steel', .006, tint=(.30, .36, .34))
        s.box(-wd + .02, -.012, .067, -.02, -.003, high - .067, 'steel', .006, '+y', (.40, .47, .45))
        for z in (.10, high - .16):
            s.tube([(.012, -.010, z), (.012, -.010, z + .06)], .011, 'steel', 10)
        x0, z0 = -wd + .075, .165                            # keys 1 to 9 and 0
        s.box(x0 - .028, -.017, z0 - .068, x0 + .100, -.011, z0 + .160, 'plastic', .004, '+y')
        for i in range(10):
            col, row = (i % 3, i // 3) if i < 9 else (1, 3)
            x, z = x0 + col * .036, z0 + .108 - row * .036
            s.box(x - .014, -.025, z - .014, x + .014, -.016, z + .014, 'ceramic', .003, '+y', (.85, .83, .76))
        s.box(x0 - .016, -.0185, z0 + .128, x0 + .088, -.016, z0 + .151, 'coal', .001, '+y')
        wheel = aim(-.115, -.012, .25)
        s.turned(0, 0, [(.030, 0), (.026, .012), (.012, .016), (.012, .030), (.020, .034), (0, .038)], 'steel', 16, 1.2, wheel @ aim(turn=90, axis='X'))
        for i in range(3):
            a = math.tau * i / 3 + .5
            s.tube([(0, -.027, 0), (math.cos(a) * .062, -.030, math.sin(a) * .062)], [.006, .0055], 'steel', 8, 1.2, M=wheel)
            s.turned(0, 0, [(0, -.009), (.007, -.006), (.009, 0), (.007, .006), (0, .009)], 'steel', 8, 1.3,
                     wheel @ aim(math.cos(a) * .064, -.030, math.sin(a) * .064))
        for z in (.14, .25, .36):                            # bolts
            s.tube([(-wd - .004, .022, z), (-wd + .06, .022, z)], .010, 'steel', 8, 1.3)
    spot('Inside', at=(0, -.22, .240))
    spot('InsideLower', at=(.1, -.22, .048))
    there_and_back('open', 'close', 1.3, .015, Door=turn(z=108))
    states(Close='close', Open='open')
    sounds(close=(.8, 'DoorLocked'), open='Lever')


@model('SecurityCamera/mdSecurityScreen')
def screen():
    with part('Body') as s:
        s.box(-.25, -.30, .035, .25, -.04, .42, 'wood', .016, tint=.9)
        s.box(-.18, -.05, .07, .18, 0, .36, 'plastic', .03)
        s.box(-.232, -.322, .050, .232, -.296, .405, 'plastic', .014, tint=1.3)
        for x in (-.18, .18):
            for y in (-.27, -.09):
                s.turned(x, y, [(.014, 0), (.018, .035)], 'rubber', 8)
        for i, z in enumerate((.33, .27)):
            s.turned(0, 0, [(.020, 0), (.018, .014), (0, .016)], 'steel', 14, M=aim(.188, -.322, z) @ aim(turn=90, axis='X'))
            s.box(.186, -.3395, z, .190, -.337, z + .018, 'coal', 0)
        for i in range(6):
            s.box(.165, -.3235, .10 + i * .016, .212, -.3215, .107 + i * .016, 'coal', 0)
        s.turned(-.02, -.17, [(.045, .42), (.04, .432), (.012, .438), (0, .44)], 'plastic', 14)
        for k, (x, z) in enumerate(((-.19, .66), (.12, .70))):
            s.tube([(-.02, -.17, .435), (x, -.13, z)], .0028, 'steel', 5, 1.4)
            s.turned(0, 0, [(0, -.005), (.005, 0), (0, .005)], 'steel', 6, 1.4, aim(x, -.13, z))
        handle(s, 0, -.04, .05, .08, 'plastic')
    with part('Screen') as s:                                # the game puts the cameras' pictures here
        rows, places = [], []
        for i in range(7):
            v, row, place = i / 6, [], []
            for j in range(9):
                u = j / 8
                x, z = (u - .5) * .34, (v - .5) * .27
                bulge = .018 * (1 - (u * 2 - 1) ** 2 * .55 - (v * 2 - 1) ** 2 * .45)
                row.append((-.035 + x, -.318 - bulge, .228 + z))
                place.append((u, v))
            rows.append(row)
            places.append([*place, (1, v)])
        s.soft(rows, 'monitor', places=places)


@model('SecurityCamera/mdSecurityCamera')
def camera():
    with part('Bracket') as s:
        s.box(-.04, -.012, -.05, .04, 0, .05, 'steel', .003)
        for x in (-.026, .026):
            screw(s, x, -.012, .035, .005, 'steel')
            screw(s, x, -.012, -.035, .005, 'steel')
        s.tube([(0, -.01, 0), (0, -.09, .005), (0, -.13, -.02)], .010, 'steel', 8)
        s.tube([(.02, -.01, -.03), (.05, -.07, -.06), (.03, -.12, -.035), (.0, -.15, -.03)], .0035, 'rubber', 5)
    with part('Head', at=(0, -.13, -.035)) as s:
        tilt = aim(turn=14, axis='X')
        s.box(-.034, -.13, -.035, .034, .07, .030, 'steel', .008, tint=(.62, .62, .58), M=tilt)
        s.box(-.042, -.155, .026, .042, .075, .036, 'steel', .004, tint=(.55, .55, .52), M=tilt)
        s.turned(0, 0, [(.028, 0), (.028, .030), (.024, .032), (.022, .012), (0, .010)], 'plastic', 16, M=tilt @ aim(0, -.13, -.002) @ aim(turn=90, axis='X'))
        s.turned(0, 0, [(.020, .014), (.012, .019), (0, .021)], 'ratEye', 14, M=tilt @ aim(0, -.13, -.002) @ aim(turn=90, axis='X'))
        s.turned(0, 0, [(.0035, 0), (0, .003)], 'redLight', 8, M=tilt @ aim(.022, -.131, -.024) @ aim(turn=90, axis='X'))
    spot('Eye', 'Head', (0, -.17, -.045))


@model('MovingBoard/mdMovingBoard')
def moving_board():
    """A panel that leans over the hatch and can be pushed aside."""
    with part('Board') as s:
        lean = aim(turn=4, axis='X')
        for i in range(5):
            x = -.55 + i * .22
            s.box(x + .002, -.024, 0, x + .218, 0, 1.08 + .015 * (i % 2), 'planks', .004, tint=.75 + .1 * (i % 3), M=lean)
        s.box(-.53, -.016, .02, .53, -.010, 1.06, 'planks', 0, tint=.25, M=lean)             # closes the cracks between the boards
        for z in (.16, .84):
            s.box(-.52, -.048, z, .52, -.023, z + .09, 'planks', .005, '+y', .9, lean)
            for i in range(5):
                s.turned(0, 0, [(.006, 0), (0, .003)], 'rust', 6, M=lean @ aim(-.44 + i * .22, -.048, z + .045) @ aim(turn=90, axis='X'))
        for k in (-1, 1):
            s.box(k * .30 - .012, -.0265, .30, k * .30 + .012, -.023, .78, 'planks', 0, '+y', .45,
                  lean @ aim(k * .3, 0, .54) @ aim(turn=35 * k, axis='Y') @ aim(-k * .3, 0, -.54))
    clip('normal', .2, Board=[(0, REST), (1, REST)])
    clip('move', 1.4, Board=[(0, REST), (.15, turn(y=-1.5)), (.3, move(x=.18)), (.42, move(x=.22)), (.85, move(x=1.06)), (1, pose((1.04, 0, 0), (0, 1.5, 0)))])
    states(Normal='normal', Moved='move')
    sounds(move='FloorCreak2')
