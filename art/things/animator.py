"""Writes animators: which clip each switch starts, and which methods and sounds it calls meanwhile."""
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
    begins: tuple = ()                                       # events of a looped clip that only happen in its first round
    unheard: tuple = ()                                      # after these switches the clip starts silently, because nothing visibly changes


def sound(at, name):
    return at, 'OnPlaySound', 'Audio/Sound/' + name


def write_thing(file, model, switches):
    """A thing begins in the state Rest and goes from there, at once and silently, to its first or saved state; only later changes are seen and heard.
    Looped clips keep playing their sounds."""
    states, ways = [('Rest', '', False, ())], []
    heard = any(len(event) == 3 for switch in switches for event in switch.events + switch.begins)
    names = {switch.state: [switch.state] for switch in switches}
    for switch in switches:
        done, clip, kinds = (1, 'OnAnimationCompleted'), f'{model}#{switch.clip}', names[switch.state]
        states.append((switch.state, clip, switch.loop, (*switch.events, done)))
        if heard and not switch.once:
            kinds.append(switch.state + 'AtStart')
            states.append((kinds[-1], clip, False, (*(event for event in switch.events if len(event) == 2), done)))
        if switch.begins:
            kinds.append(switch.state + 'Begins')
            states.append((kinds[-1], clip, False, (*switch.events, *switch.begins, done)))
    for switch in switches:
        kinds = names[switch.state]
        if len(kinds) == 1:
            ways.append(('*', switch.state, switch.flag, switch.blend, 0))
            continue
        ways.append(('Rest', kinds[1], switch.flag, 0, 0))
        ways += [(source, kinds[1] if other.flag in switch.unheard else kinds[-1] if switch.begins else switch.state, switch.flag, switch.blend, 0)
                 for other in switches if other is not switch for source in names[other.state]]
    # The next rounds of looped clips come last, so that a switch is obeyed before another round begins.
    ways += [(kind, switch.state, '', 0, 1) for switch in switches if switch.loop for kind in names[switch.state][1:]]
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
