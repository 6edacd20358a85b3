#!/usr/bin/env python3
"""Makes the six tables of the football world from the hand-chosen lists in plan/.

    python3 make_world.py

Nothing is drawn at random: the same lists always give the same tables. Where a club gets
one of several equally good names or colours, a checksum of its town decides, so a change
in one nation leaves the clubs of all others alone.
"""
import csv
import itertools
import unicodedata
from collections import Counter, defaultdict
from zlib import crc32

from world_tables import (BY_STRENGTH, HERE, SHIPPED, TABLES, Competition, colour_distance, meet_in_swapped_colours,
                          rgb)

PLAN = HERE / "plan"

# Ids: nations 1 to 209; clubs 10000 + 100 x nation + number; event clubs from 50001;
# leagues 20000 + 10 x nation + division, rounds of the national cup behind them.
FIRST_CLUB, FIRST_EVENT_CLUB, FIRST_LEAGUE = 10000, 50001, 20000

LONGEST_NAME = 24           # letters of a club's name that the screens have room for

LEAGUE_WEEK = 1
LEAGUE_NAME = 10            # 10 for first divisions, 11 for second, 12 for third
NATIONAL_CUP_NAME = 20
DIVISION_INFO = 100         # stage names 101 to 103

ALL, WINNERS, CUP_WINNER = 100, 103, 106

# How often the kit patterns of the game are worn.
KIT_CODES = {7: 4, 2: 3, 10: 2, 5: 2, 1: 2, 6: 1, 3: 1, 4: 1, 8: 1, 9: 1, 11: 1, 12: 1, 13: 1}

# Letter triples that mean something else already, most of them on real scoreboards.
TAKEN_CODES = set("""
ARS AVL BHA BOU BRE BUR CHE CRY EVE FUL LEE LEI LIV LUT MCI MUN NEW NFO NOR SHU SOU TOT WAT WBA WHU
WOL SUN IPS BIR BLA DER HUL STK QPR CEL RAN ABE HIB HEA ALA ALM ATH ATM BAR BET CAD ELC ESP GET GIR
GRA LEV MAL MLL OSA RAY RMA RSO SEV VAL VIL VLL ATA BOL CAG COM EMP FIO GEN INT JUV LAZ LEC MIL MON
NAP PAR ROM SAL SAM SAS SPE TOR UDI VEN VER BAY BMG BSC BVB FCA FCB FCK FCU HSV KOE SCF SGE SVW TSG
VFB VFL WOB BRE LEN LIL LOR LYO MAR MET MON NAN NIC OGC PSG REI REN STR TOU AJA AZA FEY PSV TWE UTR
BEN BRA POR SCP SLB AND BRU CLU GNK STA BJK FEN GAL TRA CSK DYN LOK SPA ZEN BOC IND RAC RIV SLO COR
CRU FLA FLU GRE PAL SAN SAO VAS AME CHI MTY PUE TIG TOL ATL DAL LAG NYC ORL POR SEA AHL ZAM HIL NAS
ETA IRA NGR
""".split())


def plan(name):
    with open(PLAN / f"{name}.csv", encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def least_used(options, used, key, weight=lambda option: 1):
    """The option worn least so far; the checksum of the key decides among equals."""
    return min(options, key=lambda option: (used[option] / weight(option), crc32(f"{key}{option}".encode())))


# Clubs.

def strengths(count, strongest, weakest):
    """Few strong clubs and many middling ones, in falling order."""
    span = strongest - weakest
    return [round(weakest + span * (1 - place / (count - 1)) ** 1.5) for place in range(count)]


def letters(text):
    """The capital letters A to Z of a text, without accents."""
    text = text.translate(str.maketrans("łŁøØđĐıæÆ", "lLoOdDiaA"))
    return [c for c in unicodedata.normalize("NFKD", text).upper() if "A" <= c <= "Z"]


def code_for(name, used):
    """A three-letter code that is free in the nation: the initials, or letters of the first and the last word."""
    words = [letters(word) for word in name.replace("-", " ").split() if word[0].isupper()]
    first, last = words[0], words[-1]
    wanted = [[word[0] for word in words], (first[0], *last[:2]), (*first[:2], last[0])]
    wanted += [(first[0], *pair) for pair in itertools.combinations(last, 2)]
    wanted += [(first[0], *pair) for pair in itertools.product(first[1:], last)]
    for triple in wanted:
        code = "".join(triple)
        if len(code) == 3 and code not in used and code not in TAKEN_CODES:
            return code
    raise ValueError(f"no free code for {name}")


class Wardrobe:
    """Hands out kits so that the clubs of one nation look different."""

    def __init__(self, colours):
        self.colours = colours
        self.shirts, self.trims, self.aways, self.patterns = Counter(), Counter(), Counter(), Counter()

    def commonness(self, colour):
        return int(self.colours[colour]["shirts"])

    def distance(self, a, b):
        return colour_distance(rgb(self.colours[a]["hex"]), rgb(self.colours[b]["hex"]))

    def kit_for(self, key, worn_there):
        """Kit code and five colours; the shirts avoid the colours that the town's real clubs wear."""
        free = [colour for colour in self.colours if colour not in worn_there]
        home = least_used(free, self.shirts, key, self.commonness)
        trim = least_used(self.colours[home]["trims"].split(), self.trims, key + home)
        shorts = least_used([home, trim, "white", "black"], Counter(), key)
        stands_out = [colour for colour in self.colours
                      if self.distance(colour, home) >= 0.7 and self.distance(colour, trim) >= 0.35]
        away = least_used([colour for colour in stands_out if colour in free] or stands_out,
                          self.aways, key, self.commonness)
        away_trim = max((home, trim), key=lambda colour: self.distance(colour, away))
        pattern = least_used(KIT_CODES, self.patterns, key, KIT_CODES.get)
        self.shirts[home] += 1
        self.trims[trim] += 1
        self.aways[away] += 1
        self.patterns[pattern] += 1
        return [pattern, home, trim, shorts, away, away_trim]

    def both_kits(self, kit):
        home, trim, _, away, away_trim = (rgb(self.colours[colour]["hex"]) for colour in kit[1:])
        return (home, trim), (away, away_trim)

    def tell_apart(self, kits, worn_there):
        """Changes away kits with which a club would meet a rival in the same two colours, only swapped."""
        for kit, worn in zip(kits, worn_there):
            rivals = [self.both_kits(rival) for rival in kits if rival is not kit]

            def swapped(away):
                own = self.both_kits(kit[:4] + list(away))
                return sum(meet_in_swapped_colours(own, rival) + meet_in_swapped_colours(rival, own)
                           for rival in rivals)

            _, home, trim, _, *away = kit
            if not swapped(away):
                continue
            others = [(shirt, edge) for shirt in self.colours for edge in self.colours
                      if shirt not in worn and self.distance(shirt, home) >= 0.7 and self.distance(shirt, trim) >= 0.35
                      and self.distance(shirt, edge) >= 0.5]
            # The same shirt if another trim is enough, and a trim of the club's own if any is.
            others.sort(key=lambda one: (one[0] != away[0], one[1] not in (home, trim), crc32(f"{kit}{one}".encode())))
            kit[4:] = next((one for one in others if not swapped(one)), None) or min([away, *others], key=swapped)

    def kits_for(self, keys, worn_there):
        """The kits of a nation's clubs as they stand in the table."""
        kits = [self.kit_for(key, worn) for key, worn in zip(keys, worn_there)]
        for _ in range(2):
            self.tell_apart(kits, worn_there)
        return [[pattern] + [self.colours[colour]["hex"] for colour in colours] for pattern, *colours in kits]


def name_for(town, patterns, used):
    if town["club"]:
        return town["club"], ""
    short = [pattern for pattern in patterns if len(pattern[0].format(town=town["town"])) <= LONGEST_NAME]
    pattern = least_used(short, used, town["town"] + str(sum(used.values())))
    used[pattern] += 1
    return pattern[0].format(town=town["town"]), pattern[1]


def make_clubs(nations, leagues, colours):
    """Rows of the clubs table; the towns of a nation fill its divisions from the top."""
    towns, patterns = defaultdict(list), defaultdict(list)
    for town in plan("towns"):
        towns[town["nation"]].append(town)
    for name in plan("names"):
        patterns[name["language"]].append((name["pattern"], name["letter"]))
    rows = []
    for code, divisions in leagues.items():
        nation = nations[code]
        wardrobe, names, codes = Wardrobe(colours), Counter(), set()
        places = [(division, strength) for division in divisions
                  for strength in strengths(division["clubs"], division["strongest"], division["weakest"])]
        if len(places) != len(towns[code]):
            raise ValueError(f"{code}: {len(towns[code])} towns for {len(places)} clubs")
        cups = continental_places(nation, divisions[0])
        kits = wardrobe.kits_for([f"{code}{town['town']}{number}" for number, town in enumerate(towns[code], 1)],
                                 [town["worn_there"].split() for town in towns[code]])
        for number, (town, (division, strength), kit) in enumerate(zip(towns[code], places, kits), 1):
            name, letter = name_for(town, patterns[town["language"] or nation["language"]], names)
            short = town["code"] + letter if town["code"] else code_for(name, codes)
            codes.add(short)
            rows.append([FIRST_CLUB + 100 * int(nation["id"]) + number, name, short, strength,
                         town["longitude"], town["latitude"], *kit, nation["id"], division["id"],
                         cups[number - 1] if number <= len(cups) else 0])
    return rows


def make_event_clubs(nations, colours):
    rows = []
    for number, club in enumerate(plan("event_clubs")):
        kit = [colours[club[part]]["hex"] for part in ("home", "trim", "shorts", "away", "away_trim")]
        rows.append([FIRST_EVENT_CLUB + number, club["name"], club["code"], club["strength"], club["longitude"],
                     club["latitude"], club["kit"], *kit, nations[club["nation"]]["id"], 0, 0])
    return rows


def make_nations(nations, colours):
    rows = []
    for nation in nations.values():
        kit = [colours[nation[part]]["hex"] for part in ("home", "trim", "shorts", "away", "away_trim")]
        rows.append([nation["id"], nation["name"], nation["name"].upper(), nation["strength"],
                     nation["longitude"], nation["latitude"], nation["kit"], *kit,
                     nation["nationality"], nation["continent"], nation["iso"]])
    return rows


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
    colours = {colour["name"]: colour for colour in plan("colours")}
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
