"""What make_music.py and check_music.py share: the versions of a score, its notes, and how loud a recording is."""
import collections
import math
import os
import pathlib
import re
import struct
import subprocess

import numpy

SCORES = pathlib.Path(__file__).parent / "scores"
CLIPS = pathlib.Path(__file__).parents[2] / "content" / "sound"
FONT = os.environ.get("SOUNDFONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
RATE = 44100

Note = collections.namedtuple("Note", "voice start end pitch velocity")  # times in beats
# The length of both passes and of a bar in beats, the seconds of a beat, and the instrument of each voice.
Midi = collections.namedtuple("Midi", "beats bar beat notes programs")


def run(*command):
    return subprocess.run([str(part) for part in command], check=True, capture_output=True)


def find(names):
    """The scores of these names, as 1008, slot_1008 or a path. None: all."""
    if not names:
        return sorted(SCORES.glob("*.abc"))
    stems = [pathlib.Path(name).stem for name in names]
    return [SCORES / (("slot_" if stem.isdigit() else "") + stem + ".abc") for stem in stems]


def versions(score):
    """The name of each clip, and its text: a line `%%free ...` takes the place of the one before it in `..._free`."""
    own = re.compile(r"%%(?!MIDI)(\w+) (.*)")
    lines = score.read_text().splitlines()
    for kind in [""] + sorted({match[1] for match in map(own.match, lines) if match}):
        text = []
        for line in lines:
            match = own.match(line)
            if not match:
                text.append(line)
            elif match[1] == kind:
                text[-1] = match[2]
        yield score.stem + ("_" + kind if kind else ""), "\n".join(text) + "\n"


def to_midi(text, file):
    """Writes the MIDI file, and answers what abc2midi had to say about the score."""
    file.with_suffix(".abc").write_text(text)
    out = run("abc2midi", file.with_suffix(".abc"), "-o", file, "-silent")
    return [line for line in (out.stdout + out.stderr).decode().splitlines() if re.search("error|warning", line, re.I)]


def read_number(data, at):
    """Of any length: seven bits in each byte. Answers where it ends, too."""
    number = 0
    while data[at] & 128:
        number = (number | data[at] & 127) << 7
        at += 1
    return number | data[at], at + 1


def read_midi(file):
    data = file.read_bytes()
    division = struct.unpack(">H", data[12:14])[0]
    at, track, notes, programs, bar, tempo = 14, 0, [], {}, 4, 500000
    while at < len(data):
        i, tick, status, sounding = at + 8, 0, 0, {}
        stop = i + struct.unpack(">I", data[at + 4:at + 8])[0]
        while i < stop:
            wait, i = read_number(data, i)
            tick += wait
            if data[i] & 128:
                status = data[i]
                i += 1
            kind, voice = status >> 4, (track, status & 15)
            if status == 0xFF:
                meta = data[i]
                size, i = read_number(data, i + 1)
                if meta == 0x51:
                    tempo = int.from_bytes(data[i:i + 3], "big")
                elif meta == 0x58:
                    bar = data[i] * 4 / 2 ** data[i + 1]
                i += size
                continue
            if kind == 9 and data[i + 1]:
                sounding.setdefault(data[i], []).append((tick, data[i + 1]))
            elif kind in (8, 9) and sounding.get(data[i]):
                start, velocity = sounding[data[i]].pop(0)
                notes.append(Note(voice, start / division, tick / division, data[i], velocity))
            elif kind == 12:
                programs[voice] = data[i]
            i += 1 if kind in (12, 13) else 2
        at, track = stop, track + 1
    last = max(note.end for note in notes)  # a rest at the end isn't written
    return Midi(math.ceil(last / bar - 0.02) * bar, bar, tempo / 1e6, notes, programs)


def synthesise(midi_file, wav):
    run("fluidsynth", "-ni", "-q", "-r", RATE, "-g", 0.4, "-T", "wav", "-O", "float", "-F", wav,
        "-o", "synth.reverb.room-size=0.5", "-o", "synth.reverb.level=0.5", "-o", "synth.chorus.active=0", FONT, midi_file)


def samples(file, *effects):
    """A row for each moment, with left and right from -1 to 1."""
    raw = run("sox", file, "-t", "raw", "-r", RATE, "-c", 2, "-e", "float", "-b", 32, "-", *effects).stdout
    return numpy.frombuffer(raw, numpy.float32).reshape(-1, 2)


def loudness(file):
    """LUFS by EBU R128, gates included, so that rests don't count."""
    k = math.tan(math.pi * 1681.974450955533 / RATE)
    q, high = 0.7071752369554196, 10 ** (3.999843853973347 / 20)
    band, a0 = high ** 0.4996667741545416, 1 + k / q + k * k
    shelf = [(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0,
             1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]
    k, q = math.tan(math.pi * 38.13547087602444 / RATE), 0.5003270373238773
    a0 = 1 + k / q + k * k
    cut = [1, -2, 1, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]
    heard = samples(file, "gain", -12, "biquad", *shelf, "biquad", *cut) * 10 ** 0.6
    size = RATE // 10
    tenths = (heard[:len(heard) // size * size] ** 2).reshape(-1, size, 2).mean(1).sum(1)
    powers = numpy.convolve(tenths, numpy.full(4, 0.25), "valid")  # of 0.4 s

    def level(those):
        return -0.691 + 10 * math.log10(max(those.mean(), 1e-10)) if len(those) else -99
    powers = powers[powers > 10 ** ((-70 + 0.691) / 10)]
    return level(powers[powers > 10 ** ((level(powers) - 10 + 0.691) / 10)])
