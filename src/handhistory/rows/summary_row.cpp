/*
 * Draws a hand as the viewer saw it end. A summary type, as `LobbySummaryType` or
 * `TableSummaryType` picks it, goes to `UpdateInfoLobby` or `UpdateInfoIngame`, and both end in
 * `Draw`. That keeps the type before anything else, because the result, the extras, the boards and
 * the switch for a picture all read it later. Only a viewer with an entry in the hand gets more
 * than the heading and a note.
 */
#include "handhistory/rows/summary_row.h"

#include <fmt/format.h>

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/draw/styles.h"
#include "handhistory/rows/showdown_rows.h"

namespace handhistory {
namespace {

using SummaryType = HISTORY_SUMMARY_TYPE;

SummaryType PlainType(const Hand& hand) {
    return app::GetGameType(hand.game_type) == app::MoneyType::Tournament ? SummaryType::MTT
                                                                          : SummaryType::RING;
}

bool HasRuns(SummaryType type) { return type == SummaryType::RIT_INGAME || type == SummaryType::RIT_LOBBY; }

struct ResultWord {
    const char* term;
    const char* color;
};

// Runs are tested first, as one hand may be won on one board and lost on another. A fold is called
// one only if it cost nothing: folding after a blind of 50 gives -50 and reads as a loss.
ResultWord ResultOf(SummaryType type, const ActionUserInfo& own, int64 amount) {
    if (HasRuns(type)) return {"rit_short", "ivory"};
    if (own.won) return {"common_win", "brass"};
    return amount == 0 && own.folded ? ResultWord{"common_fold", "soft"} : ResultWord{"common_lose", "dim"};
}

}  // namespace

// The order of the tests decides where several fit. An all-in-or-fold hand with two runs is `AOF`
// here, and so is drawn with its single board, while `TableSummaryType` makes it `RIT_INGAME`.
SummaryType LobbySummaryType(const Hand& hand, bool bounty) {
    if (IsAllInOrFold(hand)) return SummaryType::AOF;
    if (bounty) return SummaryType::BOUNTY;
    return hand.runs.empty() ? PlainType(hand) : SummaryType::RIT_LOBBY;
}

SummaryType TableSummaryType(const Hand& hand, bool bounty) {
    if (!hand.runs.empty()) return SummaryType::RIT_INGAME;
    if (bounty) return SummaryType::BOUNTY;
    return IsAllInOrFold(hand) ? SummaryType::AOF : PlainType(hand);
}

void item_HandHistory_rit::UpateInfo(const Hand& hand, size_t run) {
    const Cards hole = hand.Own() ? hand.Own()->cards : Cards();
    const Cards& board = hand.runs[run].board;
    // Null when the viewer did not win this board. `best` then stays empty, so no cards are passed
    // on as the winning five, and the caption says that it was lost.
    const Run::Win* win = hand.runs[run].WinOf(hand.viewer);
    const Cards best = win ? BestFive(hole, board) : Cards();
    _textRitCnt->Set(RunCaption(run));
    _handCard->ShowHole(hole, hand.omaha, best);
    _comCard->ShowBoard(board, best);
    _textWinLossJokbo->Set(win ? app::FillTerm("handhistory_victory", win->made.Text())
                               : engine::Terms::Text("common_lose"));
}

void item_HandHistory_rit::OnOffSelect(bool isSelect) {
    _imgRitCnt_back->SetStyle(isSelect ? "hand-run-selected" : "hand-run");
}

void Item_HandHistory_summary::UpdateInfoLobby(const Hand& hand, SummaryType type, int32 index,
                                               bool isDisplayBB, Delegate_OnClickItem onCallback) {
    _index = index;
    _onCallBack = std::move(onCallback);
    _textTimeTitle->SetTerm("handhistory_handovertime");
    Draw(hand, type, isDisplayBB);
}

void Item_HandHistory_summary::UpdateInfoIngame(const Hand& hand, SummaryType type, bool isDisplayBB) {
    // Takes away a callback left from an earlier use in the lobby; `OnClickItem` does nothing
    // without one.
    _onCallBack = nullptr;
    _textTimeTitle->SetTerm("handhistory_handtime");
    Draw(hand, type, isDisplayBB);
}

void Item_HandHistory_summary::Draw(const Hand& hand, SummaryType type, bool isDisplayBB) {
    _summaryType = type;
    _textHandNumber->Set(fmt::format("#{}", hand.number));
    _textTime->Set(hand.time ? engine::DateText(engine::ToLocal(*hand.time), "HH:mm:ss") : "-");

    const ActionUserInfo* own = hand.Own();
    _textNoHand->Show(!own);
    _textNoHand->SetTerm(hand.broken ? "handhistory_broken" : "handhistory_not_dealt_in");
    _goResult->SetActive(own);
    _goMain->SetActive(own && !HasRuns(type));
    _goRitLobby->SetActive(own && type == SummaryType::RIT_LOBBY);
    // This part may be absent from a layout, so it is tested before use, here and in
    // `OnOffScreenShotObj`.
    if (_goRitIngame) _goRitIngame->SetActive(own && type == SummaryType::RIT_INGAME);
    // Without an own entry the steps below have nothing to read. The extras are hidden here
    // because `DrawExtras`, which otherwise decides on them, is not reached.
    if (!own) return _goExtras->SetActive(false);

    DrawResult(hand, *own, isDisplayBB);
    DrawExtras(hand, *own, isDisplayBB);
    HasRuns(type) ? DrawRuns(hand) : DrawCards(hand, *own);
}

void Item_HandHistory_summary::DrawResult(const Hand& hand, const ActionUserInfo& own, bool isDisplayBB) {
    // A change that is not known counts as 0 and is drawn like a gain.
    const int64 amount = own.change.value_or(0);
    const bool from_care = amount > 0 && hand.viewer_was_cared_for;
    const std::string text = AmountText(hand, amount, isDisplayBB);
    _textChangeMoney->Set(from_care ? app::FillTerm("bbcare_bracket_data", text) : text);
    // With care, 200 is put in brackets and gets the call colour; without it, 200 is brass. A loss
    // of 200 has the loss colour in either case, since care counts only for amounts above zero.
    _textChangeMoney->SetColor(engine::Styles::Color(amount < 0  ? "hand-loss"
                                                     : from_care ? "hand-call"
                                                                 : "brass"));
    const bool gold = app::GetGameType(hand.game_type) == app::MoneyType::Gold;
    _textCoinType->SetTerm(gold ? "handhistory_getcoin" : "handhistory_getchip");

    const ResultWord word = ResultOf(_summaryType, own, amount);
    _textWinLose->SetTerm(word.term);
    _textWinLose->SetColor(engine::Styles::Color(word.color));
}

void Item_HandHistory_summary::DrawExtras(const Hand& hand, const ActionUserInfo& own, bool isDisplayBB) {
    bool any = false;
    // Fills one box and notes whether it is shown, so that the frame around them can be hidden
    // when none is.
    const auto box = [&](const engine::Ref<engine::Text>& text, bool shown, int64 amount) {
        ShowBox(text, shown, AmountText(hand, amount, isDisplayBB));
        any |= shown;
    };
    const int64 bad_beat = hand.BadBeatJackpotOf(own.user_no);
    // A ring game shows this box even at zero; the other types show it only when the viewer got a
    // share.
    box(_textBadBeatJackpot, _summaryType == SummaryType::RING || bad_beat > 0, bad_beat);
    box(_textJackpot, _summaryType == SummaryType::AOF, own.jackpot);
    box(_textBingo, _summaryType == SummaryType::AOF, own.bingo);
    box(_textBounty, _summaryType == SummaryType::BOUNTY, own.bounty);
    _textBountyTitle->SetTerm(BountyTerm(hand));
    _goExtras->SetActive(any);
}

void Item_HandHistory_summary::DrawCards(const Hand& hand, const ActionUserInfo& own) {
    // The best five are worked out for a winner only. Otherwise the empty set leaves the cards
    // unmarked and the caption blank.
    const Cards best = own.won ? BestFive(own.cards, hand.board) : Cards();
    _handCard->ShowHole(own.cards, hand.omaha, best);
    _comCard->ShowBoard(hand.board, best);
    _textJokbo->Set(best.empty() ? "" : own.made.Text());
}

void Item_HandHistory_summary::DrawRuns(const Hand& hand) {
    const size_t runs = hand.runs.size();
    for (size_t run = 0; run < _itemRit.size(); ++run) {
        // A panel past the last run is hidden and not filled, because `UpateInfo` reads
        // `hand.runs` at the index that it gets.
        _itemRit[run]->Show(run < runs);
        if (run < runs) _itemRit[run]->UpateInfo(hand, run);
    }
    if (_summaryType != SummaryType::RIT_INGAME || !_simpleScrollRitIngame) return;
    // To go round, the carousel needs a page on either side: two boards stand in it twice.
    const size_t pages = runs == 2 ? 4 : runs;
    // Two runs fill pages 0 to 3 with boards 0, 1, 0, 1; three runs fill three pages, one each.
    // Panels left over are hidden.
    for (size_t page = 0; page < _item_HandHistory_rit.size(); ++page) {
        _item_HandHistory_rit[page]->Show(page < pages);
        if (page < pages) _item_HandHistory_rit[page]->UpateInfo(hand, page % runs);
    }
    _simpleScrollRitIngame->SetTwoPages(runs == 2);
    _simpleScrollRitIngame->Rebuild();
    // Starts at the first board, wherever the former hand left the carousel.
    _simpleScrollRitIngame->GoTo(0);
}

void Item_HandHistory_summary::OnOffScreenShotObj(bool is) {
    // The list that is shown for the picture needs no drawing here: `DrawRuns` fills `_itemRit`
    // for the table as well. Calling this with false brings the carousel back. With the result
    // hidden there are no boards to exchange.
    if (_summaryType != SummaryType::RIT_INGAME || !_goResult->Active()) return;
    _goRitLobby->SetActive(is);
    if (_goRitIngame) _goRitIngame->SetActive(!is);
}

void Item_HandHistory_summary::OnClickItem() {
    // A copy: whoever is called may draw this row anew.
    if (const Delegate_OnClickItem callback = _onCallBack) callback(_index);
}

void Item_HandHistory_summary_pc::OnOffSelect(bool isSelect) {
    GetObject().Get<engine::Surface>()->SetStyle(isSelect ? "pc-row-selected" : "pc-row");
    // Hidden panels are styled too, so one that is shown later already matches the row.
    for (const auto& run : _itemRit) run->OnOffSelect(isSelect);
}

}  // namespace handhistory
