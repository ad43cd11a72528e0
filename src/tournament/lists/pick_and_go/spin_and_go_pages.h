// Pick-and-go on a phone.
#pragma once

#include "lobby/lists/hosts/multi_table_page.h"
#include "lobby/tournament_rows/spin_and_go_items.h"
#include "tournament/lists/parts/two_tab_block.h"
#include "tournament/lists/pick_and_go/png_lists.h"
#include "tournament/spin/game/pick_and_go_box.h"

namespace tournament {

// The player picks one of the buy-ins, and registers for it.
class SpinAndGoListPage : public ChannelPage {
public:
    // Does nothing while no buy-in is picked.
    void OnClickRegistButton();
    void OnCreated() override;

private:
    // Drops a pick that has gone or has a new price before the buttons are filled.
    void RefreshList() override;
    // Also puts the toggle back on the present pick when a tap is refused.
    void SetRecommendChannel();
    // For taps, which may be refused; OnSelect takes what it gets.
    void OnChosen(int64 buyin, int32 pngNumber);
    void OnSelect(int64 buyin, int32 pngNumber);

    engine::Ref<engine::ToggleGroup> _toggleGroup;
    std::vector<engine::Ref<lobby::gridItem_SpinAndGoListItem>> _spinAndGoListItem;  // one for each channel
    engine::Ref<PickAndGoBox> _pickBox;
    engine::Ref<engine::Button> _btnRegist;

    // Both are 0 when nothing is picked. The buy-in is kept beside the number so that a channel
    // whose price changed between two lists is noticed and not bought at the new price unawares.
    int64 _selectBuyin = 0;
    int32 _pngNumber = 0;
    EXPOSE(SpinAndGoListPage, _toggleGroup, _spinAndGoListItem, _pickBox, _btnRegist, OnClickRegistButton)
};

// Loading comes from PlayingPage; only the row is the phone's own.
class SpinAndGoPlayListPage : public PlayingPage {
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, const Game& game, int index) override;
    EXPOSE(SpinAndGoPlayListPage)
};

// A page of the lists of games.
class SpinAndGo_ListContainer : public TwoTabBlock, public lobby::MultiTablePage {
public:
    void OnPage();

    // The opening's details are not used: the container starts on the offers each time.
    void OpenPage(const lobby::ListOpening&) override { OnPage(); }
    void ClosePage() override { OnClose(); }
    void RefreshPage(lobby::ListPage) override;

private:
    // Both pages must be set in the layout, as they are used without a check.
    engine::Object& PageOf(bool mine) const override {
        return mine ? myList->GetObject() : normalList->GetObject();
    }

    engine::Ref<SpinAndGoListPage> normalList;
    engine::Ref<SpinAndGoPlayListPage> myList;
    EXPOSE(SpinAndGo_ListContainer, normalList, myList)
};

}  // namespace tournament
