#include "slots/framework/effects/settings.h"

#include <algorithm>

#include "engine/core/member.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {
namespace {

template <class List, class Read>
bool ReadList(std::string_view text, List& list, const Read& read) {
    List made;
    for (const std::string& part : SplitIds(text))
        if (!read(part, made.emplace_back())) return false;
    list = std::move(made);
    return true;
}

template <class List, class Print>
std::string PrintList(const List& list, const Print& print) {
    std::string text;
    for (const auto& item : list) text += (text.empty() ? "" : ",") + print(item);
    return text;
}

}  // namespace

bool ParseSetting(std::string_view text, ColorList& list) {
    return ReadList(text, list, [](const std::string& part, engine::Color& color) {
        return engine::ParseSetting(part, color);
    });
}

std::string PrintSetting(const ColorList& list) {
    return PrintList(list, [](engine::Color color) { return engine::PrintSetting(color); });
}

float NumberList::At(int32 index, float otherwise) const {
    return empty() ? otherwise : (*this)[size_t(std::clamp<int32>(index, 0, int32(size()) - 1))];
}

bool ParseSetting(std::string_view text, NumberList& list) {
    return ReadList(text, list, [](const std::string& part, float& number) {
        double read = 0;
        if (!engine::ParseSetting(part, read)) return false;
        number = float(read);
        return true;
    });
}

std::string PrintSetting(const NumberList& list) {
    return PrintList(list, [](float number) { return engine::PrintSetting(double(number)); });
}

const TriggerSymbol* TriggerSymbols::Find(const std::string& id) const {
    const auto found = std::find_if(begin(), end(), [&](const TriggerSymbol& s) { return s.id == id; });
    return found == end() ? nullptr : &*found;
}

bool ParseSetting(std::string_view text, TriggerSymbols& list) {
    return ReadList(text, list, [](const std::string& part, TriggerSymbol& symbol) {
        const size_t times = part.find('*');
        symbol.id = part.substr(0, times);
        int64_t count = 1;
        if (times != std::string::npos && !engine::ParseSetting(part.substr(times + 1), count)) return false;
        symbol.count = int32(count);
        return !symbol.id.empty();
    });
}

std::string PrintSetting(const TriggerSymbols& list) {
    return PrintList(list, [](const TriggerSymbol& symbol) {
        return symbol.count == 1 ? symbol.id : symbol.id + "*" + std::to_string(symbol.count);
    });
}

}  // namespace slots
