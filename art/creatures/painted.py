"""Pictures painted with numpy: colour with roughness in the alpha channel, and a normal map from heights."""
import numpy as np
from scipy import ndimage
from scipy.spatial import cKDTree

from kit.tiles import save, srgb


class Canvas:
    """Rows run from the top; u and v are texture places (v up)."""
    def __init__(self, width, height):
        self.u, self.v = np.meshgrid((np.arange(width) + .5) / width, 1 - (np.arange(height) + .5) / height)
        self.colour = np.zeros((height, width, 3))
        self.rough, self.height = np.full((height, width), .6), np.zeros((height, width))

    def layer(self, colour, share, rough=None, height=0):
        """Mixes a colour (linear light) into the picture. share: its strength at each point."""
        share = np.clip(share, 0, 1)
        self.colour += (np.asarray(colour) - self.colour) * share[..., None]
        if rough is not None:
            self.rough += (rough - self.rough) * share
        self.height = self.height + height * share
        return self

    def noise(self, u_size, v_size, seed=0, octaves=5, rough=.55):
        """Seamless noise about 0 (-1 to 1); sizes are cells across the picture."""
        total, weight, rnd = 0, 1, np.random.default_rng(seed)
        for _ in range(octaves):
            grid = rnd.standard_normal((max(2, round(v_size)), max(2, round(u_size)))) * .6
            total = total + weight * ndimage.map_coordinates(grid, (self.v * grid.shape[0], self.u * grid.shape[1]), order=2, mode='grid-wrap')
            u_size, v_size, weight = u_size * 2, v_size * 2, weight * rough
        return np.clip(total, -1, 1)

    def cells(self, count, seed=0, aspect=1):
        """Distance to the nearest border of random cells, in cell sizes."""
        spots = np.random.default_rng(seed).random((count, 2)) * (1, aspect)
        near, _ = cKDTree(spots).query(np.stack([self.u, self.v * aspect], -1), k=2)
        return (near[..., 1] - near[..., 0]) * np.sqrt(count / aspect)

    def save(self, path, relief):
        save(np.dstack([srgb(self.colour), self.rough]), f'{path}_c.png')
        dx = (np.roll(self.height, -1, 1) - np.roll(self.height, 1, 1)) * relief
        dy = (np.roll(self.height, 1, 0) - np.roll(self.height, -1, 0)) * relief
        n = np.dstack([-dx, -dy, np.ones_like(dx)])
        save(n / np.linalg.norm(n, axis=-1, keepdims=True) * .5 + .5, f'{path}_n.png')

