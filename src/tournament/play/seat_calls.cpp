#include "tournament/play/seat_calls.h"

#include "app/lives.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "table/model/tournament_joints.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using SeatCall = TournamentManager::SeatCall;
using packets::tour::_e_tour_type;
using ui::SceneType;

// Seconds, at least, between two requests for a table. The PC program asks again by itself.
constexpr double kToOpen = 10;

const studio::Receiver keep(table::KeepSeatCall,
                            [](const table::TableInfo& left) { SeatCalls::Instance()->Keep(left); });

double Now() { return engine::World::Get().clock.RealTime(); }
SceneType Scene() { return app::SceneManager::Instance()->GetCurrentSceneType(); }

bool IsOver(const SeatCall& call) {
    const packets::P_MTT_Tour_Enter_CMD& packet = *call.packet;
    const bool in = packet.tour_type == _e_tour_type::png_game
                        ? SpinAndGoManager::Instance()->IsRegist(packet.tour_no)
                        : TournamentManager::Instance()->IsPlayingTournament(packet.tour_no);
    return !in || IsSeatOpen(packet.tour_no, packet.table_no);
}

// Not while the program changes from one scene to another, nor between a lost link and the next login.
bool CanOpenTables() {
    const auto network = session::NetworkManager::Instance();
    if (!network->IsLsConnected() || network->_relogin) return false;
    if (table::PcLobby) return true;
    return Scene() != SceneType::Slot && !app::SceneManager::Instance()->IsDark() &&
           table::GameTableController::Current();
}

// The place of a table that never came is free again, unless another one is being opened there by now. On a
// phone, its session ends with it: the player may have been called to another table meanwhile.
void GiveUpPlace(const SeatCall& call) {
    if (call.place <= 0) return;
    session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    const session::TableDataInfo* next = tables.GetTableDataInfo(call.place);
    if ((next ? *next : tables.WayTo(call.place))._tournamentNumber != call.packet->tour_no) return;
    table::TableInfoManager::Instance()->RemoveReserveTableIndex(call.place);
    const bool has_come = table::PcLobby || session::TableSlots->IsOpen(call.place);
    if (!has_come && tables.IsConnectedGSKey(call.place)) tables.req_relay_disconnect(call.place);
}

// After a lost link, the way back may lead to the same seat. That table then comes to the front.
void BringWhatIsComing(packets::int32 tournament) {
    const session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    for (const packets::int64 key : tables.ComingKeys())
        if (tables.Coming(key)->_tournamentNumber == tournament)
            table::TableInfoManager::Instance()->TakeOpensBehind(packets::int32(key));
}

void EndWish(SeatCall& call) {
    if (std::exchange(call.keeps_wish, false)) session::NetworkManager::Instance()->under_way.End(call.wish);
}

bool IsHeldAtTable() {
    const auto tables = table::GameTableController::Current();
    const auto shown = tables ? tables->GetActiveTable() : nullptr;
    const auto* table = dynamic_cast<table::HoldemGameTable*>(shown.Get());
    return table && table->Wants().MustBeSeen();
}

}  // namespace

void SeatCalls::OnCreated() {
    app::PlayerGone.Add(this, [this] { shown_ = 0; });
    session::NetworkManager::Instance()->tables.Refused.Add(this, &SeatCalls::OnRefused);
}

// The PC program opens the table by itself, but not again and again: after a refusal, the call waits for the
// player.
void SeatCalls::OnRefused(packets::int64 place) {
    for (SeatCall& call : TournamentManager::Instance()->mEnterTourInfo) {
        if (call.place != place) continue;
        call.wanted = false;
        call.opens_until = 0;
    }
}

void SeatCalls::AddStrip(SeatCallStrip& strip) { strips_.push_back(&strip); }

void SeatCalls::Add(Call call) {
    const auto model = TournamentManager::Instance();
    const packets::int32 tournament = call->tour_no;
    const bool opens_itself = table::PcLobby || (call->is_baro_enter && Scene() != SceneType::Slot);
    SeatCall next{.packet = std::move(call), .came_at = Now(), .wanted = opens_itself};
    if (SeatCall* old = model->FindSeatCall(tournament)) {
        // A call to the table that is being opened says nothing new.
        if (model->IsOpening(*old) && old->packet->table_no == next.packet->table_no) return;
        next.place = old->place;
        next.wish = old->wish;
        next.keeps_wish = old->keeps_wish;
        *old = std::move(next);
    } else {
        if (next.packet->tour_type == _e_tour_type::png_game)
            next.wish = SpinAndGoManager::Instance()->TakeBought();
        model->mEnterTourInfo.push_back(std::move(next));
    }
    const bool has_room = HasRoomForTable();  // else the player is told, and the call stays
    if (has_room && opens_itself) return OpenWanted();
    EndWish(*model->FindSeatCall(tournament));
}

// In the strip only: who has just left need not be asked.
void SeatCalls::Keep(const table::TableInfo& left) {
    const auto call = std::make_shared<packets::P_MTT_Tour_Enter_CMD>();
    call->tour_type = left.mTourType;
    call->tour_no = left.mTourIndex;
    call->table_no = packets::int32(left.mNumber);
    call->si_no = left.mSiNumber;
    call->tour_name = table::NameOf(left);
    const auto model = TournamentManager::Instance();
    std::erase_if(model->mEnterTourInfo,
                  [&](const SeatCall& old) { return old.packet->tour_no == call->tour_no; });
    model->mEnterTourInfo.push_back({.packet = call, .offered = true});
}

void SeatCalls::Take(packets::int32 tournament) {
    SeatCall* call = TournamentManager::Instance()->FindSeatCall(tournament);
    if (!call || (Scene() != SceneType::Slot && !HasRoomForTable())) return;
    call->wanted = true;
    if (Scene() != SceneType::Slot) return OpenWanted();
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("play_enter_after_spin"), 3,
                                                 app::Toast::Icon::Info);
    app::SceneManager::Instance()->SlotGivesWay.Raise();
}

void SeatCalls::OnFrame() {
    const auto model = TournamentManager::Instance();
    if (model->mEnterTourInfo.empty() && shown_ == 0) return;
    const size_t over = std::erase_if(model->mEnterTourInfo, [](SeatCall& call) {
        if (!IsOver(call)) return false;
        if (!IsSeatOpen(call.packet->tour_no, call.packet->table_no)) GiveUpPlace(call);
        EndWish(call);
        return true;
    });
    OpenWanted();
    // A table that gets lost on its way is still under way, until the call is offered to the player.
    for (SeatCall& call : model->mEnterTourInfo)
        if (!call.wanted && !model->IsOpening(call)) EndWish(call);
    const SeatCall* oldest = model->OldestSeatCall();
    const packets::int32 shown = oldest ? oldest->packet->tour_no : 0;
    if (std::exchange(shown_, shown) != shown || over > 0) model->SeatCallsChanged.Raise();
    OfferInPopup();
}

void SeatCalls::OpenWanted() {
    const auto is_due = [](const SeatCall& call) {
        const bool opens = TournamentManager::Instance()->IsOpening(call);
        if (call.wanted && opens) BringWhatIsComing(call.packet->tour_no);
        return call.wanted && !opens;
    };
    auto& calls = TournamentManager::Instance()->mEnterTourInfo;
    const auto call = std::ranges::find_if(calls, is_due);
    if (call == calls.end() || !CanOpenTables()) return;
    GiveUpPlace(*call);
    call->place = table::TableCommonFuction::GetEmptyTableIndex(true, false);
    if (call->place < 0) return;
    table::TableInfoManager::Instance()->AddReserveTableIndex(call->place);
    call->wanted = bool(table::PcLobby);
    call->opens_until = Now() + kToOpen;
    const packets::P_MTT_Tour_Enter_CMD& packet = *call->packet;
    (packet.gs_no != 0 ? OpenTable : OpenTournament)(
        call->place, {packet.si_no, packet.gs_no, packet.tour_no, packet.table_no});
    if (session::TableDataInfo* way =
            session::NetworkManager::Instance()->tables.GetTableDataInfo(call->place))
        way->wish = call->wish;
}

void SeatCalls::OfferInPopup() {
    std::erase_if(strips_, [](const auto& strip) { return !strip; });
    const SeatCall* call = TournamentManager::Instance()->OldestSeatCall();
    if (!call || call->offered || IsHeldAtTable()) return;
    // A box that closes may still hide the strip.
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    const auto last = popups ? popups->GetLastInstantiatePopup() : nullptr;
    if (last && last->IsClose()) return;
    if (std::ranges::any_of(strips_, [](const auto& strip) { return strip->IsInSight(); })) return;
    if (ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::TournamentEnter)) return;
    offered_ = call->packet->tour_no;
    TournamentManager::Instance()->FindSeatCall(offered_)->offered = true;
    ui::ShowTournamentEnterPopup(call->packet->tour_name, 0);
}

}  // namespace tournament
