#!/usr/bin/env python3
"""Draws every icon that the tables or the code name, on a grid of 100 by 100, and says which it has no drawing for.

Those of a unit's skills go into the unit's folder, all others into content/icons. An icon's name chooses its drawing:
see ICONS, and BUFFS for the words in the names of buffs.
"""
import re
import zlib

from drawing import *

WHITE, JADE, RED, PINK, SKY = "#FFFFFF", "#4FD6A0", "#E0485A", "#FF9EC0", "#7CD0FF"
RANKS = [COPPER, SILVER, GOLD, "#8FE8F0"]
TIERS = {"r": "#5AA8F0", "sr": "#C07CF0", "ssr": GOLD}
POTENTIALS = {"purification": "#E07060", "guard": "#60A0E0", "life": "#70C070", "support": "#C088D8"}
DIFFICULTIES = {"Normal": "#58A868", "Hard": "#4888D8", "VeryHard": "#9858C8", "Hardcore": "#D09428",
                "Extreme": "#D04840", "Maniac": "#D85898"}

# The frames of profiles: the wood and the jewels.
FRAMES = {"basic": (WOOD, "#58A868"), "totem": ("#4858A8", SKY), "spear": (SILVER, RED), "scale": ("#2E8C78", GOLD),
          "lantern": ("#A83848", "#FFD070"), "moon": (GOLD, "#F4F0FF"), "cloud": ("#98BCE8", WHITE), "knot": ("#C060A0", JADE)}

# Plain signs, as a shape each.
SIGNS = {
    "sword": "M84 10L90 16L86 32L50 64L58 74L52 80L42 70L26 88L12 74L30 58L20 48L26 42L36 50L68 14Z",
    "shield": "M50 8Q68 20 86 20Q88 72 50 94Q12 72 14 20Q32 20 50 8Z",
    "arrow": "M90 10L80 46L71 37L40 68L42 82L30 94L26 74L6 70L18 58L32 60L63 29L54 20Z",
    "cross": "M38 12H62V38H88V62H62V88H38V62H12V38H38Z",
    "heart": "M50 88Q6 58 10 32Q16 8 38 14Q46 17 50 26Q54 17 62 14Q84 8 90 32Q94 58 50 88Z",
    "flame": "M52 6Q50 28 66 38Q72 32 72 24Q92 50 80 74Q70 94 48 92Q20 90 17 62Q16 46 30 32Q30 44 38 46Q30 22 52 6Z",
    "drop": "M50 6Q84 48 82 64A32 30 0 0 1 18 64Q16 48 50 6Z",
    "leaf": "M88 10Q94 74 40 80Q32 80 26 77L16 92L9 87L20 72Q0 22 88 10Z",
    "moon": "M58 8A42 42 0 1 0 92 62A34 34 0 0 1 58 8Z",
    "bolt": "M60 4L18 56H44L36 96L82 40H55Z",
    "star": star(50, 53, 46, 21, 5),
    "burst": star(50, 50, 48, 22, 8),
    "spark": star(50, 50, 48, 14, 4),
    "wing": "M8 80Q20 20 92 12Q88 30 68 36L82 40Q74 54 54 56L66 62Q50 80 8 80Z",
    "dash": "M8 20H28L54 50L28 80H8L34 50ZM46 20H66L92 50L66 80H46L72 50Z",
    "swap": "M10 28H62V12L92 36L62 58V44H10ZM90 60H38V46L8 68L38 92V76H90Z",
    "slash": "M6 88Q30 20 94 8Q44 40 6 88ZM34 92Q52 54 92 40Q60 64 34 92Z",
    "whirl": "M50 8Q96 14 90 60Q80 28 50 32ZM88 70Q58 108 22 80Q56 86 66 58ZM14 72Q-2 28 40 10Q18 36 36 60Z",
    "target": star(50, 50, 48, 10, 4) + oval(50, 50, 22),
    "skull": "M50 8Q88 8 88 46Q88 62 72 68V88H28V68Q12 62 12 46Q12 8 50 8Z" + oval(34, 48, 10) + oval(66, 48, 10),
    "chain": box(6, 32, 50, 36, 18) + oval(28, 50, 10, 7) + box(44, 32, 50, 36, 18) + oval(72, 50, 10, 7),
    "hush": "M12 16H88V68H48L26 90V68H12ZM28 36V48H72V36Z",
    "clock": "M22 8H78V20Q78 40 58 50Q78 60 78 80V92H22V80Q22 60 42 50Q22 40 22 20Z",
    "hammer": "M44 6L92 42L76 64L58 50L24 94L10 83L44 39L28 27Z",
}
ATTRIBUTE_SIGNS = {"red": "flame", "purple": "moon", "blue": "drop", "green": "leaf", "none": "spark"}
CLASS_SIGNS = {"guardian": "shield", "striker": "sword", "ranger": "arrow", "supporter": "cross"}
# The first word that a buff's name has gives its sign and colour.
BUFFS = [
    ("burn|fire|flame", "flame", "#E8602C"), ("poison", "skull", "#7C9C30"), ("fear", "skull", "#585068"), ("blind", "target", "#585068"), ("sleep", "clock", "#7858B8"),
    ("confuse", "burst", "#B858A8"), ("charm", "heart", "#D85898"), ("stone", "shield", "#807868"),
    ("bleed|blood|scar", "drop", "#B82C44"),
    ("stun|groggy|shock", "burst", "#D0A020"), ("silence", "hush", "#7858B8"), ("freeze|ice|slow", "spark", "#48A0D8"),
    ("restrict|thread|bind|pull", "chain", "#8858B8"), ("heal|regen|hp|promise|life", "heart", "#38A868"),
    ("attack_speed|energy|dp|charge", "bolt", "#D09428"), ("speed|dodge|dash|surf", "wing", "#30A8B8"),
    ("crit|mark|aim", "target", "#D06030"), ("defen|guard|shield|armo", "shield", "#4078D8"),
    ("attack|damage|power", "sword", "#D04840"), ("cool|time", "clock", "#5888C8"), ("", "star", "#8868D0"),
]


def sign(d, name, colour, size=1.0, x=50, y=50):
    with d.scaled(size, x, y):
        d.solid(SIGNS[name], colour)


def coin(d, colour, mark=None):
    d.solid(oval(50, 53, 40), dark(colour, 0.25))
    d.solid(oval(50, 48, 40), colour)
    d.line(oval(50, 48, 31), dark(colour, 0.25))
    if mark:
        sign(d, mark, light(colour, 0.5), 0.48, 50, 48)
    else:
        d.solid(box(39, 37, 22, 22, 2), dark(colour, 0.55))
    d.sparkle(26, 22, 12)


def coins(d):
    for x, y in (32, 62), (68, 62), (50, 38):
        with d.scaled(0.62, x, y):
            coin(d, GOLD)


def gem(d, colour):
    d.glow(50, 50, 50, colour, 0.6)
    d.solid("M28 16H72L92 40L50 90L8 40Z", colour)
    d.flat("M28 16L36 40H8ZM72 16L64 40L50 16ZM36 40H64L50 90Z", WHITE, 0.35)
    d.sparkle(74, 22, 12)


def crystal(d, colour, rich=False):
    d.glow(50, 52, 50, colour, 0.7)
    if rich:
        for _ in d.both_sides(50):
            d.solid("M52 88L66 44L86 34L88 58L66 88Z", dark(colour, 0.15))
    d.solid("M50 6L70 30L64 80L50 92L36 80L30 30Z", colour)
    d.flat("M50 6L46 34L50 92L36 80L30 30Z", WHITE, 0.3)
    d.sparkle(64, 22, 10)


def curved_bead(d):
    with d.moved("rotate(24 50 50)"):
        d.solid("M36 8A42 42 0 0 1 36 92A21 21 0 0 1 36 50A21 21 0 0 0 36 8Z", "#8CDCB4")
        d.flat(oval(38, 71, 8), dark(JADE, 0.6))
        d.sparkle(62, 34, 10)


def ticket(d, colour, mark):
    with d.moved("rotate(-18 50 50)"):
        d.solid("M8 26H92V42A8 8 0 0 0 92 58V74H8V58A8 8 0 0 0 8 42Z", colour)
        d.line(box(21, 32, 58, 36, 3), light(colour, 0.6), 2)
        sign(d, mark, PAPER, 0.32)


def bell(d, colour):
    d.rod("M50 22Q34 4 50 6Q66 4 50 22", RED, 4)
    d.solid(oval(50, 82, 10), dark(colour, 0.3))
    d.solid("M50 18Q76 18 76 52Q76 68 88 78H12Q24 68 24 52Q24 18 50 18Z", colour)
    d.line("M24 62H76", dark(colour), 3)
    d.sparkle(36, 36, 10)


def die(d, colour):
    for face, shade in ("M50 8L88 28L50 48L12 28Z", light(colour)), ("M12 28L50 48V92L12 72Z", colour), \
            ("M88 28L50 48V92L88 72Z", dark(colour, 0.2)):
        d.solid(face, shade, 0.1)
    d.flat(oval(50, 28, 8, 5), RED)
    d.flat("".join(oval(x, y, 4, 5) for x, y in [(23, 48), (39, 72), (60, 56), (69, 60), (78, 64)]), INK)


def dust(d, colour):
    d.solid("M8 78Q30 66 42 36Q50 24 58 36Q70 66 92 78Q50 98 8 78Z", colour)
    for x, y, size in (24, 40, 9), (76, 30, 12), (52, 62, 7):
        d.sparkle(x, y, size, light(colour, 0.7))


def flask(d, rank):
    radius = 24 + 5 * rank
    d.solid(box(41, 16, 18, 30, 3), "#D8ECF8")
    d.solid(oval(50, 92 - radius, radius), [SKY, "#58E0C8", "#B898FF"][rank])
    d.solid(box(38, 7, 24, 12, 4), RANKS[rank])
    d.flat(oval(39, 84 - radius, 5, 9), WHITE, 0.7)
    d.sparkle(60, 70, 9)


def rice_ball(d):
    d.solid("M50 12Q62 12 86 60Q96 86 70 86H30Q4 86 14 60Q38 12 50 12Z", "#FAF6EC", 0.12)
    d.solid(box(35, 56, 30, 30, 3), "#2C4C3C")


def pouch(d, colour, cord=GOLD):
    d.solid("M36 34L24 12Q38 18 50 10Q62 18 76 12L64 34Z", light(colour, 0.2))
    d.solid("M36 32H64Q94 54 86 78Q80 92 50 92Q20 92 14 78Q6 54 36 32Z", colour)
    d.rod("M34 33H66M50 34L40 52M50 34L62 50", cord, 3)
    sign(d, "spark", cord, 0.26, 50, 70)


def chest(d, colour, metal=GOLD):
    d.solid(box(12, 46, 76, 40, 4), dark(colour, 0.15))
    d.solid("M10 50V38Q10 18 30 18H70Q90 18 90 38V50Z", colour)
    for x in 22, 70:
        d.solid(box(x, 18, 8, 68, 2), metal)
    d.solid(box(42, 42, 16, 20, 4), metal)


def bowl(d, food, bits):
    d.solid("M16 52Q22 22 50 22Q78 22 84 52Z", food, 0.12)
    for i, colour in enumerate(bits):
        d.solid(oval(32 + 18 * i, 42 - 6 * (i == 1), 9, 7), colour)
    d.solid("M8 50H92Q88 76 66 82V90H34V82Q12 76 8 50Z", "#8CBCB4")


def fish(d):
    d.solid("M70 50L94 28Q88 50 94 72Z", "#6C98B8")
    d.solid("M6 52Q36 14 78 50Q40 84 6 52Z", "#98BCD4")
    d.flat(oval(22, 48, 3.5), INK)
    d.line("M32 38Q38 50 32 63", "#4C6C88")


def book(d, colour, mark):
    d.solid(box(22, 16, 62, 76, 5), PAPER)
    d.solid(box(16, 8, 64, 76, 5), colour)
    d.line("M27 9V83", dark(colour), 3)
    sign(d, mark, PAPER, 0.42, 53, 46)


def ingot(d, colour):
    d.solid("M8 58L58 76V90L4 70Z", dark(colour, 0.2))
    d.solid("M58 76L90 42L96 54L58 90Z", dark(colour, 0.35))
    d.solid("M44 26L90 42L58 76L8 58Z", colour)
    d.sparkle(44, 42, 11)


def tool(d, blade, colour, grip, grip_colour):
    d.solid(blade, colour)
    d.solid(grip, grip_colour)
    d.sparkle(70, 62, 10)


def scroll(d, colour, mark):
    d.solid(box(22, 16, 56, 68), PAPER, 0.12)
    for y in 8, 78:
        d.solid(box(14, y, 72, 14, 7), colour)
    sign(d, mark, colour, 0.42)


def shoes(d):
    for x, y in (8, -12), (0, 10):
        with d.moved(f"translate({x} {y})"):
            d.solid("M8 42Q14 56 30 52Q56 58 82 40Q92 70 72 74H26Q6 68 8 42Z", PINK)
            d.solid(star(30, 63, 8, 5, 5), WHITE)


def charm(d):
    d.rod("M50 4V60M42 66V94M50 66V96M58 66V94", RED, 4)
    d.solid(star(50, 38, 30, 20, 4), RED)
    d.solid(oval(50, 38, 10), JADE)
    d.solid(box(38, 62, 24, 9, 3), GOLD)


def mirror(d):
    d.solid(box(44, 60, 12, 36, 5), GOLD)
    d.solid(star(50, 38, 35, 30, 12), GOLD)
    d.solid(oval(50, 38, 24), "#D8ECFF")
    d.line("M38 40L52 26M46 48L60 34", WHITE, 4)


def gift(d, colour):
    d.solid(box(16, 42, 68, 48, 4), colour)
    d.solid(box(10, 30, 80, 18, 4), light(colour, 0.15))
    for _ in d.both_sides(50):
        d.solid("M50 30Q60 4 76 12Q82 28 50 30Z", GOLD)
    d.solid(box(43, 30, 14, 60), GOLD)


def frame(d, colour, jewel):
    d.rod(box(8, 8, 84, 84, 10), colour, 6)
    for x in 11, 89:
        for y in 11, 89:
            d.solid(star(x, y, 10, 5, 4), jewel)


def medal(d, colour, mark):
    for _ in d.both_sides(50):
        d.solid("M44 40L62 4H84L60 46Z", RED)
    d.solid(star(50, 62, 34, 29, 14), colour)
    sign(d, mark, light(colour, 0.55), 0.4, 50, 62)


def crest(d, rank):
    for _ in d.both_sides(50):
        for feather in range(rank + 1):
            d.solid(f"M60 {74 - 12 * feather}Q90 {72 - 14 * feather} 97 {48 - 13 * feather}"
                    f"Q76 {52 - 12 * feather} 60 {56 - 12 * feather}Z", light(RANKS[rank], 0.2))
    sign(d, "shield", RANKS[rank], 0.78)
    sign(d, "star", light(RANKS[rank], 0.6), 0.36, 50, 48)


def stars(d, count):
    for place in range(count):
        sign(d, "star", "#FFE08A", 0.5, 50 + 46 * (place - (count - 1) / 2), 50)


EQUIPMENT = [
    SIGNS["sword"],
    "M14 80V52Q14 12 50 12Q86 12 86 52V80L64 88V56H36V88Z",
    "M32 12Q50 26 68 12L94 28L84 50L74 46V88Q50 96 26 88V46L16 50L6 28Z",
    "M30 8H68L64 56Q92 64 92 88H24Q20 70 30 52Z",
    "M16 8Q20 46 50 48Q80 46 84 8H78Q74 40 50 42Q26 40 22 8ZM50 44L72 68L50 96L28 68Z",
    "M50 28A32 32 0 1 1 49.9 28ZM50 40A20 20 0 1 0 50.1 40ZM36 10H64L72 24L50 42L28 24Z",
]
JEWELS = [(38, 62), (50, 34), (50, 48), (48, 30), (50, 69), (50, 22)]


def equipment(d, slot, family):
    colour = {"aries": "#E88468", "taurus": "#88B4E0", "gemini": "#C4A0F0"}.get(family) or hashed_colour(family)
    d.solid(EQUIPMENT[slot], mix(colour, SILVER, 0.35), 0.4)
    d.solid(star(*JEWELS[slot], 11, 7, 4), colour if slot > 3 else GOLD)
    d.sparkle(80, 56, 8)


def hashed_colour(name):
    colours = [*ATTRIBUTES.values(), GOLD, JADE, PINK]
    return colours[zlib.crc32(name.encode()) % len(colours)]


def badge(d, colour, mark, outline=None):
    outline = outline or oval(50, 50, 46)
    d.flat(outline, d.gradient(light(colour, 0.1), dark(colour, 0.6)))
    d.glow(50, 50, 44, light(colour, 0.5), 0.55)
    d.line(outline, light(colour, 0.5), 3.5)
    sign(d, mark, light(colour, 0.85), 0.64)


def buff(d, name):
    mark, colour = next((mark, colour) for words, mark, colour in BUFFS if re.search(words, name))
    badge(d, "#803050" if "down" in name else colour, mark, box(4, 4, 92, 92, 18))
    if re.search("_(up|down)", name):
        d.solid("M78 96L58 70H98Z" if "down" in name else "M78 66L58 92H98Z", RED if "down" in name else JADE)


def skill(d, kind, hero):
    own = CLASS_SIGNS.get(hero.get("class_type"), "slash")
    attribute = hero.get("character_style", "none")
    pick = zlib.crc32(hero["tid"].encode())
    marks = {"dash": "dash", "swap": "swap", "normalB": "spark", "normal": own, "activeA": ["slash", "bolt", "target"][pick % 3],
             "activeB": ["whirl", "burst", "wing"][pick // 3 % 3], "special": ATTRIBUTE_SIGNS[attribute],
             # Those of a hero's other form.
             "activeC": ["bolt", "target", "slash"][pick % 3], "activeD": ["burst", "wing", "whirl"][pick // 3 % 3],
             "passive": "star",
             # Of the bosses.
             "slam": "burst", "beam": "bolt", "quake": "whirl", "roots": "target", "leaves": "wing"}
    badge(d, ATTRIBUTES[attribute], next((mark for word, mark in marks.items() if word in kind), "spark"))
    if "special" in kind:
        d.line(oval(50, 50, 46), GOLD, 5)
        for x, y in around(50, 50, 38, 4, 0.5):
            d.sparkle(x, y, 9, light(GOLD))


def flag(d, nation):
    def bands(colours, upright=False):
        for i, colour in enumerate(colours):
            share = i / len(colours)
            d.flat(box(5 + 90 * share, 20, 90 - 90 * share, 60) if upright else
                   box(5, 20 + 60 * share, 90, 60 - 60 * share), colour)

    def crosses(size, x, y):
        with d.scaled(size, x, y):
            bands(["#14307C"])
            for colour, width in (WHITE, 1), ("#D0243C", 0.5):
                d.line("M10 24L90 76M90 24L10 76", colour, 8 * width)
            for colour, half in (WHITE, 9), ("#D0243C", 5):
                d.flat(box(5, 50 - half, 90, 2 * half) + box(50 - half, 20, 2 * half, 60), colour)

    thai = ["#A42038", WHITE, "#2C2848"]
    bands({"DE": ["#181818", "#DC1C1C", "#FFCC00"], "FR": ["#14409C", WHITE, "#E82C3C"], "CN": ["#DC2418"],
           "US": ["#BC243C", WHITE] * 6 + ["#BC243C"], "AU": ["#14307C"], "IT": ["#108C48", WHITE, "#CC2838"],
           "ID": ["#DC1C2C", WHITE], "TH": thai + thai[::-1], "VN": ["#D82418"], "XX": ["#5888B8"]}.get(nation, [WHITE]),
          nation in ("FR", "IT"))
    if nation == "VN":
        d.flat(star(50, 51, 20, 8, 5), "#FFDC00")
    if nation == "XX":  # any other: a globe
        d.line(oval(50, 50, 22) + oval(50, 50, 10, 22) + "M28 50H72M32 38H68M32 62H68", WHITE, 2.5)
    if nation in ("JP", "KR"):
        d.flat(oval(50, 50, 16), "#CC243C")
    if nation == "KR":
        d.flat("M34 50A8 8 0 0 0 50 50A8 8 0 0 1 66 50A16 16 0 0 1 34 50Z", "#14489C")
        for angle in 34, 146, 214, 326:
            with d.moved(f"rotate({angle} 50 50)"):
                d.flat("".join(box(x, 42, 2.6, 16) for x in (73, 77, 81)), "#181818")
    if nation == "US":
        d.flat(box(5, 20, 38, 32), "#34386C")
        d.flat("".join(star(10 + 7 * x, 25 + 7 * y, 2.4, 1, 5) for x in range(5) for y in range(4)), WHITE)
    if nation == "CN":
        small = "".join(star(x, y, 3, 1.2, 5) for x, y in [(35, 26), (41, 32), (41, 41), (35, 47)])
        d.flat(star(20, 35, 9, 3.6, 5) + small, "#FFDC00")
    if nation in ("GB", "AU"):
        crosses(*((1, 50, 50) if nation == "GB" else (0.5, 27.5, 35)))
    if nation == "AU":
        stars = [(27, 65, 8), (72, 30, 4), (61, 46, 4), (83, 42, 4), (72, 70, 4)]
        d.flat("".join(star(x, y, size, size / 2.2, 7) for x, y, size in stars), WHITE)
    d.line(box(5, 20, 90, 60), INK, 1.5)


def tile(d, colour):
    d.flat(box(0, 0, 100, 100, 10), d.gradient(dark(colour, 0.72), dark(colour, 0.2)))
    d.glow(50, 58, 48, light(colour), 0.45)
    d.line(box(1.5, 1.5, 97, 97, 9), light(colour, 0.2), 3)


def tier_letters(d, tier):
    letters = {"S": "M22 34Q4 26 3 40Q3 48 13 50Q24 53 23 61Q20 74 2 66", "R": "M4 69V31H13Q32 40 12 52H4M13 52L23 69"}
    for i, letter in enumerate(tier):
        with d.moved(f"translate({53 - 15.5 * len(tier) + 31 * i} 0)"):
            d.rod(letters[letter], light(TIERS[tier.lower()], 0.25), 6)


def rank(number):
    return min(int(number) - 1, 2)


# A pattern for a name, and how to draw it from the pattern's groups. The first that fits counts.
PACKS = {"attack": (RED, "sword"), "precision": ("#3898D8", "target"), "chain": ("#D8A820", "bolt"),
         "bombing": ("#E06828", "flame"), "chase": ("#38B080", "star"), "void": ("#7848D0", "whirl")}

ICONS = {
    "IC_i_gold|icon_gold": lambda d: coin(d, GOLD),
    "IC_i_cash": lambda d: gem(d, JADE),
    "IC_i_free_cash": lambda d: gem(d, SKY),
    "IC_i_action_point": lambda d: sign(d, "bolt", "#FFD84A"),
    "IC_i_resource_ticket": lambda d: ticket(d, "#58A868", "leaf"),
    "IC_i_boss_ticket": lambda d: ticket(d, "#9858C8", "skull"),
    "IC_i_pvp_ticket": lambda d: ticket(d, RED, "sword"),
    "IC_i_event_radovero_gokok_01": curved_bead,
    "IC_i_pvp_coin": lambda d: coin(d, "#E87860", "sword"),
    "IC_i_rank_coin": lambda d: coin(d, "#A888F0", "skull"),
    r"IC_i_(\w+)_gacha_ticket_\d+": lambda d, kind: bell(d, {"character": GOLD, "pickup": SKY}.get(kind, PINK)),
    "IC_i_option_dice(.*)": lambda d, low: die(d, "#D0A068" if low else SILVER),
    "IC_i_hopae_(.)_powder": lambda d, metal: dust(d, RANKS["bsg".index(metal)]),
    "IC_i_character_token_(.*)": lambda d, tier: coin(d, TIERS[tier], "heart"),
    r"IC_i_exp_pellet_(\d+)": lambda d, number: flask(d, rank(number)),
    "IC_i_action_point_pellet.*": rice_ball,
    "IC_i_box_choice.*": lambda d: pouch(d, "#D85888"),
    "IC_i_box_gold.*": coins,
    "IC_i_box_essence.*": lambda d: pouch(d, "#5888D8"),
    "IC_i_box_piece.*": lambda d: pouch(d, "#8858C8"),
    "IC_i_box_stone.*": lambda d: chest(d, "#78808C", SILVER),
    "IC_i_box_equip_02": lambda d: chest(d, "#8C3C50"),
    "IC_i_box.*": lambda d: chest(d, WOOD),
    "IC_i_cook_rice.*": lambda d: pouch(d, "#D8C090", WOOD),
    "IC_i_cook_herb.*": lambda d: sign(d, "leaf", "#78C858"),
    "IC_i_cook_fish_soup.*": lambda d: bowl(d, "#E8A860", ["#98BCD4", WHITE, "#78C858"]),
    "IC_i_cook_(?:grilled_)?fish.*": fish,
    "IC_i_cook_noodles.*": lambda d: bowl(d, "#F4E4B8", ["#F4E4B8", "#FFC838", "#78C858"]),
    "IC_i_cook_porridge.*": lambda d: bowl(d, "#FFF6D8", ["#D8A860", "#D8A860", "#D8A860"]),
    "IC_i_cook_pancake.*": lambda d: bowl(d, "#E8B850", ["#78C858", "#78C858", RED]),
    "IC_i_cook_dumpling.*": lambda d: bowl(d, "#C89868", [WHITE, WHITE, WHITE]),
    "IC_i_cook_feast.*": lambda d: bowl(d, "#B85848", ["#FFC838", WHITE, "#98BCD4"]),
    "IC_i_cook.*": lambda d: bowl(d, "#FAF6EC", ["#78C858", "#FFC838", RED]),
    r"IC_i_essence_(\w+)_(\d+)": lambda d, colour, number: crystal(d, ATTRIBUTES[colour], rank(number) > 0),
    r"IC_i_manual_(\w+)_(\d+)": lambda d, job, number: book(d, ["#5888B8", "#A850B8", RED][rank(number)],
                                                            CLASS_SIGNS[job]),
    r"IC_i_equip_reinforce_(\d+)": lambda d, number: ingot(d, ["#988C88", SILVER, "#A8A0FF"][rank(number)]),
    "IC_i_equip_awaken.*": lambda d: tool(d, "M62 24L76 38L22 84L8 92L16 78Z", GOLD, "M58 6L94 42L84 50L50 16Z", GOLD),
    "IC_i_equip_engrave.*": lambda d: tool(d, "M44 44L56 56L30 82L6 94Z", SILVER, "M78 6L94 22L56 60L40 44Z", WOOD),
    r"IC_i_equip_option_change_(\d+)": lambda d, number: scroll(d, *[("#4888D8", "swap"), ("#48A868", "shield"),
                                                                     (RED, "star")][rank(number)]),
    "IC_i_infinity_stone.*": lambda d: gem(d, "#C078F8"),
    "IC_i_char_breakthrough.*": lambda d: crystal(d, GOLD, True),
    "IC_i_like_gift_01": shoes,
    "IC_i_like_gift_02": charm,
    "IC_i_like_gift_03": mirror,
    "IC_i_like.*": lambda d: gift(d, PINK),
    "IC_i_edge_(.*)": lambda d, kind: frame(d, *FRAMES[kind]),
    r"IC_i_medal_(\w+)_(\d+)": lambda d, kind, number: medal(d, RANKS[rank(number)],
                                                             {"pvp": "sword", "trial": "flame"}.get(kind, "skull")),
    "IC_i_Awaken_Jewel_(.*)": lambda d, tier: gem(d, TIERS[tier.lower()]),
    r"IC_equip_0(\d)_(\w+)": lambda d, slot, family: equipment(d, int(slot) - 1, family),
    "IC_IP_Empty": lambda d: badge(d, "#586080", "spark", polygon(around(50, 50, 47, 6))),
    "IC_infinity_([a-z]+).*": lambda d, kind: badge(d, *PACKS[kind], polygon(around(50, 50, 47, 6))),
    r"IC_tier_(\d+)": lambda d, number: crest(d, min(int(number) - 1, 3)),
    r"IC_tier_rank_(\d+)": lambda d, number: stars(d, int(number)),
    r"IC_supplies_(\d+)": lambda d, number: chest(d, [WOOD, "#4868A8", "#A83848"][rank(number)], RANKS[rank(number)]),
    "IC_event_stage": lambda d: badge(d, "#5868C8", "moon"),
    "IC_event_store": lambda d: pouch(d, "#5868C8"),
    "IC_event_bonus": lambda d: badge(d, "#C89838", "star"),
    "IC_event_logo_moon": lambda d: medal(d, GOLD, "moon"),
    "IC_event_quest": lambda d: scroll(d, "#5868C8", "moon"),
    "IC_talk.*": lambda d: badge(d, "#8858B8", "hush"),
    "IC_story.*": lambda d: book(d, "#3858A8", "moon"),
    "IC_buff_(.*)": buff,
    "UI_(?:ic_ele_mini|ic_ele|ic_mb|type)_([a-z]+).*": lambda d, name: badge(d, ATTRIBUTES[name], ATTRIBUTE_SIGNS[name]),
    "UI_Class_(.)_big": lambda d, letter: sign(d, list(CLASS_SIGNS.values())["TGOS".index(letter)], "#F0F4FF"),
    "UI_Story_Category_(.*)_Icon": lambda d, which: sign(d, "moon" if which == "Event" else "leaf", "#F0F4FF"),
    "UI_Class_none|UI_gaksung|UI_vavire": lambda d: sign(d, "spark", "#F0F4FF"),
    "UI_Status_(.*)": lambda d, stat: sign(d, {"Attack": "sword", "HP": "heart"}.get(stat, "shield"), "#F0F4FF"),
    "UI_Gacha_Grade_([SR]+)": tier_letters,
    "UI_Gacha_Grade_([SR]+).+": lambda d, tier: tile(d, TIERS[tier.lower()]),
    "UI_itemback_(.*)": lambda d, grade: tile(d, {"normal": "#8890A8", "magic": "#58B868", "rare": TIERS["r"],
                                                  "unique": TIERS["sr"], "legend": GOLD}[grade]),
    "UI_Intro_Flag_(..)": flag,
    "UI_IC_character": lambda d: badge(d, "#586080", "leaf"),
    "UI_Empty": lambda d: None,
    "UI_EskillSlot_empty|UI_ingame_item": lambda d: sign(d, "spark", "#F0F4FF", 0.8),
    "UI_ic_stat_(.*)": lambda d, stat: sign(d, {"attack": "sword", "vitality": "heart"}.get(stat, "shield"), WHITE),
    "UI_poten_([a-z]+)2?": lambda d, root: d.solid(oval(50, 50, 46), POTENTIALS[root]),
    "UI_AllOut_Rank_(.*)": lambda d, level: badge(d, DIFFICULTIES[level], "skull", polygon(around(50, 50, 47, 6))),
    r"UI_Content_Rank_(\d)": lambda d, place: medal(d, RANKS[3 - int(place)], "star"),
    "UI_StageNode_Boss": lambda d: badge(d, "#C8372D", "skull"),
    "UI_StageNode_Story": lambda d: badge(d, "#4F86F7", "spark"),
    "UI_Total_Difficulty_(.*)": lambda d, level: badge(d, dict(zip(BOSS_LEVELS, DIFFICULTIES.values()))[level], "skull",
                                                       polygon(around(50, 50, 47, 6))),
    "UI_Contents_(.*)_Icon": lambda d, tab: badge(d, *CONTENT_TABS[tab]),
    r"UI_Tdeco_field(\d)": lambda d, chapter: sign(d, ["leaf", "flame", "moon"][int(chapter) - 1], WHITE),
    "Pvp_None": lambda d: badge(d, "#586080", "shield"),
    "icon_ui_element_(.*)": lambda d, name: badge(d, ATTRIBUTES[name], ATTRIBUTE_SIGNS[name]),
}
BOSS_LEVELS = ["Nomal", "Hard", "Veryhard", "Hardcore", "Extreme"]
CONTENT_TABS = {"Resource": ("#48A060", "leaf"), "Boss": ("#C84848", "skull"), "Tower": ("#4888D8", "wing"),
                "Rank": ("#C89838", "star"), "Pvp": ("#8858C8", "sword")}
NAMED_BY_CODE = [
    "UI_Story_Category_Main_Icon", "UI_Story_Category_Event_Icon",
    *(f"UI_Total_Difficulty_{level}" for level in BOSS_LEVELS),
    *(f"UI_Contents_{tab}_Icon" for tab in CONTENT_TABS),
    *(f"UI_Tdeco_field{chapter}" for chapter in (1, 2, 3)),
    "IC_event_bonus", "IC_IP_Empty",
    *(form.format(name) for name in ATTRIBUTES for form in
      ("UI_ic_ele_{}", "UI_ic_ele_mini_{}", "UI_ic_mb_{}", "UI_type_{}_ability", "UI_type_{}_small", "UI_type_{}_big")),
    *(form.format(tier) for tier in ("R", "SR", "SSR") for form in
      ("IC_i_Awaken_Jewel_{}", "UI_Gacha_Grade_{}", "UI_Gacha_Grade_{}_Bg")),
    *(f"UI_Class_{letter}_big" for letter in "TGOS"),
    *(f"UI_itemback_{grade}" for grade in ("normal", "magic", "rare", "unique", "legend")),
    "UI_Class_none", "UI_gaksung", "UI_Status_Attack", "UI_Status_Depense", "UI_Status_HP", "icon_gold",
    "UI_vavire", "UI_IC_character",
    *(f"UI_poten_{root}{core}" for root in POTENTIALS for core in ("", "2")),
    *(f"UI_AllOut_Rank_{level}" for level in DIFFICULTIES),
    *(f"UI_Content_Rank_{place}" for place in (1, 2, 3)),
    *(f"UI_ic_stat_{stat}" for stat in ("attack", "defense", "vitality")),
    *(f"icon_ui_element_{name}" for name in ATTRIBUTES),
    "UI_Empty", "UI_EskillSlot_empty", "UI_ingame_item", "Pvp_None", "UI_StageNode_Boss", "UI_StageNode_Story",
]


def main():
    rows = tables()
    units = {row["folder"]: row for row in rows["Character_Monster_Table"] + rows["Character_PC_Table"]}
    names = {**named(rows, ("IC_", "UI_")), **dict.fromkeys(NAMED_BY_CODE, {})}
    by_hand = {file.stem for file in CONTENT.glob("pictures/**/*.*")}
    for name, row in sorted(names.items()):
        d = Drawing(128, 128, "0 0 100 100")
        recipe = next(((draw, found) for pattern, draw in ICONS.items() if (found := re.fullmatch(pattern, name))), None)
        if "_skill_" in name and row.get("folder") in units:
            skill(d, name.split("_skill_")[1], units[row["folder"]])
            d.save(row["folder"] / f"{name}.svg")
        elif name in by_hand or re.match("IC_(i_hero_|i_piece_)?(CH|MN)_", name):
            continue
        elif recipe:
            recipe[0](d, *recipe[1].groups())
            d.save(CONTENT / "icons" / f"{name}.svg")
        else:
            print("there is no drawing for", name)


if __name__ == "__main__":
    main()
