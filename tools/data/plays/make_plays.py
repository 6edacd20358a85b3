#!/usr/bin/env python3
"""Writes the templates of all plays and drills from plays.txt and drills.py."""
import math
import pathlib
import re
import sys

import drills

HERE = pathlib.Path(__file__).resolve().parent
CONTENT = HERE.parents[2] / "content"
MATCH = CONTENT / "Assets/ArtRes/GameRes/jugadasprefabs"
TRAINING = CONTENT / "Assets/ArtRes/GameRes/EntrenamientosPrefabs"
COUNTS = CONTENT / "Resources/numerojugadas.txt"
FOOTBALLER = "Assets/ArtRes/Prefabs/Game/Footballer"

GOAL = (0.0, -84.0)
KEEPER = (0.0, -81.0)
WALL_DISTANCE = 41.0
SHORTEST_REACH = 120.0    # of a beginner
SHOT_FROM = 140.0         # a teammate shoots when the goal is so near
CAMERA_BEHIND = 40.0      # the ball, about


class Play:
    def __init__(self, family, number, title, settings, words):
        self.family, self.number, self.title, self.settings = family, number, title, settings
        self.ball, self.aim, self.keeper = None, None, KEEPER
        self.attackers, self.defenders, self.wall = [], [], None
        for word in filter(None, (w.strip() for w in words.split(";"))):
            kind, *numbers = word.split()
            numbers = [float(n) for n in numbers]
            match kind:
                case "ball": self.ball = tuple(numbers)
                case "A": self.attackers.append(tuple(numbers))
                case "D": self.defenders.append(tuple(numbers))
                case "aim": self.aim = tuple(numbers)
                case "wall": self.wall = (int(numbers[0]), numbers[1] if len(numbers) > 1 else 0.0)
                case "keeper": self.keeper = (numbers[0], KEEPER[1])
                case "nokeeper": self.keeper = (0, 200)
                case _: self.fail(f"what is {word!r}?")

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
            aside = [(yaw(s, camera) - turn + 180) % 360 - 180 for s in [GOAL, *self.attackers]]
            turn += (max(aside) + min(aside)) / 2 * 0.7
        return turn

    def wall_places(self):
        if not self.wall:
            return []
        count, shift = self.wall
        x, z = self.ball
        length = math.dist(self.ball, GOAL)
        ahead = ((GOAL[0] - x) / length, (GOAL[1] - z) / length)
        side = (-ahead[1], ahead[0])
        return [(x + ahead[0] * WALL_DISTANCE + side[0] * (shift + (i - (count - 1) / 2) * 3.1),
                 z + ahead[1] * WALL_DISTANCE + side[1] * (shift + (i - (count - 1) / 2) * 3.1)) for i in range(count)]

    def check(self):
        if not self.ball:
            self.fail("there is no ball")
        deepest = min((z for _, z in self.defenders), default=135)
        for x, z in self.attackers:
            if z < self.ball[1] and z < deepest - 2:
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
        lines = ["<template>", f'  <JugadaParams description="{title}" kind="{self.settings["kind"]}" '
                 f'difficulty="{self.settings["difficulty"]}" keeperMisses="{self.settings["keeper"]}"/>']
        lines.append(place("object", "Portero", self.keeper, 0))
        lines.append(place("object", "Pelota", self.ball, self.turn()))
        for i, a in enumerate(self.attackers, 1):
            lines.append(f"  <use template=\"{FOOTBALLER}\" {spot(f'Atacante {i}', a, yaw(a, self.ball))}/>")
        for i, d in enumerate(self.defenders, 1):
            lines += footballer(f"Defensor {i}", d, yaw(d, self.ball), "")
        for i, d in enumerate(self.wall_places(), 1):
            lines += footballer(f"Defensor Barrera {i}", d, yaw(d, self.ball), ' defaultIA="ActionAwaitingBarrera"')
        return "\n".join([*lines, "</template>", ""])


def yaw(place, towards):
    """Degrees from z forward to the right, at which somebody at the place looks towards the point."""
    return math.degrees(math.atan2(towards[0] - place[0], towards[1] - place[1]))


def spot(name, place, turn):
    return f'name="{name}" at="{place[0]:.4g} 0 {place[1]:.4g}" rotation="0 {turn:.4g} 0"'


def place(element, name, where, turn):
    return f"  <{element} {spot(name, where, turn)}/>"


def footballer(name, where, turn, extra):
    return [f'  <use template="{FOOTBALLER}" {spot(name, where, turn)}>',
            f'    <set path=""><NPCBaseController{extra}><info team="Defensor"/></NPCBaseController></set>', "  </use>"]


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
