"""Draws the plan, one picture a floor, to art/build/plan-<floor>.png. blender -b --python art/house/draw.py"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from PIL import Image, ImageDraw, ImageFont

from house import plan, solids
from kit import BUILD

SCALE, LEFT, TOP = 62, 1.2, 14.2                          # pixels a metre, west edge, north edge
FLOORS = {'cellar': plan.CELLAR, 'ground': plan.GROUND, 'upper': plan.UPPER, 'attic': plan.ATTIC, 'sewer': plan.SEWER}


def draw(name, height):
    north = 19.5 if name == 'sewer' else TOP

    def spot(x, y): return (x - LEFT) * SCALE, (north - y) * SCALE

    def box(rect): return [*spot(rect[0], rect[3]), *spot(rect[2], rect[1])]
    picture = Image.new('RGB', (int(19.8 * SCALE), int((north - 1.2) * SCALE)), '#efe9dc')
    pen, small, big = ImageDraw.Draw(picture), ImageFont.load_default(), ImageFont.load_default()
    for rect in solids.walls(height):
        pen.rectangle(box(rect), fill='#3b3530')
    rooms = [room for room in plan.ROOMS.values() if room.floor == height]
    for room in rooms:
        for rect in room.areas:
            pen.rectangle(box(rect), fill='#fffaf0')
    for hole in plan.HOLES.get(height, []):
        pen.rectangle(box(hole), fill='#cfd8dc')
    for way, rect in solids.ways(height):
        pen.rectangle(box(rect), fill='#d84315' if way.door else '#66bb6a' if way.crouch else '#ffe082')
    for stairs in plan.STAIRS:
        if height not in (stairs.low, stairs.high):
            continue
        for i in range(stairs.steps + 1):
            y = stairs.foot + i * stairs.run
            pen.line([spot(stairs.x0, y), spot(stairs.x1, y)], fill='#90a4ae' if height == stairs.high else '#455a64')
        middle = (stairs.x0 + stairs.x1) / 2
        pen.line([spot(middle, stairs.foot), spot(middle, stairs.head)], fill='#455a64', width=2)
        pen.ellipse([spot(middle, stairs.head)[0] - 4, spot(middle, stairs.head)[1] - 4, spot(middle, stairs.head)[0] + 4, spot(middle, stairs.head)[1] + 4], fill='#455a64')
    for thing in plan.THINGS:
        if plan.ROOMS[thing.room].floor != height:
            continue
        wide, deep = (thing.size[0] / 2, thing.size[1]) if thing.size else (.1, .1)
        turn = math.radians(thing.turn)
        corners = [(thing.x + x * math.cos(turn) - y * math.sin(turn), thing.y + x * math.sin(turn) + y * math.cos(turn)) for x, y in ((-wide, 0), (wide, 0), (wide, -deep), (-wide, -deep))]
        pen.polygon([spot(*corner) for corner in corners], fill='#b39ddb', outline='#4527a0')
        pen.text((spot(*corners[0])[0] + 2, spot(*corners[0])[1] + 2), thing.name, fill='#4527a0', font=small)
    for hide in plan.HIDES:
        if plan.ROOMS[hide.room].floor == height:
            for point, color in ((hide.inside, '#00695c'), (hide.outside, '#26a69a')):
                x, y = spot(*point)
                pen.ellipse([x - 6, y - 6, x + 6, y + 6], fill=color)
            pen.text((spot(*hide.inside)[0] - 20, spot(*hide.inside)[1] + 7), hide.name, fill='#00695c', font=small)
    for room in rooms:
        x0, y0, x1, y1 = room.area
        pen.text(((spot(x0, 0)[0] + spot(x1, 0)[0]) / 2 - len(room.title) * 3, (spot(0, y0)[1] + spot(0, y1)[1]) / 2), room.title.upper(), fill='black', font=big)
    os.makedirs(BUILD, exist_ok=True)
    picture.save(os.path.join(BUILD, f'plan-{name}.png'))


if __name__ == '__main__':
    for name, height in FLOORS.items():
        draw(name, height)
