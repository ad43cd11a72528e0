/*
 * Passes news between parts of the program that needn't know each other. Each ESignal has one
 * signal, created when a listener or an emitter first asks for it, so neither has to come first.
 * An emitter packs its values into a bag under agreed keys and hands it to the signal, which calls
 * the listeners. The typed emitters fix the keys and types for each kind of news, and all of them
 * end in the general Emit. Emitter and listener must agree on key and type, because the compiler
 * doesn't compare the two sides.
 */
#pragma once

#include <concepts>
#include <map>

#include "net/packets/core/enumeration.h"
#include "net/packets/core/types.h"
#include "studio/signal.h"
#include "studio/singleton.h"

namespace packets {
// Declared only, to keep the packet headers out of everything that includes this one. The emitters
// for most of them are templates, compiled where they are called, so the caller includes the
// header of the packet it sends.
struct P_Lobby_Button_INFO;
struct P_Lobby_Notice_INFO;
struct P_MTT_Blind_Structure_RES;
struct P_MTT_Blinds_Start_RES;
struct P_MTT_Detail_Change_INFO;
struct P_MTT_Detail_Info_RES;
struct P_MTT_InGame_Change_INFO;
struct P_MTT_InGame_Info_RES;
struct P_MTT_InGame_Ranking_Change_INFO;
struct P_MTT_InGame_Tables_Change_INFO;
struct P_MTT_InGame_Tables_Detail_Change_INFO;
struct P_MTT_KRV_Detail_Change_INFO;
struct P_MTT_Lists_Change_INFO;
struct P_MTT_Live_Event_Lists_Change_INFO;
struct P_MTT_Prize_Change_INFO;
struct P_MTT_Prize_Start_RES;
struct P_MTT_Recommended_Change_INFO;
struct P_MTT_Tour_Tag_Change_Info;
struct P_PCard_INFO;
struct P_PNG_Blinds_RES;
struct P_PNG_Detail_Change_INFO;
struct P_PNG_Prize_Change_INFO;
struct P_PNG_Ranking_Change_INFO;
struct P_RingGame_Group_Change_INFO;
struct P_RingGame_Jackpot_Prize_Info_RES;
struct P_RingGame_Table_Change_INFO;
struct P_RingGame_Table_detail_Change_INFO;
struct P_SLOT_LOSS_LIMIT_INFO;
struct P_SLOT_UN_PROCEED_INFO;
struct P_SNG_Blinds_RES;
struct P_SNG_Detail_Change_INFO;
struct P_SNG_List_Change_INFO;
struct P_SNG_Prize_Change_INFO;
struct P_SNG_Ranking_Change_INFO;
struct P_Ticket_List;
struct P_Ticket_List_V2;
struct P_Time_INFO;
struct _s_list_info;
struct _s_live_event_info;
struct _s_tour_struct;
struct _s_user_img_data;
}  // namespace packets

namespace app {

// The SIGNAL macros below paste a name both behind Emit and behind ESignal::, so an emitter made
// by them needs a member here of exactly that name. The member's text also becomes the name of its
// signal. None has no emitter of its own.
ENUM(ESignal, int, None, UpdateGold, UpdateNickname, UpdateUserImage, UpdateFlag, UpdateTableInfo,
     UpdateTableListInfo, UpdateTableUserInfo, UpdateGroupInfo, UpdateGroupListInfo, GetRPCount,
     SngTimeAttack, GetUserImg, GetMttBlindInfo, UpdateMttData, UpdateSngData, UpdateMttList, UpdateSngList,
     UpdateRecommandMttList, GetTournamentDetailUpdate, GetTournamentBlindUpdate, GetTournamentEntryUpdate,
     GetTournamentTableUpdate, GetTournamentPrizeUpdate, GetTournamentTableDetailUpdate, GetLiveEventUpdate,
     GetTicketBuyin, GetSngTicketBuyin, UpdateTicket, UpdateTicketDetailList, GetTournamentDetailInGameUpdate,
     GetMultiDayTournyList, GetLiveEventGroupList, ShowUserInfo, UpdateGameSetting, UpdateUserFrame,
     UpdateUserAchievement, AiiCheckCard, UpdateHandMade, GetMttDetailInfoUpdateData, StreamingHandInfo,
     StreamingTimeInfo, StreamingState, AofJackpotPrizeInfo, AofJackpotWinnerPrizeInfo, SlotUnproceedInfo,
     SlotLeave, SlotLossLimitInfo, SlotMaintenanceInfo, LobbyButtonInfo, LobbyNoticeInfo)

// Carries news from whoever learns them to the screens that show them:
//
//     SignalManager::Instance()->AddListener(ESignal::GetRPCount, this, &ShopPanel::OnRewardPoints);
//     void ShopPanel::OnRewardPoints(const studio::QNVariant& bag) { Show(bag.GetLong("rewardPoint")); }
//     ...
//     SignalManager::Instance()->EmitGetRPCount(points);
//
// Listeners run inside the call that emits, and end with their owner.
class SignalManager : public studio::QNMonoSingleton<SignalManager> {
public:
    // Adds the signal when it isn't there yet, so this changes the map even when called to remove
    // a listener.
    studio::QNSignal& GetSignal(ESignal id);
    // Base is separate from Owner because a pointer to an inherited method has the type of the
    // class that declares it. With a single parameter, a screen couldn't connect a slot of its
    // base class without a cast.
    template <class Owner, class Base>
    void AddListener(ESignal id, Owner* owner, void (Base::*slot)(const studio::QNVariant&)) {
        GetSignal(id).connect(owner, slot);
    }
    // For an owner that wants to stop listening while it lives on. It takes the same owner and
    // slot that were given to AddListener.
    template <class Owner, class Base>
    void RemoveListener(ESignal id, Owner* owner, void (Base::*slot)(const studio::QNVariant&)) {
        GetSignal(id).Disconnect(owner, slot);
    }
    // With keys and their values.
    template <class... Values>
    void Emit(ESignal id, const Values&... values) {
        studio::QNVariant bag;
        // Emit(id, "index", 2, "check", true) puts two entries into the bag. With no values the
        // bag stays empty.
        Append(bag, values...);
        // The bag is given away here and must not be used afterwards.
        GetSignal(id).Emit(std::move(bag));
    }

    // --- Something is new; look again
#define SIGNAL(Name) \
    void Emit##Name() { Emit(ESignal::Name); }
    // Becomes EmitUpdateGold(), which sends an empty bag, so a listener has to fetch the new state
    // elsewhere. UpdateTicketDetailList also has an emitter with a list further down; its
    // listeners must cope with a bag that lacks "change_Info".
    SIGNAL(UpdateGold)
    SIGNAL(UpdateNickname)
    SIGNAL(UpdateUserImage)
    SIGNAL(UpdateFlag)
    SIGNAL(UpdateGroupInfo)
    SIGNAL(SngTimeAttack)
    SIGNAL(UpdateSngData)
    SIGNAL(UpdateTicketDetailList)
    SIGNAL(UpdateGameSetting)
    SIGNAL(UpdateUserAchievement)
    SIGNAL(AofJackpotWinnerPrizeInfo)
    SIGNAL(SlotLeave)
#undef SIGNAL

    // --- New values. Numbers and texts are read back as such, everything else by its exact type.
    void EmitGetRPCount(int64_t points) { Emit(ESignal::GetRPCount, "rewardPoint", points); }
    // A 32-bit number is stored as a long like the 64-bit ones, so listeners read both in the same
    // way.
    void EmitGetTicketBuyin(int32_t result) { Emit(ESignal::GetTicketBuyin, "result", result); }
    void EmitGetSngTicketBuyin(int32_t result) { Emit(ESignal::GetSngTicketBuyin, "result", result); }
    void EmitShowUserInfo(int32_t user, const std::string& image, int32_t st) {
        Emit(ESignal::ShowUserInfo, "userNo", user, "userImage", image, "st", st);
    }
    void EmitUpdateUserFrame(const std::string& frame) {
        Emit(ESignal::UpdateUserFrame, "frame_idx_lv", frame);
    }
    // The index is stored as a number, but the two flags keep their exact type and have to be read
    // as bool.
    void EmitAiiCheckCard(int32_t index, bool is_outs, bool check) {
        Emit(ESignal::AiiCheckCard, "index", index, "isOuts", is_outs, "check", check);
    }
    // The delay is in seconds here, in whole milliseconds in the bag.
    // Every open table hears it, so the table's key goes along. Without one it is meant for all.
    void EmitUpdateHandMade(int32_t board, int32_t open_cards, float delay, int64_t gc_key = 0) {
        // A delay of 0.25 goes out as 250. The conversion cuts off fractions, so anything below a
        // millisecond becomes 0.
        Emit(ESignal::UpdateHandMade, "boardindex", board, "communityopencount", open_cards, "delaytime",
             int32_t(delay * 1000), "gckey", gc_key);
    }
    // This and the next three are defined in the .cpp file, where their packets are complete
    // types.
    void EmitStreamingHandInfo(int64_t gc_key, const packets::P_PCard_INFO& hand);  // "gckey", "hand_Info"
    void EmitStreamingTimeInfo(int64_t gc_key, const packets::P_Time_INFO& time);   // "gckey", "time_Info"
    void EmitUpdateLobbyButtonInfo(const packets::P_Lobby_Button_INFO& info);       // "info"
    void EmitUpdateLobbyNoticeInfo(const packets::P_Lobby_Notice_INFO& info);       // "info"
    // isAddAction is an integer here, so it is read as a number, unlike the flags of
    // EmitAiiCheckCard.
    void EmitStreamingState(int64_t gc_key, int32_t state, int32_t is_add_action) {
        Emit(ESignal::StreamingState, "gckey", gc_key, "state", state, "isAddAction", is_add_action);
    }
    void EmitSlotMaintenanceInfo(const std::string& start, const std::string& end, const std::string& info) {
        Emit(ESignal::SlotMaintenanceInfo, "starttime", start, "endtime", end, "info", info);
    }

    // --- What a server sent: the signal, the type, its key in the bag. The types may be incomplete here.
#define SIGNAL(Name, Type, key)                 \
    template <std::same_as<packets::Type> Sent> \
    void Emit##Name(const Sent& sent) {         \
        Emit(ESignal::Name, key, sent);         \
    }
    // same_as accepts exactly the named type, with no conversions or derived types, which keeps
    // emitters of one name apart. Several packets can feed one signal: GetTournamentDetailUpdate
    // comes with "info_res", "change_Info_png" or "change_Info", and the last holds an MTT or an
    // SNG packet. A listener there must test the type as well as the key. UpdateTableInfo and
    // UpdateTableListInfo carry the same packet under the same key, so the caller decides which
    // listeners hear of it.
    SIGNAL(UpdateTableInfo, P_RingGame_Table_Change_INFO, "list")
    SIGNAL(UpdateTableListInfo, P_RingGame_Table_Change_INFO, "list")
    SIGNAL(UpdateTableUserInfo, P_RingGame_Table_detail_Change_INFO, "change_Info")
    SIGNAL(UpdateGroupListInfo, P_RingGame_Group_Change_INFO, "list")
    SIGNAL(GetMttBlindInfo, P_MTT_Blind_Structure_RES, "info_res")
    SIGNAL(UpdateMttData, P_MTT_Lists_Change_INFO, "change_Info")
    SIGNAL(UpdateMttList, P_MTT_Lists_Change_INFO, "change_Info")
    SIGNAL(UpdateSngList, P_SNG_List_Change_INFO, "change_Info")
    SIGNAL(UpdateRecommandMttList, P_MTT_Recommended_Change_INFO, "change_Info")
    SIGNAL(GetTournamentDetailUpdate, P_MTT_Detail_Change_INFO, "change_Info")
    SIGNAL(GetTournamentDetailUpdate, P_MTT_Detail_Info_RES, "info_res")
    SIGNAL(GetTournamentDetailUpdate, P_PNG_Detail_Change_INFO, "change_Info_png")
    SIGNAL(GetTournamentDetailUpdate, P_SNG_Detail_Change_INFO, "change_Info")
    SIGNAL(GetTournamentBlindUpdate, P_MTT_Blinds_Start_RES, "info_res")
    SIGNAL(GetTournamentBlindUpdate, P_PNG_Blinds_RES, "info_res_png")
    SIGNAL(GetTournamentBlindUpdate, P_SNG_Blinds_RES, "info_res")
    SIGNAL(GetTournamentEntryUpdate, P_MTT_InGame_Ranking_Change_INFO, "change_Info")
    SIGNAL(GetTournamentEntryUpdate, P_PNG_Ranking_Change_INFO, "change_Info_png")
    SIGNAL(GetTournamentEntryUpdate, P_SNG_Ranking_Change_INFO, "change_Info")
    SIGNAL(GetTournamentTableUpdate, P_MTT_InGame_Tables_Change_INFO, "change_Info")
    SIGNAL(GetTournamentPrizeUpdate, P_MTT_Prize_Change_INFO, "change_Info")
    SIGNAL(GetTournamentPrizeUpdate, P_MTT_Prize_Start_RES, "info_res")
    SIGNAL(GetTournamentPrizeUpdate, P_PNG_Prize_Change_INFO, "change_Info_png")
    SIGNAL(GetTournamentPrizeUpdate, P_SNG_Prize_Change_INFO, "change_Info")
    SIGNAL(GetTournamentTableDetailUpdate, P_MTT_InGame_Tables_Detail_Change_INFO, "change_Info")
    SIGNAL(GetLiveEventUpdate, P_MTT_Live_Event_Lists_Change_INFO, "change_Info")
    SIGNAL(GetLiveEventUpdate, P_MTT_Tour_Tag_Change_Info, "change_Info")
    SIGNAL(GetTournamentDetailInGameUpdate, P_MTT_InGame_Change_INFO, "change_Info")
    SIGNAL(GetTournamentDetailInGameUpdate, P_MTT_InGame_Info_RES, "info_res")
    SIGNAL(GetMttDetailInfoUpdateData, P_MTT_KRV_Detail_Change_INFO, "update_data")
    SIGNAL(AofJackpotPrizeInfo, P_RingGame_Jackpot_Prize_Info_RES, "info")
    SIGNAL(SlotUnproceedInfo, P_SLOT_UN_PROCEED_INFO, "info")
    SIGNAL(SlotLossLimitInfo, P_SLOT_LOSS_LIMIT_INFO, "info")
#undef SIGNAL
#define SIGNAL(Name, Type, key)                                \
    template <std::same_as<packets::List<packets::Type>> Sent> \
    void Emit##Name(const Sent& sent) {                        \
        Emit(ESignal::Name, key, sent);                        \
    }
    SIGNAL(GetUserImg, _s_user_img_data, "datas")
    SIGNAL(UpdateTicket, P_Ticket_List, "info_res")
    SIGNAL(UpdateTicket, P_Ticket_List_V2, "info_res")
    SIGNAL(UpdateTicketDetailList, _s_list_info, "change_Info")
    SIGNAL(GetMultiDayTournyList, _s_tour_struct, "InfoList")
    SIGNAL(GetLiveEventGroupList, _s_live_event_info, "GroupList")
#undef SIGNAL

private:
    // Ends the recursion below once all pairs are used up.
    static void Append(studio::QNVariant&) {}
    // Takes one key and its value, then calls itself with the rest. A key without a value fits
    // neither overload and doesn't compile.
    template <class Value, class... Others>
    static void Append(studio::QNVariant& bag, const char* key, const Value& value, const Others&... others) {
        // Chosen by the static type: std::string is a text, integers of any width are longs, and
        // the rest, such as bool, float, enumerations and packets, are objects. A string literal
        // given as a value would be a char array and not a text, so pass a std::string.
        if constexpr (std::is_same_v<Value, std::string>)
            bag.AppendString(key, value);
        else if constexpr (std::is_integral_v<Value> && !std::is_same_v<Value, bool>)
            bag.AppendLong(key, value);
        else
            bag.AppendObject(key, value);
        Append(bag, others...);
    }

    // A map leaves its entries in place when others are added. That matters because a listener may
    // ask for a new signal while an existing one is still emitting, and the reference from
    // GetSignal has to stay valid.
    std::map<ESignal, studio::QNSignal> mSignalDic;
};

}  // namespace app
