#pragma once

#include <vector>

#include "engine/core/object.h"
#include "social/model/records.h"

// Other players for those who draw: every list and chat below the object shows them.
namespace social {

std::vector<UserListInfo> SamplePeople();
void ShowSamplePeople(engine::Object& screen);
void ShowSampleConversations(engine::Object& screen);

}  // namespace social
