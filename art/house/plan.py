"""The plan of the house: floors, rooms, ways and stairs. Everything else reads from here; draw.py draws it.

Blender axes, metres, x east and y north. Rooms on one floor are 0.2 apart: that is the wall. All edges lie on 0.1.

How it plays
- Two stairs join cellar, ground and upper floor at opposite ends of the house, one of them goes on to the attic, where a ladder leads
  down again: a player who is chased up or down always has another way.
- Every floor has loops. Doors slow the monster down, open arches let the player see far; the upper corridor and the lumber room are dark.
- Short cuts that the monster can't take: the hatch from study to kitchen, the pipe tunnel from boiler room to cistern, the jump from the
  gallery into the hall.
- Ways out: the front door in the hall, or the sewer below the cistern.
"""
from dataclasses import dataclass

CELLAR, GROUND, UPPER, ATTIC, SEWER = -3.0, 0.0, 3.3, 6.4, -6.0
SLAB = .3


@dataclass
class Room:
    name: str
    floor: float
    height: float
    areas: list                                          # rectangles x0, y0, x1, y1; the first is the main one
    walls: str = 'plaster'
    ground: str = 'floor'
    ceiling: str = 'plaster_ceiling'
    trim: str = 'wood'                                   # skirting, cornice, door frames; none in bare rooms
    panels: bool = False
    title: str = ''

    def ceiling_at(self, y):
        """Height of the ceiling: below the roof it slopes."""
        return min(3.2, self.height + 1.2 * min(y - 3.2, 11.8 - y) / 1.9) if self.floor == ATTIC else self.height

    @property
    def area(self):
        return self.areas[0]


@dataclass
class Way:
    """An opening between two rooms. across: 'x' if the way through it is along x."""
    rooms: tuple
    across: str
    start: float                                         # along the wall
    end: float
    top: float = 2.2
    door: str = ''                                       # name of the door in it
    crouch: bool = False


ROOMS = {room.name: room for room in (
    Room('Hall', GROUND, 3.0, [(7.6, 2.0, 12.2, 10.2)], 'paper_green', panels=True, title='hall'),
    Room('Parlour', GROUND, 3.0, [(2.0, 2.0, 7.4, 7.6)], 'paper_wine', panels=True, title='parlour'),
    Room('Dining', GROUND, 3.0, [(2.0, 7.8, 7.4, 13.0)], 'paper_grey', panels=True, title='dining room'),
    Room('Passage', GROUND, 3.0, [(7.6, 10.4, 12.2, 13.0)], 'plaster', 'tile_floor', trim='paint_green', title='servants\' passage'),
    Room('Library', GROUND, 3.0, [(12.4, 2.0, 16.2, 7.4)], 'paper_green', panels=True, title='library'),
    Room('Study', GROUND, 3.0, [(16.4, 2.0, 20.0, 7.4)], 'paper_wine', panels=True, title='study'),
    Room('Kitchen', GROUND, 3.0, [(12.4, 7.6, 18.6, 13.0)], 'tile_wall', 'tile_floor', trim='paint_green', title='kitchen'),
    Room('BackStairs', GROUND, 6.1, [(18.8, 7.6, 20.0, 13.0)], 'plaster', 'planks', trim='', title='back stairs'),

    Room('Gallery', UPPER, 2.8, [(9.0, 2.0, 12.2, 13.0), (7.6, 2.0, 9.0, 5.4), (7.6, 10.2, 9.0, 13.0)], 'paper_green', panels=True, title='gallery'),
    Room('Bedroom', UPPER, 2.8, [(2.0, 2.0, 7.4, 6.2)], 'paper_rose', trim='paint', title='bedroom'),
    Room('Nursery', UPPER, 2.8, [(2.0, 6.4, 7.4, 9.6)], 'paper_stars', trim='paint', title='nursery'),
    Room('Bathroom', UPPER, 2.8, [(2.0, 9.8, 7.4, 13.0)], 'tile_wall', 'tile_floor', trim='paint', title='bathroom'),
    Room('Master', UPPER, 2.8, [(12.4, 2.0, 20.0, 6.2)], 'paper_wine', panels=True, title='master bedroom'),
    Room('Corridor', UPPER, 2.8, [(12.4, 6.4, 20.0, 7.6)], 'paper_grey', trim='paint', title='dark corridor'),
    Room('Sewing', UPPER, 2.8, [(12.4, 7.8, 18.6, 13.0)], 'paper_rose', trim='paint', title='sewing room'),

    Room('Loft', ATTIC, 2.0, [(5.0, 3.2, 12.2, 11.8)], 'planks', 'planks', 'planks', trim='', title='loft'),
    Room('Ritual', ATTIC, 2.0, [(12.4, 3.2, 18.4, 8.4)], 'planks', 'planks', 'planks', trim='', title='ritual room'),
    Room('Lumber', ATTIC, 2.0, [(12.4, 8.6, 18.4, 11.8)], 'planks', 'planks', 'planks', trim='', title='lumber room'),

    Room('Vault', CELLAR, 2.7, [(7.6, 2.0, 12.2, 5.6), (7.6, 5.6, 8.8, 10.2)], 'brick', 'flagstone', 'brick', trim='', title='vault'),
    Room('Wine', CELLAR, 2.7, [(2.0, 2.0, 7.4, 6.8)], 'brick', 'flagstone', 'brick', trim='', title='wine cellar'),
    Room('Cistern', CELLAR, 2.7, [(2.0, 7.0, 7.4, 13.0)], 'concrete', 'flagstone', 'concrete', trim='', title='cistern'),
    Room('Boiler', CELLAR, 2.7, [(9.0, 5.8, 14.2, 13.4)], 'concrete', 'flagstone', 'concrete', trim='', title='boiler room'),
    Room('Workshop', CELLAR, 2.7, [(14.4, 5.8, 18.6, 13.4)], 'brick', 'flagstone', 'planks', trim='', title='workshop'),
    Room('Lair', CELLAR, 2.7, [(12.4, 2.0, 20.0, 5.6)], 'brick', 'flagstone', 'brick', trim='', title='lair'),
    Room('CellarStairs', CELLAR, 2.7, [(18.8, 8.7, 20.0, 13.4)], 'brick', 'flagstone', 'brick', trim='', title='cellar stairs'),

    Room('Sewer', SEWER, 2.7, [(3.2, 9.0, 6.2, 12.0), (3.9, 12.0, 5.5, 19.0)], 'brick', 'concrete', 'brick', trim='', title='sewer'),
)}

WAYS = [
    Way(('Hall', 'Parlour'), 'x', 3.4, 4.4, door='DoorParlour'),
    Way(('Parlour', 'Dining'), 'y', 4.0, 5.8, 2.5),
    Way(('Dining', 'Passage'), 'x', 11.4, 12.4, door='DoorDining'),
    Way(('Hall', 'Passage'), 'y', 10.2, 11.2, door='DoorPassage'),
    Way(('Passage', 'Kitchen'), 'x', 11.2, 12.4, 2.4),
    Way(('Hall', 'Library'), 'x', 5.6, 6.6, door='DoorLibrary'),
    Way(('Library', 'Kitchen'), 'y', 13.0, 14.0),
    Way(('Library', 'Study'), 'x', 3.0, 4.0, door='DoorStudy'),
    Way(('Study', 'Kitchen'), 'y', 17.2, 18.2, 1.0, crouch=True),
    Way(('Hall', 'Passage'), 'y', 7.7, 8.7, door='DoorCellar'),                     # below the main stairs
    Way(('Kitchen', 'BackStairs'), 'x', 7.6, 8.6, door='DoorCellarBack'),
    Way(('Kitchen', 'BackStairs'), 'x', 11.9, 12.9),

    Way(('Gallery', 'Bedroom'), 'x', 3.0, 4.0, door='DoorBedroom'),
    Way(('Bedroom', 'Nursery'), 'y', 2.6, 3.6),
    Way(('Nursery', 'Bathroom'), 'y', 5.6, 6.6),
    Way(('Gallery', 'Bathroom'), 'x', 11.2, 12.2, door='DoorBathroom'),
    Way(('Gallery', 'Master'), 'x', 4.8, 5.8, door='DoorMaster'),
    Way(('Master', 'Corridor'), 'y', 17.0, 18.0),
    Way(('Gallery', 'Corridor'), 'x', 6.4, 7.6, 2.4),
    Way(('Gallery', 'Sewing'), 'x', 11.0, 12.0, door='DoorSewing'),
    Way(('Corridor', 'Sewing'), 'y', 14.6, 15.6),

    Way(('Loft', 'Ritual'), 'x', 5.0, 6.0, 1.95, door='DoorRitual'),
    Way(('Ritual', 'Lumber'), 'y', 16.4, 17.6, 1.95),
    Way(('Loft', 'Lumber'), 'x', 9.8, 11.0, 1.95),

    Way(('Vault', 'Wine'), 'x', 3.2, 4.2, door='DoorWine'),
    Way(('Wine', 'Cistern'), 'y', 3.0, 4.2),
    Way(('Vault', 'Boiler'), 'y', 10.0, 11.2),
    Way(('Vault', 'Lair'), 'x', 3.0, 4.2),
    Way(('Lair', 'Workshop'), 'y', 16.0, 17.2),
    Way(('Boiler', 'Workshop'), 'x', 9.0, 10.2),
    Way(('Workshop', 'CellarStairs'), 'x', 12.4, 13.4),
    Way(('Cistern', 'Boiler'), 'x', 11.4, 12.4, 1.0, crouch=True),
]


@dataclass
class Stairs:
    """A straight flight between two heights, x0 to x1 wide, from y at its foot."""
    name: str
    room: str
    x0: float
    x1: float
    foot: float
    low: float
    high: float
    steps: int
    run: float                                           # depth of a step; below 0 when it leads south

    @property
    def rise(self):
        return (self.high - self.low) / self.steps

    @property
    def head(self):
        return self.foot + self.run * self.steps


STAIRS = [
    Stairs('MainStairs', 'Hall', 7.6, 8.8, 5.5, GROUND, UPPER, 17, .27),
    Stairs('AtticStairs', 'Gallery', 7.6, 8.8, 5.5, UPPER, ATTIC, 16, .27),
    Stairs('VaultStairs', 'Vault', 7.6, 8.8, 6.05, CELLAR, GROUND, 15, .27),
    Stairs('ServantsStairs', 'BackStairs', 18.8, 20.0, 11.85, GROUND, UPPER, 17, -.25),
    Stairs('BoilerStairs', 'CellarStairs', 18.8, 20.0, 12.45, CELLAR, GROUND, 15, -.25),
]

HOLES = {                                                # holes for stairs and shafts in the floor at each height
    GROUND: [(7.6, 5.8, 8.8, 10.1), (18.8, 8.7, 20.0, 11.8)],
    UPPER: [(7.6, 5.5, 8.8, 10.1), (9.2, 2.0, 12.2, 4.2), (18.8, 7.6, 20.0, 13.0)],
    ATTIC: [(7.6, 5.5, 8.8, 9.8)],
    CELLAR: [(3.2, 9.0, 6.2, 12.0)],
}

BROKEN = {ATTIC: [(5.2, 10.0, 6.3, 11.0)]}              # holes in a floor that rotten boards close, which are a thing of the game

OPEN = [                                                 # edges without a wall: room, side, its place, from, to, lower and upper end
    ('Gallery', 'N', 5.4, 7.6, 8.8, 0, 2.8), ('Gallery', 'S', 10.2, 7.6, 8.8, 0, 2.8),
    ('Corridor', 'N', 7.6, 18.8, 20.0, 0, 2.8), ('BackStairs', 'S', 7.6, 18.8, 20.0, 3.3, 6.1),
]

WINDOWS = [                                              # room, side, from, to, lower and upper end
    ('Parlour', 'S', 3.2, 4.4, .85, 2.4), ('Dining', 'W', 8.8, 9.9, .85, 2.4), ('Dining', 'W', 11.2, 12.3, .85, 2.4),
    ('Passage', 'N', 9.6, 10.4, 1.1, 2.2), ('Kitchen', 'N', 14.6, 15.8, 1.15, 2.3), ('Library', 'S', 13.8, 14.9, .85, 2.4),
    ('Study', 'S', 17.6, 18.8, .85, 2.4), ('Gallery', 'S', 10.0, 11.4, .3, 2.4), ('Bedroom', 'W', 3.6, 4.7, .85, 2.25),
    ('Nursery', 'W', 7.4, 8.4, .85, 2.25), ('Bathroom', 'W', 10.4, 11.0, 1.2, 2.2), ('Master', 'S', 15.2, 16.4, .85, 2.3),
    ('Master', 'S', 18.0, 19.2, .85, 2.3), ('Sewing', 'N', 14.9, 16.1, .85, 2.25), ('Loft', 'W', 7.1, 7.9, .9, 1.9), ('Ritual', 'E', 5.3, 6.1, .9, 2.3),
]

FRONT_WINDOWS = [(a, b, ROOMS[room].floor + low, ROOMS[room].floor + high) for room, side, a, b, low, high in WINDOWS
                 if side == 'S' and ROOMS[room].floor in (GROUND, UPPER)]       # from, to, lower and upper end, from the ground
BAY = 3                                                  # the window with a bay, above the front door

WALLPAPERS = {'Hall': 'pfWallpaperHall', 'Bedroom': 'pfWallpaperBedroom'}     # walls that players can paper anew

EXIT = (10.3, 11.5)                                      # the front door in the hall's south wall


@dataclass
class Thing:
    """A place for an object of the game: its back stands at the point, its front looks away from the wall."""
    name: str
    kind: str
    room: str
    x: float
    y: float
    z: float = 0.0                                       # above the room's floor
    turn: float = 0.0                                    # degrees; at 0 the front looks south, at 90 east
    size: tuple = ()                                     # width, depth and height that the furniture keeps free


FACING = {'N': 0, 'W': 90, 'S': 180, 'E': -90}           # degrees by which things against that wall are turned


def at(name, kind, room, side, along, z=0.0, size=(), out=0.0):
    """A thing against the wall on one side of a room. along: its x or y on that wall."""
    x0, y0, x1, y1 = ROOMS[room].area
    x, y = {'N': (along, y1 - out), 'S': (along, y0 + out), 'W': (x0 + out, along), 'E': (x1 - out, along)}[side]
    return Thing(name, kind, room, round(x, 3), round(y, 3), z, FACING[side], size)


THINGS = [
    # Front door: pliers for the chain, nail puller for the board, keys for the locks, and a handle.
    at('pfEscapeDoor', 'ESCAPE_DOOR', 'Hall', 'S', 10.9, size=(1.2, .2, 2.2)),
    at('pfExitPadlock', 'LOCK', 'Hall', 'S', 10.45, 1.28, (.15, .1, .2), .08),
    at('pfExitChain', 'CHAIN', 'Hall', 'S', 10.9, 1.75, (1.3, .1, .3), .08),
    at('pfExitBoard', 'BOARD', 'Hall', 'S', 10.9, .75, (1.5, .1, .2), .08),
    at('pfExitExtraLock', 'LOCK', 'Hall', 'S', 10.45, 1.54, (.15, .1, .2), .08),
    at('pfCameraHall', 'CAMERA', 'Hall', 'N', 11.9, 2.6, (.15, .2, .15)),
    Thing('pfStormHall', 'STORM', 'Hall', 10.7, 2.3, 5.2, 180),
    at('pfServiceBell', 'BELL', 'Hall', 'E', 9.5, 1.5, (.2, .2, .3)),
    at('pfNewspaper', 'NEWSPAPER', 'Hall', 'E', 7.35, .8, (.3, .3, .05), .2),
    Thing('pfVaseHall', 'DROPPING_OBJECT', 'Hall', 9.74, 9.98, .98, 0, (.25, .25, .4)),
    # Parlour: pipe, lighter, then the glove.
    at('pfFireplace', 'FIREPLACE', 'Parlour', 'W', 4.8, size=(1.7, .5, 1.3)),
    Thing('pfVaseParlour', 'DROPPING_OBJECT', 'Parlour', 3.7, 4.82, .62, -90, (.25, .25, .4)),
    at('pfSideboard', 'LOCKER', 'Dining', 'N', 4.7, size=(1.4, .5, .95)),
    at('pfChinaCabinet', 'LOCKER', 'Dining', 'E', 9.0, size=(1.1, .45, 1.9)),
    at('pfNoteBells', 'NOTE', 'Passage', 'E', 10.9, 1.5, (.3, .02, .3)),
    at('pfFridge', 'FRIDGE', 'Kitchen', 'N', 17.4, size=(.8, .7, 1.7)),
    at('pfKitchenLocker', 'LOCKER', 'Kitchen', 'S', 15.6, size=(1.2, .55, .9)),
    at('pfLatch', 'LATCH', 'Kitchen', 'E', 9.2, 2.3, (.3, .15, .3)),
    at('pfShelf', 'SHELF', 'Library', 'E', 6.7, 1.9, (1.0, .3, .4)),
    at('pfSafe', 'PIN_CODE_LOCKER', 'Study', 'E', 2.6, .6, (.5, .45, .5)),
    at('pfSecurityScreen', 'SECURITY_CAMERA_SCREEN', 'Study', 'E', 6.65, .8, (.5, .45, .45)),
    Thing('pfMovingBoard', 'MOVING_BOARD', 'Study', 17.7, 7.4, 0, 0, (1.1, .06, 1.1)),
    at('pfStudyDrawer', 'LOCKER', 'Study', 'W', 6.4, size=(.9, .5, .8)),
    at('pfDiary', 'MULTI_PAGE_DAIRY', 'Study', 'E', 4.9, .785, (.2, .3, .05), 1.1),

    at('pfCalendar', 'CALENDAR', 'Bedroom', 'E', 5.1, 1.6, (.5, .03, .6)),
    at('pfLockedDrawer', 'LOCKER', 'Bedroom', 'S', 5.0, size=(.9, .5, .8)),
    at('pfNoteBedroom', 'NOTE', 'Bedroom', 'N', 4.55, .62, (.2, .3, .02), .25),
    at('pfRuneTeddy', 'RUNE', 'Nursery', 'E', 7.2, .9, (.45, .1, .5)),
    at('pfRuneRabbit', 'RUNE', 'Nursery', 'E', 8.0, .9, (.45, .1, .5)),
    at('pfRuneMonkey', 'RUNE', 'Nursery', 'E', 8.8, .9, (.45, .1, .5)),
    at('pfClownBox', 'JUMPING_CLOWN', 'Nursery', 'N', 4.6, .55, (.3, .3, .5), .15),
    at('pfToyChest', 'LOCKER', 'Nursery', 'S', 5.4, size=(.9, .5, .55)),
    at('pfMirror', 'MIRROR', 'Bathroom', 'N', 5.2, 1.3, (.6, .12, .8)),
    at('pfVent', 'METAL_GRID', 'Bathroom', 'S', 4.4, .25, (.5, .3, .4)),
    at('pfBathCabinet', 'LOCKER', 'Bathroom', 'N', 6.6, size=(.6, .4, 1.0)),
    at('pfLockedVanity', 'LOCKER', 'Master', 'S', 13.4, size=(.9, .5, .8)),
    at('pfMasterChest', 'LOCKER', 'Master', 'N', 14.4, size=(1.1, .5, .9)),
    Thing('pfStormMaster', 'STORM', 'Master', 17.2, 2.3, 1.8, 180),
    at('pfPinCode', 'PIN_CODE', 'Corridor', 'N', 17.0, 1.5, (.5, .02, .3)),
    Thing('pfMannequin', 'TRACKING_HEAD', 'Sewing', 13.45, 9.3, 0, 40, (.5, .5, 1.7)),
    at('pfSewingLocker', 'LOCKER', 'Sewing', 'W', 8.6, size=(1.0, .45, .9)),
    Thing('pfAtticLadder', 'STAIRS', 'Sewing', 17.2, 10.6, 0, -90, (.6, .5, 3.1)),

    Thing('pfCoffin', 'COFFIN', 'Ritual', 17.2, 5.6, 0, -90, (.8, 2.0, .7)),
    Thing('pfPedestalCoffin', 'PEDESTAL_COFFIN', 'Ritual', 17.2, 3.75, 0, -60, (.5, .5, 1.1)),
    Thing('pfRitualDarkBook', 'RITUAL_DARK_BOOK', 'Ritual', 14.6, 5.8, 0, -90, (.6, .5, 1.1)),
    at('pfCandleWall_1', 'CANDLE', 'Ritual', 'S', 13.6, 1.3, (.15, .15, .4)),
    at('pfCandleWall_2', 'CANDLE', 'Ritual', 'S', 15.4, 1.3, (.15, .15, .4)),
    at('pfCandleWall_3', 'CANDLE', 'Ritual', 'N', 14.6, 1.3, (.15, .15, .4)),
    at('pfLoftBoard', 'BOARD', 'Loft', 'S', 10.8, .3, (.9, .1, .6)),
    at('pfNoteLoft', 'NOTE', 'Loft', 'E', 7.0, 1.4, (.2, .02, .3)),

    # Sewer: fuse, belt and tape, switch, valve; then the ladder, and a saw for the lattice.
    at('pfFuseBox', 'FUSE_BOX', 'Workshop', 'N', 15.3, 1.2, (.5, .2, .7)),
    at('pfWorkbench', 'CRAFTING_OBJECT', 'Workshop', 'W', 7.4, size=(1.8, .7, .9)),
    at('pfElectricBench', 'CRAFTING_OBJECT', 'Workshop', 'W', 11.6, size=(1.6, .7, .9)),
    at('pfAmmoBox', 'AMMO_BOX', 'Workshop', 'E', 10.8, .9, (.35, .25, .2), .1),
    at('pfCameraBoiler', 'CAMERA', 'Boiler', 'N', 13.3, 2.3, (.15, .2, .15)),
    at('pfSwitch', 'SWITCH', 'Boiler', 'E', 12.3, 1.3, (.3, .15, .4)),
    at('pfSeweragTube', 'VALVE', 'Boiler', 'N', 10.8, size=(1.0, .5, 1.4)),
    at('pfLever', 'LEVER', 'Boiler', 'E', 7.6, 1.0, (.2, .2, .5)),
    Thing('pfBarrier', 'BARRIER', 'Boiler', 14.3, 9.6, 0, -90, (1.2, .1, 2.2)),
    at('pfPumpDevice', 'PUMP', 'Cistern', 'W', 7.65, size=(1.2, .9, 1.3)),
    Thing('pfWater', 'WATER', 'Cistern', 4.7, 10.5, -.27, 0, (3.0, 3.0, .02)),
    Thing('pfInteractStairs', 'STAIRS', 'Sewer', 4.7, 9.0, 0, 180, (.6, .2, 3.0)),
    Thing('pfSewerLattice', 'LATTICE', 'Sewer', 4.7, 17.5, 0, 0, (1.6, .1, 2.2)),
    at('pfCell', 'CELL', 'Wine', 'W', 5.8, size=(1.0, .9, 1.2)),
    Thing('pfCellPadlock', 'LOCK', 'Wine', 2.95, 5.5, .6, 90, (.1, .1, .15)),
    # The rat sits on the ledge behind the basin; its hoard can be seen from the other side.
    Thing('pfRatDish', 'RAT_DISH', 'Cistern', 6.9, 12.7, 0, 90, (.3, .3, .1)),
    Thing('Rat', 'RAT', 'Cistern', 4.9, 12.55, 0, 90, (.3, .6, .3)),
    at('pfNewsScrap', 'NOTE', 'Vault', 'S', 9.75, 1.4, (.2, .02, .3)),
    at('pfVaseVault', 'DROPPING_OBJECT', 'Vault', 'E', 5.15, 1.05, (.25, .25, .4), .45),
]


@dataclass
class Hide:
    """A hiding place: where the player crouches, and where he steps out."""
    name: str
    kind: str
    room: str
    inside: tuple
    outside: tuple
    look: float = None                                   # degrees; direction in which the player looks from inside, if not towards the way out


HIDES = [
    Hide('HideTable', 'HIDE_AREA', 'Dining', (4.7, 10.4), (6.2, 10.4)),
    Hide('HideArmoire', 'CUPBOARD', 'Parlour', (2.75, 7.25), (2.75, 6.3)),
    Hide('HideLarder', 'CUPBOARD', 'Kitchen', (12.75, 9.5), (13.6, 9.5)),
    Hide('HideDesk', 'HIDE_AREA', 'Study', (18.6, 4.9), (17.3, 5.6), -68),
    Hide('HideWardrobe', 'CUPBOARD', 'Bedroom', (6.6, 2.3), (6.6, 3.3)),
    Hide('HideBed', 'BED', 'Master', (18.8, 4.1), (17.0, 4.9)),
    Hide('HideCloset', 'CUPBOARD', 'Sewing', (18.3, 8.9), (17.4, 8.9)),
    Hide('HideTrunk', 'CUPBOARD', 'Loft', (5.4, 8.6), (6.4, 8.6)),
    Hide('HideBarrels', 'HIDE_AREA', 'Wine', (6.9, 2.5), (5.8, 2.9)),
    Hide('HideLocker', 'CUPBOARD', 'Workshop', (18.3, 8.2), (17.4, 8.2)),
    Hide('HideCabinet', 'CUPBOARD', 'Cistern', (7.1, 7.55), (6.2, 7.7)),
]

STARTS = {                                               # where player, monster and single tools appear
    'playerBed': ('Bedroom', 4.5, 4.6, 0, 0), 'monsterLair': ('Lair', 18.2, 3.8, 0, -90),
    'flashlightPlace': ('Bedroom', 4.75, 5.95, .62, 0), 'treePlace': ('Parlour', 2.7, 2.7, 0, 0), 'pfTutorialPointDoor': ('Bedroom', 6.9, 3.5, 0, 90),
}

LEDGE = ('Gallery', (10.7, 4.1), ('Hall', (10.7, 3.2)))   # broken railing, where the player can jump down into the hall
CREAKS = {'CreakGallery': ('Gallery', 10.7, 9.0), 'CreakLoft': ('Loft', 9.6, 6.0), 'CreakPassage': ('Passage', 9.8, 11.7)}       # the monster hears these boards
DARK = {'DarkCorridor': ('Corridor', (12.4, 6.4, 20.0, 7.6)), 'DarkLumber': ('Lumber', (12.4, 8.6, 18.4, 11.8))}

GAPS = {                                                 # narrow gaps between furniture, closed for walkers: a running player would get stuck in them
    'Hall': [(7.6, 2.0, 8.43, 2.35)],
    'Parlour': [(6.78, 4.75, 7.4, 5.16)],
    'Dining': [(6.95, 7.8, 7.4, 8.4), (6.3, 12.85, 7.4, 13.0)],
    'Kitchen': [(16.38, 12.45, 17.0, 13.0)],
    'Study': [(16.4, 4.3, 16.72, 4.75)],
    'Gallery': [(7.6, 12.78, 9.2, 13.0)],
    'Bedroom': [(2.0, 5.7, 2.65, 6.2), (2.0, 2.0, 2.6, 2.54)],
    'Nursery': [(3.5, 9.2, 4.2, 9.6), (2.0, 6.4, 2.63, 8.65)],
    'Bathroom': [(2.82, 12.72, 4.9, 13.0), (5.5, 12.5, 6.28, 13.0)],
    'Master': [(12.4, 2.0, 12.95, 2.54), (13.5, 5.7, 13.83, 6.2), (19.54, 5.73, 20.0, 6.2)],
    'Sewing': [(18.0, 7.8, 18.6, 8.3), (12.4, 9.1, 13.25, 9.55), (12.9, 8.95, 13.25, 9.1), (13.5, 12.2, 14.13, 12.6), (12.4, 12.5, 13.5, 12.6), (17.05, 12.55, 17.3, 13.0)],
    'Loft': [(5.0, 3.2, 7.5, 3.62), (5.0, 4.3, 5.2, 4.62)],
    'Ritual': [(17.95, 7.9, 18.4, 8.4), (16.6, 3.2, 18.4, 3.5)],
    'Lumber': [(14.3, 8.6, 14.89, 9.0), (16.4, 11.4, 16.6, 11.8)],
    'Wine': [(2.0, 6.3, 3.0, 6.8), (2.0, 2.1, 2.3, 2.77)],
    'Boiler': [(13.5, 5.8, 14.2, 6.85)],
    'Workshop': [(14.4, 5.8, 15.3, 6.5), (17.6, 5.8, 18.2, 6.45), (14.4, 12.4, 15.08, 13.4)],
    'Lair': [(12.4, 2.0, 13.27, 2.9), (13.27, 2.0, 15.1, 2.45)],
}

SPAWNS = {                                               # where tools and buttons may lie openly: room, x, y, height
    'SpawnOpen': [
        ('Hall', 11.95, 7.75, .8), ('Hall', 9.35, 10.0, .8), ('Parlour', 3.72, 5.26, .45), ('Parlour', 7.2, 6.35, 1.29), ('Parlour', 5.15, 5.45, .48),
        ('Dining', 3.75, 10.55, .77), ('Dining', 5.65, 10.25, .77), ('Passage', 11.3, 12.72, .8), ('Kitchen', 14.95, 10.5, .78), ('Kitchen', 16.2, 10.1, .78),
        ('Kitchen', 14.15, 12.65, .92), ('Library', 13.87, 2.58, .65), ('Library', 14.75, 2.62, .48), ('Study', 18.45, 5.2, .79), ('Study', 18.45, 4.45, .79),
        ('Gallery', 9.3, 12.78, .8), ('Gallery', 11.85, 9.2, .47), ('Bedroom', 3.1, 4.3, .02), ('Bedroom', 2.38, 5.42, .47), ('Nursery', 4.28, 9.4, .55),
        ('Nursery', 5.1, 8.6, .02), ('Bathroom', 4.9, 12.0, .02), ('Master', 19.75, 5.35, .63), ('Master', 15.7, 3.0, .02), ('Sewing', 15.3, 9.93, .79),
        ('Sewing', 15.75, 12.35, .76), ('Loft', 9.65, 3.72, .84), ('Ritual', 18.1, 7.6, .42), ('Lumber', 15.2, 9.1, .84), ('Vault', 11.8, 2.45, .5),
        ('Vault', 11.0, 2.4, .8), ('Wine', 4.6, 4.25, .75), ('Wine', 2.5, 2.5, .06), ('Cistern', 5.22, 7.2, .5), ('Boiler', 9.5, 13.0, .42),
        ('Workshop', 16.6, 12.9, .9), ('Lair', 13.65, 5.15, .42),
    ],
    'SpawnButtons': [
        ('Parlour', 3.34, 2.67, .5), ('Dining', 6.9, 12.6, .02), ('Kitchen', 13.1, 12.5, .7), ('Library', 13.5, 7.02, .11),
        ('Nursery', 2.95, 8.4, .02), ('Corridor', 19.6, 6.6, .02), ('Loft', 11.8, 11.3, .42), ('Vault', 8.2, 2.6, .02),
    ],
}
