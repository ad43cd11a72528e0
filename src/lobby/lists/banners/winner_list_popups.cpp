/*
 * Opens the winner popups and tells their containers which game to load. Open comes before OnPage,
 * so the list is filled in a popup that is already showing.
 */
#include "lobby/lists/banners/winner_list_popups.h"

namespace lobby {

void WinnerListPopup::Open() {
    _bClosePopup = false;
    ShowPopup();
}

void SubPopup_AOF_JackpotUserList::ShowPopup(packets::_e_si_no si_no) {
    si_no_ = si_no;
    type_ = 1;
    Open();
    SetPage();
}

void SubPopup_AOF_JackpotUserList::SetPage() {
    _toggles[size_t(type_ - 1)]->SetSilent(true);
    _container->OnPage(si_no_, type_);
}

void SubPopup_AOF_JackpotUserList::OnValueChangeToggle(int type) {
    // Ignores tabs out of range and the toggle that has just gone off, so one switch of tabs loads
    // one list.
    if (type < 1 || type > std::ssize(_toggles) || !_toggles[size_t(type - 1)]->On()) return;
    type_ = type;
    SetPage();
}

void SubPopup_BBJ_JackpotUserList::ShowPopup(packets::_e_si_no si_no) {
    Open();
    _container->OnPage(si_no);
}

}  // namespace lobby
