"""Blender's shader nodes written as Python expressions.

    g = Graph('oak')
    board = (g.v * 12).floor()
    g.color = g.mix(g.rgb(.2, .1, .05), g.rgb(.4, .25, .1), g.noise(3, 60, offset=board))

Noise is sampled on a torus in four dimensions, so each tile repeats without a seam.
"""
import math

import bpy


class Val:
    """A node's output with arithmetic."""
    def __init__(self, graph, socket):
        self.graph, self.socket = graph, socket

    def _do(self, operation, *others, clamp=False):
        return self.graph.math(operation, self, *others, clamp=clamp)

    def __add__(self, other): return self._do('ADD', other)
    def __sub__(self, other): return self._do('SUBTRACT', other)
    def __rsub__(self, other): return self.graph.math('SUBTRACT', other, self)
    def __mul__(self, other): return self._do('MULTIPLY', other)
    def __truediv__(self, other): return self._do('DIVIDE', other)
    def __pow__(self, other): return self._do('POWER', other)
    __radd__, __rmul__ = __add__, __mul__

    def floor(self): return self._do('FLOOR')
    def fract(self): return self._do('FRACT')
    def abs(self): return self._do('ABSOLUTE')
    def sqrt(self): return self._do('SQRT')
    def sin(self): return self._do('SINE')
    def cos(self): return self._do('COSINE')
    def min(self, other): return self._do('MINIMUM', other)
    def max(self, other): return self._do('MAXIMUM', other)
    def above(self, other): return self._do('GREATER_THAN', other)
    def clamp(self): return self._do('ADD', 0.0, clamp=True)

    def step(self, start, end):
        """Smooth step from 0 at start to 1 at end; start may lie above end."""
        node = self.graph.node('ShaderNodeMapRange')
        node.interpolation_type = 'SMOOTHSTEP'
        self.graph.link(self, node.inputs['Value'])
        falls = start > end
        node.inputs['From Min'].default_value, node.inputs['From Max'].default_value = sorted((start, end))
        node.inputs['To Min'].default_value, node.inputs['To Max'].default_value = (1, 0) if falls else (0, 1)
        return Val(self.graph, node.outputs[0])


class Graph:
    """A surface: set color, rough and height (u and v run over the tile from 0 to 1)."""
    def __init__(self, name):
        self.material = bpy.data.materials.new(name)
        self.material.use_nodes = True
        self.tree = self.material.node_tree
        self.tree.nodes.clear()
        place, split = self.node('ShaderNodeUVMap'), self.node('ShaderNodeSeparateXYZ')
        self.tree.links.new(place.outputs[0], split.inputs[0])
        self.u, self.v = Val(self, split.outputs[0]), Val(self, split.outputs[1])
        self.color = self.rough = self.height = None

    def node(self, kind):
        return self.tree.nodes.new(kind)

    def link(self, value, socket):
        if isinstance(value, Val):
            self.tree.links.new(value.socket, socket)
        else:
            socket.default_value = value

    def math(self, operation, *values, clamp=False):
        node = self.node('ShaderNodeMath')
        node.operation, node.use_clamp = operation, clamp
        for value, socket in zip(values, node.inputs):
            self.link(value, socket)
        return Val(self, node.outputs[0])

    def rgb(self, red, green, blue):
        """A colour in linear light."""
        node = self.node('ShaderNodeRGB')
        node.outputs[0].default_value = (red, green, blue, 1)
        return Val(self, node.outputs[0])

    def mix(self, first, second, share):
        node = self.node('ShaderNodeMixRGB')
        for value, socket in zip((share, first, second), node.inputs):
            self.link(value, socket)
        return Val(self, node.outputs[0])

    def white(self, number):
        """A random value for each whole number."""
        node = self.node('ShaderNodeTexWhiteNoise')
        node.noise_dimensions = '1D'
        self.link(number + .37, node.inputs['W'])
        return Val(self, node.outputs['Value'])

    def noise(self, across, up, offset=0.0, detail=4.0, rough=.55, u=None, v=None):
        """Seamless noise from 0 to 1. across, up: number of its cells over the tile."""
        node = self.node('ShaderNodeTexNoise')
        node.noise_dimensions = '4D'
        self._torus(node, across, up, offset, u, v)
        node.inputs['Detail'].default_value, node.inputs['Roughness'].default_value = detail, rough
        return Val(self, node.outputs['Fac'])

    def cracks(self, across, up, offset=0.0, u=None, v=None):
        """Distance to the nearest border of random cells."""
        node = self.node('ShaderNodeTexVoronoi')
        node.voronoi_dimensions, node.feature = '4D', 'DISTANCE_TO_EDGE'
        self._torus(node, across, up, offset, u, v)
        return Val(self, node.outputs['Distance'])

    def _torus(self, node, across, up, offset, u, v):
        u, v = ((self.u if u is None else u) * math.tau, (self.v if v is None else v) * math.tau)
        wide, tall = across / math.tau, up / math.tau
        place = self.node('ShaderNodeCombineXYZ')
        self.link(u.cos() * wide + offset, place.inputs[0])
        self.link(u.sin() * wide, place.inputs[1])
        self.link(v.cos() * tall, place.inputs[2])
        self.link(v.sin() * tall, node.inputs['W'])
        self.tree.links.new(place.outputs[0], node.inputs['Vector'])
        node.inputs['Scale'].default_value = 1
