#include "engine/core/component.h"

// What tournaments bring to the tables' screen, for tests that run without them.
namespace table {

class SeatCallStrip : public engine::Component {
private:
    void OnClickEnter() {}
    bool at_table_ = false;
    EXPOSE(SeatCallStrip, OnClickEnter, at_table_)
};

}  // namespace table
