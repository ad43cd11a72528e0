/*
 * Opens the popups of tournament play with made-up data, to look at them without a server. Most
 * samples build a packet and hand it to the table's popup controller, as the table rows in
 * kPlaySamples do by name. The notices take a bag of values instead, and the entry popup comes
 * from a waiting seat call.
 */
#include "net/packets/game/rebuy_and_addon.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/play/seat_calls.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

using namespace packets;
using table::TableInfo;
using Popups = table::TablePopupController;

Popups::Reward SampleKnockOut(int preys) {
    const auto reward = std::make_shared<P_TGM_Reward_NOTI>();
    reward->entry_no = 1;
    reward->re_entry_cnt = 2;
    reward->buyin = 5'000'00;
    reward->fee = 500'00;
    reward->bounty_type = _e_currency::gold;
    // Worked out before the loop below, which uses up the count: 3 preys make 3'750'00.
    reward->bounty_prize = preys * 1'250'00;
    reward->total_preys_count = int16(preys);
    // Of 3 preys, Harbor gets the number 3, Mina 2 and RiverRat 1, since the count has already
    // dropped when it is read. With 0 the list stays empty, and it has three names at most.
    for (const char* name : {"Harbor", "Mina", "RiverRat"})
        if (preys-- > 0) reward->preys.push_back({1, name, "avata_003", 1'250'00, preys + 1, {}, "KR"});
    return reward;
}

void ShowSampleBreak(Popups& popups, TableInfo& table) {
    const auto reply = std::make_shared<P_TGM_Break_Time_Info_RES>();
    int32 rank = 0;
    for (const char* name : {"Harbor", "Mina", "RiverRat", "Kite", "Juniper", "Old Tom", "Sora", "Pike"}) {
        // The members are set in order, so the user number still sees the old rank: Harbor has
        // number 100 and rank 1.
        MTT_InGame_Rank_Change player{.user_name = name, .user_no = 100 + rank, .ranking = ++rank};
        // From 87'150 for the first down to 0 for the eighth, who thus shows as out and without a
        // prize.
        player.stack = (8 - rank) * 12'450;
        if (rank <= 3)
            player.prize_data = {.curreny_1 = _e_currency::gold, .curreny_1_Cnt = 90'000'00 / rank};
        // Juniper takes the player's own number, so that one row is marked as his. He must have a
        // seat at the table.
        if (rank == 5) player.user_no = table.GetMySeatInfo()->mUserInfo->_userNumber;
        reply->rank_list_data.push_back(player);
    }
    reply->table_list_data = reply->rank_list_data;
    popups.ShowTournamentBreakTimePopup(table.mGCKey, reply);
}

void ShowSampleRebuy(Popups& popups, TableInfo& table) {
    const auto offer = std::make_shared<P_TGM_Rebuy_CMD>();
    offer->rebuy_ty = _e_mtt_rebuy_type::end_rebuy_double;
    offer->rebuy_currency = 5'000'00;
    offer->fee = 500'00;
    offer->add_chips = 20'000;
    offer->end_rebuy_remain_times = 30;
    // Both ways to buy are open, so the popup has a choice to offer.
    offer->is_single_buyin = offer->is_double_buyin = true;
    offer->rebuy_max_cnt = 3;
    popups.ShowTournamentRebuyPopup(table.mGCKey, offer);
}

void ShowSampleAddOn(Popups& popups, TableInfo& table) {
    const auto terms = std::make_shared<P_TGM_AddonCheck_RES>();
    terms->require_gold = 5'000'00;
    terms->add_chips = 30'000;
    terms->buyins = 41;
    terms->avg_stacks = 38'400;
    terms->remain_times = 95;
    popups.ShowTournamentAddOnPopup(table.mGCKey, terms);
}

void ShowSampleNotice(Popups& popups, const ui::PopupKind& kind) {
    studio::QNVariant bag;
    // The start notice counts the 75 seconds down; the hand-for-hand one doesn't read them.
    bag.AppendString("Object_path", std::string(kind.name));
    bag.AppendInt("RemainTime", 75);
    popups.OpenPopup(kind, bag);
}

// The finish popup stands here twice, with no knocked-out players and with three, to show it
// without and with bounties.
const table::TablePopupSample kPlaySamples[] = {
    {"TournamentBreakTimePopup", ShowSampleBreak},
    {"TournamentRebuyPopup", ShowSampleRebuy},
    {"TournamentAddOnPopup", ShowSampleAddOn},
    {"TournamentFinishPopup",
     [](Popups& p, TableInfo& t) { p.ShowTournamentFinishPopup(t.mGCKey, SampleKnockOut(0)); }},
    {"TournamentFinishBounties",
     [](Popups& p, TableInfo& t) { p.ShowTournamentFinishPopup(t.mGCKey, SampleKnockOut(3)); }},
    {"TournamentConfirmInGamePopup",
     [](Popups& p, TableInfo& t) {
         // This renames the table itself, and the name stays after the popup closes.
         t.mTourName = "Nightly Special";
         p.ShowTournamentConfirmInGamePopup(t.mGCKey, 5'000'00, 500'00, 20'000, true, true, 0, 2, false,
                                            tour::_e_buyin_type::gold, nullptr);
     }},
    {"TournamentStartNoticePopup",
     [](Popups& p, TableInfo&) { ShowSampleNotice(p, ui::PopupType::TournamentStartNotice); }},
    {"TournamentHandForHandPopup",
     [](Popups& p, TableInfo&) { ShowSampleNotice(p, ui::PopupType::TournamentHandForHand); }},
};

// It belongs to a call, and opens by itself.
const ui::PopupSample enter_sample("TournamentEnterPopup", [] {
    // SeatCalls looks through the calls on its frames and opens the popup for the first one
    // waiting, so it is fetched before the call is added.
    SeatCalls::Instance();
    TournamentManager::Instance()->mEnterTourInfo.push_back(
        {.way = {._tableNumber = 1},
         .name = "Nightly Special",
         .came_at = engine::World::Get().clock.RealTime()});
});

}  // namespace
}  // namespace tournament
