#pragma once

#include <optional>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "pc/desktop/caption_moves.h"
#include "pc/window/frame/drag_handle.h"
#include "studio/variant.h"
#include "ui/popup/popup_controller.h"

namespace pc {

// The drawn title bar of a window. No window of ours has the system's, so it is always there, over all scenes
// and popups. Screens leave its height free at the top of the window.
class CaptionBar : public ui::CaptionBarView {
public:
    static constexpr float kLobbyHeight = 30;  // in units of the lobby's canvas

    void SetTitle(const std::string& title) { _textTitle->Set(title); }

    void OnClickMinimize();
    void OnClickMaximize();
    void OnClickClose();
    void Maximize();
    void RestoreSize();
    void RefreshMaximizeBtn();
    bool IsMaximized() { return Moves() && Moves()->IsMaximized(); }

    // --- The music button, which is hidden at first
    void ShowBGMBtn() override;
    void HideBGMBtn() override;
    void ChangeBGMBtnImg() override;
    void SetBgmImage(bool isOn);
    void OnClick_CheckPlayBGM();

    void OnCreated() override;

protected:
    engine::Ref<engine::Text> _textTitle;

private:
    CaptionMoves* Moves();  // null without a window
    void OnGesture(const engine::Gesture& gesture);
    void OnSettings(const studio::QNVariant&) { ChangeBGMBtnImg(); }

    engine::Ref<engine::Image> _imageMaximizeBtn, _imgBgmOnOff;
    engine::Ref<engine::Object> _btnBGM;
    engine::Ref<DragHandle> handle_;
    std::optional<CaptionMoves> moves_;
    bool dragging_ = false;
    EXPOSE(CaptionBar, _textTitle, _imageMaximizeBtn, _imgBgmOnOff, _btnBGM, handle_, OnClickMinimize,
           OnClickMaximize, OnClickClose, OnClick_CheckPlayBGM)
};

}  // namespace pc
