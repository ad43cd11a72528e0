#pragma once

#include <optional>
#include <string>

#include "engine/data/dates.h"

// Moments that the player's device remembers, so that something isn't shown too often.
namespace ui {

void StoreMoment(const std::string& key, engine::UtcTime moment);
// Nothing when none is stored, or what is there can't be read.
std::optional<engine::UtcTime> StoredMoment(const std::string& key);

// Answers whether it is the first time today, in UTC, that this is asked for the key. What can't be read
// stands for today.
bool IsFirstToday(const std::string& key);

}  // namespace ui
