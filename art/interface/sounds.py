"""Short, quiet sounds for controls, like those of an old house: a knuckle on wood, a latch, a drawer."""
import os
import wave

import numpy as np

from interface.sheet import FOLDER

RATE = 44100


def knock(seconds, tones, start=0.0, dull=.5, seed=1):
    """A knock on wood: some tones that fade, the high ones first."""
    t = np.arange(int(RATE * seconds)) / RATE - start
    on = t >= 0
    t = np.maximum(t, 0)
    out = sum(level * np.sin(2 * np.pi * tone * t) * np.exp(-t * (18 + tone / 22)) for tone, level in tones)
    hiss = np.random.default_rng(seed).normal(size=t.size)
    for _ in range(3):
        hiss = hiss * (1 - dull) + np.roll(hiss, 1) * dull
    return on * (out + hiss * .5 * np.exp(-t * 420))


def scrape(seconds, low, high, seed):
    """Something slides: noise whose pitch changes."""
    t = np.linspace(0, 1, int(RATE * seconds))
    noise = np.random.default_rng(seed).normal(size=t.size)
    out, level = np.empty_like(noise), 0.0
    for i, share in enumerate(low + (high - low) * t):
        level += (noise[i] - level) * share
        out[i] = level
    return out * np.sin(np.pi * t) ** 2


def save(name, data, peak):
    data = data / np.abs(data).max() * peak
    fade = min(400, data.size)
    data[-fade:] *= np.linspace(1, 0, fade)
    with wave.open(os.path.join(FOLDER, name + '.wav'), 'wb') as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((data * 32767).astype('<i2').tobytes())


def make():
    save('sndClick', knock(.12, [(310, 1), (720, .6), (1480, .3)]), .12)
    save('sndSwitch', knock(.16, [(900, .7), (2100, .5)], dull=.3) + .7 * knock(.16, [(420, 1), (1100, .5)], .045, .4, 2), .11)
    save('sndOpen', .5 * scrape(.24, .02, .12, 3) + np.pad(knock(.12, [(180, 1), (410, .6)], .02), (int(RATE * .12), 0))[:int(RATE * .24)] * .5, .18)
    save('sndClose', .5 * scrape(.2, .10, .02, 4) + np.pad(knock(.1, [(150, 1), (330, .6)]), (int(RATE * .1), 0))[:int(RATE * .2)] * .8, .2)
