#include "tests/impatient/player.h"

#include <fmt/ranges.h>

#include <sstream>

#include "engine/content/terms.h"
#include "net/packets/core/declarations.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "tests/impatient/errands.h"
#include "tests/impatient/mishap.h"

namespace impatient {
namespace {

constexpr double kLateness[] = {0.3, 0.6, 1, 2, 4};                // seconds
constexpr double kImpatience[] = {0.1, 0.3, 0.6, 1, 1.6, 2, 2.6};  // after which he presses again
constexpr double kCalm = 4;                                        // the same where he is patient
constexpr double kGlance = 0.7;                                    // until he has seen what has changed
constexpr double kPatience = 150;  // for one errand; more where answers are late, or turns call him away
constexpr double kUntilSettled = 120, kSettled = 4;
constexpr double kLost = 5;  // without a button that leads on, he goes home and begins anew
constexpr size_t kErrands = 5;
constexpr int kMovesToTrouble = 10;
constexpr int kRefusable = 4;                 // one of the next so many requests
constexpr double kAfterwards = 4;             // what he has got may still ask for something
constexpr double kCatchesUp = 15;             // once the service answers again
constexpr double kAside = 45, kWayBack = 30;  // after a refusal; until he is where a button leads

constexpr const char* kFold = "fold/_actionBtns";
const std::vector<std::string> kLosses{"drop links", "drop relays"};
// What is asked or told, and a turn at a table.
const std::vector<std::string> kAnswers{"_goGuestButton", "_btnComeback", kFold,
                                        "_btnDisagree",   "_btnTakeSeat", "btn_DualType_Right",
                                        "btn_single",     "_btnDone",     "_textTry"};
// Of a list that hasn't come.
const std::vector<std::string> kRetries{"btn_retryList", "_btnRetry", "_btn_retryTables", "btn_retry"};
// From wherever he is to the home page.
const std::vector<std::string> kHomeward{"menuLobby",     "_btnCloseList",   "btn_Close",
                                         "btn_closeInfo", "_btnOfferCancel", "_buttonCancle"};
const std::vector<std::string> kHomewardOnPc{"_btnLobby", "_btnOfferCancel"};
const std::vector<std::string> kWaysBack{"_btnTakeSeat", "_btnTakeSeatSmall", "btn_DualType_Right"};
const std::vector<std::string> kFromTable{"_btnMenu", "Lobby"};
// Back from a question, to come again.
const std::vector<std::string> kBack{"btn_Close", "btn_closeInfo", "_btnOfferCancel", "_btnCancel"};
// A menu or question that he has left open.
const std::vector<std::string> kLeftOpen{"objDontTouch",    "btn_Close",  "btn_closeInfo",
                                         "_btnOfferCancel", "_btnCancel", "_btnKeep"};
// Nobody knows what has become of it. Then he looks at his balance, and doesn't try again.
constexpr const char* kBought = "@shop_success_title";
constexpr const char* kUnknown = "@shop_order_unknown";

// That wasn't open before.
std::optional<OpenTable> NewTable(const std::vector<OpenTable>& before, const std::vector<OpenTable>& now) {
    for (const OpenTable& table : now)
        if (std::ranges::count(before, table.game, &OpenTable::game) == 0) return table;
    return std::nullopt;
}

// How often the server has got each request so far.
std::map<uint32_t, int> TimesAsked(harness::Playthrough& play) {
    return play.Sandbox().parts.Get<sandbox::Asked>().times;
}

struct NothingComes : std::runtime_error {
    using std::runtime_error::runtime_error;
};

auto SeatsAt(const std::vector<OpenTable>& tables) {
    return std::ranges::count_if(tables, &OpenTable::has_chips);
}

}  // namespace

Player::Player(harness::Playthrough& play, uint64_t seed)
    : play_(play), random_(seed), screen_(play, seed), payments_(play) {}

void Player::Play() {
    lateness_ = OneOf(kLateness);
    Enter();
    std::vector<Errand> errands = AllErrands(play_.IsPc());
    std::ranges::shuffle(errands, random_);
    std::set<std::string> pages;  // each is left as it is after the first errand there
    size_t run = 0;
    for (const Errand& errand : errands) {
        if (run == kErrands) break;
        if (!MayStart(errand) || (!errand.NeedsSeat() && !pages.insert(errand.way.front()).second)) continue;
        Run(errand);
        ++run;
    }
    Settle();
    play_.after_each_frame = {};
}

std::vector<std::string> Player::Play(const Errand& errand) {
    PlayAlone(errand);
    return requests_;
}

bool Player::Play(const Errand& errand, const std::string& request, const Mishap& mishap) {
    planned_ = fmt::format(fmt::runtime(mishap.line), request);
    planned_again_ = mishap.again;
    watched_ = sandbox::PacketByName(request, true);
    PlayAlone(errand);
    return watched_ == 0;
}

void Player::PlayAlone(const Errand& errand) {
    lateness_ = kLateness[0];
    is_calm_ = true;
    Enter();
    const std::string planned = std::exchange(planned_, {});
    const int seats = errand.start == Errand::at_two_tables ? 2 : errand.NeedsSeat();
    for (int seat = 0; seat < seats; ++seat) Run(AllErrands(play_.IsPc())[size_t(seat)]);
    planned_ = planned;
    Run(errand);
    Settle();
    play_.after_each_frame = {};
}

void Player::Enter() {
    screen_.Do("enter lobby\nsandbox features off");
    play_.after_each_frame = [this] {
        payments_.AfterFrame();
        ReadGoal();
    };
    screen_.Do(fmt::format("sandbox link late {}", lateness_));
}

// --- One errand

void Player::Run(const Errand& errand) {
    screen_.Note(fmt::format("He wants {}.", errand.name));
    if (!errand.prepares.empty()) GetReady(errand);
    if (errand.start == Errand::without_tables && play_.IsPc())
        screen_.Do("window lobby\nexpect windows 0");  // a machine's may still be closing
    if (errand.from_home) GoHome();
    if (!errand.prepares.empty()) screen_.Do(errand.prepares);
    errand_ = &errand;
    asked_ = TimesAsked(play_);
    payments_before_ = payments_.made.size();
    tables_ += std::max(errand.tables, 0);
    leaving_ = std::max(-errand.tables, 0);
    has_played_tournaments_ |= errand.tables > 0 && errand.pays != "Buyin_REQ";
    last_pressed_.clear();
    leaves_.reset();
    is_unknown_ = has_pressed_goal_ = has_read_goal_ = has_set_out_ = has_looked_ = has_lost_views_ = false;
    seen_way_at_ = goal_came_at_ = screen_.Now();
    const bool may_lose_table = errand.tables < 0;  // without having left it
    moves_to_trouble_ = Below(3) == 0 && !may_lose_table ? Below(kMovesToTrouble) : -1;
    if (is_calm_) moves_to_trouble_ = planned_.empty() ? -1 : 0;
    if (!errand.begins.empty()) {
        if (moves_to_trouble_-- == 0) MeetTrouble();
        screen_.Do(errand.begins);
    }
    before_ = OpenTables(play_);
    at_first_ = errand.begins.empty() ? Difference() : "";
    if (is_calm_ && errand.settles > 0) screen_.Wait(errand.settles);
    try {
        Pursue();
    } catch (const NothingComes&) {
        CheckPayments();  // which says more
        throw;
    }
    requests_.clear();
    for (const auto& [request, times] : TimesAsked(play_))
        if (times > asked_[request]) requests_.push_back(packets::EntryName(request, true));
    tables_ -= std::exchange(leaving_, 0);
    if (errand.pays == "Buyin_REQ" && errand.tables > 0) sat_down_for_ = errand.name;
    CheckPayments();
    EndTrouble();
    const double longest = screen_.Now() + kPatience;
    while (!errand.ends.empty() && !has_pressed_goal_ && screen_.Shows(errand.goal)) {
        const auto answer = screen_.Nearest(kAnswers);
        // A menu may lie over it.
        if (const auto end = answer ? answer : screen_.Nearest({"objDontTouch", errand.ends})) Press(*end);
        screen_.Wait(kGlance);
        if (screen_.Now() > longest) throw std::runtime_error("no way back from " + errand.name);
    }
}

// Who isn't signed in can't be entered anywhere. At a seat, or without any, nothing lies in his way either.
void Player::GetReady(const Errand& errand) {
    const bool clears_up = errand.NeedsSeat() || errand.start == Errand::without_tables;
    if (!clears_up && IsSignedIn()) return;
    const auto is_closing = [this] {
        return play_.IsPc() && play_.WindowCount() > std::ssize(OpenTables(play_));
    };
    const double longest = screen_.Now() + kPatience;
    for (double ready_at = screen_.Now(); screen_.Now() < ready_at + kGlance; screen_.Wait(kGlance)) {
        auto button = Answer();
        if (!button && clears_up) button = screen_.Nearest(kLeftOpen);
        if (button) Press(*button);
        if (button || !IsSignedIn() || is_closing()) ready_at = screen_.Now() + kGlance;
        if (screen_.Now() > longest) throw std::runtime_error("something is in the way of " + errand.name);
    }
}

void Player::GoHome() {
    const std::string home = play_.IsPc() ? "_btnLobby" : "enterGameButton";
    const double longest = screen_.Now() + kPatience;
    for (; !screen_.Nearest({home}); screen_.Wait(kGlance)) {
        const auto answer = Answer();
        if (const auto next = answer ? answer : screen_.Nearest(play_.IsPc() ? kHomewardOnPc : kHomeward))
            Press(*next);
        if (screen_.Now() > longest) throw std::runtime_error("no way to the home page");
    }
}

void Player::Pursue() {
    std::optional<double> done_at;
    const double patience = kPatience * (1 + lateness_ / 2) * (SeatsAt(before_) > 0 ? 2 : 1);
    double end = screen_.Now() + patience;
    while (!done_at || screen_.Now() < *done_at + (is_calm_ ? kAfterwards : 0)) {
        if (const std::string request = Struck(); !request.empty()) {
            LookLater(request);
            end = screen_.Now() + patience;
        }
        if (IsDone() || is_unknown_) {
            if (!done_at) done_at = screen_.Now();
            if (is_calm_) screen_.Wait(kGlance);
            continue;
        }
        done_at.reset();
        if (screen_.Now() > end) throw NothingComes("nothing comes of " + errand_->name);
        Move();
    }
}

bool Player::MayStart(const Errand& errand) const {
    const std::vector<OpenTable> tables = OpenTables(play_);
    const bool is_at_seat = tables.size() == 1 && tables[0].has_chips && tables[0].is_ring;
    if (errand.start == Errand::at_a_seat) return is_at_seat;
    if (errand.start == Errand::at_first_kind)
        return is_at_seat && sat_down_for_ == AllErrands(play_.IsPc()).front().name;
    if (errand.start == Errand::at_two_tables)  // a tournament's seat stays his
        return tables.size() == 2 && SeatsAt(tables) == 2 && std::ranges::all_of(tables, &OpenTable::is_ring);
    if (errand.start == Errand::without_tables) return tables_ == 0;  // none may be on its way back either
    return tables.size() < 4 && !(errand.start == Errand::before_tournaments && has_played_tournaments_);
}

// And sees his pages again. Behind the notice of a lost link, they don't know yet where he is registered.
bool Player::IsSignedIn() const { return play_.Player().lobby && !screen_.Shows("ReconnectPopup"); }

bool Player::IsDone() const {
    if (has_pressed_goal_ || has_read_goal_) return true;
    const std::vector<OpenTable> now = OpenTables(play_);
    if (errand_->goal == kNoTable) return now.size() < before_.size();
    if (errand_->goal == kChips) return payments_.made.size() > payments_before_;
    if (errand_->goal == kNoMachine) return !screen_.Shows("back_btn");
    // He has changed the table, and let the buy-in there run out.
    if (errand_->goal == kOtherTable && has_looked_ && now.empty() && !HasSeat(play_)) return true;
    if (errand_->goal == kTable || errand_->goal == kSeat || errand_->goal == kOtherTable) {
        const auto opened = NewTable(before_, now);
        if (errand_->goal == kTable) return opened.has_value();
        return (opened && opened->has_chips) || (errand_->tables > 0 && SeatsAt(now) > SeatsAt(before_));
    }
    return screen_.Shows(errand_->goal) ||
           (!errand_->sign.empty() && IsSignedIn() && screen_.Shows(errand_->sign));
}

void Player::Move() {
    if (moves_to_trouble_-- == 0) MeetTrouble();
    std::optional<Button> button = NextButton();
    if (button && button->name == last_pressed_) {  // nothing seems to happen
        screen_.Wait(is_calm_ ? kCalm : OneOf(kImpatience));
        if (IsDone()) return;
        button = NextButton();
        if (Below(6) == 0 && !is_calm_ && !has_looked_ && screen_.Nearest(kBack))
            button = screen_.Nearest(kBack);
    }
    if (button) Press(*button);
    screen_.Wait(kGlance);
}

// To what is asked. He doesn't want a table again that he has left.
std::optional<Button> Player::Answer() const {
    const bool has_all = std::ssize(OpenTables(play_)) >= tables_ - leaving_;
    if (has_all && screen_.Shows("@pc_table_back"))
        if (const auto no = screen_.Nearest({"btn_DualType_Left"})) return no;
    const auto answer = screen_.Nearest(kAnswers);
    return answer && answer->name == kFold && errand_ && errand_->in_turn ? std::nullopt : answer;
}

std::optional<Button> Player::NextButton() {
    if (const auto answer = Answer()) return answer;
    if (errand_->goal == kChips && std::ranges::any_of(OpenTables(play_), &OpenTable::gets_chips)) return {};
    if (const auto retry = screen_.Nearest(kRetries)) return retry;
    if (screen_.Shows(kBought))
        return screen_.Nearest({"_buttonConfirm"});  // the last errand's, behind a turn
    std::vector<OpenTable> now = OpenTables(play_);
    // A tournament that he has watched may come back meanwhile.
    std::erase_if(now, [&](const OpenTable& one) { return one.is_ring != (errand_->pays == "Buyin_REQ"); });
    if (const auto there = NewTable(before_, now); there && !errand_->there.empty()) {
        const auto next = screen_.Nearest(errand_->there);
        return next || play_.IsPc() ? next : screen_.Nearest({fmt::format("table{}", there->slot)});
    }
    // On a PC, the pages' buttons share their names; a table's menu, which may be open, has its own.
    const bool is_elsewhere = play_.IsPc() && !has_set_out_ && errand_->way.front() != "_btnMenu";
    if (leaves_ && !leaves_->Lives()) leaves_.reset();
    if (const auto next =
            screen_.Nearest(is_elsewhere ? std::vector{errand_->way.front()} : errand_->way, leaves_)) {
        has_set_out_ |= next->name == errand_->way.front();
        if (errand_->goal == kNoTable) leaves_ = next->window;
        return seen_way_at_ = screen_.Now(), next;
    }
    if (const auto home = screen_.Nearest(kFromTable); home && !play_.IsPc()) return home;
    if (screen_.Now() - seen_way_at_ < kLost + Below(20)) return std::nullopt;
    return screen_.Nearest(play_.IsPc() ? kHomewardOnPc : kHomeward);
}

void Player::MeetTrouble() {
    std::vector<std::string> troubles = kLosses;
    troubles.insert(troubles.end(), errand_->troubles.begin(), errand_->troubles.end());
    for (int place = 1; place <= kRefusable; ++place)
        troubles.push_back(fmt::format("refuse next {}", place));
    trouble_ = planned_.empty() ? OneOf(troubles) : std::exchange(planned_, {});
    screen_.Do("sandbox " + trouble_);
}

// What hasn't come to it would meet the next errand.
void Player::EndTrouble() {
    std::istringstream words(std::exchange(trouble_, {}));
    std::string kind, packet;
    words >> kind >> packet;
    if (kind == "drop") return screen_.Wait(2 * lateness_);  // by then he knows
    if (packet == "next") return screen_.Do("sandbox refuse next 0");
    if (packet == "always") words >> packet;
    if (kind == "reply" || kind == "refuse") screen_.Do("sandbox reply " + packet + " normal");
}

// The request that has met with the trouble. Empty: none has, or he has looked already.
std::string Player::Struck() {
    const uint32_t refused = std::exchange(play_.Sandbox().script.refused, 0);
    if (refused) return packets::EntryName(refused, true);
    if (trouble_.empty() || TimesAsked(play_)[watched_] <= asked_[watched_]) return {};
    return packets::EntryName(std::exchange(watched_, 0), true);
}

// He has put it aside. When he looks again, he is where he was, or one press from there, and knows why.
void Player::LookLater(const std::string& request) {
    Watch(kAside);
    has_looked_ = true;
    const std::vector<std::string> told = screen_.Told();
    screen_.Note(
        fmt::format("{} s after {}. He has been told: {}", kAside, request, fmt::join(told, " // ")));
    const std::string untruth = Untruth(told);
    EndTrouble();
    if (!is_calm_ && Below(3) == 0) planned_again_ = OneOf(kLosses);
    if (!planned_again_.empty()) MeetNextTrouble();
    const bool was_told = !screen_.Told().empty();
    const auto fail = [&](const std::string& how) {
        throw std::runtime_error(fmt::format("{} s after {}: {}", kAside, request, how));
    };
    if (!FindsBack()) {
        const std::string difference = Difference();
        fail(difference.empty() ? "he isn't at his table any more" : difference);
    }
    if (!untruth.empty()) fail(untruth);
    if (!was_told && IsStuck())
        fail(fmt::format("nothing has come of {}, and nobody has told him", errand_->name));
    seen_way_at_ = screen_.Now();
}

void Player::Watch(double seconds) {
    for (double watched = 0; watched < seconds; watched += kGlance) screen_.Wait(kGlance);
}

// Some news is gone soon, as when a turn calls him away from it.
void Player::ReadGoal() {
    constexpr double kReading = 0.4;
    if (!errand_ || !errand_->goal.starts_with('@') || has_read_goal_) return;
    if (!screen_.Shows(errand_->goal)) goal_came_at_ = screen_.Now();
    has_read_goal_ = screen_.Now() - goal_came_at_ > kReading;
}

// While he is still asked about the first one.
void Player::MeetNextTrouble() {
    screen_.Do("sandbox " + std::exchange(planned_again_, {}));
    for (size_t open = size_t(-1); open != OpenTables(play_).size();) {  // until no more come back
        open = OpenTables(play_).size();
        Watch(kCalm + 2 * lateness_);
    }
    has_lost_views_ = true;
}

// What he reads, and what isn't so. Empty: nothing.
std::string Player::Untruth(const std::vector<std::string>& told) const {
    for (const char* kept : {"pc_table_died_seat", "table_seat_kept"})
        if (screen_.Shows(fmt::format("@{}", kept)) && !HasSeat(play_))
            return "he reads that his seat is kept, and has none";
    const bool was_answered = trouble_.starts_with("refuse");
    if (was_answered && std::ranges::count(told, engine::Terms::Text("krv_delay_conect")) > 0)
        return "he reads that the connection is slow, and has been refused";
    return {};
}

// Or at another table in its place. A tournament may be over for him.
bool Player::IsWhereHeWas() const {
    if (has_lost_views_) return true;  // he is told of tables where he has no seat, and that is all
    const auto stays = [](const OpenTable& table) { return table.is_ring || !table.has_chips; };
    return IsDone() || std::ssize(OpenTables(play_)) >= std::ranges::count_if(before_, stays);
}

// By one press, once he has read what there is to read, has played his turns and has signed in. After a
// second mishap, two seats may wait for him, and each asks for itself. Who had set out for his own seat may
// as well be where the way there begins.
bool Player::FindsBack() {
    bool has_pressed = false;
    size_t open = 0;  // tables, when he pressed
    const auto is_back = [&] {
        const std::string difference = Difference();
        if (!difference.empty())
            return !has_pressed && difference == at_first_ && screen_.Nearest(errand_->way).has_value();
        return IsWhereHeWas();
    };
    const double longest = screen_.Now() + kPatience;  // his turns come again and again
    for (double end = screen_.Now() + kCatchesUp * (1 + lateness_);
         screen_.Now() < std::min(end, longest) && !is_back(); screen_.Wait(kGlance)) {
        auto button = screen_.Nearest({kFold, "btn_single", "_btnDone", "_goGuestButton"});
        if (button && button->name == "_goGuestButton") has_pressed = false;
        const bool may_answer_next = has_lost_views_ && OpenTables(play_).size() > open;
        if (!button && (!has_pressed || may_answer_next)) {
            button = screen_.Nearest(kWaysBack);
            if (!button && !has_pressed) button = NextButton();
            if (button) open = OpenTables(play_).size();
            has_pressed |= button.has_value();
        }
        if (!button) continue;
        Press(*button);
        if (button->name == kFold) screen_.Wait(kCalm);  // what had to wait for him comes now
        end = screen_.Now() + kWayBack * (1 + lateness_ / 2);
    }
    return is_back();
}

// What he has pressed last led nowhere: after a while, he stands where he stood, or further back.
bool Player::IsStuck() {
    if (const double left = pressed_at_ + kCalm + 2 * lateness_ - screen_.Now(); left > 0) screen_.Wait(left);
    std::vector<std::string> way = errand_->way;
    way.insert(way.end(), errand_->there.begin(), errand_->there.end());
    const auto place = [&](const std::string& button) {
        const auto found = std::ranges::find(way, button);
        return found == way.end() ? -1 : found - way.begin();
    };
    if (IsDone() || place(last_pressed_) < 0) return false;
    for (const auto& asked : {kAnswers, kRetries})
        if (screen_.Nearest(asked)) return false;
    const auto next = NextButton();  // none on this way where he has been taken to another table meanwhile
    return next && place(next->name) >= 0 && place(next->name) <= place(last_pressed_);
}

void Player::Press(const Button& button) {
    is_unknown_ |= screen_.Shows(kUnknown);
    has_pressed_goal_ |= errand_ && (button.name == errand_->goal ||
                                     (button.name == errand_->ends && screen_.Shows(errand_->goal)));
    last_pressed_ = button.name;
    pressed_at_ = screen_.Now();
    screen_.Press(button);
}

// --- What has come of it

void Player::Settle() {
    screen_.Note("And then he waits.");
    screen_.Do("sandbox link normal");
    double agreed_since = screen_.Now();
    for (const double end = screen_.Now() + kUntilSettled; screen_.Now() - agreed_since < kSettled;) {
        if (const auto answer = Answer()) Press(*answer);
        screen_.Wait(kGlance);
        const std::string difference = Difference();
        if (difference.empty()) continue;
        agreed_since = screen_.Now();
        if (screen_.Now() > end) throw std::runtime_error(difference);
    }
}

std::string Player::Difference() const {
    std::vector<int32_t> open;
    for (const OpenTable& table : OpenTables(play_)) open.push_back(table.number);
    if (std::ssize(open) > tables_)
        return fmt::format("the tables {} are open, and he wanted {}", fmt::join(open, ", "), tables_);
    return impatient::Difference(play_);
}

// Whoever presses again doesn't want it twice.
void Player::CheckPayments() const {
    const std::vector<std::string> made(payments_.made.begin() + ptrdiff_t(payments_before_),
                                        payments_.made.end());
    // Chips that he adds during a hand are paid at its end.
    const bool is_request = errand_->goal == kChips || (!errand_->pays.empty() && !made.empty() &&
                                                        made[0].find(errand_->pays) != std::string::npos);
    const bool meant = made.empty() || (made.size() == 1 && is_request);
    if (!meant)
        throw std::runtime_error(
            fmt::format("he wanted {}, and paid by {}", errand_->name, fmt::join(made, "and by ")));
}

}  // namespace impatient
