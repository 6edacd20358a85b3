#!/usr/bin/env python3
"""Writes the templates of all plays and drills from plays.txt and drills.py."""
import math
import pathlib
import re
import sys
import xml.etree.ElementTree as Xml

import drills

HERE = pathlib.Path(__file__).resolve().parent
CONTENT = HERE.parents[2] / "content"
MATCH = CONTENT / "Assets/ArtRes/GameRes/jugadasprefabs"
TRAINING = CONTENT / "Assets/ArtRes/GameRes/EntrenamientosPrefabs"
COUNTS = CONTENT / "Resources/numerojugadas.txt"
FOOTBALLER = "Assets/ArtRes/Prefabs/Game/Footballer"

GOAL = (0.0, -84.0)
KEEPER = (0.0, -81.0)
AREA_LINE = -9.75
WALL_DISTANCE = 41.0
SHORTEST_REACH = 120.0    # of a beginner
SHOT_FROM = 140.0         # a teammate shoots when the goal is so near
HIDDEN_WITHIN = 3.6       # beside the line from the ball to a teammate
MARKED_FROM = 9.0         # behind his man
REST_SECONDS = 1.4        # at the ends of a run
TURNS_BEFORE = 0.25       # of a run, before each end: long ones would lead him to where no pass arrives
FIRST_ACTIONS = {"runs": "ActionWaypoint", "patrols": "ActionWaypointLookingAtBall", "sprints": "ActionMoveTo",
                 "marks": "ActionChasing", "wall": "ActionAwaitingBarrera"}
CONTESTED_WITHIN = 34.0   # or he would score from every weak kick
BESIDE = [(10, -8), (10, 8.5), (0, -7.5)]  # ahead of the ball, and to his left
WIDEST = 132.0            # still on the pitch
CAMERA_BEHIND = 40.0      # the ball, about


class Footballer:
    """A place, and what he does from there: see README.md."""

    def __init__(self, words, fail):
        self.at, self.orders = (float(words[0]), float(words[1])), {}
        for word in words[2:]:
            if word in ("runs", "sprints", "patrols", "marks", "intercepts", "lays", "aggro"):
                numbers = self.orders[word] = []
            elif self.orders:
                numbers.append(float(word))
            else:
                fail(f"what is {word!r}?")

    def way(self):
        """The points that he goes to before the kick."""
        numbers = [n for order in ("runs", "sprints", "patrols") for n in self.orders.get(order, [])]
        return list(zip(numbers[::2], numbers[1::2]))

    def actions(self, name):
        """The standard footballer's actions and his own; none where he has none of his own."""
        if not self.orders.keys() - {"aggro", "wall"}:
            return []
        actions = {item.get("IA"): ("", {r.get("razon"): r.get("accion") for r in item.iter("item") if r is not item})
                   for item in Xml.parse(CONTENT / f"{FOOTBALLER}.xml").find(".//IAOverwriteConfiguration")}
        chase = "ActionInterceptBall" if "intercepts" in self.orders else "ActionMoveToLookingAtBall"
        joins = {"IWantTheBall": chase, "IGetTheBall": "ActionControlBall"}
        route = f' Gameobject="../Carrera {name}" ConfigType="Waypoint/Infinite" Value="{REST_SECONDS}"'
        if "runs" in self.orders:
            actions["ActionWaypoint"] = (route, joins)
        if "patrols" in self.orders:
            actions["ActionWaypointLookingAtBall"] = (route, joins)
        if "sprints" in self.orders:
            actions["ActionMoveTo"] = (f' Gameobject="../Carrera {name}/1"', joins | {"ReachTarget": "ActionAwaiting"})
        if "marks" in self.orders:
            actions["ActionChasing"] = (f' Gameobject="../Atacante {self.orders["marks"][0]:g}/Espalda"', joins)
        if "intercepts" in self.orders:
            actions["ActionInterceptBall"] = ("", {})
            for idle in ("ActionAwaiting", "ActionFollowPlay"):
                actions[idle] = ("", {"IWantTheBall": chase})
        if "lays" in self.orders:
            actions["ActionControlBall"] = ("", {"IGetTheBall": "ActionPass"})
            actions["ActionPass"] = ("", {})
        return [f'<item IA="{action}"{more}' + ("><reactions>" + "".join(
            f'<item razon="{why}" accion="{what}"/>' for why, what in reactions.items()) + "</reactions></item>"
            if reactions else "/>") for action, (more, reactions) in actions.items()]

    def xml(self, name, team, ball, marked=False):
        first = next((action for order, action in FIRST_ACTIONS.items() if order in self.orders), None)
        stops = ""
        if self.orders.keys() & {"runs", "patrols"}:
            stops = f' stopDistance="{math.dist(self.at, self.way()[0]) * TURNS_BEFORE:.2g}"'
        aggro = f' aggro="{self.orders["aggro"][0]:g}"' if "aggro" in self.orders else ""
        lines = [f'  <use template="{FOOTBALLER}" {spot(name, self.at, yaw(self.at, ball))}>',
                 '    <set path=""><NPCBaseController' + (f' defaultIA="{first}"{stops}>' if first else ">") +
                 f'<info team="{team}"{aggro}/>']
        if actions := self.actions(name):
            lines += ["      <IAOverwriteConfiguration>", *(" " * 8 + a for a in actions), "      </IAOverwriteConfiguration>", "    "]
        back = f'<object name="Espalda" at="0 0 {-MARKED_FROM:g}"/>' if marked else ""
        lines[-1] += f"</NPCBaseController>{back}</set>"
        lines.append("  </use>")
        if way := self.way():
            if "sprints" not in self.orders:
                way.append(self.at)
            lines.append(f'  <object name="Carrera {name}">' + "".join(
                f'<object name="{i}" at="{x:g} 0 {z:g}"/>' for i, (x, z) in enumerate(way, 1)) + "</object>")
        return lines


def between_posts(ball, z):
    """Where a keeper has both posts equally far aside of the ball's way."""
    ways = [(side * 15.4 - ball[0], -84 - ball[1]) for side in (1, -1)]
    x, ahead = (sum(way[i] / math.hypot(*way) for way in ways) for i in (0, 1))
    return round(ball[0] + x / ahead * (z - ball[1]), 1)


class Play:
    def __init__(self, family, number, title, settings, words):
        self.family, self.number, self.title, self.settings = family, number, title, settings
        self.ball, self.aim, self.keeper = None, None, KEEPER
        self.mates, self.rivals, self.wall = [], [], None
        for word in filter(None, (w.strip() for w in words.split(";"))):
            kind, *rest = word.split()
            if kind in "AD":
                (self.mates if kind == "A" else self.rivals).append(Footballer(rest, self.fail))
                continue
            numbers = [float(n) for n in rest]
            match kind:
                case "ball": self.ball = tuple(numbers)
                case "aim": self.aim = tuple(numbers)
                case "wall": self.wall = (int(numbers[0]), numbers[1] if len(numbers) > 1 else 0.0)
                case "keeper": self.keeper = (*numbers, KEEPER[1])[:2]
                case _: self.fail(f"what is {word!r}?")
        if self.keeper is KEEPER and settings["kind"] != "Pase":
            self.keeper = (between_posts(self.ball, KEEPER[1]), KEEPER[1])

    @property
    def attackers(self):
        return [mate.at for mate in self.mates]

    @property
    def defenders(self):
        return [rival.at for rival in self.rivals]

    def companions(self):
        """A teammate beside him in a shot that he would have alone: onside, out of the ball's way, with a rival near."""
        length = math.dist(self.ball, GOAL)
        x, z = ((GOAL[i] - self.ball[i]) / length for i in (0, 1))
        others = [place for rival in self.rivals for place in [rival.at, *rival.way()]]
        places = [(self.ball[0] + x * ahead - z * aside, self.ball[1] + z * ahead + x * aside) for ahead, aside in BESIDE]
        return [p for p in places if not self.offside(p) and
                8 < min((math.dist(p, other) for other in others), default=0) < CONTESTED_WITHIN][:1]

    def followers(self):
        """Teammates out of the picture, who follow the ball and so are near enough to celebrate with the scorer."""
        length = math.dist(self.ball, GOAL)
        x, z = ((self.ball[i] - GOAL[i]) / length for i in (0, 1))
        back = float(self.settings.get("behind", 8))
        places = [(self.ball[0] + x * back + z * side, max(self.ball[1] + z * back - x * side, self.ball[1] + 6))
                  for side in (36, -36)]
        if abs(self.ball[0]) > WIDEST:  # a corner: they come from outside the area
            places = [(math.copysign(aside, self.ball[0]), 34) for aside in (58, 16)]
        places = sorted(((max(-WIDEST, min(x, WIDEST)), z) for x, z in places), key=lambda p: abs(p[0]))
        if self.settings["kind"] == "Area" and not self.mates:
            places = self.companions() + places
        scorers = 1 if self.settings["kind"] == "Pase" else 0
        wanted = int(self.settings.get("friends", 0)) + scorers - len(self.mates)
        return [Footballer(p, self.fail) for p in places[:max(wanted, 0)]]

    def fail(self, reason):
        sys.exit(f"{self.family}/{self.number} ({self.title}): {reason}")

    def target(self):
        if self.aim:
            return self.aim
        if self.settings["kind"] == "Pase" and self.attackers:
            return tuple(sum(a[i] for a in self.attackers) / len(self.attackers) for i in (0, 1))
        return GOAL

    def turn(self):
        """Where the launcher turns, so that goal and teammates stand evenly around the middle of the picture."""
        turn = yaw(self.target(), self.ball)
        if self.settings["kind"] != "Pase":
            return turn
        for _ in range(12):
            ahead = math.radians(turn)
            camera = (self.ball[0] + math.sin(ahead) * CAMERA_BEHIND, self.ball[1] + math.cos(ahead) * CAMERA_BEHIND)
            aside = [(yaw(s, camera) - turn + 180) % 360 - 180 for s in [GOAL, *self.attackers, *self.runs()]]
            turn += (max(aside) + min(aside)) / 2 * 0.7
        return turn

    def runs(self):
        return [point for mate in self.mates for point in mate.way()]

    def clear_view(self):
        """Opponents who would hide a teammate of a passing play stand a step aside."""
        for rival in self.rivals if self.settings["kind"] == "Pase" else []:
            for mate in self.attackers:
                length = math.dist(self.ball, mate)
                x, z = ((mate[i] - self.ball[i]) / length for i in (0, 1))
                dx, dz = rival.at[0] - mate[0], rival.at[1] - mate[1]
                aside = dx * z - dz * x
                if -30 < dx * x + dz * z < 0 and abs(aside) < HIDDEN_WITHIN:
                    step = math.copysign(HIDDEN_WITHIN, aside) - aside
                    rival.at = (rival.at[0] + z * step, rival.at[1] - x * step)

    def wall_places(self):
        if not self.wall:
            return []
        count, shift = self.wall
        x, z = self.ball
        length = math.dist(self.ball, GOAL)
        ahead = ((GOAL[0] - x) / length, (GOAL[1] - z) / length)
        side = (-ahead[1], ahead[0])
        return [(x + ahead[0] * WALL_DISTANCE + side[0] * (shift + (i - (count - 1) / 2) * 3.3),
                 z + ahead[1] * WALL_DISTANCE + side[1] * (shift + (i - (count - 1) / 2) * 3.3)) for i in range(count)]

    def offside(self, place):
        deepest = min((max(z for _, z in [d.at, *d.way()]) for d in self.rivals), default=135)
        return place[1] < self.ball[1] and place[1] < deepest - 2

    def check(self):
        if not self.ball:
            self.fail("there is no ball")
        if 0 < math.dist(self.ball, drills.PENALTY_SPOT) < drills.OFF_THE_SPOT:
            self.fail("the ball seems to have missed the penalty spot")
        if self.settings["kind"] == "TiroLibre" and self.ball[1] < AREA_LINE + 1:
            self.fail("a foul in the area is a penalty")
        for x, z in self.attackers + self.runs():
            if self.offside((x, z)):
                self.fail(f"the teammate at {x:g} {z:g} stands offside")
        if self.settings["kind"] == "Pase":
            if not any(math.dist(self.ball, a) <= SHORTEST_REACH for a in self.attackers):
                self.fail("no teammate is in reach of a weak kick")
            if not any(math.dist(a, GOAL) <= SHOT_FROM for a in self.attackers):
                self.fail("no teammate is near enough to shoot")
        everybody = [self.ball, *self.attackers, *self.defenders, *self.wall_places()]
        for i, a in enumerate(everybody):
            for b in everybody[i + 1:]:
                if math.dist(a, b) < 3:
                    self.fail(f"two things stand in one another at {a[0]:g} {a[1]:g}")

    def xml(self):
        title = self.title.replace("&", "&amp;").replace('"', "&quot;")
        mates, wall = self.mates + self.followers(), [Footballer(p, self.fail) for p in self.wall_places()]
        moves = any(order in f.orders for f in self.mates + self.rivals for order in FIRST_ACTIONS)
        lines = ["<template>", f'  <JugadaParams description="{title}" kind="{self.settings["kind"]}" '
                 f'difficulty="{self.settings["difficulty"]}" keeperMisses="{self.settings["keeper"]}" '
                 f'attackers="{len(mates)}" defenders="{len(self.rivals + wall)}" moves="{str(moves).lower()}"/>']
        lines.append(place("object", "Portero", self.keeper, 0))
        lines.append(place("object", "Pelota", self.ball, self.turn()))
        marked = {rival.orders.get("marks", [0])[0] for rival in self.rivals}
        for i, mate in enumerate(mates, 1):
            lines += mate.xml(("" if mate in self.mates else "Seguidor ") + f"Atacante {i}", "Atacante", self.ball, i in marked)
        for i, rival in enumerate(self.rivals, 1):
            lines += rival.xml(f"Defensor {i}", "Defensor", self.ball)
        for i, rival in enumerate(wall, 1):
            rival.orders["wall"] = []
            lines += rival.xml(f"Defensor Barrera {i}", "Defensor", self.ball)
        return "\n".join([*lines, "</template>", ""])


def yaw(place, towards):
    """Degrees from z forward to the right, at which somebody at the place looks towards the point."""
    return math.degrees(math.atan2(towards[0] - place[0], towards[1] - place[1]))


def spot(name, place, turn):
    return f'name="{name}" at="{place[0]:.4g} 0 {place[1]:.4g}" rotation="0 {turn:.4g} 0"'


def place(element, name, where, turn):
    return f"  <{element} {spot(name, where, turn)}/>"


def read():
    family, settings, number = None, {}, 0
    for line in (HERE / "plays.txt").read_text().splitlines():
        line = line.split("#")[0].strip()
        if not line:
            continue
        if head := re.fullmatch(r"\[(\w+)\] (.*)", line):
            family, number = head[1], 0
            settings = dict(pair.split("=") for pair in head[2].split())
            continue
        number += 1
        title, words = line.split(":", 1)
        yield Play(family, number, title, settings, words)


def main():
    counts, seen = {}, {}
    for play in read():
        play.clear_view()
        play.check()
        same = seen.setdefault((play.ball, tuple(play.attackers), tuple(play.defenders), play.wall), play)
        if same is not play and play.settings["kind"] != "Penalti" and not play.family.startswith("jugadatut"):
            play.fail(f"it is the same as {same.family}/{same.number}")
        folder = MATCH / play.family
        folder.mkdir(parents=True, exist_ok=True)
        (folder / f"{play.number}.xml").write_text(play.xml())
        counts[play.family] = play.number
    for family, count in counts.items():
        for old in (MATCH / family).glob("*.xml"):
            if int(old.stem) > count:
                old.unlink()
    COUNTS.write_text("\n".join(f"{family},{count}" for family, count in counts.items()) + "\n")
    drill_count = 0
    for name, level, text in drills.all_drills(place, spot, yaw):
        folder = TRAINING / name
        folder.mkdir(parents=True, exist_ok=True)
        (folder / f"{level}.xml").write_text(text)
        drill_count += 1
    print(f"{sum(counts.values())} plays in {len(counts)} families, {drill_count} drills")


if __name__ == "__main__":
    main()
