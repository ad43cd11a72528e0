"""Owl Oracle: the owl, symbols that burst, fall and carry multipliers, and a lyre for wins."""

SOUNDS = {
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
}
