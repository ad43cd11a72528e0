/*
 * Fills one row of the bookmark bar and reacts to clicks on it. UpdateInfo stores the bookmark,
 * resets what the previous one left, and branches into tournaments, which use _mttInfo, and all
 * other games, which use _info. Texts that change with time are rewritten by a routine held in
 * state_, so at most one countdown runs per row. A click opens the matching lobby page, and the X
 * removes the bookmark from the store and then from the lobby.
 */
#include "pc/lobby/bookmarks/item_bookmark.h"

#include "app/bookmarks.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/dates.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/shell/start_time.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace pc {

using app::FillTerm;
using engine::Terms;
using Game = BookmarkKind::Game;

// Checks in order of precedence: an ended state, then the start date, then the player's own
// bust-out, then the time to or since the start. Empty means that there is nothing to say for a
// state beyond play that has no ended term, and the caller then keeps its present text.
std::optional<std::string> TournamentStateText(const packets::_s_mtt_list_info& tournament) {
    using State = packets::tour::_e_state;
    const State state = tournament.data.state;
    if (const char* term = TermOfEnded(state)) return Terms::Text(term);
    if (state > State::play) return {};

    const StartTime start = StartTime::Of(tournament.start_time);
    // A multi-day tournament without the buy-in flag shows its start date until it starts, even
    // when its state has already reached reg. Others show the date only before reg, and from then
    // on the distance to the start.
    const bool later_day = tournament.data.is_multi_day_tour && !tournament.is_multi_day_buyin;
    if (!start.passed && (later_day || state < State::reg)) {
        const auto local = engine::ToLocal(engine::FromUnixSeconds(tournament.start_time));
        return FillTerm("krv_favorites_mtt_start1", app::GetTimeString_KRV(local, true, false, false));
    }
    const auto* entry =
        tournament::TournamentManager::Instance()->GetRegistInfo(tournament.data.tournament_id);
    if (entry && entry->is_bust_out) return Terms::Text("krv_favorites_mtt_end1");
    return FillTerm(start.passed ? "krv_favorites_mtt_playing1" : "krv_favorites_mtt_entry1", start.distance);
}

// The row is reused for other bookmarks, so the old countdown has to stop before it can write over
// the new text. _info is set first, because Amount and the Show methods read the kind and the data
// from it.
void Item_bookmark::UpdateInfo(const BookmarkInfo& info) {
    _info = info;
    Clear(state_);
    _textPrize->Hide();
    _textState->Clear();
    const BookmarkKind& kind = BookmarkKind::Of(info._kind);
    _textGameType->SetTerm(kind.term);
    _imgChipIcon->Set("100.currency_icons", kind.poker_chips ? "icon_pokerchip" : "icon_coin");
    if (kind.game == Game::Tournament)
        ShowTournament();
    else
        ShowSection();
}

std::string Item_bookmark::Amount(int64_t chips) const {
    const bool poker_chips = BookmarkKind::Of(_info._kind).poker_chips;
    return app::DisplayChipUnitText(chips, poker_chips ? app::MoneyType::Poker_Chip : app::MoneyType::Gold);
}

void Item_bookmark::ShowPrize(const char* term, int64_t prize, const std::string& more) {
    _textPrize->Show();
    _textPrize->Set(Terms::Text(term) + " " + Amount(prize) + more);
}

void Item_bookmark::ShowTournament() {
    const auto& tournament = _info._mttInfo;
    const auto& data = tournament.data;
    _areaMarquee_title->SetText(data.name);
    _textBuyIn->Set(data.buyin == 0
                        ? Terms::Text("common_freeroll") + "/"
                        : Terms::Text("common_buy-in") + " " + Amount(data.buyin + data.fee) + "/");
    // Only the MTT kind names tickets, not MTTCHIP. With a count of 3 the prize is followed by the
    // ticket term and "x3" in brackets.
    const bool tickets = _info._kind == app::BOOKMARK_KIND::MTT && tournament.is_prize_ticket &&
                         tournament.prize_ticket_cnt > 0;
    ShowPrize("common_totalprize", data.total_prize,
              tickets
                  ? fmt::format("({}x{})", Terms::Text("krv_ticketbox_title"), tournament.prize_ticket_cnt)
                  : "");
    state_.Restart(*this, CountTournamentTime());
}

// The slash after the buy-in separates it from the prize. The default case, which is Holdem, Omaha
// and AllInOrFold, has no prize, so it leaves the slash out and shows the blinds instead.
void Item_bookmark::ShowSection() {
    const RecommendedSection& section = _info._info;
    _areaMarquee_title->SetText(app::GetParseLocalizeText(section.group_name));
    switch (BookmarkKind::Of(_info._kind).game) {
        case Game::SitAndGo:
            _textBuyIn->Set(FillTerm("center_buyin", Amount(section.min_buyin + section.fee)) + "/");
            ShowPrize("common_totalprize", section.png_max_prize);
            return _textState->Set(FillTerm("krv_favorites_ranking", section.sng_prize_rank));
        case Game::PickAndGo:
            _textBuyIn->Set(FillTerm("center_buyin", Amount(section.min_buyin)) + "/");
            ShowPrize("common_maxprize", section.png_max_prize);
            return ShowTimeAttack();
        default:
            _textBuyIn->Set(FillTerm("center_buyin", Amount(section.min_buyin)));
            _textState->Set(FillTerm("ingame_popup_title_blind", Amount(section.sb), Amount(section.bb)));
    }
}

// Only a running time attack needs a countdown. In a state other than these three the text stays
// empty, as UpdateInfo left it.
void Item_bookmark::ShowTimeAttack() {
    const int state = tournament::SpinAndGoManager::Instance()->_state;
    if (state == tournament::SpinAndGoManager::Ready) _textState->SetTerm("krv_favorites_time_attack_entry");
    if (state == tournament::SpinAndGoManager::Completed)
        _textState->SetTerm("krv_favorites_time_attack_end");
    if (state == tournament::SpinAndGoManager::Running) state_.Restart(*this, CountTimeAttack());
}

// Has no end of its own: it runs until state_ is cleared or restarted. The text is set ahead of
// each wait, so the first one doesn't come 0.1 seconds late.
engine::Routine Item_bookmark::CountTournamentTime() {
    for (;; co_await engine::Seconds(0.1))
        if (const auto text = TournamentStateText(_info._mttInfo)) _textState->Set(*text);
}

engine::Routine Item_bookmark::CountTimeAttack() {
    for (;; co_await engine::Seconds(0.1)) {
        const std::string end = tournament::SpinAndGoManager::Instance()->_endTime;
        // continue still passes through the co_await in the loop's head, so an end time that isn't
        // known yet is asked for every 0.1 seconds without blocking. Since it is read anew on each
        // pass, a changed end time takes effect too.
        if (end.empty()) continue;
        const std::string left = app::GetLeftTimeStringByUTCTimeString(end);
        _textState->Set(FillTerm("krv_favorites_time_attack", left));
        // The final "00:00:00" is shown before the loop ends, and only then is the lobby told to
        // refresh its time attack rows.
        if (left == "00:00:00") break;
    }
    if (const auto lobby = PCLobbyMain::Current()) lobby->refresh_Bookmark_timeAttackInfo();
}

void Item_bookmark::OnClick() {
    app::SoundManager::Instance()->PlaySound(37);
    const auto lobby = PCLobbyMain::Current();
    if (!lobby) return;
    const BookmarkKind& kind = BookmarkKind::Of(_info._kind);
    // Pick-and-go and sit-and-go pages are found by their number alone. The other games also need
    // the currency, since a coin and a chip bookmark share the same Game.
    const auto currency = kind.poker_chips ? PCLobbyMain::Currency::POKERCHIP : PCLobbyMain::Currency::COIN;
    const RecommendedSection& section = _info._info;
    switch (kind.game) {
        case Game::Tournament:
            return lobby->OnTournamentPageByTournamentID(_info._mttInfo.data.tournament_id, currency, false);
        case Game::SitAndGo:
            return lobby->Focused_TableList_SNG(section.sng_tour_no);
        case Game::PickAndGo:
            return lobby->Focused_TableList_Png(section.png_option_no);
        case Game::Holdem:
            return lobby->Focused_TableList_Holdem(section.game_option_No, currency);
        case Game::Omaha:
            return lobby->Focused_TableList_Omaha(section.game_option_No, currency);
        case Game::AllInOrFold:
            return lobby->Focused_TableList_Aof(section.game_option_No, currency);
    }
}

void Item_bookmark::OnClick_X() {
    const BookmarkInfo gone = _info;  // the row is filled with the next one meanwhile
    // The store is changed even when there is no lobby to update. Kind and key are enough to find
    // the entry, so the tick isn't passed.
    app::Bookmarks::Instance()->Remove_BookMarkData(gone._kind, gone._key);
    if (const auto lobby = PCLobbyMain::Current()) lobby->delete_BookmarkInfo(gone._kind, gone._key);
}

}  // namespace pc
