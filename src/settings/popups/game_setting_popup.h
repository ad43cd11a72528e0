#pragma once

#include "engine/lists/swipe_pager.h"
#include "settings/options/save_bar.h"
#include "settings/panels/betting_set_input_controls.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/back_key.h"

namespace settings {

// The settings on a phone. What the pages hold, their layouts say.
class GameSettingPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnLateFrame() override;
    void OnHidden() override;

private:
    void OnClickBack();
    void Leave();

    ui::BackKey back_key_;
    engine::Ref<ui::InstantiatePopup> question_;  // whether to save; it may go without an answer
    engine::Ref<SaveBar> _saveBar;

    engine::Ref<engine::SwipePager> _screenSwipe;
    engine::Ref<BettingSetInputControls> _bettingSetInputControls;
    engine::Ref<engine::Object> _goaoftoggle, _goaofscreen;
    EXPOSE(GameSettingPopup, _saveBar, _screenSwipe, _bettingSetInputControls, _goaoftoggle, _goaofscreen,
           OnClickBack)
};

// The same at a table: less of it, and saving closes it.
class GameSettingInGamePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnLateFrame() override;
    void OnHidden() override;

private:
    ui::BackKey back_key_;
    engine::Ref<SaveBar> _saveBar;
    EXPOSE(GameSettingInGamePopup, _saveBar)
};

// What a table's settings button opens: a few settings of that kind of table.
class InGameShortCutSettingPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    std::vector<engine::Ref<engine::Object>> _goPage;  // cash, tournament, all-in-or-fold
    EXPOSE(InGameShortCutSettingPopup, _goPage)
};

}  // namespace settings
