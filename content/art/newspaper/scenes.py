#!/usr/bin/env python3
"""Draws the places where the newspaper's pictures are taken, besides the stadium.

    python3 scenes.py    # -> Assets/ArtRes/Textures/Newspaper/*.svg
"""
import random
from pathlib import Path

FOLDER = Path(__file__).resolve().parents[2] / "Assets/ArtRes/Textures/Newspaper"
WIDTH, HEIGHT = 952, 524


def gradient(name, *stops, sideways=False):
    colours = "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in stops)
    return f'<linearGradient id="{name}" x2="{int(sideways)}" y2="{int(not sideways)}">{colours}</linearGradient>'


def blur(name, pixels):
    return f'<filter id="{name}" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="{pixels}"/></filter>'


def area(top, height, paint):
    return f'<rect y="{top}" width="{WIDTH}" height="{height}" fill="{paint}"/>'


def far(shapes):
    """Out of focus."""
    return f'<g filter="url(#far)">{shapes}</g>'


def lights(luck, count, colours, top, bottom, smallest=10, largest=34):
    return "".join(
        f'<circle cx="{luck.randint(0, WIDTH)}" cy="{luck.randint(top, bottom)}" r="{luck.randint(smallest, largest)}"'
        f' fill="{luck.choice(colours)}" opacity="{luck.uniform(0.18, 0.6):.2f}"/>'
        for _ in range(count))


def town():
    """For what he buys: the evening town, and a lit place in front of it."""
    luck, houses, x = random.Random(3), "", -10
    while x < WIDTH:
        width, height = luck.randint(46, 92), luck.randint(90, 230)
        houses += f'<rect x="{x}" y="{350 - height}" width="{width}" height="{height + 10}" fill="{luck.choice(["#3B2F63", "#4A3569", "#57396B"])}"/>'
        houses += "".join(
            f'<rect x="{column}" y="{row}" width="9" height="12" fill="#FFE2A0" opacity="0.85"/>'
            for row in range(364 - height, 336, 24) for column in range(x + 10, x + width - 10, 18) if luck.random() < 0.55)
        x += width + luck.randint(2, 12)
    return (gradient("sky", (0, "#2B2A6B"), (0.55, "#C7567E"), (1, "#FFC27A")) + gradient("floor", (0, "#6B3E63"), (1, "#2C1B3D"))
            + blur("far", 3) + blur("soft", 16),
            area(0, HEIGHT, "url(#sky)") + far(houses) + area(346, 180, "url(#floor)")
            + '<ellipse cx="690" cy="455" rx="270" ry="52" fill="#FFF2C9" opacity="0.45" filter="url(#soft)"/>'
            + far(lights(luck, 16, ["#FFD98A", "#FF9E7A", "#FFF4D6"], 300, 380, 8, 22)))


def casino():
    """For money that should not be there."""
    bulbs = "".join(f'<circle cx="{x}" cy="{y}" r="9" fill="#FFE27A"/>' for y in (46, 150) for x in range(20, WIDTH, 44))
    return (gradient("wall", (0, "#3A0B4E"), (1, "#14062B")) + gradient("table", (0, "#0E6B3F"), (1, "#064027")) + blur("far", 5),
            area(0, HEIGHT, "url(#wall)")
            + far(f'<rect y="34" width="{WIDTH}" height="128" fill="#8E1F6B" opacity="0.7"/>' + bulbs
                  + lights(random.Random(8), 34, ["#FF4FA0", "#FFC84A", "#59D0FF", "#B45CFF"], 180, 400))
            + area(400, 130, "url(#table)"))


def gala():
    """For cups and awards."""
    folds = "".join(f'<rect x="{x}" width="34" height="430" fill="url(#fold)"/>' for x in range(0, WIDTH, 34))
    beams = "".join(f'<polygon points="{points}" fill="#FFF9D8" opacity="0.32" filter="url(#soft)"/>'
                    for points in ("120,-10 170,-10 560,440 260,440", "832,-10 782,-10 420,440 860,440"))
    return (gradient("fold", (0, "#8E1230"), (0.5, "#D32B4B"), (1, "#7A0E28"), sideways=True)
            + gradient("stage", (0, "#7A4A12"), (1, "#3B2006")) + blur("far", 1.5) + blur("soft", 14),
            far(folds) + beams + area(424, 100, "url(#stage)")
            + '<ellipse cx="480" cy="470" rx="430" ry="44" fill="#FFE9A6" opacity="0.5" filter="url(#soft)"/>')


def dressing_room():
    """For trouble with the people around him."""
    lockers = "".join(
        f'<rect x="{x}" y="60" width="128" height="330" rx="6" fill="{"#5F86A8" if number % 2 else "#557A9B"}"/>'
        f'<rect x="{x + 14}" y="84" width="100" height="8" fill="#3C5A76"/><rect x="{x + 14}" y="102" width="100" height="8" fill="#3C5A76"/>'
        f'<circle cx="{x + 108}" cy="230" r="7" fill="#D8E4EE"/>'
        for number, x in enumerate(range(-20, WIDTH, 136)))
    return (gradient("wall", (0, "#8FAEC6"), (1, "#3E5A73")) + gradient("floor", (0, "#4A5F72"), (1, "#2B3B4A"))
            + blur("far", 3) + blur("soft", 18),
            area(0, HEIGHT, "url(#wall)") + far(lockers + area(372, 26, "#C98B4E") + area(398, 10, "#8C5A2C"))
            + area(430, 100, "url(#floor)")
            + '<ellipse cx="476" cy="20" rx="420" ry="60" fill="#EAF6FF" opacity="0.5" filter="url(#soft)"/>')


def village():
    """For news of other clubs."""
    luck = random.Random(5)
    trees = ""
    for x in range(-10, WIDTH, 58):
        height = luck.randint(54, 96)
        trees += f'<circle cx="{x + luck.randint(-8, 8)}" cy="{300 - height * 0.4:.0f}" r="{height * 0.55:.0f}" fill="{luck.choice(["#2E8B45", "#3BA04F", "#278040"])}"/>'
    clouds = "".join(f'<ellipse cx="{x}" cy="{y}" rx="{width}" ry="{height}" fill="#FFFFFF" opacity="0.9"/>' for x, y, width, height in
                     ((180, 90, 90, 26), (240, 74, 60, 30), (700, 120, 110, 24), (650, 104, 56, 30)))
    hut = ('<rect x="560" y="214" width="200" height="92" fill="#F1E2C4"/><polygon points="540,216 780,216 745,168 575,168" fill="#C9472F"/>'
           '<rect x="590" y="240" width="34" height="30" fill="#6FB4DE"/><rect x="690" y="240" width="34" height="66" fill="#8C5A2C"/>')
    return (gradient("sky", (0, "#5FB8F2"), (1, "#D9F1FF")) + gradient("grass", (0, "#6CCB4B"), (1, "#2F9A32")) + blur("far", 1.6),
            area(0, HEIGHT, "url(#sky)")
            + far(clouds + f'<path d="M0 290 Q220 180 470 270 T{WIDTH} 240 V330 H0Z" fill="#7CC47B"/>' + trees + hut)
            + area(304, 220, "url(#grass)")
            + f'<path d="M0 420 H{WIDTH} M70 330 V250 H300 V330" fill="none" stroke="#FFFFFF" stroke-width="7" opacity="0.9"/>')


def road():
    """For those who may leave, and for those who take the bus."""
    hills = "".join(f'<path d="{path}" fill="{colour}"/>' for path, colour in (
        (f"M0 280 Q240 200 480 262 T{WIDTH} 250 V340 H0Z", "#6E8FB8"), (f"M0 306 Q300 250 560 300 T{WIDTH} 290 V360 H0Z", "#4F9A63")))
    marks = "".join(f'<polygon points="{points}" fill="#FFF6D6"/>' for points in (
        "646,340 654,340 657,362 643,362", "641,380 659,380 664,416 636,416", "633,440 667,440 676,500 624,500"))
    return (gradient("sky", (0, "#4E7FC4"), (0.6, "#FFC58F"), (1, "#FFE6B8")) + blur("far", 3),
            area(0, HEIGHT, "url(#sky)") + far('<circle cx="650" cy="250" r="86" fill="#FFF1B8"/>' + hills) + area(326, 200, "#5FAE55")
            + '<polygon points="610,326 690,326 1010,524 330,524" fill="#59636E"/>' + marks)


if __name__ == "__main__":
    for name, draw in {"Town": town, "Casino": casino, "Gala": gala, "DressingRoom": dressing_room, "Village": village, "Road": road}.items():
        paints, shapes = draw()
        (FOLDER / f"{name}.svg").write_text(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}"><defs>{paints}</defs>{shapes}</svg>\n')
