#!/usr/bin/python3
"""Looks for what a listener would hear as a mistake: in the scores, and in the clips that make_music.py made of them.

    tools/music/check_music.py                   all of scores/
    tools/music/check_music.py 1008              those of one score
    tools/music/check_music.py --score 1008      only its notes, which takes a moment
    tools/music/check_music.py --balance 1008    also how loud each voice is by itself
"""
import math
import pathlib
import re
import sys
import tempfile

import numpy

import score as s

NAMES = "C C# D Eb E F F# G Ab A Bb B".split()
# Lowest and highest notes that sound like the instrument, by its General MIDI program.
RANGES = {
    0: (28, 96), 4: (36, 90), 5: (36, 90), 8: (60, 103), 9: (72, 103), 10: (60, 96), 11: (53, 89), 12: (45, 96),
    13: (60, 100), 14: (60, 89), 15: (50, 88), 16: (36, 96), 17: (36, 96), 18: (36, 96), 21: (41, 93), 22: (57, 91),
    23: (45, 93), 24: (40, 83), 25: (40, 84), 26: (40, 84), 27: (40, 84), 28: (40, 79), 32: (28, 60), 33: (28, 60),
    34: (28, 60), 35: (28, 60), 40: (55, 96), 41: (48, 84), 42: (36, 76), 43: (28, 60), 44: (36, 96), 45: (36, 93),
    46: (29, 100), 47: (36, 60), 48: (36, 96), 49: (36, 96), 50: (36, 96), 51: (36, 96), 52: (43, 84), 53: (48, 84),
    56: (54, 84), 57: (40, 72), 58: (28, 58), 59: (54, 84), 60: (41, 77), 61: (43, 84), 64: (56, 87), 65: (49, 81),
    66: (44, 76), 68: (58, 89), 69: (52, 81), 70: (34, 72), 71: (50, 89), 72: (74, 102), 73: (60, 93), 74: (60, 91),
    75: (60, 93), 77: (55, 88), 78: (60, 93), 79: (60, 89), 104: (48, 81), 105: (48, 81), 106: (50, 81), 107: (50, 88),
    108: (48, 88), 109: (55, 79), 110: (55, 93), 111: (58, 84), 114: (52, 88)}
LONG, HELD = 0.9, 0.4  # beats
LOUDNESS, PEAK = -20, 0.95
SHORTEST = 48  # seconds of a machine's regular tune, or of the lobby's


def name(pitch):
    return NAMES[pitch % 12] + str(pitch // 12 - 1)


class Harmony:
    """The notes of one version, against its own chord symbols."""

    def __init__(self, text, folder):
        self.found = s.to_midi(text, folder / "score.mid")
        self.check_bars(text)
        played = s.read_midi(folder / "score.mid")
        self.bar, self.beats, self.programs = played.bar, played.beats / 2, played.programs
        self.strong = 3 if "M:3/4" in text else self.bar / 2  # beats from one strong beat to the next
        self.chords = self.chords_of(text, folder)
        self.voices = {}
        for note in played.notes:
            if note.start < self.beats and note.voice[1] != 9:
                self.voices.setdefault(note.voice, []).append(note)
        self.bass = min(self.voices, key=lambda voice: self.height(self.voices[voice]))

    @staticmethod
    def height(notes):
        return sum(note.pitch for note in notes) / len(notes)

    def check_bars(self, text):
        """Voices of different lengths would drift apart."""
        for part in re.split(r"(?m)^(?=P:[A-Z]$)", text)[1:]:
            bars = [re.sub(r'"[^"]*"', "", voice).count("|") for voice in re.split(r"(?m)^V:\d+$", part)[1:]]
            if len(set(bars)) > 1:
                self.found.append(f"part {part[2]}: voices of {bars} bars")

    def chords_of(self, text, folder):
        """abc2midi itself plays the chord symbols, on each eighth and with programs of their own."""
        strum = "".join("b" for _ in range(round(self.bar * 2)))
        loud = text.replace("%%MIDI gchordoff",
                            f"%%MIDI gchordon\n%%MIDI gchord {strum}\n%%MIDI chordprog 127\n%%MIDI bassprog 126")
        s.to_midi(re.sub(r"chordattack \d+", "chordattack 0", loud), folder / "chords.mid")
        midi = s.read_midi(folder / "chords.mid")
        chords = {}
        for note in midi.notes:
            program = midi.programs.get(note.voice)
            # What colours a chord belongs to it: its ninth and its sixth.
            tones = {127: [0], 126: [2, 9]}.get(program, [])
            chords.setdefault(self.eighth(note.start), set()).update((note.pitch + tone) % 12 for tone in tones)
        return chords

    @staticmethod
    def eighth(beat):
        return int(beat * 2 + 0.1)

    def at(self, beat):
        return f"bar {int((beat + 0.01) // self.bar) + 1} beat {(beat + 0.01) % self.bar + 1:.1f}"

    def tell(self, note, what):
        self.found.append(f"{self.at(note.start)}: {name(note.pitch)} of program {self.program(note)} {what}")

    def program(self, note):
        return self.programs.get(note.voice, 0)

    def check(self):
        if not self.chords:
            self.found.append("no chord symbols")
        for notes in self.voices.values():
            self.check_voice(notes)
        self.check_clashes()
        self.check_parallels()
        for voice in sorted(self.voices)[:2]:  # V:1 and V:2 lead
            if voice != self.bass:
                self.check_leaps(voice)
        return self.found

    def check_voice(self, notes):
        low, high = RANGES.get(self.program(notes[0]), (0, 127))
        for note in (min(notes, key=lambda n: n.pitch), max(notes, key=lambda n: n.pitch)):
            if not low <= note.pitch <= high:
                self.tell(note, "leaves the instrument's range")
        for note in notes:  # passing notes of the bass may be long
            chord = self.chords.get(self.eighth(note.start), set())
            passes = note.voice == self.bass and (note.start + 0.05) % self.strong > 0.2
            if note.end - note.start > LONG and chord and note.pitch % 12 not in chord and not passes:
                self.tell(note, f"lasts {note.end - note.start:.1f} beats over "
                          + " ".join(NAMES[tone] for tone in sorted(chord)))

    def check_clashes(self):
        notes = sorted((note for voice in self.voices.values() for note in voice), key=lambda note: note.start)
        for i, one in enumerate(notes):
            for other in notes[i + 1:]:
                if other.start >= one.end:
                    break
                both = min(one.end, other.end) - other.start
                if both > HELD and abs(one.pitch - other.pitch) in (1, 13, 25):
                    self.tell(other, f"against {name(one.pitch)} of program {self.program(one)} for {both:.1f} beats")

    def line_of(self, voice):
        """Its highest notes. Those of a chord start a little after each other."""
        top = {}
        for note in self.voices[voice]:
            start = round(note.start - 0.002, 1)
            top[start] = max(note, top.get(start, note), key=lambda n: n.pitch)
        return dict(sorted(top.items()))

    def check_parallels(self):
        """Octaves or fifths with the bass, three times running."""
        bass = self.line_of(self.bass)
        for voice in self.voices:
            top, run = self.line_of(voice), 0
            both = [start for start in top if start in bass]
            for a, b in zip(both, both[1:]):
                apart = [(top[i].pitch - bass[i].pitch) % 12 for i in (a, b)]
                run = run + 1 if apart[0] == apart[1] in (0, 7) and top[a].pitch != top[b].pitch else 0
                if run == 2 and voice != self.bass:
                    self.tell(top[b], "moves in step with the bass")

    def check_leaps(self, voice):
        line = list(self.line_of(voice).values())
        for one, other in zip(line, line[1:]):
            leap = abs(one.pitch - other.pitch)
            if other.start - one.end < 0.3 and (leap > 12 or leap == 6):
                self.tell(other, f"is hard to sing after {name(one.pitch)}")


def check_sound(clip, text, folder):
    file = s.CLIPS / (clip + ".ogg")
    if not file.exists():
        return ["not rendered"]
    s.to_midi(text, folder / "score.mid")
    midi, data, found = s.read_midi(folder / "score.mid"), s.samples(file), []
    each = data[:len(data) // s.RATE * s.RATE].reshape(-1, s.RATE, 2)  # second
    levels = numpy.sqrt((each ** 2).mean((1, 2)))
    slopes = numpy.sqrt((numpy.diff(each, axis=1) ** 2).mean((1, 2)))
    bright = (slopes / numpy.maximum(levels, 1e-4)).mean() * s.RATE / (2 * math.pi)
    loudness, peak, seconds = s.loudness(file), abs(data).max(), len(data) / s.RATE
    quiet = (levels < levels.max() / 10).sum()
    # The way from the last frame to the first is one step among the others.
    seam = abs(data[0] - data[-1]).max()
    usual = numpy.quantile(abs(numpy.diff(data[:s.RATE], axis=0)), 0.995)
    if len(data) != round(midi.beats / 2 * midi.beat * s.RATE):
        found.append("its length isn't the score's: render it again")
    if seconds < SHORTEST and not re.search(r"_\d+_|(?<!lobby)_[a-z]+$", clip):
        found.append("repeats too soon")
    if abs(loudness - LOUDNESS) > 1:
        found.append(f"{loudness:.1f} LUFS")
    if peak > PEAK:
        found.append(f"peaks of {peak:.2f}")
    if quiet > 1:
        found.append(f"quiet for {quiet} s")
    if not 300 < bright < 4000:
        found.append(f"too dull or too shrill: {bright:.0f} Hz")
    if seam > usual:
        found.append(f"a seam of {seam:.3f}, where steps are below {usual:.3f}")
    print(f"{clip}: {seconds:.1f} s, {loudness:.1f} LUFS, peak {peak:.2f}, brightness {bright:.0f} Hz, "
          f"each second {levels.min():.3f} to {levels.max():.3f}")
    return found


def balance(text, folder):
    """LUFS of each voice by itself."""
    head, body = re.split(r"(?m)^(?=P:[A-Z]$)", text, maxsplit=1)
    voices = re.split(r"(?m)^(?=V:\d+)", head)
    levels = []
    for alone in voices[1:]:
        solo = "".join(voice if voice is alone else re.sub(r"control 7 \d+", "control 7 0", voice)
                       for voice in voices[1:])
        s.to_midi(voices[0] + solo + body, folder / "solo.mid")
        s.synthesise(folder / "solo.mid", folder / "solo.wav")
        levels.append(f"{alone.split()[0]} {s.loudness(folder / 'solo.wav'):.1f}")
    return ", ".join(levels)


def main(words):
    names, found = [word for word in words if not word.startswith("--")], 0
    with tempfile.TemporaryDirectory() as temporary:
        folder = pathlib.Path(temporary)
        for score in s.find(names):
            for clip, text in s.versions(score):
                faults = Harmony(text, folder).check()
                if "--score" not in words:
                    faults += check_sound(clip, text, folder)
                if "--balance" in words:
                    print(f"{clip}: {balance(text, folder)}")
                for fault in faults:
                    print(f"{clip}: {fault}")
                found += len(faults)
    print(f"{found} found" if found else "all is well")
    return 1 if found else 0


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:]))
