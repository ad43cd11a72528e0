/*
 * Covers three things with plain values and no running client: how ChatLog joins pages of numbered
 * messages with those only the client knows, which address UrlIn takes from a chat text, and how
 * replies and texts are translated between the service's form and the client's. The log tests feed
 * runs from Numbered and read the order back through NumbersOf, so a failure prints as a list of
 * numbers.
 */
#include "social/people/chat/chat_log.h"

#include <gtest/gtest.h>

#include "social/model/messenger.h"
#include "social/people/chat/chat_bubbles.h"

namespace social {
namespace {

// Both ends are included: 5 and 6 give two messages. A first above the last gives none.
ChatLog::Messages Numbered(int32 first, int32 last) {
    ChatLog::Messages messages;
    for (int32 number = first; number <= last; ++number) messages.push_back({._seq = number});
    return messages;
}

std::vector<int32> NumbersOf(const ChatLog& log) {
    std::vector<int32> numbers;
    for (const auto& message : log.All()) numbers.push_back(message._seq);
    return numbers;
}

TEST(ChatLogTest, NewerMessagesReplaceWhatOnlyTheClientKnew) {
    ChatLog log;
    log.AddNewer(Numbered(5, 6));
    log.AddLocal("hello", "");
    EXPECT_EQ(NumbersOf(log), std::vector<int32>({5, 6, -1}));
    // 6 is known already and appears once. The local entry, listed as -1, goes as soon as newer
    // messages arrive.
    log.AddNewer(Numbered(6, 8));
    EXPECT_EQ(NumbersOf(log), std::vector<int32>({5, 6, 7, 8}));
    EXPECT_EQ(log.Newest(), 8);
    // Four messages and 122 more would make 126, but 100 stay. The last is still 130, so the front
    // gives way.
    log.AddNewer(Numbered(9, 130));
    EXPECT_EQ(log.All().size(), 100u);
    EXPECT_EQ(log.All().back()._seq, 130);
}

TEST(ChatLogTest, EarlierMessagesComeInFrontAndTheViewStaysWhereItWas) {
    ChatLog log;
    EXPECT_FALSE(log.Oldest());
    log.AddNewer(Numbered(40, 40));
    EXPECT_FALSE(log.Oldest()) << "a single message has none before it";
    log.AddNewer(Numbered(41, 50));
    log.AddLocal("just sent", "");
    EXPECT_EQ(log.Oldest(), 40);
    // 10 to 40 are 31 messages. 40 is known, so 30 are new, and the result is the index at which
    // the old first message now lies. The page is reversed to show that its order doesn't matter.
    ChatLog::Messages page = Numbered(10, 40);
    std::ranges::reverse(page);
    EXPECT_EQ(log.AddOlder(page), 30);
    EXPECT_EQ(log.All()[30]._seq, 40);
    EXPECT_EQ(log.All().front()._seq, 10);
    EXPECT_EQ(log.All().back()._chat, "just sent");
    EXPECT_EQ(log.Newest(), 50);

    // The limit of 100 is already reached, so earlier messages find no room and the result is 0.
    ChatLog short_one(100);
    short_one.AddNewer(Numbered(101, 200));
    EXPECT_EQ(short_one.AddOlder(Numbered(71, 100)), 0);
    EXPECT_EQ(short_one.All().front()._seq, 101);
}

TEST(ChatBubbleTest, OnlyWebPagesAreLinks) {
    const std::pair<const char*, const char*> kCases[] = {
        {"see www.a.com now", "http://www.a.com"},
        {"http://a.com https://www.b.com/x?y=1", "https://www.b.com/x?y=1"},
        {"look:http://a.com", "http://a.com"},
        {"awww... that's sweet", ""},
        {"file:///etc/passwd javascript:alert(1) --help", ""},
        {"http://a.com/\x1b[2J", ""},
        {"", ""},
    };
    for (const auto& [text, url] : kCases) EXPECT_EQ(UrlIn(text), url) << text;
}

TEST(MessengerTest, NumbersAndTextsAreReadAsTheServiceWritesThem) {
    app::FormReply reply;
    // A "uno" that is no number reads as 0, a missing "st" as 1, and "12x" leaves _gold at 0. The
    // sign 潓 stands for a quotation mark on the wire; MessagesOf turns it back and ToWire puts it
    // in.
    reply.json = std::make_shared<const engine::Json>(engine::Json::parse(
        R"({"list":[{"uno":"abc","nick":"A","st":3},{"uno":"17","tier":4},{"seq":3,"i":"12x","chat":"潓a\\b潓"}]})"));
    const auto people = reply.List<UserListInfo>();
    EXPECT_EQ(people[0]._userNo, 0);
    EXPECT_EQ(people[0]._st, 3);
    EXPECT_EQ(people[1]._userNo, 17);
    EXPECT_EQ(people[1]._st, 1);
    EXPECT_EQ(MessagesOf(reply)[2]._gold, 0);
    EXPECT_EQ(MessagesOf(reply)[2]._chat, R"("a\b")");
    EXPECT_EQ(ToWire(R"("a" b")"), "潓a潓 b潓");
    EXPECT_EQ(NumberList({17, 23}), "17,23,");
}

}  // namespace
}  // namespace social
