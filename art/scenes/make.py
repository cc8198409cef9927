"""Writes all cutscenes. python3 art/scenes/make.py"""
import math
import os

from film import CONTENT, Film, held, num, plan, text

FILMS = []


def film(make):
    FILMS.append(make)
    return make


RAIN = '<object name="Drops" model="Cutscene/Set/mdRain"><Animator controller="Cutscene/Clip/acRain"/></object>'
WINDOW = 24                                              # intensity of the lamp behind a blind, as seen from outside
# Only the light of these windows falls on the grass: without a graphics card, the game draws at most three lamps on a thing, and one is the moon.
ON_GRASS = (1, plan.BAY)
SHADOW = 3.45, -2.3                                      # where the monster stands behind the window above the door: y and z
MOON = '<Light range="150" intensity="{}" color="{}"/>'


def outside(f, lit=(), dawn=False, moon=150, hall=True):
    """The world in front of the house. lit: numbers of the windows with a lamp behind the blind; 3 is the tall one above the door.

    hall: whether the scene shows the room behind the front door.
    """
    gone = ['NightSky' if dawn else 'DawnSky'] + [f'Night{i}' if i in lit else f'Blind{i}' for i in range(6)]
    if hall:
        gone.append('DoorNight')
    # This far-away RoomShape keeps the house's lamps from shining through the front: things in a room take no light from other rooms.
    f.thing('Outside', 'Cutscene/Set/mdOutside', inner=''.join(f'<at path="{name}" remove="true"/>' for name in gone) +
            '<RoomShape><Areas><item min="0 -99 0" max="1 -98 1"/></Areas></RoomShape>')
    for i in lit:
        a, b, low, top = plan.FRONT_WINDOWS[i]
        if i in ON_GRASS:
            # The lamp above the door is tilted less, so that it shines over the roof of the porch instead of lighting it up.
            shines, place, tilt = 'kind="spot" angle="72" range="18" color="#FFB668"', (-(a + b) / 2, (low + top) / 2 + .3, -.95), 20 if low > plan.UPPER else 26
        else:
            shines, place, tilt = 'range="0.01"', (0, -50, 0), 0
        f.thing(f'Lamp{i}', None, place, tilt=tilt, inner=f'<Light {shines} intensity="{WINDOW}" shade="Outside/Blind{i}"/>')
    f.thing('Moon', None, (38, 36, 30), inner=MOON.format(moon, '#B4C0D8' if dawn else '#8FB2FF'))


def window(f, number, *keys):
    """Dims a lit window. keys: (time, share of its full light)."""
    f.keys(f'Lamp{number}', 'Light.Intensity', *((at, share * WINDOW, *how) for at, share, *how in keys))


def shadow(f, clip, start, speed=1.0):
    """The monster between the window and its blind. No lamp reaches it, so it is a black silhouette."""
    f.objects.append(f'<object name="Shadow" active="false"><Transform position="{text((-10.7, *SHADOW))}"/><RoomShape><Areas><item min="0 -99 0" max="1 -98 1"/></Areas></RoomShape>'
                     f'<object name="Somebody" model="World/Monster/mdMonster"><Transform rotation="0 {-90 if clip == "walking" else 0} 0"/>'
                     f'{f.play("Shadow/Somebody", f"World/Monster/mdMonster#{clip}", start, f.short + clip.title(), True, speed)}</object></object>')


def front_door(f):
    """The front door, locked as the player finds it on the first day."""
    f.thing('Shut', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180, active=False)
    f.thing('Padlock', 'World/Lock/mdPadlock', (-10.45, 1.28, -2.08), 180, active=False)
    f.thing('Chain', 'World/Chain/mdChain', (-10.9, 1.45, -2.08), 180, active=False)
    f.thing('Board', 'World/Board/mdBoard', (-10.9, .75, -2.08), 180, active=False)
    return 'Shut', 'Padlock', 'Chain', 'Board'


def swing(f, path, start, wide, turns, period):
    """A hanging thing swings until it comes to rest."""
    f.key(path, 'Rotation', start, (0, 0, 0))
    for i in range(1, turns * 2 + 1):
        f.key(path, 'Rotation', start + i * period / 2, (0, 0, wide * (-1) ** i * .80 ** i), 'InOutQuad')
    f.key(path, 'Rotation', start + (turns * 2 + 1) * period / 2, (0, 0, 0), 'InOutQuad')


@film
def introduction():
    """The car on the road, the light, the door that opens by itself, and the lock that still swings."""
    f = Film('UI/Tutorial/pfTutorialCutSceneCamera', 19.6, 'The film before the first game: the player comes from the road into the house and is locked in.')
    outside(f, (3,))
    f.thing('Car', 'Cutscene/Set/mdCar', (-5.9, -.43, 23.6), 8,
            '<object name="Beam"><Transform position="2.2 0.62 0" rotation="5 90 0"/><Light kind="spot" angle="64" range="30" intensity="26" color="#FFD9A0"/></object>'
            '<object name="Cabin"><Transform position="0 1.25 0"/><Light range="1.5" intensity="0.22" color="#FFC27A"/></object>')
    f.thing('Rain', None, (-8.5, -.5, 24), inner=RAIN)
    f.room('Hall', True, HallLamp=1, Chandelier=.6, GalleryLamp=0, Night=.5)
    f.doors('DoorParlour', 'DoorPassage', 'DoorLibrary', 'DoorCellar')
    f.thing('Door', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180, f.play('Door', 'World/EscapeDoor/mdEscapeDoor#open', 8.3, 'DoorOpens', speed=.9))
    shadow(f, 'walking', .1, .55)
    f.show('Shadow', (5.2, True), (7.7, False))
    f.keys('Shadow', 'Position', (5.2, (-9.5, *SHADOW)), (7.7, (-12.4, *SHADOW), 'Linear'))
    f.thing('Spill', None, (-10.9, 1.9, -4.6), 0, '<Light kind="spot" angle="36" range="16" intensity="0" color="#FFC27A"/>', tilt=12)
    f.keys('Spill', 'Light.Intensity', (8.3, 0), (10.6, 9), (12.2, 9), (12.201, 0))
    f.thing('Glint', None, (-9.9, 2.1, -3.4), inner='<Light range="3.2" intensity="0" color="#FFC890"/>')
    f.keys('Glint', 'Light.Intensity', (12.199, 0), (12.2, .28), (18, .28), (18.1, 0))

    # The road.
    f.shot((0, (-7.3, .45, 32), (-8.2, 1.75, 10), 39), (4.8, (-7.7, .6, 30.9), (-8.5, 1.9, 10), 38, 'Linear'), hand='Still')
    f.keys('Moon', 'Light.Intensity', (0, 800), (1.5, 800), (1.56, 3000), (1.66, 1200), (1.74, 2400), (2.1, 800), (4.799, 800), (4.8, 600), (7.799, 600), (7.8, 380))
    # Closer. Behind the blind the monster walks to the stairs.
    f.keys('Rain', 'Position', (0, (-8.5, -.5, 24)), (4.799, (-8.5, -.5, 24)), (4.8, (-11.2, -.5, 4.8)), (7.799, (-11.2, -.5, 4.8)), (7.8, (-11.2, -.5, -.8)))
    f.show('Rain', (0, True), (9.6, False))
    f.shot((4.8, (-12.1, 1.2, 11.6), (-11.0, 4.0, -2), 28), (7.8, (-11.9, 1.3, 10.4), (-10.95, 4.1, -2), 27, 'Linear'))
    # The door opens before the player has knocked.
    f.shot((7.8, (-10.9, .95, 5.6), (-10.9, 1.3, -3), 46), (10.6, (-10.88, 1.5, 2.4), (-10.9, 1.4, -6), 46, 'OutQuad'), (12.2, (-10.8, 1.62, .1), (-10.8, 1.4, -7), 52, 'InQuad'), hand='Steps')
    # Nobody is there. The lock snaps shut behind the player, who turns round.
    for thing in front_door(f):
        f.show(thing, (12.2, True))
    f.show('Door', (0, True), (12.2, False))
    f.shot((12.2, (-10.7, 1.6, -4.3), (-11.0, 1.35, -9), 56), (14.1, (-10.75, 1.6, -4.9), (-11.1, 1.4, -9), 56, 'OutQuad'), (14.35, (-10.75, 1.6, -4.9), (-11.2, 1.42, -9), 56),
           (14.8, (-10.75, 1.6, -4.85), (-15, 1.45, -4.6), 56, 'InQuad'), (15.25, (-10.75, 1.6, -4.8), (-10.7, 1.4, -2), 54, 'OutQuad'), (19, (-10.6, 1.5, -3.6), (-10.5, 1.3, -2), 34))
    swing(f, 'Padlock/Lock', 13.8, 26, 5, .62)
    f.lamp('Hall/HallLamp', (18, 1), (18.06, .2), (18.14, .8), (18.2, 0))
    f.lamp('Hall/Chandelier', (18, .6), (18.1, .05))
    f.black((0, 1), (1.1, 0), (18.8, 0), (19.4, 1))

    f.sound(0, 'RainLoop', .55, loop=True, until=12.2)
    f.sound(0, 'WindLoop', .4, loop=True, until=12.2)
    f.sound(3.2, 'ThunderFar', .7)
    f.steps(5, 7.7)
    f.sound(8.3, 'DoorOpen', .8, (-10.9, 1.2, -2))
    f.sound(11, 'Footstep1', .4)
    f.sound(11.6, 'Footstep2', .4)
    f.sound(12.2, 'RainLoop', .12, loop=True)
    f.sound(13.1, 'DoorClose', .9, (-10.9, 1.2, -2))
    f.sound(13.8, 'Padlock', 1, (-10.45, 1.3, -2))
    f.sound(15.4, 'MonsterIdle', .6, (-10.7, 4.6, -5))
    f.sound(18.1, 'SwitchClick', .7, (-12, 1.1, -7.3))
    return f


CAR = ('Car', 'Cutscene/Set/mdCar', (-5.9, -.43, 23.6), 8)


HANDLE = '<at path="Leaf/ToolPosition"><object name="Handle" model="World/Tool/mdHandle"/></at>'    # the player has fitted it


@film
def front_door_alone():
    """The player gets out, the police believe nothing, and the house waits for its next guest."""
    f = Film('Cutscene/Prefab/pfMainDoorWitOutQuest', 17, 'The player escapes through the front door, but has not destroyed the book.')
    outside(f, (3,), dawn=True, moon=330)
    f.thing(*CAR)
    f.room('Hall', HallLamp=0, Chandelier=.45, GalleryLamp=0, Night=2)
    f.doors('DoorParlour', 'DoorPassage', 'DoorLibrary', 'DoorCellar')
    f.thing('Door', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180, f.play('Door', 'World/EscapeDoor/mdEscapeDoor#open', .8, 'DoorOpens', speed=.9) + HANDLE)
    f.thing('Swinging', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180, HANDLE, active=False)
    f.look((0, 'prNight'), (2.6, 'prDawn'))

    # Through the door. The sky is turned for this shot, so that day breaks in front of the player, and afterwards behind the house.
    f.keys('Outside/DawnSky', 'Rotation', (0, (0, 180, 0)), (4.999, (0, 180, 0)), (5, (0, 0, 0)))
    f.keys('Outside/DawnSky', 'Position', (0, (-21.8, 0, 24)), (4.999, (-21.8, 0, 24)), (5, (0, 0, 0)))
    f.shot((0, (-10.9, 1.6, -5), (-10.9, 1.45, 0), 50), (3, (-10.9, 1.6, -4.5), (-10.9, 1.4, 2), 50), (5, (-10.9, 1.62, -1.9), (-10.9, 1.4, 14), 46, 'InQuad'))
    # The player backs away from the house. The door is shut from inside.
    f.show('Door', (0, True), (5, False))
    f.show('Swinging', (5, True))
    f.keys('Swinging/Leaf', 'Rotation', (0, (0, -100, 0)), (7.8, (0, -100, 0)), (9.5, (0, 0, 0), 'InQuad'))
    f.shot((5, (-10.6, 1.5, 13), (-10.95, 3.4, -2), 48), (10.2, (-10.5, 1.55, 18.4), (-10.95, 3.6, -2), 44, 'Linear'), hand='Steps')
    # The same picture as on the first evening. The light goes on again.
    f.shot((10.2, (-7.3, .45, 32), (-8.2, 1.75, 10), 34), (17, (-7.45, .5, 31.2), (-8.45, 1.85, 10), 30, 'Linear'), hand='Still')
    window(f, 3, (0, 0), (12, 0), (12.05, .7), (12.12, .3), (12.2, 1))
    shadow(f, 'idle', 12, .8)
    f.show('Shadow', (13, True))
    f.keys('Shadow', 'Position', (13, (-9.3, *SHADOW)), (14.2, (-10.6, *SHADOW), 'OutQuad'))
    f.black((0, 1), (.7, 0), (16.2, 0), (16.25, 1))
    f.line(5.2, 10, '#scene_out1')
    f.line(11.6, 16.2, '#scene_out2')
    f.sound(.8, 'DoorOpen', .9, (-10.9, 1.2, -2))
    f.air('WindLoop', (0, .1), (.8, .1), (2.4, .5), (16, .5), (16.9, 0))
    f.steps(4.2, 9.6)
    f.music = 7
    f.sound(9.3, 'DoorClose', .6)
    f.sound(12, 'SwitchClick', .35)
    f.sound(16.2, 'Padlock', .6)
    return f


@film
def front_door_with_ash():
    """The book burns down, the lights go out one after another, and the bed upstairs is empty."""
    f = Film('Cutscene/Prefab/pfMainDoorWihtQuest', 21, 'The player has burned the book and escapes through the front door.')
    outside(f, (0, 1, 2, 3, 4, 5), dawn=True, moon=300)
    f.room('Ritual', RitualCandles=1, Night=.6)
    f.room('Lumber', RitualCandles=.5, Night=.5)
    f.room('Hall', HallLamp=0, Chandelier=0, GalleryLamp=0, Night=.6)
    f.room('Bedroom', BedroomLamp=0, Night=2.4)
    f.room('Nursery', BathroomLamp=0, BedroomLamp=0, Night=2)
    f.doors('DoorRitual', 'DoorBedroom', 'DoorParlour', 'DoorPassage', 'DoorLibrary', 'DoorCellar')
    f.thing('Calendar', 'World/Calendar/mdCalendar', (-7.4, 4.9, -5.1), 90)
    f.thing('Stand', 'World/RitualBook/mdRitualBook', (-14.6, 6.4, -5.8), 90)
    f.objects.append('<object name="Fire"><Transform position="-14.30 7.18 -5.90"/>' + ''.join(f'<object name="Fire{i}" model="World/Fireplace/mdFireplace#Fire{i}"/>' for i in range(5)) +
                     f.play('Fire', 'World/Fireplace/mdFireplace#blaze', .02, 'Burns', True) + '<object name="Glow"><Transform position="0 0.7 0.2"/><Light range="5" intensity="0.5" color="#FF9A48"/></object></object>')
    f.thing('Open', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180)
    f.key('Open/Leaf', 'Rotation', 0, (0, -100, 0))

    # The book.
    f.shot((0, (-13.0, 7.75, -4.7), (-14.4, 7.4, -5.8), 44), (5, (-13.25, 7.7, -4.9), (-14.4, 7.4, -5.8), 40), hand='Still')
    f.keys('Fire', 'Scale', (0, (1.15, 1.25, 1.15)), (1.6, (1, 1.05, 1)), (4.2, (.6, .10, .6), 'InQuad'))
    f.keys('Stand/Book', 'Scale', (0, (1, 1, 1)), (1.2, (1, 1, 1)), (3.8, (.96, .25, .94)))
    f.keys('Fire/Glow', 'Light.Intensity', (0, .5), (.3, .36), (.5, .55), (.8, .38), (1.1, .52), (1.5, .36), (2, .42), (4.2, .03))
    f.lamp('Ritual/RitualCandles', (2.2, 1), (4.2, .06, 'InQuad'))
    # The house. All lamps are on, then one after another goes out; the last one fades gently, like the lamp beside a child's bed.
    f.shot((5, (-10.2, 1.45, 18.0), (-10.95, 2.9, -2), 47), (10, (-10.3, 1.45, 18.5), (-10.95, 3.0, -2), 46, 'Linear'), (14.6, (-10.3, 1.45, 18.5), (-10.75, 4.45, -2), 14))
    for number, at in ((0, 6.8), (2, 7.6), (5, 8.3), (4, 8.9), (1, 9.6)):
        window(f, number, (0, 1), (at, 1), (at + .06, .3), (at + .12, .7), (at + .2, 0))
        f.sound(at, 'SwitchClick', .4)
    window(f, 3, (0, 1), (13, 1), (14.5, 0, 'InOutQuad'))
    shadow(f, 'victory', .02)
    f.show('Shadow', (5, True), (14.8, False))
    # The bed.
    f.shot((14.8, (-3.3, 4.85, -3.6), (-6.0, 3.82, -4.55), 36), (21, (-3.5, 4.8, -3.6), (-6.0, 3.84, -4.6), 35), hand='Still')
    f.look((0, 'prNight'), (14.8, 'prMorning'))
    f.black((0, 1), (.8, 0), (4.4, 0), (4.9, 1), (5.1, 1), (5.7, 0), (14.4, 0), (14.7, 1), (15, 1), (16, 0), (20, 0), (21, 1))
    f.sound(0, 'FireLoop', .6, until=4.9)
    f.air('WindLoop', (0, .1), (4.6, .1), (5.4, .45), (14.3, .45), (14.9, .14), (20, .14), (20.9, 0))
    f.music = 11
    f.sound(9.4, 'MonsterVictory', .55)
    f.line(15.8, 20.6, '#scene_ash')
    return f


def sawing(f):
    """Puts a shot at the beginning in which the player saws through the lattice."""
    f.thing('Lattice', 'World/Lattice/mdLattice', (-4.7, -6, -17.5), 0, f.play('Lattice', 'World/Lattice/mdLattice#break', 0, 'Sawn'))
    f.thing('Saw', 'World/Tool/mdHandSaw', (-4.8, -4.38, -17.42), 172, tilt=-38)
    f.keys('Saw', 'Position', *((i * .19, (-4.86 + .15 * (i % 2), -4.38, -17.42 + .02 * (i % 2)), 'InOutQuad') for i in range(11)))
    f.show('Saw', (2.05, False))
    f.key('Lattice/Piece', 'Active', 0, True)
    f.sound(0, 'Saw', .8)
    f.sound(2.98, 'ToolDropHeavy', .7)
    f.shot((0, (-4.75, -4.2, -16.55), (-4.78, -4.48, -17.5), 54), (2.1, (-4.75, -4.2, -16.6), (-4.78, -4.48, -17.5), 52), (3.6, (-4.7, -4.35, -16.4), (-4.75, -5, -17.5), 56))
    f.black((0, 1), (.3, 0), (3.3, 0))
    f.length += 3.6
    f.late = 3.6


def tunnel(f, out, lit):
    """The last metres of the sewer. out: second from which the road outside is shown, at daybreak."""
    f.torch = True
    f.room('Sewer', SewerMoon=1, CisternLantern=0)
    f.room('Cistern', CisternLantern=0, SewerMoon=.2, WineLantern=0)
    f.room('Wine', WineLantern=.1)
    sawing(f)
    f.key('Lattice/Piece', 'Active', 0, False)
    outside(f, lit, dawn=True, moon=330, hall=False)
    f.show('Outside', (out, True))
    f.thing('FrontDoor', 'World/EscapeDoor/mdEscapeDoor', (-10.9, 0, -2), 180)
    f.thing(*CAR)
    f.look((0, 'prNight'), (out, 'prDawn'))
    f.shot((0, (-4.7, -4.9, -12.6), (-4.7, -4.85, -19), 52), (5, (-4.7, -4.95, -15.9), (-4.7, -4.8, -19), 50, 'Linear'), hand='Steps')
    f.lamp('Sewer/SewerMoon', (4.999, 1), (5, .12))
    f.steps(.3, 4.8, .5, .66)
    for at, volume, pitch in ((0, .5, 1), (2.7, .4, 1.1), (4.9, .45, .94), (6.6, .3, 1.16), (8.9, .45, 1.03), (10.2, .3, .9), (11.7, .4, 1.08)):
        f.sound(at, 'WaterDrip', volume, pitch=pitch)
    # The morning wind can be heard through the lattice before the player is outside.
    end = f.length - f.late
    f.air('WindLoop', (0, .1), (out - 1, .2), (out + .4, .4), (end - 1, .4), (end - .1, 0))
    f.music = 9 + f.late


def road(f, start, end, *shot, hand='Steps'):
    """A last look back while walking away."""
    f.shot(*shot, hand=hand)
    f.black((0, 1), (.8, 0), (start - .4, 0), (start, 1), (start + .2, 1), (start + 1, 0), (end - .8, 0), (end, 1))
    f.steps(start + .4, end - .6, .3, .66)


@film
def sewer_alone():
    """The player leaves through the sewer, and the monster stands there and looks after him."""
    f = Film('Cutscene/Prefab/pfSewerageDoorWithOutQuest', 19, 'The player escapes through the sewer, but has not destroyed the book.')
    tunnel(f, 12.4, (3,))
    f.thing('Somebody', 'World/Monster/mdMonster', (-4.7, -6, -9.7), 180, f.play('Somebody', 'World/Monster/mdMonster#idle', 5, 'Waits', True))
    f.show('Somebody', (5, True), (12.4, False))
    # A faint lamp makes the white mask look as if the flashlight lit it.
    f.thing('Mask', None, (-4.75, -4.1, -10.55), inner='<Light range="0.85" intensity="0" color="#E8E0D0"/>')
    f.keys('Mask', 'Light.Intensity', (5.9, 0), (6.4, .15), (9.6, .15), (9.66, .02), (9.8, .14), (9.9, .07), (11, .06), (12.1, 0))
    f.shot((5, (-4.7, -4.75, -18.3), (-2.6, -5.2, -15), 48), (6.2, (-4.7, -4.7, -18.3), (-4.7, -4.75, -10), 44), (12.4, (-4.7, -4.65, -18.6), (-4.7, -4.5, -10), 22, 'InQuad'))
    f.keys('Eye/Camera/Torch', 'Light.Intensity', (0, 2.4), (4.999, 2.4), (5, 1.7), (9.6, 1.7), (9.66, .1), (9.8, 1.5), (9.9, .5), (11, .45), (12.1, 0))
    shadow(f, 'idle', 12.4, .8)
    f.show('Shadow', (12.4, True))
    road(f, 12.4, 19, (12.4, (-11.0, 1.5, 27), (-10.75, 4.5, -2), 12), (19, (-11.0, 1.5, 30), (-10.75, 4.5, -2), 12, 'Linear'), hand='Hand')
    f.line(6.6, 12, '#scene_sewer1')
    f.line(14.4, 18.4, '#scene_sewer2')
    f.sound(8.1, 'MonsterIdle', .5, (-4.7, -4.5, -9.7), reach=30)
    f.sound(9.6, 'SwitchClick', .3)
    return f


@film
def sewer_with_ash():
    """The player leaves through the sewer. Only a page of the burned book follows."""
    f = Film('Cutscene/Prefab/pfSewerageDoorWithQuest', 19, 'The player has burned the book and escapes through the sewer.')
    tunnel(f, 12.6, ())
    f.shot((5, (-4.7, -4.75, -18.3), (-2.6, -5.2, -15), 48), (6.2, (-4.7, -4.7, -18.3), (-4.7, -5.25, -13), 46), (8.6, (-4.7, -4.7, -18.3), (-4.7, -5.6, -14.5), 45), (12.6, (-4.7, -4.8, -18.35), (-4.68, -5.98, -16.9), 34))
    f.keys('Eye/Camera/Torch', 'Light.Intensity', (0, 2.4), (4.999, 2.4), (5, 2.2), (12.6, 2.2), (12.601, 0))
    f.thing('Page', 'World/Note/mdNote', (-4.7, -5.975, -11), 10)
    f.keys('Page', 'Position', (0, (-4.75, -5.975, -12.4)), (5, (-4.75, -5.975, -12.4)), (12.6, (-4.66, -5.975, -16.9)))
    f.keys('Page', 'Rotation', (5, (0, -40, 0)), (12.6, (0, 25, 0)))
    road(f, 12.6, 19, (12.6, (-10.8, 1.5, 24), (-10.9, 3.3, -2), 40), (19, (-10.8, 1.55, 29.5), (-10.9, 3.6, -2), 38, 'Linear'))
    f.line(9.2, 12.3, '#scene_page')
    return f


@film
def death():
    """The monster carries the player to bed for good, and his coat hangs beside the front door."""
    f = Film('Cutscene/Prefab/pfCutSceneDead', 21.6, 'The player dies on the last day: the monster carries him to bed, and his coat hangs beside the front door.')
    f.room('Gallery', Chandelier=1, GalleryLamp=1, Night=.6)
    f.room('Bedroom', BedroomLamp=1, Night=.8)
    f.room('Nursery', BathroomLamp=0, BedroomLamp=1, Night=.6)
    f.room('Hall', HallLamp=.8, Chandelier=.6, GalleryLamp=0, Night=.6)
    f.doors('DoorParlour', 'DoorLibrary', 'DoorMaster', 'DoorSewing', 'DoorBathroom', 'DoorBedroom')
    f.thing('Somebody', 'World/Monster/mdMonster', (-10.6, 3.3, -11.9), 0, f.play('Somebody', 'World/Monster/mdMonster#victory', .02, 'Carries', True))
    f.keys('Somebody', 'Position', (0, (-10.6, 3.3, -11.9)), (7, (-10.6, 3.3, -8.7)))
    # In the monster's arms. The ceiling goes by.
    f.shot((0, (-10.54, 4.25, -10.9), (-10.6, 4.70, -11.35), 66, '', 12), (7, (-10.54, 4.25, -7.7), (-10.6, 4.70, -8.15), 66, 'Linear', 8), hand='Still')
    # From the pillow. The lamp goes out, then the door.
    f.keys('DoorBedroom/Leaf', 'Rotation', (0, (0, -95, 0)), (9.8, (0, -95, 0)), (12.2, (0, 0, 0), 'InOutQuad'))
    f.shot((7, (-5.6, 4.1, -5.75), (-6.3, 4.4, -2.5), 60), (13, (-5.6, 4.1, -5.75), (-6.3, 4.4, -2.5), 58), hand='Still')
    f.lamp('Bedroom/BedroomLamp', (8.8, 1), (8.85, 0))
    # Two coats hang on three hooks; when the picture comes back from black, a third coat is there.
    f.shot((13, (-9.6, 1.55, -4.2), (-7.75, 1.26, -2.15), 36), (21.6, (-9.45, 1.52, -4.0), (-7.75, 1.28, -2.1), 33, 'Linear'), hand='Still')
    f.thing('Coat', 'Cutscene/Set/mdCoat', active=False)
    f.show('Coat', (15.4, True))
    f.thing('Glint', None, (-9.6, 2.3, -3.2), inner='<Light range="4" intensity="0.7" color="#FFC890"/>')
    f.air('RainLoop', (0, .1), (12.6, .1), (13.4, .25), (20.6, .25), (21.5, 0))
    f.sound(.3, 'MonsterVictory', .9)
    for i in range(5):
        f.sound(.9 + i * 1.25, f'MonsterStep{1 + i % 2}', .4)
    f.sound(8.8, 'SwitchClick', .6)
    f.sound(9.8, 'FloorCreak1', .5)
    f.sound(11.6, 'DoorClose', .6)
    # The next guest knocks, and the monster opens.
    for at in (17, 17.35, 17.7):
        f.sound(at, 'LockerClose', .9, (-10.9, 1.3, -2))
    for i in range(4):
        f.sound(18.3 + i * .5, f'MonsterStep{1 + i % 2}', .35 + .12 * i)
    f.sound(20, 'DoorOpen', .8)
    f.black((0, 1), (1.5, 0), (6.6, 0), (7, 1), (7.2, 1), (7.8, 0), (12.2, 0), (12.9, 1), (13.2, 1), (13.8, 0), (15, 0), (15.1, 1), (15.6, 1), (15.8, 0), (19.9, 0), (19.95, 1), (21.6, 1))
    return f


def neck(length, *keys):
    """A clip for the player's Neck, the pivot 1.6 metres below the camera. keys: (time, place of the eye from the feet, its rotation, ease)."""
    def mix(a, b, t): return tuple(x + (y - x) * t for x, y in zip(a, b))
    rows = [[], []]
    steps = round(length / .05)
    for i in range(steps + 1):
        t = i * length / steps
        after = next((k for k, key in enumerate(keys) if key[0] >= t - 1e-6), len(keys) - 1)
        (t0, eye0, turn0, _), (t1, eye1, turn1, ease) = keys[max(0, after - 1)], keys[after]
        share = 1 if t1 == t0 else (t - t0) / (t1 - t0)
        share = {'In': share ** 2, 'Out': 1 - (1 - share) ** 2, 'Both': share * share * (3 - 2 * share)}[ease]
        eye, turn = mix(eye0, eye1, share), mix(turn0, turn1, share)
        x, y, z = (math.radians(part) for part in turn)
        up = (-math.sin(z), math.cos(z), 0)                          # the pivot's up: rolled, then tilted, then turned
        up = (up[0], up[1] * math.cos(x), up[1] * math.sin(x))
        up = (up[0] * math.cos(y) + up[2] * math.sin(y), up[1], -up[0] * math.sin(y) + up[2] * math.cos(y))
        rows[0].append((t, tuple(e - 1.6 * u for e, u in zip(eye, up))))
        rows[1].append((t, turn))
    tracks = ''.join(f'  <track path="Neck" field="{field}">' + ''.join(f'<key t="{num(t)}" v="{text(v)}"/>' for t, v in row) + '</track>\n' for field, row in zip(('Position', 'Rotation'), rows))
    return f'<clip length="{num(length)}">\n{tracks}</clip>\n'


PLAYER = {
    # The player is thrown back, falls on the side, and is dragged by the feet.
    'World/Player/clPlayerDie.clip.xml': neck(2.2, (0, (0, 1.6, 0), (0, 0, 0), 'In'), (.12, (0, 1.52, -.12), (-14, 3, 6), 'Out'), (.44, (.25, .20, -.72), (-8, -9, 74), 'In'),
                                              (.54, (.27, .26, -.76), (-10, -9, 70), 'Out'), (.66, (.28, .19, -.78), (-9, -10, 77), 'In'), (1.2, (.28, .19, -.78), (-9, -10, 77), 'In'), (2.2, (.26, .18, -.2), (-16, -14, 80), 'In')),
    # The player wakes on the pillow, beside the place where the day starts, and gets up.
    'World/Player/clPlayerWakeUp.clip.xml': neck(3.8, (0, (-1.1, .80, -1.2), (-80, 0, 0), 'In'), (1.1, (-1.1, .80, -1.2), (-74, -5, 3), 'Both'), (2.1, (-1.08, 1.2, -.8), (-6, 4, 0), 'Both'), (2.5, (-1.0, 1.2, -.75), (4, 22, 0), 'Both'), (3.8, (0, 1.6, 0), (0, 0, 0), 'Both')),
    'World/Player/acPlayer.animator.xml': """<animator start="PlayerBase">
  <param name="WakeUp" kind="bool"/>
  <param name="Die" kind="bool"/>
  <state name="PlayerBase" clip="World/Player/clPlayerBase" loop="false"/>
  <state name="PlayerWakeUp" clip="World/Player/clPlayerWakeUp" loop="false"/>
  <state name="PlayerDie" clip="World/Player/clPlayerDie" loop="false"/>
  <go from="PlayerBase" to="PlayerWakeUp" when="WakeUp"/>
  <go from="PlayerBase" to="PlayerDie" when="Die"/>
  <go from="PlayerWakeUp" to="PlayerBase" when="!WakeUp"/>
  <go from="PlayerDie" to="PlayerBase" when="!Die"/>
</animator>
""",
}


for path, words in [*held(), *PLAYER.items()]:
    with open(os.path.join(CONTENT, path), 'w') as file:
        file.write(words)
for make in FILMS:
    made = make()
    made.write()
    print(made.template, made.length, 's')
