/*
 * Fills one row of the ring-game list and answers its clicks. UpdateInfo hands the row its group,
 * and the handlers later read that group back through GetGroup(). The star is drawn from what
 * Bookmarks holds, not from the click, and the enter button depends on whether the group's service
 * plays for poker chips.
 */
#include "pc/lobby/tables/item_ring_game_list_pc.h"

#include "app/bookmarks.h"
#include "commands/boxes.h"
#include "lobby/model/table_entry.h"
#include "pc/lobby/bookmarks/bookmark_info.h"

namespace pc {

using app::Bookmarks;

void Item_RingGameList_PC::OnCreated() {
    RingRow::OnCreated();
    _btn_bookMark->Init([this](bool wanted) { OnChange_BookMark(wanted); });
}

void Item_RingGameList_PC::UpdateInfo(const lobby::Group& group, lobby::RowOptions options, bool isSelected,
                                      std::function<void(const lobby::Group&)> callback_selected) {
    // The base takes the group first, because ShowBookmark below reads it through GetGroup().
    UpdateInfo(group, std::move(options));
    _callback_selected = std::move(callback_selected);
    _text_enter->SetTerm(lobby::ServiceOf(group.si_no).ForPokerChips() ? "pc_tables_tables"
                                                                       : "ringlist_join");
    SetSelected(isSelected);
    ShowBookmark();
}

void Item_RingGameList_PC::SetSelected(bool isSelected) {
    GetObject().Get<engine::Surface>()->SetStyle(isSelected ? "pc-row-selected" : "pc-row");
}

void Item_RingGameList_PC::OnSelectItem() {
    // Copies, because the list fills this row anew meanwhile.
    if (const auto select = _callback_selected) select(lobby::Group(GetGroup()));
}

// For poker chips the player picks a table.
void Item_RingGameList_PC::Enter() {
    // Any other service skips the choice of a table and joins with random_join.
    if (!lobby::ServiceOf(GetGroup().si_no).ForPokerChips())
        return lobby::EnterRingGame(GetGroup().si_no, GetGroup().game_option_No,
                                    lobby::FreeChannel::random_join);
    if (lobby::HasFreePlace()) ShowTables();
}

void Item_RingGameList_PC::OnChange_BookMark(bool wanted) {
    const auto kind = lobby::ServiceOf(GetGroup().si_no).bookmark;
    if (!kind) return;
    const std::string key = std::to_string(GetGroup().game_option_No);
    // Removing doesn't look for the section, so a bookmark whose section is gone can still be
    // taken off.
    if (!wanted)
        Bookmarks::Instance()->Remove_BookMarkData(*kind, key);
    else if (BookmarkKind::Of(*kind).FindSection(key))  // or the bookmark bar would throw it out again
        Bookmarks::Instance()->RegistBookMarkData(*kind, key);
    else
        commands::TellTerm("pc_pavorite_error");
    // Drawn anew from the stored bookmarks, so a star that was refused goes off again.
    ShowBookmark();
}

void Item_RingGameList_PC::ShowBookmark() {
    const auto kind = lobby::ServiceOf(GetGroup().si_no).bookmark;
    _btn_bookMark->SetBookmarkButton(
        kind && Bookmarks::Instance()->isBookMaked(*kind, std::to_string(GetGroup().game_option_No)));
}

}  // namespace pc
