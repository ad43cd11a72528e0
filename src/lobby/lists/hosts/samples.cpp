// What "./run --screen NAME" shows of these popups.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "net/packets/core/wire.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/network_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace lobby {
namespace {

using packets::_e_si_no;
using Type = packets::tour::_e_tour_type;

const ui::PopupSample lock_list("LockListPopup", [] {
    // 4,500 seconds are an hour and a quarter, so the tournament below has a start that lies in
    // the past.
    const int64_t begun = engine::UnixSeconds(app::GetCurrentUTCTime()) - 4'500;
    ui::ShowLockListPopup({
        {.si_no = _e_si_no::HO_NORMAL, .stake = "100/200"},
        {.si_no = _e_si_no::HO_SECOND, .stake = "50/100"},
        {.si_no = _e_si_no::OM_NORMAL, .stake = "500/1,000"},
        {.si_no = _e_si_no::HO_AOF, .stake = "1,000/2,000"},
        {.si_no = _e_si_no::HO_TOURNEY, .tourNo = 7, .stake = "50,000", .time_start = begun},
        {.si_no = _e_si_no::HO_TOURNEY_PNG, .tourNo = 8, .stake = "2,000", .tour_type = Type::png_game},
    });
});

// Sends a made-up reply through the dispatcher as if it had been received, so the listeners for
// this packet run just as they would with a connection.
void ShowRakeRace() {
    packets::P_GENERAL_Ranking_Simple_List_RES reply;
    for (const char* channel : {"Fish", "Rookie", "Novice", "Expert"}) {
        // Read before the entry is added, so the numbers run from 1 to 4. They give the ranks 17,
        // 34, 51 and 68 and the scores 9,600, 4,800, 3,200 and 2,400.
        const auto number = uint32_t(reply.ranking_simple_list.size() + 1);
        reply.ranking_simple_list.push_back({.group_title = channel,
                                             .game_type = packets::_e_ranking_game_type::_ring_nlh_,
                                             .channel_type = packets::_e_ranking_channel_type(number),
                                             .start_time = "2026-06-08",
                                             .end_time = "2026-06-14",
                                             .my_rank = 17 * number,
                                             .my_score = 9'600 / number,
                                             .total_prize = 500'000'000});
    }
    transport::ByteList bytes;
    // The packet is written as the other end would write it, because the dispatcher is given
    // received bytes and not the filled structure.
    packets::OtherEnd(reply).write(bytes, nullptr);
    session::NetworkManager::Instance()->dispatcher.Dispatch(
        session::kLobby, reply.high, reply.low, transport::PacketObject::Received(bytes, nullptr));
}

// Nine groups, one for each pair of blind and table size. A small blind of 5,000 gives a big blind
// of 10,000 and a least buy-in of 400,000, which is 40 big blinds.
void ShowGroups() {
    packets::P_RingGame_Group_Change_INFO push;
    for (const int64_t blind : {5'000, 10'000, 50'000}) {
        for (const int seats : {2, 6, 9}) {
            auto& group = push.add_list.emplace_back();
            group.si_no = _e_si_no::HO_NORMAL;
            group.sb = blind;
            group.bb = 2 * blind;
            group.min_buyin = 80 * blind;
            group.max_seat = seats;
            group.group_table_cnt = 3;
            // This gives 5, 13 and 19 players, which fit the 6, 18 and 27 seats of three tables.
            group.group_user_cnt = 2 * seats + 1;
            group.jackpot_prize_rate = 50;
        }
    }
    // Taken after the loops, so that both are 9, the length of the whole list.
    push.e_idx = push.total_cnt = int32_t(push.add_list.size());
    app::SignalManager::Instance()->EmitUpdateGroupListInfo(push);
    ui::PopupManager::Instance()->HideForceLoading();
}

// The pages ask a server that isn't there, and are then told what it would have said.
void ShowWithoutServer(const std::function<void()>& open) {
    // The result isn't used; the call makes sure that the host exists before a popup opens.
    commands::ClientHost::Instance();
    // Name and balance are set before the popup opens, so that it finds them at once.
    app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, 100'000'000);
    app::AccountManager::Instance()->userName = "Riverstone";
    open();
    // The replies are signals and packets for whoever listens at that moment, so the popup gets a
    // tenth of a second to open its page first.
    ui::PopupManager::Instance()->After(0.1, [] {
        packets::P_RingGame_Jackpot_Prize_Info_RES jackpots;
        jackpots.accumulate_info_list.push_back({_e_si_no::HO_NORMAL, 96'310'240'000});
        app::SignalManager::Instance()->EmitAofJackpotPrizeInfo(jackpots);
        ShowRakeRace();
        ShowGroups();
    });
}

const ui::PopupSample lists("MultiTablePopup",
                            [] { ShowWithoutServer([] { ui::ShowMultiTablePopup(0, 0, 0, true, ""); }); });
const ui::PopupSample list_in_game("IngameTableList",
                                   [] { ShowWithoutServer([] { ui::ShowIngameTableListPopup(0, 0); }); });

}  // namespace
}  // namespace lobby
