"""Machines of the cellar: fuse box, pump, valve, switch, lever, gate, lattice, ladders, water, and the cage."""
import math

from house.relics import shoe
from kit.shapes import aim
from things.animator import sound
from things.making import GONE, REST, clip, model, move, part, pose, sounds, spot, state, states, there_and_back, turn
from things.props.fittings import ball, screw


def flange(s, place, r, mat='rust', bolts=6):
    s.turned(0, 0, [(0, -.012), (r * 1.55, -.012), (r * 1.55, .012), (0, .012)], mat, 16, .9, place)
    for i in range(bolts):
        a = math.tau * i / bolts
        s.turned(r * 1.28 * math.cos(a), r * 1.28 * math.sin(a), [(.007, .012), (.007, .020), (0, .021)], mat, 6, 1.2, place)


@model('FuseBox/mdFuseBox')
def fuse_box():
    w, deep, high = .25, .15, .70
    with part('Body') as s:
        for x0, x1 in ((-w, -w + .010), (w - .010, w)):
            s.box(x0, -deep, 0, x1, 0, high, 'paint_green', .003)
        for z0, z1 in ((0, .010), (high - .010, high)):
            s.box(-w + .008, -deep, z0, w - .008, 0, z1, 'paint_green', .003, '+x-x')
        s.box(-w + .008, -.012, .008, w - .008, 0, high - .008, 'steel', 0, '+x-x+z-z', .5)
        s.box(-w + .03, -.045, .03, w - .03, -.010, high - .22, 'plastic', .006, '+y', 1.2)
        for row in range(2):                                 # fuses of porcelain; one place is burnt out
            for i in range(4):
                x, z = -.15 + i * .10, .12 + row * .20
                empty_place = row == 1 and i == 2
                s.box(x - .026, -.056, z - .055, x + .026, -.044, z + .055, 'ceramic' if not empty_place else 'coal', .003, '+y')
                if not empty_place:
                    s.turned(0, 0, [(.019, 0), (.019, .026), (.014, .030), (0, .031)], 'ceramic', 14, (.9, .85, .75), aim(x, -.056, z) @ aim(turn=90, axis='X'))
                    s.turned(0, 0, [(.007, .030), (.005, .033), (0, .033)], 'copper', 8, M=aim(x, -.056, z) @ aim(turn=90, axis='X'))
                else:
                    for dz in (-.035, .035):
                        s.tube([(x, -.055, z + dz), (x, -.070, z + dz)], .006, 'copper', 6)
        for i, x in enumerate((-.15, -.05, .05, .15)):
            s.tube([(x, -.03, high - .21), (x * .8, -.05, high - .14), (x * .5, -.05, high - .06), (x * .4, -.06, high + .04),
                    (x * .4, -.02, high + .30)], .007, 'rubber', 6, (1, .35, .3) if i == 1 else 1)
        for name, x in (('red', -.18), ('green', -.13)):
            s.turned(0, 0, [(.014, 0), (.014, .006)], 'steel', 12, M=aim(x, -.05, high - .13) @ aim(turn=90, axis='X'))
        s.box(-.20, -.05, high - .17, -.09, -.012, high - .09, 'steel', .004, '+y', .8)
    for name, x in (('Red', -.18), ('Green', -.13)):
        with part(name, at=(x, -.052, high - .13)) as s:
            s.turned(0, 0, [(.010, 0), (.010, .006), (.006, .011), (0, .013)], name.lower() + 'Light', 12, M=aim(turn=90, axis='X'))
    with part('Door', at=(-w, -deep, 0)) as s:
        s.box(0, -.010, .004, 2 * w, 0, high - .004, 'paint_green', .003)
        s.box(.16, -.013, .42, .34, -.0095, .58, 'paint', .001, '+y', (1.8, 1.3, .3))
        for a, b in (((.262, .565), (.235, .500)), ((.235, .500), (.262, .505)), ((.262, .505), (.240, .435))):
            s.tube([(a[0], -.014, a[1]), (b[0], -.014, b[1])], .004, 'coal', 4)
        s.turned(0, 0, [(.014, 0), (.014, .012), (0, .014)], 'steel', 10, M=aim(2 * w - .04, -.010, .33) @ aim(turn=90, axis='X'))
    spot('pfFuse', at=(.05, -.070, .32))
    ajar, blink = turn(z=-112), [(0, REST), (.45, REST), (.5, GONE), (.95, GONE), (1, REST)]
    clip('broken', 1.2, Door=[(0, ajar), (1, ajar)], Red=blink, Green=[(0, GONE), (1, GONE)])
    clip('fixed', .5, Door=[(0, ajar), (1, ajar)], Red=[(0, REST), (.5, GONE), (1, GONE)], Green=[(0, GONE), (.5, GONE), (.6, REST), (1, REST)])
    state('Broken', 'broken', loop=True)
    state('Fixed', 'fixed')
    sounds(fixed='Spark')


def wheel(s, r, place, spokes=5, mat='rust', thick=.018):
    circle = [(r * math.cos(a), r * math.sin(a), 0) for a in (i * math.tau / 20 for i in range(21))]
    s.tube(circle, thick, mat, 8, capped=False, M=place)
    for i in range(spokes):
        a = math.tau * i / spokes
        s.tube([(0, 0, 0), (r * math.cos(a), r * math.sin(a), 0)], thick * .7, mat, 6, M=place)
    s.turned(0, 0, [(0, -.03), (r * .22, -.03), (r * .22, .03), (0, .03)], mat, 12, M=place)


@model('Pump/mdPump')
def pump():
    axle = aim(turn=90, axis='X')
    with part('Body') as s:
        s.box(-.60, -.80, 0, .60, -.05, .09, 'concrete', .014)
        for y in (-.66, -.20):
            s.box(-.54, y - .04, .09, .54, y + .04, .14, 'rust', .006)
        with_motor = aim(-.30, -.43, .38) @ aim(turn=90, axis='X')
        s.turned(0, 0, [(0, -.22), (.13, -.22), (.17, -.19), (.17, .17), (.13, .21), (0, .21)], 'paint_green', 20, M=with_motor)
        for i in range(12):
            a = math.tau * i / 12
            s.box(-.17, -.004, -.012, .15, .004, .012, 'paint_green', .002, M=with_motor @ aim(.172 * math.cos(a), .172 * math.sin(a),
                0) @ aim(turn=math.degrees(a)) @ aim(turn=90, axis='Y'))
        s.box(-.42, -.56, .14, -.18, -.30, .24, 'rust', .008)
        s.box(-.38, -.52, .53, -.22, -.36, .62, 'steel', .008, tint=.7)                             # junction box, its wire bitten through
        s.tube([(-.30, -.44, .61), (-.31, -.42, .74), (-.38, -.36, .80), (-.45, -.28, .74)], .008, 'rubber', 6)
        s.tube([(-.52, -.22, .62), (-.55, -.12, .58), (-.56, -.03, .75), (-.56, -.02, 1.25)], .008, 'rubber', 6)
        s.tube([(-.56, -.02, 1.20), (-.56, -.02, 2.72)], .014, 'steel', 7, .6)
        for z in (1.24, 1.95, 2.60):
            s.box(-.60, -.037, z, -.52, 0, z + .025, 'steel', .002, '+y', .5)
        for a, b in (((-.45, -.28, .74), (-.47, -.26, .72)), ((-.52, -.22, .62), (-.50, -.235, .645))):
            s.tube([a, b], [.003, .001], 'copper', 5)
        s.turned(.28, -.40, [(.20, .14), (.22, .17), (.22, .42), (.19, .50), (.10, .56), (.06, .58), (.06, .66), (.09, .66), (.09, .69), (0, .69)], 'rust', 20)
        s.tube([(.28, -.40, .68), (.28, -.40, 1.05), (.28, -.30, 1.15), (.28, -.02, 1.15)], .055, 'rust', 12)
        flange(s, aim(.28, -.40, .82), .055)
        flange(s, aim(.28, -.012, 1.15) @ aim(turn=90, axis='X'), .055)
        s.tube([(.48, -.40, .27), (.58, -.40, .27), (.59, -.40, .20), (.59, -.40, .0)], .045, 'rust', 10)
        s.turned(0, 0, [(.055, 0), (.055, .02), (.048, .024), (0, .024)], 'brass', 18, M=aim(.28, -.46, .93) @ aim(turn=90, axis='X'))
        s.turned(0, 0, [(.046, .025), (0, .026)], 'paper', 16, 1.4, aim(.28, -.46, .93) @ aim(turn=90, axis='X'))
        s.box(-.002, -.002, 0, .002, 0, .036, 'coal', 0, M=aim(.28, -.487, .93) @ aim(turn=-50, axis='Y'))
    for name, x, z, r in (('WheelMotor', -.30, .38, .10), ('WheelPump', .28, .36, .17)):
        with part(name, at=(x, -.69, z)) as s:
            wheel(s, r, axle, 4 if r < .15 else 6, 'rust', .016)
            s.turned(0, 0, [(.022, -.10), (.022, .05), (0, .05)], 'steel', 10, M=axle)
    spot('pfBelt', at=(-.01, -.70, .37))
    spot('pfElectricTape', at=(-.48, -.25, .69))
    shake = [(i / 90, move(x=.003 * math.sin(i * 2.1), z=.003 * math.sin(i * 3.4))) for i in range(90)]
    still = [(0, REST), (1, REST)]
    clip('off', .2, Body=still, WheelMotor=still, WheelPump=still)
    clip('on', 20 / 3, Body=[*shake, (1, shake[0][1])],                             # as long as its sound
         WheelMotor=[(i / 32, turn(y=i * 90)) for i in range(33)], WheelPump=[(i / 32, turn(y=i * 45)) for i in range(33)])
    for flag in ('Off', 'BeltInstalled'):
        state(flag, 'off')
    state('WireFixed', 'off', events=[sound(0, 'Contact')])
    state('On', 'on', loop=True)
    sounds(on='PumpLoop')


@model('Valve/mdTube')
def tube():
    """Pipes with a valve whose wheel is missing."""
    with part('Tubes') as s:
        s.tube([(-.50, -.22, .30), (-.10, -.22, .30), (.06, -.22, .32), (.12, -.22, .42), (.12, -.22, 1.10), (.12, -.16, 1.26), (.12, .02, 1.30)],
               .075, 'rust', 14)
        flange(s, aim(.12, -.014, 1.30) @ aim(turn=90, axis='X'), .075)
        for x, y, r, mat, tint in ((-.32, -.12, .045, 'steel', .5), (-.20, -.08, .028, 'copper', 1.0)):
            s.tube([(x, y, 0), (x, y, 2.72)], r, mat, 12, tint)
            s.turned(x, y, [(r, 2.66), (r * 1.7, 2.665), (r * 1.7, 2.70)], mat, 14, tint)
        flange(s, aim(-.46, -.22, .30) @ aim(turn=90, axis='Y'), .075)
        flange(s, aim(.12, -.22, .52), .075)
        flange(s, aim(.12, -.22, .98), .075)
        s.turned(.12, -.22, [(.075, .60), (.11, .65), (.125, .75), (.11, .85), (.075, .90)], 'rust', 16, .85)
        s.turned(0, 0, [(.075, 0), (.070, .10), (.090, .105), (.090, .125), (.045, .14), (.030, .17), (0, .17)], 'rust', 14,
                 M=aim(.12, -.24, .75) @ aim(turn=90, axis='X'))
        for z in (.15, 1.18, 2.20):
            s.box(-.40, -.015, z, -.13, 0, z + .05, 'rust', .003)
            s.box(-.375, -.17, z + .01, -.365, 0, z + .04, 'rust', .001)
        for i in range(3):                                   # it drips
            s.turned(.02 + i * .05, -.26, [(0, .195 - i * .05), (.006, .205 - i * .05), (0, .225 - i * .05)], 'glass', 6)
    with part('Axle', at=(.12, -.405, .75)) as s:
        s.tube([(0, .02, 0), (0, -.055, 0)], .010, 'steel', 8)
        s.box(-.0075, -.075, -.0075, .0075, -.05, .0075, 'steel', .001)
    spot('pfValve', 'Axle', (0, -.062, 0))
    still = [(0, REST), (1, REST)]
    clip('on', .2, Axle=still)
    clip('off', 2.2, Axle=[(0, REST), (.22, turn(y=-120)), (.30, turn(y=-118)), (.55, turn(y=-250)), (.62, turn(y=-248)), (.92, turn(y=-395)),
                           (1, turn(y=-390))])
    state('NeedingTool', 'on')
    state('On', 'on', events=[sound(0, 'Pipe')])
    state('Off', 'off')
    sounds(off='Valve')


@model('Switch/mdSwitch')
def switch():
    with part('Base') as s:
        s.box(-.15, -.022, 0, .15, 0, .40, 'wood', .006, tint=.55)
        s.box(-.12, -.034, .03, .12, -.020, .37, 'ceramic', .005, '+y', (.75, .72, .64))
        for x in (-.055, .055):
            for z in (.10, .30):
                for dx in (-.009, .009):
                    s.box(x + dx - .002, -.065, z - .018, x + dx + .002, -.033, z + .018, 'copper', .001)
                s.box(x - .018, -.037, z - .026, x + .018, -.033, z + .026, 'copper', .001)
            s.tube([(x, -.034, .34), (x, -.045, .40), (x * .6, -.03, .50)], .008, 'rubber', 6)
        for x in (-.10, .10):
            for z in (.05, .35):
                screw(s, x, -.034, z, .006)
    with part('Handle', at=(0, -.052, .10)) as s:
        for x in (-.055, .055):
            s.box(x - .0035, -.012, -.012, x + .0035, .012, .225, 'copper', .001)
        s.box(-.072, -.010, .205, .072, .010, .235, 'plastic', .004)
        s.turned(0, 0, [(.006, 0), (.006, .03), (.015, .045), (.017, .075), (.012, .10), (0, .105)], 'paint', 12, (1.7, .35, .25),
                 aim(0, -.008, .22) @ aim(turn=90, axis='X'))
    down = turn(x=78)
    clip('off', .5, Handle=[(0, REST), (.8, down), (1, down)])
    clip('blocked', .4, Handle=[(0, down), (.3, turn(x=70)), (.6, down), (.8, turn(x=74)), (1, down)])
    clip('on', .4, Handle=[(0, down), (.7, REST), (.8, turn(x=3)), (1, REST)])
    states(Blocked='blocked', Off='off', On='on')
    sounds(off=(.8, 'SwitchClick'), on=(.7, 'SwitchClick'))


@model('Lever/mdLever')
def lever():
    with part('Base') as s:
        s.box(-.07, -.03, .10, .07, 0, .40, 'rust', .006)
        s.box(-.012, -.033, .13, .012, -.028, .37, 'coal', 0, '+y')
        for x in (-.052, .052):
            for z in (.12, .38):
                screw(s, x, -.03, z, .008)
        for x in (-.035, .035):
            s.box(x - .006, -.075, .21, x + .006, -.02, .29, 'rust', .003)
        s.tube([(-.05, -.055, .25), (.05, -.055, .25)], .009, 'steel', 8)
    with part('Handle', at=(0, -.055, .25)) as s:
        s.tube([(0, .01, -.01), (0, -.05, .06), (0, -.14, .20)], [.013, .011, .010], 'steel', 8)
        s.turned(0, 0, [(0, 0), (.015, .006), (.020, .05), (.016, .09), (0, .095)], 'wood', 12, M=aim(0, -.125, .175) @ aim(turn=33, axis='X'))
    clip('off', .6, Handle=[(0, turn(x=88)), (.85, REST), (1, REST)])
    clip('on', .6, Handle=[(0, REST), (.7, turn(x=92)), (.82, turn(x=84)), (1, turn(x=88))])
    states(Off='off', On='on')
    sounds(off='Lever', on='Lever')


@model('Barrier/mdBarrier')
def barrier():
    """A gate of bars in an archway, which rolls aside into the wall."""
    with part('Rail') as s:
        s.box(-.62, -.03, 2.16, .62, .03, 2.20, 'rust', .004)
        s.box(-.62, -.012, -.004, .62, .012, .010, 'rust', .002)
    with part('Gate') as s:
        for z in (.05, 1.05, 2.08):
            s.box(-.59, -.016, z, .59, .016, z + .045, 'rust', .004)
        for x in (-.575, .575):
            s.box(x - .02, -.016, .03, x + .02, .016, 2.14, 'rust', .004)
        for i in range(8):
            x = -.49 + i * .14
            s.tube([(x, 0, .08), (x, 0, 2.10)], .011, 'rust', 8)
            s.turned(x, 0, [(.011, 1.30), (.020, 1.325), (.011, 1.35)], 'rust', 8)
        for x in (-.40, .40):
            s.turned(0, 0, [(0, -.012), (.032, -.012), (.024, 0), (.032, .012), (0, .012)], 'steel', 14, M=aim(x, 0, 2.145) @ aim(turn=90, axis='X'))
        s.box(-.12, -.030, 1.0, .12, .030, 1.16, 'rust', .006, tint=.7)
    there_and_back('open', 'close', 2.4, .01, Gate=move(x=1.17))
    states(Close='close', Open='open')
    sounds(open='Chain', close='Chain')


@model('Lattice/mdLattice')
def lattice():
    """The lattice that closes the sewer; its middle comes out when it has been sawn."""
    bars = [(-.72 + i * .16) for i in range(10)]
    cut = range(3, 7)
    with part('Frame') as s:
        for x0, x1 in ((-.80, -.74), (.74, .80)):
            s.box(x0, -.04, 0, x1, .04, 2.2, 'rust', .006)
        for z in (0, 2.14):
            s.box(-.75, -.04, z, .75, .04, z + .06, 'rust', .006, '+x-x')
        for i, x in enumerate(bars):
            if i not in cut:
                s.tube([(x, 0, .05), (x, 0, 2.15)], .016, 'rust', 8)
            else:
                s.tube([(x, 0, 1.62), (x, 0, 2.15)], .016, 'rust', 8)
                s.tube([(x, 0, .05), (x, 0, .22)], .016, 'rust', 8)
        for z in (.55, 1.78):
            for x0, x1 in ((-.75, bars[3] - .05), (bars[6] + .05, .75)) if z < 1 else ((-.75, .75),):
                s.box(x0, -.010, z, x1, .010, z + .05, 'rust', .002)
    with part('Piece', at=((bars[3] + bars[6]) / 2, 0, .22)) as s:
        for i in cut:
            x = bars[i] - (bars[3] + bars[6]) / 2
            s.tube([(x, 0, 0), (x, 0, 1.40)], .016, 'rust', 8)
        for z in (.33, 1.0):
            s.box(-.285, -.010, z, .285, .010, z + .05, 'rust', .002)
    flat = pose((0, .15, -.19), (-91, 0, 3))
    clip('normal', .2, Piece=[(0, REST), (1, REST)])
    sawn = 2                                                 # seconds, as long as the sound of the saw
    fall = [(.2, turn(x=-3)), (.35, turn(x=-12)), (.72, flat), (.80, pose((0, .15, -.17), (-84, 0, 3))), (.9, flat), (1, flat)]
    later = lambda share: (sawn + 1.4 * share) / (sawn + 1.4)
    shaken = [(later(0) * i / 12, turn(x=-.4 * (i % 2))) for i in range(12)]
    clip('break', sawn + 1.4, Piece=[*shaken, (later(0), REST), *((later(share), end) for share, end in fall)])
    states(Normal='normal', Broken='break')
    sounds(**{'break': 'Saw'})
    sounds(**{'break': (round(later(.7), 3), 'ToolDropHeavy')})


def hatch(high):
    """Boards around a hole in the ceiling. The hole is painted black from both sides, because the house's ceiling is not really open there."""
    x, y0, y1, low = .46, -.62, .42, high - .36
    with part('Hatch') as s:
        for a, b, c, d in ((-x - .04, y0 - .04, x + .04, y0), (-x - .04, y1, x + .04, y1 + .04), (-x - .04, y0, -x, y1), (x, y0, x + .04, y1)):
            s.box(a, b, low, c, d, high + .03, 'planks', .006, tint=.8)
        s.quad((-x, y0, high + .008), (x, y0, high + .008), (x, y1, high + .008), (-x, y1, high + .008), 'planks', .02)
        s.quad((-x, y1, low + .04), (x, y1, low + .04), (x, y0, low + .04), (-x, y0, low + .04), 'planks', .02)


@model('Stairs/mdLadder', high=3.0, mat='rust', top=.20)
@model('Stairs/mdAtticLadder', high=3.1, mat='planks', top=.45)
def ladder(high, mat, top):
    """A ladder that stands a little off the wall. Players climb between its three places."""
    with part('Ladder') as s:
        lean = .06 if mat == 'rust' else .38
        y = lambda z: -.10 - lean * (1 - z / high)
        for x in (-.24, .24):
            if mat == 'rust':
                s.tube([(x, y(0), 0), (x, y(high), high), (x, y(high) + .10, high + .12), (x, y(high) + .28, high + .10)], .020, mat, 8)
            else:
                s.box(x - .022, -.035, 0, x + .022, .035, high + .05, mat, .006, M=aim(0, y(0), 0) @ aim(turn=-math.degrees(math.atan2(lean, high)), axis='X'))
        steps = int(high / .28)
        for i in range(steps):
            z = .22 + i * (high - .3) / (steps - 1)
            s.tube([(-.24, y(z), z), (.24, y(z), z)], .014 if mat == 'rust' else .018, mat, 8, .9)
        if mat == 'rust':
            for z in (.5, 1.6, 2.7):
                for x in (-.24, .24):
                    s.tube([(x, y(z), z), (x, 0, z)], .010, mat, 6)
    if mat == 'planks':
        hatch(high)
    spot('BottomEntryPoint', at=(0, -.75, 0))
    # The player's eyes come here, in front of the rungs: behind them, the camera would move through the rungs.
    spot('TopInteractPoint', at=(0, -.45, high - .5))
    spot('TopExitPoint', at=(0, .75, high))


@model('RamshackleFloor/mdRamshackleFloor')
def rotten_floor():
    """Rotten boards over a hole in the floor. Below them hangs the plaster of the lower room's ceiling, which falls with them."""
    wide, deep, thick = .55, .50, .30
    with part('Hole') as s:
        for i in range(7):                                   # ends of boards, broken off
            x = -wide + (i + .5) * wide / 3.5
            for side in (-1, 1):
                length = .07 + .05 * math.sin(i * 2.3 + side)
                s.box(x - .072, side * (deep + .03), -.018, x + .066, side * (deep - length), .006, 'planks', .003, tint=.6)
                s.box(x - .030, side * (deep - length), -.016, x + .012, side * (deep - length - .05 - .02 * (i % 3)), .002, 'planks', 0, tint=.8)
    with part('Laths') as s:                                 # a part of its own, because only Hole is solid: things thrown there fall through the laths
        for y in (-.17, .19):                                # joists that cross the hole
            s.box(-wide, y - .035, -.20, wide, y + .035, -.04, 'planks', .004, '+x-x', .45)
        for i in range(13):                                  # laths below, some snapped
            x = -wide + .04 + i * .085
            for low, high in ((-deep, deep),) if i % 4 == 1 else ((-deep, -deep + .10 + .06 * (i % 3)), (deep - .12 - .05 * (i % 2), deep)):
                s.box(x - .014, low, -thick + .012, x + .014, high, -thick + .020, 'planks', 0, tint=.9)
        for i in range(22):                                  # plaster hangs from their ends
            a = math.tau * i / 22
            x, y = max(-wide, min(wide, .80 * math.cos(a))), max(-deep, min(deep, .74 * math.sin(a)))
            s.box(-.06, -.05, 0, .07, .06, .012, 'plaster_ceiling', .002, tint=.9, M=aim(x, y, -thick + .022, i * 47) @ aim(turn=14 * math.sin(i * 3), axis='X'))
    with part('Plaster', at=(0, 0, -thick - .003)) as s:
        def box_like(value): return math.copysign(abs(value) ** .4, value)
        edge = [((.625 + .012 * math.sin(i * 2.7)) * box_like(math.cos(-i * math.tau / 32)), (.575 + .012 * math.sin(i * 4.1)) * box_like(math.sin(-i * math.tau / 32))) for i in range(32)]
        rings = ((1, .004), (.97, -.010), (.8, -.040), (.5, -.075), (.2, -.092), (0, -.095))
        places = [[(.5 + x * share / 2.6, .5 + y * share / 2.6) for x, y in (*edge, edge[0])] for share, _ in rings]      # continues the stain on the ceiling
        s.soft([[(x * share, y * share, z) for x, y in edge] for share, z in rings], 'ceiling_stain', True, .52, places)      # swollen with water
        s.tube([(x * 1.004, y * 1.004, -.001) for x, y in (*edge, edge[0])], .0055, 'coal', 3)
        s.tube([(0, 0, -.09), (.012, .005, -.13), (.004, 0, -.24)], [.026, .011, .002], 'plaster_ceiling', 6, .5)     # lime that drips from it
    with part('Dark', at=(0, 0, -.16)) as s:                  # keeps the light of the room below from shining up between the boards
        s.quad((-wide, -deep, 0), (wide, -deep, 0), (wide, deep, 0), (-wide, deep, 0), 'coal')
    planks = {}
    for i in range(7):
        x = -wide + (i + .5) * wide / 3.5
        with part(f'Plank{i}', at=(x, 0, .004)) as s:
            s.box(-.080, -deep - .06, 0, .070, deep + .06, .024, 'planks', .004, tint=.62 + .1 * math.sin(i * 1.9), M=aim(turn=1.2 * math.sin(i * 2.7)))
        planks[f'Plank{i}'] = [(0, REST), (.08 + .02 * i, pose((0, 0, -.004), (2, 0, 0))), (.30 + .03 * i, pose((0, .1, -.5), (-40 + 12 * i, 9, 0))),
                               (.7, pose((0, .1, -2.2), (-70 + 20 * i, 20, 0), .5)), (1, GONE)]
    clip('break', 1.1, Plaster=[(0, REST), (.16, REST), (.5, pose((0, .1, -1.4), (25, 8, 0), .6)), (.8, GONE), (1, GONE)], Dark=[(0, REST), (.12, REST), (.2, GONE), (1, GONE)], **planks)
    clip('fix', .3, Plaster=[(0, GONE), (1, GONE)], Dark=[(0, GONE), (1, GONE)], **{name: [(0, GONE), (1, GONE)] for name in planks})
    state('Break', 'break', 'BreakFloor', once=True)
    state('Fix', 'fix', 'FixFloor', once=True)
    sounds(**{'break': 'FloorBreak'})


@model('RamshackleFloor/mdFloorRepair')
def floor_repair():
    """Two battens beside the hole, on which a board can be laid across it."""
    with part('Battens') as s:
        for y in (-.66, .66):
            s.box(-.20, y - .035, 0, .20, y + .035, .045, 'planks', .005, tint=.9)
            for x in (-.14, .14):
                s.box(x - .004, y - .004, .045, x + .004, y + .004, .062, 'rust', 0)
    with part('Board', at=(0, 0, .046)) as s:
        s.box(-.16, -.74, 0, .16, .74, .028, 'planks', .006)
    clip('wait', .2, Board=[(0, GONE), (1, GONE)])
    clip('lay', .7, Board=[(0, pose((0, -.3, .5), (-24, 0, 0), .9)), (.7, REST), (.8, pose((0, 0, .02))), (1, REST)])
    states(NeedingTool='wait', ToolApplied='lay')
    sounds(lay='ToolDropHeavy')


@model('Water/mdWater')
def water():
    """The water in the flooded shaft, which drains away."""
    with part('Surface') as s:
        n, rows = 16, []
        for i in range(n + 1):
            y = -1.5 + 3 * i / n
            rows.append([(-1.5 + 3 * j / n, y, .012 * math.sin(j * 1.7 + i) * math.cos(i * 1.3 - j * .6)) for j in range(n + 1)])
        s.soft(rows, 'water')
        shoe(s, .55, .62, .004, 130)
        for i in range(9):                                   # what floats on it
            x, y = math.sin(i * 2.4) * 1.2, math.cos(i * 3.7) * 1.2
            s.box(-.10 - .02 * (i % 3), -.03, -.008, .10, .03, .010, 'planks', .004, tint=.45, M=aim(x, y, .006, i * 47))
    wave = [(i / 8, pose((0, 0, .008 * math.sin(i * math.tau / 8)), (.25 * math.sin(i * math.tau / 8), .2 * math.cos(i * math.tau / 8) - .2,
                                                                     0))) for i in range(9)]
    clip('on', 5, Surface=wave)
    clip('off', 7, Surface=[(0, REST), (.1, move(z=-.03)), (.95, move(z=-2.36)), (1, pose((0, 0, -2.40), size=.0001))])
    state('On', 'on', loop=True)
    state('Off', 'off')
    sounds(off='WaterDrain')


@model('Cell/mdCell')
def cell():
    """A dog's cage. What hangs on the hook inside can only be reached with the fire iron."""
    w, deep, high = .50, .86, 1.18
    with part('Cage') as s:
        s.box(-w, -deep, 0, w, 0, .035, 'rust', .004)
        s.box(-w, -deep, high - .03, w, 0, high, 'rust', .004)
        for x in (-w + .015, w - .015):
            for y in (-deep + .015, -.015):
                s.box(x - .015, y - .015, .03, x + .015, y + .015, high - .02, 'rust', .003)
        s.cushion(-.12, -.40, .06, .26, .22, .04, 'linen', .4, .03, (.4, .33, .25), 8)
        s.turned(.30, -.66, [(.05, .036), (.075, .06), (.08, .075), (.07, .075), (.05, .05), (0, .045)], 'steel', 14, .7)
        for i in range(6):
            a = i * 1.3
            s.tube([(.12 + .05 * math.cos(a), -.20 + .05 * math.sin(a), .05), (.12 + .13 * math.cos(a + .4), -.20 + .10 * math.sin(a + .4), .052)],
                   [.007, .009], 'bone', 6)
    with part('Bars') as s:                                  # a part of its own without outline, which would run around every bar of a selected cage
        for x in (-w + .015, w - .015):
            for i in range(8):
                y = -deep + .09 + i * .09
                s.tube([(x, y, .03), (x, y, high - .02)], .007, 'steel', 6, .32)
        for i in range(10):
            x = -w + .09 + i * .0915
            s.tube([(x, -.015, .03), (x, -.015, high - .02)], .007, 'steel', 6, .32)
    with part('Door', at=(-w + .02, -deep - .002, .04)) as s:
        wide, tall = 2 * w - .04, high - .09
        for x0, x1 in ((0, .022), (wide - .022, wide)):
            s.box(x0, -.011, 0, x1, .011, tall, 'rust', .002)
        for z in (0, tall * .5, tall - .022):
            s.box(.02, -.010, z, wide - .02, .010, z + .022, 'rust', .002)
        s.box(wide - .05, -.028, tall * .5 - .04, wide + .01, -.010, tall * .5 + .06, 'rust', .003)
    with part('DoorBars', 'Door') as s:
        for i in range(9):
            x = .10 + i * .094
            s.tube([(x, 0, .01), (x, 0, tall - .01)], .007, 'steel', 6, .32)
    with part('Tray', at=(.10, -.30, .045)) as s:
        s.box(-.14, -.10, 0, .14, .10, .008, 'steel', .002, tint=.7)
        for x0, x1, y0, y1 in ((-.14, .14, -.10, -.094), (-.14, .14, .094, .10), (-.14, -.134, -.10, .10), (.134, .14, -.10, .10)):
            s.box(x0, y0, .006, x1, y1, .028, 'steel', .001, tint=.8)
        s.tube([(-.03, -.10, .022), (-.03, -.135, .026), (.03, -.135, .026), (.03, -.10, .022)], .004, 'steel', 6)
    spot('Inside', 'Tray', (0, 0, .010))
    opened = turn(z=-104)
    clip('close', .2, Door=[(0, REST), (1, REST)], Tray=[(0, REST), (1, REST)])
    clip('open', 1.2, Door=[(0, REST), (.85, turn(z=-107)), (1, opened)], Tray=[(0, REST), (1, REST)])
    clip('pull', 1.0, Door=[(0, opened), (1, opened)], Tray=[(0, REST), (.2, move(y=-.08)), (.3, move(y=-.09)), (.8, move(y=-.74)), (1, move(y=-.72))])
    states(Close='close', Open='open', Pulled='pull')
    sounds(open='LockerOpen', pull='Drawer')


@model('Rat/mdRatDish')
def rat_dish():
    with part('Dish') as s:
        s.turned(0, 0, [(.11, 0), (.13, .01), (.15, .055), (.155, .062), (.145, .062), (.125, .020), (0, .016)], 'enamel', 20, (.85, .9, 1))
        for i in range(7):
            a = i * .9
            s.box(-.012, -.003, 0, .012, .003, .004, 'rust', .001, M=aim(.153 * math.cos(a), .153 * math.sin(a), .058, math.degrees(a) + 90))
    with part('Food', at=(0, 0, .016)) as s:
        ball(s, 0, 0, .012, .105, .105, .022, 'leather', .014, (.75, .5, .3), 8)
        for i in range(16):
            r, a = .018 + .0048 * i, i * 2.4
            ball(s, r * math.cos(a), r * math.sin(a), .030 - r * .10, .011, .008, .007, 'leather', 0, (.9, .62 + .1 * (i % 3), .35), 4)
    spot('pfRatFood', at=(0, 0, .02))
    clip('off', .2, Food=[(0, GONE), (1, GONE)])
    clip('fill', .6, Food=[(0, GONE), (.7, pose(size=1.06)), (1, REST)])
    states(Off='off', On='fill')
    sounds(fill='CraftInsert')
