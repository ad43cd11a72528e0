#include "social/inbox/gifts/inbox_page_gift.h"

#include "app/inbox_counters.h"
#include "app/sound/sound_manager.h"
#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "lobby/model/after_login.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/send.h"
#include "social/inbox/gifts/gift_row.h"
#include "social/inbox/gifts/gift_texts.h"
#include "social/inbox/shell/inbox_pages.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

constexpr packets::int32 kAll = 0;
constexpr int kRowsInPage = 100;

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
    _list->PageWanted.Add(this, &InBoxPage_Gift::Ask);
    lobby::AfterEachLogin(*this, [this] {
        if (IsActive()) Reload();
    });
}

void InBoxPage_Gift::OnShown() { Reload(); }

void InBoxPage_Gift::OnHidden() {
    CancelCall(patience_);
    const auto inbox = GetObject().GetAbove<InboxPages>();
    if (!inbox || !inbox->IsActive()) return;
    inbox->SetAlert();
    inbox->CheckOff_BadgeAlert();
}

// --- The list

// An answer that is still on its way belongs to the list before.
void InBoxPage_Gift::Reload() {
    collecting_.reset();
    CancelCall(patience_);
    showlist_Gift.clear();
    _list->Restart();
    btn_Gift_AllRecive->Hide();
    next_page_ = 1;
    Ask();
}

void InBoxPage_Gift::Ask() {
    packets::P_InBox_List_REQ request;
    request.row_cnt = kRowsInPage;
    request.page = next_page_;
    session::Send(request);
}

void InBoxPage_Gift::UpedatePage(int page, const packets::List<Gift>& list) {
    if (page != next_page_) return;
    ++next_page_;
    has_more_ = false;
    for (const Gift& gift : list) {
        if (!CanBeCollected(gift.end_date)) continue;
        has_more_ = true;
        const bool known = std::ranges::find(showlist_Gift, gift.num, &Gift::num) != showlist_Gift.end();
        if (!known) showlist_Gift.push_back(gift);
    }
    if (has_more_) session::SendQuietly(packets::P_InBox_Gift_Read_REQ());
    ShowList();
    // Few gifts leave nothing to pull at.
    if (has_more_ && _list->View().RowAt(int(showlist_Gift.size()) - 1)) Ask();
}

void InBoxPage_Gift::ShowList() {
    _list->ShowRows(showlist_Gift.size(), has_more_);
    btn_Gift_AllRecive->Show(!showlist_Gift.empty());
    if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->SetGiftAlram(int(showlist_Gift.size()));
}

engine::Ref<engine::Object> InBoxPage_Gift::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("gridItem_Inbox_GiftItem");
    row->SetName(fmt::format("gift_{}", index));
    row->Get<gridItem_Inbox_GiftItem>()->Set(showlist_Gift.at(size_t(index)));
    return row;
}

// --- Collecting

void InBoxPage_Gift::Collect(const Gift& gift) {
    constexpr int kCollectSound = 51;
    if (collecting_) return;
    app::SoundManager::Instance()->PlaySound(kCollectSound);
    if (!CanBeCollected(gift.end_date)) return ShowGiftToast("krv_cant_recive", 2.5, app::Toast::Icon::Fail);
    SendCollect(gift.num);
}

void InBoxPage_Gift::OnClickReceiveAll() {
    if (!collecting_ && !showlist_Gift.empty()) SendCollect(kAll);
}

void InBoxPage_Gift::SendCollect(packets::int32 gift) {
    collecting_ = gift;
    packets::P_InBox_Gift_Collect_REQ request;
    request.gift_num = gift;
    session::Send(request);
    constexpr double kPatience = 10;  // as long as the waiting sign shows
    patience_ = After(
        kPatience, [this] { Reload(); }, engine::CallClock::Real);
}

// What was refused stays, and the server knows best what that is. An answer that nobody waits for any more
// has changed the list all the same.
void InBoxPage_Gift::ReceiveGift(Outcome outcome) {
    CancelCall(patience_);
    const auto asked = std::exchange(collecting_, {});
    if (outcome == Outcome::Refused) return;
    if (outcome == Outcome::Partly || !asked) return Reload();
    ShowGiftToast(*asked == kAll ? "inbox_gift_reception_all" : "inbox_gift_reception", 1,
                  app::Toast::Icon::Check);
    // The server counts its pages anew.
    if (*asked == kAll || has_more_) return Reload();
    std::erase_if(showlist_Gift, [&](const Gift& gift) { return gift.num == *asked; });
    ShowList();
}

void InBoxPage_Gift::OnClick_ReciveHistory() {
    if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->OpenHistory();
}

}  // namespace social
