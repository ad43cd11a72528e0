#pragma once

#include <array>

#include "engine/ui/container.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/run_it_twice.h"
#include "table/chips/run_it_multi_pot.h"

namespace table {

class HoldemGameTable;
class SeatRing;

// All chips of one table, on their way from the seats to the bets, to the pots, to the winners. Seats are
// display places.
class ChipsController : public engine::Component {
public:
    using Anchor = engine::Ref<engine::Object>;
    using Results = std::vector<packets::RESULT_DATA>;
    using RitResults = std::vector<packets::P_RIT_Result_INFO::RESULT_DATA>;

    void Initialized(engine::Ref<SeatRing> seatRing, SeatRingType ringType, bool isTournament,
                     int32 seatCount, MoneyType moneyType, packets::_e_si_no siNumber,
                     packets::tour::_e_tour_type tourType);
    void SetPotPosition(packets::_e_si_no siNumber, packets::tour::_e_tour_type tourType);
    void ToggleMyPlayerSeat(bool isMySeat, int32 centerSeatPos);
    void Reset();
    void OnLocalize();
    void UpdateUIChipText();  // all pots and bets again

    // Empty where the ring has no such place.
    engine::Ref<Chips> GetChips(int32 displayIndex) const;
    Anchor GetBettingChipSlotTransform(int32 displayIndex) const;
    Anchor GetAcquiredChipSlotTransform(int32 displayIndex) const;
    Anchor GetPotTransform(int32 index) const;  // all side pots share one place
    static UIDirection GetChipTextDirection(SeatRingType ringType, int32 seatIndex);
    static ChipBettingDirection GetChipBettingDirection(SeatRingType ringType, int32 seatIndex);

    // What the player reads; empty where nothing is shown. Only pots 0 and 1 lie on the felt.
    std::string ShownBet(int32 displayIndex) const;
    std::string ShownPot(int32 index) const;

    // --- Pots. An amount of 0 hides one.
    void UpdateUIPotKRV(int32 potIndex, int64 pot, MoneyType moneyType, int64 bigBlind, bool stackAnimation);
    void UpdateUIRitPot(int32 potIndex, int64 pot, MoneyType moneyType, bool refresh);
    void SetPotCount(int32 count);
    void SetSidepotExpand(bool isExpand);
    bool IsSidepotExpand() const { return expanded_; }
    void OnClickSidePotExpand();
    void HidePot();  // before a hand is run several times: until Reset, the pot makes way for the boards
    void HideRitPot();

    // --- Bets
    void PlayAnimationBettingChip(int32 displaySeatIndex, int64 chip, packets::_e_select_flag action,
                                  MoneyType moneyType, float delay, bool playSound, bool stackAnimation,
                                  ChipCategory chipCategory = ChipCategory::Bet);
    void ArrangeBettingChips(const TableInfo& tableInfo);
    void ArrangeBettingChips(const TablePtr& tableInfo) { ArrangeBettingChips(*tableInfo); }
    void ShowAllBettingChips(bool isShow);
    void StopAnimationBettingChip();
    float MoveAllBettingChips2Pot();  // the seconds to wait; 0 when there are no bets
    void MoveChip2Pot(int32 seatIndex, int32 potIndex, int64 chips);

    // --- Results: chips_controller_results.cpp. The first two also add the chips to the players' stacks.
    void PlayAnimationResultChipDistribution(const TablePtr& tableInfo, const packets::POT_RETURN& potReturn,
                                             const Results& resultList, int32 potIndex);
    void PlayAnimationResultChipBadBeatCare(const TablePtr& tableInfo, const Results& resultList);
    void PlayAnimationResultRitDistribution(const TablePtr& tableInfo, const RitResults& potReturnList,
                                            int32 potIndex);
    void MoveChip2Player(int64 amount, Anchor from, Anchor to, float time, bool isBbcChip);
    void MoveRitChip2Player(int32 seatIndex, int32 potIndex, int64 chips);
    void ClearResultChipList();

    void OnSuspended() override { StopAnimationBettingChip(); }
    void OnFixedFrame() override;

private:
    static constexpr size_t kSeats = 9;

    TablePtr Table() const;
    engine::Ref<HoldemGameTable> View() const;
    bool IsMyPlace(int32 displayIndex) const;
    std::vector<int32> BettingSeats() const;
    void ShowPots(const TableInfo& table, const std::vector<int64>& pots, bool stackAnimation);
    engine::Ref<Chips> GetOrNewChipsObject();
    engine::Ref<Chips> TakeOff(const Anchor& from);
    void Pay(const TableInfo& table, int32 realIndex, int64 chips, bool cheer);

    engine::Routine CorBettingChip(engine::Ref<Chips> stack, int64 chip, packets::_e_select_flag action,
                                   float delay, bool playSound, bool stackAnimation,
                                   ChipCategory chipCategory);
    engine::Routine CorMoveAllBettingChips2Pot();
    engine::Routine CorResultRitDistribution(TablePtr tableInfo, RitResults results, int32 potIndex);

    Anchor _trLinkPot, _trLinkPotNlh, _trLinkPotPng, _trLinkPotAof, _trLinkPotRit;
    Anchor pot_place_;  // the one of this kind of table
    std::vector<engine::Ref<RunItMultiPot>> _goPots, _ritLinkPots;
    Anchor _goSidePotExpand, _trSidePotExpandImg;
    engine::Ref<engine::Container> _lgRitPot;
    Anchor _trFlights;  // the parent of the chips that fly to winners

    std::vector<engine::Ref<Chips>> mBettingChipsList, mResultChipList, mChipObjectPool;
    std::vector<Anchor> mTrBettingChipSlotList, mTrAcquiredChipSlotList;
    Anchor mTrMyBettingChipSlot, mTrMyAcquiredChipSlot;
    engine::Ref<SeatRing> mSeatRing;
    int64 mGCKey = 0;
    int32 mPotCount = 0;
    bool expanded_ = false;
    MoneyType mMoneyType = MoneyType::Gold;
    std::array<engine::RoutineSlot, kSeats> bets_;
    engine::RoutineSlot collect_, rit_distribution_;
    EXPOSE(ChipsController, _trLinkPot, _trLinkPotNlh, _trLinkPotPng, _trLinkPotAof, _trLinkPotRit, _goPots,
           _ritLinkPots, _goSidePotExpand, _trSidePotExpandImg, _lgRitPot, _trFlights, OnClickSidePotExpand)
};

}  // namespace table
