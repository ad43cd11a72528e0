/*
 * Opens the final table popup on made-up data, with seven players and two hands.
 */
#include "tv/finals/final_replay_popup.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_sample.h"

namespace tv {

static const ui::PopupSample final_table_sample("FinalReplayPopup", [] {
    const auto info = std::make_shared<packets::KRVTV_FINAL_Info>();
    info->like_count = 12'345;
    info->comment_count = 678;
    const auto table = std::make_shared<Entrants>();
    table->tourney_names = {{handhistory::e_language::_english_, "Harbour Festival Main Event"}};
    table->prize_pool = 10'000'000'000;
    table->small_blind = 5'000;
    table->big_blind = 10'000;
    table->ante = 1'000;
    // The stacks grow by 47'000 from 180'000 to 462'000, so the popup, which puts the largest
    // first, has to list these names in reverse.
    for (const char* name : {"Riverstone", "Foxglove", "Juniper", "Marlow", "Hana", "Osprey", "Tiberius"})
        table->users.push_back({uint32_t(180'000 + 47'000 * table->users.size()), name, ""});
    ui::ShowFinalReplayPopup(info, {5, 9}, table, {});
});

}  // namespace tv
