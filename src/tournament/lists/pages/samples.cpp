// What "./run --screen MTT_ListPopup" shows.
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "lobby/home/widgets/sample_packets.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "tournament/lists/pages/sample_list.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {

// The ids must match those in AnswerSampleList's tag_list. The two bounds part its buy-ins: 0 and
// 500'000 lie below both, 2'000'000 and 5'000'000 between them, 22'000'000 above.
void SetSampleTags() {
    TournamentManager::Instance()->Update_TagLists({{.id = 1, .name = "Daily"}, {.id = 2, .name = "Turbo"}});
    TournamentManager::Instance()->SetFilterValue(1'000'000, 10'000'000);
}

void AnswerSampleList() {
    using packets::tour::_e_state;
    // Name, minutes from now until the start, and buy-in. A negative start makes a tournament that
    // already runs: -20 began twenty minutes ago.
    const std::tuple<const char*, int32, int64> samples[] = {{"Deep Stack", -20, 2'000'000},
                                                             {"Welcome Freeroll", 15, 0},
                                                             {"Hourly Turbo", 40, 500'000},
                                                             {"Nightly Special", 180, 5'000'000},
                                                             {"Weekend Major", 2'880, 22'000'000}};
    // Times are reckoned from the present, so the samples don't age.
    const auto now = int32(engine::UnixSeconds(app::GetCurrentUTCTime()));
    packets::P_MTT_KRV_Lists_Start_RES list;
    list.last = true;
    for (const auto& [name, minutes, buyin] : samples) {
        // Taken before the row is added, so ids run from 1 to 5. The third, "Hourly Turbo", gets
        // the other icon and tag 2; it has 140 - 57 = 83 players and a prize of 20'000'000 + 200 *
        // 500'000 = 120'000'000.
        const auto id = int32(list.datas.size() + 1);
        list.datas.push_back({.data = {.name = name,
                                       .state = minutes < 0 ? _e_state::play : _e_state::reg,
                                       .reg_players = 140 - 19 * id,
                                       .tournament_id = id,
                                       .buyin = buyin,
                                       .icon = id == 3 ? 8 : 3,
                                       .total_prize = 20'000'000 + 200 * buyin,
                                       .tag_list = {id == 3 ? 2 : 1}},
                              .start_time = now + 60 * minutes,
                              .time_start_reg = now - 7'200,
                              .max_player = 500,
                              .tour_color = packets::uint8(std::max(id - 2, 0)),
                              .lr_time = 3'600});
    }
    lobby::Arrive(list);
}

namespace {

const ui::PopupSample list_popup_sample("MTT_ListPopup", [] {
    commands::ClientHost::Instance();
    // Tags go in before the popup opens, because its filter row is filled from them on opening.
    // The list follows later, as the reply to a request would.
    SetSampleTags();
    ui::ShowTournamentListPopup(false, ui::enums::CurrencyTypeSelector::TYPE::COIN, 0);
    ui::PopupManager::Instance()->After(0.4, AnswerSampleList);
});

}  // namespace
}  // namespace tournament
