/*
 * Fits the general picker to emoticons by giving it a cell with a picture and an order by last
 * use.
 */
#pragma once

#include "engine/ui/image.h"
#include "table/seats/community/picker.h"

namespace table {

class EmoticonObject : public PickerCell {
public:
    void Set(int64 gcKey, int32 index) override;
    void OnClickCardButton();

private:
    engine::Ref<engine::Image> _imgEmoticon;
    EXPOSE(EmoticonObject, _imgEmoticon, OnClickCardButton)
};

// The emoticons that the player can send to the table.
class EmoticonTap : public Picker {
public:
    // Brings recent sends to the front and gives the cells the new key, but does nothing until
    // InitWithGCKey has run.
    void refreshEmojiWithGCKey(int64 gcKey) { Refill(gcKey); }
    static std::vector<int32> GetEmoticonIndexList();

private:
    std::vector<int32> Order() const override { return GetEmoticonIndexList(); }
    EXPOSE(EmoticonTap)
};

}  // namespace table
