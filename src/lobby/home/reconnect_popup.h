#pragma once

#include "engine/ui/text.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// Shows how the way back from a lost link stands, and asks whether to go on. session::WayBack decides
// everything, and opens it again wherever it was closed.
class ReconnectPopup : public ui::InstantiatePopup {
public:
    using Type = ui::ReconnectType;

    bool ShowPopup() override;
    void SetType(Type type);
    Type GetType() const { return _type; }

private:
    void ShowState(const char* term);  // the title's; the text below it has its own

    void OnClickTryAgain();
    void OnClickQuit();
    void OnClickClose();
    void OnClickDontTouch();

    engine::Ref<engine::Text> _textTitle, _textState;
    engine::Ref<engine::Object> _goLoadingUI, _goDone, _goRetryButtons, _goCloseBtn;
    Type _type = Type::Fail;
    EXPOSE(ReconnectPopup, _textTitle, _textState, _goLoadingUI, _goDone, _goRetryButtons, _goCloseBtn,
           OnClickTryAgain, OnClickQuit, OnClickClose, OnClickDontTouch)
};

}  // namespace lobby
