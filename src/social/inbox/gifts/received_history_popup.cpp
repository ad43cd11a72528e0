#include "social/inbox/gifts/received_history_popup.h"

#include "app/text/dates.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/send.h"
#include "social/inbox/gifts/gift_texts.h"

namespace social {

void Item_Inbox_Gift_History::Set(const packets::_s_inbox_gitf_old_info& gift) {
    constexpr int kReceived = 1;
    _icon->Set(GiftIcon(gift.currency, gift.title, gift.pay_count));
    _textTitle->Set(GetGiftTitle(gift.currency, gift.title, gift.pay_count));
    textExpiredDate->Set(app::ConvertUTCToLocalTime(gift.end_date, false));
    const bool received = gift.is_receive == kReceived;
    text_Info->SetTerm(received ? "krv_common_giftbox_history_date" : "krv_common_giftbox_history_del");
    text_Info->SetColor(engine::Styles::Color(received ? "green" : "dim"));
}

void InBox_ReceivedHistoryPopup::OnCreated() {
    BasePopupMonoBehaviour::OnCreated();
    _list->View().Init(0, this, &InBox_ReceivedHistoryPopup::OnGetItemByIndex);
    _list->PageWanted.Add(this, &InBox_ReceivedHistoryPopup::Ask);
}

void InBox_ReceivedHistoryPopup::Start_Page() {
    _bClosePopup = false;
    GetObject().SetActive(true);
    ShowPopup();
    list_Gift.clear();
    _list->Restart();
    next_page_ = 1;
    Ask();
}

void InBox_ReceivedHistoryPopup::Ask() {
    constexpr int kRowsInPage = 100;
    packets::P_InBox_Received_history_REQ request;
    request.row_count = kRowsInPage;
    request.page = next_page_;
    session::Send(request);
}

void InBox_ReceivedHistoryPopup::UpdateData(int page,
                                            const packets::List<packets::_s_inbox_gitf_old_info>& list) {
    if (page != next_page_) return;
    ++next_page_;
    list_Gift.insert(list_Gift.end(), list.begin(), list.end());
    _list->ShowRows(list_Gift.size(), !list.empty());
    // Few rows leave nothing to pull at.
    if (!list.empty() && _list->View().RowAt(int(list_Gift.size()) - 1)) Ask();
}

engine::Ref<engine::Object> InBox_ReceivedHistoryPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("Item_Inbox_Gift_History");
    row->SetName(fmt::format("received_{}", index));
    row->Get<Item_Inbox_Gift_History>()->Set(list_Gift.at(size_t(index)));
    return row;
}

}  // namespace social
