"""Which mesh and which picture every item of the wardrobe is made of, written as the templates that the game loads."""
import csv
import os

import boots
import garment_texture
import garments
import hair
import items

MESHES = 'Assets/ArtRes/Models/Footballer/'
PATTERNS = (4, 7, 3, 3, 2, 1, 5, 4, 1, 6, 5, 5, 0)     # the kit's picture for each kind of kit in the tables, from 1
NATIONS = ('Argentina', 'Australia', 'Belgium', 'Brazil', 'Colombia', 'Egypt', 'England', 'France', 'Germany', 'Mexico', 'Morocco',
           'Portugal', 'Russia', 'Saudi Arabia', 'Spain', 'Sweden', 'Switzerland')
# two accessories worn as one: first what lets the hair be, then the hat
PAIRS = {'GorraYCascos': ('Cascos', 'Gorra02'), 'GorraAtrasGafas': ('Gafas02', 'GorraAtras01'),
         'CoronaYGafas01': ('Gafas02', 'Corona01')}


def covers(cut):
    """Parts of the body that a garment hides, by their place among the body's materials."""
    shape = garments.CUTS[cut]
    if isinstance(shape, garments.Bottom):
        return '2; 8' if shape.legs else ''
    return '4; 6; 7' if shape.sleeve is garments.LONG else '4; 7'


def write(content):
    folder = os.path.join(content, 'Prefabs', 'Avatar')
    materials = os.path.join(content, 'Materials', 'Wardrobe')
    os.makedirs(materials, exist_ok=True)

    def template(name, body):
        with open(os.path.join(folder, name + '.xml'), 'w') as out:
            out.write(f'<template name="{name}">\n  {body}\n</template>\n')

    def material(name, text):
        with open(os.path.join(materials, name + '.material'), 'w') as out:
            out.write(f'<material {text}/>\n')

    def worn(name, mesh, hides='', more='', own=True):
        hides = f' covers="{hides}"' if hides else ''
        look = f' materials="Assets/ArtRes/Materials/Wardrobe/{name}"' if own else ''
        template(name, f'<object name="Item:{name}"><SkinnedRenderer mesh="{MESHES}{mesh}"{look}{hides}/>{more}</object>')

    def cloth(name, cut, hides, gloss=''):
        material(name, f'shader="Lit" twoSided="true" _MainTex="Assets/ArtRes/Textures/Wardrobe/{name}"{gloss}')
        worn(name, f'clothes_{"Camiseta" if cut == "Tirantes" else cut}#Item:{cut}', hides)

    for name, (cut, _) in garment_texture.DESIGNS.items():
        if 'Tirantes' in name:
            cloth(name, 'Tirantes', '4')
        else:
            cloth(name, cut, covers(cut))
    for name in boots.STREET:
        cloth(name, 'Botines' if name in boots.TALL else 'Zapatillas', '5')
    for name, offset in (('Chanclas01', '0 0'), ('Chanclas02', '0.25 0')):
        material(name, 'shader="Lit" _MainTex="Assets/ArtRes/Textures/Footballer/items"')
        worn(name, 'clothes_Chanclas#Item:Chanclas', '',
             f'<SharedTextureAppearance material="Assets/ArtRes/Materials/Wardrobe/{name}" textureOffset="{offset}"/>', False)
    for name in hair.STYLES:
        if name != 'LowMesh':
            worn(name, 'menu_items', own=False)
    for name in items.ITEMS:
        worn(name, 'menu_items', '0' if 'Mascara' in name else '', own=False)
    for name, pair in PAIRS.items():
        template(name, f'<AccesoryCombination Accesory1="{pair[0]}" Accesory2="{pair[1]}"/>')

    with open(os.path.join(content, 'GameRes', 'data', 'world', 'Nations.csv')) as table:
        nations = {row['name']: row for row in csv.DictReader(table)}
    names = {}
    for picture in os.listdir(os.path.join(content, 'Textures', 'Footballer')):
        if picture.startswith('kit_') and picture[4].isdigit():
            names[int(picture[4])] = picture[:-4]
    for nation in NATIONS:
        row, name = nations[nation], 'Equipacion' + nation.replace(' ', '')
        material(name, f'shader="Kit" twoSided="true" _ShirtTex="Assets/ArtRes/Textures/Footballer/{names[PATTERNS[int(row["kit"]) - 1]]}" '
                       f'_FoldTex="Assets/ArtRes/Textures/Footballer/kit_folds" _ShirtColor="{row["home"]}" '
                       f'_BorderShirtColor="{row["trim"]}" _TrouserColor="{row["shorts"]}"')
        worn(name, 'menu_items#Item:CamisetaNacional', '4; 7')
