// "./run --pc --screen TableListPage_RingGame": the screen with what a server would have sent.
#include "app/signal_manager.h"
#include "commands/host/client_host.h"
#include "engine/ui/layout.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/lists.h"
#include "pc/lobby/tables/sample_screen.h"
#include "pc/lobby/tables/table_list_page_ring_game.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace pc {
namespace {

// The groups, the jackpot, the tables and the players all use this one, so they belong together.
constexpr app::Game kSampleGame = app::Game::HO_SECOND;

packets::P_RingGame_Group_Change_INFO SampleGroups() {
    packets::P_RingGame_Group_Change_INFO push;
    int64_t blind = 10;
    for (const char* name : {"Meadow", "Orchard", "Harbour", "Citadel"}) {
        for (const int seats : {2, 6, 9}) {
            // Read before total_cnt is raised below, so the groups have 1, 2, 3, 4 and then again
            // 1 table.
            const int tables = 1 + push.total_cnt % 4;
            // The count doubles as the option number. Four names with three sizes give the options
            // 1 to 12, and the second, Meadow with six seats, gets 2 tables and 2 * 5 = 10
            // players.
            push.add_list.push_back({.game_option_No = ++push.total_cnt,
                                     .si_no = kSampleGame,
                                     .min_buyin = 80 * blind,
                                     .sb = blind,
                                     .bb = 2 * blind,
                                     .group_user_cnt = tables * (seats - 1),
                                     .group_table_cnt = tables,
                                     .max_seat = seats,
                                     .group_name = name,
                                     .jackpot_prize_rate = int(blind),
                                     .is_rit = true,
                                     .is_time_chip = true});
        }
        // The small blinds are 10, 50, 250 and 1250. The smallest buy-in is 40 big blinds
        // throughout, such as 800 for blinds of 10 and 20.
        blind *= 5;
    }
    push.e_idx = push.total_cnt;
    return push;
}

void FillSample(TableListPage_RingGame& screen) {
    // The focus waits for the groups that are pushed below and then selects option 2.
    screen.OnPage({.number = 2, .currency = CurrencyType::POKERCHIP});
    packets::P_RingGame_Jackpot_Prize_Info_RES jackpots;
    jackpots.accumulate_info_list = {{.si_no = kSampleGame, .prize = 52'318'000}};
    app::SignalManager::Instance()->EmitAofJackpotPrizeInfo(jackpots);
    app::SignalManager::Instance()->EmitUpdateGroupListInfo(SampleGroups());

    lobby::TableInfos tables;
    // Two tables with five players each match the 10 players of option 2.
    for (const int number : {1, 2})
        tables.push_back({.si_no = kSampleGame,
                          .table_no = number,
                          .reg_players = 6,
                          .remain_players = 5,
                          .running_time = number * 2'700'000,
                          .table_name = "Table " + std::to_string(number)});
    // This has to follow the push, because Selected() is null until option 2 is listed.
    screen.GetInfoSection().UpdateSection(tables, lobby::SECTION_TYPE::NLH, screen.GetListPage().Selected(),
                                          0, true);

    lobby::TablePlayers players;
    for (const char* name : {"Juniper", "Pebble", "Foxglove", "Marlow", "Tansy"})
        players.push_back(
            {.seat_idx = int(players.size()), .userName = name, .country_flag = "KR", .chip = 1'800});
    screen.GetObject().GetBelow<lobby::MiniTableView>()->SetTablePlayerInfo(players, 6, false, kSampleGame);
}

const SampleScreen ring_game_sample("TableListPage_RingGame", [](TableListHost& screen) {
    // The cast relies on this layout having a TableListPage_RingGame as its screen.
    FillSample(static_cast<TableListPage_RingGame&>(screen));
});

}  // namespace

SampleScreen::SampleScreen(const char* layout, std::function<void(TableListHost&)> fill) {
    // Only registers the scene; nothing is built until it is opened. The name is kept as a
    // pointer, so it has to live as long as the registration, as a literal does.
    engine::World::RegisterScene(layout, [layout, fill = std::move(fill)](engine::Object& root) {
        commands::ClientHost::Instance();  // the screen asks, although nobody answers
        engine::Object& canvas = ui::AddSceneCanvas(root);
        engine::Object& room = canvas.AddChild("room");
        room.SetSize({1272, 652});
        // Built hidden, as a page's screens are. The OnPage call in `fill` shows it.
        engine::Layouts::Build(layout, room, false);
        engine::Layouts::Build("PopupController", canvas);
        const auto screen = room.GetBelow<TableListHost>(true);
        // Filling is put off until this function has returned and the scene stands complete.
        screen->After(0, [screen, fill] {
            fill(*screen);
            // No answer comes that could end the loading display, so it is taken away by hand.
            ui::PopupManager::Instance()->HideLoadingUI();
        });
    });
}

}  // namespace pc
