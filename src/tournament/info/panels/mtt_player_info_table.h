/*
 * Declares a panel that streams the players of one table and offers to open it. Set picks the
 * table and shows the panel; the private overrides then start and end the server's stream, and
 * each accepted push refreshes the stored players that the rows are drawn from.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "tournament/info/pages/info_page.h"

namespace tournament {

// The players at one table of a tournament, and the way to watch it. It covers its parent.
class MTT_PlayerInfo_Table : public StreamView {
public:
    // Fills the head and shows the panel.
    void Set(const InfoSubject& subject, const packets::P_MTT_Table_Change& table, int64 bigBlind);
    bool IsMyTable() const;
    // Hiding also ends the stream, so Set calls this before it takes another table.
    void OnClickTableInfo() { GetObject().SetActive(false); }

    void OnCreated() override;

private:
    bool Begin() override;
    void Req_End() override;
    void slot_OnUpdateList(const studio::QNVariant& bag);
    void ShowHead(int32 players, int64 smallest, int64 largest);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClickOpenTable();

    engine::Ref<engine::Text> _textTableNumber, _textPlayerCount, _textLargestStack, _textSmallestStack;
    engine::Ref<engine::Button> _btn_enter;
    engine::Ref<engine::ListView> _looplist_Players;
    engine::Ref<engine::Widget> _img_bountyBg;

    // Together with _tableNumber this addresses the requests and filters the pushes.
    InfoSubject subject_;
    int32 _tableNumber = 0;
    // Comes from Set at first, then from each accepted push.
    int64 _currentBigBlind = 0;
    packets::List<packets::P_Table_user_info> _listUserInfo;
    engine::ClickGuard guard_;
    EXPOSE(MTT_PlayerInfo_Table, _textTableNumber, _textPlayerCount, _textLargestStack, _textSmallestStack,
           _btn_enter, _looplist_Players, _img_bountyBg, OnClickOpenTable, OnClickTableInfo)
};

}  // namespace tournament
