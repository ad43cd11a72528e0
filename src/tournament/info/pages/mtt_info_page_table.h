/*
 * Declares the page of tables, which joins a windowed list to a panel for the players of one
 * table. The window asks for rows through AskFor, and a click on a row reaches the panel through
 * OnClickTableInfoItem.
 */
#pragma once

#include "lobby/model/windowed_list.h"
#include "tournament/info/panels/mtt_player_info_table.h"

namespace tournament {

// The running tables. Choosing one shows its players.
class MTT_InfoPage_Table : public InfoPage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    void Req_End() override;
    // The state chooses between the two empty notices, so they are worked out again here without
    // waiting for a push.
    void OnProgress() override { ShowGroups(); }
    void ShowGroups();
    void Resume() override { tablelists.AskAgain(); }
    void AskFor(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClickTableInfoItem(const packets::P_MTT_Table_Change& table);

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Widget> group_noTable, group_EndTable, group_TableList;
    engine::Ref<engine::Text> _textTotal;
    engine::Ref<MTT_PlayerInfo_Table> _mtt_playerInfo_Table;

    lobby::WindowedList<packets::P_MTT_Table_Change> tablelists{
        *this, {.size = 60, .step = 15, .rest = 1}, [this](int start, int end) { AskFor(start, end); }};
    // Big blind of the latest push, handed to the rows and to the player panel.
    int64 currentBigblind = 0;
    // Tells an empty answer from none at all.
    bool has_come_ = false;
    EXPOSE(MTT_InfoPage_Table, _looplist_Main, group_noTable, group_EndTable, group_TableList, _textTotal,
           _mtt_playerInfo_Table)
};
using PC_MTT_InfoPage_Table = MTT_InfoPage_Table;

}  // namespace tournament
