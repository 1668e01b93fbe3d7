#!/usr/bin/env python3
"""Draws every icon that the tables or the code name, on a grid of 100 by 100, and says which it has no drawing for.

Those of a unit's skills go into the unit's folder, all others into content/icons. An icon's name chooses its drawing:
see ICONS, and BUFFS for the words in the names of buffs. A unit's figure, MDL_<tid>.json, says what its skills do, with
keys of SIGNS, the second one small:

    // Skills: normal:hammer activeA:wind+flame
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
          "sash": ("#C83848", "#3868C8"), "milestone": ("#78808C", JADE), "lantern": ("#A83848", "#FFD070"),
          "moon": (GOLD, "#F4F0FF"), "cloud": ("#98BCE8", WHITE), "knot": ("#C060A0", JADE),
          "firefly": ("#2C4A5C", "#D8F070"), "blossom": ("#F0B8C8", "#FFF4F0"), "darksea": ("#283058", "#88D8F0"),
          "pricetag": ("#6A4888", "#F0A848")}


def hoop(x, y, radius, width, corners=24):
    """A ring: its inside runs the other way round, and so stays free."""
    return polygon(around(x, y, radius, corners)) + polygon(around(x, y, radius - width, corners)[::-1])


def rays(x, y, inner, outer, count, width):
    """Narrow triangles around a point."""
    half = 180 / count * width
    return "".join(polygon([tip, *(around(x, y, inner, 360, angle * 360 / count + side)[0] for side in (half, -half))])
                   for angle, tip in enumerate(around(x, y, outer, count)))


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
    "up": "M50 6L92 52H68V94H32V52H8Z",
    # What skills do, or do it with.
    "anvil": "M4 24H96Q86 46 66 50V62L82 76V90H20V76L36 62V50Q10 46 4 24Z",
    "arrows": "M62 4L58 34L50 26L22 54L24 64L14 74L10 58L0 50L10 42L18 46L42 20L34 10ZM98 26L94 56L86 48L54 80L56 90L46 98L42 84L30 78L40 68L48 72L78 40L70 32Z",
    "beam": "M66 4L96 34L38 90Q10 104 6 94Q-2 90 10 62Z",
    "bell": "M50 4Q58 4 58 13Q80 20 80 48Q80 66 94 78H6Q20 66 20 48Q20 20 42 13Q42 4 50 4ZM36 83H64Q62 97 50 97Q38 97 36 83Z",
    "bird": "M50 38Q68 10 99 12Q82 28 73 50L60 62L70 94L50 76L30 94L40 62L27 50Q18 28 1 12Q32 10 50 38Z",
    "blades": "M4 4L22 8L50 38L78 8L96 4L92 22L62 51L78 67L86 60L94 68L68 94L60 86L67 78L50 62L33 78L40 86L32 94L6 68L14 60L22 67L38 51L8 22Z",
    "board": "M50 2Q74 22 74 56Q74 84 58 98H42Q26 84 26 56Q26 22 50 2ZM47 22V88H53V22Z",
    "bomb": oval(44, 60, 36) + "M60 20L72 32L80 22L90 24V14L76 12L70 22L66 14Z",
    "bowl": "M4 44H96Q94 76 68 85V94H32V85Q6 76 4 44ZM24 36Q14 22 26 6H34Q24 22 34 36ZM46 36Q36 22 48 6H56Q46 22 56 36ZM68 36Q58 22 70 6H78Q68 22 78 36Z",
    "bubbles": hoop(38, 58, 36, 9) + hoop(80, 22, 17, 6) + hoop(86, 78, 12, 5),
    "bullets": "".join(f"M{x} 40Q{x + 12} -6 {x + 24} 40V72H{x}ZM{x} 77H{x + 24}V92H{x}Z" for x in (6, 38, 70)),
    "cannon": "M3 54Q-2 36 14 30L74 8L86 38L28 64Q10 70 3 54ZM78 2L86 -1L99 34L91 38Z" + hoop(42, 72, 25, 9) + oval(42, 72, 7),
    "cloud": "M24 84A21 21 0 0 1 18 43A25 25 0 0 1 62 28A21 21 0 0 1 84 43A21 21 0 0 1 80 84Z",
    "crescent": "M14 6Q96 10 92 94Q66 42 14 6Z",
    "dial": hoop(50, 50, 47, 11) + "M45 20H55V46H74V56H45Z",
    "drone": box(2, 12, 40, 10, 4) + box(58, 12, 40, 10, 4) + box(17, 18, 10, 24) + box(73, 18, 10, 24) + "M14 38H86Q92 76 50 92Q8 76 14 38Z" + oval(50, 60, 13),
    "duck": "M28 14A20 20 0 0 1 62 22L82 28L64 38Q66 46 62 50Q84 54 95 38Q100 90 56 92Q10 92 8 66Q10 50 26 44Q18 30 28 14Z" + oval(46, 24, 4),
    "eclipse": "M50 20A30 30 0 1 0 80 50A24 24 0 1 1 50 20Z" + rays(50, 50, 36, 49, 12, 0.5),
    "eye": "M1 50Q50 -8 99 50Q50 108 1 50Z" + oval(50, 50, 22) + box(39, 39, 22, 22, 11),
    "fan": "M44 94L2 42Q50 -14 98 42L56 94ZM24 32L47 78L31 27ZM48 20V76H52V20ZM69 27L53 78L76 32Z",
    "feather": "M94 4Q100 60 48 78L20 97L10 90L32 66Q28 18 94 4ZM80 20L38 66L42 70Z",
    "fin": "M12 76Q30 18 82 4Q64 42 88 76ZM2 82H98V94H2Z",
    "firework": rays(50, 50, 16, 40, 10, 0.5) + "".join(oval(x, y, 4.5) for x, y in around(50, 50, 45, 10, 0.5)) + oval(50, 50, 9),
    "fist": "M12 44Q10 22 26 22Q32 8 46 14Q56 4 66 14Q80 10 84 24Q96 28 94 46V60Q92 92 62 94H42Q14 92 12 62ZM34 24V48H39V24ZM54 18V48H59V18ZM74 24V48H79V24Z",
    "flower": "".join(oval(x, y, 20) for x, y in around(50, 50, 28, 5)) + box(39, 39, 22, 22, 11),
    "gate": "M6 94V42Q6 6 50 6Q94 6 94 42V94H72V46Q72 28 50 28Q28 28 28 46V94Z",
    "gun": "M4 22H94V44H62L58 58H44L36 88H12L22 44H4Z",
    "hoops": hoop(34, 36, 32, 10) + hoop(66, 64, 32, 10),
    "horns": "M2 4Q0 42 28 44H72Q100 42 98 4Q88 24 70 24Q62 18 50 18Q38 18 30 24Q12 24 2 4ZM28 50H72L64 86Q50 100 36 86Z",
    "lantern": "M40 2H60V12H72V23H28V12H40ZM24 28H76Q94 54 76 80H24Q6 54 24 28ZM32 85H68V97H32ZM44 38V70H56V38Z",
    "launch": "M50 2L88 40H67V72H33V40H12ZM4 80H96V94H4Z",
    "letter": "M4 18H96L50 54ZM4 28L50 64L96 28V84H4Z",
    "mask": "M4 18Q50 0 96 18Q98 60 74 82Q60 92 50 74Q40 92 26 82Q2 60 4 18Z" + oval(30, 40, 12, 8) + oval(70, 40, 12, 8),
    "melon": "M2 32H98Q94 88 50 92Q6 88 2 32ZM24 42V54H30V42ZM47 42V54H53V42ZM70 42V54H76V42ZM36 62V74H42V62ZM58 62V74H64V62Z",
    "mirror": hoop(50, 36, 35, 10) + box(42, 68, 16, 30, 6) + "M36 38L52 20L56 24L40 42Z",
    "missile": "M50 2Q72 22 67 58L86 78V94L63 82H37L14 94V78L33 58Q28 22 50 2Z" + oval(50, 36, 8),
    "moons": "".join(oval(x, y, 20) for x, y in around(50, 54, 30, 3)),
    "needle": "M97 3L84 30L34 78L22 66L70 16Z" + "M28 66Q2 60 6 84Q8 98 30 92L28 84Q14 88 14 80Q14 72 32 74Z",
    "parasol": "M50 4Q94 6 98 52Q86 42 74 52Q64 42 55 48V80Q55 97 41 97Q28 97 28 82H37Q37 88 41 88Q45 88 45 80V48Q36 42 26 52Q14 42 2 52Q6 6 50 4Z",
    "popsicle": box(26, 2, 48, 66, 22) + box(43, 70, 14, 28, 5) + "M38 18V52H44V18Z",
    "puppet": box(8, 3, 84, 9, 3) + box(20, 12, 4, 42) + box(76, 12, 4, 42) + box(48, 12, 4, 14) + oval(50, 38, 15) + "M16 52H84V63H68L76 96H24L32 63H16Z",
    "ribbon": "M2 16Q30 -8 54 16T98 14V36Q76 58 54 38T2 40ZM2 62Q30 38 54 62T98 60V80Q76 102 54 82T2 84Z",
    "rock": "M20 90L2 60L20 22L56 6L88 28L98 66L80 92ZM26 26L40 44L30 78L46 46L74 34L46 38Z",
    "roof": "M50 2L64 24Q80 40 99 42V55H86V94H69V62H31V94H14V55H1V42Q20 40 36 24Z",
    "scissors": hoop(24, 78, 20, 9) + hoop(76, 78, 20, 9) + "M34 60L74 2L80 16L56 54L66 62L60 70L50 60L42 70Z" + "M26 2L20 16L40 46L46 38Z",
    "scythe": "M60 12Q26 2 2 44Q28 22 54 30L18 94L30 98L74 14L64 6Z",
    "seal": "M38 4H62Q58 22 62 34Q80 38 82 56H18Q20 38 38 34Q42 22 38 4ZM10 61H90V77H10ZM18 83H82V95H18Z",
    "seeds": "".join(f"M{x} {y}Q{x + 26} {y + 16} {x + 10} {y + 40}Q{x - 18} {y + 30} {x} {y}Z" for x, y in [(24, 8), (70, 2), (52, 52)]),
    "snow": "".join(polygon([*around(50, 50, 48, 120, 20 * i - 2)[:1], *around(50, 50, 48, 120, 20 * i + 2)[:1], (50, 50)]) for i in range(6)) + star(50, 50, 30, 12, 6),
    "spring": "M46 96V44Q40 8 16 16Q0 24 4 50Q16 30 26 38Q36 50 34 96ZM54 96V44Q60 8 84 16Q100 24 96 50Q84 30 74 38Q64 50 66 96Z",
    "stomp": "M32 2H68V34H90L50 70L10 34H32ZM2 76H36L50 90L64 76H98V88H70L50 99L30 88H2Z",
    "sun": oval(50, 50, 23) + rays(50, 50, 29, 49, 8, 0.6),
    "thorns": "M2 94L16 26L30 66L44 4L56 62L68 18L78 66L92 32L98 94Z",
    "thrust": "M98 2L84 46L72 35L26 80L30 90L20 98L12 86L2 80L10 70L20 74L65 28L54 16Z",
    "toad": "M10 34Q10 12 26 14Q36 14 38 26H62Q64 14 74 14Q90 12 90 34Q106 66 80 90H20Q-6 66 10 34Z" + oval(26, 30, 7) + oval(74, 30, 7) + "M24 60Q50 80 76 60L72 56Q50 70 28 56Z",
    "wave": "M2 66Q16 8 62 8Q94 12 97 46Q86 28 70 34Q54 42 66 58Q78 70 98 66V92H2Z",
    "web": hoop(50, 50, 47, 7, 8) + hoop(50, 50, 28, 7, 8) + "".join(polygon([around(50, 50, 48, 48, 6 * i - 0.4)[0], around(50, 50, 48, 48, 6 * i + 0.4)[0], (50, 50)]) for i in range(8)),
    "whale": "M2 60Q4 26 44 28Q72 30 78 54Q86 54 84 38L72 24L88 28L98 16Q106 92 54 92Q6 92 2 60ZM30 24Q28 8 12 10Q8 4 20 2Q32 2 36 10Q42 0 54 4Q62 8 52 12Q40 10 38 24Z" + oval(24, 58, 5),
    "wheat": "M46 98V20H54V98Z" + "".join(f"M50 {y}Q{50 + side * 34} {y - 2} {50 + side * 30} {y - 30}Q{50 + side * 6} {y - 26} 50 {y}Z" for y in (40, 62, 84) for side in (1, -1)) + oval(50, 14, 9, 14),
    "wind": "M4 32H60Q74 32 74 23Q74 15 65 15Q58 15 57 22H44Q45 3 65 3Q87 3 87 23Q87 45 60 45H4ZM4 54H78Q98 54 98 75Q98 97 78 97Q60 97 58 79H71Q72 85 78 85Q86 85 86 75Q86 66 78 66H4Z",
}
ATTRIBUTE_SIGNS = {"red": "flame", "purple": "moon", "blue": "drop", "green": "leaf", "none": "spark"}
CLASS_SIGNS = {"guardian": "shield", "striker": "sword", "ranger": "arrow", "supporter": "cross"}
# The first word that a buff's name has gives its sign and colour.
BUFFS = [
    ("burn|fire|flame", "flame", "#E8602C"), ("poison", "skull", "#7C9C30"), ("fear", "skull", "#585068"), ("blind", "target", "#585068"), ("sleep", "clock", "#7858B8"),
    ("confuse", "burst", "#B858A8"), ("charm", "heart", "#D85898"), ("stone", "shield", "#807868"),
    ("bleed|blood", "drop", "#B82C44"), ("scar", "slash", "#4078D8"),
    ("stun|groggy", "burst", "#D0A020"), ("shock", "bolt", "#7858B8"), ("silence", "hush", "#7858B8"), ("freeze|ice|slow", "spark", "#48A0D8"),
    ("thread", "needle", "#8858B8"), ("restrict|bind|pull", "chain", "#8858B8"), ("heal|regen|hp|promise|life", "heart", "#38A868"),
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


def purse(d):
    pouch(d, "#2E8C78")
    with d.scaled(0.46, 50, 68):
        coin(d, GOLD)


def ball_of_thread(d):
    d.rod("M70 82Q84 94 96 80", "#8858C8", 4)
    d.solid(oval(48, 50, 38), "#8858C8")
    d.line("M16 32Q44 40 60 86M26 20Q58 32 74 76M42 13Q70 26 85 56M14 62Q44 72 82 34M24 78Q52 74 84 44M12 46Q40 50 70 20", light("#8858C8", 0.45), 3)
    d.sparkle(30, 26, 9)


def chest(d, colour, metal=GOLD):
    d.solid(box(12, 46, 76, 40, 4), dark(colour, 0.15))
    d.solid("M10 50V38Q10 18 30 18H70Q90 18 90 38V50Z", colour)
    for x in 22, 70:
        d.solid(box(x, 18, 8, 68, 2), metal)
    d.solid(box(42, 42, 16, 20, 4), metal)


def bowl(d, food, bits, colour="#8CBCB4"):
    d.solid("M16 52Q22 22 50 22Q78 22 84 52Z", food, 0.12)
    for i, bit in enumerate(bits):
        d.solid(oval(32 + 18 * i, 42 - 6 * (i == 1), 9, 7), bit)
    d.solid("M8 50H92Q88 76 66 82V90H34V82Q12 76 8 50Z", colour)


def noodles(d):
    bowl(d, "#F4E4B8", ["#FFC838", "#F4E4B8", "#78C858"])
    for x in 34, 43, 52:
        d.rod(f"M{x} 14V44", "#F8ECC8", 5)
    for y in 10, 20:
        d.rod(f"M22 {y}L96 {y - 6}", WOOD, 4)


def plate(d):
    d.solid(oval(50, 66, 46, 23), dark(PAPER, 0.25))
    d.solid(oval(50, 61, 46, 23), PAPER, 0.05)


def pancake(d):
    plate(d)
    d.solid(oval(50, 56, 36, 18), dark("#E8B850", 0.25))
    d.solid(oval(50, 51, 36, 18), "#E8B850")
    d.rod("M28 46L44 56M40 40L60 48M54 58L74 50", "#68B048", 4)
    for x, y in (34, 55), (62, 42), (68, 57):
        d.solid(oval(x, y, 4, 3), RED)


def dumplings(d):
    plate(d)
    for x, y in (30, 48), (70, 48), (50, 62):
        d.solid(f"M{x - 21} {y + 8}Q{x - 18} {y - 20} {x} {y - 20}Q{x + 18} {y - 20} {x + 21} {y + 8}Q{x} {y + 16} {x - 21} {y + 8}Z",
                "#FFF4E0")
        d.line(f"M{x - 9} {y - 8}L{x - 5} {y}M{x} {y - 11}V{y - 2}M{x + 9} {y - 8}L{x + 5} {y}", "#C8A878", 3)


def porridge(d):
    d.rod("M66 34L92 6", SILVER, 6)
    bowl(d, "#FFF6D8", ["#D8A860", "#D8A860", "#D8A860"], "#F0F4F8")


def soup(d):
    for x in 36, 60:
        d.line(f"M{x} 18Q{x - 5} 14 {x} 10T{x} 3", WHITE, 3)
    bowl(d, "#E8A860", ["#98BCD4", WHITE, "#78C858"], "#584848")


def feast(d):
    d.solid("M14 66L6 94H16L26 66ZM86 66L94 94H84L74 66Z", dark(WOOD, 0.3))
    d.solid("M18 38H82L98 68H2Z", WOOD)
    for x, y, size, food in (34, 46, 12, "#78C858"), (62, 46, 12, RED), (24, 60, 13, "#FFC838"), (76, 60, 13, "#98BCD4"):
        d.solid(oval(x, y, size, size * 0.5), PAPER)
        d.flat(oval(x, y - 1, size * 0.65, size * 0.3), food)
    with d.moved("translate(32 26) scale(0.36)"):
        bowl(d, WHITE, [WHITE, WHITE, WHITE], "#B85848")


def fish(d, back="#98BCD4", fin="#6C98B8"):
    d.solid("M70 50L94 28Q88 50 94 72Z", fin)
    d.solid("M6 52Q36 14 78 50Q40 84 6 52Z", back)
    d.flat(oval(22, 48, 3.5), INK)
    d.line("M32 38Q38 50 32 63", dark(fin, 0.3))


def grilled_fish(d):
    d.rod("M2 58L98 42", WOOD, 4)
    fish(d, "#D8A058", "#A87038")
    d.line("M44 36L40 64M55 38L52 62M65 43L63 57", "#704420", 4)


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


def stacks(d, icon, count, most):
    """What stands over a unit's head for a buff: the buff's sign in a ring that its stacks fill."""
    mark, colour = next((mark, colour) for words, mark, colour in BUFFS if re.search(words, icon))
    d.solid(oval(50, 50, 49), dark(colour, 0.75))
    sign(d, mark, light(colour, 0.45), 0.5)
    for place, (x, y) in enumerate(around(50, 50, 39, most)):
        d.flat(oval(x, y, min(9, 100 / most)), GOLD if place < count else dark(colour, 0.4))


def signs_of_skills(hero):
    """What the comment "Skills:" in the unit's figure says: {"activeA": ["wind", "flame"]}."""
    model = hero["folder"] / f"MDL_{hero['tid']}.json"
    asked = re.search(r"// Skills:(.*)", model.read_text()) if model.exists() else None
    return {kind: marks.split("+") for kind, marks in (word.split(":") for word in asked[1].split())} if asked else {}


def skill(d, kind, hero):
    attribute = hero.get("character_style", "none")
    colour = ATTRIBUTES[attribute]
    marks = {"dash": "dash", "swap": "swap", "normal": CLASS_SIGNS.get(hero.get("class_type"), "slash"), "special": ATTRIBUTE_SIGNS[attribute],
             "passive": "star"}
    mark, *second = signs_of_skills(hero).get(kind) or [next((mark for word, mark in marks.items() if word in kind), "spark")]
    badge(d, colour, mark)
    if "special" in kind:
        d.line(oval(50, 50, 46), GOLD, 5)
        for x, y in around(50, 50, 38, 4, 0.5):
            d.sparkle(x, y, 9, light(GOLD))
    for small in second:
        d.flat(oval(70, 70, 19), dark(colour, 0.75), 0.85)
        sign(d, small, GOLD, 0.29, 70, 70)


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
    "IC_i_(?:free_)?cash": lambda d: gem(d, JADE),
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
    "IC_i_box_choice_02": lambda d: chest(d, "#D85888", GOLD),
    "IC_i_box_choice.*": lambda d: pouch(d, "#D85888"),
    "IC_i_box_gold_02": purse,
    "IC_i_box_gold.*": coins,
    "IC_i_box_essence.*": lambda d: pouch(d, "#5888D8"),
    "IC_i_box_piece.*": ball_of_thread,
    "IC_i_box_stone.*": lambda d: chest(d, "#78808C", SILVER),
    "IC_i_box_equip_02": lambda d: chest(d, "#8C3C50"),
    "IC_i_box.*": lambda d: chest(d, WOOD),
    "IC_i_cook_rice.*": lambda d: pouch(d, "#D8C090", WOOD),
    "IC_i_cook_herb.*": lambda d: sign(d, "leaf", "#78C858"),
    "IC_i_cook_fish_soup.*": soup,
    "IC_i_cook_grilled_fish.*": grilled_fish,
    "IC_i_cook_fish.*": fish,
    "IC_i_cook_noodles.*": noodles,
    "IC_i_cook_porridge.*": porridge,
    "IC_i_cook_pancake.*": pancake,
    "IC_i_cook_dumpling.*": dumplings,
    "IC_i_cook_feast.*": feast,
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
    for row in rows["Buff_Table"]:
        most = max(row.get("reiteration_count", 0), 1)
        for count in range(1, most + 1) if row.get("buff_icon_haed") else ():
            d = Drawing(128, 128, "0 0 100 100")
            stacks(d, row["buff_icon"], count, most)
            d.save(row["folder"] / f"{row['tid']}_{count:02}.svg")


if __name__ == "__main__":
    main()
