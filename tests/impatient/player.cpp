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
constexpr double kPatience = 150;  // for one errand; more where answers are late
constexpr double kUntilSettled = 120, kSettled = 4;
constexpr double kLost = 5;  // without a button that leads on, he goes home and begins anew
constexpr size_t kErrands = 5;
constexpr int kMovesToTrouble = 10;
constexpr int kRefusable = 4;                 // one of the next so many requests
constexpr double kUntilOpen = 10;             // the program, and the tables that he has left there
constexpr double kAfterwards = 4;             // what he has got may still ask for something
constexpr double kCatchesUp = 15;             // once the service answers again
constexpr double kAside = 45, kWayBack = 30;  // after a refusal; until he is where a button leads

// What is asked or told, and a turn at a table.
const std::vector<std::string> kAnswers{"_goGuestButton", "_btnComeback", "fold/_actionBtns",
                                        "_btnDisagree",   "_btnTakeSeat", "btn_DualType_Right",
                                        "btn_single",     "_btnDone",     "_textTry"};
// Of a list that hasn't come.
const std::vector<std::string> kRetries{"btn_retryList", "_btnRetry", "_btn_retryTables", "btn_retry"};
// From wherever he is to the home page.
const std::vector<std::string> kHomeward{"menuLobby",     "_btnCloseList",   "btn_Close",
                                         "btn_closeInfo", "_btnOfferCancel", "_buttonCancle"};
const std::vector<std::string> kHomewardOnPc{"_btnLobby", "_btnOfferCancel"};
const std::vector<std::string> kWaysBack{"_btnTakeSeat", "btn_DualType_Right"};
const std::vector<std::string> kFromTable{"_btnMenu", "Lobby"};
// Back from a question, to come again.
const std::vector<std::string> kBack{"btn_Close", "btn_closeInfo", "_btnOfferCancel", "_btnCancel"};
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
    errands.resize(std::min(errands.size(), kErrands));
    std::set<std::string> pages;  // each is left as it is after the first errand there
    for (const Errand& errand : errands)
        if (pages.insert(errand.way.front()).second || errand.start == Errand::at_a_seat ||
            errand.start == Errand::at_first_kind)
            Run(errand);
    Settle();
    play_.after_each_frame = {};
}

std::vector<std::string> Player::Play(const Errand& errand) {
    PlayAlone(errand);
    return requests_;
}

bool Player::Play(const Errand& errand, const std::string& request, const Mishap& mishap) {
    planned_ = fmt::format(fmt::runtime(mishap.line), request);
    watched_ = sandbox::PacketByName(request, true);
    PlayAlone(errand);
    return watched_ == 0;
}

void Player::PlayAlone(const Errand& errand) {
    lateness_ = kLateness[0];
    is_calm_ = true;
    Enter();
    if (errand.start == Errand::at_a_seat || errand.start == Errand::at_first_kind) {
        const std::string planned = std::exchange(planned_, {});
        Run(AllErrands(play_.IsPc()).front());
        planned_ = planned;
    }
    Run(errand);
    Settle();
    play_.after_each_frame = {};
}

void Player::Enter() {
    screen_.Do("enter lobby\nsandbox features off");
    play_.after_each_frame = [this] { payments_.AfterFrame(); };
    screen_.Do(fmt::format("sandbox link late {}", lateness_));
}

// --- One errand

void Player::Run(const Errand& errand) {
    if (!MayStart(errand)) return;
    screen_.Note(fmt::format("He wants {}.", errand.name));
    if (!errand.prepares.empty()) screen_.Do(errand.prepares);
    errand_ = &errand;
    asked_ = TimesAsked(play_);
    payments_before_ = payments_.made.size();
    tables_ += std::max(errand.tables, 0);
    leaving_ = std::max(-errand.tables, 0);
    has_played_tournaments_ |= errand.tables > 0 && errand.pays != "Buyin_REQ";
    last_pressed_.clear();
    is_unknown_ = has_pressed_goal_ = has_set_out_ = has_looked_ = false;
    seen_way_at_ = screen_.Now();
    const bool may_lose_table = errand.tables < 0;  // without having left it
    moves_to_trouble_ = Below(3) == 0 && !may_lose_table ? Below(kMovesToTrouble) : -1;
    if (is_calm_) moves_to_trouble_ = planned_.empty() ? -1 : 0;
    if (!errand.begins.empty()) {
        if (moves_to_trouble_-- == 0) MeetTrouble();
        screen_.Do(errand.begins);
    }
    before_ = OpenTables(play_);
    at_first_ = errand.begins.empty() ? Difference() : "";
    if (is_calm_ && !errand.begins.empty()) screen_.Wait(kUntilOpen);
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
        if (const auto end = answer ? answer : screen_.Nearest({errand.ends})) Press(*end);
        screen_.Wait(kGlance);
        if (screen_.Now() > longest) throw std::runtime_error("no way back from " + errand.name);
    }
}

void Player::Pursue() {
    std::optional<double> done_at;
    double end = screen_.Now() + kPatience * (1 + lateness_ / 2);
    while (!done_at || screen_.Now() < *done_at + (is_calm_ ? kAfterwards : 0)) {
        if (const std::string request = Struck(); !request.empty()) {
            LookLater(request);
            end = screen_.Now() + kPatience;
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
    if (errand.start == Errand::without_tables) return tables_ == 0;  // none may be on its way back either
    return tables.size() < 4 && !(errand.start == Errand::before_tournaments && has_played_tournaments_);
}

bool Player::IsDone() const {
    if (has_pressed_goal_) return true;
    const std::vector<OpenTable> now = OpenTables(play_);
    if (errand_->goal == kNoTable) return now.size() < before_.size();
    if (errand_->goal == kTable || errand_->goal == kSeat || errand_->goal == kOtherTable) {
        const auto opened = NewTable(before_, now);
        if (errand_->goal == kTable) return opened.has_value();
        return (opened && opened->has_chips) || (errand_->tables > 0 && SeatsAt(now) > SeatsAt(before_));
    }
    return screen_.Shows(errand_->goal) || (!errand_->sign.empty() && screen_.Shows(errand_->sign));
}

void Player::Move() {
    if (moves_to_trouble_-- == 0) MeetTrouble();
    std::optional<Button> button = NextButton();
    if (button && button->name == last_pressed_) {  // nothing seems to happen
        screen_.Wait(is_calm_ ? kCalm : OneOf(kImpatience));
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
    return screen_.Nearest(kAnswers);
}

std::optional<Button> Player::NextButton() {
    if (const auto answer = Answer()) return answer;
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
    // On a PC, the pages' buttons share their names.
    const bool is_elsewhere = play_.IsPc() && !has_set_out_;
    if (const auto next = screen_.Nearest(is_elsewhere ? std::vector{errand_->way.front()} : errand_->way)) {
        has_set_out_ |= next->name == errand_->way.front();
        return seen_way_at_ = screen_.Now(), next;
    }
    if (const auto home = screen_.Nearest(kFromTable); home && !play_.IsPc()) return home;
    if (screen_.Now() - seen_way_at_ < kLost + Below(20)) return std::nullopt;
    return screen_.Nearest(play_.IsPc() ? kHomewardOnPc : kHomeward);
}

void Player::MeetTrouble() {
    std::vector<std::string> troubles{"drop links", "drop relays"};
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
    for (double aside = 0; aside < kAside; aside += kGlance) screen_.Wait(kGlance);
    has_looked_ = true;
    const std::vector<std::string> told = screen_.Told();
    screen_.Note(
        fmt::format("{} s after {}. He has been told: {}", kAside, request, fmt::join(told, " // ")));
    const std::string untruth = Untruth(told);
    EndTrouble();
    const auto fail = [&](const std::string& how) {
        throw std::runtime_error(fmt::format("{} s after {}: {}", kAside, request, how));
    };
    if (!FindsBack()) {
        const std::string difference = Difference();
        fail(difference.empty() ? "he isn't at his table any more" : difference);
    }
    if (!untruth.empty()) fail(untruth);
    if (told.empty() && IsStuck())
        fail(fmt::format("nothing has come of {}, and nobody has told him", errand_->name));
    seen_way_at_ = screen_.Now();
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

// Or at another table in its place.
bool Player::IsWhereHeWas() const { return IsDone() || OpenTables(play_).size() >= before_.size(); }

// By one press, once he has read what there is to read and has signed in. Who had set out for his own seat
// may as well be where the way there begins.
bool Player::FindsBack() {
    bool has_pressed = false;
    const auto is_back = [&] {
        const std::string difference = Difference();
        if (!difference.empty())
            return !has_pressed && difference == at_first_ && screen_.Nearest(errand_->way).has_value();
        return IsWhereHeWas();
    };
    for (double end = screen_.Now() + kCatchesUp; screen_.Now() < end && !is_back(); screen_.Wait(kGlance)) {
        auto button = screen_.Nearest({"btn_single", "_btnDone", "_goGuestButton"});
        if (button && button->name == "_goGuestButton") has_pressed = false;
        if (!button && !has_pressed) {
            button = screen_.Nearest(kWaysBack);
            if (!button) button = NextButton();
            has_pressed = button.has_value();
        }
        if (!button) continue;
        Press(*button);
        end = screen_.Now() + kWayBack;
    }
    return is_back();
}

// What he has pressed last led nowhere: he stands where he stood, or further back.
bool Player::IsStuck() {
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
    has_pressed_goal_ |= errand_ && button.name == errand_->goal;
    last_pressed_ = button.name;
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
    const bool meant = made.empty() || (made.size() == 1 && !errand_->pays.empty() &&
                                        made[0].find(errand_->pays) != std::string::npos);
    if (!meant)
        throw std::runtime_error(
            fmt::format("he wanted {}, and paid by {}", errand_->name, fmt::join(made, "and by ")));
}

}  // namespace impatient
