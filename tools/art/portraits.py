#!/usr/bin/env python3
"""Draws the portraits of heroes and monsters into their folders in content/units; names limit it to those.

A portrait takes its hair, clothes and colours from the unit's figure, MDL_<tid>.json. A comment there adds what the
figure makes of its own shapes, with a colour if need be, or another look of the face:

    // Portrait: strawhat flower:#FFA8C4 calm

The words are the keys of EXTRAS, HAIR and MOODS, or "head" with a monster's other colour there. The head's middle is (0, 0), and its radius about 50.
"""
import re
import subprocess
import sys

from drawing import *

USUAL = {"skin": "#FFE4D2", "blush": "#FFB4A8", "hair": "#6A4A3C", "eyes": "#F5C84A", "coat": "#4A5A9C",
         "cloth": "#F4F0E8", "trim": GOLD, "ribbon": "#E0485A", "steel": SILVER}

# What hangs behind the head (one side of it), and the lower edge of the fringe from right to left.
POINTED = "Q50 0 42-12L36 2Q26-10 22-26Q16-8 4 0Q4-14-2-26Q-10-8-24 0Q-22-12-24-22Q-34-10-38 2L-43-10Q-50 2-54 22"
STRAIGHT = "Q48 6 44-8L30-6L28-18L24-6L2-5L0-18L-3-5L-26-6L-29-18L-31-6L-44-8Q-48 6-54 22"
PARTED = "Q46 4 40-6Q16-12 4-36Q-4-10-40-4Q-47 6-54 22"
SWEPT = "Q48 0 40-22Q28-4 8-2Q16-12 16-22Q-6 0-32 2Q-26-6-24-14Q-36-4-44-2Q-50 8-54 22"
HAIR = {
    "Long": ("M-1-62Q62-62 64 0Q66 60 80 118Q66 112 62 100Q60 122 46 130L-1 120Z", STRAIGHT),
    "Wavy": ("M-1-62Q64-62 64 0Q80 24 68 46Q90 70 74 92Q84 116 56 124L-1 110Z", PARTED),
    "Bob": ("M-1-62Q62-62 66 0Q70 40 52 58L48 46Q42 60 28 60H-1Z", POINTED),
    "Ponytail": ("M-1-60Q58-60 58 0Q58 28 44 42H-1Z", SWEPT),
    "TwinTails": ("M-1-60Q34-60 48-44Q92-66 94 0Q96 50 76 92Q76 64 66 74Q74 20 56-14Q58 28 44 40H-1Z", POINTED),
    "Buns": ("M-1-60Q20-60 30-54A24 24 0 1 1 56-26Q62 20 44 42H-1Z", STRAIGHT),
    "Braid": ("M-1-60Q58-60 58 0Q58 28 44 42H-1Z", PARTED),
    "Spiky": ("M-1-88L14-62L36-82L40-54L68-60L58-32L80-22L60-6L70 16L46 30H-1Z", POINTED),
    "Cap": ("M-1-60Q58-60 58 0Q60 16 48 30H-1Z", SWEPT),
}
# How far the upper lid comes down, the slant of the brows, and the mouth.
MOODS = {
    "bright": (0, -2, "M-7 35Q0 37 7 35Q5 44 0 44Q-5 44-7 35Z"),
    "calm": (3, -1, "M-6 37Q0 42 6 37"),
    "stern": (5, 6, "M-5 39H5"),
    "fierce": (3, 7, "M-10 35Q0 38 11 33Q8 44 0 44Q-7 44-10 35Z"),
    "sly": (6, 2, "M-6 39Q3 41 9 34"),
    "shy": (1, -6, "M-3 39Q0 41 3 39"),
}


# The faces of the large portraits: how the eyes look ("open", or how they are shut), how far the upper lid comes down
# and the brows slant beside the usual face, how large the iris is, where it looks, the mouth, and how red the cheeks are.
FACES = {
    "normal": ("open", 0, 0, 1, 0, None, 0.7),
    "smile": ("open", 1, -2, 1, 0, "M-10 34Q0 37 10 34Q8 47 0 47Q-8 47-10 34Z", 0.9),
    "smile2": ("happy", 0, -3, 1, 0, "M-11 33Q0 37 11 33Q9 49 0 49Q-9 49-11 33Z", 1),
    "sad": ("open", 4, -9, 0.95, 0, "M-6 42Q0 36 6 42", 0.5),
    "surprised": ("open", -4, -3, 0.8, 0, "M-5 39Q-5 32 0 32Q5 32 5 39Q5 47 0 47Q-5 47-5 39Z", 0.7),
    "fear": ("open", -2, -10, 0.66, 0, "M-9 42Q-6 34-2 38T5 37T10 41", 0.3),
    "agonize": ("tight", 0, -8, 1, 0, "M-9 41l4-4l5 4l5-4l4 4", 0.9),
    "embarrassed": ("open", 3, -6, 1, 5, "M-6 40Q-3 36 0 39T6 38", 1.3),
    "angry": ("open", 4, 9, 0.9, 0, "M-8 42Q0 33 8 42L6 45Q0 40-6 45Z", 0.8),
    "eyes1": ("open", 12, 0, 1, 0, None, 0.7),
    "eyes2": ("shut", 0, 0, 1, 0, None, 0.7),
}
SHUT = {"happy": "M9 20Q23 4 38 19", "shut": "M9 17Q23 27 38 17", "tight": "M10 10L34 17L10 25"}


def pair(path, relief=0.28):
    def draw(d, colour):
        for _ in d.both_sides():
            d.solid(path, colour, relief)
    return draw


def one(*paths):
    def draw(d, colour):
        for path in paths:
            d.solid(path, colour)
    return draw


def banded(brim, crown, band, band_colour):
    def draw(d, colour):
        one(brim, crown)(d, colour)
        d.solid(band, band_colour)
    return draw


def flower(d, colour):
    for x, y in around(40, -40, 11, 5):
        d.solid(oval(x, y, 8), colour)
    d.solid(oval(40, -40, 5), GOLD)


def mane(d, colour):
    for x, y in around(0, 0, 60, 12):
        d.solid(oval(x, y, 20), colour)


def dancing_mask(d, colour):
    with d.moved("translate(0 4) scale(1.2)"):
        draw_dancing_mask(d, *DANCING_MASKS[0])


def earmuffs(d, colour):
    pair("M0-70Q58-68 62-8H54Q50-60 0-61Z")(d, colour)
    pair(oval(57, 4, 15, 17))(d, "#FFFFFF")


def glasses(d, colour):
    d.line(oval(-23, 14, 17, 15) + oval(23, 14, 17, 15) + "M-6 12Q0 8 6 12", colour, 3)


def goggles(d, colour):
    d.rod("M-54-26Q0-50 54-26", "#4A3C3C", 7)
    for x in (-19, 19):
        d.solid(oval(x, -40, 17, 14), COPPER)
        d.solid(oval(x, -40, 11, 9), colour)


# Each is drawn behind the head or in front of it, in one of the unit's colours or in one of its own.
BEHIND, FRONT = range(2)
EXTRAS = {
    "bow": (FRONT, "ribbon", pair("M0-58Q22-86 40-76Q46-58 36-46Q18-46 0-58Z")),
    "headband": (FRONT, "#FFF6E8", one("M-56-16Q0-42 56-16L54-30Q0-56-54-30Z")),
    "strawhat": (FRONT, "#F0D58E", banded(oval(0, -40, 92, 20), "M-48-44Q-44-88 0-88Q44-88 48-44Q0-30-48-44Z",
                                          "M-48-44Q0-30 48-44L46-56Q0-42-46-56Z", "#FFA8C4")),
    "rainhat": (FRONT, "#5A6CA8", one("M0-92L94-22Q0-4-94-22Z")),
    "tallhat": (FRONT, "#2C2834", banded(oval(0, -40, 84, 13), "M-38-42L-32-96H32L38-42Q0-32-38-42Z",
                                         "M-38-42Q0-32 38-42L37-52Q0-42-37-52Z", GOLD)),
    "witchhat": (FRONT, "coat", banded(oval(0, -40, 88, 17), "M-44-44Q-20-100 44-108Q24-84 44-44Q0-30-44-44Z",
                                       "M-44-44Q0-30 44-44L39-55Q0-42-39-55Z", GOLD)),
    "beret": (FRONT, "coat", one("M-58-28Q-78-62-10-76Q58-82 56-40Q0-52-58-28Z")),
    "helmet": (FRONT, "steel", one("M-58 8Q-66-68 0-68Q66-68 58 8L46-18L8-22L0-6L-8-22L-46-18Z")),
    "hood": (BEHIND, "coat", one("M0-84Q80-60 76 20Q72 62 30 74H-30Q-72 62-76 20Q-80-60 0-84Z")),
    "crown": (FRONT, GOLD, one("M-28-52L-36-84L-16-68L0-92L16-68L36-84L28-52Q0-60-28-52Z")),
    "circlet": (FRONT, "trim", one("M-50-26Q0-40 50-26L49-31Q0-46-49-31Z", star(0, -36, 12, 6, 4))),
    "halo": (BEHIND, "#FFE9A0", lambda d, colour: d.rod(oval(0, -76, 38, 9), colour, 5)),
    "flower": (FRONT, "ribbon", flower),
    "hairpin": (FRONT, "trim", one(star(-36, -28, 13, 6, 5))),
    "feather": (FRONT, "#F4F0E8", one("M44-28Q40-72 80-92Q82-50 44-28Z")),
    "glasses": (FRONT, "#5A3C48", glasses),
    "goggles": (FRONT, "#7CE0F0", goggles),
    "eyepatch": (FRONT, "#2C2834", one("M-52-16L52 22V18L-52-20Z", oval(23, 14, 15, 14))),
    "dancingmask": (FRONT, "skin", dancing_mask),
    "mask": (FRONT, "coat", one("M-46 26Q0 20 46 26Q34 56 0 60Q-34 56-46 26Z")),
    "earmuffs": (FRONT, "trim", earmuffs),
    "headphones": (FRONT, "trim", pair("M0-68Q60-66 62-8H56Q54-60 0-62Z" + box(48, -12, 20, 40, 9))),
    "lanterns": (FRONT, "#FF5A3C", pair(oval(52, -36, 14, 16) + box(45, -55, 14, 5, 2))),
    "catears": (BEHIND, "hair", pair("M14-52Q34-84 56-90Q64-60 52-28Z")),
    "rabbitears": (BEHIND, "cloth", pair("M10-52Q6-112 34-118Q52-96 32-46Z")),
    "elfears": (BEHIND, "skin", pair("M46 2L86-16Q72 20 46 26Z", 0.1)),
    "horns": (BEHIND, PAPER, pair("M20-50Q44-58 46-90Q70-60 46-32Z")),
    "horn": (FRONT, GOLD, one("M-13-44Q-10-72 2-92Q12-68 13-44Q0-38-13-44Z")),
    "antlers": (BEHIND, WOOD, pair("M20-50L30-72L18-92L26-94L37-78L48-102L56-98L48-76L72-82L72-74L42-62L34-44Z")),
    "fins": (BEHIND, "trim", pair("M44-16L92-44L80-14L98 0L78 10L86 34L44 24Z")),
    "wings": (BEHIND, "cloth", pair("M30 70Q60 10 104 6Q106 30 92 40Q100 56 82 64Q86 84 40 100Z")),
    "leaves": (BEHIND, "#5CB84C", pair("M0-48Q10-92 56-84Q44-48 0-48ZM0-50Q-14-78 0-100Q14-78 0-50Z")),
    "treetop": (BEHIND, "#4C9448", one(oval(-52, -44, 38, 30), oval(52, -44, 38, 30), oval(0, -64, 50, 32))),
    "flames": (BEHIND, "skin", one("M-54-6Q-70-44-44-72Q-42-52-28-52Q-32-84 6-102Q0-72 22-60Q34-66 36-82Q72-44 54-6Z")),
    "mane": (BEHIND, "brow", mane),
    "cobra": (BEHIND, "brow", one("M0-64Q92-56 84 10Q76 64 26 96H-26Q-76 64-84 10Q-92-56 0-64Z")),
    "comb": (BEHIND, "#E8362E", one(oval(-20, -60, 13, 20), oval(20, -60, 13, 20), oval(0, -70, 14, 24))),
    "beak": (FRONT, "#FFB82E", one("M-17 24Q0 10 17 24L0 50Z")),
    "nose": (FRONT, "#B85C54", one(oval(0, 18, 12, 8))),
}


class Look:
    def __init__(self, model):
        design = read(model)["components"]["Figure"]["design"]
        parts = [part.split("/")[-1] for part in design.get("parts", [])]
        asked = re.search(r"// Portrait:(.*)", model.read_text())
        self.words = dict((word.split(":") + [None])[:2] for word in parts + (asked[1].split() if asked else []))
        self.colours = {**USUAL, **design.get("colours", {})}
        self.colours.setdefault("shine", light(self.colours["hair"], 0.5))
        self.colours["head"] = self.words.get("head") or self.colours["skin"]
        self.colours.setdefault("brow", dark(self.colours["skin"], 0.5))
        self.is_hero = "body/Hero" in design.get("parts", [])

    def __getitem__(self, name):
        return self.colours.get(name, name)

    def last_of(self, table, usual):
        return next((word for word in reversed(self.words) if word in table), usual)

    def draw_extras(self, d, depth):
        for word, colour in self.words.items():
            if word in EXTRAS and EXTRAS[word][0] == depth:
                EXTRAS[word][2](d, self[colour or EXTRAS[word][1]])


def draw_clothes(d, look):
    if "Cape" in look.words:
        d.solid("M-30 60Q-78 72-92 190H92Q78 72 30 60Z", look["ribbon"])
    d.solid("M-11 44H11V70H-11Z", dark(look["skin"], 0.12), 0.05)
    for _ in d.both_sides():
        d.solid("M26 68Q56 70 62 110L72 190H44Z", look["coat" if "Robe" in look.words else "cloth"])
    d.solid("M-14 62Q-40 66-44 84L-40 140L-52 190H52L40 140L44 84Q40 66 14 62L0 78Z", look["coat"])
    d.solid("M-14 60L0 78L14 60L24 66L-14 116L-22 108L-7 88L-24 66Z", look["cloth"], 0.12)
    d.solid(box(-42, 132, 84, 14, 3), look["trim"])
    d.solid(star(0, 139, 13, 8, 4), look["ribbon"])
    if "Armour" in look.words:
        pair("M26 66Q68 56 74 104Q48 108 32 92Z")(d, look["steel"])
    if "Scarf" in look.words:
        one("M12 70L40 124L22 128L2 76Z", "M-30 54Q0 68 30 54L32 70Q0 88-32 70Z")(d, look["ribbon"])


def draw_hero_face(d, look):
    lid, slant, mouth = MOODS[look.last_of(MOODS, "bright")]
    d.solid("M-48-10Q-50 26-32 42Q-14 56 0 57Q14 56 32 42Q50 26 48-10Q46-50 0-50Q-46-50-48-10Z", look["skin"], 0.06)
    for _ in d.both_sides():
        top = 1 + lid
        d.flat(oval(32, 33, 9, 5), look["blush"], 0.7)
        d.flat(f"M10 {top + 7}Q22 {top - 5} 37 {top + 6}Q38 26 24 28Q11 27 10 {top + 7}Z", "#FFFFFF")
        iris = d.gradient(dark(look["eyes"], 0.65), look["eyes"], light(look["eyes"], 0.55))
        d.flat(oval(23, (top + 29) / 2, 9.5, (27 - top) / 2), iris)
        d.flat(oval(23, (top + 27) / 2, 4, 6), dark(look["eyes"], 0.8))
        d.flat(f"M8 {top + 8}Q20 {top - 8} 37 {top + 2}L42 {top}L39 {top + 11}Q24 {top - 3} 8 {top + 8}Z", INK)
    for x in (-23, 23):
        d.flat(oval(x - 4, 9 + lid, 3.4) + oval(x + 4, 22, 1.6), "#FFFFFF")
    d.line("M0 28v1", dark(look["skin"], 0.35), 2)
    if mouth.endswith("Z"):
        d.flat(mouth, "#C8505C")
    d.line(mouth, "#7A3440", 1.8)
    return slant


def draw_expression(d, look, name):
    """The face of a large portrait, with more to see than in the small ones."""
    usual_lid, usual_slant, usual_mouth = MOODS[look.last_of(MOODS, "bright")]
    eyes, lid, slant, size, aside, mouth, blush = FACES[name]
    mouth, top = mouth or usual_mouth, 1 + lid + (usual_lid if lid < 10 else 0)
    shade = dark(look["skin"], 0.2)
    d.solid("M-48-10Q-50 26-32 42Q-14 56 0 57Q14 56 32 42Q50 26 48-10Q46-50 0-50Q-46-50-48-10Z", look["skin"], 0.06)
    d.flat("M-48-10Q-46 4-40 2Q0-14 40 2Q46 4 48-10Q46-50 0-50Q-46-50-48-10Z", shade, 0.45)
    for side in (-1, 1):
        with d.moved(f"scale({side} 1)"):
            d.flat(oval(32, 33, 10, 5.5), look["blush"], min(blush, 1))
            for x in (27, 32, 37) if blush > 1 else ():
                d.line(f"M{x} 35l3-5", dark(look["blush"], 0.3), 1)
            if eyes != "open":
                d.line(SHUT[eyes], INK, 3.4)
                if eyes == "shut":
                    d.line("M36 18l5 3M32 21l3 4", INK, 1.8)
                continue
            white = f"M10 {top + 7}Q22 {top - 5} 37 {top + 6}Q38 26 24 28Q11 27 10 {top + 7}Z"
            d.flat(white, "#FFFFFF")
            d.flat(f"M10 {top + 7}Q22 {top - 5} 37 {top + 6}L36 {top + 10}Q22 {top + 1} 11 {top + 11}Z", "#C8CCE4", 0.8)
            x, y = 23 + side * aside, max((top + 29) / 2, 17)
            tall = min((27 - top) / 2, 13) * size
            iris = d.gradient(dark(look["eyes"], 0.65), look["eyes"], light(look["eyes"], 0.55))
            d.flat(oval(x, y, 9.8 * size, tall), dark(look["eyes"], 0.72))
            d.flat(oval(x, y, 8.9 * size, tall * 0.94), iris)
            d.flat(oval(x, y - 1, 4 * size, tall * 0.45), dark(look["eyes"], 0.82))
            d.flat(oval(x, y + tall * 0.6, 4.6 * size, tall * 0.2), light(look["eyes"], 0.75), 0.7)
            d.flat(f"M8 {top + 8}Q20 {top - 8} 37 {top + 2}L43 {top - 1}L39 {top + 11}Q24 {top - 3} 8 {top + 8}Z", INK)
            d.line(f"M13 {top + 1}Q23 {top - 8} 36 {top - 2}", dark(look["skin"], 0.35), 0.9)
            d.line("M30 27Q36 25 37 20", dark(look["skin"], 0.55), 1)
    for x in (-23, 23) if eyes == "open" and lid < 10 else ():
        d.flat(oval(x - 4 + aside, 9 + max(top, 0), 3.4 * size) + oval(x + 4 + aside, 22, 1.6), "#FFFFFF")
    d.line("M-1 29q1.5 1.5 3 0", dark(look["skin"], 0.4), 1.4)
    if mouth.endswith("Z"):
        d.flat(mouth, "#A83C4C")
        if name.startswith("smile"):
            d.flat("M-8 35Q0 38 8 35L7 38Q0 40-7 38Z", "#FFFFFF")
            d.flat(oval(0, 45, 5, 2.6), "#F08C94")
    d.line(mouth, "#7A3440", 1.5)
    if name == "fear":
        d.flat("M-44-20H44V2H-44Z", d.gradient(("#5060A0", 0.5), ("#5060A0", 0)))
    return usual_slant + slant


def draw_hero(d, look, with_body, face=None):
    style = look.last_of(HAIR, "Cap")
    behind, fringe = HAIR[style]
    look.draw_extras(d, BEHIND)
    if style == "Ponytail":
        d.solid("M20-56Q70-100 90-36Q100 20 72 84Q74 52 62 60Q72 0 46-34Z", dark(look["hair"], 0.1))
        d.solid(oval(40, -52, 10), look["ribbon"])
    with d.moved("scale(1)" if with_body else "scale(1 .8)"):
        pair(behind)(d, dark(look["hair"], 0.16))
    if with_body:
        draw_clothes(d, look)
    slant = draw_expression(d, look, face) if face else draw_hero_face(d, look)
    d.solid("M-54 22Q-70-62 0-63Q70-62 54 22" + fringe + "Z", look["hair"], 0.18)
    d.flat("M-40-34Q0-56 40-34L34-30L28-37L20-33L12-41L2-35L-8-41L-18-33L-26-38L-33-30Z", look["shine"], 0.8)
    for _ in d.both_sides():
        d.line(f"M12 {-8 + slant / 2}Q22 {-12 - slant / 4} 34 {-9 - slant / 2}", dark(look["hair"], 0.6), 2, 0.8)
        if style not in ("Spiky", "Cap"):
            d.solid("M55-12Q60 30 42 60Q47 26 44-8Z", look["hair"], 0.18)
        if style in ("TwinTails", "Buns"):
            d.solid(oval(50, -38, 8), look["ribbon"])
    if style == "Braid":
        one(*(oval(-46 + i * 2, 50 + i * 17, 12 - i, 12) for i in range(4 if with_body else 1)))(d, look["hair"])
    look.draw_extras(d, FRONT)


def draw_fangs(d, face):
    if face in (None, "smile", "smile2", "angry"):
        d.solid("M-28 30Q0 38 28 30Q20 52 0 52Q-20 52-28 30Z", "#5A1C2C")
        return pair("M10 34L22 32L16 46Z", 0.1)(d, "#FFFFFF")
    if face == "surprised":
        d.solid(oval(0, 40, 13, 11), "#5A1C2C")
    else:
        d.line("M-24 36Q0 42 24 36" if face.startswith(("normal", "eyes")) else "M-22 43Q0 31 22 43", INK, 3)
    pair("M11 37L21 37L16 48Z", 0.1)(d, "#FFFFFF")


def draw_monster(d, look, with_body, face=None):
    eyes, lid, slant, size = FACES[face or "normal"][:4]
    frown = 12 + 2 * min(slant, 4)  # the brows of who worries rise towards the middle
    look.draw_extras(d, BEHIND)
    if with_body:
        width = 84 if "Giant" in look.words else 52
        d.solid(f"M-26 36Q{-width} 50 {-width} 190H{width}Q{width} 50 26 36Z", dark(look["skin"], 0.12))
        d.flat(oval(0, 140, width * 0.55, 56), look.colours.get("belly", light(look["skin"], 0.25)), 0.8)
    d.solid(box(-54, -54, 108, 112, 36) if "Giant" in look.words else oval(0, 2, 58, 54), look["head"])
    for _ in d.both_sides():
        if eyes != "open":
            d.line(SHUT[eyes], INK, 4)
        elif "Button" in look.words:
            d.flat(oval(22, 8, 7, max(10 - lid, 2)), INK)
            d.flat(oval(20, 4, 2.6), "#FFFFFF")
            d.flat(oval(36, 24, 10, 6), look["blush"], 0.8)
        else:
            d.solid(f"M8 {frown * 2 / 3:g}L42{-frown * 2 / 3:+g}Q46 18 26 19Q12 18 8 {frown * 2 / 3:g}Z", look["eyes"], 0.2)
            d.flat(oval(25, 8, 4 * size, 8 * size), INK)
            if lid > 10:
                d.solid("M8 8L42-8Q45 4 26 12Q12 12 8 8Z", look["head"], 0.1)
            d.solid(f"M4 {-8 + frown:g}L46{-8 - frown:+g}L48{3 - frown:+g}L7 {-2 + frown:g}Z", look["brow"])
    if "Fangs" in look.words:
        draw_fangs(d, face)
    else:
        d.line({"sad": "M-8 34Q0 27 8 34", "angry": "M-8 34Q0 27 8 34", "surprised": oval(0, 33, 5, 6), "fear": "M-9 33Q-4 28 0 32T9 32",
                "smile": "M-12 28Q0 42 12 28", "smile2": "M-12 28Q0 42 12 28"}.get(face, "M-8 30Q0 38 8 30"))
    look.draw_extras(d, FRONT)


def draw(d, look, with_body=True, face=None):
    (draw_hero if look.is_hero else draw_monster)(d, look, with_body, face)


def salute(d, look):
    d.solid("M28 66Q78 72 92 190H46L40 140L44 84Z", look["ribbon"])  # hides the arm that hangs
    d.solid("M32 72Q62 72 92 96Q104 112 92 124Q62 118 42 100Z", look["cloth"])
    d.solid("M92 126Q108 112 98 90L74 16L54 28L74 96L76 118Q82 130 92 126Z", look["cloth"])
    d.solid("M56 28Q48 10 34 0Q28 -10 38 -12Q56 -6 68 6L73 18Z", look["skin"])


def thread(d, look):
    d.solid("M50 190L58 128L84 124L98 190Z", look["cloth"])
    d.solid(box(58, 74, 10, 36, 5), look["skin"])
    d.solid(oval(70, 116, 15, 14), look["skin"])
    d.line("M57 92H69M69 92Q88 104 110 84", "#E02840", 3.5)


def moss(d, look):
    for x, y, size in (52, 72, 15), (68, 86, 11), (-60, 80, 14), (-44, 70, 9), (-70, 98, 8), (40, 86, 6):
        d.solid(oval(x, y, size, size * 0.6), "#74A04C")


def sheaf(d, look):
    with d.moved("scale(-1 1)"):
        for x, y in (52, 40), (104, 52), (66, 28), (92, 36), (79, 24):
            d.line(f"M72 150Q72 90 {x} {y + 8}", "#8FA246", 4)
            d.solid(oval(x, y, 6, 14), "#F6D35E")
        d.solid("M50 190L58 128L84 124L98 190Z", look["cloth"])
        d.solid(oval(72, 116, 15, 14), look["skin"])


# What a hero sends in a chat is more than the bust.
SENT = {"CH_noa_01": salute, "CH_shion_01": thread, "CH_vadodiv_01": moss, "CH_zovur_01": sheaf}


def draw_layers(model, look):
    """The large portrait of stories: the whole bust, and beside it a cell for each face, to be laid over it. A cell has
    all that is to be seen there, so no layer shows through another."""
    scale, left, top, width, height = 900 / 220, 229, 368, 442, 312
    name = model.stem.removeprefix("MDL_")
    sheet = Drawing(900 + 3 * width, 4 * height, outline=1.25)
    sprites = {"body0": [0, 0, 894, 1230]}  # without the edge beside the faces
    cells = [(0, 0, 0, 0, 900, 1230, "normal")]
    for i, face in enumerate(FACES):
        x, y = 900 + i % 3 * width, i // 3 * height
        cells.append((x, y, left, top, width, height, face))
        sprites[face] = [x + 3, y + 3, width - 6, height - 6]  # its edge would show traces of the next cell
    for x, y, from_x, from_y, cell_width, cell_height, face in cells:
        # A picture inside the picture shows no more than its own area.
        sheet.body.append(f'<svg x="{x}" y="{y}" width="{cell_width}" height="{cell_height}" '
                          f'viewBox="{from_x / scale - 110:.3f} {from_y / scale - 112:.3f} {cell_width / scale:.3f} {cell_height / scale:.3f}">')
        draw(sheet, look, face=face)
        sheet.body.append("</svg>")
    folder = model.parent
    png = subprocess.run(["rsvg-convert"], input=sheet.text().encode(), capture_output=True, check=True).stdout
    subprocess.run(["cwebp", "-quiet", "-q", "70", "-m", "6", "-alpha_q", "80", "-o", folder / f"{name}_layers.webp", "--", "-"],
                   input=png, check=True)
    rows = ",\n".join(f'        "{key}": {area}' for key, area in sprites.items())
    (folder / f"{name}_layers.json").write_text(
        f'// Written by tools/art/portraits.py.\n{{\n    "picture": "{name}_layers.webp",\n    "sprites": {{\n{rows}\n    }}\n}}\n')
    (folder / f"{name}_Sequence.json").write_text(
        f'// Written by tools/art/portraits.py.\n{{ "from": "parts/StoryPortrait", "components": {{ "SequenceCharacter": {{ "_layers": "{name}_layers" }} }} }}\n')


def draw_portraits(model, colour, is_costume):
    look = Look(model)
    stem = model.stem.removeprefix("MDL_")

    face = Drawing(256, 256, "-88 -92 176 176", 2)
    face.flat(box(-88, -92, 176, 176), face.gradient(dark(colour, 0.62), dark(colour, 0.1)))
    face.glow(0, 0, 100, light(colour, 0.6), 0.7)
    draw(face, look)
    face.save(model.with_name(f"{stem}.face.svg"))

    bust = Drawing(440, 600, "-110 -112 220 300", 1.8)
    draw(bust, look)
    bust.save(model.with_name(f"{stem}.bust.svg"))
    if stem in SENT:
        SENT[stem](bust, look)
        bust.save(model.with_name(f"IMG_talk_{stem}.svg"))

    shard = polygon([(-70, -84), (30, -102), (100, -30), (78, 74), (-18, 102), (-100, 34)])
    for kind, outline in [("round", oval(0, 0, 100))] + [("piece", shard)] * (stem.startswith("CH_") and not is_costume):
        small = Drawing(160, 160, "-108 -108 216 216", 2.4)
        small.flat(outline, small.gradient(dark(colour, 0.55), colour))
        small.line(outline, light(colour, 0.55), 7)
        with small.moved("translate(0 10)" + (" scale(.85)" if kind == "piece" else "")):
            draw(small, look, with_body=False)
        small.save(model.with_name(f"{stem}.{kind}.svg"))


def speakers():
    """All heroes, and the monsters that have something to say in a story."""
    said = "".join(file.read_text() for file in CONTENT.glob("stories/*.json"))
    return lambda name: name.startswith("CH_") or f'"{name}"' in said


def main():
    for unit in sys.argv[1:]:
        if not (CONTENT / "units" / unit).is_dir():
            sys.exit(f"there is no unit {unit} in content/units")
    rows = tables()
    speaks = speakers()
    styles = {row["tid"]: row.get("character_style", "none")
              for row in rows["Character_PC_Table"] + rows["Character_Monster_Table"]}
    costumes = {row["costume_art_01"]: styles[row["costume_character"]] for row in rows["Costume_Table"]
                if row["costume_art_01"] not in styles}
    for model in sorted(CONTENT.glob("units/*/MDL_*.json")):
        # A machine is made of no shared parts, and has no face.
        is_figure = "parts" in read(model).get("components", {}).get("Figure", {}).get("design", {})
        if is_figure and (len(sys.argv) == 1 or model.parent.name in sys.argv):
            tid = model.stem.removeprefix("MDL_")
            draw_portraits(model, ATTRIBUTES[(styles | costumes).get(tid, "none")], tid in costumes)
            if speaks(tid) and tid not in costumes:
                draw_layers(model, Look(model))


if __name__ == "__main__":
    main()
