/*
 * Fills three kinds of rows: a buy-in to choose, a game to enter and a time attack target. Their
 * fill methods write the texts, keep what a later click needs and switch the object on last. The
 * choice rows report a click through the callback they were given, while the game row goes to its
 * table itself, behind a click guard.
 */
#include "lobby/tournament_rows/spin_and_go_items.h"

#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "engine/ui/container.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"
#include "tournament/model/spin_and_go_manager.h"

namespace lobby {

void gridItem_SpinAndGoListItem::Set(int64_t buyin, int64_t maxPrize, int32_t pngNumber,
                                     engine::Ref<engine::ToggleGroup> group, OnEventSelect eventSelect) {
    _textBuyin->Set(GoldUnitText(buyin));
    _textPrize->Set(GoldUnitText(maxPrize));
    _buyin = buyin;
    _pngNumber = pngNumber;
    _toggle->SetGroup(group);
    _eventSelect = std::move(eventSelect);
    GetObject().SetActive(true);
}

// The row that goes off reports nothing, or the list would take it for the choice.
void gridItem_SpinAndGoListItem::OnClick() {
    // Runs for both directions of the toggle. The row that goes off has to shrink from 160 to 87,
    // so this stands before the check that keeps it from reporting.
    engine::Cell::Of(GetObject()).SetSize({-1, _toggle->On() ? 160.f : 87.f});
    // The local copy keeps the callback alive even if the list answers by calling Set on this row,
    // which replaces _eventSelect.
    if (const auto select = _eventSelect; select && _toggle->On()) select(_buyin, _pngNumber);
}

void gridItem_SpinAndGoPlayListItem::OnCreated() { CoverWhileComing(_textTitle, _itemData); }

void gridItem_SpinAndGoPlayListItem::SetItemInfo(const packets::_s_list_info& item, bool isMypng) {
    using engine::Terms;
    // Must come before the assignment, as it needs the old id. A refresh of the same game leaves a
    // taken guard taken.
    if (item.tournament_id != _itemData.tournament_id) guard_.Clear();
    _itemData = item;
    _textTitle->Set(item.name);
    _textUserCount->Set(std::to_string(item.sng_player_cnt) + Terms::Text("sys_notices_mans"));
    // The price shown includes the fee: 1000 and 100 appear as 1100. With a buy-in of 0 the text
    // is empty, whatever the fee.
    _textBuyIn->Set(item.buyin > 0 ? Terms::Text("common_buy-in") + " " +
                                         GoldUnitText(engine::CappedSum(item.buyin, item.fee))
                                   : "");
    // Relies on the order of _e_state: each state that compares below play counts as waiting.
    _textPrizePool->Set(item.state < packets::tour::_e_state::play
                            ? Terms::Text("common_wait")
                            : Terms::Text("common_prize") + " " + GoldUnitText(item.prize_pool));
    _textState->SetTerm("mtt_list_enter");
    _textState->Show(isMypng);
    GetObject().SetActive(true);
}

void gridItem_SpinAndGoPlayListItem::OnClick() {
    // The guard isn't released here. OnHidden does that, or SetItemInfo when the row gets another
    // game.
    if (guard_.Take())
        EnterTable(
            {packets::_e_si_no::HO_TOURNEY, _itemData.gs_no, _itemData.tournament_id, _itemData.table_no});
}

void gridItem_SpinAndGoTimeAttackListItem::Set(int32_t index, int64_t targetRankingPoint, int64_t reward,
                                               int32_t timeAttackNumber, OnEventSelect eventSelect) {
    _index = index;
    _timeAttackUniqueNumber = timeAttackNumber;
    _eventSelect = std::move(eventSelect);
    _textTargetRankingPointValue->Set(tournament::SpinAndGoManager::DisplayRankingPoint(targetRankingPoint) +
                                      "Pts");
    _textRewardValue->Set(GoldUnitText(reward));
    SetIcon(index);
    // Each call checks the row again by its index alone, so a choice made earlier must be put back
    // with SetCheck afterwards.
    SetCheck(index == 0);
    GetObject().SetActive(true);
}

void gridItem_SpinAndGoTimeAttackListItem::SetIcon(int32_t index) {
    // Picture names count from 1, the index from 0: index 0 takes gold1.
    _imageCurrency->Set("027.spinandgo", "gold" + std::to_string(index + 1));
}

void gridItem_SpinAndGoTimeAttackListItem::SetCheck(bool check) {
    constexpr engine::Color kBlack{0, 0, 0}, kWhite{255, 255, 255}, kBrass{224, 187, 106};
    ShowPart(_goCheck, check);
    _imageBG->SetStyle(check ? "action-main" : "action");
    _textRewardValue->SetColor(check ? kBlack : kBrass);
    // The reward's value isn't in this list because it turns brass, not white, when unchecked.
    for (const auto& text : {_textTargetRankingPoint, _textTargetRankingPointValue, _textReward})
        text->SetColor(check ? kBlack : kWhite);
}

void gridItem_SpinAndGoTimeAttackListItem::OnClick() {
    // The click only reports. The check mark stays as it is until SetCheck is called.
    if (const auto select = _eventSelect) select(_index, _timeAttackUniqueNumber);
}

}  // namespace lobby
