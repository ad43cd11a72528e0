/*
 * Fills a tournament's row and keeps it current between packets. SetItemInfo stores the packet,
 * writes the figures, lets ChooseButton settle what the button does and then lets SetTimeText
 * choose the clock's text and colours. A routine repeats that last step ten times a second while
 * it runs, and this can also turn a late registration button into an observing one. A click acts
 * on the state stored last, so what the button says and what it does change together in SetButton.
 */
#include "lobby/tournament_rows/tournament_list_item.h"

#include "app/text/dates.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "lobby/lists/hosts/icon_tool_tips.h"
#include "lobby/model/services.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"
#include "table/model/table_common.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/model/tournament_state.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using ButtonState = gridItem_TournamentListItem::E_STATE_TYPE;
using Phase = packets::tour::_e_state;
using InfoPanel = ui::enums::MTT_InfoPopup::E_PANEL_TYPE;
using tournament::TournamentManager;

// From this distance on, the clock shows the date of the start instead of a countdown.
constexpr int64_t kSecondsOfDay = 86'400;
constexpr int kConfirmPanel = 0, kCancelPanel = 3;

// In the order of Tint.
constexpr struct {
    engine::Color text;
    // The first style is for the button, the second for the small light beside it. The text colour
    // serves the clock and its caption.
    const char *button, *light;
} kTimeLooks[] = {{{0x16, 0xc5, 0xff}, "badge-blue", "badge-blue"},
                  {{0x2c, 0xb9, 0x6b}, "button-go", "badge-green"},
                  {{0xec, 0x31, 0x80}, "button-warning", "badge-red"},
                  {{0x7a, 0x7a, 0x7a}, "button", "badge"}};

// The pattern's places are month, day, hour and minute, in local time. Month and day pass through
// stoi, which turns "07" into 7, while the hour and minute stay text and keep their leading zero.
std::string DateOf(int32_t seconds, const char* pattern) {
    const engine::LocalTime time = engine::ToLocal(engine::FromUnixSeconds(seconds));
    const auto part = [&](const char* letters) { return engine::DateText(time, letters); };
    return engine::FillText(pattern, app::GetMonthOfString(std::stoi(part("MM"))), std::stoi(part("dd")),
                            part("HH"), part("mm"));
}

std::string DurationOf(int64_t seconds) {
    // Negative spans become 0, as when a start time has passed without the game having begun. The
    // upper limit keeps the cast from wrapping.
    return app::GetTimeStringHourMin_str(int32_t(std::clamp<int64_t>(seconds, 0, INT32_MAX)));
}

}  // namespace

void gridItem_TournamentListItem::OnCreated() {
    if (_goBubbleIcon) IconToolTips::Attach(*_goBubbleIcon, RowIcon::TourIcon);
    CoverWhileComing(_textBuyInText, _itemData);
}

void gridItem_TournamentListItem::SetItemInfo(const packets::_s_list_info& item_) {
    // Compares with the old packet, so it can't move below the assignment. A mere update of the
    // same tournament doesn't free the guard.
    if (item_.tournament_id != _itemData.tournament_id) guard_.Clear();
    _itemData = item_;
    // Undoes ShowPlaceholder, which hides this part.
    ShowPart(_goContent, true);
    _textTitle->Set(item_.name);
    // The colour counts from 1, the list from 0: 1 is copper, 2 silver and 3 gold.
    ShowOnly({_goCopperBack, _goSilverBack, _goGoldBack}, item_.tour_color - 1);
    // Types 401 to 403 become positions 0 to 2. Type 404 shares position 2 with 403; the
    // subtraction alone would give 3.
    ShowOnly(_img_prize_icon, item_.icon_type == 404 ? 2 : item_.icon_type - 401);
    ShowByBits(_goIcon, item_.icon);
    _goBubbleIcon->Show(item_.is_bubble_protection);
    ShowPart(_goAbnormally, item_.is_abnormally);
    ShowFigures();
    ChooseButton();

    const bool over = item_.state == Phase::end;
    _btnRegistering->Show(!over);
    ShowPart(_goResult, over);
    if (over && _imageWinnerPic) _imageWinnerPic->SetAvatar(item_.win_img);
    _textNickName->Set(item_.win_nick);
    // Must follow ChooseButton, since it reads the button's state and may replace it.
    SetTimeText();
}

void gridItem_TournamentListItem::ShowPlaceholder() { ShowPart(_goContent, false); }

int64_t gridItem_TournamentListItem::SecondsToStart() const {
    // Positive before the start and negative after it: with a start at 1000, the time 940 gives 60
    // and 1300 gives -300.
    return _itemData.time_start - engine::UnixSeconds(app::GetCurrentUTCTime());
}

bool gridItem_TournamentListItem::TakesLateEntries() const {
    return _itemData.late_reg_yn && _itemData.lr_type != packets::tour::_e_lr_state::end;
}

void gridItem_TournamentListItem::ShowFigures() {
    const packets::_s_list_info& item = _itemData;
    const app::MoneyType money = ServiceOf(item.si_no).money;
    // A buy-in below 1 reads as a freeroll, even if there is a fee. Otherwise the fee is part of
    // the price shown.
    _textBuyIn->Set(item.buyin < 1
                        ? engine::Terms::Text("common_freeroll")
                        : engine::Terms::Text("common_buy-in") + " : " +
                              app::DisplayChipUnitText(engine::CappedSum(item.buyin, item.fee), money));
    _textPrizePool->Set(app::DisplayChipText(item.prize_pool, money));
    // The clock decides here, not the state. Before the start the count reads registered over
    // places, such as 40 / 200, and afterwards remaining over registered, such as 12 / 40. An
    // ended tournament shows only how many registered.
    const bool started = SecondsToStart() <= 0;
    if (started && item.state == Phase::end)
        return _textUserCount->SetRich(fmt::format("<color=#00ff9c>{}</color>", item.reg_players));
    _textUserCount->SetRich(fmt::format("<color=#00ff9c>{} </color>/ {}",
                                        started ? item.remain_players : item.reg_players,
                                        started ? item.reg_players : item.max_players));
}

// --- The button

void gridItem_TournamentListItem::ChooseButton() {
    using tournament::State;
    // Each State stands here once, so the loop below sets the button at most once. A State without
    // an entry would leave the old button in place. BustOut and Observe do the same thing under
    // different words.
    static constexpr std::tuple<State, ButtonState, const char*> kButtons[] = {
        {State::Announced, ButtonState::View, "mtt_list_announced"},
        {State::Register, ButtonState::Register, "common_registering"},
        {State::Unregister, ButtonState::Cancel, "common_registe_complete"},
        {State::Invitational, ButtonState::Invitational, "multiday_mtt_btn_invitational"},
        {State::Late_Reg, ButtonState::Late_Reg, "mtt_list_lr"},
        {State::Enter, ButtonState::Enter, "mtt_list_enter"},
        {State::Observe, ButtonState::Observe, "mtt_list_running"},
        {State::BustOut, ButtonState::Observe, "common_out"},
        {State::Pause, ButtonState::Pause, "mtt_list_pause"},
        {State::Finish, ButtonState::Finish, "common_out"}};

    tournament::Schedule schedule = tournament::ScheduleOf(_itemData);
    // Replaces the schedule's own value, so that the button and the clock follow the same rule for
    // late entries.
    schedule.late_open = TakesLateEntries();
    if (schedule.state == Phase::wait) schedule.state = Phase::play;  // a start that is held isn't the end
    // Here the server's word that it has begun counts, whatever the clock says.
    engine::UtcTime now = app::GetCurrentUTCTime();
    // Tests the packet's state, not the changed one above, so a held start doesn't move the time.
    // With a start at 1000 and a clock at 990, a game in play is judged as at 1000.
    if (_itemData.state == Phase::play || _itemData.state == Phase::end || _itemData.state == Phase::pause)
        now = std::max(now, schedule.start);
    const State state =
        StateOf(schedule, tournament::StandingIn(_itemData.tournament_id), now, tournament::Rules::Older);
    for (const auto& [shown, button, term] : kButtons)
        if (shown == state) SetButton(button, term);
}

void gridItem_TournamentListItem::SetButton(E_STATE_TYPE state, const char* term) {
    _tournyState = state;
    _textBuyInText->SetTerm(term);
    // These three offer no action, so the buy-in turns grey and the light goes out. An
    // invitational loses only the light.
    const bool closed =
        state == ButtonState::View || state == ButtonState::Finish || state == ButtonState::Pause;
    _textBuyIn->SetColor(closed ? kTimeLooks[int(Tint::Grey)].text : engine::Color{0xff, 0xd2, 0x00});
    _img_state_icon->Show(!closed && state != ButtonState::Invitational);
}

void gridItem_TournamentListItem::OnClickRegister() {
    if (!guard_.Take()) return;
    // A copy of its own for the popups, as the row may get another tournament while one is open.
    const auto item = std::make_shared<const packets::_s_list_info>(_itemData);
    switch (_tournyState) {
        case ButtonState::Register:
        case ButtonState::Late_Reg:
            ui::ShowTournamentConfirmPopup(
                kConfirmPanel, item, TournamentManager::Instance()->IsReEntryTournament(item->tournament_id));
            break;
        case ButtonState::Cancel:
            ui::ShowTournamentConfirmPopup(kCancelPanel, item->tournament_id, item->name, false, 0);
            break;
        case ButtonState::Observe:
            // The tables panel opens only if CheckOpenedTable finds no open table for this
            // tournament.
            if (!table::TableCommonFuction::CheckOpenedTable(item->si_no, item->table_no, 0, true))
                ui::ShowMTTInformationPopup(item, InfoPanel::Tables);
            break;
        case ButtonState::Enter:
            EnterTable({item->si_no, item->gs_no, item->tournament_id, item->table_no});
            break;
        // View, Finish, Pause and Invitational end here: their button only informs.
        default:
            break;
    }
}

void gridItem_TournamentListItem::OnClickInformation() {
    // Takes no guard and doesn't look at the button's state, so the information opens in every
    // phase.
    ui::ShowMTTInformationPopup(std::make_shared<const packets::_s_list_info>(_itemData), InfoPanel::Info);
}

// --- The clock

void gridItem_TournamentListItem::SetTimeText() {
    const Phase phase = _itemData.state;
    const int64_t to_start = SecondsToStart();
    if (phase == Phase::end || phase == Phase::pause)
        return ShowTime(Tint::Grey, "mtt_info_time3", DateOf(_itemData.time_end, " {0} {1},  {2}:{3}"));
    if (phase != Phase::play) {
        // At 86400 seconds the date is shown, without a caption; at 86399 the countdown begins.
        if (to_start >= kSecondsOfDay)
            return ShowTime(Tint::Blue, nullptr, DateOf(_itemData.time_start, "{0} {1}, {2}:{3}"));
        // Green promises that anyone can register, so a tournament by invitation stays grey even
        // in its registration phase.
        const bool open = phase == Phase::reg && !IsByInvitation();
        return ShowTime(open ? Tint::Green : Tint::Grey, "mtt_info_time1", DurationOf(to_start));
    }
    // The late period counts from the start: 600 seconds in, with lr_time 1800, to_start is -600
    // and 1200 seconds remain.
    const int64_t to_close = to_start + _itemData.lr_time;
    if (TakesLateEntries() && to_close >= 0)
        return ShowTime(Tint::Red, "mtt_info_time6", DurationOf(to_close));
    // The period can run out before a new packet comes, so the clock changes the button itself.
    // Only Late_Reg is replaced: a player who can enter keeps that button.
    if (_tournyState == ButtonState::Late_Reg) SetButton(ButtonState::Observe, "mtt_list_running");
    // Time played is the negated time to the start. If the game began ahead of the clock, this is
    // negative and DurationOf shows 0.
    ShowTime(Tint::Blue, "common_progresstime", DurationOf(-to_start));
}

void gridItem_TournamentListItem::ShowTime(Tint tint, const char* caption, const std::string& value) {
    const auto& look = kTimeLooks[int(tint)];
    // Without a caption the text is hidden, and its old term stays unseen.
    _text_ReMainTime_state->Show(caption != nullptr);
    if (caption) _text_ReMainTime_state->SetTerm(caption);
    _text_ReMainTime_state->SetColor(look.text);
    _textReMainTime->Set(value);
    _textReMainTime->SetColor(look.text);
    _img_state_icon->SetStyle(look.light);
    _btnRegistering->SetStyle(look.button);
}

engine::Routine gridItem_TournamentListItem::DoUpdateTime() {
    for (;;) {
        // The wait comes first, as SetItemInfo has already drawn the clock for a filled row. The
        // loop has no end of its own; mCorDoUpdateTime holds it.
        co_await engine::Seconds(0.1);
        // Unknown means that no button has been chosen yet, so there is nothing to count.
        if (_tournyState != ButtonState::Unknown) SetTimeText();
    }
}

}  // namespace lobby
