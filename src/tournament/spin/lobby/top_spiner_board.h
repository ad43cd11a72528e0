#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "net/packets/lobby/shared/rankings.h"
#include "ui/widgets/parts/list_status.h"

namespace tournament {

// The games with the highest multiples of one week or month, with the way to earlier ones. It asks for a
// further page at the end of the list, until a page brings nothing.
class TopSpinerBoard : public engine::Component {
public:
    enum DateType { Weekly = 1, Monthly = 2 };
    void SetList(DateType type);  // begins with the period that runs

    // The server has added rows to SpinAndGoManager's list.
    inline static engine::Event<> RowsArrived;

    void OnCreated() override;

private:
    using Schedule = packets::_s_png_top_spiner_scheduler_data;
    const packets::List<Schedule>& Schedules() const;  // the newest first
    void ShowSchedule(int index);
    void SendTopSpinerList();
    void RefreshList();
    engine::Routine DoUpdateTime();

    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnReachedBoundary(engine::Edge edge);
    void OnValueChangeWeeklyToggle(bool on);
    void OnValueChangeMonthlyToggle(bool on);
    void OnClickPrev() { ShowSchedule(_schedulIndex + 1); }
    void OnClickNext() { ShowSchedule(_schedulIndex - 1); }

    engine::Ref<engine::ListView> _loopList_Main;
    engine::Ref<engine::Text> _textDate, _textLeftTime;
    engine::Ref<engine::Toggle> _toggleWeekly, _toggleMonthly;
    engine::Ref<engine::Object> _buttonPrev, _buttonNext;
    engine::Ref<ui::ListStatus> _status;

    DateType _dateType = Weekly;
    int _schedulIndex = 0;
    Schedule schedule_;
    int _page = 1;
    bool may_have_more_ = false;  // the last page that was asked for has brought rows
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(TopSpinerBoard, _loopList_Main, _textDate, _textLeftTime, _toggleWeekly, _toggleMonthly,
           _buttonPrev, _buttonNext, _status, OnValueChangeWeeklyToggle, OnValueChangeMonthlyToggle,
           OnClickPrev, OnClickNext)
};

}  // namespace tournament
