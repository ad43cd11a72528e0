/*
 * Supplies what the lobby's home page shows: banners, the pictures they name, and the row of
 * buttons. The banner reply carries only file names, and the web route serves the files from the
 * content folder. Banners are built for each request, because their dates follow the world's
 * clock.
 */
#include "sandbox/lobby/home.h"

#include <fmt/format.h>

#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

// What the service puts on the lobby's home page.
namespace sandbox {
namespace {

using namespace packets;

P_Banner_RES Banners(User& user, const P_Banner_REQ&) {
    const auto day = [&](int from_now) {
        const auto time = engine::FromUnixSeconds(user.world.clock.Utc()) + std::chrono::hours(24 * from_now);
        return engine::DateText(time, "yyyy-MM-dd");
    };
    constexpr uint8 kGameList = 2, kTournament = 3;  // tournament 0 is the list of all
    constexpr struct {
        const char* picture;
        uint8 link_type;
        const char* link;
    } kBanners[] = {{"sunday", kTournament, "0"}, {"all-in", kGameList, "104"}, {"turbo", kTournament, "0"}};
    constexpr const char* kLanguages[] = {"", "-tc", "-sc", "-ko", "-jp"};  // as clients number them, from 1
    P_Banner_RES reply;
    for (const auto& [picture, link_type, link] : kBanners) {
        auto& banner = reply.banner_infos.emplace_back();
        // Counted after the banner is added, so numbers start at 1.
        banner.no = int32(reply.banner_infos.size());
        banner.linktype = link_type;
        banner.link = link;
        // Runs from yesterday to tomorrow, so a client whose date differs from UTC by a day still
        // finds its today inside.
        banner.start_date = day(-1);
        banner.end_date = day(1);
        // The language number is the count so far plus one, so the order of kLanguages matters:
        // "sunday" gives sunday.png as 1 and sunday-tc.png as 2.
        for (const char* language : kLanguages)
            banner.banner_image_infos.push_back(
                {uint8(banner.banner_image_infos.size() + 1), fmt::format("{}{}.png", picture, language)});
    }
    return reply;
}

HttpReply BannerPicture(const WebCall& call) {
    const auto name = std::filesystem::path(call.parts.back()).filename();
    const auto picture = engine::ReadFile(engine::ContentFolder() / "art/lobby-banners" / name);
    // A picture that cannot be read becomes a 404, not an empty image.
    return picture ? HttpReply{.kind = "image/png", .body = *picture} : HttpReply{.status = 404};
}

const Answers<User> home_rows{
    Answer<P_Banner_REQ>(Banners),
};
const Routes pictures{Page("GET *-banner/*", BannerPicture)};

}  // namespace

P_Lobby_Button_INFO LobbyButtons() {
    struct Row {
        const char* title;  // a term of the client
        int32 width, type, sub;
    };
    P_Lobby_Button_INFO push;
    // The order of the rows decides the buttons' numbers, from 1 to 8, so a row put in the middle
    // renumbers those after it. The first four are twice as wide as the others.
    for (const Row& row : {Row{"홀덤", 2, 1, 1},
                           {"오마하", 2, 1, 4},
                           {"올인폴드", 2, 1, 3},
                           {"토너먼트", 2, 1, 2},
                           {"싯앤고", 1, 1, 6},
                           {"픽앤고", 1, 1, 5},
                           {"슬롯", 1, 1, 7},
                           {"common_live", 1, 4, 0}}) {
        auto& button = push.list_data.emplace_back();
        button.no = int32(push.list_data.size());
        button.button_title = row.title;
        button.size_width = row.width;
        button.size_height = 1;
        button.button_type = row.type;
        button.sub = row.sub;
    }
    return push;
}

}  // namespace sandbox
