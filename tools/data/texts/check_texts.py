#!/usr/bin/env python3
"""Finds faults in the texts and prints each with its file, key and language.

    python3 check_texts.py

Each check_... function yields faults as (file, key, what is wrong). They know the keys that the tables of
the world and the economy name.
"""
import csv
import json
import re
import sys
import unicodedata
from collections import Counter

from join_texts import CONTENT, HEADER, HERE, LANGUAGES, TABLE, joined_table, read_rows

ECONOMY = HERE.parent / "economy" / "texts.csv"
# “Avusturya 1. Ligi”: Turkish hangs an ending on the division.
PLACEHOLDER = re.compile(r"\$(?:division|[A-Za-z]+\d?)")
# What the code fills in.
MARKS = {mark for source in (CONTENT.parent / "game").rglob("*.cpp")
         for mark in re.findall(r"\$[A-Za-z]+\d?", source.read_text(encoding="utf-8"))}
COLOUR = re.compile(r"\[(?:[0-9A-Fa-f]{6}|-)\]")
# The game writes a list right behind this text.
ENDS_WITH_BLANK = {"K_Msg_perdidohab"}
# They share a title.
SCANDALS = {"K_CNEWS_Manipulation", "K_CNEWS_Investigation"}
# Letters that a translation may have: a share of the English ones and some more.
LONGER, LETTERS_MORE = 1.4, 12

TEAM = r"\$(?:(?:team|club|offerclub|opposingclub)name|winningteam|losingteam|nation)\b"
# Some of them can be a nation, which comes with its article in French and Italian: “l’équipe de France”.
NATION = r"\$(?:teamname|opposingclubname|winningteam|losingteam|nation)\b"
# In texts whose number is never 1 (or, in K_Week, always), the word after it fits.
NEVER_ONE = re.compile(r"K_(?:Achievement_|Shop_Coins_|Store_Question|DrinkRefund|Luxury_Minutes|Item_Building_|Challenge_LevelTooLow|Training_OpensAt|Weeks?$)")

# The languages that don't write “ ”.
QUOTATION_MARKS = {"Spanish": "«»", "German": "„“", "French": "«»"}
SPELLING = [
    (None, r"['\"]|\.\.\.", "typewriter signs; write ’ … and quotation marks"),
    (None, r"  |^\s|[ \t][,.;:!?…](?!\d)", "a stray blank"),
    ("French", r"(?<!\u00a0)[;!?»]|(?<!\u00a0):(?!\d)|«(?!\u00a0)", "no no-break space at : ; ! ? « »"),
    ("Chinese", r"(?<=[\u4e00-\u9fff])[,;:!?.]|[,;:!?](?=[\u4e00-\u9fff])", "a narrow punctuation mark"),
    ("English", r"\b[Aa]n? \$", "“a” or “an” depends on what is put in"),
    ("Spanish", rf"(?i)\b(?:el|del|al) {TEAM}", "an article before a team"),
    ("German", rf"(?i)\b(?:der|die|das|dem|den|beim|zum|vom) {TEAM}", "an article before a team"),
    ("French", r"(?i)\b(?:de|que|le|la|du|au|se|ne) \$\w*(?:name|team|nation)", "a word that a vowel would shorten"),
    ("Italian", r"(?i)\b(?:il|la|del|della|al|alla|dal|sul|nel) \$", "an article that depends on what is put in"),
    ("Italian", rf"(?i)\b(?:a|di|da|in|su) {NATION}", "a word that joins with a nation’s article"),
    ("Portuguese", rf"(?i)\b(?:a|de|em|por|para|com|contra|e|mas|que) {TEAM}", "no article before a team"),
]


def check_rows(rows):
    places = {}
    for file, row in rows:
        if row == HEADER:
            continue
        key = row[0] if row else "-"
        if len(row) != len(HEADER):
            yield file, key, f"{len(row)} cells, not {len(HEADER)}"
        if key in places:
            yield file, key, f"is in {places[key]} too"
        places.setdefault(key, file)


def text_faults(text, language, end):
    """What is wrong with one text by itself; end is the blank that belongs there."""
    if not text.strip():
        yield "is missing"
        return
    if text != text.rstrip() + end:
        yield "a stray blank at the end"
    for only, pattern, fault in SPELLING:
        if only in (None, language) and re.search(pattern, text):
            yield fault
    if set(text) & set("“”„«»") - set(QUOTATION_MARKS.get(language, "“”")):
        yield "another language’s quotation marks"
    if any(unicodedata.category(letter) in ("Cc", "Cf", "Co", "Cn") for letter in text):
        yield "a control character"
    if unicodedata.normalize("NFC", text) != text:
        yield "accents that are letters of their own"
    if language == "Chinese" and not is_simplified(text):
        yield "a sign that is not simplified Chinese"


def is_simplified(text):
    """The old Chinese character set has no traditional signs."""
    try:
        return bool(text.encode("gb2312"))
    except UnicodeEncodeError:
        return False


def letters(text):
    """Chinese signs are twice as wide."""
    return sum(2 if unicodedata.east_asian_width(letter) in "WF" else 1 for letter in text)


def check_translations(file, key, texts):
    """texts: language -> text, English among them."""
    english = texts["English"]
    for mark in set(PLACEHOLDER.findall(english)) - MARKS:
        yield file, key, f"nothing fills in {mark}"
    for language, text in texts.items():
        end = " " if key in ENDS_WITH_BLANK and language != "Chinese" else ""
        for fault in text_faults(text, language, end):
            yield file, key, f"{language}: {fault}"
        if language not in ("Turkish", "Chinese") and not NEVER_ONE.match(key) and re.search(r"\$value\s\w", text):
            yield file, key, f"{language}: a word after a number that can be 1"
        for name, pattern in (("placeholders", PLACEHOLDER), ("colours", COLOUR)):
            if Counter(pattern.findall(text)) != Counter(pattern.findall(english)):
                yield file, key, f"{language}: other {name} than in English"
        if letters(text) > LONGER * letters(english) + LETTERS_MORE:
            yield file, key, f"{language}: {letters(text)} letters for {letters(english)} English ones"


def highlights():
    """The newspaper's last line: one list of texts a line of the file."""
    for number, line in enumerate((CONTENT / "Resources/Highlights.txt").read_text(encoding="utf-8").splitlines(), 1):
        yield f"line {number}", {entry["LANG"]: entry["TEXT"] for entry in json.loads(line)}


def needed_keys():
    """Yield every key that the game asks for and who names it."""
    for line in (HERE / "keys.txt").read_text(encoding="utf-8").split():
        start, first, last, end = re.fullmatch(r"([^[]+)(?:\[(\d+)-(\d+)\])?(.*)", line).groups()
        for number in range(int(first), int(last) + 1) if first else [""]:
            yield f"{start}{number}{end}", "keys.txt"
    for name, key in (("Nations", "{text key}"), ("Nations", "K_InText_{text key}"), ("Continents", "K_Continent{code}"),
                      ("Competitions", "K_{name}"), ("Competitions", "K_{stage name}")):
        for row in table(CONTENT / f"Assets/ArtRes/GameRes/data/world/{name}.csv"):
            yield key.format(**row), f"{name}.csv"
    for row in table(CONTENT / "Assets/ArtRes/GameRes/data/world/Competitions.csv"):
        region = row["code"][:3]
        if row["name"] == "1" and region != "WLD":
            yield f"K_Region_{region}", "Competitions.csv"
        if row["name"] in ("4", "10", "20"):
            yield f"K_{row['name']}_{region}", "Competitions.csv"
    for row in table(ECONOMY):
        yield row["KEY"], "economy/texts.csv"
    for row in table(ECONOMY.parent / "plan/luxury.csv"):
        if row["kind"] == "vehicle":
            yield f"K_Msg_Prepartido_{row['id']}", "luxury.csv"


def check_stories(texts):
    """The newspaper counts a story's texts, and its titles, up to the first gap."""
    for key in texts:
        if not (story := re.fullmatch(r"(K_CNEWS_[A-Za-z]+)(\d*)(_Title)?", key)):
            continue
        name, number, title = story.groups("")
        if number > "1" and f"{name}{int(number) - 1}{title}" not in texts:
            yield "newspaper.csv", key, "comes after a gap and is never read"
        if not {name + "_Title", name + "1_Title"} & texts.keys() and name not in SCANDALS:
            yield "newspaper.csv", key, "is a story without a title"


def table(path):
    with open(path, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def check_keys(texts):
    for key, file in dict(needed_keys()).items():
        if key not in texts:
            yield file, key, "has no text"
    for row in table(ECONOMY):
        if texts.get(row["KEY"], row)["English"] != row["English"]:
            yield "economy/texts.csv", row["KEY"], f"is “{row['English']}” there: change its lists"


def main():
    rows = list(read_rows())
    faults = list(check_rows(rows))
    if not faults:
        texts = {row[0]: dict(zip(LANGUAGES, row[1:])) for _, row in rows if row != HEADER}
        for file, row in rows:
            if row != HEADER:
                faults += check_translations(file, row[0], texts[row[0]])
        for line, translations in highlights():
            if sorted(translations) != sorted(LANGUAGES):
                faults.append(("Highlights.txt", line, "not exactly one text a language"))
            else:
                faults += check_translations("Highlights.txt", line, translations)
        faults += check_keys(texts)
        faults += check_stories(texts)
        if not TABLE.exists() or TABLE.read_text(encoding="utf-8") != joined_table():
            faults.append((TABLE.name, "-", "is out of date: run join_texts.py"))
    for fault in faults:
        print("{:20} {:30} {}".format(*fault))
    print(f"{len(faults)} faults" if faults else "No fault.")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main())
