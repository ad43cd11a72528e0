// The popups around a TournamentAtTablePane. They differ in who tells them which tournament it is.
#pragma once

#include "tournament/at_table/tournament_at_table_pane.h"
#include "ui/popup/base_popup.h"

namespace pc {
struct P_Popup_Tournament_Info_INFO_PC;
}

namespace tournament {

// Over a table, on a phone or in a PC window. It takes "gcKey" and "TournamentIndex".
class TournamentInfoInGamePopup : public ui::TablePopup {
public:
    bool ShowPopup() override;

    int64 GetGCKey() const { return GetParam().GetLong("gcKey"); }
    int32 GetTournamentIndex() const { return GetParam().GetInt("TournamentIndex"); }
    int32 GetClubNumber() const { return _pane->Subject().club; }
    bool isBounty() const { return _pane->Subject().bounty; }

protected:
    void Remove() override;

    engine::Ref<TournamentAtTablePane> _pane;

private:
    EXPOSE(TournamentInfoInGamePopup, _pane)
};

// The same under a kind of its own, which also tells the table when its tournament started.
class MTT_InfoPopup_InGame : public TournamentInfoInGamePopup {
public:
    void OnCreated() override;

private:
    EXPOSE(MTT_InfoPopup_InGame)
};

// In a window of its own, which the lobby process fills.
class TournamentInfoSeperatePopup : public ui::InstantiatePopup {
public:
    void Set(const pc::P_Popup_Tournament_Info_INFO_PC& message);

private:
    engine::Ref<TournamentAtTablePane> _pane;
    EXPOSE(TournamentInfoSeperatePopup, _pane)
};

}  // namespace tournament
