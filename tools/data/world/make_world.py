#!/usr/bin/env python3
"""Makes the six tables of the football world from the hand-chosen lists in plan/.

    python3 make_world.py

Careers know a club by the id in its list: it stays with the club, and no other gets it.
"""
import csv
from collections import defaultdict

from world_tables import BY_STRENGTH, HERE, SHIPPED, TABLES, Competition

PLAN = HERE / "plan"

FIRST_LEAGUE = 20000        # + 10 x nation + division, and the rounds of the national cup behind them

LEAGUE_WEEK = 1
LEAGUE_NAME = 10            # 10 for first divisions, 11 for second, 12 for third
NATIONAL_CUP_NAME = 20
DIVISION_INFO = 100         # stage names 101 to 103

ALL, WINNERS, CUP_WINNER = 100, 103, 106


def plan(name):
    with open(PLAN / f"{name}.csv", encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


# Teams.

def look(team, colours):
    """The columns from the place on the map to the kits."""
    return [team["longitude"], team["latitude"], team["kit"],
            *(colours[team[part]] for part in ("home", "trim", "shorts", "away", "away_trim"))]


def strengths(count, strongest, weakest):
    """Few strong clubs and many middling ones, in falling order."""
    span = strongest - weakest
    return [round(weakest + span * (1 - place / (count - 1)) ** 1.5) for place in range(count)]


def make_clubs(nations, leagues, colours):
    """Rows of the clubs table; the clubs of a nation fill its divisions from the top, the strongest first."""
    clubs = defaultdict(list)
    for club in plan("clubs"):
        clubs[club["nation"]].append(club)
    rows = []
    for code, divisions in leagues.items():
        nation = nations[code]
        places = [(division["id"], strength) for division in divisions
                  for strength in strengths(division["clubs"], division["strongest"], division["weakest"])]
        if len(places) != len(clubs[code]):
            raise ValueError(f"{code}: {len(clubs[code])} clubs for {len(places)} places")
        cups = continental_places(nation, divisions[0])
        cups += [0] * (len(places) - len(cups))
        rows += [[club["id"], club["name"], club["code"], strength, *look(club, colours), nation["id"], league, cup]
                 for club, (league, strength), cup in zip(clubs[code], places, cups)]
    return rows


def make_event_clubs(nations, colours):
    return [[club["id"], club["name"], club["code"], club["strength"], *look(club, colours),
             nations[club["nation"]]["id"], 0, 0] for club in plan("event_clubs")]


def make_nations(nations, colours):
    return [[nation["id"], nation["name"], nation["name"].upper(), nation["strength"], *look(nation, colours),
             nation["nationality"], nation["continent"], nation["iso"]] for nation in nations.values()]


# Competitions.

def read_leagues(nations):
    """nation code -> its divisions, with numbers as numbers and every league's id."""
    leagues = defaultdict(list)
    for row in plan("leagues"):
        division = {key: int(value or 0) for key, value in row.items() if key != "nation"}
        nation = int(nations[row["nation"]]["id"])
        division["id"] = division["competition"] or FIRST_LEAGUE + 10 * nation + division["division"]
        leagues[row["nation"]].append(division)
    return leagues


def club_cups(nation):
    """The first phases of the continent's club cups, the most important one first."""
    return [int(phase["id"]) for phase in plan("phases")
            if phase["scope"] == "clubs" and phase["continent"] == nation["continent"] and phase["stage"] == "1"]


def continental_places(nation, first_division):
    """The cup that each of the nation's best clubs enters, from the champion down.

    The last place stands for the winner of the national cup.
    """
    cups = club_cups(nation)
    return [cups[0]] * first_division["first_cup"] + [cups[-1]] * (first_division["second_cup"] + 1)


def competition_row(id, title, code, nation, week, teams, name, stage, info, *, scope=0, kind=0, first_year=1,
                    every=1, groups=1, group_legs=1, cup_legs=1, division=0):
    """Columns 3, 10, 11 and 15 are not read by the game: title, last week and teams are for people and tools."""
    row = [id, code, scope, title, nation, kind, first_year, week, int(scope == 2 and groups == 1), every, 0,
           teams, groups, group_legs, cup_legs, 0, division, name, stage, info]
    row[10] = max(int(week), Competition([str(value) for value in row], 0).last_week)
    return row


def make_leagues(nation, divisions):
    rows = [competition_row(division["id"], f"{nation['name']} division {number}", nation["code"], nation["id"],
                            LEAGUE_WEEK, division["clubs"], LEAGUE_NAME + number - 1, 1, DIVISION_INFO + number,
                            group_legs=2, division=number)
            for number, division in enumerate(divisions, 1)]
    top = divisions[0]
    places = [(top["id"], place, cup) for place, cup in enumerate(continental_places(nation, top)[:-1], 1)]
    for upper, lower in zip(divisions, divisions[1:]):
        moves = upper["up_and_down"]
        places += [(upper["id"], upper["clubs"] - moves + place, lower["id"]) for place in range(1, moves + 1)]
        places += [(lower["id"], place, upper["id"]) for place in range(1, moves + 1)]
    return rows, places


def cup_places(divisions, ranks, cup):
    """Sends the clubs of these ranks in the nation to the cup: a whole division at once, of others the single clubs."""
    above = 0
    for division in divisions:
        coming = [place for place in range(1, division["clubs"] + 1) if above + place in ranks]
        whole = len(coming) == division["clubs"]
        yield from ((division["id"], position, cup)
                    for position in ([ALL] if whole else [BY_STRENGTH + place for place in coming]))
        above += division["clubs"]


def make_national_cup(nation, divisions):
    """All clubs play for the cup. Of more than 32, the weakest begin a round earlier: two for each that is too many."""
    clubs = sum(division["clubs"] for division in divisions)
    late = clubs - 2 * max(clubs - 32, 0)
    joining = [range(late + 1, clubs + 1), range(1, late + 1)] if late < clubs else [range(1, clubs + 1)]
    skipped = 0 if clubs > 32 else 1 if clubs > 16 else 2
    rows, places = [], []
    teams, previous = 0, None
    for number, cup_round in enumerate(plan("national_cup")[skipped:]):
        id = FIRST_LEAGUE + 10 * int(nation["id"]) + int(cup_round["number"])
        if previous:
            places.append((previous, WINNERS, id))
        if number < len(joining):
            places += cup_places(divisions, joining[number], id)
            teams += len(joining[number])
        rows.append(competition_row(id, f"{nation['name']} cup {cup_round['title'].lower()}", nation["code"] + "C",
                                    nation["id"], cup_round["week"], teams, NATIONAL_CUP_NAME, number + 1,
                                    cup_round["info"], kind=1))
        teams, previous = -(-teams // 2), id
    places.append((previous, CUP_WINNER, club_cups(nation)[-1]))
    return rows, places


def make_phases():
    """Continental cups of clubs and nations and the World Cup."""
    rows = []
    for phase in plan("phases"):
        number = {key: int(value) for key, value in phase.items() if key not in ("title", "code", "scope")}
        rows.append(competition_row(
            number["id"], phase["title"], phase["code"], number["continent"], number["week"], number["teams"],
            number["name"], number["stage"], number["info"], scope=2 if phase["scope"] == "world" else 1,
            kind=1 if number["legs"] else 3,
            first_year=number["first_year"], every=number["every"], groups=number["groups"],
            group_legs=number["legs"], cup_legs=number["legs"]))
    places = []
    for row in plan("places"):
        if row["places"] in ("all", "winners"):
            positions = [ALL if row["places"] == "all" else WINNERS]
        else:
            first, _, last = row["places"].partition("-")
            positions = range(int(first), int(last or first) + 1)
        places += [(int(row["from"]), position, int(row["to"])) for position in positions]
    return rows, places


# Writing.

HEADERS = {
    "clubs": "id,name,code,strength,longitude,latitude,kit,home,trim,shorts,away,away trim,nation,"
             "competition 1,competition 2",
    "nations": "id,name,text key,strength,longitude,latitude,kit,home,trim,shorts,away,away trim,nationality,"
               "continent,iso code",
    "continents": "id,name,code,demonym,federation,federation code,strength",
    "competitions": "id,code,scope,title (not read),nation,kind,first year,start week,world knockout played,"
                    "years between,last week (not read),teams (not read),groups,group legs,knockout legs,(not read),"
                    "division,name,stage,stage name",
    "places": "parentid,position,target",
}
HEADERS["event clubs"] = HEADERS["clubs"]


def write(table, rows):
    """No line ends the file: the game takes an empty last line for a broken row."""
    lines = [HEADERS[table]] + [",".join(map(str, row)) for row in rows]
    (SHIPPED / TABLES[table][0]).write_text("\n".join(lines), encoding="utf-8", newline="\n")
    print(f"{TABLES[table][0]:24}{len(rows):5} rows")


def main():
    nations = {nation["code"]: nation for nation in plan("nations")}
    colours = {colour["name"]: colour["hex"] for colour in plan("colours")}
    leagues = read_leagues(nations)
    competitions, places = [], []
    for code, divisions in leagues.items():
        for make in (make_leagues, make_national_cup):
            rows, ways = make(nations[code], divisions)
            competitions += rows
            places += ways
    phases, ways = make_phases()
    write("clubs", make_clubs(nations, leagues, colours))
    write("event clubs", make_event_clubs(nations, colours))
    write("nations", make_nations(nations, colours))
    write("continents", [list(continent.values()) for continent in plan("continents")])
    write("competitions", competitions + phases)
    write("places", places + ways)


if __name__ == "__main__":
    main()
