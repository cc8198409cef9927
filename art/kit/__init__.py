"""Tools that all art scripts share. Blender's (x, y, z) becomes (-x, z, -y) in the game; fronts look along -y here."""
import os

ART = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
CONTENT = os.path.join(os.path.dirname(ART), 'content', 'Embeded')
TEXTURES = os.path.join(CONTENT, 'Textures')
BUILD = os.path.join(ART, 'build')                       # previews and other things that are not shipped


def arguments():
    """The script's own arguments: what follows "--" on Blender's command line."""
    import sys
    return sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
