#!/usr/bin/env python3
"""Draws the minigames' sprites into an atlas for each game: content/atlases/Minigame…Atlas.svg and .json.

Whatever walks faces left, and stands on the lower edge of its picture.
"""
import json
import random

from drawing import CONTENT, GOLD, INK, PAPER, WOOD, Drawing, box, dark, light, oval, polygon, star

GAP = 8
NIGHT, MOON, RICE, LEAF, ROSE = "#223068", "#FFE9A8", "#FBF4E4", "#79B45B", "#F2899B"


class Atlas:
    """Puts its sprites on shelves, the highest first."""

    def __init__(self, name, width=2048):
        self.name, self.width, self.sprites = name, width, []

    def add(self, name, width, height, draw, border=None):
        self.sprites.append((name, width, height, draw, border or []))

    def write(self):
        x = y = GAP
        shelf, places = 0, []
        for name, width, height, draw, border in sorted(self.sprites, key=lambda one: -one[2]):
            if x + width + GAP > self.width:
                x, y, shelf = GAP, y + shelf + GAP, 0
            places.append((x, y, name, width, height, draw, border))
            x, shelf = x + width + GAP, max(shelf, height)
        page = Drawing(self.width, y + shelf + GAP)
        for x, y, name, width, height, draw, border in places:
            with page.moved(f"translate({x} {y})"):
                draw(page)
        file = CONTENT / "atlases" / self.name
        page.save(file.with_suffix(".svg"))
        lines = sorted(f'        "{name}": {json.dumps([x, y, width, height] + border)}'
                       for x, y, name, width, height, draw, border in places)
        file.with_suffix(".json").write_text(
            f'// Written by tools/art/minigames.py.\n{{\n    "picture": "{self.name}.svg",\n    "sprites": {{\n'
            + ",\n".join(lines) + "\n    }\n}\n")


def eyes(d, x, y, apart, size=5, closed=False):
    for side in -1, 1:
        if closed:
            d.line(f"M{x + side * apart - size} {y}q{size} {size} {2 * size} 0", INK, 3)
        else:
            d.flat(oval(x + side * apart, y, size, size * 1.3), INK)
            d.flat(oval(x + side * apart - size * 0.3, y - size * 0.5, size * 0.35), "#FFFFFF")


def cheeks(d, x, y, apart, size=6):
    for side in -1, 1:
        d.flat(oval(x + side * apart, y, size, size * 0.6), ROSE, 0.6)


def pause_sign(colour):
    def draw(d):
        d.solid(oval(48, 48, 42), colour)
        for x in 34, 52:
            d.flat(box(x, 29, 10, 38, 4), "#FFFFFF")
    return draw


# Flight to the moon: a rabbit with paper wings between the pillars of a night market.
def rabbit(d, x=64, y=70, size=1.0, wing=0):
    with d.moved(f"translate({x} {y}) scale({size})"):
        for base, tip in (0, -22), (17, 2):
            d.solid(f"M{base - 8} -14C{tip - 14} -62 {tip + 10} -66 {base + 8} -14Z", RICE)
        d.solid(oval(-34, 20, 9), "#FFFFFF")
        d.solid(oval(0, 8, 34, 30), RICE)
        d.solid(f"M-8 4C-34 {-34 - wing} -60 {-22 - wing} -54 {2 - wing / 2}C-44 16 -22 18 -8 14Z", PAPER)
        for rib in 26, 36, 46:
            d.line(f"M-12 8L{-rib} {-8 - wing * rib / 60:g}", dark(PAPER, 0.2), 1.5)
        eyes(d, 14, 2, 10)
        cheeks(d, 14, 13, 17)
        d.line("M10 10q4 5 8 0", INK, 2.5)
        for x in -12, 10:
            d.solid(oval(x, 36, 9, 5), RICE)


def night_sky(d):
    d.flat(box(0, 0, 960, 540), d.gradient("#10163C", NIGHT, "#5B5FA5", "#C88FA6"))
    dice = random.Random(7)
    for _ in range(90):
        d.flat(oval(dice.uniform(0, 960), dice.uniform(0, 360), dice.uniform(0.6, 2)), "#FFFFFF", 0.8)
    for row, (height, colour) in enumerate([(120, "#3B3F7C"), (84, "#2B2D62"), (48, "#1B1D48")]):
        hills = "".join(f"q60 {-70 + row * 12 + 25 * (i % 3)} 120 0" for i in range(8))
        d.flat(f"M0 {540 - height}{hills}V540H0Z", colour)


def moon(d):
    d.glow(192, 192, 190, MOON, 0.5)
    d.flat(oval(192, 192, 84), MOON)
    for x, y, size in (167, 172, 16), (222, 212, 22), (204, 154, 9):
        d.flat(oval(x, y, size), dark(MOON, 0.12), 0.6)


def pillar(d):
    """The trunk of a totem, as high as the screen; its ends look alike, so it serves from above and below."""
    d.solid(box(18, 0, 124, 1080, 6), WOOD)
    for y in range(70, 960, 90):
        d.line(f"M40 {y}q18 20 4 48", dark(WOOD, 0.2), 4)
        d.line(f"M112 {y + 30}q-14 18 0 44", dark(WOOD, 0.2), 4)
    for y in 0, 1020:
        d.solid(box(2, y, 156, 60, 12), "#B4473F")
        d.flat(box(12, y + 12, 136, 6, 3), GOLD)
        d.flat(box(12, y + 42, 136, 6, 3), GOLD)


def candy(d):
    d.glow(48, 48, 46, GOLD, 0.6)
    for side in -1, 1:
        d.solid(polygon([(48 + side * 18, 48), (48 + side * 42, 32), (48 + side * 38, 48), (48 + side * 42, 64)]), ROSE)
    d.solid(oval(48, 48, 22), ROSE)
    d.line("M36 40q12 -14 24 0M36 56q12 14 24 0", "#FFFFFF", 4)


def flappy():
    atlas = Atlas("MinigameFlappyBirdAtlas")
    atlas.add("flappybird_sky", 960, 540, night_sky)
    atlas.add("flappybird_moon", 384, 384, moon)
    atlas.add("flappybird_wall", 160, 1080, pillar)
    atlas.add("flappybird_candy", 96, 96, candy)
    atlas.add("flappybird_character", 128, 128, rabbit)
    atlas.add("flappybird_character_jump", 128, 128, lambda d: rabbit(d, wing=22))
    atlas.add("flappybird_glow", 192, 192, lambda d: (d.glow(96, 96, 94, GOLD, 0.9),
                                                      d.line(oval(96, 96, 74), light(GOLD), 5, 0.9)))
    def hint(d):
        d.solid(polygon([(64, 6), (104, 52), (80, 52), (80, 78), (48, 78), (48, 52), (24, 52)]), GOLD)
        for radius in 12, 24, 36:
            d.line(oval(64, 110, radius * 1.4, radius * 0.8), "#FFFFFF", 5, 1.2 - radius / 40)
    atlas.add("flappybird_hint", 128, 148, hint)
    def logo(d):
        d.glow(320, 170, 165, MOON, 0.8)
        d.flat(oval(320, 170, 118), MOON)
        rabbit(d, 320, 190, 2.1, 12)
        for x, y, size in (90, 80, 18), (540, 70, 22), (130, 270, 12), (520, 280, 14):
            d.sparkle(x, y, size, GOLD)
    atlas.add("IMG_minigame_flappybird", 640, 360, logo)
    atlas.add("UI_minigame_flappybird_pause", 96, 96, pause_sign("#5566B8"))
    atlas.write()


# Falling rice cakes: a little goblin who keeps its feet on the cakes.
def goblin(d, pose="stand", x=64, y=0):
    with d.moved(f"translate({x} {y})"):
        skin = "#7FA6D9" if pose != "dead" else "#A9B1C4"
        step = {"walk": 9, "walk2": -9, "fall": 4}.get(pose, 0)
        for side in -1, 1:
            d.solid(oval(side * 13 + step * side, 120 - abs(step) * (side < 0) * 0.6, 11, 7), dark(skin, 0.15))
        d.solid("M-24 84q24 -14 48 0l6 30h-60Z", "#D9674F")
        d.line("M-26 100h52", GOLD, 5)
        lift = -30 if pose == "fall" else 6
        for side in -1, 1:
            d.rod(f"M{side * 22} 88q{side * 16} {lift / 2:g} {side * 22} {lift}", skin, 9)
        d.solid(oval(0, 54, 34, 32), skin)
        d.solid("M-8 26L0 2L8 26Z", GOLD)
        d.flat("M-34 50q8 -30 34 -30t34 30q-14 -14 -34 -14t-34 14Z", INK)
        if pose == "dead":
            for side in -1, 1:
                d.line(f"M{side * 13 - 5} 52l10 10M{side * 13 + 5} 52l-10 10", INK, 3.5)
        else:
            eyes(d, -5, 57, 13)
        cheeks(d, -5, 68, 22)
        if pose == "fall":
            d.flat(oval(-5, 73, 5, 6), INK)
        else:
            d.line("M-11 72q6 6 12 0", INK, 3)


def cake(colour, decorate=None):
    def draw(d):
        d.solid(box(3, 6, 250, 42, 18), colour)
        d.flat(box(16, 11, 224, 7, 3), "#FFFFFF", 0.6)
        if decorate:
            decorate(d)
    return draw


def shaft():
    atlas = Atlas("MinigameShaftAtlas")
    def cellar(d):
        d.flat(box(0, 0, 640, 960), d.gradient("#3A2A4F", "#57406B", "#2A2144"))
        dice = random.Random(3)
        for row in range(16):
            for column in range(-1, 6):
                shade = dice.uniform(0.04, 0.16)
                left, right = (min(max(column * 120 + (row % 2) * 60 + at, 0), 640) for at in (4, 116))
                if right - left > 16:
                    d.flat(box(left, row * 60 + 4, right - left, 52, 8), light("#57406B", shade), 0.5)
        for y in 150, 470, 790:
            for x in 60, 580:
                d.glow(x, y, 60, "#FFB65C", 0.5)
                d.solid(box(x - 14, y - 20, 28, 40, 10), "#F2A64A")
    atlas.add("shaft_background", 640, 960, cellar)
    atlas.add("shaft_block_normal", 256, 54, cake(RICE))
    def thorns(d):
        for x in range(20, 240, 27):
            d.solid(polygon([(x, 20), (x + 12, -0.5), (x + 24, 20)]), "#B9C2D6")
    atlas.add("shaft_block_thorn", 256, 54, cake("#6B5B8C", thorns))
    def spring(d):
        for x in 70, 128, 186:
            d.solid(polygon([(x - 16, 34), (x, 16), (x + 16, 34)]), "#FFFFFF")
    atlas.add("shaft_block_jump", 256, 54, cake("#5FC3A0", spring))
    def crumbs(d):
        for x, bend in (70, 8), (130, -8), (190, 6):
            d.line(f"M{x} 8l{bend} 14l{-bend} 12l{bend} 12", dark("#D9A066", 0.5), 3.5)
    atlas.add("shaft_block_break", 256, 54, cake("#D9A066", crumbs))
    def arrows(d):
        for x in 60, 110, 160:
            d.line(f"M{x} 18l14 10l-14 10", "#FFFFFF", 6)
    atlas.add("shaft_block_slide", 256, 54, cake("#E58AA8", arrows))
    def laser(d):
        d.flat(box(0, 16, 640, 48), d.gradient(("#FF5A4A", 0), ("#FF5A4A", 0.9), ("#FFFFFF", 1), ("#FF5A4A", 0.9), ("#FF5A4A", 0)))
        for x in range(20, 640, 60):
            d.flat(star(x, 40, 16, 4, 4), "#FFFFFF", 0.9)
    atlas.add("shaft_laser", 640, 80, laser)
    def soup(d):
        d.line("M36 24q-8 -10 0 -20M52 24q-8 -10 0 -20", "#FFFFFF", 4, 0.8)
        d.solid("M10 36h68q0 42 -34 42t-34 -42Z", "#D9674F")
        d.flat(oval(44, 36, 34, 9), LEAF)
    atlas.add("shaft_heal", 88, 88, soup)
    heart = "M40 70C4 44 2 14 24 10C34 8 40 18 40 22C40 18 46 8 56 10C78 14 76 44 40 70Z"
    atlas.add("shaft_heart", 80, 80, lambda d: (d.solid(heart, "#E8505B"), d.flat(oval(25, 25, 6, 4), "#FFFFFF", 0.8)))
    atlas.add("shaft_heart_empty", 80, 80, lambda d: d.solid(heart, "#4A4560"))
    for pose in "stand", "walk", "walk2", "fall", "dead":
        atlas.add(f"shaft_character_{pose}", 128, 128, lambda d, pose=pose: goblin(d, pose))
    def logo(d):
        for y, colour, x in (300, "#E58AA8", 90), (250, RICE, 240), (170, "#5FC3A0", 360), (330, "#D9A066", 330):
            with d.moved(f"translate({x} {y - 30})"):
                cake(colour)(d)
        with d.moved("translate(230 20) scale(1.6)"):
            goblin(d, "fall")
    atlas.add("IMG_minigame_shaft", 640, 360, logo)
    atlas.add("UI_minigame_shaft_pause", 96, 96, pause_sign("#A8567A"))
    atlas.write()


# Catch the tail: a child with a lantern leads the animals of the valley home.
def child(d, way="down", x=48, y=0, step=0):
    coat, hair = "#4F7FD0", "#3B2A2E"
    with d.moved(f"translate({x} {y})" + (" scale(-1 1)" if way == "right" else "")):
        for side in -1, 1:
            d.solid(oval(side * 10, 90 - (step == side) * 5, 9, 5), "#6B4A3A")
        d.solid("M-18 58q18 -10 36 0l6 28h-48Z", coat)
        d.line("M-21 74h42", GOLD, 4)
        side_on = way in ("left", "right")
        d.solid(oval(0, 36, 26, 25), "#F6D3B3")
        if way == "up":
            d.solid(oval(0, 34, 27, 26), hair)
            d.flat(oval(0, 62, 5, 9), hair)
        else:
            d.flat("M-27 36q0 -28 27 -28t27 28q-10 -16 -27 -16t-27 16Z", hair)
            if side_on:
                d.flat("M6 12q22 2 21 30q-2 14 -14 18Z", hair)
            eyes(d, -9 if side_on else 0, 40, 7 if side_on else 10, 3.6)
            cheeks(d, -9 if side_on else 0, 48, 12 if side_on else 16, 4.5)
        d.rod("M-18 66l-12 4", "#F6D3B3", 6)
        if way != "up":
            d.glow(-32, 78, 18, "#FFB65C", 0.7)
            d.solid(box(-39, 70, 14, 18, 5), "#F2A64A")


def animal(body, ears, extra=None):
    """A round animal that looks left."""
    def draw(d):
        for x in 30, 44, 58, 68:
            d.solid(box(x - 5, 74, 10, 16, 4), dark(body, 0.15))
        d.solid(oval(54, 60, 32, 24), body)
        ears(d)
        d.solid(oval(32, 42, 25, 22), body)
        eyes(d, 24, 40, 9, 3.4)
        cheeks(d, 24, 50, 13, 4)
        if extra:
            extra(d)
    return draw


def ears_round(colour):
    return lambda d: [d.solid(oval(x, 22, 9), colour) for x in (16, 48)]


def ears_sharp(colour):
    return lambda d: [d.solid(polygon([(x - 9, 30), (x - 2, 4), (x + 10, 26)]), colour) for x in (16, 46)]


def snake():
    atlas = Atlas("MinigameSnakeAtlas")
    def meadow(d):
        d.flat(box(0, 0, 1000, 1000), "#8CBF6A")
        dice = random.Random(5)
        for row in range(25):
            for column in range(25):
                if (row + column) % 2:
                    d.flat(box(column * 40, row * 40, 40, 40), "#84B763")
        for _ in range(160):
            x, y = dice.uniform(10, 990), dice.uniform(10, 990)
            d.line(f"M{x:.0f} {y:.0f}l-3 -7M{x:.0f} {y:.0f}l3 -7", "#6FA354", 2)
        for _ in range(50):
            x, y = dice.uniform(10, 990), dice.uniform(10, 990)
            d.flat(star(x, y, 5, 2.4, 5), dice.choice(["#FFFFFF", MOON, "#F7B7C3"]))
    atlas.add("snake_ground", 1000, 1000, meadow)
    atlas.add("snake_border", 64, 64, lambda d: (d.flat(box(0, 0, 64, 64), "#4E8443"),
                                                 d.flat(oval(18, 20, 16), "#5C9550"), d.flat(oval(46, 44, 18), "#5C9550")))
    def stone(d):
        d.solid("M10 86q-4 -44 36 -50t42 50Z", "#9AA3AE")
        d.flat(oval(36, 54, 10, 5), "#FFFFFF", 0.35)
    def bush(d):
        for x, y, r in (28, 62, 22), (66, 62, 22), (47, 46, 26):
            d.solid(oval(x, y, r), "#5C9550")
        for x, y in (34, 48), (60, 58), (48, 70):
            d.flat(oval(x, y, 4), ROSE)
    def stump(d):
        d.solid("M18 44v36q30 16 60 0v-36Z", WOOD)
        d.solid(oval(48, 44, 30, 14), light(WOOD, 0.4))
        d.line(oval(48, 44, 16, 7), WOOD, 2.5)
    for number, draw in enumerate([stone, bush, stump], 1):
        atlas.add(f"snake_obstacle_small_{number:02}", 96, 96, draw)
    def pond(d):
        d.solid(oval(96, 100, 88, 78), "#5FA8D9")
        d.line("M50 90q14 -10 28 0t28 0M84 128q14 -10 28 0", "#FFFFFF", 5, 0.7)
        d.solid(oval(136, 72, 20, 12), LEAF)
    def hut(d):
        d.solid(box(36, 88, 120, 92, 6), PAPER)
        d.solid(box(80, 122, 32, 58, 4), WOOD)
        d.solid("M14 96Q96 -40 178 96Q96 74 14 96Z", "#C9A35B")
    atlas.add("snake_obstacle_large_01", 192, 192, pond)
    atlas.add("snake_obstacle_large_02", 192, 192, hut)
    fox_tail = lambda d: d.solid("M80 56q20 -22 12 -40q-18 8 -22 30Z", "#E58A4A")
    stripes = lambda d: [d.line(f"M{x} 42v14", INK, 5) for x in (52, 64, 76)]
    def wool(d):
        for x, y in (40, 48), (54, 42), (68, 46), (78, 58), (66, 66), (50, 66):
            d.flat(oval(x + 4, y, 11), "#FFFFFF")
    def beak(d):
        d.solid(polygon([(8, 46), (-0.5, 51), (10, 54)]), GOLD)
        d.solid("M24 22q2 -16 8 -6q4 -14 10 -2q8 -8 4 10Z", "#E8505B")
    horns = lambda d: [d.line(f"M{x} 24q{-4 if x < 30 else 4} -14 {4 if x < 30 else -4} -18", PAPER, 6) for x in (18, 46)]
    animals = [animal("#E58A4A", ears_sharp("#E58A4A"), fox_tail), animal("#F0B45A", ears_round("#F0B45A"), stripes),
               animal("#EFE3CB", ears_round("#D9C6A0"), wool), animal("#FFFFFF", lambda d: None, beak),
               animal("#B98A5E", ears_round("#B98A5E"), horns), animal("#9A8FA8", ears_sharp("#7D7390"))]
    for number, draw in enumerate(animals, 1):
        atlas.add(f"snake_animal_{number:02}", 96, 96, draw)
    for way in "down", "up", "left", "right":
        atlas.add(f"snake_character_{way}", 96, 96, lambda d, way=way: child(d, way, step=1))
        atlas.add(f"snake_character_{way}_stand", 96, 96, lambda d, way=way: child(d, way))
    def logo(d):
        d.flat(oval(320, 330, 290, 26), "#4E8443", 0.5)
        with d.moved("translate(60 90) scale(2.2)"):
            child(d, "left")
        for place, draw in enumerate(animals[:4]):
            with d.moved(f"translate({225 + place * 100} {170 - (place % 2) * 16}) scale(1.35)"):
                draw(d)
    atlas.add("IMG_minigame_snake", 640, 360, logo)
    atlas.add("UI_minigame_snake_pause", 96, 96, pause_sign("#5C9550"))
    atlas.write()


if __name__ == "__main__":
    flappy()
    shaft()
    snake()
