// The lists of pick-and-go, which is also called spin-and-go: the buy-ins on offer, and the player's games.
// Each has a form for the phone and one for the PC lobby.
#pragma once

#include "lobby/tournament_rows/top_spiner.h"
#include "table/modes/png_time_attack.h"
#include "tournament/lists/sit_and_go/game_list.h"

namespace tournament {

// The buy-ins on offer, with the banner of the top spinners and the button of the time attack, if the layout
// has them.
class ChannelPage : public engine::Component {
public:
    using Channel = packets::_s_png_data;

    void NetworkProcessTableListInfo();
    void OnClose() { GetObject().SetActive(false); }

    void OnCreated() override;
    void OnShown() override;

protected:
    virtual void RefreshList() = 0;
    const Channel* Find(int32 pngNumber) const;
    // Meanwhile it stays the chosen one. Who presses the popup's button once more, after it has closed, would
    // choose another buy-in that lies there, and pay that.
    static bool IsBeingBought(int32 pngNumber);

    std::vector<Channel> _dataList;

private:
    engine::Ref<lobby::SpinAndGoTopSpinerBanner> _spinAndGoTopSpinerBanner;
    engine::Ref<ui::ListStatus> _status;
    EXPOSE(ChannelPage, _spinAndGoTopSpinerBanner, _status)
};

class PlayingPage : public GameList {
public:
    void SendRegistListReq();

protected:
    void Load() override { SendRegistListReq(); }
    EXPOSE(PlayingPage)
};

// --- The PC lobby's

// One channel is selected: the one that was asked for, the player's choice, or else the recommended one.
class PNG_ListPage_Channel : public ChannelPage {
public:
    void SetFocusedOptionNo(int32 n) { _focused_PNGOptionNo = n; }
    void Sort(SortKey key, bool idDescending);
    void ForgetSort() { order_.Forget(); }
    const Channel* Selection() const { return Find(_pngNumber); }
    void OnClickRegistButton();

    engine::Event<const Channel*> Selected;  // with each new list and each choice of the player
    engine::Event<> Chosen;                  // by the player

    void OnCreated() override;

private:
    void RefreshList() override;
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void Select(int index);
    void ApplyOrder();

    engine::Ref<engine::ListView> _loopListView;
    ChosenOrder order_;
    int32 _focused_PNGOptionNo = 0;
    int32 _pngNumber = 0;
    EXPOSE(PNG_ListPage_Channel, _loopListView)
};

// Its layout says selects="true".
class PNG_ListPage_InProgress : public PlayingPage {
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, const Game& game, int index) override;
    void MarkRow(engine::Object& row, int selected_index) override;
    EXPOSE(PNG_ListPage_InProgress)
};

}  // namespace tournament
