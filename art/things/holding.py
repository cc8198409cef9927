"""How the player holds each tool, and how he moves it when he uses it: writes HandPose and Animator into the tool's template.
All tools look about equally large on the screen.

python3 art/things/holding.py [part of a name ...]
"""
import glob
import math
import os
import re
import sys

WORLD = os.path.join(os.path.dirname(__file__), '..', '..', 'content', 'Embeded', 'World')
HAND = .33, -.33, .55                                       # ToolContainer in pfPlayer: metres right, up and forward from the eye
HEIGHT, WIDTH = .25, .16                                    # metres that a tool may fill, at the hand's distance

# The tool's axis that points up and the one that points to the player; then degrees by which its top leans left, its top leans away and it is turned left;
# then its size.
FLAT, STANDING = ('-x', '+y', 24, 22, -12, 1), ('+y', '+z', 8, 0, 16, .84)
HELD = {
    'Battery': ('+y', '+z', 10, -14, 24, .76), 'Belt': ('-x', '+y', 16, 24, -10, 1.08), 'CellKey': FLAT, 'Coil': ('-x', '+y', 30, 16, -20, .88),
    'DarkBook': ('-z', '+y', 10, 22, -14, .95), 'ElectricTape': ('-x', '+y', 20, 38, -10, .85), 'ExitKey': FLAT, 'ExtraKey': FLAT,
    'Fireiron': ('-x', '+y', 26, 44, -10, 1.3), 'FloorBoard': ('-x', '+y', 24, 46, -16, 1.25), 'Fork': FLAT, 'Fuse': ('-x', '+y', 28, 16, -12, .8),
    'Glove': ('-x', '+y', 14, 20, -10, .95), 'Grip': ('-z', '+x', 0, -6, -24, .76), 'Hammer': ('-x', '+y', 22, 26, -14, 1.12), 'HandSaw': ('-x', '+y', 26, 30, -14, 1.15),
    'Handle': ('-z', '+y', 14, 18, -12, .9), 'Lighter': ('+y', '+z', 8, -8, 20, .74), 'LockerKey': ('-x', '+y', 24, 22, -12, .8), 'Monkey': STANDING,
    'NailPuller': ('-x', '+y', 24, 34, -14, 1.2), 'Pipe': FLAT, 'PlayerTrapTool': ('+y', '+z', 14, -44, 24, 1.15), 'Pliers': FLAT, 'Rabbit': STANDING,
    'RatFood': ('+y', '+z', 6, -20, 18, .8), 'Rubber': FLAT, 'Screwdriver': ('-x', '+y', 24, 26, -12, 1.02), 'Skull': ('+y', '+z', 0, 4, 26, .85),
    'Teddy': STANDING, 'ToolDoorLock': ('+y', '+z', 40, 10, 14, 1.08), 'Valve': ('+y', '+z', 8, 16, 18, .9),
    'Slingshot': ('+y', '-z', 8, -6, -16, .95), 'StunGun': ('+y', '-z', 0, -6, -24, .95), 'ChristmasBall': ('+y', '+z', 8, 12, 16, .72),
}

# Clips in World/Hand, with their tools and the sound when each touches the thing. Things with a sound of their own need none.
USES = {
    'Strike': {'Hammer': ''}, 'Saw': {'HandSaw': ''}, 'Cut': {'Pliers': ''}, 'Pull': {'NailPuller': '', 'Fireiron': ''}, 'Pour': {'RatFood': ''},
    'Turn': {'ExitKey': 'KeyUse', 'ExtraKey': 'KeyUse', 'CellKey': 'KeyUse', 'LockerKey': 'KeyUse', 'Screwdriver': 'Screw'},
    '': {'Slingshot': 'Rubber', 'StunGun': 'Fitted', 'PlayerTrapTool': 'TrapSet'},             # no clip: these are loaded or put down
    'Wrap': {'Belt': 'Rubber', 'ElectricTape': 'Tape'},
    'Insert': {'Handle': 'Fitted', 'Valve': 'Fitted', 'Fuse': 'CraftInsert', 'Pipe': 'CraftInsert', 'Skull': 'ToolDropLight', 'DarkBook': 'ToolDropLight', 'Glove': 'ToolTake', 'Grip': 'SwitchClick',
               **dict.fromkeys((
        'Battery', 'Coil', 'FloorBoard', 'Fork', 'Lighter', 'Monkey', 'Rabbit', 'Rubber', 'Teddy', 'ChristmasBall'), '')},
}


def times(a, b):
    return [[sum(a[i][k] * b[k][j] for k in range(3)) for j in range(3)] for i in range(3)]


def on(m, v):
    return [sum(m[i][k] * v[k] for k in range(3)) for i in range(3)]


def turn(axis, degrees):
    """A rotation with the game's signs: about x down, about y to the right, about z from the screen's x towards its y."""
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return {'x': [[1, 0, 0], [0, c, -s], [0, s, c]], 'y': [[c, 0, s], [0, 1, 0], [-s, 0, c]], 'z': [[c, -s, 0], [s, c, 0], [0, 0, 1]]}[axis]


def euler(m):
    """Angles of a rotation in the game's order: about z, then x, then y."""
    x = math.asin(max(-1, min(1, -m[1][2])))
    return [round(math.degrees(a), 1) for a in (x, math.atan2(m[0][2], m[2][2]), math.atan2(m[1][0], m[1][1]))]


def facing(up, shown):
    """A rotation that turns the axis "up" to the top of the screen, and the axis "shown" to the player."""
    axis = lambda name: [(1 if name[0] == '+' else -1) * (name[1] == each) for each in 'xyz']
    u, f = axis(up), [-a for a in axis(shown)]
    side = [u[1] * f[2] - u[2] * f[1], u[2] * f[0] - u[0] * f[2], u[0] * f[1] - u[1] * f[0]]
    return [side, u, f]


def held(up, shown, left, away, round_, share, middle, size):
    pose = times(turn('y', round_), times(turn('x', away), times(turn('z', left), facing(up, shown))))
    reach = [sum(abs(pose[i][k]) * size[k] for k in range(3)) for i in range(3)]
    far = max(reach[1] / HEIGHT, reach[0] / WIDTH / 1.15) / share
    # Long tools reach below the edge of the screen.
    centre = [0, max(.12, .02 + HEIGHT * share * .42), 0]
    place = [far * c - m for c, m in zip(centre, on(pose, middle))]
    return f'<HandPose position="{" ".join(f"{v:.3f}" for v in place)}" rotation="{" ".join(f"{v:g}" for v in euler(pose))}" far="{far:.2f}"/>'


def write(file):
    text = open(file).read()
    box = re.search(r'<BoxCollider (?:center="([^"]*)" )?size="([^"]*)"', text)
    middle, size = ([float(v) for v in (part or '0 0 0').split()] for part in box.groups())
    name = re.search(r'pf(\w+)\.', file).group(1)
    line = held(*HELD[name], middle, size)
    text = re.sub(r'  <HandPose[^>]*/>\n|  <Animator controller="World/Hand/[^>]*/>\n| hasAnimation="true" animationName="\w*"', '', text)
    if (use := next((use for use, tools in USES.items() if name in tools), None)) is not None:
        if use:
            text = re.sub(r'(<\w*Model objectType[^>]*|<ChristmasBallModel[^>]*)/>', rf'\1 hasAnimation="true" animationName="{use}"/>', text, count=1)
        if sound := USES[use][name]:
            line = line.replace('/>', f' sound="Audio/Sound/{sound}"/>')
        if use:
            line += f'\n  <Animator controller="World/Hand/ac{use}"/>'
    open(file, 'w').write(text.replace('  <BoxCollider', f'  {line}\n  <BoxCollider', 1))


if __name__ == '__main__':
    for file in sorted(glob.glob(os.path.join(WORLD, '*', 'pf*.template.xml'))):
        name = os.path.basename(file)[2:].split('.')[0]
        if name in HELD and (len(sys.argv) == 1 or any(part.lower() in name.lower() for part in sys.argv[1:])):
            write(file)
