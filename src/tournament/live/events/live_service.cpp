/*
 * Asks the event web service for leagues' events, descriptions and leader boards, and turns its
 * JSON into the structs that the screens use. The DoGet functions differ in their form fields and
 * in how they read the reply; PostForm does the sending, waiting and checking for them.
 * RequestLeagues goes through the lobby session instead and has no callback. Without a signed-in
 * player nothing is sent, and a failed request ends its routine without calling back, so callers
 * must notice the silence themselves.
 */
#include "tournament/live/events/live_service.h"

#include <sstream>

#include "app/config/game_config.h"
#include "engine/content/terms.h"
#include "engine/data/json.h"
#include "engine/http/http.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/web/request.h"
#include "net/session/send.h"
#include "studio/debug.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using engine::Json;
using engine::MemberText;
using Form = std::vector<std::pair<std::string, std::string>>;

// These numbers are sent as the field "p", so their order matters: kRakeRaceForm is 2 and
// kEventListForm 3.
enum Operation { kLeaderBoardForm = 1, kRakeRaceForm, kEventListForm, kDescriptionForm = 4 };
constexpr int kKorean = 4;

// The service counts languages from 1, the terms from 0: index 3 becomes 4, which is kKorean.
int PlayersLanguage() { return int(engine::Terms::CurrentIndex()) + 1; }

// `absent` doubles as the result: it is returned unchanged unless the member replaces it.
int NumberIn(const Json& object, std::string_view name, int absent = 0) {
    engine::TakeMember(object, name, absent);
    return absent;
}

// Anything but an array reads as an empty one, so callers can loop without checking.
Json ListIn(const Json& object, const char* name) {
    return object.contains(name) && object[name].is_array() ? object[name] : Json::array();
}

// Ends also when the routine that waits is stopped.
class WaitingOverlay {
public:
    WaitingOverlay() { ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse(); }
    ~WaitingOverlay() {
        // The manager may already be gone when a routine is destroyed late, hence the check.
        if (const auto popups = ui::PopupManager::Instance()) popups->HideLoadingUI();
    }
};

// The parameters are values, not references, because the routine goes on after its caller's
// arguments are gone.
engine::Routine PostForm(Operation operation, Form more, bool blocks, std::function<void(const Json&)> done) {
    if (!IsSignedIn()) co_return;
    const packets::WebUser user = packets::WebUser::Current();
    Form form{{"p", std::to_string(operation)},
              {"userNo", std::to_string(user.userNo)},
              {"loginSessionKey", user.loginSessionKey}};
    form.insert(form.end(), more.begin(), more.end());

    // Lives in the routine, so the overlay goes away both on reset() and when the routine is
    // stopped during the wait.
    std::optional<WaitingOverlay> overlay;
    if (blocks) overlay.emplace();
    // Shared with the HTTP callback, which may still run after this routine has been stopped and
    // then must not write into its destroyed locals.
    const auto reply = std::make_shared<std::optional<engine::HttpReply>>();
    engine::TheHttp().Send(
        engine::HttpRequest::Form(app::GameConfig::Current().Url(app::WebService::event), form),
        [reply](const engine::HttpReply& received) { *reply = received; });
    co_await engine::Until([&reply] { return reply->has_value(); });
    // Lifted before the reply is handled, so it goes on failure too and doesn't cover what `done`
    // shows.
    overlay.reset();

    if (!(*reply)->Succeeded()) {
        studio::QNDebug::Log("LiveEvent", "Response error {}", (*reply)->error);
        co_return;
    }
    const Json json = engine::ReadJson((*reply)->body);
    // A reply without "result" counts as -1 and so as a failure, as does a body that gives no such
    // member.
    if (NumberIn(json, "result", -1) == 0) done(json);
}

LiveEventMainInfo ReadEvent(const Json& json) {
    LiveEventMainInfo event{NumberIn(json, "no"), NumberIn(json, "state"), MemberText(json, "tags"), {}};
    for (const Json& texts : ListIn(json, "langs"))
        event._lang.push_back({NumberIn(texts, "lang"), MemberText(texts, "title"),
                               MemberText(texts, "period"), MemberText(texts, "img0")});
    return event;
}

LeaderBoardInfo ReadStanding(const Json& json) {
    // Filled by position, so this order must follow the fields of LeaderBoardInfo.
    return {NumberIn(json, "r"),   MemberText(json, "n"), MemberText(json, "cc"),
            MemberText(json, "p"), NumberIn(json, "c"),   MemberText(json, "v")};
}

// "2024-03-01~2024-03-05" gives "2024-03-01", which sorts correctly as plain text. The Korean
// period is preferred so that the order doesn't depend on the player's language. A period without
// exactly one '~' gives an empty string.
std::string FirstDay(const LiveEventMainInfo& event) {
    const auto korean = std::ranges::find(event._lang, kKorean, &LiveEventLanguageInfo::_languageNo);
    const std::string period = korean != event._lang.end() ? korean->_period : event.Texts()._period;
    return std::ranges::count(period, '~') == 1 ? period.substr(0, period.find('~')) : "";
}

}  // namespace

LiveEventLanguageInfo LiveEventMainInfo::Texts() const {
    for (const int language : {PlayersLanguage(), kKorean})
        if (const auto found = std::ranges::find(_lang, language, &LiveEventLanguageInfo::_languageNo);
            found != _lang.end())
            return *found;
    return _lang.empty() ? LiveEventLanguageInfo() : _lang.front();
}

void SortLiveEventList(std::vector<LiveEventMainInfo>& events) {
    // Events without a readable first day come first, and those with equal days keep the service's
    // order.
    std::ranges::stable_sort(events, {}, FirstDay);
}

packets::List<int32_t> TagNumbers(std::string_view tags) {
    packets::List<int32_t> numbers;
    std::istringstream pieces{std::string(tags)};
    for (std::string piece; std::getline(pieces, piece, ',');) {
        std::istringstream words(piece);
        int32_t number = 0;
        // A piece counts if it is one number with nothing but blanks around it, so "7a" and a
        // number too large for int32_t are dropped. It asks for eof() and not for success, because
        // reading "12" already reaches the end and the next read then fails.
        if (words >> number && (words >> std::ws).eof() && !std::ranges::count(numbers, number))
            numbers.push_back(number);
    }
    return numbers;
}

bool IsSignedIn() { return packets::WebUser::Current().userNo > 0; }

void RequestLeagues() {
    if (IsSignedIn()) session::Send(packets::P_Live_Event_Info_REQ{});
}

engine::Routine DoGetMainEventList(int groupNo, bool blocks,
                                   std::function<void(std::vector<LiveEventMainInfo>)> done) {
    return PostForm(kEventListForm, {{"groupno", std::to_string(groupNo)}}, blocks, [done](const Json& json) {
        std::vector<LiveEventMainInfo> events;
        for (const Json& event : ListIn(json, "list")) events.push_back(ReadEvent(event));
        done(std::move(events));
    });
}

engine::Routine DoGetMainEventInfo(int eventNo, std::function<void(const LiveEventDescription&)> done) {
    return PostForm(kDescriptionForm,
                    {{"no", std::to_string(eventNo)}, {"lang", std::to_string(PlayersLanguage())}}, true,
                    [done](const Json& json) {
                        done({MemberText(json, "img1"), MemberText(json, "con")});
                    });
}

static engine::Routine GetBoard(Operation operation, Form more, std::function<void(LeaderBoard)> done) {
    return PostForm(operation, std::move(more), true, [done](const Json& json) {
        // The player's own standing is in the reply's top level, under the same names as in each
        // entry of "list".
        LeaderBoard board{MemberText(json, "start"), MemberText(json, "end"), ReadStanding(json)};
        for (const Json& standing : ListIn(json, "list")) board.list.push_back(ReadStanding(standing));
        board.stakes = NumberIn(json, "lv");
        done(std::move(board));
    });
}

engine::Routine DoGetLeaderBoardList(int tlbNo, std::function<void(LeaderBoard)> done) {
    return GetBoard(kLeaderBoardForm, {{"tlbno", std::to_string(tlbNo)}}, std::move(done));
}

engine::Routine DoGetRakeRace(int eventNo, int smallBlind, std::function<void(LeaderBoard)> done) {
    return GetBoard(kRakeRaceForm, {{"eventno", std::to_string(eventNo)}, {"sb", std::to_string(smallBlind)}},
                    std::move(done));
}

}  // namespace tournament
