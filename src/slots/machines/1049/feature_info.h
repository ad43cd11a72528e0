#pragma once

#include <array>

#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1049 {

ENUM(VaultFeature, int32, None = 0, Red = 1, Green = 2, Purple = 4)
ENUM(VaultBonusType, int32, None = 0, DP = 1, ExtraSpin = 2, Grand = 3, Major = 4, Minor = 5, Mini = 6)
ENUM(MegaBonusType, int32, None = 0, coin = 1, Multiple = 2, WinAll = 3, End = 4)
ENUM(Jackpot, int32, None = -1, Grand = 0, Major = 1, Minor = 2, Mini = 3)

constexpr VaultFeature kVaults[] = {VaultFeature::Red, VaultFeature::Green, VaultFeature::Purple};

// What a safe holds: coins, free spins or a letter.
struct BonusVaultSymbolInfo1049 {
    VaultBonusType vaultBonusType = VaultBonusType::None;
    std::string value;  // as it is shown
    int64 origin = 0;   // of a letter: its place in the word

    bool IsLetter() const { return vaultBonusType >= VaultBonusType::Grand; }
    Jackpot Word() const {
        return IsLetter() ? Jackpot(int32(vaultBonusType) - int32(VaultBonusType::Grand)) : Jackpot::None;
    }
};

struct MegaBonusItemInfo1049 {
    MegaBonusType bonusType = MegaBonusType::None;
    std::string value;
    int64 origin = 0;
};
struct MegaBonusFloorInfo1049 {
    int32 selectIndex = -1;  // of what is won
    std::vector<MegaBonusItemInfo1049> itemList;
};

struct VaultPotInfo1049 {
    int32 currentStep = 0, prevStep = 0;
    bool isMaxStep = false;  // it opens now
    bool isUpgrade = false;
};

// What the server's records tell of vaults, map and house. It keeps what a short record leaves out.
class FeatureInfo1049 {
public:
    static constexpr int32 FEATURE_MAP_INDEX = 1, MAP_CHATER_CNT = 5, MAP_STEPS = 25, TALL_ROWS = 6;
    static std::string WordOf(Jackpot jackpot);         // GRAND
    static std::string ToKmbForMegaBonus(int64 coins);  // 1.5M, 12M: windows and steps are small

    // What the entry's record has where a result keeps the loot of the house: what each jackpot is worth
    // at bets that don't open it, in total bets.
    static std::array<int64, 4> ReadDefaultJackpotCoins(const SlotMachineInfo& entry);

    void Update(const SlotMachineInfo& info);
    const VaultPotInfo1049& GetVaultPot(VaultFeature vault) const { return vaultPotList.at(vault); }
    bool IsOn(VaultFeature vault) const { return (vaultFeatures & int32(vault)) != 0; }
    bool IsNudge(int32 reelIndex) const { return GetNudgeCount(reelIndex) != 0; }
    int32 GetNudgeCount(int32 reelIndex) const;  // rows, above 0 upwards

    int32 CurrentMapIndex = 0, CurrentMapChapter = 0;  // steps reached, and whole stretches of five
    int64 CurrentMapGauge = 0, GoalMapGauge = 0;
    bool IsMapFeatureTrigger = false, IsMegaFeatureTrigger = false;
    int64 MapFeatureWinCoins = 0;
    std::array<int64, MAP_STEPS> mapResultList{};
    std::vector<MegaBonusFloorInfo1049> MegaBonusFloorInfoList;
    int32 vaultFeatures = 0;              // those that run, as bits
    std::array<int32, 4> jackpotWords{};  // letters, as bits from the last one on
    std::vector<BonusVaultSymbolInfo1049> bonusVaultSymbolInfoList;
    bool IsMysteryTrigger = false;

private:
    void UpdateBonusVaultSymbol(const ExtrasReader& extras);
    void UdpateNudge(const SlotMachineInfo& info, const ExtrasReader& extras);
    void UpdateVaultPot(const SlotMachineInfo& info, const ExtrasReader& extras);
    void UpdateMapFeature(const SlotMachineInfo& info, const ExtrasReader& extras);
    void UpdateMegaBonus(const ExtrasReader& extras);

    std::vector<int32> nudgeList;
    std::map<VaultFeature, VaultPotInfo1049> vaultPotList{
        {VaultFeature::Red, {}}, {VaultFeature::Green, {}}, {VaultFeature::Purple, {}}};
};

}  // namespace slots::machine1049
