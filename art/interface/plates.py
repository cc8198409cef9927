"""Frames, plates and controls of dark wood and worn brass. Candle light marks what is chosen."""
import numpy as np

from interface.sheet import Sheet, bitten, colour, diamond, disc, glow, rounded

BRASS, OLD_BRASS, FAINT_BRASS, CANDLE = '#C39A5B', '#82683F', '#4E3F29', '#FFC766'
NIGHT, WOOD = '#120E0D', '#2C211A'


def grade(s, top, bottom):
    share = (s.y / s.height)[..., None]
    return colour(top) * (1 - share) + colour(bottom) * share


def panel():
    s = Sheet(96, 96)
    d = bitten(s, 1, 14)
    s.fill(NIGHT, d, .96)
    s.lay('#000000', np.clip(1 + d / 26, 0, 1) * (d < 0), .35)
    s.line(OLD_BRASS, d, 2)
    s.line(FAINT_BRASS, d + 6, 1)
    for x in (16, 80):
        for y in (16, 80):
            s.fill(BRASS, diamond(s, x, y, 3.4))
    s.save('txPanel', 28)


def plate(name, top, bottom, rim, opacity=1.0):
    s = Sheet(64, 64)
    d = bitten(s, 1, 9)
    s.fill(grade(s, top, bottom), d, opacity)
    s.lay('#000000', np.clip(1 + d / 12, 0, 1) * (d < 0), .25)
    s.line('#FFFFFF', np.where(s.y < 20, d + 2, 1), 1, .10)
    s.line(rim, d, 2)
    s.save(name, 22)


def ring():
    """The ring around the control that was chosen with the keyboard."""
    s = Sheet(64, 64)
    d = bitten(s, 2, 9)
    s.lay(CANDLE, glow(-d, 9) * (d < 0), .5)
    s.line(CANDLE, d, 2.5)
    s.save('txRing', 22)


def field():
    s = Sheet(48, 48)
    d = rounded(s, 1, 1, 47, 47, 4)
    s.fill('#0A0807', d, .92)
    s.lay('#000000', np.clip(1 + d / 8, 0, 1) * (d < 0), .5)
    s.line(FAINT_BRASS, d, 1.5)
    s.fill(OLD_BRASS, np.maximum(d, 45 - s.y))
    s.save('txField', 8)


def options():
    """The open list of a dropdown."""
    s = Sheet(48, 48)
    d = rounded(s, 1, 1, 47, 47, 4)
    s.fill('#17110E', d)
    s.line(OLD_BRASS, d, 2)
    s.save('txOptions', 6)


def tab():
    s = Sheet(64, 64)
    d = bitten(s, 1, 9, below=False)
    s.fill(grade(s, '#33261D', '#1B1411'), d, .95)
    s.line(OLD_BRASS, d, 2)
    s.save('txTab', 22)


def bar():
    """The groove of a progress bar, and the light that fills it."""
    s = Sheet(24, 12)
    d = rounded(s, 0, 0, 24, 12, 6)
    s.fill('#080606', d, .9)
    s.line(FAINT_BRASS, d, 1.5)
    s.save('txGroove', (8, 4, 8, 4))
    s = Sheet(24, 12)
    d = rounded(s, 2, 2, 22, 10, 4)
    s.fill(grade(s, '#FFD58A', '#C9812F'), d)
    s.save('txLight', (8, 4, 8, 4))


def knob():
    s = Sheet(40, 40)
    d = disc(s, 20, 20, 15)
    s.lay('#000000', glow(d, 5), .6)
    shade = np.clip(.5 + ((20 - s.y) + (20 - s.x) * .4) / 34, 0, 1)[..., None]
    s.fill(colour('#6B5230') * (1 - shade) + colour('#F0CF94') * shade, d)
    s.line('#3A2B18', d, 1.2, .8)
    s.fill('#4A371F', disc(s, 20, 20, 4.5))
    s.fill(CANDLE, disc(s, 20, 20, 3))
    s.save('txKnob')


def switch(name, on):
    """A switch: a lamp in a slot, which glows at the right end (on) and is dark at the left (off)."""
    s = Sheet(96, 48)
    d = rounded(s, 4, 6, 92, 42, 18)
    s.fill('#4A2F12' if on else '#0D0A09', d, .95)
    s.lay('#000000', np.clip(1 + d / 8, 0, 1) * (d < 0), .45)
    s.line(BRASS if on else OLD_BRASS, d, 2)
    x = 74 if on else 22
    lamp = disc(s, x, 24, 12)
    if on:
        s.lay(CANDLE, glow(lamp, 16) * (d < -1), .55)
    s.fill('#FFD98F' if on else '#6D5C48', lamp)
    s.fill('#FFF3D6' if on else '#85725A', disc(s, x - 2, 21, 6.5), .8)
    s.save(name)


def check():
    s = Sheet(48, 48)
    d = rounded(s, 2, 2, 46, 46, 5)
    s.fill('#0D0A09', d, .92)
    s.lay('#000000', np.clip(1 + d / 8, 0, 1) * (d < 0), .5)
    s.line(OLD_BRASS, d, 2)
    s.save('txCheckBox')


def rule():
    """A thin line that fades to both sides, with a diamond in its middle."""
    s = Sheet(512, 12)
    fade = np.clip(1 - np.abs(s.x - 256) / 256, 0, 1) ** .7
    s.lay(OLD_BRASS, fade * (np.abs(s.y - 6) < .75))
    s.fill(BRASS, diamond(s, 256, 6, 5))
    s.save('txRule')


def shade():
    """The fog behind dialogs: dark all over, darker towards the edges."""
    s = Sheet(64, 36)
    far = np.hypot((s.x - 32) / 32, (s.y - 18) / 18)
    s.lay('#060405', np.clip(.68 + .2 * far, 0, .94))
    s.save('txFog')


def side():
    """Darkens one side of a picture, so that a column of buttons can be read on it."""
    s = Sheet(256, 4)
    s.lay('#060404', np.cos(np.clip(s.x / s.width, 0, 1) * np.pi / 2) ** 1.5, .88)
    s.save('txSide')


def foot():
    """Darkens the lower part of a picture behind a few lines."""
    s = Sheet(4, 256)
    s.lay('#060404', np.cos(np.clip(1 - s.y / s.height, 0, 1) * np.pi / 2) ** 1.2, .94)
    s.save('txFoot')


def small():
    """Small pictures: the glow behind the word under the pointer, the spark that marks something new, and the tray below small icons."""
    s = Sheet(256, 60)
    s.lay(CANDLE, np.clip(1 - s.x / 250, 0, 1) ** 1.7 * np.clip(1 - np.abs(s.y - 30) / 34, 0, 1) ** .6, .26)
    s.lay(CANDLE, (s.x < 3) & (np.abs(s.y - 30) < 21))
    s.save('txGlow', (10, 0, 10, 0))
    s = Sheet(64, 64)
    d = disc(s, 32, 32, 7.5)
    s.lay('#FFA62E', glow(d, 24), .75)
    s.fill('#FFC14F', d)
    s.fill('#FFF0C8', disc(s, 31, 31, 4.2), .9)
    s.save('txSpark')
    s = Sheet(64, 64)
    d = bitten(s, 1, 9)
    s.fill('#0E0A09', d, .62)
    s.line(FAINT_BRASS, d, 1.5, .9)
    s.save('txTray', 22)


def make():
    panel()
    plate('txButton', '#3B2C21', '#221914', OLD_BRASS)
    plate('txButtonMain', '#95611F', '#57370D', '#EBC07A')
    plate('txButtonDanger', '#7C2620', '#45110E', '#C8685A')
    plate('txSlot', '#1C1512', '#120D0B', FAINT_BRASS, .92)
    ring()
    field()
    options()
    tab()
    bar()
    knob()
    switch('txSwitchOn', True)
    switch('txSwitchOff', False)
    check()
    rule()
    shade()
    side()
    foot()
    small()
