"""Renders pictures of the finished models the way a plain renderer draws them:
texture times baked light, then fog. Run with the names of the pictures wanted, or none for all."""
import json
import math
import os
import struct
import sys
import tempfile

import bpy
import numpy as np

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit
from kit import rgb
from pixels import save_png, spread

np.bool = bool              # Blender 3.4 reads glTF files with a name that newer numpy dropped
LOOK = os.path.normpath(os.path.join(kit.ROOT, *[".."] * 3, "build", "look"))
MATCH_FOG = (rgb("#4C5F83"), 0, 1000)
TRAINING_FOG = (rgb("#B6CCDF"), 0, 2000)
METALS = {"Gold": "metal_gold.png", "Silver": "metal_silver.png"}
HOME, GUEST = rgb("#E5322D"), rgb("#FFFFFF")


def contents(path):
    with open(path, "rb") as file:
        data = file.read()
    return json.loads(data[20:20 + struct.unpack("<I", data[12:16])[0]])


class Stage:
    """A scene put together from exported models."""

    def __init__(self, fog=None, colours=None, swaps=None):
        """colours: material name to tint; swaps: material name to another texture file."""
        kit.start()
        self.fog, self.colours, self.swaps = fog, colours or {}, swaps or {}

    def add(self, model, at=(0, 0, 0), yaw=0, scale=1, only=None):
        before = set(bpy.data.objects)
        path = os.path.join(kit.MODELS, model + ".glb")
        bpy.ops.import_scene.gltf(filepath=path)
        new = [thing for thing in bpy.data.objects if thing not in before]
        if only:
            for thing in [t for t in new if t.type == "MESH" and t.name.split(".")[0] not in only]:
                bpy.data.objects.remove(thing)
                new.remove(thing)
        described = {m["name"]: m for m in contents(path)["materials"]}
        for thing in new:
            if thing.type == "MESH":
                for slot in thing.material_slots:
                    name = slot.material.name.split(".")[0]
                    if name in described:                # else a shared mesh that was done before
                        slot.material = self.flat(name, described[name], slot.material)
        holder = bpy.data.objects.new(model, None)
        bpy.context.scene.collection.objects.link(holder)
        for thing in new:
            if not thing.parent:
                thing.parent = holder
        holder.location, holder.scale = kit.to_blender(at), (scale,) * 3
        holder.rotation_euler[2] = math.radians(yaw)
        return holder

    def flat(self, name, described, imported):
        made = bpy.data.materials.get("Flat " + name)
        if made:
            return made
        made = bpy.data.materials.new("Flat " + name)
        made.use_nodes = True
        tree = made.node_tree
        nodes, link = tree.nodes, tree.links.new
        nodes.clear()

        def node(kind, **settings):
            new = nodes.new(kind)
            for key, value in settings.items():
                setattr(new, key, value)
            return new

        def times(a, b, kind="MULTIPLY"):
            new = node("ShaderNodeVectorMath", operation=kind)
            for socket, value in zip(new.inputs, (a, b)):
                if isinstance(value, bpy.types.NodeSocket):
                    link(value, socket)
                else:
                    socket.default_value = value
            return new.outputs[0]

        def mixed(a, b, amount):
            new = node("ShaderNodeMixRGB")
            link(amount, new.inputs[0])
            for socket, value in zip(new.inputs[1:], (a, b)):
                if isinstance(value, bpy.types.NodeSocket):
                    link(value, socket)
                else:
                    socket.default_value = (*value, 1)
            return new.outputs[0]

        colour = node("ShaderNodeVertexColor", layer_name="Col").outputs[0]
        picture = next((n for n in imported.node_tree.nodes if n.type == "TEX_IMAGE"), None)
        alpha = None
        if picture:
            image = picture.image
            if name in self.swaps:
                image = bpy.data.images.load(os.path.join(kit.TEXTURES, self.swaps[name]), check_existing=True)
            image.colorspace_settings.name = "Non-Color"
            image.alpha_mode = "CHANNEL_PACKED"
            look_up = node("ShaderNodeTexImage", image=image)
            texel, alpha = look_up.outputs[0], look_up.outputs[1]
            if name.startswith("Flag"):
                parts = node("ShaderNodeSeparateRGB")
                link(texel, parts.inputs[0])
                texel = mixed(mixed((1, 1, 1), HOME, parts.outputs[0]), GUEST, parts.outputs[1])
            if name == "Grass":
                texel = times(texel, self.blades(node, link, times))
            colour = times(colour, texel)
        elif name in METALS:
            colour = times(colour, self.polish(METALS[name], node, link, times))
        colour = times(colour, self.colours.get(name, (1, 1, 1)))
        if self.fog and name != "Sky":
            shade, near, far = self.fog
            amount = node("ShaderNodeMapRange")
            link(node("ShaderNodeCameraData").outputs["View Distance"], amount.inputs[0])
            amount.inputs[1].default_value, amount.inputs[2].default_value = near, far
            colour = mixed(colour, shade, amount.outputs[0])
        light = node("ShaderNodeEmission")
        link(colour, light.inputs[0])
        surface, clear = light.outputs[0], node("ShaderNodeBsdfTransparent").outputs[0]

        def seen(amount, shader):
            new = node("ShaderNodeMixShader")
            link(amount, new.inputs[0])
            link(clear, new.inputs[1])
            link(shader, new.inputs[2])
            return new.outputs[0]
        mode = described.get("alphaMode", "OPAQUE")
        if alpha and mode != "OPAQUE":
            if mode == "MASK":
                cut = node("ShaderNodeMath", operation="GREATER_THAN")
                link(alpha, cut.inputs[0])
                alpha = cut.outputs[0]
            surface = seen(alpha, surface)
        if not described.get("doubleSided"):
            front = node("ShaderNodeMath", operation="SUBTRACT")
            front.inputs[0].default_value = 1
            link(node("ShaderNodeNewGeometry").outputs["Backfacing"], front.inputs[1])
            surface = seen(front.outputs[0], surface)
        link(surface, node("ShaderNodeOutputMaterial").inputs[0])
        return made

    def blades(self, node, link, times):
        """The fine picture of the grass, laid over the pitch by the place in the world."""
        image = bpy.data.images.load(os.path.join(kit.TEXTURES, "grass_detail.png"), check_existing=True)
        image.colorspace_settings.name = "Non-Color"
        look_up = node("ShaderNodeTexImage", image=image)
        link(times(node("ShaderNodeNewGeometry").outputs["Position"], (1 / 14, 1 / 14, 0)), look_up.inputs[0])
        return times(look_up.outputs[0], (2, 2, 2))

    def polish(self, texture, node, link, times):
        """Metal: the picture is looked up by the direction in which the surface faces the camera."""
        image = bpy.data.images.load(os.path.join(kit.TEXTURES, texture), check_existing=True)
        image.colorspace_settings.name = "Non-Color"
        facing = node("ShaderNodeVectorTransform", vector_type="NORMAL", convert_from="WORLD", convert_to="CAMERA")
        link(node("ShaderNodeNewGeometry").outputs["Normal"], facing.inputs[0])
        look_up = node("ShaderNodeTexImage", image=image)
        link(times(times(facing.outputs[0], (0.48, 0.48, 0)), (0.5, 0.5, 0), "ADD"), look_up.inputs[0])
        return look_up.outputs[0]

    def shadow(self, x, z, radius):
        """The soft round shadow that the game draws under things."""
        shape = kit.Shape()
        kit.finish("Shadow", texture="palette.png")
        circle = [(x + radius * math.cos(-a), 0.06, z + radius * math.sin(-a)) for a in
                  (2 * math.pi * i / 20 for i in range(20))]
        shape.face(circle, "black")
        thing = shape.build("Shadow")
        material = bpy.data.materials.new("Flat Shadow")
        material.use_nodes = True
        tree = material.node_tree
        tree.nodes.clear()
        mix, clear = tree.nodes.new("ShaderNodeMixShader"), tree.nodes.new("ShaderNodeBsdfTransparent")
        dark, out = tree.nodes.new("ShaderNodeEmission"), tree.nodes.new("ShaderNodeOutputMaterial")
        dark.inputs[0].default_value = (0.05, 0.12, 0.05, 1)
        mix.inputs[0].default_value = 0.42
        tree.links.new(clear.outputs[0], mix.inputs[1])
        tree.links.new(dark.outputs[0], mix.inputs[2])
        tree.links.new(mix.outputs[0], out.inputs[0])
        thing.data.materials[0] = material

    def shoot(self, name, eye, pitch=None, yaw=0, target=None, view=60.0, size=(540, 960), samples=24, colours=200,
              clear=None, cut_out=False):
        """Takes the picture. pitch in degrees downwards, yaw to the right, from looking at the attacked goal.
        cut_out leaves the background clear."""
        scene = bpy.context.scene
        scene.render.engine = "CYCLES"
        scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.use_adaptive_sampling = samples, False, False
        scene.cycles.max_bounces, scene.cycles.transparent_max_bounces = 0, 96
        scene.render.resolution_x, scene.render.resolution_y = size
        scene.display_settings.display_device = "sRGB"
        scene.view_settings.view_transform = "Raw"
        scene.render.film_transparent = cut_out
        world = bpy.data.worlds.new("World")
        world.use_nodes = True
        world.node_tree.nodes["Background"].inputs[0].default_value = (*(clear or rgb("#DDEBF5")), 1)
        scene.world = world
        lens = bpy.data.cameras.new("Camera")
        lens.sensor_fit, lens.angle = "VERTICAL", math.radians(view)
        lens.clip_start, lens.clip_end = 0.3, 4000
        camera = bpy.data.objects.new("Camera", lens)
        scene.collection.objects.link(camera)
        camera.location = kit.to_blender(eye)
        if target:
            away = kit.to_blender(target) - camera.location
            camera.rotation_euler = away.to_track_quat("-Z", "Y").to_euler()
        else:
            camera.rotation_euler = (math.radians(90 - pitch), 0, math.radians(-yaw))
        scene.camera = camera
        raw = os.path.join(tempfile.gettempdir(), "look.png")
        scene.render.filepath = raw
        scene.render.image_settings.file_format = "PNG"
        scene.render.image_settings.color_mode = "RGBA"
        bpy.ops.render.render(write_still=True)
        image = bpy.data.images.load(raw)
        image.colorspace_settings.name = "Non-Color"
        pixels = np.empty(size[0] * size[1] * 4, np.float32)
        image.pixels.foreach_get(pixels)
        pixels = pixels.reshape(size[1], size[0], 4)[::-1]
        path = os.path.join(LOOK, name + ".png")
        save_png(path, spread(pixels) if cut_out else pixels[..., :3], colours)
        bpy.data.images.remove(image)
        bpy.data.objects.remove(camera)
        print(f"MADE {name}.png: {os.path.getsize(path) / 1024:.0f} KB")


# --- The pictures -----------------------------------------------------------------------

def play_camera(stage, name, ball, yaw=0.0, **rest):
    """The start view of a play: behind the ball, 25 degrees down, 60 degrees high."""
    angle = math.radians(yaw)
    eye = (ball[0] - 52.7 * math.sin(angle), 40.1, ball[1] + 52.7 * math.cos(angle))
    stage.add("ball", (ball[0], kit.BALL_RADIUS, ball[1]))
    stage.shadow(ball[0], ball[1], 0.75)
    stage.shoot(name, eye, pitch=25, yaw=yaw, **rest)


def match_stage(fog=MATCH_FOG):
    stage = Stage(fog, {"Crowd_A": HOME, "Crowd_B": GUEST})
    for model in ("pitch", "goal", "sky", "stadium"):
        if os.path.exists(os.path.join(kit.MODELS, model + ".glb")):
            stage.add(model)
    return stage


def play():
    play_camera(match_stage(), "play", (0, 0))


def corner():
    """A corner kick from the right: the ball is played from the flag into the area."""
    play_camera(match_stage(), "corner", (139, -81), yaw=-102)


def walkout():
    """Low from the middle of the pitch, as when the teams walk in."""
    match_stage().shoot("walkout", (-62, 9, 205), target=(20, 44, -60), view=62)


def bowl():
    """The whole stadium from above, in clear air."""
    stage = match_stage(fog=None)
    stage.shoot("bowl", (70, 390, 690), target=(0, -10, 120), view=44, size=(800, 600), colours=128)


def training_stage():
    stage = Stage(TRAINING_FOG, swaps={"Grass": "grass_pattern_2.png"})
    for model in ("pitch", "goal", "sky", "training"):
        stage.add(model)
    return stage


def training():
    play_camera(training_stage(), "training", (0, -6))


def meadow():
    """The training ground from the middle of the pitch towards the club house."""
    training_stage().shoot("meadow", (-60, 16, 60), target=(150, 14, 190), view=44, size=(800, 600))


def cups():
    """All eight cups."""
    stage = Stage()
    for number in range(8):
        column, row = number % 4, number // 4
        stage.add("cups", (column * 3.3 - 4.95, -row * 4.3, 0), only=[f"Item_Cup_{number + 1:02d}"])
    stage.shoot("cups", (0, 0.1, 26), target=(0, -0.55, 0), view=20, size=(800, 520), clear=rgb("#2A4F8F"))


def podium():
    """The podium in the stadium, with a cup in the winner's place and one on the pillar."""
    stage = match_stage()
    stage.add("podium", (0, 0, 137), only=["Podium", "Podium_Arch"])
    stage.add("podium", (8.5, 0, 158), only=["Pedestal"])
    stage.add("cups", (0, 2.68, 137), only=["Item_Cup_01"], scale=2.2)
    stage.add("cups", (8.5, 4.6, 158), only=["Item_Cup_05"])
    stage.shoot("podium", (4, 10, 194), target=(1, 9, 137), view=42)


def targets():
    """Targets, ring and stick in front of the training goal."""
    stage = training_stage()
    stage.add("targets", (-10, 6.2, -83.5), only=["Diana"])
    stage.add("targets", (10, 4, -70), only=["Diana", "Diana_Stand"])
    stage.add("targets", (0, 7, -52), only=["Aro", "Aro_Stand"])
    stage.add("targets", (-9, 0, -52), only=["Stick"])
    stage.shoot("targets", (4, 11, -12), target=(0, 5.5, -70), view=36, size=(800, 600))


PICTURES = {picture.__name__: picture for picture in
            (play, corner, walkout, bowl, training, meadow, targets, cups, podium)}

if __name__ == "__main__":
    for folder in (LOOK, kit.PICTURES):
        os.makedirs(folder, exist_ok=True)
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in wanted or PICTURES:
        PICTURES[name]()
