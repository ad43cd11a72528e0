#pragma once

#include "app/sound/sound_manager.h"

namespace table {

// The sounds of cards and chips, by their numbers in the sound table.
enum class TableSound {
    PayOut = 3,
    Deal = 5,
    Bet,
    Raise,
    AllIn,
    Call,
    Flop = 45,
    Bingo = 56,
    Rabbit = 80,
    Turn = 90,
    River
};

inline void Play(TableSound sound) { app::SoundManager::Instance()->PlaySound(int(sound)); }

}  // namespace table
