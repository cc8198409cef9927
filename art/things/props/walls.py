"""Things that hang on walls: calendar, bell, mirror, vent, shelf, latch, candles, the written code."""
import math
import random

from kit.books import book, pile
from kit.shapes import aim
from things.making import GONE, REST, begins, clip, model, move, part, pose, sounds, spot, state, states, turn
from things.props.fittings import screw

DAYS = 7


@model('Calendar/mdCalendar')
def calendar():
    """The calendar. It has a place for each day, "Day1" and so on, where the game hangs a marker."""
    with part('Calendar') as s:
        s.box(-.25, -.012, 0, .25, 0, .60, 'wood', .004, tint=.8)
        s.box(-.235, -.0155, .015, .235, -.0115, .585, 'calendar', 0, '+y', fit=True)
        s.tube([(-.10, -.006, .60), (0, -.004, .655), (.10, -.006, .60)], .0018, 'string', 4)
        s.turned(0, 0, [(.005, 0), (.003, .012), (.006, .014), (0, .016)], 'iron', 8, M=aim(0, 0, .655) @ aim(turn=90, axis='X'))
        for x in (-.225, .225):
            s.turned(0, 0, [(.006, 0), (0, .003)], 'brass', 8, M=aim(x, -.0155, .575) @ aim(turn=90, axis='X'))
    for day in range(DAYS):
        col, row = (day + .5, 0) if day < 3 else ((day - 2) % 4, 1)         # the sheet has fields for five days; further ones are marked beside them
        spot(f'Day{day + 1}', at=(-.162 + col * .108, -.0165, .262 - row * .135))


def stroke(s, points, thick, tint, y=-.0012):
    """A smear of paint: a flat band through the points (x, z)."""
    rnd = random.Random(len(points))
    rows = []
    for i, (x, z) in enumerate(points):
        a, b = points[max(0, i - 1)], points[min(len(points) - 1, i + 1)]
        length = math.hypot(b[0] - a[0], b[1] - a[1]) or 1
        nx, nz = -(b[1] - a[1]) / length, (b[0] - a[0]) / length
        half = thick * (.35 + .65 * math.sin(math.pi * (i + .6) / (len(points) + .2)) ** .5) * rnd.uniform(.8, 1.1) / 2
        rows.append([(x + nx * half, y, z + nz * half), (x - nx * half, y, z - nz * half)])
    s.soft(rows, 'wax', tint=tint)


BLOOD = (.34, .022, .014)


@model('Calendar/mdMarkerDay')
def marker_day():
    with part('Marker') as s:
        stroke(s, [(-.036, -.038), (-.012, -.010), (.014, .018), (.038, .040)], .013, BLOOD)
        stroke(s, [(-.038, .036), (-.014, .012), (.012, -.016), (.036, -.040)], .012, BLOOD, -.0018)


@model('Calendar/mdMarkerFinalDay')
def marker_final_day():
    with part('Marker') as s:
        circle = [(.047 * math.cos(a) * (1 + .04 * math.sin(a * 3)), .047 * math.sin(a)) for a in (i * math.tau * .985 / 18 + .4 for i in range(19))]
        stroke(s, circle, .012, BLOOD)
        for x in (-.016, .016):                              # two eyes
            stroke(s, [(x - .006, .004), (x, .014), (x + .007, .005)], .007, BLOOD, -.0018)
        stroke(s, [(-.022, -.012), (-.010, -.024), (.010, -.025), (.023, -.011)], .006, BLOOD, -.0018)


@model('Bell/mdBell')
def bell():
    with part('Bracket') as s:
        s.box(-.045, -.014, .02, .045, 0, .28, 'wood', .006)
        s.tube([(0, -.01, .23), (0, -.06, .275), (0, -.12, .27), (0, -.135, .235), (0, -.125, .215)], [.007, .0065, .006, .005, .004], 'iron', 8)
        s.tube([(0, -.01, .12), (0, -.05, .15), (0, -.085, .255)], .0045, 'iron', 6)
        screw(s, 0, -.014, .05, .007)
        screw(s, 0, -.014, .255, .007)
    with part('Bell', at=(0, -.125, .215)) as s:
        outline = [(.058, -.095), (.062, -.092), (.046, -.070), (.036, -.040), (.031, -.018), (.022, -.006), (.006, 0), (.006, .010), (0, .011)]
        s.turned(0, 0, outline, 'brass', 20, 1.1)
        s.turned(0, 0, [(0, -.008), (.020, -.012), (.029, -.022), (.033, -.042), (.043, -.070), (.056, -.095)], 'brass', 20, .5)
    with part('Clapper', 'Bell', (0, 0, -.012)) as s:
        s.tube([(0, 0, 0), (0, 0, -.080)], .0028, 'iron', 6)
        s.turned(0, 0, [(0, -.098), (.011, -.092), (.012, -.084), (.004, -.076)], 'iron', 10)
        s.tube([(0, 0, -.095), (.003, .002, -.16), (-.002, 0, -.24), (0, 0, -.30)], .0035, 'string', 5)
        s.turned(0, 0, [(0, -.335), (.009, -.330), (.011, -.315), (.005, -.300), (0, -.298)], 'felt', 8, (1, .3, .25))
    ring = [(i / 12, turn(x=(20 if i % 2 else -20) if 0 < i < 12 else 0)) for i in range(13)]
    clip('off', .2, Bell=[(0, REST), (1, REST)], Clapper=[(0, REST), (1, REST)])
    clip('on', 1.5, Bell=ring, Clapper=[(share, turn(x=-angle[0] * 1.1)) for share, (_, angle, _) in ring])
    state('Off', 'off')
    state('On', 'on', loop=True)
    sounds(on='BellSingle')


@model('Mirror/mdMirror')
def mirror():
    """A cabinet behind a mirror, whose shards fall when it is broken."""
    w, h, deep = .30, .80, .22                               # large enough to hide the skull
    with part('Frame') as s:
        for x0, x1 in ((-w, -w + .045), (w - .045, w)):
            s.box(x0, -deep, 0, x1, 0, h, 'paint', .012)
        for z0, z1 in ((0, .045), (h - .045, h)):
            s.box(-w + .04, -deep, z0, w - .04, 0, z1, 'paint', .010, '+x-x')
        s.box(-w + .04, -.010, .04, w - .04, 0, h - .04, 'wood', 0, '+x-x+z-z', .45)
        s.box(-w + .04, -deep + .035, .36, w - .04, -.008, .372, 'wood', .002, '+x-x', .8)
        s.cushion(0, -deep + .008, h - .01, .09, .018, .05, 'paint', .6, .0, steps=6)
    rnd, count = random.Random(3), 9
    centre = (.05, .47)
    inner = [(-w + .046, .046), (-.02, .046), (w - .046, .046), (w - .046, .30), (w - .046, h - .2), (w - .046, h - .046), (.0, h - .046),
             (-w + .046, h - .046), (-w + .046, .36)]
    for i in range(count):                                   # shards meet where the hammer strikes
        a, b = inner[i], inner[(i + 1) % count]
        middle = [(a[k] + b[k] + centre[k]) / 3 for k in (0, 1)]
        with part(f'Shard{i}', at=(middle[0], -deep + .022, middle[1])) as s:
            front = [(p[0] - middle[0], 0, p[1] - middle[1]) for p in (a, b, centre)]
            back = [(x, .004, z) for x, _, z in front]
            seen = [(.5 + (x + middle[0]) / (2 * w), (z + middle[1]) / h) for x, _, z in front]      # all shards show one picture of the room
            s.soft([[front[0], front[1]], [front[2], front[2]]], 'mirror', places=[[seen[0], seen[1]], [seen[2], seen[2]]])
            s.soft([[back[1], back[0]], [back[2], back[2]]], 'silver', tint=.3)
    parts = {}
    for i in range(count):
        late, side = .04 + rnd.random() * .12, rnd.uniform(-.1, .1)
        down = pose((side, rnd.uniform(-.35, -.12), -1.5 - inner[i][1] * .5), (rnd.uniform(60, 120), rnd.uniform(-80, 80), rnd.uniform(-90, 90)))
        gone = pose(*down[:2], .0001)
        parts[f'Shard{i}'] = [(0, REST), (late, REST), (late + .1, pose((side * .1, -.03, -.03), (8, side * 60, 0))), (late + .55, down),
                              (late + .57, gone), (1, gone)]
    clip('normal', .2, **{name: [(0, REST), (1, REST)] for name in parts})
    clip('break', 1.3, **parts)
    spot('Inside', at=(0, -deep / 2 + .01, .374))
    states(Normal='normal', Broken='break')
    sounds(**{'break': 'GlassBreak'})


@model('MetalGrid/mdVent')
def vent():
    w, deep, h = .25, .28, .40
    with part('Duct') as s:
        for x0, x1 in ((-w, -w + .012), (w - .012, w)):
            s.box(x0, -deep, 0, x1, 0, h, 'steel', .003, tint=.8)
        for z0, z1 in ((0, .012), (h - .012, h)):
            s.box(-w + .01, -deep, z0, w - .01, 0, z1, 'steel', .002, '+x-x', .8)
        s.box(-w + .01, -.006, .01, w - .01, 0, h - .01, 'coal', 0, '+x-x+z-z')
        for x in (-w + .02, w - .02):
            s.turned(0, 0, [(.007, 0), (0, .003)], 'steel', 6, M=aim(x, -deep, h - .006))
    with part('Shaft') as s:                                 # a shaft up to the roof: without it, the vent would look like a radiator
        s.box(-.17, -.20, h, .17, 0, 2.56, 'steel', .006, '+y-z', .72)
        s.box(-w, -deep, h, w, 0, h + .05, 'steel', .012, '+y', .66)
        for z in (.98, 1.62, 2.26):
            s.box(-.185, -.212, z, .185, 0, z + .035, 'steel', .003, '+y', .55)
        s.box(-.20, -.23, 2.52, .20, 0, 2.555, 'steel', .004, '+y', .6)
    with part('Grid', at=(0, -deep, 0)) as s:
        for x0, x1 in ((-w - .02, -w + .03), (w - .03, w + .02)):
            s.box(x0, -.006, -.02, x1, 0, h + .02, 'rust', .002)
        for z0, z1 in ((-.02, .03), (h - .03, h + .02)):
            s.box(-w + .03, -.006, z0, w - .03, 0, z1, 'rust', .0015, '+x-x')
        for i in range(11):
            s.box(-w + .028, -.010, -.001, w - .028, .004, .016, 'rust', .0005, '+x-x', M=aim(0, 0, .042 + i * .030) @ aim(turn=-28, axis='X'))
        for x in (-w - .004, w + .004):
            for z in (-.004, h + .004):
                screw(s, x, -.006, z, .007, 'steel')
    flat = pose((0, -.24, -.20), (92, 0, 4))
    clip('close', .2, Grid=[(0, REST), (1, REST)])
    clip('open', 1.5, Grid=[(0, REST), (.25, turn(y=6)), (.4, turn(y=-4)), (.5, pose((0, -.03, 0), (10, 0, 0))), (.82, flat),
                            (.9, pose((0, -.24, -.17), (84, 0, 4))), (1, flat)])
    spot('Inside', at=(0, -.12, .014))
    states(Close='close', Open='open')
    sounds(open=(.8, 'ToolDropHeavy'))


@model('Shelf/mdShelf')
def shelf():
    """A shelf with loose brackets. When it is hit they swing aside, and the board falls onto the bookcase below, with everything on it."""
    for name, x in (('BracketLeft', -.40), ('BracketRight', .40)):
        with part(name, at=(x, 0, 0)) as s:
            s.box(-.012, -.016, -.20, .012, 0, .0, 'wood', .003)
            s.tube([(0, -.012, -.17), (0, -.14, -.10), (0, -.24, -.012)], .009, 'iron', 6)
    with part('Board', at=(-.46, -.01, .012)) as s:
        s.box(-.04, -.28, -.012, .96, 0, .012, 'wood', .005)
        rnd, x = random.Random(5), .02
        while x < .40:
            thick, tall = rnd.uniform(.022, .05), rnd.uniform(.2, .27)
            book(s, thick, tall, .19, rnd.randrange(32), aim(x, -.22, .012))
            x += thick + .002
        pile(s, .73, -.155, .014, 3, turn=6)
    spot('Inside', 'Board', (.50, -.14, .014))
    clip('normal', .2, Board=[(0, REST), (1, REST)])
    down = .85                                               # metres down to the bookcase, which the right end hits first
    clip('drop', 1.0, BracketLeft=[(0, REST), (.22, turn(z=84)), (1, turn(z=80))], BracketRight=[(0, REST), (.12, turn(z=-84)), (1, turn(z=-80))],
         Board=[(0, REST), (.08, turn(y=5)), *((t, pose((0, 0, -down * ((t - .08) / .43) ** 2), (0, 5, 0))) for t in (.18, .28, .38, .48)),
                (.56, pose((0, 0, -down), (0, 0, -1))), (.63, pose((0, 0, -down + .015), (0, .9, -2))), (.7, pose((0, 0, -down), (0, 0, -2))),
                (1, pose((0, 0, -down), (0, 0, -2)))])
    states(Normal='normal', Dropped='drop')
    sounds(drop=(.48, 'ToolDropHeavy'))


@model('Latch/mdLatch')
def latch():
    """A bolt high above a door. The player opens it by shooting at its target."""
    with part('Plate') as s:
        s.box(-.15, -.010, 0, .15, 0, .30, 'wood', .006, tint=.7)
        for x in (-.10, .02):
            s.box(x - .014, -.045, .075, x + .014, -.008, .125, 'iron', .003)
        for x in (-.13, .13):
            for z in (.025, .275):
                screw(s, x, -.010, z, .006)
    with part('Target', at=(.02, -.028, .225)) as s:
        s.turned(0, 0, [(.062, 0), (.062, .007), (.058, .010), (0, .011)], 'paint', 24, (1.7, .35, .25), aim(turn=90, axis='X'))
        s.turned(0, 0, [(.040, .0105), (.038, .0125), (0, .0125)], 'paint', 20, 1.8, aim(turn=90, axis='X'))
        s.turned(0, 0, [(.018, .0125), (.016, .0145), (0, .0145)], 'paint', 16, (1.7, .35, .25), aim(turn=90, axis='X'))
        s.tube([(0, .010, -.055), (0, .008, -.10)], .005, 'iron', 6)
    with part('Bolt', at=(0, -.028, .10)) as s:
        s.tube([(-.145, 0, 0), (.085, 0, 0)], .0105, 'steel', 10, 1.2)
        s.turned(0, 0, [(0, 0), (.008, .002), (.006, .022), (.011, .030), (0, .036)], 'steel', 10, 1.2, aim(-.04, -.004, 0) @ aim(turn=90, axis='X'))
    clip('close', .2, Target=[(0, REST), (1, REST)], Bolt=[(0, REST), (1, REST)])
    clip('open', .8, Target=[(0, REST), (.15, turn(x=70)), (.3, turn(x=160)), (.5, turn(x=205)), (.7, turn(x=172)), (1, turn(x=180))],
         Bolt=[(0, REST), (.25, REST), (.5, move(x=.10)), (.58, move(x=.093)), (1, move(x=.095))])
    states(Close='close', Open='open')
    sounds(open=(.1, 'Lever'))


@model('Bell/mdServantsBell')
def servants_bell():
    """A servants' bell, which hangs from its origin. Now and then it swings by itself."""
    with part('Bell') as s:
        s.tube([(0, 0, .004), (0, -.01, -.10)], .004, 'iron', 6)
        s.turned(0, -.01, [(.027, -.172), (.020, -.13), (.014, -.112), (.006, -.10)], 'iron', 14, 1.2)
        s.turned(0, -.01, [(0, -.13), (.020, -.135), (.025, -.170)], 'iron', 14, .3)
        s.turned(0, -.01, [(0, -.182), (.006, -.176), (0, -.166)], 'iron', 8)
    rings, last = 34, 20.0                                   # half swings at the end of the clip, and its length in seconds: the bell mostly hangs still
    swings = [(1 - (rings - i) * .16 / last, turn(y=(-1) ** i * 34 * math.exp(-i / 9))) for i in range(rings)]
    clip('restless', last, Bell=[(0, REST), (swings[0][0] - .006, REST), *swings, (1, REST)])


@model('Candle/mdCandle')
def candle():
    with part('Sconce') as s:
        s.turned(0, 0, [(.045, 0), (.040, .008), (.015, .012), (0, .014)], 'iron', 16, M=aim(0, 0, .10) @ aim(turn=90, axis='X'))
        s.tube([(0, -.010, .10), (0, -.045, .065), (0, -.085, .075), (0, -.095, .115)], [.007, .006, .006, .008], 'iron', 8)
        s.turned(0, -.095, [(.006, .112), (.040, .122), (.046, .132), (.043, .132), (.036, .126), (0, .124)], 'iron', 16)
        s.turned(0, -.095, [(.019, .124), (.019, .20), (.017, .226), (.013, .230), (.004, .224), (0, .224)], 'wax', 14)
        for i in range(6):                                   # runs of wax
            a, r = i * 1.13, .0185
            s.tube([(r * math.cos(a), -.095 + r * math.sin(a), .222), (r * 1.1 * math.cos(a), -.095 + r * 1.1 * math.sin(a), .19 - .010 * i),
                    (r * 1.12 * math.cos(a), -.095 + r * 1.12 * math.sin(a), .16 - .007 * i)], [.002, .0035, .0045], 'wax', 6)
        s.tube([(0, -.095, .222), (.001, -.095, .238)], .0014, 'coal', 5)
    flame('Flame', (0, -.095, .236))
    spot('Light', at=(0, -.095, .27))
    clip('off', .2, Flame=[(0, GONE), (1, GONE)])
    clip('burn', 1.2, Flame=flicker(1.2))
    state('Off', 'off')
    state('OnFire', 'burn', loop=True)
    begins(burn='MatchLight')


def flame(name, at, size=1.0, parent=None, seed=0):
    """A small flame with its foot at the origin, bent as if in a draught."""
    with part(name, parent, at) as s:
        lean = lambda h: (.0022 * math.sin(h * 150 + seed * 2.1), .0018 * math.sin(h * 120 + seed * 1.3))
        rings = [(0, -.003), (.0052, .001), (.0074, .008), (.0066, .016), (.0046, .025), (.0028, .033), (.0012, .042), (0, .050)]
        points = [((lean(h)[0] * h * 30) * size, (lean(h)[1] * h * 30) * size, h * size) for _, h in rings]
        s.tube(points, [max(r, .00005) * size for r, _ in rings], 'flame', 9, capped=False)


def flicker(strength=1.0, seed=1, steps=9, grown=1.0):
    """Keys of a restless flame. They end as they begin, so that the clip can loop."""
    rnd = random.Random(seed)
    keys = [(i / steps, pose(turn=(rnd.uniform(-7, 7) * strength, rnd.uniform(-7, 7) * strength, rnd.uniform(-20, 20)),
                             size=grown * rnd.uniform(.82, 1.12))) for i in range(steps)]
    return [*keys, (1, keys[0][1])]


@model('PinCode/mdPinCode')
def pin_code():
    """A patch of bare plaster in torn wallpaper, on which the game writes the code's digits."""
    rnd, count, edge = random.Random(8), 60, []
    for i in range(count):
        a, far = math.tau * i / count, .93 + .035 * math.sin(i * .31 + 1) + .03 * math.sin(i * .84) + rnd.uniform(-.018, .018)
        edge.append((math.cos(a) * .25 * far, math.sin(a) * .145 * far))

    def ring(out, back):
        return [(x * out, back, z * out + .15) for x, z in edge]
    with part('Patch') as s:                                 # thinner than 2 cm, or the outline of the selected patch would not run around all of it
        rows = [ring(1, -.003), ring(.94, -.0015), ring(0, -.0015)]
        s.soft(rows, 'plaster', True, places=[[(row[j % count][0] * .5, row[j % count][2] * .5) for j in range(count + 1)] for row in rows])       # flat, as on a wall
        for i in range(5):                                   # tallies
            x = -.115 + i * .020
            s.box(x, -.0022, .040, x + .003, -.0012, .072, 'coal', 0, '+y', M=aim(turn=3 * i - 5, axis='Y'))
        s.soft([[(x * out, -.003, z * out + .15) for (x, z), out in zip(edge, (rnd.uniform(1.015, 1.05) for _ in edge))], ring(.985, -.0042)], 'paper', True, (1.05, 1.10, 1.18))       # the wallpaper's torn edge
        for first, long, wide in ((2, .040, 6), (11, .028, 5), (21, .034, 6), (32, .060, 6), (41, .085, 8), (51, .048, 5)):       # and what still hangs on it
            (x0, z0), (x1, z1), sheet = edge[first], edge[(first + wide) % count], []
            out = math.atan2((z0 + z1) / 2, (x0 + x1) / 2)
            for j in range(8):
                far = j / 7
                curl, narrow = far * 2.6, .5 - .5 * (1 - far * .75)
                ahead, lift = long * math.sin(curl) / 2, .0035 + .007 * (1 - math.cos(curl))
                ends = ((x0 + (x1 - x0) * narrow, z0 + (z1 - z0) * narrow), (x1 + (x0 - x1) * narrow, z1 + (z0 - z1) * narrow))
                sheet.append([(x + ahead * math.cos(out), -lift, z + .15 + ahead * math.sin(out) - far * far * long * .35) for x, z in ends])
            s.soft(sheet, 'page', tint=(1.45, 1.65, 1.95))
            s.soft([row[::-1] for row in sheet], 'page', tint=(1.1, 1.25, 1.5))
    spot('Label', at=(0, -.006, .15))
