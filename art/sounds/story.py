"""Draws the sounds of a recorded game (art/play: "record") over time, and lists what a listener would complain of.

    story.py <folder of the recording> <picture.png> [title] [from second] [to second] [seconds in a row]"""
import csv
import os
import sys
from collections import Counter

import numpy as np
from PIL import Image, ImageDraw

from audible import bands, room_noise
from measure import font, loudness_over_time

RATE = 48000
MINDS = {
    'PATROLLING': ('walks its rounds', (58, 84, 76)), 'IDLE': ('stands', (50, 56, 66)), 'HEARD_FOOTSTEP': ('follows steps', (150, 112, 34)), 'INVESTIGATING_NOIZE': ('goes to a noise', (150, 112, 34)),
    'CHASING_PLAYER': ('hunts', (168, 40, 36)), 'PURSUE': ('hunts', (168, 40, 36)), 'SEARCH_SAFE_PLACE': ('comes to the hiding place', (168, 40, 36)), 'ATTACKING': ('strikes', (214, 60, 60)),
    'ATTACKED': ('strikes', (214, 60, 60)), 'VICTORY': ('has won', (140, 40, 90)), 'SEARCHING': ('searches', (120, 80, 44)), 'STUNNED': ('is stunned', (70, 90, 140)), 'LOCKED': ('is held', (70, 90, 140)),
    'CHARGING_TRAP': ('sets a trap', (90, 70, 110)), 'FINISH_CHARGING_TRAP': ('sets a trap', (90, 70, 110)), 'TRAP_CHARGED': ('sets a trap', (90, 70, 110)),
}
WORDS = {
    'MonsterHum': 'hums', 'MonsterNotice': 'HAS HEARD YOU', 'MonsterScream': 'SCREAMS', 'MonsterPant': 'pants', 'MonsterSniff': 'sniffs', 'MonsterSearch': 'nails on wood', 'MonsterLose': 'gives up', 'MonsterIdle': 'breathes',
    'MonsterAttack': 'STRIKES', 'MonsterVictory': 'sings', 'MonsterStun': 'howls', 'DragOut': 'PULLS YOU OUT', 'HideEnter': 'you hide', 'HideExit': 'you come out', 'DayStrike': 'the clock strikes', 'Hurt': 'you are hurt',
    'ThunderNear': 'thunder', 'ThunderFar': 'thunder', 'DoorOpen': 'door', 'DoorClose': 'door', 'DoorSlam': 'door slams',
}
OWN = {'steps', 'body', 'weather', 'things', 'music'}
FAINT = .012                                             # volume below which a sound can't be heard beside the rain


def word(clip):
    return next((text for start, text in WORDS.items() if clip.startswith(start)), None)


def steady(clip):
    return 'Loop' in clip or clip in ('Heartbeat', 'FrequentBreathing')


def load(folder):
    tracks = {}
    for file in sorted(os.listdir(folder)):
        if file.endswith('.s16'):
            tracks[file[:-4]] = np.memmap(os.path.join(folder, file), np.int16, 'r').reshape(-1, 2)
    read = lambda name: list(csv.DictReader(open(os.path.join(folder, name))))
    sounds = [{**row, 'begin': float(row['begin']), 'end': float(row['end']), 'length': float(row['length']), 'loudest': float(row['loudest']), 'muffled': float(row['muffled'])} for row in read('sounds.csv')]
    return tracks, sorted(sounds, key=lambda sound: sound['begin']), [{**row, 'time': float(row['time'])} for row in read('story.csv')]


def samples(track, start, end):
    return track[int(start * RATE):int(end * RATE)].astype(float) / 32768


def complain(tracks, sounds, seconds):
    """Lists sounds that were cut off, doubled or repeated too soon, and moments of silence."""
    heard = [sound for sound in sounds if sound['loudest'] > FAINT]
    throat = [sound for sound in heard if sound['kind'] == 'throat']
    together = sum(max(0, min(a['end'], b['end']) - b['begin']) for a, b in zip(throat, throat[1:]))
    cut = Counter(sound['clip'] for sound in heard if sound['kind'] not in ('music', 'weather') and sound['end'] - sound['begin'] < .8 * sound['length'] and not steady(sound['clip']))
    print(f'{seconds:.0f} s; the voice of the monster is heard for {sum(s["end"] - s["begin"] for s in throat):.0f} s, two of its sounds at once for {together:.1f} s')
    print('its sounds:', ', '.join(f'{word(clip)} {count}' for clip, count in Counter(s['clip'].rstrip('1234') for s in throat).most_common()))
    print('broken off:', ', '.join(f'{clip} {count}' for clip, count in cut.most_common()) or 'nothing')
    doubled = [f'{a["clip"]} at {a["begin"]:.1f} s' for a, b in zip(heard, heard[1:]) if a['clip'] == b['clip'] and b['begin'] - a['begin'] < .06 and not steady(a['clip'])]
    print('doubled:', ', '.join(doubled) or 'nothing')
    last, often = {}, Counter()
    for sound in heard:
        if sound['kind'] in ('throat', 'things') and sound['clip'] != 'MonsterPant' and sound['begin'] - last.get(sound['clip'], -99) < 5:
            often[sound['clip']] += 1
        last[sound['clip']] = sound['begin']
    print('again within 5 s:', ', '.join(f'{clip} {count}' for clip, count in often.most_common()) or 'nothing')
    silent, run, since = [], 0, 0
    for at in range(int(seconds * 10)):
        quiet = all(not np.any(np.abs(track[int(at * RATE / 10):int((at + 1) * RATE / 10)]) > 3) for track in tracks.values())
        if quiet:
            since = since if run else at / 10
            run += 1
        if (not quiet or at == int(seconds * 10) - 1) and run:
            if run >= 3:
                silent.append(f'{since:.1f} to {since + run / 10:.1f} s')
            run = 0
    print('silence:', ', '.join(silent) or 'none')


def stands_out(tracks, start, end):
    """How much the monster's sounds stand out from all others, in decibels, ten times a second."""
    power = {name: bands(samples(track, start, end), RATE) for name, track in tracks.items()}
    monster = sum(power[name] for name in ('throat', 'feet') if name in power)
    if np.isscalar(monster):
        return np.full(int((end - start) * 10), -60.0)
    rest = sum(p for name, p in power.items() if name in OWN) + room_noise()
    rest = sum(np.roll(rest, shift, axis=0) for shift in (-1, 0, 1)) / 3
    margin = 10 * np.log10(np.max(monster / rest, axis=1) + 1e-9)
    return margin[:len(margin) // 2 * 2].reshape(-1, 2).max(axis=1)


def main(folder, out, title='', start=0, end=None, row=150):
    tracks, sounds, story = load(folder)
    seconds = max(len(track) for track in tracks.values()) / RATE
    complain(tracks, sounds, seconds)
    start, end, row = float(start), min(float(end or seconds), seconds), float(row)
    width, left, high = 1560, 92, 214
    rows = int(np.ceil((end - start) / row))
    page = Image.new('RGB', (width, rows * high + 30), (20, 20, 24))
    draw = ImageDraw.Draw(page)
    draw.text((left, 6), title, (255, 250, 240), font(14))
    key = left + (draw.textlength(title, font(14)) + 30 if title else 0)
    for text, colour in (('all sounds', (88, 94, 108)), ('voice of the monster', (240, 100, 60)), ('its steps', (250, 200, 90)), ('it stands out from all others', (120, 190, 130))):
        draw.rectangle([key, 10, key + 14, 18], fill=colour)
        draw.text((key + 20, 7), text, (220, 216, 206), font(12))
        key += 40 + draw.textlength(text, font(12))
    for number in range(rows):
        a, top = start + number * row, 30 + number * high
        b = min(a + row, end)
        x = lambda t: left + (t - a) / row * (width - left - 10)
        y = lambda level: top + 150 - (np.clip(level, -60, -8) + 60) * 1.75
        for text, at in (('monster', top + 4), ('sounds', top + 24), ('player', top + 178)):
            draw.text((left - 8, at), text, (150, 150, 150), font(12), anchor='ra')
        for level in (-20, -40, -60):
            draw.line([(left, y(level)), (x(b), y(level))], (42, 42, 48))
            draw.text((left - 8, y(level) - 7), f'{level} LU', (120, 120, 120), font(11), anchor='ra')
        for t in np.arange(np.ceil(a / 10) * 10, b, 10):
            draw.line([(x(t), top + 150), (x(t), top + 154)], (120, 120, 120))
            draw.text((x(t), top + 196), f'{int(t) // 60}:{int(t) % 60:02}', (110, 110, 110), font(10), anchor='ma')
        mix = sum(samples(track, a, b) for track in tracks.values() if len(track) >= b * RATE - 10)
        line = lambda sound: [(x(a + i * .1), y(level)) for i, level in enumerate(loudness_over_time(sound, .2, .1, RATE)) if a + i * .1 <= b]
        points = line(mix)
        draw.polygon([(points[0][0], y(-60)), *points, (points[-1][0], y(-60))], fill=(58, 62, 72))
        for kind, colour in (('feet', (250, 200, 90)), ('throat', (240, 100, 60))):
            if kind in tracks:
                for p, q in zip(*(lambda l: (l, l[1:]))(line(samples(tracks[kind], a, b)))):
                    if min(p[1], q[1]) < y(-58):
                        draw.line([p, q], colour, 2)
        for i, margin in enumerate(stands_out(tracks, a, b)):
            if margin >= 6:
                draw.rectangle([x(a + i * .1), top + 157, x(a + i * .1 + .1), top + 164], fill=(120, 190, 130))
        blocks(draw, x, a, b, top + 2, [(e['time'], e['what'][8:]) for e in story if e['what'].startswith('monster ')], MINDS)
        players(draw, x, a, b, top + 178, [(e['time'], e['what'][7:]) for e in story if e['what'].startswith('player ')])
        lanes, spoken = [0, 0, 0], {}
        for sound in sounds:
            text = word(sound['clip'])
            if text is None or sound['loudest'] <= FAINT or not a <= sound['begin'] < b or text == 'door' and sound['loudest'] < .1:
                continue
            again = sound['begin'] - spoken.get(text, -99) < 4
            spoken[text] = sound['begin']
            lane = next((i for i, free in enumerate(lanes) if free < x(sound['begin'])), None)
            if again or lane is None:
                continue
            size = draw.textlength(text, font(11))
            at = min(x(sound['begin']), width - size - 4)
            lanes[lane] = at + size + 7
            colour = (255, 140, 100) if sound['kind'] == 'throat' else (190, 200, 220)
            draw.text((at + 2, top + 22 + lane * 13), text, colour, font(11))
            draw.line([(x(sound['begin']), top + 24 + lane * 13), (x(sound['begin']), top + 150)], tuple(c // 3 for c in colour))
    page.save(out)


def blocks(draw, x, a, b, top, changes, looks):
    merged = []
    for (t, what), (until, _) in zip(changes, changes[1:] + [(1e9, '')]):
        text, colour = looks.get(what, ('', (30, 30, 36)))
        if merged and merged[-1][2] == text:
            merged[-1][1] = until
        elif until - t > .15:
            merged.append([t, until, text, colour])
    for i, (t, until, text, colour) in enumerate(merged):
        # After the player's death he is held until the next morning: show that the night passes.
        if text == 'is held' and i and merged[i - 1][2] in ('has won', 'strikes'):
            text, colour = 'the night passes', (36, 38, 52)
        if until <= a or t >= b or not text:
            continue
        box = [x(max(t, a)), top, x(min(until, b)), top + 17]
        draw.rectangle(box, fill=colour, outline=(20, 20, 24))
        if draw.textlength(text, font(11)) < box[2] - box[0] - 4:
            draw.text((box[0] + 3, top + 2), text, (240, 236, 226), font(11))


def players(draw, x, a, b, top, changes):
    free = 0
    for t, what in changes:
        colour = (250, 120, 110) if 'dead' in what or 'struck' in what else (140, 200, 250) if what == 'hides' else (150, 150, 150)
        if what == 'in between' or not a <= t < b or x(t) < free:
            continue
        draw.text((x(t), top), what.removeprefix('in '), colour, font(11))
        free = x(t) + draw.textlength(what, font(11)) + 6


if __name__ == '__main__':
    main(*sys.argv[1:])
