"""Clay: a body is formed by adding soft shapes to a distance grid or carving them out of it, and then turned into a fine mesh."""
import numpy as np
from scipy import ndimage
from skimage.measure import marching_cubes


class Clay:
    def __init__(self, low, high, cell):
        self.low, self.cell = np.array(low, np.float32), cell
        self.distance = np.full(np.ceil((np.array(high) - low) / cell).astype(int), .2, np.float32)

    def _block(self, low, high, pad):
        shape = self.distance.shape
        a = np.clip(((np.array(low) - pad - self.low) / self.cell).astype(int), 0, shape)
        b = np.clip(((np.array(high) + pad - self.low) / self.cell).astype(int) + 2, 0, shape)
        axes = [self.low[i] + self.cell * np.arange(a[i], b[i], dtype=np.float32) for i in range(3)]
        return tuple(slice(i, j) for i, j in zip(a, b)), np.meshgrid(*axes, indexing='ij', sparse=True)

    def _blend(self, part, new, soft, carve):
        old = self.distance[part]
        sign = -1 if carve else 1
        share = np.clip(.5 + .5 * (new - sign * old) / soft, 0, 1)
        self.distance[part] = sign * (new * (1 - share) + sign * old * share - soft * share * (1 - share))

    def limb(self, a, b, radius_a, radius_b, soft=.02, carve=False):
        a, b = np.array(a, np.float32), np.array(b, np.float32)
        widest = max(radius_a, radius_b)
        part, p = self._block(np.minimum(a, b) - widest, np.maximum(a, b) + widest, soft * 2 + .03)
        along = b - a
        t = np.clip(sum((p[i] - a[i]) * along[i] for i in range(3)) / (along @ along), 0, 1)
        away = np.sqrt(sum((p[i] - a[i] - t * along[i]) ** 2 for i in range(3)))
        self._blend(part, away - (radius_a + (radius_b - radius_a) * t), soft, carve)

    def chain(self, points, radii, soft=.02):
        for a, b, radius_a, radius_b in zip(points, points[1:], radii, radii[1:]):
            self.limb(a, b, radius_a, radius_b, soft)

    def ball(self, centre, radii, soft=.02, carve=False):
        r = np.array(radii if np.ndim(radii) else [radii] * 3, np.float32)
        part, p = self._block(np.array(centre) - r, np.array(centre) + r, soft * 2 + .03)
        q = np.sqrt(sum(((p[i] - centre[i]) / r[i]) ** 2 for i in range(3)))
        slope = np.sqrt(sum(((p[i] - centre[i]) / r[i] ** 2) ** 2 for i in range(3)))
        self._blend(part, q * (q - 1) / np.maximum(slope, 1e-4), soft, carve)

    def emboss(self, low, high, relief):
        """Raises the surface between two corners. relief(x, y, z): by how many metres."""
        part, p = self._block(low, high, 0)
        self.distance[part] -= relief(*p)

    def mesh(self, smooth=.6):
        """Returns vertices, triangles, and for each vertex how far it stands out: above 0 on ridges, below 0 in folds."""
        v, f, _, _ = marching_cubes(ndimage.gaussian_filter(self.distance, smooth), 0)
        a, b, c = v[f[:, 0]], v[f[:, 1]], v[f[:, 2]]
        if (a * np.cross(b, c)).sum() < 0:                       # the triangles face inwards: turn them, or the game would not draw them
            f = f[:, ::-1]
        ridge = ndimage.map_coordinates(ndimage.gaussian_filter(self.distance, 3), v.T, order=1) / self.cell
        return v * self.cell + self.low, f, ridge


def noise(points, size, seed=0, octaves=4, rough=.55):
    """Soft noise from -1 to 1 at each point. size: metres of a blob, one number or one for each axis."""
    grid = np.random.default_rng(seed).standard_normal((24, 24, 24)).astype(np.float32) * .55
    total, weight, p = 0, 1, np.asarray(points, np.float64) / size
    for octave in range(octaves):
        total = total + weight * ndimage.map_coordinates(grid, (p.T + octave * 7.3) % 24, order=2, mode='grid-wrap')
        weight *= rough
        p = p * 2.03
    return np.clip(total, -1, 1)


def ramp(x, start, end):
    """0 at start, 1 at end, soft at both."""
    t = np.clip((x - start) / (end - start), 0, 1)
    return t * t * (3 - 2 * t)


def normals(v, f):
    n = np.zeros_like(v, np.float64)
    face = np.cross(v[f[:, 1]] - v[f[:, 0]], v[f[:, 2]] - v[f[:, 0]])
    for i in range(3):
        for axis in range(3):
            n[:, axis] += np.bincount(f[:, i], face[:, axis], len(v))
    return n / np.maximum(np.linalg.norm(n, axis=1, keepdims=True), 1e-12)
