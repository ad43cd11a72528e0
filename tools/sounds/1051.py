"""Hotel Carat."""

SOUNDS = {
    "slot_1051_bell": [(0, 0.9, 1568, 0.25, "tone"), (0.16, 0.9, 1245, 0.22, "tone")],
    "slot_1051_lift": [(0, 0.35, (392, 784), 0.25, "tone"), (0, 0.3, 0.5, 0.15, "air")],
    "slot_1051_light": [(0, 0.06, 1400, 0.4, "wood"), (0.03, 0.5, 1047, 0.2, "tone")],
    "slot_1051_door": [(0, 0.25, (180, 240), 0.25, "o"), (0.2, 0.6, 659, 0.2, "tone"), (0.28, 0.6, 880, 0.2, "tone")],
    "slot_1051_lever": [(0, 0.07, 260, 0.5, "wood"), (0.09, 0.05, 900, 0.3, "wood")],
    "slot_1051_tips": [(i * 0.05, 0.08, 2700 + 260 * (i * 3 % 5), 0.25, "wood") for i in range(8)],
    "slot_1051_welcome": [(0.07 * i, 0.7, pitch, 0.22, "tone") for i, pitch in enumerate((523, 659, 784, 1047, 1319))],
} | {f"slot_1051_toast_{i + 1}": [(0, 0.8, 2093 + 150 * i, 0.2, "bell"), (0.05, 0.7, 2637 - 90 * i, 0.12, "bell")]
     + [(0.3 + 0.09 * n, 0.5, pitch, 0.22, "tone") for n, pitch in enumerate(pitches)]
     for i, pitches in enumerate(((523, 659, 784, 1047), (784, 659, 784, 1175), (587, 740, 880, 1175, 880)))
} | {f"slot_1051_crown_{i + 1}": [(0.16 * n, 0.5, pitch, 0.2, "pad") for n, pitch in enumerate(pitches)]
     + [(0.16 * n, 0.5, pitch * 2, 0.14, "tone") for n, pitch in enumerate(pitches)]
     for i, pitches in enumerate(((392, 392, 392, 523, 659, 784), (523, 392, 523, 659, 523, 784, 1047)))
} | {f"slot_1051_spin_{i + 1}": [(n * 0.08, 0.07, pitch * (1, 1.25, 1.5, 1.25)[n % 4], 0.14, "tone") for n in range(20)]
     for i, pitch in enumerate((784, 880, 988))
} | {f"slot_1051_harp_{i + 1}": [(0.05 * n, 0.6, pitch * part, 0.2, "tone") for n, part in enumerate((1, 1.25, 1.5))]
     for i, pitch in enumerate((392, 440, 523, 587))
} | {f"slot_1051_tip_{i + 1}": [(0, 0.06, pitch, 0.35, "wood"), (0.05, 0.07, 1.3 * pitch, 0.3, "wood")]
     for i, pitch in enumerate((1700, 1900, 2150, 2400))}
