#pragma once

#include "engine/ui/text.h"
#include "net/session/under_way.h"

namespace tournament {

// The oldest call to a seat that waits for the player; below another strip, the next one. Without one it
// isn't there:
//
//     <SeatCallStrip height="100"/>                  on the home page
//     <SeatCallStrip at_table="true" .../>           left of the tables' buttons, for which it makes room
class SeatCallStrip : public engine::Component {
public:
    bool IsInSight() const;
    bool Shows(const session::Wish& seat) const { return seat == seat_ && IsInSight(); }
    void OnClickEnter();

    void OnCreated() override;
    void OnFixedFrame() override { Refresh(); }

private:
    bool IsCovered() const;
    void Refresh();
    void MakeRoomForButtons();

    engine::Ref<engine::Text> _textTourName, _textState;
    engine::Ref<engine::Object> _btnTakeSeat, _btnTakeSeatSmall, late_, trophy_, chips_;
    bool at_table_ = false;
    size_t place_ = 0;  // among the calls that wait
    session::Wish seat_;
    EXPOSE(SeatCallStrip, _textTourName, _textState, _btnTakeSeat, _btnTakeSeatSmall, late_, trophy_, chips_,
           at_table_, OnClickEnter)
};

}  // namespace tournament
