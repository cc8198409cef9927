"""Clicks and signs of the interface: dry, short, made of the same wood, brass and music box as the house."""
from people import *


def box(*notes, gap=.08, ring=.7):
    return place(len(notes) * gap + ring, *[(i * gap, struck(ring, [(f, ring, .6), (f * 2.76, ring * .25, .25), (f * 5.4, .05, .1)], 8000, 850 + i), 1) for i, f in enumerate(notes)])


SOUNDS = {
    'UiError': (lambda: place(.4, (0, struck(.3, [(196, .2, 1), (208, .2, .9), (392, .1, .3)], 2500, 866), 1)), -24),
    'UiNotice': (lambda: box(880, 1175), -27),
    'UiReward': (lambda: box(587, 740, 880, 1175, gap=.09, ring=1.1), -23),
    'QuestDone': (lambda: room(box(440, 587, 698, 880, 1175, gap=.14, ring=1.6), 1.2, .3), -21),
}
LOOPS = {}
