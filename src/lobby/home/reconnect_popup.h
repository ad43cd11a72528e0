#pragma once

#include "engine/ui/text.h"
#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// Brings the link back after it was lost, or goes on with a login that got stuck. It tries by itself for a
// while; then the player can try again or quit. After a success it restores what the player was doing.
class ReconnectPopup : public ui::InstantiatePopup {
public:
    using Type = ui::ReconnectType;

    bool ShowPopup() override;
    void OnHidden() override;

private:
    void SetType(Type type);
    engine::Routine DoUpdateTime();
    void ShowState(const char* term);  // the title's; the text below it has its own

    void ResendReqByCurrentPage();
    void ReconnectGameRoom();
    void ReconnectSlot();

    void OnClickTryAgain();
    void StartOver();
    void OnClickQuit();
    void OnClickDontTouch();
    void EndWithSuccess();

    engine::Ref<engine::Text> _textTitle, _textState;
    engine::Ref<engine::Object> _goLoadingUI, _goDone, _goRetryButtons, _goCloseBtn;
    Type _type = Type::Fail;
    double _startTime = 0;     // real time
    bool _triedAgain = false;  // by the player
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(ReconnectPopup, _textTitle, _textState, _goLoadingUI, _goDone, _goRetryButtons, _goCloseBtn,
           OnClickTryAgain, OnClickQuit, OnClickDontTouch)
};

}  // namespace lobby
