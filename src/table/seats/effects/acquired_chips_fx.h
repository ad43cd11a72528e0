#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The amount that a seat has won rises from its portrait and fades.
class AcquiredChipsFX : public engine::Component {
public:
    void Play(int64 gcKey, int64 chips, int64 bigBlind, MoneyType moneyType, bool isMySeat, bool isPlus,
              float delay);
    void Reset();

    void OnHidden() override { _parent->Hide(); }

private:
    engine::Routine CorPlay(std::string text, bool isMySeat, float delay);

    engine::Ref<engine::AlphaGroup> _parent;  // what flies
    engine::Ref<engine::Text> _textAcquiredChips;
    // The start, the end for the player's own seat, the end for any other.
    std::vector<engine::Ref<engine::Object>> _acquiredChipsAnimationPath;
    engine::RoutineSlot mCorPlay;
    EXPOSE(AcquiredChipsFX, _parent, _textAcquiredChips, _acquiredChipsAnimationPath)
};

}  // namespace table
