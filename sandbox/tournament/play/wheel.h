#pragma once

#include <map>
#include <set>

#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/table_state.h"

namespace sandbox {

class Tournament;
class TournamentTable;
class User;
class Watcher;

// What a pick-and-go does between its start and its first hand: the multiple is shown, and at the smallest
// one the players are asked whether to flip for it, everybody all-in in every hand.
class Wheel {
public:
    explicit Wheel(Tournament& book);

    void Advance(TournamentTable& table);
    bool IsOver() const { return phase_ == Phase::Over; }
    bool Flips() const { return flips_; }

    void OnShown(const User& user) { shown_.insert(&user); }
    bool MayVote(const User& user) const;
    void Vote(TournamentTable& table, const User& user, bool agrees);

    void Describe(packets::P_Table_Data_INFO& data) const;
    void AskAgain(Watcher& watcher) const;

private:
    enum class Phase { Matching, Spinning, Voting, Over };

    void Spin(TournamentTable& table);
    void AskToFlip(TournamentTable& table);
    void Finish(TournamentTable& table);
    packets::P_TGM_PNG_Spin_INFO SpinInfo() const;
    packets::P_TGM_PNG_AorF_CMD FlipOffer() const;
    bool IsSmallest() const;

    Tournament& book_;
    Phase phase_;
    int64_t until_ = 0;  // UTC
    std::set<const User*> shown_;
    std::map<const User*, bool> votes_;
    bool flips_ = false;
};

}  // namespace sandbox
