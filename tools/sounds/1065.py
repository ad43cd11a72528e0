"""Hare All Year."""

SOUNDS = {
    "slot_1065_pop": [(0, 0.07, (300, 900), 0.4, "tone"), (0, 0.05, 420, 0.4, "wood")],
    "slot_1065_bird": [(i * 0.11, 0.1, (1900 + 250 * (i % 3), 2600), 0.2, "tone") for i in range(7)],
    "slot_1065_flute": [(i * 0.14, 0.5, pitch, 0.3, "pad") for i, pitch in enumerate((587, 740, 880, 1175))],
    "slot_1065_grow": [(0, 0.5, (392, 784), 0.3, "tone"), (0.1, 0.3, 0.5, 0.2, "air")],
    "slot_1065_rustle": [(0, 0.2, 0.6, 0.3, "air"), (0.08, 0.16, 0.7, 0.25, "air")],
    "slot_1065_thaw": [(i * 0.06, 0.6, pitch, 0.25, "tone") for i, pitch in enumerate((784, 988, 1175, 1568, 1976))],
} | {f"slot_1065_free_{i + 1}": [(0.1 * n, 0.7, pitch, 0.26, "tone") for n, pitch in enumerate(pitches)] + [(0.1 * len(pitches), 1.1, pitches[0], 0.24, "pad")]
     for i, pitches in enumerate(((587, 880, 740), (587, 740, 880, 1175), (587, 740, 880, 1175, 1480, 1175, 1760)))}
