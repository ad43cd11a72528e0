/*
 * Draws one seat of a replay and turns the raw values of the records into words, colours and
 * amounts. Two tables map action flags and hand ranks to terms, and the setters look them up.
 * Reset leaves the seat hidden and SetPlayerSeat shows it again, so a seat that the table record
 * doesn't name stays out of sight even if other setters write to it.
 */
#include "handhistory/replay/replay_player_seat.h"

#include "app/text/amounts.h"
#include "engine/data/numbers.h"
#include "handeval/hand_evaluator.h"
#include "net/packets/game/hand.h"

namespace handhistory {
namespace {

using enum packets::_e_select_flag;

constexpr engine::Color ACTION_RAISE_COLOR{0xFF, 0xC8, 0x5A}, ACTION_FOLD_COLOR{0x9C, 0x98, 0xAA},
    ACTION_CHECK_COLOR{0x5C, 0xF1, 0x60}, ACTION_CALL_COLOR{0x00, 0xFF, 0xD8},
    ACTION_ALLIN_COLOR{0xFB, 0x42, 0x4E}, ACTION_BLIND_COLOR{0xA5, 0xAC, 0xF9};

// SetAction compares the whole flag, so a value that combines several of these matches none unless
// it has an entry of its own.
constexpr struct {
    packets::_e_select_flag flag;
    engine::Color color;
    const char* term;  // none: "Ante", in every language
} kReplayActions[] = {
    {CO_BTN_ANTE, ACTION_BLIND_COLOR, nullptr},
    {CO_BTN_SMALL, ACTION_BLIND_COLOR, "common_smallblind"},
    {CO_BTN_BIG, ACTION_BLIND_COLOR, "common_bigblind"},
    {CO_BTN_POST, ACTION_BLIND_COLOR, "player_status_post"},
    {CO_BTN_DEAD, ACTION_FOLD_COLOR, "common_fold"},
    {CO_BTN_CHECK, ACTION_CHECK_COLOR, "common_check"},
    {CO_BTN_BET, ACTION_RAISE_COLOR, "common_bet"},
    {CO_BTN_CALL, ACTION_CALL_COLOR, "common_call"},
    {CO_BTN_RAISE, ACTION_RAISE_COLOR, "common_raise"},
    {CO_BTN_FOLD, ACTION_FOLD_COLOR, "common_fold"},
    {CO_BTN_ALLIN, ACTION_ALLIN_COLOR, "common_allin"},
    {CO_BTN_ALLIN_RAISE, ACTION_ALLIN_COLOR, "common_allin"},
};

constexpr std::pair<uint32_t, const char*> kReplayHands[] = {
    {handeval::CX_PKHAND_NONE, "handrank_highcard"},
    {handeval::CX_PKHAND_ONEPAIR, "handrank_onepair"},
    {handeval::CX_PKHAND_TWOPAIR, "handrank_twopair"},
    {handeval::CX_PKHAND_THREECARD, "common_triple"},
    {handeval::CX_PKHAND_STRAIGHT, "handrank_straight"},
    {handeval::CX_PKHAND_FLUSH, "handrank_flush"},
    {handeval::CX_PKHAND_FULLHOUSE, "handrank_fullhouse"},
    {handeval::CX_PKHAND_FOURCARD, "handrank_4ofakind"},
    {handeval::CX_PKHAND_STRAIGHTFLUSH, "handrank_straightflush"},
    {handeval::CX_PKHAND_ROYALFLUSH, "handrank_royalflush"},
};

// Capped before the cast: a count above INT64_MAX would otherwise turn negative.
std::string ReplayChipsText(uint64_t chips) {
    return app::GetChipsUnit(int64_t(std::min<uint64_t>(chips, INT64_MAX)));
}

}  // namespace

// The smaller of the two sizes bounds the copy: five bytes for a row of two give two values, and
// no bytes give an empty list.
void ShowCardBytes(const table::CardRow& row, std::span<const uint8_t> cards) {
    const std::vector<int32_t> values(cards.begin(), cards.begin() + int(std::min(cards.size(), row.size())));
    table::ShowCards(row, values);
}

void ReplayPlayerseat::Reset() {
    _goHand->Show(false);
    _goAction->Show(false);
    _textActionChip->Show(false);
    _textProb->Clear();
    SetHoleCard({});
    GetObject().SetActive(false);
}

void ReplayPlayerseat::SetPlayerSeat(const std::string& nickname, const std::string& image, uint64_t chips) {
    GetObject().SetActive(true);
    _textNickname->Set(nickname);
    if (_playerPortrait) _playerPortrait->SetAvatar(image);
    SetUserChip(chips);
}

void ReplayPlayerseat::SetUserChip(uint64_t chips) { _textUserChip->Set(ReplayChipsText(chips)); }

// Dividing by 100.0 and not by 100 keeps the fraction: 9747 becomes 97.47 and not 97.
void ReplayPlayerseat::SetProb(uint32_t hundredths_of_percent) {
    _textProb->Set(engine::ShortestText(hundredths_of_percent / 100.0) + '%');
}

// Chips of 0, as with a check or a fold, hide the amount but not the word.
void ReplayPlayerseat::SetAction(uint32_t flag, uint64_t chips) {
    _goAction->Show(true);
    for (const auto& action : kReplayActions) {
        if (uint32_t(action.flag) != flag) continue;
        // The ante has a null term, which must not go to SetTerm, so its word is set as plain
        // text.
        action.term ? _textAction->SetTerm(action.term) : _textAction->Set("Ante");
        _textAction->SetColor(action.color);
        _textActionChip->SetColor(action.color);
    }
    _textActionChip->Show(chips != 0);
    _textActionChip->Set(ReplayChipsText(chips));
}

// The rank has to equal an entry exactly; any other hides _goHand and leaves _textHand as it was.
void ReplayPlayerseat::SetHnad(uint32_t rank) {
    const auto hand = std::ranges::find(kReplayHands, rank, &std::pair<uint32_t, const char*>::first);
    const bool known = hand != std::end(kReplayHands);
    _goHand->Show(known);
    if (known) _textHand->SetTerm(hand->second);
}

}  // namespace handhistory
