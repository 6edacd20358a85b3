"""Ink on the skin: tattoos, and two skins for a masked ball that cover all of it.

A tattoo darkens what lies below it and goes with every skin colour; the two skins keep their own colours.
"""
import numpy as np

import anatomy
from anatomy import EYE, J, MOUTH
from paint import cells, mix, noise
from sculpt import mirror, norm, smoothstep, unit

INK = (0.16, 0.20, 0.27)


def on_arm(p, side, at, turn):
    """Flat coordinates on an arm: to the right and up, metres, seen from outside; turn 0 in front, 90 outward."""
    q = p * (side, 1, 1)
    d = unit((J['Hand'] - J['Arm'])[None])[0]
    f = np.array((0.0, 0.0, 1.0)) - d * d[2]
    f /= norm(f)
    out = np.cross(f, d)
    r = q - J['Arm']
    a = np.arctan2(r @ out, r @ f) - np.radians(turn)
    a = (a + np.pi) % (2 * np.pi) - np.pi
    here = (q[:, 0] > 0.20) & (np.abs(a) < 1.5)
    return a * 0.047 * -side, at - r @ d, here


def stroke(x, y, points, width):
    """Distance to a line of points, less its half-width."""
    best = np.full(len(x), np.inf)
    v = np.stack((x, y), -1)
    for a, b in zip(points, points[1:]):
        a, e = np.asarray(a, dtype=float), np.subtract(b, a)
        t = np.clip((v - a) @ e / (e @ e), 0, 1)
        best = np.minimum(best, norm(v - a - t[:, None] * e))
    return best - width


def inside(x, y, outline):
    """Signed distance to a closed outline."""
    d = stroke(x, y, list(outline) + [outline[0]], 0.0)
    within = np.zeros(len(x), bool)
    for a, b in zip(outline, list(outline[1:]) + [outline[0]]):
        if a[1] != b[1]:
            within ^= ((a[1] > y) != (b[1] > y)) & (x < (b[0] - a[0]) * (y - a[1]) / (b[1] - a[1]) + a[0])
    return np.where(within, -d, d)


def filled(d, soft=0.0007):
    return 1 - smoothstep(d, -soft, soft)


def draw(colours, amount, ink=INK):
    colours[:, :3] = mix(colours[:, :3], colours[:, :3] * ink, np.clip(amount, 0, 1) * 0.92)
    return colours


def anchor(colours, p, n, light, skin):
    total = np.zeros(len(p))
    for x, y, here in (on_arm(p, 1, 0.135, 75), on_arm(p, -1, 0.375, 60)):
        a = np.radians(np.linspace(200, 340, 9))
        bow = [(0.026 * np.cos(t), -0.004 + 0.030 * np.sin(t)) for t in a]
        d = np.minimum(stroke(x, y, ((0, 0.028), (0, -0.034)), 0.0032), stroke(x, y, bow, 0.0032))
        d = np.minimum(d, stroke(x, y, ((-0.015, 0.018), (0.015, 0.018)), 0.0028))
        d = np.minimum(d, np.abs(np.hypot(x, y - 0.035) - 0.0065) - 0.0022)
        for side in (1, -1):
            d = np.minimum(d, inside(x * side, y, ((0.020, -0.012), (0.034, -0.014), (0.028, 0.001))))
        rope = stroke(x, y, [(0.010 * np.sin(t * 5.5), 0.026 - 0.058 * t) for t in np.linspace(0, 1, 14)], 0.0012)
        total = np.maximum(total, np.maximum(filled(d), 0.6 * filled(rope) * (np.abs(rope) < 0.0016)) * here)
    band = on_arm(p, -1, 0.120, 90)
    total = np.maximum(total, (p[:, 0] < -0.2) * (filled(np.abs(band[1]) - 0.0045) + filled(np.abs(band[1] - 0.012) - 0.0016)))
    return draw(colours, total * skin)


BIRD = ((0.034, 0.012), (0.024, 0.016), (0.012, 0.010), (0.016, 0.034), (0.030, 0.052), (0.006, 0.044), (-0.004, 0.016),
        (-0.014, 0.006), (-0.046, 0.010), (-0.022, -0.002), (-0.044, -0.016), (-0.012, -0.008), (0.000, -0.014),
        (0.016, -0.040), (0.040, -0.046), (0.022, -0.016), (0.024, 0.002))


def swallows(colours, p, n, light, skin):
    total = np.zeros(len(p))
    front = (p[:, 2] > 0.02) & (np.abs(p[:, 0]) < 0.17)
    for side in (1, -1):
        x, y = p[:, 0] * side - 0.078, p[:, 1] - 1.405
        total = np.maximum(total, filled(inside(-x, y, BIRD)) * front)
        for at, turn, size in ((0.100, 70, 1.0), (0.360, 40, 0.8), (0.430, 100, 0.55)):
            u, v, here = on_arm(p, side, at, turn)
            total = np.maximum(total, filled(inside(u / size, v / size, BIRD)) * here)
    light_ = np.zeros(len(p))
    for side in (1, -1):
        x, y = p[:, 0] * side - 0.078, p[:, 1] - 1.405
        light_ = np.maximum(light_, filled(np.hypot(-x - 0.026, y - 0.012) - 0.0018) * front)
    return draw(colours, total * (1 - light_) * skin, (0.14, 0.22, 0.40))


def vine(colours, p, n, light, skin):
    """A flowering creeper from both wrists over the shoulders onto the chest."""
    total, bloom = np.zeros(len(p)), np.zeros(len(p))
    q = mirror(p)
    d = unit((J['Hand'] - J['Arm'])[None])[0]
    f = np.array((0.0, 0.0, 1.0)) - d * d[2]
    f /= norm(f)
    r = q - J['Arm']
    s, a = r @ d, np.arctan2(r @ np.cross(f, d), r @ f)
    arm = smoothstep(q[:, 0], 0.175, 0.185) * (s < 0.53)
    for start in (0.0, np.pi):
        way = (a - s * 16 - start + np.pi) % (2 * np.pi) - np.pi
        across = way * 0.042
        total = np.maximum(total, filled(np.abs(across) - 0.0022) * arm)
        for side in (1, -1):
            u = (s / 0.030 + 0.5 * (side > 0)) % 1 - 0.5
            leaf = np.hypot(u * 0.030 / 0.0100, (across * side - 0.0105) / 0.0085) - 1
            total = np.maximum(total, filled(leaf * 0.009) * arm)
        u = (s / 0.120 + start / 7) % 1 - 0.5
        rr, t = np.hypot(u * 0.120, across), np.arctan2(across, u * 0.120)
        petal = rr - 0.0135 - 0.0050 * np.cos(t * 5)
        bloom = np.maximum(bloom, filled(petal) * arm * (1 - 0.7 * filled(rr - 0.0045)))
    chest = (p[:, 2] > 0.0) * (q[:, 0] < 0.18)
    path = [(0.165, 1.440), (0.140, 1.400), (0.105, 1.385), (0.080, 1.350), (0.085, 1.310), (0.060, 1.285), (0.040, 1.300)]
    total = np.maximum(total, filled(stroke(q[:, 0], q[:, 1], path, 0.0024)) * chest)
    for i, (x, y) in enumerate(path):
        turn = i * 1.9
        u, v = q[:, 0] - x - 0.010 * np.cos(turn), q[:, 1] - y - 0.010 * np.sin(turn)
        u, v = u * np.cos(turn) + v * np.sin(turn), v * np.cos(turn) - u * np.sin(turn)
        total = np.maximum(total, filled((np.hypot(u / 0.013, v / 0.007) - 1) * 0.008) * chest)
    colours = draw(colours, total * skin, (0.12, 0.30, 0.24))
    return draw(colours, bloom * skin, (0.72, 0.14, 0.26))


# --- the masked ball ---------------------------------------------------------------

def bones(p):
    """Distance to the nearest painted bone."""
    q = mirror(p)
    d = np.full(len(p), 1.0)

    def bone(a, b, size, knob=1.45):
        nonlocal d
        a, b = np.asarray(a, dtype=float), np.asarray(b, dtype=float)
        e = b - a
        t = np.clip((q - a) @ e / (e @ e), 0, 1)
        ends = np.maximum(np.exp(-(t / 0.10) ** 2), np.exp(-((1 - t) / 0.10) ** 2))
        flat = q - a - t[:, None] * e
        d = np.minimum(d, norm(flat * (1, 1, 0.35)) - size * (1 + (knob - 1) * ends))

    trunk = (q[:, 1] < 1.47) & (q[:, 1] > 0.90) & (q[:, 0] < 0.19)
    x, y = q[:, 0], q[:, 1]
    for i in range(7):
        at = 1.385 - 0.040 * i - 0.9 * x ** 2
        reach = (0.125 + 0.012 * min(i, 3)) - 0.012 * max(i - 4, 0)
        rib = np.maximum(np.abs(y - at) - 0.0095 * (1 - 0.35 * x / 0.15), x - reach)
        d = np.where(trunk, np.minimum(d, rib), d)
    spine = np.maximum(x - 0.0125 - 0.004 * np.cos(y * 190), np.maximum(0.955 - y, y - 1.42))
    d = np.where(trunk, np.minimum(d, spine), d)
    hip = np.abs(np.hypot((x - 0.055) / 1.15, y - 0.965) - 0.034) - 0.014
    d = np.where((y < 1.02) & (y > 0.90), np.minimum(d, hip), d)
    bone((0.015, 1.438, 0.05), (0.150, 1.446, 0.0), 0.0085, 1.2)
    a, b = J['Arm'], J['ForeArm']
    side = unit(np.cross(b - a, (0, 0, 1.0))[None])[0]
    bone(a + (b - a) * 0.10, b - (b - a) * 0.06, 0.0125)
    c = J['Hand']
    for k in (1, -1):
        bone(b + (c - b) * 0.08 + side * 0.011 * k, c - (c - b) * 0.05 + side * 0.009 * k, 0.0062, 1.3)
    bone(J['UpLeg'] - (0, 0.03, 0), J['Leg'] + (0, 0.055, 0), 0.0185)
    d = np.minimum(d, norm((q - J['Leg']) * (1, 1, 0.3)) - 0.024)
    for k, size in ((-1, 0.0125), (1, 0.0065)):
        bone(J['Leg'] + (0.018 * k, -0.055, 0), J['Foot'] + (0.014 * k, 0.035, 0), size, 1.3)
    return d


def skull(p):
    """How white the face is: 1 on bone, 0 in the sockets, the nose and between the teeth."""
    q = mirror(p)
    x, y, front = q[:, 0], q[:, 1], q[:, 2] > 0.02
    socket = np.hypot((x - EYE[0]) / 0.0270, (y - EYE[1] + 0.002) / 0.0225) - 1
    nose = np.maximum(np.abs(x) - 0.0115 * np.clip((1.648 - y) / 0.022, 0, 1), np.abs(y - 1.637) - 0.013)
    cheek = np.hypot((x - 0.062) / 0.018, (y - 1.600) / 0.030) - 1
    teeth = (np.abs(y - MOUTH) < 0.0130) & (x < 0.036)
    gaps = teeth & ((np.abs((x / 0.0085) % 1 - 0.5) > 0.40) | (np.abs(y - MOUTH) < 0.0014))
    dark = np.maximum(np.maximum(filled(socket * 0.02), filled(nose)), np.maximum(0.85 * filled(cheek * 0.02), gaps * 1.0))
    return 1 - dark * front


def skeleton(colours, p, n, light, skin):
    bone = filled(bones(p), 0.0010)
    head = p[:, 1] > 1.525
    neck = filled(np.maximum(np.abs(p[:, 0]) - 0.014, 1.43 - p[:, 1]))
    white = np.where(head, skull(p), np.maximum(bone, neck))
    white = np.where((mirror(p)[:, 0] > 0.55), np.maximum(white, 0.9 * (cells(p, 0.022, 2) < 0.42)), white)
    out = mix(np.ones((len(p), 3)) * (0.060, 0.065, 0.085), (0.93, 0.91, 0.84), white)
    out *= (0.55 + 0.45 * light)[:, None]
    colours[skin] = np.concatenate((out, np.zeros((len(p), 1))), 1)[skin]
    return colours


def zombie(colours, p, n, light, skin):
    q = mirror(p)
    rot = smoothstep(noise(p, 0.055, 3) + 0.5 * noise(p, 0.018, 4), 0.15, 0.55)
    out = mix(np.ones((len(p), 3)) * (0.50, 0.66, 0.42), (0.34, 0.46, 0.32), rot)
    out = mix(out, (0.42, 0.36, 0.46), 0.55 * smoothstep(noise(p, 0.035, 8), 0.35, 0.6))
    face = p[:, 2] > 0.03
    out = mix(out, (0.20, 0.16, 0.20), 0.75 * face * (1 - smoothstep(np.hypot((q[:, 0] - EYE[0]) / 0.030, (q[:, 1] - EYE[1] + 0.004) / 0.026), 0.5, 1.1)))
    out = mix(out, (0.34, 0.10, 0.12), 0.8 * face * (1 - smoothstep(np.hypot(p[:, 0] / 0.030, (p[:, 1] - MOUTH) / 0.011), 0.7, 1.1)))

    def seam(x, y, here, path):
        nonlocal out
        line = stroke(x, y, path, 0.0016)
        along = np.abs(((x + y) / 0.0115) % 1 - 0.5) < 0.13
        out = mix(out, (0.16, 0.08, 0.09), here * np.maximum(filled(line), filled(line - 0.0065) * along))

    seam(p[:, 0], p[:, 1], face, ((-0.052, 1.735), (-0.030, 1.712), (-0.012, 1.700), (0.006, 1.706)))
    seam(p[:, 0], p[:, 1], face, ((0.030, 1.590), (0.052, 1.612), (0.066, 1.640)))
    body = (p[:, 2] > 0.02) & (p[:, 1] < 1.45)
    seam(p[:, 0], p[:, 1], body, ((-0.110, 1.400), (-0.050, 1.330), (0.020, 1.290), (0.070, 1.215)))
    for side, at in ((1, 0.150), (-1, 0.400)):
        u, v, here = on_arm(p, side, at, 60)
        seam(u, v, here, ((-0.040, 0.006), (0.000, -0.004), (0.040, 0.006)))
    for x, y, r in ((0.085, 1.120, 0.026), (-0.095, 0.700, 0.024), (0.110, 0.330, 0.020)):
        wound = np.hypot(p[:, 0] - x, p[:, 1] - y) + 0.006 * noise(p, 0.012, 6)
        out = mix(out, (0.44, 0.10, 0.12), (p[:, 2] > 0) * (1 - smoothstep(wound, r * 0.75, r)))
        out = mix(out, (0.24, 0.04, 0.06), (p[:, 2] > 0) * (1 - smoothstep(wound, r * 0.35, r * 0.6)))
    out *= (0.55 + 0.45 * light)[:, None]
    colours[skin] = np.concatenate((out, np.zeros((len(p), 1))), 1)[skin]
    return colours


INKS = {'Tattoo_01': anchor, 'Tattoo_02': swallows, 'Tattoo_03': vine, 'Tattoo_05': skeleton, 'Tattoo_06': zombie}
