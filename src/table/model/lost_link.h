#pragma once

#include <map>
#include <vector>

#include "net/session/relay_sessions.h"
#include "studio/hook.h"
#include "table/model/types.h"

namespace table {

// A lost link takes all tables with it, except one whose player has yet to read a tournament's result: no
// server need send that again. Such a table stays, without a session, until its popup is done. Answers
// whether this is one.
inline studio::Hook<bool(const TablePtr& table)> KeepForResult{"TableViews.KeepForResult"};

// The next login names the tables at which the player sits, but not those that he only watches. They are
// noted by their keys when the link is lost, and until they are there again: it may be lost once more on the
// way.
void NoteWatched(int64 gc_key);
std::map<int64, session::TableDataInfo>& WatchedTables();

// The places of tables that come back to the front by themselves: what waited in the lobby goes on waiting.
std::vector<int32>& ReturningPlaces();

// Whether the player is at that table, or on his way there. Another one of that tournament, which he only
// watches, is no reason to stay away.
bool IsPlayerAt(const session::TableDataInfo& table);

// Opens the table to which that way leads, if there is room.
void OpenAgain(session::TableDataInfo way);

}  // namespace table
