/*
 * Holds the names by which these popups are opened. Each is both the name of the layout that
 * PopupSystem builds and its key in the cache, so a name that matches no layout ends in the
 * request's errorAction instead of a popup.
 */
#pragma once

// The common popups. Upright machines have layouts of their own for some of them: see
// SlotMachine::GetPopupNameForOrientation.
namespace slots {

// Inline, so all files that include this share one array.
inline constexpr char POPUP_MESSAGE[] = "CommonMessagePopup";
inline constexpr char POPUP_PAYTABLE[] = "PaytablePopup";
inline constexpr char POPUP_NAME_BIGWIN[] = "CommonBigWinPopup";
inline constexpr char POPUP_NAME_HUGEWIN[] = "CommonHugeWinPopup";
inline constexpr char POPUP_NAME_MEGAWIN[] = "CommonMegaWinPopup";
inline constexpr char POPUP_NAME_EPICWIN[] = "CommonEpicWinPopup";
inline constexpr char POPUP_NAME_JACKPOT[] = "CommonJackpotPopup";
inline constexpr char POPUP_NAME_FREE[] = "CommonFreeSpinPopup";
inline constexpr char POPUP_NAME_EXTRA[] = "CommonExtraSpinPopup";
inline constexpr char POPUP_NAME_RESULT_WIN[] = "CommonResultWinPopup";
inline constexpr char POPUP_NAME_RESULT_LOSE[] = "CommonResultLosePopup";
inline constexpr char POPUP_NAME_CHOICE[] = "ChoicePopup";
inline constexpr char POPUP_NAME_KENO_WIN[] = "CommonKenoWinPopup";
inline constexpr char POPUP_NAME_KENO_MULTIPLE[] = "CommonKenoMultiplePopup";

}  // namespace slots
