/*
 * Tells the client at its start where the servers are, whether maintenance is announced, and which
 * versions and texts there are. One part is an XML file, and the rest are services under "/conf"
 * that are told apart by number. What can change is read from Notices at each call, so a new
 * notice shows in the next answer. There are two separate maintenances: in_file goes into the XML,
 * and in_service into the services.
 */
#include <fmt/format.h>

#include "engine/data/dates.h"
#include "sandbox/link/link_server.h"
#include "sandbox/server/world.h"
#include "sandbox/web/notices.h"
#include "sandbox/web/routes.h"

// Where everything is, and whether the client may come in.
namespace sandbox {
namespace {

// Stays in UTC, unlike the dates of the news, and the text doesn't say so. A time of 0 comes out
// as 1970-01-01 00:00:00.
std::string TimeText(int64_t utc) {
    return engine::DateText(engine::FromUnixSeconds(utc), "yyyy-MM-dd HH:mm:ss");
}

HttpReply ConfigurationFile(const WebCall& call) {
    const Notices& notices = call.world.parts.Get<Notices>();
    const Notices::Maintenance& maintenance = notices.in_file;
    // The gaps are filled by their order alone, so a new one needs its value at the same place
    // among the arguments below.
    constexpr const char* kFile = R"(<?xml version="1.0" encoding="utf-8"?>
<GAMECONFIG>
  <SERVERINFO>
    <server_url_real>{}</server_url_real>
    <useMaintenance>{}</useMaintenance>
    <down_start>{}</down_start>
    <down_end>{}</down_end>
    <down_msg>{}</down_msg>
  </SERVERINFO>
  <GAMEINFO>
    <_useXsolla>true</_useXsolla>
    <_slotChristmasSkin>{}</_slotChristmasSkin>
    <_bookmarkCount>10</_bookmarkCount>
    <_HistoryDateCount>30</_HistoryDateCount>
  </GAMEINFO>
</GAMECONFIG>
)";
    return {.kind = "text/xml",
            .body = fmt::format(kFile, call.root, maintenance.announced, TimeText(maintenance.start),
                                TimeText(maintenance.end), maintenance.text,
                                notices.is_christmas)};
}

Json WebConfiguration(const WebCall& call) {
    const Notices& notices = call.world.parts.Get<Notices>();
    // The world may run without a link server. The port is then sent as 0.
    const int port = call.world.links ? call.world.links->port() : 0;
    // The period is sent even when nothing is announced, and down_no tells whether it counts. The
    // port goes out as text, unlike down_no, which is a number.
    return {{"dailybonus", 1},
            {"down_no", notices.in_service.announced ? 1 : 0},
            {"down_start", TimeText(notices.in_service.start)},
            {"down_end", TimeText(notices.in_service.end)},
            {"v_recommand", notices.recommended_update},
            {"v_force", notices.forced_update},
            {"v_check", "0.0.1"},
            {"ls_ip", "127.0.0.1"},
            {"ls_port", std::to_string(port)}};
}

// The same period as in WebConfiguration, with the text for the players added. It doesn't look at
// whether the maintenance is announced.
Json MaintenanceNotice(const WebCall& call) {
    const Notices::Maintenance& maintenance = call.world.parts.Get<Notices>().in_service;
    return {{"down_start", TimeText(maintenance.start)},
            {"down_end", TimeText(maintenance.end)},
            {"txt", maintenance.text}};
}

Json ChatBubbles(const WebCall&) {
    // The columns are bound by position to en, tc, sc, kr and jp below, so every row must keep
    // this order.
    constexpr const char* kPhrases[][5] = {
        {"Nice hand", "好牌", "好牌", "나이스", "ナイス"},
        {"Thank you", "謝謝", "谢谢", "고마워요", "ありがとう"},
        {"Hello", "你好", "你好", "안녕하세요", "こんにちは"},
        {"Good luck", "祝好運", "祝好运", "행운을 빌어요", "グッドラック"},
        {"Well played", "打得好", "打得好", "잘하시네요", "お見事"},
        {"So close", "差一點", "差一点", "아깝네요", "惜しい"},
        {"Let me think", "讓我想想", "让我想想", "생각 좀 할게요", "ちょっと考えます"},
        {"See you", "再見", "再见", "또 봐요", "またね"},
    };
    Json list = Json::array();
    // A phrase's number is its place from 1 to 8, so a row put in the middle would renumber those
    // behind it. New phrases belong at the end.
    for (const auto& [en, tc, sc, kr, jp] : kPhrases)
        list.push_back({{"no", list.size() + 1}, {"en", en}, {"tc", tc}, {"sc", sc}, {"kr", kr}, {"jp", jp}});
    return {{"list", list}};
}

// Service 12 announces this name and the last route serves it. Both take it from here, so that
// they can't drift apart.
constexpr const char* kTexts = "Localize_1.csv";

// The number behind "/conf" picks the service, so each may appear only once.
const Routes configuration_rows{
    Page("GET */krv/GameConfig_*.xml", ConfigurationFile),
    Service("/conf", 1, WebConfiguration),
    Service(
        "/conf", 2,
        [](const WebCall&) -> Json {
            return {{"shopj", 1}, {"shopg", 1}, {"shopr", 1}, {"banner", 1}, {"bubble", 1}, {"multilang", 1}};
        }),
    Service("/conf", 9, MaintenanceNotice),
    Service("/conf", 10,
            [](const WebCall& call) -> Json {
                // Built from the root of the call, so that the client stays on the address by
                // which it came.
                return {{"url", call.root + "/store"}};
            }),
    Service("/conf", 11, ChatBubbles),
    Service("/conf", 12,
            [](const WebCall&) -> Json {
                return {{"filenm", kTexts}};
            }),
    // Texts that are newer than the client's own: there are none.
    Page(std::string("GET */language/") + kTexts,
         [](const WebCall&) { return HttpReply{.kind = "text/csv", .body = "key,EN,TC,SC,KO,JP\n"}; }),
};

}  // namespace
}  // namespace sandbox
