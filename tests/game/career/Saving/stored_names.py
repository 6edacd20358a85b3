#!/usr/bin/env python3
"""Compares the names that the tests' careers have stored with stored_names.txt beside this file, or adds them to it.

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

known = dict(read(LIST))
if "KICKVANE_RENEW_NAMES" in os.environ:
    for kind, names in found.items():
        listed = known.setdefault(kind, {})
        for name, always in names.items():
            listed[name] = always and listed.get(name, True)
    LIST.write_text("".join(f"{kind}\n" + "".join(f"  {name}{'' if always else '?'}\n" for name, always in sorted(names.items()))
                            for kind, names in sorted(known.items())), encoding="utf-8")
    unwritten = [f"{kind}: {' '.join(rest)}" for kind, names in sorted(known.items()) if (rest := sorted(names.keys() - found.get(kind, {})))]
    sys.exit("\n".join(["The list has all that is new. No test that ran has written these; take out what is needed no more:", *unwritten])
             if unwritten else 0)

changes = [f"{kind} has the new name {name}" for kind, names in found.items() for name in names if name not in known.get(kind, {})]
changes += [f"{kind} lacks {name}" for kind, names in found.items() for name, always in known.get(kind, {}).items()
            if always and not names.get(name)]
if changes:
    sys.exit("\n".join(sorted(changes)) + """
Careers that exist find their values by these names, and lack a new one: Int(3) reads 3 there.
KICKVANE_RENEW_NAMES=1 ./test adds what is new, and names what can be taken out.""")
