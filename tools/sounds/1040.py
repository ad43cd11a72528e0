"""Lights Down."""

SOUNDS = {
    "slot_1040_click": [(i * 0.16, 0.05, 900 - 90 * i, 0.5, "wood") for i in range(5)],
    "slot_1040_rise": [(i * 0.12, 0.2, 110 * 1.06 ** i, 0.3, "tone") for i in range(24)],
    "slot_1040_sig_a": [(i * 0.14, 0.3, (392, 523, 659, 784)[i % 4] * (1 + i // 4 * 0.122), 0.24, "tone") for i in range(24)],
    "slot_1040_sig_b": [(i * 0.5, 0.7, (98 * 1.122 ** i, 104 * 1.122 ** i), 0.4, "pad") for i in range(6)] + [(i * 0.25, 0.06, 1200, 0.25, "wood") for i in range(12)],
    "slot_1040_sig_c": [(0, 3.6, (147, 880), 0.22, "pad"), (0.2, 3.4, (220, 1320), 0.12, "pad"), (0, 3.6, 0.3, 0.2, "air")],
    "slot_1040_sig_d": [(i * 0.3, 0.28, 330 if i % 2 else 494, 0.3, "tone") for i in range(14)] + [(i * 0.3, 0.1, 70, 0.6, "wood") for i in range(14)],
    "slot_1040_sig_e": [(0.5 * 0.86 ** i * i, 0.09, 520 + 40 * i, 0.4, "wood") for i in range(7)] + [(1.6 + i * 0.09, 0.3, 523 * 1.06 ** i, 0.22, "tone") for i in range(14)],
    "slot_1040_star": [(i * 0.06, 0.4, pitch, 0.22, "tone") for i, pitch in enumerate((1047, 1319, 1568, 2093))],
    "slot_1040_balls": [(i * 0.1, 0.5, pitch, 0.25, "tone") for i, pitch in enumerate((784, 988, 1175))] + [(0, 0.5, 0.7, 0.3, "air")],
}
