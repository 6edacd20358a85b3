"""Street clothes: tops and trousers cut like the kit, but longer, tighter, padded or with a collar."""
import numpy as np

import anatomy
import items
import kit
import reduce
from anatomy import J
from mesh import Mesh, smooth_normals, triangles
from paint import noise
from sculpt import mirror, norm, normals, smoothstep, tube, union, unit

WRIST = J['Hand'] + unit((J['Hand'] - J['ForeArm'])[None])[0] * 0.030
ARM = (J['Arm'], J['ForeArm'], WRIST)
HEEL = J['Foot'] + (0, -0.060, 0.004)
LEG = (J['UpLeg'], J['Leg'], HEEL)
SHORT = (.014, .040, .070, .102, .138, .172, kit.CUFF)
LONG = SHORT + (.240, .265, .286, .308, .340, .385, .435, .485, .525, .553)
SLEEVE_LENGTH, LEG_LENGTH = 0.56, 0.93


class Top:
    """sleeve: rings along the arm; collar: crew, fold, high or hood; padding in metres."""

    def __init__(self, sleeve=SHORT, collar='crew', padding=0.0, drop=0.0):
        self.sleeve, self.collar, self.padding, self.drop = sleeve, collar, padding, drop

    def field(self, p):
        d = kit.shirt(p)
        if self.sleeve is LONG:
            d = union(d, tube(mirror(p), ARM, (
                (0.00, .054, .060, .063, .061),
                (0.12, .058, .063, .062, .061),
                (0.20, .053, .058, .057, .056),
                (0.286, .047, .051, .050, .051),
                (0.36, .047, .049, .052, .048),
                (0.46, .040, .041, .046, .042),
                (0.54, .034, .034, .041, .038),
                (0.58, .034, .034, .041, .038))), 0.020)
        if self.drop:                           # hangs straight down from the hips
            q = mirror(p)
            q[:, 1] = np.maximum(q[:, 1], kit.HEM)
            d = np.where(p[:, 1] < kit.HEM, kit.shirt(q), d)
        thin = smoothstep(p[:, 1], 1.53, 1.44) * (1 - smoothstep(along_arm(p), 0.50, 0.55) * (mirror(p)[:, 0] > 0.4) * 0.6)
        return d - self.padding * thin

    def folds(self, p):
        return kit.folds('shirt', p) * (1 - 0.5 * (self.padding > 0.01)) + arm_wrinkles(p)

    def build(self):
        mesh = Mesh()
        rings, sleeves = kit.shirt_mesh(mesh, self.field, ARM, self.sleeve, self.drop)
        normal = bend(mesh, self)
        collar(mesh, rings[-1], self.collar)
        kit.lining(mesh, rings[0], ('inside', 'inside'), (0, 0.050, 0), 0.09)
        for s, side in zip(sleeves, (1, -1)):
            way = (J['ForeArm'] - J['Hand']) if self.sleeve is LONG else (J['Arm'] - J['ForeArm'])
            kit.lining(mesh, s[-1], ('sleeve', 'inside'), way * (side, 1, 1) * 0.16, 0.20, anatomy.arm)
        reduce.outward(mesh)
        return mesh, normal


class Bottom:
    """legs: half-widths along the leg as for a tube, or none for shorts; end: where the legs do."""

    def __init__(self, legs=None, end=.336, tight=None):
        self.legs, self.end, self.tight = legs, end, tight

    def field(self, p):
        if self.tight:
            return union(anatomy.torso(p), anatomy.leg(p), 0.020) - self.tight
        if not self.legs:
            return kit.shorts(p)
        q = mirror(p)
        return union(kit.seat(q), tube(q, LEG, self.legs, power=2.1), 0.025)

    def folds(self, p):
        return (kit.folds('shorts', p) + leg_wrinkles(p)) * (0.25 if self.tight else 1.0)

    def build(self):
        mesh = Mesh()
        if self.tight:
            _, legs, chosen, ends = kit.shorts_mesh(mesh, LEG, (.085, .115, .145, self.end))
        elif self.legs:
            reach = [s for s in (.115, .165, .225, .290, .345, .385, .415, .445, .490, .550, .620, .690, .760)
                     if s < self.end - 0.03] + [self.end]
            _, legs, chosen, ends = kit.shorts_mesh(mesh, LEG, reach)
        else:
            _, legs, chosen, ends = kit.shorts_mesh(mesh)
        kit.fit_to(mesh, self.field, chosen, 8, ends, ends)
        normal = bend(mesh, self)
        for leg in legs:
            kit.lining(mesh, leg[-1], ('shorts', 'inside'), (0, 0.035, 0), 0.14, None if self.legs else anatomy.leg)
        reduce.outward(mesh)
        return mesh, normal


def along_arm(p):
    return (mirror(p) - J['Arm']) @ unit((J['Hand'] - J['Arm'])[None])[0]


def gathered(p, along, at, width):
    """Uneven creases across a limb around a place on it."""
    wave = np.sin(along * 105 + 5 * noise(p, 0.035, 5)) * (0.6 + 0.6 * noise(p, 0.05, 6))
    return 0.0016 * wave * np.exp(-((along - at) / width) ** 2)


def arm_wrinkles(p):
    """Cloth gathers in the elbow and above the cuff."""
    s = along_arm(p)
    return (mirror(p)[:, 0] > 0.30) * (gathered(p, s, 0.285, 0.050) + 0.8 * gathered(p, s, 0.49, 0.045))


def leg_wrinkles(p):
    y = p[:, 1]
    return (y < 0.62) * (gathered(p, y, 0.50, 0.050) + 1.1 * gathered(p, y, 0.14, 0.050))


def bend(mesh, cut):
    """The larger folds bend the mesh itself; returns the normals of the folded cloth."""
    p = mesh.array()
    height = np.maximum(cut.folds(p), -0.0010) * smoothstep(norm(mirror(p) - kit.ARMPIT), 0.040, 0.100)
    p = p + normals(cut.field, p) * height[:, None]
    mesh.points = list(p)
    return normals(lambda a: cut.field(a) - cut.folds(a), p, 4e-3)


def collar(mesh, edge, kind):
    """Closes the neck. The edge runs from the front over his left side."""
    p = mesh.array()[edge]
    mid = p.mean(0)
    turn = 2 * np.pi * np.arange(len(edge)) / len(edge)

    def ring(size, up, forward=0.0):
        q = mid + (p - mid) * np.stack((np.broadcast_to(size, len(p)), np.ones(len(p)), np.broadcast_to(size, len(p))), -1)
        q[:, 1] += up
        q[:, 2] += forward
        return mesh.ring(q)

    if kind == 'high':
        band, top, deep = ring(0.99, 0.026), ring(0.97, 0.046), ring(0.86, 0.030)
        for a, b, name in ((edge, band, 'collar'), (band, top, 'collar'), (top, deep, 'inside')):
            mesh.bridge(name, a, b)
        return
    if kind == 'fold':
        step = np.minimum(np.arange(len(edge)), len(edge) - np.arange(len(edge)))
        fall = np.where(step == 0, 0.004, np.where(step == 1, 0.050, np.where(step == 2, 0.044, 0.030)))
        top, flap, deep = ring(0.93, 0.020), ring(1.10, 0.018 - fall, 0.004), ring(0.84, 0.0)
        mesh.bridge('collar', flap, top)
        mesh.bridge('collar', edge, flap)
        mesh.bridge('inside', top, deep)
        return
    kit.collar(mesh, edge)
    if kind == 'hood':
        way = np.radians(np.linspace(28, 332, 13))
        behind = (1 - np.cos(way)) / 2
        path = np.stack((np.sin(way) * (0.080 + 0.022 * behind), 1.452 + 0.050 * behind,
                         -0.030 + np.cos(way) * (0.062 + 0.030 * behind)), -1)
        size = np.stack((0.013 + 0.022 * behind, 0.014 + 0.022 * behind), -1)
        items.tube(mesh, 'collar', path, size, 7)


STRAIGHT = ((0.00, .076, .088, .098, .108), (0.08, .085, .090, .105, .108), (0.20, .083, .083, .101, .097),
            (0.34, .071, .071, .085, .077), (0.425, .065, .067, .075, .065), (0.55, .062, .062, .063, .077),
            (0.70, .058, .058, .060, .068), (0.90, .057, .057, .062, .066))
LOOSE = ((0.00, .078, .090, .100, .110), (0.08, .088, .094, .108, .112), (0.20, .090, .089, .107, .104),
         (0.34, .081, .081, .094, .088), (0.425, .075, .077, .084, .077), (0.55, .071, .071, .072, .085),
         (0.70, .065, .065, .067, .074), (0.90, .058, .058, .064, .066))
SKINNY = ((0.00, .078, .084, .094, .102), (0.07, .089, .089, .103, .104), (0.14, .089, .085, .105, .098),
          (0.24, .082, .077, .097, .086), (0.34, .069, .067, .081, .071), (0.425, .061, .063, .069, .058),
          (0.52, .061, .059, .055, .071), (0.57, .061, .059, .054, .078), (0.64, .053, .051, .050, .066),
          (0.72, .047, .047, .047, .053), (0.90, .047, .047, .049, .051))

CUTS = {
    'Camiseta': Top(), 'Polo': Top(collar='fold'), 'Larga': Top(LONG), 'Camisa': Top(LONG, 'fold'),
    'Sudadera': Top(LONG, 'hood', 0.005), 'Chaqueta': Top(LONG, 'fold', 0.006), 'Traje': Top(LONG, 'fold', 0.004, 0.045),
    'Plumas': Top(LONG, 'high', 0.016), 'Corto': Bottom(), 'Calzon': Bottom(end=.172, tight=0.0055),
    'Largo': Bottom(STRAIGHT, .865), 'Ancho': Bottom(LOOSE, .865), 'Pegado': Bottom(SKINNY, .822),
}


def finish(name):
    """Points, faces, parts and smooth normals of a cut."""
    mesh, bent = CUTS[name].build()
    points = mesh.array()
    normal = smooth_normals(points, triangles(mesh.faces)[0])
    near = (normal[:len(bent)] * bent).sum(-1) > 0.2
    normal[:len(bent)][near] = bent[near]
    return points, mesh.faces, mesh.parts, normal
