#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// Asks whether to quit, and whether to sign in by itself the next time.
class GameEndPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void OnClick_EndGame();

private:
    void OnChangeAutoLogin(bool on);

    engine::Ref<engine::Object> _go_table, _go_notable;
    engine::Ref<engine::Text> _text_table;
    engine::Ref<engine::Toggle> _toggle_autologin;
    EXPOSE(GameEndPopup, _go_table, _go_notable, _text_table, _toggle_autologin, OnClick_EndGame,
           OnChangeAutoLogin)
};

}  // namespace lobby
