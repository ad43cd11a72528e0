// The TV service: videos, lessons and final tables, with their likes.
#include "sandbox/tv/videos.h"

#include <algorithm>

#include "engine/data/text.h"
#include "net/packets/web/videos.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/missions/missions.h"
#include "sandbox/tv/community.h"
#include "sandbox/web/own_site.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

// The service has them in the languages of its players.
constexpr struct {
    // Each language's number, then its text. The client gets the whole string, whatever the
    // player's language is.
    const char* name;
    // What VideoRow::tags and a request's tagNo refer to.
    int32 number;
} kTags[] = {{"1^highlights|2^精彩|3^精彩|4^하이라이트|5^ハイライト", 1},
             {"1^final table|2^決賽桌|3^决赛桌|4^파이널 테이블|5^決勝", 2},
             {"1^Omaha|2^奧馬哈|3^奥马哈|4^오마하|5^オマハ", 3},
             {"1^interviews|2^專訪|3^专访|4^인터뷰|5^インタビュー", 4},
             {"1^live|2^現場|3^现场|4^라이브|5^ライブ", 5}};

std::vector<VideoRow> MakeTv() {
    std::vector<VideoRow> rows{{1, "The final table of the Sunday Special", "final-table", {1, 2}},
                               {2, "Omaha in 5 minutes", "omaha-intro", {3}}};
    constexpr const char* kTitles[] = {
        "Aces cracked on the river",
        "The longest bluff of the season",
        "All in for nine million: the hand that the Harbour Festival talks about",
        "Hana: \"I play slower when I am ahead\"",
        "Four of a kind, twice in an hour",
        "A day behind the scenes of the live tour",
        "Pot-limit Omaha: wraps and blockers",
        "Heads-up at four in the morning"};
    constexpr int32 kTvCount = 45;
    for (int32 number = 3; number <= kTvCount; ++number) {
        // The eight titles take turns, so 3, 11 and 19 share one and differ only in the number
        // behind it.
        const size_t kind = size_t(number - 3) % std::size(kTitles);
        // The tags follow from the title. Number 7 has kind 4 and gets tags 5 and 2; the distance
        // of 2 among five tags keeps the pair different.
        rows.push_back({number,
                        fmt::format("{} · #{}", kTitles[kind], number),
                        fmt::format("cardroom{:03}", number),
                        {int32(kind % std::size(kTags)) + 1, int32((kind + 2) % std::size(kTags)) + 1}});
    }
    // Two that don't play: nobody knows this one, and the other has no film any more.
    rows[5].id = "missing-001";
    // Number n lies at index n - 1, so this is number 7. The beginnings of these ids matter:
    // Details looks for "missing", and Streams for "silence".
    rows[6].id = "silence-001";
    return rows;
}

// By pages from 1. After the last one comes an empty one.
template <class Row>
std::vector<Row> PageOf(const std::vector<Row>& rows, int32 page, int32 size) {
    // Page 0 and below count as page 1. With 45 rows and 20 to a page, page 3 starts at 40 and has
    // five rows, and page 4 would start at 60, so it is empty.
    const auto from = size_t(std::max(page - 1, 0)) * size_t(std::clamp(size, 1, 100));
    if (from >= rows.size()) return {};
    return {rows.begin() + ptrdiff_t(from),
            rows.begin() + ptrdiff_t(std::min(from + size_t(size), rows.size()))};
}

// Numbers repeat between the kinds: there is a first TV video and a first lesson. The kind keeps
// their likes and comments apart.
KRVTV_Info InfoOf(User& user, VideoKind kind, const VideoRow& row) {
    KRVTV_Info info;
    info.order = info.vno = row.number;
    info.title = TitleIn(LanguageOf(user), row);
    info.link = PageOfVideo(user.world, row.id);
    PutCounts(user, kind, row.number, info);
    return info;
}

// Rows are chosen first and cut into pages afterwards, so that the pages of a search are full up
// to the last one.
KRVTV_LIST_RES TvPage(User& user, const KRVTV_LIST_REQ& request) {
    std::vector<VideoRow> rows;
    for (const VideoRow& row : TvVideos()) {
        // Tag 0 stands for all videos.
        const bool tagged = request.tagNo == 0 || std::ranges::count(row.tags, request.tagNo) > 0;
        // The search goes through the title as the player sees it, number included, without regard
        // to case: "#4" finds 4 and 40 to 45. An empty search is found in every title.
        const std::string title = engine::FoldCase(TitleIn(LanguageOf(user), row));
        if (tagged && title.find(engine::FoldCase(request.title)) != std::string::npos) rows.push_back(row);
    }
    KRVTV_LIST_RES reply;
    for (const VideoRow& row : PageOf(rows, request.page, request.page_rows))
        reply.list.push_back(InfoOf(user, VideoKind::Tv, row));
    return reply;
}

KRVTUTORIAL_LIST_RES Tutorials(User& user, const KRVTUTORIAL_LIST_REQ& request) {
    KRVTUTORIAL_LIST_RES reply;
    for (const VideoRow& row : PageOf(TutorialVideos(), request.page, request.row))
        reply.list.push_back(InfoOf(user, VideoKind::Tutorial, row));
    return reply;
}

KRVTV_FINAL_LIST_RES Finals(User& user, const KRVTV_FINAL_LIST_REQ& request) {
    std::vector<KRVTV_FINAL_Info> rows;
    for (int32 number = 1; number <= 24; ++number) {
        // The reference holds only until the next row is added, since the vector may move its rows
        // then.
        KRVTV_FINAL_Info& info = rows.emplace_back();
        info.order = info.vno = number;
        info.tour_no = 7'000 + number;
        // Counts down as the place goes up, from #89 for the first to #66 for the last.
        info.title = fmt::format("{} #{}", Say(user, "Sunday Special"), 90 - number);
        PutCounts(user, VideoKind::Final, number, info);
    }
    KRVTV_FINAL_LIST_RES reply;
    for (const auto& row : PageOf(rows, request.page, request.page_rows)) reply.list.push_back(row);
    return reply;
}

// Shared by videos and lessons. Which one was watched isn't looked at; each call only moves the
// missions about watching forward and reports what Advance answers.
KRVTV_COMMON_RES Watched(User& user) {
    KRVTV_COMMON_RES reply;
    reply.mission_complete = Advance(user, _e_mission_rule::tv, kWatchVideos);
    return reply;
}

const Routes video_routes{
    UserService<KRVTV_TAGLIST_REQ>("/tv",
                                   [](User&, const auto&) {
                                       KRVTV_TAGLIST_RES reply;
                                       for (const auto& tag : kTags) {
                                           reply.list.emplace_back().tag_name = tag.name;
                                           reply.list.back().tno = tag.number;
                                       }
                                       return reply;
                                   }),
    UserService<KRVTV_LIST_REQ>("/tv", TvPage),
    UserService<KRVTUTORIAL_LIST_REQ>("/tv", Tutorials),
    UserService<KRVTV_FINAL_LIST_REQ>("/tv", Finals),
    UserService<KRVTV_SHOW_REQ>("/tv", [](User& user, const auto&) { return Watched(user); }),
    UserService<KRVTUTORIAL_SHOW_REQ>("/tv", [](User& user, const auto&) { return Watched(user); }),
};

}  // namespace

// Made at the first call and never changed afterwards. FindVideo relies on that, as it hands out
// pointers into the list.
const std::vector<VideoRow>& TvVideos() {
    static const std::vector<VideoRow> rows = MakeTv();
    return rows;
}

const std::vector<VideoRow>& TutorialVideos() {
    // The ids must differ from those of the TV videos, which FindVideo searches first.
    static const std::vector<VideoRow> rows{{1, "Your first hand of hold'em", "lesson-0001", {}},
                                            {2, "What beats what", "lesson-0002", {}},
                                            {3, "Blinds, antes and the button", "lesson-0003", {}},
                                            {4, "Pot odds without a calculator", "lesson-0004", {}}};
    return rows;
}

std::string TitleIn(int language, const VideoRow& row) {
    // Say gets the title without its number, as one text serves all the videos that share it. " ·
    // #3" is put back unchanged. The separator must match the one in MakeTv; where there is none,
    // min turns npos into the whole length.
    const size_t number = std::min(row.title.find(" · #"), row.title.size());
    return Say(language, row.title.substr(0, number)) + row.title.substr(number);
}

// The id goes in unescaped, so ids should keep to letters, digits and hyphens, as the ones in the
// lists do.
std::string PageOfVideo(World& world, const std::string& id) {
    return world.parts.Get<OwnSite>().root + "/watch?v=" + id;
}

// Null if neither list has the id. Otherwise the pointer stays valid as long as the program runs.
const VideoRow* FindVideo(const std::string& id) {
    for (const auto* rows : {&TvVideos(), &TutorialVideos()}) {
        const auto row = std::ranges::find(*rows, id, &VideoRow::id);
        if (row != rows->end()) return &*row;
    }
    return nullptr;
}

}  // namespace sandbox
