/*
 * Covers what happens at a table beside the betting itself: the turn timer, hand stages, player
 * options, chat and emojis, notices and the client's move to the background and back. Requests get
 * a reply with an error code, and pushes bring changes the client did not ask for. The two meet in
 * the options, where a request changes one and P_Change_User_Option_Data_INFO can report several.
 */
#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// The flow of play around the hands: turn time, options, chat, and the client's own state.
namespace packets {

struct P_Time_INFO : Push<12, 1401> {
    // The time and its maximum are in seconds and belong to the seat in the record; 12 of 20 means
    // that 12 is the count and 20 its upper end.
    P_Time_Data _rTD;
    FIELDS(_rTD)
};

struct P_Timeout_REQ : Request<12, 1411> {
    uint8 _nothing{};
    FIELDS(_nothing)
};

struct P_Timeout_RES : Reply<12, 1412> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

struct P_Stage_Number_INFO : Push<12, 1511> {
    // The values give no order of play: HandInit is 4 although HandEnd is 2. Compare for equality,
    // not by size.
    NESTED_ENUM(StageNo_t, uint8, StageNo_None = 0, StageNo_HandStart = 1, StageNo_HandEnd = 2,
                StageNo_UserEnter = 3, StageNo_HandInit = 4)

    StageNo_t _byte_stageNoTy{};
    int64 _long_stageNo{};
    FIELDS(_byte_stageNoTy, _long_stageNo)
};

// The client has shown the hand to its end.
struct P_Stage_End_Complete_REQ : Request<12, 1611> {
    // Has the same width as _long_stageNo of P_Stage_Number_INFO, so a stage number fits without
    // narrowing.
    int64 _stageNo{};
    FIELDS(_stageNo)
};

struct P_Stage_End_Complete_RES : Reply<12, 1612> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

struct P_Change_User_Option_REQ : Request<12, 1701> {
    // One option for each request, with _flag for its new state; WaitForBB with false switches the
    // waiting off.
    NESTED_ENUM(ChangeType_t, int32, None = 0, WaitForBB = 1, SitoutNextHand = 2)

    ChangeType_t _changeTy{};
    bool _flag{};
    FIELDS(_changeTy, _flag)
};

struct P_Change_User_Option_RES : Reply<12, 1702> {
    _e_gcs_err_t _errCd{};
    // Uses the request's own enum, so a new option has to be added in one place.
    P_Change_User_Option_REQ::ChangeType_t _changeTy{};
    bool _flag{};
    FIELDS(_errCd, _changeTy, _flag)
};

struct P_Change_User_Option_Data_INFO : Push<12, 1711> {
    struct OptionData {
        P_Change_User_Option_REQ::ChangeType_t changeTy{};
        bool flag{};
        FIELDS(changeTy, flag)
    };

    List<OptionData> data_list;
    FIELDS(data_list)
};

// The program goes to the background.
struct P_App_GS_BackGround_REQ : Request<12, 1801> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_App_GS_BackGround_RES : Reply<12, 1802> {
    // The background, front and table-data replies use _e_lcs_err_t, while the other replies here
    // use _e_gcs_err_t. The codes must not be looked up in the same enum.
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The program is in front again.
struct P_App_GS_Front_REQ : Request<12, 1803> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_App_GS_Front_RES : Reply<12, 1804> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Asks for the whole table again.
struct P_App_Req_Table_Data_Info_REQ : Request<12, 1901> {
    int32 nothing{};
    FIELDS(nothing)
};

// Only acknowledges the request; the table's data is not part of this reply.
struct P_App_Req_Table_Data_Info_RES : Reply<12, 1902> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_User_Currency_INFO : Push<12, 2001> {
    int64 _long_userCurrency{};
    FIELDS(_long_userCurrency)
};

struct P_Chat_REQ : Request<12, 2101> {
    string chatMsg;
    FIELDS(chatMsg)
};

struct P_Chat_RES : Reply<12, 2102> {
    _e_gcs_err_t errCd{};
    // A string, whereas the system message below is a wstring, so the two texts are not
    // interchangeable.
    string chatMsg;
    FIELDS(errCd, chatMsg)
};

ENUM(_e_emoji, uint8, none = 0, emoji = 1, chat_bubble = 2)

struct P_Emoji_REQ : Request<12, 2121> {
    _e_emoji emojiTy{};
    // Has to be read with emojiTy, since emoji and chat_bubble are told apart there and not by the
    // index.
    uint16 emodiIdx{};
    FIELDS(emojiTy, emodiIdx)
};

struct P_Emoji_RES : Reply<12, 2122> {
    _e_gcs_err_t errCd{};
    _e_emoji emojiTy{};
    uint16 emojiIdx{};
    FIELDS(errCd, emojiTy, emojiIdx)
};

struct P_Emoji_INFO : Push<12, 2123> {
    _e_emoji emojiTy{};
    uint16 emojiIdx{};
    // The reply has no seat because it goes to the sender; this push needs one to place the
    // picture.
    int8 senderSeat{};
    FIELDS(emojiTy, emojiIdx, senderSeat)
};

struct P_Win_Loss_Update_INFO : Push<12, 2131> {
    int64 sumBuyinChip{};
    // Signed, so a loss can be sent as a negative amount.
    int64 winLossChip{};
    FIELDS(sumBuyinChip, winLossChip)
};

struct P_NOTICE_INFO : Push<12, 2201> {
    NESTED_ENUM(_e_notice, int32, none = 0, notice_kick_out = 1, sitout_timeout = 2, rebuy_start = 3,
                rebuy_end = 4, standup_minPlayMoney = 5)

    _e_notice noticeTy{};
    uint32 param1{};
    uint32 param2{};
    FIELDS(noticeTy, param1, param2)
};

struct P_LEVEL_UP_INFO : Push<12, 2211> {
    struct LevelUpData {
        int8 seat{};
        int16 beforeLevel{};
        int16 afterLevel{};
        FIELDS(seat, beforeLevel, afterLevel)
    };

    // One packet can report level-ups at several seats.
    List<LevelUpData> data_list;
    FIELDS(data_list)
};

// A text to show at the table.
struct P_System_GS_Message_INFO : Push<12, 3300> {
    wstring message;
    FIELDS(message)
};

}  // namespace packets
