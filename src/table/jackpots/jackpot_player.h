#pragma once

#include <span>

#include "engine/ui/text.h"
#include "table/cards/card_row.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace table {

// A player in a jackpot's popups: portrait and name, and where the layout has them, cards and marks.
class JackpotPlayer : public engine::Component {
public:
    void Set(const std::string& name, packets::_e_client_label label, const std::string& nation);
    void SetAvatar(const std::string& imageName);
    // Slots without a card are hidden.
    void SetCards(std::span<const int32> cards, int64 gcKey = 0) { ShowCards(_cards, cards, gcKey); }
    void Dim(size_t card);
    enum class Mark { None, Pot, Jackpot };
    void SetMark(Mark mark, const std::string& madeHand);

private:
    engine::Ref<ui::PlayerPortrait> _portrait;
    engine::Ref<engine::Text> _textName, _textMadeHand;
    CardRow _cards;
    engine::Ref<engine::Object> _goWinnerMark, _goJackpotMark;
    std::string plainColor = "#ffffff";  // of a name without a label
    EXPOSE(JackpotPlayer, _portrait, _textName, _textMadeHand, _cards, _goWinnerMark, _goJackpotMark,
           plainColor)
};

}  // namespace table
