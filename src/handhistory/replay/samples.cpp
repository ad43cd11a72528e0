// What "./run --screen ReplayPlayer" shows: a short hand.
#include "engine/ui/layout.h"
#include "handeval/hand_evaluator.h"
#include "handhistory/replay/replay_player.h"
#include "net/packets/game/hand.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace handhistory {

// Builds the hand in memory and gives it to a ReplayPlayer on the popup screen. Records whose base
// is left at its default share one timestamp, so they follow each other frame by frame.
static const ui::PopupSample replay_sample("ReplayPlayer", [] {
    using enum packets::_e_select_flag;
    table_info table{.tourney_names = {{e_language::_korea_, "선데이 스페셜"}},
                     .small_blind = 5'000,
                     .big_blind = 10'000,
                     .ante = 1'000};
    hole_cards dealt;
    for (const char* name :
         {"Riverstone", "Foxglove", "Juniper", "Marlow", "Hana", "Osprey", "Tiberius", "Wren", "Kite"}) {
        // Taken before the push, so the first user gets 0 and the number equals the index in
        // table.users, which the folds below rely on.
        const auto seat = uint8_t(table.users.size());
        table.users.push_back({seat, name, "", 180'000u + 47'000u * seat});
        // Seats 0 to 8 get cards 0 to 8 and 39 to 47, which neither repeat nor meet the board's
        // 13, 20, 23, 30 and 37.
        dealt.users.push_back({.seat = seat, .pocket_cards = {seat, uint8_t(39 + seat)}});
    }
    std::vector<ReplayRecord> records{table, dealt};
    for (uint8_t seat = 2; seat < 9; ++seat)
        records.push_back(bet{{}, seat, "", uint32_t(CO_BTN_FOLD), 0, table.users[seat].chips});
    records.push_back(bet{{}, 0, "", uint32_t(CO_BTN_ALLIN), 180'000, 0});
    records.push_back(bet{{}, 1, "", uint32_t(CO_BTN_CALL), 180'000, 47'000});
    records.push_back(
        flop{{}, {13, 23, 37}, {{.seat = 0, .win_percent = 9'747}, {.seat = 1, .win_percent = 253}}});
    // The 369,000 is both stakes of 180,000 and nine antes of 1,000. The five cards complete the
    // board at once, as no turn or river record comes before.
    records.push_back(summary{{3},
                              {},
                              0,
                              {13, 23, 37, 30, 20},
                              {{.seat = 0, .after_chips = 369'000, .pkhand = handeval::CX_PKHAND_THREECARD},
                               {.seat = 1, .after_chips = 47'000, .pkhand = handeval::CX_PKHAND_ONEPAIR}}});
    engine::Object& screen = ui::PopupManager::Instance()->GetPopupController()->GetObject();
    engine::Layouts::Build<ReplayPlayer>(screen)->SetReplayData(std::move(records), 1);
});

}  // namespace handhistory
