"""What the drawing programs share: colours, a small SVG writer, and the game's tables.

The game reads paths, strokes and gradients in percentages; it knows no text, no <use>, no clipping and no filters.
"""
import json
import math
import re
from collections import defaultdict
from contextlib import contextmanager
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[2] / "content"
INK = "#1E1830"
GOLD, SILVER, COPPER, WOOD, PAPER = "#F5C04A", "#C9D3E3", "#D08550", "#A5713F", "#F4E8C8"
ATTRIBUTES = {"red": "#F0583C", "purple": "#9B7CF5", "blue": "#3FAEF5", "green": "#6CBF5A", "none": "#8F98B0"}


def mix(a, b, share):
    parts = ((int(a[i:i + 2], 16), int(b[i:i + 2], 16)) for i in (1, 3, 5))
    return "#" + "".join(f"{round(x + (y - x) * share):02X}" for x, y in parts)


def light(colour, share=0.35):
    return mix(colour, "#FFFFFF", share)


def dark(colour, share=0.35):
    return mix(colour, "#181030", share)


def oval(x, y, rx, ry=None):
    ry = rx if ry is None else ry
    return f"M{x - rx:g} {y:g}a{rx:g} {ry:g} 0 1 0 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 0 {-2 * rx:g} 0Z"


def box(x, y, width, height, r=0):
    turn = f"a{r} {r} 0 0 1"
    return (f"M{x + r:g} {y:g}h{width - 2 * r:g}{turn} {r} {r}v{height - 2 * r:g}{turn} {-r} {r}"
            f"h{2 * r - width:g}{turn} {-r} {-r}v{2 * r - height:g}{turn} {r} {-r}Z")


def polygon(points):
    return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in points) + "Z"


def around(x, y, radius, count, start=0.0):
    """Points on a circle, the first at its top."""
    angles = (2 * math.pi * (i + start) / count for i in range(count))
    return [(round(x + radius * math.sin(a), 1), round(y - radius * math.cos(a), 1)) for a in angles]


def star(x, y, outer, inner, points):
    pairs = zip(around(x, y, outer, points), around(x, y, inner, points, 0.5))
    return polygon(point for pair in pairs for point in pair)


class Drawing:
    def __init__(self, width, height, view=None, outline=2.5):
        self.head = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" '
                     f'viewBox="{view or f"0 0 {width} {height}"}" stroke-linejoin="round" stroke-linecap="round">')
        self.outline = outline
        self.gradients = {}
        self.body = []

    def gradient(self, *stops, radial=False):
        """Downwards, or from the middle. A stop is a colour, or a colour and its opacity."""
        text = ""
        for i, stop in enumerate(stops):
            colour, opacity = stop if isinstance(stop, tuple) else (stop, 1)
            text += (f'<stop offset="{round(100 * i / (len(stops) - 1))}%" stop-color="{colour}"' +
                     (f' stop-opacity="{opacity}"/>' if opacity != 1 else "/>"))
        kind, place = (("radialGradient", 'cx="50%" cy="50%" r="50%"') if radial else
                       ("linearGradient", 'x1="0%" y1="0%" x2="0%" y2="100%"'))
        name = self.gradients.setdefault((kind, place, text), f"g{len(self.gradients)}")
        return f"url(#{name})"

    def flat(self, path, paint, opacity=1):
        self.body.append(f'<path d="{path}" fill="{paint}"' + (f' opacity="{opacity}"/>' if opacity != 1 else "/>"))

    def line(self, path, colour=INK, width=None, opacity=1):
        self.body.append(f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width or self.outline}"' +
                         (f' opacity="{opacity}"/>' if opacity != 1 else "/>"))

    def solid(self, path, colour, relief=0.28):
        """A shape that is lit from above and has an outline."""
        paint = self.gradient(light(colour, relief), colour, dark(colour, relief))
        self.body.append(f'<path d="{path}" fill="{paint}" stroke="{dark(colour, 0.75)}" '
                         f'stroke-width="{self.outline}"/>')

    def rod(self, path, colour, width):
        self.line(path, dark(colour, 0.75), width + 2 * self.outline)
        self.line(path, colour, width)

    def glow(self, x, y, radius, colour, opacity=0.8):
        stops = (colour, opacity), (colour, round(opacity * 0.3, 2)), (colour, 0)
        self.flat(oval(x, y, radius), self.gradient(*stops, radial=True))

    def sparkle(self, x, y, size, colour="#FFFFFF"):
        self.flat(star(x, y, size, size / 4, 4), colour)

    @contextmanager
    def moved(self, transform):
        self.body.append(f'<g transform="{transform}">')
        yield
        self.body.append("</g>")

    def scaled(self, factor, x, y, middle=50):
        """Draws what belongs around (middle, middle) around (x, y) instead."""
        return self.moved(f"translate({x - middle * factor:g} {y - middle * factor:g}) scale({factor})")

    def both_sides(self, axis=0):
        """For a loop: what it draws appears mirrored as well."""
        yield
        with self.moved(f"translate({2 * axis} 0) scale(-1 1)"):
            yield

    def text(self):
        defs = "".join(f'<{kind} id="{name}" {place}>{stops}</{kind}>'
                       for (kind, place, stops), name in self.gradients.items())
        return f"{self.head}<defs>{defs}</defs>{''.join(self.body)}</svg>\n"

    def save(self, file):
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(self.text())


# The wood, an eye, a brow and the mouth of each.
DANCING_MASKS = (("#F0D8A8", "M-30-8Q-20-14-10-8", "M-32-22Q-20-28-8-22", "M-12 26Q0 32 12 26"),
                 ("#F0A080", "M-31-12L-10-4", "M-34-30L-6-16", "M-18 34Q0 18 18 34Z"),
                 ("#F8E8B8", "M-31-4Q-20-20-9-4", "M-34-22Q-22-38-8-26", "M-22 20Q0 48 22 20Z"))


def draw_dancing_mask(d, wood, eye, brow, mouth):
    d.solid("M0-46Q44-46 44-6Q42 46 0 46Q-42 46-44-6Q-44-46 0-46Z", wood)
    for _ in d.both_sides():
        d.line(eye + brow, INK, 5)
        d.glow(-27, 12, 12, "#E8443C", 1)
    d.line("M0-6Q-9 12 0 13Q9 12 0-6", dark(wood), 3)
    d.line(mouth, "#8A2430", 6)


def read(file):
    """A content file: JSON with comments and trailing commas."""
    text = re.sub(r'("(?:[^"\\]|\\.)*")|//[^\n]*|/\*.*?\*/', lambda m: m[1] or "", file.read_text(), flags=re.S)
    return json.loads(re.sub(r",(\s*[\]}])", r"\1", text))


def tables():
    """All rows by table; each row has the "folder" of the file that it stands in."""
    found = defaultdict(list)
    sheets = sorted(CONTENT.glob("tables/*.json")) + sorted(CONTENT.glob("stories/*.json"))
    files = [(file, {file.stem: read(file)["rows"]}) for file in sheets]
    files += [(file, read(file)) for file in sorted(CONTENT.glob("**/rows.json"))]
    for file, sheets in files:
        for name, rows in sheets.items():
            found[name] += [{**row, "folder": file.parent} for row in rows]
    return found


def named(all_tables, prefix):
    """Every text in the tables that begins so, with the first row that has it."""
    names = {}
    for rows in all_tables.values():
        for row in rows:
            for value in row.values():
                for text in value if isinstance(value, list) else [value]:
                    if isinstance(text, str) and text.startswith(prefix):
                        names.setdefault(text, row)
    return names
