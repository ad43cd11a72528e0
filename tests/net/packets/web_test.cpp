/*
 * Checks the JSON exchanged with the web services and the stored list of news already seen.
 * WebRecords installs a fixed user, from which requests and own comments fill in their user
 * members, and compares whole JSON texts or single members of parsed replies. SeenNews runs
 * NewsManager on a preferences file of its own and looks at the stored text after the calls.
 */
#include <gtest/gtest.h>

#include "net/packets/core/json.h"
#include "net/packets/core/log_text.h"
#include "net/packets/web/jackpots.h"
#include "net/packets/web/news_seen.h"
#include "net/packets/web/rankings.h"
#include "net/packets/web/videos.h"

namespace packets {
namespace {

class WebRecords : public testing::Test {
protected:
    WebRecords() {
        WebUser::source = [] {
            return WebUser{.userNo = 1001, .loginSessionKey = "k", .name = "Ann", .avatar = "a1", .lang = 3};
        };
    }
    // The source is static and outlives the fixture, so it is cleared here to keep this user out
    // of other tests.
    ~WebRecords() override { WebUser::source = nullptr; }
};

TEST_F(WebRecords, RequestsListTheirMembersInTheServicesOrder) {
    // The whole text is compared, so a moved, renamed or added member fails. The caller sets only
    // tagNo and page; the user, key and language come from the source, and p and page_rows from
    // the record.
    EXPECT_EQ(ToJsonText(KRVTV_LIST_REQ{.tagNo = 2, .page = 1}),
              R"({"p":1,"tagNo":2,"userNo":1001,"page_rows":20,"page":1,"lang":3,"title":"",)"
              R"("loginSessionKey":"k"})");
    EXPECT_EQ(ToJsonText(KRVTUTORIAL_REPLY_REQ{.vno = 5, .ctype = 6, .comment = "\"é\""}),
              R"({"p":21,"userNo":1001,"vno":5,"ctype":6,"comment":"\"é\"","loginSessionKey":"k"})");
    EXPECT_EQ(ToJsonText(KRV_BBJ_JACKPOT_USER_LIST_REQ{.si_no = 104}),
              R"({"p":3,"userNo":1001,"loginSessionKey":"k","si_no":104,"page_rows":0,"page":0,)"
              R"("search_type":0,"site":1})");
    EXPECT_EQ(ToJsonText(KRV_RANKING_HISTORYLIST_REQ{.rankType = 1, .dateType = 2, .channelType = 3}),
              R"({"p":4,"userNo":1001,"rankType":1,"dateType":2,"channelType":3,"platform":11,)"
              R"("loginSessionKey":"k"})");
    // The log text must leave out the session key. The search includes the quotes, so a letter k
    // inside a name does not count.
    EXPECT_EQ(LogText(KRVTV_SHOW_REQ()).find("\"k\""), std::string::npos);
}

TEST_F(WebRecords, RepliesKeepDefaultsForWhatIsMissing) {
    // Member names are matched by case: the empty "List" must not replace the filled "list". The
    // unknown "x" does no harm.
    const auto reply = FromJson<KRV_BBJ_JACKPOT_USER_LIST_RES>(
        engine::Json::parse(R"({"result":0,"list":[{"no":1,"country":"kr","reward_other":9}],"List":[],)"
                            R"("x":1})"));
    ASSERT_TRUE(reply);
    ASSERT_EQ(reply->list.size(), 1u);
    EXPECT_EQ(reply->list[0].country, "kr");
    EXPECT_EQ(reply->list[0].reward_other, 9);
    EXPECT_EQ(reply->list[0].max_player, 0);

    // An empty object still gives a record, and its result is -1, so a missing result can't pass
    // for 0.
    EXPECT_EQ(FromJson<KRV_RANKING_HISTORYLIST_RES>(engine::Json::object())->result, -1);
}

// Forms answer numbers as text, and the reverse, as it suits them.
TEST_F(WebRecords, LooseOnesReadWhatFormsSend) {
    // The point is 2^53 + 1, which a double can't hold, so going through one would give
    // 9007199254740992. Text that is no number becomes 0, and a null does not spoil the rest.
    const auto player = FromLooseJson<KRV_RANKING_PLAYER>(
        engine::Json::parse(R"({"rank":"7","nick":12,"point":"9007199254740993","uno":"x","img":null})"));
    EXPECT_EQ(player.rank, 7);
    EXPECT_EQ(player.nick, "12");
    EXPECT_EQ(player.point, 9007199254740993);
    EXPECT_EQ(player.uno, 0);
    // The bare 2 is not an object but still takes up a place in the list.
    EXPECT_EQ(
        FromLooseJson<KRV_RANKING_PLAYER_RES>(engine::Json::parse(R"({"list":[{"rank":1},2]})")).list.size(),
        2u);
}

// The two services write the same flag in different ways.
TEST_F(WebRecords, OwnCommentLooksLikeOneFromTheService) {
    // Month and day are written without leading zeros, as 2025-3-5.
    const engine::LocalTime posted = std::chrono::local_days(std::chrono::year(2025) / 3 / 5);
    EXPECT_EQ(ToJsonText(KRVTV_REPLY_Info("hi", 7, 1, 2, posted)),
              R"({"nick":"Ann","ui_img":"a1","date":"2025-3-5","comment":"hi","like_count":0,"del":false,)"
              R"("cno":7,"uno":1001,"my_like":0,"lv":1,"comment_lv":2})");
    EXPECT_EQ(ToJson(KRVTV_FINAL_REPLY_Info("hi", 7, 1, 2, posted))["del"], 0);
}

class SeenNews : public testing::Test {
protected:
    SeenNews() { std::filesystem::remove(file_); }
    ~SeenNews() override { std::filesystem::remove(file_); }

    void Store(const char* text) { preferences_.SetText("NewsSeenList", text); }
    std::string Stored() { return preferences_.GetText("NewsSeenList"); }

    // The process number keeps test runs at the same time apart. Tests within one process share
    // the path, so the file is removed before and after each.
    const std::filesystem::path file_ =
        std::filesystem::temp_directory_path() / ("seen_news_" + std::to_string(getpid()));
    // Members are built in the order they are declared: this needs file_, and news_ needs this.
    engine::Preferences preferences_{file_};
    NewsManager news_{preferences_};
};

TEST_F(SeenNews, OnlyCurrentItemsStayInTheList) {
    Store(R"({"_list":[2,5]})");
    // Of the stored 2 and 5 only 5 is still current, so 2 is dropped. The result is true because 3
    // and 8 have not been seen.
    EXPECT_TRUE(news_.CheckNewInventList({3, 5, 8}));
    EXPECT_EQ(Stored(), R"({"_list":[5]})");
    EXPECT_FALSE(news_.CheckNewInventList({5}));

    EXPECT_TRUE(news_.CheckNewInventList({5, 9}));
    // The result tells whether a current item is still unseen: with 5 and 9 both marked, none is.
    EXPECT_FALSE(news_.AddNewInvenList(9));
    EXPECT_EQ(Stored(), R"({"_list":[5,9]})");
    EXPECT_TRUE(news_.IsCotainNews(9));
}

// A page may mark items before the lobby has handed the current ones in.
TEST_F(SeenNews, NothingIsForgottenBeforeTheCurrentItemsAreKnown) {
    Store(R"({"_list":[5]})");
    EXPECT_FALSE(news_.AddNewInvenList(6));
    EXPECT_FALSE(news_.CheckNewInventList());
    EXPECT_EQ(Stored(), R"({"_list":[5,6]})");
}

// An item opened from elsewhere must not make up for an unseen one.
TEST_F(SeenNews, ItemsAreComparedAndNotCounted) {
    EXPECT_TRUE(news_.CheckNewInventList({1, 2}));
    news_.AddNewInvenList(1);
    // Two items are marked and two are current, but 2 is still unseen, so comparing the counts
    // would wrongly give false.
    EXPECT_TRUE(news_.AddNewInvenList(77));
}

}  // namespace
}  // namespace packets
