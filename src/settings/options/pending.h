#pragma once

#include <string>
#include <string_view>

#include "engine/data/json.h"

// The pending copy of the settings document, which all settings screens edit, member by member.
namespace settings {

// What the player has chosen, saved or not. 0 where the document has no number.
int PendingNumber(std::string_view key);
std::string PendingText(std::string_view key);
// What was saved last.
int SavedNumber(std::string_view key);

// Changes the pending copy and tells every settings screen.
void Change(std::string_view key, int value);
void Change(std::string_view key, const std::string& value);

bool IsModified();
// Drops what wasn't saved.
void Reset();
// Asks the server to keep the pending copy. Its answer brings the document that is then in force.
void Send();

}  // namespace settings
