"""Writes cutscenes: a template with rooms, things, sounds and a camera, its clip, and the animator that plays it.

Places are the game's: x, y up, z; metres, seconds and degrees. A shot is a list of keys (time, eye, target, field of view, ease, roll);
the first key of a shot is a hard cut.
"""
import json
import math
import os
import random
import struct
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from house import plan

CONTENT = os.path.join(os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__)))), 'content', 'Embeded')
CUT = .001                                               # seconds between the last key of a shot and the first of the next
TORCH = ('\n      <object name="Torch"><Transform position="0.22 -0.24 0.12" rotation="-2.8 -2.6 0"/>'
         '<Light kind="spot" shadow="true" angle="57" range="30" intensity="5" color="#FFEBC2"/></object>\n    ')
LINE = '<UILabel text="{}" size="34" color="#D9CDB4" align="MiddleCenter" takesHits="false"/><LocalizatorComponent/>'


def num(value):
    return f'{value:.4f}'.rstrip('0').rstrip('.').replace('-0', '0') if abs(value) < 5e-5 else f'{value:.4f}'.rstrip('0').rstrip('.')


def text(value):
    return value if isinstance(value, str) else str(value).lower() if isinstance(value, bool) else num(value) if isinstance(value, (int, float)) else ' '.join(num(part) for part in value)


def towards(eye, target, roll=0):
    """Rotation of a camera that looks at a point."""
    x, y, z = (b - a for a, b in zip(eye, target))
    return -math.degrees(math.atan2(y, math.hypot(x, z))), math.degrees(math.atan2(x, z)), roll


def door_look(way):
    floor, trims = plan.ROOMS[way.rooms[0]].floor, {plan.ROOMS[name].trim for name in way.rooms}
    return 'mdDoor' + ('Loft' if floor == plan.ATTIC else 'Cellar' if floor == plan.CELLAR or way.door.startswith('DoorCellar') else 'Paint' if 'paint' in trims else 'Green' if trims == {'paint_green'} else '')


class Film:
    def __init__(self, template, length, about):
        self.template, self.length, self.about = template, length, about
        self.name = os.path.basename(template)
        self.short = self.name[2:]
        self.folder = 'Cutscene/Clip/'
        self.objects, self.sounds, self.lines = [], [], []
        self.tracks = {}                                 # (path, field) -> keys
        self.files = {}
        self.torch = False
        self.late = 0                                    # seconds that are added to the times of all further keys
        self.music = None                                # second at which the menu's theme starts

    def key(self, path, field, at, value, ease=''):
        at += self.late
        keys = self.tracks.setdefault((path, field), [])
        if keys and at <= keys[-1][0]:
            raise ValueError(f'{self.name}: the keys of {path} {field} are not in order at {at} s')
        keys.append((at, text(value), ease))

    def switch(self, path, field, at, on):
        """Switches something on or off. A clip's first key also counts for the time before it, so a first key with the opposite value is added at the start."""
        if at + self.late > 0 and (path, field) not in self.tracks:
            self.key(path, field, -self.late, not on)
        self.key(path, field, at, on)

    def keys(self, path, field, *keys):
        for key in keys:
            self.key(path, field, *key)

    def shot(self, *keys, hand='Hand'):
        """A shot of the camera, which begins with a cut. hand: how the camera is held: by somebody who stands (Hand) or walks (Steps), or on a tripod (Still)."""
        for i, key in enumerate(keys):
            at, eye, target, fov, ease, roll = (*key, *(None,) * (6 - len(key)))
            ease = '' if i == 0 else ease or 'InOutQuad'
            if i == 0 and ('Eye', 'Position') in self.tracks:        # hold the end of the last shot until the cut
                for place in (('Eye', 'Position'), ('Eye', 'Rotation'), ('Eye/Camera', 'Camera.Fov')):
                    last = self.tracks[place][-1]
                    cut = at + self.late - CUT
                    if last[0] >= cut:
                        self.tracks[place].pop()
                    self.tracks[place].append((cut, last[1], last[2]))
            self.key('Eye', 'Position', at, eye, ease)
            self.key('Eye', 'Rotation', at, towards(eye, target, roll or 0), ease)
            self.key('Eye/Camera', 'Camera.Fov', at, fov, ease)
        self.key('Eye/Camera', 'Animator.Controller', keys[0][0], f'{self.folder}ac{hand}')

    def room(self, name, closed=False, without=(), **lamps):
        """A room of the house. lamps: brightness of each group of its baked light, also of lamps that hang in other rooms, and of the Night outside.

        closed: the room's lamps light nothing outside it, but a camera inside sees no other room.
        """
        inner = f'<BakedLight map="World/House/tx{name}Light" notes="World/House/tx{name}Light"/>'
        inner += ''.join(f'<at path="{part}" remove="true"/>' for part in without)
        if closed:
            boxes = ''.join(f'<item min="{num(-x1)} -0.1 {num(-y1)}" max="{num(-x0)} {num(plan.ROOMS[name].height + .3)} {num(-y0)}"/>' for x0, y0, x1, y1 in plan.ROOMS[name].areas)
            inner += f'\n    <RoomShape><Areas>{boxes}</Areas></RoomShape>'
        for lamp in lamps:
            if lamp not in lamps_of(name):
                inner += f'\n    <object name="{lamp}"><Light range="0.01"/></object>'          # hangs in another room: only its baked light counts
        self.objects.append(f'<object name="{name}" model="World/House/md{name}#{name}">\n    <Transform position="0 {num(plan.ROOMS[name].floor)} 0"/>\n    {inner}\n  </object>')
        for lamp, share in lamps.items():
            self.lamp(f'{name}/{lamp}', (0, share))

    def lamp(self, path, *keys):
        """Keys are shares of the lamp's full light; its own strength comes from the model."""
        room, lamp = path.split('/')
        full = lamps_of(room).get(lamp, 1)
        for at, share, *ease in keys:
            self.key(path, 'Light.Intensity', at, share * full, *ease)

    def thing(self, name, model, at=(0, 0, 0), turn=0, inner='', active=True, tilt=0, roll=0):
        what = (f' model="{model}"' if model else '') + ('' if active else ' active="false"')
        turned = f' rotation="{text((tilt, turn, roll))}"' if (tilt, turn, roll) != (0, 0, 0) else ''
        pose = f'<Transform position="{text(at)}"{turned}/>' if turned or tuple(at) != (0, 0, 0) else ''
        self.objects.append(f'<object name="{name}"{what}>{pose}{inner}</object>' if pose or inner else f'<object name="{name}"{what}/>')

    def doors(self, *names):
        """Shut doors, at their places in the house's plan."""
        for way in plan.WAYS:
            if way.door in names:
                a, b = (plan.ROOMS[name].area for name in way.rooms)
                middle = (way.start + way.end) / 2
                along = 0 if way.across == 'x' else 1
                wall = min(a[along + 2], b[along + 2]) + .1
                x, y = (wall, middle) if way.across == 'x' else (middle, wall)
                self.thing(way.door, f'World/Door/{door_look(way)}', (-x, plan.ROOMS[way.rooms[0]].floor, -y), 0 if way.across == 'x' else -90)

    def show(self, path, *keys):
        """Shows or hides an object. keys: (time, whether it is visible)."""
        for at, there in keys:
            self.switch(path, 'Active', at, there)

    def play(self, path, clip, start, name, loop=False, speed=1.0):
        """Plays a clip of a thing's model. Returns the element that the thing needs for it."""
        self.files[f'{self.folder}ac{name}.animator.xml'] = (f'<animator>\n  <state name="{name}" clip="{clip}" loop="{text(loop)}"{"" if speed == 1 else f" speed={chr(34)}{num(speed)}{chr(34)}"}/>\n</animator>\n')
        self.switch(path, 'Animator.Enabled', start, True)
        return f'<Animator controller="{self.folder}ac{name}" enabled="false"/>'

    def sound(self, at, clip, volume=1.0, place=None, loop=False, until=None, fade=(), reach=25, pitch=1.0):
        name = f'{clip}_{len(self.sounds) + 1}'
        where = f'<Transform position="{text(place)}"/>' if place else ''
        space = f' in3D="true" range="{num(reach)}"' if place else ''
        self.sounds.append(f'<object name="{name}" active="false">{where}<SoundSource clip="Audio/{"Music" if clip.startswith("snd") else "Sound"}/{clip}" playOnEnable="true" volume="{num(volume)}"{" loop=" + chr(34) + "true" + chr(34) if loop else ""}{"" if pitch == 1 else f" pitch={chr(34)}{num(pitch)}{chr(34)}"}{space}/></object>')
        self.switch(f'Sounds/{name}', 'Active', at, True)
        if until:
            self.switch(f'Sounds/{name}', 'Active', until, False)
        for key in fade:
            self.key(f'Sounds/{name}', 'SoundSource.Volume', *key)

    def air(self, clip, *keys):
        """A loop that plays during the whole scene, because silence would seem like a fault. keys: (time, volume)."""
        self.sound(0, clip, keys[0][1], loop=True, fade=keys)

    def steps(self, start, end, volume=.35, pace=.64):
        """Footsteps on stone at slightly uneven times."""
        dice, last, at = random.Random(f'{self.name} {start}'), 0, start
        while at < end:
            last = dice.choice([i for i in range(1, 5) if i != last])
            self.sound(round(at, 2), f'FootstepStone{last}', round(volume * dice.uniform(.75, 1), 2), pitch=round(dice.uniform(.94, 1.06), 2))
            at += pace * dice.uniform(.86, 1.16)

    def line(self, start, end, words):
        name = f'Line{len(self.lines) + 1}'
        self.lines.append(f'<object name="{name}" active="false"><Rect anchors="0.5 0 0.5 0" pivot="0.5 0" position="0 20" size="1240 90"/>{LINE.format(words)}</object>')
        self.show(f'Front/{name}', (start, True), (end, False))

    def look(self, *keys):
        """Changes the colours of the whole picture. keys: (time, name of a profile in Cutscene/Set)."""
        for at, name in keys:
            self.key('Eye/Camera', 'PostVolume.Profile', at, f'Cutscene/Set/{name}')

    def black(self, *keys):
        """Fades to black and back. keys: (time, share of black)."""
        for at, share, *ease in keys:
            self.key('Front/Black', 'Image.Color', at, f'#000000{round(share * 255):02X}', *ease)

    def write(self):
        body = '\n  '.join(self.objects)
        sounds = '\n    '.join(self.sounds)
        lines = ''.join('\n    ' + line for line in self.lines)
        self.files[self.template + '.template.xml'] = f'''<!-- {self.about} -->
<object name="{self.name}">
  <Animator controller="{self.folder}ac{self.short}"/>
  <object name="Eye">
    <object name="Camera"><Camera main="true" far="140"/><PostLayer/><PostVolume/><SoundListener/><Animator/>{TORCH if self.torch else ''}</object>
  </object>
  {body}
  <object name="Sounds">
    {sounds}
  </object>
  <object name="Front">
    <Rect/>
    <Canvas sortingOrder="-1"/>
    <CanvasScaler/>
    <object name="Black"><Rect anchors="0 0 1 1" size="0 0"/><Image color="#000000" takesHits="false"/></object>
    <object name="Top"><Rect anchors="0 1 1 1" pivot="0.5 1" size="0 130"/><Image color="#000000" takesHits="false"/></object>
    <object name="Bottom"><Rect anchors="0 0 1 0" pivot="0.5 0" size="0 130"/><Image color="#000000" takesHits="false"/></object>{lines}
  </object>
</object>
'''
        music = f'><event at="{num(self.music / self.length)}" call="OnPlayMusic"/></state>' if self.music else '/>'
        self.files[f'{self.folder}ac{self.short}.animator.xml'] = f'''<animator start="Rest">
  <param name="PlayCutscene" kind="bool"/>
  <state name="Rest"/>
  <state name="Cutscene" clip="{self.folder}cl{self.short}" loop="false"{music}
  <go from="Rest" to="Cutscene" when="PlayCutscene"/>
</animator>
'''
        rows = []
        for (path, field), keys in self.tracks.items():
            rows.append(f'  <track path="{path}" field="{field}">' + ''.join(f'<key t="{num(t)}" v="{v}"' + (f' ease="{ease}"' if ease else '') + '/>' for t, v, ease in keys) + '</track>')
        self.files[f'{self.folder}cl{self.short}.clip.xml'] = f'<clip length="{num(self.length)}">\n' + '\n'.join(rows) + '\n</clip>\n'
        for path, words in self.files.items():
            os.makedirs(os.path.join(CONTENT, os.path.dirname(path)), exist_ok=True)
            with open(os.path.join(CONTENT, path), 'w') as file:
                file.write(words)


def lamps_of(room):
    """The lamps of a room's model, each with its brightness in the game."""
    with open(os.path.join(CONTENT, 'World', 'House', f'md{room}.glb'), 'rb') as file:
        data = file.read()
    model = json.loads(data[20:20 + struct.unpack('<I', data[12:16])[0]])
    lights = model.get('extensions', {}).get('KHR_lights_punctual', {}).get('lights', [])
    return {node['name']: lights[node['extensions']['KHR_lights_punctual']['light']]['intensity'] / (683 * math.pi)
            for node in model['nodes'] if 'KHR_lights_punctual' in node.get('extensions', {})}


def held():
    """Clips of slight camera movements, as if somebody held the camera. Each loops without a seam."""
    def wave(t, turns, late=0):
        return math.sin(math.tau * (t * turns + late))

    ways = {'Still': (4, lambda t: ((0, 0, 0), (0, 0, 0))),
            'Hand': (9, lambda t: ((.012 * wave(t, 2), .010 * wave(t, 3, .2), 0), (.35 * wave(t, 3, .1) + .12 * wave(t, 7), .45 * wave(t, 2, .3) + .12 * wave(t, 5, .4), .22 * wave(t, 1)))),
            'Steps': (1.1, lambda t: ((.022 * wave(t, 1), .020 * abs(wave(t, 1, .25)) ** 1.4 - .012, 0), (.45 * wave(t, 2, .1), .30 * wave(t, 1, .3), .45 * wave(t, 1, .05))))}
    yield 'Cutscene/Clip/clRain.clip.xml', '<clip length="0.36" loop="true">\n  <track path="." field="Position"><key t="0" v="-0.6 3 0"/><key t="0.36" v="0 0 0"/></track>\n</clip>\n'
    yield 'Cutscene/Clip/acRain.animator.xml', '<animator>\n  <state name="Rain" clip="Cutscene/Clip/clRain"/>\n</animator>\n'
    for name, (length, pose) in ways.items():
        count = {'Still': 1, 'Hand': 36, 'Steps': 16}[name]
        rows = ''.join(f'  <track path="." field="{field}">' + ''.join(f'<key t="{num(i / count * length)}" v="{text(pose(i / count)[part])}"/>' for i in range(count + 1)) + '</track>\n' for part, field in enumerate(('Position', 'Rotation')))
        yield f'Cutscene/Clip/cl{name}.clip.xml', f'<clip length="{num(length)}" loop="true">\n{rows}</clip>\n'
        yield f'Cutscene/Clip/ac{name}.animator.xml', f'<animator>\n  <state name="{name}" clip="Cutscene/Clip/cl{name}"/>\n</animator>\n'
