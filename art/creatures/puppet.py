"""A skeleton that is posed in plain numbers: turns about the figure's own axes, feet and hands placed by inverse kinematics.

The figure faces -y. Turns are degrees (x+ bends forward, y+ leans to its left, z+ turns to its left) on top of the parent's.
"""
import math

import bpy
from mathutils import Euler, Matrix, Quaternion, Vector

from creatures.clay import ramp

FRAMES = 30                                                  # a second


def wave(t, times=1, late=0):
    return math.sin(math.tau * (t * times - late))


def bump(t, at, width):
    return math.exp(-((t - at) / width) ** 2)


def rise(t, start, end):
    return float(ramp(t, start, end))


def step(t, reach_front, reach_back, stance, lift):
    """A walking foot: where its ball is along the way, its height and its pitch. On the ground it moves back at a steady speed."""
    if t < stance:
        share = t / stance
        return -reach_front + (reach_front + reach_back) * share, 0, 52 * rise(share, .55, 1)
    share = (t - stance) / (1 - stance)
    speed = (reach_front + reach_back) / stance * (1 - stance)
    h = share
    along = ((2 * h ** 3 - 3 * h ** 2 + 1) * reach_back + (h ** 3 - 2 * h ** 2 + h) * speed
             - (-2 * h ** 3 + 3 * h ** 2) * reach_front + (h ** 3 - h ** 2) * speed)
    return along, lift * math.sin(math.pi * share) ** 1.3, 52 * (1 - rise(share, 0, .55)) - 10 * bump(share, .75, .18)


class Pose:
    def __init__(self, **turns):
        self.turns, self.shift, self.limbs, self.held = {}, Vector((0, 0, 0)), [], {}
        self.add(**turns)

    def add(self, **turns):
        """Turns bones further: arm_L=(x, y, z)."""
        for name, turn in turns.items():
            bone = name[:-2] + '.' + name[-1] if name[-2:] in ('_L', '_R') else name
            self.turns[bone] = tuple(a + b for a, b in zip(self.turns.get(bone, (0, 0, 0)), turn))
        return self

    def hold(self, bone, turn):
        """Gives a bone a rotation in the world, independent of its parents."""
        self.held[bone] = turn
        return self

    def reach(self, upper, lower, end, target, pole, turn=None, on=None):
        """Bends the bones upper and lower so that the bone end starts at the target. pole: where the joint points. turn: rotation of end in the world.

        on: an earlier bone with which the target moves; the target is then a place in the rest pose.
        """
        self.limbs.append((upper, lower, end, Vector(target), Vector(pole), turn, on))
        return self


def turned(turn):
    return Euler([math.radians(a) for a in turn], 'YXZ').to_quaternion()       # lower an arm first, then swing it


def frame(x, normal):
    x, normal = x.normalized(), normal.normalized()
    return Matrix((x, normal.cross(x), normal)).transposed()


class Puppet:
    def __init__(self, name, bones):
        """bones: (name, head, tail, parent), parents first."""
        data = bpy.data.armatures.new(name)
        self.object = bpy.data.objects.new(name, data)
        bpy.context.collection.objects.link(self.object)
        bpy.context.view_layer.objects.active = self.object
        bpy.ops.object.mode_set(mode='EDIT')
        for bone, head, tail, parent in bones:
            edit = data.edit_bones.new(bone)
            edit.head, edit.tail = head, tail
            if parent:
                edit.parent = data.edit_bones[parent]
        bpy.ops.object.mode_set(mode='OBJECT')
        self.bones = [(bone, parent) for bone, _, _, parent in bones]
        self.head = {bone: Vector(head) for bone, head, _, _ in bones}
        self.rest = {b.name: b.matrix_local.to_quaternion() for b in data.bones}

    def solve(self, pose):
        """Absolute turn and head position of every bone."""
        turn, place = {}, {}
        fixed = {bone: turned(own) for bone, own in pose.held.items()}
        fixed.update({bone: Quaternion() for bone, _ in self.bones if bone == 'hair'})                 # hair always hangs down
        limbs = {upper: rest for upper, *rest in pose.limbs}
        for bone, parent in self.bones:
            if parent:
                place[bone] = place[parent] + turn[parent] @ (self.head[bone] - self.head[parent])
            else:
                place[bone] = self.head[bone] + pose.shift
            if bone in limbs:
                lower, end, target, pole, end_turn, on = limbs[bone]
                if on:
                    target = place[on] + turn[on] @ (target - self.head[on])
                fixed.update(self._bend(bone, place[bone], lower, end, target, pole, end_turn))
            own = turned(pose.turns.get(bone, (0, 0, 0)))
            turn[bone] = fixed.get(bone) or (turn[parent] @ own if parent else own)
        return turn, place

    def _bend(self, upper, start, lower, end, target, pole, end_turn):
        first, second = self.head[lower] - self.head[upper], self.head[end] - self.head[lower]
        a, b = first.length, second.length
        way = target - start
        length = min(max(way.length, abs(a - b) + .01), (a + b) * .9995)
        way.normalize()
        out = (pole - pole.dot(way) * way).normalized()
        cosine = (a * a + length * length - b * b) / (2 * a * length)
        joint = start + way * (a * cosine) + out * (a * math.sqrt(max(0, 1 - cosine * cosine)))
        tip = start + way * length
        rest_normal, normal = first.cross(second), (joint - start).cross(tip - joint)
        result = {}
        for bone, before, after in ((upper, first, joint - start), (lower, second, tip - joint)):
            result[bone] = (frame(after, normal) @ frame(before, rest_normal).transposed()).to_quaternion()
        if end_turn is not None:
            result[end] = turned(end_turn)
        return result

    def clip(self, name, seconds, pose_at, loop=True):
        """Samples pose_at(0..1) into a clip of its own."""
        count = round(seconds * FRAMES)
        action = bpy.data.actions.new(name)
        self.object.animation_data_create().action = action
        before = {}
        for index in range(count + 1):
            pose = pose_at(0 if loop and index == count else index / count)
            turn, _ = self.solve(pose)
            for bone, parent in self.bones:
                own = (turn[parent].inverted() @ turn[bone]) if parent else turn[bone]
                rest = self.rest[bone]
                rotation = rest.inverted() @ own @ rest
                if bone in before and rotation.dot(before[bone]) < 0:
                    rotation.negate()
                before[bone] = rotation
                target = self.object.pose.bones[bone]
                target.rotation_mode = 'QUATERNION'
                target.rotation_quaternion = rotation
                target.keyframe_insert('rotation_quaternion', frame=index)
            root = self.object.pose.bones[self.bones[0][0]]
            root.location = self.rest[root.name].inverted() @ pose.shift
            root.keyframe_insert('location', frame=index)
        track = self.object.animation_data.nla_tracks.new()
        track.name = name
        track.strips.new(name, 0, action).name = name
        self.object.animation_data.action = None             # or the last clip would be exported twice
        for bone in self.object.pose.bones:
            bone.rotation_quaternion, bone.location = Quaternion(), Vector()
