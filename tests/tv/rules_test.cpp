/*
 * Checks how replies are arranged as pages and the player's own replies arrive, how titles and
 * film times are shortened to text, and which mark and date a news item shows. The reply tests
 * build their input with Written and compare the whole list with the single line that Shown makes
 * of it, so order, nesting and folding are checked at once. These need no screen. The news test
 * enters the lobby first, because its layout is built below the popup controller.
 */
#include "engine/ui/layout.h"
#include "net/packets/web/news.h"
#include "tests/harness/play_test.h"
#include "tv/model/reply_threads.h"
#include "tv/model/video_links.h"
#include "tv/news/news_when.h"
#include "tv/player/video_player_progress.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace tv {
namespace {

// Level 1 heads a thread and level 2 answers in it. The thread number ties the two together,
// whatever their own numbers are.
packets::KRVTV_REPLY_Info Written(int32 number, int32 thread, int32 level) {
    packets::KRVTV_REPLY_Info info;
    info.cno = number;
    info.lv = thread;
    info.comment_lv = level;
    return info;
}

// A row that answers another gets a dash and a head gets a space: " 10-11 20" is 10 with the
// answer 11, followed by 20.
std::string Shown(const ReplyThreads& threads) {
    std::string text;
    for (int row = 0; row < threads.Rows(); ++row) {
        const ReplyThreads::Row found = threads.Find(row);
        text += (found.is_child ? "-" : " ") + std::to_string(found.reply->info.cno);
    }
    return text;
}

TEST(ReplyThreadsTest, LaterPagesJoinByTheKindOfVideo) {
    const ReplyThreads::Page first{Written(10, 1, 1), Written(11, 1, 2), Written(12, 9, 2),
                                   Written(20, 2, 1)};
    const ReplyThreads::Page second{Written(20, 2, 1), Written(13, 1, 2), Written(14, 1, 2),
                                    Written(30, 3, 1)};
    const ReplyThreads::Page answers_only{Written(15, 1, 2), Written(20, 2, 1)};

    ReplyThreads videos(VideoKind::Tv);
    videos.Add(first);
    EXPECT_EQ(Shown(videos), " 10-11 20");  // 12 belongs to a thread that isn't here
    // A click on the head in row 0 folds its thread, and 11 goes out of the list.
    videos.OnExpandClicked(0);
    EXPECT_EQ(Shown(videos), " 10 20");
    // The one head on this page is known already, so the page changes nothing. Its answer 15 is
    // missing from the unfolded list below, too.
    videos.Add(answers_only);
    EXPECT_EQ(Shown(videos), " 10 20");
    // The new head 30 lets this page in. The thread unfolds, 20 isn't repeated, and the answers go
    // right below their head one after the other: 13 first, then 14 above it.
    videos.Add(second);
    EXPECT_EQ(Shown(videos), " 10-14-13-11 20 30");

    // With the other kind the same pages are simply appended: the first thread stays folded and 20
    // stands there twice.
    ReplyThreads finals(VideoKind::Final);
    finals.Add(first);
    finals.OnExpandClicked(0);
    finals.Add(second);
    EXPECT_EQ(Shown(finals), " 10 20 20 30");
}

TEST(ReplyThreadsTest, OwnRepliesStandFirst) {
    ReplyThreads threads;
    threads.Add({Written(10, 1, 1), Written(11, 1, 2)});
    // The second argument is the number of the reply that is answered. With 0 the reply becomes a
    // head at the very top, with 10 it goes right below 10 and above 11, and with 999, which isn't
    // there, it is dropped.
    threads.AddOwn(Written(50, 0, 1), 0);
    threads.AddOwn(Written(51, 0, 2), 10);
    threads.AddOwn(Written(52, 0, 2), 999);
    EXPECT_EQ(Shown(threads), " 50 10-51-11");
}

TEST(VideoTextsTest, TitlesAndTimes) {
    std::string sixty;
    for (int i = 0; i < 60; ++i) sixty += "한";
    // The limit counts characters, not bytes: sixty of these take 180 bytes in UTF-8 and stay
    // whole. The sixty-first is replaced by dots.
    EXPECT_EQ(ShortTitle(sixty), sixty);
    EXPECT_EQ(ShortTitle(sixty + "글"), sixty + "...");
    // The fraction is cut off, not rounded: 187 seconds are 3 minutes and 7 seconds. 93,600
    // seconds are one day and 2 hours, and the day stands before a dot.
    EXPECT_EQ(FilmTime(187.9), "00:03:07");
    EXPECT_EQ(FilmTime(93'600), "1.02:00:00");
}

class NewsWhenTest : public harness::PlayTest {};

TEST_F(NewsWhenTest, SaysWhatCounts) {
    EnterLobby();
    const auto when =
        engine::Layouts::Build<NewsWhen>(ui::PopupManager::Instance()->GetPopupController()->GetObject());
    // Looks a text up by the name of its object and gives "-" where none is found, which the cases
    // below use for a missing mark.
    const auto text = [&](const char* name) -> std::string {
        const auto texts = when->GetObject().GetAllBelow<engine::Text>();
        for (const auto& one : texts)
            if (one->GetObject().Name() == name) return one->Get();
        return "-";
    };
    struct Case {
        int32 type;
        const char* period;
        int32 status;
        const char* registration;
        const char *in_list, *in_article;
    };
    constexpr const char* kPeriod = "2024-01-05~2024-02-01";
    // One object shows all the cases in turn, so each must replace what the last one left. The
    // list and the article can differ: type 3 with an open registration says so in the list, but
    // "Now" in the article. Type 5 has no date even where a period is given.
    for (const Case& c :
         {Case{1, kPeriod, 2, "", "Now", "Now"}, Case{3, kPeriod, 2, kPeriod, "Registration", "Now"},
          Case{4, kPeriod, 0, kPeriod, "Registration", "Registration"},
          Case{5, kPeriod, 3, kPeriod, "Over", "Over"}, Case{5, "", 1, "", "-", "Soon"},
          Case{1, kPeriod, 0, "", "-", "-"}}) {
        packets::KRV_NEWS_Info news;
        news.p_type = c.type;
        news.p_date = c.period;
        news.p_status = c.status;
        news.reg_date = c.registration;
        when->ShowInList(news);
        EXPECT_EQ(text("_mark"), c.in_list) << c.type << c.status;
        // Without a date or a mark, the row gives way to the title.
        EXPECT_EQ(when->GetObject().Active(), c.type != 5 || c.in_list != std::string_view("-"));
        when->ShowInArticle(news);
        EXPECT_EQ(text("_mark"), c.in_article) << c.type << c.status;
        EXPECT_EQ(text("_date") != "-", c.type != 5);
    }
}

}  // namespace
}  // namespace tv
