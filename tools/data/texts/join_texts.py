#!/usr/bin/env python3
"""Joins the texts of all areas into Localization.txt, the table that the game ships.

    python3 join_texts.py
"""
import csv
import io
from pathlib import Path

HERE = Path(__file__).resolve().parent
LANGUAGES = ("English", "Spanish", "German", "French", "Portuguese", "Italian", "Turkish", "Chinese")
HEADER = ["KEY", *LANGUAGES]
CONTENT = HERE.parents[2] / "content"
TABLE = CONTENT / "Assets/ArtRes/StaticAssets/Localization.txt"


def read_rows():
    """Yield file name and cells of every row, headers included."""
    for path in sorted(HERE.glob("*.csv")):
        if path.name != "glossary.csv":
            with open(path, encoding="utf-8", newline="") as file:
                for row in csv.reader(file):
                    yield path.name, row


def joined_table():
    table = io.StringIO()
    csv.writer(table, lineterminator="\n").writerows([HEADER, *(row for _, row in read_rows() if row != HEADER)])
    return table.getvalue()


if __name__ == "__main__":
    TABLE.write_text(joined_table(), encoding="utf-8", newline="\n")
    print(f"{TABLE.name}: {joined_table().count(chr(10)) - 1} texts in {len(LANGUAGES)} languages")
