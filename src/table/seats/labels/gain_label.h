#pragma once

#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// "+12,000" springs up over a seat, and goes again after its time.
class GainLabel : public engine::Component {
public:
    void Show(int64 gcKey, int64 amountValue, float durationTime, bool isImmediate);
    void Hide(bool isImmediate);
    void UpdateUI();

    void OnCreated() override;
    void OnHidden() override { Hide(true); }

protected:
    float rise_ = 0;               // once it has appeared
    bool timed_from_call_ = true;  // or else from when it has appeared

private:
    engine::Routine CorShow(float durationTime, bool isImmediate);

    engine::Ref<engine::Object> _goBase;
    engine::Ref<engine::Text> _textValue;
    int64 mGCKey = 0;
    int64 mAmountValue = 0;
    engine::RoutineSlot show_;
    EXPOSE(GainLabel, _goBase, _textValue)
};

}  // namespace table
