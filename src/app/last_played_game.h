#pragma once

#include <optional>
#include <string>

#include "net/packets/core/record.h"
#include "net/packets/shared/enums.h"
#include "studio/singleton.h"

namespace app {

// What it takes to sit down at such a table again.
struct LastPlayedGameInfo {
    packets::_e_si_no SiNo{};
    packets::int64 BuyIn = 0;  // at a ring game the least, else the tournament's
    packets::int32 MaxPlayers = 0;
    packets::int32 GameOptionNo = 0;
    packets::tour::_e_tour_type MttType{};  // none: a ring game
    FIELDS(SiNo, BuyIn, MaxPlayers, GameOptionNo, MttType)
};

// Remembers, between runs too, what the player played last. Tables tell it after each hand of the player;
// tournaments with several tables are no game to come back to.
class LastPlayedGameManager : public studio::QNMonoSingleton<LastPlayedGameManager> {
public:
    void SetLastPlayedGame(const LastPlayedGameInfo& game);
    std::optional<LastPlayedGameInfo> GetLastPlayedGame() const;

    void SaveLastPlayedSlotGame(int slot);
    int LoadLastPlayedSlotGame() const;  // -1: none

    // The title of the machine that the player is at: from when it lets him in until he has left. One that is
    // still noted when he signs in was cut off, and may have his chips.
    void SetOpenSlotGame(const std::string& title);
    std::string OpenSlotGame() const;  // empty: none

    EXPOSE(LastPlayedGameManager)
};

}  // namespace app
