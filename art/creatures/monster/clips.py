"""How the monster moves. Each clip is a function of time, 0 to 1, that returns a pose."""
from mathutils import Vector

from creatures.monster.shape import LEG, mirrored
from creatures.puppet import Pose, bump, rise, step, turned, wave

SPEED = 2.0                                                      # metres a second at which the walking feet hold the ground
HIT = .45                                                        # share of the attack at which the blow lands


def stand(pose, spread=0, back=0, bend=0):
    """Both feet flat where the rest pose has them, a little apart or one behind the other."""
    for s, x in ((1, '.L'), (-1, '.R')):
        ankle = Vector(mirrored(LEG['ankle'], s)) + Vector((s * spread, s * back, 0))
        pose.reach('thigh' + x, 'shin' + x, 'foot' + x, ankle, (s * (.15 + bend), -1, 0), (0, 0, s * 8))
    return pose


def slack(pose, hang=26, fingers=10):
    for s, x in ((1, '_L'), (-1, '_R')):
        pose.add(**{'arm' + x: (0, s * hang, 0), 'forearm' + x: (-14, s * 6, 0)})
        for i in range(4):
            pose.add(**{f'finger{i}{x}': (-fingers, 0, 0), f'claw{i}{x}': (-fingers * 1.3, 0, 0)})
    return pose


def restless(pose, t, strength=9):
    """Moves the fingers one after the other, without a pause."""
    for s, x in ((1, '_L'), (-1, '_R')):
        for i in range(4):
            curl = strength * (wave(t, 2, i * .13 + s * .2) + .5 * wave(t, 5, i * .21))
            pose.add(**{f'finger{i}{x}': (-curl, 0, 0), f'claw{i}{x}': (-curl * 1.2, 0, 0)})
    return pose


def base(t):
    return stand(slack(Pose()))


def idle(t):
    tick = bump(t, .30, .015) - bump(t, .33, .02) * .6 + 1.0 * (rise(t, .52, .54) - rise(t, .80, .83))
    pose = slack(Pose(chest=(2 * wave(t, 2), 0, 3 * wave(t)), neck1=(3 * wave(t, 1, .1), 0, 4 * wave(t)), neck2=(0, 0, 5 * wave(t, 1, .1)),
                      head=(3 * wave(t, 2, .2), 22 * tick, 10 * wave(t, 1, .2) + 8 * tick),
                      arm_L=(4 * wave(t, 1, .1), 0, 0), arm_R=(5 * wave(t, 1, .3), 0, 0)))
    pose.shift = Vector((.025 * wave(t), 0, -.030 + .008 * wave(t, 2)))
    return stand(restless(pose, t))


def walking(t):
    pose = slack(Pose(hips=(8, 3 * wave(t), -9 * wave(t, 1, .25)), belly=(4, 0, 5 * wave(t, 1, .25)),
                      chest=(4 + 3 * wave(t, 2), -4 * wave(t), 12 * wave(t, 1, .25)),
                      neck1=(-8, 0, -4 * wave(t, 1, .25)), neck2=(-4 + 3 * wave(t, 2, .1), 0, -4 * wave(t, 1, .25)),
                      arm_L=(24 * wave(t, 1, .20), 0, 0), arm_R=(-19 * wave(t, 1, .20), 0, 0),
                      forearm_L=(-12 + 12 * wave(t, 1, .30), 0, 0), forearm_R=(-18 - 10 * wave(t, 1, .30), 0, 0)), 22, 16)
    pose.hold('head', (2 * wave(t, 2), 9 + 5 * wave(t, 1, .1), 2 * wave(t)))              # its eyes stay on the player while the body sways
    pose.shift = Vector((-.030 * wave(t, 1, .05), 0, -.105 + .022 * wave(t, 2, .12)))
    front, back, stance = .46, .56, .60
    for s, x, late in ((1, '.L', 0), (-1, '.R', .5)):
        along, height, pitch = step((t + late) % 1, front, back, stance, .13)
        ball, ankle = Vector(mirrored(LEG['ball'], s)), Vector(mirrored(LEG['ankle'], s))
        ball_now = Vector((ball.x * .80, along, ball.z + height))
        foot = (pitch, 0, s * 4)
        pose.reach('thigh' + x, 'shin' + x, 'foot' + x, ball_now + turned(foot) @ (ankle - ball), (s * .12, -1, 0), foot)
        if pitch > 0:
            pose.hold('toes' + x, (pitch * (.0 if height == 0 else .5), 0, s * 4))
    return pose


WALK_SECONDS = (.46 + .56) / .60 / SPEED


def opened(pose, share):
    return pose.add(face_L=(0, 0, 118 * share), face_R=(0, 0, -118 * share))


def attack(t):
    """Rises with arms spread and the mask open, falls upon its victim at 0.45, mouth before his eyes, then draws back."""
    up, hit = rise(t, .02, .26) * (1 - rise(t, .34, .45)), rise(t, .36, .45) * (1 - rise(t, .70, 1))
    shake = wave(t, 17) * hit
    pose = Pose(hips=(-6 * up + 9 * hit, 0, 0), belly=(-8 * up + 4 * hit, 0, 0), chest=(-12 * up + 2 * hit, 0, 3 * shake),
                neck1=(-18 * up - 16 * hit, 0, 0), neck2=(-10 * up - 12 * hit, 0, 0), neck3=(0, 0, 2 * shake),
                arm_L=(-84 * up - 74 * hit, -26 * up + 12 * hit, 0), arm_R=(-84 * up - 74 * hit, 26 * up - 12 * hit, 0),
                forearm_L=(-18 * up - 28 * hit, 0, 0), forearm_R=(-18 * up - 28 * hit, 0, 0), hand_L=(-18 * up + 26 * hit, 0,
                    0), hand_R=(-18 * up + 26 * hit, 0, 0))
    slack(pose, 26 * (1 - max(up, hit)), 10 - 26 * up + 30 * hit)
    opened(pose, max(rise(t, .08, .22) * (1 - rise(t, .78, .95)), 0))
    pose.hold('head', (12 * up - 4 * hit, 7 * shake, 6 * shake))
    pose.shift = Vector((0, .05 * up - .22 * hit, -.02 - .13 * up - .03 * hit))
    return stand(pose, .03, .10 * max(up, hit))


def victory(t):
    """Rocks its empty arms, as if a child lay in them."""
    t = t * 2 % 1                                                # twice to and fro
    pose = Pose(hips=(0, 5 * wave(t), 6 * wave(t)), belly=(6, 4 * wave(t), 4 * wave(t)), chest=(8, 4 * wave(t), 5 * wave(t)), neck1=(10, 0, 4 * wave(t, 1, .1)),
                neck2=(6, 0, 5 * wave(t, 1, .1)), head=(2 + 3 * wave(t, 2), 16 + 5 * wave(t, 1, .1), 8 * wave(t, 1, .1)))
    pose.shift = Vector((.045 * wave(t), 0, -.05 + .012 * wave(t, 2, .1)))
    opened(pose, .10 + .08 * wave(t, 2))
    sway = Vector((.07 * wave(t, 1, -.03), 0, .02 * wave(t, 2)))
    pose.reach('arm.L', 'forearm.L', 'hand.L', Vector((-.06, -.36, 1.17)) + sway, (1, .25, -.6))
    pose.reach('arm.R', 'forearm.R', 'hand.R', Vector((.08, -.31, 1.08)) + sway, (-1, .25, -.6))
    curled = {f'{part}{i}{x}': (0, 0, (-1 if x == '_L' else 1) * (-26 + 4 * i)) for part in ('finger', 'claw') for i in range(4) for x in ('_L', '_R')}
    return stand(restless(pose.add(**curled), t, 6), .04)


def locked(t):
    """Folded up on its feet, as if hung on a hook; only its breath moves."""
    breath = wave(t) * .5 + .5
    pose = slack(Pose(hips=(10, 0, 0), belly=(12 + 2 * breath, 0, 0), chest=(14 + 3 * breath, 0, 0), neck1=(22, 0, 0), neck2=(26 - 3 * breath, 0, 0),
                      neck3=(18, 0, 0),
                      head=(14, 12 + 2 * wave(t, 3), 0), arm_L=(-24, 0, 0), arm_R=(-20, 0, 0)), 24, 14)
    pose.shift = Vector((0, .04, -.09 - .010 * breath))
    return stand(pose, 0)


def stunned(t):
    """Reels and presses the halves of its mask together with both hands."""
    shake = wave(t, 11) * 2.2
    pose = Pose(hips=(14, 7 * wave(t), 0), belly=(8, 5 * wave(t, 1, .1), 0), chest=(4, 4 * wave(t, 1, .15), 5 * wave(t, 2)), neck1=(-6, 0, 0), neck2=(-4, 0, 0),
                head=(10 + shake, 10 * wave(t, 1, .2) + shake, 8 * wave(t, 2, .1)))
    opened(pose, .14 + .10 * abs(wave(t, 5)))
    pose.shift = Vector((.06 * wave(t), .02 * wave(t, 2), -.20 + .02 * wave(t, 2, .2)))
    for s, x in ((1, '.L'), (-1, '.R')):
        pose.reach('arm' + x, 'forearm' + x, 'hand' + x, (s * .150, -.500, 1.560), (s, -.2, -.6), on='head')
    return stand(pose, .05, .08, .2)


def trapping(t):
    """Sinks to the floor, works there with both hands, and rises."""
    down = rise(t, 0, .22) * (1 - rise(t, .80, 1))
    work = down * (1 if .2 < t < .8 else 0)
    pose = Pose(hips=(34 * down, 0, 0), belly=(16 * down, 0, 0), chest=(14 * down, 0, 5 * wave(t, 5) * work), neck1=(-8 * down, 0, 0), neck2=(-10 * down, 0, 0),
                head=(8 * down, 14 * down, 10 * wave(t, 3) * work))
    pose.shift = Vector((0, .16 * down, -.03 - .46 * down))
    if down < .02:
        slack(pose)
    else:
        for s, x in ((1, '.L'), (-1, '.R')):
            relaxed = Vector((s * .42, -.02, .86))
            floor = Vector((s * (.10 + .05 * wave(t, 5, s * .2) * work), -.56 + .03 * wave(t, 7, s * .1) * work, .37))
            pose.reach('arm' + x, 'forearm' + x, 'hand' + x, relaxed.lerp(floor, down), (s, .5, .2), (-25 * down, s * 28, 0))
        restless(pose, t, 12)
    return stand(pose, .05 * down, .10 * down, .5 * down)


CLIPS = [('base', .2, base, True), ('idle', 6, idle, True), ('walking', WALK_SECONDS, walking, True), ('attack', 1.4, attack, False),
         ('victory', 5.8, victory, True), ('locked', 3.5, locked, True), ('stunned', 2.4, stunned, True), ('trapping', 2.5, trapping, False)]
