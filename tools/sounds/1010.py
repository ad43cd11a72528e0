"""Twenty to Gold."""

SOUNDS = {
    "slot_1010_tick": [(0, 0.05, 900, 0.4, "wood"), (0.5, 0.05, 700, 0.4, "wood")],
    "slot_1010_alarm": [(i * 0.05, 0.06, 1568 + 200 * (i % 2), 0.2, "tone") for i in range(9)],
    "slot_1010_chime": [(i * 0.22, 0.9, pitch, 0.3, "tone") for i, pitch in enumerate((659, 523, 587, 392))],
    "slot_1010_great_chime": [(i * 0.16, 1.1, pitch, 0.3, "tone") for i, pitch in enumerate((784, 659, 988, 1319, 1568))],
    "slot_1010_shot": [(0, 0.12, 0.7, 0.4, "air"), (0, 0.35, 98, 0.5, "wood"), (0.04, 0.6, 1976, 0.2, "tone")],
    "slot_1010_shimmer": [(i * 0.04, 0.3, 1800 + 170 * i, 0.12, "tone") for i in range(9)],
}
