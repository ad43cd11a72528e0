/*
 * Puts together the news to try: a table written by hand, followed by what the session's receipts
 * offer. The written pieces bring their own data, or make the server answer late. The others are a
 * bare push of the packet's name, added only if the packet comes unasked, doesn't end the play and
 * isn't in the table already.
 */
#include "tests/arrivals/news.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "net/session/receipt.h"

namespace arrivals {
namespace {

// An entry can be several lines of a scenario. With "reply Get_Balance late 6" first, the news
// arrives while the answer it leads to is held back. A text such as "Early Bird" must be seen on
// the screen, beyond any popup that opens.
const News kWritten[] = {
    {"jackpot",
     R"(push RingGame_Jackpot_Winner_Prize_INFO {"channel_name":"NLH","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":5000000})",
     "", true},
    {"bad beat jackpot",
     R"(push RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO {"channel_name":"NLH","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":9000000})"},
    {"all-in or fold jackpot",
     R"(push RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO {"channel_name":"AoF","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":7000000})"},
    {"high multiple", R"(push PNG_Multiple_INFO {"multiple":100,"table_no":7})", "", true},
    {"rank",
     R"(push GENERAL_Rank_Change_NOTI {"rank_change_info_list":[{"schedule_id":1,"ranking_name":"Weekly","old_rank":9,"cur_rank":5,"old_point":1,"cur_point":9}]})"},
    {"mission", "push Mission_Clear_INFO", "", true},
    {"system message", R"(push System_Message_INFO {"message":"The Nightly Special begins"})", "", true},
    {"table's message", R"(push System_GS_Message_INFO {"message":"This table closes"})"},
    {"gift", "push Gift_Reload_INFO"},
    {"gold from a friend", "transfer 5 gold 100000", "", true},
    {"offer", "offer shark_diamonds", "", true},
    {"gold, and a silent server", "reply Get_Balance late 6\ngive gold 1000", "", true},
    {"machines, and a silent server", "reply SLOT_INFO_LIST late 6\npush SLOT_INFO_LIST_RENEWAL_INFO"},
    {"lock, and a silent server", "reply Get_Balance late 6\npush SYS_Release_Lock_INFO"},
    {"venue, and a silent server", "reply PUB_User_Info late 6\nvenue changed"},
    {"tournament stopped", R"(push Tour_Stop_INFO {"tour_no":1})", "", true},
    {"tournament called off", R"(push MTT_Crash_INFO {"tour_no":1,"tour_name":"Early Bird"})", "Early Bird",
     true},
};

// These end the play, or take the player elsewhere: they may cover everything.
const std::set<std::string> kEndsPlay{"CONN_Login_INFO",   "Login_INFO",       "Error_INFO",
                                      "SYS_Block_INFO",    "Maintenance_INFO", "New_Connect_INFO",
                                      "MTT_Tour_Enter_CMD"};

// Goes by the end of the name: Mission_Clear_INFO passes, Get_Balance doesn't. NOTIFY needs its
// own entry, since a name that ends so doesn't end in NOTI.
bool ComesUnasked(const std::string& name) {
    return std::ranges::any_of(std::initializer_list<std::string_view>{"INFO", "Info", "NOTI", "NOTIFY"},
                               [&](std::string_view end) { return name.ends_with(end); });
}

}  // namespace

std::vector<News> AllNews() {
    std::vector<News> all(std::begin(kWritten), std::end(kWritten));
    for (const session::Receipt& row : session::AllReceipts()) {
        const std::string name = row.Name().substr(2);  // without "P_"
        // Left out are packets below the lobby's segments, those whose start is marked never,
        // answers to a question and whatever would take the player out of the moment.
        if (row.Segment() < session::kFirstLobbySegment || row.start == session::Receipt::Start::never ||
            !ComesUnasked(name) || kEndsPlay.contains(name))
            continue;
        const std::string push = "push " + name;
        // Looks through the lines rather than the names, because a written entry has a name of its
        // own: "gift" pushes Gift_Reload_INFO. It also finds a push that comes second, after a
        // late reply.
        const bool written = std::ranges::any_of(
            kWritten, [&](const News& news) { return news.lines.find(push) != std::string::npos; });
        if (!written) all.push_back({.name = name, .lines = push, .written = false});
    }
    return all;
}

}  // namespace arrivals
