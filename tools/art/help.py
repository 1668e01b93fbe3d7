#!/usr/bin/env python3
"""Takes the pictures of the game's help from the running game, in every language, with a light on what each is about.

`TakeForHelp` in tests/pictures says which they are. They go into content/pictures/help. What is there already stays:
delete a picture to have it made anew.
"""
import base64
import os
import re
import subprocess
import tempfile

from drawing import *

ROOT = CONTENT.parent
FOLDER = CONTENT / "pictures/help"
LANGUAGES = "ko", "en", "jp", "ch"
SCREEN = 1920, 1080


def pages():
    """The pages of the help by the picture test that takes them."""
    found = defaultdict(list)
    for file in sorted(ROOT.glob("tests/pictures/*.cpp")):
        for test, page in re.findall(r'^PICTURE\((\w+)\)|TakeForHelp\("(\w+)"', file.read_text(), re.M):
            if test:
                current = test
            else:
                found[current].append(page)
    return found


def take(tests, language, folder):
    """Plays these tests. Gives the place of each page's subject on its screen."""
    program = ROOT / "build/quick/tests/test_pictures"
    names = ":".join(f"Pictures.{test}" for test in tests)
    played = subprocess.run([program, "--gtest_brief=1", f"--gtest_filter={names}"], cwd=ROOT, check=True, text=True,
                            env={**os.environ, "SARN_HELP": folder, "SARN_LANGUAGE": language}, stdout=subprocess.PIPE)
    places = re.findall(r"^(\w+) (-?\d+) (-?\d+) (\d+) (\d+)$", played.stdout, re.M)
    return {page: [int(number) for number in place] for page, *place in places}


def save(name, screen, subject):
    """The part of the screen that the subject is in; all but the subject lies in the shade."""
    x, y, width, height = subject
    shown = max(1440, min(width + 160, SCREEN[0]))
    left = min(max(x + (width - shown) / 2, 0), SCREEN[0] - shown)
    top = min(max(y + (height - shown / 2) / 2, 0), SCREEN[1] - shown / 2)
    d = Drawing(960, 480, f"{left:g} {top:g} {shown} {shown / 2:g}")
    data = base64.b64encode(screen.read_bytes()).decode()
    d.body.append(f'<image width="{SCREEN[0]}" height="{SCREEN[1]}" href="data:image/png;base64,{data}"/>')
    spot = box(x - 10, y - 10, width + 20, height + 20, 14)
    d.body.append(f'<path d="{box(0, 0, *SCREEN)}{spot}" fill="{INK}" opacity="0.4" fill-rule="evenodd"/>')
    d.line(spot, GOLD, 6)
    png = subprocess.run(["rsvg-convert", "--unlimited"], input=d.text().encode(), check=True, stdout=subprocess.PIPE)
    subprocess.run(["cwebp", "-quiet", "-q", "75", "-m", "6", "-o", FOLDER / f"{name}.webp", "--", "-"], input=png.stdout,
                   check=True)


def main():
    FOLDER.mkdir(exist_ok=True)
    for language in LANGUAGES:
        missing = {page: test for test, found in pages().items() for page in found
                   if not (FOLDER / f"{page}_{language}.webp").exists()}
        if not missing:
            continue
        subprocess.run(["bash", "-c", ". tools/build.sh; build quick test_pictures"], cwd=ROOT, check=True)
        with tempfile.TemporaryDirectory() as folder:
            places = take(sorted(set(missing.values())), language, folder)
            for page in missing:
                save(f"{page}_{language}", Path(folder) / f"{page}.png", places[page])


if __name__ == "__main__":
    main()
