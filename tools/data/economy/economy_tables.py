"""Reads the shipped tables and knows the game's own rules for prices, wages and levels.

check_economy.py stands on this module; make_economy.py takes its fixed numbers from here. Run by itself it prints
examples of its formulas, which tests/game/career/Contracts/EconomyTest.cpp asks the game for.
Rounding is the game's: halves to even, single precision where it counts.
"""
import json
import re
import struct
from pathlib import Path

HERE = Path(__file__).resolve().parent
CONTENT = HERE.parents[2] / "content"
DATA = CONTENT / "Assets/ArtRes/GameRes/data"

SHOP_TABLES = ("Boots", "Agent", "Coins", "Luxury", "Trainer", "Drinks", "Energy", "Appearance")
COINS_PER_UNIT = 50             # one unit of a coin price in the shop's tables
MAX_LEVEL = 20
MAX_ENERGY = 20
MATCH_ENERGY = 4                # pieces that a match costs; as many come back in every interval
ENERGY_INTERVAL = 30            # minutes, less the minutes of the luxury goods
SPONSORS = 8
LUXURY_PER_SPONSOR = 11.5       # luxury points for each sponsor after the second
DRILLS = 4                      # for each match, without a trainer
MAX_RELATION = 75               # before the bonuses of luxury goods

FIRST_WAGE = 62                 # the contract that every career starts with

# Experience that leads from each level to the next.
EXPERIENCE = (75, 150, 250, 350, 450, 600, 750, 950, 1150, 1350,
              1550, 1800, 2050, 2300, 2600, 2900, 3200, 3550, 3900, 4250)

# What the first three-star result of a drill pays, by groups of five drills.
DRILL_EXPERIENCE = (1, 2, 4, 6, 10, 15, 20, 25, 30, 50)

CRATE_PRICES = {"BigCrate": 50, "ChampionCrate": 75, "EliteCrate": 100}     # gems
CRATE_GIFTS = 3

# The game's own names; the last one stands for an empty slot.
*TACTICS, NO_TACTIC = re.findall(r"^ +(\w+)", (HERE.parents[2] / "game/career/Tactics/Boosters.h").read_text(encoding="utf-8")
                                 .split("enum class Type {")[1].split("}")[0], re.MULTILINE)


def place(name):
    """Where a table lies."""
    if name.startswith("Data_"):
        return DATA / name
    if name == "CrateDropTables.json":      # a link makes it a built-in resource too
        return DATA / "CrateRewards" / name
    if name == "StorePrices.json":
        return CONTENT / "Resources" / name
    return CONTENT / "Resources" / f"{name}.txt" if name.startswith("Rewards") else HERE / name


def read_json(name):
    return json.loads(place(name).read_text(encoding="utf-8"))


def read_shop():
    """Kind of goods -> name -> row."""
    return {kind: {row["Name"]: row for row in read_json(f"Data_Shop_{kind}.txt")} for kind in SHOP_TABLES}


def read_boxes(name):
    """The lines of a box table and the line at which it starts again."""
    lines, again = [], 0
    for line in place(name).read_text(encoding="utf-8").split("\n"):
        if "*" in line:
            again = len(lines)
            continue
        wages, gift, item = (line.split(",") + ["", ""])[:3]
        lines.append((float(wages), gift, item))
    return lines, again


def read_player():
    """What a new career starts with: energy, level, experience, an unused number, coins, gems."""
    return [int(number) for number in place("Data_PlayerStats.txt").read_text(encoding="utf-8").split(",")]


def amounts(name):
    """The lowest and highest amount in a name such as 100-300Coins or 300Gems."""
    low, _, high = name.removesuffix("Coins").removesuffix("Gems").partition("-")
    return int(low), int(high or low)


def single(number):
    """The number as the game's single precision holds it."""
    return struct.unpack("f", struct.pack("f", number))[0]


# Prices.

def price(row):
    """What the shop asks for goods whose price stays as it is: gems or coins."""
    return round(row["Price"]) * (1 if row["NeedGems"] else COINS_PER_UNIT)


def agent_price(row, sponsors):
    bonuses = row["BonusSalary"] + row["BonusGoals"] + row["BonusAssists"] + sponsors * row["BonusSponsors"]
    return int(single(single(row["Price"]) * row["DurMax"] * bonuses))


def drink_price(row, level, wage, goal_bonus, sponsors):
    """Drinks cost more for a better-paid player; a drink won is paid out at this price."""
    if row["Name"] == "Lightning":
        return int(row["Price"])
    growth = (level - 1.5) * 50 + wage + COINS_PER_UNIT + int((goal_bonus - COINS_PER_UNIT) / 2)
    return round(row["Price"] * COINS_PER_UNIT + growth - 2 * COINS_PER_UNIT + COINS_PER_UNIT * sponsors)


def gems_for_missing_coins(coins):
    ratio = 0.06 if coins <= 1000 else 0.05 if coins <= 10000 else 0.045
    return max(1, int(single(single(ratio) * coins)))


# Wages.

def club_wage(strength, level):
    """What a club pays for a match before anybody negotiates."""
    steps = round((max(strength, 40) - 30) / 65 * 40)
    return round(0.5 * (25 * steps + 50 * max(strength - 73, 0) + 25 * (level - 2)))


def goal_bonus(level):
    return round(0.5 * 50 * (round(level / 2) + 1))


def examples():
    """Formula, what it is asked about, level, sponsors, answer."""
    shop = read_shop()
    for name, row in (*shop["Luxury"].items(), *shop["Trainer"].items(), *shop["Boots"].items()):
        yield "price", name, 1, 0, price(row)
    for coins in (1, 999, 1000, 1001, 10000, 10001, 250000):
        yield "gems", coins, 1, 0, gems_for_missing_coins(coins)
    for level, sponsors in ((1, 0), (2, 1), (7, 3), (13, 6), (MAX_LEVEL, SPONSORS)):
        yield "goal", level, level, sponsors, goal_bonus(level)
        for strength in (40, 45, 60, 74, 80):
            yield "wage", strength, level, sponsors, club_wage(strength, level)
        for name, row in shop["Agent"].items():
            yield "price", name, level, sponsors, agent_price(row, sponsors)
        for name, row in shop["Drinks"].items():
            if row["ItemType"] == "DRINK" and not row["NeedGems"]:
                answer = drink_price(row, level, club_wage(45, level), goal_bonus(level - 1), sponsors)
                yield "price", name, level, sponsors, answer


if __name__ == "__main__":
    for example in examples():
        print(*example)
