"""Nine Tails: phrases on a plucked string, one for each spin."""

SOUNDS = {
    "slot_koto_1": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((440, 466, 587, 659, 880))],
    "slot_koto_2": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((880, 698, 659, 466, 440))],
    "slot_koto_3": [(i * 0.1, 0.8, pitch, 0.2, "tone") for i, pitch in enumerate((587, 659, 587, 880, 932))],
    "slot_koto_intro": [(i * 0.05, 1.2, pitch, 0.16, "tone")
                        for i, pitch in enumerate((220, 233, 294, 330, 349, 440, 466, 587, 659, 698, 880))],
}
