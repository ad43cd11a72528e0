#pragma once

#include <functional>

#include "app/hot_keys.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace pc {

// One line of a table window's menu, with a check mark and the text of its hot key.
class TableMenuItem : public engine::Component {
public:
    // The callback gets the opposite of the check mark, which only SetCheck changes.
    void Init(std::function<void(bool isOn)> callback) { mOnClickCallback = std::move(callback); }
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void SetCheck(bool isOn);
    void SetDisable(bool isDisable);
    void SetText(std::string_view text) { _textMsg->Set(text); }
    // Shown only while the player has hot keys switched on.
    void SetShortCut(app::HotKeyType type);

    bool IsCheckOn() const { return mIsCheckOn; }
    bool IsDisable() const { return mIsDisable; }

private:
    void OnClick();

    engine::Ref<engine::Object> _goCheckOn;
    engine::Ref<engine::Image> _imageIcon;
    engine::Ref<engine::Text> _textMsg, _textShortCutMsg;
    bool mIsCheckOn = false;
    bool mIsDisable = false;
    std::function<void(bool)> mOnClickCallback;
    EXPOSE(TableMenuItem, _goCheckOn, _imageIcon, _textMsg, _textShortCutMsg, OnClick)
};

}  // namespace pc
