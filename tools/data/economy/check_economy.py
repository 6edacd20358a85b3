#!/usr/bin/env python3
"""Checks the economy's tables and prints every fault with its file, its row and the broken rule.

    python3 check_economy.py

Its rules read nothing but the tables. Each check_... function yields its faults as (file, row, text).
"""
import csv
import json
import re
import sys
from collections import Counter, defaultdict

import economy_tables as rules
from economy_tables import COINS_PER_UNIT, MAX_LEVEL, place
from make_economy import make_tables

# Columns and their types, exactly as the game reads them.
TEXT, WHOLE, NUMBER, SWITCH, LIST = (str,), (int,), (int, float), (bool,), (list,)
COLUMNS = {
    "Boots": {"Name": TEXT, "Price": NUMBER, "DurMax": WHOLE, "DurRest": WHOLE, "Category": WHOLE, "Level": WHOLE,
              "UnlockLevel": WHOLE, "Power": WHOLE, "Vision": WHOLE, "Technique": WHOLE, "Freekicks": WHOLE,
              "NeedGems": SWITCH, "Starman": WHOLE, "Goals": WHOLE, "Stock": WHOLE, "Time": WHOLE,
              "SpriteName": TEXT, "MaterialID": WHOLE, "Localization": TEXT, "OnlyInPack": SWITCH},
    "Agent": {"Name": TEXT, "Price": NUMBER, "DurMax": WHOLE, "DurRest": WHOLE, "BonusSalary": WHOLE,
              "BonusGoals": WHOLE, "BonusAssists": WHOLE, "BonusSponsors": WHOLE, "NeedGems": SWITCH},
    "Trainer": {"Name": TEXT, "Price": NUMBER, "DurRest": WHOLE, "DurMax": WHOLE, "EnergyRecovery": WHOLE,
                "TrainingEnergyDiscount": WHOLE, "ExtraTrainings": WHOLE, "NeedGems": SWITCH},
    "Luxury": {"Name": TEXT, "Price": NUMBER, "DurRest": WHOLE, "DurMax": WHOLE, "Energy": WHOLE, "Luxury": WHOLE,
               "Category": WHOLE, "FansBonus": WHOLE, "TeamBonus": WHOLE, "CoachBonus": WHOLE, "NeedGems": SWITCH,
               "DuplicatedRewardHC": WHOLE, "DuplicatedRewardSC": WHOLE},
    "Energy": {"Name": TEXT, "Type": TEXT, "MaxPurchases": WHOLE, "NeedGems": SWITCH, "Price": NUMBER,
               "Energy": WHOLE, "SkillPoints": WHOLE, "SocialPoints": WHOLE},
    "Coins": {"Name": TEXT, "Price": WHOLE, "Amount": WHOLE},
    "Appearance": {"Name": TEXT, "Localization": TEXT, "SpriteAndModelId": TEXT, "Category": WHOLE, "Rarity": TEXT,
                   "LockReason": TEXT, "UnlockLevel": WHOLE, "UnlockLikes": WHOLE, "NeedGems": SWITCH,
                   "Price": NUMBER, "DuplicatedRewardHC": WHOLE, "DuplicatedRewardSC": WHOLE},
}
DRINK = {"ItemType": TEXT, "Name": TEXT, "Price": NUMBER, "NeedGems": SWITCH, "Amount": WHOLE, "Energy": WHOLE,
         "Skill": SWITCH, "Relationship": SWITCH, "IsBote": SWITCH, "DuplicatedRewardSC": WHOLE}
DRINK_PACK = {"ItemType": TEXT, "Name": TEXT, "Price": NUMBER, "NeedGems": SWITCH, "ContentIds": LIST}

# Names that the game asks for. The shop lists goods in this order.
NAMES = {
    "Agent": ["AgentAmateur", "AgentPro", "AgentExp"],
    "Trainer": ["TrainAmateur", "TrainPro", "TrainExp"],
    "Drinks": ["EngMax", "EngHab", "EngRel", "EngHabRel", "Lightning", "BoosterXPx1", "BoosterXPx2", "BoosterXPx4",
               "LightningPack"],
}
# Each is a thing to buy and its type. Another drink has the type of one of them, and looks like it.
ENERGY_TYPES = ["EnergyFull", "Energy24", "DrinkSkill", "DrinkSocial", "DrinkLightning", "EnergyOne"]
# Where the game looks up the picture and the name of all goods that don't bring their own.
PICTURES = "NameToSpritesAndLocatizationDB.cpp"
ITEMS = rules.CONTENT / "art/sheets/Items.txt"
GIVEN_BOOTS = ["Boots_Common_01_L0", "BootsL1", "BootsL2", "BootsL4", "BootsL5"]
NAMED_BOOTS = GIVEN_BOOTS + ["TutoBoots1"] + [f"Boots_Special_02_L{level}" for level in range(1, 4)] \
    + [f"Boots_Epic_02_L{level}" for level in range(2, MAX_LEVEL + 1)]
BOOTS_TEXTURES = {"Common": 8, "Special": 7, "Epic": 4}
BOOTS_WANTED = range(200, 301)
SKILLS = ("Power", "Technique", "Freekicks", "Vision")
HIGHEST_BOOTS_BONUS = 50

FREE_CLOTHES = ["Pelo01", "CamisetaTirantes02", "PantalonCorto01"]
KITS = [f"Equipacion{nation}" for nation in (
    "Argentina", "Australia", "Belgium", "Brazil", "Colombia", "Egypt", "England", "France", "Germany", "Mexico",
    "Morocco", "Portugal", "Russia", "SaudiArabia", "Spain", "Sweden", "Switzerland")]
LOCK_REASONS = {"Shop", "Crates", "Bundles", "Events", "Bundles/Crates", "Events/Crates"}
RARITIES = {"Common", "Rare", "Epic"}
TATTOO, SHIRT_NUMBER = 2, 3
TATTOO_PREFIX = "Cuerpo256_"
HIDDEN_CLOTHES = "Bigote02"
# The game always keeps items locked whose name holds one of these, so the shop cannot sell them.
SPECIAL_CLOTHES = ("Payaso", "Tattoo_05", "Tattoo_06", "Vostrel", "Fiesta", "Gorra01", "ChaquetaTraje06",
                   "PantalonPegado05", "Zapatillas05", "GorraAtrasGafas", "CamisaFuera03", "PantalonCorto03",
                   "Zapatillas04", "Porvesk", "Bufon", "Boina", "Trevolan", "Leprechaun", "Dulvek", "Hurlomb",
                   "Equipacion", "Toy", "Alone")

# The goods' minutes shorten the wait for energy. Bonuses are added to relations that end at 75 without them.
MOST_ENERGY_MINUTES, MOST_BONUS = rules.ENERGY_INTERVAL // 2, 100 - rules.MAX_RELATION

# What the game takes an item of a crate for: the first word that the name holds, in this order.
CRATE_WORDS = (("Gems", "Gems"), ("Coins", "Coins"), ("Boots", "Boots"), ("Energy24", "Energy24"),
               ("Energy", "Energy"), ("BoosterXP", "Booster")) \
    + tuple((tactic, "Tactic") for tactic in (*rules.TACTICS, rules.NO_TACTIC)) \
    + (("Agent", "Agent"), ("Train", "Trainer")) \
    + tuple((drink, "Drink") for drink in ("Lightning", "EngHabRel", "EngRel", "EngHab", "EngMax"))
MOST_DRILLS = 8                                     # the training page has a mark for each
MOST_GEMS_BACK = 0.5                                # of a crate's price, for somebody who owns everything

PACK_CONTENTS = {"ITEM": "Boots", "LUXURY": "Luxury", "TRAINER": "Trainer", "AGENT": "Agent",
                 "APPEARANCE": "Appearance"}
PACK_AMOUNTS = ("COINS", "GEMS", "ENERGYBUFF")

# The kinds of achievements: what happens once has one step and no number to reach. PARAMETERS holds what may stand
# beside each kind, for most of them nothing.
HAPPENS = {"SelectionSummon", "Invictus", "Triplete", "TeamAscension", "AgentPurchase", "TrainerPurchase"}
IS_COUNTED = {"Goals", "Assists", "Hattrick", "Starman", "TransferValue", "SponsorCount"}
PARAMETERS = dict.fromkeys(HAPPENS | IS_COUNTED, {""}) | {
    "CompetitionWin": {"Liga", "FaseEliminatoriaNacional", "FaseEliminatoriaInternacionalClubs",
                       "FaseEliminatoriaInternacionalSelecciones", "FaseEliminatoriaMundial"},
    "POTY": {"POTY_Club", "POTY_National", "POTY_Young", "POTY_League", "POTY_World"},
    "LuxuryPurchase": {"GADGET", "VEHICLE", "PROPERTY", "GYM"},
    "TrainingStars": {"Power", "Technique", "FreeKick", "Vision"},
    "SocialMaxed": {"equipo", "entrenador", "fans", "patrocinadores", "sel_entrenador", "sel_fans", "sel_equipo"},
}
ONE_STEP = HAPPENS | {"CompetitionWin", "POTY", "LuxuryPurchase"}
HAS_SINGULAR = {"Hattrick", "Starman", "SponsorCount"}
UNUSED_ACHIEVEMENTS = {16, 25}
REWARDS = ("CoinReward", "EnergyReward", "GemsReward")

# A lesson follows level 3. It must not come before the end of the first three matches, which are lessons too.
FIRST_MATCHES, BEST_MATCH, DRILLS_A_MATCH = 3, 25, 4
REACHED_IN_FIRST_MATCHES = {"Goals", "Assists", "Hattrick", "Starman", "TrainingStars", "SocialMaxed"}
LATE_RELATIONS = {"patrocinadores", "sel_entrenador", "sel_fans", "sel_equipo"}

GAME_TEXTS = {"K_BasicBoots", "K_BeginnerBoots", "K_MasterBoots", "K_ProfessionalBoots"}


def shop_file(kind):
    return f"Data_Shop_{kind}.txt"


# Form.

def check_format():
    """Faults that keep a table from being read."""
    for file in (*map(shop_file, rules.SHOP_TABLES), "Data_Packs.txt", "Data_Achievements.txt", "CrateDropTables.json"):
        try:
            rules.read_json(file)
        except (OSError, ValueError) as error:
            yield file, "-", f"cannot be read: {error}"
            return
    seen = {}
    for kind in rules.SHOP_TABLES:
        for number, row in enumerate(rules.read_json(shop_file(kind)), 1):
            name = row.get("Name") or f"row {number}"
            if name in seen:
                yield shop_file(kind), name, f"is there already, in {shop_file(seen[name])}"
            seen[name] = kind
            columns = COLUMNS.get(kind) or (DRINK_PACK if row.get("ItemType") == "PACK" else DRINK)
            for column in columns.keys() ^ row.keys():
                yield shop_file(kind), name, f"{'lacks' if column in columns else 'has an unknown'} column {column}"
            for column, types in columns.items():
                if column in row and type(row[column]) not in types:
                    yield shop_file(kind), name, f"{column} must be {' or '.join(type.__name__ for type in types)}"
    for file in ("RewardsA", "RewardsB"):
        text = place(file).read_bytes().decode("utf-8")
        if "\r" in text or text.endswith("\n"):
            yield file, "-", "needs plain line ends and none after the last line: an empty line is a gift"


def check_names(shop):
    for kind, names in NAMES.items():
        if list(shop[kind]) != names:
            yield shop_file(kind), "-", f"must hold exactly {', '.join(names)}, in this order"
    source = (rules.HERE.parents[2] / "game/career/Shop" / PICTURES).read_text(encoding="utf-8")
    shown = dict(re.findall(r'\{"(\w+)", "(\w+)", "K_\w+"', source))
    drawn = re.findall(r"^(\w+) =", ITEMS.read_text(encoding="utf-8"), re.MULTILINE)
    for kind in ("Agent", "Trainer", "Luxury", "Coins", "Drinks"):
        for name in shop[kind]:
            if name.startswith("Booster"):
                continue
            if name not in shown:
                yield shop_file(kind), name, f"has no picture and name in {PICTURES}, and its card would be empty"
            elif shown[name] not in drawn:
                yield shop_file(kind), name, f"has the picture {shown[name]}, which {ITEMS.name} lacks"


def check_prices(shop):
    for kind in rules.SHOP_TABLES:
        for name, row in shop[kind].items():
            free = kind == "Appearance" and (row["UnlockLevel"] == 0 or row["LockReason"] != "Shop")
            if row["Price"] < 0 or row["Price"] == 0 and not free:
                yield shop_file(kind), name, "has no price"
            if kind != "Agent" and row["Price"] != int(row["Price"]):
                yield shop_file(kind), name, "needs a whole price; fractions are lost when the game scales it"
            if row.get("DurRest"):
                yield shop_file(kind), name, "must start with DurRest 0, or everybody owns it"
            if row.get("DurMax", 1) < 1:
                yield shop_file(kind), name, "wears out before its first use"


# The shop's tables.

def check_boots(shop):
    file, boots = shop_file("Boots"), shop["Boots"]
    if len(boots) not in BOOTS_WANTED:
        yield file, "-", f"{len(boots)} pairs instead of {BOOTS_WANTED[0]} to {BOOTS_WANTED[-1]}"
    for name in NAMED_BOOTS:
        if name not in boots:
            yield file, name, "is missing, but the game gives or sells it by name"
    for name, row in boots.items():
        if name not in NAMED_BOOTS or name.startswith("Boots_"):
            pattern = re.fullmatch(r"Boots_(Common|Special|Epic)_0(\d)_L(\d+)", name)
            if not pattern:
                yield file, name, "is not named Boots_<category>_0<number>_L<level>, as event prizes need it"
            elif name != "Boots_Common_01_L0" and row["UnlockLevel"] != int(pattern[3]):
                yield file, name, f"is sold at level {row['UnlockLevel']}"
        texture = re.fullmatch(r"Item_Boots_(Common|Special|Epic)_0(\d)", row["SpriteName"])
        if not texture or not 1 <= int(texture[2]) <= BOOTS_TEXTURES[texture[1]]:
            yield file, name, f"has no texture {row['SpriteName']}"
        elif row["Category"] != list(BOOTS_TEXTURES).index(texture[1]) + 1:
            yield file, name, f"has category {row['Category']} and a texture of {texture[1]}"
        if not 1 <= row["Level"] <= MAX_LEVEL or not 1 <= row["UnlockLevel"] <= MAX_LEVEL:
            yield file, name, "has a level outside 1 to 20"
        if any(not 0 <= row[skill] <= HIGHEST_BOOTS_BONUS for skill in SKILLS):
            yield file, name, f"has a bonus outside 0 to {HIGHEST_BOOTS_BONUS}"
        if row["OnlyInPack"] != (name in GIVEN_BOOTS):
            yield file, name, "must be sold" if row["OnlyInPack"] else "must not be sold"
    first = boots.get("TutoBoots1")
    if first and (not first["Stock"] or first["NeedGems"] or first["Level"] > 1 or first["Starman"] or first["Goals"]):
        yield file, "TutoBoots1", "must be one pair for coins that anybody can buy at level 1"


def check_choice_of_boots(shop):
    """Every level has something for everybody, and no pair is pointless."""
    file = shop_file("Boots")
    for level in range(1, MAX_LEVEL + 1):
        pairs = {name: row for name, row in shop["Boots"].items()
                 if row["UnlockLevel"] == level and not row["OnlyInPack"]}
        if not any(is_always_on_sale(row) for row in pairs.values()):
            yield file, f"level {level}", "has no pair that everybody can always buy with coins"
        for name, row in pairs.items():
            for other, better in pairs.items():
                if name != other and is_always_on_sale(better) and is_as_good(better, row) \
                        and (not is_as_good(row, better) or name > other):
                    yield file, name, f"is pointless beside {other}"


def is_always_on_sale(row):
    return not (row["NeedGems"] or row["Stock"] or row["Time"] or row["Goals"] or row["Starman"])


def is_as_good(pair, other):
    return pair["NeedGems"] == other["NeedGems"] and pair["Price"] <= other["Price"] \
        and pair["Price"] / pair["DurMax"] <= other["Price"] / other["DurMax"] \
        and all(pair[skill] >= other[skill] for skill in SKILLS)


def check_staff(shop):
    file, agents, trainers = shop_file("Agent"), shop["Agent"], shop["Trainer"]
    for sponsors in (0, rules.SPONSORS):
        gain = 0
        for name, row in agents.items():
            a_match = row["BonusSalary"] + row["BonusGoals"] + sponsors * row["BonusSponsors"]
            profit = a_match * row["DurMax"] - rules.agent_price(row, sponsors)
            if profit <= gain:
                yield file, name, f"brings only {profit} coins with {sponsors} sponsors and a goal a match"
            gain = profit
    for kind in ("Agent", "Trainer"):
        lasting = [row["DurMax"] for row in shop[kind].values()]
        if not lasting[0] < 25 <= lasting[1] < lasting[2]:
            yield shop_file(kind), "-", "only the first may stay for less than 25 matches, and each must stay longer"
    for column in ("EnergyRecovery", "ExtraTrainings"):
        if len({row[column] for row in trainers.values()}) < len(trainers):
            yield shop_file("Trainer"), "-", f"{column} must differ"
    for name, row in trainers.items():
        if row["ExtraTrainings"] > MOST_DRILLS - rules.DRILLS:
            yield shop_file("Trainer"), name, "adds more drills than the training page has marks for"
        if not 0 <= row["EnergyRecovery"] <= rules.MATCH_ENERGY:
            yield shop_file("Trainer"), name, "gives back more energy than a match costs"


def check_luxury(shop):
    file, goods = shop_file("Luxury"), shop["Luxury"]
    for category in range(1, 5):
        if category not in {row["Category"] for row in goods.values()}:
            yield file, "-", f"has nothing of category {category}"
    if sum(row["Energy"] for row in goods.values()) > MOST_ENERGY_MINUTES:
        yield file, "-", f"all goods together take more than {MOST_ENERGY_MINUTES} minutes off the wait for energy"
    for column in ("FansBonus", "TeamBonus", "CoachBonus"):
        if sum(row[column] for row in goods.values()) > MOST_BONUS:
            yield file, "-", f"{column} adds up to more than {MOST_BONUS}, and the rest is wasted"
    if sum(row["Luxury"] for row in goods.values()) < rules.LUXURY_PER_SPONSOR * (rules.SPONSORS - 1):
        yield file, "-", f"has too few luxury points for {rules.SPONSORS} sponsors"
    for name, row in goods.items():
        if row["NeedGems"]:
            yield file, name, "must cost coins, because repairs always do"
        shown = {1: "TeamBonus", 2: "FansBonus", 3: "Energy", 4: "CoachBonus"}.get(row["Category"])
        if shown and not row[shown]:
            yield file, name, f"has no {shown}, which its page shows"
        if not (row["Energy"] or row["FansBonus"] or row["TeamBonus"] or row["CoachBonus"]):
            yield file, name, "is of no use"
        if (row["Energy"] > 0) != (row["Category"] == 3):
            yield file, name, "must shorten the wait for energy if it is a property, and only then"


def check_energy_and_drinks(shop):
    for name in ENERGY_TYPES:
        if shop["Energy"].get(name, {}).get("Type") != name:
            yield shop_file("Energy"), name, "must be there, with its name as type"
    for name, row in shop["Energy"].items():
        if row["Type"] not in ENERGY_TYPES or not row["NeedGems"] or row["MaxPurchases"]:
            yield shop_file("Energy"), name, "must have a type that there is, cost gems and be sold without limit"
    drinks, file = shop["Drinks"], shop_file("Drinks")
    for name, row in drinks.items():
        if row["NeedGems"] != name.startswith("Booster"):
            yield file, name, "must cost gems if it is a booster, else coins"
        elif row["ItemType"] == "DRINK" and not row["NeedGems"] and \
                rules.drink_price(row, 1, rules.club_wage(40, 1), rules.goal_bonus(0), 0) <= 0:
            yield file, name, "costs nothing for a beginner"
    contents = drinks["LightningPack"].get("ContentIds", [])
    if len(contents) != 4 or set(contents) - drinks.keys():
        yield file, "LightningPack", "must hold four drinks"
    if drinks["LightningPack"]["Price"] != 3 * drinks["Lightning"]["Price"]:
        yield file, "LightningPack", "must cost as much as three of its drinks"


def check_coins(shop):
    last = 1
    for name, row in shop["Coins"].items():
        coins = row["Amount"] * COINS_PER_UNIT
        if name != f"{row['Amount']}Coins":
            yield shop_file("Coins"), name, f"holds {row['Amount']}"
        if row["Price"] > rules.gems_for_missing_coins(coins):
            yield shop_file("Coins"), name, "costs more than the game asks when somebody lacks as many coins"
        if row["Price"] / coins >= last:
            yield shop_file("Coins"), name, "is no cheaper by the coin than the smaller bundle"
        last = row["Price"] / coins


def check_appearance(shop):
    file, items = shop_file("Appearance"), shop["Appearance"]
    for name in FREE_CLOTHES + KITS:
        if name not in items:
            yield file, name, "is missing"
    for name, row in items.items():
        sold = row["LockReason"] == "Shop"
        if not 0 <= row["Category"] <= 7 or row["Category"] == SHIRT_NUMBER:
            yield file, name, f"has category {row['Category']}"
        if row["Rarity"] not in RARITIES or row["LockReason"] not in LOCK_REASONS:
            yield file, name, f"has rarity {row['Rarity']} and lock reason {row['LockReason']}"
        if name != (TATTOO_PREFIX if row["Category"] == TATTOO else "") + row["SpriteAndModelId"]:
            yield file, name, f"does not fit its model {row['SpriteAndModelId']}"
        if name == HIDDEN_CLOTHES:
            yield file, name, "is never shown"
        if row["UnlockLikes"]:
            yield file, name, "needs likes, which nobody can get"
        if (row["UnlockLevel"] == 0) != (sold and row["Price"] == 0):
            yield file, name, "must be free at level 0 or have a higher level: level 0 means that everybody owns it"
        if sold and any(part in name for part in SPECIAL_CLOTHES):
            yield file, name, "has a name that the game keeps for gifts"
        if row["NeedGems"] and not sold or row["UnlockLevel"] > MAX_LEVEL:
            yield file, name, "can never be bought"
    for name in FREE_CLOTHES:
        if name in items and items[name]["UnlockLevel"]:
            yield file, name, "is worn from the start and must be free"
    for level in range(1, MAX_LEVEL + 1):
        if not any(row["UnlockLevel"] == level and row["LockReason"] == "Shop" for row in items.values()):
            yield file, f"level {level}", "brings nothing new to wear"


# Crates, boxes, packs.

def check_crates(shop, tables):
    file = "CrateDropTables.json"
    for crate in [*rules.CRATE_PRICES, "OnlineCrate"]:
        nodes = tables.get(crate, {}).get("Nodes", [])
        if sum(node["Weight"] > 0 for node in nodes) < rules.CRATE_GIFTS:
            yield file, crate, f"needs at least {rules.CRATE_GIFTS} items"
        for name, times in Counter(node["ResultItem"] for node in nodes).items():
            if times > 1:
                yield file, f"{crate} {name}", "is there twice, so that one crate could give it twice"
            wanted = crate_item(name, shop)
            taken_for = next((kind for word, kind in CRATE_WORDS if word in name),
                             "Luxury" if name in shop["Luxury"] else "Appearance")
            if wanted != taken_for:
                yield file, f"{crate} {name}", f"is {wanted or 'unknown'}, but the game takes it for {taken_for}"
            elif wanted in ("Coins", "Gems") and not 0 < rules.amounts(name)[0] <= rules.amounts(name)[1]:
                yield file, f"{crate} {name}", "needs its lower amount first"
    bundle = next(iter(shop["Coins"].values()))
    for crate, price in rules.CRATE_PRICES.items():
        most = price * bundle["Amount"] * COINS_PER_UNIT / bundle["Price"]
        for name in (node["ResultItem"] for node in tables[crate]["Nodes"]):
            if name.endswith("Coins") and rules.amounts(name)[1] > most:
                yield file, f"{crate} {name}", f"is more than the {most:.0f} coins that the shop sells for its price"
        back = gems_back(tables[crate]["Nodes"], shop)
        if back > MOST_GEMS_BACK * price:
            yield file, crate, f"gives back {back:.0f} of its {price} gems to somebody who owns everything"
    dropped = {node["ResultItem"] for table in tables.values() for node in table["Nodes"]}
    for name in rules.TACTICS:
        if name not in dropped:
            yield file, name, "is in no crate, so nobody can get it"
    for name, row in shop["Appearance"].items():
        if ("Crates" in row["LockReason"]) != (name in dropped):
            place = "in a crate" if name in dropped else "in no crate"
            yield file, name, f"is {place}, but its lock reason is {row['LockReason']}"


def crate_item(name, shop):
    """What the item is meant to be, or nothing."""
    if re.fullmatch(r"\d+(-\d+)?(Coins|Gems)", name):
        return name.lstrip("-0123456789")
    if re.fullmatch(r"\d+Energy(24)?", name):
        return name.lstrip("0123456789")
    if name in rules.TACTICS:
        return "Tactic"
    kind = next((kind for kind in shop if name in shop[kind]), None)
    if kind == "Drinks":
        return "Booster" if name.startswith("BoosterXP") else "Drink"
    return kind if kind not in ("Boots", "Coins", "Energy") else None


def gems_back(nodes, shop):
    """About what a crate gives when every wearable item is a duplicate."""
    gems = weight = 0
    for node in nodes:
        name = node["ResultItem"]
        worth = sum(rules.amounts(name)) / 2 if name.endswith("Gems") else \
            shop["Appearance"].get(name, {}).get("DuplicatedRewardHC", 0)
        gems += worth * node["Weight"]
        weight += node["Weight"]
    return rules.CRATE_GIFTS * gems / weight


def check_boxes(shop):
    for file in ("RewardsA", "RewardsB"):
        lines = place(file).read_text(encoding="utf-8").split("\n")
        if sum("*" in line for line in lines) != 1 or "*" in lines[-1]:
            yield file, "-", "needs one line * where it starts again, and a gift after it"
        for number, line in enumerate(lines, 1):
            if "*" in line:
                continue
            wages, gift, item = (line.split(",") + ["", ""])[:3]
            if not re.fullmatch(r"\d+(\.\d+)?", wages) or float(wages) <= 0:
                yield file, f"line {number}", "must begin with a part of the wage"
            if gift and not is_box_gift(gift, item, shop):
                yield file, f"line {number}", f"has an unknown gift {gift} {item}"


def is_box_gift(gift, item, shop):
    return {"Helper": f"Agent{item}" in shop["Agent"] and f"Train{item}" in shop["Trainer"],
            "Agent": f"Agent{item}" in shop["Agent"], "Trainer": f"Train{item}" in shop["Trainer"],
            "Luxury": item == "R1" or item in shop["Luxury"], "R": item in ("1", "2"),
            "EnergyBuff": item.isdecimal()}.get(gift, False)


def check_packs(shop, packs):
    file = "Data_Packs.txt"
    prices = rules.read_json("StorePrices.json")
    for id, times in Counter(pack["Id"] for pack in packs).items():
        if times > 1:
            yield file, id, "is there twice"
    if sum("STARTER_PACK" in pack["Id"] for pack in packs) != 1:
        yield file, "-", "needs one starter pack"
    for pack in packs:
        id, kinds = pack["Id"], [content["ItemType"] for content in pack["Content"]]
        if pack["StoreId"] not in prices:
            yield file, id, "has no price in the store"
        if pack["Duration"] < 1 or not 1 <= pack["Level"] <= MAX_LEVEL or not 0 < int(pack["Percent"]) < 100:
            yield file, id, "needs a duration, a level from 1 to 20 and a discount"
        if not 2 <= len(kinds) <= 4 or len(set(kinds)) < len(kinds) or "GEMS" not in kinds:
            yield file, id, "needs two to four different kinds of content, one of them gems"
        gems = sum(int(content["ItemValue"]) for content in pack["Content"] if content["ItemType"] == "GEMS")
        if any(gems * coins["Amount"] * COINS_PER_UNIT / coins["Price"] > int(prices.get(pack["StoreId"], 0))
               for coins in shop["Coins"].values()):
            yield file, id, "costs less than its gems buy in coins"
        for content in pack["Content"]:
            kind, value = content["ItemType"], content["ItemValue"]
            if value == "EpicLevelBoots":       # those of the player's level
                continue
            if not (value.isdecimal() if kind in PACK_AMOUNTS else value in shop.get(PACK_CONTENTS.get(kind), ())):
                yield file, id, f"holds an unknown {kind} {value}"
            elif kind == "APPEARANCE" and "Bundles" not in shop["Appearance"][value]["LockReason"]:
                yield file, id, f"holds {value}, whose lock reason does not speak of packs"


# Achievements and the start.

def check_achievements(achievements):
    file = "Data_Achievements.txt"
    for id, times in Counter(row["ID"] for row in achievements).items():
        if times > 1 or id in UNUSED_ACHIEVEMENTS:
            yield file, id, "is there twice" if times > 1 else "is skipped by the game"
    for row in achievements:
        id, steps, count = row["ID"], row["Steps"], row["MaxSteps"]
        if row["ExtraParam"] not in PARAMETERS.get(row["Type"], ()):
            yield file, id, f"has an unknown kind {row['Type']} {row['ExtraParam']}"
            continue
        if count < 1 or any(len(row[column]) != count for column in ("Steps", "ExpReward", *REWARDS)):
            yield file, id, "needs an entry in every list for each of its steps"
            continue
        if row["Type"] in ONE_STEP and count > 1:
            yield file, id, "must have one step: all would be reached at once"
        elif row["Type"] not in ONE_STEP and (steps[0] < 1 or steps != sorted(set(steps))):
            yield file, id, "needs steps that rise from at least 1"
        for step in range(count):
            if row["ExpReward"][step] < 1 or sum(row[column][step] > 0 for column in REWARDS) != 1:
                yield file, id, f"step {step + 1} must pay experience and one of coins, energy and gems"
            if row["EnergyReward"][step] > 1:
                yield file, id, f"step {step + 1} pays more energy than the one piece that its row shows"
    kinds = {row["Type"] for row in achievements}
    for kind in PARAMETERS.keys() - kinds:
        yield file, "-", f"has nothing for {kind}"


def check_start(shop, player, achievements):
    file, (energy, level, experience, _, coins, gems) = "Data_PlayerStats.txt", player
    if energy != rules.MAX_ENERGY or level != 1 or experience:
        yield file, "-", "a career must start rested and at the very beginning"
    earned = coins + 2 * rules.FIRST_WAGE
    if "TutoBoots1" in shop["Boots"] and earned < rules.price(shop["Boots"]["TutoBoots1"]):
        yield file, "-", f"after two matches there are {earned} coins, too few for the first boots"
    if gems < shop["Energy"]["EnergyFull"]["Price"]:
        yield file, "-", "the first gems must buy a full rest"
    most = FIRST_MATCHES * (BEST_MATCH + DRILLS_A_MATCH * rules.DRILL_EXPERIENCE[0]) \
        + sum(row["ExpReward"][0] for row in achievements
              if row["Type"] in REACHED_IN_FIRST_MATCHES and row["ExtraParam"] not in LATE_RELATIONS)
    if most >= sum(rules.EXPERIENCE[:2]):
        yield "Data_Achievements.txt", "-", f"with {most} experience, level 3 can come within the first three matches"


def check_texts(shop, packs, achievements):
    with open(place("texts.csv"), encoding="utf-8", newline="") as file:
        texts = {row["KEY"]: row["English"] for row in csv.DictReader(file)}
    used = defaultdict(set)
    for kind in ("Boots", "Appearance"):
        for name, row in shop[kind].items():
            used[row["Localization"]].add((shop_file(kind), name))
    for pack in packs:
        if "TitleKey" in pack:
            used[pack["TitleKey"]].add(("Data_Packs.txt", pack["Id"]))
    for row in achievements:
        used[row["Description"]].add(("Data_Achievements.txt", row["ID"]))
        if row["Type"] in HAS_SINGULAR:
            used[row["Description"] + "1"].add(("Data_Achievements.txt", row["ID"]))
        counted = row["Type"] not in ONE_STEP | {"SocialMaxed"}
        if counted != ("$value" in texts.get(row["Description"], "$value" * counted)):
            yield "texts.csv", row["Description"], "needs $value" if counted else "must not have $value"
    for key, places in used.items():
        if key not in texts.keys() | GAME_TEXTS:
            yield *min(places, key=str), f"has no text {key}"
    for key, text in texts.items():
        if key not in used or not text:
            yield "texts.csv", key, "is never used" if text else "is empty"


def check_plan():
    for file, text in make_tables():
        if not place(file).exists() or place(file).read_text(encoding="utf-8") != text:
            yield file, "-", "differs from plan/: run make_economy.py"


def find_faults():
    faults = list(check_format())
    if faults:                  # everything else needs readable rows
        return faults
    shop, player = rules.read_shop(), rules.read_player()
    packs, achievements = (rules.read_json(file) for file in ("Data_Packs.txt", "Data_Achievements.txt"))
    crates = rules.read_json("CrateDropTables.json")["Tables"]
    for check in (check_names, check_prices, check_boots, check_choice_of_boots, check_staff, check_luxury,
                  check_energy_and_drinks, check_coins, check_appearance):
        faults += check(shop)
    return [*faults, *check_crates(shop, crates), *check_boxes(shop), *check_packs(shop, packs),
            *check_achievements(achievements), *check_start(shop, player, achievements),
            *check_texts(shop, packs, achievements), *check_plan()]


def main():
    faults = find_faults()
    for file, row, text in faults:
        print(f"{file}: {row}: {text}")
    if faults:
        sys.exit(1)
    print("No fault.")


if __name__ == "__main__":
    main()
