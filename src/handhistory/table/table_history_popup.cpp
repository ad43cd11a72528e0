/*
 * Keeps a popup's own copy of a table's finished hands and shows one of them at a time. Each fixed
 * frame looks for new hands in the table's list; the first ones found bring up the newest hand,
 * later ones only change the paging controls. Paging in either derived class ends in
 * CheckShowHistory, which reads the record on its first showing, updates the controls and draws.
 * _historyList and read_ run in parallel, so an index means the same hand in both.
 */
#include "handhistory/table/table_history_popup.h"

#include <fmt/format.h>

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/draw/styles.h"
#include "handhistory/model/read_hand.h"
#include "table/model/table_info.h"
#include "table/model/tournament_joints.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/buttons/icon_button.h"

namespace handhistory {
namespace {

using TourType = packets::tour::_e_tour_type;

const ui::PopupClass<HandHistoryPopup_new> phone_history_row(ui::PopupType::HandHistory);
// Shares its popup type with the phone's class, and is told apart by the name of its screen.
const ui::PopupClass<HandHistoryPopup_new_pc> pc_history_row(
    ui::PopupType::HandHistory, "popup_instantiate_fullscreen_HandHistory_new_pc");

orvane::ScreenShotManager::Hand GameOf(const table::TableInfo& table) {
    constexpr int kSitAndGoSeats = 6;
    // A sit-and-go counts the buy-ins of all six seats: a value of 5,000 becomes 30,000, and is
    // written as 300 after the division by 100 below.
    const int64 buy_in = table.mTourBuyinValue * (table.mTourType == TourType::sng_game ? kSitAndGoSeats : 1);
    const bool chips =
        table.mMoneyType == app::MoneyType::Poker_Chip || table.mTourType == TourType::mtt_game_poker_chip;
    return {.game = table.mSiNumber,
            .tournament = table.mTourType,
            .money = chips ? packets::_e_currency::poker_chip : packets::_e_currency::gold,
            .buy_in = app::GetKRVMoneyEN(buy_in / 100),
            .multiple = table.mSngMultiple};
}

}  // namespace

std::string StakesText(const Hand& hand) {
    return fmt::format("{}/{}", app::GetChipsUnit(hand.small_blind), app::GetChipsUnit(hand.big_blind));
}

std::string HistoryTitle(const table::TableInfo& table, const Hand& hand) {
    if (table.mTourName.empty())
        return hand.broken ? table.mName : fmt::format("{}({})", table.mName, StakesText(hand));
    if (table::IsMultiTable(table.mTourType)) return table.mTourName;
    // The last word of a single table's name is its number.
    const std::string name = table.mTourName.substr(0, table.mTourName.rfind(' '));
    if (table.mTourType != TourType::png_game) return name;
    return fmt::format("{} {}x{}", engine::Terms::Text("common_png"), name, table.mSngMultiple);
}

bool TableHistoryPopup::Fill() {
    _tableInfo = Table();
    if (!_tableInfo) return false;
    // Emptied before TakeNewHands, which takes an empty list as the sign to show the newest hand.
    // With _curCount at -1 no valid index counts as shown already.
    _historyList.clear();
    read_.clear();
    _curCount = -1;
    _goNoDataUI->SetActive(true);
    _goHandHistory->SetActive(false);
    _textTitle->Clear();
    _textRoomNum->Clear();
    // Needed here as well, because TakeNewHands returns before it touches the controls when the
    // table has no finished hand.
    SetButtonState();
    TakeNewHands();
    return true;
}

// The record of a hand comes while the table is still showing its end, which it mustn't give away.
bool TableHistoryPopup::IsOver(const packets::P_Hnd_Hst_Data& hand) const {
    return _tableInfo->mState == packets::_e_table_state_t{} || hand.stage_no != _tableInfo->mHandNumber;
}

// The table forgets its oldest hands. Those that the player can see here stay.
void TableHistoryPopup::TakeNewHands() {
    if (!_tableInfo) return;
    const int32 before = Count();
    for (const packets::P_Hnd_Hst_Data& hand : _tableInfo->mHandHistoryList)
        if ((_historyList.empty() || hand.stage_no > _historyList.back().stage_no) && IsOver(hand))
            _historyList.push_back(hand);
    if (Count() == before) return;
    // The new places hold null, which means not read yet.
    read_.resize(_historyList.size());
    if (before > 0) return SetButtonState();
    _goNoDataUI->SetActive(false);
    _goHandHistory->SetActive(true);
    CheckShowHistory(Count() - 1);
}

void TableHistoryPopup::CheckShowHistory(int32 index) {
    if (index < 0 || index >= Count() || index == _curCount) return;
    // Set before SetButtonState, which reads it through Current().
    _curCount = index;
    if (!read_[index])
        read_[index] = std::make_shared<const Hand>(ReadTableHand(
            _historyList[index], int32(_tableInfo->mSiNumber), app::AccountManager::Instance()->userNumber));
    SetButtonState();
    DrawHand(read_[index], *_tableInfo);
}

void TableHistoryPopup::DrawHand(const std::shared_ptr<const Hand>& hand, const table::TableInfo& table) {
    const std::string title = HistoryTitle(table, *hand);
    _textTitle->Set(title);
    _textRoomNum->Set(table::IsMultiTable(table.mTourType)
                          ? fmt::format("{}({})", table.mTourIndex, hand->table_number)
                          : hand->table_number);
    _sheet->Draw({hand, title, table.mTourIsBountyTounament, mGCKey, GameOf(table)});
}

void HandHistoryPopup_new::OnValueChanged() {
    // The slider counts from 1 and the hands from 0, so a value of 3 shows index 2. Changes that
    // SetButtonState makes itself are passed over.
    if (!setting_slider_) CheckShowHistory(int32(_sliderStage->Value()) - 1);
}

void HandHistoryPopup_new::SetButtonState() {
    // Without hands Current() is -1, which gives "0/0".
    _textPageCount->Set(fmt::format("{}/{}", Current() + 1, Count()));
    ui::SetIconInteractable(_buttonLeft, Current() > 0);
    ui::SetIconInteractable(_buttonRight, Current() + 1 < Count());
    _sliderStage->Show(Count() > 1);
    // A new range reports the value that it cuts down.
    setting_slider_ = true;
    // At least 1, so that an empty list doesn't turn the range into 1 to 0.
    _sliderStage->SetRange(1, std::max(Count(), 1));
    _sliderStage->SetSilent(Current() + 1);
    setting_slider_ = false;
}

// The hand that is shown is the one nearest to where the player came from.
void HandHistoryPopup_new_pc::GoToPage(int32 page) {
    // Forward lands on a page's first hand, back on its last: from page 0 to 1 shows index 5, from
    // page 2 to 1 shows index 9. A page outside the list gives an index that CheckShowHistory
    // ignores, such as -1 for page -1.
    if (page != Page()) CheckShowHistory(page * kPerPage + (page < Page() ? kPerPage - 1 : 0));
}

// Without hands Page() and LastPage() are both 0, since -1 / 5 is cut towards zero, and so the
// arrows are hidden.
void HandHistoryPopup_new_pc::SetButtonState() {
    _goLayout->SetActive(Count() > 0);
    for (const auto& older : {_goFirstBtn, _goLeftBtn}) older->SetActive(Page() > 0);
    for (const auto& newer : {_goRightBtn, _goLastBtn}) newer->SetActive(Page() < LastPage());
    int32 index = Page() * kPerPage;
    for (const auto& label : _textHandNum) {
        const auto key = label->GetObject().GetAbove<engine::Button>();
        key->Show(index < Count());
        key->SetStyle(index == Current() ? "key-selected" : "key");
        label->SetColor(engine::Styles::Color(index == Current() ? "brass" : "soft"));
        // Raised before it is written, because the labels count from 1. With 12 hands the last
        // page writes 11 and 12, and the keys after them are hidden.
        label->SetNumber(++index);
    }
}

}  // namespace handhistory
