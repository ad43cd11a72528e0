"""Bottle Post."""

SOUNDS = {
    "slot_1074_surf": [(0, 1.1, 0.25, 0.3, "air"), (0.5, 1.3, 0.35, 0.3, "air")],
    "slot_1074_glass": [(i * 0.11, 0.5, pitch, 0.25, "tone") for i, pitch in enumerate((1175, 988, 1319, 880, 1480))],
    "slot_1074_cork": [(0, 0.07, 210, 0.6, "wood"), (0.05, 0.3, 1760, 0.2, "tone"), (0.06, 0.16, 0.8, 0.25, "air")],
    "slot_1074_x2": [(i * 0.1, 0.5, pitch, 0.25, "tone") for i, pitch in enumerate((392, 587))],
    "slot_1074_x3": [(i * 0.1, 0.5, pitch, 0.25, "tone") for i, pitch in enumerate((392, 494, 587))],
    "slot_1074_x5": [(i * 0.09, 0.55, pitch, 0.25, "tone") for i, pitch in enumerate((392, 494, 587, 784, 988))],
    "slot_1074_x10": [(i * 0.08, 0.7, pitch, 0.25, "tone") for i, pitch in enumerate((392, 494, 587, 784, 988, 1175, 1568))] + [(0.5, 0.6, 0.6, 0.2, "air")],
    "slot_1074_gull": [(0, 0.35, (1250, 830), 0.3, "tone"), (0.3, 0.3, (1180, 800), 0.25, "tone")],
}
