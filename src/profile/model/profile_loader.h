#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "profile/model/game_kinds.h"
#include "profile/model/profile_service.h"

namespace profile {

// All statistics of one player, as far as they have come.
struct GameRecords {
    std::optional<std::vector<MyProfileData>> gold, chips;
    std::optional<MyProfileData> slots;
    bool failed = false;  // nothing more will come

    bool Know(const GameKind& kind) const;
    // Of that kind of game; null where there is none. 0 is the slot machines'.
    const MyProfileData* Find(int code) const;
};

// Loads a profile step by step: the summary, the statistics for gold, those for poker chips, those of the
// slot machines. Each step begins when the one before has come; one that fails ends the chain. What still
// comes for an earlier player, or after Stop, is dropped.
class ProfileLoader {
public:
    explicit ProfileLoader(Owner owner) : owner_(std::move(owner)) {}
    ProfileLoader(const ProfileLoader&) = delete;

    struct Steps {
        std::function<void(const UserSummary&)> summary;
        std::function<void(const GameRecords&)> games;  // after each step that brought some
        std::function<void()> failed;
    };
    void Load(int64 user, Steps steps);  // 0: oneself
    bool Stop();                         // whether something was still to come

private:
    // Answers a handler for one step of this run.
    template <class Record>
    Answer<Record> Step(std::function<void(const Record&)> next);
    void LoadGames(RoomType room);
    void LoadSlots();

    Owner owner_;
    int run_ = 0;
    bool busy_ = false;
    int64 user_ = 0;
    Steps steps_;
    GameRecords records_;
};

}  // namespace profile
