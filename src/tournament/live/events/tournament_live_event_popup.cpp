/*
 * Leads the player from the leagues to one league's events and on to a single event, with one page
 * visible at a time. Pages load their data when they become active, so their numbers must be
 * stored before that. League lists come back through a signal, event lists through the callback of
 * a routine. Going back activates the earlier page again, which then asks anew with the number it
 * still holds.
 */
#include "tournament/live/events/tournament_live_event_popup.h"

#include "app/config/deployment.h"
#include "app/signal_manager.h"
#include "engine/platform/device.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentLiveEventPopup> tournament_live_event_row(
    ui::PopupType::Tournament_LiveEvent);

void Item_LiveEventGroup::UpdateInfo(const packets::_s_live_event_info& info) {
    group_ = info.group_no;
    _textTitle->Set(InPlayersLanguage(info.event_name));
    _imageGroupBack->Set(InPlayersLanguage(info.img_file_name));
}

void Item_LiveEventGroup::OnClickGroupItem() {
    GetObject().GetAbove<TournamentLiveEventPopup>()->ShowEventMain(group_);
}

void Panel_LiveEventGroup::OnCreated() {
    _mLoopListView->Init(0, [this](engine::ListView& list, int index) {
        const auto row = list.NewRow("Item_LiveEventGroup");
        row->SetName("item_Group" + std::to_string(index));
        row->Get<Item_LiveEventGroup>()->UpdateInfo(_eventlist.at(index));
        return row;
    });
    _status->RetryWanted.Add(this, &Panel_LiveEventGroup::Ask);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetLiveEventGroupList, this,
                                                &Panel_LiveEventGroup::OnGroups);
}

void Panel_LiveEventGroup::Ask() {
    // The leagues already listed stay while the new ones load, so their count is passed on.
    _status->ShowLoading(_eventlist.size());
    RequestLeagues();
}

void Panel_LiveEventGroup::OnGroups(const studio::QNVariant& bag) {
    const auto* groups = bag.GetObject<decltype(_eventlist)>("GroupList");
    // The signal can arrive while the page is hidden; it is ignored then, as the page asks again
    // when next shown.
    if (!groups || !IsActive()) return;
    _eventlist = *groups;
    _mLoopListView->SetCount(int(_eventlist.size()), false, true);
    _status->ShowResult(_eventlist.size());
}

void Panel_LiveEventMain::OnCreated() {
    _mLoopListView->Init(0, [this](engine::ListView& list, int index) {
        const auto row = list.NewRow("Item_LiveEventMain");
        row->SetName("item_Main_" + std::to_string(index));
        row->Get<Item_LiveEventMain>()->UpdateInfo(_mainEventlist.at(index));
        return row;
    });
    _status->RetryWanted.Add(this, &Panel_LiveEventMain::Ask);
}

void Panel_LiveEventMain::UpdateInfo(int groupNo) {
    // Must come before SetActive, because OnShown asks with this number.
    _groupNo = groupNo;
    GetObject().SetActive(true);
}

void Panel_LiveEventMain::Ask() {
    // Empties the list so that another league's events do not show while loading. It also reports
    // an empty result, so ShowLoading has to follow it.
    Take({});
    _status->ShowLoading(0);
    mCorDoGetMainEventList.Restart(
        *this, DoGetMainEventList(_groupNo, true, [this](auto events) { Take(std::move(events)); }));
}

void Panel_LiveEventMain::Take(std::vector<LiveEventMainInfo> events) {
    _mainEventlist = std::move(events);
    _mLoopListView->SetCount(int(_mainEventlist.size()), false, true);
    _status->ShowResult(_mainEventlist.size());
}

void Panel_LiveEventInfo::UpdateInfo(int groupNo, std::string_view tag) {
    // The popup has hidden this page by now, so both tabs only get their values here and open with
    // them once the page is activated below.
    _infoTab->SetGroupNo(groupNo);
    _satelliteTab->SetTagListNo(tag);
    ShowTab(false);
    GetObject().SetActive(true);
    _toggleInfoTab->SetSilent(true);
}

void Panel_LiveEventInfo::ShowTab(bool satellites) {
    _infoTab->GetObject().SetActive(!satellites);
    _satelliteTab->GetObject().SetActive(satellites);
}

bool TournamentLiveEventPopup::ShowPopup() {
    _url = app::DeploymentSetting("pages", "league");
    // The button appears only if the setting starts like a web address, since OnClickInformaiton
    // opens it as it stands.
    _btnLeaguePage->SetActive(_url.starts_with("https://") || _url.starts_with("http://"));
    ShowPage(E_PAGE_TYPE::LiveEvent_Group);
    return InstantiatePopup::ShowPopup();
}

void TournamentLiveEventPopup::ShowPage(E_PAGE_TYPE page) {
    _pageType = page;
    engine::Object* const pages[] = {&_liveEventGroup->GetObject(), &_liveEventMain->GetObject(),
                                     &_liveEventInfo->GetObject()};
    for (engine::Object* one : pages) one->SetActive(false);
    // The enum value is the index: LiveEvent_Info is 2 and picks the third page. Unknown is -1 and
    // leaves all three hidden.
    if (page != E_PAGE_TYPE::Unknown) pages[int(page)]->SetActive(true);
}

void TournamentLiveEventPopup::ShowEventMain(int group_no) {
    // Hides everything first and lets UpdateInfo activate the page. ShowPage(LiveEvent_Main) would
    // activate it while it still held the previous league's number.
    ShowPage(E_PAGE_TYPE::Unknown);
    _pageType = E_PAGE_TYPE::LiveEvent_Main;
    _liveEventMain->UpdateInfo(group_no);
}

void TournamentLiveEventPopup::ShowEventInfo(int groupNo, std::string tag) {
    ShowPage(E_PAGE_TYPE::Unknown);
    _pageType = E_PAGE_TYPE::LiveEvent_Info;
    _liveEventInfo->UpdateInfo(groupNo, tag);
}

void TournamentLiveEventPopup::OnClickBack() {
    // Back from LiveEvent_Info (2) leads to LiveEvent_Main (1) and then LiveEvent_Group (0); from
    // there, or from Unknown, the popup closes.
    if (_pageType <= E_PAGE_TYPE::LiveEvent_Group) return ClosePopup();
    ShowPage(E_PAGE_TYPE(int(_pageType) - 1));
}

void TournamentLiveEventPopup::OnClickInformaiton() { engine::Platform<engine::Browser>().Open(_url); }

}  // namespace tournament
