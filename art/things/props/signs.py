"""Signs that are no things of the house: the glint above tools, arrows that show a way, marks of the monster's rounds."""
import math

from things.making import clip, model, part, pose, state


@model('Glint/mdGlint')
def glint():
    """The glint that twinkles above things that can be picked up."""
    with part('Star') as s:
        for long, turn in ((.035, 0), (.016, math.pi / 4)):
            for axis in range(3 if not turn else 1):
                tip = [(0, 0, 1), (1, 0, 0), (0, 1, 0)][axis]
                if turn:
                    tip = (math.sin(turn), 0, math.cos(turn))
                s.tube([tuple(-long * c for c in tip), (0, 0, 0), tuple(long * c for c in tip)], [.0001, .0022, .0001], 'glint', 4)
    steps = 12
    twinkle = [(i / steps, pose(turn=(0, 0, 180 * i / steps), size=max(.0001,
                                                                       math.sin(math.pi * min(1, i / 5)) if i < 5 else .0001))) for i in range(steps + 1)]
    clip('twinkle', 2.4, Star=twinkle)


@model('Player/mdArrow')
def arrow():
    """Points along -y, which is forward."""
    with part('Arrow') as s:
        needle(s, [(0, .052, 0), (0, -.004, 0)], (0, -.056, 0))


@model('Player/mdReturnArrow')
def return_arrow():
    """An arrow that turns back: forward, round to the left and back."""
    with part('Arrow') as s:
        bend = [(.024 * -math.cos(a), -.014 - .024 * math.sin(a), 0) for a in (math.pi * i / 10 for i in range(11))]
        needle(s, [(-.024, .048, 0), *bend], (.024, .044, 0))


@model('Player/mdStairsUp', down=False)
@model('Player/mdStairsDown', down=True)
def stairs(down):
    """A flight seen from the side, with an arrow above it."""
    way = -1 if down else 1
    with part('Stairs') as s:
        corners = [(-.027, -.027)]
        for _ in range(3):
            x, z = corners[-1]
            corners += [(x, z + .018), (x + .018, z + .018)]
        # Mirrored, because the game's axes are left-handed.
        s.tube([(-x, 0, way * z) for x, z in corners], .0022, 'wayLight', 6)
        lift = .022 if down else .030
        s.tube([(.022, 0, way * -.012 + lift), (0, 0, way * .010 + lift)], .0022, 'wayLight', 6)
        s.tube([(.002, 0, way * .008 + lift), (-.012, 0, way * .022 + lift)], [.0075, .0002], 'wayLight', 8)


def needle(s, shaft, tip):
    """The shape of an arrow, bold enough to be recognised at a glance."""
    s.tube(shaft, .0052, 'wayLight', 8)
    x, y, z = shaft[-1]
    s.tube([(x, y, z), tip], [.0185, .0002], 'wayLight', 10)


@model('Waypoint/mdWaypoint')
def waypoint():
    """The mark of a waypoint, which only developers see."""
    with part('Mark') as s:
        s.turned(0, 0, [(0, .02), (.08, .12), (0, .30)], 'waypointFree', 6)
