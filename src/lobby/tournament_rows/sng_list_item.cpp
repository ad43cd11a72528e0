/*
 * Fills one row of the sit and go list and carries out its taps. SetItemInfo copies the entry, and
 * the buttons later work from that copy. The same row serves the general list and the player's own
 * games, which differ in texts, counts and visible parts. A row without data shows only its
 * placeholder until an entry comes.
 */
#include "lobby/tournament_rows/sng_list_item.h"

#include "app/bookmarks.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "lobby/model/recommendations.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"
#include "ui/openers/games.h"

namespace lobby {

using engine::Terms;

// The cover keeps a reference to _itemData, so that member must be assigned in place, as
// SetItemInfo does. The cover then follows whichever tournament the row holds.
void gridItem_SNGListItem::OnCreated() { CoverWhileComing(_textNoBuyInText, _itemData); }

void gridItem_SNGListItem::SetItemInfo(const packets::_s_list_info& item, bool isMySNG, int index,
                                       bool isSelected, std::function<void(int)> callback_selected,
                                       std::function<void(bool)> callback_bookMarkOn) {
    // A push fills the rows again at any time, also between the two taps of a double one.
    if (item.buyin != _itemData.buyin || item.reg_players != _itemData.reg_players) guard_.Clear();
    // Comes after the comparison above, which needs the old entry.
    _itemData = item;
    _index = index;
    // Callbacks are replaced on each fill, so a row used again without them does not call the
    // former owner.
    _callback_selected = std::move(callback_selected);
    _callback_bookMarkOn = std::move(callback_bookMarkOn);
    SetSelected(isSelected);

    _textTitle->Set(item.name);
    _imagePrize->Set("00.common", "tourney_" + std::to_string(item.icon_type));
    ShowPart(_goBuyInText, !isMySNG);
    ShowPart(_btn_Detail, !isMySNG);
    _textNoBuyInText->SetTerm(isMySNG ? "mtt_list_enter" : "sys_notices_canregist");
    _textUserCount->Set(std::to_string(isMySNG ? item.remain_players : item.sng_player_cnt));
    // The multi client shows bare amounts. The prize below tests the same caption to leave out its
    // own word.
    const std::string caption = app::ProcessRole::isMultiClient ? "" : Terms::Text("common_buy-in") + " ";
    // The price is buy-in plus fee, so 1000 and 100 show as 1100. A buy-in below 1 counts as free,
    // whatever the fee.
    _textBuyIn->Set(item.buyin < 1 ? Terms::Text("Freeroll")
                                   : caption + GoldUnitText(engine::CappedSum(item.buyin, item.fee)));
    _textPrizePool->Set((caption.empty() ? "" : Terms::Text("common_prize") + " ") +
                        GoldUnitText(item.prize_pool));
    // The comparison serves as the index: 9 seats give 1 and show the second icon, any other
    // number gives 0 and the first.
    ShowOnly({_go6PlayerIcon, _go9PlayerIcon}, item.reg_players == 9);
    _textSeats->Set(std::to_string(item.reg_players));
    // Each bit shows one icon, so 5 shows the first and the third.
    ShowByBits(_goIcon, item.icon);

    const Recommendation* suits = RecommendedFor(packets::_e_si_no::HO_TOURNEY);
    // Compares the buy-in without the fee.
    ShowPart(obj_Recommend, suits && suits->min_buyin == item.buyin);
    // Bookmarks are kept by buy-in and not by tournament, so all rows with the same buy-in share
    // one.
    ShowPart(_img_bookmarkOn,
             app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::SNG, std::to_string(item.buyin)));
    ShowPart(_goContent, true);
    GetObject().SetActive(true);
}

void gridItem_SNGListItem::ShowPlaceholder() {
    // The former entry stays in _itemData; only its content is hidden.
    ShowPart(_goContent, false);
    GetObject().SetActive(true);
}

// True becomes opacity 1 and false 0.
void gridItem_SNGListItem::SetSelected(bool isSelected) { _canvasGroup_select->SetOpacity(isSelected); }

void gridItem_SNGListItem::OnSelectItem() {
    // Calls a copy, because the callback may fill this row again and replace the member.
    if (const auto select = _callback_selected) select(_index);
}

void gridItem_SNGListItem::OnClickInformation() {
    ui::ShowSNGInformationPopup(std::make_shared<const packets::_s_list_info>(_itemData));
}

void gridItem_SNGListItem::OnClickRegister() {
    // A second tap does nothing until the guard lets go, or until a fill with another buy-in or
    // seat count clears it.
    if (guard_.Take())
        EnterTable({_itemData.si_no, _itemData.gs_no, _itemData.tournament_id, _itemData.table_no});
}

void gridItem_SNGListItem::OnChange_BookMark() {
    app::SoundManager::Instance()->PlaySound(37);
    // The toggle returns the new state, which both the mark and the callback use.
    const bool marked = ToggleBookmark(app::BOOKMARK_KIND::SNG, std::to_string(_itemData.buyin));
    ShowPart(_img_bookmarkOn, marked);
    if (const auto tell = _callback_bookMarkOn) tell(marked);
}

}  // namespace lobby
