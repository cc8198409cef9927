"""Removes faces that nobody can ever see: backs at a wall, undersides on a floor, and everything inside another object."""
import bmesh
import numpy as np
from mathutils.bvhtree import BVHTree

BEHIND, BEFORE = .002, .012                              # a face is covered by one that lies up to so many metres behind or before it
INSET = .04


def drop(objects):
    """Removes the hidden faces of objects that already stand in their final places. Returns their number."""
    points, faces, normals, starts = [], [], [], []
    for thing in objects:
        starts.append(len(faces))
        first, place, turn = len(points), thing.matrix_world, thing.matrix_world.to_3x3()
        points += [place @ vertex.co for vertex in thing.data.vertices]
        faces += [[first + corner for corner in face.vertices] for face in thing.data.polygons]
        normals += [(turn @ face.normal).normalized() for face in thing.data.polygons]
    tree = BVHTree.FromPolygons(points, faces)

    def covered(spot, normal, own):
        start, left = spot - normal * BEHIND, BEHIND + BEFORE
        while left > 0:
            hit, _, index, distance = tree.ray_cast(start, normal, left)
            if hit is None:
                return False
            if index != own and normals[index].dot(normal) < -.95:
                return True
            start, left = hit + normal * 1e-5, left - distance - 1e-5
        return False

    def inside(spot, normal):
        """Whether the spot is enclosed: rays in all directions hit the backs of surfaces. Both sides of the face count, because folds of cloth show both."""
        across = normal.orthogonal()
        other = normal.cross(across)
        for side in (normal, -normal):
            for way in (side, side + across, side - across, side + other, side - other):
                way = way.normalized()
                hit, _, index, _ = tree.ray_cast(spot + side * 5e-4, way)
                if hit is None or normals[index].dot(way) <= 0:
                    return False
        return True

    def hidden(number):
        corners, normal = [points[corner] for corner in faces[number]], normals[number]
        middle = sum(corners[1:], corners[0].copy()) / len(corners)
        return all(covered(spot, normal, number) or inside(spot, normal) for spot in (middle, *(corner.lerp(middle, INSET) for corner in corners)))
    gone = 0
    for thing, start in zip(objects, starts):
        keep = np.array([not hidden(start + i) for i in range(len(thing.data.polygons))])
        gone += len(keep) - keep.sum()
        cut(thing.data, keep)
    return gone


def cut(mesh, keep):
    """Removes faces. The other faces keep the normals of their corners: Blender would compute new ones where a neighbour is gone."""
    mesh.calc_normals_split()
    normals = np.empty(len(mesh.loops) * 3, np.float32)
    mesh.loops.foreach_get('normal', normals)
    counts = np.empty(len(mesh.polygons), np.int32)
    mesh.polygons.foreach_get('loop_total', counts)
    normals = normals.reshape(-1, 3)[np.repeat(keep, counts)]
    work = bmesh.new()
    work.from_mesh(mesh)
    work.faces.ensure_lookup_table()
    bmesh.ops.delete(work, geom=[work.faces[i] for i in np.flatnonzero(~keep)], context='FACES')
    work.to_mesh(mesh)
    work.free()
    mesh.normals_split_custom_set(normals)
