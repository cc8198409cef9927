"""Room doors. The way through them is along x, the hinge is at +y, and the door swings about the node "Leaf"."""
from kit.shapes import aim
from things.making import REST, clip, model, part, sounds, spot, state, turn

WIDE, THICK = .996, .042                                 # as wide as its frame, or light would shine in around it


def fitted(s, side):
    """Handle, plate and keyhole on one side of the leaf."""
    out = aim(0, -WIDE + .075, 1.02) @ aim(turn=-90 * side) @ aim(0, -THICK / 2, 0)
    s.box(-.024, -.005, -.12, .024, 0, .09, 'iron', .002, '+y', M=out)
    s.turned(0, 0, [(.011, 0), (.009, .012), (.009, .040), (.013, .046)], 'iron', 10, 1.1, out @ aim(0, -.005, .04) @ aim(turn=90, axis='X'))
    s.tube([(0, -.048, .04), (-.03 * side, -.050, .041), (-.085 * side, -.047, .038), (-.108 * side, -.043, .034)], [.010, .010, .008, .0095], 'iron',
           8, 1.2, M=out)
    s.box(-.0025, -.0055, -.075, .0025, -.004, -.060, 'coal', 0, M=out)
    s.turned(0, 0, [(.0045, 0), (0, .0005)], 'coal', 8, M=out @ aim(0, -.0055, -.057) @ aim(turn=90, axis='X'))


def hinges(s, high):
    for z in (.22, high - .28):
        s.tube([(0, .010, z - .045), (0, .010, z + .045)], .009, 'iron', 8, .9)
        for x in (-THICK / 2 - .001, THICK / 2 - .002):
            s.box(x, -.045, z - .04, x + .003, .006, z + .04, 'iron', .001)


@model('Door/mdDoor', mat='wood')
@model('Door/mdDoorPaint', mat='paint')
def panelled(mat, high=2.194):
    with part('Leaf', at=(0, WIDE / 2, 0)) as s:
        half, stile = THICK / 2, .115
        cross = [(.012, .22), (.86, .15), (high - .13, .13)]
        for y in (0, -WIDE + stile):
            s.box(-half, y - stile, .012, half, y, high, mat, 0)
        for z, tall in cross:
            s.box(-half, -WIDE + stile - .004, z, half, -stile + .004, z + tall, mat, 0, '+y-y')     # no bevel: it would flicker as a broken line
        middle = -WIDE / 2
        for low, top in ((.232, .86), (1.01, high - .13)):
            s.box(-half, middle - .05, low - .003, half, middle + .05, top + .003, mat, 0, '+z-z')
            for a, b in ((-WIDE + stile, middle - .05), (middle + .05, -stile)):
                s.box(-.008, a, low, .008, b, top, mat, 0, '+y-y+z-z', .62)
                s.box(-half + .005, a + .028, low + .028, half - .005, b - .028, top - .028, mat, .012)
        for side in (-1, 1):
            fitted(s, side)
        hinges(s, high)
        for i, (y, z, long) in enumerate(((-.70, .95, .30), (-.67, 1.0, .34), (-.635, .97, .26))):     # scratches of claws
            s.box(-half - .0012, y, z, -half + .001, y + .005, z + long, 'planks', 0, '+x', .42, aim(turn=-6 - i * 2, axis='X'))
    movement()


@model('Door/mdDoorCellar', high=2.194)
@model('Door/mdDoorLoft', high=1.944)
def planked(high):
    with part('Leaf', at=(0, WIDE / 2, 0)) as s:
        half, count = .016, 6
        for i in range(count):
            y = -WIDE * i / count
            s.box(-half, y - WIDE / count + .004, .012 + .006 * (i % 3 == 1), half, y - .001, high - .004 * (i % 2), 'planks', .004, tint=.78 + .1 * (i % 3))
        s.box(-.004, -WIDE + .008, .02, .004, -.005, high - .008, 'planks', 0, tint=.25)     # closes the cracks between the boards
        for z in (.22, high / 2, high - .36):
            s.box(half, -WIDE + .03, z, half + .026, -.03, z + .13, 'planks', .005, '-x', .85)
            for i in range(count):
                for dz in (.035, .095):
                    s.turned(0, 0, [(.006, 0), (.004, .003), (0, .004)], 'rust', 6, M=aim(-half, -WIDE * (i + .5) / count, z + dz) @ aim(turn=-90, axis='Y'))
        for z in (.285, high - .295):                        # long iron straps
            s.box(-half - .005, -.62, z - .02, -half, .006, z + .02, 'rust', .002, '+x')
            s.turned(0, 0, [(.032, 0), (.030, .004), (0, .006)], 'rust', 10, M=aim(-half, -.64, z) @ aim(turn=-90, axis='Y'))
        for side in (-1, 1):
            s.tube([(side * (half + .02 * (side > 0)), -WIDE + .10, .98), (side * .075, -WIDE + .10, 1.0), (side * .075, -WIDE + .10, 1.12),
                    (side * (half + .02 * (side > 0)), -WIDE + .10, 1.14)], .008, 'rust', 8)
        hinges(s, high)
    movement(90)                                             # opens less wide than others, because one of these doors is close to a wall


def movement(wide=96):
    """Clips and places with the names that the game expects: "right" is where Blender's x is negative, and "inward" swings away from there."""
    spot('LockRight', at=(-.045, -WIDE / 2 + .10, 1.16), turn=-90)
    spot('LockLeft', at=(.045, -WIDE / 2 + .10, 1.16), turn=90)
    clip('close', 1, Leaf=[(0, REST), (1, REST)])
    for name, angle in (('openInward', wide), ('openOut', -wide)):
        clip(name, 1, Leaf=[(0, REST), (.10, turn(z=angle * .03)), (.86, turn(z=angle * 1.02)), (1, turn(z=angle))])
    shake = [(i / 10, turn(z=(.9 if i % 2 else -.5) * (1 - i / 10))) for i in range(10)]
    clip('blocked', .5, Leaf=[*shake, (1, REST)])
    state('Close', 'close', blend=.8, unheard=('Blocked',))    # a blocked door is already shut: unlocking it makes no sound of a closing door
    state('OpenInward', 'openInward')
    state('OpenOut', 'openOut')
    state('Blocked', 'blocked')
    sounds(close=(.5, 'DoorClose'), openInward='DoorOpen', openOut='DoorOpen', blocked='DoorLocked')
