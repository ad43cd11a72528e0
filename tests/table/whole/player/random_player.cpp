/*
 * Plays tables by random presses, one move at a time. AfterFrame calls Move at a fixed number of
 * frames, and Move does the first thing that applies: a step queued earlier, a box over all
 * tables, a popup, the player's turn, a change of table, and last the whims of an idle player.
 * Longer acts, such as raising or using a menu, are cut into steps in `intended_`, and Move starts
 * nothing new until that queue is empty. A press that fails is dropped without a record, and a
 * later move chooses afresh from what the screen then shows.
 */
#include "tests/table/whole/player/random_player.h"

#include "app/process_role.h"
#include "engine/core/world.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/world.h"
#include "sandbox/table/plans.h"
#include "table/screen/game_table_controller.h"
#include "tests/table/whole/player/comparison.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using engine::Object;
using engine::Ref;
using enum packets::_e_select_flag;
namespace Popup = ui::PopupType;

// At 15 frames a move this is 300 frames, counted only in moves that get as far as ChooseTable.
constexpr int kMovesToOpen = 20;

bool IsMyTurn(const Stage& table) {
    const ActionControls& buttons = *table.input->_actionControls;
    return buttons.IsActive() && buttons.IsShowButtons();
}

}  // namespace

struct RandomPlayer::Offer {
    std::string name;
    const ui::PopupKind& popup;
    std::vector<const char*> takes, refuses;
};

// The order is the order in which AnswerPopup looks for offers. A button listed twice is tried
// first twice as often: "_btnStaddle" has two of three entries, so it leads in about two of three
// tries.
const std::vector<RandomPlayer::Offer>& RandomPlayer::Offers() {
    static const std::vector<Offer> offers{
        {"care", Popup::BadBeatCare, {"_btnOK"}, {"_btnCancel"}},
        {"runs", Popup::RunItMultiTime, {"_btnRit2", "_btnRit3", "_btnAccept"}, {"_btnSkip", "_btnCancel"}},
        {"insurance", Popup::AllinInsurance, {"_btnBuyPremium"}, {"_btnSkip"}},
        {"straddle", Popup::Straddle, {"_btnStaddle", "_btnStaddle", "_btnNolook"}, {"_btnClose"}},
    };
    return offers;
}

// The arranger keeps a reference to the sandbox, which must therefore outlive the player.
RandomPlayer::RandomPlayer(sandbox::World& sandbox, uint64_t seed)
    : RandomPlayer([&sandbox](const std::string& line) { Arrange(sandbox, line); }, seed) {}

void RandomPlayer::Arrange(sandbox::World& sandbox, const std::string& line) {
    // The last scene that was asked for may fit no open table.
    if (line.starts_with("bring")) sandbox.parts.Get<sandbox::TablePlans>().hands.clear();
    sandbox::RunScenario(sandbox, line, "the random player");
}

// Six games and five sizes go round together.
std::string RandomPlayer::Game(size_t number) {
    static const char* const kGames[] = {"holdem",       "omaha",       "aof",
                                         "holdem-chips", "omaha-chips", "aof-chips"};
    static const int kSeats[] = {9, 6, 4, 2, 3};
    // Number 8 gives "aof 2 ante": 8 % 6 is 2, 8 % 5 is 3 and 8 % 4 is 0. Six and five share no
    // factor, so 30 numbers pair each game with each size; with the ante the round takes 60.
    return fmt::format("{} {}{}", kGames[number % 6], kSeats[number % 5], number % 4 == 0 ? " ante" : "");
}

void RandomPlayer::AfterFrame() {
    if (++frames_ % kFramesPerMove == 0) Move();
}

// Hands `done` back unchanged, so that a caller can press, record and branch in one expression. An
// empty deed leaves no record, which suits a press that is only a step towards something else.
bool RandomPlayer::Did(bool done, const std::string& deed) {
    if (!done || deed.empty()) return done;
    ++deeds[deed];
    last_deeds.push_back(fmt::format("{:.2f} s {}{}", engine::World::Get().clock.RealTime(), deed,
                                     fingers_.doubles ? " x2" : ""));
    if (last_deeds.size() > 8) last_deeds.pop_front();
    if (fingers_.doubles) ++deeds["double press"];
    return true;
}

void RandomPlayer::Later(Object& area, std::string name, std::string deed) {
    // The area may be gone by the time the step runs, so it is kept as a Ref and tested then; in
    // that case nothing is pressed or counted.
    intended_.push_back(
        [=, this, area = Ref<Object>(&area)] { Did(area && fingers_.Press(*area, name), deed); });
}

void RandomPlayer::Move() {
    // Drawn anew for each move, queued steps included, so a single key of an amount may be entered
    // twice.
    fingers_.doubles = !habits.calls_down && fingers_.Chance(15);
    if (!intended_.empty()) {
        // Taken off the queue before it runs, so a step is used up whether or not its press
        // succeeds.
        const Step step = std::move(intended_.front());
        intended_.pop_front();
        return step();
    }
    if (AnswerBox()) return;

    const std::vector<Stage> tables = OpenTables();
    const auto in_front = std::ranges::find_if(
        tables, [](const Stage& table) { return app::ProcessRole::IsChild() || table.view->IsShow(); });
    // Points into `tables` and holds for this move only. ChooseTable tells the shown table from
    // the others by this address, so it must be given the same vector.
    const Stage* shown = in_front == tables.end() ? nullptr : &*in_front;
    if (shown && AnswerPopup(*shown)) return;
    // A turn that is being left to run out fails NeedsMe, and the move goes on to the other
    // tables.
    if (shown && IsMyTurn(*shown) && NeedsMe(*shown)) return TakeTurn(*shown);
    if (!ChooseTable(tables, shown) && shown) PassTime(*shown);
}

// A question or a greeting that lies over all tables.
bool RandomPlayer::AnswerBox() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    if (!popups) return false;
    // The first layer with a button that can be pressed wins, and within a layer the order of the
    // names decides.
    for (const Ref<Object>& layer :
         {popups->GetTopParent(), popups->GetParent(), popups->GetGameRoomParent()})
        for (const char* button : {"btn_DualType_Right", "btn_single", "_btn_collectInfo"})
            if (layer && fingers_.Press(*layer, button)) return true;
    return false;
}

// --- Tables

bool RandomPlayer::NeedsMe(const Stage& table) const {
    const auto ignored = ignored_.find(table.gcKey);
    // What is ignored is known by its address alone, so the next offer or turn, at another
    // address, is heeded again. A null pointer means that there is nothing to answer.
    const auto heeds = [&](const void* what) {
        return what && (ignored == ignored_.end() || ignored->second != what);
    };
    if (IsMyTurn(table)) return heeds(table.input->_actionControls->GetInfo().get());
    return table.popups->IsShowPopup(Popup::BuyIn) || std::ranges::any_of(Offers(), [&](const Offer& offer) {
               return heeds(table.popups->GetPopup(offer.popup).Get());
           });
}

bool RandomPlayer::ChooseTable(const std::vector<Stage>& tables, const Stage* shown) {
    // The address test works because OneOf returns a reference into `tables`, not a copy.
    const auto show = [&](const Stage& table) {
        return &table != shown && !app::ProcessRole::IsChild() &&
               Did(fingers_.Press(table.TableButton()->GetObject()), "switch tables");
    };
    // `open_` takes the new count and gives back the old one. If it was 1 and is now 2, the
    // awaited table has come and the waiting ends; otherwise one move of patience is used up, down
    // to 0.
    patience_ = std::exchange(open_, tables.size()) < tables.size() ? 0 : std::max(patience_ - 1, 0);
    for (const Stage& table : tables) {
        // Kept while a popup or the turn is still there, or the player would take up again what he
        // had decided to let run out.
        if (ignored_.contains(table.gcKey) && !IsMyTurn(table) && !table.popups->IsShowPopup())
            ignored_.erase(table.gcKey);
    }
    if (patience_ > 0) return true;
    // A child process neither opens tables nor switches between them. With `tables` at 0 it goes
    // on, and its one table is then one too many and is left.
    if (app::ProcessRole::IsChild() && habits.tables > 0) return false;
    // With a table in front this takes several moves: first the menu leads to the lobby, and once
    // no table is in front OpenTable can press there.
    if (std::ssize(tables) < habits.tables) {
        shown ? UseMenu(*shown, "Lobby", "go to the lobby") : OpenTable();
        return true;
    }
    if (shown && std::ssize(tables) > habits.tables) {
        UseMenu(*shown, "Exit", "leave");
        return true;
    }
    // With no table in front one is always picked, otherwise in 5 of 100 moves. If the pick is the
    // table already shown, the result is false and the move is left for PassTime.
    return !tables.empty() && (!shown || fingers_.Chance(5)) && show(fingers_.OneOf(tables));
}

void RandomPlayer::OpenTable() {
    const auto& games = habits.games;
    const std::string game = games.empty() ? Game(next_game_) : games[next_game_ % games.size()];
    arrange_("table " + game);
    // From "holdem 9 ante" the deed is "open holdem". If the button can't be pressed, `next_game_`
    // stays as it is and the same game is arranged again at the next try.
    if (!Did(fingers_.PressAnywhere("enterGameButton"), "open " + game.substr(0, game.find(' ')))) return;
    ++next_game_;
    patience_ = kMovesToOpen;
}

// --- Popups

bool RandomPlayer::AnswerPopup(const Stage& table) {
    // Returns true when the move is used up. That holds for an offer that needs an answer even if
    // AnswerOffer then presses nothing.
    for (const Offer& offer : Offers()) {
        const auto popup = table.popups->GetPopup(offer.popup);
        if (!popup || !NeedsMe(table)) continue;
        AnswerOffer(table, offer, popup->GetObject());
        return true;
    }
    const auto popup = table.popups->GetLastPopup();
    if (!popup || !popup->IsActive()) return false;
    Object& area = popup->GetObject();
    const auto is = [&](const ui::PopupKind& kind) {
        return table.popups->GetPopup(kind).Get() == popup.Get();
    };
    if (is(Popup::BuyIn)) {
        BuyIn(table, area);
        return true;
    }
    if (is(Popup::TimeChip) && Did(fingers_.Press(area, "_btnUse"), "time chip")) return true;
    if (is(Popup::ChipDown) && Did(fingers_.Press(area, "_btnOK"), "chip-down")) return true;
    // A window's menu is so long that it covers the middle of the shade that would close it.
    if (is(Popup::TableMenu) && fingers_.Press(area, "MainLobby")) return true;
    // An offer gets here only if the loop above passed it over. The buttons below include
    // "_btnCancel" and "_btnClose", which would refuse it instead of letting its time run out.
    if (is(Popup::Straddle) || is(Popup::BadBeatCare) || is(Popup::RunItMultiTime)) return false;
    return std::ranges::any_of(
        std::array{"_btnConfirm", "_btnClose", "_btnCloseBreak", "_btnCancel", "objDontTouch"},
        [&](const char* name) { return fingers_.Press(area, name); });
}

void RandomPlayer::AnswerOffer(const Stage& table, const Offer& offer, Object& popup) {
    if (!habits.answers) return;
    if (!habits.calls_down && fingers_.Chance(20)) {
        // From now on NeedsMe is false for this popup, so later moves leave it open. With 20
        // percent ignored and 55 percent of the rest taken, about 44 of 100 offers are meant to be
        // taken and 36 refused.
        ignored_[table.gcKey] = table.popups->GetPopup(offer.popup).Get();
        return void(Did(true, offer.name + " timed out"));
    }
    const bool takes = habits.calls_down || fingers_.Chance(55);
    // The result doesn't matter, since an offer without this slider is simply taken as it stands.
    if (takes) fingers_.Slide(popup, "_sliderInvestment");
    const std::vector<const char*>& buttons = takes ? offer.takes : offer.refuses;
    // Starts at a random button and goes round: with three buttons and a start at 2 the order is
    // 2, 0, 1. A button that can't be pressed thus passes its chance on to the next.
    for (size_t i = 0, first = fingers_.Below(buttons.size()); i < buttons.size(); ++i)
        if (fingers_.Press(popup, buttons[(first + i) % buttons.size()]))
            return void(Did(true, offer.name + (takes ? " taken" : " refused")));
}

void RandomPlayer::BuyIn(const Stage& table, Object& popup) {
    const SeatPtr seat = table.table->GetMySeatInfo();
    // Tells a player who tops up from one who has just sat down. Cancelling means standing up only
    // for the latter, so for the former it goes unrecorded.
    const bool adds = seat && seat->mUserInfo && (seat->mUserInfo->_chips > 0 || seat->mIsInPlay);
    if (!habits.sits || (!habits.calls_down && fingers_.Chance(10)))
        return void(Did(fingers_.Press(popup, "_btnCancel"), adds ? "" : "stand up"));
    // Without `calls_down` about half of the buy-ins use the slider, a quarter the minimum and a
    // quarter the maximum.
    if (habits.calls_down)
        fingers_.Press(popup, "_btnMin");
    else if (fingers_.Chance(50))
        fingers_.Slide(popup, "_sliderBuyIn");
    else
        fingers_.Press(popup, fingers_.Chance(50) ? "_btnMin" : "_btnMax");
    Did(fingers_.Press(popup, "_btnOK"), adds ? "add chips" : "buy in");
}

// --- The turn

void RandomPlayer::TakeTurn(const Stage& table) {
    struct Action {
        packets::_e_select_flag flag;
        const char* deed;
        int weight;
    };
    // The order counts as well as the weights: `calls_down` takes the first action on offer, so
    // check and call must stay ahead of the rest. Bet and raise have no deed here because
    // ChooseAmount records them once the amount is confirmed.
    static constexpr Action kActions[] = {{CO_BTN_CHECK, "check", 6},  {CO_BTN_CALL, "call", 6},
                                          {CO_BTN_ALLIN, "all-in", 6}, {CO_BTN_ALLIN_RAISE, "all-in", 3},
                                          {CO_BTN_BET, "", 3},         {CO_BTN_RAISE, "", 3},
                                          {CO_BTN_FOLD, "fold", 2}};

    const ActionControls& controls = *table.input->_actionControls;
    // A window shows the amount from the start of the turn, a phone after a press on "bet" or "raise".
    const bool in_window = app::ProcessRole::IsChild();
    if (!in_window && table.input->_bettingControls->IsShow()) return ChooseAmount(table);
    if (!habits.calls_down && fingers_.Chance(1)) {
        ignored_[table.gcKey] = controls.GetInfo().get();
        return void(Did(true, "turn timed out"));
    }
    std::vector<const Action*> choices;
    // Each action goes in as often as its weight says. With check, bet and fold on offer the list
    // has 6 + 3 + 2 = 11 entries, and a fold comes up twice in 11.
    for (const Action& action : kActions)
        if (controls.GetActionButton(action.flag))
            choices.insert(choices.end(), size_t(action.weight), &action);
    const Action& action = habits.calls_down ? *choices.front() : *fingers_.OneOf(choices);
    if (in_window && (action.flag == CO_BTN_BET || action.flag == CO_BTN_RAISE)) return ChooseAmount(table);
    Did(fingers_.Press(controls.GetActionButton(action.flag)->GetObject()), action.deed);
}

void RandomPlayer::ChooseAmount(const Stage& table) {
    static const std::vector<std::string> kKeys{"1",  "2", "5", "7", "9",   "0",
                                                "00", "K", "M", "B", "Dot", "Back"};
    Object& panel = table.input->GetObject();
    // If the preset or the slider can't be pressed, the keypad is tried instead. Confirming is
    // left to a later move, and if it fails then, TakeTurn starts over while the turn lasts.
    const size_t way = fingers_.Below(3);
    if (way == 0 && fingers_.Press(panel, "_betShortBtns"))
        return Later(panel, "_confirmBtn", "raise by preset");
    if (way == 1 && fingers_.Slide(panel, "_stackSlider")) {
        fingers_.Press(panel, fingers_.Chance(50) ? "_stackMinusBtn" : "_stackPlusBtn");
        return Later(panel, "_confirmBtn", "raise by slider");
    }
    if (!fingers_.Press(panel, "_bettingNumericBtn")) return;
    // One to four keys, chosen now and pressed one a move. Three keys make six moves in all:
    // opening the keypad, the keys, closing it and confirming.
    for (size_t keys = 1 + fingers_.Below(4); keys > 0; --keys)
        Later(panel, "_numericBtn" + fingers_.OneOf(kKeys));
    Later(panel, "_numericBtnClose");
    Later(panel, "_confirmBtn", "raise by keypad");
}

// --- Between turns

void RandomPlayer::PassTime(const Stage& table) {
    struct Whim {
        const char *button, *deed;
        double percent;  // of the moves in which it could be pressed
    };
    // For "_btnAddChip" and "_btnChipDown" the deed is empty because the answer to the popup is
    // what counts, as "add chips" or "chip-down".
    static constexpr Whim kWhims[] = {{"_toggleFoldToAnyBet", "reserve a fold", 4},
                                      {"_toggleAllin", "reserve all-in", 8},
                                      {"_toggleWaitForBB", "wait for the big blind", 2},
                                      {"_toggleDirectJoin", "", 10},
                                      {"_btnToggle", "reserve a straddle", 0.5},
                                      {"_btn1st", "show cards", 10},
                                      {"_btnAll", "show cards", 10},
                                      {"_btnRabbitHunt", "rabbit", 20},
                                      {"_btnAddChip", "", 0.5},
                                      {"_btnChipDown", "", 0.5},
                                      {"TimeChipShortCutButton", "", 0.3}};

    Object& screen = table.view->GetObject();
    if (!table.table->IsMyPlayerInTable()) {
        // For a few frames, until the table's data has come, all seats look free.
        if (habits.sits && !table.table->mSeatInfoList.empty())
            Did(fingers_.Press(screen, "_btnEmptyState"), "sit down");
        return;
    }
    if (table.table->GetMySeatInfo()->IsSitout() && Did(fingers_.Press(screen, "_btnComeback"), "come back"))
        return;
    // Doesn't use up the move, and comes before the next test so that a player who only calls gets
    // offers too.
    if (habits.wants_offers && fingers_.Chance(1.5)) BringScene();
    if (habits.calls_down) return;
    // While a window plays a hand's end, the server has paid the pot already and would refuse chips on top of
    // it. A phone's player has mostly gone on to another table by then.
    const bool stack_is_behind = app::ProcessRole::IsChild() && !table.view->_fxController->IsResting();
    for (const Whim& whim : kWhims) {
        // The string_view makes this a comparison of text; two plain pointers would be compared by
        // address.
        if (stack_is_behind && whim.button == std::string_view("_btnAddChip")) continue;
        // The chance is drawn before the press, since a press that succeeds can't be taken back. A
        // whim whose button isn't there lets the next one have its turn.
        if (fingers_.Chance(whim.percent) && Did(fingers_.Press(screen, whim.button), whim.deed)) return;
    }
    if (fingers_.Chance(0.4)) return UseMenu(table, "Sitout", "sit out");
    if (habits.wanders && fingers_.Chance(0.3)) return UseMenu(table, "MoveTable", "move table");
    if (habits.wanders && fingers_.Chance(0.4)) return UseMenu(table, "Exit", "leave");
}

void RandomPlayer::UseMenu(const Stage& table, const char* entry, const char* deed) {
    Object& screen = table.view->GetObject();
    fingers_.doubles = false;  // the second press would close the menu
    if (!fingers_.Press(screen, "_btnMenu")) return;
    // An empty step uses up one move, so the entry is pressed two moves, or 30 frames, after the
    // menu button.
    intended_.push_back([] {});  // it opens
    // In a window the table's popups lie with the program's.
    const auto program = ui::PopupManager::Instance()->GetPopupController();
    // `program` is used in a child process only; elsewhere the entry is looked for below the
    // table's own view.
    Later(app::ProcessRole::IsChild() ? program->GetObject() : screen, entry, deed);
}

void RandomPlayer::BringScene() { arrange_("bring " + fingers_.OneOf(Scenes())); }

const std::vector<std::string>& RandomPlayer::Scenes() {
    // The whole text follows "bring ", so an entry may have a second word, as "twice house" does.
    static const std::vector<std::string> kScenes{
        "propose",    "twice",     "thrice",  "twice house", "care",     "care-loses",
        "care house", "insurance", "payout",  "badbeat",     "settle",   "show",
        "straddle",   "bingo",     "jackpot", "piggy",       "timechip", "emoji"};
    return kScenes;
}

}  // namespace table
