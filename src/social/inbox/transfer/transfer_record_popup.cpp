/*
 * Lists gold sent and received, filtered by a tag. Opening the popup, choosing a tag or a page
 * request from the list runs Fetch, which empties the list and asks the server. The reply fills
 * _recordList, from which OnFillItem draws the rows. Tags have to be set before the first Fetch,
 * as it reads the chosen one.
 */
#include "social/inbox/transfer/transfer_record_popup.h"

#include "app/text/amounts.h"
#include "app/text/dates.h"
#include "engine/draw/styles.h"
#include "social/model/messenger.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

static const ui::PopupClass<TransferRecordPopup> transfer_record_row(ui::PopupType::TransferRecord);

void gridItem_transferRecord::UpdateInfo(const TransferRecordnfo& record) {
    // Any type other than Received is drawn as sent, with a minus and an upward arrow. A received
    // amount gets a plus and a downward arrow.
    const bool received = record._type == TransferRecordPopup::Received;
    _textNickname->Set(record._userNick);
    _textType->SetTerm(received ? "inbox_gift_btn_get" : "common_send");
    _icon->Set("icons", received ? "arrow-down" : "arrow-up");
    _icon->SetTint(engine::Styles::Color(received ? "green" : "soft"));
    _textGold->Set((received ? "+" : "-") + app::DisplayChipText(record._gold, app::MoneyType::Gold));
    _textGold->SetColor(engine::Styles::Color(received ? "green" : "ivory"));
    const auto time = engine::ReadDate(record._time);
    // A time that can't be read leaves the text empty.
    _textDate->Set(time ? app::GetTimeString_noSec(engine::ToLocal(*time)) : "");
}

void TransferRecordPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _list->View().Init(0, this, &TransferRecordPopup::OnFillItem);
    _list->PageWanted.Add(this, &TransferRecordPopup::Fetch);
    _tags->Changed.Add(this, [this](int) { Fetch(); });
}

bool TransferRecordPopup::ShowPopup() {
    // The order must follow E_SORT_TYPE, because the index of the chosen tag is sent as the type:
    // the second tag sends 1, which is Send.
    _tags->SetTags({"common_all", "common_send", "inbox_gift_btn_get"});
    Fetch();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void TransferRecordPopup::Fetch() {
    _recordList.clear();
    _list->Restart();
    const app::FormFields type{{"type", std::to_string(_tags->Chosen())}};
    Ask(Messenger::TransferRecord, With(GetParam().GetLong("userNo")) + type + Page(100, 1), this,
        [this, asked = ++asked_](const app::FormReply& reply) {
            // After a quick change of tag two replies may come. The first question's number no
            // longer equals asked_, so its records can't appear under the new tag.
            if (asked != asked_) return;
            if (!reply) return _list->ShowFailure();
            _recordList = reply.List<TransferRecordnfo>();
            _list->ShowRows(_recordList.size(), false);
        });
}

engine::Ref<engine::Object> TransferRecordPopup::OnFillItem(engine::ListView& list, int index) {
    const auto row = list.NewRow("gridItem_transferRecord");
    row->SetName(fmt::format("record_{}", index));
    row->Get<gridItem_transferRecord>()->UpdateInfo(_recordList.at(size_t(index)));
    return row;
}

}  // namespace social
