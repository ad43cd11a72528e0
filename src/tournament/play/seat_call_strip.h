#pragma once

#include "engine/ui/text.h"
#include "tournament/play/absent_stack.h"

namespace tournament {

// The oldest call to a seat that waits for the player. Without one it isn't there:
//
//     <SeatCallStrip height="100"/>                  on the home page
//     <SeatCallStrip at_table="true" .../>           left of the tables' buttons, for which it makes room
class SeatCallStrip : public engine::Component {
public:
    bool IsInSight() const;
    void OnClickEnter();

    void OnCreated() override;
    void OnFixedFrame() override { Refresh(); }

private:
    void Refresh();
    void MakeRoomForButtons();

    engine::Ref<AbsentStack> stack_;
    engine::Ref<engine::Text> _textTourName, _textState;
    engine::Ref<engine::Object> _btnTakeSeat, _btnTakeSeatSmall, late_;
    bool at_table_ = false;
    packets::int32 tournament_ = 0;
    EXPOSE(SeatCallStrip, _textTourName, _textState, _btnTakeSeat, _btnTakeSeatSmall, late_, at_table_,
           OnClickEnter)
};

}  // namespace tournament
