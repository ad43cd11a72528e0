/*
 * Opens popups through the Show functions and checks which kind appears, which layout path it gets
 * and what its parameter bag holds, or that nothing appears at all. The tests read the bag back
 * from the popup that is open, so they must look before closing it. Scene, process role, stored
 * moments, UTC clock and shop data decide the outcome, and each test sets those it needs before it
 * calls. Closing and loading go on over time, so the world has to be stepped before a test may
 * count on their result.
 */
#include "app/player_keys.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "engine/base/files.h"
#include "engine/content/background.h"
#include "engine/content/content_packs.h"
#include "engine/store/preferences.h"
#include "net/packets/game/players.h"
#include "tests/commands/command_test.h"
#include "tests/harness/log/errors.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/stored_moments.h"
#include "ui/openers/tables.h"

namespace ui {
namespace {

using packets::_e_special_product_type;
using packets::_s_shop_special_product_info;
using ShopTab = enums::ShopPopup::E_TAB_TYPE;

class OpenersTest : public commands::CommandTest {
protected:
    OpenersTest() {
        // Stored moments decide whether an offer or the day's news may show, so what an earlier
        // test stored has to go first.
        engine::StoredPreferences().DeleteAll();
        // The id ends up in the names of stored moments: the offer test below writes keys such as
        // "show_daily_kru7" itself and must match them.
        app::PlayerKeys::UID = "u7";
        // A fixed time keeps the results independent of the machine's clock; tests that need
        // another moment move it from here.
        world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2024-05-05 12:00")));
    }

    bool IsOpen(const PopupKind& kind) { return bool(Popups().GetInstantiatePopup(kind)); }
    // Gives an empty bag when no such popup is open, so a popup that failed to open shows up as a
    // wrong value in the expectation and not as a null dereference.
    studio::QNVariant BagOf(const PopupKind& kind) {
        const auto popup = Popups().GetInstantiatePopup(kind);
        return popup ? popup->GetParam() : studio::QNVariant();
    }
    std::string PathOf(const PopupKind& kind) { return BagOf(kind).GetString("Object_path"); }
};

TEST_F(OpenersTest, ThePathFollowsThePlayersPlace) {
    const struct {
        std::function<void()> show;
        const PopupKind& kind;
        SceneType where;
        std::string there, elsewhere;
    } rows[] = {
        {[] { ShowBlockPopup(BlockType::Club, 3, "2024-05-05", true); }, PopupType::Block, SceneType::Slot,
         "popup_instantiate_layer_Block_Popup_slot", "popup_instantiate_layer_Block_Popup"},
        {[] { ShowTournamentEnterPopup("Sunday", 1); }, PopupType::TournamentEnter, SceneType::Slot,
         "Tournament/popup_instantiate_layer_SlotTournamentStartPopup",
         "Tournament/popup_instantiate_layer_TournamentStartPopup"},
        {[] { ShowMultiTablePopup(1, 2, 0, true, ""); }, PopupType::MultiTablePopup, SceneType::GameRoom,
         "MultiTablePopup_InGame", "MultiTablePopup"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.kind.name);
        // Each row runs in its special scene first and then in the lobby. Block, for instance,
        // must get the path ending in "_slot" in Slot and the plain one in Lobby.
        for (const SceneType place : {row.where, SceneType::Lobby}) {
            scene = place;
            row.show();
            EXPECT_EQ(PathOf(row.kind), place == row.where ? row.there : row.elsewhere);
            // The flag belongs to the game room, not to the special place of the row: both Slot
            // rows expect false twice, the MultiTablePopup row true and then false.
            EXPECT_EQ(BagOf(row.kind).GetFlag("isInGamePopup"), place == SceneType::GameRoom);
            Popups().ClosePopup(row.kind);
            // Closing takes time. Without this second the next opening would meet the popup that
            // is still on its way out.
            world.StepFor(1);
        }
    }
    // The scene is still Lobby from the last pass of the loop, so the "_ingame" path has to come
    // from the arguments and not from the place.
    ShowSharkRoadMissionDayStartPopup(4, true);
    EXPECT_EQ(PathOf(PopupType::SharkRoadMissionDayStartPopup),
              "Mission/Shark/SharkRoadDayStartPopup_ingame");
}

TEST_F(OpenersTest, OddArgumentsArriveAsThePopupsReadThem) {
    ShowRankingListPopup(true, false, enums::PubPopup::RANK_TOGGLE_TYPE::TOURNAMENT);
    EXPECT_EQ(BagOf(PopupType::PubPopup).GetInt("type"), 2);
    // The arguments true, false arrive as israke 0 and isevent 1, so the numbers can't be read off
    // the arguments in their order.
    EXPECT_EQ(BagOf(PopupType::PubPopup).GetInt("israke"), 0);
    EXPECT_EQ(BagOf(PopupType::PubPopup).GetInt("isevent"), 1);
    ShowMultiTablePopup(1, 2, 0, true, "");
    EXPECT_EQ(BagOf(PopupType::MultiTablePopup).GetInt("isFocused"), 1);
    ShowLiveEventInfoPopup(12, "", "", "", 0);
    EXPECT_EQ(BagOf(PopupType::LiveEventInfo).GetInt("eventNo"), 12);
    // The call ends with 0, yet eventNo2 isn't 0: it repeats the 12 of eventNo.
    EXPECT_EQ(BagOf(PopupType::LiveEventInfo).GetInt("eventNo2"), 12);

    ShowTournamentConfirmPopup(1, 55, "Sunday", true, 900);
    const auto bag = BagOf(PopupType::MTT_ConfirmPopup);
    EXPECT_EQ(bag.GetInt("tour_no"), 55);
    EXPECT_EQ(bag.GetInt("tour_time"), 900);
    EXPECT_TRUE(bag.GetFlag("isLimit"));
    packets::_s_club_list_info club;
    club.name = "Club night";
    club.time = 7;
    // The overload that takes a club record opens Tournament_Confirm, while the one above opens
    // MTT_ConfirmPopup. The name comes out of the record.
    ShowTournamentConfirmPopup(1, 3, std::make_shared<packets::_s_club_list_info>(club), false);
    EXPECT_EQ(BagOf(PopupType::Tournament_Confirm).GetString("tour_name"), "Club night");

    // One kind: the second bag takes the place of the first.
    ShowAskGoldPurchasePopup(enums::PurchasePopup::E_POPUP_TYPE::ASK_GOLD_PURCHASE, 1, 20, 300);
    ShowPurchasePopup(enums::PurchasePopup_KRV::E_POPUP_TYPE::PURCHASE_FAIL);
    EXPECT_EQ(BagOf(PopupType::Purchase).GetInt("popupType"), 5);
    EXPECT_FALSE(BagOf(PopupType::Purchase).IsExistKey("gold"));
}

TEST_F(OpenersTest, TheSlotHelpOpensOnlyWithItsContent) {
    // Background work now runs on the main thread, so stepping the world carries it on and the
    // test decides when it is done. It must be switched back at the end.
    engine::KeepBackgroundOnMain(true);
    const engine::TempFolder source, loaded;
    engine::WriteFile(source.Path() / "packs.csv", "label,path\nSlotHelpPopup,paytable.txt\n");
    engine::WriteFile(source.Path() / "paytable.txt", "777");
    engine::ContentPacks& packs = engine::ContentPacks::Shared();
    // The shared packs are swapped for ones that read from one temporary folder and load into the
    // other. The usual ones are kept, because later tests use the same shared object.
    const engine::ContentPacks usual = std::exchange(packs, {source.Path(), loaded.Path()});
    packs.SetUp([](bool) {});
    world.StepFor(0.1);

    // The file goes after the set-up, so the label SlotHelpPopup is known but its content can't be
    // fetched. The request must then end in the expected error and no popup.
    std::filesystem::remove(source.Path() / "paytable.txt");
    harness::ExpectError("paytable.txt: can't be read");
    ShowSlotHelpPopup();
    world.StepFor(0.1);
    EXPECT_FALSE(IsOpen(PopupType::SlotHelpPopup));

    engine::WriteFile(source.Path() / "paytable.txt", "777");
    // Both requests come before any step, so the second finds the first still loading.
    ShowSlotHelpPopup();
    ShowSlotHelpPopup();
    EXPECT_FALSE(IsOpen(PopupType::SlotHelpPopup));
    world.StepFor(0.1);
    EXPECT_TRUE(std::filesystem::exists(loaded.Path() / "paytable.txt"));
    EXPECT_EQ(PathOf(PopupType::SlotHelpPopup), "SlotHelpPopup");
    // One close has to empty the screen; a second popup from the second request would still be
    // there afterwards.
    Popups().ClosePopup(PopupType::SlotHelpPopup);
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup()) << "two requests make one popup";
    packs = usual;
    engine::KeepBackgroundOnMain(false);
}

TEST_F(OpenersTest, NothingOpensWithoutSomethingToCollect) {
    ShowAchievementCollectPopup(0);
    ShowFrameCollectPopup(0);
    // Neither record has a frame_lv, so no frame is left to collect.
    ShowFrameCollectPopup(RankAchievements{{.achievement_no = 1}, {.achievement_no = 2}});
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());

    // Indexing alone inserts a default record under key 0. That is enough for the achievement
    // popup, while the frame popup still finds nothing to show.
    Data().list_AchievementBadgeData[0];
    ShowFrameCollectPopup(0);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
    ShowAchievementCollectPopup(0);
    EXPECT_TRUE(IsOpen(PopupType::AchievementCollect));

    ShowFrameCollectPopup(RankAchievements{{.achievement_no = 1}, {.achievement_no = 2, .frame_lv = 3}});
    const auto bag = BagOf(PopupType::FrameCollect);
    const auto* const frames = bag.GetObject<RankAchievements>("rank_achievement_data");
    ASSERT_TRUE(frames);
    // Of the two records only number 2, with frame_lv 3, may reach the popup; the other is
    // filtered out before the bag is made.
    ASSERT_EQ(frames->size(), 1u);
    EXPECT_EQ(frames->front().achievement_no, 2);
}

TEST_F(OpenersTest, AnOfferStaysHiddenAsLongAsThePlayerAsked) {
    _s_shop_special_product_info product;
    product.product_num = 9;
    // Catches product by reference, so the loop below changes what is on sale by writing to it.
    // Each lookup hands out a fresh copy, and any number but 9 finds nothing.
    const auto shop = GetOfferItemInfo.Replace([&](int32_t number) {
        return number == product.product_num ? std::make_shared<const _s_shop_special_product_info>(product)
                                             : nullptr;
    });
    // Tells whether the offer opened and clears it away again, so that every question starts from
    // an empty screen.
    const auto opens = [&](OfferPopupType type, const PopupKind& kind, int64_t number = 9) {
        ShowSpecialOfferPopup(type, {.balance = number});
        const bool open = IsOpen(kind);
        if (open) Popups().ClosePopup(kind);
        world.StepFor(1);
        return open;
    };
    const struct {
        OfferPopupType type;
        const PopupKind& kind;
        _e_special_product_type product;
        uint8_t order;
        const char* key;
    } rows[] = {{OfferPopupType::Starter, PopupType::SpecialOffer_Starter,
                 _e_special_product_type::first_purchase, 2, "show_starter2_kru7"},
                {OfferPopupType::Starter, PopupType::SpecialOffer_Starter,
                 _e_special_product_type::first_purchase, 7, "u7"},
                {OfferPopupType::DailyBonus, PopupType::SpecialOffer_DailyBonus,
                 _e_special_product_type::daily_money, 0, "show_daily_kru7"},
                {OfferPopupType::DailyBonus2, PopupType::SpecialOffer_DailyBonus,
                 _e_special_product_type::premium_daily_reward, 0, "show_daily2_kru7"},
                {OfferPopupType::AllinGuard, PopupType::SpecialOffer_AllinGuard,
                 _e_special_product_type::allin_guard, 0, "show_allinguard_kru7"},
                {OfferPopupType::PackageEvent, PopupType::SpecialOffer_PackageEvent,
                 _e_special_product_type::package_event, 0, "show_packageevent_kru7"}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.key);
        product.product_type = row.product;
        product.type_order = row.order;
        EXPECT_TRUE(opens(row.type, row.kind));
        StoreMoment(row.key, app::GetCurrentUTCTime() + std::chrono::hours(1));
        EXPECT_FALSE(opens(row.type, row.kind));
        // The stored moment was an hour ahead of an earlier now, so an hour from the present now
        // has reached it and the offer may show again.
        world.clock.SetUtcTicks(engine::TicksSinceYear1(app::GetCurrentUTCTime() + std::chrono::hours(1)));
        EXPECT_TRUE(opens(row.type, row.kind));
    }
    // The moment stored for this offer in the loop has passed by now, so the unknown number 10 is
    // what keeps it shut. The package event below opens even without a product.
    EXPECT_FALSE(opens(OfferPopupType::AllinGuard, PopupType::SpecialOffer_AllinGuard, 10)) << "not sold";
    EXPECT_TRUE(opens(OfferPopupType::PackageEvent, PopupType::SpecialOffer_PackageEvent, 10));
    ShowSpecialOfferPopup(OfferPopupType::SharkRoad, {.balance = 9});
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

TEST_F(OpenersTest, TheShopOpensWhereThePlayerIs) {
    commands::Names opened;
    // Both hooks just note the tab they were asked for, so the test sees which way a request took
    // without a real page or lobby.
    const auto page = ShowShopPage.Replace(
        [&](ShopTab tab) { opened.push_back("page " + std::to_string(int(tab))); });
    const auto lobby = AskLobbyForShop.Replace(
        [&](ShopTab tab) { opened.push_back("lobby " + std::to_string(int(tab))); });
    ShowProfilePopup(enums::ProfilePopup::E_SCENE_TYPE::Lobby, 0);
    ShowLobbyShopPopup(ShopTab::POKERCHIP);
    EXPECT_EQ(BagOf(PopupType::LobbyShop).GetInt("Type"), 3);
    world.StepFor(1);
    // The profile popup was open first; opening the shop has to send it away.
    EXPECT_FALSE(IsOpen(PopupType::ProfilePopup));
    Popups().ClosePopup(PopupType::LobbyShop);
    world.StepFor(1);

    app::ProcessRole::Set(session::Role::lobby);
    // In a horizontal lobby the shop is a page, so the call ends in ShowShopPage with tab 1 and
    // opens no popup.
    app::ProcessRole::isLobbyHorizontal = true;
    ShowLobbyShopPopup(ShopTab::DIAMOND);
    EXPECT_FALSE(IsOpen(PopupType::LobbyShop));
    // A table's process passes the request on to the lobby, which is noted as "lobby 4".
    app::ProcessRole::Set(session::Role::table);
    ShowIngameShopPopup(ShopTab::ITEM);
    EXPECT_FALSE(IsOpen(PopupType::IngameShop));
    EXPECT_THAT(opened, testing::ElementsAre("page 1", "lobby 4"));
}

TEST_F(OpenersTest, ADayIsOneDateNotADayOfAnyYear) {
    // Every call asks for the same key and leaves its date behind, so each answer depends on the
    // call before and the order below matters.
    const auto at = [&](const char* date) {
        world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate(date)));
        return IsFirstToday("news");
    };
    EXPECT_TRUE(at("2023-03-01 08:00"));
    EXPECT_FALSE(at("2023-03-01 23:59"));
    // 2024-02-29 is day 60 of its year (31 + 29), and so is 2023-03-01 (31 + 28 + 1). Comparing
    // days of the year would wrongly find the same day; the two dates after it are day 60 as well.
    EXPECT_TRUE(at("2024-02-29 23:59"));
    EXPECT_TRUE(at("2025-03-01 08:00"));
    EXPECT_TRUE(at("2026-03-01 08:00"));
}

}  // namespace
}  // namespace ui
