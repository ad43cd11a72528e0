#pragma once

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "studio/variant.h"

namespace lobby {

// A line on top of the home page, which takes no room while it says nothing. Once a day it greets the player;
// in the last days of a rake-back period it says, once a day, whether the grade is about to rise or fall.
class HeroAlert : public engine::Component {
public:
    // Says what is due. What stands there already stays its time.
    void StartHeroAlert(bool isLoadedRakeInfo);
    // The greeting makes room for what follows it.
    void StopNicknameRoutine();

    void OnCreated() override;
    void OnHidden() override { initUI(); }

private:
    enum class Rankstate { NONE, RANK_UP, RANK_DOWN };
    static Rankstate GetRankInfos();

    void WriteGreeting();
    void OnNickname(const studio::QNVariant&) { WriteGreeting(); }
    engine::Routine Greet(bool then_rank);
    engine::Routine StartRankRoutain();
    void initUI();
    void OnClickRank();

    engine::Ref<engine::Object> animRoot;
    engine::Ref<engine::Object> nicknameObject, rankRoot, rankUpObject, rankDownObject;
    engine::Ref<engine::Text> nicknameText;
    engine::RoutineSlot nicknameCoroutine, rankChangeCoroutine;
    EXPOSE(HeroAlert, animRoot, nicknameObject, nicknameText, rankRoot, rankUpObject, rankDownObject,
           OnClickRank)
};

}  // namespace lobby
