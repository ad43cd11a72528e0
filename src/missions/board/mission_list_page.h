/*
 * Declares the page for one kind of mission, with its chest and the tooltip that tells what the
 * chest holds. The page owns the flow: it reads a MissionTrack from the board, passes it to the
 * tooltip and sets the chest's state from it. The chest only remembers which picture it shows, and
 * the page asks it for that state to decide what a click does.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "missions/board/period_clock.h"
#include "missions/model/mission_board.h"

namespace missions {

// The chest with the prize for all missions of a kind.
class MissionBox : public engine::Component {
public:
    // The order is that of the objects in _box, since the value serves as their index: ready shows
    // the fourth.
    enum class BoxType { close, opening, open, ready };

    void Set(BoxType type);
    BoxType Get() const { return _curType; }

private:
    std::vector<engine::Ref<engine::Object>> _box;  // by BoxType
    BoxType _curType = BoxType::close;
    EXPOSE(MissionBox, _box)
};

// What lies in the chest.
class MissionCheckToolTip : public engine::Component {
public:
    void Set(_e_mission_type type, const MissionTrack& track);

private:
    engine::Ref<engine::Text> _MainText;
    engine::Ref<engine::Object> _item, _done;
    EXPOSE(MissionCheckToolTip, _MainText, _item, _done)
};

// The missions of one kind, and how far the player has come with them.
class MissionListPage : public engine::Component {
public:
    // An unchecked cast: missionType has to be a valid mission type.
    _e_mission_type Type() const { return _e_mission_type(missionType); }
    void RefreshPage();  // from the MissionBoard

    void OnCreated() override;
    void OnHidden() override;

private:
    void OnClickCollectAll();
    void OnClickCheckMisson();
    void OnClickCloseToolTip();
    void OnClickRetry() { MissionBoard::Instance()->Load(); }
    void DrawPrize(const MissionTrack& track);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Text> _All_text, _remainTimeValue;
    engine::Ref<engine::Widget> _remainTime;
    engine::Ref<engine::Image> _fill;
    engine::Ref<engine::Object> _allbtnObj, _btn, _empty, _loading, _failed, _panel_ToolTip;
    engine::Ref<MissionBox> _box;
    engine::Ref<MissionCheckToolTip> _checkMission_ToolTip;
    int missionType = 1;
    // The pending call that collects the prize; 0 while no chest is opening.
    engine::CallId opening_ = 0;
    // Has to stay below the two refs it is given, as members are initialised in the order of their
    // declaration.
    PeriodClock clock_{*this, _remainTime, _remainTimeValue};
    EXPOSE(MissionListPage, _loopListView, _All_text, _remainTimeValue, _remainTime, _fill, _allbtnObj, _btn,
           _empty, _loading, _failed, _panel_ToolTip, _box, _checkMission_ToolTip, missionType,
           OnClickCollectAll, OnClickCheckMisson, OnClickCloseToolTip, OnClickRetry)
};

}  // namespace missions
