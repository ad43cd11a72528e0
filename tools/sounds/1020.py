"""Beetle Lane."""

SOUNDS = {
    "slot_1020_wings": [(i * 0.03, 0.05, 180 + 40 * (i % 3), 0.3, "tone") for i in range(60)],
    "slot_1020_latch": [(0, 0.1, 420, 0.5, "wood"), (0.09, 0.2, 180, 0.7, "wood")],
    "slot_1020_crack": [(0, 0.12, 0.6, 0.3, "air"), (0.05, 0.5, 70, 0.4, "wood")],
    "slot_1020_lost": [(i * 0.05, 0.06, 330 - 22 * i, 0.3, "tone") for i in range(9)],
    "slot_1020_drops": [(i * 0.07, 0.06, 1500 + 350 * (i * 3 % 4), 0.16, "wood") for i in range(6)],
    "slot_1020_coin": [(0, 0.4, 1319, 0.25, "tone"), (0.06, 0.5, 1760, 0.2, "tone")],
}
