#!/usr/bin/python3
"""Renders scores to content/sound/. Run it after changing one; nothing else needs it.

    tools/music/make_music.py            all of scores/
    tools/music/make_music.py 1008       slot_1008.ogg and its versions, slot_1008_free.ogg and so on

README.md says how a score is written, and which packages this needs.
"""
import os
import pathlib
import sys
import tempfile

import numpy

import score as s

LOUDNESS = -20.0  # LUFS
PEAK = 0.85
QUALITY = os.environ.get("QUALITY", "-0.3")  # of Vorbis, from -1: all clips together are to stay below 25 MB


def loop_of(recording, midi):
    """The second of two passes: the first one's tails ring over its start."""
    frames, fade = round(midi.beats / 2 * midi.beat * s.RATE), int(0.03 * s.RATE)
    loop = recording[frames:2 * frames].copy()
    # The last 30 ms pass over into what came before the second pass: what follows is its very start.
    share = numpy.linspace(0, 1, fade, dtype=numpy.float32)[:, None]
    loop[-fade:] = loop[-fade:] * (1 - share) + recording[frames - fade:frames] * share
    return loop


def make(clip, text, folder):
    midi_file, wav, raw = (folder / (clip + end) for end in (".mid", ".wav", ".f32"))
    for line in s.to_midi(text, midi_file):
        print(f"{clip}: {line}")
    midi = s.read_midi(midi_file)
    s.synthesise(midi_file, wav)
    loop = loop_of(s.samples(wav), midi)
    raw.write_bytes(loop.tobytes())
    as_raw = ["-t", "raw", "-e", "float", "-b", 32, "-c", 2, "-r", s.RATE, raw]
    s.run("sox", *as_raw, "-b", 24, wav)
    gain, peak = 10 ** ((LOUDNESS - s.loudness(wav)) / 20), abs(loop).max()
    if gain * peak > PEAK:
        print(f"{clip}: its peaks reach {gain * peak:.2f}")
    s.run("sox", *as_raw, "-b", 16, wav, "vol", gain)
    ogg = s.CLIPS / (clip + ".ogg")
    s.run("oggenc", "-Q", "-q", QUALITY, "--discard-comments", "-o", ogg, wav)
    print(f"{clip}: {len(loop) / s.RATE:.1f} s, {ogg.stat().st_size / 1024:.0f} KB")


def main(names):
    with tempfile.TemporaryDirectory() as folder:
        for score in s.find(names):
            for clip, text in s.versions(score):
                make(clip, text, pathlib.Path(folder))


if __name__ == "__main__":
    main(sys.argv[1:])
