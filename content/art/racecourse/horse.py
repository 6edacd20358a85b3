"""Models the race horse with its rider, its gallop, and the coats and silks of the six runners.

    blender -b --factory-startup -P horse.py

Lengths are metres and game units alike: on the race track one unit is one metre. It looks along +z.
Colours lie in a small palette: a row for each part, from its shaded to its brightest or marked end.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
FOOTBALLER = os.path.join(HERE, '..', 'footballer')
sys.path[:0] = [os.path.join(FOOTBALLER, part) for part in ('modelling', 'animation')]
sys.dont_write_bytecode = True

import numpy as np

import gltf
import reduce
from mesh import smooth_normals
from paint import png
from sculpt import (box, capsule, chain, common, ellipsoid, mirror, norm, occlusion, project, rotation, smoothstep,
                    sphere, surface, union)

gltf.UNIT = 1.0
ASSETS = os.path.join(HERE, '..', '..', 'Assets', 'ArtRes')
MODELS = os.path.join(ASSETS, 'Models', 'Racecourse')
TEXTURES = os.path.join(ASSETS, 'Textures', 'Racecourse')

# --- bones: name, the one above, joint, end and thickness of what moves with it ------------------

BONES = [
    ('Hips', None, (0, 1.25, -.50), (0, 1.25, -.62), .24),
    ('Back', 'Hips', (0, 1.28, -.14), (0, 1.22, .08), .27),
    ('Chest', 'Back', (0, 1.25, .28), (0, 1.22, .45), .25),
    ('Neck', 'Chest', (0, 1.34, .52), (0, 1.58, .74), .15),
    ('Crest', 'Neck', (0, 1.62, .78), (0, 1.80, .92), .11),
    ('Head', 'Crest', (0, 1.88, .98), (0, 1.62, 1.36), .09),
    ('Tail', 'Hips', (0, 1.36, -.84), (0, 1.20, -.96), .04),
    ('Tail1', 'Tail', (0, 1.14, -1.0), (0, .92, -1.08), .05),
    ('Tail2', 'Tail1', (0, .88, -1.09), (0, .50, -1.12), .05),
    ('Rider', 'Back', (0, 1.52, 0), (0, 1.9, .2), .10),
]
SIDE = [
    ('Arm', 'Chest', (.15, 1.04, .40), (.15, .62, .41), .09),
    ('Knee', 'Arm', (.15, .52, .42), (.15, .24, .42), .045),
    ('Hoof', 'Knee', (.15, .17, .42), (.15, .02, .47), .045),
    ('Thigh', 'Hips', (.14, 1.14, -.52), (.17, .92, -.44), .17),
    ('Shin', 'Thigh', (.17, .86, -.42), (.15, .62, -.64), .08),
    ('Hock', 'Shin', (.15, .55, -.70), (.15, .26, -.67), .045),
    ('Heel', 'Hock', (.15, .18, -.66), (.15, .02, -.60), .045),
]


class Bone:
    def __init__(self, name, above, place, end, thick):
        self.name, self.above, self.thick = name, above, thick
        self.place, self.end = np.array(place, float), np.array(end, float)


def skeleton():
    bones = [Bone(*b) for b in BONES]
    middle = {b.name for b in bones}
    for tag, flip in (('L', 1), ('R', -1)):
        for name, above, place, end, thick in SIDE:
            bones.append(Bone(name + tag, above if above in middle else above + tag,
                              np.array(place) * (flip, 1, 1), np.array(end) * (flip, 1, 1), thick))
    index = {b.name: i for i, b in enumerate(bones)}
    for b in bones:
        b.up = index[b.above] if b.above else -1
    return bones, index


SKELETON, INDEX = skeleton()


def weights(p, only=None):
    """Each point follows the bones that it is near to."""
    if only:
        w = np.zeros((len(p), len(SKELETON)))
        w[:, INDEX[only]] = 1
        return w
    far = np.stack([capsule(p, b.place, b.end, b.thick) for b in SKELETON], 1)
    far[:, INDEX['Rider']] = 9
    for i, b in enumerate(SKELETON):                       # legs of the other side
        if b.name[-1] in 'LR' and b.name not in ('Rider',):
            far[:, i] += np.where(p[:, 0] * b.place[0] < 0, 1.0, 0.0)
    w = np.exp(-(far - far.min(1, keepdims=True)) / .035)
    cut = np.sort(w, 1)[:, -4][:, None]
    w = np.where(w >= np.maximum(cut, 1e-3), w, 0)
    return w / w.sum(1, keepdims=True)


# --- shapes --------------------------------------------------------------------------------------

def flat(p, k, about=(0, 0, 0)):
    """Squeezed from the sides, for things that are narrower than high."""
    q = p - np.asarray(about)
    return q * (1 / k, 1, 1) + np.asarray(about)


def trunk(p):
    q = mirror(p)
    d = ellipsoid(p, (0, 1.19, -.02), (.265, .295, .66))
    d = union(d, ellipsoid(q, (.05, 1.17, .40), (.19, .29, .27)), .10)
    d = union(d, ellipsoid(q, (.09, 1.24, -.55), (.18, .28, .32)), .10)
    return union(d, ellipsoid(p, (0, 1.42, .22), (.10, .12, .32)), .10)


def body(p):
    q = mirror(p)
    neck = chain(flat(p, .62), [(0, 1.26, .46), (0, 1.58, .76), (0, 1.86, .96)], [.27, .185, .135], .05) * .8
    d = union(trunk(p), neck, .12)
    head = chain(flat(p, .80), [(0, 1.86, 1.00), (0, 1.74, 1.18), (0, 1.60, 1.40)], [.135, .098, .082], .04) * .9
    head = union(head, ellipsoid(q, (.025, 1.74, 1.06), (.065, .12, .12)), .05)
    head = union(head, ellipsoid(q, (.03, 1.575, 1.42), (.055, .062, .07)), .04)
    d = union(d, head, .06)
    ear = capsule(q, (.062, 1.97, .96), (.082, 2.13, .965), .040, .010)
    d = union(d, ear, .03)
    fore = chain(q, [(.13, 1.06, .40), (.15, .84, .38), (.15, .54, .42), (.15, .48, .42), (.15, .20, .42),
                     (.15, .15, .42), (.15, .05, .47)], [.15, .092, .056, .056, .039, .047, .042], .03)
    hind = chain(q, [(.12, 1.12, -.52), (.16, .88, -.44), (.15, .60, -.68), (.15, .53, -.70), (.15, .21, -.66),
                     (.15, .16, -.655), (.15, .05, -.60)], [.20, .135, .062, .060, .041, .049, .043], .03)
    return union(union(d, fore, .05), hind, .05)


def hooves(p):
    q = mirror(p)
    d = None
    for z in (.49, -.58):
        hoof = common(capsule(q, (.15, -.04, z + .03), (.15, .09, z - .015), .085, .052), -(q[:, 1] - .0), .01)
        d = hoof if d is None else union(d, hoof)
    return d


def mane(p):
    crest = chain(flat(p, .34), [(0, 1.98, 1.02), (0, 1.96, .88), (0, 1.80, .70), (0, 1.62, .52), (0, 1.52, .36)],
                  [.075, .105, .12, .12, .07], .05)
    return (crest + .012 * np.sin((p[:, 1] - p[:, 2]) * 46)) * .5


def tail(p):
    d = chain(p, [(0, 1.37, -.82), (0, 1.26, -.94), (0, 1.04, -1.04), (0, .78, -1.10), (0, .46, -1.12)],
              [.045, .06, .085, .085, .02], .05)
    return d + .010 * np.sin(np.arctan2(p[:, 0], p[:, 2] + 1.05) * 7)


def cloth(p):
    return common(np.abs(trunk(p) - .016) - .012, box(p, (0, 1.42, -.12), (.5, .26, .24), .05), .01)


def saddle(p):
    return union(ellipsoid(p, (0, 1.52, -.02), (.13, .055, .24)), ellipsoid(p, (0, 1.56, -.20), (.12, .05, .08)), .04)


def shirt(p):
    q = mirror(p)
    d = chain(p, [(0, 1.86, -.12), (0, 1.98, .14), (0, 2.06, .34)], [.135, .155, .135], .06)
    d = union(d, capsule(q, (.14, 2.05, .34), (.245, 1.86, .42), .075, .062), .05)
    return union(d, capsule(q, (.245, 1.86, .42), (.13, 1.78, .66), .060, .047), .03)


def breeches(p):
    q = mirror(p)
    d = ellipsoid(q, (.05, 1.80, -.16), (.13, .13, .15))
    d = union(d, capsule(q, (.10, 1.78, -.12), (.26, 1.60, .26), .105, .072), .05)
    return union(d, capsule(q, (.26, 1.60, .26), (.285, 1.42, .08), .070, .058), .03)


def boots(p):
    q = mirror(p)
    d = capsule(q, (.285, 1.44, .10), (.30, 1.20, -.02), .063, .048)
    return union(d, capsule(q, (.30, 1.17, -.03), (.30, 1.145, .13), .042, .036), .03)


def skin(p):
    q = mirror(p)
    d = union(ellipsoid(p, (0, 2.20, .50), (.092, .12, .105)), capsule(p, (0, 2.06, .38), (0, 2.16, .46), .06), .03)
    d = union(d, sphere(p, (0, 2.185, .61), .020), .02)
    return union(d, sphere(q, (.115, 1.77, .69), .052))


def helmet(p):
    shell = common(ellipsoid(p, (0, 2.245, .485), (.125, .125, .145)),
                   -((p - np.array((0, 2.215, .5))) @ rotation(-14) @ np.array((0, 1, 0))), .01)
    return union(shell, ellipsoid(p, (0, 2.235, .62), (.09, .014, .075)), .01)


def eyes(p):
    return ellipsoid(mirror(p), (.088, 1.80, 1.11), (.018, .030, .032))


# part, shape, box, grid, triangles, row of the palette, bone
PARTS = [
    ('Coat', body, (-.42, -.05, -.98), (.42, 2.20, 1.56), .022, 2300, 0, None),
    ('Hooves', hooves, (-.30, -.03, -.80), (.30, .20, .66), .016, 220, 1, None),
    ('Mane', mane, (-.10, 1.35, .20), (.10, 2.14, 1.16), .018, 260, 2, None),
    ('Tail', tail, (-.16, .36, -1.28), (.16, 1.46, -.70), .020, 220, 2, None),
    ('Eyes', eyes, (-.12, 1.74, 1.05), (.12, 1.86, 1.17), .008, 60, 7, None),
    ('Cloth', cloth, (-.36, 1.05, -.44), (.36, 1.62, .18), .016, 240, 6, 'Back'),
    ('Saddle', saddle, (-.20, 1.42, -.34), (.20, 1.66, .28), .020, 120, 7, 'Back'),
    ('Shirt', shirt, (-.40, 1.66, -.34), (.40, 2.26, .76), .018, 460, 3, 'Rider'),
    ('Breeches', breeches, (-.42, 1.30, -.40), (.42, 2.00, .40), .018, 320, 6, 'Rider'),
    ('Boots', boots, (-.42, 1.06, -.14), (.42, 1.56, .22), .014, 180, 7, 'Rider'),
    ('Skin', skin, (-.22, 1.66, .28), (.22, 2.36, .78), .014, 240, 5, 'Rider'),
    ('Helmet', helmet, (-.18, 2.10, .30), (.18, 2.42, .74), .014, 240, 4, 'Rider'),
]
ROWS = 8


def shade(name, shape, p, n):
    """Where in its row a point takes its colour: below a half shaded, above it marked."""
    open_air = occlusion(shape, p, n, .22)
    u = .5 * np.clip(.25 + .75 * open_air + .12 * n[:, 1], 0, 1)
    if name != 'Coat':
        return u * 1.9
    legs = 1 - smoothstep(p[:, 1], .30, .42)
    muzzle = smoothstep(p[:, 2], 1.34, 1.44) * (p[:, 1] < 1.75)
    blaze = smoothstep(p[:, 2] + (p[:, 1] - 1.6) * .75, 1.36, 1.40) * (1 - smoothstep(np.abs(p[:, 0]), .022, .036)) \
        * (p[:, 1] > 1.55)
    mark = np.maximum(np.maximum(legs, muzzle * .8), blaze)
    return u + mark * (1 - u)


def piece(name='Horse', detail=1.0):
    points, faces, normals, uvs, w = [], [], [], [], []
    count = 0
    for part, shape, low, high, step, target, row, bone in PARTS:
        p, f = surface(shape, low, high, step)
        p, f = reduce.thin(p, f, max(target * detail, 24))
        n = smooth_normals(p, f)
        u = np.clip(shade(part, shape, p, n), .02, .98)
        v = (row + .5) / ROWS
        for t in f:
            faces.append([int(i) + count for i in t])
            uvs.append([np.array((u[i], v)) for i in t])
        points.append(p)
        normals.append(n)
        w.append(weights(p, bone))
        count += len(p)
    print(name, len(faces), 'triangles')
    return gltf.Piece(name, np.concatenate(points), faces, np.concatenate(normals), uvs, np.concatenate(w))


def number_plates():
    """A sheet on each side of the cloth for the number."""
    points, faces, uvs, size = [], [], [], 4
    for side in (1, -1):
        base = len(points)
        for j in range(size + 1):
            for i in range(size + 1):
                points.append((side * .34, 1.235 + .21 * j / size, -.12 + side * (.105 - .21 * i / size)))
        for j in range(size):
            for i in range(size):
                a = base + j * (size + 1) + i
                faces.append([a, a + 1, a + size + 2, a + size + 1])
                uvs.append([np.array(((i + x) / size, 1 - (j + y) / size)) for x, y in ((0, 0), (1, 0), (1, 1), (0, 1))])
    p = np.array(points)
    outer = lambda q: trunk(q) - .036
    for _ in range(40):
        p[:, 0] -= np.sign(p[:, 0]) * np.clip(outer(p), -.01, .02) * .8
    tris = np.array([t for f in faces for t in ((f[0], f[1], f[2]), (f[0], f[2], f[3]))])
    return gltf.Piece('Number', p, faces, smooth_normals(p, tris), uvs, weights(p, 'Back'))


# --- file ----------------------------------------------------------------------------------------

class File(gltf.File):
    def skeleton(self):
        self.doc['asset']['generator'] = 'horse.py'
        self.doc['nodes'][self.root]['name'] = 'Horse'
        self.bones = []
        for b in SKELETON:
            at = b.place - (SKELETON[b.up].place if b.up >= 0 else 0)
            self.bones.append(self.node('Horse:' + b.name, self.bones[b.up] if b.up >= 0 else self.root,
                                        translation=at.tolist()))
        self.joint = {n: i for i, n in enumerate(self.bones)}
        inverse = np.tile(np.eye(4), (len(SKELETON), 1, 1))
        inverse[:, 3, :3] = -np.array([b.place for b in SKELETON])
        self.doc['skins'].append({'joints': list(self.bones), 'skeleton': self.bones[0],
                                  'inverseBindMatrices': self.accessor(inverse.reshape(-1, 16), 'MAT4')})

    def clip(self, name, length, pose, samples=24):
        """pose(part) gives turns in degrees by bone, (x, y, z) or only x, and how far the hips move."""
        parts = np.arange(samples + 1) / samples
        at = self.accessor(parts * length, 'SCALAR', bounds=True)
        poses = [pose(t) for t in parts]
        channels, samplers = [], []

        def channel(node, path, values, kind):
            samplers.append({'input': at, 'output': self.accessor(values, kind), 'interpolation': 'LINEAR'})
            channels.append({'sampler': len(samplers) - 1, 'target': {'node': node, 'path': path}})

        channel(self.bones[0], 'translation', np.array([SKELETON[0].place + move for _, move in poses]), 'VEC3')
        for i, b in enumerate(SKELETON):
            turns = [turn.get(b.name, 0) for turn, _ in poses]
            turns = [rotation(*(t if isinstance(t, tuple) else (t,))) for t in turns]
            channel(self.bones[i], 'rotation', gltf.steady(np.array(turns)), 'VEC4')
        self.doc['animations'].append({'name': name, 'channels': channels, 'samplers': samplers,
                                       'extras': {'length': length, 'loop': True, 'events': []}})


def wave(part, *keys):
    """A closed curve through (part, value) points."""
    t, v = np.array(keys, float).T
    t3, v3 = np.concatenate((t - 1, t, t + 1)), np.tile(v, 3)
    m = np.gradient(v3, t3)
    x = part % 1
    i = np.searchsorted(t3, x, 'right') - 1
    h = t3[i + 1] - t3[i]
    s = (x - t3[i]) / h
    return float((2 * s ** 3 - 3 * s ** 2 + 1) * v3[i] + (s ** 3 - 2 * s ** 2 + s) * h * m[i]
                 + (3 * s ** 2 - 2 * s ** 3) * v3[i + 1] + (s ** 3 - s ** 2) * h * m[i + 1])


def gallop(part):
    """Hind legs land one after the other, then the fore legs; all four are in the air before it starts anew."""
    turn = {}
    for tag, hind, fore in (('L', 0, .40), ('R', .13, .53)):
        t = part - fore
        turn['Arm' + tag] = wave(t, (0, -34), (.13, 0), (.27, 38), (.42, 30), (.60, -14), (.80, -52), (.92, -46))
        turn['Knee' + tag] = wave(t, (0, 0), (.13, 0), (.27, 6), (.42, 78), (.58, 104), (.74, 48), (.88, 4))
        turn['Hoof' + tag] = wave(t, (0, -8), (.13, -34), (.27, 14), (.42, 62), (.62, 58), (.82, 12))
        t = part - hind
        turn['Thigh' + tag] = wave(t, (0, -36), (.14, -8), (.28, 30), (.42, 26), (.60, -8), (.80, -46), (.92, -46))
        turn['Shin' + tag] = wave(t, (0, 4), (.14, 6), (.28, 2), (.42, 26), (.60, 52), (.80, 30), (.92, 8))
        turn['Hock' + tag] = wave(t, (0, 8), (.14, -2), (.28, 14), (.42, -24), (.60, -52), (.80, -22), (.92, 6))
        turn['Heel' + tag] = wave(t, (0, -10), (.14, -30), (.28, 20), (.42, 56), (.62, 52), (.82, 10))
    a = 2 * np.pi * part
    rock = 4.5 * np.sin(a - .9)
    turn.update(Hips=rock, Back=-rock * .5 + 2 * np.sin(2 * a), Chest=-rock * .3,
                Neck=17 - 6 * np.sin(a - .4), Crest=5 - 3 * np.sin(a - .7), Head=-14 + 5 * np.sin(a - .9),
                Tail=(58 + 6 * np.sin(a), 5 * np.sin(a), 0), Tail1=(-8 + 12 * np.sin(a - 1), 8 * np.sin(a - 1), 0),
                Tail2=(-10 + 16 * np.sin(a - 2), 10 * np.sin(a - 2), 0), Rider=-rock * .6 + 3 + 3 * np.sin(a + .5))
    return turn, np.array((0, .045 * np.sin(a - 2.4) + .01, 0))


def stand(part):
    a = 2 * np.pi * part
    turn = dict(Neck=2 * np.sin(a), Crest=2 * np.sin(a + .5), Head=(3 * np.sin(2 * a), 5 * np.sin(a), 0),
                Tail=(4, 0, 10 * np.sin(a)), Tail1=(2, 0, 16 * np.sin(a - .7)), Tail2=(0, 0, 18 * np.sin(a - 1.4)),
                Rider=1.2 * np.sin(a), KneeL=0)
    scrape = smoothstep(np.array([part]), .55, .68)[0] - smoothstep(np.array([part]), .78, .92)[0]
    turn.update(ArmL=-16 * scrape, KneeL=44 * scrape, HoofL=26 * scrape)
    return turn, np.zeros(3)


# --- colours -------------------------------------------------------------------------------------

def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)])


# coat, markings, mane, silks, cap
RUNNERS = [
    ('8A4B24', '2A1710', '22130E', 'E4342B', 'E4342B'),
    ('C4692E', 'FFF4E4', 'E9B878', '2486F0', '2486F0'),
    ('33303A', 'F2F0F4', '17151C', 'FFD21F', 'FFD21F'),
    ('DADCE4', '7C8090', '8F94A4', '27A844', '27A844'),
    ('DDA14E', 'FFF9EC', 'FFF1D2', '9A46E8', '9A46E8'),
    ('5B3A2E', 'F6EADC', '3A2119', 'FF7F11', 'FF7F11'),
]


def palette(coat, marks, mane_colour, silks, cap):
    width, height = 64, 8
    ramps = []
    u = (np.arange(width) + .5) / width
    for i, tone in enumerate((coat, '5A4A40', mane_colour, silks, cap, 'D9A07A', 'FFFFFF', '2A2024')):
        c = rgb(tone)
        dark = c * (.52, .48, .56)
        if i == 0:
            low = dark + (c - dark) * np.minimum(u * 2, 1)[:, None]
            ramp = low + (rgb(marks) - low) * np.clip(u * 2 - 1, 0, 1)[:, None]
        else:
            ramp = dark + (c - dark) * u[:, None]
        ramps.append(np.repeat(ramp[None], height, 0))
    return np.concatenate(ramps)


def main():
    os.makedirs(MODELS, exist_ok=True)
    os.makedirs(TEXTURES, exist_ok=True)
    for i, colours in enumerate(RUNNERS):
        with open(os.path.join(TEXTURES, f'horse_{i + 1}.png'), 'wb') as out:
            out.write(png(palette(*colours)))
    f = File('match')
    look = f.material('Horse', rough=.6, picture=f.picture('horse_1', png(palette(*RUNNERS[0]))))
    plate = f.material('Plate', colour=(.1, .1, .12), cut=True)
    near = f.mesh('Horse:Horse', piece(), [look], f.root)
    f.mesh('Horse:HorseLow', piece('HorseLow', .28), [look], near, True)      # for shadows, and from afar
    f.mesh('Horse:Number', number_plates(), [plate], f.root)
    f.clip('Gallop', .5, gallop)
    f.clip('Stand', 3.2, stand, 48)
    print(f.save(os.path.join(MODELS, 'horse.glb')) / 1e6, 'MB')


if __name__ == '__main__':
    main()
