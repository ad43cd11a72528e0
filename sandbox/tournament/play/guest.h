#pragma once

#include <map>
#include <optional>

#include "net/packets/game/tournament.h"
#include "sandbox/server/clock.h"

namespace sandbox {

class TournamentTable;
class Watcher;
struct Entry;

// A client at a tournament's table, and what it knows of the tournament. Whatever it should know is worked
// out from the books and sent if it is news, so a client that comes back needs no treatment of its own.
class Guest {
public:
    explicit Guest(Watcher& watcher_) : watcher(watcher_) {}

    Watcher& watcher;
    TournamentTable* table = nullptr;
    Entry* entry = nullptr;                      // none: a spectator
    std::optional<Clock::Duration> result_sent;  // when

    void TellNews();
    void TellLevel();  // between hands only: clients take the blinds for those of the hand
    void Notify(packets::tour::e_notice_type notice) const;
    // The client has dropped what it had.
    void Forget() { told_.clear(); }

private:
    bool IsNews(uint32_t topic, int64_t state = 1);
    void NotifyOnce(packets::tour::e_notice_type notice);
    void TellStart();
    void TellStandings();
    void TellMilestones();
    void TellOffers();
    void TellBreak();

    std::map<uint32_t, int64_t> told_;  // by packet id or notice
};

}  // namespace sandbox
