"""Triple Bell: a peal of three for each spin."""

SOUNDS = {
    "slot_1008_peal_1": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1568, 1319, 1047))],
    "slot_1008_peal_2": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1319, 1568, 1047))],
    "slot_1008_peal_3": [(i * 0.13, 0.7, pitch, 0.15, "tone") for i, pitch in enumerate((1047, 1319, 1568))],
}
