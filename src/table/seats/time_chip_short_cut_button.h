#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// Shows how many time chips the player can use at this table. The table binds its click.
class TimeChipShortCutButton : public engine::Component {
public:
    void Set(int64 gcKey);
    void UpdateUI();

    void OnShown() override;
    void OnHidden() override;

private:
    engine::Ref<engine::Image> _imageDot, _imageTime;  // with chips, and without
    engine::Ref<engine::Text> _textCount;
    int64 mGCKey = -1;
    EXPOSE(TimeChipShortCutButton, _imageDot, _imageTime, _textCount)
};

}  // namespace table
