#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots::machine1082 {

// A multiplier that grows, and burns from certain numbers on.
class FreeTotalMulti1082 : public engine::Component {
public:
    void ResetMulti();
    void OpenMulti(int32 value);  // the first one
    void UpMulti(int32 value);
    void SetMulti(int32 value);  // without ado
    int32 Multi() const { return multi; }

private:
    void ShowBadge(bool on);
    void Burn();

    engine::Ref<engine::Text> multiText;
    engine::Ref<engine::Animator> badge;  // the text's; there from the first one on
    engine::Ref<engine::Object> none;     // in its place before; may be missing
    engine::Ref<engine::Object> fire, bigFire;
    int32 showFireMultiNum = 10, upFireMultiNum = 50;
    std::string prefix, suffix, sfxMultiFire;
    bool comma = false;
    int32 multi = 0;
    EXPOSE(FreeTotalMulti1082, multiText, badge, none, fire, bigFire, showFireMultiNum, upFireMultiNum,
           prefix, suffix, sfxMultiFire, comma)
};

// What the sequence has paid and, in the end, what that is multiplied by.
class TumbleWinHUD1082 : public engine::Component {
public:
    void ShowEmpty();
    void SetWin(int64 win, float duration);
    void AddMultiText(int32 more);  // one more has arrived
    void ResetMulti() { multiplier->ResetMulti(); }
    void ApplyMultiText(int64 win, float duration);
    void HideHUD();
    engine::Vec2 TrailEnd() const { return multiplier->GetObject().WorldPosition(); }

private:
    engine::Ref<engine::Animator> root;
    engine::Ref<engine::Text> winText;
    engine::Ref<FreeTotalMulti1082> multiplier;
    EXPOSE(TumbleWinHUD1082, root, winText, multiplier)
};

}  // namespace slots::machine1082
