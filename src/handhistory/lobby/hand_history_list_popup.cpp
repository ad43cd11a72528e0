/*
 * Lists the hands of one game, loaded in pages from the hand-history service. ShowPopup empties
 * the state and requests page 1; OnPage turns the records into hands, and ShowPage shows them and
 * moves _page on. The list asks for further pages through PageWanted. A chosen hand goes to
 * _detailpanel where the layout has one, otherwise to a popup of its own. request_ numbers the
 * requests, so that only the latest one's reply is used.
 */
#include "handhistory/lobby/hand_history_list_popup.h"

#include "app/account/account_manager.h"
#include "app/config/form_post.h"
#include "app/game_kind.h"
#include "engine/base/log.h"
#include "handhistory/model/lobby_reply.h"
#include "handhistory/model/read_hand.h"
#include "handhistory/rows/summary_row.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_manager.h"

namespace handhistory {
namespace {

constexpr size_t kHandsOfPage = 10;
constexpr int kRingHands = 1, kTournamentHands = 2;  // operations of the service

}  // namespace

void HandHistoryListPopup::OnCreated() {
    BasePopupMonoBehaviour::OnCreated();
    _hands->View().Init(0, this, &HandHistoryListPopup::OnGetItemByIndex);
    _hands->PageWanted.Add(this, &HandHistoryListPopup::RequestPage);
}

void HandHistoryListPopup::OnHidden() {
    BasePopupMonoBehaviour::OnHidden();
    // Makes the number of a pending request outdated, so its reply is ignored once the popup is
    // hidden.
    ++request_;
}

void HandHistoryListPopup::ShowPopup(const GameRecord& data) {
    OpenEmpty(data);
    RequestPage();
}

void HandHistoryListPopup::ShowSample(const GameRecord& data, const std::vector<Hand>& hands) {
    OpenEmpty(data);
    for (const Hand& hand : hands) _datas.push_back(std::make_shared<Hand>(hand));
    ShowPage(false);
}

// The hands are cleared before the list restarts, since its rows are read from _datas. The panel
// is emptied too, as it may still show a hand of the previous game.
void HandHistoryListPopup::OpenEmpty(const GameRecord& data) {
    _data = data;
    _page = 1;
    _isCheckHistory = 0;
    _datas.clear();
    ShowPopup();
    _hands->Restart();
    if (_detailpanel) _detailpanel->Clear();
    _textTitle->Set(TitleText(data));
    _goPokerChipTag->Show(app::IsTableCurrencyPokerChip(data.si_no));
}

void HandHistoryListPopup::DisablePopup() {
    BasePopupMonoBehaviour::DisablePopup();
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::AOFUserDetail);
}

void HandHistoryListPopup::RequestPage() {
    app::FormFields fields{{"num1", std::to_string(_data.num_1)},
                           {"num2", std::to_string(_data.num_2)},
                           {"page_rows", std::to_string(kHandsOfPage)},
                           {"page", std::to_string(_page)}};
    const bool ring = IsRingGame(_data);
    // Only games other than ring games send si_no, and it goes in front of the other fields.
    if (!ring) fields.insert(fields.begin(), {"si_no", std::to_string(int(_data.si_no))});
    app::PostFormAsPlayer(app::WebService::handhistory, ring ? kRingHands : kTournamentHands,
                          std::move(fields), this, [this, request = ++request_](const app::FormReply& reply) {
                              if (request == request_) OnPage(reply);
                          });
}

void HandHistoryListPopup::OnPage(const app::FormReply& reply) {
    if (reply.outcome == app::FormReply::Outcome::Refused)
        engine::LogInfo("The hand-history service refused a page: {}", reply.result);
    // _page has not moved on at this point, so the next request asks for the same page again.
    if (!reply) return _hands->ShowFailure();
    const auto records = ReadHandRecords(*reply.json);
    const int64 viewer = app::AccountManager::Instance()->userNumber;
    for (const auto& record : records) {
        // Hands that were played meanwhile push earlier ones onto the next page.
        const auto is_same = [&](const auto& hand) { return hand->number == record.hand_no; };
        // If page 1 ended with hand 21 and one more hand was played since, page 2 starts with 21
        // again, and it is skipped here.
        if (std::ranges::none_of(_datas, is_same))
            _datas.push_back(std::make_shared<Hand>(ReadLobbyHand(record, _data.game_type, viewer)));
    }
    // Counts the records received, not the hands added: a page of ten with one repeated hand is
    // still full, and more may follow. If the last page has exactly ten, one more request finds it
    // empty.
    ShowPage(records.size() >= kHandsOfPage);
}

void HandHistoryListPopup::ShowPage(bool has_more) {
    _hands->ShowRows(_datas.size(), has_more);
    // The increment stands first in the condition so that it happens for each page shown. Only the
    // first page, and only with a panel, opens its first hand unasked.
    if (_page++ == 1 && _detailpanel && !_datas.empty()) ShowDetailPopup(0);
}

engine::Ref<engine::Object> HandHistoryListPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(_datas)) return {};
    const Hand& hand = *_datas[size_t(index)];
    const auto row = list.NewRow(_detailpanel ? "Item_HandHistory_summary_pc" : "Item_HandHistory_summary");
    row->SetName(fmt::format("item_handhistory_summary{}", index));
    row->Get<Item_HandHistory_summary>()->UpdateInfoLobby(
        hand, LobbySummaryType(hand, _data.is_bounty_tour), index, _isDisplayBB,
        [this](int32 clicked) { ShowDetailPopup(clicked); });
    if (const auto selectable = row->Get<Item_HandHistory_summary_pc>())
        selectable->OnOffSelect(index == _isCheckHistory);
    return row;
}

void HandHistoryListPopup::ShowDetailPopup(int index) {
    const HandOfGame shown{_datas.at(size_t(index)), TitleText(_data),   _data.si_no,
                           _data.currency,           _data.png_multiple, _data.is_bounty_tour};
    // Without a panel no row stays selected, so _isCheckHistory is left alone.
    if (!_detailpanel) return ShowHandHistoryDetailPopup(shown);
    _isCheckHistory = index;
    _detailpanel->SetDetailPanel(shown);
    for (const auto& [at, row] : _hands->View().ShownRows())
        row->Get<Item_HandHistory_summary_pc>()->OnOffSelect(at == index);
}

// Needs no new request: the rows on screen are filled again, and later ones read _isDisplayBB when
// they are made.
void HandHistoryListPopup::ToggleBB(bool isOn) {
    _isDisplayBB = isOn;
    _hands->View().RefreshShown();
}

}  // namespace handhistory
