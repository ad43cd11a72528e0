/*
 * Shows past transfers of gold, poker chips or both, as the chosen tag says. Choosing a tag goes
 * through Load, which empties the list before asking; the other triggers call Ask directly and
 * keep the present rows until the reply replaces them. UpdateInfo stores the reply's records, and
 * the list view then fetches its rows from them by index.
 */
#include "social/inbox/transfer/transfer_history_page.h"

#include "engine/data/dates.h"
#include "engine/data/text_pattern.h"
#include "lobby/home/gold_transfer.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/ask_in_turn.h"
#include "social/inbox/shell/accepted.h"

namespace social {
namespace {

using enum packets::_e_currency;
using packets::int64;

// The order must match the tags set in OnFirstRun, since Ask uses the chosen tag as an index: tag
// 1 asks for gold, tag 2 for poker chips.
constexpr packets::_e_currency kCurrencies[] = {none, gold, poker_chip};  // by tag; none: both

}  // namespace

void Item_Inbox_CoinTransferHistory::Set(const packets::_s_transfer_history& record) {
    const bool chips = record.currency_type == poker_chip;
    // Gold is stored in hundredths and shown in whole coins, with the rest cut off: 12345 becomes
    // 123. Chips are shown as stored.
    const auto text = [&](int64 stored) { return engine::NumberText(chips ? stored : stored / 100, "#,0"); };
    _portrait->SetAvatar(record.img_name);
    _portrait->SetFrame(record.frame_idx, record.frame_lv);
    _portrait->DisplayNationalFlag(record.flag);
    _textNickname->Set(record.nickname);
    _portrait->SetUserBadge(record.user_label, "#ffffff", _textNickname);
    _imageCurrency->Set("100.currency_icons", chips ? "icon_pokerchip" : "icon_coin");
    _textAmount->Set(text(record.send_gold));
    // A fee stands in brackets, and no fee is a plain 0. The test looks at the stored value, so a
    // gold fee of 50 shows as (0).
    _textFee->Set(record.send_gold_fee == 0 ? "0" : "(" + text(record.send_gold_fee) + ")");
    // A date that can't be read leaves both date and time empty.
    const auto sent = engine::ReadDate(record.send_date);
    _textDate->Set(sent ? engine::DateText(engine::ToLocal(*sent), "yyyy.MM.dd") : "");
    _textTime->Set(sent ? engine::DateText(engine::ToLocal(*sent), "HH:mm") : "");
}

void InBoxPage_TransferHistory::OnCreated() {
    _list->View().Init(0, this, &InBoxPage_TransferHistory::OnGetItemByIndex);
    _list->PageWanted.Add(this, &InBoxPage_TransferHistory::Ask);
    _list->RenewWanted.Add(this, &InBoxPage_TransferHistory::Ask);
    _tagGroup->Changed.Add(this, &InBoxPage_TransferHistory::Load);
    // On PCs the player sends from above this page.
    lobby::TransferEnded.Add(this, [this](const packets::P_Gold_Transfer_RES&) { Ask(); });
}

void InBoxPage_TransferHistory::OnFirstRun() {
    _tagGroup->SetTags({"common_all", "tootip_coin_title", "tootip_chip_title"});
    Load(0);
}

// The tag passed in isn't needed, because Ask reads the chosen one from the group.
void InBoxPage_TransferHistory::Load(int) {
    list_data.clear();
    _list->Restart();
    Ask();
}

void InBoxPage_TransferHistory::Ask() {
    packets::P_Gold_Transfer_History_REQ request;
    request.currency_type = kCurrencies[size_t(_tagGroup->Chosen())];
    const auto take = [this](const packets::P_Gold_Transfer_History_RES* reply) {
        Accepted(reply) ? UpdateInfo(reply->list_data) : _list->ShowFailure();
    };
    // One slot holds the question, so a new one takes the place of the last. It is quiet when rows
    // are already on show; after Load there are none, so it isn't.
    asking_.Restart(*this, session::AskInTurn(request, take, {.quiet = !list_data.empty()}));
}

void InBoxPage_TransferHistory::UpdateInfo(const packets::List<packets::_s_transfer_history>& list) {
    list_data = list;
    // The count has to come from list_data itself, because the rows are looked up there by index.
    _list->ShowRows(list_data.size(), false);
}

engine::Ref<engine::Object> InBoxPage_TransferHistory::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("Item_Inbox_CoinTransferHistory");
    row->SetName(fmt::format("transfer_{}", index));
    row->Get<Item_Inbox_CoinTransferHistory>()->Set(list_data.at(size_t(index)));
    return row;
}

}  // namespace social
