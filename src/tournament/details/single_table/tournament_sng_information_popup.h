/*
 * Declares the popup of one sit-and-go, with its pages in a pager and a button to the table.
 * ShowPopup fills the private state from the entry it was opened with, and the getters and the
 * button read it from there.
 */
#pragma once

#include "engine/ui/button.h"
#include "tournament/details/single_table/sng_info_panel.h"
#include "tournament/model/go_to_table.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// One sit-and-go in the lobby. There is no registration: the button leads to its table.
class Tournament_SNG_InformationPopup : public ui::InstantiatePopup {
public:
    // ShowPopup passes Info to the pager as an index, so it must stay 0 and name the pager's first
    // page. Unknown lies outside the pages, and MAX, here 3, is their count.
    enum class E_PANEL_TYPE { Unknown = -1, Info, Blind, Entries, MAX };

    bool ShowPopup() override;
    void OnClickRegist();
    void OnClickClose() { ClosePopup(); }

    int32 GetTournamentIndex() const { return table_.tournament; }
    int32 GetTableNo() const { return table_.table; }
    int32 GetGsNo() const { return table_.game_server; }
    packets::_e_si_no GetSINo() const { return table_.game; }
    bool GetIsPlay() const { return is_play_; }
    bool IsClubGame() const { return _isClubGame; }
    SNG_InfoPanel& Page_Info() const { return *_page_info; }

    void OnCreated() override;

private:
    std::optional<SingleTable> ReadEntry();
    engine::Routine DoEnterSNGTable();

    engine::Ref<engine::Text> _textTourID;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<SNG_InfoPanel> _page_info;

    // Set by ReadEntry from either kind of entry. Until then the getters return its initial
    // values.
    TournamentTable table_;
    bool is_play_ = false;
    bool _isClubGame = false;
    bool needs_position_ = false;  // the club wants to know where the player is
    engine::ClickGuard guard_;
    engine::RoutineSlot mCorDoEnterSNGTable;
    EXPOSE(Tournament_SNG_InformationPopup, _textTourID, _screenSwipe_Main, _page_info, OnClickRegist,
           OnClickClose)
};

}  // namespace tournament
