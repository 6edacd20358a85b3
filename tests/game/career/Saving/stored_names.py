#!/usr/bin/env python3
"""Compares the names that the tests' careers have stored with stored_names.txt beside this file, or writes that anew.

It lists the names in each kind of object, with "[]" behind lists, "{}" behind objects, "#" for any number, and "?" behind
what only some have.
"""
import os
import pathlib
import sys

LIST = pathlib.Path(__file__).with_suffix(".txt")


def read(path):
    """Each kind of object with its names, and whether every one has that name."""
    kinds = []
    for line in path.read_text(encoding="utf-8").splitlines():
        if line.startswith("  "):
            kinds[-1][1][line.strip(" ?")] = not line.endswith("?")
        else:
            kinds.append((line, {}))
    return kinds


found = {}
for note in pathlib.Path(sys.argv[1]).iterdir():
    for kind, names in read(note):
        before = found.get(kind, names)
        found[kind] = {name: names.get(name, False) and before.get(name, False) for name in before | names}

if "KICKVANE_RENEW_NAMES" in os.environ:
    LIST.write_text("".join(f"{kind}\n" + "".join(f"  {name}{'' if always else '?'}\n" for name, always in sorted(names.items()))
                            for kind, names in sorted(found.items())), encoding="utf-8")
    sys.exit()

known = dict(read(LIST))
changes = [f"{kind} has the new name {name}" for kind, names in found.items() for name in names if name not in known.get(kind, {})]
changes += [f"{kind} lacks {name}" for kind, names in found.items() for name, always in known.get(kind, {}).items()
            if always and not names.get(name)]
if changes:
    sys.exit("\n".join(sorted(changes)) + """
Careers that exist find their values by these names, and lack a new one: Int(3) reads 3 there.
For a value that is new, or needed no more, write the list anew: KICKVANE_RENEW_NAMES=1 ./test""")
