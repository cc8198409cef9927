"""Small tools to synthesise sounds: noise, struck bodies, creaks, rooms and the last polish."""
import numpy as np
from scipy import signal

RATE = 44100


def rng(seed):
    return np.random.default_rng(seed)


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def noise(seconds, seed, tilt=0.0):
    """White noise; a tilt of 1 is pink, 2 is brown."""
    n = int(seconds * RATE)
    spectrum = np.fft.rfft(rng(seed).standard_normal(n))
    f = np.maximum(np.fft.rfftfreq(n, 1 / RATE), 20)
    out = np.fft.irfft(spectrum / (f / 1000) ** (tilt / 2), n)
    return out / np.std(out)


def band(x, low=None, high=None, order=2):
    if low and high:
        sos = signal.butter(order, [low, high], 'bandpass', fs=RATE, output='sos')
    elif low:
        sos = signal.butter(order, low, 'highpass', fs=RATE, output='sos')
    else:
        sos = signal.butter(order, high, 'lowpass', fs=RATE, output='sos')
    return signal.sosfilt(sos, x, axis=0)


def envelope(seconds, *points):
    """Levels over time, on straight lines through the points (time, level)."""
    t, level = zip(*points)
    return np.interp(time(seconds), t, level)


def decay(seconds, half):
    return 0.5 ** (time(seconds) / half)


def struck(seconds, partials, hardness=3000, seed=0):
    """A body that rings after one hit. partials: (frequency, seconds until a thousandth of the level is left, level)."""
    t = time(seconds)
    out = np.zeros_like(t)
    for i, (frequency, ring, level) in enumerate(partials):
        out += level * np.sin(2 * np.pi * frequency * t + i) * np.exp(-6.9 * t / ring)
    hit = band(noise(0.02, seed), high=hardness) * np.linspace(1, 0, int(0.02 * RATE)) ** 2
    out[:len(hit)] += hit * 0.5
    return out


def ringing(x, partials):
    """Lets a body with these partials ring with a sound."""
    out = np.zeros_like(x)
    for frequency, ring, level in partials:
        r = np.exp(-6.9 / (ring * RATE))
        w = 2 * np.pi * frequency / RATE
        out += level * signal.lfilter([1 - r], [1, -2 * r * np.cos(w), r * r], x)
    return out


WOOD = [(118, .09, 1), (187, .08, .9), (283, .07, .8), (431, .05, .6), (676, .04, .45), (1090, .03, .3), (1720, .02, .15)]
PLANK = [(82, .14, 1), (141, .12, .8), (236, .08, .6), (390, .05, .4), (720, .03, .2)]
IRON = [(312, .5, .8), (743, .7, .7), (1270, .6, .8), (1933, .5, .6), (2870, .4, .5), (4210, .3, .35), (6100, .2, .2)]
def creak(seconds, rate, body, seed, wobble=0.25):
    """Wood or iron that sticks and slips. rate: slips a second, as points over time."""
    r = rng(seed)
    speed = envelope(seconds, *rate)
    drift = band(noise(seconds, seed + 1), high=6)
    speed = speed * (1 + wobble * drift / (np.std(drift) + 1e-9))
    phase = np.cumsum(np.maximum(speed, 1)) / RATE
    slips = np.flatnonzero(np.diff(np.floor(phase)) > 0)
    x = np.zeros(len(speed))
    x[slips] = r.uniform(.4, 1, len(slips))
    return ringing(band(x, high=4500), body)


def place(length, *parts):
    """Mixes sounds into one of this length in seconds. parts: (time, sound, level)."""
    out = np.zeros(int(length * RATE))
    for at, x, level in parts:
        start = int(at * RATE)
        x = x[:max(0, len(out) - start)]
        out[start:start + len(x)] += x * level
    return out


def room(x, seconds=0.6, wet=0.25, bright=3500, seed=5):
    """Adds the echo of a furnished room."""
    if x.ndim == 2:
        return np.stack([room(x[:, c], seconds, wet, bright, seed + c) for c in range(x.shape[1])], axis=1)
    n = int(seconds * RATE)
    tail = band(rng(seed).standard_normal(n), 120, bright) * np.exp(-6.9 * np.arange(n) / n)
    tail[:int(.008 * RATE)] = 0
    tail /= np.sqrt(np.sum(tail ** 2))
    dry = np.concatenate([x, np.zeros(n)])
    dry[:-1] += wet * signal.fftconvolve(x, tail)
    return dry


def seamless(x, fade=0.5):
    """Makes a loop: fades the end into the beginning, with equal power."""
    n = int(fade * RATE)
    t = np.linspace(0, np.pi / 2, n)
    t = t if x.ndim == 1 else t[:, None]
    body = x[n:].copy()
    body[-n:] = body[-n:] * np.cos(t) + x[:n] * np.sin(t)
    return body


def around(x):
    """A loop whose tail rings on over its own beginning: for rooms and long filters."""
    return np.concatenate([x, x])


def loudness(x):
    """Level of a sound's loud parts in decibels, weighted as an ear hears them."""
    mono = x if x.ndim == 1 else x.mean(axis=1)
    heard = band(band(mono, 150), high=9000)
    n = int(.05 * RATE)
    blocks = heard[:len(heard) // n * n].reshape(-1, n) if len(heard) >= n else heard[None, :]
    power = np.sort(np.mean(blocks ** 2, axis=1))[::-1]
    return 10 * np.log10(np.mean(power[:max(1, len(power) // 3)]) + 1e-12)


def polish(x, level, loops=False):
    """Finishes a sound: no offset, no silence at its start, the wanted loudness, no clipping, soft ends."""
    if loops:
        # Filter the loop twice in a row and keep the second round, so that its ends still fit.
        x = band(around(x), 25)[len(x):]
    else:
        x = band(x, 25)
        mono = np.abs(x if x.ndim == 1 else x.max(axis=1))
        # In a quiet house, the end of a sound can be heard for long: cut it only where it is inaudible.
        start, end = np.flatnonzero(mono > mono.max() * .008)[0], np.flatnonzero(mono > mono.max() * .0015)[-1]
        x = x[max(0, start - 10):end + 1]
        ends = np.ones(len(x))
        ends[:40] = np.linspace(0, 1, 40)
        n = min(len(x) // 4, int(.15 * RATE))
        ends[-n:] = np.linspace(1, 0, n) ** 2
        ends = ends if x.ndim == 1 else ends[:, None]
        x = x * ends
        x -= ends * x.sum(axis=0) / ends.sum()
    x = x * 10 ** ((level - loudness(x)) / 20)
    peak = np.abs(x).max()
    if peak > .7:
        # Compress only the peaks, so that quiet parts keep their level.
        over = np.abs(x) > .5
        x[over] = np.sign(x[over]) * (.5 + .38 * np.tanh((np.abs(x[over]) - .5) / .38))
    return x
