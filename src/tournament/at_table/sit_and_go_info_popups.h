// The popups around a SitAndGoAtTablePane. They differ in who tells them which game it is.
#pragma once

#include "tournament/at_table/sit_and_go_at_table_pane.h"
#include "ui/popup/base_popup.h"

namespace pc {
struct P_Popup_SNG_Info_INFO_PC;
}

namespace tournament {

// Over a table, on a phone or in a PC window. It takes "gcKey", "TournamentIndex", "TableNo" and "Type".
class SitAndGoInfoInGamePopup : public ui::TablePopup {
public:
    bool ShowPopup() override;

    int64 GetGCKey() const { return GetParam().GetLong("gcKey"); }
    int32 GetTournamentIndex() const { return GetParam().GetInt("TournamentIndex"); }
    int32 GetTableNumber() const { return GetParam().GetInt("TableNo"); }

private:
    void Remove() override;

    engine::Ref<SitAndGoAtTablePane> _pane;
    EXPOSE(SitAndGoInfoInGamePopup, _pane)
};

// In a window of its own, which the lobby process fills.
class SitAndGoInfoSeperatePopup : public ui::InstantiatePopup {
public:
    void Set(const pc::P_Popup_SNG_Info_INFO_PC& message);

private:
    engine::Ref<SitAndGoAtTablePane> _pane;
    EXPOSE(SitAndGoInfoSeperatePopup, _pane)
};

}  // namespace tournament
