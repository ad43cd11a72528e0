/*
 * Feeds the lobby's carousels with scripted server replies and checks what their panels then show.
 * A test states a reply with Scenario first, then has Main() ask for the data again, and waits
 * before it reads the screen, because the answer arrives as time passes. Other tests push a packet
 * straight in, press buttons or call the text and link helpers directly. Two small helpers serve
 * the tests: one finds the paged part of a given carousel, the other puts entries into the shop
 * list.
 */
#include "pc/lobby/carousels/carousels.h"

#include "app/game_setting_manager.h"
#include "app/web_page.h"
#include "lobby/home/widgets/sample_packets.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/shop.h"
#include "pc/lobby/carousels/panels.h"
#include "pc/lobby/carousels/shop_panel.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "tests/pc/shell/shell_test.h"
#include "tv/model/video_links.h"
#include "ui/openers/rewards.h"

namespace pc {
namespace {

class CarouselsTest : public ShellTest {
protected:
    // Goes down twice, from the lobby to the carousel and from there to its paged part. Both
    // results are used unchecked, so the carousel must already exist.
    template <class Carousel>
    static engine::SnappingCarousel& PagesOf() {
        return *Below<Carousel>().GetObject().template GetBelow<engine::SnappingCarousel>();
    }
    // The entries go unchanged between the brackets of a JSON array, so they are objects joined by
    // commas, and an empty string makes an empty list. The reply has to be set before the refresh
    // that asks for it.
    void Advertise(const std::string& entries) {
        Scenario(R"(reply Get_User_Shop_PC_List always {"list_data": [)" + entries + "]}");
        Main().RefreshShopInfo();
    }
};

TEST_F(CarouselsTest, TheNumberOfEntriesDecidesOnPanelsDotsAndSwiping) {
    const std::string deck = R"({"shop_type": 3, "product_id": "deck_midnight"})";
    // Two entries give four panels but still two dots, so the panel count is not the entry count.
    // A single entry gives one panel.
    const struct {
        std::string entries;
        int panels, dots;
    } kCases[] = {{deck + "," + deck, 4, 2}, {deck, 1, 1}, {"", 0, 0}};
    for (const auto& [entries, panels, dots] : kCases) {
        Advertise(entries);
        Main().GetBottomShopInfo();  // a second answer takes the first one's place
        Wait(0.5);
        EXPECT_EQ(PagesOf<PCLobbyShop>().PageCount(), panels);
        EXPECT_EQ(PagesOf<PCLobbyShop>().DotCount(), dots);
        // Exactly one panel turns swiping off. An empty carousel is expected to take input still.
        EXPECT_EQ(PagesOf<PCLobbyShop>().TakesInput(), panels != 1);
        EXPECT_EQ(Screen().ShowsText("No offers right now."), panels == 0);
    }
}

TEST_F(CarouselsTest, AnOfferWaitsForItsProductAndReloadsOnceWhenItHasRunOut) {
    // The entry names a product that has not arrived yet, and its end lies in the past, so it has
    // run out as soon as it can be shown.
    Advertise(R"({"shop_type": 1, "product_id": "late", "expire_dt": "2001-01-01 00:00:00"})");
    Wait(2);
    packets::P_Get_Shop_Special_List_RES offers;
    offers.list_data_special = {{.name = "Comeback",
                                 .price = 123'405,
                                 .product_id = "late",
                                 .product_type = packets::_e_special_product_type::allin_offer}};
    lobby::Arrive(offers);
    const auto asked = [this] {
        return Sandbox().parts.Get<sandbox::Asked>().Times<packets::P_Get_User_Shop_PC_List_REQ>();
    };
    // Read after the waiting above, so that the request made by Advertise does not count.
    const int before = asked();
    // Long enough for a second reload to show, should an offer that has run out keep asking.
    Wait(20);
    EXPECT_EQ(asked(), before + 1);
    // The price is in hundredths: 123405 becomes $1,234.05.
    EXPECT_EQ(TextOf("_Text_price"), "$1,234.05");
    EXPECT_EQ(TextOf("_Text_time"), "0 sec");
    // From a day on the text has days and hours, 29 h being 1 d and 5 h. Below that it is a clock:
    // 7384 s is 02:03:04.
    EXPECT_EQ(RemainingTimeText(29 * 3600), "1d 5h");
    EXPECT_EQ(RemainingTimeText(2 * 3600 + 3 * 60 + 4), "02:03:04");
}

TEST_F(CarouselsTest, PanelsLeadToTheirPagesAndFollowTheLanguage) {
    app::GameSettingManager::Instance()->SetLanguage(app::Language::KO);
    engine::Terms::SetLanguage("KO");
    EXPECT_TRUE(Screen().ShowsText("스타터 팩"));
    Wait(1);
    Shot("korean");
    // This is a reference to the page's bag, not a copy, so it can be taken before the click that
    // fills it.
    const studio::QNVariant& bag = NextBagOfTableList();
    PagesOf<PCLobbyTourny>().PageAt(2)->Get<ItemPCbottomTourny>()->OnClickTourny();
    EXPECT_EQ(bag.GetInt("tournamentID"), 9003);
}

TEST_F(CarouselsTest, GoldMissionsCountInWholeGold) {
    // The amounts are in hundredths of a gold and are cut, not rounded: 123456 is 1,234.56 and
    // shows as 1,234.
    Scenario(
        R"(reply Get_User_Mission_PC_List always {"list_data": [{"type": 1, "rule": 1, )"
        R"("mission_number": 1005, "property1": 500000, "clear_count": 500000, "current_count": 123456}]})");
    Main().RefreshMissionInfo();
    Wait(0.5);
    EXPECT_EQ(TextOf("_TextCount"), "1,234/5,000");
}

TEST_F(CarouselsTest, WatchedVideosCompleteTheirMission) {
    // Asks the popup manager afresh at each call, so the same check serves before and after the
    // mission is done.
    const auto told = [] {
        return ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MissionAchievePopup);
    };
    Press("_playButton");
    Wait(0.5);
    EXPECT_FALSE(told());
    Press("_playButton");
    Wait(0.5);
    EXPECT_TRUE(told());
}

TEST_F(CarouselsTest, OnlyWebPagesAreOpenedAndOnlyPlainIdsMakeAnAddress) {
    EXPECT_TRUE(app::OpenWebPage("https://videos.example/watch"));
    for (const char* link : {"file:///etc/passwd", "mailto:a@b.example", ""})
        EXPECT_FALSE(app::OpenWebPage(link)) << link;
    // The id comes from the v parameter wherever it stands in the query, or else from the path. An
    // id with characters such as % or a dot gives an empty string, as does a link without one.
    const std::pair<const char*, const char*> kCases[] = {
        {"https://v.example/watch?t=3&v=abc-DEF_123&x=1", "abc-DEF_123"},
        {"https://v.example/embed/abc-DEF_123?t=3", "abc-DEF_123"},
        {"https://v.example/watch?v=..%2f..%2fa", ""},
        {"https://v.example/", ""}};
    for (const auto& [link, id] : kCases) EXPECT_EQ(tv::VideoIdOf(link), id) << link;
}

}  // namespace
}  // namespace pc
