// The two lists of sit-and-goes. Their rows are lobby::gridItem_SNGListItem.
#pragma once

#include "lobby/model/windowed_list.h"
#include "studio/variant.h"
#include "tournament/lists/sit_and_go/game_list.h"

namespace tournament {

class SNG_List : public GameList {
public:
    engine::Event<bool> BookmarkChanged;  // in a row

protected:
    explicit SNG_List(bool mine) : isMySNG(mine) {}
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, const Game& game, int index) override;
    void MarkRow(engine::Object& row, int selected_index) override;

private:
    bool isMySNG;
    std::string row_ = "gridItem_SNGListItem";  // the layout of a row
    EXPOSE(SNG_List, row_)
};

// Those that are open. The server pushes a window of them for as long as the list is shown.
class SNG_NormalList : public SNG_List {
public:
    SNG_NormalList() : SNG_List(false) {}

    void StartUpdateList();
    void StopUpdateList();
    void OnChangedLocalize();
    void OnClickLeaderBoardBtn();

    void OnCreated() override;
    void OnHidden() override { StopUpdateList(); }

protected:
    void Load() override { StartUpdateList(); }
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, const Game& game, int index) override;

private:
    void Ask(int start, int end);
    void slot_OnUpdateTableList(const studio::QNVariant& param);

    engine::Ref<engine::Object> _btn_leaderBoard;  // shown while there is one
    lobby::WindowedList<Game> _tournylists{
        *this, {.size = 40, .step = 10, .rest = 0.5}, [this](int start, int end) { Ask(start, end); }};
    bool _isUpdateList = false;
    EXPOSE(SNG_NormalList, _btn_leaderBoard, OnClickLeaderBoardBtn)
};

// Those that the player is in.
class SNG_MyList : public SNG_List {
public:
    SNG_MyList() : SNG_List(true) {}

protected:
    void Load() override;
    EXPOSE(SNG_MyList)
};

}  // namespace tournament
