"""Five Towers."""

SOUNDS = {
    "slot_1001_stones": [(i * 0.09, 0.16, 120 - i * 6, 0.5, "wood") for i in range(5)] + [(0.42, 0.5, 70, 0.55, "wood")],
    "slot_1001_flag": [(0, 0.06, 0.95, 0.5, "air"), (0.07, 0.1, 0.7, 0.35, "air")]
    + [(0.08 + i * 0.07, 0.4, pitch, 0.22, "tone") for i, pitch in enumerate((392, 523, 659))],
}
