#include "tournament/play/seat_calls.h"

#include "app/game_kind.h"
#include "app/lives.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/ui.h"
#include "lobby/model/return_to_tables.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "net/session/way_back.h"
#include "table/model/lost_link.h"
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
#include "ui/popup/lasting.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using SeatCall = SeatCalls::SeatCall;
using packets::tour::_e_tour_type;
using ui::SceneType;

// Seconds, at least, between two requests for a table. The PC program asks again by itself.
constexpr double kToOpen = 10;

const studio::Receiver keep_left(table::KeepSeatCall, [](const table::TableInfo& left) {
    SeatCalls::Instance()->Keep({._connectGameType = left.mSiNumber,
                                 ._tournamentNumber = left.mTourIndex,
                                 ._tableNumber = int32(left.mNumber)});
});
const studio::Receiver keep_lost(lobby::KeepSeat, [](const session::TableDataInfo& way) {
    const bool is_known = TournamentManager::Instance()->FindSeatCall(SeatCall{.way = way}.Seat());
    if (!is_known) SeatCalls::Instance()->Keep(way);
});

double Now() { return engine::World::Get().clock.RealTime(); }
SceneType Scene() { return app::SceneManager::Instance()->GetCurrentSceneType(); }

// Or on his way there.
bool IsAtMachine() {
    const auto scenes = app::SceneManager::Instance();
    return Scene() == SceneType::Slot || (scenes->IsChanging() && scenes->enteredSlotScene);
}

// A ring game says itself whether he still sits there: see AbsentStack.
bool IsIn(int32 tournament) {
    return tournament == 0 || SpinAndGoManager::Instance()->IsRegist(tournament) ||
           TournamentManager::Instance()->IsPlayingTournament(tournament);
}

bool IsOver(const SeatCall& call) { return !IsIn(call.way._tournamentNumber) || table::IsPlayerAt(call.way); }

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
    if ((next ? *next : tables.WayTo(call.place))._tournamentNumber != call.way._tournamentNumber) return;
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
    if (std::exchange(call.keeps_wish, false))
        session::NetworkManager::Instance()->under_way.End(call.way.wish);
}

// What a call says. The last word of a single table's name is its number; before it, a pick & go's has the
// channel alone.
std::string CalledName(const TournamentInfo& info) {
    const bool is_pick_and_go = info.type == _e_tour_type::png_game;
    if (!is_pick_and_go && info.type != _e_tour_type::sng_game) return info.name;
    const std::string name = info.name.substr(0, info.name.rfind(' '));
    return is_pick_and_go ? name + " " + engine::Terms::Text("common_png") : name;
}

bool IsHeldAtTable() {
    const auto tables = table::GameTableController::Current();
    const auto shown = tables ? tables->GetActiveTable() : nullptr;
    const auto* table = dynamic_cast<table::HoldemGameTable*>(shown.Get());
    return table && table->Wants().MustBeSeen();
}

// Nothing covers what tells him so.
bool IsCutOff() {
    const auto way_back = session::WayBack::Instance();
    return way_back->IsUnderWay() || way_back->HasEnded();
}

}  // namespace

void SeatCalls::OnCreated() {
    app::PlayerGone.Add(this, [this] {
        TournamentManager::Instance()->mEnterTourInfo.clear();
        waiting_.clear();
    });
    const auto network = session::NetworkManager::Instance();
    network->tables.Refused.Add(this, &SeatCalls::OnRefused);
    network->dispatcher.Arrived.Add(this, [this](const session::Arrival& arrival) {
        using Message = packets::P_System_Message_INFO;
        if (arrival.receipt.packet != Message::kPid) return;
        news_ = static_cast<const Message&>(*arrival.packet).message;
        news_came_at_ = Now();
    });
    app::SceneManager::Instance()->SlotOpened.Add(this, [this](int) { OnSlotOpened(); });
    app::SceneManager::Instance()->SlotLeft.Add(this, &SeatCalls::OnSlotLeft);
}

// No table opens there by itself, so he is asked.
void SeatCalls::OnSlotOpened() {
    for (SeatCall& call : TournamentManager::Instance()->mEnterTourInfo) call.wanted = false;
}

void SeatCalls::OnSlotLeft() {
    for (SeatCall& call : TournamentManager::Instance()->mEnterTourInfo)
        if (std::exchange(call.put_off, false)) call.offered = false;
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
    const bool opens_itself = table::PcLobby || (call->is_baro_enter && !IsAtMachine());
    SeatCall next{.way = {._connectGameType = call->si_no,
                          ._tournamentNumber = call->tour_no,
                          ._tableNumber = call->table_no,
                          ._gsNo = call->gs_no},
                  .name = call->tour_name,
                  .came_at = Now(),
                  .wanted = opens_itself};
    const session::Wish seat = next.Seat();
    if (SeatCall* old = model->FindSeatCall(seat)) {
        // A call to the table that is being opened says nothing new.
        const bool is_same = old->way._tableNumber == next.way._tableNumber;
        if (is_same && model->IsOpening(*old)) return;
        next.offered = is_same && old->offered;
        next.put_off = is_same && old->put_off;
        next.place = old->place;
        next.way.wish = old->way.wish;
        next.keeps_wish = old->keeps_wish;
        *old = std::move(next);
    } else {
        if (call->tour_type == _e_tour_type::png_game)
            next.way.wish = SpinAndGoManager::Instance()->TakeBought();
        model->mEnterTourInfo.push_back(std::move(next));
    }
    const bool has_room = HasRoomForTable();  // else the player is told, and the call stays
    if (has_room && opens_itself) return OpenWanted();
    EndWish(*model->FindSeatCall(seat));
}

// In the strip only: who has just left need not be asked.
void SeatCalls::Keep(session::TableDataInfo way) {
    if (way._tournamentNumber != 0) way._gsNo = 0;  // it may move him meanwhile; the lobby server knows
    way.wish = {};                                  // he has had what he paid for, and may buy another one
    SeatCall kept{.way = std::move(way), .offered = true, .keeps_wish = false};
    if (const SeatCall* old = TournamentManager::Instance()->FindSeatCall(kept.Seat())) kept.name = old->name;
    Remove(kept.Seat());
    TournamentManager::Instance()->mEnterTourInfo.push_back(std::move(kept));
}

void SeatCalls::Forget(const session::Wish& seat) {
    if (const SeatCall* call = TournamentManager::Instance()->FindSeatCall(seat)) TellOfEnd(*call);
    Remove(seat);
}

void SeatCalls::Remove(const session::Wish& seat) {
    std::erase_if(TournamentManager::Instance()->mEnterTourInfo, [&](SeatCall& call) {
        if (call.Seat() != seat) return false;
        EndWish(call);
        return true;
    });
}

void SeatCalls::PutOff(const session::Wish& seat) {
    SeatCall* call = TournamentManager::Instance()->FindSeatCall(seat);
    if (!call) return;
    call->offered = true;
    call->put_off = Scene() == SceneType::Slot;
}

void SeatCalls::Take(const session::Wish& seat) {
    SeatCall* call = TournamentManager::Instance()->FindSeatCall(seat);
    if (!call) return;
    // He is asked again if the table doesn't come, but not if he has to close another one first.
    call->offered = Scene() != SceneType::Slot && !HasRoomForTable();
    if (call->offered) return;
    call->wanted = true;
    call->put_off = false;
    if (Scene() != SceneType::Slot) return OpenWanted();
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("play_enter_after_spin"), 3,
                                                 app::Toast::Icon::Info);
    app::SceneManager::Instance()->SlotGivesWay.Raise();
}

void SeatCalls::OnFrame() {
    const auto model = TournamentManager::Instance();
    if (model->mEnterTourInfo.empty() && waiting_.empty() && stacks_.empty()) return;
    const size_t over = std::erase_if(model->mEnterTourInfo, [this](SeatCall& call) {
        if (!IsOver(call)) return false;
        if (!table::IsPlayerAt(call.way)) {
            GiveUpPlace(call);
            TellOfEnd(call);
        }
        EndWish(call);
        return true;
    });
    OpenWanted();
    // A table that gets lost on its way is still under way, until the call is offered to the player.
    for (SeatCall& call : model->mEnterTourInfo)
        if (!call.wanted && !model->IsOpening(call)) EndWish(call);
    std::vector<session::Wish> waiting;
    for (const SeatCall* call : model->WaitingSeatCalls()) waiting.push_back(call->Seat());
    if (std::exchange(waiting_, waiting) != waiting || over > 0) model->SeatCallsChanged.Raise();
    FollowStacks();
    OfferInPopup();
}

// The server's message has his place. It comes about now, and isn't shown at a phone's tables.
void SeatCalls::TellOfEnd(const SeatCall& call) {
    constexpr double kUntilTold = 1, kReadingTime = 3;  // real seconds
    const int32 tournament = call.way._tournamentNumber;
    if (tournament == 0 || table::PcLobby || Scene() != SceneType::GameRoom || !call.PlaysWithoutHim())
        return;
    const auto tell = [this, tournament, name = NameOf(call)] {
        if (tournament == called_off_) return;
        const bool is_told = !news_.empty() && Now() - news_came_at_ < 2 * kUntilTold;
        const std::string text = is_told ? std::exchange(news_, {}) : app::FillTerm("play_enter_out", name);
        ui::PopupManager::Instance()->ShowToastPopup(text, kReadingTime, app::Toast::Icon::Info);
    };
    After(kUntilTold, tell, engine::CallClock::Real);
}

std::string SeatCalls::NameOf(const SeatCall& call) {
    const int32 tournament = call.way._tournamentNumber;
    const TournamentInfo* known = TournamentManager::Instance()->GetTournamentInfo(tournament);
    if (!call.name.empty()) return call.name;
    if (known && !known->name.empty()) return CalledName(*known);
    const char* game = SpinAndGoManager::Instance()->IsRegist(tournament) ? "common_png"
                       : tournament != 0                                  ? "common_tournament"
                       : app::IsAOFGame(call.way._connectGameType)        ? "main_lobby_name_aof"
                       : app::IsPLOGame(call.way._connectGameType)        ? "main_lobby_name_plo"
                                                                          : "main_lobby_name_nlh";
    return engine::Terms::Text(game);
}

std::string SeatCalls::StateOf(const SeatCall& call, const char* at_first) {
    const char* term = HasNoRoomForTable()      ? "play_enter_full"
                       : call.PlaysWithoutHim() ? "play_enter_late"
                                                : at_first;
    const std::string state = engine::Terms::Text(term);
    if (!call.chips) return state;
    const auto money = app::GetMoneyType(call.way._connectGameType);
    const bool is_ring = call.way._tournamentNumber == 0;
    return state + " · " +
           (is_ring ? app::DisplayChipText(*call.chips, money) : engine::NumberText(*call.chips, "#,0"));
}

// While a strip or the popup shows what he has there. A pick & go always: it doesn't say by itself that it is
// over, and until then he can't buy another one.
bool SeatCalls::MustFollow(const SeatCall& call) const {
    const auto question = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::TournamentEnter);
    const bool is_shown =
        (question && offered_ == call.Seat()) ||
        std::ranges::any_of(strips_, [&](const auto& strip) { return strip && strip->Shows(call.Seat()); });
    return call.PlaysWithoutHim() &&
           (is_shown || SpinAndGoManager::Instance()->IsRegist(call.way._tournamentNumber));
}

void SeatCalls::FollowStacks() {
    std::vector<engine::Ref<AbsentStack>> before = std::exchange(stacks_, {});
    bool follows_ring = false;  // the server tells of one ring game at a time
    for (const SeatCall& call : TournamentManager::Instance()->mEnterTourInfo) {
        const bool is_ring = call.way._tournamentNumber == 0;
        if (!MustFollow(call) || (is_ring && std::exchange(follows_ring, true))) continue;
        const auto known =
            std::ranges::find_if(before, [&](const auto& stack) { return stack->IsAt(call.way); });
        if (known != before.end()) {
            stacks_.push_back(*known);
            before.erase(known);
            continue;
        }
        engine::Object& place = GetObject().AddChild("stack", false);
        stacks_.push_back(place.Add<AbsentStack>());
        stacks_.back()->SetTable(call.way);
        place.SetActive(true);
    }
    for (const auto& stack : before) stack->GetObject().Destroy();
}

void SeatCalls::OpenWanted() {
    const auto is_due = [](const SeatCall& call) {
        const bool opens = TournamentManager::Instance()->IsOpening(call);
        if (call.wanted && opens) BringWhatIsComing(call.way._tournamentNumber);
        return call.wanted && !opens;
    };
    auto& calls = TournamentManager::Instance()->mEnterTourInfo;
    const auto call = std::ranges::find_if(calls, is_due);
    if (call == calls.end() || !CanOpenTables()) return;
    if (call->way._tournamentNumber == 0) {
        call->wanted = false;
        return table::OpenAgain(call->way);
    }
    GiveUpPlace(*call);
    call->place = table::TableCommonFuction::GetEmptyTableIndex(true, false);
    if (call->place < 0) return;
    table::TableInfoManager::Instance()->AddReserveTableIndex(call->place);
    call->wanted = bool(table::PcLobby);
    call->opens_until = Now() + kToOpen;
    call->offered = call->put_off = false;  // he is asked again if the table doesn't come
    const session::TableDataInfo& seat = call->way;
    (seat._gsNo != 0 ? OpenTable : OpenTournament)(
        call->place, {seat._connectGameType, seat._gsNo, seat._tournamentNumber, seat._tableNumber});
    if (session::TableDataInfo* way =
            session::NetworkManager::Instance()->tables.GetTableDataInfo(call->place))
        way->wish = seat.wish;
}

// Until he answers. Whatever else closes the question, it comes again, and no box hides it for long.
void SeatCalls::OfferInPopup() {
    std::erase_if(strips_, [](const auto& strip) { return !strip; });
    const auto waiting = TournamentManager::Instance()->WaitingSeatCalls();
    const auto scenes = app::SceneManager::Instance();
    const bool is_between_scenes = scenes->IsChanging() || scenes->IsDark();
    if (waiting.empty() || waiting.front()->offered || IsHeldAtTable() || is_between_scenes || IsCutOff())
        return;
    // A box may hide the strip, and says why a table didn't come: he reads it first.
    constexpr double kReading = 5;  // seconds
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    const auto last = popups ? popups->GetLastInstantiatePopup() : nullptr;
    const bool is_box = last && last->GetPopupType() == ui::PopupType::CommonPopup;
    const bool is_new_box = is_box && last->SecondsOpen() < kReading;
    const auto question = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::TournamentEnter);
    if (question) {
        if (!is_box || is_new_box || !question->InSight()) return;
        ui::BringToFront(*question);
        return engine::Ui::Get().input.Renew(&question->GetObject());  // he may mean the box yet
    }
    // In the PC program, those of the lobby lie behind the table where he plays.
    const bool is_elsewhere = table::PcLobby && table::PcLobby->TableOfPlayer();
    if ((is_new_box && !is_elsewhere) || (last && last->IsClose())) return;
    if (!is_elsewhere && std::ranges::any_of(strips_, [](const auto& strip) { return strip->IsInSight(); }))
        return;
    offered_ = waiting.front()->Seat();
    ui::ShowTournamentEnterPopup(NameOf(*waiting.front()), 0);
    if (is_elsewhere) table::PcLobby->FocusLobby();
}

}  // namespace tournament
