#!/usr/bin/env python3
"""Writes our own short sounds to content/sound/, with oggenc. Run it after changing one; nothing else needs it.

    tools/make_sounds.py            all of them
    tools/make_sounds.py 1057       those of one file in tools/sounds/, where each slot machine has its own

Each sound is a list of notes: start (s), length (s), pitch (Hz, or from-to), loudness, and kind. Music is
made from scores: see tools/music/.
  tone  a struck string that rings off          wood  a short knock          air  filtered noise, as of paper
  pad   swells and fades                        a vowel: hummed by a voice
"""
import array
import math
import pathlib
import random
import runpy
import subprocess
import sys
import wave

RATE = 22050
FOLDER = pathlib.Path(__file__).parent.parent / "content" / "sound"
FILES = pathlib.Path(__file__).parent / "sounds"

SOUNDS = {
    "click": [(0, 0.05, 1900, 0.35, "wood")],
    "click_main": [(0, 0.07, 1100, 0.5, "wood"), (0.015, 0.05, 2200, 0.2, "wood")],
    "popup": [(0, 0.16, (420, 640), 0.25, "tone"), (0, 0.12, 0.30, 0.12, "air")],
    "error": [(0, 0.22, 220, 0.4, "tone"), (0.12, 0.3, 165, 0.4, "tone")],
    "notify": [(0, 0.35, 880, 0.3, "tone"), (0.1, 0.5, 1320, 0.3, "tone")],
    "turn": [(0, 0.3, 660, 0.35, "tone"), (0.12, 0.45, 990, 0.35, "tone")],
    "tick": [(0, 0.05, 1500, 0.4, "wood"), (0.5, 0.05, 1200, 0.3, "wood"), (0.98, 0.02, 100, 0, "wood")],
    "check": [(0, 0.07, 320, 0.6, "wood"), (0.11, 0.07, 300, 0.6, "wood")],
    "fold": [(0, 0.18, 0.18, 0.35, "air")],
    "card": [(0, 0.09, 0.45, 0.45, "air"), (0.06, 0.03, 900, 0.12, "wood")],
    "shuffle": [(i * 0.035, 0.05, 0.4, 0.3, "air") for i in range(10)],
    "chip": [(0, 0.06, 3100, 0.35, "wood"), (0.035, 0.08, 3900, 0.3, "wood")],
    "chips": [(i * 0.03 + (i % 3) * 0.008, 0.07, 2900 + 310 * (i * 5 % 7), 0.25, "wood") for i in range(9)],
    "win": [(i * 0.09, 0.5, pitch, 0.28, "tone") for i, pitch in enumerate((523, 659, 784, 1047))],
    "lose": [(i * 0.16, 0.4, pitch, 0.28, "tone") for i, pitch in enumerate((392, 330, 262))],
    "wheel": [(i * i * 0.012, 0.03, 1700, 0.35, "wood") for i in range(10)],
    "shutter": [(0, 0.04, 0.8, 0.5, "air"), (0.07, 0.05, 0.6, 0.4, "air")],
}

# What a voice hums for each action, in the order of its sound numbers: start, length, from and to in parts of its own
# pitch, vowel. And the voices themselves, by their numbers in the settings.
HUMS = {
    "allin": [(0, 0.13, 1, 1.1, "o"), (0.14, 0.2, 1.35, 1.6, "i")],
    "bet": [(0, 0.13, 1.25, 1.2, "e")],
    "call": [(0, 0.22, 1.2, 0.95, "o")],
    "check": [(0, 0.08, 1.1, 1.1, "e"), (0.11, 0.08, 1.1, 1.05, "e")],
    "fold": [(0, 0.26, 1, 0.7, "u")],
    "raise": [(0, 0.24, 1, 1.5, "e")],
}
VOICES = {100 + i: pitch for i, pitch in enumerate((98, 110, 120, 131, 142, 155))} | {
    200 + i: pitch for i, pitch in enumerate((185, 200, 215, 232, 250, 270))}
VOWELS = {"o": (450, 800), "i": (300, 2200), "e": (500, 1800), "u": (350, 700)}


def note(samples, start, length, pitch, loudness, kind, noise):
    first, count = int(start * RATE), int(length * RATE)
    low, high = pitch if isinstance(pitch, tuple) else (pitch, pitch)
    phase = smooth = 0.0
    for i in range(count):
        t = i / count
        if kind == "air":  # `pitch` is how bright it is, 0 to 1
            smooth += low * (noise.uniform(-1, 1) - smooth)
            value = smooth * math.sin(math.pi * t) ** 0.6 * 1.6
        else:
            now = low + (high - low) * t
            phase += 2 * math.pi * now / RATE
            overtones = ((1, 1), (2, 0.35), (3, 0.12)) if kind in ("tone", "pad") else ((1, 1), (2.76, 0.6), (5.4, 0.3))
            if kind in VOWELS:
                overtones = [(n, sum(1 / (1 + ((now * n - tone) / 110) ** 2) for tone in VOWELS[kind]))
                             for n in range(1, int(3000 / now))]
            value = sum(part * math.sin(phase * times) for times, part in overtones)
            if kind == "pad" or kind in VOWELS:
                value *= math.sin(math.pi * t) ** (1.5 if kind == "pad" else 0.5)
            else:
                value *= math.exp(-t * (5 if kind == "tone" else 8)) * min(1, i / 40) * (1 - t)
        samples[(first + i) % len(samples)] += value * loudness * 0.7


def write(name, samples):
    """As Vorbis, unless it is so short that a plain file is smaller."""
    wav, ogg = (FOLDER / f"{name}.{kind}" for kind in ("wav", "ogg"))
    with wave.open(str(wav), "wb") as file:
        file.setparams((1, 2, RATE, 0, "NONE", ""))
        file.writeframes(array.array("h", (int(32000 * max(-1, min(1, s))) for s in samples)).tobytes())
    # At any other rate a loop wouldn't keep its length.
    subprocess.run(["oggenc", "-Q", "-q", "2", "--resample", "44100", "--discard-comments", "-o", ogg, wav], check=True)
    max(wav, ogg, key=lambda file: file.stat().st_size).unlink()


def make(sounds):
    for name, notes in sounds.items():
        noise = random.Random(name)
        samples = [0.0] * (int(max(start + length for start, length, *_ in notes) * RATE) + 1)
        for one in notes:
            note(samples, *one, noise)
        write(name, samples)


def main(wanted):
    FOLDER.mkdir(parents=True, exist_ok=True)
    for file in sorted(FILES.glob("*.py")):
        if not wanted or file.stem in wanted:
            make(runpy.run_path(str(file))["SOUNDS"])
    if wanted:
        return
    # A vowel's overtones add up to ten times a tone.
    hums = {f"voice_{voice}_{action}": [(start, length, (low * pitch, high * pitch), 0.05, vowel)
                                        for start, length, low, high, vowel in syllables]
            for voice, pitch in VOICES.items() for action, syllables in HUMS.items()}
    make(SOUNDS | hums)


if __name__ == "__main__":
    main(sys.argv[1:])
