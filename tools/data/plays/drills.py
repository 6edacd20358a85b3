"""The drills of the training ground: fifty levels of each skill, from standing before the target to a master's task."""
import math

GOAL = (0.0, -84.0)
TARGET = "Assets/ArtRes/Prefabs/Game/Diana"
RING = "Assets/ArtRes/Prefabs/Game/Aro"
DUMMY = "Assets/ArtRes/Prefabs/Game/Muneco"
LEVELS = 50
PENALTY_SPOT = (0.0, -34.0)
NO_KEEPER = (0.0, 200.0)
OFF_THE_SPOT = 12.0    # a ball that lies nearer to it looks misplaced
WALL_DISTANCE, TALL_WALL_DISTANCE = 41.0, 36.0
# Outside the area and away from its lines: one behind him is like a bar at the lower edge.
FREE_KICK_PLACES = ((-34, 0), (36, 2), (-46, 4), (12, 20), (-22, 18), (0, -6.5), (40, 8))
RING_RADIUS = 4.5
POST = 15.4


def on_or_off_the_spot(distance, angle):
    ball = (math.sin(angle) * distance, GOAL[1] + math.cos(angle) * distance)
    return PENALTY_SPOT if math.dist(ball, PENALTY_SPOT) < OFF_THE_SPOT else ball


def between(level, easy, hard):
    return easy + (hard - easy) * (level - 1) / (LEVELS - 1)


def from_aside(level):
    """Degrees from straight before the goal; the side changes with every level."""
    return math.radians((-1) ** level * (0, 22, 11, 26, 17)[(level - 1) % 5])


def drill(place, spot, yaw, title, ball, aim, keeper, things):
    lines = ["<template>", f'  <JugadaParams description="{title}" kind="Area" difficulty="Facil" keeperMisses="0.8"/>',
             place("object", "Portero", keeper, 0), place("object", "Pelota", ball, yaw(aim, ball))]
    for template, name, x, y, z, scale in things:
        turn = yaw((x, z), ball)
        if template == TARGET: y = max(y, 2.75 * scale)  # it stands on the grass
        lines.append(f'  <use template="{template}" name="{name}" at="{x:.4g} {y:.4g} {z:.4g}" rotation="0 {turn:.4g} 0" '
                     f'scale="{scale:.3g}"/>')
    return "\n".join([*lines, "</template>", ""])


def row(count, middle):
    """Places side by side."""
    return [middle + (i - (count - 1) / 2) * 3.6 for i in range(count)]


def free_kick(place, spot, yaw, level):
    """Neighbours ask for different swipes: between tall dummies into an empty goal, into an open corner, over a keeper
    who is far out, and over tall dummies into a corner. The ball's place changes too, so that none comes again."""
    ball = FREE_KICK_PLACES[level % len(FREE_KICK_PLACES)]
    length = math.dist(ball, GOAL)
    ahead = ((GOAL[0] - ball[0]) / length, (GOAL[1] - ball[1]) / length)
    side = 1 if (level - 1) // 4 % 2 else -1

    def seen(far, aside):
        """Where something is so far away from him and aside of the goal's middle."""
        return ball[0] + ahead[0] * far - ahead[1] * aside * side, ball[1] + ahead[1] * far + ahead[0] * aside * side

    # The keeper: where in the goal he is seen, and what share of the way before it. He reaches further the longer the
    # ball flies, and tall dummies stop low balls: a ball's arc is as high as a tenth of its way.
    post, gap = -ahead[1] * POST - between(level, 2, 3), between(level, 6, 5.1)
    across, before, tall, places = (
        (None, 0, length / between(level, 78, 76), row(2, -gap) + row(2 + level // 25, gap)),
        (post, 0.13, 1, row(2 + level // 15, 5)),
        ((98 - length) / 3, between(level, 0.52, 0.42), 1, row(2 + level // 25, -9)),
        (post, 0.18, length / between(level, 95, 83), row(3 + level // 20, -4)),
    )[(level - 1) % 4]
    keeper = NO_KEEPER if across is None else seen(length * (1 - before), across * (1 - before))
    dummies = [(DUMMY, f"Muneco {i}", x, 0, z, tall) for i, aside in enumerate(places, 1)
               for x, z in [seen(WALL_DISTANCE if tall == 1 else TALL_WALL_DISTANCE, aside)]]
    return drill(place, spot, yaw, "Over the wall into the goal", ball, GOAL, keeper, dummies)


def all_drills(place, spot, yaw):
    for level in range(1, LEVELS + 1):
        size = between(level, 1.65, 0.95)

        # Power: hit the board in the goal, from farther and farther away.
        ball = on_or_off_the_spot(between(level, 56, 118), from_aside(level))
        board = ((0, 9, -9, 4, -10)[(level - 1) % 5], between(level, 3.5, (3, 7, 5)[level % 3]))
        yield "potencia", level, drill(place, spot, yaw, "Hit the board in the goal", ball, GOAL, NO_KEEPER,
                                       [(TARGET, "Diana", *board, -85.5, size)])

        # Technique: through the ring onto the board. The ring hangs where the ball flies, later a little aside.
        ball = on_or_off_the_spot(between(level, 56, 96), from_aside(level + 2))
        board = ((-1) ** (level + 1) * (level % 3) * between(level, 4, 5), between(level, 3, 4))
        share = 0.55
        bow = (1, -1, 0, -1, 1)[level % 5] * between(level, 0, 2.2)
        ring = (ball[0] + (board[0] - ball[0]) * share + bow,
                max(math.dist(ball, GOAL) / 10 + board[1] * share - 1, 6.4),
                ball[1] + (GOAL[1] - ball[1]) * share)
        ring_size = min(size * 1.25, ring[1] / RING_RADIUS)  # it stands on the grass
        yield "tecnica", level, drill(place, spot, yaw, "Through the ring onto the board", ball, GOAL, NO_KEEPER,
                                      [(RING, "Aro", *ring, ring_size), (TARGET, "Diana", *board, -85.5, size)])

        yield "tiroslibres", level, free_kick(place, spot, yaw, level)

        # Vision: a long ball onto a board out on the pitch, which stands nearer now and then.
        distance = between(level, 60, 108) * (1, 1, 0.8)[level % 3 if level > 5 else 0]
        angle = from_aside(level + 3)
        ball = (0.0, between(level, 20, 60))
        board = (ball[0] + math.sin(angle) * distance, ball[1] - math.cos(angle) * distance)
        aim = (board[0] * 0.7, board[1])
        yield "vision", level, drill(place, spot, yaw, "A long ball onto the board", ball, aim, NO_KEEPER,
                                     [(TARGET, "Diana", board[0], 4, board[1], size * 1.3)])

    # The tutorial's own: two boards and a goal.
    for level, distance in ((1, 56), (2, 60), (3, 64)):
        ball = on_or_off_the_spot(distance, 0)
        board = [(TARGET, "Diana", (0, 6, 0)[level - 1], 4, -85.5, 1.7)] if level < 3 else []
        yield "Tutorial", level, drill(place, spot, yaw, "Try it", ball, GOAL, NO_KEEPER, board)
