"""Builds the footballer: figure, kit, items, clips and pictures, all from code.

    blender -b --factory-startup -P footballer.py [-- STEP ...]

Without a step everything is made.  Steps: figure, clothes, clips, look; after "clothes" may come the cuts to make.
"""
import os
import sys
import time

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [os.path.join(HERE, part) for part in ('modelling', 'animation', '')]
sys.dont_write_bytecode = True

import numpy as np

import boots
import clips
import digits
import garment_texture
import garments
import hair
import items
import kit_texture
import pieces
import skin_texture
import tattoos
import wardrobe
from gltf import File
from paint import double, half, png

SKIN = (0.965, 0.745, 0.585)
HAIR = (0.27, 0.165, 0.105)
KIT = ((0.12, 0.29, 0.68), (0.98, 0.80, 0.16), (0.09, 0.15, 0.38))
MATCH = 'Player:Geometria:'
SHOES = ('Zapatillas', 'Botines', 'Chanclas')

CONTENT = os.path.join(HERE, '..', '..', 'Assets', 'ArtRes')
MODELS = os.path.join(CONTENT, 'Models', 'Footballer')
TEXTURES = os.path.join(CONTENT, 'Textures', 'Footballer')
CLOTHES = os.path.join(CONTENT, 'Textures', 'Wardrobe')
BOOTS = os.path.join(CONTENT, 'GameRes', 'bootstextures')


def save(folder, name, blob):
    path = os.path.join(folder, name)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'wb') as out:
        out.write(blob)
    return blob


class Figure:
    """All pieces and pictures, made once and shared by the files."""

    def __init__(self):
        """What the clip files need: body and kit, and how they look from afar."""
        self.body = pieces.skin()
        self.match = pieces.match_skin(self.body)
        self.kit = pieces.worn_kit()
        self.match_2 = pieces.lighter(self.match, 330, 'PlayerLow2')
        self.kit_2 = pieces.lighter(self.kit, 330, 'PlayerLow2Equipacion')

    def complete(self):
        """Everything else."""
        self.match_1 = pieces.lighter(self.match, 1300, 'PlayerLow1')
        self.kit_1 = pieces.lighter(self.kit, 900, 'PlayerLow1Equipacion')
        pieces.split_alike(self.kit)
        self.gloves = pieces.gloves(self.body)
        self.number = pieces.decal(self.kit, 'back', kit_texture.NUMBER_AREA, 'NumeroTrasero', True)
        self.name = pieces.decal(self.kit, 'back', kit_texture.NAME_AREA, 'Nombre', True, 0.0012)
        self.shorts_number = pieces.decal(self.kit, 'shorts', kit_texture.SHORTS_NUMBER, 'NumeroPantalon', False)
        self.boots = pieces.footwear()
        self.boots_2 = pieces.lighter(pieces.footwear(studs=False), 90, 'BotasLow')
        self.hair = {name: pieces.hairstyle(name) for name in hair.STYLES}
        self.items = {name: pieces.accessory(name) for name in items.ITEMS}
        self.paint()

    def paint(self):
        b = self.body
        skins = skin_texture.paint(b.faces, b.parts, b.points, b.normals, b.uvs, tattoos.INKS)
        self.skin_large = save(TEXTURES, 'Cuerpo.png', png(skins['']))
        self.skin_small = save(TEXTURES, 'TexturaCuerpo.png', png(half(skins.pop(''))))
        for name, image in skins.items():
            save(TEXTURES, f'Cuerpo256_{name}.png', png(image))
            save(TEXTURES, f'TexturaCuerpo_{name}.png', png(half(image)))

        k = self.kit
        mesh = (k.faces, k.parts, k.points, k.normals, k.uvs)
        folds = kit_texture.folds(*kit_texture.canvas(*mesh, 512))
        self.folds = save(TEXTURES, 'kit_folds.png', png(folds))
        canvas, kinds = kit_texture.canvas(*mesh, 1024)
        for i, name in enumerate(kit_texture.PATTERNS):
            mask = kit_texture.pattern(name, canvas, kinds)
            save(TEXTURES, f'kit_{i}_{name}.png', png(mask))
            if name == 'plain':
                self.kit_picture = png(kit_texture.colour(mask, double(folds), *KIT))
        for n in range(1, 100):
            save(TEXTURES, f'numbers/{n:02d}.png', png(digits.number(n)))
        self.digits = png(digits.number(10))

        canvas, kinds = boots.canvas(self.boots.mesh, self.boots.normals, self.boots.uvs)
        painted = {design: save(BOOTS, f'Tex_Boots_{design}.png', png(boots.paint(design, canvas, kinds)))
                   for design in boots.DESIGNS}
        self.boots_picture = painted['Common_01']
        self.hair_pictures = {name: save(TEXTURES, f'hair/{name}.png',
                                         png(hair.paint(name, p.points, p.faces, p.normals, p.uvs)))
                              for name, p in self.hair.items()}
        self.palette = save(TEXTURES, 'items.png', png(items.palette()))

    # --- files

    def materials(self, f):
        return {'skin': f.material('Player', SKIN, f.picture('TexturaCuerpo', self.skin_small), 0.62),
                'kit': f.material('Equipacion', picture=f.picture('Equipacion', self.kit_picture), rough=0.85),
                'boots': f.material('Botas', picture=f.picture('Boots_Common_01', self.boots_picture), rough=0.45),
                'number': f.material('Numero', picture=f.picture('Numero', self.digits), rough=0.85, cut=True)}

    def hair_material(self, f, name):
        return f.material(name, HAIR, f.picture(name, self.hair_pictures[name]), 0.85)

    def match_file(self):
        """The match footballer with all hair and beards, and his light versions."""
        f = File('match')
        m = self.materials(f)
        group = f.node('Player:Geometria:Geometria', f.root)

        def add(piece, material, parent=group, hidden=False):
            return f.mesh(MATCH + piece.name, piece, [material], parent, hidden)

        body = add(self.match, m['skin'])
        add(self.match_1, m['skin'], body, True)
        add(self.match_2, m['skin'], body, True)
        kit = add(self.kit, m['kit'])
        add(self.kit_1, m['kit'], kit, True)
        add(self.kit_2, m['kit'], kit, True)
        add(self.boots_2, m['boots'], add(self.boots, m['boots']), True)
        add(self.number, m['number'])
        add(self.shorts_number, m['number'])
        add(self.name, m['number'], hidden=True)
        add(self.gloves, f.material('Guantes', picture=f.picture('items', self.palette), rough=0.7), hidden=True)
        for name, piece in self.hair.items():
            if not name.startswith('PeloGorro'):             # nobody plays in a hat
                add(piece, self.hair_material(f, name), hidden=name != 'Pelo01')
        return f.save(os.path.join(MODELS, 'match_footballer.glb'))

    def menu_file(self):
        """The menu footballer: skeleton first, then the body with its nine materials."""
        f = File('menu')
        skin = f.picture('Cuerpo', self.skin_large)
        slots = [f.material(n, SKIN, skin, 0.62) for n in pieces.SLOT_NAMES]
        f.mesh('PlayerModelEdit:Player', self.body, slots, f.root)
        return f.save(os.path.join(MODELS, 'menu_footballer.glb'))

    def items_file(self):
        """What he can wear in the menus: one node per item, its mesh named "Item:" and the name."""
        f = File('menu')
        palette = f.material('Accesorios', picture=f.picture('items', self.palette), rough=0.5)
        kit = f.material('Equipacion', picture=f.picture('Equipacion', self.kit_picture), rough=0.85)
        number = f.material('Numero', picture=f.picture('Numero', self.digits), rough=0.85, cut=True)
        shoes = f.material('Botas', picture=f.picture('Boots_Common_01', self.boots_picture), rough=0.45)

        def item(name, *parts):
            node = f.node(name, f.root)
            for label, piece, material in parts:
                f.mesh('Item:' + label, piece, [material], node)

        for name, piece in self.hair.items():
            if name != 'LowMesh':                            # the far figure's
                item(name, (name, piece, self.hair_material(f, name)))
        for name, piece in self.items.items():
            item(name, (name, piece, palette))
        item('BotasFutbol', ('BotasFutbol', self.boots, shoes))
        item('Equipacion', ('Equipacion', self.kit, kit), ('NumeroTrasero', self.number, number))
        # national shirts: the kit without shorts and socks
        shirt = ('front', 'back', 'collar', 'shirt_in', 'sleeve', 'sleeve_in')
        item('CamisetaNacional', ('CamisetaNacional',
                                  pieces.pick(self.kit, [i for i, p in enumerate(self.kit.parts) if p in shirt], 'shirt'), kit))
        return f.save(os.path.join(MODELS, 'menu_items.glb'))

    def clip_files(self, baked):
        """Each set of clips for both rigs, on the far figure so that a viewer shows something."""
        sizes = {}
        for rig in ('match', 'menu'):
            for group, list_ in baked.items():
                f = File(rig)
                look, cloth = f.material('Far', SKIN), f.material('FarKit', KIT[0])
                f.mesh('Far', self.match_2, [look], f.root)
                f.mesh('FarKit', self.kit_2, [cloth], f.root)
                for clip, data in list_:
                    f.animation(clip, data)
                name = f'{rig}_clips_{group}.glb'
                sizes[name] = f.save(os.path.join(MODELS, name))
        return sizes


def clothes(cut):
    """One cut of street clothes or shoes, and the pictures of all its designs."""
    f = File('menu')
    cloth = f.material('Ropa')

    def add(name, piece):
        f.mesh('Item:' + name, piece, [cloth], f.node(name, f.root))

    if cut in garments.CUTS:
        piece, canvas = pieces.garment(cut)
        add(cut, piece)
        if cut == 'Camiseta':
            add('Tirantes', pieces.vest(piece))
        for name, (where, paint) in garment_texture.DESIGNS.items():
            if where == cut:
                save(CLOTHES, name + '.png', png(canvas.picture(paint(canvas))))
    elif cut == 'Chanclas':
        add(cut, pieces.accessory(cut, boots.flip_flops()))
    else:
        shoe = pieces.footwear(False, boots.HIGH if cut == 'Botines' else boots.LOW)
        add(cut, shoe)
        canvas, kinds = boots.canvas(shoe.mesh, shoe.normals, shoe.uvs)
        for name in boots.STREET:
            if (name in boots.TALL) == (cut == 'Botines'):
                save(CLOTHES, name + '.png', png(boots.paint(name, canvas, kinds)))
    f.save(os.path.join(MODELS, f'clothes_{cut}.glb'))


def report(figure):
    near = {'body': figure.match, 'kit': figure.kit, 'boots': figure.boots, 'hair': figure.hair['Pelo01'],
            'numbers': figure.number}
    far = {'body': figure.match_2, 'kit': figure.kit_2, 'boots': figure.boots_2, 'hair': figure.hair['LowMesh']}
    for name, parts in (('near', near), ('far', far)):
        print(f'{name}:', sum(p.count() for p in parts.values()), 'triangles',
              ', '.join(f'{k} {p.count()}' for k, p in parts.items()))


def main():
    steps = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else ['figure', 'clothes', 'clips', 'look']
    start = time.time()

    def done(what):
        print(f'{time.time() - start:6.1f} s  {what}')

    if 'figure' in steps or 'clips' in steps:
        figure = Figure()
        done('body and kit')
    if 'figure' in steps:
        figure.complete()
        report(figure)
        done('everything else, painted')
        for make in (figure.match_file, figure.menu_file, figure.items_file):
            done(f'{make.__name__} {make() / 1e6:.2f} MB')
    if 'clothes' in steps:
        for cut in [s for s in steps if s in garments.CUTS or s in SHOES] or [*garments.CUTS, *SHOES]:
            clothes(cut)
            done(cut)
        wardrobe.write(CONTENT)
    if 'clips' in steps:
        baked = {group: [(c, c.bake()) for c in list_] for group, list_ in clips.groups().items()}
        done('clips baked')
        for name, size in figure.clip_files(baked).items():
            done(f'{name} {size / 1e6:.2f} MB')
        save(HERE, 'clips.md', clips.table(baked).encode())
    if 'look' in steps:
        import look
        look.make()
        done('pictures in build/look')


if __name__ == '__main__':
    main()
