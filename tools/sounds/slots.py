"""All slot machines: a fanfare that ends in a chord under falling coins, a longer one, and a rising chime."""

SOUNDS = {
    "slot_big_win": [(i * 0.1, 0.6, pitch, 0.22, "tone") for i, pitch in enumerate((392, 523, 659, 784, 659, 784))]
    + [(0.7, 2, pitch, 0.16, "tone") for pitch in (523, 659, 784, 1047)]
    + [(0.8 + i * 0.07, 0.08, 2900 + 310 * (i * 5 % 7), 0.1, "wood") for i in range(23)],
    "slot_epic_win": [(i * 0.09, 0.6, pitch, 0.2, "tone")
                      for i, pitch in enumerate((392, 523, 659, 784, 440, 587, 740, 880, 494, 659, 784, 988))]
    + [(1.15, 3, pitch, 0.15, "tone") for pitch in (262, 523, 659, 784, 1047, 1319)]
    + [(1.2 + i * 0.06, 0.08, 2900 + 310 * (i * 5 % 7), 0.1, "wood") for i in range(44)],
    "slot_free_spins": [(i * 0.08, 0.7, pitch, 0.2, "tone")
                        for i, pitch in enumerate((523, 587, 659, 784, 880, 1047, 1175, 1319))],
    "slot_spin": [(0, 0.3, 0.3, 0.3, "air"), (0, 0.06, 700, 0.35, "wood"), (0.05, 0.25, (260, 520), 0.14, "tone")],
    "slot_reel_stop": [(0, 0.12, 150, 0.75, "wood"), (0, 0.04, 900, 0.2, "wood")],
    "slot_scatter": [(0, 0.5, 784, 0.25, "tone"), (0.06, 0.6, 1175, 0.22, "tone")],
    "slot_anticipation": [(i * 0.12, 0.2, 196 * 2 ** (i / 12), 0.2 + i * 0.008, "tone") for i in range(20)]
    + [(0, 2.5, 0.12, 0.25, "air")],
    "slot_win": [(i * 0.08, 0.5, pitch, 0.24, "tone") for i, pitch in enumerate((659, 784, 1047))],
    "slot_win_more": [(i * 0.08, 0.6, pitch, 0.22, "tone") for i, pitch in enumerate((523, 659, 784, 1047, 1319))]
    + [(0.3 + i * 0.06, 0.08, 2900 + 310 * (i * 5 % 7), 0.12, "wood") for i in range(9)],
    "slot_count": [(i * 0.08, 0.07, 1319 if i % 4 else 1568, 0.22, "tone") for i in range(8)]
    + [(i * 0.08, 0.05, 3100 + 200 * (i * 3 % 5), 0.1, "wood") for i in range(8)],
    "slot_coin": [(0, 0.08, 2600, 0.3, "wood"), (0.05, 0.35, 2093, 0.16, "tone")],
    # Link features: a coin is held, the respins are full again, the last one begins, the total opens.
    "slot_held": [(0, 0.14, 190, 0.6, "wood"), (0.02, 0.5, 1568, 0.16, "tone"), (0.05, 0.4, 2093, 0.1, "tone")],
    "slot_respins": [(i * 0.07, 0.35, pitch, 0.22, "tone") for i, pitch in enumerate((784, 988, 1175))],
    "slot_last_respin": [(i * 0.18, 0.2, 147, 0.4, "tone") for i in range(6)] + [(0, 1.2, 0.1, 0.2, "air")],
    "slot_collect": [(0, 0.4, (330, 660), 0.2, "tone"), (0.2, 0.5, 988, 0.2, "tone")],
    "slot_button": [(0, 0.05, 820, 0.45, "wood"), (0.01, 0.04, 1640, 0.15, "wood")],
}
