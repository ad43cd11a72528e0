/*
 * Asks the server for a tournament's standing, repeats the request until something comes back, and
 * hands the answers to the panels. Show sets the subject, and Begin sends the request for it.
 * Replies and pushes return as signals through slot_OnUpdateList, and refusals are also caught at
 * the dispatcher. The last full reply stays in detail_ and the last state in _state, because
 * pushes bring only part of the data and the clock routine needs both.
 */
#include "tournament/at_table/tournament_at_table_pane.h"

#include "app/signal_manager.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tournament/at_table/running_level.h"
#include "tournament/info/popup/mtt_info_pane.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

void TournamentAtTablePane::OnCreated() {
    StreamView::OnCreated();
    InfoPage::FollowPager(*_screenSwipe_Main);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentDetailInGameUpdate, this,
                                                &TournamentAtTablePane::slot_OnUpdateList);
    session::NetworkManager::Instance()->dispatcher.Arrived.Add(this, &TournamentAtTablePane::OnArrival);
}

void TournamentAtTablePane::Show(const InfoSubject& subject) {
    // The pane is inactive while its subject and texts change, and becomes active below only when
    // they are set, so showing it again is a real change even if it was open.
    Close();
    subject_ = subject;
    // -1 means that no break schedule is known yet. A plain 0 would stand for breaks at the full
    // hour.
    detail_ = {.break_time_start_minute = -1};
    _text_tournamentNo->Set(std::to_string(subject.tournament));
    _textTitle->Clear();
    _text_tournament_tags->Clear();
    _playInfoPanel->Clear();
    for (const auto& page : GetObject().GetAllBelow<InfoPage>(true)) page->Init(*this);
    GetObject().SetActive(true);
    _screenSwipe_Main->GoTo(int(E_PANEL_TYPE::Info));
    ShowRunningLevel(*_blindsInfoPanel, subject.tournament, {});
}

InfoSubject TournamentAtTablePane::Subject() const {
    // Works on a copy, so each call starts from what Show was given and adds what the models say
    // now. A club given by the caller wins over the model's.
    InfoSubject subject = subject_;
    subject.at_table = true;
    subject.state = State::Observe;
    if (const TournamentInfo* running =
            TournamentManager::Instance()->GetTournamentInfo(subject.tournament)) {
        if (subject.club == 0) subject.club = running->clubNumber;
        subject.level = running->currentLevel;
    }
    // The player may be moved while this is open, or sit at tables of other games too.
    const auto tables = table::TableInfoManager::Instance();
    const table::TablePtr own = tables->GetTableInfoByGCKey(tables->GetGCKeyByTourNumber(subject.tournament));
    if (own && own->mTourIndex == subject.tournament && own->IsMyPlayerInTable()) {
        // Compared before own_table is overwritten. If both were 5 and the player now sits at 8,
        // both become 8; if he was looking at 3 from 5, the page stays at 3.
        if (subject.shown_table == subject.own_table) subject.shown_table = int32(own->mNumber);
        subject.own_table = int32(own->mNumber);
    }
    return subject;
}

// --- The stream

bool TournamentAtTablePane::Begin() {
    // Without a real tournament number nothing is sent and no repeats are started.
    if (subject_.tournament <= 0) return false;
    SendInfoReq(false);
    mCorDoCheckPacketReceive.Restart(*this, DoCheckPacketReceive());
    return true;
}

void TournamentAtTablePane::SendInfoReq(bool again) {
    packets::P_MTT_InGame_Info_REQ request;
    request.tour_no = subject_.tournament;
    // Asks Subject() and not subject_, so that a club known only to the model counts too.
    request.is_club = Subject().club != 0;
    if (const auto* registration = TournamentManager::Instance()->GetRegistInfo(subject_.tournament))
        request.entry_no = registration->last_entry_no;
    again ? session::SendQuietly(request) : session::Send(request);
}

// Any reply ends this, also a refusal.
engine::Routine TournamentAtTablePane::DoCheckPacketReceive() {
    // With half a second before each, the repeats end after about 5 seconds even if nothing
    // arrives.
    constexpr int kMostRepeats = 10;
    for (int repeat = 0; repeat < kMostRepeats; ++repeat) {
        co_await engine::Seconds(0.5);
        SendInfoReq(true);
    }
}

void TournamentAtTablePane::Req_End() {
    packets::P_MTT_InGame_Info_End_REQ request;
    request.tour_no = subject_.tournament;
    session::SendQuietly(request);
}

// On a phone, a refusal is shown by its command and never becomes a signal.
void TournamentAtTablePane::OnArrival(const session::Arrival& arrival) {
    using Reply = packets::P_MTT_InGame_Info_RES;
    // A success is left to slot_OnUpdateList, which stops the repeats itself.
    if (arrival.receipt.packet == Reply::kPid && !Succeeded(static_cast<const Reply&>(*arrival.packet).errCd))
        mCorDoCheckPacketReceive.Stop();
}

void TournamentAtTablePane::slot_OnUpdateList(const studio::QNVariant& bag) {
    // One signal brings both the reply and the later pushes, told apart by the key in the bag.
    if (const auto* reply = RecordOf<packets::P_MTT_InGame_Info_RES>(bag, "info_res", subject_.tournament)) {
        mCorDoCheckPacketReceive.Stop();
        if (Succeeded(reply->errCd)) UpdateInfo(*reply);
    }
    if (const auto* push =
            RecordOf<packets::P_MTT_InGame_Change_INFO>(bag, "change_Info", subject_.tournament))
        Refresh(push->InGame_Detail_update_Info);
}

// --- What it shows

void TournamentAtTablePane::UpdateInfo(const packets::P_MTT_InGame_Info_RES& reply) {
    detail_ = reply.InGame_Detail_Info;
    _textTitle->Set(detail_.name);
    _text_tournament_tags->Set(TagLine(detail_.tag_data));
    // A start of 0 or 1 counts as unknown, and then neither the model nor the listeners of
    // StartKnown hear of it.
    if (detail_.time_start > 1) {
        const engine::UtcTime start = engine::FromUnixSeconds(detail_.time_start);
        TournamentManager::Instance()->SetStartTime(subject_.tournament, start);
        StartKnown.Raise(start);
    }
    // Needs the new detail_ for the break schedule, and sets the _state that the clock reads in
    // its first pass.
    Refresh(reply.InGame_Detail_update_Info);
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
}

void TournamentAtTablePane::Refresh(const packets::P_MTT_InGame_Detail_Update_Data& update) {
    const TournamentInfo* running = TournamentManager::Instance()->GetTournamentInfo(subject_.tournament);
    _state = update.state;
    // A big blind of 0 tells the panel that the model has no such tournament.
    _playInfoPanel->Refresh(update, running ? running->bigBlind : 0);
    ShowRunningLevel(*_blindsInfoPanel, subject_.tournament,
                     {detail_.break_time_start_minute, detail_.break_time_interval_minute});
}

engine::Routine TournamentAtTablePane::DoUpdateTime() {
    for (;; co_await engine::Seconds(0.2)) _playInfoPanel->ShowTimes(detail_, _state);
}

}  // namespace tournament
