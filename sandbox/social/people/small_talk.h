#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace sandbox {

// What a player of the house answers, in the language in which it was spoken to. The first answer is a
// greeting.
std::string SmallTalk(int64_t speaker, const std::string& heard, bool first);

// What a newcomer finds written.
struct Letter {
    int64_t partner;
    bool own;
    const char* text;
    int hours_ago;
    bool read;
};
std::span<const Letter> Letters();

}  // namespace sandbox
