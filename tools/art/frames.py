#!/usr/bin/env python3
"""Draws the frames and ornaments of the interface into one atlas: content/atlases/kit.svg and kit.json.

A layout names a sprite as "kit/button_gold". White sprites are there to be tinted.
"""
import json
import math
from pathlib import Path

ATLAS = Path(__file__).resolve().parents[2] / "content/atlases/kit"
WIDTH, GAP = 1024, 12
GOLD, PALE_GOLD, DARK_GOLD, MOON = "#E3BE6E", "#FFF0BE", "#9A7230", "#8FB2F5"

gradients = []
sprites = []


def gradient(tag, geometry, stops):
    """Stops are (percent, colour) or (percent, colour, opacity)."""
    name = f"g{len(gradients)}"
    marks = "".join(f'<stop offset="{at}%" stop-color="{colour}" stop-opacity="{(rest or [1])[0]}"/>'
                    for at, colour, *rest in stops)
    gradients.append(f'<{tag} id="{name}" {geometry}>{marks}</{tag}>')
    return f"url(#{name})"


def down(*stops):
    return gradient("linearGradient", 'x1="0%" y1="0%" x2="0%" y2="100%"', stops)


def across(*stops):
    return gradient("linearGradient", 'x1="0%" y1="0%" x2="100%" y2="0%"', stops)


def outward(*stops):
    return gradient("radialGradient", 'cx="50%" cy="50%" r="50%"', stops)


def paint(fill="none", stroke=None, line=2, opacity=1):
    outline = f' stroke="{stroke}" stroke-width="{line}" stroke-linejoin="round"' if stroke else ""
    return f'fill="{fill}"{outline}' + (f' opacity="{opacity:.3g}"' if opacity < 1 else "")


def polygon(points, *look, close=True, **named):
    steps = "L".join(f"{x:.1f} {y:.1f}" for x, y in points)
    return f'<path d="M{steps}{"Z" if close else ""}" {paint(*look, **named)}/>'


def box(x, y, width, height, radius, *look, **named):
    return (f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" '
            f'{paint(*look, **named)}/>')


def disc(x, y, radius, *look, **named):
    return f'<circle cx="{x}" cy="{y}" r="{radius}" {paint(*look, **named)}/>'


def carved(width, height, inset, cut, *look, **named):
    """A box whose corners are cut off, as everything is that is carved like the totems."""
    left, top, right, bottom = inset, inset, width - inset, height - inset
    cut = max(cut - inset * 0.58, 1)
    return polygon([(left + cut, top), (right - cut, top), (right, top + cut), (right, bottom - cut),
                    (right - cut, bottom), (left + cut, bottom), (left, bottom - cut), (left, top + cut)],
                   *look, **named)


def diamond(x, y, radius, *look, **named):
    return polygon([(x, y - radius), (x + radius, y), (x, y + radius), (x - radius, y)], *look, **named)


def in_corners(width, height, drawing):
    turns = ["", f"translate({width} 0) scale(-1 1)", f"translate(0 {height}) scale(1 -1)",
             f"translate({width} {height}) scale(-1 -1)"]
    return "".join(f'<g transform="{turn}">{drawing}</g>' if turn else drawing for turn in turns)


def mirrored(width, drawing):
    return f'{drawing}<g transform="translate({width} 0) scale(-1 1)">{drawing}</g>'


def star_points(x, y, outer, inner, spikes=5):
    return [(x + math.sin(i * math.pi / spikes) * (inner if i % 2 else outer),
             y - math.cos(i * math.pi / spikes) * (inner if i % 2 else outer)) for i in range(2 * spikes)]


def sprite(name, width, height, border, *drawing):
    """The border keeps its size when the sprite is sliced: one number, or one for each axis."""
    sides = border if isinstance(border, tuple) else (border, border)
    sprites.append((name, width, height, sides, "".join(drawing)))


def gilt():
    return down((0, PALE_GOLD), (45, GOLD), (100, DARK_GOLD))


def button(name, light, middle, dark, edge):
    sprite(name, 96, 76, (30, 22),
           carved(96, 76, 0, 16, "#050817", opacity=0.55),
           carved(96, 76, 2, 16, down((0, light), (50, middle), (100, dark)), edge, 2),
           carved(96, 76, 6.5, 16, down((0, "#FFFFFF", 0.22), (48, "#FFFFFF", 0.04), (52, "#FFFFFF", 0)),
                  down((0, "#FFFFFF", 0.45), (100, "#FFFFFF", 0.06)), 1))


def draw_frames():
    bracket = polygon([(11, 54), (11, 28), (28, 11), (54, 11)], stroke=GOLD, line=2.5, close=False)
    sprite("window", 192, 256, 64,
           carved(192, 256, 1.5, 26, down((0, "#243468"), (30, "#17224C"), (100, "#0D1433")), gilt(), 3),
           carved(192, 256, 11, 26, stroke=MOON, line=1, opacity=0.22),
           in_corners(192, 256, bracket + diamond(27, 27, 4.5, GOLD)))
    tick = polygon([(1.5, 28), (1.5, 15), (15, 1.5), (28, 1.5)], stroke=GOLD, line=2.5, close=False)
    sprite("panel", 96, 128, 32,
           carved(96, 128, 1.5, 15, down((0, "#1B2858", 0.9), (100, "#0C1230", 0.92)), "#3F5494", 1.5),
           in_corners(96, 128, tick))
    sprite("well", 64, 64, 18,
           carved(64, 64, 1, 10, down((0, "#04071A", 0.8), (30, "#070C24", 0.62), (100, "#0A1130", 0.55)),
                  down((0, "#050817"), (100, "#3A4D88")), 1.5))
    sprite("tick_box", 48, 48, 14, carved(48, 48, 1, 8, "#080D28", "#6580C8", 2))
    sprite("card", 64, 96, 18,
           carved(64, 96, 1, 12, down((0, "#2D3F7A"), (100, "#1A2654")),
                  down((0, "#6580C8"), (100, "#2E3F78")), 1.5))
    sprite("card_on", 64, 96, 18,
           carved(64, 96, 1.5, 12, down((0, "#4A6FD0"), (100, "#27408E")), gilt(), 3))
    sprite("plate", 48, 48, 14, carved(48, 48, 0, 10, "#FFFFFF"))
    sprite("outline", 48, 48, 14, carved(48, 48, 1.5, 10, stroke="#FFFFFF", line=3))
    sprite("pill", 96, 56, 27,
           box(1, 1, 94, 54, 27, down((0, "#060A20", 0.88), (100, "#131D45", 0.88)), "#4A60A4", 1.5))
    sprite("shadow", 192, 192, 88, *(box(i * 3, i * 3, 192 - i * 6, 192 - i * 6, 84 - i * 3, "#02040E",
                                         opacity=0.012 + i * 0.005) for i in range(20)))
    sprite("tile", 132, 132, 24,
           carved(132, 132, 1, 14, down((0, "#3C3C48"), (55, "#8E8E96"), (100, "#E6E6E6"))),
           diamond(66, 66, 56, stroke="#FFFFFF", line=2, opacity=0.13),
           diamond(66, 66, 42, "#FFFFFF", opacity=0.07),
           carved(132, 132, 1.5, 14, stroke="#FFFFFF", line=3),
           carved(132, 132, 5, 14, stroke="#000000", line=2, opacity=0.3))
    corner = polygon([(7, 36), (7, 19), (19, 7), (36, 7)], stroke=PALE_GOLD, line=6, close=False)
    sprite("selection", 96, 96, 40,
           *(carved(96, 96, 8, 17, stroke="#FFD97A", line=w, opacity=0.13) for w in (15, 11, 7)),
           carved(96, 96, 8, 17, stroke="#FFD97A", line=3), in_corners(96, 96, corner))


def draw_controls():
    button("button_gold", "#FFE9A6", "#EDBE5C", "#C98E32", "#FFF3C8")
    button("button_blue", "#5F8BEA", "#3A5FC4", "#27408E", "#9DBBF8")
    button("button_dark", "#384A86", "#26356A", "#1A2550", "#6078BC")
    button("button_red", "#EE7A6E", "#C9463F", "#8E2A2E", "#F8B0A6")
    sprite("round", 96, 96, 0,
           disc(48, 48, 48, "#050817", opacity=0.45),
           disc(48, 48, 44, down((0, "#32468A"), (100, "#111A40")), gilt(), 3),
           disc(48, 48, 38, stroke=MOON, line=1, opacity=0.25))
    sprite("tab_on", 96, 72, 24,
           polygon([(1, 72), (1, 16), (16, 1), (80, 1), (95, 16), (95, 72)],
                   down((0, "#2C4290"), (100, "#557FE0")), "#8FB2F5", 1.5), box(0, 67, 96, 5, 0, GOLD))
    sprite("tab_off", 96, 72, 24,
           polygon([(1, 71), (1, 22), (16, 7), (80, 7), (95, 22), (95, 71)],
                   down((0, "#1B2858", 0.9), (100, "#0F1738", 0.9)), "#33457F", 1.5))
    sprite("side_on", 256, 80, (40, 0),
           polygon([(0, 1), (228, 1), (254, 40), (228, 79), (0, 79)],
                   across((0, "#5480E4"), (100, "#2C4290")), GOLD, 2), box(0, 0, 7, 80, 0, PALE_GOLD))
    sprite("track", 48, 24, 11, box(1, 1, 46, 22, 11, "#050920", down((0, "#1A2550"), (100, "#4A60A4")), 1.5))
    sprite("fill", 48, 24, 11, box(0, 0, 48, 24, 12, down((0, "#FFFFFF"), (45, "#E4E4E4"), (100, "#A4A4A4"))))
    sprite("knob", 56, 56, 0, disc(28, 28, 28, "#050817", opacity=0.4), disc(28, 28, 24, gilt(), PALE_GOLD, 1.5),
           diamond(28, 28, 9, "#5E4416"))
    sprite("switch_off", 112, 56, 0, box(1, 1, 110, 54, 27, "#080D28", "#3F5494", 2),
           disc(28, 28, 20, down((0, "#9AA8CE"), (100, "#5A6894"))))
    sprite("switch_on", 112, 56, 0, box(1, 1, 110, 54, 27, down((0, "#2C4BA8"), (100, "#5583EA")), MOON, 2),
           disc(84, 28, 21, gilt(), PALE_GOLD, 1.5))
    sprite("red_dot", 48, 48, 0, disc(24, 24, 24, outward((50, "#FF5A4E", 0.6), (100, "#FF5A4E", 0))),
           diamond(24, 24, 16, down((0, "#FF9C86"), (100, "#E02A2A")), "#FFF0E8", 2.5))


def draw_ornaments():
    feathers = [[(176, 40), (150, 20), (96, 16), (58, 2), (74, 26), (112, 32), (150, 36)],
                [(172, 46), (140, 40), (84, 38), (40, 28), (64, 46), (130, 50)]]
    wing = "".join(polygon(points, gilt(), "#5E4416", 1) for points in feathers)
    sprite("crest", 400, 76, 0, mirrored(400, wing + diamond(22, 42, 5, GOLD)),
           diamond(200, 38, 35, gilt(), "#5E4416", 1.5), diamond(200, 38, 26, "#101A44"),
           diamond(200, 38, 17, down((0, "#E4F0FF"), (50, "#7FB0FF"), (100, "#3559C8"))))
    sprite("divider", 512, 20, 0,
           mirrored(512, box(0, 9, 238, 2, 0, across((0, GOLD, 0), (100, GOLD, 0.9)))),
           diamond(256, 10, 9, stroke=GOLD, line=1.5), diamond(256, 10, 4, GOLD))
    fading = [(0, 0), (22, 1), (78, 1), (100, 0)]
    line = across(*((at, GOLD, opacity) for at, opacity in fading))
    sprite("ribbon", 384, 72, (0, 6),
           box(0, 0, 384, 72, 0, across(*((at, "#16225A", 0.94 * opacity) for at, opacity in fading))),
           box(0, 0, 384, 2, 0, line), box(0, 70, 384, 2, 0, line))
    sprite("fade", 256, 32, (0, 8), box(0, 0, 256, 32, 0, across((0, "#FFFFFF", 1), (100, "#FFFFFF", 0))))
    sprite("glow", 128, 128, 0,
           disc(64, 64, 64, outward((0, "#FFFFFF", 1), (35, "#FFFFFF", 0.45), (70, "#FFFFFF", 0.1),
                                    (100, "#FFFFFF", 0))))
    sprite("rays", 256, 256, 0,
           polygon(star_points(128, 128, 128, 22, 12), outward((0, "#FFFFFF", 1), (100, "#FFFFFF", 0))))
    sprite("disc", 128, 128, 0, disc(64, 64, 63, "#FFFFFF"))
    sprite("diamond", 32, 32, 0, diamond(16, 16, 15, "#FFFFFF"))
    sprite("star", 64, 64, 0,
           polygon(star_points(32, 35, 30, 15), down((0, "#FFF8D0"), (50, "#FFD257"), (100, "#E8921E")),
                   "#6B4410", 2.5))
    sprite("star_off", 64, 64, 0, polygon(star_points(32, 35, 30, 15), "#0C1330", "#55679F", 2.5))
    sprite("gem", 48, 48, 0, diamond(24, 24, 21, down((0, "#EAFBFF"), (50, "#6FD4FF"), (100, "#2F7BE0")),
                                     "#0C1330", 3))
    sprite("gem_off", 48, 48, 0, diamond(24, 24, 19, "#0C1330", "#55679F", 3))
    left, right = [(32, 3), (14, 19), (14, 45), (32, 61)], [(32, 3), (50, 19), (50, 45), (32, 61)]
    sprite("crystal", 64, 64, 0,
           polygon(right, down((0, "#B45CF6"), (100, "#5C1FB4"))),
           polygon(left, down((0, "#F6E4FF"), (100, "#B45CF6"))),
           polygon([(32, 3), (23, 21), (23, 43), (32, 61)], "#FFFFFF", opacity=0.4),
           polygon(left + right[2:0:-1], stroke="#2A0E5C", line=4))


def write():
    """Puts the sprites on shelves, the highest first."""
    x = y = GAP
    shelf = 0
    drawings, places = [], []
    for name, width, height, (side, end), drawing in sorted(sprites, key=lambda one: -one[2]):
        if x + width + GAP > WIDTH:
            x, y, shelf = GAP, y + shelf + GAP, 0
        drawings.append(f'<g transform="translate({x} {y})">{drawing}</g>')
        border = [side, end, side, end] if side or end else []
        places.append(f'        "{name}": {json.dumps([x, y, width, height] + border)}')
        x, shelf = x + width + GAP, max(shelf, height)
    ATLAS.with_suffix(".svg").write_text("\n".join([
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{y + shelf + GAP}">',
        "<defs>", *gradients, "</defs>", *drawings, "</svg>\n"]))
    ATLAS.with_suffix(".json").write_text(
        '// Written by tools/art/frames.py.\n{\n    "picture": "kit.svg",\n    "sprites": {\n'
        + ",\n".join(sorted(places)) + "\n    }\n}\n")


if __name__ == "__main__":
    draw_frames()
    draw_controls()
    draw_ornaments()
    write()
