#pragma once

#include <vector>

#include "devtools/frame/developer_key.h"
#include "devtools/frame/developer_tools_contents.h"
#include "engine/ui/input_field.h"

namespace devtools {

// Every total bet of the machine, one press away.
class BetContents : public SlotMachineContents {
public:
    void Initialize() override;
    void OnTotalBetChange(int64 totalBet);

private:
    void RequestBet(int64 totalBet);

    struct BetContentItem {
        int64 TotalBet;
        engine::Ref<DeveloperKey> key;
    };
    engine::Ref<engine::Object> gridRoot;
    std::vector<BetContentItem> items;
    EXPOSE(BetContents, gridRoot)
};

// The same, covered while the machine can't take another bet. It can also hand an amount of coins to whoever
// listens.
class CoinContents : public BetContents {
public:
    void Initialize() override;
    void OnFrame() override;

    inline static bool enableMyCoin = false;
    inline static engine::Event<int64> onMyCoinApplied;

private:
    bool IsMachineBusy() const;
    int64 MyCoin() const;
    void OnMyCoinChanged();
    void OnMyCoinButton() { onMyCoinApplied.Raise(MyCoin()); }

    engine::Ref<engine::Object> blockContainer, myCoinRoot;
    engine::Ref<engine::InputField> myCoinInputField;
    engine::Ref<engine::Text> myCoinText;
    EXPOSE(CoinContents, blockContainer, myCoinRoot, myCoinInputField, myCoinText, OnMyCoinChanged,
           OnMyCoinButton)
};

}  // namespace devtools
