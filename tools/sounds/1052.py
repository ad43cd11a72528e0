"""High Tide: its wave, a ship's bell, wilds that come up like bubbles, and the water in the gauge."""

SOUNDS = {
    "slot_1052_wave": [(0, 1.1, 0.12, 0.6, "air"), (0.25, 0.9, 0.3, 0.45, "air"), (0.7, 0.8, 0.5, 0.2, "air")],
    "slot_1052_bell": [(0, 1.4, 620, 0.5, "wood"), (0.28, 1.6, 620, 0.45, "wood")],
    "slot_1052_bubble": [(0, 0.12, (300, 900), 0.4, "tone"), (0.07, 0.1, (500, 1300), 0.25, "tone")],
    "slot_1052_rise": [(0, 0.5, 0.25, 0.3, "air"), (0, 0.5, (330, 880), 0.25, "tone")],
}
