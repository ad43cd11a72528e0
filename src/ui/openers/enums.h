// The enumerations that popups are opened with. Callers stand below the popups and can't include their
// classes, so each one is declared here, in a namespace that has its class's name. The class takes it over,
// and never declares it again: a boxed value is only read back by exactly its type.
//
//     class ShopPopup : public ui::InstantiatePopup {
//     public:
//         using E_TAB_TYPE = ui::enums::ShopPopup::E_TAB_TYPE;
#pragma once

namespace ui::enums {

// --- Lists of games

namespace RingGameListPage {
enum class GameType { NLH, PLO, NLH_SE, PLO_SE, AOF, AOF_SE };  // "_SE" is played for poker chips
}
namespace CurrencyTypeSelector {
enum class TYPE { NONE, COIN, POKERCHIP };
}
namespace MTT_InfoPopup {
enum class E_PANEL_TYPE { Unknown = -1, Info, Blind, Entries, Tables, Prize, MAX };
}
namespace Tournament_InformationPopup {
using MTT_InfoPopup::E_PANEL_TYPE;
}

// --- Profiles and rankings

namespace HeroProfilePopup {
enum class HEROPROFILE_TOGGLE_TYPE { PROFILE, ACHIEVEMENT, CUBE };
}
namespace ProfilePopup {
enum class E_SCENE_TYPE { Lobby, Ingame, Popup };  // where it is opened from
}
namespace ProfileChangeFlagPopup {
enum class Type { Profile, Club };  // whose flag it is
}
namespace RankingNoticePopup {
enum class Type { Daily, Weekly, Monthly, RakeRace };
}
namespace PubPopup {
// "Lake" is the rake race.
enum class RANK_TOGGLE_TYPE { Lake, Event, TOURNAMENT, RINGGAME, OMAHA, PLACE, History };
}  // namespace PubPopup
namespace PubRankPopup {
enum class RANK_TOGGLE_TYPE { PLACE, PLAYER };
enum class TIME_TOGGLE_TYPE { MONTH, WEEK };
}  // namespace PubRankPopup

// --- Missions and news

namespace MissionListPopup {
enum class E_MISSION_TAP_TYPE { SHARKROAD, DAY, WEEK, SPECIAL };
}
namespace NewsAndTVPopup {
enum class E_TAB_TYPE { NEWS, KRVTV, TUTORIAL };
}

// --- The shop. The type of a purchase popup chooses its panel.

namespace ShopPopup {
enum class E_TAB_TYPE { Unknown = -1, SPECIAL, DIAMOND, CARDDECK, POKERCHIP, ITEM, VIP, LUCKYBOX, MAX };
}
namespace LobbyRakeBackPopup {
enum class E_TAB_TYPE { INFO, HISTORY, REWARDINFO };
}
namespace PurchasePopup_KRV {
enum class E_POPUP_TYPE {
    Unknown = -1,
    ASK_DIAMOND_PURCHASE,
    DIAMOND_PURCHASE_SUCCESS,
    DIAMOND_PURCHASE_FAIL,
    ASK_CARDDECK_PURCHASE,
    CARDDECK_PURCHASE_SUCCESS,
    PURCHASE_FAIL,
    ASK_ITEM_PURCHASE,
    ITEM_PURCHASE_SUCCESS,
    ASK_POKERCHIP_PURCHASE,
    MAX
};
}
namespace PurchasePopup {
enum class E_POPUP_TYPE {
    Unknown = -1,
    DIAMOND_PURCHASE_SUCCESS,
    DIAMOND_PURCHASE_FAIL,
    ASK_GOLD_PURCHASE,
    GOLD_PURCHASE_SUCCESS,
    ASK_RP_PURCHASE,
    RP_PURCHASE_SUCCESS,
    RP_PURCHASE_FAIL,
    RP_INPUT_EMAIL,
    RP_CONFIRM_EMAIL,
    ASK_TICKET_PURCHASE,
    TICKET_PURCHASE_SUCCESS,
    PURCHASE_FAIL,
    MAX
};
}
namespace PurchasePopup_Special_KRV {
enum class E_POPUP_TYPE { Unknown = -1, SPECIAL_PURCHASE_SUCCESS, ASK_SPECIAL_PURCHASE, MAX };
}

}  // namespace ui::enums
