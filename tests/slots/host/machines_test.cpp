// Every machine with a layout, played as a player plays it. A new machine is in by itself.
// "./test --slots 10000" plays longer.
#include <malloc.h>

#include "engine/anim/figure.h"
#include "engine/content/terms.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/container.h"
#include "net/packets/core/json.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/paylines.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/paytable_lines.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/dim_panel.h"
#include "slots/host/play/slot_game_asset.h"
#include "slots/kit/cells.h"
#include "tests/slots/host/display.h"
#include "tests/slots/host/slot_stand.h"

namespace slots {
namespace {

// Setting the variable does two things: it gives the number of spins, and it makes IsDue choose
// every variant.
const char* const wanted_spins = std::getenv("SLOT_SPINS");
// atoi answers 0 for text that isn't a number, which the lower bound raises to 4. DoesntGrow needs
// some spins in each half, or its maxima would stay at zero.
const size_t kSpins = wanted_spins ? size_t(std::max(std::atoi(wanted_spins), 4)) : 200;

// The test parameters: a machine that the server knows but that has no layout among the assets is
// left out.
std::vector<int32> Numbers() {
    std::vector<int32> numbers;
    for (const auto& [id, data] : server::AllMachines())
        if (SlotGameAsset::Exists(std::to_string(id))) numbers.push_back(int32(id));
    return numbers;
}

// Of so many variants of a test, each feature has its turn with one. A long run plays all of them.
bool IsDue(size_t feature, size_t variant, size_t variants) {
    // With 6 variants, feature 1 gets variant 1, feature 6 gets variant 0 and feature 7 gets
    // variant 1 again.
    return wanted_spins || feature % variants == variant;
}

// Plays the machine whose number is the test parameter. The helpers either measure something, such
// as Watch, SymbolPlaces and Objects, or compare two measurements. Enter destroys the whole stage,
// so a test has to take the measurement from before it as a copy.
class MachinesTest : public testing::WithParamInterface<int32>, public SlotStand {
protected:
    MachinesTest() : SlotStand(GetParam()) {}

    // The common features come first, then the machine's own. A name on both lists comes twice.
    std::vector<server::Feature> AllFeatures() {
        std::vector<server::Feature> features = server::CommonFeatures();
        const auto& own = server_play().machine.features;
        features.insert(features.end(), own.begin(), own.end());
        return features;
    }
    // Every machine has wins of all sizes; what sets it apart is played more thoroughly.
    bool IsPlain(const server::Feature& feature) const {
        // The names decide. "free" and "link" aren't plain on any machine, nor is a common feature
        // whose name the machine also has among its own.
        const auto& own = server_play().machine.features;
        return feature.name != "free" && feature.name != "link" &&
               std::ranges::none_of(own, [&](const auto& other) { return other.name == feature.name; });
    }
    bool IsIn(const char* state) const { return machine->CurrentState() == state; }
    // DoesntGrow compares this sum over all main reels, to notice strips that get longer from spin
    // to spin.
    int64 LengthOfStrips() {
        int64 length = 0;
        for (int32 i = 0; i < machine->MainReelGroup()->Column(); ++i)
            length += machine->MainReelGroup()->GetReel(i)->Strip().Length();
        return length;
    }
    // A popup is made when it first shows, which may be late for a rare one, and then stays.
    static bool IsInCachedPopup(const engine::Object& object) {
        // An object counts as cached only if the popup above it is the very one that the system
        // keeps under that name. A second popup of the same name is still counted by Objects.
        const auto popup = object.GetAbove<PopupBehaviour>();
        return popup && PopupSystem::Get()->GetCachedPopup(popup->GetObject().Name()) == popup;
    }
    using ObjectCounts = std::map<std::string, int64>;  // by name
    ObjectCounts Objects() {
        ObjectCounts counts;
        // A reel makes its front layer when something reaches out of it for the first time.
        canvas.Walk([&](engine::Object& object) {
            // Symbols are left out because Symbols() counts them, with a leeway of its own.
            if (object.Name() != "front" && !object.GetAbove<Symbol>() && !IsInCachedPopup(object))
                ++counts[object.Name()];
            return false;
        });
        return counts;
    }
    // Of each kind, as many are kept as ever lay on the reels at once: more and more rarely one is made.
    int64 Symbols() { return int64(canvas.GetAllBelow<Symbol>(true).size()); }
    static int64 Sum(const ObjectCounts& counts) {
        int64 sum = 0;
        for (const auto& [name, count] : counts) sum += count;
        return sum;
    }
    // What the player sees of the machine while it stands still, and at rest without what tells of the last
    // win.
    Display Watch(bool at_rest) {
        // A clock runs on, and sparks have burnt out.
        static const std::set<std::string> kChanges{"front", "timeText", "goldenEgg", "effectOn"};
        static const std::set<std::string> kOfLastWin{"totalWinCoins", "currentWinCoins", "totalWinImage",
                                                      "summaryText",   "kenoBoards",      "hitCountText",
                                                      "quickHitHUD",   "tumbleWinHUD"};
        // The first three steps of 0.3 seconds only let things settle, about 0.9 seconds. Then
        // come nine looks 0.15 seconds apart, all into the same Display, so that it doesn't hang
        // on a single moment.
        constexpr int kSettles = 3, kLooks = 9;
        Display display;
        for (int look = 0; look < kSettles + kLooks; ++look) {
            StepFor(look < kSettles ? 0.3 : 0.15);
            engine::LayOut(canvas);  // as drawing does
            if (look < kSettles) continue;
            // Symbols, lines and the shade are passed over here. At rest, SymbolValues,
            // SymbolPlaces and ExpectShadeAndLinesOnlyWithWins look at them instead.
            display.Look(machine->GetObject(), [&](const engine::Object& object) {
                return object.Get<Symbol>() || object.Get<Paylines>() || object.Get<DimPanel>() ||
                       kChanges.contains(object.Name()) || (at_rest && kOfLastWin.contains(object.Name()));
            });
        }
        return display;
    }
    // Else it would stay dark until the next spin, or a line would join what isn't lit.
    void ExpectShadeAndLinesOnlyWithWins() {
        // One lit symbol on any of the machine's reel groups allows shade and lines everywhere.
        // Without one, each shade has to be below an opacity of 0.05, which lets the last trace of
        // a fade pass, and there may be no lines.
        bool shows_win = false;
        machine->MachineGroup().ForEach(
            [&](MachineItem& item) { shows_win |= item.GroupHelper().IsAnySymbolLit(); });
        for (const auto& panel : machine->GetObject().GetAllBelow<DimPanel>())
            for (const auto& shade : panel->GetObject().GetAllBelow<engine::AlphaGroup>())
                EXPECT_TRUE(shows_win || shade->Opacity() < 0.05f) << "dark at rest";
        for (const auto& lines : machine->GetObject().GetAllBelow<Paylines>())
            EXPECT_TRUE(shows_win || lines->Lines().empty()) << "a line without a win at rest";
    }
    // The failure isn't fatal, so a test that stops only on fatal ones goes on and shows later
    // differences too.
    void ExpectSame(const Display& before, const Display& after, const std::string& when) {
        const std::string differences = before.Differences(after);
        if (!differences.empty()) ADD_FAILURE() << when << "\n" << differences;
    }
    // What coins and multipliers on the reels say, with their symbols.
    std::vector<std::pair<std::string, std::string>> SymbolValues() {
        // The order is that of the groups and of ForEachSymbol, so entries of two calls can be
        // compared index by index.
        std::vector<std::pair<std::string, std::string>> values;
        machine->MachineGroup().ForEach([&](MachineItem& item) {
            ForEachSymbol(*item.GetReelGroup(), [&](const Symbol& symbol, int32) {
                values.emplace_back(symbol.symbolID, symbol.extraValue);
            });
        });
        return values;
    }
    // Where each symbol lies, also in hidden rows, and how large it is there: on a drum they lean back.
    std::vector<std::array<float, 4>> SymbolPlaces() {
        std::vector<std::array<float, 4>> places;
        machine->MachineGroup().ForEach([&](MachineItem& item) {
            for (int32 i = 0; i < item.GetReelGroup()->Column(); ++i)
                for (const auto& symbol : item.GetReelGroup()->GetReel(i)->Symbols()) {
                    const engine::Object& object = symbol->GetObject();
                    const bool is_figure = bool(object.Get<engine::Figure>());  // which moves by itself
                    const engine::Vec2 place = object.LocalPosition();
                    // A figure gets the same scale in both measurements, so that its own movement
                    // isn't taken for a difference. Its position still counts.
                    const engine::Vec2 scale = is_figure ? engine::Vec2{1, 1} : object.Scale();
                    // The factor brings scales to the tolerance of places. ExpectNear allows 1,
                    // which is one unit of position but only 0.01 of scale: 0.98 against 1.00
                    // becomes 98 against 100 and fails.
                    places.push_back({place.x, place.y, 100 * scale.x, 100 * scale.y});
                }
        });
        return places;
    }
    static void ExpectNear(const std::array<float, 4>& before, const std::array<float, 4>& after) {
        for (size_t i = 0; i < before.size(); ++i) EXPECT_NEAR(before[i], after[i], 1);
    }
    // Serves only the message of a failure. With 3 objects named "coin" before and 5 now it says:
    // 2 more of "coin". Names that became fewer are passed over, so the numbers listed can add up
    // to more than the growth of the sum.
    static std::string Grown(const ObjectCounts& before, const ObjectCounts& now) {
        std::string names;
        for (const auto& [name, count] : now) {
            const auto known = before.find(name);
            const int64 more = count - (known == before.end() ? 0 : known->second);
            if (more > 0) names += fmt::format("{} more of \"{}\", ", more, name);
        }
        return names;
    }
};

// A special feature goes through all six moments, a plain one through a single one unless the run
// is a long one. Leaving means calling Enter, which throws away the stage but not the server's
// play, so the new machine has to take up the feature where it stood and Finish has to bring it to
// its end.
TEST_P(MachinesTest, EachFeatureComesToItsEndAlsoAfterLeavingInItsMiddle) {
    const struct {
        const char* name;
        // Asked after every step, so the machine is left in the first frame in which the moment
        // has come.
        std::function<bool()> came;
    } moments[] = {
        {"not left", [] { return false; }},
        {"left while the server is asked", [&] { return IsIn("SpinStartState"); }},
        {"left while the reels stop", [&] { return IsIn("SpinStopState"); }},
        {"left while a popup stands", [&] { return PopupSystem::Get()->Count() > 0; }},
        {"left between two spins", [&] { return IsIn("IdleState") && server_play().IsInFeature(); }},
        {"left at some time", [&] { return Random(200) == 0; }},
    };
    Enter();
    size_t number = 0;
    for (const server::Feature& feature : AllFeatures()) {
        ++number;
        for (const auto& moment : moments) {
            // The distance from the start of the array is the index. Counting features from 1, the
            // second one, if plain, is left at moments[2], while the reels stop.
            const size_t variant = size_t(&moment - moments);
            if (IsPlain(feature) && !IsDue(number, variant, std::size(moments))) continue;
            SCOPED_TRACE(std::string(feature.name) + ", " + moment.name);
            Spin(std::string(feature.name));
            do {
                Step();
            } while (!moment.came() && !IsAtRest() && !HasFailure());
            // If the machine came to rest first, the moment didn't come in time and there is
            // nothing to leave.
            if (!IsAtRest()) Enter();
            Finish();
            if (HasFailure()) return;
            ASSERT_FALSE(left);
        }
    }
}

// Compares the picture before and after Enter, first in the middle of a feature and then at rest.
// In the middle the machine has to stand still for that: with holds_feature_spins set, Relay keeps
// the next spin request back instead of sending it, until Release.
TEST_P(MachinesTest, AReturnShowsWhatWasThere) {
    constexpr size_t kLowBets = 4;
    // Goes up once for each special feature and picks both bet and language. The first feature
    // plays with bet 0 and, as the number is 1 by then, is compared in KO; the second with bet 1
    // in EN.
    size_t number = 0;
    Enter();
    for (const server::Feature& feature : AllFeatures()) {
        if (IsPlain(feature)) continue;
        SCOPED_TRACE(std::string(feature.name));
        // Low bets keep some jackpots and features locked.
        machine->OnTotalBetButtonClicked(server::TotalBets()[number++ % kLowBets]);
        // The bet is a request as well, and its answer needs time to arrive before the spin.
        StepFor(0.5);
        holds_feature_spins = true;
        Spin(std::string(feature.name));
        // Only a fatal failure ends the loop. A difference found by ExpectSame doesn't, so the
        // feature is still played to its end.
        for (int32 spin = 0; !HasFatalFailure(); ++spin) {
            do {
                Step();
            } while (!HoldsSpin() && !IsAtRest() && !left && !HasFatalFailure());
            // When the machine rests without a spin being held, the feature is over.
            if (left || !HoldsSpin()) break;
            // Only the first two pauses are compared, since each comparison takes two watches and
            // an entry. Later spins are just let through.
            if (spin < 2) {
                const Display before = Watch(false);
                // Enter drops the held request, so the new machine has to ask for the same spin
                // again before the second picture is taken.
                Enter();
                while (!HoldsSpin() && !IsAtRest() && !HasFatalFailure()) Step();
                ExpectSame(before, Watch(false), "before spin " + std::to_string(spin + 1));
            }
            Release();
        }
        // From here on spins have to go through again, also those of the next feature.
        holds_feature_spins = false;
        ASSERT_FALSE(left);
        // In the PC program the lobby may change it while the machine stands beside.
        engine::Terms::SetLanguage(number % 2 == 0 ? "EN" : "KO");
        const Display before = Watch(true);
        // Taken before Enter, because the symbols themselves don't survive it.
        const auto values = SymbolValues();
        const auto places = SymbolPlaces();
        ExpectShadeAndLinesOnlyWithWins();
        Enter();
        ExpectSame(before, Watch(true), "at rest");
        const auto values_after = SymbolValues();
        const auto places_after = SymbolPlaces();
        // Has to be fatal: the loop below uses the same index for both lists.
        ASSERT_EQ(places.size(), places_after.size());
        for (size_t i = 0; i < places.size() && !HasFailure(); ++i) ExpectNear(places[i], places_after[i]);
        // Values are compared only where both lists have the same symbol at the same index; others
        // say nothing about a lost value.
        for (size_t i = 0; i < std::min(values.size(), values_after.size()); ++i)
            if (values[i].first == values_after[i].first)
                EXPECT_EQ(values[i].second, values_after[i].second) << "on symbol " << values[i].first;
    }
    // The language is shared by all tests in the process, so it is put back for the next one.
    engine::Terms::SetLanguage("EN");
}

// SPIN is lit while a press cuts the show of a win short, and not while the machine goes on by itself.
TEST_P(MachinesTest, ALitSpinButtonDoesSomething) {
    constexpr double kLongest = 0.5;  // seconds, for the rest of what is cut short
    constexpr size_t kRounds = 3;     // some features come with a win, or without
    Enter();
    std::vector<server::Feature> features = AllFeatures();
    // Plain features are left out here, also in a long run.
    std::erase_if(features, [&](const server::Feature& feature) { return IsPlain(feature); });
    // The features take turns, three rounds of them. If there are none, the bound is 0 and the
    // modulo below isn't reached.
    for (size_t turn = 0; turn < kRounds * features.size() && !HasFailure(); ++turn) {
        const server::Feature& feature = features[turn % features.size()];
        SCOPED_TRACE(std::string(feature.name));
        Spin(std::string(feature.name));
        // The last time at which the button wasn't lit. Each unlit frame moves it on, so the limit
        // below applies to one unbroken stretch of light: lit without a break from 10.0, it fails
        // at 10.5.
        double dark = world.clock.GameTime();
        do {
            Step();
            ASSERT_FALSE(left);
            BottomUI& bar = *machine->MachineUI();
            bar.UpdateButtons();  // as when the player stops auto spin now
            // In IdleState, at the choice of free spins and under a popup there is no show of a
            // win to cut short, so a lit button doesn't count there.
            const bool is_lit = bar.GetSpinButton()->GetObject().ActiveInTree() &&
                                bar.GetSpinButton()->Interactable() && !IsIn("IdleState") &&
                                !machine->Info().IsFreeChoiceStart && PopupSystem::Get()->Count() == 0;
            if (is_lit) {
                // Asked before the click, which may itself end what could be skipped.
                ASSERT_TRUE(machine->IsResultSkipPossible()) << "in " << machine->CurrentState();
                bar.OnSpinButtonClick();
            } else {
                dark = world.clock.GameTime();
            }
            ASSERT_LT(world.clock.GameTime(), dark + kLongest) << "in " << machine->CurrentState();
        } while (!IsAtRest() && !HasFailure());
    }
}

TEST_P(MachinesTest, ThePaytableShowsItsLines) {
    Enter();
    Finish();
    machine->OpenPaytable(PaytableType::General);
    StepFor(0.5);
    const auto chart = PopupSystem::Get()->GetObject().GetBelow<PaylineChart>(true);
    // A missing chart counts as one without lines. That is right for a machine that has no
    // paylines and fails for one that has some.
    EXPECT_EQ(chart ? chart->Lines().rows : std::vector<std::vector<int32>>(), machine->Info().paylines);
}

// Collects the suspense effects by the reel group they belong to. An effect that is alone on its
// group may be the common one; as soon as there are several, none of them may be called
// "CommonReelEffect".
TEST_P(MachinesTest, OwnSuspenseTakesThePlaceOfTheCommonOne) {
    Enter();
    std::map<const ReelGroup*, std::vector<std::string>> names;
    for (const auto& suspense : machine->GetObject().GetAllBelow<ReelEffect>(true))
        names[suspense->GetReelGroup().Get()].push_back(suspense->GetObject().Name());
    for (const auto& [grid, all] : names)
        EXPECT_TRUE(all.size() == 1 || std::ranges::count(all, "CommonReelEffect") == 0);
}

// Presses at random in whatever state the machine happens to be. Cases 0 to 6 have one chance in
// twelve each and a plain spin has the other five. The checks that Step and OnState make along the
// way do most of the testing.
TEST_P(MachinesTest, PlaysOnWhateverThePlayerPresses) {
    harness::AllowError("No draw brings a loss now");  // on golden reels, which stay
    Enter();
    const std::vector<server::Feature> features = AllFeatures();
    for (size_t turn = 0; turn < kSpins && !HasFailure(); ++turn) {
        SCOPED_TRACE("turn " + std::to_string(turn));
        AutoPlayInfo& auto_play = machine->Info().AutoPlay();
        switch (Random(12)) {
            case 0:
                auto_play.spinCountCondition.Edit(true, int64(1 + Random(5)));
                auto_play.playModeCondition.Edit(false, int64(Random(3)));
                machine->SetAutoSpin(true);
                break;
            case 1:
                machine->SetAutoSpin(false);
                break;
            case 2:
                machine->OnTotalBetButtonClicked(server::TotalBets()[Random(5)]);
                break;
            case 3:
                machine->Pause();
                // Time goes on during the pause, so replies to earlier requests still arrive in
                // it.
                StepFor(0.5);
                machine->Resume();
                break;
            case 4:
                StepFor(0.3);  // a new bet may be on its way
                if (IsAtRest() && !machine->Info().buyFeatureInfoList.empty() &&
                    machine->GetCurrentTotalBet() >= machine->Info().BuyFeatureUnlockBet) {
                    machine->Info().buyFeatureInfoList.front().buyFeaturePurchased = true;
                    Step();  // the machine takes it in the next frame; nobody lowers the bet before that
                }
                break;
            case 5:
                // Needs both the case and a turn divisible by 8, so a new entry is much rarer than
                // the other actions.
                if (turn % 8 == 0) Enter();
                break;
            case 6:
                Spin(std::string(features[Random(features.size())].name));
                break;
            default:
                Spin();
        }
        // Waits from 0 to 2.9 seconds, so the next press can fall into any part of a spin.
        StepFor(double(Random(30)) / 10);
        ASSERT_FALSE(left);
    }
    // With auto spin still on, the machine would start again by itself and Finish might find no
    // rest.
    machine->SetAutoSpin(false);
    Finish();
}

// Compares the second half of many spins with the first. All features are played beforehand, so
// that what they make once and keep is there before the measuring begins.
TEST_P(MachinesTest, DoesntGrow) {
    Enter();
    const auto play = [&](const std::string& feature) {
        Spin(feature);
        Finish();
        // One more second lets things that end a little after the machine has come to rest go
        // away.
        StepFor(1);
    };
    // What features and great wins make for themselves may stay, such as a popup and its tune.
    for (const server::Feature& feature : AllFeatures()) play(std::string(feature.name));
    int64 strips = 0, memory = 0, symbols = 0;
    ObjectCounts objects;  // at their most
    for (size_t spin = 0; spin < kSpins && !HasFailure(); ++spin) {
        play({});
        // With 200 spins, 0 to 99 are measured and 100 to 199 are only played. A leak shows
        // because the second half adds to it unseen, and the final values then exceed those of the
        // first.
        if (spin >= kSpins / 2) continue;
        strips = std::max(strips, LengthOfStrips());
        symbols = std::max(symbols, Symbols());
        // Keeps the whole map of the fullest moment and not a maximum for each name, so that Grown
        // can compare two real moments.
        if (ObjectCounts now = Objects(); Sum(now) > Sum(objects)) objects = std::move(now);
        // Bytes in use according to malloc. Unlike the others this is the value after the last
        // measured spin, not a maximum.
        memory = int64(mallinfo2().uordblks);
    }
    EXPECT_LE(LengthOfStrips(), strips);
    // Symbols get a tenth of leeway because a new one may still be needed at times: 60 allow 66.
    // Memory gets two million bytes, while strips and objects get none.
    EXPECT_LE(Symbols(), symbols + symbols / 10);
    EXPECT_LE(Sum(Objects()), Sum(objects)) << Grown(objects, Objects());
    EXPECT_LE(int64(mallinfo2().uordblks), memory + 2'000'000);
}

using packets::_e_lcs_err_t;
using packets::string;

// Changes the record in a reply.
auto With(std::function<void(engine::Json& data)> change) {
    // Holds its own copy of the change, because Disturb keeps the function until the next entry,
    // long after With has returned.
    return [change](string& result, _e_lcs_err_t&) {
        engine::Json json = engine::ReadJson(result);
        if (!json.is_object()) return;  // a part of a long result
        change(json["data"]);
        result = engine::JsonText(json);
    };
}

// Half of the text is no longer complete JSON, so reading it fails.
void Break(string& result, _e_lcs_err_t&) { result.resize(result.size() / 2); }
// An empty text without an error makes Deliver send nothing at all, so the machine goes on
// waiting.
void Silence(string& result, _e_lcs_err_t&) { result.clear(); }
// Only the error is set; the text of the reply stays as it was.
void Refuse(string&, _e_lcs_err_t& error) { error = _e_lcs_err_t(-12006); }

// Whatever is wrong with the answer, the player has to end up outside, with left set. Each fault
// starts with a new entry, which also removes the fault before it.
TEST_P(MachinesTest, ABrokenAnswerLeadsOut) {
    using packets::P_SLOT_BET_RES, packets::P_SLOT_SPIN_RES;
    const struct {
        const char* name;
        packets::uint32 reply;
        Disturbance change;
    } faults[] = {
        {"a broken result", P_SLOT_SPIN_RES::kPid, Break},
        {"no data", P_SLOT_SPIN_RES::kPid, [](string& result, _e_lcs_err_t&) { result = "{\"ret\":1}"; }},
        {"an error", P_SLOT_SPIN_RES::kPid, Refuse},
        {"silence", P_SLOT_SPIN_RES::kPid, Silence},
        {"short syms", P_SLOT_SPIN_RES::kPid, With([](engine::Json& data) { data["syms"].erase(0); })},
        {"no syms", P_SLOT_SPIN_RES::kPid, With([](engine::Json& data) { data.erase("syms"); })},
        {"a broken bet", P_SLOT_BET_RES::kPid, Break},
        {"another bet", P_SLOT_BET_RES::kPid, With([](engine::Json& data) { data["bet"] = 7; })},
    };
    harness::ExpectError("parse_error");
    for (const auto& fault : faults) {
        SCOPED_TRACE(fault.name);
        Enter();
        // A machine that draws numbers has no symbols to take away, so the two faults about them
        // don't apply.
        const bool without_reels = machine->MainReelGroup()->Column() == 0;
        if (without_reels && std::string_view(fault.name).ends_with("syms")) continue;
        // Whatever the entry took up is finished with whole answers before the fault is set.
        Finish();
        Disturb({fault.reply}, fault.change);
        // The fault sits in the reply to a bet or to a spin, so the matching request has to be
        // made to bring it out.
        fault.reply == P_SLOT_BET_RES::kPid ? machine->OnTotalBetButtonClicked(5'000) : Spin();
        StepFor(0.5);
        Finish();
        // Finish stops as soon as the machine is at rest, which it may be while the way out is
        // still to come. Up to 30 more seconds of game time are given for that.
        for (int wait = 0; wait < 30 && !left; ++wait) StepFor(1);
        EXPECT_TRUE(left);
    }
    // After all the faults the machine can be entered and played to rest as usual.
    Enter();
    Finish();
}

// What a feature asks for in its middle.
TEST_P(MachinesTest, ARefusedActionLeadsOut) {
    const server::Machine& served = server_play().machine;
    // Without either function the server has nothing to answer in the middle of a feature, so
    // there is nothing to refuse.
    if (!served.choose && !served.act) return;
    size_t number = 0;
    for (const server::Feature& feature : AllFeatures()) {
        if (IsPlain(feature)) continue;
        ++number;
        for (const bool is_silent : {false, true}) {
            // In a short run the features take turns: the first one meets silence, the second a
            // refusal.
            if (!IsDue(number, is_silent, 2)) continue;
            SCOPED_TRACE(std::string(feature.name));
            Enter();
            Finish();
            Disturb({packets::P_SLOT_CHOICE_RES::kPid, packets::P_SLOT_SPECIAL_RES::kPid},
                    is_silent ? Silence : Refuse);
            Spin(std::string(feature.name));
            Finish();
            // Not every feature asks for something. One that didn't has met no fault, and then the
            // player has to be still inside.
            EXPECT_EQ(left, WasDisturbed());
            // The entry removes the fault, and the feature that was cut off on the server is
            // played to its end before the next one is asked for.
            Enter();
            Finish();
            if (HasFailure()) return;
        }
    }
}

// Neither a hang nor a crash nor a wrong balance, whatever a result holds that the machine doesn't expect.
TEST_P(MachinesTest, StrangeValuesDoNoHarm) {
    harness::AllowError("no symbols");
    // Makes a change for one entry into a change for the whole list. A result without that list
    // stays as it is.
    const auto each = [](const char* list, std::function<void(engine::Json&)> change) {
        return [=](engine::Json& data) {
            if (data.contains(list)) std::ranges::for_each(data[list], change);
        };
    };
    const struct {
        const char* name;
        bool in_plain_spins;
        std::function<void(engine::Json&)> change;
    } faults[] = {
        {"unknown symbols", true, each("syms", [&](auto& symbol) { symbol = Random(2) ? 987 : 1; })},
        {"an unknown jackpot", true, each("pays", [](auto& pay) { pay["jp"] = 99; })},
        {"cells that aren't there", true, each("pays", [](auto& pay) { pay["pos"] = -1; })},
        {"no extras", false, [](engine::Json& data) { data.erase("extras"); }},
        {"short extras", false,
         [&](engine::Json& data) {
             // Takes values off the end until Random(8) gives 0 or none are left. The draw comes
             // first, so the list may also stay whole.
             if (data.contains("extras"))
                 while (Random(8) != 0 && !data["extras"].empty())
                     data["extras"].erase(data["extras"].size() - 1);
         }},
        {"wild extras", false, each("extras", [&](auto& value) { value = int64(Random(2'000)) - 1'000; })},
    };
    size_t number = 0;
    for (const server::Feature& feature : AllFeatures()) {
        // Of the plain features only "big" is played, with the faults meant for plain spins, which
        // need wins to change.
        if (IsPlain(feature) && feature.name != "big") continue;
        ++number;
        for (const auto& fault : faults) {
            if (IsPlain(feature) != fault.in_plain_spins) continue;
            // The three faults for special features have the indices 3 to 5, which modulo 3 become
            // 0 to 2. So feature 1 gets index 4, the short extras.
            if (!IsPlain(feature) && !IsDue(number, size_t(&fault - faults) % 3, 3)) continue;
            SCOPED_TRACE(std::string(feature.name) + ", " + fault.name);
            Enter();
            Finish();
            // While a fault is set, OnState doesn't compare the board, which can't agree now. The
            // balance is still compared at rest.
            Disturb({packets::P_SLOT_SPIN_RES::kPid}, With(fault.change));
            Spin(std::string(feature.name));
            Finish();
            if (HasFailure()) return;
        }
    }
}

// Machine 1074 gives the suffix Machine1074, by which a test filter can pick a single machine.
INSTANTIATE_TEST_SUITE_P(Slots, MachinesTest, testing::ValuesIn(Numbers()),
                         [](const auto& test) { return "Machine" + std::to_string(test.param); });

}  // namespace
}  // namespace slots
