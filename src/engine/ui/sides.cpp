/*
 * Reads one, two or four numbers into Sides and prints them as four, in the order in which they
 * are read.
 */
#include "engine/ui/sides.h"

#include "engine/data/numbers.h"

namespace engine {

bool ParseSetting(std::string_view text, Sides& setting) {
    float numbers[4] = {};
    size_t count = 0;
    while (!text.empty() && count < 4) {
        const size_t gap = std::min(text.find(' '), text.size());
        const auto number = ReadNumber<float>(text.substr(0, gap));
        if (!number) return false;
        numbers[count++] = *number;
        text.remove_prefix(std::min(gap + 1, text.size()));
    }
    // Text left over means more than four numbers. `setting` is untouched after a failure.
    if (!text.empty() || count == 0 || count == 3) return false;
    if (count == 1) numbers[1] = numbers[0];
    // "24 12" becomes 24 12 24 12, and "24", doubled above, becomes 24 on all sides.
    if (count < 4) {
        numbers[2] = numbers[0];
        numbers[3] = numbers[1];
    }
    setting = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

std::string PrintSetting(const Sides& setting) {
    return ShortestText(setting.left) + " " + ShortestText(setting.top) + " " + ShortestText(setting.right) +
           " " + ShortestText(setting.bottom);
}

}  // namespace engine
