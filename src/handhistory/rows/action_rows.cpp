/*
 * Fills the small rows of a street from a StreetEntry. Each row reads the part of the entry or
 * hand that belongs to it, and action rows look up their word and colour in one table, which
 * ActionTerm also reads for outside callers. The entry's action and care are dereferenced without
 * a check, so an entry has to go to the row of its own kind.
 */
#include "handhistory/rows/action_rows.h"

#include <fmt/format.h>

#include "engine/draw/styles.h"

namespace handhistory {
namespace {

struct ActionWord {
    Action::Kind kind;
    const char* term;
    const char* color;
};

// The first entry has to stay Other: WordOf falls back to it, so a kind without an entry gets no
// word and the soft colour.
constexpr ActionWord kActionWords[] = {
    {Action::Kind::Other, "", "soft"},
    {Action::Kind::SmallBlind, "hh_sb", "soft"},
    {Action::Kind::BigBlind, "common_bb", "soft"},
    {Action::Kind::Post, "hh_pb", "soft"},
    {Action::Kind::Straddle, "straddle", "hand-raise"},
    {Action::Kind::NoLookAllIn, "straddle_handhistory_title", "hand-loss"},
    {Action::Kind::Fold, "common_fold", "dim"},
    {Action::Kind::Check, "action_check_u", "hand-check"},
    {Action::Kind::Call, "common_call", "hand-call"},
    {Action::Kind::Bet, "common_bet", "hand-raise"},
    {Action::Kind::Raise, "common_raise", "hand-raise"},
    {Action::Kind::AllIn, "action_allin_u", "hand-loss"},
    {Action::Kind::Insurance, "table_notice_insurance", "hand-call"},
};

const ActionWord& WordOf(Action::Kind kind) {
    for (const ActionWord& word : kActionWords)
        if (word.kind == kind) return word;
    return kActionWords[0];
}

// In hundredths of a percent, so 5000 is 50%.
constexpr int32 kEvenChance = 50'00;

}  // namespace

const char* ActionTerm(Action::Kind kind) { return WordOf(kind).term; }

void Item_HandHistory_ante::UpdateInfo(const ShownHand& shown, const StreetEntry&) {
    _textAnteMoney->Set(shown.Amount(shown.hand.antes));
}

void Item_HandHistory_action::Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo&) {
    const Action& action = *entry.action;
    const ActionWord& word = WordOf(action.kind);
    *word.term ? _textAction->SetTerm(word.term) : _textAction->Clear();
    _textAction->SetColor(engine::Styles::Color(word.color));
    _imgStraddle->Show(action.kind == Action::Kind::Straddle);
    ShowText(_textBetMoney, action.HasAmount() ? shown.Amount(action.amount) : "");
    ShowBox(_textTimeChip, action.time_chips > 0, fmt::format("x{}", action.time_chips));
}

void Item_HandHistory_winrate::Draw(const ShownHand& shown, const StreetEntry& entry,
                                    const ActionUserInfo& player) {
    _handCard->ShowHole(player.cards, shown.hand.omaha);
    _winRate->Set(entry.win_rate ? PercentText(*entry.win_rate) : "-");
    // An empty win_rate compares as false here, so a missing chance takes the soft colour along
    // with its dash; exactly 5000 already gets the hand-check colour.
    _winRate->SetColor(engine::Styles::Color(entry.win_rate >= kEvenChance ? "hand-check" : "soft"));
}

void Item_HandHistory_badbeat::Draw(const ShownHand&, const StreetEntry& entry, const ActionUserInfo&) {
    const CareDecision& care = *entry.care;
    _winRate->Set(PercentText(care.win_rate));
    _textBadBeatState->SetTerm(care.accepted ? "common_accept" : "common_cancel");
    _imgBadBeatState->Set("table-seats", care.accepted ? "yes" : "no");
}

}  // namespace handhistory
