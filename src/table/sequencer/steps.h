// The one list of what the sequencer plays. States, queues, entry points and steps are all made from it.
#pragma once

// STEP(state, its number, packet, what the step needs, Instant or Timed)
//
// A row gives the queue m<packet>, the entry point Push_<packet> and the step Cor<packet>. An Instant step is
// a plain function; a Timed one is a routine, and holds the table's other packets back while it waits.
// clang-format off
#define TABLE_STEPS(STEP)                                                            \
    STEP(TableEnterStart,        0, P_Table_Enter_Start_INFO,     Nothing, Timed)    \
    STEP(OptionInfo,             1, P_Option_INFO,                Record,  Instant)  \
    STEP(TableEnterComplete,     2, P_Table_Enter_Complete_INFO,  Record,  Instant)  \
    STEP(BuyIn,                  4, P_Buyin_INFO,                 View,    Instant)  \
    STEP(TableState,             5, P_Table_State_INFO,           View,    Timed)    \
    STEP(DealerButton,           6, P_Dealer_Seat_INFO,           View,    Instant)  \
    STEP(AnteChipsMoveToPot,     7, P_Ante_INFO,                  View,    Instant)  \
    STEP(BlindSeatInfo,          8, P_Blind_Seat_INFO,            Record,  Instant)  \
    STEP(BlindAndPostChips,      9, P_Blind_INFO,                 View,    Instant)  \
    STEP(HoleCardDealing,       10, P_PCard_INFO,                 View,    Timed)    \
    STEP(HandInfo,              11, P_CardHand_INFO,              View,    Instant)  \
    STEP(SitPlayInfo,           12, P_Sit_Play_INFO,              Record,  Timed)    \
    STEP(ActionTime,            13, P_Time_INFO,                  View,    Instant)  \
    STEP(SelectReserve,         14, P_Select_Reserve_INFO,        View,    Instant)  \
    STEP(PlayerAction,          15, P_Select_CMD,                 View,    Timed)    \
    STEP(PlayerActionInfo,      16, P_Select_INFO,                View,    Timed)    \
    STEP(BettingChipsMoveToPot, 17, P_ChipTable_INFO,             View,    Timed)    \
    STEP(CommunityCardDealing,  18, P_BCard_INFO,                 View,    Timed)    \
    STEP(CardOpen,              19, P_Show_INFO,                  View,    Timed)    \
    STEP(CardOpenShowdown,      20, P_PCard_Show_INFO,            View,    Timed)    \
    STEP(ShowCard,              21, P_Show_PCard_Open_INFO,       View,    Timed)    \
    STEP(WinProb,               22, P_Win_Prob_INFO,              View,    Instant)  \
    STEP(SeatInfo,              24, P_Seat_INFO,                  View,    Instant)  \
    STEP(TableDataInfo,         25, P_Table_Data_INFO,            View,    Instant)  \
    STEP(FinalTableNotice,      26, P_TGM_Enter_Final_Table_INFO, View,    Instant)  \
    STEP(FinalTableShuffleSeat, 27, P_TGM_Notice_NOTI,            View,    Instant)  \
    STEP(Rusult,                29, P_Result_INFO,                View,    Timed)    \
    STEP(AutoSettle,            30, P_Auto_Settle_INFO,           View,    Instant)  \
    STEP(TourneyRangking,       32, P_GENERAL_Rank_Change_NOTI,   View,    Instant)  \
    STEP(BreakTimeNotice,       33, P_TGM_BreakTime_NOTI,         View,    Instant)  \
    STEP(StageNumberInfo,       34, P_Stage_Number_INFO,          View,    Instant)  \
    STEP(MissionClear,          35, P_Mission_Clear_INFO,         View,    Instant)  \
    STEP(SharkRoadMissionClear, 36, P_Mission_Shark_Complete_NTF, View,    Instant)  \
    STEP(TourneyRebuy,          37, P_TGM_Rebuy_CMD,              View,    Instant)  \
    STEP(SpinAndGoAOF,          38, P_TGM_PNG_AorF_CMD,           Record,  Instant)  \
    STEP(SpinAndGoWheel,        39, P_TGM_PNG_Spin_INFO,          Record,  Instant)  \
    STEP(RITProposeCmd,         40, P_RIT_PROPOSE_CMD,            View,    Instant)  \
    STEP(RITPropose,            41, P_RIT_PROPOSE_INFO,           View,    Instant)  \
    STEP(RITConfirmCmd,         42, P_RIT_CONFIRM_CMD,            View,    Timed)    \
    STEP(RITConfirm,            43, P_RIT_CONFIRM_INFO,           View,    Instant)  \
    STEP(AOFBingo,              44, P_Bingo_Board_Prize_INFO,     Record,  Instant)  \
    STEP(AOFQuillPot,           45, P_Jackpot_Prize_INFO,         View,    Instant)  \
    STEP(TimeChipInfo,          47, P_Time_Chip_INFO,             Record,  Instant)  \
    STEP(TimeChipChargeInfo,    48, P_Time_Chip_Charge_INFO,      Record,  Instant)  \
    STEP(TimeChipUseInfo,       49, P_Time_Chip_Use_INFO,         View,    Instant)  \
    STEP(BadBeatCareCmd,        50, P_Bad_Beat_Care_CMD,          View,    Instant)  \
    STEP(BadBeatCareInfo,       51, P_Bad_Beat_Care_INFO,         View,    Instant)  \
    STEP(StraddleReservInfo,    52, P_Straddle_Reserv_INFO,       View,    Instant)  \
    STEP(StraddleCmd,           53, P_Straddle_CMD,               View,    Instant)  \
    STEP(StraddleInfo,          54, P_Straddle_INFO,              View,    Instant)  \
    STEP(TourneyRebuyInfo,      55, P_TGM_Rebuy_INFO,             View,    Instant)  \
    STEP(TourneyAddOnInfo,      56, P_TGM_Addon_INFO,             View,    Instant)

// Packets with a queue and an entry point, but no state: they wait for another packet's step to read them.
#define TABLE_HELD_PACKETS(HELD)                         \
    HELD(P_Show_PCard_Open_CMD) /* the hand's result */  \
    HELD(P_TGM_Bounty_Chip_Info) /* the hand's result */ \
    HELD(P_TGM_Reward_NOTI)     /* the ranking notice */
// clang-format on
