/*
 * Describes the popups of the home page as data: what kind each is, which layout it loads and
 * under which keys its arguments arrive. An opener is called like a function, and its arguments
 * follow the order of its keys. Changing that order therefore changes what callers must pass.
 */
#pragma once

#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/web/news.h"
#include "ui/popup/opener.h"

// The lists of games, and what else the home page opens.
namespace lobby {

// Goes boxed into the tournament list, as the second argument of its first opener.
enum class CurrencyType { NONE, COIN, POKERCHIP };

namespace PopupType {
// The kind is kept apart from the opener, so that several openers can share one: the three of the
// tournament list all use MTT_ListPopup.
inline const ui::PopupKind MTT_ListPopup{109, "MTT_ListPopup"};
inline const ui::PopupKind NewsInfoPopup{119, "NewsInfoPopup"};
inline const ui::PopupKind MultiTablePopup{155, "MultiTablePopup"};
inline const ui::PopupKind SpinAndGoBuyin{162, "SpinAndGoBuyin"};
inline const ui::PopupKind SlotListPopup{192, "SlotListPopup"};
inline const ui::PopupKind LiveEventPopup{205, "LiveEventPopup"};
}  // namespace PopupType

// Three ways into one popup, told apart by the types of their arguments: by currency, by a tag's
// record or by a tag's text. The flag comes first in the first one but second in the others. It
// passes through Inverted, so a caller's false stands for onBuyinAble being true.
inline const ui::Openers ShowTournamentListPopup{
    ui::Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup", ui::key::Inverted("onBuyinAble"),
               ui::key::Boxed<CurrencyType>("currencyType"), ui::key::Int("page_index")},
    ui::Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup",
               ui::key::Boxed<std::shared_ptr<const packets::_s_tour_tagicon>>("info"),
               ui::key::Inverted("onBuyinAble"), ui::key::Int("page_index")},
    ui::Opener{PopupType::MTT_ListPopup, "Tournament/MTT_ListPopup", ui::key::Text("tag"),
               ui::key::Inverted("onBuyinAble"), ui::key::Int("page_index")}};
// Four numbers stand in a row before the tag, so the compiler won't notice if two of them are
// swapped.
inline const ui::Opener ShowMultiTablePopup{PopupType::MultiTablePopup,
                                            ui::AtTable("MultiTablePopup_InGame", "MultiTablePopup"),
                                            ui::key::Int("index"),
                                            ui::key::Int("gameType"),
                                            ui::key::Int("prevTableIndex"),
                                            ui::key::Int("isFocused"),
                                            ui::key::Text("tag")};
// The amount comes before the number of the game, the reverse of EnterPickAndGo's parameters.
inline const ui::Opener ShowSpinAndGoBuyinPopup{
    PopupType::SpinAndGoBuyin, "SpinAndGo/popup_instantiate_layer_SpinAndGoBuyin_Popup",
    ui::key::Long("buyin"), ui::key::Int("pngNumber"), ui::key::Flag("useTicket")};
inline const ui::Opener ShowSlotListPopup{PopupType::SlotListPopup, "SlotList/SlotListPopup",
                                          ui::key::Text("tag")};
inline const ui::Opener ShowLiveEventPopup{PopupType::LiveEventPopup, "LiveEvent/LiveEventPopup_renew"};
// The popup shares a record that it can't change, so callers put the reply into a shared pointer
// first.
inline const ui::Opener ShowNewsInfoPopup{
    PopupType::NewsInfoPopup, "News&TV/NewsInfoPopup",
    ui::key::Boxed<std::shared_ptr<const packets::KRV_NEWS_INFO_RES>>("info")};

}  // namespace lobby
