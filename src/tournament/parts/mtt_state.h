#pragma once

#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "engine/ui/text.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_state.h"

namespace tournament {

// The badge of a tournament's row: its state, and a date or a clock beside a caption. It moves on by itself
// when registration opens, at the start and when late registration ends, and has the open list reloaded three
// seconds after the start. In a layout: <MTT_State/>, 190 x 96.
class MTT_State : public engine::Component {
public:
    using E_STATE_TYPE = State;
    using OnChangeState = std::function<void(packets::tour::_e_state)>;

    // `onChangeState` hears of the start of a tournament that was open for registration.
    void SetInfo(MTT_ListInfo info, OnChangeState onChangeState = {});
    template <class Record>
    void SetInfo(const Record& record, bool is2ndCurrencyTourn, OnChangeState onChangeState = {}) {
        SetInfo(MTT_ListInfo(record, is2ndCurrencyTourn), std::move(onChangeState));
    }
    template <class Record>
    static State GetStateType(const Record& record, bool is2ndCurrencyTourn) {
        return StateOf(MTT_ListInfo(record, is2ndCurrencyTourn), Rules::Order);
    }
    State CurTournyState() const { return _curTournyState; }
    engine::Event<State> Changed;  // also by SetInfo

    void OnHidden() override;

private:
    void SetMTTState(State state);
    void ShowTime(const Schedule& schedule, engine::UtcTime now);
    engine::Routine DoUpdateTime();
    engine::Routine UpdateList(double seconds);

    engine::Ref<engine::Object> _panel_expected, _panel_regist, _panel_observe, _panel_lateReg,
        _panel_registComplete, _panel_running, _panel_finish, _panel_bustOut, _panel_pause, _panel_invitation,
        _panel_wait;
    engine::Ref<engine::Text> _text_timeInfo_top, _text_timeInfo_Bottom, _text_pauseInfo;

    State _curTournyState = State::Unknown;
    MTT_ListInfo _listInfo;
    OnChangeState _onChangeState;
    engine::RoutineSlot mCorDoUpdateTime, mCorUpdateList;
    EXPOSE(MTT_State, _panel_expected, _panel_regist, _panel_observe, _panel_lateReg, _panel_registComplete,
           _panel_running, _panel_finish, _panel_bustOut, _panel_pause, _panel_invitation, _panel_wait,
           _text_timeInfo_top, _text_timeInfo_Bottom, _text_pauseInfo)
};

}  // namespace tournament
