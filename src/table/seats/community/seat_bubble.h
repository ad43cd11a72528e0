#pragma once

#include "engine/core/component.h"
#include "table/model/types.h"

namespace table {

// A speech bubble of a seat. While it shows, it lies in the table's bubble layer, in front of seats and
// cards.
class SeatBubble : public engine::Component {
public:
    void SetGCKey(int64 gcKey) { mGCKey = gcKey; }
    void SetHome(engine::Ref<engine::Object> anchor);

protected:
    bool IsUp() const { return _body && _body->Active(); }
    void PopUp(double seconds);
    void Shrink(double seconds);  // and goes back to its seat

    int64 mGCKey = -1;

private:
    engine::Ref<engine::Object> _body;
    engine::Ref<engine::Object> home_;
    EXPOSE(SeatBubble, _body)
};

}  // namespace table
