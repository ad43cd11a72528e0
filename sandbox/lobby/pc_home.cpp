// What the PC lobby's home view shows besides tournaments: missions, goods, videos, achievements, rake-back.
#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/web/videos.h"
#include "sandbox/lobby/home.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int kVideosToWatch = 2;

struct Watched {
    int videos = 0;
};

std::string MidnightIn(const User& user, int days) {
    const auto time = engine::FromUnixSeconds((user.world.clock.Utc() / 86'400 + days) * 86'400);
    return engine::DateText(time, "yyyy-MM-dd HH:mm:ss");
}

P_Get_User_Mission_PC_List_RES Missions(User& user, const P_Get_User_Mission_PC_List_REQ&) {
    P_Get_User_Mission_PC_List_RES reply;
    const auto add = [&](_e_mission_type type, _e_mission_rule rule, int32 mission, int64 goal, int64 done) {
        reply.list_data.push_back({.type = type,
                                   .number = int32(reply.list_data.size() + 1),
                                   .rule = rule,
                                   .mission_number = mission,
                                   .property1 = goal,
                                   .clear = done >= goal,
                                   .clear_count = goal,
                                   .current_count = std::min(done, goal)});
    };
    add(_e_mission_type::daily, _e_mission_rule::NLH, 1001, 50, 18);
    add(_e_mission_type::weekly, _e_mission_rule::mtt, 1022, 2, 1);
    add(_e_mission_type::special, _e_mission_rule::tv, 1051, kVideosToWatch,
        user.parts.Get<Watched>().videos);
    return reply;
}

P_Get_Shop_Special_List_RES Offers(User& user, const P_Get_Shop_Special_List_REQ&) {
    P_Get_Shop_Special_List_RES reply;
    reply.list_data_special = {
        {.name = "1^Starter pack|2^新手禮包|3^新手礼包|4^스타터 팩|5^スターターパック",
         .price = 499,
         .product_id = "starter_1",
         .product_type = _e_special_product_type::first_purchase,
         .type_order = 1,
         .product_num = 101,
         .gold_quantity = 300'000'000,
         .bonus_rate = 200},
        {.name = "1^Shark's allowance|2^鯊魚津貼|3^鲨鱼津贴|4^샤크 데일리|5^シャークデイリー",
         .price = 999,
         .product_id = "shark_daily",
         .product_type = _e_special_product_type::shark_road_mission,
         .type_order = 1,
         .product_num = 102,
         .gold_quantity = 50'000'000,
         .benefit_day = 14,
         .sale_end_dt = MidnightIn(user, 1)}};
    return reply;
}

P_Get_Shop_List_RES Goods(User&, const P_Get_Shop_List_REQ&) {
    P_Get_Shop_List_RES reply;
    reply.list_data_card = {
        {.name = "1^Midnight deck|2^午夜牌組|3^午夜牌组|4^미드나잇 덱|5^ミッドナイトデッキ",
         .price = 300,
         .quantity = 200'000'000,
         .product_id = "deck_midnight",
         .product_num = 201}};
    return reply;
}

P_Get_User_Shop_PC_List_RES Advertised(User&, const P_Get_User_Shop_PC_List_REQ&) {
    P_Get_User_Shop_PC_List_RES reply;
    reply.list_data = {{1, 1, "starter_1", ""}, {1, 1, "shark_daily", ""}, {1, 3, "deck_midnight", ""}};
    return reply;
}

P_Get_User_Videotv_PC_List_RES Videos(User&, const P_Get_User_Videotv_PC_List_REQ&) {
    const std::string page = "https://videos.cardroom.example/watch?v=";
    P_Get_User_Videotv_PC_List_RES reply;
    reply.list_data = {{1, "The final table", page + "final-table", "#highlights #tournament"},
                       {2, "Omaha in 5 minutes", page + "omaha-intro", "#lesson #omaha"}};
    return reply;
}

HttpReply Thumbnail(const WebCall& call) {
    const auto video = std::filesystem::path(call.parts[0]).filename().string();
    const auto picture = engine::ReadFile(engine::ContentFolder() / "art/lobby-banners" / (video + ".png"));
    return picture ? HttpReply{.kind = "image/png", .body = *picture} : HttpReply{.status = 404};
}

KRVTV_COMMON_RES Watch(User& user, const KRVTV_SHOW_REQ&) {
    KRVTV_COMMON_RES reply;
    reply.result = 0;
    reply.mission_complete = ++user.parts.Get<Watched>().videos == kVideosToWatch;
    return reply;
}

P_Get_User_Achievement_PC_List_RES Achievements(User&, const P_Get_User_Achievement_PC_List_REQ&) {
    P_Get_User_Achievement_PC_List_RES reply;
    reply.list_data = {{1, 1, 1, "First seat", "Join the card room.", 1, 1, 1},
                       {2, 0, 0, "Four of a kind", "Win a pot with four of a kind.", 2, 2, 2}};
    return reply;
}

P_Rake_Reward_TP_Info_RES Rakeback(User& user, const P_Rake_Reward_TP_Info_REQ&) {
    P_Rake_Reward_TP_Info_RES reply;
    reply.data = {
        .no = 1, .rake_point = 450, .start_dt = MidnightIn(user, -1), .end_dt = MidnightIn(user, 6)};
    return reply;
}

const Answers<User> answers{
    Answer<P_Get_User_Mission_PC_List_REQ>(Missions),
    Answer<P_Get_Shop_Special_List_REQ>(Offers),
    Answer<P_Get_Shop_List_REQ>(Goods),
    Answer<P_Get_User_Shop_PC_List_REQ>(Advertised),
    Answer<P_Get_User_Videotv_PC_List_REQ>(Videos),
    Answer<P_Get_User_Achievement_PC_List_REQ>(Achievements),
    Answer<P_Rake_Reward_TP_Info_REQ>(Rakeback),
};
const Routes routes{Page("GET /vi/*/sddefault.jpg", Thumbnail), UserService<KRVTV_SHOW_REQ>("/tv", Watch)};

}  // namespace

P_Rake_Reward_TP_Config_INFO RakebackGrades() {
    P_Rake_Reward_TP_Config_INFO push;
    int64 points = 1'000;
    for (const char* name : {"rakeback_grade_bronze", "rakeback_grade_silver", "rakeback_grade_gold"}) {
        const auto number = int32(push.list_data.size() + 1);
        push.list_data.push_back({.no = number,
                                  .box_no = _e_rekereward_box_no(number + 2),
                                  .box_grade = _e_rekereward_grade::box_lv_1,
                                  .rake_point = points,
                                  .rake_expday = 7,
                                  .reake_rate = 5 * number,
                                  .box_name = name,
                                  .order = number,
                                  .reward_gold = points * 500 * number});
        points *= 5;
    }
    return push;
}

}  // namespace sandbox
