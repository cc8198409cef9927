"""Slingshot and stun gun with their ammunition, and the flashlight. They point along -y and are held at the origin."""
import math

from kit.shapes import aim
from things.making import GONE, REST, clip, model, move, part, pose, sounds, spot, state, turn
from things.props.fittings import ball
from things.props.tools import LYING, circle

FORWARD = aim(turn=90, axis='X')


def weapon_states(charge, shoot, hit, sound):
    """States of a weapon: Charge lasts while it is loaded. hit: share of the clip "shoot" at which the shot leaves."""
    state('Charge', charge)
    state('Shoot', shoot, once=True, events=((hit, 'OnShot'), (.98, 'OnEndShoot')))
    sounds(shoot=sound)


@model('Weapon/mdSlingshot')
def slingshot():
    with part('Fork') as s:
        s.tube([(0, 0, -.13), (0, 0, -.06), (0, 0, -.015)], [.0135, .0125, .0130], 'planks', 9, .8)
        for side in (-1, 1):
            s.tube([(0, 0, -.022), (side * .022, 0, .012), (side * .038, 0, .048), (side * .040, 0, .072)], [.0110, .0100, .0090, .0085], 'planks', 9, .8)
            s.turned(0, 0, [(.0095, -.005), (.0105, 0), (.0095, .005)], 'string', 10, 1, aim(side * .0398, 0, .060))
        for i in range(12):
            s.tube([(x, y, -.112 + i * .0046) for x, y, _ in circle(.0145, 10)], .0023, 'string', 4, capped=False)
    for name, side in (('BandLeft', -1), ('BandRight', 1)):
        with part(name, at=(side * .040, .004, .060)) as s:
            s.tube([(0, 0, 0), (-side * .012, .050, -.006), (-side * .026, .092, -.008)], .0032, 'wax', 6, (.95, .35, .22))
    with part('Pouch', at=(0, .104, .052)) as s:
        rows = [[((i / 6 - .5) * .040, .008 * math.cos((i / 6 - .5) * 3) - .004, (j / 4 - .5) * .026) for j in range(5)] for i in range(7)]
        s.soft(rows, 'leather', tint=.7)
        s.soft([row[::-1] for row in rows], 'leather', tint=.45)
    with part('Round', 'Pouch', (0, -.002, 0)) as s:
        ball(s, 0, 0, 0, .0105, .0095, .0090, 'concrete', .001, .9, 6)
    spot('Muzzle', at=(0, -.05, .062))
    clip('base', .2, Round=[(0, GONE), (1, GONE)], Pouch=[(0, REST), (1, REST)], BandLeft=[(0, REST), (1, REST)], BandRight=[(0, REST), (1, REST)])
    back = pose((0, .085, -.012))
    clip('charge', .7, Round=[(0, GONE), (.25, GONE), (.3, REST), (1, REST)], Pouch=[(0, REST), (.3, REST), (.9, back), (1, back)],
         BandLeft=[(0, REST), (.3, REST), (.9, pose((0, 0, 0), (-6, 0, 4), 1.85)), (1, pose((0, 0, 0), (-6, 0, 4), 1.85))], BandRight=[(0, REST),
             (.3, REST), (.9, pose((0, 0, 0), (-6, 0, -4), 1.85)), (1, pose((0, 0, 0), (-6, 0, -4), 1.85))])
    clip('shoot', .5, Round=[(0, REST), (.10, move(y=-.20)), (.12, GONE), (1, GONE)],
         Pouch=[(0, back), (.10, move(y=-.150)), (.3, move(y=-.02)), (.5, move(y=-.03)), (1, REST)],
         **{name: [(0, pose((0, 0, 0), (-6, 0, z), 1.85)), (.10, pose(turn=(0, 0, 160 * (1 if z > 0 else -1)), size=.6)), (.4, pose(turn=(12, 0, 0))),
                   (1, REST)] for name, z in (('BandLeft', 4), ('BandRight', -4))})
    weapon_states('charge', 'shoot', .10, 'Crossbow')


@model('Weapon/mdStunGun')
def stun_gun():
    """The stun gun: a drill's grip, a coil and a battery, hastily tied together."""
    with part('Gun') as s:
        s.tube([(0, .048, -.088), (0, .034, -.055), (0, .020, -.020), (0, .014, 0)], [.0165, .0175, .0160, .0150], 'plastic', 10, 1.2)
        s.box(-.018, -.055, -.006, .018, .050, .034, 'plastic', .007, tint=1.4)
        s.tube([(0, -.004, -.008), (0, -.012, -.022), (0, -.004, -.036)], [.0045, .0045, .0035], 'wax', 7, (1, .13, .1))
        s.box(-.021, .020, .034, .021, .062, .084, 'paint', .004, tint=(.25, .42, .95))
        s.box(-.0215, .0195, .052, .0215, .0625, .062, 'paint', .001, '+z-z', (1.7, 1.2, .3))
        for y in (.030, .052):
            s.tube([(.0225 * math.copysign(min(1, abs(math.cos(a)) * 1.5), math.cos(a)), y,
                     .040 + .048 * math.copysign(min(1, abs(math.sin(a)) * 1.5),
                                                 math.sin(a)) * .98) for a in (i * math.tau / 16 for i in range(17))], .0022, 'string', 4, capped=False)
        turns, steps = 12, 12
        s.tube([(.0155 * math.cos(i * math.tau / steps), -.050 + .060 * i / (turns * steps),
                 .052 + .0155 * math.sin(i * math.tau / steps)) for i in range(turns * steps + 1)], .0022, 'copper', 5, 1.2)
        s.tube([(0, -.060, .052), (0, .018, .052)], .0135, 'coal', 12)
        for side in (-1, 1):
            s.tube([(side * .010, -.050, .016), (side * .013, -.100, .018), (side * .011, -.118, .022), (side * .006, -.124, .026)],
                   [.0034, .0030, .0026, .0012], 'copper', 7)
            s.tube([(side * .012, -.055, .052), (side * .024, -.062, .040), (side * .014, -.066, .020)], .0018, 'rubber', 5)
            s.tube([(side * .010, .034, .084), (side * .014, .010, .092), (side * .012, -.006, .070)], .0018, 'rubber', 5, (1, .3, .25) if side > 0 else 1)
        s.turned(0, 0, [(.005, 0), (.005, .003)], 'steel', 8, M=aim(-.0185, .005, .020) @ aim(turn=-90, axis='Y'))
    with part('Ready', 'Gun', (0, -.030, .0345)) as s:
        ball(s, 0, 0, .001, .0040, .0040, .0035, 'greenLight', 0, 1, 5)
    with part('Spark', 'Gun', (0, -.122, .025)) as s:
        for i in range(5):
            a = i * 1.26
            s.tube([(0, 0, 0), (.010 * math.cos(a), -.012, .010 * math.sin(a)), (.005 * math.cos(a + 1), -.026, .008 * math.sin(a + 1)),
                    (.016 * math.cos(a + .4), -.044, .016 * math.sin(a + .4))], [.0016, .0013, .0011, .0004], 'sparkLight', 4)
    spot('Muzzle', 'Gun', (0, -.13, .025))
    out = [(0, GONE), (1, GONE)]
    clip('base', .2, Ready=out, Spark=out)
    clip('charge', .8, Ready=[(0, GONE), (.2, REST), (.3, GONE), (.5, REST), (.6, GONE), (.75, REST), (1, REST)],
         Spark=[(0, GONE), (.5, GONE), (.52, pose(size=.4)), (.6, GONE), (1, GONE)])
    clip('shoot', .5, Ready=[(0, REST), (.1, GONE), (1, GONE)], Spark=[(0, pose(size=.5)), (.06, pose(size=1.6)),
                                                                       (.12, pose(turn=(0, 80, 0), size=1.1)), (.18,
                                                                       pose(turn=(0, 150, 0), size=1.8)), (.3, GONE), (1, GONE)],
         Gun=[(0, REST), (.08, pose((0, .03, .012), (-9, 0, 0))), (.5, pose((0, .006, 0), (-2, 0, 0))), (1, REST)])
    weapon_states('charge', 'shoot', .08, 'Spark')


@model('FlashLight/mdFlashLight')
def flashlight():
    with part('FlashLight') as s:
        s.turned(0, 0, [(0, -.085), (.017, -.084), (.019, -.078), (.019, .040), (.021, .046), (.034, .078), (.036, .082), (.036, .098), (.033, .101),
                        (.031, .096)], 'steel', 20, (.75, .80, .72), FORWARD)
        s.turned(0, 0, [(.031, .096), (.024, .080), (.010, .066), (0, .064)], 'silver', 20, 1.3, FORWARD)
        for i in range(16):
            a = math.tau * i / 16
            s.tube([(.0192 * math.cos(a), .070, .0192 * math.sin(a)), (.0192 * math.cos(a), -.030, .0192 * math.sin(a))], .0017, 'coal', 4)
        s.box(-.006, -.022, .0175, .006, .012, .0235, 'plastic', .002)
        s.box(-.004, -.014, .0230, .004, -.002, .0265, 'wax', .001, tint=(1, .13, .1))
        s.tube([(0, .084, 0), (.010, .094, -.008), (.004, .104, -.020), (-.010, .096, -.016), (0, .084, -.004)], .0018, 'string', 5)
    with part('Glass', 'FlashLight') as s:
        s.turned(0, 0, [(.0315, .0965), (0, .0975)], 'glass', 20, M=FORWARD)
    with part('Bulb', 'FlashLight') as s:
        s.turned(0, 0, [(.004, .066), (.005, .074), (.003, .080), (0, .081)], 'shade', 10, M=FORWARD)
    spot('Light', 'FlashLight', (0, -.10, 0))


@model('Bullet/mdBulletRock')
def bullet_rock():
    with part('Rock') as s:
        ball(s, 0, 0, 0, .0135, .0115, .0110, 'concrete', .002, .9, 7)


@model('Bullet/mdBullet')
def bullet():
    """A dart of the stun gun with sparks around it."""
    with part('Dart') as s:
        s.tube([(0, .030, 0), (0, .010, 0), (0, -.012, 0), (0, -.036, 0)], [.0050, .0058, .0050, .0008], 'copper', 8)
        for i in range(3):
            s.box(-.0006, .014, .004, .0006, .032, .014, 'plastic', 0, M=aim(turn=i * 120, axis='Y'))
    with part('Spark', 'Dart') as s:
        for i in range(6):
            a = i * 1.05
            s.tube([(0, -.026 + .008 * i, 0), (.011 * math.cos(a), -.022 + .008 * i, .011 * math.sin(a)),
                    (.008 * math.cos(a + .9), -.014 + .008 * i, .014 * math.sin(a + .9))], [.0014, .0010, .0004], 'sparkLight', 4)


@model('AmmoBox/mdAmmoBox')
def ammo_box():
    """A biscuit tin full of pebbles."""
    with part('Box') as s:
        for i in range(4):
            wide, deep = ((.17, .12), (.12, .17))[i % 2]
            s.box(-wide, -deep, 0, wide, -deep + .004, .11, 'steel', .001, tint=(.62, .20, .16), M=aim(0, 0, 0, 90 * i))
            s.box(-wide, -deep - .001, .040, wide, -deep + .001, .062, 'paint', 0, '+y', (1.6, 1.2, .5), aim(0, 0, 0, 90 * i))
        s.box(-.165, -.115, .002, .165, .115, .006, 'steel', 0)
        for i in range(70):
            x, y = -.145 + .29 * ((i * .618) % 1), -.098 + .196 * ((i * .414 + .3) % 1)
            ball(s, x, y, .072 + .020 * math.cos(x * 9) * math.cos(y * 12) + .004 * (i % 3), .018 + .004 * (i % 4) / 3, .015, .013, 'concrete', .002, .75 + .1 * (i % 5), 3)
    with part('Lid') as s:
        lean = aim(.20, .02, .088) @ aim(turn=68, axis='Y')
        s.box(-.122, -.175, -.006, .122, .175, .008, 'steel', .004, tint=(.62, .20, .16), M=lean @ aim(-.02, 0, 0))


@model('AmmoBox/mdSingleAmmo')
def single_ammo():
    with part('Cartridge') as s:
        for z in (-.034, .022):                              # a glass tube with a blue spark caught in it
            for outline in ([(0, z), (.013, z)], [(.013, z), (.013, z + .012)], [(.013, z + .012), (0, z + .012)]):
                s.turned(0, 0, outline, 'copper', 16, 1, LYING)
        s.turned(0, 0, [(.0115, -.022), (.0115, .022)], 'glass', 16, M=LYING)
        for k in range(2):
            s.tube([(.005 * math.sin(i * 2.3 + k * 2), -.021 + .0042 * i, .005 * math.cos(i * 3.1 + k)) for i in range(11)], .0012, 'sparkLight', 4)
        s.turned(0, 0, [(.006, .034), (.004, .040), (0, .041)], 'brass', 10, M=LYING)
