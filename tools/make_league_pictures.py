#!/usr/bin/env python3
"""Draws the pictures of the sandbox's live events: a sky, a sun and three ridges each."""
import math
import pathlib
import struct
import zlib

WIDTH, HEIGHT = 800, 400
# Sky at the top and at the horizon, the nearest ridge, the ridges' height, and whether they have peaks.
SCENES = {
    "harbour": ((44, 40, 96), (240, 164, 110), (14, 58, 84), 7, False),
    "alpine": ((30, 62, 112), (190, 220, 236), (26, 44, 62), 60, True),
    "desert": ((30, 20, 58), (206, 96, 84), (70, 36, 34), 24, False),
}


def mix(a, b, part):
    part = min(max(part, 0), 1)
    return tuple(x + (y - x) * part for x, y in zip(a, b))


def pixel(x, y, top, horizon, ground, height, peaks):
    color = mix(top, horizon, y / 270)
    color = mix(color, (255, 238, 196), 58 - math.hypot(x - 560, y - 170))
    for ridge in range(3):
        angle = x / (70 + 22 * ridge) + 2.2 * ridge
        wave = math.asin(math.sin(angle)) / 1.57 if peaks else math.sin(angle)
        edge = 240 + 50 * ridge + height * (wave + 0.3 * math.sin(2.3 * angle))
        color = mix(color, mix(horizon, ground, 0.55 + 0.225 * ridge), y - edge)
    return bytes(round(value) for value in color)


def chunk(kind, data):
    return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))


folder = pathlib.Path(__file__).resolve().parent.parent / "content/art/live-events"
for name, scene in SCENES.items():
    rows = b"".join(b"\0" + b"".join(pixel(x, y, *scene) for x in range(WIDTH)) for y in range(HEIGHT))
    header = struct.pack(">IIBBBBB", WIDTH, HEIGHT, 8, 2, 0, 0, 0)
    (folder / f"{name}.png").write_bytes(
        b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))
