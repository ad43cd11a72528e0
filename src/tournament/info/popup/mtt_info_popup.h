#pragma once

#include "studio/hook.h"
#include "tournament/info/popup/mtt_info_pane.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// The open inbox lists the tournaments for a ticket anew.
inline studio::Hook<void()> UpdateUsableTickets{"InBox.Update_UsablePopup"};

// A tournament's information on a phone. MTT_InfoPane does the work.
class MTT_InfoPopup : public ui::InstantiatePopup {
public:
    using E_STATE_TYPE = State;
    using E_PANEL_TYPE = MTT_InfoPane::E_PANEL_TYPE;

    bool ShowPopup() override;
    void ClosePopup() override;
    void ForceClose();  // with the list of tournaments

    void UpdateInfo() { _pane->UpdateInfo(); }
    void SetTicketCount(int32 count) { _pane->SetTicketCount(count); }
    void Update_data(const MTT_InfoPage_Info::Figures& figures) { Page_Info()->Update_UpdateData(figures); }
    MTT_InfoPane& Pane() const { return *_pane; }
    engine::Ref<MTT_InfoPage_Info> Page_Info() const { return _pane->Page_Info(); }

    void OnCreated() override;

private:
    engine::Ref<MTT_InfoPane> _pane;
    EXPOSE(MTT_InfoPopup, _pane, ForceClose)
};

// The same for a window of its own, which is filled by calls.
class MTT_InfoSeperatePopup : public MTT_InfoPopup {
public:
    void Set(std::shared_ptr<MTT_ListInfo> info) { Pane().Show(std::move(info)); }
    void SetDetailInfo(const packets::P_MTT_KRV_Detail_Info_RES& info) {
        Page_Info()->SetDetailInfoRES(info);
    }

private:
    EXPOSE(MTT_InfoSeperatePopup)
};

}  // namespace tournament
