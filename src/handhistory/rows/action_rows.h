// The small rows of a street: what was paid, done and decided, and how the chances stood.
#pragma once

#include "handhistory/rows/card_line.h"
#include "handhistory/rows/street_row.h"

namespace handhistory {

// All antes together.
class Item_HandHistory_ante : public StreetRow {
public:
    void UpdateInfo(const ShownHand& shown, const StreetEntry& entry) override;

private:
    engine::Ref<engine::Text> _textAnteMoney;
    EXPOSE(Item_HandHistory_ante, _textAnteMoney)
};

class Item_HandHistory_action : public PlayerRow {
    void Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo& player) override;

    engine::Ref<engine::Text> _textAction, _textBetMoney, _textTimeChip;
    engine::Ref<engine::Image> _imgStraddle;
    EXPOSE(Item_HandHistory_action, _textAction, _textBetMoney, _textTimeChip, _imgStraddle)
};

// A player's chance at the moment when the cards were opened.
class Item_HandHistory_winrate : public PlayerRow {
    void Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo& player) override;

    engine::Ref<CardLine> _handCard;
    engine::Ref<engine::Text> _winRate;
    EXPOSE(Item_HandHistory_winrate, _handCard, _winRate)
};

// A player's answer to the offer of bad-beat care.
class Item_HandHistory_badbeat : public PlayerRow {
    void Draw(const ShownHand& shown, const StreetEntry& entry, const ActionUserInfo& player) override;

    engine::Ref<engine::Image> _imgBadBeatState;
    engine::Ref<engine::Text> _textBadBeatState, _winRate;
    EXPOSE(Item_HandHistory_badbeat, _imgBadBeatState, _textBadBeatState, _winRate)
};

// The term of an action's word; none for Action::Kind::Other.
const char* ActionTerm(Action::Kind kind);

}  // namespace handhistory
