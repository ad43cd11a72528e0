#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots {

struct ReelStripItem {
    std::string id;
    std::string value;  // shown on the symbol, such as a coin's amount
    std::string tag;    // the id that a variable symbol had before
};

// The circle of symbols that a reel scrolls through. Any number is an index: -1 is the last item.
class ReelStrip {
public:
    // Empty ids are left out. The current index stays.
    void Setup(const std::vector<std::string>& data);
    void Reset();  // back to what was set up, without values and tags

    // A strip that waits for the machine to take it over in the middle of a spin.
    void SetNextData(std::vector<std::string> data) { nextData = std::move(data); }
    bool HasNextData() const { return nextData.has_value(); }
    void ConsumeNextData();
    int32 ChangedCount() const { return changedCount; }

    int32 Length() const { return int32(currentItems.size()); }
    int32 CurrentIndex() const { return currentIndex; }  // of the lowest visible row
    int32 GetValidIndex(int32 index) const;
    void Next() { Jump(currentIndex + 1); }
    void Prev() { Jump(currentIndex - 1); }
    void Jump(int32 index) { currentIndex = GetValidIndex(index); }

    // An empty strip answers with an empty item.
    const ReelStripItem& GetInfo(int32 index) const;
    const std::string& GetID(int32 index) const { return GetInfo(index).id; }
    const std::string& GetValue(int32 index) const { return GetInfo(index).value; }
    const std::string& GetTag(int32 index) const { return GetInfo(index).tag; }
    const std::string& GetCurrentID() const { return GetID(currentIndex); }
    void SetID(int32 index, const std::string& id);
    void SetValue(int32 index, const std::string& value);
    void SetTag(int32 index, const std::string& tag);
    void RemoveTag(int32 index) { SetTag(index, {}); }
    void SetID(const std::string& tag, const std::string& id);       // of all items with that tag
    void SetAllTags(const std::string& id, const std::string& tag);  // of all items with that id

    void AddID(const std::string& id) { InsertID(Length(), id, {}); }
    void InsertID(int32 index, const std::string& id, const std::string& value);
    void RemoveAllIds();
    // Room for a result that the strip can't show otherwise; answers where it begins. The group's next start
    // takes it away again, so that a strip stays as it is however long the machine is played.
    int32 AppendResult(const std::vector<ReelStripItem>& items);
    void ForgetResults();

    std::string GetStripString() const;  // the ids with ", " between them

private:
    std::vector<std::string> originalItems;
    std::vector<ReelStripItem> currentItems;
    std::optional<int32> resultsFrom;  // what follows was appended
    std::optional<std::vector<std::string>> nextData;
    int32 currentIndex = 0, changedCount = 0;
};

}  // namespace slots
