#pragma once

#include "sandbox/server/world.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/table/whole/player/comparison.h"
#include "tests/table/whole/sitting/sitting.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

// Nobody is called to a sit-and-go: its players have come from the list.
inline void GoToSitAndGo(harness::Playthrough& client) {
    client.Wait(0.5);
    const auto& entry = TournamentManager::Instance()->GetRegistList().back();
    const sandbox::Tournament& books = *sandbox::Schedule::Of(client.Sandbox()).Find(entry.tour_no);
    GoToTable({books.terms.Game(), books.number, books.number, entry.table_no});
}

// The random player in one tournament at a time, watched by the referee. The test answers the call to the
// table and the result.
class Entrant : public table::Sitting {
public:
    explicit Entrant(uint64_t seed = 1) : Sitting("", seed) {
        player.habits = {.tables = 1, .wanders = false, .wants_offers = false};
        plays = false;
        // The server knows of a knock-out before the screen has shown the hand.
        referee->also_crossing = {"Change_User_Option_RES not_sitdown", "Seat_RES not_sitdown"};
    }

    // `terms` as the scenario words "tournament quick" take them.
    void Enter(const std::string& terms) {
        Scenario("tournament quick " + terms);
        if (terms.starts_with("sng")) GoToSitAndGo(*this);
        ASSERT_TRUE(Until([&] {
            if (Sees("_btnTakeSeat")) Press("_btnTakeSeat");
            return Seat() != nullptr;
        }));
        number_ = Table()->mTourIndex;
    }

    table::TablePtr Table() const {
        const auto tables = table::OpenTables();
        return tables.empty() ? nullptr : tables[0].table;
    }
    table::SeatPtr Seat() const { return Table() ? Table()->GetMySeatInfo() : nullptr; }
    bool Shows(const ui::PopupKind& kind) const {
        const auto tables = table::OpenTables();
        return !tables.empty() && tables[0].popups->IsShowPopup(kind);
    }
    bool IsOut() const {
        return Shows(ui::PopupType::TournamentResult) || Shows(ui::PopupType::TournamentFinish);
    }
    sandbox::Tournament& Books() { return *sandbox::Schedule::Of(Sandbox()).Find(number_); }
    const sandbox::Entry& Mine() { return *Books().LastEntryOf(Player()); }

    // The player's hands are on only meanwhile, and while there is a table.
    bool Play(const std::string& what, const std::function<bool()>& holds, double seconds = 600) {
        const bool came = PlayUntil(
            what,
            [&] {
                plays = Table() && !IsOut();
                return holds();
            },
            seconds);
        plays = false;
        return came;
    }
    bool PlayUntilItShows(const ui::PopupKind& kind) {
        return Play(std::string(kind.name), [&] { return Shows(kind); });
    }

    // No other result follows, and the lobby knows the balance.
    void LeaveResult() {
        Press("_goConfirmButton", 30);
        ASSERT_TRUE(Until([&] { return !Table(); }, 5));
        EXPECT_FALSE(Until([&] { return Table() != nullptr; }, 5));
        EXPECT_EQ(BalanceDifference(), "");
        EXPECT_FALSE(TournamentManager::Instance()->IsPlayingTournament(number_));
    }

private:
    int32_t number_ = 0;
};

}  // namespace tournament
