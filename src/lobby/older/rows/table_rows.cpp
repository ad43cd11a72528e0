/*
 * Fills the full-width rows for tables, groups and all-in-or-fold groups, and decides where a
 * click on each leads. Groups pass through MarkedRingRow::Fill, which adds the selection and the
 * bookmark to what RingRow shows. Each row's Enter then chooses between a seat at a table, a
 * random table of the group, the list of tables and a popup, from what the row was last filled
 * with.
 */
#include "lobby/older/rows/table_rows.h"

#include "app/bookmarks.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/model/recommendations.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"

namespace lobby {

void MarkedRingRow::Fill(const Group& group, RowOptions options, int index, bool isSelected) {
    UpdateInfo(group, std::move(options));
    _index = index;
    SetSelected(isSelected);
    // Some games have no kind of bookmark; their rows show the mark as off and can't toggle it.
    const auto kind = ServiceOf(group.si_no).bookmark;
    ShowPart(_img_bookmarkOn,
             kind && app::Bookmarks::Instance()->isBookMaked(*kind, std::to_string(group.game_option_No)));
}

void MarkedRingRow::SetSelected(bool isSelected) { ShowPart(_obj_select, isSelected); }

void MarkedRingRow::OnSelectItem() {
    // Calls a copy, so the row's own callback may be replaced while it runs. Without a callback
    // nothing happens.
    if (const auto select = callback_selected) select(_index);
}

void MarkedRingRow::OnChange_BookMark() {
    app::SoundManager::Instance()->PlaySound(37);
    // The mark follows what ToggleBookmark returns, so the list needn't be filled again.
    if (const auto kind = ServiceOf(GetGroup().si_no).bookmark)
        ShowPart(_img_bookmarkOn, ToggleBookmark(*kind, std::to_string(GetGroup().game_option_No)));
}

// --- Tables

void gridItem_TableList_TableItem::UpdateInfo(const Table& table, bool isShowInfo,
                                              std::function<void(const Table&)> onClickTableInfoItem,
                                              bool isRecommend) {
    // Remembers which overload filled the row, since Enter reads a table in one case and a group
    // in the other.
    shows_table_ = true;
    ShowPart(_goContent, true);
    // Named with its class because the overloads declared here hide those of RingRow.
    RingRow::UpdateInfo(table, isRecommend, std::move(onClickTableInfoItem));
    SetSelected(isShowInfo);
}

void gridItem_TableList_TableItem::UpdateInfo(const Group& group, RowOptions options, int index,
                                              bool isSelected) {
    shows_table_ = false;
    ShowPart(_goContent, true);
    Fill(group, std::move(options), index, isSelected);
}

void gridItem_TableList_TableItem::ShowPlaceholder() { ShowPart(_goContent, false); }

void gridItem_TableList_TableItem::ShowIcon() { ShowByBits(_goIcon, _listitem.icon); }

void gridItem_TableList_TableItem::Enter() {
    if (shows_table_) {
        // Leads to exactly this table, while a group below leaves the choice of the table open.
        EnterTable({_listitem.si_no, _listitem.gs_no, 0, _listitem.table_no});
        return;
    }
    const Group& group = GetGroup();
    // Only HO_SECOND goes on to its list of tables, and only with a free place; the other games
    // join at random.
    if (group.si_no != app::Game::HO_SECOND)
        return EnterRingGame(group.si_no, group.game_option_No, FreeChannel::random_join);
    if (HasFreePlace()) ShowTables();
}

// --- All-in or fold

void item_Tablelist_AOF::UpdateInfo(const Group& listitem, Delegate_OnClickAOFGroupItem onClickGroupItem,
                                    bool isRecommend, int64_t accumulate_prize, int index, bool isSelected) {
    // Worked out once, so the click reports the same share that the row shows.
    const int64_t share = app::Calc_jackpot_prize(listitem.jackpot_prize_rate, accumulate_prize);
    // RingRow's callback knows only the group, so the share is added here. An empty callback is
    // allowed and does nothing.
    const auto on_group = [share, tell = std::move(onClickGroupItem)](const Group& group) {
        if (tell) tell(group, share);
    };
    Fill(listitem, {isRecommend, 0, accumulate_prize, on_group}, index, isSelected);
    _text_QuillpotPrize_value->Set(
        app::DisplayChipPirzeText(share, ServiceOf(listitem.si_no).money, true, false));
    // A group without a jackpot rate has no share to show.
    _text_QuillpotPrize_value->Show(listitem.jackpot_prize_rate > 0);
}

void item_Tablelist_AOF::Enter() {
    if (!HasFreePlace()) return;
    const Group& group = GetGroup();
    // The order matters: games for poker chips list their tables in any process, and only the
    // others depend on isMultiClient. Where that is false, a popup comes first; where it is true,
    // the player joins at random.
    if (ServiceOf(group.si_no).ForPokerChips()) return ShowTables();
    if (!app::ProcessRole::isMultiClient) return ShowOpenMultiTablePopup(group);
    EnterRingGame(group.si_no, group.game_option_No, FreeChannel::random_join);
}

}  // namespace lobby
