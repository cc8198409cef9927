"""Clicks and signs of the interface: dry, short, made of the same wood, brass and music box as the house."""
from people import *


def box(*notes, gap=.08, ring=.7):
    return place(len(notes) * gap + ring, *[(i * gap, struck(ring, [(f, ring, .6), (f * 2.76, ring * .25, .25), (f * 5.4, .05, .1)], 8000, 850 + i), 1) for i, f in enumerate(notes)])


SOUNDS = {
    'UiClick': (lambda: struck(.09, [(760, .03, 1), (1240, .025, .6), (2300, .015, .3)], 5000, 860), -27),
    'UiHover': (lambda: struck(.05, [(1500, .012, 1), (2600, .01, .4)], 7000, 861), -36),
    'UiOpen': (lambda: place(.3, (0, band(noise(.2, 862, 1), 500, 3000) * np.hanning(int(.2 * RATE)), .3), (.12, struck(.15, WOOD, 2000, 863), .6)), -28),
    'UiClose': (lambda: place(.3, (0, struck(.15, WOOD, 1600, 864), .6), (.02, band(noise(.18, 865, 1), 400, 2200) * np.hanning(int(.18 * RATE)), .3)), -28),
    'UiError': (lambda: place(.4, (0, struck(.3, [(196, .2, 1), (208, .2, .9), (392, .1, .3)], 2500, 866), 1)), -24),
    'UiNotice': (lambda: box(880, 1175), -27),
    'UiReward': (lambda: box(587, 740, 880, 1175, gap=.09, ring=1.1), -23),
    'QuestDone': (lambda: room(box(440, 587, 698, 880, 1175, gap=.14, ring=1.6), 1.2, .3), -21),
}
LOOPS = {}
