#include "commands/lobby/tournament_manager.h"

#include "commands/pc_windows.h"

namespace commands {

const TournamentManager::Registration* TournamentManager::FindRegistration(int32 tournament) const {
    const auto found = std::find_if(registrations_.begin(), registrations_.end(),
                                    [=](const Registration& one) { return one.tour_no == tournament; });
    return found == registrations_.end() ? nullptr : &*found;
}

void TournamentManager::AddRegistList(const Registration& registration) {
    for (Registration& known : registrations_) {
        if (known.tour_no == registration.tour_no) {
            known = registration;
            return;
        }
    }
    registrations_.push_back(registration);
    if (PcWindows* windows = PcWindows::OfLobby()) windows->SendTournaments();
}

}  // namespace commands
