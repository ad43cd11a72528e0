#pragma once

#include "engine/core/event.h"
#include "engine/ui/widget.h"
#include "studio/variant.h"

namespace settings {

// Shows its Save button while the player has changed something, and saves. Every settings screen has one.
//
//     <SaveBar name="_saveBar"> <MainButton name="_gobtnSave" click="OnClickSave"/> </SaveBar>
//
// After a refusal, or without an answer, the button comes back, and so nothing is lost.
class SaveBar : public engine::Widget {
public:
    void CompareModifiedSetting();
    void OnClickSave();

    // Asked first. False: not now.
    std::function<bool()> Allows;
    engine::Event<> Sent;
    engine::Event<> Saved;  // the server has taken all of it

    void OnShown() override;
    void OnHidden() override;

private:
    void OnUpdateGameSetting(const studio::QNVariant&);
    void OnNewDocument();

    engine::Ref<engine::Object> _gobtnSave;
    bool sent_ = false;  // and neither refused nor changed since
    engine::CallId patience_ = 0;
    EXPOSE(SaveBar, _gobtnSave, OnClickSave)
};

}  // namespace settings
