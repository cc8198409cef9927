"""Makes things. blender -b --factory-startup --python art/things/make.py [-- part of a name ...]"""
import importlib
import os
import pkgutil
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from kit import arguments
from things import materials, props, surfaces
from things.making import MODELS, make

for module in pkgutil.iter_modules(props.__path__):
    importlib.import_module('things.props.' + module.name)


def chosen(words):
    return [path for path in MODELS if not words or any(word.lower() in path.lower() for word in words)]


if __name__ == '__main__':
    surfaces.make()
    materials.write()
    for path in chosen(arguments()):
        print(f'{path}: {make(path)} triangles', flush=True)
