"""Lists what the shipped models offer to templates: python3 art/things/catalogue.py writes MODELS.md beside it."""
import glob
import json
import os
import struct

HERE = os.path.dirname(os.path.abspath(__file__))
WORLD = os.path.join(os.path.dirname(os.path.dirname(HERE)), 'content', 'Embeded', 'World')


def describe(path):
    with open(path, 'rb') as file:
        data = file.read()
    scene = json.loads(data[20:20 + struct.unpack('<I', data[12:16])[0]])
    nodes, joints = scene['nodes'], {joint for skin in scene.get('skins', ()) for joint in skin['joints']}
    low, high, triangles = [1e9] * 3, [-1e9] * 3, 0

    def visit(index, place):
        nonlocal triangles
        node = nodes[index]
        place = [a + b for a, b in zip(place, node.get('translation', (0, 0, 0)))]      # ignores rotations: few nodes are turned
        for part in scene['meshes'][node['mesh']]['primitives'] if 'mesh' in node else ():
            box = scene['accessors'][part['attributes']['POSITION']]
            low[:] = [min(a, b + c) for a, b, c in zip(low, box['min'], place)]
            high[:] = [max(a, b + c) for a, b, c in zip(high, box['max'], place)]
            triangles += scene['accessors'][part['indices']]['count'] // 3
        for child in node.get('children', ()):
            visit(child, place)

    for root in scene['scenes'][0]['nodes']:
        visit(root, [0, 0, 0])
    size = ' x '.join(f'{b - a:.2f}' for a, b in zip(low, high))
    meshes = [node['name'] for i, node in enumerate(nodes) if 'mesh' in node and i not in joints]
    plain = [node for i, node in enumerate(nodes) if 'mesh' not in node and i not in joints]
    spots = [node['name'] for node in plain if not any('skin' in nodes[child] for child in node.get('children', ()))]
    return size, triangles, meshes, spots, [clip['name'] for clip in scene.get('animations', ())]


def main():
    lines = ['# Models of things and creatures', '',
             'Made by `catalogue.py`. Size: width, height and depth in metres at rest. Parts have a mesh; places are empty nodes for what belongs there.',
             'Most models with clips have an animator beside them (`ac` in place of `md`), with a switch for each state of the object.', '',
             '| Model below `World/` | Size | Triangles | Parts | Places | Clips |', '|---|---|---|---|---|---|']
    for path in sorted(glob.glob(os.path.join(WORLD, '*', 'md*.glb'))):
        name = os.path.relpath(path, WORLD)[:-4]
        if not name.startswith('House'):
            size, triangles, *lists = describe(path)
            lines.append(f'| {name} | {size} | {triangles} | ' + ' | '.join(', '.join(each) for each in lists) + ' |')
    with open(os.path.join(HERE, 'MODELS.md'), 'w') as file:
        file.write('\n'.join(lines) + '\n')


if __name__ == '__main__':
    main()
