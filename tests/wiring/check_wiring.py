#!/usr/bin/env python3
"""Finds what is built and never reached, and what is asked for and absent.

    python3 tests/wiring/check_wiring.py

Names every component that is on no template and made by no code, every message that nothing shows, every achievement that
nobody reaches, every event that no list offers, every text key that is used and absent or present and unused, every
header that looks up a layer, every class that lies on two, and every manager that content could bring a second time. What sleeps on purpose stands in
dormant.txt, with its reason.
"""
import csv
import fnmatch
import json
import re
import sys
from pathlib import Path

HERE = Path(__file__).resolve().parent
ROOT = HERE.parent.parent
TEXTS = "content/Assets/ArtRes/StaticAssets/Localization.txt"
EVENTS = "content/Assets/ArtRes/GameRes/data/Data_Challenges.txt"
# Each may use those before it.
FLOORS = ["system", "career", "widgets", "pitch", "pages"]


def read(*patterns):
    """Path -> text, without comments."""
    comment = re.compile(r'("(?:\\.|[^"\\\n])*")|//.*|<!--[\s\S]*?-->')
    return {str(path.relative_to(ROOT)): comment.sub(lambda found: found[1] or "", path.read_text(encoding="utf-8"))
            for pattern in patterns for path in sorted(ROOT.glob(pattern))}


def words(texts, pattern):
    return {word for text in texts.values() for word in re.findall(pattern, text)}


def idle_components(code, templates):
    elements = dict(words(code, r'ENGINE_WIDGET\((\w+), "(\w+)"'))
    components = words(code, r"\nENGINE_(?:COMPONENT|LASTING)\((\w+)\)") | set(elements)
    placed = words(templates, r"<(\w+)")
    used = placed | {name for name, element in elements.items() if element in placed}
    used |= words(code, r"\b(?:Add|GetOrAdd)<(?:\w+::)*(\w+)>")
    bases = {name: re.findall(r"\w+", listed) for name, listed in words(code, r"(?:class|struct) (\w+)(?: final)?\s*:([^{;]*)\{")}
    while more := {base for name in used for base in bases.get(name, [])} - used:
        used |= more
    for name in sorted(components - used):
        yield name, "is on no template and made by no code"


def idle_messages(code):
    shown = words(code, r"[(<](Messages?_\w+)[,>]") | words(code, r"public (Messages?_\w+)")
    for name in sorted(words(code, r"class (Messages?_\w+) : public Message") - shown):
        yield name, "is a message that nothing shows: it needs a row in AllKinds.cpp"


def idle_achievements(code):
    kinds = re.search(r"enum class AchievementTypes \{([^}]*)", code["game/career/Achievements/Achievement.h"])[1]
    asked = re.findall(r"CheckAchievementsCompletion\(\{([^}]*)", code["game/career/Achievements/LogrosMNG.cpp"])
    for name in sorted(set(re.findall(r"\w+", kinds)) - set(re.findall(r"\w+", " ".join(asked)))):
        yield name, "is an achievement that nobody reaches: a check in LogrosMNG.cpp must ask for it"


def idle_events():
    header, *events = json.loads((ROOT / EVENTS).read_text(encoding="utf-8"))
    listed = {name for group in header["EventHeaders"] for name in group["IdChallenge"]}
    for name in sorted({event["IDChallenge"] for event in events} - listed):
        yield name, "is an event that no group of EventHeaders offers"


def passing_managers(code, templates):
    managers = {name for file in ("Career", "Global_ROOT")
                for name in re.findall(r"<([A-Z]\w+)", templates[f"content/Assets/ArtRes/Prefabs/Launch/{file}.xml"])}
    for name in sorted(managers - words(code, r"\nENGINE_LASTING\((\w+)\)")):
        yield name, "is a manager: ENGINE_LASTING keeps content from bringing another"


def text_faults(code, templates):
    with open(ROOT / TEXTS, encoding="utf-8", newline="") as file:
        keys = {row[0] for row in csv.reader(file) if row} - {"KEY"}
    tables = read("content/Assets/**/*.csv", "content/Assets/**/*.json", "content/Assets/ArtRes/GameRes/**/*.txt")
    named = words(code, r'"(K_[^"\s]*)"')
    # Keys that the code completes: with what follows a "+", in the place of "{}", after a final "_", or by a number.
    families = {name: re.sub(r"\{[^}]*\}|(?<=_)$", "*", name) for name in named - keys if re.match(r"K_\w", name)}
    families = {name: family if "*" in family else family + "[0-9]*" for name, family in families.items()}
    families |= {name: name + "*" for name in words(code, r'"(K_\w+)" \+')}
    known = words(code, r'"([\w.]+)"') | words(tables | templates, r"\w+") | words(tables, r"[^,\n]+")
    used = {key for key in keys if key in known or key.removeprefix("K_") in known}
    for name, family in sorted(families.items()):
        members = fnmatch.filter(keys, family)
        used.update(members)
        if not members:
            yield name, "is a key that the code names, and has no text"
    # What goes with a used key: its title, its other wordings, its name in a region.
    while more := {key for key in keys - used if re.sub(r"(_v\d+|_?\d+|_?Info|_Title|_[A-Z]{3})$", "", key) in used}:
        used |= more
    for key in sorted(keys - used):
        yield key, "is a text that nothing shows"


def upward_includes(code):
    for path, text in code.items():
        floor = FLOORS.index(path.split("/")[1]) if path.startswith("game/") else len(FLOORS)
        for asked in re.findall(r'#include "(game/(\w+)/[^"]+)"', text):
            if FLOORS.index(asked[1]) > floor:
                yield path, f"includes {asked[0]}, which lies on a later floor"


def bodies_above(code):
    """A class whose methods lie on two floors."""
    floors = {name: path.split("/")[1] for path, text in code.items() if re.match(r"game/.*\.h$", path)
              for name in re.findall(r"^(?:class|struct) (\w+)[^;{]*\{", text, re.M)}
    for path, text in code.items():
        for name, method in re.findall(r"^[^\s#(=]\S* ?[^(=;\n]*?(\w+)::(~?\w+)\(", text, re.M) if path.endswith(".cpp") else ():
            floor = path.split("/")[1]
            if path.startswith("game/") and floors.get(name, floor) != floor:
                yield path, f"holds {name}::{method}, whose class lies on the floor {floors[name]}"


def dormant():
    """Name -> reason."""
    lines = (HERE / "dormant.txt").read_text(encoding="utf-8").splitlines()
    return {name: reason.strip() for line in lines if line and not line.startswith("#")
            for names, _, reason in [line.partition(":")] for name in names.split()}


def main():
    code = read(*(f"{folder}/**/*.{ending}" for folder in ("app", "engine", "game", "services") for ending in ("h", "cpp")))
    templates = read("content/Assets/**/*.xml", "content/Resources/**/*.xml", "content/Theme/**/*.xml", "content/Gallery/**/*.xml")
    found = [*idle_components(code, templates), *idle_messages(code), *idle_achievements(code),
             *idle_events(), *text_faults(code, templates)]
    excused = dormant()
    faults = [(name, what) for name, what in found if not any(fnmatch.fnmatchcase(name, sleeper) for sleeper in excused)]
    for name, reason in excused.items():
        if not reason or not fnmatch.filter(dict(found), name):
            faults.append((name, "stands in dormant.txt " + ("and isn't dormant" if reason else "without a reason")))
    faults += [*upward_includes(code), *bodies_above(code), *passing_managers(code, templates)]
    for fault in faults:
        print(*fault)
    print(f"{len(faults)} faults" if faults else "No fault.")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main())
