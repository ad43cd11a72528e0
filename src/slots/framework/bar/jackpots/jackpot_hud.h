#pragma once

#include <optional>

#include "slots/framework/base/numbers/set_number.h"

namespace slots {

class MachineWins;

// One jackpot of the display.
class JackpotItem : public engine::Component {
public:
    engine::Ref<engine::Text> text;
    int64 coins = 0;             // as they were last given, in the server's amounts
    float animationTime = 0.5f;  // seconds
    bool useKMB = true, useComma = true;
    int32 kiloStartingPoint = 0;
    std::string prefix, suffix;
    int32 maxLength = 0;  // digits that fit; 0: any
    EXPOSE(JackpotItem, text, animationTime, useKMB, useComma, kiloStartingPoint, prefix, suffix, maxLength)
};

// A machine that says itself what its jackpots hold.
class IJackpotCoinsDelegate {
public:
    virtual ~IJackpotCoinsDelegate() = default;
    virtual const std::vector<int64>& JackpotCoins() const = 0;
    virtual void UpdateJackpotCoinsWhenBetChanged() = 0;
    virtual void UpdateJackpotCoin(int32 index) = 0;
};

// What the jackpots hold. Between two amounts of the server they creep upwards.
class JackpotHUD : public engine::Component {
public:
    int32 Count() const { return int32(jackpotItemList.size()); }
    void SetCoins(int32 index, int64 coins, bool immediately = false);
    // `updateCoins` says whether that is what the jackpot holds, or only what it is counting to.
    void SetCoins(int32 index, int64 coins, bool updateCoins, bool immediately);
    int64 GetCoins(int32 index) const;
    engine::Ref<JackpotItem> GetJackpotItem(int32 index) const;
    engine::Ref<engine::Text> GetJackpotText(int32 index) const { return GetJackpotItem(index)->text; }
    const std::vector<int64>& GetJackpotCoins() const;
    void UpdateJackpotUnitIndex() {
        if (useForceKMBUnitIndex) DetermineKMBUnit();
    }
    int64 CalcCoinsWithStartingPercentage(int64 coins) const;

    IJackpotCoinsDelegate* jackpotCoinsDelegate = nullptr;

private:
    void OnSlotMachineAwake();
    void OnSlotMachineStart();
    void OnTotalBetChangeListener();
    void OnChangeJackpotCoinsHandler(int32 index, int64 coins, bool isReset);
    void Restart(int32 index, int64 coins);
    void DetermineKMBUnit();

    std::vector<engine::Ref<JackpotItem>> jackpotItemList;  // from the grand one down
    bool useForceKMBUnitIndex = false;                      // all in one unit, where one of them needs it
    bool useGlobalSettings = true;
    float startingCoinPercentage = 0;  // without the global settings: of the bet, that is added meanwhile
    engine::Ref<MachineWins> slotMachine;
    std::optional<int32> kmbUnitIndex;
    EXPOSE(JackpotHUD, jackpotItemList, useForceKMBUnitIndex, useGlobalSettings, startingCoinPercentage,
           OnSlotMachineAwake, OnSlotMachineStart)
};

}  // namespace slots
