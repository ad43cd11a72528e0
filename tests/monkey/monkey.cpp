/*
 * Uses the client at random: a step looks at what can be pressed, makes sure that the screen still
 * leads somewhere, does one thing and waits. What it does goes through Do, which notes a line in
 * the script and performs it; only a restart and the remarks with # are noted by other means.
 * Choices are drawn from one seeded generator. On a PC a table window is asked for its own view,
 * which is why Target and View can be carried in a Parcel. The counts in presses_ steer the choice
 * towards neglected widgets, while offer_ and same_offer_ reveal a dead end.
 */
#include "tests/monkey/monkey.h"

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "net/session/request_rule.h"
#include "pc/window/frame/window_component.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "table/input/nhplo_input_controller.h"
#include "tests/harness/typed_texts.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/table/whole/player/random_player.h"
#include "ui/popup/base_popup.h"

namespace harness {
namespace {

using engine::Object;

constexpr int kStepsBetweenBalances = 100;
// So many steps take longer than any time limit of the client, and try every widget of a full screen.
constexpr int kStepsUntilStuck = 400;

// A value that is listed twice is twice as likely: 0.3 and 0.6 come up in two of eight draws each.
constexpr double kPauses[] = {0, 0.05, 0.3, 0.3, 0.6, 0.6, 1, 2.5};  // seconds between steps
// Among them are a number too large for 64 bits, a negative one, markup with placeholders of two
// kinds, and letters that take several bytes.
constexpr const char* kTexts[] = {"7",         "0",         "99999999999999999999", "-1",      "Ann",
                                  "ann@a.com", "Pass1234!", "<b>{0}</b> %s ../",    "홍길동 😀"};

// Those with which a table is played on a PC.
constexpr const char* kKeys[] = {"X", "`", "Up", "Down", "Return", "Tab", "K", "5"};

// A player who only presses at random would hardly ever wait until a tournament begins.
constexpr const char* kTournaments[] = {"sng 2",
                                        "sng 6 omaha",
                                        "spin",
                                        "spin multiple 2",
                                        "8 seats 3 level 20 rebuy addon",
                                        "8 seats 3 level 20 bounty reentry"};

// What the server tells by itself, of the player or of others.
constexpr const char* kNews[] = {
    R"(push RingGame_Jackpot_Winner_Prize_INFO {"channel_name":"NLH","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":5000000})",
    R"(push RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO {"channel_name":"NLH","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":9000000})",
    R"(push RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO {"channel_name":"AoF","table_no":7,"user_no":77,"nickname":"Juno","prize_currency":11,"prize":7000000})",
    R"(push PNG_Multiple_INFO {"multiple":100,"table_no":7})",
    R"(push GENERAL_Rank_Change_NOTI {"rank_change_info_list":[{"schedule_id":1,"ranking_name":"Weekly","old_rank":9,"cur_rank":5,"old_point":1,"cur_point":9}]})",
    R"(push Mission_Clear_INFO)",
    R"(push System_Message_INFO {"message":"The Nightly Special begins in five minutes"})",
    R"(push System_GS_Message_INFO {"message":"This table closes after midnight"})",
    R"(push Gift_Reload_INFO)",
    R"(transfer 5 gold 100000)",
    R"(offer shark_diamonds)",
    R"(rankings move 2)",
    R"(missions advance NLH 1001 1)",
    R"(venue joined)",
    R"(slot any)",
};

// Most pages of the PC lobby live on these.
constexpr const char* kWebServices[] = {"/event", "/handhistory", "/inbox",   "/msg",
                                        "/news",  "/profile",     "/ranking", "/tv"};

// On the way into the lobby each answer leads to the next question.
constexpr const char* kWayIn[] = {"Server_Time", "Check_Version", "Make_TK", "Get_Config", "CONN_Login"};
constexpr const char* kHarms[] = {"never", "late 3", "late 12", "code -2001"};

struct Refusable {
    std::string name;
    int code;
};

// The requests that the sandbox answers. Not that for the balance: refused, it rightly stays behind.
std::vector<Refusable> Requests() {
    // The map keeps one entry for each name and sorts them, so what a random index means doesn't
    // depend on the order of the rules.
    std::map<std::string, int> codes;
    for (const session::RequestRule& rule : session::AllRequestRules()) {
        const std::string name = rule.PacketName();
        if (!sandbox::HasAnswer(rule.packet) || name == "P_Get_Balance_REQ") continue;
        // The upper 16 bits of a packet's id are its segment. It decides whether the lobby's or
        // the game server's error code fits.
        const bool to_lobby = (rule.packet >> 16) >= session::kFirstLobbySegment;
        const auto reply = sandbox::EmptyReply(rule.packet);
        // Only a request whose reply has a code to set can be refused. The name loses its "P_" and
        // its ending: in "P_Get_Config_REQ" the ending starts at 12, so the 10 letters from 2 on
        // remain, "Get_Config".
        if (reply && sandbox::SetCode(*reply, 0) && sandbox::PacketByName(name, false))
            codes[name.substr(2, name.rfind("_REQ") - 2)] = to_lobby
                                                                ? int(packets::_e_lcs_err_t::common_server)
                                                                : int(packets::_e_gcs_err_t::common_server);
    }
    std::vector<Refusable> requests;
    for (const auto& [name, code] : codes) requests.push_back({name, code});
    return requests;
}

// An object without a name takes that of its nearest named ancestor. The result is the key of
// presses_, so widgets of equal name in the same kind of popup share one count.
std::string NameOf(Object& object) {
    const auto popup = object.GetAbove<ui::BasePopupMonoBehaviour>();
    const Object* named = &object;
    while (named->Name().empty() && named->Parent()) named = named->Parent();
    return (popup ? popup->GetClass().Name() + "/" : "") + named->Name();
}

}  // namespace

// A field that is added to Target or View has to be added here as well, or it is not passed to the
// parcel.
void Carry(Parcel& parcel, Monkey::Target& target) { parcel(target.name, target.pixel, target.is_answer); }
void Carry(Parcel& parcel, Monkey::View& view) { parcel(view.targets, view.size, view.takes_text); }

Monkey::Monkey(Playthrough& play, uint64_t seed)
    : play_(play), random_(seed), script_(fmt::format("# seed {}\n", seed)) {}

// The line is noted before it is performed, so that after a crash the script ends with the line
// that caused it. If it ended the addressed window, the way back to the lobby becomes a line too,
// and a replay takes it at the same point.
void Monkey::Do(const std::string& line) {
    script_ += line + '\n';
    play_.Do(line, "monkey");
    if (play_.Addressed() && !play_.Addressed()->Lives()) {
        script_ += "window lobby\n";
        play_.Do("window lobby", "monkey");
    }
}

void Monkey::Step() {
    if (play_.Client().QuitRequested()) Restart();
    if (play_.IsPc() && play_.WindowCount() > 0) {
        if (Below(100) < 12) ChangeWindow();
        ClickInFront();
    }
    // Looked at only now, since a change of window changes what there is to press.
    const View view = Look();
    CheckWayOn(view.targets);
    Act(view);
    Do(fmt::format("wait {}", OneOf(kPauses)));
    if (++steps_ % kStepsBetweenBalances == 0) CheckBalance();
}

void Monkey::Restart() {
    ForgetTyped();
    script_ += "restart\n";
    play_.Restart();
}

// Nobody can press what lies behind a window that has come to the front by itself.
void Monkey::ClickInFront() {
    // If another window has come to the front, the monkey either follows it or brings its own
    // back, with equal chances. Null stands for the lobby in both variables.
    const auto front = play_.Windows().InFront(), used = play_.Addressed();
    if (front != used) GoTo(Below(2) == 0 ? front : used);
}

void Monkey::GoTo(const std::shared_ptr<TableWindow>& window) {
    const auto living = play_.Windows().Living();
    // Windows are numbered from 1 in the order of the living ones, so the second is "window 2".
    // For the lobby the number is not used.
    const auto number = std::ranges::find(living, window) - living.begin() + 1;
    Do(window ? fmt::format("window {}", number) : "window lobby");
}

void Monkey::ChangeWindow() {
    // 0 is the lobby: with two tables, the lobby and each table have one chance in three. Only a
    // table can be closed below, in 15 of 100 cases, and a third of those are killed instead.
    const int number = Below(play_.WindowCount() + 1);
    GoTo(number == 0 ? nullptr : play_.Window(number));
    if (!play_.Addressed() || Below(100) >= 15) return;
    ForgetTyped();
    Do(Below(3) == 0 ? "kill window" : "close window");
}

Monkey::View Monkey::Look() {
    // LookHere captures nothing and reads only the state of the process in which it runs, so the
    // same function serves the lobby and a table window.
    return play_.Addressed() ? play_.Addressed()->Ask([] { return LookHere(); }) : LookHere();
}

Monkey::View Monkey::LookHere() {
    std::vector<Target> targets;
    client::WalkInSight([&](Object& object) {
        const bool is_used =
            object.Get<engine::Control>() || object.Get<engine::InputField>() || object.Get<engine::Slider>();
        if (is_used && client::CanBePressed(object))
            targets.push_back({NameOf(object), client::PixelOf(object),
                               bool(object.GetAbove<table::NHPLOInputController>())});
        return false;
    });
    const auto focus = engine::Ui::Get().input.Focus();
    return {std::move(targets), engine::World::Get().ScreenSize(), focus && focus->Is("InputField")};
}

void Monkey::Act(const View& view) {
    const auto anywhere = [&] {
        // Two declarations fix that x is drawn before y; as arguments of one call their order
        // would be unspecified. Below divides by its argument, so the view must have a size.
        const int x = Below(size_t(view.size.x)), y = Below(size_t(view.size.y));
        return fmt::format("{} {}", x, y);
    };
    // One roll picks the action, and a range whose condition fails falls through to the next. A 17
    // sends a key at a table; in the lobby it types if a field has the focus, and otherwise
    // presses something. Of the presses, 86 to 91 tap twice and 92 to 99 swipe.
    const int percent = Below(100);
    if (percent < 3) return Misbehave();
    if (percent < 9) return ForgetTyped(), Do("key Escape");
    if (percent < 12) return Do(fmt::format("wait {}", 1 + Below(12)));
    if (percent < 15) return Announce();
    if (percent < 20 && play_.Addressed()) return ForgetTyped(), Do(fmt::format("key {}", OneOf(kKeys)));
    if (percent < 60 && view.takes_text) return Type(OneOf(kTexts));
    if (view.targets.empty()) return ForgetTyped(), Do("tap " + anywhere());

    const Target& target = Choose(view.targets);
    // An answer may need the text that was just typed, so its notes stay. Anything else may take
    // the text away.
    if (!target.is_answer) ForgetTyped();
    // A remark for whoever reads the script. It bypasses Do because there is nothing to perform;
    // the tap below goes by its pixel alone.
    script_ += fmt::format("# {}\n", target.name);
    const std::string place = fmt::format("{:.0f} {:.0f}", target.pixel.x, target.pixel.y);
    if (percent >= 92) return Do(fmt::format("swipe {} {}", place, anywhere()));
    // Swipes have returned by now and are not counted. An impatient double tap counts once.
    ++presses_[target.name];
    Do("tap " + place);
    if (percent >= 86) Do("tap " + place);  // an impatient finger
}

// On a PC letter by letter, while other tables have turns.
void Monkey::Type(const std::string& text) {
    // The notes about typed texts belong to the process that shows the field, so Begin and Note
    // have to run there, around the typing.
    const auto tell = [this](auto call) { play_.Addressed() ? play_.Addressed()->Ask(call) : call(); };
    tell([] { TypedTexts::Here().Begin(); });
    Do((HasKeyboard() ? "write " : "type ") + text);
    tell([] { TypedTexts::Here().Note(); });
}

// A table window has the keyboard if it is the desktop's foreground window. The lobby asks its own
// window component, and has none while that doesn't exist.
bool Monkey::HasKeyboard() const {
    if (!play_.IsPc()) return false;
    const auto window = play_.Addressed();
    return window ? play_.Windows().desktop.foreground == window->handle
                  : pc::WindowComponent::Instance() && pc::WindowComponent::Instance()->IsFocus();
}

void Monkey::ForgetTyped() {
    const auto forget = [] { TypedTexts::Here().Forget(); };
    // First in this process, then on a PC in each living table window, as each keeps its own
    // notes.
    forget();
    if (!play_.IsPc()) return;
    for (const auto& window : play_.Windows().Living()) window->Ask(forget);
}

void Monkey::Announce() {
    if (!IsInLobby()) return;
    Do(Below(3) == 0 ? "sandbox bring " + OneOf(table::RandomPlayer::Scenes())
                     : fmt::format("sandbox {}", OneOf(kNews)));
}

// Of a few, the one that was pressed least: that leads into the corners. On a PC each window can be closed at
// once, so with fewer to choose from, the program would hardly ever get beyond the login.
const Monkey::Target& Monkey::Choose(const std::vector<Target>& targets) {
    // The list must not be empty; Act has returned before in that case. A phone compares two draws
    // and a PC five, which may hit the same target twice. With counts of 4, 0 and 2 the second
    // wins, and a tie keeps the earlier draw.
    const Target* chosen = &OneOf(targets);
    for (int others = play_.IsPc() ? 4 : 1; others > 0; --others) {
        const Target& other = OneOf(targets);
        // Reading a count with [] adds a 0 for a name that was never pressed. Whoever counts the
        // entries of Presses() has to leave those out.
        if (presses_[other.name] < presses_[chosen->name]) chosen = &other;
    }
    return *chosen;
}

// Now and then two answers are harmed on one way.
void Monkey::HarmWayIn() {
    // The harm has to be arranged before the client goes through its login again, so the restart
    // or the lost links come last.
    for (int more = 1 + Below(2); more > 0; --more)
        Do(fmt::format("sandbox reply {} {}", OneOf(kWayIn), OneOf(kHarms)));
    if (Below(3) == 0) return Restart();
    Do("sandbox drop links");
}

void Monkey::SendAway() {
    ForgetTyped();
    if (Below(2) == 0) return Do(R"(sandbox push Error_INFO {"_errCd": -2103})");  // he is on another device
    Do("sandbox maintenance now -5 30 Back in a moment");
    // Ordered together with the beginning, because later steps are random and might never end the
    // maintenance.
    Do("sandbox after 35 maintenance over");
}

void Monkey::Misbehave() {
    if (Below(8) == 0) return HarmWayIn();
    if (Below(12) == 0) return SendAway();
    // Collected once, at the first mischief that needs it, and kept for the rest of the run.
    static const std::vector<Refusable> requests = Requests();
    const Refusable& request = OneOf(requests);
    const int seconds = 1 + Below(15);
    if (play_.IsPc() && Below(3) == 0) {
        const std::string service = OneOf(kWebServices);
        return Do(Below(3) == 0 ? fmt::format("sandbox web {} status 500", service)
                                : fmt::format("sandbox web {} late {}", service, seconds));
    }
    // Each entry is a sequence of lines, and those that would hamper the client for good also
    // bring their end. With seconds = 4 the slow link is normal again after 4, the tournament has
    // its break after 12, and a pause lasts 16.
    const std::vector<std::string> mischiefs[] = {
        {"sandbox drop links"},
        {"sandbox drop relays"},
        {"sandbox link late 0.4", fmt::format("sandbox after {} link normal", seconds)},
        {fmt::format("sandbox reply {} late {}", request.name, seconds)},
        {fmt::format("sandbox reply {} code {}", request.name, request.code)},
        {fmt::format("sandbox give gold {}", seconds * 10'000)},
        {"sandbox give gold 1000000", fmt::format("sandbox tournament quick {}", OneOf(kTournaments)),
         fmt::format("sandbox after {} tournament it break 20", 3 * seconds)},
        {"pause", fmt::format("wait {}", seconds * seconds), "resume"},
    };
    const std::vector<std::string>& mischief = OneOf(mischiefs);
    if (play_.IsPc() && mischief[0] == "pause") return;  // no process of a PC is paused by itself
    for (const std::string& line : mischief) Do(line);
}

void Monkey::CheckWayOn(const std::vector<Target>& targets) {
    std::string offer;
    for (const Target& target : targets) offer += " " + target.name;
    // Compares names in their order, not places. The first sight of an offer counts 0, so the
    // exception comes when the same one is seen for the 401st time in a row.
    same_offer_ = offer == offer_ ? same_offer_ + 1 : 0;
    offer_ = std::move(offer);
    if (same_offer_ == kStepsUntilStuck)
        throw std::runtime_error("There is no way on. All that can be pressed:" + offer_);
}

// The scene alone doesn't tell whether the server can be reached, so the link, a running login and
// the player's place in the lobby are asked too.
bool Monkey::IsInLobby() {
    const auto network = session::NetworkManager::Instance();
    const ui::SceneType scene = app::SceneManager::Instance()->GetCurrentSceneType();
    return (scene == ui::SceneType::Lobby || scene == ui::SceneType::GameRoom) && network->IsLsConnected() &&
           !network->_relogin && !play_.Client().QuitRequested() && play_.Player().lobby;
}

void Monkey::CheckBalance() {
    // A change may be on its way, behind several late replies.
    for (int waited = 0; IsInLobby() && !play_.BalanceDifference().empty(); ++waited) {
        // After 60 waits the expectation itself becomes a line, so that a replay fails at the same
        // place. If the client leaves the lobby meanwhile, the check ends without a verdict.
        Do(waited < 60 ? "wait 1" : "expect balance");
    }
}

}  // namespace harness
