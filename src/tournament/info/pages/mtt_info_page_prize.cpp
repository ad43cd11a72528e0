/*
 * Shows what a tournament pays, or a description in place of that. Req_info resets the view and
 * opens the window, whose requests go out through AskFor. One slot takes both the reply, which
 * brings the payout percentage, and the pushes, from which UpdateChangeInfo chooses between
 * payouts, a description and the notice that there are no prizes. The list then gets its count and
 * has its rows built by OnGetItemByIndex.
 */
#include "tournament/info/pages/mtt_info_page_prize.h"

#include "app/signal_manager.h"
#include "app/ui_util.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/send.h"
#include "tournament/info/rows/item_mtt_info_popup_prize.h"
#include "tournament/model/currencies.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

// Tickets and other goods come without a pool.
static bool HasPrizes(const packets::P_MTT_Prize_Change_INFO& push) {
    // With a pool of 0, one row with either count above 0 is enough.
    return push.prize_pool > 0 || std::ranges::any_of(push.datas, [](const packets::_s_prize_info& prize) {
               return prize.curreny_1_Cnt > 0 || prize.curreny_2_Cnt > 0;
           });
}

void MTT_InfoPage_Prize::OnCreated() {
    InfoPage::OnCreated();
    _looplist_Main->Init(0, this, &MTT_InfoPage_Prize::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentPrizeUpdate, this,
                                                &MTT_InfoPage_Prize::slot_OnUpdateList);
}

void MTT_InfoPage_Prize::Req_info() {
    for (const auto& group :
         {group_noPrize, objPrizePool, objScrollViewRoot, objDescription, _btn_question, _btn_achievement})
        group->Hide();
    // These two decide whether the question button shows, so values of an earlier tournament
    // mustn't stay.
    described_ = false;
    payoutPercent = 0;
    subPanel->Reset();
    subPanel->ClosePanel();
    _looplist_Main->SetCount(0);
    lists.Open();
}

void MTT_InfoPage_Prize::AskFor(int start, int end) {
    AskForRows(packets::P_MTT_Prize_Start_REQ(), start, end, lists.Count() > 0);
}

void MTT_InfoPage_Prize::Req_End() {
    lists.Close();
    EndStream<packets::P_MTT_Prize_End_REQ>();
}

void MTT_InfoPage_Prize::slot_OnUpdateList(const studio::QNVariant& bag) {
    if (const auto* reply = RecordOf<packets::P_MTT_Prize_Start_RES>(bag, "info_res", tournamentID))
        payoutPercent = reply->prize_question_mark;
    if (const auto* push = RecordOf<packets::P_MTT_Prize_Change_INFO>(bag, "change_Info", tournamentID))
        UpdateChangeInfo(*push);
    // Set after both records have been looked at, since the percentage comes with the reply and
    // described_ with a push, and either may come on its own.
    _btn_question->Show(payoutPercent != 0 && !described_);
}

void MTT_InfoPage_Prize::UpdateChangeInfo(const packets::P_MTT_Prize_Change_INFO& push) {
    Came();
    described_ = push.live_event_payout || (push.is_multi_tour && !push.is_final_tour);
    // A described multi-day tournament shows its pool and the tournament it leads to, and leaves
    // out the title.
    const bool goes_on = described_ && push.is_multi_tour;
    // A description rules out payouts, so at most one of the description, the payouts and the
    // empty notice is on show.
    const bool pays = !described_ && push.total_cnt >= 1 && HasPrizes(push);
    isbounty = Subject().bounty;

    group_noPrize->Show(!described_ && !pays);
    objPrizePool->Show((pays && push.prize_pool >= 1) || goes_on);
    ShowPrizePool(push, pays && isbounty);

    objDescription->Show(described_);
    textLiveEventTitle->Show(!goes_on);
    textLiveEventTitle->Set(push.title);
    textDescription->Set(app::UIUtil::CheckEscapeSequence(push.desc));
    _goTargetTourny->Show(goes_on);
    textTargetTourName->Set(push.target_tour_name);
    targetTournyNum = push.target_tour_no;

    item_datas = push.item_datas;
    _btn_achievement->Show(push.is_item);

    objScrollViewRoot->Show(pays);
    // If nothing is paid out the total is given as 0, whatever the push says, so that the list has
    // no rows to show.
    lists.Take(push.s_idx, push.e_idx, pays ? push.total_cnt : 0, push.datas);
    _looplist_Main->SetCount(lists.Count(), false, true);
}

void MTT_InfoPage_Prize::ShowPrizePool(const packets::P_MTT_Prize_Change_INFO& push, bool split) {
    const Currency& money = CurrencyOf(Subject().game);
    _img_currencyIcon->Set(money.Icon());
    // With split, a pool of 1000 and a bounty pool of 500 read 1500 here, with 1000 and 500 in the
    // group below. Without it the sum is left at 1000 and that group is hidden.
    _textPrizePool->Set(money.Text(push.prize_pool + (split ? push.bounty_prize_pool : 0)));
    objGroup_Bounty->Show(split);
    _text_bounty_NormalPrizePool->Set(money.Text(push.prize_pool));
    _text_bounty_BountyPrizePool->Set(push.bounty_prize_pool == 0 ? "-" : money.Text(push.bounty_prize_pool));
}

engine::Ref<engine::Object> MTT_InfoPage_Prize::OnGetItemByIndex(engine::ListView& list, int index) {
    // As the list reaches a row the window learns of it first. A row not held yet gives an empty
    // reference.
    lists.Follow(index);
    const packets::_s_prize_info* prize = lists.At(index);
    if (!prize) return {};
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Prize>(list, index);
    row->Set(*prize, CurrencyOf(Subject().game).IsPokerChip(), isbounty);
    return row->GetObject();
}

void MTT_InfoPage_Prize::OnClickQuestion() { ui::ShowTournamentPayOutPopup(payoutPercent); }

void MTT_InfoPage_Prize::OnClickTargetTourny() {
    packets::P_MTT_Tour_Struct_Info_REQ request;
    // The number is copied into the request before the popup closes, so nothing of this page is
    // read after that.
    request.tour_no = targetTournyNum;
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Tournament_MTT_Information);
    session::Send(request);
}

}  // namespace tournament
