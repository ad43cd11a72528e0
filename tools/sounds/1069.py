"""Truffle Hunt: boars that grunt and dig, a hunting horn, leaves, and a walk through the woods in minor."""

SOUNDS = {
    "slot_1069_grunt": [(0, 0.16, (95, 150), 0.2, "o"), (0.15, 0.2, (150, 80), 0.18, "u"), (0, 0.3, 0.3, 0.1, "air")],
    "slot_1069_dig": [(i * 0.09, 0.1, 0.25, 0.45, "air") for i in range(3)] + [(0.24, 0.16, 82, 0.7, "wood"), (0.3, 0.5, 440, 0.16, "tone")],
    "slot_1069_hunt": [(start, length, pitch * part, 0.2 / part, "pad")
                       for start, length, pitch in ((0, 0.3, 220), (0.22, 0.3, 220), (0.44, 0.5, 294), (0.85, 1.1, 440)) for part in (1, 2)],
    "slot_1069_leaves": [(i * 0.07, 0.12, 0.5 + 0.04 * (i % 4), 0.25, "air") for i in range(9)],
}
