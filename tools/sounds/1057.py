"""Storm Dragon."""

SOUNDS = {
    "slot_1057_thunder": [(0, 0.1, 0.9, 0.45, "air"), (0.05, 0.9, 0.12, 0.5, "air"), (0.04, 0.5, (160, 55), 0.3, "tone")],
    "slot_1057_saved": [(0, 0.14, 190, 0.6, "wood")]
    + [(0.05 + i * 0.06, 0.5, pitch, 0.2, "tone") for i, pitch in enumerate((784, 988, 1319, 1568))],
}
