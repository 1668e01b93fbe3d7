#!/usr/bin/env python3
"""Paints the title, the loading screens, the lobby's valley, and the backgrounds and banners that the tables name.

They go into content/pictures as WebP files, by way of rsvg-convert and cwebp. What is there already stays: delete
a picture to have it painted again. A name chooses its view: see NAMES.
"""
import random
import re
import subprocess
import zlib
from dataclasses import dataclass

from drawing import *

WIDTH, HEIGHT = 2560, 1080


@dataclass(frozen=True)
class View:
    sky: tuple  # from the top down to the horizon
    land: str  # the nearest, darkest things
    sun: tuple | None = (1750, 260)  # at night the moon, if there is one
    night: bool = False
    front: str = "valley"
    signs: tuple = ()  # what the signs of the stalls say


SHOPS = "떡집", "부채", "만두", "신발", "국수", "엿", "비단", "찻집", "연"
FINDS = "장갑", "단추", "우산", "숟가락", "그림자", "어제", "모자", "열쇠", "양말"
VIEWS = {
    "night": View(("#070B1E", "#16285C", "#5878BC"), "#080C22", (1790, 250), night=True),
    "day": View(("#4A8CDC", "#9CC8F0", "#E8F4F8"), "#2E6C48", (780, 280), front="meadow"),
    "dawn": View(("#6874B4", "#C4AECC", "#FFD8B4"), "#20244C", (1560, 500), front="lake"),
    "forest": View(("#3C8064", "#A4D4A0", "#E4F4CC"), "#0C3434", (1200, 200), front="forest"),
    "snow": View(("#101C40", "#14546C", "#78C0C8"), "#10304C", (620, 220), night=True, front="snow"),
    "isles": View(("#48286C", "#D070A0", "#FFD09C"), "#3C2058", (980, 620), front="isles"),
    "ember": View(("#280C1C", "#98302C", "#FFA050"), "#240C14", (1300, 470), front="crags"),
    "gloom": View(("#0C0820", "#402470", "#A878C8"), "#140C28", (1280, 270), night=True, front="crags"),
    "gold": View(("#8C5C48", "#F0B060", "#FFF0B8"), "#583418", (1500, 430)),
    # Places of the stories
    "fair at dusk": View(("#3C2C64", "#B85C80", "#FFBC80"), "#2C1C38", (1750, 520), front="fair", signs=SHOPS),
    "fair at night": View(("#0C1238", "#24407C", "#7C90C8"), "#10122C", (1790, 250), night=True, front="fair", signs=SHOPS),
    "fair without names": View(("#0C1238", "#24407C", "#7C90C8"), "#10122C", (1790, 250), night=True, front="fair"),
    "fair at midnight": View(("#04060F", "#0C1638", "#30447C"), "#080A18", (420, 210), night=True, front="fair"),
    "fair at dawn": View(("#5C70AC", "#C4B0CC", "#FFE0C4"), "#3C3C5C", (700, 600), front="fair"),
    "market": View(("#180C34", "#542860", "#D87C50"), "#1C0C28", None, night=True, front="fair", signs=FINDS),
    "market behind a map": View(("#180C34", "#542860", "#D87C50"), "#1C0C28", None, night=True, front="fair"),
    "market's gate": View(("#180C34", "#402458", "#9C5C6C"), "#1C0C28", None, night=True, front="gate"),
    "market's steps": View(("#02030C", "#080E28", "#1C2C54"), "#0A0C1C", None, night=True, front="steps"),
    "tree": View(("#101C48", "#38609C", "#A4C8DC"), "#0C1C30", (1900, 260), night=True, front="tree"),
    "show at the tree": View(("#3C3C80", "#B0708C", "#FFC890"), "#1C1C38", (420, 560), front="show"),
    "wood": View(("#4C2430", "#B05C34", "#F4C078"), "#301810", (1500, 420), front="forest"),
    "gate": View(("#4C80C0", "#A8C8E8", "#F8ECD4"), "#28483C", (760, 300)),
}
NAMES = [("package_day", "dawn"), ("package_week", "forest"), ("package_month", "night"), ("subscribe", "gold"),
         ("package", "day"), ("deal_canna", "isles"), ("story_fair_dusk", "fair at dusk"), ("story_fair_night", "fair at night"),
         ("story_fair_nameless", "fair without names"), ("story_fair_midnight", "fair at midnight"), ("story_fair_dawn", "fair at dawn"), ("story_auction|story_market_street|chapter_normal_02", "market"), ("goblin_market", "market behind a map"),
         ("story_market_gate", "market's gate"), ("story_market_steps", "market's steps"), ("story_tree_show", "show at the tree"),
         ("story_wishing|relay_boss_02|trial", "tree"), ("story_totem_wood", "wood"), ("story_valley_gate|relay_boss_03", "gate"),
         ("seadragon|instance_total|deal_level", "dawn"), ("chapter_hard|position_02", "ember"),
         ("red|arena|pvp|jangseung|relay_boss_01|beads|challenge", "ember"), ("green|forest|seonang|position_03|instance_exp", "forest"),
         ("blue|position_01", "snow"), ("purple|boss|threads", "gloom"), ("gold|attendance", "gold"),
         ("road|cave", "isles"), ("moon|story|prologue|BG_position_04", "night"), ("valley|main|default|training|deal_clear|instance_position_04", "day"),
         ("exp|news", "dawn")]


def ridge(chance, level, height, roughness):
    """A line of hills across the picture, made by halving its parts again and again."""
    heights = [chance.uniform(-height, height) for _ in range(9)]
    for _ in range(5):
        height *= roughness
        middles = [(a + b) / 2 + chance.uniform(-height, height) for a, b in zip(heights, heights[1:])]
        heights = [value for pair in zip(heights, middles) for value in pair] + heights[-1:]
    return [(WIDTH * i / (len(heights) - 1), level + value) for i, value in enumerate(heights)]


def below(line):
    return polygon(line + [(WIDTH, HEIGHT), (0, HEIGHT)])


def pine(chance, x, y, size):
    side = [(size * (0.03 + 0.024 * i) * (0.55 if i % 2 else chance.uniform(0.9, 1.2)), size * (0.86 - i // 2 * 0.17))
            for i in range(10)]
    return polygon([(x, y - size)] + [(x + w, y - h) for w, h in side] + [(x, y + size / 3)] +
                   [(x - w, y - h) for w, h in reversed(side)])


def totem(d, x, y, size, colour, eyes):
    with d.moved(f"translate({x} {y}) scale({size / 100})"):
        d.flat("M-8-72Q-12-88-4-92L-7-102L1-95L5-103L7-92L18-86L8-82L9-72Z", colour)
        for _ in d.both_sides():
            d.flat("M-1-74H9Q22-74 34-84Q34-74 29-72L31-68Q20-60 10-60L12-42L9-40L13-22L10-20L14 12H-1Z", colour)
        for level in -86, -54, -33:
            for side in -4.5, 4.5:
                d.glow(side, level, 7, eyes, 0.6)
                d.flat(oval(side, level, 2.2, 1.1), eyes)


def noise(d, seed, colour, frequency, strength, top, bottom):
    """Clouds or mist in a band that fades at both edges."""
    name = f"n{len(d.body)}"
    area = f'y="{top}" width="{WIDTH}" height="{bottom - top}"'
    fade = d.gradient(("#FFFFFF", 0), "#FFFFFF", ("#FFFFFF", 0))
    d.body.append(f'<filter id="{name}"><feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="4" '
                  f'seed="{seed}"/><feColorMatrix values="0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 {strength} 0 0 0 '
                  f'{-0.45 * strength}"/><feComposite in="SourceGraphic" operator="in"/></filter>'
                  f'<mask id="m{name}"><rect {area} fill="{fade}"/></mask>'
                  f'<g mask="url(#m{name})"><rect {area} fill="{colour}" filter="url(#{name})"/></g>')


def paint_far(d, view, chance):
    haze = view.sky[-1]
    d.flat(box(0, 0, WIDTH, HEIGHT), haze)
    d.flat(box(0, 0, WIDTH, 720), d.gradient(*view.sky))
    for _ in range(260 * view.night):
        d.flat(oval(chance.randrange(WIDTH), round(520 * chance.random() ** 2), chance.choice([1, 1, 1.5, 2.2])),
               "#FFFFFF", round(chance.uniform(0.25, 0.9), 2))
    if view.sun:
        x, y = view.sun
        d.glow(x, y, 520, light(haze, 0.25 if view.night else 0.8), 0.9)
        d.glow(x, y, 190, "#FFFFFF", 0.7)
        d.flat(oval(x, y, 88), "#F4F6FF" if view.night else "#FFFCEC")
        for dx, dy, size in [(-30, -20, 30), (26, 24, 36), (34, -36, 18), (-26, 42, 16)] * view.night:
            d.glow(x + dx, y + dy, size, "#A8B0D8", 0.7)
    if view.front == "snow":
        noise(d, 3, "#60F0B8", "0.009 0.0007", 2.4, 0, 520)
    noise(d, chance.randrange(99), light(haze, 0.1 if view.night else 0.75), "0.0011 0.009",
          1.1 if view.night else 2.8, 20, 620)
    if view.front == "isles":
        return
    rough = 0.56 if view.front in ("crags", "snow") else 0.48
    for level, height, depth in (570, 95, 0.2), (680, 60, 0.42):
        rock = mix(mix(view.sky[1], haze, 0.4), view.land, depth)
        line = ridge(chance, level, height * (1.5 if rough > 0.5 else 1), rough)
        d.flat(below(line), d.gradient(rock, mix(rock, haze, 0.85), haze))
        d.line(polygon(line)[:-1], light(haze), 2, 0.35)
    noise(d, 7, light(haze, 0.2), "0.0012 0.008", 2, 620, 900)


def paint_middle(d, view, chance):
    if view.front == "steps":
        return
    haze = view.sky[-1]
    colour = mix(view.land, mix(view.sky[1], haze, 0.3), 0.55)
    if view.front == "isles":
        for row in range(3):
            puffs = "".join(oval(x, 850 + 95 * row + chance.randint(-35, 35), chance.randint(110, 190), 90)
                            for x in range(0, WIDTH + 1, 150))
            d.flat(puffs + box(0, 880 + 95 * row, WIDTH, 200),
                   d.gradient(mix(light(haze), view.sky[1], 0.3 * row), mix(view.sky[1], view.land, 0.2 * row)))
        return
    line = ridge(chance, 780 if view.front == "lake" else 830, 10 if view.front == "lake" else 36, 0.35)
    trees = "" if view.front == "crags" else "".join(
        pine(chance, x + chance.uniform(-5, 5), y + 10, chance.uniform(35, 80)) for x, y in line)
    d.flat(below(line) + trees, d.gradient(colour, mix(colour, haze, 0.6), colour))
    if view.front == "lake":
        d.flat(box(0, 800, WIDTH, 280), d.gradient(haze, view.sky[1], view.sky[0]))
        for i in range(60):
            d.flat(oval(view.sun[0] + chance.gauss(0, 40 + 2 * i), 806 + 4 * i, chance.uniform(20, 90), 1.5), "#FFFFFF", 0.5)


def lantern(d, x, y, size, colour):
    d.glow(x, y, round(size * 4.5), colour, 0.55)
    d.flat(oval(x, y, size, round(size * 1.2)), d.gradient(light(colour, 0.6), colour))
    d.flat(box(x - size * 0.5, y - size * 1.35, size, size * 0.3) + box(x - size * 0.5, y + size * 1.05, size, size * 0.3), "#3C2028")


def paint_fair(d, view, chance):
    """Stalls with their signs and awnings, lanterns on strings, and rows of benches before them."""
    land, lamp = view.land, "#FFC060"
    d.flat(box(0, 900, WIDTH, 180), d.gradient(mix(land, lamp, 0.16), land))
    for i in range(9):
        x, width, top = i * 292 - 30, 262, 640 + chance.randint(-30, 20) + 16 * abs(4 - i)
        wood, cloth = mix(land, WOOD, 0.4), mix(land, chance.choice(["#E05068", "#4C8CD0", "#E8B040", "#6CB070"]), 0.62)
        d.flat(box(x + 14, top + 40, width - 28, 930 - top), d.gradient(mix(wood, lamp, 0.35), wood))
        d.glow(x + width // 2, top + 130, 170, lamp, 0.7)
        d.flat(box(x, top + 170, width, 34), light(wood, 0.15))
        for _ in range(7):
            d.flat(oval(x + chance.randint(30, width - 30), top + 160, chance.randint(10, 18)), mix(land, chance.choice(["#E87848", "#F0D070", "#C84868"]), 0.7))
        for stripe in range(6):
            left = x - 14 + stripe * (width + 28) / 6
            d.flat(f"M{left + 12:.0f} {top - 34}h{(width - 20) / 6:.0f}L{left + (width + 28) / 6:.0f} {top + 46}q{-(width + 28) / 12:.0f} 34 {-(width + 28) / 6:.0f} 0Z",
                   cloth if stripe % 2 else mix(land, PAPER, 0.72))
        d.flat(box(x + 54, top - 104, width - 108, 56, 8), mix(land, PAPER, 0.55))
        if view.signs:
            write(d, view.signs[i], x + width / 2, top - 60, 46, mix(land, "#000000", 0.3), "middle")
    for row, (height, sag, size) in enumerate([(330, 120, 17), (210, 150, 24)]):
        string_lanterns(d, land, chance, -80 - 300 * row, height, sag, size)
    draw_benches(d, land)


def string_lanterns(d, land, chance, start, height, sag, size):
    for left in range(start, WIDTH, 900):
        d.line(f"M{left} {height}q450 {2 * sag} 900 0", mix(land, "#000000", 0.3), 3)
        for i in range(1, 8):
            share = i / 8
            lantern(d, round(left + 900 * share), round(height + 4 * sag * share * (1 - share) + size * 1.5), size,
                    chance.choice(["#FFB450", "#FF8C5C", "#FFD070"]))


def draw_benches(d, land):
    for y, width in (1000, 150), (1052, 190):
        seats = "".join(box(x, y, width, 14, 4) + box(x + 16, y + 12, 12, 34) + box(x + width - 28, y + 12, 12, 34)
                        for x in range(-20, WIDTH, width + 46))
        d.flat(seats, mix(land, "#000000", 0.35))


def paint_tree(d, view, chance):
    """The wishing tree, hung with ribbons."""
    land, leaf = view.land, mix(view.land, "#5CB090", 0.45)
    d.flat(below(ridge(chance, 960, 24, 0.3)), d.gradient(mix(land, "#5CB090", 0.2), land))
    for x, y, radius in (1280, 210, 430), (830, 300, 330), (1740, 290, 340), (1040, 90, 300), (1540, 80, 300), (560, 400, 210), (2010, 390, 220):
        d.flat("".join(oval(x + dx, y + dy, radius * 0.42) for dx, dy in around(0, 0, radius * 0.62, 9)) + oval(x, y, radius * 0.75),
               d.gradient(light(leaf, 0.18), leaf, mix(leaf, land, 0.7)))
    trunk = "M1090 980Q1190 800 1170 560Q1080 430 900 380L930 350Q1110 380 1220 450Q1240 330 1180 200L1230 190Q1300 320 1310 440Q1420 360 1640 330L1660 366Q1480 410 1390 560Q1380 800 1490 980Q1400 950 1360 990Q1300 940 1240 990Q1180 950 1090 980Z"
    d.flat(trunk, d.gradient(mix(land, WOOD, 0.35), mix(land, WOOD, 0.55), land))
    for _ in range(64):
        x, y = chance.randint(480, 2080), chance.randint(300, 560)
        length, colour = chance.randint(60, 150), chance.choice(["#E85868", "#F0D070", "#F4F0E8", "#6CA8E8", "#80C890"])
        d.line(f"M{x} {y}q{chance.randint(-26, 26)} {length // 2} {chance.randint(-14, 14)} {length}", mix(land, colour, 0.75), chance.choice([5, 7, 9]))
    for _ in range(46):
        d.glow(chance.randint(300, 2260), chance.randint(240, 960), chance.randint(8, 20), "#D8FFE8", 0.9)


def paint_show(d, view, chance):
    """The same tree with lanterns, and totems on benches before it."""
    paint_tree(d, view, chance)
    string_lanterns(d, view.land, chance, -80, 300, 130, 20)
    for x in (150, 420, 700, 1860, 2140, 2400):
        totem(d, x, 1010, 230, mix(view.land, WOOD, 0.3), "#FFE9A0")
    draw_benches(d, view.land)


def draw_gate_posts(d, land, left, right):
    """A roof on two red posts, and a lantern on each."""
    red = mix(land, "#C0402C", 0.5)
    for x in left, right:
        d.flat(box(x - 44, 330, 88, 640), d.gradient(light(red, 0.1), red, dark(red, 0.5)))
        lantern(d, x, 560, 40, "#FFB450")
    tiles = mix(land, "#4C5C84", 0.4)
    d.flat(f"M{left - 260} 330Q{left - 120} 300 {left} 200H{right}Q{right + 120} 300 {right + 260} 330L{right + 200} 372H{left - 200}Z",
           d.gradient(light(tiles, 0.25), tiles, dark(tiles)))
    d.flat(box(left - 46, 372, right - left + 92, 60), mix(land, "#50A088", 0.4))


def paint_gate(d, view, chance):
    """The closed gate of the Goblin Market, seen from inside."""
    land, wood = view.land, mix(view.land, WOOD, 0.42)
    d.flat(box(0, 470, WIDTH, 500), d.gradient(mix(land, PAPER, 0.3), mix(land, PAPER, 0.12)))
    for x in range(-40, WIDTH, 120):
        d.flat(oval(x + 60, 470, 62, 26), mix(land, "#4C5C84", 0.45))
    d.flat(box(860, 430, 840, 540), d.gradient(light(wood, 0.12), wood, dark(wood)))
    for x in range(860, 1700, 105):
        d.line(f"M{x} 430V970", dark(wood, 0.5), 5)
    for y in 500, 690, 880:
        for x in range(912, 1700, 105):
            d.flat(oval(x, y, 13), mix(land, GOLD, 0.7))
    d.line("M1280 430V970", "#000000", 10)
    d.flat(box(0, 960, WIDTH, 120), d.gradient(mix(land, PAPER, 0.22), land))
    draw_gate_posts(d, land, 840, 1720)


def paint_steps(d, view, chance):
    """Outside the same gate: steps that lead down to water, where hills should be."""
    land, sea = view.land, view.sky[1]
    d.flat(box(0, 690, WIDTH, 390), d.gradient(mix(sea, "#5878BC", 0.35), sea, view.sky[0]))
    for _ in range(150):
        y = chance.uniform(700, 1000)
        d.flat(oval(chance.randrange(WIDTH), y, (y - 660) * chance.uniform(0.1, 0.5), 1.6), "#B8CCF4", round(chance.uniform(0.15, 0.6), 2))
    for i in range(5):
        y, edge = 830 + 50 * i, 720 - 150 * i
        stone = mix(land, PAPER, 0.14 + 0.06 * i)
        d.flat(f"M{edge} {y}H{WIDTH - edge}L{WIDTH - edge + 130} {y + 42}H{edge - 130}Z", d.gradient(dark(stone, 0.5), stone, light(stone, 0.1)))
        d.flat(box(edge - 130, y + 42, WIDTH - 2 * edge + 260, 8), dark(stone, 0.8))
    d.flat("M500 850Q700 812 980 838T1500 832T2060 850Q1800 884 1500 862T960 870T500 850Z", mix(sea, "#C8DCFF", 0.4), 0.8)
    draw_gate_posts(d, land, 690, 1870)


def paint_near(d, view, chance):
    places = {"fair": paint_fair, "tree": paint_tree, "show": paint_show, "gate": paint_gate, "steps": paint_steps}
    if view.front in places:
        return places[view.front](d, view, chance)
    haze, land = view.sky[-1], view.land
    eyes = "#BCD8FF" if view.night else light(haze)
    if view.front == "isles":
        for x, y, size, depth in (420, 470, 110, 0.55), (1720, 500, 100, 0.55), (1980, 660, 240, 0.15), (620, 700, 330, 0):
            colour = mix(land, view.sky[1], depth)
            rock = [(x + size * i / 8, y + size * (1 - abs(i) / 8) * chance.uniform(0.45, 0.8)) for i in range(-8, 9)]
            d.flat(polygon(rock), d.gradient(colour, mix(colour, view.sky[1], 0.3)))
            for i in range(-8, 9):
                d.flat(pine(chance, x + size * i / 9, y + 2, size * chance.uniform(0.15, 0.36) * (1 - abs(i) / 14)), colour)
        return totem(d, 640, 700, 240, land, eyes)
    if view.front == "forest":
        for depth, count, width in (0.75, 26, 16), (0.5, 14, 28), (0.2, 8, 50):
            colour = mix(land, view.sky[1], depth)
            for i in range(count):
                x = WIDTH * (i + chance.uniform(0.1, 0.9)) / count
                if abs(x - WIDTH / 2) > 500 * (0.8 - depth):
                    d.flat(f"M{x - width * 0.6} 0Q{x - width * 0.5} 900 {x - width * 2} 1040H{x + width * 2}"
                           f"Q{x + width * 0.5} 900 {x + width * 0.6} 0Z", colour)
            d.flat("".join(oval(x, chance.randint(-40, 30), 130, 60 + 130 * depth) for x in range(0, WIDTH, 110)), colour)
        for _ in range(50):
            d.glow(round(chance.gauss(1280, 450)), chance.randint(420, 950), chance.randint(10, 24), "#FFFFD8", 1)
    line = ridge(chance, 1030 if view.front == "lake" else 965, 20, 0.3)
    for x, y in line[::4] * (view.front != "forest"):
        edge = abs(x - WIDTH / 2) / (WIDTH / 2)
        if edge > chance.uniform(0.5, 0.9):
            size = chance.uniform(150, 380) * edge
            spike = polygon([(x - size / 3, y + 20), (x - size / 7, y - size / 2), (x + chance.uniform(-30, 30), y - size),
                             (x + size / 3, y + 20)])
            d.flat(spike if view.front == "crags" else pine(chance, x, y + 14, size), mix(land, haze, chance.uniform(0, 0.1)))
    if view.front in ("valley", "meadow", "crags"):
        for x, size in (480, 270), (690, 400), (1930, 340):
            totem(d, x, 975, size, land, eyes)
    ground = {"meadow": ("#A8D474", "#4C9448"), "snow": ("#C4E0EC", "#80ACC8")}.get(view.front, (land, dark(land, 0.4)))
    d.flat(below(line), d.gradient(*ground))
    for _ in range(220 * (view.front == "meadow")):
        d.flat(oval(chance.randrange(WIDTH), chance.randint(990, HEIGHT), 3, 2), chance.choice(["#FFFFFF", "#FFE070", PAPER]))


def save(name, width, height, paint, area=f"0 0 {WIDTH} {HEIGHT}"):
    file = CONTENT / "pictures" / f"{name}.webp"
    if file.exists():
        return
    d = Drawing(width, height, area)
    d.head = d.head.replace("<svg ", '<svg preserveAspectRatio="xMidYMid slice" ')
    paint(d)
    png = subprocess.run(["rsvg-convert"], input=d.text().encode(), capture_output=True, check=True).stdout
    subprocess.run(["cwebp", "-quiet", "-q", "88", "-o", file, "--", "-"], input=png, check=True)


def save_view(name, width, height, view):
    def paint(d):
        # The fair that has lost its names is the one of that night.
        chance = random.Random(zlib.crc32(name.replace("nameless", "night").encode()))
        for layer in paint_far, paint_middle, paint_near:
            layer(d, view, chance)
    save(name, width, height, paint)


def save_cloud(name, width):
    """A loose cloud with a flat lower side, which drifts over a sky."""
    height = width // 3
    d = Drawing(width, height)
    chance = random.Random(zlib.crc32(name.encode()))
    for _ in range(34):
        x = chance.triangular(0.12, 0.88)
        radius = width * (0.05 + 0.11 * (1 - abs(2 * x - 1))) * chance.uniform(0.7, 1.1)
        with d.moved(f"translate({width * x:.0f} {height * chance.uniform(0.5, 0.62):.0f}) scale(1 0.62)"):
            d.glow(0, 0, round(radius), "#FFFFFF", 0.34)
    d.save(CONTENT / f"pictures/{name}.svg")


# What the news picture says, by the language of its name.
NEWS = {
    "IMG_notice_news_ko": ("달맞이 잔치", ["잔치 마당에서 도깨비와 겨루고 선물을 받아 가세요.", "매일 들르면 출석 선물이 쌓입니다.",
                                       "쿠폰 번호: 달맞이잔치"]),
    "IMG_notice_news_en": ("The moon feast", ["Fight the goblins on the fairground and take their gifts home.",
                                              "Come by every day: each visit brings a present.",
                                              "A present for this code: MOONFEAST"]),
    "IMG_notice_news_jp": ("月見の宴", ["宴の広場でトッケビと競い、贈り物を持ち帰ろう。", "毎日訪れると出席プレゼントがもらえます。",
                                    "クーポンコード：月見の宴"]),
    "IMG_notice_news_ch": ("赏月宴", ["来宴会场与独脚鬼比试，把礼物带回家。", "每天来看看，签到就有礼物。", "兑换码：赏月宴"])}

# The keys of a battle, as rows of caps: a name, its place and its width.
KEYS = [("W", 190, 110, 1), ("A", 110, 190, 1), ("S", 190, 190, 1), ("D", 270, 190, 1), ("Q", 110, 110, 1), ("E", 270, 110, 1),
        ("R", 350, 110, 1), ("T", 430, 110, 1), ("J", 600, 190, 1), ("K", 680, 190, 1), ("L", 760, 190, 1), ("U", 600, 110, 1),
        ("1", 110, 30, 1), ("2", 190, 30, 1), ("3", 270, 30, 1), ("SPACE", 310, 290, 5)]


def write(d, text, x, y, size, colour, anchor="start", weight="bold"):
    d.body.append(f'<text x="{x}" y="{y}" font-family="Noto Sans CJK KR" font-weight="{weight}" font-size="{size}" '
                  f'text-anchor="{anchor}" fill="{colour}">{text}</text>')


def save_news(name, title, lines):
    def paint(d):
        chance = random.Random(7)
        for layer in paint_far, paint_middle, paint_near:
            layer(d, VIEWS["night"], chance)
        d.flat(box(200, 250, 2160, 620, 40), "#181030", 0.72)
        write(d, title, 1280, 400, 120, GOLD, "middle")
        for i, line in enumerate(lines):
            write(d, line, 1280, 540 + 120 * i, 62, "#FFFFFF", "middle", "normal")
    save(name, 960, 480, paint)


def save_crowd(name, view, heroes):
    """Heroes before a view; each has a place and a size."""
    def paint(d):
        chance = random.Random(5)
        for layer in paint_far, paint_middle, paint_near:
            layer(d, VIEWS[view], chance)
        for hero, x, side in heroes:
            file = next(CONTENT.glob(f"units/*/CH_{hero}_01.bust.svg"))
            drawing = re.sub(r'(id="|url\(#)', rf"\1{hero}_", file.read_text())
            size = f'x="{x - side / 2:g}" y="{HEIGHT - side:g}" width="{side}" height="{side}"'
            d.body.append(re.sub(r'width="\d+" height="\d+"', size, drawing, count=1))
    save(name, 960, 480, paint)


def save_keys(name):
    def paint(d):
        d.flat(box(0, 0, 960, 480), d.gradient("#3A4A7C", "#1C2448"))
        with d.moved("translate(60 50)"):
            for key, x, y, width in KEYS:
                left = x - 36 * width
                d.solid(box(left, y, 72 * width, 72, 12), PAPER)
                write(d, key, x, y + 50, 38, INK, "middle")
    save(name, 960, 480, paint, "0 0 960 480")


def main():
    for name, (title, lines) in NEWS.items():
        save_news(name, title, lines)
    save_keys("IMG_help_battle_keys")
    crowd = "canna", "vidovi", "bangno", "sinsi", "dedoze", "shion"
    save_crowd("IMG_lobby_plaza", "night", [(hero, WIDTH * (i + 0.5) / 6, 560) for i, hero in enumerate(crowd)] + [("noa", WIDTH / 2, 720)])
    save_crowd("IMG_lobby_threads_slot", "gloom", [("canna", 1130, 760), ("shion", 1440, 760)])
    save_view("IMG_lobby_threads", 960, 480, VIEWS["gloom"])
    night = VIEWS["night"]
    save("title_sky", WIDTH, HEIGHT, lambda d: paint_far(d, night, random.Random(4)))
    save("title_hills", WIDTH, 360, lambda d: paint_middle(d, night, random.Random(2)), f"0 720 {WIDTH} 360")
    save("title_totems", WIDTH, 600, lambda d: paint_near(d, night, random.Random(3)), f"0 480 {WIDTH} 600")
    save_view("lobby_valley", WIDTH, HEIGHT, VIEWS["day"])
    loading = ("dawn", "forest", "snow", "isles", "tree", "fair at night", "gate", "gold", "day", "fair at dusk", "ember", "market")
    for number, view in enumerate(loading, 1):
        save_view(f"IMG_loading_{number:02}", 2160, 911, VIEWS[view])
    save_cloud("lobby_cloud_01", 640)
    save_cloud("lobby_cloud_02", 440)
    speck = Drawing(64, 64)
    speck.glow(32, 32, 32, "#FFFFFF", 1)
    speck.save(CONTENT / "pictures/light.svg")

    by_hand = {file.stem for file in CONTENT.glob("**/*.svg")}
    kinds = "BG_", "IMG_banner", "IMG_event", "IMG_lobby", "IMG_notice", "IMG_package", "IMG_subscribe", "IMG_deal"
    for name in sorted(set(named(tables(), kinds)) - by_hand):
        views = [view for words, view in NAMES if re.search(words, name)] or list(VIEWS)
        view = VIEWS[views[0] if len(views) < len(VIEWS) else views[zlib.crc32(name.encode()) % len(views)]]
        is_card = not name.startswith("BG_") or name.startswith(("BG_instance", "BG_content"))
        save_view(name, *((960, 480) if is_card else (1920, 810)), view)


if __name__ == "__main__":
    main()
