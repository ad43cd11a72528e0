// What "./run --screen NAME" shows of these screens. They ask a server that isn't there, and are then told
// what it would have said.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "lobby/older/history/history_lists.h"
#include "lobby/older/popup/ring_scrolls.h"
#include "lobby/older/rows/banner_row.h"
#include "lobby/older/rows/ranking_row.h"
#include "lobby/older/rows/table_rows.h"
#include "lobby/older/shell/lobby_controller.h"
#include "lobby/older/tiles/game_scrollers.h"
#include "lobby/older/tiles/tournament_tile.h"
#include "lobby/tournament_rows/spin_and_go_items.h"
#include "lobby/tournament_rows/top_spiner.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace lobby {
namespace {

using namespace packets;
using engine::Layouts;
using engine::Object;

// The small blinds; SampleTables doubles each for the big one and makes a table of six and a table
// of nine from it.
constexpr int64 kBlinds[] = {5'000, 10'000, 50'000, 100'000};

void FillAccount() {
    // Called for its effect alone, before the account is touched.
    commands::ClientHost::Instance();
    const auto account = app::AccountManager::Instance();
    account->userName = "Riverstone";
    account->nationalFlag = "KR";
    account->SetCurrency(_e_currency::gold, 100'000'000);
    account->SetCurrency(_e_currency::jewel, 320);
    auto& families = app::DataManager::Instance()->RecommendOptions;
    // The tournament has to stay last in this list, because families.back() below adds the Turbo
    // entry to it. The shared buy-in of 800'000 equals that of the tables with a small blind of
    // 10'000, so a list has something to recommend.
    for (const auto game : {_e_si_no::HO_NORMAL, _e_si_no::OM_NORMAL, _e_si_no::HO_AOF, _e_si_no::HO_TOURNEY})
        families.push_back(
            {game,
             {{.min_buyin = 800'000, .sb = 10'000, .bb = 20'000, .max_seat = 6, .group_name = "Harbour"}}});
    families.back().sectionDataList.push_back(
        {.min_buyin = 200'000, .group_name = "Turbo", .is_png = true, .png_max_prize = 2'000'000'000});
}

// Sets both the index and the total to the number of rows, so one push stands for the complete
// list: eight tables give 8 and 8.
template <class Push>
Push Whole(Push push, size_t rows) {
    push.e_idx = push.total_cnt = int32(rows);
    return push;
}

// Makes eight tables, numbered from 1 because the size is read before the row is added. The first
// has blinds of 5'000 and 10'000, a buy-in of 80 * 5'000 = 400'000 and four of six seats taken.
// Table 2 has the same blinds with seven of nine taken, and is the one the samples open.
P_RingGame_Table_Change_INFO SampleTables() {
    P_RingGame_Table_Change_INFO push;
    for (const int64 blind : kBlinds)
        for (const uint8 seats : {6, 9})
            push.add_list.push_back({.table_no = int32(push.add_list.size()) + 1,
                                     .si_no = _e_si_no::HO_NORMAL,
                                     .table_name = "Harbour " + std::to_string(push.add_list.size() + 1),
                                     .cur_user_cnt = uint8(seats - 2),
                                     .max_user_cnt = seats,
                                     .min_buyin = 80 * blind,
                                     .sb = blind,
                                     .bb = 2 * blind});
    return Whole(push, push.add_list.size());
}

// Turns each table into a group of three such tables, so blinds, seats and buy-ins agree between
// the two lists. The first group has 3 * 4 = 12 players. The jackpot rate is above 0, which the
// all-in-or-fold row needs to show its share.
P_RingGame_Group_Change_INFO SampleGroups() {
    P_RingGame_Group_Change_INFO push;
    for (const auto& table : SampleTables().add_list)
        push.add_list.push_back({.si_no = table.si_no,
                                 .min_buyin = table.min_buyin,
                                 .sb = table.sb,
                                 .bb = table.bb,
                                 .group_user_cnt = 3 * table.cur_user_cnt,
                                 .group_table_cnt = 3,
                                 .max_seat = table.max_user_cnt,
                                 .jackpot_prize_rate = 50});
    return Whole(push, push.add_list.size());
}

// The same five tournaments serve each kind of push, since the pushes differ in type but share the
// fields set here.
template <class Push>
Push SampleTournaments() {
    using State = tour::_e_state;
    // Times are relative to now, so the states fit whenever the samples are run: the first starts
    // in 1'900 seconds, and the second began ten minutes ago.
    const auto now = int32(engine::UnixSeconds(app::GetCurrentUTCTime()));
    const std::tuple<const char*, State, int32> rows[] = {{"Sunday Main Event", State::reg, 1'900},
                                                          {"Night Owl Turbo", State::play, -600},
                                                          {"Harbour Bounty", State::play, -7'200},
                                                          {"Winter Series Opener", State::view, 200'000},
                                                          {"Lunch Freeroll", State::end, -20'000}};
    Push push;
    for (const auto& [name, state, start] : rows) {
        // Read before the row is added, so it counts from 0 and the id is one more. It also
        // spreads the values: the buy-ins fall from 1'600'000 to 0, which makes the last one free,
        // and the registered players rise from 9 to 133.
        const int n = int(push.datas.size());
        push.datas.push_back({.si_no = _e_si_no::HO_TOURNEY,
                              .tournament_id = n + 1,
                              .icon_type = 401 + n % 3,
                              .name = name,
                              .icon = (3 + 5 * n) % 32,
                              .buyin = 400'000 * (4 - n),
                              .reg_players = 9 + 31 * n,
                              .remain_players = 20,
                              .time_start = now + start,
                              .time_end = now - 900,
                              .state = state,
                              .late_reg_yn = true,
                              .win_nick = "Marlow",
                              .lr_time = 1'800,
                              .prize_pool = 50'000'000,
                              .max_players = 500,
                              .tour_color = uint8(n == 0 ? 3 : 0),
                              .sng_player_cnt = 1 + n});
    }
    return Whole(push, push.datas.size());
}

// Plays the server's part by emitting the signals that its pushes would cause. It runs again and
// again, so a list that opens later is filled too.
void PushLists() {
    const auto signals = app::SignalManager::Instance();
    signals->EmitUpdateTableListInfo(SampleTables());
    signals->EmitUpdateGroupListInfo(SampleGroups());
    signals->EmitUpdateRecommandMttList(SampleTournaments<P_MTT_Recommended_Change_INFO>());
    signals->EmitUpdateMttList(SampleTournaments<P_MTT_Lists_Change_INFO>());
    signals->EmitUpdateSngList(SampleTournaments<P_SNG_List_Change_INFO>());
    P_RingGame_Table_detail_Change_INFO players;
    // Must be the table that the TableView_Info sample opens, as the panel drops pushes for
    // others. Seats 0, 2 and 5 exist in both rings.
    players.table_no = 2;
    players.list = {
        {0, "Marlow", "GB", 1'234'500}, {2, "Juniper", "KR", 860'000}, {5, "Okada", "JP", 402'000}};
    signals->EmitUpdateTableUserInfo(players);
    // No answer will come to end the wait, so the loading cover is removed here.
    ui::PopupManager::Instance()->HideForceLoading();
}

// `show` gets a place that fills the screen, behind the popups.
void Register(std::initializer_list<const char*> names, std::function<void(Object& place)> show,
              bool wide = false) {
    for (const char* name : names)
        engine::World::RegisterScene(name, [show, wide](Object& root) {
            // Comes before the layouts are built, so whatever they read of the account is already
            // there.
            FillAccount();
            Object& canvas = ui::AddSceneCanvas(root);
            // A wide sample gets the whole canvas, the others a place shaped for a phone.
            Object& phone = wide ? canvas : ui::PlaceForPhoneLayouts(canvas);
            // Built before the popups' layout, which puts it behind them.
            Object& place = *Layouts::Build("OlderSampleGround", phone);
            Layouts::Build("PopupController", phone);
            const auto timer = canvas.Get<engine::UiCanvas>();
            // Waits until the scene has been put together. The place is held by reference, which
            // works because it lies under the canvas whose timer makes the call, while `show` is
            // copied since Register has returned by then.
            timer->After(0, [show, &place] { show(place); });
            timer->Every(0.1, PushLists);
        });
}

void RegisterPage(std::initializer_list<const char*> names, std::function<void(LobbyController&)> turn) {
    Register(names, [turn](Object& place) {
        // The page is turned a moment after the shell is built, not in the same step. The timer is
        // the shell's own.
        const auto shell = Layouts::Build<LobbyController>(place);
        shell->After(0.05, [shell, turn] { turn(*shell); });
    });
}

// Goes to the page of `game` and then presses `button`, which has to be the name of a handler the
// table controller exposes. Pages are given by number: the samples below use 0 for ring games, 3
// for sit-and-gos and 4 for tournaments.
void RegisterList(std::initializer_list<const char*> names, int game, const char* button) {
    RegisterPage(names, [game, button](LobbyController& shell) {
        shell.GotoTableList();
        shell.GetTableController()->GetMainPageView()->JumpToPage(game);
        // Opens the list first, because the button may belong to it, as the filter's does.
        shell.GetTableController()->Perform("OnClickTableList");
        shell.GetTableController()->Perform(button);
    });
}

void ShowTiles(Object& place) {
    Object& column = *place.Find("column");
    Layouts::Build<Scroller_GameList>(column)->UpdateGameList();
    const auto carousel = Layouts::Build<LoopScroller_GameList>(column);
    // The carousel is set up before it gets its games; the plain scroller above needs no such
    // call.
    carousel->Init();
    carousel->UpdateGameList();
    // Two tiles share one layout, so they are found by type below it instead of being built one by
    // one.
    Object& pair = *Layouts::Build("OlderSamplePair", column);
    pair.GetBelow<MainItem_Bottom>()->SetInfos(app::GameType::AOF, "8K", 4, {}, 50, {});
    pair.GetBelow<MainItem_SpinAndGo>()->SetInfos("2K", "Turbo", 2'000'000'000, {});
    Layouts::Build<MainItem_Tournament>(column);
    P_RingGame_Jackpot_Prize_Info_RES jackpots;
    jackpots.accumulate_info_list = {{_e_si_no::HO_AOF, 18'422'075'000}};
    // PushLists doesn't send the jackpots, so they are emitted here, once the tiles that may
    // listen exist.
    app::SignalManager::Instance()->EmitAofJackpotPrizeInfo(jackpots);
}

void ShowLooseRows(Object& place) {
    Object& column = *place.Find("column");
    // The rewards add up to 200'000'000, which is the buyin of 200'000 times 1'000.
    const _s_png_top_spiner_top_data best{.type = 1,
                                          .buyin = 200'000,
                                          .mutiple = 1'000,
                                          .datas = {{.user_no = 1, .reward = 150'000'000, .flag = "KR"},
                                                    {.user_no = 2, .reward = 30'000'000, .flag = "JP"},
                                                    {.user_no = 3, .reward = 20'000'000, .flag = "GB"}}};
    // Refresh takes no data, so the manager has to hold it first. Two entries give the banner more
    // than one to show.
    tournament::SpinAndGoManager::Instance()->_topSpinerTopDataList = {best, best};
    Layouts::Build<SpinAndGoTopSpinerBanner>(column)->Refresh();
    tournament::TopSpinerTotalData game;
    game.datas = best.datas;
    game.buyin = best.buyin;
    game.mutiple = best.mutiple;
    // Has to agree with the sum of the three rewards above.
    game.total_reward = 200'000'000;
    game.isLive = true;
    Layouts::Build<gridItem_TopSpinerListItem>(column)->Set(game, 2);
    Layouts::Build<gridItem_SpinAndGoListItem>(column)->Set(200'000, 2'000'000'000, 1, nullptr, {});
    Layouts::Build<gridItem_SpinAndGoPlayListItem>(column)->SetItemInfo(
        SampleTournaments<P_SNG_List_Change_INFO>().datas[1], true);
    // The shifts double the figures for the second row: 24'690 and 1'000'000.
    for (const int index : {0, 1})
        Layouts::Build<gridItem_SpinAndGoTimeAttackListItem>(column)->Set(index, 12'345 << index,
                                                                          500'000 << index, index, {});
    // An empty callback is enough, as the row tests it before a call.
    Layouts::Build<item_Tablelist_AOF>(column)->UpdateInfo(SampleGroups().add_list[0], {}, true,
                                                           18'422'075'000);
    // Index 1 gives the row its ground, and rank 1 equals the player's own, so the row is shown in
    // the own colour.
    Layouts::Build<gridItem_TournamentRankingListItem>(column)->Set(1, 1, "Marlow", "GB", 1'234'567, 1);
    // Shows the other form of the row: without a stack it is greyed, the name becomes "Okada [2]",
    // and the prize set below takes the place of the stack.
    P_MTT_InGame_Rank_Change out{.user_name = "Okada", .flag = "JP", .ranking = 9, .entry_no = 2};
    out.prize_data.curreny_1 = _e_currency::gold;
    out.prize_data.curreny_1_Cnt = 4'000'000;
    Layouts::Build<gridItem_TournamentRankingListItem>(column)->Set(out, 1);
    Layouts::Build<LiveEventScroller>(column)->Initialize(LiveEventScroller::GetLiveEventData_Vietanam(), {});
}

void ShowHistory(Object& place) {
    KRV_EVENTHISTORY_LIST_RES league;
    // Each tournament becomes one entry and one prize, joined by the same tno.
    for (const auto& entry : SampleTournaments<P_MTT_Lists_Change_INFO>().datas) {
        auto& played = league.tour_list.emplace_back();
        played.tno = entry.tournament_id;
        played.title = entry.name;
        // The day is a single digit after a fixed zero, which holds for the five tournaments here
        // but not beyond nine.
        played.end_date = fmt::format("2026-03-0{} 14:07:00", played.tno);
        played.buyin = entry.buyin;
        played.enroll = entry.reg_players;
        // Gives -1, 1, 3, 5 and 7, so the entries differ and the first is below zero.
        played.step_no = 2 * played.tno - 3;
        auto& prize = league.prize_list.emplace_back();
        prize.tno = played.tno;
        // The first prize is 1'600'000 * 9 = 14'400'000; the last is 0, as that tournament was
        // free.
        prize.total_value = entry.buyin * entry.reg_players;
    }
    engine::Placement below_caption = engine::Placement::Fill();
    // Takes 30 off the height and moves the centre by half of that, so only the edge at the
    // caption gives way and the opposite one stays.
    below_caption.size.y = -30;
    below_caption.position.y = -15;
    place.SetPlace(below_caption);
    Layouts::Build<MTT_History_SubPopup>(place)->UpdateInfo(&league, "Winter Series");
}

// The constant exists for its initializer, which registers the scenes while the program starts.
// Only the registration happens then; each lambda waits until its scene is shown.
const bool kOlderSamples = [] {
    RegisterPage({"LobbyController", "LobbyMainController"}, [](auto&) {});
    RegisterPage({"LobbyTournamentController"}, [](auto& shell) { shell.GotoClub(); });
    RegisterPage({"LobbyMenu"}, [](auto& shell) {
        shell.SetInboxAlram(120);
        shell.Perform("OnClickShowMenu");
    });
    RegisterList({"LobbyTableController", "MainPageViewController"}, 0, "OnClickTableList");
    RegisterList({"OlderGroups"}, 0, "OnClickGroupView");
    RegisterList({"NLHPLOFilter"}, 0, "OnClickFilter");
    RegisterList({"OlderSitAndGos"}, 3, "OnClickTableList");
    RegisterList({"SNGFilter"}, 3, "OnClickFilter");
    RegisterList({"OlderTournaments"}, 4, "OnClickMttAll");
    RegisterPage({"OlderLiveEvent"}, [](LobbyController& shell) {
        // The events are set before the page is opened, so that it finds them.
        tournament::TournamentManager::Instance()->SetLiveEventList(
            {{1, 1, 0, INT64_MAX}, {2, 1, 0, INT64_MAX}});
        shell.GotoTableList();
        shell.GetTableController()->GetMainPageView()->JumpToPage(4);
    });
    const auto open = [](Object&) { ui::PopupManager::Instance()->OpenPopup(ui::PopupType::TableList, {}); };
    Register({"TableListPopup"}, open);
    Register({"TableView_Info", "TableInfo_UserPanel"}, [open](Object& place) {
        open(place);
        // The popup isn't below the ground but beside it, so the search begins at the parent.
        // Entry 1 is table 2, with nine seats, whose players PushLists sends.
        place.Parent()->GetBelow<TableScroll>()->OnClickTableInfoItem(SampleTables().add_list[1]);
    });
    Register({"OlderTiles", "Scroller_GameList", "LoopScroller_GameList"}, ShowTiles);
    Register({"LobbyShopController"}, [](Object& place) { Layouts::Build<LobbyShopController>(place); });
    // Type 3 is a tournament and "1" its number, so a click asks for tournament 1.
    Register({"gridItem_Banner"}, [](Object& place) {
        Layouts::Build<gridItem_Banner>(*place.Find("column"))
            ->UpdateInfo(0, 3, "1", engine::Sprites::Find("04.live", "live_series_banner"));
    });
    Register({"OlderRows"}, ShowLooseRows);
    // The only sample here that takes the whole canvas.
    Register({"MTT_History_SubPopup"}, ShowHistory, true);
    return true;
}();

}  // namespace
}  // namespace lobby
