"""The hands and sleeves of the handshake game, in greys that the game tints: skin and cloth.

    blender -b --factory-startup -P hands.py [-- NAME ...]

Pictures land in content/art/pictures. x to the right, y up, z to the viewer; a hand is about one unit long.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, '..', 'footballer', 'modelling'))
sys.dont_write_bytecode = True

import bpy
import numpy as np
from sculpt import box, capsule, chain, ellipsoid, surface, union

OUT = os.path.join(HERE, '..', 'pictures')
FRAME = 1.5     # units that a picture shows
SIZE = 512

# --- hands: fingers as lines of points with the radius of the first and the last ---

PALM = ((0, .22, 0), (.245, .29, .135))


def hand(p, fingers, thumb, palm=PALM, wrist=(0, -.2, 0)):
    body = ellipsoid(p, *palm)
    body = union(body, capsule(p, (0, .06, 0), wrist, .175, .15), .12)
    body = union(body, capsule(p, wrist, (0, -1.2, 0), .15, .165), .1)
    digits = None
    for points, root, tip in fingers:
        digit = chain(p, points, np.linspace(root, tip, len(points)), .03)
        digits = digit if digits is None else union(digits, digit, .016)
    body = union(body, digits, .07)
    return union(body, chain(p, thumb, np.linspace(.098, .074, len(thumb)), .05), .1)


def straight(spread, curl=0.0):
    """Four fingers upwards, fanned out by so much, bent towards the viewer by so much."""
    fingers = []
    for x, low, length, root in ((-.168, .36, .40, .071), (-.056, .40, .46, .074), (.058, .39, .42, .072),
                                 (.166, .33, .31, .064)):
        lean = x * spread
        middle = (x + lean * .5, low + length * (.5 - .06 * curl), .10 * curl)
        end = (x + lean, low + length * (1 - .30 * curl), .30 * curl)
        fingers.append((((x, low, 0), middle, end), root, root * .9))
    return fingers


OPEN = dict(fingers=straight(.12), thumb=((-.13, .12, .03), (-.29, .30, .06), (-.37, .50, .06)))
READY = dict(fingers=straight(.55, .15), thumb=((-.13, .12, .03), (-.32, .25, .08), (-.47, .39, .08)))
GRASP = dict(fingers=straight(.75, .55), thumb=((-.13, .12, .03), (-.33, .22, .10), (-.47, .34, .17)))


def flipped(p):
    return p * (1, -1, 1)


# Palm on palm: the lower hand in front, its fingers go round the other's edge; the other's tips come back to the front.
def lower(p):
    q = p - (0, -.30, .13)
    fingers = [(((x, y, .02), (x + .13, y + .15, .02), (x + .27, y + .22, -.10), (x + .26, y + .22, -.26)), .077, .07)
               for x, y in ((-.06, .46), (.04, .36), (.11, .25), (.15, .13))]
    return hand(q, fingers, ((-.13, .14, .03), (-.24, .36, .09), (-.17, .57, .11)))


def upper(p):
    q = flipped(p) - (0, -.30, -.13)
    fingers = [(((x, y, -.02), (x + .16, y + .12, 0), (x + .25, y + .17, .14), (x + .19, y + .18, .33),
                 (x + .05, y + .17, .37)), .075, .066)
               for x, y in ((.00, .62), (.05, .49), (.08, .36), (.08, .24))]
    return hand(q, fingers, ((-.13, .14, -.03), (-.28, .30, .08), (-.27, .50, .24)))


def sleeve(p):
    """From the bottom up to the wrist, with some folds near it."""
    folds = .014 * np.sin(p[:, 1] * 19 + p[:, 0] * 6) * np.clip((-.22 - p[:, 1]) / .1, 0, 1) * np.clip((p[:, 1] + 1.0) / .4, 0, 1)
    tube = union(capsule(p, (0, -.12, 0), (0, -1.05, 0), .225, .275), capsule(p, (0, -1.05, 0), (0, -5, 0), .275), .03)
    return np.maximum(tube - folds, p[:, 1] + .14)


def cuff(p):
    return box(p, (0, -.12, 0), (.205, .085, .17), .075)


THINGS = {
    'Hand_Open': [(lambda p: hand(p, **OPEN), 'skin')],
    'Hand_Ready': [(lambda p: hand(p, **READY), 'skin')],
    'Hand_Grasp': [(lambda p: hand(p, **GRASP), 'skin')],
    'Hand_Open_Down': [(lambda p: hand(flipped(p), **OPEN), 'skin')],
    'Hand_Ready_Down': [(lambda p: hand(flipped(p), **READY), 'skin')],
    'Hand_Grasp_Down': [(lambda p: hand(flipped(p), **GRASP), 'skin')],
    'Sleeve': [(sleeve, 'cloth')],
    'Sleeve_Down': [(lambda p: sleeve(flipped(p)), 'cloth')],
    'Sleeve_Long': [(sleeve, 'cloth')],       # the same all along: for any length
    'Cuff': [(cuff, 'cloth')],
    'Cuff_Down': [(lambda p: cuff(flipped(p)), 'cloth')],
    'Clasp_Lower': [(lower, 'skin'), (upper, None)],
    'Clasp_Upper': [(upper, 'skin'), (lower, None)],
}


# --- pictures ---

def scene(cloth):
    """Lamps near a hand; the sun on cloth, so that a sleeve can be as long as it likes."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    s = bpy.context.scene
    s.render.engine = 'CYCLES'
    s.cycles.samples = 144
    s.cycles.max_bounces = 2
    s.cycles.use_denoising = False
    s.render.film_transparent = True
    s.view_settings.view_transform = 'Standard'
    s.render.resolution_x = s.render.resolution_y = SIZE
    s.render.image_settings.color_mode = 'RGBA'
    s.render.image_settings.compression = 100
    world = s.world = bpy.data.worlds.new('sky')
    world.use_nodes = True
    world.node_tree.nodes['Background'].inputs[0].default_value = (.86, .90, 1, 1)
    world.node_tree.nodes['Background'].inputs[1].default_value = .34
    for place, power, size, colour in (((-2.4, 2.6, 2.6), 165, 1.6, (1, .97, .92)), ((3, -.4, .6), 60, 1.2, (.75, .85, 1)),
                                       ((0, -3, 2), 16, 3, (1, .8, .8))):
        lamp = bpy.data.lights.new('lamp', 'SUN' if cloth else 'AREA')
        lamp.energy, lamp.color = power / 50 if cloth else power, colour
        if not cloth:
            lamp.size = size
        o = bpy.data.objects.new('lamp', lamp)
        s.collection.objects.link(o)
        o.location = place
        from mathutils import Vector
        o.rotation_euler = (Vector((0, .2, 0)) - o.location).to_track_quat('-Z', 'Y').to_euler()
    return s


def material(kind):
    m = bpy.data.materials.new(kind)
    m.use_nodes = True
    b = m.node_tree.nodes['Principled BSDF']
    b.inputs['Base Color'].default_value = (.86, .84, .84, 1)
    b.inputs['Roughness'].default_value = .42 if kind == 'skin' else .85
    b.inputs['Specular'].default_value = .35 if kind == 'skin' else .1
    return m


def solid(s, shape, kind, low, high):
    points, faces = surface(shape, low, high, .014, polish=3)
    mesh = bpy.data.meshes.new('m')
    mesh.from_pydata(points.tolist(), [], faces.tolist())
    mesh.polygons.foreach_set('use_smooth', np.ones(len(mesh.polygons), dtype=bool))
    mesh.update()
    o = bpy.data.objects.new('o', mesh)
    s.collection.objects.link(o)
    if kind:
        mesh.materials.append(material(kind))
    else:
        o.is_holdout = True


def photograph(name):
    s = scene(THINGS[name][0][1] == 'cloth')
    down = name.endswith('_Down')
    middle = 0 if 'Clasp' in name else -2.5 if 'Long' in name else -.6 if 'Sleeve' in name else .32
    middle = -middle if down else middle
    for shape, kind in THINGS[name]:
        solid(s, shape, kind, (-.75, middle - .9, -.6), (.75, middle + .9, .7))
    camera = bpy.data.cameras.new('camera')
    camera.type, camera.ortho_scale = 'ORTHO', FRAME
    o = bpy.data.objects.new('camera', camera)
    s.collection.objects.link(o)
    o.location = (0, middle, 5)
    s.camera = o
    s.render.filepath = os.path.join(OUT, name + '.png')
    bpy.ops.render.render(write_still=True)


if __name__ == '__main__':
    chosen = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else list(THINGS)
    for one in chosen:
        photograph(one)
