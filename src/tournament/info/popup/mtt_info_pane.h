#pragma once

#include <memory>

#include "engine/ui/button.h"
#include "tournament/info/pages/mtt_info_page_info.h"
#include "tournament/info/panels/mtt_structure.h"
#include "tournament/model/mtt_list_info.h"
#include "ui/openers/enums.h"

namespace tournament {

// "#Turbo #Bounty ", of the tags that have a name.
std::string TagLine(const packets::List<int32>& tags);

// One tournament in the lobby: its head, its five pages, its clocks and the button that leads on. The phone's
// popup holds one; the PC lobby's section derives from it. MTT_InfoPane.xml shows what a layout provides.
class MTT_InfoPane : public engine::Component, public InfoHost {
public:
    using E_STATE_TYPE = State;
    using E_PANEL_TYPE = ui::enums::MTT_InfoPopup::E_PANEL_TYPE;

    explicit MTT_InfoPane(Rules rules = Rules::Popup) : rules_(rules) {}

    // Shows this tournament from the start. What is learnt of its state is written into the entry.
    void Show(std::shared_ptr<MTT_ListInfo> entry, E_PANEL_TYPE panel = E_PANEL_TYPE::Info);
    void ShowNothing();  // ends the pages' streams and the clocks
    // Works out the state anew. Changes of the player's registrations do that by themselves.
    void UpdateInfo();
    void OnClickRegist();
    void OnClickMttStructureButton();
    void ShowConfirmPopup();
    void EnterTournament();
    void SetTicketCount(int32 count);
    std::string GetButtonString() const;

    InfoSubject Subject() const override;
    State CurTournyState() const { return _curTournyState; }
    int32 TournamentID() const { return _listInfo ? _listInfo->data->tournament_id : 0; }
    const std::shared_ptr<MTT_ListInfo>& ListInfo() const { return _listInfo; }  // null: none is shown
    engine::Ref<MTT_InfoPage_Info> Page_Info() const { return _page_info; }

    engine::Event<> CalledOff;        // too few have registered at the start
    std::function<void()> onRefresh;  // is handed to the confirmation popup

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    engine::Ref<engine::SwipePager> _screenSwipe_Main;

private:
    Schedule CurrentSchedule() const;
    void SetMTTState(State state);
    void TakeDetail();
    void Follow();
    void WithDetail(void (MTT_InfoPane::*action)());

    // These stand in mtt_info_pane_texts.cpp.
    void SetTags();
    void ShowButton();
    void ShowTickets();
    void ShowTimes(const Schedule& schedule, engine::UtcTime now);

    engine::Routine DoUpdateTime();
    engine::Routine UpdateInfoPage();

    engine::Ref<engine::Text> _text_tournament_no_value, _text_tournament_title_value, _text_tournament_tags,
        _text_btnState_value, _text_ableTicket_value;
    engine::Ref<engine::Widget> _obj_bottom, _obj_iconPokerChip;
    engine::Ref<engine::Button> btn_regist;
    engine::Ref<MTT_InfoPage_Info> _page_info;
    engine::Ref<MttStructure> _mttStructure;

    const Rules rules_;
    std::shared_ptr<MTT_ListInfo> _listInfo;
    State _curTournyState = State::Unknown;
    std::optional<int32> tickets_;                   // that could pay an entry, once they are known
    std::optional<engine::UtcTime> reloaded_start_;  // the start after which the server was asked again
    engine::ClickGuard enter_guard_;
    engine::RoutineSlot mCorDoUpdateTime, mCorUpdateInfoPage;
    EXPOSE(MTT_InfoPane, _screenSwipe_Main, _text_tournament_no_value, _text_tournament_title_value,
           _text_tournament_tags, _text_btnState_value, _text_ableTicket_value, _obj_bottom,
           _obj_iconPokerChip, btn_regist, _page_info, _mttStructure, OnClickRegist)
};

}  // namespace tournament
