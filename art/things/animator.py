"""Writes animators: which clip runs at which switch."""


def write(file, start, switches, states, ways):
    """switches: name -> 'bool' or 'trigger'. states: (name, clip, loop, ((share of the clip, method), ...)).
    ways: (from, to, conditions, seconds of blending, share of the clip to wait for); empty ones are left out."""
    lines = [f'<animator start="{start}">']
    lines += [f'  <param name="{name}" kind="{kind}"/>' for name, kind in switches.items()]
    for name, clip, loop, events in states:
        calls = ''.join(f'<event at="{at}" call="{call}"/>' for at, call in events)
        played = f' clip="{clip}" loop="{str(loop).lower()}"' if clip else ''
        lines.append(f'  <state name="{name}"{played}' + (f'>{calls}</state>' if calls else '/>'))
    for source, target, when, blend, wait in ways:
        extra = ''.join(f' {key}="{value}"' for key, value in (('when', when), ('time', blend), ('exit', wait)) if value)
        lines.append(f'  <go from="{source}" to="{target}"{extra}/>')
    with open(file, 'w') as out:
        out.write('\n'.join([*lines, '</animator>', '']))
