"""Materials of small things: colour and roughness, and for some a texture (surfaces.py). Vertex tints vary them."""
import os

from kit import CONTENT

PLAIN = {   # name: (sRGB colour, roughness, how much it reflects the flashlight)
    'bone': ('#A4916A', .34), 'brass': ('#A07A3C', .32), 'copper': ('#94573A', .34), 'rubber': ('#22201F', .62), 'plastic': ('#2B2A2C', .38),
    'wax': ('#BCA97E', .42), 'felt': ('#8A7A66', .95), 'silver': ('#8E9093', .24), 'coal': ('#141211', .80), 'ratEye': ('#3A1409', .05, 5),
    'mirror': ('#5E676A', .22, .6), 'ceramic': ('#AFA898', .14), 'paper': ('#A2916A', .85), 'string': ('#8C7448', .9),
}
GLOWING = {'redLight': '#FF2A12', 'greenLight': '#4CFF5A', 'runeLight': '#FF4A1E', 'sparkLight': '#9FC8FF', 'glint': '#FFE9B0', 'wayLight': '#B87A35',
           'waypointFree': '#5A8CFF', 'waypointNext': '#FFC83C', 'waypointTrap': '#FF4030'}
OWN = {                                                      # materials that need a line of their own
    'monitor': '<material shader="plain" color="#101613FF"/>',
    'water': '<material shader="glass" color="#1C2A20D8"/>',
}
WALLPAPERS = {'Green': 'paper_moss', 'Red': 'paper_wine', 'Blue': 'paper_stars', 'Frost': 'paper_frost'}
FOLDER = os.path.join(CONTENT, 'World', 'Materials')


def write():
    os.makedirs(FOLDER, exist_ok=True)
    for name, (colour, rough, *back) in PLAIN.items():
        mirror = f'<set name="_Mirror" value="{back[0]}"/>' if back else ''
        look = f'color="{colour}FF"><set name="_Roughness" value="{rough}"/>'
        if os.path.exists(os.path.join(FOLDER, name + '_c.png')):
            look = f'main="World/Materials/{name}_c" normal="World/Materials/{name}_n">'
        with open(os.path.join(FOLDER, name + '.material.xml'), 'w') as file:
            file.write(f'<material shader="lit" {look}{mirror}</material>\n')
    for name, text in {**{name: f'<material shader="glow" color="{colour}FF"/>' for name, colour in GLOWING.items()}, **OWN}.items():
        with open(os.path.join(FOLDER, name + '.material.xml'), 'w') as file:
            file.write(text + '\n')
    papers = os.path.join(CONTENT, 'World', 'Wallpaper')
    os.makedirs(papers, exist_ok=True)
    for name, picture in WALLPAPERS.items():
        with open(os.path.join(papers, f'mtWall{name}.material.xml'), 'w') as file:
            file.write(f'<material shader="lit" main="Textures/{picture}_c" normal="Textures/{picture}_n"/>\n')


def linear(colour):
    """The colour #RRGGBB in linear light."""
    parts = (int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5))
    return tuple(p / 12.92 if p <= .04045 else ((p + .055) / 1.055) ** 2.4 for p in parts)


if __name__ == '__main__':
    write()
