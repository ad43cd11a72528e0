#include "sandbox/lobby/home.h"

#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "net/packets/lobby/ring/jackpots.h"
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
    P_Banner_RES reply;
    for (const char* picture : {"sunday.png", "all-in.png", "turbo.png"}) {
        auto& banner = reply.banner_infos.emplace_back();
        banner.no = int32(reply.banner_infos.size());
        banner.start_date = day(-1);
        banner.end_date = day(1);
        banner.banner_image_infos.push_back({1, picture});
    }
    return reply;
}

HttpReply BannerPicture(const WebCall& call) {
    const auto name = std::filesystem::path(call.parts.back()).filename();
    const auto picture = engine::ReadFile(engine::ContentFolder() / "art/lobby-banners" / name);
    return picture ? HttpReply{.kind = "image/png", .body = *picture} : HttpReply{.status = 404};
}

const Answers<User> rows{
    Answer<P_Banner_REQ>(Banners),
    Answer<P_RingGame_Jackpot_Prize_Info_REQ>([](User&, const auto&) {
        P_RingGame_Jackpot_Prize_Info_RES reply;
        reply.accumulate_info_list = {{_e_si_no::HO_AOF, 18'422'075'000},
                                      {_e_si_no::HO_NORMAL, 96'310'240'000}};
        return reply;
    }),
};
const Routes pictures{Page("GET *-banner/*", BannerPicture)};

}  // namespace

P_Lobby_Button_INFO LobbyButtons() {
    struct Row {
        const char* title;
        int32 width, type, sub;
    };
    P_Lobby_Button_INFO push;
    for (const Row& row : {Row{"Hold'em", 2, 1, 1},
                           {"Omaha", 2, 1, 4},
                           {"All-in or Fold", 2, 1, 3},
                           {"Tournaments", 2, 1, 2},
                           {"Sit & Go", 1, 1, 6},
                           {"Pick & Go", 1, 1, 5},
                           {"Slots", 1, 1, 7},
                           {"Live", 1, 4, 0}}) {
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
