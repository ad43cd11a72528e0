/*
 * Declares the popups about games: a PopupKind with number, name and options for each, and openers
 * that join a kind to a layout address and a list of keys. Calling an opener passes one argument
 * for each key, in the order listed, and the popup reads the values back by key name. Openers
 * groups several such calls under one name, and the arguments choose among them. The kinds stand
 * first because the openers are built from them at static initialization. A few small functions
 * fill in values that the caller doesn't give.
 */
#pragma once

#include "app/enums.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/web/event_history.h"
#include "ui/openers/enums.h"
#include "ui/popup/opener.h"

namespace tournament {
// Named only: a std::shared_ptr to an incomplete type can be held and copied, so this header needs
// neither definition. Code that reads the members has to include it.
struct MTT_ListInfo;
struct TopSpinerTotalData;
}  // namespace tournament

// Where the player finds a game: lists of tables, tournaments, spin-and-go, live events and slots.
namespace ui {

namespace PopupType {
// As inline variables, these are one object each for the whole program, however many files include
// the header.
inline const PopupKind Tournament_TicketBox{8, "Tournament_TicketBox"};
inline const PopupKind Tournament_Schedule{9, "Tournament_Schedule"};
inline const PopupKind Tournament_Filter{10, "Tournament_Filter"};
inline const PopupKind Tournament_Record{11, "Tournament_Record"};
inline const PopupKind Tournament_Confirm{12, "Tournament_Confirm"};
inline const PopupKind Tournament_PayOut{14, "Tournament_PayOut"};
inline const PopupKind Tournament_LiveEvent{15, "Tournament_LiveEvent"};
inline const PopupKind Tournament_LeaderBoard{16, "Tournament_LeaderBoard"};
inline const PopupKind TournamentEnter{17, "TournamentEnter", {.waits_for_no_spin = true}};
inline const PopupKind MTT_ConfirmPopup{18, "MTT_ConfirmPopup"};
inline const PopupKind SlotEnter{34, "SlotEnter", {.waits_for_no_spin = true}};
inline const PopupKind LockList{44, "LockList"};
inline const PopupKind TournamentInfoSeperate{67, "TournamentInfoSeperate", {.window_width = 420}};
inline const PopupKind SitAndGoInfoSeperate{68, "SitAndGoInfoSeperate", {.window_width = 420}};
inline const PopupKind RakeRace{100, "RakeRace"};
inline const PopupKind Tournament_MTT_Information{102, "Tournament_MTT_Information"};
inline const PopupKind Tournament_SNG_Information{103, "Tournament_SNG_Information"};
inline const PopupKind InGameTableList{104, "InGameTableList"};
inline const PopupKind RingGameListPopup{108, "RingGameListPopup"};
inline const PopupKind MTT_ListPopup{109, "MTT_ListPopup"};
inline const PopupKind LiveEvent_Satellite{110, "LiveEvent_Satellite"};
inline const PopupKind LiveEventListHistoryPopup{127, "LiveEventListHistoryPopup"};
inline const PopupKind LiveEventInfoHistoryPopup{128, "LiveEventInfoHistoryPopup"};
inline const PopupKind LiveEventInfo{150, "LiveEventInfo"};
inline const PopupKind MultiTablePopup{155, "MultiTablePopup"};
inline const PopupKind SpinAndGoTopSpiner{158, "SpinAndGoTopSpiner"};
inline const PopupKind SpinAndGoTopSpinerResult{159, "SpinAndGoTopSpinerResult"};
inline const PopupKind SpinAndGoTimeAttackList{160, "SpinAndGoTimeAttackList", {.from_below_at_table = true}};
inline const PopupKind SpinAndGoTimeAttackInfo{161, "SpinAndGoTimeAttackInfo", {.from_below_at_table = true}};
inline const PopupKind SpinAndGoBuyin{162, "SpinAndGoBuyin"};
inline const PopupKind SpinAndGoBroadcast{166, "SpinAndGoBroadcast"};
inline const PopupKind MTT_InfoPopup{183, "MTT_InfoPopup"};
inline const PopupKind SlotListPopup{192, "SlotListPopup"};
inline const PopupKind LiveEventPopup{205, "LiveEventPopup", {.page = 70}};
}  // namespace PopupType

// --- Tables
inline const Opener ShowRingGameListPopup{PopupType::RingGameListPopup, "Lobby/RingGameListPopup",
                                          key::Boxed<app::GameType>("gameType")};
// AtTable names the layout for a table first and the other second. Both are given the same keys,
// so a key added here has to suit both. Four integers follow each other, isFocused among them, and
// the compiler won't notice two that are swapped.
inline const Opener ShowMultiTablePopup{PopupType::MultiTablePopup,
                                        AtTable("MultiTablePopup_InGame", "MultiTablePopup"),
                                        key::Int("index"),
                                        key::Int("gameType"),
                                        key::Int("prevTableIndex"),
                                        key::Int("isFocused"),
                                        key::Text("tag")};
// Over the tables, for an empty table slot. "index" is the page to begin with, here as above.
inline const Opener ShowMultiTablePopupForSlot{
    PopupType::MultiTablePopup, AtTable("MultiTablePopup_InGame", "MultiTablePopup"), key::Int("index"),
    key::Int("tableIndex"), key::Int("prevTableIndex")};
// A table is about to open: the list that it was chosen from and the broadcast toast go.
void ClosePopupIntoGameRoom();
// Here gameType is a plain integer, while ShowRingGameListPopup boxes an app::GameType under the
// same key name. The popup that reads it has to ask for the type that its own opener stores.
inline const Opener ShowIngameTableListPopup{PopupType::InGameTableList,
                                             "popup_instantiate_layer_ingameTablelist", key::Int("index"),
                                             key::Int("gameType")};
inline const Opener ShowRakeRacePopup{PopupType::RakeRace, "popup_instantiate_fullscreen_RakeRace",
                                      key::Long("sb")};
// The games that the player is still in.
inline const Opener ShowLockListPopup{PopupType::LockList, "popup_instantiate_layer_MultiTable_RecoveryList",
                                      key::Boxed<packets::List<packets::P_CONN_LockList>>("locklist")};

// --- Lists of tournaments
inline const Openers ShowTournamentListPopup{
    Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup", key::Inverted("onBuyinAble"),
           key::Boxed<enums::CurrencyTypeSelector::TYPE>("currencyType"), key::Int("page_index")},
    Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup",
           key::Boxed<std::shared_ptr<const packets::_s_tour_tagicon>>("info"), key::Inverted("onBuyinAble"),
           key::Int("page_index")},
    Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup", key::Text("tag"),
           key::Inverted("onBuyinAble"), key::Int("page_index")}};
// This row and the four after it list no keys, so they are called without arguments and the popup
// has to find its data itself.
inline const Opener ShowTournamentTicketBoxPopup{
    PopupType::Tournament_TicketBox, "Tournament/popup_instantiate_layer_TournamentTicketBoxPopup"};
inline const Opener ShowTournamentSchedulePopup{PopupType::Tournament_Schedule,
                                                "Tournament/popup_instantiate_layer_TournamentSchedulePopup"};
inline const Opener ShowTournamentFilterPopup{PopupType::Tournament_Filter,
                                              "Tournament/popup_instantiate_layer_TournamentFilterPopup"};
inline const Opener ShowTournamentRecordPopup{PopupType::Tournament_Record,
                                              "Tournament/popup_instantiate_layer_TournamentRecordPopup"};
inline const Opener ShowTournamentLiveEventPopup{PopupType::Tournament_LiveEvent,
                                                 "Tournament/popup_instantiate_fullscreen_TQNLIVE"};
inline const Opener ShowTournamentLeaderBoardPopup{
    PopupType::Tournament_LeaderBoard, "Tournament/popup_instantiate_fullscreen_TournamentLeaderBoards",
    key::Int("tlbNo")};

// --- One tournament
using TournamentEntry = std::shared_ptr<const packets::_s_list_info>;
using ClubTournamentEntry = std::shared_ptr<const packets::_s_club_list_info>;
// The lists share it with the popup, which writes back what it learns.
using TournamentListInfo = std::shared_ptr<tournament::MTT_ListInfo>;

// The panel is boxed by its enum type, so the caller passes E_PANEL_TYPE::Prize and not its
// number, 4. An integer in the box couldn't be read back as a panel.
inline const Opener Show_MTT_InfoPopup{
    PopupType::MTT_InfoPopup, AtTable("Tournament/MTT_InfoPopup_InGame", "Tournament/MTT_InfoPopup"),
    key::Boxed<TournamentListInfo>("MTT_ListInfo"), key::Boxed<enums::MTT_InfoPopup::E_PANEL_TYPE>("panel")};
// The first form takes a _s_list_info alone, the second a club number and a _s_club_list_info.
// They fill different keys, by which the popup can tell them apart. E_PANEL_TYPE is the very type
// of MTT_InfoPopup, brought in with a using-declaration, so a value of one serves the other.
inline const Openers ShowMTTInformationPopup{
    Opener{PopupType::Tournament_MTT_Information,
           "Tournament/popup_instantiate_fullscreen_Tournament_MTT_Information",
           key::Boxed<TournamentEntry>("tour_info"),
           key::Boxed<enums::Tournament_InformationPopup::E_PANEL_TYPE>("panel")},
    Opener{PopupType::Tournament_MTT_Information,
           "Tournament/popup_instantiate_fullscreen_Tournament_MTT_Information", key::Int("club_no"),
           key::Boxed<ClubTournamentEntry>("club_info"),
           key::Boxed<enums::Tournament_InformationPopup::E_PANEL_TYPE>("panel")}};
// Each form takes one pointer, and only its type chooses between them, so pass a TournamentEntry
// or a ClubTournamentEntry and not a bare nullptr. The entry then lies under tour_data or
// club_tour_data.
inline const Openers ShowSNGInformationPopup{
    Opener{PopupType::Tournament_SNG_Information,
           "Tournament/popup_instantiate_fullscreen_Tournament_SNG_Information",
           key::Boxed<TournamentEntry>("tour_data")},
    Opener{PopupType::Tournament_SNG_Information,
           "Tournament/popup_instantiate_fullscreen_Tournament_SNG_Information",
           key::Boxed<ClubTournamentEntry>("club_tour_data")}};
inline const Opener ShowTournamentPayOutPopup{PopupType::Tournament_PayOut,
                                              "Tournament/popup_instantiate_fullscreen_Tournament_PayOuts",
                                              key::Int("panel_type")};
// InSlotScene takes the slot scene's layout first, then the one for everywhere else. Both receive
// tourname and panel_type.
inline const Opener ShowTournamentEnterPopup{
    PopupType::TournamentEnter,
    InSlotScene("Tournament/popup_instantiate_layer_SlotTournamentStartPopup",
                "Tournament/popup_instantiate_layer_TournamentStartPopup"),
    key::Text("tourname"), key::Int("panel_type")};
// In windows of their own.
inline const Opener ShowTournamentInfoSeperatePopup{
    PopupType::TournamentInfoSeperate, "Tournament/popup_instantiate_fullscreen_TournamentInfo_H"};
inline const Opener ShowSitAndGoInfoSeperatePopup{PopupType::SitAndGoInfoSeperate,
                                                  "Tournament/popup_instantiate_layer_SitAndGoInfo_H"};

// --- Registering for one. The callback, which may be empty, is told when the lists are to be refreshed.
using OnRefresh = std::function<void()>;
// The first form is for callers that know single facts of the tournament, the second for those
// that hold its detail data and list entry. onRefresh is boxed as a std::function<void()>, so a
// lambda becomes one on the way in; boxed as its own type it couldn't be read back.
inline const Openers Show_MTT_ConfirmPopup{
    Opener{PopupType::MTT_ConfirmPopup, "Tournament/MTT_ConfirmPopup", key::Int("panel_type"),
           key::Int("tour_no"), key::Text("tour_name"), key::Flag("isLimit"), key::Int("tour_time"),
           key::Flag("isPokerChip"), key::Boxed<OnRefresh>("onRefresh")},
    Opener{PopupType::MTT_ConfirmPopup, "Tournament/MTT_ConfirmPopup", key::Int("panel_type"),
           key::Boxed<std::shared_ptr<const packets::_s_mtt_krv_lobby_detail_base_data>>("detail_data"),
           key::Boxed<TournamentListInfo>("MTT_ListInfo"), key::Flag("isReEntry"),
           key::Boxed<OnRefresh>("onRefresh")}};
// Has to be declared before ShowTournamentConfirmPopup, whose second form calls it. Kind and
// layout are those of the first form there, but the bag differs: it holds club_number and
// club_tour_data in place of tour_data, and also the name and time.
inline const Opener kClubTournamentConfirm{PopupType::Tournament_Confirm,
                                           "Tournament/popup_instantiate_layer_TournamentConfirmPopup",
                                           key::Int("panel_type"),
                                           key::Int("club_number"),
                                           key::Boxed<ClubTournamentEntry>("club_tour_data"),
                                           key::Text("tour_name"),
                                           key::Int("tour_time"),
                                           key::Flag("isReEntry")};
// Three ways to ask for confirmation, told apart by their arguments. The first two open
// Tournament_Confirm. The third opens MTT_ConfirmPopup, a different kind, so code that looks for
// the popup by its kind has to know which form was used.
inline const Openers ShowTournamentConfirmPopup{
    Opener{PopupType::Tournament_Confirm, "Tournament/popup_instantiate_layer_TournamentConfirmPopup",
           key::Int("panel_type"), key::Boxed<TournamentEntry>("tour_data"), key::Flag("isReEntry")},
    [](int panel, int club, ClubTournamentEntry entry, bool again) {
        // The entry must not be null, as its name and time are read here. It is passed without
        // std::move, because a move in the same call could empty it before those reads: C++ leaves
        // the order of arguments open.
        kClubTournamentConfirm(panel, club, entry, entry->name, entry->time, again);
    },
    // Of one that only its number is known of.
    [](int panel, int number, std::string name, bool limited, int start) {
        // Two values are fixed here: isPokerChip is false and onRefresh is an empty function. A
        // call with 0, 57, a name, true and 1800 becomes 0, 57, the name, true, 1800, false and
        // the empty function.
        Show_MTT_ConfirmPopup(panel, number, std::move(name), limited, start, false, OnRefresh());
    }};

// --- Spin-and-go
inline const Opener ShowSpinAndGoBuyinPopup{
    PopupType::SpinAndGoBuyin, "SpinAndGo/popup_instantiate_layer_SpinAndGoBuyin_Popup", key::Long("buyin"),
    key::Int("pngNumber"), key::Flag("useTicket")};
inline const Opener ShowSpinAndGoTopSpinerPopup{
    PopupType::SpinAndGoTopSpiner, "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoTopSpinerPopup",
    key::Int("dateType")};
// The const inside the pointer is part of the boxed type: a popup that asks for a shared_ptr to a
// TopSpinerTotalData that isn't const asks for another type.
inline const Opener ShowSpinAndGoTopSpinerResultPopup{
    PopupType::SpinAndGoTopSpinerResult,
    "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoTopSpinerResultPopup",
    key::Boxed<std::shared_ptr<const tournament::TopSpinerTotalData>>("info")};
inline const Opener ShowSpinAndGoTimeAttackListPopup{
    PopupType::SpinAndGoTimeAttackList,
    "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoTimeAttackListPopup"};
inline const Opener ShowSpinAndGoTimeAttackInfoPopup{
    PopupType::SpinAndGoTimeAttackInfo,
    "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoTimeAttackInfoPopup"};
// OnPc names the layout for a PC first and the one for other platforms second. Both get the same
// info object, which is shared and const, so neither popup may change it.
inline const Opener ShowSpinAndGoBroadcastPopup{
    PopupType::SpinAndGoBroadcast,
    OnPc("SpinAndGo/popup_instantiate_layer_SpinAndGoBroadcastPopupNew",
         "SpinAndGo/popup_instantiate_layer_SpinAndGoBroadcastPopup"),
    key::Boxed<std::shared_ptr<const packets::P_PNG_Multiple_INFO>>("info")};

// --- Live events
inline const Opener ShowLiveEventPopup{PopupType::LiveEventPopup, "LiveEvent/LiveEventPopup_renew"};
// Its two pages read the event's number by names of their own.
inline const Opener kLiveEventInfo{PopupType::LiveEventInfo, "LiveEvent/LiveEventInfoPopup",
                                   key::Int("eventNo"),      key::Int("eventNo2"),
                                   key::Text("title"),       key::Text("period"),
                                   key::Text("tag"),         key::Int("state")};
inline void ShowLiveEventInfoPopup(int event, std::string title, std::string period, std::string tag,
                                   int state) {
    // Writes one number under both keys: event 12 gives eventNo 12 and eventNo2 12. Calling
    // kLiveEventInfo directly would leave it to the caller to keep them equal.
    kLiveEventInfo(event, event, std::move(title), std::move(period), std::move(tag), state);
}
inline const Opener ShowLiveEventSatellitePopup{
    PopupType::LiveEvent_Satellite, "LiveEvent/SatelliteLIstPopup", key::Text("tag"), key::Text("title")};
inline const Opener ShowLiveEventListHistoryPopup{
    PopupType::LiveEventListHistoryPopup, "LiveEvent/History/LiveEvent_ListHistoryPopup",
    key::Boxed<std::shared_ptr<const packets::KRV_EVENTHISTORY_LIST_RES>>("info"), key::Text("title")};
// prize is a Long while tno is an Int. Keep the amount in 64 bits up to this call, since an int
// can't hold more than 2147483647.
inline const Opener ShowLiveEventInfoHistoryPopup{PopupType::LiveEventInfoHistoryPopup,
                                                  "LiveEvent/History/LiveEvent_InfoHistoryPopup",
                                                  key::Int("tno"), key::Text("title"), key::Long("prize")};

// --- Slots
inline const Opener ShowSlotListPopup{PopupType::SlotListPopup, "SlotList/SlotListPopup", key::Text("tag")};
inline const Opener ShowSlotEnterPopup{PopupType::SlotEnter, "SlotEnterPopup"};

}  // namespace ui
