"""What street clothes look like: every design is painted texel by texel from the place on the body."""
import numpy as np

import garments
import kit
from anatomy import J
from kit_texture import girth
from paint import Canvas, cells, mix, noise, spread
from sculpt import mirror, normals, occlusion, project, slope, smoothstep, unit
from skin_texture import around, fit

FRONT, BACK = (0.000, 0.000, 0.495, 0.640), (0.505, 0.000, 1.000, 0.640)
SLEEVE, COLLAR, INSIDE = (0.000, 0.650, 0.780, 1.000), (0.790, 0.650, 1.000, 0.800), (0.790, 0.810, 1.000, 1.000)
LEG, LEG_INSIDE = (0.000, 0.000, 1.000, 0.960), (0.000, 0.970, 1.000, 1.000)
TOP, TALL = 1.535, 0.740
KINDS = ('front', 'back', 'sleeve', 'collar', 'shorts', 'inside')


def face_uv(part, p, below):
    mid = p.mean(0)
    side = 1 if mid[0] >= 0 else -1
    if part in ('front', 'back'):
        return fit(FRONT if part == 'front' else BACK, 0.5 + 0.49 * girth(p) * (1 if part == 'front' else -1),
                   (TOP - p[:, 1]) / TALL)
    if part == 'collar':
        return fit(COLLAR, 0.5 + p[:, 0] / 0.26, (1.56 - p[:, 1]) / 0.16)
    q = p * (side, 1, 1)
    if part == 'sleeve':
        a, s = around(q, J['Arm'], J['Hand'])
        m, _ = around(q.mean(0)[None], J['Arm'], J['Hand'])
        seam = np.radians(-100.0)
        a = a - seam + (2 * np.pi if m[0] < seam else 0.0)
        return fit(SLEEVE, (s + 0.065) / (garments.SLEEVE_LENGTH + 0.075), 0.02 + 0.96 * a / (2 * np.pi))
    if part == 'shorts':
        a, _ = around(q, np.array((0.098, 0.95, -0.006)), np.array((0.105, 0.10, -0.010)))
        m, _ = around(q.mean(0)[None], np.array((0.098, 0.95, -0.006)), np.array((0.105, 0.10, -0.010)))
        seam = np.radians(-92.0)
        a = a - seam + (2 * np.pi if m[0] < seam else 0.0)
        return fit(LEG, 0.01 + 0.98 * a / (2 * np.pi), (0.990 - q[:, 1]) / garments.LEG_LENGTH)
    return fit(LEG_INSIDE if below else INSIDE, np.full(len(p), 0.5), np.full(len(p), 0.5))


class Cloth:
    """All texels of a cut with their place on the body, and how much light they get."""

    def __init__(self, name, points, faces, parts, normal, uvs):
        cut = garments.CUTS[name]
        self.below = isinstance(cut, garments.Bottom)
        self.canvas = c = Canvas(384, 512) if self.below else Canvas(512, 512)
        for f, part, uv in zip(faces, parts, uvs):
            for i in range(1, len(f) - 1):
                idx = [0, i, i + 1]
                v = [f[j] for j in idx]
                c.place(uv[idx], points[v], normal[v], KINDS.index(part))
        self.at = c.texels()
        self.p, self.kind = c.point[self.at], c.part[self.at]
        self.q = mirror(self.p)
        self.x, self.up = self.p[:, 0], self.p[:, 1]
        self.part = {n: self.kind == i for i, n in enumerate(KINDS)}
        self.trunk = self.part['front'] | self.part['back']
        beside = np.arcsin(np.clip(self.x / 0.18, -1, 1)) / (np.pi / 2)
        self.across = np.where(self.trunk, girth(self.p), beside) * 0.245
        self.s = garments.along_arm(self.p)
        self.hem = kit.HEM - getattr(cut, 'drop', 0)
        self.cuff = 0.553 if not self.below and cut.sleeve is garments.LONG else kit.CUFF
        self.light = self.shade(cut)

    def shade(self, cut, stride=2):
        """Folds and shadows, found on every second texel and carried to those between."""
        shape = self.canvas.part.shape
        known = np.zeros(shape, bool)
        known[::stride, ::stride] = True
        known &= self.canvas.part >= 0
        image = np.zeros(shape)
        image[known] = self.shade_at(cut, self.canvas.point[known])
        weight = known.astype(float)
        for axis in (0, 1):
            image = image + (np.roll(image, 1, axis) + np.roll(image, -1, axis)) / 2
            weight = weight + (np.roll(weight, 1, axis) + np.roll(weight, -1, axis)) / 2
        tone = np.where(weight > 0, image / np.maximum(weight, 1e-9), 1.0)[self.at]
        tone[self.part['collar']] = 0.96
        tone[self.part['inside']] = 0.42
        return tone

    @staticmethod
    def shade_at(cut, p):
        q = project(cut.field, p, 1)
        n = normals(cut.field, q, 2e-3)
        g = slope(cut.folds, q, 1.5e-3)
        g -= n * (g * n).sum(-1)[:, None]
        m = unit(n - 1.5 * g)
        sun = np.array((0.18, 0.85, 0.42))
        ratio = (0.62 + 0.38 * m @ sun) / (0.62 + 0.38 * n @ sun)
        tone = ratio ** 1.35 + np.clip(cut.folds(q) * 11.0, -0.06, 0.05)
        return tone * (0.62 + 0.38 * occlusion(cut.field, q, n, 0.08, 3))

    def band(self, value, lo, hi, soft=0.0012):
        return smoothstep(value, lo - soft, lo + soft) * (1 - smoothstep(value, hi - soft, hi + soft))

    def waves(self, value, width, soft=0.0012):
        t = np.abs((value / width) % 2 - 1) - 0.5
        return smoothstep(t * width, -soft, soft)

    def line(self, value, at, soft=0.0016):
        return np.exp(-((value - at) / soft) ** 2)

    def plain(self, colour):
        return np.ones((len(self.p), 3)) * colour

    def picture(self, colours):
        image = np.zeros((*self.canvas.part.shape, 3))
        image[self.at] = np.clip(colours * self.light[:, None], 0, 1)
        image = spread(image, self.canvas.part >= 0)
        l, t, r, b = LEG_INSIDE if self.below else INSIDE
        h, w = image.shape[:2]
        dark = np.median(colours, 0) * 0.36
        image[int(t * h):int(b * h), int(l * w):int(r * w)] = dark
        return image


# --- tops ------------------------------------------------------------------------

def tee(colour, trim=None, print_=None):
    """Plain, with its neck and cuffs in a second colour."""
    def paint(c):
        out = c.plain(colour)
        if print_:
            out = print_(c, out)
        edge = np.asarray(colour) * 0.86 if trim is None else trim
        out = mix(out, edge, np.maximum(c.part['collar'], c.part['sleeve'] * smoothstep(c.s, c.cuff - 0.022, c.cuff - 0.020)))
        return mix(out, np.asarray(edge) * 0.8, c.trunk * 0.5 * c.line(c.up, c.hem + 0.018))
    return paint


def hoops(colour, width, first=0.0):
    return lambda c, out: mix(out, colour, c.waves(c.up + first, width) * c.trunk + c.waves(c.s + 0.01, width) * c.part['sleeve'])


def sunrise(c, out):
    sky = smoothstep(c.up, 0.90, 1.42)
    out = mix(c.plain((0.98, 0.42, 0.30)), (0.99, 0.80, 0.35), sky)
    r = np.hypot(c.x, c.up - 1.16)
    front = c.part['front']
    out = mix(out, (1.0, 0.95, 0.62), front * (1 - smoothstep(r, 0.074, 0.077)))
    rays = front * (np.abs((np.arctan2(c.up - 1.16, c.x) / np.pi * 9) % 1 - 0.5) < 0.22) * c.band(r, 0.086, 0.118)
    out = mix(out, (1.0, 0.95, 0.62), rays)
    return mix(out, (0.55, 0.16, 0.36), front * (1 - smoothstep(c.up - 1.10 - 0.012 * np.sin(c.x * 45), -0.002, 0.002)) * (r < 0.2)
               * (c.up > 1.06))


def tie_dye(c, out):
    p = c.p - (0.03, 1.20, 0)
    r = np.hypot(p[:, 0], p[:, 1]) + 0.012 * noise(c.p, 0.03, 3)
    t = (np.arctan2(p[:, 1], p[:, 0]) / (2 * np.pi) * 2 + r * 9) % 1 * 5
    ring = np.array(((0.93, 0.25, 0.42), (0.98, 0.62, 0.16), (0.97, 0.90, 0.30), (0.20, 0.70, 0.62), (0.35, 0.32, 0.80)))
    i = t.astype(int) % 5
    k = smoothstep(t % 1, 0.55, 1.0)[:, None]
    return ring[i] * (1 - k) + ring[(i + 1) % 5] * k


def hibiscus(c, out):
    out = c.plain((0.10, 0.50, 0.62))
    leaf = cells(c.p * (1, 0.6, 1), 0.050, 8)
    out = mix(out, (0.12, 0.66, 0.42), 1 - smoothstep(leaf, 0.30, 0.36))
    size = 0.085
    q = np.stack((c.across + 0.3, c.up + 0.5 * size * (np.floor((c.across + 0.3) / size) % 2)), -1)
    sleeve = c.part['sleeve']
    q[sleeve] = np.stack((c.s + 0.02, c.p[:, 2] + 0.5), -1)[sleeve]
    d = (q / size) % 1 - 0.5
    r, a = np.hypot(d[:, 0], d[:, 1]), np.arctan2(d[:, 1], d[:, 0])
    petal = 0.20 + 0.14 * np.abs(np.cos(a * 2.5))
    out = mix(out, (0.98, 0.35, 0.42), 1 - smoothstep(r - petal, -0.012, 0.012))
    return mix(out, (1.0, 0.88, 0.40), 1 - smoothstep(r, 0.075, 0.095))


def checks(a, b, width=0.045):
    def add(c, out):
        v, h = c.waves(c.across + width / 2, width), c.waves(c.up, width)
        v = np.where(c.part['sleeve'], c.waves(c.s, width), v)
        h = np.where(c.part['sleeve'], c.waves(c.p[:, 2], width), h)
        out = mix(out, a, 0.55 * v)
        out = mix(out, a, 0.55 * h)
        return mix(out, b, 0.8 * np.maximum(c.line(c.across % width, width / 2, 0.0014), c.line(c.up % width, width / 2, 0.0014)))
    return add


def knit(c, out):
    wale = 0.90 + 0.10 * np.cos(c.across * 900) * np.cos(c.up * 700 + np.cos(c.across * 900) * 1.4)
    cable = np.abs(np.sin(c.up * 75)) * 0.010
    rope = c.trunk * np.maximum(*(c.line(np.abs(c.across), at + sign * cable * 0.6, 0.0035) for at, sign in ((0.055, 1), (0.055, -1))))
    return out * (wale - 0.20 * rope + 0.05)[:, None]


def mountains(c, out):
    height = 1.14 + 0.045 * noise(np.stack((c.across * 1.0, 0 * c.up, 0 * c.up), -1), 0.045, 2) - 0.10 * np.abs(c.across)
    out = mix(c.plain((0.96, 0.62, 0.42)), (0.24, 0.36, 0.62), smoothstep(c.up, 1.10, 1.42))
    peak = smoothstep(height - c.up, -0.002, 0.002)
    out = mix(out, (0.16, 0.24, 0.42), peak)
    snow = peak * smoothstep(c.up - height + 0.030 + 0.012 * noise(c.p, 0.014, 5), -0.002, 0.002)
    out = mix(out, (0.95, 0.97, 1.0), snow)
    return np.where(c.trunk[:, None], out, np.array((0.16, 0.24, 0.42)))


def neon(c, out):
    for i, colour in enumerate(((0.10, 0.95, 0.90), (0.98, 0.20, 0.62))):
        at = 1.18 + 0.05 * i + 0.35 * np.abs(c.across)
        out = mix(out, colour, c.trunk * c.band(c.up - at, -0.006, 0.006))
        out = mix(out, colour, c.part['sleeve'] * c.band(c.s, 0.30 + 0.04 * i, 0.312 + 0.04 * i))
    return out


def jester(c, out):
    left = (c.x > 0) ^ c.part['back'] * False
    diamond = (np.abs((c.across / 0.075) % 1 - 0.5) + np.abs((c.up / 0.11) % 1 - 0.5)) < 0.34
    out = np.where(left[:, None], np.array((0.62, 0.10, 0.55)), np.array((0.98, 0.78, 0.14)))
    other = np.where(left[:, None], np.array((0.98, 0.78, 0.14)), np.array((0.62, 0.10, 0.55)))
    return np.where((diamond & c.trunk)[:, None], other, out)


def buttoned(colour, print_=None, collar=None):
    """A shirt: buttons down the front, and cuffs."""
    def paint(c):
        out = c.plain(colour)
        if print_:
            out = print_(c, out)
        front = c.part['front']
        out *= (1 - 0.16 * front * (c.line(c.x, 0.016) + c.line(c.x, -0.016)))[:, None]
        dot = np.hypot(c.x, (c.up - 0.93 + 0.0425) % 0.085 - 0.0425)
        out = mix(out, (0.97, 0.96, 0.92), front * (1 - smoothstep(dot, 0.0050, 0.0062)))
        out *= (1 - 0.22 * front * c.line(dot, 0.0062, 0.001))[:, None]
        out *= (1 - 0.25 * c.part['sleeve'] * c.line(c.s, c.cuff - 0.045))[:, None]
        pocket = np.maximum(np.abs(c.x - 0.075) - 0.034, np.abs(c.up - 1.300) - 0.038)
        out *= (1 - 0.18 * front * c.line(pocket, 0, 0.0014))[:, None]
        return mix(out, colour if collar is None else collar, c.part['collar'])
    return paint


def hoodie(colour, print_=None, strings=(0.95, 0.95, 0.95)):
    def paint(c):
        out = c.plain(colour)
        if print_:
            out = print_(c, out)
        front = c.part['front']
        rib = 0.92 + 0.08 * np.cos(np.where(c.trunk, c.across, c.p[:, 2]) * 1500)
        edge = np.maximum(c.trunk * (c.up < c.hem + 0.050), c.part['sleeve'] * (c.s > c.cuff - 0.050))
        out *= np.where(edge > 0, rib * 0.90, 1.0)[:, None]
        pouch = np.maximum(np.abs(c.x) - 0.100 + 0.35 * np.maximum(c.up - 0.98, 0), np.abs(c.up - 0.990) - 0.058)
        out *= (1 - 0.28 * front * c.line(pouch, 0, 0.0020))[:, None]
        string = front * (c.up > 1.315) * c.line(np.abs(c.x), 0.030 + 0.05 * (1.40 - c.up), 0.0026)
        out = mix(out, strings, string)
        return mix(out, np.asarray(colour) * 0.93, c.part['collar'])
    return paint


def jacket(colour, under=(0.94, 0.94, 0.93), zip_=(0.80, 0.80, 0.82), stitches=None, extra=None):
    """Open above, closed with a zip below."""
    def paint(c):
        out = c.plain(colour) * (0.97 + 0.05 * noise(c.p, 0.02, 7))[:, None]
        if extra:
            out = extra(c, out)
        front = c.part['front']
        if stitches is not None:
            seams = np.maximum(front * c.line(np.abs(c.x), 0.085 - 0.05 * (c.up - 1.05), 0.0014), c.trunk * c.line(c.up, 1.345, 0.0014))
            out = mix(out, stitches, 0.85 * np.maximum(seams, c.part['sleeve'] * c.line(c.s, c.cuff - 0.040, 0.0014)))
        flap = np.maximum(np.abs(np.abs(c.x) - 0.080) - 0.036, np.abs(c.up - 1.290) - 0.013)
        out *= (1 - 0.30 * front * c.line(flap, 0, 0.0018))[:, None]
        low = np.maximum(c.trunk * (c.up < c.hem + 0.034), c.part['sleeve'] * (c.s > c.cuff - 0.034))
        out *= (1 - 0.14 * low)[:, None]
        open_ = np.maximum(c.up - 1.210, 0) * 0.34
        gap = front * (c.up > 1.21) * (1 - smoothstep(np.abs(c.x) - open_, -0.001, 0.001))
        out = mix(out, under, gap)
        out = mix(out, zip_, front * np.where(c.up > 1.21, c.line(np.abs(c.x), open_, 0.0030), c.line(c.x, 0, 0.0032)))
        # In front the collar is that of what he wears below.
        inner = 1 - smoothstep(np.abs(c.x), 0.050, 0.054)
        out = mix(out, np.asarray(colour) * 0.92, c.part['collar'])
        return mix(out, np.asarray(under) * 0.96, c.part['collar'] * (c.p[:, 2] > 0) * inner)
    return paint


def patches(c, out):
    for x, y, r, colour, inner in ((-0.080, 1.235, 0.026, (0.95, 0.75, 0.15), (0.85, 0.15, 0.20)),
                                   (0.085, 1.150, 0.030, (0.85, 0.15, 0.22), (0.96, 0.95, 0.90)),
                                   (-0.070, 1.030, 0.024, (0.15, 0.62, 0.45), (0.96, 0.90, 0.35))):
        d = np.hypot(c.x - x, c.up - y)
        out = mix(out, colour, c.part['front'] * (1 - smoothstep(d, r - 0.001, r + 0.001)))
        out = mix(out, inner, c.part['front'] * (1 - smoothstep(d, r * 0.55 - 0.001, r * 0.55 + 0.001)))
    d = np.hypot(c.x, c.up - 1.22)
    star = 0.055 + 0.022 * np.cos(np.arctan2(c.x, c.up - 1.22) * 5)
    return mix(out, (0.95, 0.75, 0.15), c.part['back'] * (1 - smoothstep(d - star, -0.001, 0.001)))


def racing(c, out):
    out = mix(out, (0.96, 0.96, 0.95), c.trunk * c.band(c.up - 0.10 * np.abs(c.x), 1.180, 1.250) + c.part['sleeve'] * c.band(c.s, 0.10, 0.19))
    return mix(out, (0.12, 0.12, 0.14), c.trunk * c.band(c.up - 0.10 * np.abs(c.x), 1.165, 1.175) + c.part['sleeve'] * c.band(c.s, 0.20, 0.21))


def silk(c, out):
    out = out * (1 + 0.22 * noise(c.p * (1, 0.35, 1), 0.035, 4))[:, None]
    out = mix(out, (0.93, 0.74, 0.30), c.part['sleeve'] * 0.9)
    wave = c.part['back'] | c.part['front'] & (np.abs(c.x) > 0.05)
    vine = c.line(c.across, 0.085 * np.sin(c.up * 30), 0.004)
    out = mix(out, (0.95, 0.80, 0.40), wave * vine)
    bloom = np.hypot((np.abs(c.across) - 0.085), (c.up + 0.0) % 0.105 - 0.052)
    return mix(out, (0.96, 0.45, 0.50), wave * (1 - smoothstep(bloom, 0.016, 0.018)))


def quilted(colour, trim=(0.12, 0.12, 0.14), under=None):
    def paint(c):
        t = np.where(c.trunk, c.up, c.s) / 0.062 % 1
        puff = 0.70 + 0.36 * np.sin(t * np.pi) ** 0.55
        shine = 0.10 * np.exp(-((t - 0.68) / 0.12) ** 2)
        out = c.plain(colour) * (puff + shine)[:, None]
        out = mix(out, trim, c.part['front'] * c.line(c.x, 0, 0.0045))
        if under is not None:
            out = mix(out, np.asarray(under) * puff[:, None], c.trunk * smoothstep(c.up, 1.286, 1.290) + c.part['sleeve'] * 0.0)
        return mix(out, colour if under is None else under, c.part['collar'])
    return paint


def suit(colour, shirt=(0.95, 0.95, 0.96), tie=(0.60, 0.10, 0.16), lapel=None, bow=False, cloth=None):
    def paint(c):
        out = c.plain(colour)
        if cloth:
            out = cloth(c, out)
        front, x = c.part['front'], np.abs(c.x)
        edge = np.maximum(c.up - 1.075, 0) * 0.200                  # half-width of what the jacket shows
        fold = edge + 0.050 * smoothstep(c.up, 1.080, 1.28)
        notch = (c.up > 1.335) & (x > fold - 0.020) & (c.up < 1.347)
        out = mix(out, np.asarray(colour) * 0.80 if lapel is None else lapel, front * (c.up > 1.075) * (x < fold) * ~notch)
        out *= (1 - 0.35 * front * (c.up > 1.075) * c.line(x, fold, 0.0020))[:, None]
        gap = front * (1 - smoothstep(x - edge, -0.001, 0.001)) * (c.up > 1.077)
        out = mix(out, shirt, gap)
        if bow:
            knot = (np.abs(c.up - 1.432) < 0.008 + 0.28 * x) * (x < 0.040)
            out = mix(out, tie, front * knot)
        else:
            out = mix(out, tie, gap * (x < 0.013 + 0.020 * np.clip((1.43 - c.up) / 0.3, 0, 1)))
        out *= (1 - 0.35 * front * (c.up < 1.075) * c.line(c.x - 0.004, 0, 0.0016))[:, None]
        for y in (1.045, 0.975):
            out = mix(out, np.asarray(colour) * 0.45 + 0.10, front * (1 - smoothstep(np.hypot(c.x + 0.010, c.up - y), 0.007, 0.008)))
        pocket = front * (np.abs(x - 0.095) < 0.038) * c.line(c.up, 0.985, 0.0045)
        out *= (1 - 0.35 * pocket)[:, None]
        out = mix(out, (0.97, 0.97, 0.97), front * (np.abs(c.x - 0.105) < 0.020) * c.band(c.up - 0.4 * np.abs(c.x - 0.105), 1.265, 1.282))
        out = mix(out, shirt, c.part['sleeve'] * smoothstep(c.s, c.cuff - 0.012, c.cuff - 0.011))
        return mix(out, shirt, c.part['collar'])
    return paint


def velvet(c, out):
    return out * (0.92 + 0.20 * noise(c.p * (1, 0.5, 1), 0.05, 6) + 0.06 * noise(c.p, 0.006, 2))[:, None]


def metal(c, out):
    wave = noise(c.p * (1, 0.45, 1), 0.040, 9)
    return np.clip(out * (0.90 + 0.40 * wave)[:, None] + 0.35 * smoothstep(wave, 0.35, 0.75)[:, None], 0, 1)


def mirrors(c, out):
    a = np.where(c.part['sleeve'], c.s, c.across) if not c.below else np.arctan2(c.q[:, 2], c.q[:, 0] - 0.1) * 0.08
    b = np.where(c.part['sleeve'], c.p[:, 2], c.up)
    i, j = np.floor(a / 0.016).astype(int), np.floor(b / 0.016).astype(int)
    h = ((i * 73856093 ^ j * 19349663) * 1274126177 >> 9 & 255) / 255.0
    tile = np.array((0.52, 0.58, 0.72)) + h[:, None] ** 3 * np.array((0.46, 0.42, 0.28)) - 0.18 * (1 - h[:, None])
    grid = np.maximum(np.abs(a / 0.016 % 1 - 0.5), np.abs(b / 0.016 % 1 - 0.5)) > 0.44
    return np.where(grid[:, None], 0.28, tile)


# --- trousers ----------------------------------------------------------------------

def trousers(colour, print_=None, crease=0.0, stripe=None, stitches=None, pockets=False, cuff=None):
    def paint(c):
        out = c.plain(colour)
        if print_:
            out = print_(c, out)
        a = np.arctan2(c.q[:, 0] - 0.100, c.p[:, 2] + 0.004)          # 0 in front, a quarter turn at the outer side
        out *= (1 + crease * c.line(a, 0, 0.05) - 0.22 * c.line(np.abs(c.q[:, 0]), 0.0, 0.002) * (c.up > 0.80))[:, None]
        side = np.abs(a - np.pi / 2) * 0.09
        if stripe is not None:
            out = mix(out, stripe, 1 - smoothstep(side, 0.0080, 0.0090))
        if stitches is not None:
            out = mix(out, stitches, 0.8 * c.line(side, 0.0035, 0.0013))
            out = mix(out, stitches, 0.8 * (c.p[:, 2] > 0) * (c.up > 0.86) * c.line(np.hypot(c.q[:, 0] - 0.155, c.up - 0.965), 0.062, 0.0013))
        if pockets:
            box = np.maximum(side - 0.050, np.abs(c.up - 0.640) - 0.060)
            out *= (1 - 0.34 * c.line(box, 0, 0.0026) - 0.22 * (box < 0) * c.line(c.up, 0.668, 0.0024))[:, None]
        if cuff is not None:
            out = mix(out, cuff, c.up < c.up.min() + 0.034)
        return out
    return paint


def denim(c, out):
    fade = np.exp(-((c.q[:, 0] - 0.105) / 0.045) ** 2) * (np.abs(c.p[:, 2]) > 0.02) if c.below else 0.4 * (np.abs(c.x) > 0.09)
    return out * (0.90 + 0.30 * fade + 0.07 * noise(c.p, 0.004, 2))[:, None]


def cord(c, out):
    a = np.arctan2(c.q[:, 0] - 0.100, c.p[:, 2] + 0.004)
    return out * (0.88 + 0.14 * np.cos(a * 62))[:, None]


def dots(colour, size=0.030):
    def add(c, out):
        a = np.arctan2(c.q[:, 0] - 0.100, c.p[:, 2] + 0.004) * 0.10
        row = np.floor(c.up / size)
        d = np.hypot((a / size + 0.5 * (row % 2)) % 1 - 0.5, c.up / size % 1 - 0.5)
        return mix(out, colour, 1 - smoothstep(d, 0.24, 0.29))
    return add


def palms(c, out):
    a = np.arctan2(c.q[:, 0] - 0.100, c.p[:, 2] + 0.004) * 0.10
    size = 0.085
    row = np.floor(c.up / size)
    u, v = (a / size + 0.5 * (row % 2)) % 1 - 0.5, c.up / size % 1 - 0.5
    trunk = (np.abs(u - 0.10 * v * v - 0.02) < 0.030) & (v < 0.14) & (v > -0.38)
    r, t = np.hypot(u, v - 0.14), np.arctan2(v - 0.14, u)
    leaf = (r < 0.32 * np.abs(np.cos(t * 3 + 0.4)) ** 0.7) & (t > -1.1) | (r < 0.30 * np.abs(np.cos(t * 3 + 0.4))) & (t < -2.1)
    out = mix(out, (0.98, 0.86, 0.55), trunk * 1.0)
    return mix(out, (0.10, 0.55, 0.38), leaf * 1.0)


W, K, NAVY, GREY = (0.93, 0.93, 0.92), (0.13, 0.13, 0.15), (0.10, 0.15, 0.33), (0.46, 0.49, 0.54)
JEANS, GOLD = (0.22, 0.36, 0.58), (0.88, 0.66, 0.20)

# item: cut, painting, and what the cut's name doesn't say
DESIGNS = {
    'CamisetaTirantes01': ('Camiseta', tee((0.60, 0.63, 0.67))),
    'CamisetaTirantes02': ('Camiseta', tee(W)),
    'CamisetaCorta01': ('Camiseta', tee((0.16, 0.52, 0.50))),
    'CamisetaCorta02': ('Camiseta', tee(W, NAVY, hoops(NAVY, 0.026))),
    'CamisetaCorta03': ('Camiseta', tee((0.98, 0.42, 0.30), (0.55, 0.16, 0.36), sunrise)),
    'CamisetaCorta04': ('Camiseta', tee(W, (0.35, 0.32, 0.80), tie_dye)),
    'PoloCorta01': ('Polo', buttoned((0.42, 0.74, 0.92), collar=W)),
    'CamisaFuera01': ('Polo', buttoned((0.90, 0.84, 0.70))),
    'CamisaFuera03': ('Polo', buttoned((0.10, 0.50, 0.62), hibiscus)),
    'Camiseta_Bufon': ('Camiseta', tee((0.62, 0.10, 0.55), (0.98, 0.78, 0.14), jester)),
    'CamisetaLarga01': ('Larga', tee((0.18, 0.56, 0.32), W)),
    'CamisetaLarga02': ('Larga', tee((0.82, 0.20, 0.20), print_=knit)),
    'CamisetaLarga03': ('Larga', tee(NAVY, NAVY, hoops((0.96, 0.78, 0.25), 0.060))),
    'CamisaLarga01': ('Camisa', buttoned((0.80, 0.16, 0.16), checks(K, W))),
    'SudaderaLarga01': ('Sudadera', hoodie((0.60, 0.63, 0.67))),
    'SudaderaLarga02': ('Sudadera', hoodie((0.13, 0.12, 0.24), neon, (0.98, 0.20, 0.62))),
    'SudaderaLarga03': ('Sudadera', hoodie((0.16, 0.24, 0.42), mountains)),
    'ChaquetaCuero01': ('Chaqueta', jacket((0.27, 0.16, 0.11), zip_=(0.85, 0.72, 0.42))),
    'ChaquetaCuero02': ('Chaqueta', jacket((0.80, 0.10, 0.12), K, extra=racing)),
    'ChaquetaVaquera01': ('Chaqueta', jacket(JEANS, W, GOLD, GOLD, denim)),
    'ChaquetaVaquera02': ('Chaqueta', jacket((0.42, 0.58, 0.78), K, GOLD, W, patches)),
    'ChaquetaSeda01': ('Chaqueta', jacket((0.12, 0.22, 0.44), K, GOLD, None, silk)),
    'ChaquetaPlumas01': ('Plumas', quilted((0.98, 0.50, 0.12))),
    'ChaquetaPlumas02': ('Plumas', quilted((0.80, 0.84, 0.88), (0.10, 0.45, 0.72), (0.10, 0.45, 0.72))),
    'ChaquetaTraje01': ('Traje', suit((0.50, 0.53, 0.58), tie=(0.12, 0.24, 0.50))),
    'ChaquetaTraje02': ('Traje', suit((0.11, 0.16, 0.34))),
    'ChaquetaTraje03': ('Traje', suit((0.95, 0.94, 0.90), tie=K, lapel=K, bow=True)),
    'ChaquetaTraje04': ('Traje', suit((0.46, 0.06, 0.20), K, GOLD, K, True, velvet)),
    'ChaquetaTraje05': ('Traje', suit(GOLD, K, W, (0.70, 0.48, 0.10), False, metal)),
    'ChaquetaTraje06': ('Traje', suit((0.60, 0.66, 0.78), K, (0.95, 0.30, 0.65), K, True, mirrors)),
    'PantalonCorto01': ('Corto', trousers((0.34, 0.37, 0.43))),
    'PantalonCorto02': ('Corto', trousers((0.10, 0.62, 0.75), None, stripe=W)),
    'PantalonCorto03': ('Corto', trousers((0.98, 0.55, 0.42), palms)),
    'PantalonCorto04': ('Corto', trousers(JEANS, denim, stitches=GOLD, cuff=(0.66, 0.76, 0.88))),
    'CalzonCorto01': ('Calzon', trousers(W, cuff=(0.80, 0.82, 0.85))),
    'CalzonCorto02': ('Calzon', trousers((0.90, 0.24, 0.30), dots(W), cuff=W)),
    'PantalonLargo01': ('Ancho', trousers((0.14, 0.17, 0.26), stripe=W, cuff=(0.10, 0.12, 0.19))),
    'PantalonLargo02': ('Largo', trousers(JEANS, denim, stitches=GOLD)),
    'PantalonLargo03': ('Ancho', trousers((0.44, 0.45, 0.30), pockets=True)),
    'PantalonLargo04': ('Largo', trousers((0.58, 0.36, 0.18), cord)),
    'PantalonPegado01': ('Pegado', trousers((0.15, 0.15, 0.18), stitches=(0.32, 0.32, 0.36))),
    'PantalonPegado02': ('Pegado', trousers((0.92, 0.92, 0.90), stitches=(0.76, 0.76, 0.76))),
    'PantalonPegado03': ('Pegado', trousers((0.74, 0.10, 0.14), stitches=(0.48, 0.04, 0.08))),
    'PantalonPegado05': ('Pegado', trousers((0.66, 0.70, 0.78), metal)),
    'PantalonTraje01': ('Largo', trousers((0.50, 0.53, 0.58), crease=0.16)),
    'PantalonTraje02': ('Largo', trousers((0.11, 0.16, 0.34), crease=0.20)),
    'PantalonTraje03': ('Largo', trousers((0.95, 0.94, 0.90), crease=0.08, stripe=K)),
    'PantalonTraje04': ('Largo', trousers((0.46, 0.06, 0.20), velvet, crease=0.12, stripe=K)),
    'PantalonTraje05': ('Largo', trousers(GOLD, metal, crease=0.10)),
}
