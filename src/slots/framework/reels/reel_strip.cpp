/*
 * Keeps a reel's symbols as a circular list with a current position. The ids from Setup are held
 * apart from the working items, so that Reset can undo changed ids, values, tags and insertions.
 * Results may be appended behind the working items, with resultsFrom marking where they begin
 * until ForgetResults cuts them off.
 */
#include "slots/framework/reels/reel_strip.h"

namespace slots {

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
    resultsFrom.reset();
}

// Ask HasNextData first: with nothing waiting, this sets up an empty strip and still counts a
// change. The exchange clears the waiting data, so it is taken over once.
void ReelStrip::ConsumeNextData() {
    const std::vector<std::string> data = std::exchange(nextData, {}).value_or(std::vector<std::string>());
    Setup(data);
    ++changedCount;
}

int32 ReelStrip::GetValidIndex(int32 index) const {
    const int32 length = Length();
    if (length == 0) return 0;
    // In C++ the remainder takes the sign of the index. With length 5, index 7 gives 2, while -1
    // gives -1 and needs the length added to become 4.
    const int32 rest = index % length;
    return rest < 0 ? rest + length : rest;
}

// The reference points into currentItems, so don't hold it across a call that adds or removes
// items.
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
    // The index isn't wrapped here and must lie from 0 to Length().
    currentItems.insert(currentItems.begin() + index, {id, value, {}});
    // Keeps the mark on the first appended item when something is put in before it.
    if (resultsFrom && index < *resultsFrom) ++*resultsFrom;
}

int32 ReelStrip::AppendResult(const std::vector<ReelStripItem>& items) {
    const int32 start = Length();
    // Only the first append sets the mark, so several results are cut off together. On a strip of
    // 30, two appends of 3 items answer 30 and 33, and the mark stays at 30.
    if (!resultsFrom) resultsFrom = start;
    currentItems.insert(currentItems.end(), items.begin(), items.end());
    return start;
}

void ReelStrip::ForgetResults() {
    if (!resultsFrom || *resultsFrom == 0) return;  // an empty strip has nothing else
    currentItems.resize(size_t(*std::exchange(resultsFrom, {})));
    // The position may have been inside the part cut off: 31 on a strip that is back to 30 items
    // becomes 1.
    currentIndex = GetValidIndex(currentIndex);
}

std::string ReelStrip::GetStripString() const {
    std::string text;
    for (const ReelStripItem& item : currentItems) text += (text.empty() ? "" : ", ") + item.id;
    return text;
}

}  // namespace slots
