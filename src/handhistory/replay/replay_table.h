#pragma once

#include "handhistory/replay/replay_player_seat.h"

namespace handhistory {

// The table of a replay. Its seats are numbered as the records number them.
class ReplayTable : public engine::Component {
public:
    void Play();
    void Stop();
    void Reset();
    // Returned bets, seat states, rebuys and the order of showing change nothing here.
    void Show(const ReplayRecord& record);

private:
    engine::Ref<ReplayPlayerseat> Seat(uint8_t seat) const;  // empty for one that the table lacks
    void SetTableInfo(const table_info& record);
    void Betting(const bet& record);
    void HoleCards(const hole_cards& record);
    void ShowStreet(const flop& record, size_t cards);
    void Summary(const summary& record);

    engine::Ref<engine::Text> _textTitle, _textBlind;
    table::CardRow _comCard;
    std::vector<engine::Ref<ReplayPlayerseat>> _playerSeat;
    EXPOSE(ReplayTable, _textTitle, _textBlind, _comCard, _playerSeat)
};

}  // namespace handhistory
