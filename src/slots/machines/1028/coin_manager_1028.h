#pragma once

#include <string>
#include <vector>

#include "slots/kit/link_grid.h"

namespace slots {

class SlotMachineInfo;

namespace machine1028 {

// What sticks in the link: the coin, and the lanterns that draw other symbols' values in.
inline const std::string BN1 = "12", BN2 = "13", BN3 = "14";

struct CoinInfo {
    int32 spin = 0;  // the respin that brings it; 0: the spin that starts the link
    std::string id;
    int32 pos = 0;    // its cell
    int64 value = 0;  // in coins

    bool IsLantern() const { return id != BN1; }
};

// Everything that a link brings, as the server has sent it. In arrival order.
class CoinManager1028 {
public:
    void AddLinkData(int32 spin, const std::string& symbolID, int64 symbolPos, int64 value);
    int32 GetCount() const { return int32(coinInfoList.size()); }
    const std::vector<CoinInfo>& All() const { return coinInfoList; }
    const CoinInfo* GetCoinInfoByPos(int32 pos) const;  // null: none
    void Clear() { coinInfoList.clear(); }

    LinkGrid::Landing LandIn(int32 respin) const;
    // What a lantern draws in as it lands: a small one the coins, a large one all but large ones that land
    // with it on later cells. Coins come first, each kind column by column.
    std::vector<CoinInfo> AbsorbedBy(const CoinInfo& lantern) const;

    // --- On strips, coins show any value. Those that stop keep theirs, also for a player who comes back.
    void UpdateLinkSymbolValue(ReelGroup& group, int64 totalBet) const;
    void SetCoinValueOnMainReelStopped(ReelGroup& group, const SlotMachineInfo& info,
                                       const std::function<int32(int32 reel)>& stopOf) const;
    static std::string GetRandomCoinValue(int64 totalBet);
    static std::string CoinText(int64 coins, int64 totalBet);  // what is worth many bets stands out

private:
    static std::string CoinValueFor(int64 roll, int64 totalBet);

    std::vector<CoinInfo> coinInfoList;
};

}  // namespace machine1028
}  // namespace slots
