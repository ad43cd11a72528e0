// The board of the top spinners and one game's result, each as a popup and as a panel for a page of the PC
// lobby.
#pragma once

#include "tournament/spin/lobby/top_spiner_board.h"
#include "tournament/spin/lobby/top_spiner_result.h"
#include "ui/popup/base_popup.h"

namespace tournament {

class SpinAndGoTopSpinerPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<TopSpinerBoard> _board;
    EXPOSE(SpinAndGoTopSpinerPopup, _board)
};

class SpinAndGoTopSpinerResultPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<TopSpinerResult> _result;
    EXPOSE(SpinAndGoTopSpinerResultPopup, _result)
};

class SubPopup_PickAndGoLuckyPlayers : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    void ShowPopup(TopSpinerBoard::DateType dateType);
    void ClosePopup() override { DisablePopup(); }

private:
    engine::Ref<TopSpinerBoard> _board;
    EXPOSE(SubPopup_PickAndGoLuckyPlayers, _board)
};

class SubPopup_PickAndGoLuckyPlayersResult : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    void ShowPopup(const TopSpinerTotalData& info);
    void ClosePopup() override { DisablePopup(); }

private:
    engine::Ref<TopSpinerResult> _result;
    EXPOSE(SubPopup_PickAndGoLuckyPlayersResult, _result)
};

}  // namespace tournament
