"""Dusk Herd."""

SOUNDS = {
    "slot_1021_hooves": [(i * 0.13 + (0.05 if i % 3 == 1 else 0), 0.14, 70 + i % 3 * 12, 0.5, "wood") for i in range(18)] + [(0, 2.4, 0.2, 0.25, "air")],
    "slot_1021_fill": [(0, 0.2, 98, 0.6, "wood"), (0.03, 0.5, 392, 0.25, "tone")],
    "slot_1021_turn": [(0, 0.3, 73, 0.7, "wood")] + [(0.06 + i * 0.09, 0.5, pitch, 0.22, "tone") for i, pitch in enumerate((294, 392, 440, 587))],
    "slot_1021_bison": [(0, 0.7, (95, 62), 0.5, "tone"), (0.02, 0.5, 0.25, 0.2, "air")],
}
