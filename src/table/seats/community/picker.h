#pragma once

#include <vector>

#include "engine/lists/swipe_pager.h"
#include "net/packets/game/play.h"
#include "table/model/types.h"

namespace table {

// An emoticon or a phrase to choose.
class PickerCell : public engine::Component {
public:
    virtual void Set(int64 gcKey, int32 index) = 0;

protected:
    // Sends it to the table, and notes its use under the key.
    void Send(packets::_e_emoji kind, std::string_view key) const;

    int64 mGCKey = -1;
    int32 mIndex = 0;
    EXPOSE(PickerCell)
};

// Pages of cells, with what was used last in front. Further pages are copies of the first.
class Picker : public engine::Component {
public:
    // Only the first call fills the pages.
    void InitWithGCKey(int64 gcKey);
    void OnHidden() override;

protected:
    virtual std::vector<int32> Order() const = 0;
    static std::vector<int32> ByLastUse(std::vector<int32> indexes, std::string_view key);
    void Refill(int64 gcKey);  // nothing before the first fill

private:
    engine::Ref<engine::SwipePager> _screenSwipe;
    std::vector<engine::Ref<engine::Object>> _pages;
    bool mIsInit = false;
    EXPOSE(Picker, _screenSwipe, _pages)
};

}  // namespace table
