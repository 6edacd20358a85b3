"""Models the racecourse: turf, rails, starting stalls, finish, stand with crowd, trees; and the marker over the player's horse.

    blender -b --factory-startup -P track.py

Lengths are metres and game units alike. The track runs along x; the horses start at about -5.5 and finish at FINISH.
"""
import math
import os
import random
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, "..", "stadium", "scripts"))
sys.dont_write_bytecode = True
import kit
import training
from pixels import save_png

import numpy as np

MODELS = os.path.join(kit.CONTENT, "Models", "Racecourse")
TEXTURES = os.path.join(kit.CONTENT, "Textures", "Racecourse")
FINISH, START = 179.5, -3.4
LANE = 1.55
LANES = [(i - 2.5) * LANE for i in range(6)]
SIDE = 6.4                              # rails
ENDS = (-70.0, 420.0)
SMALL = 1 / 4.5                         # things from the football grounds
chance = random.Random(4)


# --- turf: one texture of plain tones, the stripes lie in the shape --------------------------------

TONES = {"meadow": "#7DB94A", "light": "#8FCB55", "dark": "#7FBC49", "path": "#D8C79E"}


def tone(name):
    return [((list(TONES).index(name) + 0.5) / len(TONES), 0.5)] * 4


def paint_tones():
    os.makedirs(TEXTURES, exist_ok=True)
    picture = np.zeros((8, 8 * len(TONES), 4))
    picture[..., 3] = 1
    for i, colour in enumerate(TONES.values()):
        picture[:, i * 8:i * 8 + 8, :3] = kit.rgb(colour)
    save_png(os.path.join(TEXTURES, "turf.png"), picture)


def paint_dust():
    """A soft puff for what the hooves throw up."""
    y, x = np.mgrid[-1:1:64j, -1:1:64j]
    lumps = .12 * np.sin(x * 7 + 1) * np.cos(y * 6)
    picture = np.ones((64, 64, 4))
    picture[..., 3] = np.clip(1 - np.hypot(x, y) + lumps * (1 - np.hypot(x, y)), 0, 1) ** 1.4
    save_png(os.path.join(TEXTURES, "dust.png"), picture)


def sheet(shape, x0, x1, z0, z1, name, y=0.0):
    shape.face([(x0, y, z1), (x1, y, z1), (x1, y, z0), (x0, y, z0)], "Turf", tone(name), light=1.0)


def turf():
    shape = kit.Shape()
    (x0, x1), stripe = ENDS, 8.0
    sheet(shape, -500, 900, -500, -SIDE - .6, "meadow")
    sheet(shape, -500, 900, SIDE + 5, 500, "meadow")
    sheet(shape, -500, 900, SIDE + .6, SIDE + 5, "path")
    for i in range(int((x1 - x0) / stripe)):
        sheet(shape, x0 + i * stripe, x0 + (i + 1) * stripe, -SIDE - .6, SIDE + .6, "light" if i % 2 else "dark")
    return shape


# --- rails, stalls, finish ------------------------------------------------------------------------

def rails():
    shape = kit.Shape()
    for z in (-SIDE, SIDE):
        x = ENDS[0]
        while x < ENDS[1]:
            lean = .28 if z > 0 else -.28
            shape.tube([(x, 0, z + lean), (x, .8, z + lean), (x, 1.08, z)], .045, "white", 5, caps=False, light=.95)
            x += 5
        shape.tube([(ENDS[0], 1.12, z), (ENDS[1], 1.12, z)], .075, "white", 6, caps=False, light=1.0)
    return shape


def stalls():
    """Open to the front, one for each horse; the front beam carries pads in the colours of the riders."""
    shape, high = kit.Shape(), 3.15
    colours = ["red", "azure", "yellow", "grass_dark", "violet", "orange"]
    back, front = START - 4.6, START
    for i in range(7):
        z = (i - 3) * LANE
        for x in (back, front):
            shape.box((x - .07, 0, z - .07), (x + .07, high, z + .07), "deep_blue", skip="y")
        shape.box((back, .9, z - .05), (front, 1.7, z + .05), "white")
        shape.box((back, high - .16, z - .05), (front, high, z + .05), "deep_blue")
    for x in (back, front):
        shape.box((x - .1, high - .02, -3 * LANE), (x + .1, high + .2, 3 * LANE), "deep_blue")
    for z, colour in zip(LANES, colours):
        shape.box((front - .02, high - .2, z - .66), (front + .14, high + .3, z + .66), colour)
    return shape


def finish():
    shape = kit.Shape()
    for row in range(2):                                            # chequers on the turf
        for i in range(24):
            z = -SIDE + .2 + i * (2 * SIDE - .4) / 24
            x = FINISH + row * .6
            shape.face([(x, .02, z + .6), (x + .6, .02, z + .6), (x + .6, .02, z), (x, .02, z)],
                       "white" if (row + i) % 2 else "night", light=1.0)
    z = SIDE + .9                                                   # none on the near side: it would hide the photo
    shape.tube([(FINISH, 0, z), (FINISH, 5.6, z)], .16, "white", 8)
    for k in range(3):
        shape.tube([(FINISH, .6 + 1.6 * k, z), (FINISH, 1.4 + 1.6 * k, z)], .175, "red", 8)
    shape.lathe([(0, -.12), (1.25, -.12), (1.25, .12), (0, .12)], sides=28, paint="red", smooth=False)
    disc = kit.Shape()
    for points, *rest in shape.faces[-28 * 3:]:                     # stood upright, on the post
        disc.faces.append(([(FINISH + x, 6.4 - side, z - .1 + y) for x, y, side in points], *rest))
    shape.faces = shape.faces[:-28 * 3] + disc.faces
    shape.tube([(FINISH, 6.4, z - .2), (FINISH, 6.4, z - .3)], .8, "white", 24)
    return shape


def posts():
    """Every fifty metres."""
    shape = kit.Shape()
    for x in range(29, 170, 50):
        for k in range(5):
            shape.tube([(x, k * .5, SIDE + 1), (x, k * .5 + .5, SIDE + 1)], .09, "red" if k % 2 else "white", 6)
        shape.blob((x, 2.75, SIDE + 1), .3, "yellow", 1)
    return shape


# --- stand and people -----------------------------------------------------------------------------

ROWS, DEPTH, RISE, WIDE, TALL = 9, 1.15, .62, .667, 1.333


def people(shape, x0, x1, y, z, shade=1.0):
    """A row of cards of five, with the clothes of both colours over them; they look towards the track."""
    x = x0
    while x + 5 * WIDE <= x1:
        start, colour = chance.randrange(11), chance.choice(["Crowd_A", "Crowd_B"])
        lift = chance.uniform(-.06, .06)
        for paint, low, near in (("Crowd_People", .5, 0), (colour, 0, .03)):
            u0, u1 = start / 16, (start + 5) / 16
            a, b, h = x, x + 5 * WIDE, y + lift
            shape.face([(a, h, z - near), (b, h, z - near), (b, h + TALL, z - near), (a, h + TALL, z - near)][::-1], paint,
                       [(u0, low), (u1, low), (u1, low + .498), (u0, low + .498)][::-1],
                       light=[shade, shade, .72 * shade, .72 * shade])
        x += 5 * WIDE + chance.choice([0, 0, .2, 1.1])


def stand(x0, x1, z):
    shape, crowd = kit.Shape(), kit.Shape()
    shape.box((x0, 0, z - .3), (x1, 1.5, z), "white", skip="yZ")
    shape.box((x0, 1.2, z - .36), (x1, 1.5, z - .3), "azure")
    for row in range(ROWS):
        y, near = 1.0 + row * RISE, z + row * DEPTH
        shape.box((x0, 0, near), (x1, y, near + DEPTH), "concrete" if row % 2 else "mist", skip="yZ")
        people(crowd, x0 + .4, x1 - .4, y + .1, near + .62, 1 - .02 * row)
    back, top = z + ROWS * DEPTH, 1 + ROWS * RISE
    shape.box((x0, 0, back), (x1, top + 4.4, back + .5), "seat", skip="y")
    roof = [(z + 1.2, top + 5.2), (back + 1, top + 4.2)]
    shape.face([(x0 - 1, roof[0][1], roof[0][0]), (x1 + 1, roof[0][1], roof[0][0]), (x1 + 1, roof[1][1], roof[1][0]),
                (x0 - 1, roof[1][1], roof[1][0])][::-1], "white", both=True)
    shape.box((x0 - 1, roof[0][1] - .5, roof[0][0] - .2), (x1 + 1, roof[0][1] + .1, roof[0][0]), "red")
    x = x0 + 1
    while x < x1:
        shape.tube([(x, top, back - .4), (x, top + 4.4, back - .4)], .14, "white", 5, caps=False)
        shape.tube([(x, 0, z + 3), (x, roof[0][1] - .2, z + 3)], .1, "white", 5, caps=False)
        x += 14
    return shape, crowd


def wood():
    kinds = [training.round_tree(s) for s in range(5)] + [training.pine(9)]
    bushes = [training.bush(s) for s in range(3)]
    shape = kit.Shape()

    def plant(kind, x, z, size):
        shape.place(kind, (x, 0, z), chance.uniform(0, 360), size * SMALL)

    for x in range(-90, 100, 7):
        plant(chance.choice(kinds), x + chance.uniform(-2, 2), chance.uniform(19, 26), chance.uniform(.75, 1.1))
    for x in range(-120, 460, 11):
        plant(chance.choice(kinds), x + chance.uniform(-3, 3), chance.uniform(42, 70), chance.uniform(1, 1.6))
        plant(chance.choice(kinds), x + chance.uniform(-3, 3), chance.uniform(-75, -48), chance.uniform(.9, 1.4))
    for z in range(-42, 20, 6):
        plant(chance.choice(kinds), chance.uniform(-100, -80), z, chance.uniform(.9, 1.3))
    for x in range(-64, 400, 3):
        if abs(x - FINISH) > 9:                                     # from where the finish is seen
            plant(bushes[x % 3], x, -SIDE - 2.6 + chance.uniform(-.2, .2), .62)
    return shape


def marker():
    """An arrow that points down at the horse that he has bet on."""
    shape = kit.Shape()
    shape.lathe([(0, 0), (.42, .55), (.20, .55), (.20, 1.0), (0, 1.0)], sides=20, paint="yellow", smooth=False, light=1.0)
    return shape


def build(shape, name):
    """The modelling tools of the football grounds turn x round, which no pitch shows; a race has a direction."""
    turned = kit.Shape()
    for points, material, uvs, light, smooth in shape.faces:
        turned.faces.append(([(-x, y, z) for x, y, z in reversed(points)], material, uvs[::-1],
                             light[::-1] if light else light, smooth))
    return turned.build(name)


def main():
    kit.MODELS = MODELS
    paint_tones()
    paint_dust()
    kit.start()
    for name in ("Crowd_People", "Crowd_A", "Crowd_B"):
        kit.finish(name, texture="crowd.png", alpha="MASK")
    kit.finish("Turf")
    build(turf(), "Turf")
    build(rails(), "Rails")
    hills = kit.Shape()
    hills.place(training.hills(), (150, 0, -130 * SMALL), 0, (SMALL * 1.9, SMALL * 1.5, SMALL * 1.9))
    build(hills, "Hills")
    body, crowd = stand(104, 262, SIDE + 6)
    people(crowd, 90, 300, .1, SIDE + 3.2)
    people(crowd, 88, 290, .1, SIDE + 4.1)
    build(crowd, "Crowd")
    kit.bake([build(body, "Stand"), build(stalls(), "Stalls"), build(finish(), "Finish"), build(posts(), "Posts")], reach=8,
             rays=20, sun=.26, ambient=.92, floor=.5)
    kit.bake([build(wood(), "Trees")], reach=4, rays=12, sun=.36, ambient=.84, floor=.55)
    kit.export("track")
    kit.start()
    build(marker(), "Marker")
    kit.export("marker")


if __name__ == "__main__":
    main()
