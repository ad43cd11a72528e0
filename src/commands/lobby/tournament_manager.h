#pragma once

#include <map>

#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/session/session_host.h"
#include "studio/singleton.h"

namespace packets {
struct P_MTT_Registration_RES;
struct P_MTT_Registration_Poker_Chip_RES;
}  // namespace packets

namespace commands {

using packets::int32;
using packets::int64;

// The tournaments that the player is registered for, as the lobby server tells them, and the bounds of the
// list's buy-in filter.
class TournamentManager : public studio::QNMonoSingleton<TournamentManager> {
public:
    using Registration = packets::_s_tour_and_table_no;
    // The middle band of buy-ins.
    struct Filter {
        int64 low = 0;
        int64 middle = 0;
        int64 high = 0;
    };

    void SetRegistList(packets::List<Registration> list) { registrations_ = std::move(list); }
    void AddRegistList(const Registration& registration);  // or brings the one that there is up to date
    void RemoveRegistList(int32 tournament);               // of several entries, only the last
    const Registration* FindRegistration(int32 tournament) const;
    bool IsRegistTournament(int32 tournament) const { return FindRegistration(tournament) != nullptr; }

    // The last registrations for tournaments that already run. The confirmation enters the game when it
    // closes.
    std::shared_ptr<const packets::P_MTT_Registration_RES> mRegistTourInfo;
    std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> mRegistPokerChipTourInfo;
    // A registration that was made at a table goes here instead, by its relay_gc_key: the session enters
    // again when that table has ended, and several tables may wait for that.
    std::map<int64, session::ReEntry> re_entries;

    void ClearRegistList() {
        registrations_.clear();
        mRegistTourInfo = nullptr;
        mRegistPokerChipTourInfo = nullptr;
        re_entries.clear();
    }

    void SetFilterValue(int64 low, int64 high) { filter = {low, (low + high) / 2, high}; }
    void SetFilterValue_PokerChip(int64 low, int64 high) { filter_pokerchip = {low, (low + high) / 2, high}; }
    Filter filter, filter_pokerchip;

private:
    packets::List<Registration> registrations_;
};

}  // namespace commands
