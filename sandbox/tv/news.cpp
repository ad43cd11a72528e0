// The news of the card room, with articles whose buttons lead to every kind of screen.
#include <algorithm>

#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "net/packets/web/news.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/tv/film.h"
#include "sandbox/web/own_site.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

// The client gets these as plain numbers, in p_status and, for Button, in button_type. Their order
// must stay.
enum Status { kNoStatus, kUpcoming, kRunning, kEnded };
// Stands in from_day, and then to_day isn't read.
constexpr int kThisWeek = 1000;  // instead of a day: Monday to Sunday
enum Button { kNoButton, kWebPage, kTournaments, kGames, kLiveEvents };

// An empty text means that the article lacks that part. Texts are in English here and go through
// Say when they are sent; pictures and banners are names without their ".png".
struct NewsRow {
    int32 number, type;
    // Both 0 means no period at all, not a period of today only.
    int from_day, to_day;  // from today
    Status status;
    const char *picture, *banner;
    const char *title, *summary, *content;
    Button button = kNoButton;
    const char *button_text = "", *link = "";  // on the sandbox's own site
    int32 link_number = 0;
    const char* currency = "";
};

// The list is sent in this order. Numbers must be unique, as Article takes the first that fits.
// None may begin with the whole of an earlier one either: an article 10 above 101 would catch the
// picture "101.jpg".
const NewsRow kNews[] = {
    {101, 1, -2, 5, kRunning, "sunday", "sunday", "Sunday Special: 10,000,000 guaranteed",
     "Every Sunday at 20:00, with satellites all week",
     "The largest tournament of the week has a new guarantee.\n\nSatellites run every evening from 18:00. "
     "Whoever "
     "wins a ticket and can't play keeps it for another Sunday.\n\nBlinds go up every 10 minutes, late "
     "registration is open for 90 minutes, and the final table is recorded: you will find it under Videos "
     "the next day.",
     kTournaments, "To the tournaments", "", 0, "11"},
    {102, 1, 3, 10, kUpcoming, "all-in", "all-in", "All-in or Fold has a new jackpot",
     "Eight blinds, one choice, twice the pot",
     "From next week the jackpot of All-in or Fold grows twice as fast.\n\nIt is hit by a royal flush with "
     "both "
     "cards of your hand, and shared with everybody at the table.",
     kGames, "To the tables", "", 101, ""},
    {103, 3, -1, 12, kNoStatus, "harbour", "", "Harbour Festival: registration is open",
     "Three days of live poker by the sea",
     "The festival's main event has 400 seats. Tickets that you won online are valid at the "
     "entrance.\n\nPlayers "
     "who come by train find the hall five minutes from the station.",
     kLiveEvents, "To the live events", "", 0, ""},
    {104, 2, -20, -6, kEnded, "", "", "Maintenance is over", "Thank you for your patience",
     "All tables are open again. Seats that were taken when the maintenance began have been paid back in "
     "full.",
     kNoButton, "", "", 0, ""},
    {105, 1, -3, 4, kRunning, "cards", "", "New: replay final tables hand by hand",
     "With all hole cards and winning chances",
     "Recorded final tables now show who held what. Choose one under Videos, and go through its hands at "
     "your own "
     "speed.",
     kWebPage, "Read more", "/News/replays", 0, ""},
    {9001, 1, kThisWeek, 0, kRunning, "race", "", "The weekly rake race",
     "Points for every hand, prizes on Monday",
     "Every hand of hold'em and Omaha for gold earns points. The best of each channel are paid on Monday.",
     kGames, "To the tables", "", 102, ""},
    {107, 5, 0, 0, kNoStatus, "", "", "How we keep the games fair",
     "Shuffles, seats, and what happens with reports",
     "Every deck is shuffled anew from a source of random numbers that an outside laboratory tests each "
     "year.\n\nReports of players are read by people, usually within a day.",
     kNoButton, "", "", 0, ""},
};

// Days go by the calendar of Korea: at 20:00 UTC, 0 days from today is already the next date
// there.
string DayFromToday(User& user, int days) {
    constexpr int64 kDay = 86'400;
    return engine::DateText(engine::ToKorea(engine::FromUnixSeconds(user.world.clock.Utc() + days * kDay)),
                            "yyyy-MM-dd");
}
string PeriodOf(User& user, const NewsRow& row) {
    if (row.from_day == kThisWeek) {
        // The 9 hours move the clock to Korea before days are counted. Day 0 of Unix time was a
        // Thursday, so adding 3 makes Monday 0: day 4, a Monday, gives (4 + 3) % 7 = 0. On a
        // Sunday it is 6, and the period runs from 6 days ago until today.
        const int days_since_monday = int(((user.world.clock.Utc() + 9 * 3600) / 86'400 + 3) % 7);
        return DayFromToday(user, -days_since_monday) + "~" + DayFromToday(user, 6 - days_since_monday);
    }
    return row.from_day == 0 && row.to_day == 0
               ? ""
               : DayFromToday(user, row.from_day) + "~" + DayFromToday(user, row.to_day);
}
// Articles of type 3 show their period a second time, as the time of registration.
string RegistrationOf(User& user, const NewsRow& row) { return row.type == 3 ? PeriodOf(user, row) : ""; }
string File(const string& name) { return name.empty() ? "" : name + ".png"; }

// Places count from 1, taken from the length of the reply before each row is added. The picture is
// asked for by the article's number, "101.jpg", while the banner is named by its file. NewsPicture
// understands both.
KRV_NEWS_RES News(User& user, const KRV_NEWS_LIST_REQ&) {
    KRV_NEWS_RES reply;
    for (const NewsRow& row : kNews)
        reply.list.push_back({{},
                              int32(reply.list.size()) + 1,
                              row.number,
                              row.type,
                              PeriodOf(user, row),
                              row.status,
                              row.picture[0] ? fmt::format("{}.jpg", row.number) : "",
                              Say(user, File(row.banner)),
                              Say(user, row.title),
                              Say(user, row.summary),
                              RegistrationOf(user, row)});
    return reply;
}

KRV_NEWS_INFO_RES Article(User& user, const KRV_NEWS_INFO_REQ& request) {
    const auto row = std::ranges::find(kNews, request.newsNo, &NewsRow::number);
    KRV_NEWS_INFO_RES article;
    // An unknown number gets an empty article, not an error.
    if (row == std::end(kNews)) return article;
    article.p_type = row->type;
    article.p_date = PeriodOf(user, *row);
    article.p_status = row->status;
    // Both fields get the same file, in the player's language.
    article.img = article.c_img = Say(user, File(row->picture));
    article.title = Say(user, row->title);
    article.content = Say(user, row->content);
    article.button_type = row->button;
    article.button_text = Say(user, row->button_text);
    // Without this check, an article that has no link would send the bare address of the site.
    if (row->link[0]) article.link_text = user.world.parts.Get<OwnSite>().root + row->link;
    article.link_no = row->link_number;
    article.reg_date = RegistrationOf(user, *row);
    article.link_sub_value = row->currency;
    return article;
}

// The name is what the last star of the route stood for. It may be a picture's name, as Article
// sends it, or an article's number, as News does.
HttpReply NewsPicture(const WebCall& call) {
    const std::string& name = call.parts.back();
    const auto row = std::ranges::find_if(kNews, [&](const NewsRow& one) {
        // Only the beginning has to fit, so the ending is free. Rows without a picture must be
        // left out here, because every name starts with an empty text.
        return (one.picture[0] && name.starts_with(one.picture)) ||
               name.starts_with(std::to_string(one.number));
    });
    if (row == std::end(kNews)) return {.status = 404};
    // The first folder that has the file wins.
    for (const char* folder : {"art/lobby-banners", "art/live-events"})
        if (const auto drawn = engine::ReadFile(engine::ContentFolder() / folder / name))
            return {.kind = "image/png", .body = *drawn};
    // Nothing is drawn for this name, so a board from the film stands in, with the number choosing
    // felt and cards. After 3 seconds all five cards lie still.
    return {.kind = "image/jpeg", .body = FilmPicture(uint32(row->number), 3).EncodeJpeg()};
}

// Both requests go to the same address; the type of the request tells them apart.
const Routes news_routes{UserService<KRV_NEWS_LIST_REQ>("/news", News),
                         UserService<KRV_NEWS_INFO_REQ>("/news", Article), Page("GET *-news/*", NewsPicture)};

}  // namespace
}  // namespace sandbox
