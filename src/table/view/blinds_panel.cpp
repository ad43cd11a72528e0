/*
 * Shows a table's name, its blinds now and next, and the time until they rise. A ring game is
 * written in one go; a tournament also starts CountDown, a routine that looks at the shared table
 * ten times a second, so that a break or new blinds appear without another call. There is one
 * countdown at a time, and whoever empties its line for good has to stop it first, or it would
 * write there again.
 */
#include "table/view/blinds_panel.h"

#include "app/process_role.h"
#include "app/real_time.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/model/tournament_joints.h"
#include "tournament/model/tournament_manager.h"

namespace table {
namespace {

std::string Labelled(std::string_view term, const std::string& value) {
    return engine::Terms::Text(term) + " : " + value;
}

std::string Level(int64 small, int64 big, int64 ante) {
    const std::string blinds = app::GetChipsUnit(small) + " / " + app::GetChipsUnit(big);
    return ante == 0 ? blinds : blinds + "(" + app::GetChipsUnit(ante) + ")";
}

}  // namespace

void BlindsPanel::SetName(const std::string& label, const std::string& caption) {
    // With a window for each table, a label equal to the title would say the same twice and is
    // left out. A tournament's "TN : 7" differs from its name and stays.
    _textTableName->Set(app::ProcessRole::isMultiClient && label == caption ? "" : label);
    if (Window) Window->SetTableName(caption);
}

void BlindsPanel::SetBlindUp(const std::string& text, bool is_due) {
    _txBlindUpTime->Set(text);
    _txBlindUpTime->SetStyle(is_due ? "table-note-due" : "table-note");
}

void BlindsPanel::Clear() {
    countdown_.Stop();
    SetName({}, {});
    _txPotInfo->Clear();
    _txNextBlinds->Clear();
    SetBlindUp({});
}

void BlindsPanel::UpdateUIRingGameInfo(const TableInfo& table) {
    const auto chips = [&](int64 amount) { return app::DisplayChipText(amount, table.mMoneyType); };
    SetName(table.mName, table.mName);
    std::string line = Labelled("common_blind", chips(table.mSBValue) + " / " + chips(table.mBBValue));
    if (table.mAnteValue != 0) line += " " + Labelled("mtt_blinds_ante", chips(table.mAnteValue));
    _txPotInfo->Set(line);
}

void BlindsPanel::UpdateUITourGameInfo(const TablePtr& table) {
    // While the tournament isn't known yet, the panel keeps what it shows.
    const auto* known = tournament::TournamentManager::Instance()->GetTournamentInfo(table->mTourIndex);
    if (!known) return;
    if (IsMultiTable(table->mTourType))
        SetName("TN : " + std::to_string(table->mTourIndex), table->mTourName);
    else
        SetName(table->mName, table->mName);

    _txNextBlinds->Clear();
    if (known->isTournamentEnd) {
        countdown_.Stop();
        SetBlindUp({});
        return _txPotInfo->Set(engine::Terms::Text("tournament_closed"));
    }
    _txPotInfo->Set(Labelled("common_blind", Level(table->mSBValue, table->mBBValue, table->mAnteValue)));
    // Equal big blinds mean that no rise is ahead, so the line cleared above stays empty.
    if (table->mTourIsStart && table->mBBValue != table->mTourNextBBValue)
        _txNextBlinds->Set(
            Labelled("clubgame_ingame_blinds_next",
                     Level(table->mTourNextSBValue, table->mTourNextBBValue, table->mTourNextAnteValue)));
    countdown_.Restart(*this, CountDown(table));
}

// The table is taken by value, since the routine runs on after its caller has returned.
engine::Routine BlindsPanel::CountDown(TablePtr table) {
    // The rest of the level is as old as the notice that told it, or as the tournament.
    const auto since = std::max(table->mTourBlindCountingStartTime, table->mTourStartTime);
    const std::chrono::duration<double> passed = app::GetCurrentUTCTime() - since;
    // The end is fixed once, on the local clock. If 600 seconds were told 45 seconds ago, it lies
    // 555 seconds from now.
    const double end = app::QNRealTime::time() + double(table->mTourCurrBlindsTime) - passed.count();
    // Asked anew each time round, as the blinds and the break may change while the routine runs.
    const auto stays = [&] { return table->mBBValue == table->mTourNextBBValue || table->mTourIsBreakTime; };
    for (;;) {
        co_await engine::Seconds(0.1);
        const bool ended = tournament::TournamentManager::Instance()->IsTournamentEnd(table->mTourIndex);
        if (ended || !table->mTourIsStart) co_return SetBlindUp({});
        const double left = end - app::QNRealTime::time();
        if (left < -1) break;  // zero is seen for a second
        const char* term = table->mTourIsNextBreakTime ? "mtt_break_in" : "clubgame_blindsup";
        SetBlindUp(stays() ? "" : Labelled(term, app::GetTimeStringSecond(std::max(int32(left), 0), true)));
    }
    // Time is up, but the new blinds come with the next hand, so the text written here stays until
    // the panel is updated again. A next big blind of zero means that there is no level to
    // announce.
    if (stays() || table->mTourNextBBValue == 0)
        SetBlindUp({});
    else if (table->mTourIsNextBreakTime)
        SetBlindUp(Labelled("mtt_break_in", engine::Terms::Text("game_next_hand")));
    else
        SetBlindUp(engine::Terms::Text("game_blind_next"), true);
}

}  // namespace table
