#pragma once

#include <set>

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The player is still seated at more tables than can be open at once, and ticks those to go back to.
class LockListPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    // Ticks an entry, or takes its tick away. Refuses one more than there are table slots.
    bool ClickItem(int index);
    void OnBackKey() override { OnClickClose(); }

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void ShowCount();
    void OnClickConfirm();
    void OnClickClose();
    void OnConfirmSend(int returnCode);
    void OnCancel(int returnCode);

    engine::Ref<engine::Text> _textRecoveryCount;
    engine::Ref<engine::Object> _goConfirm;
    engine::Ref<engine::ListView> _scrollKRV;

    packets::List<packets::P_CONN_LockList> _locklists;
    std::set<int> _locklistChoice;  // places in _locklists; the rows are reused, and can't keep a tick
    EXPOSE(LockListPopup, _textRecoveryCount, _goConfirm, _scrollKRV, OnClickConfirm, OnClickClose)
};

class Item_LockList_TableInfo : public engine::Component {
public:
    void UpdateInfo(const packets::P_CONN_LockList& entry, int index, bool isCheck);
    bool IsCheck() const { return _imageCheckOn->GetObject().Active(); }
    void OnClickItem();

private:
    engine::Ref<engine::Text> _textGameType, _textStake, _textMTT_Time;
    engine::Ref<engine::Image> _goPokerChipIcon, _imageCheckOn;
    int _index = 0;
    EXPOSE(Item_LockList_TableInfo, _textGameType, _textStake, _textMTT_Time, _goPokerChipIcon, _imageCheckOn,
           OnClickItem)
};

}  // namespace lobby
