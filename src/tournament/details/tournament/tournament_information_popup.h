#pragma once

#include "engine/ui/button.h"
#include "tournament/details/tournament/information_info_panel.h"
#include "tournament/info/panels/mtt_structure.h"
#include "tournament/model/go_to_table.h"
#include "ui/openers/games.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// A tournament's information, as the older lists, the ticket box and a PC table window open it. Behind its
// own first page stand the four list pages of info/pages.
class Tournament_InformationPopup : public ui::InstantiatePopup, public InfoHost {
public:
    using E_PANEL_TYPE = ui::enums::Tournament_InformationPopup::E_PANEL_TYPE;
    using E_STATE_TYPE = State;

    bool ShowPopup() override;
    void OnClickRegist();
    void OnClickClose() { ClosePopup(); }

    // Works out the state anew. So do the two below, and changes of the player's registrations.
    void UpdateInfo();
    void SetLateRegTime(bool isLrTime_);
    void SetState(packets::tour::_e_state state_);
    void SetStartTime(engine::UtcTime start) { schedule_.start = start; }
    void SetPlayers(int32 registered) { schedule_.players = registered; }

    void SetTournamentTitle(std::string_view tournamentName_) { _textTitle->Set(tournamentName_); }
    void SetTicketCount(int32 count);
    void SetNotice(std::string_view notice_);
    void HideNotice() { _goNoticeBack->Hide(); }
    void ShowStructure(int32 structNo);

    InfoSubject Subject() const override;
    State TournyState() const { return _tournyState; }
    Information_InfoPanel& Page_Info() const { return *_page_info; }
    int32 GetTournamentIndex() const { return table_.tournament; }
    packets::_e_si_no GetSiNo() const { return table_.game; }
    int32 GetGSNo() const { return table_.game_server; }
    int32 GetClubNumber() const { return table_.club; }
    const std::string& GetTournamentName() const { return name_; }
    int64 GetTourStartTime() const { return engine::UnixSeconds(schedule_.start); }
    bool IsMultiDayTourny() const;
    bool IsAllowMultiDayBuyIn() const;
    bool IsBubbleProtection() const;

    void OnCreated() override;

private:
    bool ReadEntry();
    void ShowPages(E_PANEL_TYPE first);
    engine::Routine GoToPageSoon(E_PANEL_TYPE page);
    void AskForTickets();
    void OnTicketCheck(const studio::QNVariant& bag);
    void ShowConfirmation();
    bool EnterTournament();

    engine::Ref<engine::Text> _textTitle, _text_btnState_value, _textTicketCount, _textNotice;
    engine::Ref<engine::Widget> _goNoticeBack, infoTabs;
    engine::Ref<engine::Button> btn_regist;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<Information_InfoPanel> _page_info;
    engine::Ref<MttStructure> _mttStructure;

    ui::TournamentEntry _item;  // at most one of these two is set
    ui::ClubTournamentEntry _clubListitem;
    TournamentTable table_;
    std::string name_;
    Schedule schedule_;  // the entry's, with what the server has said since
    State _tournyState = State::Register;
    engine::RoutineSlot mCorGoToPage;
    EXPOSE(Tournament_InformationPopup, _textTitle, _text_btnState_value, _textTicketCount, _textNotice,
           _goNoticeBack, infoTabs, btn_regist, _screenSwipe_Main, _page_info, _mttStructure, OnClickRegist,
           OnClickClose)
};

}  // namespace tournament
