#include "tournament/registration/quick_entry.h"

#include "net/packets/lobby/tournament/registration.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

template <class Reply>
bool EnterBy(std::shared_ptr<const Reply>& kept) {
    if (kept && !IsSeatOpen(kept->tour_no, kept->table_no)) {
        const std::optional<int32> place = PlaceForTournament(true);
        if (!place) return false;
        OpenTable(*place, TableOf(*kept));
    }
    kept = nullptr;
    return true;
}

}  // namespace

TournamentTable TableOf(const packets::P_MTT_Registration_RES& reply) {
    return {reply.si_no, reply.quick_enter_gs_no, reply.tour_no, reply.table_no, reply.club_no, true};
}

TournamentTable TableOf(const packets::P_MTT_Registration_Poker_Chip_RES& reply) {
    return {reply.si_no, reply.quick_enter_gs_no, reply.tour_no, reply.table_no, 0, true};
}

void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_RES> reply) {
    TournamentManager::Instance()->mRegistTourInfo = std::move(reply);
}

void KeepQuickEntry(std::shared_ptr<const packets::P_MTT_Registration_Poker_Chip_RES> reply) {
    TournamentManager::Instance()->mRegistPokerChipTourInfo = std::move(reply);
}

bool UseQuickEntry() {
    const auto model = TournamentManager::Instance();
    return EnterBy(model->mRegistTourInfo) && EnterBy(model->mRegistPokerChipTourInfo);
}

void ForgetQuickEntry() {
    TournamentManager::Instance()->mRegistTourInfo = nullptr;
    TournamentManager::Instance()->mRegistPokerChipTourInfo = nullptr;
}

bool HasQuickEntry() {
    const auto model = TournamentManager::Instance();
    return model->mRegistTourInfo || model->mRegistPokerChipTourInfo;
}

}  // namespace tournament
