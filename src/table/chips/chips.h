#pragma once

#include <functional>
#include <vector>

#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "table/chips/chip_slot.h"
#include "table/chips/pot_tooltip_area.h"
#include "table/model/seat_sides.h"

namespace table {

enum class ChipBettingDirection { None, Left, Right, Up, Down };  // None for pots

// One amount on the table: up to three piles of chips, with the number beside them.
class Chips : public engine::Component {
public:
    struct Pile {
        ChipUnit unit;
        int64 count;
        bool operator==(const Pile&) const = default;
    };
    // The three highest digits that aren't 0, the lowest pile first.
    static std::vector<Pile> Compose(int64 amount, MoneyType moneyType);
    static int64 ConvertEnumChipUnitToNumber(ChipUnit chip);

    void Initialize(int64 gcKey, int32 seatIndex, MoneyType moneyType, UIDirection uiDir,
                    ChipBettingDirection bettingDir);
    void SetMoneyType(MoneyType moneyType) { mMoneyType = moneyType; }
    void SetUseTooltip(bool isUse) { _tooltip->Show(isUse); }
    int64 GetAmount() const { return mAmount; }
    // The number that stands beside it, or will when its chips have landed. Empty while it is hidden.
    std::string ShownText() const;

    void DisplayChips(int64 amount, packets::_e_select_flag flag, bool playSound, bool showText,
                      bool stackAnimation, bool isBbcChip = false,
                      ChipCategory chipCategory = ChipCategory::Bet);
    // At once and in silence. An amount of 0 draws the present one again.
    void DisplayBettingChips(int64 amount, bool isBbcChip = false,
                             ChipCategory chipCategory = ChipCategory::Bet);
    void SetChipImage(int64 amount, bool isBbcChip);
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void ShowText(bool isShow);
    void OnLocalize();

    // A pot grows; a bet flies in from its seat.
    void PlayAnimationChipStack(bool isAddChip);
    // delay: the piles leave one after the other. The stack keeps its amount until it is reset.
    void Move(engine::Ref<engine::Object> destTr, float time, int64 chips, bool fade, bool delay, bool hide,
              bool isBbcChip, std::function<void()> lpComplete = {});
    void PlaySound(packets::_e_select_flag flag) const;

    void Reset();          // empty and hidden
    void ResetPosition();  // what moves comes to rest

    void OnHidden() override { ResetPosition(); }

    int64 mAmount = 0;

private:
    void Draw(bool showText, bool isBbcChip);
    engine::Routine CorLand(float delay);
    engine::Routine CorWaitForComplete(float seconds, std::function<void()> complete);

    std::vector<engine::Ref<ChipSlot>> _chipSlots;      // the front one last
    std::vector<engine::Ref<ChipSlot>> _previousSlots;  // the seat's last bet, while a raise flies in
    engine::Ref<engine::Text> _textChipsLeft, _textChipsRight;
    std::vector<engine::Ref<engine::AlphaGroup>> _label;  // the texts and their pill
    engine::Ref<PotTooltipArea> _tooltip;

    engine::Ref<engine::Text> _textChips;  // the one in use
    int64 mGCKey = 0;
    int32 mSeatIndex = -1;
    size_t mChipsLineCount = 0;
    MoneyType mMoneyType = MoneyType::Gold;
    ChipBettingDirection mBettingDir = ChipBettingDirection::None;
    ChipCategory mChipCategory = ChipCategory::Bet;
    bool has_text_ = false;
    engine::RoutineSlot mCorPlayAnimationChipStack, mCorWaitForComplete;
    EXPOSE(Chips, _chipSlots, _previousSlots, _textChipsLeft, _textChipsRight, _label, _tooltip)
};

}  // namespace table
