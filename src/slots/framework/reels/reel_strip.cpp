#include "slots/framework/reels/reel_strip.h"

#include "engine/base/log.h"

namespace slots {
namespace {

// Results that a strip keeps room for. A spin looks for a place at most twice on each strip, so that the latest ones
// are always whole.
constexpr size_t kMostAppended = 8;

}  // namespace

void ReelStrip::Setup(const std::vector<std::string>& data) {
    originalItems.clear();
    for (const std::string& id : data)
        if (!id.empty()) originalItems.push_back(id);
    Reset();
}

void ReelStrip::Reset() {
    RemoveAllIds();
    for (const std::string& id : originalItems) currentItems.push_back({id, {}, {}});
}

void ReelStrip::RemoveAllIds() {
    currentItems.clear();
    appended.clear();
}

void ReelStrip::ConsumeNextData() {
    const std::vector<std::string> data = std::exchange(nextData, {}).value_or(std::vector<std::string>());
    Setup(data);
    ++changedCount;
}

int32 ReelStrip::GetValidIndex(int32 index) const {
    const int32 length = Length();
    if (length == 0) return 0;
    const int32 rest = index % length;
    return rest < 0 ? rest + length : rest;
}

const ReelStripItem& ReelStrip::GetInfo(int32 index) const {
    static const ReelStripItem none;
    return currentItems.empty() ? none : currentItems[size_t(GetValidIndex(index))];
}

void ReelStrip::SetID(int32 index, const std::string& id) {
    if (!currentItems.empty()) currentItems[size_t(GetValidIndex(index))].id = id;
}

void ReelStrip::SetValue(int32 index, const std::string& value) {
    if (!currentItems.empty()) currentItems[size_t(GetValidIndex(index))].value = value;
}

void ReelStrip::SetTag(int32 index, const std::string& tag) {
    if (!currentItems.empty()) currentItems[size_t(GetValidIndex(index))].tag = tag;
}

void ReelStrip::SetID(const std::string& tag, const std::string& id) {
    for (ReelStripItem& item : currentItems)
        if (item.tag == tag) item.id = id;
}

void ReelStrip::SetAllTags(const std::string& id, const std::string& tag) {
    for (ReelStripItem& item : currentItems)
        if (item.id == id) item.tag = tag;
}

void ReelStrip::InsertID(int32 index, const std::string& id, const std::string& value) {
    currentItems.insert(currentItems.begin() + index, {id, value, {}});
    for (Appended& part : appended)
        if (part.start >= index) ++part.start;
}

int32 ReelStrip::AppendResult(std::vector<ReelStripItem> items) {
    Appended part{Length(), int32(items.size())};
    if (appended.size() >= kMostAppended && appended.front().length == part.length) {
        part.start = appended.front().start;
        appended.erase(appended.begin());
        std::move(items.begin(), items.end(), currentItems.begin() + part.start);
    } else {
        std::move(items.begin(), items.end(), std::back_inserter(currentItems));
    }
    appended.push_back(part);
    return part.start;
}

std::string ReelStrip::GetStripString() const {
    std::string text;
    for (const ReelStripItem& item : currentItems) text += (text.empty() ? "" : ", ") + item.id;
    return text;
}

}  // namespace slots
