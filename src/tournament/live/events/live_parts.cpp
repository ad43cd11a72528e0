/*
 * Fills the widgets that live event screens share: pictures, state badges, event rows and
 * descriptions. An event row either passes a click to the chooser it was given or opens the event
 * itself. A description fetches its content when it is shown or gets another event while visible,
 * and MainEventPane combines one with the title, period and badge.
 */
#include "tournament/live/events/live_parts.h"

#include "app/text/periods.h"
#include "tournament/live/events/tournament_live_event_popup.h"
#include "ui/openers/games.h"
#include "ui/widgets/portraits/pictures.h"

namespace tournament {

void Item_LiveEventInfoImage::Set(const std::string& imageName, app::ImageStore store) {
    load_ = {};
    // Hidden before the load begins, so that a callback running at once isn't undone. An empty
    // picture leaves it hidden.
    GetObject().SetActive(false);
    load_ = ui::LoadStoredPicture(store, imageName, [this](const engine::Sprite& picture) {
        _imageBack->Set(picture);
        GetObject().SetActive(!picture.Empty());
    });
}

void LiveSituation::Set(int state) {
    static constexpr struct {
        const char *term, *style;
    } kLooks[] = {{"krv_live_status_announced", "badge-blue"},
                  {"krv_live_status_progress", "badge-green"},
                  {"common_quit", "pill-dark"},
                  {"common_undefined", "pill-dark"}};
    // States count from 1 but kLooks from 0, so this check must come before the lookup: state 3
    // reads kLooks[2], while 0, the default, hides the badge.
    const bool known = state >= LiveEventMainInfo::kAnnounced && state <= LiveEventMainInfo::kUndefined;
    GetObject().SetActive(known);
    if (!known) return;
    _textSituation->SetTerm(kLooks[state - 1].term);
    GetObject().Get<engine::Surface>()->SetStyle(kLooks[state - 1].style);
}

void Item_LiveEventMain::UpdateInfo(const LiveEventMainInfo& info, std::function<void()> choose,
                                    bool selected) {
    _info = info;
    choose_ = std::move(choose);
    const LiveEventLanguageInfo texts = info.Texts();
    _textTitle->Set(texts._title);
    _textDate->Set(app::ConvertToStartEndTime_KRV_Global(texts._period, "", false));
    _situation->Set(info._state);
    // Tests choose_, since `choose` has been moved from. Satellites are offered only for an
    // unfinished event with tags, in a row that isn't for choosing.
    _goSatellitebtn->SetActive(!choose_ && !info._tag.empty() && info._state != LiveEventMainInfo::kFinished);
    _goInfoButton->SetActive(!choose_);
    _goSelected->SetActive(selected);
}

void Item_LiveEventMain::OnClickMainItem() {
    // Calls a copy, because choosing can redraw the list and give this row a new choose_ while the
    // old one is still running.
    if (const auto choose = choose_) return choose();
    // Inside a TournamentLiveEventPopup the event is shown in that popup; elsewhere it opens one
    // of its own.
    const auto popup = GetObject().GetAbove<TournamentLiveEventPopup>();
    popup ? popup->ShowEventInfo(_info._liveEventNo, _info._tag) : OnClickMainInfo();
}

void Item_LiveEventMain::OnClickMainInfo() {
    const LiveEventLanguageInfo texts = _info.Texts();
    ui::ShowLiveEventInfoPopup(_info._liveEventNo, texts._title, texts._period, _info._tag, _info._state);
}

void Item_LiveEventMain::OnClickMainMTTList() { ui::ShowTournamentListPopup(_info._tag, false, 0); }

void LiveEvent_InfoTab::SetGroupNo(int eventNo) {
    _groupNo = eventNo;
    // A hidden tab just keeps the number, and OnShown fetches it later.
    if (IsActive()) Fetch();
}

void LiveEvent_InfoTab::Fetch() {
    // The former event's picture and text go first, so they aren't seen under the new event while
    // it loads.
    _loadImage->Set({});
    _textEventInfo->Clear();
    if (_groupNo == 0) return;
    _status->ShowLoading(0);
    mCorDoGetMainEventInfo.Restart(*this,
                                   DoGetMainEventInfo(_groupNo, [this](const auto& got) { Show(got); }));
}

void LiveEvent_InfoTab::Show(const LiveEventDescription& description) {
    _loadImage->Set(description.image);
    _textEventInfo->SetRich(description.text);
    _ScrollRect->SetPosition({0, 1});
    // The lengths are added so that the result counts as empty only when both picture and text are
    // missing.
    _status->ShowResult(description.image.size() + description.text.size());
}

void MainEventPane::Show(int eventNo, const std::string& title, const std::string& period,
                         const std::string& tag, int state) {
    _title = title;
    _tag = tag;
    _description->SetGroupNo(eventNo);  // first: a hidden description asks when it is shown
    GetObject().SetActive(true);
    _textTitle->Set(title);
    _textPeriod->Set(app::ConvertToStartEndTime_KRV_Global(period, "", false));
    _situation->Set(state);
    _goSatellitebtn->SetActive(!tag.empty());
}

}  // namespace tournament
