"""Makes the game's sounds: all of them, or those named as arguments. A table of their levels is printed."""
import os
import subprocess
import sys
import tempfile
from concurrent.futures import ProcessPoolExecutor

import numpy as np
from scipy.io import wavfile

import hands
import house
import interface
import music
import night
import people
import steps
import throat
from synth import RATE, loudness, polish

AUDIO = os.path.join(os.path.dirname(__file__), '..', '..', 'content', 'Embeded', 'Audio')


def table():
    # A sound in a later module replaces one of the same name in an earlier module.
    for module in (house, people, interface, music, steps, throat, hands, night):
        folder = 'Music' if module in (music, night) else 'Sound'
        for loops, sounds in ((False, module.SOUNDS), (True, module.LOOPS)):
            for name, (make, level) in sounds.items():
                yield name, (os.path.join(AUDIO, folder, name + '.ogg'), make, level, loops)


def build(name):
    path, make, level, loops = dict(table())[name]
    x = polish(make(), level, loops)
    problems = []
    peak, offset = np.abs(x).max(), np.abs(np.mean(x, axis=0)).max()
    start = np.flatnonzero(np.abs(x if x.ndim == 1 else x.max(axis=1)) > peak * .01)[0] / RATE
    if peak > .98:
        problems.append('clips')
    if offset > .002:
        problems.append('offset')
    if start > .02 and not loops:
        problems.append('silent start')
    if loops and np.abs(x[0] - x[-1]).max() > 6 * np.abs(np.diff(x, axis=0)).max():
        problems.append('seam')
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with tempfile.NamedTemporaryFile(suffix='.wav') as wav:
        wavfile.write(wav.name, RATE, (x * 32767).astype(np.int16))
        # The fixed serial number makes files of the same sound identical.
        subprocess.run(['oggenc', '-Q', '-q', '5' if x.ndim == 2 else '4', '-s', '7', '-o', path, wav.name], check=True)
    return f'{name:20} {len(x) / RATE:6.2f} s  {loudness(x):6.1f} dB  peak {peak:.2f}  {os.path.getsize(path) >> 10:5} KB  {", ".join(problems)}'


if __name__ == '__main__':
    names = sys.argv[1:] or list(dict(table()))
    with ProcessPoolExecutor(3) as pool:
        for line in pool.map(build, names):
            print(line, flush=True)
