// The frames of the lists of jackpot winners. Each lies hidden in a page of ring games, or in the PC's
// information section, and fills what it is given.
#pragma once

#include "engine/ui/toggle.h"
#include "lobby/lists/banners/winner_lists.h"
#include "ui/popup/base_popup.h"

namespace lobby {

class WinnerListPopup : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    bool isShow() const { return GetObject().Active() && !IsClose(); }
    // At once. Its own button plays the closing animation.
    void ClosePopup() override { GetObject().SetActive(false); }

protected:
    void Open();

private:
    void OnClickCloseList() { DisablePopup(); }
    EXPOSE(WinnerListPopup, OnClickCloseList)
};

class SubPopup_AOF_JackpotUserList : public WinnerListPopup {
public:
    using WinnerListPopup::ShowPopup;
    void ShowPopup(packets::_e_si_no si_no);

private:
    void SetPage();
    void OnValueChangeToggle(int type);

    engine::Ref<AOF_JackpotUserList_Container> _container;
    std::vector<engine::Ref<engine::Toggle>> _toggles;
    int type_ = 1;  // the tab, from 1
    packets::_e_si_no si_no_ = packets::_e_si_no::HO_AOF;
    EXPOSE(SubPopup_AOF_JackpotUserList, _container, _toggles, OnValueChangeToggle)
};

class SubPopup_BBJ_JackpotUserList : public WinnerListPopup {
public:
    using WinnerListPopup::ShowPopup;
    void ShowPopup(packets::_e_si_no si_no);

private:
    engine::Ref<BBJ_JackpotUserList_Container> _container;
    EXPOSE(SubPopup_BBJ_JackpotUserList, _container)
};

}  // namespace lobby
