#!/usr/bin/env python3
"""Makes the shipped tables of shop, boxes, crates, packs and achievements from the lists in plan/.

    python3 make_economy.py

Nothing is drawn at random: the same lists always give the same tables.
"""
import csv
import io
import json
import re

from economy_tables import COINS_PER_UNIT, HERE, agent_price, place, price

PLAN = HERE / "plan"

# Sum of the four skill bonuses of a pair: at level 0, and what grows with level ** 1.25.
BOOTS_POINTS = {"Common": (1.5, 1), "Special": (2, 1.45), "Epic": (3, 1.8)}
# Part of them that is vision in every pair. When the game rates his chances, it counts like one drill and the others like
# four each: with more of those nobody would have to train.
BOOTS_VISION = 0.4
# Part of a match's coins that one match in such a pair costs.
BOOTS_SHARE = {"Common": 0.15, "Special": 0.3, "Epic": 0.5}
# Gems for a pair: at level 0, and more with every level.
BOOTS_GEMS = (18, 2)

# Matches for which an agent or a trainer of a pack comes, as in PackContent.h.
HELPER_MATCHES = 15

# Coins for the gems of the piggy bank, which holds 200 to 500.
PIGGY_BANK = 3000

BOOTS_CATEGORY = {"Common": 1, "Special": 2, "Epic": 3}
SKILLS = ("power", "technique", "freekicks", "vision")
TEXTURES = [f"{category}_{number:02}" for category, count in (("Common", 8), ("Epic", 4), ("Special", 7))
            for number in range(1, count + 1)]

LUXURY_KINDS = {"gadget": 1, "vehicle": 2, "property": 3, "gym": 4}
APPEARANCE_PARTS = {"hair": 0, "beard": 1, "tattoo": 2, "shirt": 4, "trousers": 5, "shoes": 6, "hat": 7}
TATTOO_PREFIX = "Cuerpo256_"
# Gems and coins for somebody who wins an item that he owns. What only events give counts as common: he can win it again
# and again, and joining costs but 6 gems.
DUPLICATE = {"Common": (3, 250), "Rare": (6, 500), "Epic": (12, 1500)}
# Part of its price for a luxury good that has hardly worn. More wear is repaired.
DUPLICATE_GOOD = 0.25
# Coins for each gem that an experience booster costs, for somebody at the highest level.
BOOSTER_GEM = 16
NATIONAL_KITS = ("Argentina", "Australia", "Belgium", "Brazil", "Colombia", "Egypt", "England", "France", "Germany",
                 "Mexico", "Morocco", "Portugal", "Russia", "SaudiArabia", "Spain", "Sweden", "Switzerland")

OTHER_TEXTS = {"K_Boots_TutoBoots1": "First Love", "K_Pack_Starter": "Starter pack",
               "K_Pack_Halloween": "Halloween pack", "K_Pack_Christmas": "Christmas pack"}


def plan(name):
    with open(PLAN / f"{name}.csv", encoding="utf-8", newline="") as file:
        return [{key: number(value) for key, value in row.items()} for row in csv.DictReader(file)]


def number(text):
    for kind in (int, float):
        try:
            return kind(text)
        except ValueError:
            pass
    return text


def two_digits(amount):
    """A whole number that reads well: 8, 35, 120, 4500."""
    step = 10 ** max(0, len(str(round(amount))) - 2)
    return round(amount / step) * step


def units(coins):
    """A coin price in whole units."""
    return max(1, two_digits(coins / COINS_PER_UNIT))


def share_out(points, weights):
    """Whole points, one after the other to whoever is furthest below his part."""
    shares = [0] * len(weights)
    for _ in range(points):
        open_ones = [i for i, weight in enumerate(weights) if weight]
        shares[min(open_ones, key=lambda i: (shares[i] + 0.5) / weights[i])] += 1
    return shares


# Boots.

def boots_row(name, texture, level, price, uses, points, weights, text, *, gems=False, goals=0, awards=0,
              stock=0, hours=0, only_given=False):
    fixed = round(points * BOOTS_VISION)
    power, technique, freekicks, vision = share_out(points - fixed, weights)
    return {"Name": name, "Price": price, "DurMax": uses, "DurRest": 0,
            "Category": BOOTS_CATEGORY[texture.split("_")[0]], "Level": level, "UnlockLevel": level,
            "Power": power, "Vision": vision + fixed, "Technique": technique, "Freekicks": freekicks,
            "NeedGems": gems, "Starman": awards, "Goals": goals, "Stock": stock, "Time": hours,
            "SpriteName": f"Item_Boots_{texture}", "MaterialID": TEXTURES.index(texture) + 1,
            "Localization": text, "OnlyInPack": only_given}


def requirement(typical, percent):
    """Part of what a typical career has by then, as a number that reads well: 7, 45, 380, 2600."""
    if not percent:
        return 0
    value = typical * percent / 100
    step = 1 if value < 20 else 5 if value < 100 else 10 if value < 500 else 100
    return max(1, int(value / step) * step)


def boots_of_family(family, levels):
    category = family["family"].split("_")[0]
    start, growth = BOOTS_POINTS[category]
    for level in range(family["from"], family["to"] + 1):
        career = levels[level]
        points = round((start + growth * level ** 1.25) * family["quality"] / 100)
        if family["currency"] == "gems":
            price = round((BOOTS_GEMS[0] + BOOTS_GEMS[1] * level) * family["price"] / 100)
        else:
            price = units(career["coins"] * BOOTS_SHARE[category] * family["price"] / 100 * family["uses"])
        yield boots_row(f"Boots_{family['family']}_L{level}", family["family"], level, price, family["uses"], points,
                        [family[skill] for skill in SKILLS], f"K_Boots_{family['family']}",
                        gems=family["currency"] == "gems", goals=requirement(career["goals"], family["goals"]),
                        awards=requirement(career["awards"], family["awards"]),
                        stock=family["stock"], hours=family["hours"])


def make_boots():
    """Ordered by level and price, as the shop lists them."""
    levels = {row["level"]: row for row in plan("levels")}
    gifts = [boots_row(gift["id"], gift["texture"], gift["level"], units(gift["price"]), gift["uses"], gift["total"],
                       [1, 1, 1, 1], gift["name key"], stock=gift["stock"], only_given=not gift["stock"])
             for gift in plan("boots_gifts")]
    pairs = [pair for family in plan("boots_families") for pair in boots_of_family(family, levels)]
    return gifts + sorted(pairs, key=lambda pair: (pair["UnlockLevel"], pair["NeedGems"], pair["Price"]))


# Everything else that the shop knows.

def make_agents():
    return [{"Name": row["id"], "Price": row["price factor"], "DurMax": row["matches"], "DurRest": 0,
             "BonusSalary": row["salary"], "BonusGoals": row["per goal"], "BonusAssists": row["per assist"],
             "BonusSponsors": row["per sponsor"], "NeedGems": False} for row in plan("agents")]


def make_trainers():
    return [{"Name": row["id"], "Price": units(row["price"]), "DurRest": 0, "DurMax": row["matches"],
             "EnergyRecovery": row["energy"], "TrainingEnergyDiscount": 0, "ExtraTrainings": row["trainings"],
             "NeedGems": False} for row in plan("trainers")]


def make_luxury():
    return [{"Name": row["id"], "Price": units(row["price"]), "DurRest": 0, "DurMax": row["matches"],
             "Energy": row["energy"], "Luxury": row["luxury"], "Category": LUXURY_KINDS[row["kind"]],
             "FansBonus": row["fans"], "TeamBonus": row["team"], "CoachBonus": row["coach"], "NeedGems": False,
             "DuplicatedRewardHC": 0, "DuplicatedRewardSC": round(row["price"] * DUPLICATE_GOOD)}
            for row in plan("luxury")]


def make_energy():
    return [{"Name": row["id"], "Type": row["type"], "MaxPurchases": 0, "NeedGems": True, "Price": row["gems"],
             "Energy": row["energy"], "SkillPoints": row["skill points"], "SocialPoints": row["relation points"]}
            for row in plan("energy")]


def make_drinks():
    rows = []
    for row in plan("drinks"):
        head = {"ItemType": row["kind"], "Name": row["id"], "Price": row["price"],
                "NeedGems": row["currency"] == "gems"}
        if row["kind"] == "PACK":
            rows.append(head | {"ContentIds": row["contents"].split()})
        else:
            rows.append(head | {"Amount": 0, "Energy": row["energy"], "Skill": bool(row["skill"]),
                                "Relationship": bool(row["relation"]), "IsBote": False,
                                "DuplicatedRewardSC": BOOSTER_GEM * row["price"] if head["NeedGems"] else 0})
    return rows


def make_coins():
    return [{"Name": row["id"], "Price": row["gems"], "Amount": int(row["id"].removesuffix("Coins"))}
            for row in plan("coins")]


def appearance_row(id, part, rarity, where, level, price, gems):
    gem_gift, coin_gift = (0, 0) if where == "shop" else DUPLICATE["Common" if where == "events" else rarity]
    return {"Name": TATTOO_PREFIX + id if part == "tattoo" else id, "Localization": f"K_{id}",
            "SpriteAndModelId": id, "Category": APPEARANCE_PARTS[part], "Rarity": rarity, "LockReason": where.title(),
            "UnlockLevel": level, "UnlockLikes": 0, "NeedGems": gems, "Price": price,
            "DuplicatedRewardHC": gem_gift, "DuplicatedRewardSC": coin_gift}


def make_appearance():
    rows = [appearance_row(row["id"], row["part"], row["rarity"], row["where"], row["level"],
                           row["price"] if row["currency"] == "gems" else row["price"] // COINS_PER_UNIT,
                           row["currency"] == "gems") for row in plan("appearance")]
    return rows + [appearance_row(f"Equipacion{nation}", "shirt", "Epic", "events", 1, 0, False)
                   for nation in NATIONAL_KITS]


# Gifts, packs, achievements.

def make_crates():
    """A line "any Rare" stands for all rare items that crates may hold and shares its weight among them."""
    tables = {}
    for row in plan("crates"):
        nodes = tables.setdefault(row["crate"], {"Nodes": []})["Nodes"]
        rarity = str(row["item"]).removeprefix("any ")
        names = [item["id"] for item in plan("appearance") if "crates" in item["where"] and item["rarity"] == rarity]
        for name, weight in zip(names or [row["item"]], share_out(row["weight"], [1] * (len(names) or 1))):
            nodes.append({"ResultItem": name, "Weight": weight})
    return {"Tables": tables}


def make_boxes(table):
    return "\n".join("*" if row["wages"] == "*" else ",".join(str(row[key]) for key in ("wages", "gift", "item")
                                                               if row[key] != "")
                     for row in plan("boxes") if row["table"] == table)


def worth(kind, value):
    """What the shop would ask for it, in coins."""
    gem = max(row["Amount"] * COINS_PER_UNIT / row["Price"] for row in make_coins())    # as it buys coins
    if kind == "GEMS":
        return int(value) * gem
    if kind == "ENERGYBUFF":
        return 60 * gem * int(value) / 1440
    make = {"ITEM": make_boots, "AGENT": make_agents, "TRAINER": make_trainers, "LUXURY": make_luxury,
            "APPEARANCE": make_appearance}[kind]
    row = next(row for row in make() if row["Name"] == value)
    whole = agent_price(row, 2) if kind == "AGENT" else price(row) * (gem if row["NeedGems"] else 1)
    return whole * HELPER_MATCHES / row["DurMax"] if kind in ("AGENT", "TRAINER") else whole


def make_store_prices():
    """Offers cost what they hold, less the discount that they name."""
    prices = {"piggy_bank": PIGGY_BANK}
    for row in plan("packs"):
        contents = row["contents"].replace("EpicLevelBoots", f"Boots_Epic_02_L{row['level']}")
        whole = sum(worth(*entry.split()) for entry in contents.split(";"))
        prices[row["id"].lower()] = two_digits(whole * (100 - row["percent"]) / 100)
    return {store_id: str(coins) for store_id, coins in prices.items()}


def make_packs():
    rows = []
    for row in plan("packs"):
        pack = {"Id": row["id"], "Premium": row["premium"] == "yes", "Level": row["level"], "Duration": row["hours"],
                "StoreId": row["id"].lower(), "IosId": row["id"].lower(), "Percent": str(row["percent"])}
        if row["title key"]:
            pack["TitleKey"] = row["title key"]
        contents = (entry.split() for entry in row["contents"].split(";"))
        rows.append(pack | {"Content": [{"ItemType": kind, "ItemValue": value} for kind, value in contents]})
    return rows


def make_achievements():
    rows = []
    for row in plan("achievements"):
        steps = [int(value) for value in str(row["steps"]).split()]
        experience, rewards = (list(take_turns(row[key], len(steps))) for key in ("experience", "rewards"))
        rows.append({"ID": row["id"], "Type": row["kind"], "Description": achievement_key(row), "MaxSteps": len(steps),
                     "ExtraParam": row["parameter"], "Steps": steps, "ExpReward": [amount for amount, _ in experience]}
                    | {key: [amount if unit == letter else 0 for amount, unit in rewards]
                       for key, letter in (("CoinReward", "c"), ("EnergyReward", "e"), ("GemsReward", "g"))})
    return rows


def take_turns(rewards, steps):
    """Amount and unit for every step; "5-60g" grows evenly from 5 at the first step to 60 at the last."""
    rewards = re.findall(r"(\d+)-?(\d*)([a-z]?)", str(rewards))
    for step in range(steps):
        low, high, unit = rewards[step % len(rewards)]
        growth = int(high or low) / int(low)
        yield two_digits(int(low) * growth ** (step / max(1, steps - 1))), unit


def achievement_key(achievement):
    """Parameters such as POTY_Club already name the kind."""
    kind, parameter = achievement["kind"], achievement["parameter"]
    return "_".join(filter(None, ("K_Achievement", "" if parameter.startswith(kind) else kind, parameter)))


def make_texts():
    """Every text key that these tables bring along, with its English text."""
    texts = {f"K_Boots_{row['family']}": row["name"] for row in plan("boots_families")} | OTHER_TEXTS
    for row in plan("achievements"):
        texts[achievement_key(row)] = row["title"]
        if row["title for one"]:
            texts[achievement_key(row) + "1"] = row["title for one"]
    texts |= {f"K_{row['id']}": row["name"] for row in plan("appearance")}
    texts |= {f"K_Equipacion{nation}": f"{nation.replace('SaudiA', 'Saudi A')} shirt" for nation in NATIONAL_KITS}
    table = io.StringIO()
    csv.writer(table, lineterminator="\n").writerows([("KEY", "English"), *texts.items()])
    return table.getvalue()


# Writing.

def lines(rows):
    """A JSON array with one row a line, so that changes can be read."""
    return "[\n" + ",\n".join(json.dumps(row, ensure_ascii=False) for row in rows) + "\n]\n"


def crate_lines(tables):
    """One entry a line."""
    parts = []
    for name, table in tables["Tables"].items():
        nodes = ",\n".join(f"      {json.dumps(node)}" for node in table["Nodes"])
        parts.append(f'    "{name}": {{"Nodes": [\n{nodes}\n    ]}}')
    return '{\n  "Tables": {\n' + ",\n".join(parts) + "\n  }\n}\n"


def make_tables():
    """The name and text of every table."""
    for kind, make in (("Boots", make_boots), ("Agent", make_agents), ("Trainer", make_trainers),
                       ("Luxury", make_luxury), ("Energy", make_energy), ("Drinks", make_drinks),
                       ("Coins", make_coins), ("Appearance", make_appearance)):
        yield f"Data_Shop_{kind}.txt", lines(make())
    yield "Data_Packs.txt", lines(make_packs())
    yield "StorePrices.json", json.dumps(make_store_prices(), indent=2) + "\n"
    yield "Data_Achievements.txt", lines(make_achievements())
    yield "CrateDropTables.json", crate_lines(make_crates())
    for table in ("RewardsA", "RewardsB"):
        yield table, make_boxes(table)             # no line end: an empty last line would be a reward
    start = plan("player")[0]
    yield "Data_PlayerStats.txt", (",".join(str(start[key]) for key in ("energy", "level", "experience"))
                                   + f",0,{start['coins']},{start['gems']}")
    yield "texts.csv", make_texts()


def main():
    for name, text in make_tables():
        place(name).write_text(text, encoding="utf-8", newline="\n")
        print(f"{name:24}{text.count(chr(10)) + 1:5} lines")


if __name__ == "__main__":
    main()
