#!/usr/bin/env python3
"""Checks the six tables of the football world and prints every fault with its file and line.

    python3 check_world.py [folder]

It reads nothing but the tables. Each check_... function yields its faults as (table, line, text).
"""
import itertools
import math
import sys
from collections import Counter, defaultdict
from pathlib import Path

from world_tables import (ALL, BY_STRENGTH, CONTINENTAL_CLUBS, CUP_WINNER, FIRST_SEASON, GROUP_PHASES, SHIPPED,
                          KEEPS_TEAMS, KIT_PATTERNS, KNOCKOUTS, LAST_WEEK, LEAGUE, LOSERS, NATIONAL_KNOCKOUT,
                          OF_NATIONS, PHASES_OF_CONTINENT, POSITION, TABLES, WINNERS, WORLD_GROUPS, WORLD_KNOCKOUT,
                          Competition, Rule, Team, World, colour_distance, kits_worn, look_alike,
                          meet_in_swapped_colours, read_tables)

# Nations that other parts of the game name by their id.
CHINA = 42
FIXED_NATIONS = {9: "AR", 12: "AU", 20: "BE", 28: "BR", 42: "CN", 44: "CO", 60: "EG", 62: "GB-ENG", 71: "FR",
                 75: "DE", 95: "IT", 123: "MX", 128: "MA", 151: "PT", 156: "RU", 163: "SA", 175: "ES", 180: "SE",
                 181: "CH", 193: "TR"}
TUTORIAL_OPPONENTS = {175, 75, 62, 201, 95, 9, 133, 28, 71, 41}
EVENT_SIDES = {1, 2, 3, 4}
NEVER_SHOWN = {43, 87, 114}

# China's leagues and the clubs of the north-east that a new footballer may join.
SUPER_LEAGUE, NORTH_EAST, THIRD_DIVISION = 1690, 1700, 1710
NORTH_EAST_CLUBS = {"长春", "呼和浩特", "哈尔滨", "延边", "大连", "通辽", "鸡西", "沈阳"}

# A new footballer is offered six clubs of these strengths.
OFFERED, WEAKEST_OFFERED, STRONGEST_OFFERED = 6, 40, 50
# Above this a rival's players are stars for a beginner too, whose drills then seem to count for nothing.
STRONGEST_RIVAL = 70

# What a competition's name number says about it.
LEAGUE_NAMES, CUP_NAMES = range(10, 18), {20, 28, 29}
CLUB_CUP_NAMES, NATIONS_CUP_NAMES, WORLD_CUP_NAME = {5, 6, 7, 8, 9, 21, 25, 27}, {4, 22, 23, 24}, 1
FINAL = 110

MID_SEASON_WEEK, SHORTEST_SEASON = 22, 30
RUDE_CODES = set("ABO AMK ASS BOK CON CUL CUM FAG FCK FDP FOK FUK GAY GOT HUI HUJ JAP KAK KKK KOT KUT LUL MRD NEG NIG PIC PIS "
                 "PUT SAU SEX SIK TIT WOP WTF".split())
LONGEST_NAME = 24
CYCLE = range(1, 13)            # years after which every cup of nations has come round


def check_format(folder):
    """Faults that keep the game from reading a row."""
    for table, (file, header, columns) in TABLES.items():
        data = (folder / file).read_bytes()
        if data.startswith(b"\xef\xbb\xbf"):
            yield table, 1, "starts with a byte order mark, which hides the header"
        lines = data.decode("utf-8").replace("\r\n", "\n").split("\n")
        if lines[0].split(",")[0] != header:
            yield table, 1, f"the header's first field is not '{header}'"
        for number, line in enumerate(lines, 1):
            fields = line.split(",")
            if not line:
                if number < len(lines) or "clubs" not in table:
                    yield table, number, "empty line"
            elif len(fields) != columns:
                yield table, number, f"{len(fields)} columns instead of {columns}"
            elif any(field != field.strip() or '"' in field or "\r" in field for field in fields):
                yield table, number, "blanks around a field, a quotation mark or a stray carriage return"
            elif fields[0] != header:
                try:
                    if table in ("clubs", "event clubs", "nations"):
                        Team(fields, number, table == "nations")
                    elif table == "competitions":
                        Competition(fields, number)
                    elif table == "places":
                        Rule(fields, number)
                    else:
                        int(fields[0]), int(fields[6])
                except ValueError as problem:
                    yield table, number, str(problem)


def check_ids(tables):
    """Every id once; clubs, event clubs and national teams share one set of ids."""
    seen = {}
    for table in ("nations", "clubs", "event clubs"):
        for line, fields in tables[table]:
            if fields[0] in seen:
                yield table, line, f"team id {fields[0]} is already in {seen[fields[0]]}"
            seen[fields[0]] = f"{TABLES[table][0]}:{line}"
    for table in ("competitions", "continents"):
        for id, times in Counter(fields[0] for _, fields in tables[table]).items():
            if times > 1:
                yield table, 0, f"id {id} stands in {times} rows"
    for row, times in Counter(tuple(fields) for _, fields in tables["places"]).items():
        if times > 1:
            yield "places", 0, f"{','.join(row)} stands {times} times"


def check_team(table, team):
    if not 0 <= team.strength <= 100:
        yield table, team.line, f"strength {team.strength}"
    if team.kit not in KIT_PATTERNS:
        yield table, team.line, f"kit code {team.kit}"
    if not (-80 <= team.latitude <= 80 and -180 <= team.longitude <= 180):
        yield table, team.line, "stands outside the map"
    if not team.name or not team.code:
        yield table, team.line, "has no name or no code"
    if colour_distance(team.home, team.away) < 0.35:
        yield table, team.line, f"{team.name}: home and away shirt look alike"


def check_clubs(tables, world):
    def division(club):
        return club.competitions[:1]

    clubs = [Team(fields, line, False) for line, fields in tables["clubs"]]
    names, codes, by_nation = Counter(club.name for club in clubs), Counter(), defaultdict(list)
    for club in clubs:
        yield from check_team("clubs", club)
        codes[club.nation, club.code] += 1
        by_nation[club.nation].append(club)
        if names[club.name] > 1:
            yield "clubs", club.line, f"the name {club.name} is used twice"
        if len(club.name) > LONGEST_NAME:
            yield "clubs", club.line, f"{club.name} is longer than {LONGEST_NAME} letters"
        if not (len(club.code) == 3 and club.code.isascii() and club.code.isupper()):
            yield "clubs", club.line, f"code {club.code} is not three capital letters"
        if club.code in RUDE_CODES:
            yield "clubs", club.line, f"code {club.code} is a rude word somewhere"
        if codes[club.nation, club.code] > 1:
            yield "clubs", club.line, f"code {club.code} is used twice in the nation"
        nation = world.teams.get(club.nation)
        if nation is None or not nation.is_nation:
            yield "clubs", club.line, f"nation {club.nation} is no national team"
            continue
        phases = [world.competitions.get(id) for id in club.competitions]
        if None in phases or not phases or phases[0].kind != LEAGUE or phases[0].nation != club.nation:
            yield "clubs", club.line, f"{club.name} is not in a league of its nation"
        for phase in phases[1:]:
            if phase and (phase.kind not in CONTINENTAL_CLUBS or phase.nation != nation.continent):
                yield "clubs", club.line, f"{club.name} cannot enter {phase.title}"
    for rivals in by_nation.values():
        for a, b in itertools.combinations(rivals, 2):
            if look_alike(a.kits, b.kits):
                yield "clubs", b.line, f"{b.name} cannot be told apart from {a.name}"
        for home, away in itertools.permutations(rivals, 2):
            if meet_in_swapped_colours(home.kits, away.kits):
                yield "clubs", away.line, f"{away.name} visits {home.name} in its colours, only swapped"
        for _, league in itertools.groupby(sorted(rivals, key=division), key=division):
            matches = list(itertools.permutations(league, 2))
            changed = sum(kits_worn(home.kits, away.kits)[0] != home.kits[0] for home, away in matches)
            if changed * 9 > len(matches):
                yield "clubs", matches[0][0].line, f"hosts wear second kits in {changed} of the league's {len(matches)} " \
                                                   "matches: give its clubs others"


def check_event_clubs(tables, world):
    """They join the season's teams, so they must not look like clubs one can sign for."""
    with_league = {phase.nation for phase in world.competitions.values() if phase.kind == LEAGUE}
    for line, fields in tables["event clubs"]:
        club = Team(fields, line, False)
        yield from check_team("event clubs", club)
        if club.nation not in world.teams:
            yield "event clubs", line, f"nation {club.nation} is no national team"
        if club.nation in with_league or club.competitions:
            yield "event clubs", line, f"{club.name} would be counted among the clubs of a nation with a league"


def check_nations(tables, world):
    nations = {int(fields[0]): Team(fields, line, True) for line, fields in tables["nations"]}
    for id, iso in FIXED_NATIONS.items():
        if id not in nations or nations[id].iso != iso:
            yield "nations", nations[id].line if id in nations else 0, f"id {id} must be the nation {iso}"
    for id in sorted((TUTORIAL_OPPONENTS | EVENT_SIDES) - set(nations)):
        yield "nations", 0, f"team {id} is missing; the tutorial or the events play against it"
    for id, times in Counter(nation.iso for nation in nations.values()).items():
        if times > 1:
            yield "nations", 0, f"ISO code {id} stands {times} times"
    for id, nation in nations.items():
        yield from check_team("nations", nation)
        if nation.code != nation.name.upper():
            yield "nations", nation.line, f"{nation.name}: the text key must be the name in capitals"
        if id in NEVER_SHOWN:
            yield "nations", nation.line, f"nation {id} would never be shown"
        if nation.continent not in world.continents or nation.continent not in PHASES_OF_CONTINENT:
            yield "nations", nation.line, f"continent {nation.continent}"
        if id in PHASES_OF_CONTINENT and nation.continent != id:
            yield "nations", nation.line, f"nations 1 to 6 stand for their continents, {nation.name} lies on " \
                                          f"{nation.continent}"
    for a, b in itertools.combinations(nations.values(), 2):
        if look_alike(a.kits, b.kits):
            yield "nations", b.line, f"{b.name} cannot be told apart from {a.name}"


def check_continents(tables, world):
    if sorted(world.continents) != list(range(1, len(PHASES_OF_CONTINENT) + 1)):
        yield "continents", 0, "the ids must run from 1 to 6 without a gap"
    for id, phases in PHASES_OF_CONTINENT.items():
        if not any(phase in world.competitions for phase in phases):
            yield "competitions", 0, f"phase {phases[0]} is missing: the nations of continent {id} would vanish"
        if not any(world.teams[phase.nation].continent == id for phase in world.competitions.values()
                   if phase.kind == LEAGUE and phase.nation in world.teams):
            yield "continents", 0, f"no nation of continent {id} has a league"


def check_competitions(tables, world):
    for line, fields in tables["competitions"]:
        phase = world.competitions[int(fields[0])]
        kind, title = phase.kind, phase.title
        names = {LEAGUE: LEAGUE_NAMES, NATIONAL_KNOCKOUT: CUP_NAMES, WORLD_GROUPS: {WORLD_CUP_NAME},
                 WORLD_KNOCKOUT: {WORLD_CUP_NAME}}.get(kind)
        names = names or (CLUB_CUP_NAMES if kind in CONTINENTAL_CLUBS else NATIONS_CUP_NAMES | {WORLD_CUP_NAME})
        if phase.name not in names:
            yield "competitions", line, f"{title}: name {phase.name} belongs to another kind of competition"
        if kind in (LEAGUE, NATIONAL_KNOCKOUT):
            if not getattr(world.teams.get(phase.nation), "is_nation", False):
                yield "competitions", line, f"{title}: {phase.nation} is no national team"
        elif phase.nation not in world.continents and not (phase.nation == 0 and (
                phase.id == 70 or kind in (WORLD_GROUPS, WORLD_KNOCKOUT))):
            yield "competitions", line, f"{title}: {phase.nation} is no continent"
        if not phase.is_played:
            continue
        if phase.last_week > LAST_WEEK:
            yield "competitions", line, f"{title} ends in week {phase.last_week}, after the season"
        elif int(fields[10]) != phase.last_week:
            yield "competitions", line, f"{title} ends in week {phase.last_week}, not in {fields[10]}"
        if kind != LEAGUE and phase.week < 2:
            yield "competitions", line, f"{title}: cups that start in week 1 are drawn before their teams are known"
        if kind in GROUP_PHASES and phase.planned_teams < 2 * phase.group_count:
            yield "competitions", line, f"{title}: too few teams for {phase.group_count} groups"
        if kind == LEAGUE and len(phase.teams) != phase.planned_teams:
            yield "competitions", line, f"{title}: {len(phase.teams)} clubs instead of {phase.planned_teams}"


def check_leagues(tables, world):
    nations = defaultdict(list)
    for phase in world.competitions.values():
        if phase.kind == LEAGUE:
            nations[phase.nation].append(phase)
    for nation, leagues in nations.items():
        top = leagues[0]
        if [league.division for league in leagues] != list(range(1, len(leagues) + 1)):
            yield "competitions", top.line, f"{top.title}: divisions must stand in order from 1"
        if len({league.name for league in leagues}) < len(leagues):
            yield "competitions", top.line, f"{top.title}: every division needs a name number of its own"
        if len({league.last_week for league in leagues}) > 1:
            yield "competitions", top.line, f"{top.title}: the divisions end in different weeks"
        for league in leagues:
            if league.matchdays() < SHORTEST_SEASON or not league.week <= MID_SEASON_WEEK <= league.last_week:
                yield "competitions", league.line, f"{league.title} is too short for the mid-season transfers"
        if not any(phase.kind == NATIONAL_KNOCKOUT and phase.nation == nation
                   for phase in world.competitions.values()):
            yield "competitions", top.line, f"{top.title}: the nation has no cup"


def check_cups(tables, world):
    """The phases of one cup belong together and its final comes last."""
    for year in CYCLE:
        for continent in world.continents:
            cups = defaultdict(list)
            for phase in world.competitions.values():
                if phase.is_played_in(year) and phase.nation in (continent, 0) and phase.kind != LEAGUE \
                        and phase.kind != NATIONAL_KNOCKOUT and (phase.id != 70 or continent in (3, 4)):
                    cups[phase.name].append(phase)
            for phases in cups.values():
                yield from check_cup(phases)
            if not any(phase.kind in OF_NATIONS for phases in cups.values() for phase in phases):
                yield "competitions", 0, f"continent {continent} has no cup of nations in year {year}"
            if not any(phase.kind in CONTINENTAL_CLUBS for phases in cups.values() for phase in phases):
                yield "competitions", 0, f"continent {continent} has no cup of clubs"
        if year == 1:
            cups = defaultdict(list)
            for phase in world.competitions.values():
                if phase.kind == NATIONAL_KNOCKOUT:
                    cups[phase.nation, phase.name].append(phase)
            for phases in cups.values():
                yield from check_cup(phases)
                for phase in phases:
                    if phase.planned_teams.bit_count() != 1:
                        yield "competitions", phase.line, f"{phase.title}: with {phase.planned_teams} clubs one rests"


def check_cup(phases):
    phases = sorted(phases, key=lambda phase: phase.week)
    last = phases[-1]
    if last.kind not in KNOCKOUTS or last.info != FINAL or last.planned_teams != 2:
        yield "competitions", last.line, f"{last.title} comes last, but is no final"
    if [phase.stage for phase in phases] != sorted(phase.stage for phase in phases) \
            or {phase.stage for phase in phases} != set(range(1, last.stage + 1)):
        yield "competitions", last.line, f"{last.title}: the stages of the cup do not follow each other"
    for one, other in itertools.pairwise(phases):
        if one.stage != other.stage and one.last_week >= other.week:
            yield "competitions", other.line, f"{other.title} starts before {one.title} ends"


def entrants_through(rule, world):
    """How many teams a place brings."""
    origin = world.competitions[rule.origin]
    if rule.kind == POSITION:
        return 1 if origin.kind == LEAGUE else origin.group_count
    if rule.kind == CUP_WINNER:
        return 1
    half = origin.planned_teams / 2
    return {ALL: origin.planned_teams, WINNERS: math.ceil(half), LOSERS: math.floor(half)}.get(rule.kind, 0)


def check_places(tables, world):
    taken = {}
    for rule in world.rules:
        origin, target = (world.competitions.get(id) for id in (rule.origin, rule.target))
        if origin is None or target is None:
            yield "places", rule.line, f"competition {rule.target if origin else rule.origin} does not exist"
            continue
        where = f"{origin.title} to {target.title}"
        knockout, position = origin.kind in KNOCKOUTS, rule.kind == POSITION
        by_strength = rule.position > BY_STRENGTH and origin.kind == LEAGUE
        place = rule.position - BY_STRENGTH if by_strength else rule.position
        if rule.position in (102, 105) or not (by_strength or 1 <= rule.position <= 107):
            yield "places", rule.line, f"{where}: position {rule.position} can never be taken"
        elif position and not knockout:
            size = origin.planned_teams // origin.group_count
            if place > size:
                yield "places", rule.line, f"{where}: there are only {size} positions"
            if taken.setdefault((rule.origin, rule.position), rule) is not rule:
                yield "places", rule.line, f"{where}: position {rule.position} is sent to two competitions"
        if knockout != (rule.kind in (WINNERS, LOSERS, CUP_WINNER)) and rule.kind != ALL:
            yield "places", rule.line, f"{where}: code {rule.position} does not fit this origin"

        # The end rules look their target up among the competitions of the season.
        home = world.teams.get(origin.nation) if origin.kind in (LEAGUE, NATIONAL_KNOCKOUT) else None
        if home and not (target.nation == origin.nation and target.kind in (LEAGUE, NATIONAL_KNOCKOUT)
                         or target.nation == home.continent and target.kind in CONTINENTAL_CLUBS):
            yield "places", rule.line, f"{where}: the target is not in the season"
        if origin.kind in CONTINENTAL_CLUBS and (target.nation != origin.nation
                                                 or target.kind not in CONTINENTAL_CLUBS):
            yield "places", rule.line, f"{where}: the target is not in the season"

        # Places within one season must be decided before they are needed; the clubs' continental
        # places count for the next one.
        if home and target.kind in CONTINENTAL_CLUBS:
            if target.kind in KNOCKOUTS and target.last_week >= origin.last_week:
                yield "places", rule.line, f"{where}: next season's clubs would join the running round"
        elif target.is_played and target.kind != LEAGUE and rule.kind != ALL and not by_strength:
            if target.week <= origin.last_week:
                yield "places", rule.line, f"{where}: starts in week {target.week}, decided in {origin.last_week}"
            if any(origin.is_played_in(year) != target.is_played_in(year) for year in CYCLE):
                yield "places", rule.line, f"{where}: played in different years"
        if (rule.kind == ALL or by_strength) and origin.kind == LEAGUE and target.last_week >= origin.last_week:
            yield "places", rule.line, f"{where}: must be over before the league ends"
        if rule.kind == ALL and origin.kind in OF_NATIONS and origin.id not in KEEPS_TEAMS:
            yield "places", rule.line, f"{where}: the origin has lost its teams by then"


def check_entrants(tables, world):
    """Every phase gets exactly the teams it is planned for, in the first year and in all later ones."""
    first_year = Counter(fields[14] for _, fields in tables["clubs"] if fields[14] != "0")
    for phase in world.competitions.values():
        if phase.kind == LEAGUE or not phase.is_played:
            continue
        rules = [rule for rule in phase.entry_rules if rule.origin in world.competitions]
        coming = sum(entrants_through(rule, world) for rule in rules)
        if phase.id in KEEPS_TEAMS:
            coming = len(phase.teams)
        if phase.id == 10:
            coming += 6
        if coming != phase.planned_teams:
            yield "competitions", phase.line, f"{phase.title}: {coming} teams come, {phase.planned_teams} are planned"
        if phase.kind not in CONTINENTAL_CLUBS:
            continue
        from_home = [rule for rule in rules if world.competitions[rule.origin].kind in (LEAGUE, NATIONAL_KNOCKOUT)]
        if from_home:
            if first_year[str(phase.id)] != phase.planned_teams:
                yield "competitions", phase.line, f"{phase.title}: {first_year[str(phase.id)]} clubs in the first year"
            for kind in {rule.kind for rule in from_home}:
                if phase.id not in FIRST_SEASON.get(kind, ()):
                    yield "competitions", phase.line, f"{phase.title}: {phase.id} waits for last season in year 1"
        elif any(phase.id in ids for ids in FIRST_SEASON.values()):
            yield "competitions", phase.line, f"{phase.title}: {phase.id} would start without teams in year 1"


def check_promotion(tables, world):
    for league in world.competitions.values():
        if league.kind != LEAGUE:
            continue
        positions = [rule.position for rule in league.end_rules if rule.kind == POSITION]
        if 1 not in positions:
            yield "competitions", league.line, f"{league.title}: without a place for the champion no place is coloured"
        leaving = Counter(rule.target for rule in league.end_rules if rule.target in world.competitions
                          and world.competitions[rule.target].kind == LEAGUE)
        coming = Counter(rule.origin for rule in league.entry_rules)
        for other in leaving.keys() | coming.keys():
            if leaving[other] != coming[other]:
                yield "competitions", league.line, f"{league.title}: {leaving[other]} clubs go to {other}, " \
                                                   f"{coming[other]} come back"


def check_world_cup(tables, world):
    """The finals have fixed ids; Europe's best runners-up reach them through phase 330."""
    phases = world.competitions
    missing = [id for id in (10, 60, 290, 330) if id not in phases]
    if missing:
        yield "competitions", 0, f"{missing} are missing: the World Cup needs 10, 60, 290 and 330"
        return
    final, groups, europe, runners_up = phases[60], phases[10], phases[290], phases[330]
    if final.kind != WORLD_KNOCKOUT or final.name != WORLD_CUP_NAME or final.info != FINAL or not final.is_played:
        yield "competitions", final.line, "60 must be the World Cup final"
    if runners_up.is_played:
        yield "competitions", runners_up.line, "330 only holds teams and must not be played"
    places = [rule for rule in europe.end_rules if rule.target == 330]
    if len(places) != 1 or europe.group_count < 6:
        yield "competitions", europe.line, "290 needs six groups or more and one single place to 330"
    origins = {rule.origin for rule in groups.entry_rules}
    if 290 not in origins or 330 in origins:
        yield "competitions", groups.line, "10 must wait for 290 and not for 330"


def check_start(tables, world):
    """What a new footballer may choose from."""
    clubs = defaultdict(list)
    for team in world.teams.values():
        if not team.is_nation:
            clubs[team.nation].append(team)
    for nation, all_clubs in clubs.items():
        offered = [club for club in all_clubs if WEAKEST_OFFERED <= club.strength <= STRONGEST_OFFERED]
        if nation != CHINA and len(offered) < OFFERED:
            yield "clubs", all_clubs[0].line, f"{world.teams[nation].name} offers only {len(offered)} starting clubs"
        leagues = {id for club in sorted(offered, key=lambda club: club.strength)[:OFFERED] for id in club.competitions
                   if id in world.competitions and world.competitions[id].kind == LEAGUE}
        for club in all_clubs:
            if club.strength > STRONGEST_RIVAL and leagues & set(club.competitions):
                yield "clubs", club.line, f"{club.name} is too strong for a league in which careers begin"
    for id in (SUPER_LEAGUE, NORTH_EAST, THIRD_DIVISION):
        if id not in world.competitions or world.competitions[id].nation != CHINA:
            yield "competitions", 0, f"{id} must be a league of China"
            return
    north_east = {world.teams[id].name for id in world.competitions[NORTH_EAST].teams}
    for name in sorted(NORTH_EAST_CLUBS - north_east):
        yield "clubs", 0, f"{name} is missing in league {NORTH_EAST}"


def main():
    folder = Path(sys.argv[1]) if len(sys.argv) > 1 else SHIPPED
    faults = list(check_format(folder))
    if not faults:              # everything else needs readable rows
        tables = read_tables(folder)
        tables = {table: [row for row in rows if row[1] != [""]] for table, rows in tables.items()}
        world = World(tables)
        faults = list(check_ids(tables))
        for check in (check_clubs, check_event_clubs, check_nations, check_continents, check_competitions,
                      check_leagues, check_cups, check_places, check_entrants, check_promotion, check_world_cup,
                      check_start):
            faults += check(tables, world)
    for table, line, text in dict.fromkeys(faults):
        print(f"{TABLES[table][0]}:{line or '-'}: {text}")
    if faults:
        sys.exit(1)
    clubs = sum(not team.is_nation for team in world.teams.values())
    print(f"No fault: {clubs} clubs, {len(world.teams) - clubs} nations, {len(world.competitions)} competition phases, "
          f"{len(world.rules)} places.")


if __name__ == "__main__":
    main()
