"""Renders the eight cups and the five awards as pictures with a clear ground, into content/art/pictures.

    blender -b -P trophies.py                        # all, some minutes
    blender -b -P trophies.py -- Item_Cup_07 256     # some of them; a number is the size

Each is about 3.6 high, stands on z = 0 and faces -y. Their shine is the mirror image of a painted studio.
"""
import math
import os
import sys

import bmesh
import bpy
from mathutils import Matrix, Vector

PICTURES = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "pictures")

# name: colour, metal, roughness
FINISHES = {
    "gold": ((1.0, 0.60, 0.10), 1, 0.17), "bronze": ((0.55, 0.20, 0.02), 1, 0.25), "silver": ((0.86, 0.91, 1.0), 1, 0.15),
    "night": ((0.004, 0.012, 0.05), 0, 0.25), "blue": ((0.01, 0.13, 0.70), 0, 0.25), "red": ((0.62, 0.008, 0.015), 0, 0.3),
    "green": ((0.005, 0.26, 0.05), 0, 0.25), "purple": ((0.17, 0.02, 0.60), 0, 0.25), "white": ((0.85, 0.87, 0.9), 0, 0.4),
    "sky": ((0.02, 0.50, 0.95), 0, 0.3), "ice": ((0.10, 0.50, 1.0), 0.6, 0.1), "wood": ((0.07, 0.015, 0.005), 0, 0.25),
}


def finish(name):
    material = bpy.data.materials.get(name)
    if not material:
        material = bpy.data.materials.new(name)
        material.use_nodes = True
        inputs = material.node_tree.nodes["Principled BSDF"].inputs
        colour, inputs["Metallic"].default_value, inputs["Roughness"].default_value = FINISHES[name]
        inputs["Base Color"].default_value = (*colour, 1)
        inputs["Specular"].default_value = 0.25
    return material


def thing(points, faces, paint, smooth=True):
    mesh = bpy.data.meshes.new(paint)
    mesh.from_pydata([tuple(point) for point in points], [], faces)
    mesh.materials.append(finish(paint))
    mesh.polygons.foreach_set("use_smooth", [smooth] * len(faces))
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(40)
    made = bpy.data.objects.new(paint, mesh)
    bpy.context.scene.collection.objects.link(made)
    return made


def skin(rings, paint, smooth=True):
    """A surface over closed rings of equally many points."""
    count = len(rings[0])
    faces = [(row * count + i, row * count + (i + 1) % count, (row + 1) * count + (i + 1) % count, (row + 1) * count + i)
             for row in range(len(rings) - 1) for i in range(count)]
    return thing([point for ring in rings for point in ring], faces, paint, smooth)


def curve(points, steps=10):
    """A smooth line through the points."""
    line = []
    for i in range(len(points) - 1):
        around = [points[min(max(k, 0), len(points) - 1)] for k in (i - 1, i, i + 1, i + 2)]
        for t in (step / steps for step in range(steps)):
            line.append(tuple(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3)
                              for a, b, c, d in zip(*around)))
    return line + [points[-1]]


def turns(count):
    return [2 * math.pi * i / count for i in range(count)]


def lathe(outline, paint, flutes=0, sides=144, smooth=True):
    """outline: (radius, height). Flutes are ribs that fade out towards both ends."""
    def ring(index, radius, height):
        depth = 0.07 * math.sin(math.pi * index / (len(outline) - 1)) if flutes else 0
        return [(r * math.cos(a), r * math.sin(a), height)
                for a in turns(sides) for r in [radius * (1 + depth * abs(math.sin(a * flutes / 2)))]]
    return skin([ring(index, *point) for index, point in enumerate(outline)], paint, smooth)


def hoop(radius, height, thick, paint):
    return lathe([(radius + thick * math.cos(a), height + thick * math.sin(a)) for a in turns(16) + [0]], paint)


def bead(centre, radius, paint):
    made = lathe([(radius * math.sin(a / 2), -radius * math.cos(a / 2)) for a in turns(12) + [2 * math.pi]], paint, sides=20)
    made.location = centre
    return made


def facing(made, centre):
    """Turns what was made lying flat towards the camera."""
    made.rotation_euler[0], made.location = math.pi / 2, centre


def handles(points, paint):
    """On both sides; points are (outwards, up, thickness)."""
    line = curve(points)
    for side in (-1, 1):
        rings = []
        for i, (x, z, thick) in enumerate(line):
            before, after = line[max(i - 1, 0)], line[min(i + 1, len(line) - 1)]
            across = Vector((before[1] - after[1], after[0] - before[0])).normalized() * thick
            rings.append([(side * (x + across.x * math.cos(a)), thick * 1.3 * math.sin(a), z + across.y * math.cos(a)) for a in turns(16)])
        skin(rings, paint)
        bead((side * line[-1][0], 0, line[-1][1]), line[-1][2] * 1.7, paint)


def jewel(rim, middle, paint):
    """Flat facets from a rim to its raised middle."""
    return thing(rim + [middle], [(i, (i + 1) % len(rim), len(rim)) for i in range(len(rim))], paint, False)


def star(centre, radius, paint):
    x, y, z = centre
    rim = [(x + r * math.sin(a), y, z + r * math.cos(a)) for i, a in enumerate(turns(10)) for r in [radius * (0.48 if i % 2 else 1)]]
    jewel(rim, (x, y - radius * 0.26, z), paint)


def cushion(outline, centre, scale, rise, paint):
    """A domed plate with this outline of (x, z)."""
    x, y, z = centre
    skin([[(x + px * scale * math.cos(a), y - rise * math.sin(a), z + pz * scale * math.cos(a)) for px, pz in outline]
          for a in (math.pi / 2 * step / 10 for step in range(11))], paint)


def ball(centre, radius, paint, patches):
    solid = bmesh.new()
    bmesh.ops.create_icosphere(solid, subdivisions=1, radius=1)
    bmesh.ops.bevel(solid, geom=solid.verts[:], offset=33.3, offset_type="PERCENT", affect="VERTICES")
    turn = Matrix.Rotation(math.radians(80), 3, "X") @ Matrix.Rotation(0.3, 3, "Y")
    for face in solid.faces:
        corners, middle = [vertex.co for vertex in face.verts], face.calc_center_median()
        rim = [a.lerp(b, step / 6) for a, b in zip(corners, corners[1:] + corners[:1]) for step in range(6)]
        skin([[Vector(centre) + turn @ point.lerp(middle, inwards).normalized() * radius * height for point in rim]
              for inwards, height in ((0, 0.97), (0.04, 0.99), (0.1, 1), (0.3, 1), (0.6, 1), (1, 1))],
             patches if len(corners) == 5 else paint)


def band(line, width, paints):
    """A ribbon along (x, y, z) points, with a stripe of each paint."""
    line = curve(line)
    for stripe, paint in enumerate(paints):
        edges = [width * ((stripe + k) / len(paints) - 0.5) for k in (0, 1)]
        points = [(x + edge, y + edge * 0.6 * math.sin(i / 5), z) for i, (x, y, z) in enumerate(line) for edge in edges]
        thing(points, [(i, i + 1, i + 3, i + 2) for i in range(0, len(points) - 2, 2)], paint)


def ribbons(x, z, paints):
    for side in (-1, 1):
        bead((side * x, -0.12, z), 0.13, paints[0])
        for swing, length, y in ((0.26, 1.35, -0.16), (-0.06, 1.6, -0.24)):
            band([(side * (x + swing * part + 0.05 * math.sin(part * 7)), y, z - length * part) for part in (0, 0.25, 0.5, 0.75, 1)],
                 0.25, paints)


def plinth(radius, paint, trim):
    lathe([(0, 0), (radius, 0), (radius, 0.1), (radius * 0.95, 0.13)], trim)
    lathe([(radius * 0.95, 0.12), (radius * 0.86, 0.52), (0, 0.52)], paint)
    hoop(radius * 0.84, 0.53, 0.05, trim)
    for turn, size in ((-0.5, 0.1), (0, 0.15), (0.5, 0.1)):
        star((radius * 0.95 * math.sin(turn), -radius * 0.95 * math.cos(turn) - 0.03, 0.33), size, trim)


def stem(paint):
    lathe(curve([(0.66, 0.52), (0.56, 0.62), (0.26, 0.76), (0.19, 0.95), (0.3, 1.2)]), paint)
    hoop(0.2, 0.97, 0.09, paint)


def bowl(radius, top, paint, trim):
    waist = 1.15 + (top - 1.15) * 0.5
    lathe(curve([(0.25, 1.12), (radius * 0.62, 1.12 + (waist - 1.12) * 0.38), (radius * 0.88, waist)]), paint, flutes=18)
    lathe(curve([(radius * 0.88, waist), (radius * 0.94, (waist + top) / 2), (radius * 1.03, top)]), paint)
    lathe(curve([(radius * 1.03, top), (radius * 0.85, top - 0.3), (0, waist)]), paint)
    hoop(radius * 0.88, waist, 0.04, trim)
    hoop(radius * 1.03, top, 0.07, trim)


def crown(radius, foot, height):
    lathe(curve([(radius * 0.95, foot), (radius * 0.85, foot + height * 0.55), (0, foot + height * 0.8)]), "red")
    def peak(a):
        return abs((a * 8 / math.pi) % 2 - 1) ** 1.4
    skin([[(r * math.cos(a), r * math.sin(a), foot + up) for a in turns(160)
           for up in [part * height * (0.4 + 0.6 * peak(a))] for r in [radius * (1 + 0.3 * (up / height) ** 2)]]
          for part in (0, 0.25, 0.5, 0.75, 1)], "gold")
    hoop(radius, foot, radius * 0.08, "gold")
    for i, a in enumerate(turns(8)):
        bead((radius * 1.3 * math.cos(a), radius * 1.3 * math.sin(a), foot + height), radius * 0.11, "silver")
        bead((radius * math.cos(a), radius * math.sin(a), foot + height * 0.3), radius * 0.12, "red" if i % 2 else "sky")


def leaf(foot, angle, length, y, paint):
    outline = [(along * math.cos(angle) - across * math.sin(angle), along * math.sin(angle) + across * math.cos(angle))
               for a in turns(24) for along, across in [(math.cos(a), 0.42 * math.sin(a) * abs(math.sin(a)) ** 0.5)]]
    cushion(outline, (foot[0] + length / 2 * math.cos(angle), y, foot[1] + length / 2 * math.sin(angle)), length / 2, 0.07, paint)


def wreath(height, radius, length, y=0.0):
    for side in (-1, 1):
        for i in range(9):
            angle = -math.pi / 2 + side * (0.08 + i * 0.29)
            for lean in (-0.3, 0.62):
                leaf((radius * math.cos(angle), height + radius * math.sin(angle)), angle + side * (math.pi / 2 - lean), length,
                     y + i * 0.012 + lean * 0.03, "gold")


SHIELD = curve([(0, 1), (0.4, 0.86), (0.82, 0.84)]) + curve([(0.82, 0.84), (0.82, 0.05), (0.52, -0.6), (0, -1)])[1:]
SHIELD += [(-x, z) for x, z in reversed(SHIELD[1:-1])]


# The cups.

def world_cup():
    plinth(0.95, "blue", "gold"), stem("gold"), bowl(1.1, 2.6, "gold", "gold")
    handles([(0.8, 1.6, 0.08), (1.42, 1.9, 0.11), (1.68, 2.5, 0.13), (1.42, 2.85, 0.11), (1.16, 2.55, 0.08)], "gold")
    ball((0, 0, 2.95), 0.76, "silver", "blue")
    for turn in (-0.9, -0.45, 0, 0.45, 0.9):
        star((1.08 * math.sin(turn), -1.08 * math.cos(turn) - 0.06, 2.22), 0.2 - 0.07 * abs(turn), "silver")


def amphora():
    plinth(0.85, "night", "gold"), stem("silver")
    lathe(curve([(0.25, 1.12), (0.72, 1.5), (0.98, 2.1)]), "silver", flutes=18)
    lathe([(0.99, 2.1), (1.0, 2.3), (0.96, 2.5)], "blue")
    lathe(curve([(0.96, 2.5), (0.74, 2.82), (0.48, 3.05), (0.52, 3.35), (0.76, 3.55)]), "silver")
    lathe([(0.76, 3.55), (0.3, 3.2), (0, 3.2)], "gold")
    for radius, height in ((0.99, 2.1), (0.96, 2.5), (0.47, 3.1), (0.76, 3.55)):
        hoop(radius, height, 0.055, "gold")
    handles([(0.85, 1.85, 0.07), (1.35, 2.35, 0.1), (1.45, 3.05, 0.12), (1.05, 3.4, 0.1), (0.62, 3.15, 0.07)], "gold")
    star((0, -1.08, 2.3), 0.4, "gold")


def crowned():
    plinth(0.92, "purple", "gold"), stem("silver"), bowl(1.0, 2.6, "silver", "gold")
    for side in (-1, 1):
        for i in range(6):
            leaf((side * 0.8, 1.75 + i * 0.07), math.pi / 2 - side * (1.5 - i * 0.2), 0.7 + i * 0.17, 0.1 - i * 0.02, "gold")
    crown(0.72, 2.68, 0.85)
    star((0, -1.02, 2.2), 0.3, "gold")


def shield():
    plinth(0.92, "wood", "gold"), stem("gold")
    wreath(2.15, 1.22, 0.55, 0.25)
    for scale, y, rise, paint in ((1.36, 0, 0.2, "silver"), (1.14, -0.12, 0.16, "gold"), (1.02, -0.2, 0.18, "red")):
        cushion(SHIELD, (0, y, 2.27), scale, rise, paint)
    star((0, -0.42, 2.35), 0.62, "gold")


def lidded():
    plinth(0.88, "wood", "silver"), stem("silver"), bowl(0.92, 2.55, "silver", "gold")
    lathe(curve([(0.92, 2.58), (0.74, 2.82), (0.3, 3.0), (0.1, 3.15)]), "silver", flutes=18)
    ball((0, 0, 3.38), 0.28, "gold", "bronze")
    handles([(0.66, 1.55, 0.07), (1.22, 1.8, 0.1), (1.5, 2.4, 0.12), (1.26, 2.75, 0.1), (1.0, 2.45, 0.07)], "gold")
    cushion(SHIELD, (0, -0.9, 2.15), 0.3, 0.08, "gold")
    ribbons(1.3, 1.92, ("red", "white", "red"))


def laurel():
    plinth(0.92, "green", "gold"), stem("gold")
    lathe(curve([(0.3, 1.2), (0.4, 1.4), (0.55, 1.6)]), "gold")
    wreath(2.2, 1.12, 0.66, -0.1)
    ball((0, 0, 2.28), 0.84, "silver", "night")
    star((0, 0, 3.4), 0.3, "gold")


def league():
    plinth(0.98, "night", "gold"), stem("gold"), bowl(1.08, 2.85, "gold", "gold")
    lathe(curve([(1.05, 2.86), (0.7, 3.02), (0.25, 3.1), (0.08, 3.22)]), "gold")
    star((0, 0, 3.42), 0.36, "gold")
    handles([(0.72, 1.6, 0.08), (1.36, 1.92, 0.11), (1.7, 2.65, 0.14), (1.46, 3.1, 0.12), (1.16, 2.75, 0.08)], "gold")
    facing(hoop(0.38, 0, 0.045, "silver"), (0, -1.04, 2.36))
    ball((0, -0.92, 2.36), 0.37, "white", "night")
    ribbons(1.42, 2.0, ("blue", "white", "blue"))


def crystal():
    plinth(0.88, "night", "gold"), stem("gold"), bowl(0.85, 1.95, "gold", "gold")
    for lean, length, radius, y in ((0, 2.1, 0.5, -0.1), (0.42, 1.75, 0.38, 0.1), (-0.42, 1.75, 0.38, 0.1), (0.85, 1.5, 0.28, 0),
                                    (-0.85, 1.5, 0.28, 0)):
        shard = lathe([(radius * 0.5, 0), (radius, length * 0.68), (0, length)], "ice", sides=6, smooth=False)
        shard.location, shard.rotation_euler = (lean * 0.25, y, 1.58), (0, lean, 0.2)
    star((0, -0.9, 1.78), 0.3, "silver")


# The awards.

def medal(enamel, paints):
    for side in (-1, 1):
        band([(side * 0.85 * part, 0.25 + side * 0.03, 2.2 + 1.4 * part) for part in (0, 0.5, 1)], 0.85, paints)
    centre = (0, 0, 1.3)
    facing(lathe([(1.25, -0.1), (1.25, 0.04), (1.0, 0.12), (0, 0.12)], "gold"), centre)
    for radius, thick in ((1.22, 0.08), (0.94, 0.05)):
        facing(hoop(radius, 0.1, thick, "gold"), centre)
    facing(lathe(curve([(0.94, 0.12), (0.6, 0.19), (0, 0.22)]), enamel), centre)
    for a in turns(28):
        bead((1.07 * math.cos(a), -0.11, 1.3 + 1.07 * math.sin(a)), 0.045, "gold")


def club_award():
    medal("blue", ("blue", "white", "blue"))
    cushion(SHIELD, (0, -0.24, 1.27), 0.7, 0.16, "gold")
    star((0, -0.42, 1.33), 0.36, "silver")


def national_award():
    medal("red", ("red", "white", "red"))
    wreath(1.3, 0.56, 0.34, -0.34)
    star((0, -0.3, 1.33), 0.42, "silver")


def young_award():
    medal("green", ("green", "white", "green"))
    star((0, -0.26, 1.3), 0.82, "gold")


def league_award():
    medal("purple", ("purple", "white", "purple"))
    ball((0, -0.1, 1.3), 0.7, "white", "night")


def world_award():
    plinth(1.0, "night", "gold")
    lathe(curve([(0.75, 0.52), (0.45, 0.7), (0.6, 0.95)]), "gold")
    ball((0, 0, 1.85), 1.08, "gold", "bronze")
    crown(0.56, 2.8, 0.72)


TROPHIES = {f"Item_Cup_{n:02d}": make for n, make in
            enumerate((world_cup, amphora, crowned, shield, lidded, laurel, league, crystal), 1)}
TROPHIES |= {f"Item_PlayerAward_{n:02d}": make for n, make in
             enumerate((national_award, young_award, world_award, league_award, club_award), 1)}


def studio(scene):
    """Bright above, warm below, and upright bands of light and shade all round."""
    scene.world = bpy.data.worlds.new("Studio")
    scene.world.use_nodes = True
    scene.world.cycles.sampling_method, scene.world.cycles.sample_map_resolution = "MANUAL", 128
    nodes, link = scene.world.node_tree.nodes, scene.world.node_tree.links.new
    direction = nodes.new("ShaderNodeSeparateXYZ")
    link(nodes.new("ShaderNodeTexCoord").outputs["Generated"], direction.inputs[0])

    def shades(axis, stops):
        place, ramp = nodes.new("ShaderNodeMapRange"), nodes.new("ShaderNodeValToRGB")
        place.inputs[1].default_value = -1
        link(direction.outputs[axis], place.inputs[0])
        link(place.outputs[0], ramp.inputs[0])
        for i, (at, colour) in enumerate(stops):
            stop = ramp.color_ramp.elements[i] if i < 2 else ramp.color_ramp.elements.new(at)
            stop.position, stop.color = at, (*colour, 1)
        return ramp.outputs[0]

    both = nodes.new("ShaderNodeMixRGB")
    both.blend_type, both.inputs[0].default_value = "MULTIPLY", 1
    link(shades("Z", ((0, (0.5, 0.36, 0.26)), (0.3, (0.75, 0.68, 0.62)), (0.55, (1, 1, 1)), (1, (1.3, 1.3, 1.4)))), both.inputs[1])
    link(shades("X", [(at, (light,) * 3) for at, light in ((0, 0.5), (0.07, 2.6), (0.2, 2.6), (0.26, 0.95), (0.55, 0.75), (0.72, 0.16),
                                                           (0.88, 0.25), (0.94, 1.5), (1, 1.2))]), both.inputs[2])
    link(both.outputs[0], nodes["Background"].inputs[0])


def render(name, size):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    studio(scene)
    TROPHIES[name]()
    scene.camera = bpy.data.objects.new("Camera", bpy.data.cameras.new("Camera"))
    scene.collection.objects.link(scene.camera)
    scene.camera.location, scene.camera.data.angle = (0, -16, 3.8), math.radians(14.6)
    scene.camera.rotation_euler[0] = math.pi / 2 - math.atan2(3.8 - 1.8, 16)
    scene.render.engine, scene.render.film_transparent = "CYCLES", True
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = 32, False, 4
    scene.cycles.sample_clamp_indirect, scene.cycles.caustics_reflective = 2, False
    scene.view_settings.view_transform = "Standard"
    scene.render.resolution_x = scene.render.resolution_y = size
    scene.render.filepath, scene.render.image_settings.compression = os.path.join(PICTURES, name + ".png"), 100
    bpy.ops.render.render(write_still=True)


if __name__ == "__main__":
    wishes = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for trophy in [wish for wish in wishes if wish in TROPHIES] or TROPHIES:
        render(trophy, next((int(wish) for wish in wishes if wish.isdigit()), 768 if "Cup" in trophy else 384))
