"""Pictures of the finished files: loads them back and photographs a few moments.

    blender -b --factory-startup -P look.py
"""
import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
CONTENT = os.path.join(HERE, '..', '..', 'Assets', 'ArtRes')
PICTURES = os.path.join(HERE, '..', '..', '..', 'build', 'look')
sys.path[:0] = [os.path.join(HERE, part) for part in ('modelling', 'animation', '')]
sys.dont_write_bytecode = True

import bpy
import numpy as np
from mathutils import Vector

if not hasattr(np, 'bool'):
    np.bool = bool                      # Blender 3.4's importer still uses the old name

ALWAYS = ('Player', 'PlayerEquipacion', 'Botas', 'NumeroTrasero', 'NumeroPantalon')


def empty_scene():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.use_denoising = False
    scene.view_settings.view_transform = 'Standard'
    scene.render.fps = 30
    for note in [p.identifier for p in scene.render.bl_rna.properties if p.identifier.startswith('use_stamp_')]:
        setattr(scene.render, note, False)              # pictures carry no notes
    world = scene.world = bpy.data.worlds.new('sky')
    world.use_nodes = True
    sky = world.node_tree.nodes['Background']
    sky.inputs[0].default_value = (0.50, 0.66, 0.86, 1)
    sky.inputs[1].default_value = 0.62
    for way, power, colour in (((-.55, .75, -.95), 3.0, (1, .95, .86)), ((.8, .55, -.35), .7, (.8, .9, 1)),
                               ((.1, -1, -.25), 1.1, (1, .97, .92))):
        light = bpy.data.lights.new('sun', 'SUN')
        light.energy, light.color, light.angle = power, colour, 0.12
        lamp = bpy.data.objects.new('sun', light)
        lamp.rotation_euler = Vector(way).to_track_quat('-Z', 'Y').to_euler()
        scene.collection.objects.link(lamp)
    bpy.ops.mesh.primitive_plane_add(size=900)
    grass = bpy.data.materials.new('grass')
    grass.use_nodes = True
    shader = grass.node_tree.nodes['Principled BSDF']
    shader.inputs['Base Color'].default_value = (0.085, 0.235, 0.060, 1)
    shader.inputs['Roughness'].default_value = 1.0
    shader.inputs['Specular'].default_value = 0.0
    bpy.context.object.data.materials.append(grass)


def load(name):
    before = set(bpy.data.objects)
    bpy.ops.import_scene.gltf(filepath=os.path.join(CONTENT, 'Models', 'Footballer', name))
    return [o for o in bpy.data.objects if o not in before]


def short(obj):
    """The piece's own name: without prefix and without Blender's running number."""
    return obj.data.name.split(':')[-1].split('.')[0]


def own_colours(material):
    """Eyes, brows and lashes keep their colour: the texture's alpha holds back the skin tone."""
    tree = material.node_tree
    picture = next((n for n in tree.nodes if n.type == 'TEX_IMAGE'), None)
    mix = next((n for n in tree.nodes if n.type in ('MIX_RGB', 'MIX')), None)
    if picture and mix:
        picture.image.alpha_mode = 'CHANNEL_PACKED'
        tone = [s for s in mix.inputs if s.type == 'RGBA' and not s.is_linked]
        skin = tuple(tone[0].default_value)
        shader = tree.nodes['Principled BSDF']
        new = tree.nodes.new('ShaderNodeMixRGB')
        new.blend_type = 'MULTIPLY'
        new.inputs[2].default_value = skin
        tree.links.new(picture.outputs['Alpha'], new.inputs[0])
        tree.links.new(picture.outputs['Color'], new.inputs[1])
        tree.links.new(new.outputs[0], shader.inputs['Base Color'])


def player(hair='Pelo01', beard=None, kit=None, also=()):
    """A match footballer with one hair style; returns his skeleton."""
    objects = load('match_footballer.glb')
    for o in objects:
        if o.type == 'MESH':
            name = short(o)
            o.hide_render = name not in ALWAYS + (hair, beard) + also
            if name == 'Player':
                own_colours(o.data.materials[0])
            if name == 'PlayerEquipacion' and kit:
                dress(o, *kit)
    return next(o for o in objects if o.type == 'ARMATURE')


def menu_player(*worn):
    """The menu footballer; the items' bones are matched to his by name, as the game does it."""
    objects = load('menu_footballer.glb')
    skeleton = next(o for o in objects if o.type == 'ARMATURE')
    body = next(o for o in objects if o.type == 'MESH')
    for material in body.data.materials:
        own_colours(material)
    things = load('menu_items.glb')
    for o in things:
        if o.type == 'MESH' and short(o) in worn:
            o.parent = skeleton
            next(m for m in o.modifiers if m.type == 'ARMATURE').object = skeleton
    for o in things:
        if o.type != 'MESH' or short(o) not in worn:
            bpy.data.objects.remove(o, do_unlink=True)
    return skeleton, body


def dress(obj, pattern, shirt, border, shorts):
    """A kit as the game's material mixes it: pattern, three colours, folds."""
    import kit_texture
    from paint import double

    def read(name):
        image = bpy.data.images.load(os.path.join(CONTENT, 'Textures', 'Footballer', name))
        a = np.empty(len(image.pixels), dtype=np.float32)
        image.pixels.foreach_get(a)
        return a.reshape(image.size[1], image.size[0], 4)[..., :3]
    mask = read(f'kit_{kit_texture.PATTERNS.index(pattern)}_{pattern}.png')
    c = kit_texture.colour(mask, double(read('kit_folds.png')[..., :1]), shirt, border, shorts)
    image = bpy.data.images.new(pattern, c.shape[1], c.shape[0])
    image.pixels.foreach_set(np.concatenate((c, np.ones((*c.shape[:2], 1))), -1).astype(np.float32).ravel())
    image.pack()
    picture = next(n for n in obj.data.materials[0].node_tree.nodes if n.type == 'TEX_IMAGE')
    picture.image = image


def clip(skeleton, group, name, time, rig='match'):
    """Puts the figure into a moment of a clip taken from the clip files."""
    if not any(a.name.startswith(name + '_') for a in bpy.data.actions):
        for o in load(f'{rig}_clips_{group}.glb'):
            bpy.data.objects.remove(o, do_unlink=True)
    skeleton.animation_data_clear()
    for bone in skeleton.pose.bones:
        bone.matrix_basis.identity()
    skeleton.animation_data_create()
    skeleton.animation_data.action = next(a for a in bpy.data.actions if a.name.startswith(name + '_'))
    frame = time * bpy.context.scene.render.fps
    bpy.context.scene.frame_set(int(frame), subframe=frame % 1)


def photograph(name, size, target, height, yaw=0, pitch=4, samples=110, lens=70):
    """target and height in game units; yaw 0 looks him in the face, 90 stands at his left."""
    scene = bpy.context.scene
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.cycles.samples = samples
    a, b = math.radians(yaw), math.radians(pitch)
    way = Vector((math.sin(a) * math.cos(b), -math.cos(a) * math.cos(b), math.sin(b)))
    camera = bpy.data.cameras.new('camera')
    camera.lens, camera.sensor_fit, camera.sensor_height = lens, 'VERTICAL', 24
    camera.clip_end = 2000
    eye = bpy.data.objects.new('camera', camera)
    scene.collection.objects.link(eye)
    eye.location = Vector((target[0], -target[2], target[1])) + way * height * lens / 24
    eye.rotation_euler = (-way).to_track_quat('-Z', 'Y').to_euler()
    scene.camera = eye
    scene.render.image_settings.file_format = 'PNG'
    scene.render.image_settings.color_mode = 'RGB'
    scene.render.image_settings.compression = 100
    scene.render.filepath = os.path.join(PICTURES, name)
    bpy.ops.render.render(write_still=True)


def make():
    empty_scene()
    man = player()
    clip(man, 'menu', 'IdleFutbol', 0.3)
    for name, yaw in (('front.png', 12), ('side.png', 90), ('back.png', 192)):
        photograph(name, (330, 600), (0, 4.1, 0), 9.0, yaw)
    clip(man, 'field', 'Locomotion.WalkRun', 0.06)
    photograph('run.png', (460, 500), (0, 4.0, -man.location.y), 8.6, 52, 6)
    clip(man, 'field', 'AnimDisparoJugadorPrincipal', 0.34)
    photograph('shot.png', (460, 500), (0, 3.9, 0.4), 8.8, -48, 6)

    empty_scene()
    man = player('Pelo02', kit=('plain', (.97, .72, .12), (.10, .10, .12), (.10, .10, .12)), also=('Guantes',))
    clip(man, 'keeper', 'DespejeDerecha.Alto', 0.30)
    photograph('dive.png', (620, 400), (-4.2, 4.0, 0), 8.6, 14, 5)

    empty_scene()
    man, _ = menu_player('Pelo01', 'Equipacion', 'BotasFutbol')
    clip(man, 'menu', 'Standing idle', 0.6, 'menu')
    photograph('face.png', (440, 480), (0.15, 7.35, 0.1), 1.75, 22, 2, lens=90)

    empty_scene()
    for i, (kit, hair, beard) in enumerate(((('stripes', (.80, .10, .13), (.96, .96, .96), (.10, .13, .33)), 'Pelo02',
                                             None),
                                            (('hoops', (.08, .45, .25), (.96, .96, .96), (.96, .96, .96)), 'Pelo03',
                                             None),
                                            (('sash', (.96, .96, .96), (.74, .08, .13), (.10, .10, .12)), 'Pelo04',
                                             'Barba01'))):
        man = player(hair, beard, kit)
        clip(man, 'menu', ('Idle', 'IdleFutbol', 'Standing idle')[i], 0.4 + i)
        man.location.x += (i - 1) * 4.6
    photograph('kits.png', (540, 370), (0, 4.1, 0), 9.4, 0, 4)

    empty_scene()
    for i, worn in enumerate((('Pelo06', 'CamisetaTirantes02', 'PantalonCorto01'),
                              ('Gorra01', 'Barba02', 'CamisetaCorta01', 'PantalonCorto01', 'Zapatillas01'),
                              ('Pelo05', 'Gafas01', 'CamisetaCorta01', 'PantalonCorto01', 'Zapatillas01'))):
        man, body = menu_player(*worn)
        hide = ('Torso',) if 'CamisetaTirantes02' in worn else ('Torso', 'Hombros')
        bare = bpy.data.materials.get('nothing') or bpy.data.materials.new('nothing')
        bare.use_nodes = True
        bare.node_tree.nodes.clear()
        clear = bare.node_tree.nodes.new('ShaderNodeBsdfTransparent')
        bare.node_tree.links.new(clear.outputs[0], bare.node_tree.nodes.new('ShaderNodeOutputMaterial').inputs[0])
        for slot in body.material_slots:
            if slot.material.name.split('.')[0] in hide:
                slot.material = bare
        clip(man, 'menu', ('Standing idle', 'Idle', 'Standing idle')[i], 0.5 + 1.7 * i, 'menu')
        man.location.x += (i - 1) * 4.4
    photograph('street.png', (540, 370), (0, 4.1, 0), 9.4, 0, 4)


if __name__ == '__main__':
    make()
