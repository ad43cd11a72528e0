// The kinds of a table's popups, and what they are opened with.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/enums.h"
#include "net/packets/shared/enums.h"
#include "table/model/types.h"
#include "ui/openers/enums.h"
#include "ui/popup/popup_kind.h"

namespace packets {
// Declared only, since a shared_ptr can be passed on without the full type. Code that reads a
// record needs net/packets/web/jackpots.h, as popup_kinds.cpp includes it.
struct JACKPOT_USER_INFO;
struct BBJ_JACKPOT_USER_INFO;
}  // namespace packets

namespace ui::PopupType {
// Each kind has a number, a name equal to its identifier, and flags where it needs them; flags
// that aren't named keep their defaults. The numbers rise with gaps and none is used twice here,
// so a new kind needs a free one. Being inline, each constant is a single object in the whole
// program, however many files include this header.
inline const PopupKind Tournament_ConfirmInGame{13, "Tournament_ConfirmInGame", {.asks = true}};
inline const PopupKind Community{35, "Community"};
inline const PopupKind TimeChip{36, "TimeChip"};
inline const PopupKind BuyIn{59, "BuyIn", {.asks = true}};
inline const PopupKind ChipDown{60, "ChipDown", {.asks = true}};
inline const PopupKind HandMade{61, "HandMade"};
inline const PopupKind TableMenu{62, "TableMenu"};
inline const PopupKind TableNotice{63, "TableNotice"};
inline const PopupKind SitAndGoInfoInGame{65, "SitAndGoInfoInGame"};
// The only kind in this list that is marked own_window.
inline const PopupKind TournamentInfoInGame{66, "TournamentInfoInGame", {.own_window = true}};
inline const PopupKind TournamentStartNotice{69, "TournamentStartNotice"};
inline const PopupKind TournamentPrize{70, "TournamentPrize"};
inline const PopupKind TournamentResult{71, "TournamentResult"};
inline const PopupKind TournamentHandForHand{72, "TournamentHandForHand"};
inline const PopupKind TournamentBreakTime{73, "TournamentBreakTime"};
inline const PopupKind TournamentAddOn{74, "TournamentAddOn", {.asks = true}};
inline const PopupKind TournamentRebuy{75, "TournamentRebuy", {.asks = true}};
inline const PopupKind TournamentFinish{76, "TournamentFinish"};
// Marked as asking, while RunItMultiTimeOFF is a kind of its own without that mark.
inline const PopupKind RunItMultiTime{78, "RunItMultiTime", {.asks = true}};
inline const PopupKind RunItMultiTimeOFF{79, "RunItMultiTimeOFF"};
inline const PopupKind AllinInsurance{80, "AllinInsurance", {.asks = true}};
inline const PopupKind BadBeatCare{81, "BadBeatCare", {.asks = true}};
inline const PopupKind WaitForProgress{82, "WaitForProgress"};
inline const PopupKind Straddle{83, "Straddle", {.asks = true}};
inline const PopupKind HandHistory{84, "HandHistory"};
inline const PopupKind Cheat{101, "Cheat"};
inline const PopupKind NumericInputPopup{118, "NumericInputPopup"};
inline const PopupKind PickAndGoMatching{164, "PickAndGoMatching"};
inline const PopupKind SpinAndGoAutoFlipAllIn{165, "SpinAndGoAutoFlipAllIn", {.asks = true}};
inline const PopupKind SpinAndGoResult{167, "SpinAndGoResult"};
inline const PopupKind AOFBingoPopup{168, "AOFBingoPopup"};
inline const PopupKind AOFJackPotPopup{169, "AOFJackPotPopup"};
inline const PopupKind AOFHelpPopup{170, "AOFHelpPopup"};
inline const PopupKind AOFUserDetail{171, "AOFUserDetail"};
inline const PopupKind BadBeatJackpotPopup{172, "BadBeatJackpotPopup"};
inline const PopupKind BadBeatJackpotResultPopup{173, "BadBeatJackpotResultPopup"};
inline const PopupKind PiggyJackpotPopup{174, "PiggyJackpotPopup"};
inline const PopupKind TableExit{175, "TableExit"};
inline const PopupKind Sitout{176, "Sitout"};
inline const PopupKind Layout{177, "Layout"};
inline const PopupKind InGameTableSetting{186, "InGameTableSetting"};
inline const PopupKind BettingConfirmPopup{187, "BettingConfirmPopup"};
inline const PopupKind BadBeatJackpotHelpPopup{195, "BadBeatJackpotHelpPopup"};
inline const PopupKind BBJUserDetail{196, "BBJUserDetail"};
}  // namespace ui::PopupType

namespace table {

// None is -1, so the real types count from 0: BuyIn is 0, RemoveChips 3.
enum class BuyInType { None = -1, BuyIn, AddChips, Rebuy, RemoveChips };

// Notice_Normal is 0 and Notice_GameStart 6, which makes MAX 7, the number of real notices. That
// holds only while new ones go in before MAX and none is given a value by hand.
enum class E_NOTICE_TYPE {
    Unknown = -1,
    Notice_Normal,
    Notice_RIT_Twice,
    Notice_RIT_3Times,
    Notice_Insurance,
    Notice_ShowDown,
    Notice_FinalTable,
    Notice_GameStart,
    MAX
};

using RingGameList = ui::enums::RingGameListPage::GameType;

// Either callback may be left empty, and calling an empty std::function throws, so test it first.
// The amount is text: whoever fills this in has already formatted it.
struct BettingConfirmInfo {
    std::function<void()> _callbackOK, _callbackCancel;
    std::string _amount;
};

// Left at its defaults, the range runs from 0 to 0, so whoever opens the popup has to set the
// limits as well as the callback.
struct NumericInputInfo {
    std::function<void(int64)> CallbackChangedBettingValue;
    int64 GCKey = 0;
    // The member hides the type of the same name inside this struct, hence the app:: in front. The
    // braces set it to the enum's zero value instead of leaving it undefined.
    app::MoneyType MoneyType{};
    int64 MinValue = 0;
    int64 MaxValue = 0;
    int64 CurValue = 0;
    int64 BigBlind = 0;
    int64 UserChips = 0;
};

struct TimeChipPopupInfo {
    int64 GCKey = 0;
};

// --- These lie over all tables. Those of one table are opened by its TablePopupController.
void ShowCheatPopup(int64 gcKey);
void ShowIngameShortCutSettingPopup(packets::_e_si_no game);
void ShowAOFHelpPopup(RingGameList curGameType);
void ShowBBJHelpPopup();
void ShowAOFUserDetailPopup(packets::_e_si_no game, std::shared_ptr<const packets::JACKPOT_USER_INFO> info);
// Opens the same kind as the overload above. The argument types tell the two apart: a shared_ptr
// doesn't turn into a bool by itself, so a call with a record can't end up here.
void ShowAOFUserDetailPopup(int32 stage, bool pokerchip);
void ShowBBJUserDetailPopup(packets::_e_si_no game,
                            std::shared_ptr<const packets::BBJ_JACKPOT_USER_INFO> info);

}  // namespace table
