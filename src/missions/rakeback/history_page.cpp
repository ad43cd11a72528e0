/*
 * Shows the player's past cubes page by page. Each way to a page, be it a button, a number or a
 * retry, restarts Ask, which waits for the layout, requests as many rows as fit and gives the
 * reply to Take. Show then fills the rows and the bar of pages, while a failure leaves the bar as
 * it was. So bar_ tells of the page that came last, and wanted_ of the one asked for last.
 */
#include "missions/rakeback/history_page.h"

#include "app/text/dates.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/session/ask_in_turn.h"
#include "ui/widgets/parts/row_pool.h"

namespace missions {

static std::string ShortDate(const std::string& utc) {
    return utc.empty() ? "-" : app::ConvertUTCToLocalTime_PC_Renewal(utc, true, true, false);
}

void item_rakeback_history::SetItemRakeBackCubeRewardInfo(const packets::_s_rakereward_history& info) {
    _img_box->Set(engine::Sprites::Find("missions", CubePicture(info.box_name)));
    _textTitleCbueType->SetTerm(info.box_name);
    _textAcheiveDate->Set(ShortDate(info.reward_get_dt));
    _textPayment->Set(ShortDate(info.reward_dt));
    _textRewardAmount->Set({packets::_e_currency::gold, info.reward_gold});
}

void RakeBackPageHistoryController::OnCreated() {
    _status->RetryWanted.Add(this, [this] { SetPageRakeBackPageHistoryController(wanted_); });
}

int RakeBackPageHistoryController::MaxItem() const {
    // A height of 500 with rows of 88 gives 5. At least 1 is returned even before there is a
    // height, and Show divides by it.
    return std::max(1, int(_rtContent->Size().y / rowHeight));
}

engine::Routine RakeBackPageHistoryController::Ask(int page) {
    // Noted before the waits, so that a retry asks for this page even if it never came.
    wanted_ = page;
    _status->ShowLoading(shown_);
    // How many fit is known once the page has been laid out, at the very end of a frame.
    co_await engine::EndOfFrame();
    co_await engine::NextFrame();
    packets::P_Rake_Reward_TP_History_REQ request;
    request.row = MaxItem();
    request.page = page;
    const auto take = [this, page](const packets::P_Rake_Reward_TP_History_RES* reply) { Take(reply, page); };
    co_await session::AskInTurn(request, take);
}

// The rows of another page don't stay in place of those that failed.
void RakeBackPageHistoryController::Take(const packets::P_Rake_Reward_TP_History_RES* reply, int page) {
    if (reply && Succeeded(reply->errCd)) return Show(*reply, page);
    // If the page on show was asked for again, its rows are still right and stay. For another page
    // the pool is opened and nothing taken from it, which empties the list.
    if (page != bar_.page) {
        ui::RowPool none(*_rtContent);
        shown_ = 0;
    }
    _status->ShowFailure(shown_);
}

void RakeBackPageHistoryController::Show(const packets::P_Rake_Reward_TP_History_RES& reply, int page) {
    ui::RowPool rows(*_rtContent);
    for (const auto& entry : reply.list_data)
        rows.Next<item_rakeback_history>().SetItemRakeBackCubeRewardInfo(entry);
    shown_ = reply.list_data.size();
    _status->ShowResult(shown_);

    // Rounded up: 23 entries at 5 a page make (23 + 4) / 5 = 5 pages. No entries still make one
    // page, and the bar is hidden.
    bar_ = {page, std::max(1, (reply.count + MaxItem() - 1) / MaxItem())};
    _goLayout->SetActive(bar_.IsNeeded());
    _goLeftBtn->SetActive(page > 1);
    _goRightBtn->SetActive(page < bar_.pages);
    // These two appear only when there are pages outside the block. On page 7 of 12 the block is 6
    // to 10, so both are there.
    _goFirstBtn->SetActive(bar_.HasBlockBefore());
    _goLastBtn->SetActive(bar_.HasBlockBehind());
    for (int i = 0; i < int(_textHandNum.size()); ++i) {
        const auto& number = _textHandNum[size_t(i)];
        // The parent is hidden and not just the text. On page 11 of 12 the places for 13 and above
        // disappear.
        number->GetObject().Parent()->SetActive(bar_.First() + i <= bar_.pages);
        number->SetNumber(bar_.First() + i);
        number->SetStyle(bar_.First() + i == page ? "mission-page-selected" : "mission-page");
    }
}

}  // namespace missions
