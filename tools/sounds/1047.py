"""Goat Path."""

SOUNDS = {
    "slot_1047_hooves": [(i * 0.11, 0.07, 520 - 60 * (i % 2), 0.5, "wood") for i in range(5)],
    "slot_1047_bell": [(0, 0.5, 415, 0.45, "wood"), (0, 0.8, 830, 0.2, "tone"), (0.18, 0.5, 392, 0.35, "wood")],
    "slot_1047_echo": [(t + i * 0.42, 0.5, pitch, 0.4 / (1 + 1.6 * i), "o") for i in range(4) for t, pitch in ((0, 330), (0.16, 494))],
    "slot_1047_gust": [(0, 1.3, 0.35, 0.5, "air"), (0.3, 0.9, 0.6, 0.25, "air")],
    "slot_1047_wind": [(i * 0.9, 1.8, 0.14 + 0.05 * (i * 2 % 3), 0.22, "air") for i in range(6)],
    "slot_1047_peak": [(0, 0.5, 587, 0.3, "tone"), (0.1, 0.5, 784, 0.3, "tone"), (0.2, 0.8, 988, 0.3, "tone")],
    "slot_1047_freeze": [(0, 0.5, 1568, 0.2, "tone"), (0.05, 0.5, 2093, 0.15, "tone"), (0, 0.12, 240, 0.5, "wood")],
} | {f"slot_1047_bell_{i + 1}": [(0, 0.35, pitch, 0.5, "wood"), (0, 0.7, 2 * pitch, 0.2, "tone")]
     for i, pitch in enumerate((330, 392, 440, 494, 587))
} | {f"slot_1047_crystal_{i + 1}": [(0, 0.4, pitch, 0.2, "tone"), (0.04, 0.3, 1.5 * pitch, 0.1, "tone")]
     for i, pitch in enumerate((988, 1175, 1319, 1480, 1760))}
