#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "app/enums.h"
#include "net/packets/game/play.h"
#include "net/packets/game/table_state.h"
#include "net/packets/game/tournament.h"

namespace engine {
class Object;
}

namespace devtools {

// What the made-up packets say. A layout may set each of these.
struct TestTableValues {
    static constexpr int64_t kGCKey = 1;  // of the table that they are for

    app::SeatRingType RingType = app::SeatRingType::SixMax;
    packets::_e_si_no siNumber = packets::_e_si_no::HO_NORMAL;
    packets::_e_game_limit limitType = packets::_e_game_limit::no_limit;
    packets::_e_game_option gameOptionType = packets::_e_game_option::normal;
    packets::_e_table_state_t tableState = packets::_e_table_state_t::CO_STATE_START_TIME;
    int seatCount = 6, maxPlayer = 6;
    int64_t smallBlind = 100, bigBlind = 200, ante = 10;
    int64_t minimumBuyin = 4'000, maximumBuyin = 20'000;
    int myPlayerSeat = 1;
    int smallBlindSeatIndex = 0, bigBlindSeatIndex = 0, buttonSeatIndex = 0;
    int communityCardCount = 3;

    bool sitout = true;
    int sitoutSeatIndex = 0;
    packets::tour::e_notice_type noticeType = packets::tour::e_notice_type::table_move;
    int timeTestSeatIndex = 1;
    packets::_e_time timeInfoType = packets::_e_time::turnWaitTime;
    uint16_t timeCount = 15;
    double startTime = 0;  // of the last TimeBank, in real time
    packets::P_Stage_Number_INFO::StageNo_t stageType =
        packets::P_Stage_Number_INFO::StageNo_t::StageNo_HandStart;
    bool reserveFold = false;

    // Of the player's turn
    int64_t userChip = 20'000, long_betPotChip = 20'000, long_halfBetPotChip = 10'000;
    int64_t betChip = 1'000, raiseChip = 2'000, maxRaiseChip = 4'000;
    bool actionFold = false, actionCheck = false, actionCall = false, actionBet = false, actionRaise = false,
         actionAllIn = false, actionShowCards = false, actionMuck = false;

    std::vector<uint16_t> listCardDeck;  // the last one is on top
    void ShuffleCard();
    uint16_t GetRandomCard();  // from a new deck, when the last card has gone
};

// The packets that developers can put into the queue of a table, or of the lobby, as if a server had sent
// them:
//
//     PushFabricated("SelectAction", values);
struct FabricatedPacket {
    std::string_view name;
    std::shared_ptr<const packets::Packet> (*make)(TestTableValues& values);
    int64_t gcKey = TestTableValues::kGCKey;

    static const std::vector<FabricatedPacket>& All();
};
bool PushFabricated(std::string_view name, TestTableValues& values);  // false: there is none of that name
void PushToTable(std::shared_ptr<const packets::Packet> packet);

// What a table needs to play without a server: screens on that place, and a queue.
void OpenTestTables(engine::Object& place);

}  // namespace devtools
