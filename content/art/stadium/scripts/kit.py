"""Shared by all modelling scripts: measures, shapes, materials, light baking, export.

Shapes are written in the game's own axes: x across the pitch, y up, z along it,
with the attacked goal at the small end of z. Blender's axes appear only in here.
"""
import math
import os
import random
import sys

import bmesh
import bpy
from mathutils import Vector
from mathutils.bvhtree import BVHTree

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from glb import Writer

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
CONTENT = os.path.normpath(os.path.join(ROOT, "..", "..", "Assets", "ArtRes"))
TEXTURES = os.path.join(CONTENT, "Textures", "Stadium")
MODELS = os.path.join(CONTENT, "Models", "Stadium")
PICTURES = os.path.normpath(os.path.join(ROOT, "..", "pictures"))

# --- Measures of the playing field, in units (4.5 units are one metre) ---------------

METRE = 4.5
FIELD_X = 143.0            # side lines at plus and minus this
GOAL_Z = -84.0             # line of the attacked goal
FAR_Z = 358.0              # line of the other goal
MIDDLE_Z = (GOAL_Z + FAR_Z) / 2
POST_X = 15.425            # axis of each post, from the middle of the goal
BAR_Y = 10.5               # axis of the bar
POST_RADIUS = 0.34
NET_DEPTH = 11.0
PENALTY_Z = -34.0
AREA_DEPTH = 74.0          # the area's front line lies at z -10
SMALL_AREA_DEPTH = 24.75
CIRCLE_RADIUS = 41.0
LINE_WIDTH = 0.75
BALL_RADIUS = 0.45

# --- Plain colours, all in one small texture ------------------------------------------

PALETTE = {
    "white": "#FFFFFF", "snow": "#F1F5FA", "mist": "#D5DEE9", "concrete": "#BCC7D4",
    "steel": "#8E9DB0", "slate": "#5C6C82", "navy": "#22304C", "night": "#162037",
    "azure": "#2E9BEF", "blue": "#1F6FD6", "deep_blue": "#17479E", "sky": "#8FD0FB",
    "seat": "#2B62B8", "seat_light": "#4380D8", "glass": "#4FA6D8", "glass_dark": "#2A5F8E",
    "red": "#E8413C", "crimson": "#B3202E", "orange": "#FF8B1F", "amber": "#FFB52E",
    "yellow": "#FFD93B", "lemon": "#FFF07A", "lime": "#9BD93C", "mint": "#5FD8A2",
    "grass": "#6CBF40", "grass_dark": "#4A9E37", "grass_light": "#86CF55", "moss": "#3D8433",
    "leaf": "#5DBB45", "leaf_dark": "#429A40", "leaf_light": "#8CD452", "pine": "#35935A",
    "bark": "#8A5B3A", "bark_dark": "#674129", "wood": "#C58F55", "wood_light": "#E0B47C",
    "gravel": "#D9CDB4", "clay": "#C98258", "roof_red": "#D8593F", "plaster": "#FBF1DE",
    "lamp": "#FFFBE6", "gold": "#FFC83D", "gold_dark": "#D9932B", "silver": "#DCE5EE",
    "hill_near": "#86D058", "hill_mid": "#6FC46C", "hill_far": "#72B8A0", "hill_blue": "#A4C8D6",
    "black": "#10141C", "rubber": "#333A45", "violet": "#7A4DD8", "pink": "#FF6FA3",
    "tarmac": "#6C7787", "track": "#C4593F", "ribbon": "#123A86", "cream": "#FFF6DC",
}
PALETTE_SIDE = 8
PALETTE_ORDER = {name: index for index, name in enumerate(PALETTE)}


def rgb(text):
    """'#RRGGBB' as three numbers from 0 to 1, as shown on the screen."""
    return tuple(int(text[i:i + 2], 16) / 255 for i in (1, 3, 5))


def palette_uv(colour):
    row, column = divmod(PALETTE_ORDER[colour], PALETTE_SIDE)
    return ((column + 0.5) / PALETTE_SIDE, 1 - (row + 0.5) / PALETTE_SIDE)


# --- Materials ------------------------------------------------------------------------

class Finish:
    """How a material is drawn; textures are file names in the textures folder."""

    def __init__(self, texture=None, colour=(1, 1, 1), alpha="OPAQUE", two_sided=False,
                 lit=False, metallic=0.0, roughness=0.6):
        self.texture, self.colour, self.alpha = texture, colour, alpha
        self.two_sided, self.lit = two_sided, lit
        self.metallic, self.roughness = metallic, roughness


FINISHES = {"Palette": Finish("palette.png"), "Palette_Both": Finish("palette.png", two_sided=True)}


def finish(name, **settings):
    FINISHES[name] = Finish(**settings)


# --- Shapes ---------------------------------------------------------------------------

def to_blender(point):
    return Vector((point[0], -point[2], point[1]))


def lerp(a, b, t):
    return a + (b - a) * t


def mix(p, q, t):
    return tuple(lerp(a, b, t) for a, b in zip(p, q))


class Shape:
    """A mesh under construction. Faces are given anticlockwise as seen from outside."""

    def __init__(self):
        self.faces = []

    def face(self, points, paint="white", uvs=None, light=None, smooth=False, both=False):
        """paint is a palette colour or a material; light fixes the baked light, one number
        or one per corner; None leaves it to bake(). both shows thin things from behind too."""
        points = [tuple(p) for p in points]
        if paint in PALETTE:
            material, uvs = "Palette_Both" if both else "Palette", [palette_uv(paint)] * len(points)
        else:
            material = paint
            uvs = uvs or [(0, 0)] * len(points)
        if light is not None and not isinstance(light, (list, tuple)):
            light = [light] * len(points)
        self.faces.append((points, material, uvs, light, smooth))

    def box(self, low, high, paint="white", skip="", **rest):
        """Axis-aligned box between two corners; skip names sides to leave out, of 'xXyYzZ'
        (small letter: the side of the smaller number)."""
        (a, b, c), (d, e, f) = low, high
        sides = {
            "x": [(a, b, c), (a, b, f), (a, e, f), (a, e, c)],
            "X": [(d, b, f), (d, b, c), (d, e, c), (d, e, f)],
            "y": [(a, b, c), (d, b, c), (d, b, f), (a, b, f)],
            "Y": [(a, e, f), (d, e, f), (d, e, c), (a, e, c)],
            "z": [(d, b, c), (a, b, c), (a, e, c), (d, e, c)],
            "Z": [(a, b, f), (d, b, f), (d, e, f), (a, e, f)],
        }
        for side, points in sides.items():
            if side not in skip:
                self.face(points, paint, **rest)

    def tube(self, path, radius, paint="white", sides=8, caps=True, smooth=True, **rest):
        """A round bar along a list of points; radius is one number or one per point."""
        radii = radius if isinstance(radius, (list, tuple)) else [radius] * len(path)
        path = [Vector(p) for p in path]
        rings = []
        turn = None
        for i, centre in enumerate(path):
            ahead = path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]
            ahead.normalize()
            if turn is None:
                helper = Vector((0, 1, 0)) if abs(ahead.y) < 0.9 else Vector((1, 0, 0))
                turn = ahead.cross(helper).normalized()
            else:
                turn = (turn - ahead * turn.dot(ahead)).normalized()
            other = ahead.cross(turn)
            rings.append([centre + (turn * math.cos(a) + other * math.sin(a)) * radii[i]
                          for a in (2 * math.pi * k / sides for k in range(sides))])
        for lower, upper in zip(rings, rings[1:]):
            for k in range(sides):
                m = (k + 1) % sides
                self.face([lower[k], lower[m], upper[m], upper[k]], paint, smooth=smooth, **rest)
        if caps:
            self.face(list(reversed(rings[0])), paint, **rest)
            self.face(rings[-1], paint, **rest)

    def lathe(self, profile, centre=(0, 0, 0), sides=12, paint="white", smooth=True, flute=None, **rest):
        """Turns (radius, height) pairs, listed from bottom to top, around the vertical.
        paint may be a function of the profile's segment; flute(angle, t) scales the radius."""
        def ring(radius, height, t):
            points = []
            for k in range(sides):
                angle = 2 * math.pi * k / sides
                r = radius * (flute(angle, t) if flute else 1)
                points.append((centre[0] + r * math.cos(angle), centre[1] + height, centre[2] + r * math.sin(angle)))
            return points
        last = max(len(profile) - 1, 1)
        rings = [ring(r, h, i / last) for i, (r, h) in enumerate(profile)]
        for i in range(len(profile) - 1):
            colour = paint(i) if callable(paint) else paint
            for k in range(sides):
                m = (k + 1) % sides
                corners = [rings[i][m], rings[i][k], rings[i + 1][k], rings[i + 1][m]]
                if profile[i][0] == 0:
                    corners = [rings[i][k], rings[i + 1][k], rings[i + 1][m]]
                elif profile[i + 1][0] == 0:
                    corners = [rings[i][m], rings[i][k], rings[i + 1][k]]
                self.face(corners, colour, smooth=smooth, **rest)

    def grid(self, surface, columns, rows, paint, uv=lambda u, v: (u, v), **rest):
        """A sheet: surface(u, v) gives the point for u, v from 0 to 1."""
        for i in range(columns):
            for j in range(rows):
                square = [(i / columns, j / rows), ((i + 1) / columns, j / rows),
                          ((i + 1) / columns, (j + 1) / rows), (i / columns, (j + 1) / rows)]
                self.face([surface(*c) for c in square], paint, [uv(*c) for c in square], **rest)

    def blob(self, centre, radius, paint, fine=1, rough=0.0, seed=0, **rest):
        """A rounded lump: a ball of triangles, stretched by radius (one number or three), a little uneven."""
        ball = bmesh.new()
        bmesh.ops.create_icosphere(ball, subdivisions=fine, radius=1)
        sizes = radius if isinstance(radius, (list, tuple)) else (radius,) * 3
        chance = random.Random(seed)
        points = {}
        for corner in ball.verts:
            swell = 1 + chance.uniform(-rough, rough)
            points[corner.index] = tuple(c + s * d * swell for c, s, d in
                                         zip(centre, sizes, (corner.co.x, corner.co.z, -corner.co.y)))
        for triangle in ball.faces:
            self.face([points[corner.index] for corner in triangle.verts], paint, smooth=True, **rest)
        ball.free()

    def place(self, other, at=(0, 0, 0), yaw=0.0, scale=1.0):
        """Adds a copy of another shape, turned about the vertical by yaw degrees."""
        c, s = math.cos(math.radians(yaw)), math.sin(math.radians(yaw))
        sx, sy, sz = scale if isinstance(scale, (list, tuple)) else (scale,) * 3
        for points, material, uvs, light, smooth in other.faces:
            moved = [(at[0] + c * x * sx + s * z * sz, at[1] + y * sy, at[2] - s * x * sx + c * z * sz)
                     for x, y, z in points]
            self.faces.append((moved, material, uvs, light, smooth))

    def build(self, name, parent=None, origin=(0, 0, 0)):
        """Makes the Blender object; origin becomes the pivot, in the game's axes."""
        corners, polygons = {}, []
        pivot = to_blender(origin)
        for points, *_ in self.faces:
            polygon = []
            for p in points:
                key = tuple(round(c, 4) for c in p)
                polygon.append(corners.setdefault(key, len(corners)))
            polygons.append(polygon)
        kept = [i for i, polygon in enumerate(polygons) if len(set(polygon)) == len(polygon)]
        mesh = bpy.data.meshes.new(name)
        mesh.from_pydata([to_blender(p) - pivot for p in corners], [], [polygons[i] for i in kept])
        uv = mesh.uv_layers.new(name="UVMap").data
        light = mesh.color_attributes.new("Light", "FLOAT_COLOR", "CORNER").data
        mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(42)
        slots = {}
        for polygon, i in zip(mesh.polygons, kept):
            _, material, uvs, fixed, smooth = self.faces[i]
            if material not in slots:
                slots[material] = len(slots)
                mesh.materials.append(bpy.data.materials.get(material) or bpy.data.materials.new(material))
            polygon.material_index = slots[material]
            polygon.use_smooth = smooth
            for k, loop in enumerate(polygon.loop_indices):
                uv[loop].uv = uvs[k]
                value = fixed[k] if fixed else 1.0
                value = value if isinstance(value, tuple) else (value,) * 3
                light[loop].color = (*value, 1 if fixed else 0)      # no opacity: still to be baked
        made = bpy.data.objects.new(name, mesh)
        made.location = pivot
        bpy.context.scene.collection.objects.link(made)
        if parent:
            made.parent = parent
            made.matrix_parent_inverse = parent.matrix_world.inverted()
        return made


def group(name, parent=None, origin=(0, 0, 0)):
    made = bpy.data.objects.new(name, None)
    made.location = to_blender(origin)
    bpy.context.scene.collection.objects.link(made)
    if parent:
        made.parent = parent
    bpy.context.view_layer.update()
    return made


def start():
    """An empty scene and repeatable chance."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    random.seed(11)


# --- Baked light ----------------------------------------------------------------------

SUN = Vector((0.45, -0.55, 0.95)).normalized()        # towards the sun, in Blender's axes


def _around(normal, count):
    """Directions spread over the half sphere above a surface, denser near its normal."""
    helper = Vector((0, 0, 1)) if abs(normal.z) < 0.9 else Vector((1, 0, 0))
    side = normal.cross(helper).normalized()
    other = normal.cross(side)
    for i in range(count):
        radius, angle = math.sqrt((i + 0.5) / count), i * 2.399963
        yield (side * math.cos(angle) + other * math.sin(angle)) * radius + normal * math.sqrt(1 - radius * radius)


def bake(objects, blockers=None, reach=40.0, rays=40, sun=0.38, ambient=0.66, floor=0.35):
    """Writes sky light, sun and corner shade into the corners whose light is not fixed.
    The numbers multiply the texture directly, as shown on the screen."""
    bpy.context.view_layer.update()
    corners, polygons = [], []
    for thing in blockers if blockers is not None else objects:
        base = len(corners)
        corners += [thing.matrix_world @ v.co for v in thing.data.vertices]
        polygons += [[base + i for i in p.vertices] for p in thing.data.polygons]
    tree = BVHTree.FromPolygons(corners, polygons)
    known = {}

    def shade(point, normal):
        key = (*(round(c, 2) for c in point), *(round(c, 1) for c in normal))
        if key not in known:
            start_at = point + normal * 0.06
            free = 0.0
            for direction in _around(normal, rays):
                hit = tree.ray_cast(start_at, direction, reach)
                free += 1 if hit[0] is None else hit[3] / reach
            free /= rays
            direct = max(0.0, normal.dot(SUN))
            if direct and tree.ray_cast(start_at, SUN, 900)[0] is not None:
                direct *= 0.15
            up = 0.82 + 0.18 * normal.z
            sky = ambient * up * (floor + (1 - floor) * free)
            known[key] = (min(1, sky * 0.97 + sun * 1.03 * direct), min(1, sky + sun * direct),
                          min(1, sky * 1.05 + sun * 0.93 * direct), 1)
        return known[key]

    for thing in objects:
        mesh, place = thing.data, thing.matrix_world
        turn = place.to_3x3()
        light = mesh.color_attributes["Light"].data
        for polygon in mesh.polygons:
            centre = place @ polygon.center
            normal = (turn @ polygon.normal).normalized()
            for vertex, loop in zip(polygon.vertices, polygon.loop_indices):
                if light[loop].color[3]:
                    continue
                corner = place @ mesh.vertices[vertex].co
                facing = (turn @ mesh.vertices[vertex].normal).normalized() if polygon.use_smooth else normal
                light[loop].color = shade(corner.lerp(centre, 0.06), facing)


# --- Export ---------------------------------------------------------------------------

def export(name, normals=False):
    """Writes <name>.glb with everything in the scene and tells its size."""
    os.makedirs(MODELS, exist_ok=True)
    path = os.path.join(MODELS, name + ".glb")
    writer = Writer(FINISHES, TEXTURES, normals)
    writer.save(path)
    print(f"MADE {name}.glb: {writer.triangles} triangles, {os.path.getsize(path) / 1024:.0f} KB")
