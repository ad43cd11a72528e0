#include "tests/impatient/player.h"

#include <fmt/ranges.h>

#include <sstream>

#include "engine/content/terms.h"
#include "engine/ui/text.h"
#include "engine/ui/ui.h"
#include "sandbox/server/world.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/impatient/errands.h"
#include "ui/popup/base_popup.h"

namespace impatient {
namespace {

constexpr double kLateness[] = {0.3, 0.6, 1, 2, 4};                // seconds
constexpr double kImpatience[] = {0.1, 0.3, 0.6, 1, 1.6, 2, 2.6};  // after which he presses again
constexpr double kGlance = 0.7;                                    // until he has seen what has changed
constexpr double kPatience = 150;  // for one errand; more where answers are late
constexpr double kScriptPatience = 240;
constexpr double kUntilSettled = 120, kSettled = 4;
constexpr double kLost = 5;  // without a button that leads on, he goes home and begins anew
constexpr size_t kErrands = 5;
constexpr int kMovesToTrouble = 10;

// What is asked or told, and a turn at a table.
const std::vector<std::string> kAnswers{
    "_btnComeback",       "fold/_actionBtns", "_btnDisagree", "_btnTakeSeat",
    "btn_DualType_Right", "btn_single",       "_btnDone",     "_textTry"};
// From wherever he is to the home page.
const std::vector<std::string> kHomeward{"menuLobby",     "_btnCloseList",   "btn_Close",
                                         "btn_closeInfo", "_btnOfferCancel", "_buttonCancle"};
const std::vector<std::string> kHomewardOnPc{"_btnLobby", "_btnOfferCancel"};
const std::vector<std::string> kFromTable{"_btnMenu", "Lobby"};
// Back from a question, to come again.
const std::vector<std::string> kBack{"btn_Close", "btn_closeInfo", "_btnOfferCancel", "_btnCancel"};
// Nobody knows what has become of it. Then he looks at his balance, and doesn't try again.
constexpr const char* kBought = "@shop_success_title";
constexpr const char* kUnknown = "@shop_order_unknown";

bool IsOffered(const std::string& name) {
    const engine::Object* object = client::FindInSight(name);
    return object && client::CanBePressed(*object) && engine::Ui::Get().input.Ready(*object);
}

bool IsInSight(const std::string& name) {
    return name.starts_with('@') ? client::SeesText(engine::Terms::Text(name.substr(1)))
                                 : client::FindInSight(name) != nullptr;
}

// What the box or popup around it says, for whoever reads the steps.
std::string WordsAround(const std::string& button) {
    const engine::Object* object = client::FindInSight(button);
    const auto popup = object ? object->GetAbove<ui::BasePopupMonoBehaviour>() : nullptr;
    std::string words;
    if (popup)
        popup->GetObject().Walk(
            [&words](engine::Object& part) {
                if (const auto text = part.Get<engine::Text>()) words += text->Get() + " ";
                return false;
            },
            false);
    std::ranges::replace(words, '\n', ' ');
    return words;
}

// That wasn't open before.
std::optional<OpenTable> NewTable(const std::vector<OpenTable>& before, const std::vector<OpenTable>& now) {
    for (const OpenTable& table : now)
        if (std::ranges::count(before, table.number, &OpenTable::number) == 0) return table;
    return std::nullopt;
}

auto SeatsAt(const std::vector<OpenTable>& tables) {
    return std::ranges::count_if(tables, &OpenTable::has_chips);
}

}  // namespace

Player::Player(harness::Playthrough& play, uint64_t seed)
    : play_(play),
      random_(seed),
      payments_(play),
      script_(fmt::format("# seed {}\npatience {}\n", seed, kScriptPatience)) {}

void Player::Play() {
    Do("enter lobby\nsandbox features off");
    play_.after_each_frame = [this] { payments_.AfterFrame(); };
    lateness_ = OneOf(kLateness);
    Do(fmt::format("sandbox link late {}", lateness_));
    std::vector<Errand> errands = AllErrands(play_.IsPc());
    std::ranges::shuffle(errands, random_);
    errands.resize(std::min(errands.size(), kErrands));
    std::set<std::string> pages;  // each is left as it is after the first errand there
    for (const Errand& errand : errands)
        if (pages.insert(errand.way.front()).second || errand.start == Errand::at_a_seat) Run(errand);
    Settle();
    play_.after_each_frame = {};
}

// --- One errand

void Player::Run(const Errand& errand) {
    if (!MayStart(errand)) return;
    script_ += fmt::format("# He wants {}.\n", errand.name);
    if (!errand.prepares.empty()) Do(errand.prepares);
    const std::vector<OpenTable> before = OpenTables(play_);
    const size_t payments = payments_.made.size();
    tables_ += std::max(errand.tables, 0);
    has_played_tournaments_ |= errand.tables > 0 && errand.pays != "Buyin_REQ";
    last_pressed_.clear();
    is_unknown_ = has_pressed_goal_ = has_set_out_ = false;
    goal_ = errand.goal;
    seen_way_at_ = Now();
    const bool may_lose_table = errand.tables < 0;  // without having left it
    moves_to_trouble_ = Below(3) == 0 && !may_lose_table ? Below(kMovesToTrouble) : -1;
    for (const double end = Now() + kPatience * (1 + lateness_ / 2); !IsDone(errand, before) && !is_unknown_;
         Move(errand, before))
        if (Now() > end) {
            CheckPayments(errand, payments);
            throw std::runtime_error("nothing comes of " + errand.name);
        }
    tables_ += std::min(errand.tables, 0);
    CheckPayments(errand, payments);
    EndTrouble();
    const double longest = Now() + kPatience;
    while (!errand.ends.empty() && !has_pressed_goal_ && SeesAnywhere(errand.goal)) {
        const auto answer = Nearest(kAnswers);
        if (const auto end = answer ? answer : Nearest({errand.ends})) Press(*end);
        Wait(kGlance);
        if (Now() > longest) throw std::runtime_error("no way back from " + errand.name);
    }
}

bool Player::MayStart(const Errand& errand) const {
    const std::vector<OpenTable> tables = OpenTables(play_);
    if (errand.start == Errand::at_a_seat)
        return tables.size() == 1 && tables[0].has_chips && tables[0].is_ring;
    if (errand.start == Errand::without_tables) return tables_ == 0;  // none may be on its way back either
    return tables.size() < 4 && !(errand.start == Errand::before_tournaments && has_played_tournaments_);
}

bool Player::IsDone(const Errand& errand, const std::vector<OpenTable>& before) const {
    if (has_pressed_goal_) return true;
    const std::vector<OpenTable> now = OpenTables(play_);
    if (errand.goal == kNoTable) return now.size() < before.size();
    if (errand.goal == kTable || errand.goal == kSeat || errand.goal == kOtherTable) {
        const auto opened = NewTable(before, now);
        if (errand.goal == kTable) return opened.has_value();
        return (opened && opened->has_chips) || (errand.tables > 0 && SeatsAt(now) > SeatsAt(before));
    }
    return SeesAnywhere(errand.goal) || (!errand.sign.empty() && SeesAnywhere(errand.sign));
}

void Player::Move(const Errand& errand, const std::vector<OpenTable>& before) {
    if (moves_to_trouble_-- == 0) MeetTrouble(errand);
    std::optional<Button> button = NextButton(errand, before);
    if (button && button->name == last_pressed_) {  // nothing seems to happen
        Wait(OneOf(kImpatience));
        button = NextButton(errand, before);
        if (Below(6) == 0 && Nearest(kBack)) button = Nearest(kBack);
    }
    if (button) Press(*button);
    Wait(kGlance);
}

std::optional<Player::Button> Player::NextButton(const Errand& errand, const std::vector<OpenTable>& before) {
    if (const auto answer = Nearest(kAnswers)) return answer;
    if (SeesAnywhere(kBought)) return Nearest({"_buttonConfirm"});  // the last errand's, behind a turn
    std::vector<OpenTable> now = OpenTables(play_);
    // A tournament that he has watched may come back meanwhile.
    std::erase_if(now, [&](const OpenTable& one) { return one.is_ring != (errand.pays == "Buyin_REQ"); });
    if (const auto there = NewTable(before, now); there && !errand.there.empty()) {
        const auto next = Nearest(errand.there);
        return next || play_.IsPc() ? next : Nearest({fmt::format("table{}", there->slot)});
    }
    // On a PC, the pages' buttons share their names.
    const bool is_elsewhere = play_.IsPc() && !has_set_out_;
    if (const auto next = Nearest(is_elsewhere ? std::vector{errand.way.front()} : errand.way)) {
        has_set_out_ |= next->name == errand.way.front();
        return seen_way_at_ = Now(), next;
    }
    if (const auto home = Nearest(kFromTable); home && !play_.IsPc()) return home;
    if (Now() - seen_way_at_ < kLost + Below(20)) return std::nullopt;
    return Nearest(play_.IsPc() ? kHomewardOnPc : kHomeward);
}

void Player::MeetTrouble(const Errand& errand) {
    std::vector<std::string> troubles{"drop links", "drop relays"};
    troubles.insert(troubles.end(), errand.troubles.begin(), errand.troubles.end());
    trouble_ = OneOf(troubles);
    Do("sandbox " + trouble_);
}

// What hasn't come to it would meet the next errand.
void Player::EndTrouble() {
    std::istringstream words(std::exchange(trouble_, {}));
    std::string kind, packet;
    if (words >> kind >> packet && kind == "reply") Do("sandbox reply " + packet + " normal");
}

// --- What has come of it

void Player::Settle() {
    script_ += "# And then he waits.\n";
    Do("sandbox link normal");
    double agreed_since = Now();
    for (const double end = Now() + kUntilSettled; Now() - agreed_since < kSettled;) {
        if (const auto answer = Nearest(kAnswers)) Press(*answer);
        Wait(kGlance);
        const std::string difference = Difference();
        if (difference.empty()) continue;
        agreed_since = Now();
        if (Now() > end) throw std::runtime_error(difference);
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
void Player::CheckPayments(const Errand& errand, size_t before) const {
    const std::vector<std::string> made(payments_.made.begin() + ptrdiff_t(before), payments_.made.end());
    const bool meant = made.empty() || (made.size() == 1 && !errand.pays.empty() &&
                                        made[0].find(errand.pays) != std::string::npos);
    if (!meant)
        throw std::runtime_error(
            fmt::format("he wanted {}, and paid by {}", errand.name, fmt::join(made, "and by ")));
}

// --- What he sees and does

bool Player::Offers(const Button& button) const {
    const auto offers = [](const std::string& name) { return IsOffered(name); };
    if (button.name.empty()) return false;
    return button.window ? button.window->Ask(offers, button.name) : offers(button.name);
}

std::optional<Player::Button> Player::Nearest(const std::vector<std::string>& way) const {
    for (auto name = way.rbegin(); name != way.rend(); ++name) {
        if (const Button button{*name, nullptr}; Offers(button)) return button;
        if (!play_.IsPc()) continue;
        for (const auto& window : play_.Windows().Living())
            if (const Button button{*name, window}; Offers(button)) return button;
    }
    return std::nullopt;
}

bool Player::SeesAnywhere(const std::string& name) const {
    const auto sees = [](const std::string& what) { return IsInSight(what); };
    return sees(name) ||
           (play_.IsPc() && std::ranges::any_of(play_.Windows().Living(),
                                                [&](const auto& window) { return window->Ask(sees, name); }));
}

void Player::Press(const Button& button) {
    if (play_.IsPc() && button.window != play_.Addressed()) {
        const auto living = play_.Windows().Living();
        const auto number = std::ranges::find(living, button.window) - living.begin() + 1;
        Do(button.window ? fmt::format("window {}", number) : "window lobby");
    }
    const auto words = [](const std::string& name) { return WordsAround(name); };
    if (button.name.starts_with("btn_"))
        script_ +=
            "# " + (button.window ? button.window->Ask(words, button.name) : words(button.name)) + "\n";
    is_unknown_ |= SeesAnywhere(kUnknown);
    has_pressed_goal_ |= button.name == goal_;
    Do("try " + button.name);
    last_pressed_ = button.name;
}

void Player::Wait(double seconds) {
    waited_ += seconds;
    play_.Wait(seconds);
}

void Player::Do(const std::string& lines) {
    if (waited_ > 0) script_ += fmt::format("wait {:.1f}\n", std::exchange(waited_, 0));
    script_ += lines + '\n';
    play_.Do(lines, "an impatient player", kScriptPatience);
    if (play_.Addressed() && !play_.Addressed()->Lives()) {
        script_ += "window lobby\n";
        play_.Do("window lobby", "an impatient player");
    }
}

double Player::Now() const { return double(play_.Sandbox().clock.Now().count()) / 1000; }

}  // namespace impatient
