/*
 * Declares the view of one player at the replay table, which ReplayTable fills from the records,
 * and the helper that both use to put card bytes on a row.
 */
#pragma once

#include "engine/ui/text.h"
#include "handhistory/model/replay_records.h"
#include "table/cards/card_row.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace handhistory {

// As many of them as the row has room for.
void ShowCardBytes(const table::CardRow& row, std::span<const uint8_t> cards);

class ReplayPlayerseat : public engine::Component {
public:
    void Reset();  // empty and hidden
    void SetPlayerSeat(const std::string& nickname, const std::string& image, uint64_t chips);
    void SetUserChip(uint64_t chips);
    void SetProb(uint32_t hundredths_of_percent);
    void SetAction(uint32_t flag, uint64_t chips);
    void SetHoleCard(const CardBytes& cards) { ShowCardBytes(_holeCard, cards); }
    void SetHnad(uint32_t rank);

private:
    // May be left unbound, as SetPlayerSeat checks it; the texts and widgets below are used
    // unchecked, so the layout has to bind them.
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textNickname, _textUserChip, _textProb, _textHand, _textAction,
        _textActionChip;
    engine::Ref<engine::Widget> _goHand, _goAction;
    table::CardRow _holeCard;
    EXPOSE(ReplayPlayerseat, _playerPortrait, _textNickname, _textUserChip, _textProb, _textHand, _textAction,
           _textActionChip, _goHand, _goAction, _holeCard)
};

}  // namespace handhistory
