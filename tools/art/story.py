#!/usr/bin/env python3
"""Draws what the story player puts around its scenes, into content/pictures/story: weather, rocks and speed lines, an
old film, the signs of moods, and the shade below the words."""
import random

from drawing import *

FOLDER = CONTENT / "pictures/story"
PI = math.pi


def tile(name, size, paint, seed=1):
    """A picture that is repeated: what sticks out at one edge comes in at the other."""
    d = Drawing(size, size)
    for shift_x in (-size, 0, size):
        for shift_y in (-size, 0, size):
            with d.moved(f"translate({shift_x} {shift_y})"):
                paint(d, random.Random(seed))
    d.save(FOLDER / f"{name}.svg")


def rain(d, chance):
    for _ in range(26):
        x, y, length = chance.randrange(512), chance.randrange(512), chance.randint(50, 120)
        d.line(f"M{x} {y}v{length}", "#D8E8FF", chance.choice([1.5, 2.2, 3]),
               chance.choice([0.25, 0.45, 0.7]))


def rocks(d, chance):
    for _ in range(9):
        x, y, size = chance.randrange(640), chance.randrange(640), chance.randint(12, 44)
        corners = [(x + size * chance.uniform(0.7, 1.1) * math.sin(i * PI / 3.5),
                    y + size * chance.uniform(0.7, 1.1) * math.cos(i * PI / 3.5)) for i in range(7)]
        d.solid(polygon(corners), chance.choice(["#7A6C68", "#8C7C70", "#665C62"]), 0.35)


def film(d, chance):
    for y in range(0, 64, 4):
        d.flat(f"M0 {y}H64v1.6H0Z", "#000000", 0.16)


def lines():
    """From the edges towards the middle, which stays free."""
    chance, d = random.Random(3), Drawing(1280, 640)
    for _ in range(120):
        angle, width = chance.uniform(0, 2 * PI), chance.uniform(0.004, 0.018)
        inner = chance.uniform(0.62, 0.95)
        points = [(640 + 1000 * math.cos(angle + side), 320 + 700 * math.sin(angle + side)) for side in (-width, width)]
        points.append((640 + 560 * inner * math.cos(angle), 320 + 300 * inner * math.sin(angle)))
        d.flat(polygon(points), "#FFFFFF", 0.85)
    d.save(FOLDER / "lines.svg")


def aura():
    chance, d = random.Random(5), Drawing(900, 1100)
    d.flat(oval(450, 700, 440, 420), d.gradient(("#1A0830", 0.95), ("#2C0C4C", 0.7), ("#2C0C4C", 0), radial=True))
    for i in range(17):
        x = 60 + i * 49 + chance.randint(-14, 14)
        height = 380 + 560 * math.sin(PI * i / 16) * chance.uniform(0.7, 1)
        top = 1090 - height
        d.flat(f"M{x - 60} 1100Q{x - 70} {top + height * 0.5:.0f} {x + chance.randint(-30, 30)} {top:.0f}"
               f"Q{x + 60} {top + height * 0.45:.0f} {x + 60} 1100Z",
               d.gradient(("#6C2CB0", 0), ("#4A1880", 0.55), ("#12041E", 0.9)))
    d.save(FOLDER / "aura.svg")


def shade():
    d = Drawing(8, 330)
    d.flat("M0 0H8V330H0Z", d.gradient(("#FFFFFF", 0), ("#FFFFFF", 0.72), ("#FFFFFF", 0.92), ("#FFFFFF", 1)))
    d.save(FOLDER / "shade.svg")


DROP = "M64 14Q98 62 92 84A29 29 0 0 1 36 84Q30 62 64 14Z"


def drop(d, x=0, y=0, size=1.0):
    with d.moved(f"translate({x} {y}) scale({size})"):
        d.solid(DROP, "#9CD4FF", 0.4)
        d.flat(oval(52, 84, 7, 11), "#FFFFFF", 0.8)


def puff(d, *places):
    for x, y, size in places:
        d.solid(oval(x, y, size), "#F4F4FA", 0.12)


def cross(d):
    """The vein of somebody who is angry."""
    for turn in range(4):
        with d.moved(f"rotate({turn * 90} 64 64)"):
            d.line("M74 20Q76 50 108 54", "#5C0C1C", 17)
            d.line("M74 20Q76 50 108 54", "#F0485A", 9)


def word(d, path, colour, dot=None):
    for width, paint in ((26, "#FFFFFF"), (16, colour)):
        d.line(path, paint, width)
        if dot:
            d.flat(oval(*dot, width * 0.62), paint)


def balloon(d, *dots):
    d.solid("M20 20H108A14 14 0 0 1 120 34V78A14 14 0 0 1 108 92H66L44 114L46 92H20A14 14 0 0 1 8 78V34A14 14 0 0 1 20 20Z",
            "#FFFFFF", 0.05)
    for x in dots:
        d.flat(oval(x, 56, 8), "#4A5478")


def note(d):
    d.line("M52 92V30L96 20V80", "#3A4C9C", 9)
    d.solid(oval(41, 92, 14, 11), "#6C8CF0")
    d.solid(oval(85, 81, 14, 11), "#6C8CF0")


SIGNS = {
    "embarrassed": drop,
    "panic": lambda d: (drop(d, 6, 40, 0.5), drop(d, 44, 0, 0.62), drop(d, 74, 52, 0.42)),
    "sigh": lambda d: puff(d, (44, 82, 26), (76, 66, 20), (98, 46, 12)),
    "angrysmoke": lambda d: (puff(d, (34, 70, 22), (64, 52, 28), (96, 70, 22), (64, 80, 24)), d.line("M46 70l36 0", "#F0485A", 5)),
    "angry": cross,
    "surprised": lambda d: [word(d, f"M{x} 22L{x + shift} 72", "#F0485A", (x + shift, 104)) for x, shift in ((46, 2), (82, 2))],
    "exclamation": lambda d: word(d, "M64 20V74", "#F5A020", (64, 106)),
    "flustrered": lambda d: [d.line(f"M{x} 30q14 16 0 32t0 32", "#4F86F7", 8) for x in (36, 62, 88)],
    "blink": lambda d: [d.solid(star(x, y, size, size / 3.4, 4), "#BFE4FF", 0.2) for x, y, size in ((44, 48, 30), (92, 84, 22))],
    "question": lambda d: word(d, "M40 44Q40 18 64 18Q90 18 90 42Q90 58 66 64V78", "#4F86F7", (66, 106)),
    "thinking": lambda d: balloon(d, 36, 64, 92),
    "twinkling": lambda d: [d.solid(star(x, y, size, size / 3.4, 4), "#FFE070", 0.2) for x, y, size in ((50, 70, 44), (96, 34, 24), (98, 98, 16))],
    "excited": lambda d: d.solid("M64 108Q14 70 18 44Q24 18 48 22Q60 26 64 40Q68 26 80 22Q104 18 110 44Q114 70 64 108Z", "#FF7CA8"),
    "frustrating": lambda d: d.line("M20 70Q34 20 56 52T44 92T84 40T74 98T112 60", "#3A3048", 9),
    "lol": lambda d: (note(d), d.line("M18 40l-10-12M26 24l-4-14", "#6C8CF0", 6)),
    "beep": lambda d: (d.flat("M8 44H120V84H8Z", "#1C1830"), d.line("M20 64H108", "#FF5C6C", 8)),
}


def main():
    tile("rain", 512, rain)
    tile("rocks", 640, rocks, 4)
    tile("film", 64, film)
    lines()
    aura()
    shade()
    for name, paint in SIGNS.items():
        d = Drawing(128, 128, outline=4)
        paint(d)
        d.save(FOLDER / f"{name}.svg")


if __name__ == "__main__":
    main()
