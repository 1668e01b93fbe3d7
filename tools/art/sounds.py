#!/usr/bin/env python3
"""Makes the game's sounds and music out of sine waves and noise, as Ogg Vorbis files by way of oggenc.

What is there already stays: delete a file to have it made again. Voices have no recordings.
"""
import math
import random
import subprocess
from array import array
from functools import lru_cache

from drawing import CONTENT

RATE = 32000
TAU = 2 * math.pi


def pitch(note):
    return 440 * 2 ** ((note - 69) / 12)


def times(seconds):
    return (i / RATE for i in range(int(seconds * RATE)))


def tone(start, end, seconds, decay):
    """A sine that glides from one frequency to another while it dies away."""
    return [math.sin(TAU * (start + (end - start) * t / seconds / 2) * t) * math.exp(-decay * t) *
            min(1, t * 800, (seconds - t) * 100) for t in times(seconds)]


def hiss(start, end, seconds, decay, attack=0.002):
    """Noise around a frequency that glides."""
    chance, low, band, samples = random.Random(start), 0, 0, []
    for t in times(seconds):
        step = 2 * math.sin(math.pi * min(start + (end - start) * t / seconds, RATE / 7) / RATE)
        low += step * band
        band += step * (chance.uniform(-1, 1) - low - 0.7 * band)
        samples.append(band * math.exp(-decay * t) * min(1, t / attack, (seconds - t) * 100))
    return samples


def add(track, samples, at=0.0, gain=1.0):
    first = int(at * RATE)
    track.extend([0.0] * (first + len(samples) - len(track)))
    track[first:first + len(samples)] = [a + b * gain for a, b in zip(track[first:first + len(samples)], samples)]
    return track


def together(*parts):
    track = []
    for part in parts:
        add(track, *part)
    return track


def partials(note, seconds, overtones):
    return together(*((tone(pitch(note) * ratio, pitch(note) * ratio, seconds, decay), 0, gain)
                      for ratio, gain, decay in overtones))


@lru_cache(None)
def zither(note, seconds=1.6):
    return partials(note, seconds, [(1, 1, 2.6), (2, 0.5, 4), (3, 0.3, 6), (4, 0.12, 9), (5, 0.06, 14)])


@lru_cache(None)
def bell(note, seconds=1.0):
    return partials(note, seconds, [(1, 1, 4.5 / seconds), (2.76, 0.25, 9 / seconds), (5.4, 0.08, 16 / seconds)])


@lru_cache(None)
def flute(note, seconds):
    phases = ((t, TAU * pitch(note) * t + min(t, 0.6) * math.sin(TAU * 5 * t)) for t in times(seconds))
    return [(math.sin(phase) + 0.2 * math.sin(2 * phase) + 0.08 * math.sin(3 * phase)) *
            min(1, t / 0.06, (seconds - t) / 0.12) for t, phase in phases]


@lru_cache(None)
def strings(note, seconds):
    turn = TAU * pitch(note)
    return [(math.sin(turn * t) + math.sin(turn * 1.004 * t) + 0.4 * math.sin(turn * 1.997 * t)) *
            math.sin(math.pi * t / seconds) for t in times(seconds)]


def echo(track, share=0.3):
    dry = list(track)
    for delay, gain in (0.083, 0.6), (0.149, 0.5), (0.257, 0.4), (0.413, 0.3), (0.631, 0.18):
        add(track, dry, delay, share * gain)
    return track


def chime(notes, gap, seconds=0.8):
    return echo(together(*((bell(note, seconds), i * gap) for i, note in enumerate(notes))))


MAJOR, MINOR = [0, 2, 4, 7, 9], [0, 3, 5, 7, 10]
RHYTHMS = [[2, 1, 1, 2, 2], [3, 1, 2, 2], [1, 1, 2, 1, 1, 2], [2, 2, 3, 1]]


def music(seed, key, scale, bass_line, beats_a_minute, drums):
    """Sixteen bars that loop: a tune on a five-note scale, over broken chords and, in battles, drums."""
    chance, eighth = random.Random(seed), 30 / beats_a_minute
    bar = 8 * eighth

    def note(step):
        return key + 12 * (step // 5) + scale[step % 5]

    def phrase():
        notes, step = [], chance.choice([5, 7, 8])
        for number in range(4):
            at = 8 * number
            for length in [2, 6] if number == 3 else chance.choice(RHYTHMS):
                step = min(max(step + chance.choice([-2, -1, -1, 1, 1, 2]), 4), 10)
                if at % 8 == 0 or length == 6:
                    step = min((bass_line[number] + up for up in (0, 3, 5, 8, 10)), key=lambda one: abs(one - step))
                notes.append((at, length, step))
                at += length
        return notes

    verse, answer = phrase(), phrase()
    drum, rim = together((tone(120, 45, 0.35, 11),), (hiss(300, 100, 0.08, 40), 0, 0.8)), hiss(2600, 1800, 0.09, 45)
    track = []
    for part, tune in enumerate([verse, verse, answer, verse]):
        for at, length, step in tune:
            voice = flute(note(step), round(length * eighth, 2)) if part else zither(note(step))
            add(track, voice, 4 * part * bar + at * eighth, 0.3 if part else 0.4)
    for number in range(16):
        root = bass_line[number % 4]
        for step in root - 5, root - 2:
            add(track, strings(note(step), round(bar * 1.3, 2)), number * bar, 0.07)
        for i, up in enumerate([0, 3, 5, 3, 6, 5, 3, 5]):
            at = number * bar + i * eighth
            add(track, zither(note(root - 5 + up)), at, 0.13 if i % 2 else 0.2)
            if drums and drums[i] != ".":
                add(track, drum if drums[i] == "D" else rim, at, 0.75 if drums[i] == "D" else 0.4)
                add(track, zither(note(root - 10), 0.4), at, 0.25)
    length = int(16 * bar * RATE)
    track = echo(track, 0.2 if drums else 0.45)
    return add(track[:length], track[length:])


def thud(frequency, seconds):
    return together((tone(frequency, frequency / 3, seconds, 5 / seconds),), (hiss(frequency * 6, 200, seconds, 9 / seconds),))


# How loud each is at its peak, and how it is made.
SOUNDS = {
    "builtin/Sounds/bgm_IntroScene": (0.6, lambda: music(3, 57, MINOR, [0, -1, -2, -1], 72, "")),
    "sounds/bgm_lobby": (0.55, lambda: music(8, 60, MAJOR, [0, -1, 1, -2], 84, "")),
    "sounds/bgm_result": (0.55, lambda: music(5, 62, MAJOR, [0, 1, -2, 0], 116, "D...r...")),
    "sounds/bgm_result_failed": (0.45, lambda: music(6, 52, MINOR, [0, -1, -2, 0], 76, "")),
    "sounds/bgm_totem_valley": (0.6, lambda: music(11, 57, MINOR, [0, 1, -1, 0], 112, "D..Dr.D.")),
    "sounds/bgm_battle_01": (0.65, lambda: music(2, 57, MINOR, [0, 0, -1, -2], 138, "D.rDD.rr")),
    "sounds/bgm_boss_01": (0.7, lambda: music(7, 52, MINOR, [0, 1, 0, -1], 156, "DDrDDrDr")),
    "builtin/Sounds/sfx_intro_button_01": (0.5, lambda: chime([76, 83, 88], 0.06)),
    "sounds/sfx_button_01": (0.4, lambda: together((bell(84, 0.16),), (bell(91, 0.16), 0.03, 0.6))),
    "sounds/sfx_button_02": (0.4, lambda: together((zither(52, 0.1),), (zither(51, 0.14), 0.1))),
    "sounds/sfx_button_cant_use_001": (0.35, lambda: zither(45, 0.16)),
    "sounds/sfx_stage_time_count_001": (0.45, lambda: bell(93, 0.2)),
    "sounds/sfx_button_tab": (0.35, lambda: bell(88, 0.1)),
    "sounds/sfx_ui_back_01": (0.4, lambda: together((bell(84, 0.16),), (bell(77, 0.2), 0.05))),
    "sounds/sfx_toast_message": (0.35, lambda: chime([86, 81], 0.08, 0.3)),
    "sounds/sfx_gauge": (0.25, lambda: together(*((bell(76 + i, 0.08), i * 0.05) for i in range(12)))),
    "sounds/sfx_item_open": (0.5, lambda: chime([72, 76, 79, 84, 88], 0.05, 0.5)),
    "sounds/sfx_change_character": (0.5, lambda: together((hiss(600, 4000, 0.3, 6, 0.12),), (chime([79, 86], 0.05, 0.3), 0.12, 0.5))),
    "sounds/sfx_equip_reinforce_start": (0.5, lambda: together(*((bell(93, 0.3), i * 0.3) for i in range(3)))),
    "sounds/sfx_equip_reinforce_success": (0.55, lambda: chime([79, 84, 88, 91], 0.08)),
    "sounds/sfx_ui_equip_tuning": (0.5, lambda: together(*((bell(74 + 5 * i, 0.2), i * 0.07) for i in range(4)), (bell(96, 0.5), 0.3, 0.6))),
    "sounds/sfx_gauge_complete": (0.45, lambda: chime([79, 84, 91], 0.06, 0.6)),
    "sounds/sfx_eventcontroller_complete_02": (0.45, lambda: chime([72, 79, 84], 0.09, 0.8)),
    "sounds/sfx_boss_warning": (0.7, lambda: echo(together(*((sound, i * 0.45) for i in range(3) for sound in (thud(70, 0.6), bell(45, 0.6), bell(51, 0.6)))))),
    "sounds/sfx_ui_stage_start": (0.7, lambda: echo(together((thud(110, 0.5),), (thud(110, 0.7), 0.22), (bell(57, 1.4), 0.22, 0.6)))),
    "sounds/sfx_ui_stage_clear": (0.6, lambda: chime([67, 72, 76, 79, 76, 79, 84], 0.13, 1.4)),
    "sounds/sfx_ui_attendance_open_01": (0.45, lambda: chime([79, 83, 86, 91], 0.09, 0.9)),
    "sounds/sfx_lobby_portal_open_001": (0.5, lambda: echo(together((hiss(300, 2500, 1.4, 2, 0.7),), (chime([69, 76, 81], 0.2, 1.2), 0.7, 0.6)))),
    "sounds/sfx_airborne_fall_to_ground_001": (0.6, lambda: thud(90, 0.4)),
    # Every monster that notices somebody, and that falls
    "sounds/sfx_MN_v_spawn_01": (0.35, lambda: together((tone(150, 330, 0.16, 9),), (tone(190, 520, 0.22, 9), 0.12), (hiss(900, 1600, 0.3, 10, 0.05), 0, 0.3))),
    "sounds/sfx_MN_v_death_01": (0.5, lambda: together((tone(420, 60, 0.45, 6),), (hiss(1800, 300, 0.5, 7, 0.03), 0.05, 0.6), (thud(95, 0.3), 0.3, 0.7))),
    # Stories
    "sounds/bgm_story_calm": (0.45, lambda: music(21, 62, MAJOR, [0, -2, 1, -1], 66, "")),
    "sounds/bgm_story_tense": (0.5, lambda: music(23, 50, MINOR, [0, 0, 1, -1], 96, "D...r...")),
    "sounds/sfx_story_bell": (0.45, lambda: echo(bell(91, 1.8))),
    "sounds/sfx_story_great_bell": (0.5, lambda: echo(bell(55, 3.5))),
    "sounds/sfx_story_giggle": (0.35, lambda: together(*((pop(620 + 170 * (i * i % 3)), 0.1 * i) for i in range(8)))),
    "sounds/sfx_story_knock": (0.5, lambda: echo(together(*((thud(330, 0.09), 0.24 * i) for i in range(3))), 0.15)),
    "sounds/sfx_story_drums": (0.55, lambda: echo(together(*((thud(120 + 25 * (i % 3), 0.25), 0.17 * i) for i in range(8))))),
    "sounds/sfx_story_wood": (0.5, lambda: echo(together((hiss(340, 130, 0.9, 2, 0.2),), (thud(70, 0.6), 0.75)))),
    # The arena, the messenger
    "sounds/sfx_pvp_start_01": (0.65, lambda: echo(together((thud(90, 0.6),), (bell(69, 1.2), 0.05, 0.6), (thud(90, 0.6), 0.3), (bell(76, 1.6), 0.35, 0.7)))),
    "sounds/sfx_pvp_sarn_spawn_01": (0.5, lambda: together((hiss(400, 3500, 0.35, 5, 0.15),), (thud(140, 0.3), 0.25))),
    "sounds/sfx_ui_likeability": (0.45, lambda: chime([76, 81, 85, 88], 0.09, 0.7)),
    # Minigames
    "sounds/bgm_flappybird": (0.5, lambda: music(31, 67, MAJOR, [0, 1, -1, 0], 126, "D...r...")),
    "sounds/bgm_minigame": (0.5, lambda: music(33, 60, MINOR, [0, -1, 1, 0], 132, "D.r.D.r.")),
    "sounds/bgm_snake": (0.5, lambda: music(35, 64, MAJOR, [0, 0, 1, -1], 108, "D...r...")),
    "sounds/sfx_flappybird_jump_01": (0.35, lambda: tone(420, 900, 0.14, 12)),
    "sounds/sfx_flappybird_item_01": (0.45, lambda: chime([84, 88, 91, 96], 0.05, 0.4)),
    "sounds/sfx_shaft_ready": (0.45, lambda: together((bell(76, 0.4),), (bell(76, 0.4), 0.5))),
    "sounds/sfx_shaft_start": (0.55, lambda: chime([76, 88], 0.05, 0.9)),
    "sounds/sfx_shaft_jump": (0.4, lambda: tone(240, 900, 0.3, 7)),
    "sounds/sfx_shaft_thorn": (0.5, lambda: together((hiss(3800, 1800, 0.12, 30),), (tone(300, 140, 0.25, 12), 0.03))),
    "sounds/sfx_shaft_landing": (0.3, lambda: thud(170, 0.14)),
    "sounds/sfx_shaft_laser": (0.4, lambda: together((tone(1400, 200, 0.5, 5),), (hiss(3000, 600, 0.5, 8), 0, 0.5))),
    "sounds/sfx_shaft_heal": (0.45, lambda: chime([79, 84, 88], 0.07, 0.5)),
}
for n in 1, 2, 3:
    SOUNDS |= {
        f"sounds/sfx_slash_{n:02}": (0.5, lambda n=n: hiss(3000 + 500 * n, 700, 0.24, 14, 0.05)),
        f"sounds/sfx_blunt_{n:02}": (0.7, lambda n=n: thud(110 + 18 * n, 0.28)),
        f"sounds/sfx_hit_{n:02}": (0.55, lambda n=n: together((thud(200 + 30 * n, 0.15),), (hiss(3500, 1500, 0.08, 40),))),
        f"sounds/sfx_shot_{n:02}": (0.45, lambda n=n: together((tone(900 + 150 * n, 180, 0.2, 18), 0, 0.6), (hiss(4000, 900, 0.22, 16),))),
        f"sounds/sfx_magic_{n:02}": (0.45, lambda n=n: together((hiss(500, 3500, 0.5, 5, 0.15),),
                                                               (chime([76 + 2 * n, 83 + 2 * n, 88 + 2 * n], 0.05, 0.3), 0, 0.4))),
    }
for n in 1, 2, 3, 4:
    SOUNDS[f"sounds/effect_sound_foot_base_{n:02}"] = (0.16, lambda n=n: hiss(520 + 70 * n, 200, 0.11, 32, 0.008))


def pop(frequency, seconds=0.08):
    return tone(frequency, 2.2 * frequency, seconds, 3 / seconds)


def splash(seconds):
    return together((hiss(2200, 500, seconds, 4 / seconds, 0.02),), *((pop(300 + 130 * i), seconds * i / 7, 0.3) for i in range(5)))


ZUDUR = "units/summer_zudur/sfx_CH_zudur_02_"
SOUNDS |= {
    "units/summer_reruz/sfx_CH_reruz_02_s_skill_b_01": (0.35, lambda: together((hiss(700, 700, 3, 0, 0.05),), (hiss(2600, 2600, 3, 0, 0.05), 0, 0.4))),
    ZUDUR + "h_normal_02_01": (0.45, lambda: together((pop(220, 0.16),), (hiss(2500, 900, 0.12, 25), 0, 0.4))),
    ZUDUR + "s_passive_01": (0.3, lambda: together(*((pop(400 + 120 * i), 0.06 * i) for i in range(4)))),
    ZUDUR + "s_skill_a_01_02": (0.25, lambda: tone(400, 1100, 0.6, 1)),
    ZUDUR + "s_skill_a_03": (0.4, lambda: splash(0.4)),
    ZUDUR + "s_skill_a_04": (0.25, lambda: together((tone(1100, 1500, 0.07, 5),), (tone(1500, 900, 0.1, 12), 0.06))),
    ZUDUR + "s_skill_b_02": (0.5, lambda: splash(0.7)),
    ZUDUR + "s_special_02": (0.6, lambda: together((splash(1),), (tone(140, 260, 0.9, 2), 0.1, 0.6))),
    ZUDUR + "s_special_04": (0.5, lambda: together((splash(0.8),), (tone(240, 110, 0.7, 3), 0, 0.6))),
    **{ZUDUR + f"h_normal_01_{n:02}": (0.25, lambda n=n: pop(420 + 60 * n)) for n in range(1, 9)},
}
for n in 1, 2, 3:
    SOUNDS[f"units/zoderura/sfx_MN_zoderura_s_special_02_{n:02}"] = (0.55 + 0.08 * n, lambda n=n: together(
        (thud(100 - 15 * n, 0.35 + 0.2 * n),), *((thud(260 + 70 * (i % 3), 0.1), 0.1 + 0.07 * i, 0.25) for i in range(2 + 2 * n))))


def main():
    for name, (peak, make) in SOUNDS.items():
        file = CONTENT / f"{name}.ogg"
        if file.exists():
            continue
        samples = make()
        gain = 32767 * peak / max(map(abs, samples))
        raw = array("h", (round(sample * gain) for sample in samples)).tobytes()
        subprocess.run(["oggenc", "--quiet", "--raw", "--raw-chan=1", f"--raw-rate={RATE}", "--serial=1", "-q", "3",
                        "-o", file, "-"], input=raw, check=True)


if __name__ == "__main__":
    main()
