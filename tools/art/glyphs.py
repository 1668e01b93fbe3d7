#!/usr/bin/env python3
"""Draws the small white signs of the interface into content/pictures/glyph; a layout names one as "glyph/home".

Each is a path that is filled and a path that is drawn as a line, on a grid of 24 by 24.
"""
import math
from pathlib import Path

FOLDER = Path(__file__).resolve().parents[2] / "content/pictures/glyph"


def ring(x, y, radius):
    return f"M{x - radius} {y}a{radius} {radius} 0 1 0 {2 * radius} 0a{radius} {radius} 0 1 0 {-2 * radius} 0Z"


def around(radii, repeats):
    """A shape whose corners have these distances from the middle, again and again."""
    count = len(radii) * repeats
    corners = ((radii[i % len(radii)], 2 * math.pi * i / count) for i in range(count))
    return "M" + "L".join(f"{12 + r * math.sin(a):.2f} {12 - r * math.cos(a):.2f}" for r, a in corners) + "Z"


SPEAKER = "M2 9h4l6-5v16l-6-5H2Z"
LOCK = "M4.5 10.5h15V22h-15ZM11 14v4.5h2V14Z"
GLYPHS = {
    "back": ("", "M11 4l-8 8 8 8M3.5 12H21"),
    "bag": ("M5 8h14l2 14H3ZM9 12v2h6v-2Z", "M8.5 8V6a3.5 3.5 0 0 1 7 0v2"),
    "bell": ("M12 2c4 0 6.5 3 6.5 7v5l2.5 4H3l2.5-4V9c0-4 2.5-7 6.5-7ZM9 19.5h6a3 3 0 0 1-6 0Z", ""),
    "book": ("M2 4c3-1 7-1 9 1v16c-2-2-6-2-9-1ZM22 4c-3-1-7-1-9 1v16c2-2 6-2 9-1Z", ""),
    "bookmark": ("M5 1.5h14v21l-7-5.5-7 5.5Z", ""),
    "bookmark_empty": ("", "M6 3h12v17l-6-4.8-6 4.8Z"),
    "bowl": ("M2 11h20c0 4.5-2.5 7.5-6 8.7V22H8v-2.3C4.5 18.5 2 15.5 2 11Z",
             "M8 8c-2-2 2-3 0-5.5M12 8c-2-2 2-3 0-5.5M16 8c-2-2 2-3 0-5.5"),
    "cake": ("M2 12h20v4c-2 2-4 2-5 0c-2 2-4 2-5 0c-2 2-4 2-5 0c-1 2-3 2-5 0ZM3 18.5c1 .5 3 .5 4 0c2 1 4 1 5 0c2 1 4 1 5 0c1 .5 3 .5 4 0V22H3ZM11 6h2v5h-2ZM12 1.5c2 2.5 1 3.5 0 3.5c-1 0-2-1 0-3.5Z", ""),
    "calendar": ("M3 4h18v18H3ZM5 10v10h14V10ZM7 12h4v4H7Z", "M8 2v3M16 2v3"),
    "chat": ("M2 3h20v14H11l-6 5v-5H2Z" + ring(7.5, 10, 1.5) + ring(12, 10, 1.5) + ring(16.5, 10, 1.5), ""),
    "check": ("", "M4 13l5.5 5.5L20 6"),
    "clock": ("", ring(12, 12, 9.5) + "M12 6.5V12l4 2.5"),
    "close": ("", "M5 5l14 14M19 5L5 19"),
    "copy": ("M8 8h14v14H8Z", "M4 16H3V3h13v1"),
    "crown": ("M2 6l5.5 5L12 3l4.5 8L22 6l-2 11H4ZM4 19h16v2.5H4Z", ""),
    "crystal": ("M12.5 1L20 7v10l-7.5 6L10 17V7ZM10.5 2L4 7v10l6.5 5L8.3 17V7Z", ""),
    "display": ("M2 3h20v14H2ZM4 5v10h16V5Z", "M8 21h8M12 17v4"),
    "down": ("", "M5 8.5l7 7 7-7"),
    "edit": ("M2 22l1.5-6L14 5.5l4.5 4.5L8 20.5ZM15.5 4L18 1.5 22.5 6 20 8.5Z", ""),
    "fast": ("M2 5l10 7-10 7ZM12 5l10 7-10 7Z", ""),
    "filter": ("M2 3h20l-7.5 9.5V19l-5 3v-9.5Z", ""),
    "flag": ("M6 3h15l-4 5 4 5H6Z", "M5 2.5V22"),
    "gear": (around([11, 11, 8.2, 8.2], 8) + ring(12, 12, 3.8), ""),
    "gift": ("M2 7h9v5H2ZM13 7h9v5h-9ZM4 13.5h7V22H4ZM13 13.5h7V22h-7Z",
             "M12 6C10 1 5 2 7.5 6M12 6c2-5 7-4 4.5 0"),
    "globe": ("", ring(12, 12, 9.5) + "M3 12h18M12 2.5c-5 5-5 14 0 19c5-5 5-14 0-19"),
    "hammer": ("M9 5l4-3.5 9.5 9.5-4 4ZM11.5 9.5l3 3L4.5 22.5l-3-3Z", ""),
    "heart": ("M12 21.5C4 15.5 2 12 2 8.5C2 3 9.5 1.5 12 7c2.5-5.5 10-4 10 1.5c0 3.5-2 7-10 13Z", ""),
    "heart_empty": ("", "M12 20.5C5 15 3.2 12 3.2 8.7C3.2 4 9.500 2.8 12 7.8c2.500-5 8.8-3.8 8.8 0.9c0 3.3-1.8 6.3-8.8 11.8Z"),
    "help": (ring(12, 20, 1.7), "M7 8c0-6 10-6 10 0c0 3.5-5 3.5-5 7.5"),
    "hero": (ring(12, 7, 4.8) + "M3 22c0-11 18-11 18 0Z", ""),
    "home": ("M12 2l11 10h-3v10h-5.5v-7h-5v7H4V12H1Z", ""),
    "info": (ring(12, 12, 10.5) + ring(12, 7, 1.6) + "M10.7 10h2.6v8h-2.6Z", ""),
    "leave": ("", "M10 3H4v18h6M16 7l5 5-5 5M20.5 12H10"),
    "left": ("", "M15.5 5l-7 7 7 7"),
    "lock": (LOCK, "M8 10V7a4 4 0 0 1 8 0v3"),
    "mail": ("M2 4.5h20L12 13ZM2 7l10 8.5L22 7v13H2Z", ""),
    "map": ("M2 5l6-2v16l-6 2ZM9.5 3l5 2v16l-5-2ZM16 5l6-2v16l-6 2Z", ""),
    "menu": ("", "M4 6h16M4 12h16M4 18h16"),
    "minus": ("", "M5 12h14"),
    "more": (ring(4.5, 12, 2.4) + ring(12, 12, 2.4) + ring(19.5, 12, 2.4), ""),
    "mute": (SPEAKER, "M16 9l6 6M22 9l-6 6"),
    "pause": ("M5 4h5v16H5ZM14 4h5v16h-5Z", ""),
    "play": ("M6 3l15 9-15 9Z", ""),
    "plus": ("", "M5 12h14M12 5v14"),
    "refresh": ("M22 3v8h-8Z", "M19.5 15.5A8.3 8.3 0 1 1 18.5 7"),
    "right": ("", "M8.5 5l7 7-7 7"),
    "scroll": ("M4 2h16v20H4ZM7 6v2h10V6ZM7 11v2h10v-2ZM7 16v2h6v-2Z", ""),
    "search": ("", ring(10, 10, 6.8) + "M15.5 15.5L21 21"),
    "shield": ("M12 1.5l9 3.5v7c0 5-4 8.5-9 10.5C7 20.5 3 17 3 12V5ZM12 7l-3.5 4.5L12 16l3.5-4.5Z", ""),
    "shop": ("M4 3h16l2.5 7.5h-21ZM4 12h16v9.5h-4V15h-4v6.5H4Z", ""),
    "skip": ("M3 4l13 8-13 8ZM17 4h3.5v16H17Z", ""),
    "skull": ("M12 2c6 0 9 4 9 9c0 3-1.5 5-4 6v5H7v-5c-2.5-1-4-3-4-6c0-5 3-9 9-9Z"
              + ring(8.2, 11.5, 2.4) + ring(15.8, 11.5, 2.4), ""),
    "sort": ("", "M7 20V4M3 8l4-4 4 4M17 4v16M13 16l4 4 4-4"),
    "sound": (SPEAKER, "M15.5 9c1.5 1.5 1.5 4.5 0 6M18.5 5.5c4 3.5 4 9.5 0 13"),
    "sparkle": (around([11.5, 3.6], 4), ""),
    "star": (around([11.5, 5.2], 5), ""),
    "swap": ("", "M4 8h16M16 4l4 4-4 4M20 16H4M8 12l-4 4 4 4"),
    "sword": ("M22 2v5L11.5 16.5l-4-4L17 2Z", "M4.5 12.5l7 7M8 16l-5 5"),
    "team": (ring(9, 8, 4) + ring(17.8, 8.5, 3) + "M1 21c0-9.5 16-9.5 16 0ZM16 13.5c4-1 7 2 7 7.5h-4.5c0-3-1-5.5-2.5-7.5Z", ""),
    "trash": ("M5 8h14l-1.5 14h-11Z", "M4 5h16M10 2.5h4"),
    "trophy": ("M6 2h12v7c0 4-2.5 5.5-4.5 6v3.5H17V22H7v-3.5h3.5V15C8.5 14.5 6 13 6 9Z",
               "M6 5H2.5c0 4 1.5 6 4.5 6.5M18 5h3.5c0 4-1.5 6-4.5 6.5"),
    "unlock": (LOCK, "M8 10V6a4 4 0 0 1 8-1"),
    "up": ("", "M5 15.5l7-7 7 7"),
    "warning": ("M12 2l11 19.5H1ZM10.8 9v6.5h2.4V9ZM10.8 17v2.4h2.4V17Z", ""),
}

if __name__ == "__main__":
    FOLDER.mkdir(exist_ok=True)
    for name, (shape, line) in GLYPHS.items():
        paths = [f'<path d="{shape}" fill="#FFF" fill-rule="evenodd"/>'] if shape else []
        if line:
            paths.append(f'<path d="{line}" fill="none" stroke="#FFF" stroke-width="{2.2 if shape else 2.6}" '
                         'stroke-linecap="round" stroke-linejoin="round"/>')
        (FOLDER / f"{name}.svg").write_text(
            '<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24">'
            + "".join(paths) + "</svg>\n")
