/*
 * Shows the gifts that were collected or have lapsed, in a popup that loads them page by page.
 * Start_Page opens it and starts the loading; gifts_ then calls Ask for a page, and
 * OnGetItemByIndex fills a row from what has come. The rows share their titles and icons with the
 * waiting gifts through GetGiftTitle and GiftIcon.
 */
#include "social/inbox/gifts/received_history_popup.h"

#include "app/text/dates.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/ask_in_turn.h"
#include "social/inbox/gifts/gift_texts.h"
#include "social/inbox/shell/accepted.h"

namespace social {

// The title serves as the name for both helpers: for merchandise it picks the picture, for tickets
// it becomes part of the text. Any is_receive other than 1 shows as not collected, in the dim
// colour.
void Item_Inbox_Gift_History::Set(const packets::_s_inbox_gitf_old_info& gift) {
    constexpr int kReceived = 1;
    _icon->Set(GiftIcon(gift.currency, gift.title, gift.pay_count));
    _textTitle->Set(GetGiftTitle(gift.currency, gift.title, gift.pay_count));
    textExpiredDate->Set(app::ConvertUTCToLocalTime(gift.end_date, true));
    const bool received = gift.is_receive == kReceived;
    text_Info->SetTerm(received ? "krv_common_giftbox_history_date" : "krv_common_giftbox_history_del");
    text_Info->SetColor(engine::Styles::Color(received ? "green" : "dim"));
}

void InBox_ReceivedHistoryPopup::OnCreated() {
    BasePopupMonoBehaviour::OnCreated();
    _list->View().Init(0, this, &InBox_ReceivedHistoryPopup::OnGetItemByIndex);
    gifts_.Bind(
        *this, _list, [](const Gift& gift) { return gift.no; },
        [this](int page, auto take) { return Ask(page, std::move(take)); });
}

void InBox_ReceivedHistoryPopup::Start_Page() {
    _bClosePopup = false;
    GetObject().SetActive(true);
    ShowPopup();
    gifts_.Load();
}

// Only an empty page ends the list. Nothing is filtered here, so expired gifts stay in, unlike on
// the page of waiting gifts.
engine::Routine InBox_ReceivedHistoryPopup::Ask(int page, std::function<void(Gifts::Page)> take) {
    constexpr int kRowsInPage = 100;
    packets::P_InBox_Received_history_REQ request;
    request.row_count = kRowsInPage;
    request.page = page;
    const auto taker = [take = std::move(take)](const packets::P_InBox_Received_history_RES* reply) {
        if (Accepted(reply)) take({reply->list_data, reply->list_data.empty()});
    };
    return session::AskInTurn(request, taker, {.quiet = !gifts_.rows.empty()});
}

engine::Ref<engine::Object> InBox_ReceivedHistoryPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("Item_Inbox_Gift_History");
    row->SetName(fmt::format("received_{}", index));
    row->Get<Item_Inbox_Gift_History>()->Set(gifts_.rows.at(size_t(index)));
    return row;
}

}  // namespace social
