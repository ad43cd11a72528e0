/*
 * Shows the records of a hand on the table, one call of Show for each. Show picks a handler by the
 * record's type, and the handler passes the values on to the seats they name or to the board.
 * Nothing is worked out from earlier records: chips, chances and cards appear as each record gives
 * them.
 */
#include "handhistory/replay/replay_table.h"

#include "app/text/term.h"

namespace handhistory {

void ReplayTable::Play() {
    GetObject().SetActive(true);
    Reset();
    // Cleared here because Reset leaves the title alone.
    _textTitle->Clear();
}

void ReplayTable::Stop() {
    Reset();
    GetObject().SetActive(false);
}

void ReplayTable::Reset() {
    for (const auto& seat : _playerSeat) seat->Reset();
    _textBlind->Clear();
    ShowCardBytes(_comCard, {});
}

void ReplayTable::Show(const ReplayRecord& record) {
    if (const auto* table = std::get_if<table_info>(&record)) SetTableInfo(*table);
    if (const auto* action = std::get_if<bet>(&record)) Betting(*action);
    if (const auto* cards = std::get_if<hole_cards>(&record)) HoleCards(*cards);
    // A flop record says by its own length how many cards to open; the turn and river are fixed at
    // 4 and 5. get_if matches the exact type, so a turn isn't also taken for a flop.
    if (const auto* street = std::get_if<flop>(&record)) ShowStreet(*street, street->community_cards.size());
    if (const auto* street = std::get_if<turn>(&record)) ShowStreet(*street, 4);
    if (const auto* street = std::get_if<river>(&record)) ShowStreet(*street, 5);
    if (const auto* end = std::get_if<summary>(&record)) Summary(*end);
}

engine::Ref<ReplayPlayerseat> ReplayTable::Seat(uint8_t seat) const {
    return seat < _playerSeat.size() ? _playerSeat[seat] : nullptr;
}

void ReplayTable::SetTableInfo(const table_info& record) {
    _textTitle->Set(NameOf(record.tourney_names));
    _textBlind->Set(app::FillTerm("krv_common_blinds", std::to_string(record.small_blind),
                                  std::to_string(record.big_blind), std::to_string(record.ante)));
    for (const auto& user : record.users)
        if (const auto seat = Seat(user.seat)) seat->SetPlayerSeat(user.nick_name, user.img_name, user.chips);
}

void ReplayTable::Betting(const bet& record) {
    const auto seat = Seat(record.seat);
    if (!seat) return;
    seat->SetUserChip(record.after_chips);
    seat->SetAction(record.bet_flag, record.bet_chips);
}

void ReplayTable::HoleCards(const hole_cards& record) {
    for (const auto& user : record.users)
        if (const auto seat = Seat(user.seat)) seat->SetHoleCard(user.pocket_cards);
}

void ReplayTable::ShowStreet(const flop& record, size_t cards) {
    // With fewer cards than the street needs, the board stays as it was, since first() requires
    // that many; the chances are still updated.
    if (record.community_cards.size() >= cards)
        ShowCardBytes(_comCard, std::span(record.community_cards).first(cards));
    for (const auto& user : record.users)
        if (const auto seat = Seat(user.seat)) seat->SetProb(user.win_percent);
}

void ReplayTable::Summary(const summary& record) {
    ShowCardBytes(_comCard, record.community_cards);
    for (const auto& user : record.users) {
        const auto seat = Seat(user.seat);
        if (!seat) continue;
        seat->SetUserChip(user.after_chips);
        seat->SetHnad(user.pkhand);
    }
}

}  // namespace handhistory
