"""Helpers that are no things of the house: the glint above tools, arrows that show a way, marks of the monster's round."""
import math

from things.making import clip, model, part, pose, state


@model('Glint/mdGlint')
def glint():
    """Twinkles over what can be picked up."""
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
    state('On', 'twinkle', loop=True)


@model('Player/mdArrow', mat='greenLight')
@model('Player/mdReturnArrow', mat='redLight')
def arrow(mat):
    """Points along -y, which is forward."""
    with part('Arrow') as s:
        s.tube([(0, .05, 0), (0, -.012, 0)], .0045, mat, 8)
        s.tube([(0, -.010, 0), (0, -.012, 0), (0, -.050, 0)], [.0140, .0140, .0002], mat, 8)


@model('Waypoint/mdWaypoint')
def waypoint():
    """Only drawn for developers."""
    with part('Mark') as s:
        s.turned(0, 0, [(0, .02), (.08, .12), (0, .30)], 'waypointFree', 6)
