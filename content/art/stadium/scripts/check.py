"""Checks the finished models against the game's numbers and a phone's limits. Needs only Python 3."""
import json
import os
import struct
import sys

MODELS = os.path.join(os.path.dirname(os.path.abspath(__file__)), *[".."] * 3, "Assets", "ArtRes", "Models", "Stadium")
MAX_BYTES, MAX_TRIANGLES = 2_000_000, 40_000
MATCH = ("pitch", "goal", "sky", "stadium", "ball")
NEEDED = {"goal": ["Goal_Post_Left", "Goal_Post_Right", "Goal_Bar", "Goal_Net"], "targets": ["Diana", "Aro"],
          "cups": [f"Item_Cup_{n:02d}" for n in range(1, 9)], "podium": ["Podium", "Pedestal"],
          "stadium": ["Banderas", "BanderasAnim", "Boards_Scrolling", "Crowd_1", "Corner_Flags"]}
# Model, node, axis (0 across, 1 up, 2 along), smallest and largest place in the world.
PLACES = [("pitch", "Pitch_Lines", 0, -145.5, 145.5), ("pitch", "Pitch_Lines", 2, -86.5, 360.5),
          ("goal", "Goal_Post_Left", 0, -15.765, -15.085), ("goal", "Goal_Post_Right", 0, 15.085, 15.765),
          ("goal", "Goal_Bar", 1, 10.16, 10.84), ("goal", "Goal_Bar", 2, -84.34, -83.66),
          ("goal", "Goal_Net", 2, -95.0, -84.204), ("ball", "Ball", 1, -0.45, 0.45)]


def read(name):
    with open(os.path.join(MODELS, name + ".glb"), "rb") as file:
        data = file.read()
    return json.loads(data[20:20 + struct.unpack("<I", data[12:16])[0]]), len(data)


def triangles(model):
    return sum(model["accessors"][p["indices"]]["count"] // 3
               for node in model["nodes"] if "mesh" in node for p in model["meshes"][node["mesh"]]["primitives"])


def span(model, name, axis):
    node = next(n for n in model["nodes"] if n["name"] == name)
    boxes = [model["accessors"][p["attributes"]["POSITION"]] for p in model["meshes"][node["mesh"]]["primitives"]]
    move = node.get("translation", (0, 0, 0))[axis]
    return min(b["min"][axis] for b in boxes) + move, max(b["max"][axis] for b in boxes) + move


def main():
    faults = []
    models = {os.path.splitext(f)[0]: read(os.path.splitext(f)[0]) for f in sorted(os.listdir(MODELS)) if f.endswith(".glb")}
    for name, (_, size) in models.items():
        if size > MAX_BYTES:
            faults.append(f"{name}.glb has {size} bytes, allowed are {MAX_BYTES}")
    total = sum(triangles(models[name][0]) for name in MATCH)
    if total > MAX_TRIANGLES:
        faults.append(f"a match draws {total} triangles, allowed are {MAX_TRIANGLES}")
    for name, nodes in NEEDED.items():
        present = {node["name"] for node in models[name][0]["nodes"]}
        faults += [f"{name}.glb lacks {node}" for node in nodes if node not in present]
    for name, node, axis, low, high in PLACES:
        found = span(models[name][0], node, axis)
        if max(abs(found[0] - low), abs(found[1] - high)) > 0.05:
            faults.append(f"{node} reaches from {found[0]:.3f} to {found[1]:.3f} along {'xyz'[axis]}, not {low} to {high}")
    print("\n".join(faults) if faults else f"All models fit; a match draws {total} triangles.")
    sys.exit(bool(faults))


if __name__ == "__main__":
    main()
