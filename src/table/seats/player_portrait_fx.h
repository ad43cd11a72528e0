#pragma once

#include "app/enums.h"
#include "engine/anim/animator_controller.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// Light around a seat's portrait: for a win, for the turn, for a bounty taken or lost.
class PlayerPortraitFX : public engine::Component {
public:
    enum class Type { Win, Turn, BountyWin, BountyLose };

    // Trap: a bounty sounds only where `playsound` is false. Callers pass true for all but the first of a
    // batch.
    void Play(Type type, int64 val, app::MoneyType moneyType, bool playsound);
    void Stop();

private:
    engine::Ref<engine::AnimatorController> _portraitAnimation, _bountyAnimation;
    engine::Ref<engine::Text> _textBounty;
    EXPOSE(PlayerPortraitFX, _portraitAnimation, _bountyAnimation, _textBounty)
};

}  // namespace table
