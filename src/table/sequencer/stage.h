// For the files of the steps and the commands only: it brings in all of the table that they drive.
#pragma once

#include <algorithm>
#include <initializer_list>
#include <memory>
#include <string_view>

#include "table/cards/player_hole_cards.h"
#include "table/chips/chips.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/card_define.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/user_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/sequencer/nhplo_fx_controller.h"

namespace table {

// What one step plays on: the table's record and the parts of its view, looked up once as the step begins.
// Seats are given by the server's numbers.
class Stage {
public:
    Stage(const char* step, int64 key, std::shared_ptr<const void> packet, double arrival);

    int64 gcKey;
    TablePtr table;
    engine::Ref<HoldemGameTable> view;
    engine::Ref<SeatRing> ring;
    engine::Ref<ChipsController> chips;
    engine::Ref<CardDealingController> dealer;
    engine::Ref<NHPLOInputController> input;
    engine::Ref<TablePopupController> popups;

    // --- The packet
    float Waited() const;  // seconds of real time since it arrived
    template <class Packet>
    std::shared_ptr<const Packet> Share(const Packet& info) const {
        return {packet_, &info};
    }

    // --- Each of these reports what is missing or impossible, and answers false or null.
    bool HasRecord() const;
    bool HasView() const;
    SeatPtr RequireSeat(int32 seat) const;
    bool IsSeat(int32 seat) const;
    bool AreCards(const std::vector<packets::uint16>& values) const;  // hidden ones too
    bool AreAmounts(const std::vector<int64>& amounts) const;
    void Report(std::string_view what) const;

    // --- Empty where there is none
    SeatPtr Seat(int32 seat) const { return table->GetSeatInfoByRealSeatIndex(seat); }
    engine::Ref<PlayerSeat> SeatView(int32 seat) const;
    engine::Ref<PlayerSeat> MySeatView() const;  // while the player sits here
    engine::Ref<PlayerHoleCards> HoleCards(int32 seat) const;
    engine::Ref<PlayerHoleCards> MyHoleCards() const;
    engine::Ref<Chips> BetStack(int32 seat) const;
    engine::Ref<MultiTableButton> TableButton() const;

    int32 DisplayIndex(int32 seat) const;
    bool IsSpinAndGo() const;
    bool IsAllInOrFold() const;
    bool HasBingo() const;
    // The player streams, and the own cards are covered for the audience.
    bool CoversCards() const;
    // The board cards of the current street, and how long they take to land.
    int32 StreetCardCount() const;
    float StreetDealingTime() const;

    // --- Record and view together
    void SetStack(int32 seat, int64 amount) const;
    void SetHoleCards(SeatInfo& seat, const std::vector<packets::uint16>& values) const;
    void SetTotalPot(int64 amount) const;
    // Every further run starts from the same cards. False for an impossible card or position.
    bool AddToAllBoards(int32 position, packets::uint16 value) const;
    void SetBoard(const std::vector<packets::uint16>& values) const;  // the record only
    // The server names the hands only of those who still play.
    void NameFoldedHand() const;
    void RefreshSeat(int32 seat) const;
    void ShowPot(int32 index, int64 amount, bool stackAnimation = false) const;
    void ShowBlindIcon(int32 seat, packets::_e_select_flag blind) const;
    static constexpr int32 kStraddle = 1, kNolookAllin = 2;
    void ShowStraddleBubble(int32 seat, int32 action, int64 amount, bool isImmediate) const;
    void ShowCardsOnButton(const SeatInfo& seat) const;
    // The time has run since the packet arrived.
    void SetTimer(SeatInfo& seat, const packets::P_Time_Data& timer) const;
    void ContinueTimeChips(const packets::P_Time_Data& timer) const;
    void PlaySoundIfShown(int32 sound) const;
    void AlertPlayer() const;  // his turn has come

private:
    const char* step_;
    std::shared_ptr<const void> packet_;
    double arrival_;
};

// Waits that many seconds; for none, not even a frame.
engine::Routine Hold(double seconds);
bool IsStreaming();

}  // namespace table
