// The pages that work on a machine, over a real one.
#include <gtest/gtest.h>

#include "devtools/frame/developer_tools_viewer.h"
#include "devtools/overlay.h"
#include "devtools/play/bet_contents.h"
#include "devtools/play/cheat_contents.h"
#include "devtools/records/record_contents.h"
#include "devtools/records/spin_recorder.h"
#include "devtools/symbols/reel_strips_contents.h"
#include "devtools/symbols/symbols_contents.h"
#include "engine/base/files.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "login/scene_manager.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/slot_game_asset.h"

namespace devtools {
namespace {

namespace server = sandbox::slots;
using engine::Key;
using engine::Layouts;
using slots::CheatInfo;

// A machine on a test screen, with a sandbox server behind it in the same process. When the
// machine begins a spin, the fixture fetches the result from the server and hands it over a little
// later, so a test just starts the spin and lets time pass. Reach raises a state by hand where a
// page only has to hear of it.
class MachinePagesTest : public testing::Test, protected engine::TestScreen {
protected:
    MachinePagesTest() {
        // Presets and other settings outlive a test. Without this and the next line they would
        // turn up in the one after it.
        engine::StoredPreferences().DeleteAll();
        std::filesystem::remove_all(engine::DataFolder() / "devtools");
        // Tells which machine is meant. BuildMachine and the preset below take no number, so this
        // has to come first.
        slots::SlotGameAsset::Initialize("1008");
        machine = slots::SlotGameAsset::BuildMachine(canvas);
        slots::MachineStart start;
        start.enterData = play.Entry();
        start.betData = play.SetBet(1'000);
        start.slotPreset = slots::SlotGameAsset::slotPreset;
        machine->Initialize(start);
        // The server and the machine each keep their own count of the coins and have to start from
        // the same one.
        play.coins = 1'000'000;
        machine->SetCoins(play.coins);
        machine->OnStateChange.Add(machine.Get(), [this](const std::string& state) {
            if (state == "SpinStartState") machine->After(0.2, [this] { Answer(); });
        });
        world.StepFor(0.5);
        viewer = Layouts::Build<DeveloperToolsViewer>(canvas);
    }
    template <class Page>
    Page& Add(const std::string& id) {
        const auto page = Layouts::Build<Page>(canvas);
        viewer->AddContentsItem(id, id, page);
        return *page;
    }
    // The step lies between the key and the release of Shift, so that the pages see both together.
    void PressShifted(Key key) {
        ui.input.Feed(engine::KeyEvent{Key::LeftShift, true});
        PressKey(key);
        world.Step(1 / 60.0);
        ui.input.Feed(engine::KeyEvent{Key::LeftShift, false});
    }
    void Answer() {
        packets::P_SLOT_SPIN_REQ request = play.NewSpin();
        request.cheat_id = 1;  // no win
        // The server's packet and the machine's SpinData are different types. Writing one as JSON
        // and reading it as the other carries the fields over.
        machine->StopSpin(*packets::FromJson<slots::SpinData>(packets::ToJson(*play.TakeSpin(request))));
    }
    // As if the machine had come to it
    void Reach(const char* state) { machine->OnStateChange.Raise(state); }

    // Has to stand before `play`, which refers to a player of this world: members are set up in
    // the order in which they are declared.
    sandbox::World world_of_server{1, 0};
    server::Play& play = server::PlayAt(world_of_server.GetUser(1001), *server::FindMachine(1008));
    engine::Ref<slots::SlotMachine> machine;
    engine::Ref<DeveloperToolsViewer> viewer;
};

TEST_F(MachinePagesTest, BetsAreAskedForByThePress) {
    Add<CoinContents>("coin");
    std::vector<int64> asked;
    machine->OnTotalBetRequest.Add(viewer.Get(), [&](int64 bet) { asked.push_back(bet); });
    Press("coin");
    Press("1,000");  // the current one
    Press("2,000");
    // Pressing the bet that is already set asks for nothing.
    EXPECT_EQ(asked, std::vector<int64>{2'000});
    // A press is just a request. The lit key changes when the machine reports its new bet, which
    // the test does by hand here.
    EXPECT_TRUE(Find("1,000").Get<DeveloperKey>()->IsOn());
    machine->OnTotalBetChange.Raise(2'000);
    EXPECT_FALSE(Find("1,000").Get<DeveloperKey>()->IsOn());
    EXPECT_TRUE(Find("2,000").Get<DeveloperKey>()->IsOn());
    // The keys are blocked while a spin runs, not before.
    EXPECT_FALSE(Shows("blockContainer"));
    machine->StartSpin();
    world.StepFor(0.1);
    EXPECT_TRUE(Shows("blockContainer"));
}

TEST_F(MachinePagesTest, ACheatHoldsForOneSpin) {
    const CheatContents& page = Add<CheatContents>("cheat");
    const std::vector<slots::SlotPresetCheatkey> keys = CheatKeys();
    // The digits count from 1, so 3 picks keys[2]. Zero stands for the tenth, keys[9], as on the
    // keypad below.
    PressShifted(Key(int(Key::Digit0) + 3));
    EXPECT_EQ(CheatInfo::cheatkey, keys[2].id);
    EXPECT_TRUE(ShowsText(keys[2].name + " (2)"));
    Reach("SpinStopState");
    // -1 means that no cheat is chosen. It is back as soon as the reels stop, so the next spin is
    // an ordinary one.
    EXPECT_EQ(CheatInfo::cheatkey, -1);
    PressShifted(Key::Keypad0);
    EXPECT_EQ(CheatInfo::cheatkey, keys[9].id);

    Press("cheat");
    EXPECT_EQ(page.GetSelectedCheatkeyID(), keys[9].id);
    // Picking a cheat on the page doesn't set it yet. "apply" does, and closes the page.
    Press("cheat10");
    PressShifted(Key(int(Key::Digit0) + 1));  // not while the page is open
    Press("apply");
    EXPECT_EQ(CheatInfo::cheatkey, 10);
    EXPECT_FALSE(page.IsOn());
}

// The black stands still while the game does.
TEST_F(MachinePagesTest, TheGameGoesOnFromBelowTheBlack) {
    const auto overlay = Layouts::Build<Overlay>(canvas);
    overlay->Toggle();
    app::SceneManager::Instance()->FadeIn();
    Press(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME);
    // Two seconds are enough for the whole fade, as the end of the test shows. If it is still dark
    // here, it was the pause that held it.
    world.StepFor(2);
    ASSERT_TRUE(app::SceneManager::Instance()->IsDark());
    Press(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME);
    world.StepFor(2);
    EXPECT_FALSE(app::SceneManager::Instance()->IsDark());
}

// --- Symbols

TEST_F(MachinePagesTest, APresetIsAppliedWithItsGapsFilled) {
    SymbolsContents& page = Add<SymbolsContents>("syms");
    Press("syms");
    Press("paletteRoot/8");
    // The middle one of three rows of three has the index 4.
    Press("grid");  // the middle cell
    page.Apply(0);
    ASSERT_EQ(CheatInfo::symbols.size(), 9u);
    EXPECT_EQ(CheatInfo::symbols[4], 8u);
    // The cells that were left empty have been given some symbol of the machine, from 1 to 9.
    for (const packets::uint32 symbol : CheatInfo::symbols) EXPECT_TRUE(symbol >= 1 && symbol <= 9);
    EXPECT_FALSE(page.IsOn());
    // Chosen symbols and a cheat exclude each other. After the spin the symbols are gone and the
    // cheat is 0 here, not -1.
    EXPECT_EQ(CheatInfo::cheatkey, -1);
    Reach("SpinStopState");
    EXPECT_TRUE(CheatInfo::symbols.empty());
    EXPECT_EQ(CheatInfo::cheatkey, 0);

    PressKey(Key(int(Key::Digit0) + 2));  // another preset, with the page closed
    world.Step(1 / 60.0);
    // The second preset is empty, and still gives nine symbols, since the gaps are filled.
    EXPECT_EQ(CheatInfo::symbols.size(), 9u);
    Reach("EnterState");
    PressShifted(Key(int(Key::Digit0) + 2));  // belongs to the cheats
    EXPECT_TRUE(CheatInfo::symbols.empty());
}

TEST_F(MachinePagesTest, KeysPaintMoreThanOneCell) {
    Add<SymbolsContents>("syms");
    Press("syms");
    const engine::Ref<SymbolsContentView> view = canvas.GetBelow<SymbolsContentView>();
    // One character for each cell, row by row from the top, with a dot for an empty one.
    const auto painted = [&] {
        std::string cells;
        for (const std::string& id : view->PresetSymbols(0).front()) cells += id.empty() ? "." : id;
        return cells;
    };
    const auto paint_with = [&](Key key) {
        // The key is held while the mouse presses and let go afterwards, or it would count for the
        // next press too.
        ui.input.Feed(engine::KeyEvent{key, true});
        Press("grid");
        ui.input.Feed(engine::KeyEvent{key, false});
        return painted();
    };
    Press("paletteRoot/8");
    // Shift paints the row of the pressed cell.
    EXPECT_EQ(paint_with(Key::LeftShift), "...888...");
    // Alt paints its column. The middle cell had the 8 already and loses it, the ones above and
    // below get it.
    EXPECT_EQ(paint_with(Key::LeftAlt), ".8.8.8.8.");  // toggles what has it already
    // Control goes over all nine cells: the four with an 8 lose it, and the five others get it.
    EXPECT_EQ(paint_with(Key::LeftControl), "8.8.8.8.8");
    Press("paletteRoot/3");
    // Tab exchanges the symbol of the pressed cell wherever it stands, here 8 for 3, and leaves
    // empty cells empty.
    EXPECT_EQ(paint_with(Key::Tab), "3.3.3.3.3");
    Press("clearSymbols");
    EXPECT_EQ(painted(), ".........");
}

TEST_F(MachinePagesTest, TypedAndSavedPresetsComeBack) {
    {
        SymbolsContents& page = Add<SymbolsContents>("syms");
        Press("syms");
        Press("tabRoot/4");
        Press("symbolsField");
        // Blanks and semicolons are thrown away, so this is read as "8,1".
        Type("8 ;,1");
        Press("tabRoot/4");  // takes the focus away
        Press("cheatScroll/cheat10");
        Press("savePreset");
        // Page and viewer both go, so what the new ones show further down can only come from the
        // store.
        page.GetObject().Destroy();
        viewer->GetObject().Destroy();
    }
    viewer = Layouts::Build<DeveloperToolsViewer>(canvas);
    Add<SymbolsContents>("syms");
    Press("syms");
    const engine::Ref<SymbolsContentView> view = canvas.GetBelow<SymbolsContentView>();
    // The fourth tab has the index 3. The two typed symbols are filled up with empty cells to
    // nine, which makes eight commas.
    EXPECT_EQ(view->ConvertPresetsToArray(3, false), std::vector<std::string>{"8,1,,,,,,,"});
    EXPECT_EQ(view->ConvertPresetsToArray(0, false), std::vector<std::string>{",,,,,,,,"});
    view->Apply(3);
    // The cheat was saved along with the symbols and is set with them.
    EXPECT_EQ(CheatInfo::cheatkey, 10);
    EXPECT_EQ(CheatInfo::symbols[0], 8u);
}

TEST_F(MachinePagesTest, TheLastFifteenResultsAreKept) {
    Add<SymbolsContents>("syms");
    Press("syms");
    // One more than are kept. The newest result is 0 and the oldest -14, which makes fifteen.
    for (int spin = 0; spin < 16; ++spin) Reach("SpinEndState");
    EXPECT_TRUE(Shows("historyRoot/-14"));
    Press("historyRoot/0");
    std::string shown;
    // Row 0 is the lowest on the reel, while a preset begins with the top row, so the rows are
    // counted down.
    for (int row = 2; row >= 0; --row)
        for (int reel = 0; reel < 3; ++reel)
            shown += machine->MainReelGroup()->GetReel(reel)->GetMainSymbol(row)->symbolID + ",";
    const engine::Ref<SymbolsContentView> view = canvas.GetBelow<SymbolsContentView>();
    // The loop puts a comma behind the last symbol too, so one is added here to match.
    EXPECT_EQ(view->ConvertPresetsToArray(0, false).front() + ",", shown);
}

// Their values and jackpots belong to them.
TEST(ChosenSymbols, LeaveTheCellsOfALinkAlone) {
    sandbox::World world{1, 0};
    server::Play& play = server::PlayAt(world.GetUser(1001), *server::FindMachine(1043));
    play.SetBet(1'000);
    play.coins = 1'000'000;
    packets::P_SLOT_SPIN_REQ request = play.NewSpin();
    // One symbol for each of the fifteen cells. Outside the feature the server takes them as they
    // are.
    request.cheat_syms.assign(15, 1);
    EXPECT_EQ(std::ranges::count(play.TakeSpin(request)->syms, 1), 15);
    request.cheat_syms.clear();
    // This cheat leads into the feature, which the second ASSERT makes sure of. Without it the
    // last check would say nothing.
    request.cheat_id = 11;
    ASSERT_TRUE(play.TakeSpin(request));
    ASSERT_TRUE(play.IsInFeature());
    request.cheat_syms.assign(15, 1);
    // The same wish as at first, but inside the feature it changes no cell: not a single 1 comes.
    EXPECT_EQ(std::ranges::count(play.TakeSpin(request)->syms, 1), 0);
}

// --- Records

TEST_F(MachinePagesTest, SectionsOfTheRecordStayAsTheyWere) {
    Add<RecordContents>("rec");
    Press("rec");
    EXPECT_TRUE(ShowsText("RTP : 0 (0)"));
    machine->StartSpin();
    // Time enough for the answer, which comes after 0.2 seconds, and for the reels to stop.
    world.StepFor(10);
    EXPECT_TRUE(ShowsText("Bet : 1,000"));
    // The spin costs 1,000 and wins nothing, so the balance goes from 0 down to -1,000.
    EXPECT_TRUE(ShowsText("Center : 0\nMin : -1,000\nMax : 0"));
    // Folds the graph's section up.
    canvas.GetBelow<RecordContentsGraphItem>()->OnExpandButtonClick();
    EXPECT_FALSE(ShowsText("Center"));
    // The page is taken away and built anew. Both the recorded spin and the folded section have to
    // outlast it.
    viewer->RemoveItem("rec");
    Add<RecordContents>("rec");
    Press("rec");
    EXPECT_TRUE(ShowsText("Bet : 1,000"));
    EXPECT_FALSE(ShowsText("Center"));
}

TEST_F(MachinePagesTest, ARecorderCountsByItself) {
    const auto recorder = Layouts::Build<SpinRecorder>(canvas);
    recorder->Setup(*machine);
    EXPECT_TRUE(ShowsText("0.00 : CURRENT RTP"));
    // Paying is what tells the recorder the bet. The spin is counted when it ends.
    machine->OnPayCoins.Raise(1'000);
    Reach("SpinEndState");
    EXPECT_TRUE(ShowsText("1 : SPIN\n0 : FREE GAME\n1,000 : BET\n0 : WIN"));
}

TEST(ReelStrips, TheVisibleRowsStandInTheMiddle) {
    // Half of the rows that aren't visible lie before the stop, rounded down: (9 - 3) / 2 is 3,
    // and (13 - 4) / 2 is 4.
    EXPECT_EQ(ReelStripsContentsReel::StopSymbolIndex(9, 3), 3);
    EXPECT_EQ(ReelStripsContentsReel::StopSymbolIndex(13, 4), 4);
}

// What a machine's server file can be asked for, content/slots/NUMBER.xml offers to the developer.
TEST(Cheats, AreThoseOfTheServer) {
    // The member to read is passed in, since the two lists hold different types. As sets, they are
    // compared without regard to order, and an id too many fails as well as one that is missing.
    const auto ids = [](const auto& list, auto member) {
        std::set<int32> found;
        for (const auto& entry : list) found.insert(entry.*member);
        return found;
    };
    for (const auto& [number, data] : server::AllMachines()) {
        const std::string file = "slots/" + std::to_string(number) + ".xml";
        // The server may know machines that have no content here.
        if (!std::filesystem::exists(engine::ContentFolder() / file)) continue;
        // CheatKeys takes no number and reads from the machine that was initialized last.
        slots::SlotGameAsset::Initialize(std::to_string(number));
        std::vector<server::Feature> features = server::CommonFeatures();
        features.insert(features.end(), data.features.begin(), data.features.end());
        EXPECT_EQ(ids(CheatKeys(), &slots::SlotPresetCheatkey::id), ids(features, &server::Feature::cheat_id))
            << "add <cheat id=\"...\" name=\"...\"/> to content/slots/" << number << ".xml";
    }
}

}  // namespace
}  // namespace devtools
