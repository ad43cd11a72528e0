#pragma once

#include "studio/hook.h"
#include "table/model/types.h"

namespace table {

// A lost link takes all tables with it, except one whose player has yet to read a tournament's result: no
// server need send that again. Such a table stays, without a session, until its popup is done. Answers
// whether this is one.
inline studio::Hook<bool(const TablePtr& table)> KeepForResult{"TableViews.KeepForResult"};

}  // namespace table
