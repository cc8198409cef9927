"""Writes animators: which clip runs at which switch, and what is called or heard on the way."""
from dataclasses import dataclass


@dataclass
class Switch:
    """One state of a thing. events: (share of the clip, method) or, for a sound, (share, method, name)."""
    flag: str
    clip: str
    state: str
    loop: bool = False
    blend: float = 0
    once: bool = False                                       # a trigger in place of a switch that stays
    events: tuple = ()


def sound(at, name):
    return at, 'OnPlaySound', 'Audio/Sound/' + name


def write_thing(file, model, switches):
    """From rest a thing goes at once and silently to where it starts or was saved; only later changes are seen and heard."""
    states, ways = [('Rest', '', False, ())], []
    heard = any(len(event) == 3 for switch in switches for event in switch.events)
    quiet = {switch.state: switch.state + 'AtStart' for switch in switches if heard and not switch.once}
    for switch in switches:
        done = (1, 'OnAnimationCompleted')
        states.append((switch.state, f'{model}#{switch.clip}', switch.loop, (*switch.events, done)))
        if switch.state in quiet:
            calls = [event for event in switch.events if len(event) == 2]
            states.append((quiet[switch.state], f'{model}#{switch.clip}', switch.loop, (*calls, done)))
            ways.append(('Rest', quiet[switch.state], switch.flag, 0, 0))
            others = [other.state for other in switches if other is not switch]
            ways += [(source, switch.state, switch.flag, switch.blend, 0) for state in others for source in (state, quiet.get(state)) if source]
        else:
            ways.append(('*', switch.state, switch.flag, switch.blend, 0))
    write(file, 'Rest', {switch.flag: 'trigger' if switch.once else 'bool' for switch in switches}, states, ways)


def write(file, start, switches, states, ways):
    """switches: name -> 'bool' or 'trigger'. states: (name, clip, loop, events).
    ways: (from, to, conditions, seconds of blending, share of the clip to wait for); empty ones are left out."""
    lines = [f'<animator start="{start}">']
    lines += [f'  <param name="{name}" kind="{kind}"/>' for name, kind in switches.items()]
    for name, clip, loop, events in states:
        calls = ''.join(event(*each) for each in sorted(events))
        played = f' clip="{clip}" loop="{str(loop).lower()}"' if clip else ''
        played += ' speed="100"' if name.endswith('AtStart') and not loop else ''
        lines.append(f'  <state name="{name}"{played}' + (f'>{calls}</state>' if calls else '/>'))
    for source, target, when, blend, wait in ways:
        extra = ''.join(f' {key}="{value}"' for key, value in (('when', when), ('time', blend), ('exit', wait)) if value)
        lines.append(f'  <go from="{source}" to="{target}"{extra}/>')
    with open(file, 'w') as out:
        out.write('\n'.join([*lines, '</animator>', '']))


def event(at, call, text=''):
    said = f' text="{text}"' if text else ''
    return f'<event at="{at}" call="{call}"{said}/>'
