"""The doll's lullaby for the menu, and the breath of the house for the nights."""
import numpy as np
from synth import *
import house

NOTES = {'C': -9, 'D': -7, 'E': -5, 'F': -4, 'G': -2, 'A': 0, 'B': 2}


def pitch(name):
    """'C#5' as a frequency."""
    step = NOTES[name[0]] + name.count('#') - name.count('b')
    return 440 * 2 ** (step / 12 + int(name[-1]) - 4)


def music_box(f, seed, seconds=3.2):
    wow = 1 + .0016 * np.sin(seed * 1.7)
    f = f * wow
    tooth = struck(seconds, [(f, 2.6, .7), (f * 2.003, 1.1, .16), (f * 2.76, .5, .22), (f * 5.41, .16, .12), (f * 8.9, .06, .06)], 9000, seed)
    return tooth


def strings(notes, seconds, seed):
    """A small, old string section behind a wall."""
    t = time(seconds)
    out = np.zeros((len(t), 2))
    r = rng(seed)
    for f in notes:
        for side in (0, 1):
            for _ in range(3):
                tune = f * 2 ** (r.uniform(-9, 9) / 1200)
                vibrato = 1 + .004 * np.sin(2 * np.pi * r.uniform(4.2, 5.6) * t + r.uniform(0, 6))
                phase = np.cumsum(tune * vibrato) / RATE + r.uniform()
                out[:, side] += 2 * (phase % 1) - 1
    swell = np.interp(t, [0, seconds * .35, seconds * .75, seconds], [0, 1, .8, 0])
    return band(band(out, 90), high=950, order=3) * swell[:, None] / len(notes)


def at(track, seconds, x, level, pan=0.0):
    """Adds a sound to a looped track: what rings beyond the end is heard at the beginning."""
    start = int(seconds * RATE)
    if x.ndim == 1:
        x = np.stack([x * np.sqrt((1 - pan) / 2), x * np.sqrt((1 + pan) / 2)], axis=1) * 1.41
    index = (start + np.arange(len(x))) % len(track)
    np.add.at(track, index, x * level)


BEAT = 60 / 72
TUNE_A = 'A4 F4 D4|E4 - F4|G4 E4 C#4|D4 - -|F4 A4 D5|C5 - Bb4|A4 G4 E4|A4 - -'
TUNE_A2 = 'A4 F4 D4|E4 - F4|G4 E4 C#4|D4 - -|F4 A4 D5|E5 - C#5|D5 - A4|D5 - -'
TUNE_B = 'Bb4 A4 G4|A4 - F4|G4 F4 E4|F4 - -|D5 C#5 D5|E5 - Bb4|A4 - G#4|A4 - -'
HARMONY = {
    'a': 'D3 F3 A3|D3 F3 A3|A2 E3 G3|D3 F3 A3|Bb2 D3 F3|F2 C3 A3|A2 E3 G3|A2 C#3 E3',
    'b': 'G2 D3 Bb3|D3 F3 A3|C3 E3 G3|F2 C3 A3|Bb2 D3 F3|A2 E3 G3|E3 G#3 D4|A2 C#3 G3',
}


def main_theme():
    parts = [(TUNE_A, 'a', 1), (TUNE_A2, 'a', 1), (TUNE_B, 'b', 1), (TUNE_A2, 'a', 2)]
    track = np.zeros((int(len(parts) * 8 * 3 * BEAT * RATE), 2))
    seed = 1000
    for part, (tune, harmony, octave) in enumerate(parts):
        for bar, (melody, chord) in enumerate(zip(tune.split('|'), HARMONY[harmony].split('|'))):
            begin = (part * 8 + bar) * 3 * BEAT
            chord = [pitch(n) for n in chord.split()]
            if part > 0:
                at(track, begin - .4, strings(chord, 3 * BEAT + 1.6, seed), .055 if part < 3 else .075)
            at(track, begin, music_box(chord[0] * 2, seed + 1), .20, -.35)
            for i, f in enumerate(chord[1:]):
                at(track, begin + (i + 1) * BEAT + .012 * (seed % 3), music_box(f * 2, seed + 2 + i), .11, .3)
            for i, note in enumerate(melody.split()):
                if note == '-':
                    continue
                # The music box slows down towards the end of each part, as if its spring ran down.
                late = .02 * np.sin(seed) + (bar / 8) ** 3 * .09
                at(track, begin + i * BEAT + late, music_box(pitch(note) * octave, seed + 5 + i), .42, .08)
            seed += 11
    t = np.arange(len(track)) / RATE
    at(track, 0, np.sin(2 * np.pi * pitch('D2') * t) * (.6 + .4 * np.sin(2 * np.pi * t / (len(t) / RATE) * 6)), .035)
    for i in range(4):
        at(track, 11 + i * 26, house.floor_creak(1100 + i), .5, .7 - .45 * i)
    at(track, 47, house.thunder(1200, False), .05)
    return hall(track, 2.6, .42)


def hall(track, seconds, wet):
    """Adds an echo to a looped track, which rings on from the end into the beginning."""
    twice = room(around(track), seconds, wet, 3000, 1400)
    return twice[len(track):2 * len(track)]


SOUNDS = {}
LOOPS = {'sndMainTheme': (main_theme, -22)}
