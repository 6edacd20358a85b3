"""The drills of the training ground: fifty levels of each skill, from standing before the target to a master's task."""
import math
import random

GOAL = (0.0, -84.0)
TARGET = "Assets/ArtRes/Prefabs/Game/Diana"
RING = "Assets/ArtRes/Prefabs/Game/Aro"
LEVELS = 50
PENALTY_SPOT = (0.0, -34.0)
NO_KEEPER = (0.0, 200.0)
OFF_THE_SPOT = 12.0    # a ball that lies nearer to it looks misplaced
OUTSIDE_THE_AREA = 84.0  # from the goal; nearer ones had its line behind him, like a bar at the lower edge
RING_RADIUS = 4.5
FIRST = 10  # drills that are all easy: they differ by where he stands and where the board is


def on_or_off_the_spot(distance, angle):
    ball = (math.sin(angle) * distance, GOAL[1] + math.cos(angle) * distance)
    return PENALTY_SPOT if math.dist(ball, PENALTY_SPOT) < OFF_THE_SPOT else ball


def between(level, easy, hard):
    return easy + (hard - easy) * (level - 1) / (LEVELS - 1)


def from_aside(level, angle):
    return max(angle, (0, 22, 11, 26, 17)[(level - 1) % 5]) if level <= FIRST else angle


def drill(place, spot, yaw, title, ball, aim, keeper, things):
    lines = ["<template>", f'  <JugadaParams description="{title}" kind="Area" difficulty="Facil" keeperMisses="0.8"/>',
             place("object", "Portero", keeper, 0), place("object", "Pelota", ball, yaw(aim, ball))]
    for template, name, x, y, z, scale in things:
        turn = yaw((x, z), ball)
        if template == TARGET: y = max(y, 2.75 * scale)  # it stands on the grass
        lines.append(f'  <use template="{template}" name="{name}" at="{x:.4g} {y:.4g} {z:.4g}" rotation="0 {turn:.4g} 0" '
                     f'scale="{scale:.3g}"/>')
    return "\n".join([*lines, "</template>", ""])


def all_drills(place, spot, yaw):
    for level in range(1, LEVELS + 1):
        chance = random.Random(level)
        side = chance.choice((-1, 1))
        if level <= FIRST: side = (-1) ** level
        size = between(level, 1.65, 0.95)

        # Power: hit the board in the goal, from farther and farther away.
        distance = between(level, 56, 118)
        angle = math.radians(side * from_aside(level, between(level, 0, 26) * chance.uniform(0.4, 1)))
        ball = on_or_off_the_spot(distance, angle)
        reach = between(level, 4, 11.5)
        board = (chance.uniform(-reach, reach), chance.uniform(2.6, between(level, 4, 7.5)))
        if level <= FIRST: board = ((0, 9, -9, 4, -10)[(level - 1) % 5], board[1])
        yield "potencia", level, drill(place, spot, yaw, "Hit the board in the goal", ball, GOAL, NO_KEEPER,
                                       [(TARGET, "Diana", board[0], board[1], -85.5, size)])

        # Technique: through the ring onto the board.
        distance = between(level, 56, 96)
        angle = math.radians(side * from_aside(level + 2, between(level, 4, 28)))
        ball = on_or_off_the_spot(distance, angle)
        board = (-side * (level % 3 * 4 if level <= FIRST else between(level, 1, 10)), between(level, 3, 6))
        share = 0.55
        bow = side * between(level, 0, 3.4)
        ring = (ball[0] + (board[0] - ball[0]) * share + bow, between(level, 6.4, 8),
                ball[1] + (GOAL[1] - ball[1]) * share)
        ring_size = min(size * 1.25, ring[1] / RING_RADIUS)  # it stands on the grass
        yield "tecnica", level, drill(place, spot, yaw, "Through the ring onto the board", ball, GOAL, NO_KEEPER,
                                      [(RING, "Aro", *ring, ring_size), (TARGET, "Diana", *board, -85.5, size)])

        # Free kicks: past the wall of dummies and the keeper. At first both leave him one side of the goal.
        distance = max(OUTSIDE_THE_AREA, between(level, 66, 104))
        angle = math.radians(side * between(level, 0, 32) * chance.uniform(0.5, 1))
        ball = on_or_off_the_spot(distance, angle)
        count = 2 + level // 13
        open_goal = min(max((34 - level) / 24, 0), 1)
        keeper = (side * 12 * open_goal, -81)
        ahead = ((GOAL[0] - ball[0]) / distance, (GOAL[1] - ball[1]) / distance)
        dummies = []
        for i in range(count):
            aside = (i - (count - 1) / 2) * 3.2 + side * 5 * open_goal
            dummies.append(("Assets/ArtRes/Prefabs/Game/Muneco", f"Muneco {i + 1}", ball[0] + ahead[0] * 41 - ahead[1] * aside, 0,
                            ball[1] + ahead[1] * 41 + ahead[0] * aside, 1))
        yield "tiroslibres", level, drill(place, spot, yaw, "Over the wall into the goal", ball, GOAL, keeper, dummies)

        # Vision: a long ball onto a board out on the pitch.
        distance = between(level, 60, 108)
        angle = math.radians(side * from_aside(level + 3, between(level, 0, 24) * chance.uniform(0.3, 1)))
        ball = (0.0, between(level, 20, 60))
        board = (ball[0] + math.sin(angle) * distance, ball[1] - math.cos(angle) * distance)
        aim = (board[0] * (0.7 if level <= FIRST else 1), board[1])
        yield "vision", level, drill(place, spot, yaw, "A long ball onto the board", ball, aim, NO_KEEPER,
                                     [(TARGET, "Diana", board[0], 4, board[1], size * 1.3)])

    # The tutorial's own: two boards and a goal.
    for level, distance in ((1, 56), (2, 60), (3, 64)):
        ball = on_or_off_the_spot(distance, 0)
        board = [(TARGET, "Diana", (0, 6, 0)[level - 1], 4, -85.5, 1.7)] if level < 3 else []
        yield "Tutorial", level, drill(place, spot, yaw, "Try it", ball, GOAL, NO_KEEPER, board)
