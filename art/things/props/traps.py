"""Traps of the player and of the monster, and the lock on a door."""
import math

from kit.shapes import aim
from things.making import REST, clip, model, part, pose, sounds, spot, state, turn
from things.props.fittings import ball


def half_jaw(s, side, r, mat='rust', teeth=9):
    """One jaw of the trap, opened flat; its hinge lies along x."""
    arc = [(r * math.cos(a), side * r * math.sin(a), 0) for a in (i * math.pi / 14 for i in range(15))]
    s.tube(arc, .0075, mat, 7)
    for i in range(teeth):
        a = (i + 1) * math.pi / (teeth + 1)
        x, y = r * math.cos(a), side * r * math.sin(a)
        s.tube([(x, y, 0), (x * .985, y * .985, .022), (x * .95, y * .95, .042)], [.0062, .0045, .0006], mat, 5, 1.2)


def base(s, r, mat='rust'):
    s.box(-r - .03, -.013, -.012, r + .03, .013, -.002, mat, .002)
    s.box(-.013, -r * .8, -.012, .013, r * .8, -.002, mat, .002)
    s.turned(0, 0, [(0, 0), (.050, 0), (.052, .003), (.046, .006), (0, .005)], 'steel', 16, .8)
    for x in (-1, 1):
        s.box(x * r - .010, -.012, -.004, x * r + .010, .012, .022, mat, .003)
        s.tube([(x * (r + .012), 0, .004), (x * (r + .065), -.012, .000), (x * (r + .085), 0, .002), (x * (r + .065), .012, .004),
                (x * (r + .012), 0, .016)], .0060, 'steel', 6, .7)


def jaws(s, closed, size=1.0):
    """The closed trap in one mesh, as the player carries it."""
    r = .115 * size
    base(s, r)
    for side in (-1, 1):
        M = aim(turn=side * 84, axis='X')
        arc = [(r * math.cos(a), side * r * math.sin(a), 0) for a in (i * math.pi / 14 for i in range(15))]
        s.tube(arc, .0065, 'rust', 7, M=M)
        for i in range(7):
            a = (i + 1) * math.pi / 8
            x, y = r * math.cos(a), side * r * math.sin(a)
            s.tube([(x, y, 0), (x * .985, y * .985, .020), (x * .96, y * .96, .034)], [.0055, .004, .0006], 'rust', 5, 1.2, M=M)


def trap_clips(keys):
    for name, seconds in (('open', .2), ('close', .8), ('broken', .6)):
        clip(name, seconds, **keys[name])
        state(name.capitalize(), name)
    sounds(open='TrapSet', close='TrapClose', broken='Chain')


@model('Trap/mdPlayerTrap')
def player_trap():
    """The trap that the player sets for the monster."""
    with part('Base', at=(0, 0, .012)) as s:
        base(s, .20)
        s.tube([(.26, 0, 0), (.31, .04, 0), (.30, .12, 0), (.36, .16, 0)], .0045, 'rust', 5)
    for name, side in (('JawLeft', -1), ('JawRight', 1)):
        with part(name, at=(0, 0, .026)) as s:
            half_jaw(s, side, .20)
    keys = {'open': {}, 'close': {}, 'broken': {}}
    for name, side in (('JawLeft', -1), ('JawRight', 1)):
        up, loose = turn(x=side * 84), turn(x=side * 38, z=side * 7)
        keys['open'][name] = [(0, REST), (1, REST)]
        keys['close'][name] = [(0, REST), (.12, up), (.2, turn(x=side * 72)), (.32, up), (.42, turn(x=side * 80)), (.55, up), (1, up)]
        keys['broken'][name] = [(0, up), (.2, turn(x=side * 25)), (.35, turn(x=side * 46, z=side * 6)), (.6, loose), (1, loose)]
    trap_clips(keys)


@model('Trap/mdMonsterTrap')
def monster_trap():
    """The trap that the monster sets: dolls' arms sewn to a hoop, which close around the player's foot."""
    with part('Base') as s:
        s.tube([(.20 * math.cos(a), .20 * math.sin(a), .010) for a in (i * math.tau / 26 for i in range(27))], .009, 'wood', 7, .7, capped=False)
        ball(s, 0, 0, .006, .185, .185, .008, 'linen', .010, (.55, .45, .30), 10)
        for i in range(30):                                  # rough stitches
            a = i * math.tau / 30
            s.tube([(.178 * math.cos(a), .178 * math.sin(a), .014), (.216 * math.cos(a + .06), .216 * math.sin(a + .06), .012)], .0020, 'string', 4,
                   (1, .3, .25))
        ball(s, 0, 0, .018, .030, .030, .008, 'ceramic', 0, 1, 8)                                # a small face looks up
        for x in (-1, 1):
            ball(s, x * .010, .004, .0255, .0048, .0038, .0025, 'coal', 0, 1, 5)
        s.tube([(-.006, -.011, .0258), (0, -.013, .0262), (.006, -.011, .0258)], .0014, 'wax', 4, (.9, .1, .1))
    arms = {}
    for i in range(12):
        a = math.tau * (i + .5) / 12
        with part(f'Arm{i}', at=(.200 * math.cos(a), .200 * math.sin(a), .014), turn=math.degrees(a)) as s:
            s.tube([(0, 0, 0), (.030, 0, .004), (.075, .004 * (-1) ** i, .008), (.108, 0, .006)], [.012, .0135, .0105, .0080], 'ceramic', 8, .98)
            s.turned(0, 0, [(.0125, -.005), (.0145, 0), (.0125, .005)], 'linen', 8, (.5, .4, .3), aim(.022, 0, .002) @ aim(turn=80, axis='Y'))
            ball(s, .122, 0, .006, .014, .0105, .0060, 'ceramic', 0, .98, 6)
            for k in range(4):
                y = (k - 1.5) * .0052
                s.tube([(.130, y, .006), (.146, y * 1.3, .010), (.156, y * 1.4, .020)], [.0032, .0028, .0014], 'ceramic', 5, .98)
            s.tube([(.116, .010, .006), (.126, .018, .010)], [.0032, .0018], 'ceramic', 5, .98)
        shut, late = 112 + 14 * math.sin(i * 2.6), .10 + .05 * (i % 3)
        up, limp = turn(y=-shut), turn(y=-165 - 5 * math.sin(i * 1.9), z=24 * math.sin(i * 3.1))     # broken: limp, unlike a trap that is set
        arms[f'Arm{i}'] = dict(open=[(0, REST), (1, REST)], close=[(0, REST), (late * .3, REST), (late, up), (late + .08, turn(y=-shut + 22)),
                                                                   (late + .18, up), (1, up)],
                               broken=[(0, up), (.15 + late, limp), (.24 + late, turn(y=-145)), (.4 + late, limp), (1, limp)])
    traps = {name: {arm: keys[name] for arm, keys in arms.items()} for name in ('open', 'close', 'broken')}
    trap_clips(traps)


@model('DoorLock/mdDoorLock')
def door_lock():
    """A lock that is clamped across a door; its back is at y = 0."""
    with part('Bar') as s:
        s.box(-.20, -.040, -.018, .20, -.026, .018, 'steel', .003, tint=.7)
        for x in (-.17, .17):
            s.box(x - .022, -.044, -.034, x + .022, 0, .034, 'rust', .004)
            s.turned(0, 0, [(.008, 0), (.006, .004), (0, .005)], 'rust', 8, 1.2, aim(x, -.044, .018) @ aim(turn=90, axis='X'))
    with part('Lock', at=(0, -.052, -.012)) as s:
        s.box(-.034, -.018, -.062, .034, .018, 0, 'brass', .007)
        s.tube([(-.022, 0, -.004), (-.022, 0, .034), (-.012, 0, .048), (.012, 0, .048), (.022, 0, .034), (.022, 0, -.004)], .006, 'steel', 8)
        s.turned(0, 0, [(.010, 0), (.010, .002), (0, .0025)], 'iron', 12, M=aim(0, -.018, -.034) @ aim(turn=90, axis='X'))
    spot('ObjectsContainer', at=(0, -.12, -.05))
    gone = [(0, REST), (.35, turn(y=10)), (.55, pose((0, -.05, -.12), (60, 20, 0))), (.9, pose((0, -.12, -.9), (200, 60, 30))),
            (1, pose((0, -.12, -.9), (200, 60, 30), .0001))]
    clip('unlock', .9, Lock=gone, Bar=[(0, REST), (.45, turn(y=2)), (.75, pose((0, -.06, -.25), (30, 16, 0))),
                                       (.98, pose((0, -.10, -.95), (88, 20, 6))), (1, pose((0, -.10, -.95), (88, 20, 6), .0001))])
    state('Unlock', 'unlock', 'UnlockDoor', once=True)
    sounds(unlock='Padlock')
