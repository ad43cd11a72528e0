#pragma once

#include <functional>

#include "engine/core/component.h"
#include "slots/framework/info/auto_play_info.h"

namespace slots {

// Where the player says how auto play goes on. It tells the bar whether to start or stop, and whether to
// close the panel.
class BaseAutoSpinSettingView : public engine::Component {
public:
    using Result = std::function<void(bool isOn, bool closeSetting)>;

    void Initialize(AutoPlayInfo& autoPlay, Result result) {  // once
        if (info) return;
        info = &autoPlay;
        onResult = std::move(result);
        OnInitialize();
    }
    void Apply(bool isOn, bool closeSetting) {
        if (onResult) onResult(isOn, closeSetting);
    }

protected:
    virtual void OnInitialize() {}

    AutoPlayInfo* info = nullptr;  // the machine's, which outlives its bar
    EXPOSE(BaseAutoSpinSettingView)

private:
    Result onResult;
};

// Buttons that each start so many spins.
class SimpleAutoSpinSettingView : public BaseAutoSpinSettingView {
public:
    void SetSpinCount(int32 count) {  // 10000 and -1 are endless
        info->spinCountCondition.Edit(true, count);
        Apply(true, true);
    }

private:
    EXPOSE(SimpleAutoSpinSettingView, SetSpinCount)
};

}  // namespace slots
