#pragma once

#include "devtools/offline/fabricated_packets.h"
#include "engine/core/component.h"
#include "table/model/types.h"

namespace table {
class HoldemGameTable;
class PlayerSeat;
}  // namespace table

namespace devtools {

// A table without a server: made-up packets go through the same queues, commands and steps as real ones. They
// open a table of six, and each key puts in one more, or a whole hand.
class TestProtocolManager : public engine::Component, public TestTableValues {
public:
    void OnFirstRun() override;
    void Push(const std::string& name);  // a packet of the list, or a test operation
    void PlayHand();

    void Initialize();
    void AttachTableToCanvas();
    void ResetTable();  // enters it anew
    void ClearTable();
    engine::Routine DoAutoTest();  // all states of a hand, one after another
    engine::Routine MoveTableTest();

    // --- Parts of the table, without a packet
    void Test();
    void Test2() { CommunityCardDealingAnimationTest(app::Street::Turn); }
    void Test3() { CommunityCardDealingAnimationTest(app::Street::River); }
    void TestTag();
    void TestBetting();
    void CommunityCardDealingAnimationTest(app::Street street);
    void FoldTest();
    void LevelUpTest();

    // --- Without effect. They are here for layouts that bind them.
    void MoveChipTest() {}
    void ChipTest() {}
    void P_Club_Game_Result_INFO() {}
    void ClubGameResult() {}
    void ClubInfo() {}
    void PostBlind() {}

private:
    engine::Ref<table::HoldemGameTable> View() const;
    template <class Act>
    void ForEachSeat(const Act& act) const;  // with its display place

    engine::Ref<engine::Object> canvas;  // where the table goes
    EXPOSE(TestProtocolManager, canvas, RingType, siNumber, limitType, gameOptionType, tableState, seatCount,
           maxPlayer, smallBlind, bigBlind, ante, minimumBuyin, maximumBuyin, myPlayerSeat,
           smallBlindSeatIndex, bigBlindSeatIndex, buttonSeatIndex, communityCardCount, sitout,
           sitoutSeatIndex, noticeType, timeTestSeatIndex, timeInfoType, timeCount, stageType, reserveFold,
           userChip, long_betPotChip, long_halfBetPotChip, betChip, raiseChip, maxRaiseChip, actionFold,
           actionCheck, actionCall, actionBet, actionRaise, actionAllIn, actionShowCards, actionMuck, Push,
           PlayHand, ResetTable, ClearTable, DoAutoTest, MoveTableTest, Test, Test2, Test3, TestTag,
           TestBetting, CommunityCardDealingAnimationTest, FoldTest, LevelUpTest, MoveChipTest, ChipTest,
           P_Club_Game_Result_INFO, ClubGameResult, ClubInfo, PostBlind)
};

}  // namespace devtools
