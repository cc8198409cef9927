"""Writes a material file for each surface, and those of things that shine or let light through."""
import os

from kit import TEXTURES

SPECIAL = {
    'sky': '<material shader="sky" main="Textures/sky_c" color="#8C8C8CFF"/>',
    'shade': '<material shader="glow" color="#FFB060FF"/>',
    'flame': '<material shader="glow" color="#FFA040FF"/>',
    'glass': '<material shader="glass" color="#9FB4B830"/>',
}


def write(surfaces):
    files = {name: f'<material shader="lit" main="Textures/{name}_c" normal="Textures/{name}_n"/>' for name in surfaces}
    for name, text in {**files, **SPECIAL}.items():
        with open(os.path.join(TEXTURES, name + '.material.xml'), 'w') as file:
            file.write(text + '\n')
