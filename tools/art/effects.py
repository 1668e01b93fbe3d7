#!/usr/bin/env python3
"""Makes the pictures of battle effects, hit marks and damage numbers in content/pictures/fx.

An effect's picture is white, and a function gives its opacity at each point from -1 to 1, with y up. The game
colours it.
"""
import math
import struct
import zlib
from math import atan2, cos, exp, hypot, pi, sin

from drawing import CONTENT, DANCING_MASKS, INK, Drawing, dark, draw_dancing_mask, light

FOLDER = CONTENT / "pictures" / "fx"


def clamp(value):
    return min(max(value, 0.0), 1.0)


def step(low, high, value):
    share = clamp((value - low) / (high - low))
    return share * share * (3 - 2 * share)


def line(distance, width):
    return step(width + 0.012, width - 0.004, abs(distance))


def turned(x, y, angle):
    return x * cos(angle) + y * sin(angle), y * cos(angle) - x * sin(angle)


def zigzag(x, seed):
    def corner(number):
        return (sin(number * 12.9898 + seed * 78.233) * 43758.5453) % 1 - 0.5

    whole = math.floor(x)
    return corner(whole) + (corner(whole + 1) - corner(whole)) * (x - whole)


def glow(x, y):
    return step(1, 0, hypot(x, y)) ** 1.4


def ring(x, y):
    r = hypot(x, y)
    return step(1, 0.95, r) * (0.55 * step(0.5, 0.95, r) ** 2 + 0.45 * step(0.86, 0.92, r))


def disc(x, y):
    r = hypot(x, y)
    return step(1, 0.98, r) * (0.3 + 0.3 * r ** 3 + 0.4 * step(0.95, 0.97, r))


def bubble(x, y):
    r = hypot(x, y)
    return step(1, 0.97, r) * (0.1 + 0.8 * r ** 6 + 0.4 * glow((x + 0.4) * 4, (y - 0.5) * 5))


def spark(x, y):
    return step(1, 0.55, abs(x) + abs(y))


def star(x, y):
    return step(1, 0.75, abs(x) ** 0.5 + abs(y) ** 0.5) + 0.5 * glow(x * 1.8, y * 1.8)


def smoke(x, y):
    angle = atan2(y, x)
    return step(0.85 + 0.08 * sin(5 * angle) + 0.06 * sin(3 * angle + 1), 0.35, hypot(x, y))


def flame(x, y):
    width = 0.8 * math.sqrt(clamp((y + 0.95) / 0.6)) * clamp((0.98 - y) / 1.35) ** 1.3
    return step(0, 0.14, width - abs(x))


def flower(x, y):
    r, petal = hypot(x, y), 0.58 + 0.38 * abs(cos(2.5 * atan2(y, x)))
    return step(petal, petal - 0.06, r) * (1 - 0.7 * step(0.24, 0.18, r))


def plus(x, y):
    return step(0.3, 0.2, min(abs(x), abs(y))) * step(0.85, 0.75, max(abs(x), abs(y)))


def slash(x, y):
    r = hypot(x, y)
    return step(0.98, 0.94, r) * step(0.78, 1.12, hypot(x, y + 0.3)) * step(-0.3, 0.3, y)


def circle(x, y):
    r, angle = hypot(x, y), atan2(y, x)
    marks = line(r - 0.875, 0.03) * step(0.1, 0.4, sin(24 * angle))
    sides = max(line(turned(x, y, i * pi / 4)[0] - 0.56, 0.006) for i in range(8)) * (r < 0.79)
    return max(line(r - 0.96, 0.014), line(r - 0.79, 0.008), line(r - 0.36, 0.008), marks, sides, 0.2 * (r < 0.96))


def beam(x, y):
    return step(1, 0.1, abs(y)) * step(1, 0.9, abs(x))


def lightning(x, y):
    first, second = (abs(y - zigzag(x * teeth, teeth) * 1.2 * step(1, 0.7, abs(x))) for teeth in (5, 8))
    return max(step(0.2, 0.08, first), 0.7 * step(0.1, 0.03, second), 0.3 * beam(x, y))


def crack(x, y):
    return step(0.3, 0.12, abs(x - zigzag(y * 7, 2) * 0.9)) * step(0, 0.15, y) * step(1, 0.85, y)


def chevron(x, y):
    middle = 0.55 - abs(x) * 1.05
    return step(0.38, 0.32, abs(y - middle)) * step(0.9, 0.85, abs(x))


def bird(x, y):
    """A swallow from above, flying up."""
    out = abs(x)
    wing = step(0.02, -0.02, abs(y - 0.22 - 0.5 * out + 1.15 * out * out) - 0.21 * (1 - out / 0.95))
    body = step(1.1, 0.9, hypot(x / 0.13, (y - 0.15) / 0.5))
    tail = step(0.02, -0.02, abs(out + (y + 0.2) * 0.42) - 0.14 * (y + 0.9)) * (y < -0.1)
    return max(wing, body, tail)


def aim(x, y):
    inside = min(0.96 - abs(x), (0.98 - y) * 4 - abs(x))
    return step(0, 0.04, inside) * (0.4 + 0.6 * step(0.2, 0.12, inside)) * step(-1, -0.4, y)


def rays(x, y, count, near, far, width):
    along, across = turned(x, y, round(atan2(y, x) * count / (2 * pi)) * 2 * pi / count)
    share = (along - near) / (far - near)
    return step(0, 0.025, width * sin(pi * share) - abs(across)) if 0 < share < 1 else 0


# Hit marks also get the share of their life, and give how strong they are.
def hit_slash(x, y, time):
    def cut(along, across, length):
        return step(0, 0.05, 0.17 * (1 - time) * (1 - (along / length) ** 2) - abs(across))

    reach = 0.65 + 0.33 * math.sqrt(time)
    return max(cut(x, y, reach), cut(*turned(x, y, 1.1), reach * 0.6), 0.7 * (1 - time) * glow(x * 1.8, y * 1.8))


def hit_blunt(x, y, time):
    grown = math.sqrt(time + 0.1)
    wave = exp(-((hypot(x, y) - 0.7 * grown) / 0.05) ** 2) * (1 - time)
    return max(rays(x, y, 8, 0.8 * time, 0.5 + 0.48 * grown, 0.13 * (1 - time)), wave,
               1.3 * clamp(1 - 2 * time) * glow(x * 1.5, y * 1.5))


def hit_magic(x, y, time):
    size = 0.45 + 0.52 * math.sqrt(time)
    return max(ring(x / size, y / size) * (1 - time), 1.2 * star(x / (1 - time), y / (1 - time)))


def hit_shot(x, y, time):
    return max(rays(x, y, 5, 0.85 * time, 0.55 + 0.43 * time, 0.1 * (1 - time)),
               1.4 * (1 - time) * glow(x * 2.4, y * 2.4))


def save_png(name, width, height, pixel):
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    rows = b"".join(b"\0" + bytes(round(255 * clamp(part)) for x in range(width) for part in pixel(x, y))
                    for y in range(height))
    (FOLDER / f"{name}.png").write_bytes(
        b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)) +
        chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def point(x, y, size):
    return (2 * (x % size) + 1) / size - 1, 1 - (2 * (y % size) + 1) / size


def save_shape(shape, size):
    save_png(shape.__name__, size, size, lambda x, y: (1, 1, 1, shape(*point(x, y, size))))


def save_hit_sheet(mark, colour, size=96):
    """Four by two cells. A mark is white where it is strongest."""
    def pixel(x, y):
        strength = mark(*point(x, y, size), (x // size + 4 * (y // size)) / 8)
        return *(part + (1 - part) * step(0.6, 1.05, strength) for part in colour), strength * 1.6

    save_png(mark.__name__, 4 * size, 2 * size, pixel)


# Strokes in a box 40 wide and 70 high.
GLYPHS = {
    "0": "M20 0C-5 0-5 70 20 70C45 70 45 0 20 0Z", "1": "M8 12L24 0V70",
    "2": "M2 14C6-6 42-4 37 20C34 36 8 52 2 70H39", "3": "M3 8C18-8 50 8 18 32C54 36 36 88 2 62",
    "4": "M30 70V0L0 50H41", "5": "M36 0H8L5 31C48 16 50 88 2 64",
    "6": "M33 2C-8-4-8 70 20 70C44 70 46 14 3 38", "7": "M1 0H39Q20 34 15 70",
    "8": "M20 32C-2 26 0 0 20 0C40 0 42 26 20 32C-6 38-4 70 20 70C44 70 46 38 20 32Z",
    "9": "M7 68C48 74 48 0 20 0C-4 0-6 56 37 32",
    "M": "M-8 70V0L16 48L40 0V70", "i": "M10 70V28M10 2V3", "s": "M26 31C2 16-10 40 12 48C36 56 22 80-2 65",
}
# One row of digits each, as NumberCacheData lists them.
NUMBER_COLOURS = ["#FFFFFF", "#FFC21F", "#FF8A2B", "#AEB8CC", "#5CF07A", "#FF4B4B"]


def save_numbers():
    drawing = Drawing(1024, 1024)

    def write(glyph, x, y, colour):
        with drawing.moved(f"translate({x + 34} {y + 29}) skewX(-8)"):
            drawing.line(GLYPHS[glyph], INK, 32)
            drawing.line(GLYPHS[glyph], dark(colour, 0.12), 18)
            with drawing.moved("translate(-1 -2)"):
                drawing.line(GLYPHS[glyph], light(colour, 0.25), 12)

    for row, colour in enumerate(NUMBER_COLOURS):
        for digit in range(10):
            write(str(digit), 96 * digit, 128 * row, colour)
    for letter, x in zip("Miss", (8, 68, 108, 158)):
        write(letter, x, 768, "#BFE3FF")
    drawing.save(FOLDER / "numbers.svg")


def save_shark():
    """It swims upwards, as a particle that faces its flight does, and keeps its own colours."""
    drawing = Drawing(128, 256, "-50 -100 100 200", 3)
    for _ in drawing.both_sides():
        drawing.solid("M16-28L46 12L16-2Z", "#4A78B0")
    drawing.solid("M0 56L30 96L0 82L-30 96Z", "#4A78B0")
    drawing.solid("M0-96Q30-64 23-10Q18 40 4 70H-4Q-18 40-23-10Q-30-64 0-96Z", "#6C9CD4")
    drawing.solid("M0-30Q12-4 9 22L0 10L-3 14Q-6-10 0-30Z", "#3C649C")
    for _ in drawing.both_sides():
        drawing.flat("M9-64L18-60L15-53Z", INK)
        drawing.line("M13-44H22M13-38H22", INK, 2)
    drawing.save(FOLDER / "shark.svg")


def save_masks():
    """The calm, the angry and the merry face of the dancing mask, side by side."""
    drawing = Drawing(384, 128, "0 0 300 100")
    for number, face in enumerate(DANCING_MASKS):
        with drawing.moved(f"translate({50 + 100 * number} 50)"):
            draw_dancing_mask(drawing, *face)
    drawing.save(FOLDER / "masks.svg")


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    for size, shapes in ((64, (glow, spark, star, smoke, flame, flower, plus, beam)),
                         (128, (slash, lightning, crack, chevron, bird, aim)), (256, (ring, disc, bubble)), (384, (circle,))):
        for shape in shapes:
            save_shape(shape, size)
    for mark, colour in ((hit_slash, (0.4, 0.8, 1)), (hit_blunt, (1, 0.6, 0.15)), (hit_magic, (0.8, 0.45, 1)),
                         (hit_shot, (1, 0.85, 0.2))):
        save_hit_sheet(mark, colour)
    save_numbers()
    save_shark()
    save_masks()


if __name__ == "__main__":
    main()
