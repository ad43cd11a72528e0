#pragma once

#include <string>

#include "sandbox/table/plans.h"

// Hands that bring a feature about, and cards as scenarios and hand histories write them.
namespace sandbox {

// Both throw a ScenarioError for what they don't know.
PlannedHand SceneCalled(const std::string& name);
int ReadCard(const std::string& text);  // "As", "Td", "2c"

std::string CardsText(const Cards& cards);  // with blanks between them

}  // namespace sandbox
