/*
 * Keeps four lists of named recipes, each with a function that builds one packet and the key of
 * the queue it goes to. FabricatedPacket::All joins the lists; PushFabricated finds a row by name,
 * runs its function and queues the result. TestTableValues is the state they share: many recipes
 * read it, TimeBank stores its start time there and CommunityCardInfo draws from its deck, so the
 * same object has to be passed from one push to the next. PushToTable skips the lists and queues a
 * finished packet, and OpenTestTables adds the queue that the table rows are pushed to.
 */
#include "devtools/offline/fabricated_packets.h"

#include "app/account/account_manager.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "engine/core/world.h"
#include "engine/data/random.h"
#include "engine/ui/layout.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/players.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "table/model/card_define.h"
#include "table/model/table_common.h"
#include "table/screen/game_table_controller.h"

namespace devtools {
namespace {

using namespace packets;
using enum _e_select_flag;
using enum _e_seat_state_t;
using Values = TestTableValues;
using SeatData = P_Table_Data_INFO::SEAT_DATA;
using Made = std::shared_ptr<const Packet>;

// Creates the packet, lets fill write to it while it is still mutable, then hands it out as a
// pointer to const. Because fill has run before Make returns, the recipes' lambdas may capture
// values by reference.
template <class P, class Fill>
Made Make(Fill fill) {
    const auto packet = std::make_shared<P>();
    fill(*packet);
    return packet;
}

// The count and its maximum get the same figure, so the time starts out full. A negative number is
// raised to 0 before the cast; without that, -3 would wrap to 65,533.
Made MakeTime(int seat, _e_time kind, int seconds) {
    return Make<P_Time_INFO>([=](auto& packet) {
        packet._rTD._byte_seatIdx = uint8(seat);
        packet._rTD._e_timeTy = kind;
        packet._rTD._ushort_timeCount = packet._rTD._ushort_max_timeCount = uint16(std::max(seconds, 0));
    });
}

Made MakeBlindSeat(int seat, _e_blind_type type) {
    return Make<P_Blind_Seat_INFO>([=](auto& packet) {
        packet._byte_blindType = type;
        packet._byte_seatIdx = uint8(seat);
    });
}

// Reports the stack as it is after the blind, but leaves values as it was, so a second push gives
// the same packet. With the default stack of 20,000 and a blind of 50, userChip is 19,950.
Made MakeBlind(const Values& values, int seat, _e_select_flag flag, int64 blind) {
    return Make<P_Blind_INFO>([&](auto& packet) {
        packet.seatIdx = uint8(seat);
        packet.userChip = values.userChip - blind;
        packet.rBlind = {flag, blind};
    });
}

// Combines the switches that are on into one set of flags; with all of them off the result is
// zero. With actionFold and actionCall on, it is CO_BTN_FOLD | CO_BTN_CALL.
_e_select_flag OfferedActions(const Values& values) {
    _e_select_flag flags{};
    // The element type of the list is deduced from the first entry, which is why that one spells
    // out std::pair and the others can do with braces. A row put in front has to spell it out too.
    for (const auto& [offered, flag] : {std::pair(values.actionFold, CO_BTN_FOLD),
                                        {values.actionCheck, CO_BTN_CHECK},
                                        {values.actionCall, CO_BTN_CALL},
                                        {values.actionBet, CO_BTN_BET},
                                        {values.actionRaise, CO_BTN_RAISE},
                                        {values.actionAllIn, CO_BTN_ALLIN},
                                        {values.actionShowCards, CO_BTN_SHOWCARDS},
                                        {values.actionMuck, CO_BTN_YOULOSTMUCK}})
        if (offered) flags |= flag;
    return flags;
}

// A player who has sat down but isn't playing yet. Numbers and names run one ahead of the seat:
// seat 0 becomes user number 1, called user_1.
SeatData WaitingPlayer(uint8 seat, int64 chips) {
    const std::string name = fmt::format("user_{}", seat + 1);
    return {.byte_seatIdx = seat,
            .uint_seatState = SD_SITDOWN,
            .userData = {.userNo = seat + 1,
                         .userID = name,
                         .nickName = name,
                         .flag = "KO",
                         .userChip = chips,
                         .clubNo = 1}};
}

// --- The table, as it is entered

const std::vector<FabricatedPacket> kOfTable = {
    {"AccountInfo",
     [](Values&) { return Make<P_User_Currency_INFO>([](auto& p) { p._long_userCurrency = 7'777'777; }); }},
    {"Enter",
     [](Values& values) {
         return Make<P_Table_Enter_Start_INFO>([&](auto& p) {
             // The seats come from the ring type and the players from maxPlayer, so a layout that
             // changes one of them has to change the other by itself.
             p.byte_max_seat = uint8(table::TableCommonFuction::GetSeatCount(values.RingType));
             p.byte_max_player = uint8(values.maxPlayer);
         });
     }},
    {"TableOption",
     [](Values& values) {
         return Make<P_Option_INFO>([&](auto& p) {
             p.si_no = values.siNumber;
             p._enum_gameLimitTy = values.limitType;
             p._enum_gameOptionTy = values.gameOptionType;
             p._long_SBlindChip = values.smallBlind;
             p._long_BBlindChip = values.bigBlind;
             p._long_AnteChip = values.ante;
             p._long_buyinMinChip = values.minimumBuyin;
             p._long_buyinMaxChip = values.maximumBuyin;
         });
     }},
    {"TableInfo",
     [](Values& values) {
         return Make<P_Table_Data_INFO>([&](auto& p) {
             p.tableState = _e_table_state_t::CO_STATE_START_TIME;
             // Fills the seats from 0 upwards and gives each player the seat's index as user
             // number, with the same stack for all. The default of 6 gives seats 0 to 5; a count
             // of 0 sends an empty seat list.
             for (int i = 0; i < values.seatCount; ++i)
                 p.seatDataList.push_back({.byte_seatIdx = uint8(i),
                                           .uint_seatState = SD_SITPLAY,
                                           .userData = {.userNo = i,
                                                        .nickName = fmt::format("테스트플레이어{}", i),
                                                        .userChip = values.userChip}});
         });
     }},
    {"TableDataInfo",  // the player alone, with two cards
     [](Values&) {
         return Make<P_Table_Data_INFO>([](auto& p) {
             // The user number is that of the current account, unlike the invented ones in
             // TableInfo, so this seat belongs to whoever is using the client.
             p.seatDataList = {{.byte_seatIdx = 3,
                                .isParticipate = true,
                                .uint_seatState = SD_SITDOWN | SD_SITPLAY,
                                .userData = {.userNo = app::AccountManager::Instance()->userNumber,
                                             .nickName = "Test_1",
                                             .userChip = 1'000'000},
                                .rPCard = {{11, 12}}}};
         });
     }},
    {"SeatInfo",
     [](Values&) {
         return Make<P_Seat_INFO>([](auto& p) {
             p._byte_seatIdx = 5;
             p._uint_curSeatState = SD_SITPLAY;
             p._userData.userNo = 5;
             p._userData.nickName = "Test_5";
             p._userData.userID = "Test";
             p._userData.userChip = 18'000;
         });
     }},
    {"Sitout",
     [](Values& values) {
         return Make<P_Sit_Play_INFO>([&](auto& p) {
             // The packet says who plays, the value says who sits out, hence the negation: the
             // default, sitout = true, sends _isPlay = false.
             p._isPlay = !values.sitout;
             p._seatIdx = int8(values.sitoutSeatIndex);
         });
     }},
    {"TableState",
     [](Values& values) {
         return Make<P_Table_State_INFO>([&](auto& p) { p._uint_tableState = values.tableState; });
     }},
};

// --- A hand

const std::vector<FabricatedPacket> kOfHand = {
    {"P_Stage_Number_INFO",
     [](Values& values) {
         return Make<P_Stage_Number_INFO>([&](auto& p) {
             p._byte_stageNoTy = values.stageType;
             p._long_stageNo = 123'456'789;
         });
     }},
    {"DealerButton",
     [](Values& values) {
         return Make<P_Dealer_Seat_INFO>(
             [&](auto& p) { p._byte_dealerSeatIdx = uint8(values.buttonSeatIndex); });
     }},
    {"SmallBlindSeat",
     [](Values& values) { return MakeBlindSeat(values.smallBlindSeatIndex, _e_blind_type::SMALL); }},
    {"BigBlindSeat",
     [](Values& values) { return MakeBlindSeat(values.bigBlindSeatIndex, _e_blind_type::BIG); }},
    {"SmallBlind",
     [](Values& values) { return MakeBlind(values, values.smallBlindSeatIndex, CO_BTN_SMALL, 50); }},
    {"BigBlind", [](Values& values) { return MakeBlind(values, values.bigBlindSeatIndex, CO_BTN_BIG, 100); }},
    {"CardDealing",
     [](Values&) {
         // Seat 0 gets the cards 1 and 2, seat 3 gets 3 and 4. They are constants and don't come
         // out of listCardDeck, so a community card drawn later may have the same value.
         return Make<P_PCard_INFO>([](auto& p) { p._list_seatPCard = {{0, {{1, 2}}}, {3, {{3, 4}}}}; });
     }},
    {"CommunityCardInfo",
     [](Values& values) {
         // Sends the whole board each time, not just the cards added since the last push. The
         // cards are new draws, so going from 3 to 4 cards replaces the first three as well. The
         // default of 3 fills places 1, 2 and 3, and 0 sends an empty list.
         return Make<P_BCard_INFO>([&](auto& p) {
             for (int i = 1; i <= values.communityCardCount; ++i)  // places count from 1
                 p._list_bCardList.push_back({uint8(i), values.GetRandomCard()});
         });
     }},
    {"SelectAction",
     [](Values& values) {
         return Make<P_Select_CMD>([&](auto& p) {
             p._byte_seatIdx = uint8(values.myPlayerSeat);
             p._long_userChip = values.userChip;
             // Both pot fields have to be filled here, because a packet made locally gets whatever
             // this recipe sets and nothing more. P_Select_CMD below sets only one of them.
             p._long_betPotChip = p.calc_bet_pot_chip = values.long_betPotChip;
             p._long_halfBetPotChip = values.long_halfBetPotChip;
             // These are positional: the flags of the offered buttons, then the bet, the raise and
             // the largest raise. The amounts are sent even if their button isn't offered.
             p._rSelect = {OfferedActions(values), values.betChip, values.raiseChip, values.maxRaiseChip};
         });
     }},
    {"ReseveButton",
     [](Values& values) {
         return Make<P_Select_Reserve_INFO>([&](auto& p) {
             // With reserveFold off the packet still goes out, with its flags as they were
             // constructed.
             if (values.reserveFold) p.revBtnFlags = RevBtn_t::RevBtn_FOLD | RevBtn_t::RevBtn_FoldToAnyBet;
         });
     }},
    {"DisconnectTest1", [](Values&) { return MakeTime(1, _e_time::turnLockWaitTime, 20); }},
    {"DisconnectTest2", [](Values&) { return MakeTime(1, _e_time::turnWaitTime, 10); }},
    {"TimeBank",
     [](Values& values) {
         // Noted for TimeBank2, which works out the remaining time from it. This is one of the
         // reasons why recipes take values by non-const reference.
         values.startTime = engine::World::Get().clock.RealTime();
         return MakeTime(values.timeTestSeatIndex, values.timeInfoType, values.timeCount);
     }},
    {"TimeBank2",  // what is left of the last one
     [](Values& values) {
         // The cast drops the fraction: 6.8 seconds after a TimeBank of 15, passed is 6 and 9
         // seconds are sent. Once more than 15 have gone by the difference is negative and
         // MakeTime turns it into 0. Before any TimeBank startTime is 0, so the clock's whole
         // reading counts as passed.
         const int passed = int(engine::World::Get().clock.RealTime() - values.startTime);
         return MakeTime(values.timeTestSeatIndex, values.timeInfoType, values.timeCount - passed);
     }},
    {"TableChipInfo",
     [](Values&) {
         return Make<P_ChipTable_INFO>([](auto& p) {
             p._rPot._long_totalPot = 10'000;
             p._rPot._list_curPot = {10'000};
         });
     }},
    {"HandResult",
     [](Values&) {
         return Make<P_CardHand_INFO>(
             [](auto& p) { p._rCardHand._uint_handResultHi = _e_pkhand::CX_PKHAND_STRAIGHT; });
     }},
    {"Result", [](Values&) { return Make<P_Result_INFO>([](auto&) {}); }},
    {"P_Show_Rabbit_Card_INFO",
     [](Values&) { return Make<P_Show_Rabbit_Card_INFO>([](auto& p) {
                       p.cardList = {1, 2, 3};
                   }); }},
    {"P_Select_CMD",  // the player may bet
     [](Values&) {
         return Make<P_Select_CMD>([](auto& p) {
             // Takes nothing from values. Seat 3 and the stack of 1,000,000 agree with the player
             // in TableDataInfo, so change them together.
             p._byte_seatIdx = 3;
             p._long_userChip = p._long_betPotChip = 1'000'000;
             p._long_halfBetPotChip = 500'000;
             p._rSelect = {CO_BTN_BET, 100'000, 100'000, 1'000'000};
         });
     }},
};

// --- Tournaments

const std::vector<FabricatedPacket> kOfTournament = {
    {"P_TGM_GameStart_NOTI",
     [](Values& values) { return Make<P_TGM_Notice_NOTI>([&](auto& p) { p._code = values.noticeType; }); }},
    {"P_TGM_Level_NOTI",
     [](Values&) {
         return Make<P_TGM_Level_NOTI>([](auto& p) {
             p._levelInfo = {._curLevel = 1,
                             ._curSB = 100,
                             ._curBB = 200,
                             ._curAnte = 10,
                             ._curInterval = 180,
                             ._nextLevel = 2,
                             ._nextSB = 200,
                             ._nextBB = 400,
                             ._nextAnte = 20,
                             ._nextInterval = 180};
         });
     }},
    // The move to another table is these five, in this order.
    {"MoveNotice",
     [](Values&) {
         // PushFabricated sends one row per call, so the whole move takes five calls by the
         // caller. Nothing here checks that the rows come complete or in order.
         return Make<P_TGM_Notice_NOTI>([](auto& p) {
             p._tournament_id = 1;
             p._code = tour::e_notice_type::table_move;
             p.param1 = 1;
         });
     }},
    {"MoveEnter",
     [](Values&) {
         return Make<P_Table_Enter_Start_INFO>([](auto& p) {
             p.byte_max_seat = p.byte_max_player = 6;
             p.bool_isReconnect = p.isTourStart = true;
             // The same tournament id as in MoveNotice; keep the two equal.
             p.tournament_id = 1;
             p.table_no = 1;
         });
     }},
    {"MoveOption",
     [](Values&) {
         return Make<P_Option_INFO>([](auto& p) {
             p.tour_type = tour::_e_tour_type::mtt_game;
             p.si_no = _e_si_no::HO_TOURNEY;
             p._enum_gameLimitTy = _e_game_limit::no_limit;
             p._enum_gameOptionTy = _e_game_option::normal;
         });
     }},
    {"MoveTableData",
     [](Values&) {
         return Make<P_Table_Data_INFO>([](auto& p) {
             p.sblindSeatIdx = 1;
             p.bblindSeatIdx = 2;
             p.rTD = {._e_timeTy = _e_time::turnWaitTime, ._ushort_timeCount = 60};
             p.rBCard = {{1, 2, 3}};
             p.seatDataList = {WaitingPlayer(0, 10'000), WaitingPlayer(1, 5'000)};
         });
     }},
    {"MoveFinalTable",
     [](Values&) {
         return Make<P_TGM_Enter_Final_Table_INFO>([](auto& p) {
             p.event_ty = P_TGM_Enter_Final_Table_INFO::Event_t::table_enter;
             p.is_seat_shuffle = true;
         });
     }},
};

// --- The lobby

const std::vector<FabricatedPacket> kOfLobby = {
    {"SpinAndGoBroadcast",
     [](Values&) { return Make<P_PNG_Multiple_INFO>([](auto& p) { p.multiple = 100; }); }, session::kLobby},
    {"TopSpiner",
     [](Values&) {
         return Make<P_PNG_Top_Spiner_Live_INFO>([](auto& p) {
             for (const auto& [multiple, reward] :
                  {std::pair(200, 10'000'000), {500, 10'000'000}, {500, 20'000'000}, {200, 30'000'000}})
                 p.datas.push_back({.buyin = 1'000,
                                    .mutiple = multiple,
                                    .total_reward = reward,
                                    .user_1_img_name = "avata_001",
                                    .user_2_img_name = "avata_002",
                                    .user_3_img_name = "avata_003"});
         });
     },
     session::kLobby},
    {"Achievement",
     [](Values&) {
         return Make<P_Achievement_info>([](auto& p) {
             p.list_data = {{9, 10}, {10, 10}, {0, 1}, {1, 1}, {2, 1}, {3, 1}};
         });
     },
     session::kLobby},
    {"RankAchievement",
     [](Values&) {
         return Make<P_Schedule_Rank_Achievement_Data_INFO>([](auto& p) {
             p.list_data = {{.achievement_no = 1, .bedge_cnt = 21, .frame_idx = 1, .frame_lv = 1}};
         });
     },
     session::kLobby},
};

}  // namespace

void TestTableValues::ShuffleCard() {
    // The deck holds the values from 0 up to but not including kHiddenValue, each of them once, so
    // the hidden card itself can't be drawn.
    listCardDeck.resize(table::CardDefine::kHiddenValue);
    std::iota(listCardDeck.begin(), listCardDeck.end(), uint16_t(0));
    engine::Shuffle(listCardDeck);
}

uint16_t TestTableValues::GetRandomCard() {
    // The deck starts out empty, so the first draw shuffles too. Until the deck runs out no card
    // comes twice, even over several packets; after that a new deck may repeat cards that are
    // already on the board.
    if (listCardDeck.empty()) ShuffleCard();
    const uint16_t card = listCardDeck.back();
    listCardDeck.pop_back();
    return card;
}

const std::vector<FabricatedPacket>& FabricatedPacket::All() {
    // Joined once, on the first call, and kept for the rest of the run, so references and pointers
    // to rows stay valid. Don't call it while globals of other source files are being initialized:
    // the four lists are globals too, and if they weren't constructed yet, the joined list would
    // be built from them too early.
    static const std::vector<FabricatedPacket> all = [] {
        std::vector<FabricatedPacket> rows;
        for (const auto* part : {&kOfTable, &kOfHand, &kOfTournament, &kOfLobby})
            rows.insert(rows.end(), part->begin(), part->end());
        return rows;
    }();
    return all;
}

bool PushFabricated(std::string_view name, TestTableValues& values) {
    const auto& all = FabricatedPacket::All();
    // The name has to match exactly, including case. If two rows shared a name, only the one that
    // comes first in All could be reached.
    const auto row = std::ranges::find(all, name, &FabricatedPacket::name);
    if (row == all.end()) return false;
    // The row's function runs now, so the packet holds the values of this moment and later changes
    // don't affect it. The key sends lobby rows to session::kLobby and the others to the test
    // table. The true that follows means that the packet was queued, not that it has been handled.
    commands::CommandManager::Instance()->Push(commands::Command(row->make(values), row->gcKey));
    return true;
}

void PushToTable(std::shared_ptr<const packets::Packet> packet) {
    commands::CommandManager::Instance()->Push(commands::Command(std::move(packet), TestTableValues::kGCKey));
}

void OpenTestTables(engine::Object& place) {
    // Called for its effect alone, as the result is dropped.
    commands::ClientHost::Instance();
    // The key must be the one that PushToTable and the table rows use, or their packets would be
    // addressed to another queue.
    commands::CommandManager::Instance()->AddGSCommandContainer(TestTableValues::kGCKey);
    engine::Layouts::Build<table::GameTableController>(place)->GetObject().SetSiblingIndex(
        1);  // below popups
}

}  // namespace devtools
