#pragma once

#include <string>

namespace devtools {

// Below the player's data, in the folder "TestScreenshot". Answers the file's name, which says when it was
// made: "2025_3_3_9_5_7.jpg". Others of the same second are counted.
std::string SaveTestScreenshot();

}  // namespace devtools
