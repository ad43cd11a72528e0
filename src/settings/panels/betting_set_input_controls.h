#pragma once

#include <functional>

#include "engine/ui/text.h"
#include "ui/widgets/parts/back_key.h"

namespace settings {

// The keypad on which phones type the amount of a bet preset or of auto-rebuy. A settings popup has one; it
// lets through nothing but what is allowed, and hands the number to whoever opened it.
class BettingSetInputControls : public engine::Component {
public:
    enum class Type { BigBlind, PercentOfPot, AutoReBuy };
    enum class GameType { Holdem, Omaha };
    using OnConfirmInput =
        std::function<void(const std::string& key, Type, float value, engine::Ref<engine::Text> target)>;

    // That of the popup in which the component lies. Empty on a PC.
    static engine::Ref<BettingSetInputControls> Of(const engine::Component& component);

    // The field begins empty. Confirming without a number reports nothing.
    void Show(std::string key, Type type, engine::Ref<engine::Text> target, OnConfirmInput done,
              GameType game = GameType::Holdem);
    void Hide() { GetObject().SetActive(false); }

    void OnShown() override { back_key_.Take(); }
    void OnHidden() override { back_key_.Release(); }
    void OnLateFrame() override;  // a real keyboard's keys

    void OnClickNumericButton(int digit);
    void OnClickDotButton();
    void OnClickDeleteButton();
    void OnClickClearButton();
    void OnClickConfirm();
    void OnClickCancle() { Hide(); }

private:
    void Write(std::string number);
    bool Allows(int digit) const;

    engine::Ref<engine::Text> _textValue, _textHint;
    engine::Ref<engine::Object> _goDotButton, _goClearButton;
    std::string _key;
    Type _type{};
    GameType _gametype{};
    OnConfirmInput _onConfirmInput;
    engine::Ref<engine::Text> _targetText;
    std::string number_;  // as typed, without the unit
    ui::BackKey back_key_;
    EXPOSE(BettingSetInputControls, _textValue, _textHint, _goDotButton, _goClearButton, OnClickNumericButton,
           OnClickDotButton, OnClickDeleteButton, OnClickClearButton, OnClickConfirm, OnClickCancle)
};

}  // namespace settings
