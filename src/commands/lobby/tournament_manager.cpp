/*
 * Answers the session layer's questions about tournament registrations and edits the list behind
 * them. The Registrations adapter holds no state: its calls go straight to the TournamentManager
 * singleton. Edits look an entry up by tour_no, and a new entry or a removal is passed on to the
 * PC windows where this process has them.
 */
#include "commands/lobby/tournament_manager.h"

#include "commands/pc_windows.h"

namespace commands {
namespace {

class Registrations final : public session::RegistrationHost {
public:
    Registrations() { session::Registrations.Set(this); }

    bool IsRegistered(int32 tournament) override {
        return TournamentManager::Instance()->IsRegistTournament(tournament);
    }
    std::optional<session::ReEntry> TakeReEntry(int64 gc_key) override {
        // Taking the entry out of the map hands a re-entry over once; a second call with the same
        // key gets nullopt.
        const auto taken = TournamentManager::Instance()->re_entries.extract(gc_key);
        return taken ? std::optional(taken.mapped()) : std::nullopt;
    }
    void ForgetRegistrations() override { TournamentManager::Instance()->ClearRegistList(); }
};

Registrations registrations;
const studio::Receiver receiver(session::Registrations);

}  // namespace

const TournamentManager::Registration* TournamentManager::FindRegistration(int32 tournament) const {
    const auto found = std::find_if(registrations_.begin(), registrations_.end(),
                                    [=](const Registration& one) { return one.tour_no == tournament; });
    // This points into the list itself, so don't keep it across a change of the list.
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

void TournamentManager::RemoveRegistList(int32 tournament) {
    const auto found = std::ranges::find(registrations_, tournament, &Registration::tour_no);
    if (found == registrations_.end()) return;
    // A last_entry_no of 3 goes to 2, then to 1, and the third call erases the entry.
    if (found->last_entry_no < 2)
        registrations_.erase(found);
    else
        --found->last_entry_no;
    if (PcWindows* windows = PcWindows::OfLobby()) windows->SendTournaments();
}

}  // namespace commands
