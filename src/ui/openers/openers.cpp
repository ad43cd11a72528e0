// The show operations that do more than fill a bag. These includes also put all rows into the program.
#include "app/data_manager.h"
#include "app/player_keys.h"
#include "app/process_role.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "engine/store/preferences.h"
#include "net/packets/game/players.h"
#include "platform_sdk/services/tracking_manager.h"
#include "studio/debug.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/stored_moments.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {

using app::DataManager;
using packets::_e_special_product_type;
using ShopTab = enums::ShopPopup::E_TAB_TYPE;

const Openers collect_achievements{
    Opener{PopupType::AchievementCollect, "Ranking/AchievementCollectPopup", key::Long("gcKey")},
    Opener{PopupType::AchievementCollect, "Ranking/AchievementCollectPopup",
           key::Boxed<RankAchievements>("rank_achievement_data")}};
const Openers collect_frames{Opener{PopupType::FrameCollect, "Ranking/FrameCollectPopup", key::Long("gcKey")},
                             Opener{PopupType::FrameCollect, "Ranking/FrameCollectPopup",
                                    key::Boxed<RankAchievements>("rank_achievement_data")}};

const Opener slot_help{PopupType::SlotHelpPopup, "SlotHelpPopup"};

const Opener lobby_shop{PopupType::LobbyShop, "Shop/popup_instantiate_fullscreen_LobbyShop_vip",
                        key::Number<ShopTab>("Type")};
const Opener ingame_shop{PopupType::IngameShop, "Shop/popup_instantiate_fullscreen_Shop",
                         key::Number<ShopTab>("Type")};

// One layout serves all four offers. Only the kind differs, and the type in the bag tells the
// popup which offer it shows.
auto OfferOpener(const PopupKind& kind) {
    return Opener{kind, "shop/SpecialOfferPopup", key::Number<OfferPopupType>("type"),
                  key::Boxed<std::shared_ptr<const packets::_s_popuplist_info>>("info")};
}
const auto starter = OfferOpener(PopupType::SpecialOffer_Starter);
const auto daily_bonus = OfferOpener(PopupType::SpecialOffer_DailyBonus);
const auto allin_guard = OfferOpener(PopupType::SpecialOffer_AllinGuard);
const auto package_event = OfferOpener(PopupType::SpecialOffer_PackageEvent);

// DailyBonus and DailyBonus2 share an opener, and only the type in the bag still separates them.
// The pointer leads to a constant of this file, so it stays valid and nobody has to free it. Other
// types give nullptr.
const decltype(starter)* FindOffer(OfferPopupType type) {
    switch (type) {
        case OfferPopupType::Starter:
            return &starter;
        case OfferPopupType::DailyBonus:
        case OfferPopupType::DailyBonus2:
            return &daily_bonus;
        case OfferPopupType::AllinGuard:
            return &allin_guard;
        case OfferPopupType::PackageEvent:
            return &package_event;
        default:
            return nullptr;
    }
}

}  // namespace

// --- Achievements

void ShowAchievementCollectPopup(int64_t gc_key) {
    // Frames or badges are enough here, while ShowFrameCollectPopup asks for frames alone. With
    // both lists empty the call does nothing.
    const auto data = DataManager::Instance();
    if (!data->list_AchievementFrameData.empty() || !data->list_AchievementBadgeData.empty())
        collect_achievements(gc_key);
}

void ShowAchievementCollectPopup(RankAchievements achievements) {
    collect_achievements(std::move(achievements));
}

void ShowFrameCollectPopup(int64_t gc_key) {
    if (!DataManager::Instance()->list_AchievementFrameData.empty()) collect_frames(gc_key);
}

void ShowFrameCollectPopup(RankAchievements achievements) {
    // Works on its own copy, so the caller's list stays whole. Levels 0, 2 and 0 leave one entry
    // and the popup opens; all at 0 leave none and it doesn't.
    std::erase_if(achievements, [](const auto& achievement) { return achievement.frame_lv == 0; });
    if (!achievements.empty()) collect_frames(std::move(achievements));
}

// --- Slot machines

void ShowSlotHelpPopup() {
    // Doesn't call slot_help but takes its kind and its bag, which has no keys, and opens them
    // through OpenPopupByAddressable.
    PopupManager::Instance()->OpenPopupByAddressable(slot_help.Kind(), slot_help.Bag());
}

// --- Tables

void ClosePopupIntoGameRoom() {
    const auto popups = PopupManager::Instance();
    // The list is closed only in the game room, and only if there is one. The broadcast toast goes
    // in every scene.
    if (const auto list = popups->GetInstantiatePopup(PopupType::MultiTablePopup);
        list && Host().Scene() == SceneType::GameRoom)
        list->ClosePopupImmediate();
    popups->ForceHideBroadcastToast();
}

// --- The shop

void ShowLobbyShopPopup(ShopTab tab) {
    PopupManager::Instance()->ClosePopup(PopupType::ProfilePopup);
    // Only both together count: with isBlock set on iOS, even a horizontal lobby gets the popup,
    // while on another platform it gets the shop page.
    const bool reviewed = app::ThisRun::isBlock && app::IsInIOS();
    if (app::ProcessRole::isLobbyHorizontal && !reviewed)
        ShowShopPage(tab);
    else
        lobby_shop(tab);
    orvane::TrackingManager::Tracking_shop_open_first();
}

void ShowIngameShopPopup(ShopTab tab) {
    // A child process leaves the shop to the lobby and returns here, so it neither closes its
    // profile popup nor tracks the opening.
    if (app::ProcessRole::IsChild()) return AskLobbyForShop(tab);
    PopupManager::Instance()->ClosePopup(PopupType::ProfilePopup);
    ingame_shop(tab);
    orvane::TrackingManager::Tracking_shop_open_first();
}

// --- Special offers

std::string SpecialOfferKey(OfferPopupType type, const Offer& product) {
    const auto kind = product ? product->product_type : _e_special_product_type{};
    std::string name;
    switch (type) {
        case OfferPopupType::Starter:
            // Order 3 gives show_starter3_kr. With no product, or an order outside 1 to 5, the
            // name stays empty and the key is the UID alone.
            if (product && product->type_order >= 1 && product->type_order <= 5)
                name = fmt::format("show_starter{}_kr", product->type_order);
            break;
        case OfferPopupType::DailyBonus:
        case OfferPopupType::DailyBonus2:
            if (kind == _e_special_product_type::daily_money) name = "show_daily_kr";
            if (kind == _e_special_product_type::premium_daily_reward) name = "show_daily2_kr";
            break;
        case OfferPopupType::AllinGuard:
            name = "show_allinguard_kr";
            break;
        case OfferPopupType::PackageEvent:
            name = "show_packageevent_kr";
            break;
        default:
            break;
    }
    // The UID at the end keeps the entries of several players on one device apart.
    return name + app::PlayerKeys::UID;
}

void ShowSpecialOfferPopup(OfferPopupType type, const packets::_s_popuplist_info& info) {
    // balance serves here as the number by which the offer's product is looked up.
    const Offer product = GetOfferItemInfo(int32_t(info.balance));
    // A package event goes on without a product. Every other type needs one, and stops here with a
    // log entry.
    if (!product && type != OfferPopupType::PackageEvent)
        return studio::QNDebug::Log("ShowSpecialOfferPopup", "productInfo null");
    const auto* const open = FindOffer(type);
    if (!open) return;

    const std::string key = SpecialOfferKey(type, product);
    // Without a stored entry the popup opens. With one, it stays hidden until that moment: for a
    // stored 12:00 it is skipped at 11:59 and opens at 12:00. An entry that gives no moment hides
    // it too.
    if (engine::StoredPreferences().Has(key)) {
        const std::optional<engine::UtcTime> hidden_until = StoredMoment(key);
        if (!hidden_until || app::GetCurrentUTCTime() < *hidden_until) return;
    }
    (*open)(type, std::make_shared<packets::_s_popuplist_info>(info));
}

}  // namespace ui
