#pragma once

#include "engine/anim/animator.h"
#include "engine/core/event.h"
#include "engine/ui/button.h"
#include "slots/machines/1085/slot_machine_info_1085.h"
#include "slots/machines/paytable/pays_table.h"

namespace slots::machine1085 {

// A card of the pick game. Its animator turns, dims and lights it.
class PickGameCard1085 : public engine::Component {
public:
    void Reset();  // face down
    void OnClick() {
        if (!IsOpen()) Clicked.Raise(*this);
    }
    void Open(const PickGameInfo& pickGameInfo, bool dimmed);
    void Hit() { animator->Play("Hit"); }
    void Dim() { animator->Play("Dim"); }
    void Trail() { animator->Play("Trail"); }    // its multiplier leaves
    void Expect() { animator->Play("Expect"); }  // one more of its kind would win

    bool IsOpen() const { return !symbolID.empty(); }
    const std::string& SymbolID() const { return symbolID; }  // empty while it is face down

    engine::Event<PickGameCard1085&> Clicked;

private:
    void SetTurned(const std::string& symbol);

    engine::Ref<engine::Animator> animator;
    std::vector<engine::Ref<PaytableSymbol>> faces;  // one for each symbol
    engine::Ref<engine::Object> multiple;
    std::string symbolID;
    EXPOSE(PickGameCard1085, animator, faces, multiple, OnClick)
};

}  // namespace slots::machine1085
