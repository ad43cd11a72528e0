// The banners, and the line of notices below them.
#include "app/text/server_time.h"
#include "lobby/home/widgets/lobby_banner_controller.h"
#include "lobby/home/widgets/lobby_notice_banner.h"
#include "lobby/home/widgets/notice_panels.h"
#include "net/packets/lobby/tournament/lists.h"
#include "tests/harness/log/errors.h"
#include "tests/lobby/widgets/home_test.h"
#include "ui/popup/notice_line.h"

namespace lobby {
namespace {

// Holds one line of notices and puts a single notice into it for each check. GenerateNotics
// replaces what stood there, so Jackpot() and Tap() can be called several times in a test.
class NoticeTest : public HomeTest {
protected:
    // What detail means depends on the type: a game's number for AOF and BBJ, an article's number
    // for News, and a tournament's number for a Notice whose link is 2. Link and link type matter
    // to the plain Notice, and the other kinds leave them at 0.
    static _s_lobby_notice Notice(NoticeType type, int detail, int link = 0, int link_type = 0) {
        _s_lobby_notice notice;
        notice.notice_type = int(type);
        notice.notice_detaail = detail;
        notice.notice_text = "The house is open all night";
        notice.notice_text_link = link;
        notice.notice_text_link_type = link_type;
        return notice;
    }
    // What stands there once the server has told about the jackpots.
    std::string Jackpot(const _s_lobby_notice& notice, _e_si_no game, packets::int64 prize) {
        line->GenerateNotics({notice});
        world.StepFor(0.1);
        P_RingGame_Jackpot_Prize_Info_RES reply;
        // The wanted game comes second in the list. A line that simply took the first entry would
        // show 1.
        reply.accumulate_info_list = {{_e_si_no::none, 1}, {game, prize}};
        Receive(reply);
        world.StepFor(2);
        return TextOf("_textCount_jackpot");
    }
    std::string Tap(const _s_lobby_notice& notice) {
        line->GenerateNotics({notice});
        world.StepFor(0.1);
        Press("LobbyNoticeBanner");
        world.StepFor(0.1);
        return Opened();
    }
    engine::Ref<LobbyNoticeBanner> line = Build<LobbyNoticeBanner>();
};

TEST_F(NoticeTest, JackpotsComeInTheirCurrency) {
    // In the first currency the amount is shown in hundredths of what was sent, with the rest
    // dropped: 123,456,789 / 100 gives 1,234,567. The second currency is shown as it is.
    EXPECT_EQ(Jackpot(Notice(NoticeType::AOF, 104), _e_si_no::HO_AOF, 123'456'789), "1,234,567");
    EXPECT_EQ(Jackpot(Notice(NoticeType::AOF, 105), _e_si_no::HO_AOF_SECOND, 123'456'789), "123,456,789");
    EXPECT_EQ(Jackpot(Notice(NoticeType::BBJ, 106), _e_si_no::OM_SECOND, 5000), "5,000");
    // An empty jackpot is a dash and not a zero.
    EXPECT_EQ(Jackpot(Notice(NoticeType::BBJ, 102), _e_si_no::OM_NORMAL, 0), "-");
}

TEST_F(NoticeTest, EachJackpotIsAskedForWhenItIsSeen) {
    Connect();
    line->GenerateDefaultNotice();
    world.StepFor(5);
    // Sent() gives what has gone out since it was last asked. One request in the first five
    // seconds means that the notices still to come haven't asked yet.
    EXPECT_THAT(Sent(), ElementsAre("RingGame_Jackpot_Prize_Info_REQ"));
    world.StepFor(6);
    // Within six more seconds the line has moved on, and one further request has gone out.
    EXPECT_THAT(Sent(), ElementsAre("RingGame_Jackpot_Prize_Info_REQ"));
}

TEST_F(NoticeTest, ATapLeadsToWhatItSays) {
    // The list has a single article, number 9, and its title is what the line has to show for it.
    http.Answer("/news", R"({"result":0,"list":[{"nno":9,"title":"Cup won"}]})");
    EXPECT_EQ(Tap(Notice(NoticeType::AOF, 105)), "MultiTablePopup 3 7 1");
    EXPECT_EQ(Tap(Notice(NoticeType::BBJ, 101)), "MultiTablePopup 0 0 1");
    EXPECT_EQ(Tap(Notice(NoticeType::News, 9)), "NewsInfoPopup");
    EXPECT_TRUE(ShowsText("Cup won"));
    // Link 1 leads to a game list by the link type, here 104, and the detail 0 is handed on as the
    // last value.
    EXPECT_EQ(Tap(Notice(NoticeType::Notice, 0, 1, 104)), "MultiTablePopup 3 6 1 0");
    EXPECT_TRUE(ShowsText("The house is open all night"));
    // Connected only now, because the last notice opens no popup and is recognised by its request:
    // link 2 asks the server about tournament 57.
    Connect();
    EXPECT_EQ(Tap(Notice(NoticeType::Notice, 57, 2, 203)), "");
    EXPECT_THAT(Sent(), ElementsAre("MTT_Lobby_Banner_REQ"));
}

TEST_F(NoticeTest, NewsThatWaitForTheirTableLeaveTheLineAlone) {
    line->GenerateNotics({Notice(NoticeType::Notice, 0)});
    world.StepFor(0.1);
    // The last function answers whether the news may be shown yet. As it says no, the news has to
    // wait, and the line must keep the text that it had.
    ui::NoticeLine::Instance()->Tell(
        ui::PopupType::RankingNotice, [] {}, [] { return false; });
    world.StepFor(0.1);
    EXPECT_TRUE(ShowsText("The house is open all night"));
}

TEST_F(NoticeTest, WhatIsntKnownIsLeftOut) {
    harness::ExpectError("Unhandled NoticeType: 5");
    // The first has a type that isn't known: it is reported and gets no panel. The article does
    // get one, although there is no list of news so far, so one panel is left.
    line->GenerateNotics({Notice(NoticeType(5), 1), Notice(NoticeType::News, 8)});
    world.StepFor(0.1);
    EXPECT_EQ(line->GetObject().GetAllBelow<ItemPanel>().size(), 1u);
    http.Answer("/news", R"({"result":0,"list":[{"nno":9,"title":"Cup won"}]})");
    // Switching the line off and on makes it look at the news again, this time with an answer. The
    // list holds 9 and not 8, so the panel says that the article is gone.
    line->GetObject().SetActive(false);
    line->GetObject().SetActive(true);
    world.StepFor(0.1);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("home_news_gone")));
}

// --- Banners

class BannerTest : public HomeTest {
protected:
    // Valid from so many seconds on, for so many.
    static P_Banner_RES::banner_info Banner(int from, int to, packets::uint8 link_type = 2,
                                            const char* link = "102") {
        // Times are written as the server sends them, counted from the moment of the call. At
        // 12:00:00, Banner(-5, 50) is valid from 11:59:55 until 12:00:50.
        const auto at = [](int seconds) {
            return engine::DateText(app::GetCurrentUTCTime() + std::chrono::seconds(seconds),
                                    "yyyy-MM-dd HH:mm:ss");
        };
        P_Banner_RES::banner_info banner;
        banner.start_date = at(from);
        banner.end_date = at(to);
        banner.linktype = link_type;
        banner.link = link;
        return banner;
    }
    // Hands in the server's reply and gives the number of pages in the carousel, which is the
    // number of banners that were accepted. Each reply replaces the one before.
    size_t Count(std::initializer_list<P_Banner_RES::banner_info> banners) {
        P_Banner_RES reply;
        reply.banner_infos = banners;
        Receive(reply);
        world.StepFor(0.1);
        return banners_->GetObject().GetAllBelow<engine::SnappingCarousel>()[0]->PageCount();
    }
    std::string Tap(packets::uint8 link_type, const char* link) {
        // One valid banner alone, so that the name "ItemBanner" can mean no other.
        Count({Banner(-5, 50, link_type, link)});
        Press("ItemBanner");
        world.StepFor(0.1);
        return Opened();
    }
    // Built before the body of the constructor runs, and so before the clock is set there.
    engine::Ref<LobbyBannerController> banners_ = Build<LobbyBannerController>();
    BannerTest() {
        // A fixed time makes the dates of the banners the same in each run.
        world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2026-03-07 12:00:00")));
        world.StepFor(0.1);
    }
};

TEST_F(BannerTest, OnlyValidOnesAreShown) {
    P_Banner_RES::banner_info broken = Banner(-5, 50);
    broken.end_date = "soon";
    EXPECT_TRUE(Shows("_empty"));
    // Of these five, the second and third are over, the fourth begins in two seconds and the last
    // has an end that can't be read. That leaves one.
    EXPECT_EQ(Count({Banner(-5, 50), Banner(-5, -1), Banner(-5, 0), Banner(2, 50), broken}), 1u);
    EXPECT_FALSE(Shows("_empty"));
    EXPECT_FALSE(Shows("_controls"));
    // A banner that begins in this very second counts already. With two pages there is something
    // to turn, so the controls appear; with one they stay hidden.
    EXPECT_EQ(Count({Banner(-5, 50), Banner(0, 50)}), 2u);
    EXPECT_TRUE(Shows("_controls"));
    EXPECT_EQ(Count({}), 0u);
    EXPECT_TRUE(Shows("_empty"));
}

TEST_F(BannerTest, ATapLeadsToWhatItSays) {
    // The link type says how the text is to be read: 2 and 200 take a game's number, 11 a
    // tournament tag, 3 a tournament list and 1 a web address. "102" has to lead where the same
    // number leads in a link.
    EXPECT_EQ(Tap(2, "102"), "MultiTablePopup 1 1 0");
    EXPECT_EQ(Tap(11, "46"), "MTT_ListPopup 46");
    EXPECT_EQ(Tap(3, "0"), "MTT_ListPopup currency 0");
    EXPECT_EQ(Tap(200, "301"), "SlotListPopup");
    Tap(1, "https://news.test/cup");
    EXPECT_TRUE(web_view.Showing());
}

TEST_F(BannerTest, ThePictureIsInThePlayersLanguage) {
    engine::Picture picture(4, 2);
    http.Answer("-banner/", picture.EncodePng());
    P_Banner_RES::banner_info banner = Banner(-5, 50);
    // The English picture stands second on purpose: taking the first would load ko.png.
    banner.banner_image_infos = {{4, "ko.png"}, {1, "en.png"}};
    Count({banner});
    EXPECT_TRUE(http.Requests().back().url.ends_with("en.png"));
    // Only the Korean one remains. A picture in another language is better than none, so it is
    // loaded.
    banner.banner_image_infos.pop_back();
    Count({banner});
    EXPECT_TRUE(http.Requests().back().url.ends_with("ko.png"));
}

TEST_F(BannerTest, TheyAreAskedForAtMostEveryFiveMinutes) {
    Connect();
    banners_->RefreshBanner();
    banners_->RefreshBanner();
    // One second short of five minutes, so the third call mustn't ask either. The check after it
    // covers all three calls and expects a single request.
    world.StepFor(299);
    banners_->RefreshBanner();
    EXPECT_THAT(Sent(), ElementsAre("Banner_REQ"));
    // Now 301 seconds have passed since the request, and the next call may ask again.
    world.StepFor(2);
    banners_->RefreshBanner();
    EXPECT_THAT(Sent(), ElementsAre("Banner_REQ"));
}

TEST_F(BannerTest, ThePlayerCanStopThem) {
    Count({Banner(-5, 50), Banner(-5, 50)});
    const auto carousel = banners_->GetObject().GetBelow<engine::SnappingCarousel>();
    Press("_imagePlay");
    // Much longer than the seven seconds in which a running carousel turns a page, as seen below,
    // so page 0 means that it really stands still.
    world.StepFor(20);
    EXPECT_EQ(carousel->Page(), 0);
    Press("_imagePlay");
    world.StepFor(7);
    EXPECT_EQ(carousel->Page(), 1);
}

}  // namespace
}  // namespace lobby
