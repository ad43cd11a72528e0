"""Piggy Vault: a grunt for each piggy."""

SOUNDS = {
    "slot_1043_oink": [(0, 0.1, (210, 380), 0.25, "o"), (0.09, 0.16, (420, 190), 0.22, "e"), (0, 0.2, 0.25, 0.08, "air")],
    "slot_1043_spring": [(i * 0.07, 0.09, (260 + 40 * i, 520 + 40 * i), 0.3, "tone") for i in range(4)],
}
