"""The interface's pictures and sounds: plates, frames, icons, clicks. Two pixels make one unit of the screen's 1920 x 1080.

blender -b --factory-startup --python art/interface/make.py
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from interface import icons, plates, sounds

plates.make()
icons.make()
sounds.make()
