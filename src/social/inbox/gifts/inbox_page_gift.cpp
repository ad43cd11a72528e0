/*
 * Lists the waiting gifts page by page and collects them one at a time or all together. Collect
 * and OnClickReceiveAll lead to SendCollect, which notes each request in collecting_ with a timer;
 * ReceiveGift takes the oldest note for each answer and updates the rows. collecting_ also tells
 * the rows which buttons to disable, so the shown rows are refreshed when a request is noted or
 * answered.
 */
#include "social/inbox/gifts/inbox_page_gift.h"

#include "app/inbox_counters.h"
#include "app/sound/sound_manager.h"
#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/ask_in_turn.h"
#include "social/inbox/gifts/gift_row.h"
#include "social/inbox/gifts/gift_texts.h"
#include "social/inbox/shell/accepted.h"
#include "social/inbox/shell/inbox_pages.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

constexpr packets::int32 kAll = 0;
constexpr int kRowsInPage = 100;

// An empty date means no limit. A date that can't be read counts as expired, and so does one that
// equals the present time.
bool CanBeCollected(const std::string& end_date) {
    if (end_date.empty()) return true;
    const auto end = engine::ReadDate(end_date);
    return end && *end > app::GetCurrentUTCTime();
}

void ShowGiftToast(const char* term, double seconds, app::Toast::Icon icon) {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text(term), seconds, icon);
}

}  // namespace

void InBoxPage_Gift::OnCreated() {
    _list->View().Init(0, this, &InBoxPage_Gift::OnGetItemByIndex);
    gifts_.Bind(
        *this, _list, [](const Gift& gift) { return gift.num; },
        [this](int page, auto take) { return Ask(page, std::move(take)); });
    gifts_.Came.Add(this, &InBoxPage_Gift::ShowCount);
    btn_Gift_AllRecive->Hide();
}

void InBoxPage_Gift::OnHidden() {
    // The list is emptied and its timers cancelled, so none of them renews a hidden page. An
    // answer that still comes finds no note, and ReceiveGift then renews the list.
    for (const Collection& one : std::exchange(collecting_, {})) CancelCall(one.patience);
    const auto inbox = GetObject().GetAbove<InboxPages>();
    if (!inbox || !inbox->IsActive()) return;
    inbox->SetAlert();
    inbox->CheckOff_BadgeAlert();
}

// --- The list

engine::Routine InBoxPage_Gift::Ask(int page, std::function<void(Gifts::Page)> take) {
    packets::P_InBox_List_REQ request;
    request.row_cnt = kRowsInPage;
    request.page = page;
    const auto taker = [this, take = std::move(take)](const packets::P_InBox_List_RES* reply) {
        if (Accepted(reply)) take(UpedatePage(reply->list_data));
    };
    // Once rows are there, further pages are asked for quietly.
    return session::AskInTurn(request, taker, {.quiet = !gifts_.rows.empty()});
}

// Expired ones don't show, and behind a page without others there are none.
InBoxPage_Gift::Gifts::Page InBoxPage_Gift::UpedatePage(const packets::List<Gift>& list) const {
    std::vector<Gift> gifts;
    std::ranges::copy_if(list, std::back_inserter(gifts),
                         [](const Gift& gift) { return CanBeCollected(gift.end_date); });
    // Judged after the expired ones are taken out: a page of 100 with 99 expired still lets the
    // next one be asked for, a page with all 100 expired ends the list.
    const bool last = gifts.empty();
    return {std::move(gifts), last};
}

void InBoxPage_Gift::ShowCount() {
    if (Count() > 0) session::SendQuietly(packets::P_InBox_Gift_Read_REQ());
    btn_Gift_AllRecive->Show(Count() > 0);
    if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->SetGiftAlram(int(Count()));
}

engine::Ref<engine::Object> InBoxPage_Gift::OnGetItemByIndex(engine::ListView& list, int index) {
    const Gift& gift = gifts_.rows.at(size_t(index));
    const auto row = list.NewRow("gridItem_Inbox_GiftItem", gift.num);
    row->SetName(fmt::format("gift_{}", index));
    row->Get<gridItem_Inbox_GiftItem>()->Set(gift, IsOnItsWay(gift.num));
    return row;
}

// --- Collecting

bool InBoxPage_Gift::IsOnItsWay(packets::int32 gift) const {
    // A request for all covers each single gift, but not the other way round: asked about kAll,
    // this finds only a request for all, so single ones under way don't block OnClickReceiveAll.
    return std::ranges::any_of(collecting_,
                               [&](const Collection& one) { return one.gift == gift || one.gift == kAll; });
}

void InBoxPage_Gift::Collect(const Gift& gift) {
    constexpr int kCollectSound = 51;
    if (IsOnItsWay(gift.num)) return;
    app::SoundManager::Instance()->PlaySound(kCollectSound);
    // Checked again at the click, since a gift may have expired while it was listed.
    if (!CanBeCollected(gift.end_date)) return ShowGiftToast("krv_cant_recive", 2.5, app::Toast::Icon::Fail);
    SendCollect(gift.num);
}

void InBoxPage_Gift::OnClickReceiveAll() {
    if (!IsOnItsWay(kAll) && !gifts_.rows.empty()) SendCollect(kAll);
}

void InBoxPage_Gift::SendCollect(packets::int32 gift) {
    packets::P_InBox_Gift_Collect_REQ request;
    request.gift_num = gift;
    session::Send(request);
    constexpr double kPatience = 10;  // as long as the waiting sign shows
    // Runs when no answer has come in time. Dropping the note lets the gift be asked for again,
    // and the list is renewed because the server may have acted on the request.
    const auto give_up = [this, gift] {
        std::erase_if(collecting_, [&](const Collection& one) { return one.gift == gift; });
        gifts_.Renew();
        session::SendQuietly(packets::P_Get_Balance_REQ());  // it may have been collected
    };
    // Must go to the back, as ReceiveGift takes the front for the next answer.
    collecting_.push_back({gift, After(kPatience, give_up, engine::CallClock::Real)});
    _list->View().RefreshShown();
}

// The answers name no gift, and come in the order of asking. One that nobody waits for any more has changed
// the list all the same. What was refused stays; otherwise the server knows best what is left.
void InBoxPage_Gift::ReceiveGift(Outcome outcome) {
    // Stays empty when no request is noted, which is not the same as kAll, whose value is 0.
    std::optional<packets::int32> asked;
    if (!collecting_.empty()) {
        asked = collecting_.front().gift;
        CancelCall(collecting_.front().patience);
        collecting_.erase(collecting_.begin());
        _list->View().RefreshShown();
    }
    // A refusal needs no new list, as the rows were kept while the request ran. Without a note,
    // even a refusal goes on to the renewal below.
    if (outcome == Outcome::Refused && asked) return;
    if (outcome == Outcome::Partly || !asked) return gifts_.Renew();
    ShowGiftToast(*asked == kAll ? "inbox_gift_reception_all" : "inbox_gift_reception", 0.5,
                  app::Toast::Icon::Check);
    // A full success is applied to the rows here, without asking for the list again: all of them
    // go for kAll, otherwise the one with that number.
    gifts_.RemoveIf([&](const Gift& gift) { return *asked == kAll || gift.num == *asked; });
    ShowCount();
}

void InBoxPage_Gift::OnClick_ReciveHistory() {
    if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->OpenHistory();
}

}  // namespace social
