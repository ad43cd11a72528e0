#!/usr/bin/env python3
"""Writes our own short sounds to content/sound/. Run it after changing one; nothing else needs it.

Each sound is a list of notes: start (s), length (s), pitch (Hz, or from-to), loudness, and kind.
  tone  a struck string that rings off          wood  a short knock          air  filtered noise, as of paper
  pad   swells and fades, for music             a vowel: hummed by a voice
"""
import array
import math
import pathlib
import random
import wave

RATE = 22050
FOLDER = pathlib.Path(__file__).parent.parent / "content" / "sound"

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
    # Slot machines: a fanfare that ends in a chord under falling coins, a longer one, and a rising chime.
    "slot_big_win": [(i * 0.1, 0.6, pitch, 0.22, "tone") for i, pitch in enumerate((392, 523, 659, 784, 659, 784))]
    + [(0.7, 2, pitch, 0.16, "tone") for pitch in (523, 659, 784, 1047)]
    + [(0.8 + i * 0.07, 0.08, 2900 + 310 * (i * 5 % 7), 0.1, "wood") for i in range(23)],
    "slot_epic_win": [(i * 0.09, 0.6, pitch, 0.2, "tone")
                      for i, pitch in enumerate((392, 523, 659, 784, 440, 587, 740, 880, 494, 659, 784, 988))]
    + [(1.15, 3, pitch, 0.15, "tone") for pitch in (262, 523, 659, 784, 1047, 1319)]
    + [(1.2 + i * 0.06, 0.08, 2900 + 310 * (i * 5 % 7), 0.1, "wood") for i in range(44)],
    "slot_free_spins": [(i * 0.08, 0.7, pitch, 0.2, "tone")
                        for i, pitch in enumerate((523, 587, 659, 784, 880, 1047, 1175, 1319))],
    "slot_spin": [(0, 0.3, 0.3, 0.3, "air"), (0, 0.06, 700, 0.35, "wood"), (0.05, 0.25, (260, 520), 0.14, "tone")],
    "slot_reel_stop": [(0, 0.12, 150, 0.75, "wood"), (0, 0.04, 900, 0.2, "wood")],
    "slot_scatter": [(0, 0.5, 784, 0.25, "tone"), (0.06, 0.6, 1175, 0.22, "tone")],
    "slot_anticipation": [(i * 0.12, 0.2, 196 * 2 ** (i / 12), 0.2 + i * 0.008, "tone") for i in range(20)]
    + [(0, 2.5, 0.12, 0.25, "air")],
    "slot_win": [(i * 0.08, 0.5, pitch, 0.24, "tone") for i, pitch in enumerate((659, 784, 1047))],
    "slot_win_more": [(i * 0.08, 0.6, pitch, 0.22, "tone") for i, pitch in enumerate((523, 659, 784, 1047, 1319))]
    + [(0.3 + i * 0.06, 0.08, 2900 + 310 * (i * 5 % 7), 0.12, "wood") for i in range(9)],
    "slot_count": [(i * 0.08, 0.07, 1319 if i % 4 else 1568, 0.22, "tone") for i in range(8)]
    + [(i * 0.08, 0.05, 3100 + 200 * (i * 3 % 5), 0.1, "wood") for i in range(8)],
    "slot_coin": [(0, 0.08, 2600, 0.3, "wood"), (0.05, 0.35, 2093, 0.16, "tone")],
    # Link features: a coin is held, the respins are full again, the last one begins, the total opens.
    "slot_held": [(0, 0.14, 190, 0.6, "wood"), (0.02, 0.5, 1568, 0.16, "tone"), (0.05, 0.4, 2093, 0.1, "tone")],
    "slot_respins": [(i * 0.07, 0.35, pitch, 0.22, "tone") for i, pitch in enumerate((784, 988, 1175))],
    "slot_last_respin": [(i * 0.18, 0.2, 147, 0.4, "tone") for i in range(6)] + [(0, 1.2, 0.1, 0.2, "air")],
    "slot_collect": [(0, 0.4, (330, 660), 0.2, "tone"), (0.2, 0.5, 988, 0.2, "tone")],
    "slot_button": [(0, 0.05, 820, 0.45, "wood"), (0.01, 0.04, 1640, 0.15, "wood")],
    # Triple Bell: a peal of three for each spin.
    "slot_1008_peal_1": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1568, 1319, 1047))],
    "slot_1008_peal_2": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1319, 1568, 1047))],
    "slot_1008_peal_3": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1047, 1319, 1568))],
    # Nine Tails: phrases on a plucked string, one for each spin.
    "slot_koto_1": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((440, 466, 587, 659, 880))],
    "slot_koto_2": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((880, 698, 659, 466, 440))],
    "slot_koto_3": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((587, 659, 587, 880, 932))],
    "slot_koto_intro": [(i * 0.05, 1.2, pitch, 0.16, "tone")
                        for i, pitch in enumerate((220, 233, 294, 330, 349, 440, 466, 587, 659, 698, 880))],
    "slot_1057_thunder": [(0, 0.1, 0.9, 0.45, "air"), (0.05, 0.9, 0.12, 0.5, "air"), (0.04, 0.5, (160, 55), 0.3, "tone")],
    "slot_1057_saved": [(0, 0.14, 190, 0.6, "wood")]
    + [(0.05 + i * 0.06, 0.5, pitch, 0.2, "tone") for i, pitch in enumerate((784, 988, 1319, 1568))],
    # Piggy Vault and Truffle Hunt: a grunt for each piggy, and the grunt of a boar.
    "slot_1043_oink": [(0, 0.1, (210, 380), 0.25, "o"), (0.09, 0.16, (420, 190), 0.22, "e"), (0, 0.2, 0.25, 0.08, "air")],
    "slot_1069_grunt": [(0, 0.16, (95, 150), 0.2, "o"), (0.15, 0.2, (150, 80), 0.18, "u"), (0, 0.3, 0.3, 0.1, "air")],
    "slot_1043_spring": [(i * 0.07, 0.09, (260 + 40 * i, 520 + 40 * i), 0.3, "tone") for i in range(4)],
    # Owl Oracle: the owl, symbols that burst, fall and carry multipliers, and a lyre for wins.
    "slot_1082_hoot": [(0, 0.22, (330, 300), 0.22, "u"), (0.3, 0.45, (345, 285), 0.24, "u")],
    "slot_1082_peep": [(0, 0.12, (700, 980), 0.4, "i"), (0.14, 0.1, (980, 860), 0.3, "i")],
    "slot_1082_song": [(start, 0.25, (pitch, pitch * 0.92), 0.24, "u")
                       for start, pitch in ((0, 330), (0.3, 392), (0.6, 440), (0.95, 330), (1.25, 294))],
    "slot_1082_burst": [(0, 0.25, 0.7, 0.5, "air"), (0, 0.12, 240, 0.5, "wood")]
    + [(0.03 + i * 0.03, 0.25, 1047 + 262 * i, 0.12, "tone") for i in range(4)],
    "slot_1082_fall": [(0, 0.1, 210, 0.4, "wood"), (0.05, 0.08, 260, 0.25, "wood")],
    "slot_1082_thunder": [(0, 0.08, 0.9, 0.5, "air"), (0.04, 0.8, 0.1, 0.6, "air"), (0, 0.5, (196, 65), 0.3, "tone")],
    "slot_1082_spark": [(i * 0.04, 0.4, pitch, 0.14, "tone") for i, pitch in enumerate((1319, 1661, 1976, 2637))],
    "slot_1082_trail": [(0, 0.45, 0.35, 0.3, "air"), (0, 0.5, (523, 1568), 0.2, "tone")],
    "slot_1082_fire": [(0, 0.7, 0.3, 0.5, "air"), (0.1, 0.5, (110, 220), 0.3, "tone")],
    "slot_1082_wings": [(i * 0.13, 0.14, 0.25, 0.5, "air") for i in range(4)],
    "slot_1082_lyre": [(i * 0.07, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((440, 554, 659, 880, 1109))],
    # High Tide: its wave, a ship's bell, wilds that come up like bubbles, and the water in the gauge.
    "slot_1052_wave": [(0, 1.1, 0.12, 0.6, "air"), (0.25, 0.9, 0.3, 0.45, "air"), (0.7, 0.8, 0.5, 0.2, "air")],
    "slot_1052_bell": [(0, 1.4, 620, 0.5, "wood"), (0.28, 1.6, 620, 0.45, "wood")],
    "slot_1052_bubble": [(0, 0.12, (300, 900), 0.4, "tone"), (0.07, 0.1, (500, 1300), 0.25, "tone")],
    "slot_1052_rise": [(0, 0.5, 0.25, 0.3, "air"), (0, 0.5, (330, 880), 0.25, "tone")],
    "wheel": [(i * i * 0.012, 0.03, 1700, 0.35, "wood") for i in range(10)],
    "shutter": [(0, 0.04, 0.8, 0.5, "air"), (0.07, 0.05, 0.6, 0.4, "air")],
}

# Calm music for lobby and slot machines, which goes round without a gap: seconds for each chord, its notes in Hz.
MUSIC = {
    "lobby_evening": (6, [(110, 220, 262, 330, 392), (87, 175, 262, 330, 440), (131, 196, 262, 330, 392),
                          (98, 196, 247, 294, 392)]),
    "lobby_midnight": (7, [(73, 147, 220, 262, 349), (117, 175, 233, 294, 440), (98, 196, 233, 294, 349),
                           (110, 165, 220, 277, 392)]),
    "slot_tune": (4, [(131, 196, 262, 330, 392), (110, 165, 220, 262, 330), (87, 175, 220, 262, 349),
                      (98, 196, 247, 294, 392)]),
    "slot_free_tune": (2, [(147, 220, 294, 370, 440), (123, 185, 247, 294, 370), (98, 196, 247, 294, 392),
                           (110, 220, 277, 330, 440)]),
    "slot_1057_storm": (1.5, [(73, 147, 175, 220, 294), (73, 147, 175, 233, 294), (65, 131, 196, 262, 311),
                              (73, 147, 196, 220, 330)]),
    "slot_1043_count": (1.2, [(131, 262, 330, 392, 523), (175, 262, 349, 440, 523), (98, 247, 294, 392, 494),
                              (131, 262, 330, 392, 523)]),
    "slot_1052_shanty": (1.6, [(110, 220, 262, 330, 440), (98, 196, 247, 294, 392), (87, 175, 220, 262, 349),
                               (82, 165, 208, 247, 330)]),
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


def write(name, samples, every=1):
    with wave.open(str(FOLDER / f"{name}.wav"), "wb") as file:
        file.setparams((1, 2, RATE // every, 0, "NONE", ""))
        file.writeframes(array.array("h", (int(32000 * max(-1, min(1, s))) for s in samples[::every])).tobytes())


def compose(name, seconds, chords):
    samples = [0.0] * int(seconds * len(chords) * RATE)
    noise = random.Random(name)
    for number, chord in enumerate(chords):
        for pitch in chord:  # a soft ground that reaches into the next chord
            note(samples, number * seconds, seconds * 1.6, pitch, 0.07, "pad", noise)
        for i in range(4):  # and a few single notes above it
            start = number * seconds + 0.4 + i * seconds / 4 + noise.random() * 0.3
            note(samples, start, 2.6, 2 * noise.choice(chord[2:]), 0.06, "tone", noise)
    write(name, samples, 2)


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    for name, (seconds, chords) in MUSIC.items():
        compose(name, seconds, chords)
    hums = {f"voice_{voice}_{action}": [(start, length, (low * pitch, high * pitch), 0.5, vowel)
                                        for start, length, low, high, vowel in syllables]
            for voice, pitch in VOICES.items() for action, syllables in HUMS.items()}
    for name, notes in (SOUNDS | hums).items():
        noise = random.Random(name)
        samples = [0.0] * (int(max(start + length for start, length, *_ in notes) * RATE) + 1)
        for one in notes:
            note(samples, *one, noise)
        write(name, samples, 2 if name in hums else 1)


if __name__ == "__main__":
    main()
