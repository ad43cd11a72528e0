#pragma once

#include "pc/lobby/server/window_records.h"

namespace session {
struct TableDataInfo;
}

namespace pc {

// Where each table's window stands, in the stored preference "tableplaces": a table that is rejoined after a
// restart or a lost link comes back there. And where a new one opens, so that none hides another whole.
class TablePlaces {
public:
    explicit TablePlaces(const WindowRecords& records) : records_(records) {}

    void Update(double now);  // each frame. The lobby may crash, so it doesn't wait for an end
    // Nothing where another table's window stands by now, or where its screen has gone.
    std::optional<RECT> Of(const session::TableDataInfo& table, bool isHorizontal) const;
    // That place, or one beside it where no other table's window stands.
    RECT FreeFrom(const RECT& place) const;

private:
    bool IsFree(Point corner) const;

    const WindowRecords& records_;
    double looked_at_ = 0;
};

}  // namespace pc
