#include "slots/framework/reels/symbols/ids.h"

#include <algorithm>

#include "engine/data/text.h"

namespace slots {
namespace {

template <class List, class Print>
std::string JoinWith(const List& list, const char* between, const Print& print) {
    std::string text;
    for (const auto& item : list) text += (text.empty() ? "" : between) + print(item);
    return text;
}

std::vector<std::string> SplitAt(std::string_view text, char separator) {
    std::vector<std::string> parts;
    while (!text.empty()) {
        const size_t end = std::min(text.find(separator), text.size());
        const std::string_view part = engine::Trim(text.substr(0, end));
        if (!part.empty()) parts.emplace_back(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

}  // namespace

std::vector<std::string> SplitIds(std::string_view text) { return SplitAt(text, ','); }

bool IdList::Contains(const std::string& id) const { return std::find(begin(), end(), id) != end(); }
bool IndexList::Contains(int32 index) const { return std::find(begin(), end(), index) != end(); }

bool ParseSetting(std::string_view text, IdList& list) {
    static_cast<std::vector<std::string>&>(list) = SplitIds(text);
    return true;
}

std::string PrintSetting(const IdList& list) {
    return JoinWith(list, ",", [](const std::string& id) { return id; });
}

bool ParseSetting(std::string_view text, IndexList& list) {
    list.clear();
    for (const std::string& part : SplitIds(text)) list.push_back(std::atoi(part.c_str()));
    return true;
}

std::string PrintSetting(const IndexList& list) {
    return JoinWith(list, ",", [](int32 index) { return std::to_string(index); });
}

int32 IdGroups::IndexOf(const std::string& id) const {
    for (size_t i = 0; i < size(); ++i)
        if ((*this)[i].Contains(id)) return int32(i);
    return -1;
}

bool ParseSetting(std::string_view text, IdGroups& groups) {
    groups.clear();
    for (const std::string& part : SplitAt(text, ';')) ParseSetting(part, groups.emplace_back());
    return true;
}

std::string PrintSetting(const IdGroups& groups) {
    return JoinWith(groups, ";", [](const IdList& list) { return PrintSetting(list); });
}

}  // namespace slots
