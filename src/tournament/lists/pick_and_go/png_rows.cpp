/*
 * Fills the rows of both pick-and-go lists and turns clicks into a selection or an action. The
 * base class takes the common figures and the list's callback; each kind of row adds its own data
 * and its double click. A click reports the row's index first, and then acts only if the row has
 * ended up as the selected one.
 */
#include "tournament/lists/pick_and_go/png_rows.h"

#include "app/bookmarks.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "lobby/model/recommendations.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace tournament {

void ItemBase_PNG::Fill(const Figures& figures, int index, bool isSelected, OnSelected callback) {
    _buyin = figures.buyin;
    _index = index;
    _callback_selected = std::move(callback);
    // Rows 1, 3 and 5 get the background. It is also turned off for even ones, in case the row was
    // filled for another index before.
    if (_img_background) _img_background->SetActive(index % 2 != 0);
    _text_TableName->Set(figures.name);
    _text_Buyin->Set(app::DisplayChipUnitText(figures.buyin, app::MoneyType::Gold));
    _text_Prize->Set(app::DisplayChipUnitText(figures.prize, app::MoneyType::Gold));
    _text_TableCnt->Set(std::to_string(figures.tables));
    _text_PlayUserCnt->Set(std::to_string(figures.players));
    SetSelected(isSelected);
}

void ItemBase_PNG::SetSelected(bool isSelected) {
    if (_obj_select) _obj_select->SetActive(isSelected);
}

void ItemBase_PNG::OnSelectItem() {
    // Called through a copy, because the selection may refill this row and replace the stored
    // callback while it is still running.
    if (const auto select = _callback_selected) select(_index);
    // Another row may have to stay the chosen one.
    const bool chosen = !_obj_select || _obj_select->ActiveInTree();
    // Exactly 2, so a third quick click doesn't act again. A row without a selection mark counts
    // as chosen.
    if (const auto button = GetObject().Get<engine::Button>(); chosen && button && button->ClickCount() == 2)
        OnDoubleClick();
}

// --- A buy-in on offer

void Item_PNG_ChannelList::UpdateInfo(const packets::_s_png_data& data, int index, bool isSelected,
                                      OnSelected callback) {
    _pngNumber = data.png_option_no;
    Fill({data.name, data.buyin, data.png_maximum_prize, data.table_cnt, data.user_cnt}, index, isSelected,
         std::move(callback));
    // Compared at filling time, so a later recommendation shows only once the row is filled again.
    if (_objRecommend)
        _objRecommend->SetActive(_pngNumber == SpinAndGoManager::Instance()->_recommendChannelNo);
    if (_img_bookmarkOn)
        _img_bookmarkOn->SetActive(
            app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::PNG, std::to_string(_pngNumber)));
}

bool Item_PNG_ChannelList::GetRecoPNGInfo(std::string_view key) {
    return lobby::FindRecommendation(app::BOOKMARK_KIND::PNG, key) != nullptr;
}

void Item_PNG_ChannelList::OnDoubleClick() { ui::ShowSpinAndGoBuyinPopup(GetBuyin(), _pngNumber, false); }

void Item_PNG_ChannelList::OnChange_BookMark() {
    app::SoundManager::Instance()->PlaySound(37);
    // The icon follows the state that comes back rather than being flipped here.
    const bool on = lobby::ToggleBookmark(app::BOOKMARK_KIND::PNG, std::to_string(_pngNumber));
    if (_img_bookmarkOn) _img_bookmarkOn->SetActive(on);
}

// --- A game of the player's

void Item_PNG_InProgressList::UpdateInfo(const packets::_s_list_info& data, int index, bool isSelected,
                                         OnSelected callback) {
    // Kept as a copy, since the double click needs the server, tournament and table long after
    // this call.
    _data = data;
    // One game is one table, hence the fixed 1, and its players are those who remain.
    Fill({data.name, data.buyin, data.prize_pool, 1, data.remain_players}, index, isSelected,
         std::move(callback));
}

void Item_PNG_InProgressList::OnDoubleClick() {
    // Keeps repeated double clicks from entering twice. OnShown clears the guard, so the row works
    // again when the player comes back.
    if (guard_.Take())
        GoToTable({.game_server = _data.gs_no, .tournament = _data.tournament_id, .table = _data.table_no});
}

}  // namespace tournament
