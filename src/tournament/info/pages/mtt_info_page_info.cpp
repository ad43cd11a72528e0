/*
 * Holds a tournament's detail and keeps its live figures on show. Req_info asks the shared
 * DetailFeed; SetDetailInfoRES stores a reply, fills the fixed facts and passes the figures on to
 * Update_UpdateData, which a push reaches through slot_OnUpdateData. State, clocks and speed
 * aren't taken from the detail but come in through setters of their own. Follow lets the stream
 * outlast the page's own time in sight.
 */
#include "tournament/info/pages/mtt_info_page_info.h"

#include <algorithm>

#include "app/config/game_config.h"
#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/info/pages/detail_feed.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

// Term and style of the badge for one state.
struct StateBadge {
    State state;
    const char* term;
    const char* style;
};
// A state without a row here has no badge. Unknown is one of these, and Forget relies on that to
// take the badge away.
constexpr StateBadge kStateBadges[] = {
    {State::Announced, "tinfo_state_announced", "tinfo-state"},
    {State::Register, "tinfo_state_open", "tinfo-state-green"},
    {State::RegistAlert, "tinfo_state_open", "tinfo-state-green"},
    {State::Observe, "tinfo_state_closed", "tinfo-state"},
    {State::Late_Reg, "infopopup_tap_addregister", "tinfo-state-blue"},
    {State::Unregister, "tinfo_state_registered", "tinfo-state-green"},
    {State::Enter, "tinfo_state_playing", "tinfo-state-green"},
    {State::Finish, "common_tournament_finished", "tinfo-state"},
    {State::Abnormal, "mtt_state_abnormal", "tinfo-state-red"},
    {State::BustOut, "krv_favorites_mtt_end1", "tinfo-state-red"},
    {State::Pause, "mtt_multiday_tryout_clear", "tinfo-state"},
    {State::Invitational, "tinfo_state_invitation", "tinfo-state-blue"},
    {State::Wait, "mtt_list_wait", "tinfo-state-blue"},
};

}  // namespace

void MTT_InfoPage_Info::OnCreated() {
    InfoPage::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::GetMttDetailInfoUpdateData, this,
                                                &MTT_InfoPage_Info::slot_OnUpdateData);
}

void MTT_InfoPage_Info::LendCard(engine::Object& place) {
    _card->SetStyle("");
    _card->GetObject().SetParent(place);
    _card->GetObject().SetPlace(engine::Placement::Fill());
}

// --- The stream

void MTT_InfoPage_Info::Forget() {
    DetailFeed::Instance()->Disregard(this);
    base_data = {};
    // While this is false, slot_OnUpdateData drops pushes, so no figures are drawn over the
    // emptied detail.
    has_detail_ = false;
    _facts->Hide();
    _text_ticketCoinPrize->Hide();
    _img_prizeIcon->Hide();
    _text_totalPrize->Set("-");
    for (const auto& text : {_text_mainTime, _text_subTime, _text_subTime2}) text->Clear();
    Update_state(State::Unknown);
    SetCustomBackgroundImg();
}

void MTT_InfoPage_Info::Req_info() {
    _scrollView->SetPosition({0, 1});
    DetailFeed::Instance()->Ask(this, tournamentID, {});
}

void MTT_InfoPage_Info::Follow(bool on) {
    // The exchange gives the old value, so the stream is ended just on the step from followed to
    // not followed, and then only if the page isn't streaming for itself. A second call with false
    // does nothing. The flag is already false when Req_End tests it.
    if (std::exchange(follows_, on) && !on && !Streaming()) Req_End();
}

void MTT_InfoPage_Info::Req_End() {
    // While another page relies on the detail, hiding this one must not end the stream.
    if (follows_) return;
    if (const auto feed = DetailFeed::Instance()) feed->Leave(this);
}

void MTT_InfoPage_Info::REQ_DetailInfo(OnDetail callback) {
    // Without a tournament number nothing is asked, and the callback is dropped without being
    // called.
    if (tournamentID <= 0) return;
    DetailFeed::Instance()->Ask(this, tournamentID, std::move(callback));
    // Req_End still keeps the stream if Follow is on.
    if (!Streaming()) Req_End();
}

void MTT_InfoPage_Info::slot_OnUpdateData(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_MTT_KRV_Detail_Change_INFO>("update_data");
    // A push holds figures alone, so it is of use only after a reply has brought the rest, and
    // only if the feed says that pushes are meant for this page.
    if (push && has_detail_ && DetailFeed::Instance()->PushesAreFor(this)) Update_UpdateData(push->data);
}

void MTT_InfoPage_Info::SetDetailInfoRES(const packets::P_MTT_KRV_Detail_Info_RES& reply) {
    Came();
    // Stored before the Show methods run, because they read base_data and not the reply.
    base_data = reply.data;
    has_detail_ = true;
    _facts->Show();
    ShowEntry();
    ShowRules();
    SetBountyInfo();
    SetCustomBackgroundImg();
    // Comes last because it raises DetailChanged, and listeners should find the facts already
    // filled.
    Update_UpdateData(reply.data.update_data);
}

void MTT_InfoPage_Info::Update_UpdateData(const Figures& figures) {
    // Written into the detail itself, so that MTT_DetailData gives the latest figures too.
    base_data.update_data = figures;
    ShowPrizePool();
    ShowLevel();
    _text_entrants->SetNumber(figures.join_user_cnt);
    DetailChanged.Raise();
}

void MTT_InfoPage_Info::SetCustomBackgroundImg() {
    const std::string name = TournamentManager::Get_MTT_BGFileName_ByType(
        TournamentManager::Instance()->Get_MTT_BG_FileName(tournamentID),
        TournamentInfo::MTT_BG_TYPE::MOB_INFO);
    // The handle of an earlier load is let go and the image cleared before the name is tested, so
    // a tournament without a picture doesn't keep the previous one.
    background_load_ = {};
    _customBackground->Clear();
    // A name without an underscore counts as no picture, and so does an empty name.
    if (name.find('_') == name.npos) return;
    background_load_ =
        ui::LoadStoredPicture(app::ImageStore::tourbg, name,
                              [this](const engine::Sprite& picture) { _customBackground->Set(picture); });
}

// --- What the host tells

void MTT_InfoPage_Info::Update_state(State state) {
    const auto badge = std::ranges::find(kStateBadges, state, &StateBadge::state);
    _stateBadge->Show(badge != std::end(kStateBadges));
    if (badge == std::end(kStateBadges)) return;
    _stateBadge->SetStyle(badge->style);
    _text_state->SetTerm(badge->term);
}

void MTT_InfoPage_Info::Update_MainTime(std::string_view strTime, engine::Color color) {
    _text_mainTime->Set(strTime);
    _text_mainTime->SetColor(color);
}

void MTT_InfoPage_Info::Update_SubTime(std::string_view strTime, std::string_view strTime2,
                                       engine::Color color, engine::Color color2) {
    _text_subTime->Set(strTime);
    _text_subTime->SetColor(color);
    _text_subTime2->Set(strTime2);
    _text_subTime2->SetColor(color2);
}

void MTT_InfoPage_Info::Update_GameSpeed(int32 icon_type) {
    constexpr int32 kTurbo = 8, kHyperTurbo = 16;
    // The type is read as a set of bits, and turbo is tested first: 8 and 24 both give turbo, 16
    // gives hyper turbo, and 3 gives regular.
    _text_speed->SetTerm(icon_type & kTurbo        ? "common_turbo"
                         : icon_type & kHyperTurbo ? "common_hyperturbo"
                                                   : "common_regular");
}

}  // namespace tournament
