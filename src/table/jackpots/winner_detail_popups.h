// The hand of one jackpot winner, as the lists of winners and the hand history open it.
#pragma once

#include "net/packets/web/jackpots.h"
#include "table/jackpots/jackpot_hand_view.h"
#include "ui/popup/base_popup.h"

namespace table {

class AOFJackPotUserDetailPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<JackpotHandView> _view;
    EXPOSE(AOFJackPotUserDetailPopup, _view)
};

class BBJJackPotUserDetailPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<JackpotHandView> _view;
    EXPOSE(BBJJackPotUserDetailPopup, _view)
};

// The same as a part of the PC's page of ring games, which shows and hides it itself.
class BBJJackPotUserDetailPopup_PC : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    void ShowPopup(packets::_e_si_no sino, const packets::BBJ_JACKPOT_USER_INFO& info);
    void ClosePopup() override { GetObject().SetActive(false); }

private:
    engine::Ref<JackpotHandView> _view;
    EXPOSE(BBJJackPotUserDetailPopup_PC, _view)
};

}  // namespace table
