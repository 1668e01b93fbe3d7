#!/usr/bin/env python3
"""Draws the shapes of a battle's HUD into content/pictures/hud; a layout names one as "hud/ring".

White ones are there to be tinted.
"""
from pathlib import Path

FOLDER = Path(__file__).resolve().parents[2] / "content/pictures/hud"
GOLD, MOON, NIGHT = "#E9C574", "#8FB2F5", "#070B1E"


def circle(radius, fill="none", stroke=None, line=0, opacity=1):
    outline = f' stroke="{stroke}" stroke-width="{line}"' if stroke else ""
    return f'<circle cx="50" cy="50" r="{radius}" fill="{fill}"{outline} opacity="{opacity}"/>'


def four_ways(drawing):
    return "".join(f'<g transform="rotate({turn} 50 50)">{drawing}</g>' for turn in range(0, 360, 90))


def grid(lines):
    places = (100 * (i + 0.5) / lines for i in range(lines))
    return '<path stroke="#FFF" stroke-width="0.2" d="' + "".join(f"M{at:g} 0V100M0 {at:g}H100" for at in places) + '"/>'


# By name: the size in pixels, and a drawing on a grid of 100 by 100.
PICTURES = {
    "bar": (8, '<rect width="100" height="100" fill="#FFF"/>'),
    "disc": (192, circle(49, "#FFF")),
    "ring": (192, circle(46.5, stroke="#FFF", line=5)),
    "rim": (192, circle(48, stroke="#FFF", line=2)),
    "socket": (192, circle(49, NIGHT, opacity=0.62) + circle(48.5, stroke=MOON, line=1, opacity=0.55)),
    "stick": (320, circle(49, NIGHT, opacity=0.32) + circle(48.5, stroke="#FFF", line=0.8, opacity=0.5)
              + circle(30, stroke="#FFF", line=0.5, opacity=0.25)
              + four_ways('<path d="M50 6l5 6.5h-10Z" fill="#FFF" opacity="0.7"/>')),
    "knob": (144, circle(48, NIGHT, opacity=0.35) + circle(44, "#DCE6FF", opacity=0.8)
             + circle(44, stroke=GOLD, line=3) + circle(26, stroke="#5A6FB0", line=2, opacity=0.6)),
    "grid": (1024, grid(40)),
    "played": (192, circle(38, stroke="#FFF", line=4) + '<path d="M50 0l9 10h-18Z" fill="#FFF"/>'),
}

if __name__ == "__main__":
    FOLDER.mkdir(exist_ok=True)
    for name, (size, drawing) in PICTURES.items():
        (FOLDER / f"{name}.svg").write_text(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}" viewBox="0 0 100 100">'
            f"{drawing}</svg>\n")
