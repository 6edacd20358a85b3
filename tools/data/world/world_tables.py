"""Reads the six tables of the football world by the same rules as the game.

check_world.py stands on this module; make_world.py takes its fixed
numbers from here.
"""
import itertools
import math
from collections import namedtuple
from functools import cache
from pathlib import Path

HERE = Path(__file__).resolve().parent
SHIPPED = HERE.parents[2] / "content/Assets/ArtRes/GameRes/data/world"

# file, first word of the header row, number of columns
TABLES = {
    "clubs": ("Clubs.csv", "id", 15),
    "event clubs": ("ClubsChallenges.csv", "id", 15),
    "nations": ("Nations.csv", "id", 15),
    "continents": ("Continents.csv", "id", 7),
    "competitions": ("Competitions.csv", "id", 20),
    "places": ("PromotionPlaces.csv", "parentid", 3),
}

# Kinds of competition phase.
LEAGUE = 0
NATIONAL_KNOCKOUT, NATIONAL_GROUPS = 1, 2
CLUB_KNOCKOUT, NATION_KNOCKOUT, CLUB_GROUPS, NATION_GROUPS = 3, 4, 5, 6
WORLD_KNOCKOUT, WORLD_GROUPS = 7, 8
KNOCKOUTS = {1, 3, 4, 7}
GROUP_PHASES = {2, 5, 6, 8}
OF_NATIONS = {4, 6, 7, 8}
CONTINENTAL_CLUBS = {3, 5}

# Kinds of promotion place; positions 100 to 107 are codes.
POSITION, ALL, WINNERS, LOSERS, ALL_BUT_CONTINENTAL, CONTINENTAL, CUP_WINNER = range(7)
RULE_OF_CODE = {100: ALL, 101: ALL_BUT_CONTINENTAL, 102: POSITION, 103: WINNERS, 104: LOSERS,
                105: POSITION, 106: CUP_WINNER, 107: CONTINENTAL}
BY_STRENGTH = 200       # 201 is a league's strongest club, whatever the table says

# The nations of a continent enter these phases, whose teams stay for good.
PHASES_OF_CONTINENT = {1: [90], 2: [10158, 120], 3: [190], 4: [230, 220], 5: [250], 6: [270, 290]}
KEEPS_TEAMS = {90, 120, 190, 220, 230, 250, 270, 290, 10158}
ALWAYS_GROUPS = {210, 220, 260}

# In the first season these phases do not wait for last season's tables.
FIRST_SEASON = {
    POSITION: {350, 360, 380, 390, 400, 410, 420, 440, 450, 7800, 7810, 7910, 8000, 8101, 8105, 8110,
               8111, 8120, 8121, 8315, 8320, 9500, 9510, 9521, 9522, 9530},
    WINNERS: {9521},
    LOSERS: {380},
    CUP_WINNER: {360, 380, 400, 450, 7810, 8110, 8120, 8121},
}

LAST_WEEK = 64

# Code of a kit: how much of the shirt its pattern gives to the trim.
HOOPS, STRIPES, CHECKS, SASH, BAND, SLEEVES, PLAIN = 0.5, 0.45, 0.45, 0.2, 0.2, 0.15, 0.05
KIT_PATTERNS = {1: HOOPS, 2: STRIPES, 3: SASH, 4: SASH, 5: BAND, 6: BAND, 7: PLAIN, 8: HOOPS, 9: BAND, 10: SLEEVES,
                11: PLAIN, 12: PLAIN, 13: CHECKS}


Kit = namedtuple("Kit", "shirt trim shorts pattern")


class Team:
    """A club or a national team."""

    def __init__(self, fields, line, is_nation):
        self.line = line
        self.id = int(fields[0])
        self.name = fields[1]
        self.code = fields[2]
        self.strength = int(fields[3])
        self.longitude = float(fields[4])
        self.latitude = float(fields[5])
        self.kit = int(fields[6])
        self.home, self.trim, self.shorts, self.away, self.away_trim = map(rgb, fields[7:12])
        pattern = KIT_PATTERNS.get(self.kit, PLAIN)
        self.kits = (Kit(self.home, self.trim, self.shorts, pattern),
                     Kit(self.away, self.away_trim, self.away_trim, pattern))
        self.is_nation = is_nation
        if is_nation:
            self.nationality = fields[12]
            self.continent = int(fields[13])
            self.iso = fields[14]
            self.competitions = list(PHASES_OF_CONTINENT.get(self.continent, []))
        else:
            self.nation = int(fields[12])
            self.competitions = [int(c) for c in fields[13:15] if int(c)]


class Competition:
    """One phase: a league, a group phase or a knockout round."""

    def __init__(self, fields, line):
        self.line = line
        self.id = int(fields[0])
        self.code = fields[1]
        self.title = fields[3]                      # for people only
        self.nation = int(fields[4])                # the continent's id outside national competitions
        self.first_year = int(fields[6])
        self.week = int(fields[7])
        self.every = int(fields[9])
        self.planned_teams = int(fields[11])        # for the tools only
        self.group_count = int(fields[12])
        self.division = int(fields[16])
        self.name, self.stage, self.info = map(int, fields[17:20])
        self.kind, self.legs = self._kind_and_legs(fields)
        self.teams = []
        self.entry_rules = []
        self.end_rules = []

    def _kind_and_legs(self, fields):
        """The first line that fits decides, as in the game's reader."""
        scope, kind, groups = int(fields[2]), int(fields[5]), self.group_count
        group_legs = 2 if int(fields[13]) == 2 else 1
        cup_legs = 2 if int(fields[14]) == 2 else 1
        if scope == 1 and self.every == 1:
            return (CLUB_GROUPS, group_legs) if groups != 1 else (CLUB_KNOCKOUT, cup_legs)
        if scope == 1:
            if kind != 1:
                return NATION_KNOCKOUT, 0
            if self.id in ALWAYS_GROUPS or groups != 1:
                return NATION_GROUPS, group_legs
            return NATION_KNOCKOUT, cup_legs
        if scope == 2:
            if groups != 1:
                return WORLD_GROUPS, group_legs
            return WORLD_KNOCKOUT, cup_legs if int(fields[8]) else 0
        if kind == 4:
            return NATIONAL_GROUPS, group_legs
        if kind == 1:
            return NATIONAL_KNOCKOUT, cup_legs
        if kind == 0:
            return LEAGUE, int(fields[13])
        raise ValueError(f"national competition of unknown kind {kind}")

    @property
    def is_played(self):
        return self.legs != 0

    def is_played_in(self, year):
        """Whether the edition of this season year takes place."""
        if not self.is_played or self.kind not in OF_NATIONS:
            return self.is_played
        if self.every == 0:
            return year == self.first_year
        return (year - self.first_year) % abs(self.every) == 0

    def matchdays(self, teams=None):
        """Number of weeks the phase takes with so many teams."""
        teams = self.planned_teams if teams is None else teams
        if self.kind in KNOCKOUTS:
            return self.legs
        if self.kind in GROUP_PHASES:
            teams = -(-teams // self.group_count)
        return self.legs * (teams - 1 if teams % 2 == 0 else teams)

    @property
    def last_week(self):
        return self.week + self.matchdays() - 1


class Rule:
    """One promotion place; the same object hangs at both of its competitions."""

    def __init__(self, fields, line):
        self.line = line
        self.origin, self.position, self.target = map(int, fields)
        self.kind = RULE_OF_CODE.get(self.position, POSITION)
        self.done = False


class World:
    """The tables as linked records, with every team placed in its competitions."""

    def __init__(self, tables, competition=Competition):
        self.teams = {}
        for line, fields in tables["clubs"]:
            team = Team(fields, line, is_nation=False)
            self.teams.setdefault(team.id, team)
        for line, fields in tables["nations"]:
            team = Team(fields, line, is_nation=True)
            self.teams[team.id] = team
        self.continents = {int(fields[0]): fields for _, fields in tables["continents"]}
        self.competitions = {}
        for line, fields in tables["competitions"]:
            phase = competition(fields, line)
            self.competitions[phase.id] = phase
        self.rules = []
        for line, fields in tables["places"]:
            rule = Rule(fields, line)
            self.rules.append(rule)
            if rule.origin in self.competitions:
                self.competitions[rule.origin].end_rules.append(rule)
            if rule.target in self.competitions:
                self.competitions[rule.target].entry_rules.append(rule)
        for team in list(self.teams.values()):
            known = [c for c in team.competitions if c in self.competitions]
            for phase in known:
                self.competitions[phase].teams.append(team.id)
            if not known:
                del self.teams[team.id]


def read_rows(folder, table):
    """The rows of one table as (line number, fields); the header row is left out."""
    file, header, _ = TABLES[table]
    text = (Path(folder) / file).read_text(encoding="utf-8")
    lines = text.replace("\r\n", "\n").split("\n")
    rows = [(number, line.split(",")) for number, line in enumerate(lines, 1)]
    return [(number, fields) for number, fields in rows if fields[0] != header]


def read_tables(folder=SHIPPED):
    return {table: read_rows(folder, table) for table in TABLES}


# Colours and kits.

@cache
def rgb(text):
    """'#RRGGBB' as three numbers from 0 to 1."""
    if len(text) not in (7, 9) or text[0] != "#":
        raise ValueError(f"'{text}' is no colour")
    return tuple(int(text[i:i + 2], 16) / 255 for i in (1, 3, 5))


@cache
def colour_distance(a, b):
    """How far apart two colours look; 0 for colours that are easily confused."""
    gaps = [abs(x - y) for x, y in zip(a, b)]
    close = sum(gap <= 0.1 for gap in gaps)
    if close == 3 or (close == 2 and max(gaps) <= 0.5):
        return 0.0
    return math.sqrt(sum(gap * gap for gap in gaps))


@cache
def likeness(a, b):
    """How easily one colour is taken for the other from afar, up to 1."""
    red = (a[0] + b[0]) / 2
    weights = 2 + red, 4, 3 - red
    return max(0, 1 - math.sqrt(sum(w * (x - y) ** 2 for w, x, y in zip(weights, a, b))) / 1.25)


@cache
def share_that_looks_alike(a, b):
    """How much of a man in one kit looks like one in the other: KitColours::ShareThatLooksAlike."""
    def parts(kit):
        return [0.8 - 0.6 * kit.pattern, 0.6 * kit.pattern, 0.2]

    ours, theirs, alike = parts(a), parts(b), 0
    for close, i, j in sorted(((likeness(a[i], b[j]), -i, -j) for i in range(3) for j in range(3)), reverse=True):
        both = min(ours[-i], theirs[-j])
        alike += both * close
        ours[-i] -= both
        theirs[-j] -= both
    return alike


@cache
def taken_for_each_other(a, b, most_alike=0.3, most_alike_to_the_blind=0.5):
    """Whether two kits look alike, also to who can't tell red from green: KitColours::LookAlike."""
    def seen(kit, red):
        both = [(red * r ** 2.2 + (1 - red) * g ** 2.2) ** (1 / 2.2) for r, g, _ in kit[:3]]
        return Kit(*((part, part, colour[2]) for part, colour in zip(both, kit)), kit.pattern)

    return (share_that_looks_alike(a, b) > most_alike
            or any(share_that_looks_alike(seen(a, red), seen(b, red)) > most_alike_to_the_blind for red in (0.29, 0.11)))


@cache
def kits_worn(home, away, least=0.35):
    """Which of their two kits the game lets two sides wear: KitColours::ChooseColorShirt."""
    every, shirts, trims = (lambda a, b: min(colour_distance(x, y) for x in a[:2] for y in b[:2]),
                            lambda a, b: colour_distance(a.shirt, b.shirt),
                            lambda a, b: colour_distance(a.trim, b.trim))
    own = home[0], home[0]
    for hosts, distance in (own, every), (own, shirts), (home, every), (home, shirts), (home, trims):
        for ours, theirs in ((0, 1), (0, 0), (1, 1), (1, 0)):
            if (distance(hosts[ours], away[theirs]) >= least
                    and not taken_for_each_other(hosts[ours], away[theirs])):
                return hosts[ours], away[theirs]
    return min(itertools.product(home, away), key=lambda kits: share_that_looks_alike(*kits))


def meet_in_swapped_colours(home, away, least=0.35):
    """Whether each side's shirt has the colour of the other one's trim."""
    ours, theirs = kits_worn(home, away)
    return colour_distance(ours.shirt, theirs.trim) < least and colour_distance(ours.trim, theirs.shirt) < least


def look_alike(home, away):
    """Whether two sides are taken for each other from afar, whatever they wear."""
    return share_that_looks_alike(*kits_worn(home, away)) > 0.35
