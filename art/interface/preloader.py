"""The picture that players see while the game loads: the laid table, with the monster behind it. Taken with the game's own renderer.

art/make preloader
"""
import os
import subprocess

from PIL import Image

ROOT = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))

subprocess.run([os.path.join(ROOT, 'art/view/run'), 'World/House/pfHouse', 'size:1920x1080',
                'preloader:-7.05,1.6,-12.65:-3.9,0.75,-8.6',
                'with:World/Monster/mdMonster:-5.0,0,-7.5:205:idle:0.3', 'dark:Parlour'], check=True)
# A palette would break the soft light on cloth and walls into blotches.
Image.open(os.path.join(ROOT, 'art/build/pfHouse-preloader.png')).convert('RGB').save(
    os.path.join(ROOT, 'content/Embeded/Preloader/txPreloader.png'), optimize=True)
