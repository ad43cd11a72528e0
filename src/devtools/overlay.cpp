/*
 * Puts the developer tools over a slot machine's scene. The machine's ready signal builds an
 * Overlay, and the overlay builds its viewer with menu, pages and test actions when they are first
 * needed. Whatever wants the tools goes through Viewer(), so they are built once and then reused.
 * The machine has to be in the world by then, as its test actions are gathered only during that
 * one build.
 */
#include "devtools/overlay.h"

#include "app/edition.h"
#include "devtools/actions/test_action_contents.h"
#include "devtools/frame/developer_tools_viewer.h"
#include "devtools/log/log_contents.h"
#include "devtools/play/bet_contents.h"
#include "devtools/play/cheat_contents.h"
#include "devtools/records/record_contents.h"
#include "devtools/report/issue_reporter.h"
#include "devtools/symbols/reel_strips_contents.h"
#include "devtools/symbols/symbols_contents.h"
#include "devtools/system/system_contents.h"
#include "devtools/system/time_scale_contents.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/my_info.h"
#include "slots/host/scene/krv_slot_scene.h"
#include "studio/debug.h"

namespace devtools {
namespace {

const studio::Receiver is_test_build(app::IsTestBuild, [] { return true; });
const studio::Receiver machine_ready(slots::MachineReady,
                                     [](engine::Object& scene) { engine::Layouts::Build<Overlay>(scene); });

// The page is built at once below contentsRoot, not when its item is pressed. That is why another
// item, such as Pause, can look it up there.
template <class Page>
void AddPage(DeveloperToolsViewer& viewer, const std::string& id, const std::string& name,
             IconType icon = IconType::None) {
    viewer.AddContentsItem(id, name, engine::Layouts::Build<Page>(*viewer.contentsRoot), viewer.kLast, icon);
}

}  // namespace

void Overlay::OnCreated() {
    Component::OnCreated();
    slots::CheatInfo::symbols.clear();  // what was asked for at the last machine
    slots::CheatInfo::cheatkey = 0;
    handle->SetActive(studio::QNDebug::showLog);
    // Called for its effect alone: the viewer is built now, not at the first toggle, and stays
    // hidden.
    if (studio::QNDebug::showLog) Viewer();
}

void Overlay::OnFrame() {
    if (engine::Ui::Get().input.WentDown(engine::Key::F12)) Toggle();
}

void Overlay::Toggle() { Viewer().Toggle(); }

DeveloperToolsViewer& Overlay::Viewer() {
    if (!viewer) {
        viewer = engine::Layouts::Build<DeveloperToolsViewer>(GetObject());
        viewer->GetObject().SetAsFirst();  // the handle stays in reach
        FillMenu(*viewer);
        AddTestActions();
        // Hidden last, so that a Toggle which caused the build finds the tools closed and opens
        // them.
        viewer->Hide();
    }
    return *viewer;
}

void Overlay::FillMenu(DeveloperToolsViewer& tools) {
    AddPage<CoinContents>(tools, "coin", "Bets");
    AddPage<CheatContents>(tools, "cheat", "Cheats");
    AddPage<SymbolsContents>(tools, "syms", "Symbols");
    AddPage<ReelStripsContents>(tools, "strips", "Strips", IconType::Strips);
    tools.AddSeparator("after_play");
    AddPage<RecordContents>(tools, "rec", "Record");
    AddPage<LogContents>(tools, DeveloperTools::ITEM_ID_LOG, "Log");
    AddPage<TestActionContents>(tools, DeveloperTools::ITEM_ID_TEST, "Actions");
    AddPage<SystemContents>(tools, DeveloperTools::ITEM_ID_SYSTEM, "System");
    AddPage<IssueReporter>(tools, "report", "Report", IconType::Paper);
    tools.AddSeparator("after_pages");
    AddPage<TimeScaleContents>(tools, DeveloperTools::ITEM_ID_TIMESCALE, "Speed");
    // Pausing is the speed page's work, so this item depends on TimeScaleContents having been
    // added above.
    tools.AddActionItem(
        DeveloperTools::ITEM_ID_PAUSE_AND_RESUME, "Pause",
        [&tools] { tools.contentsRoot->GetBelow<TimeScaleContents>(true)->TogglePause(); }, tools.kLast,
        IconType::Pause);
    tools.AddActionItem("clear", "Close", [&tools] { tools.Hide(); });
    tools.AddLabelItem(DeveloperTools::ITEM_ID_FPS, {});
    // The label is rewritten only while the tools are shown, so a rate of 60 then reads "60 fps".
    // While they are hidden it keeps its last text.
    fps.emplace(tools, [&tools](int rate) {
        if (tools.IsShown()) tools.SetItemName(DeveloperTools::ITEM_ID_FPS, fmt::format("{} fps", rate));
    });
    fps->Start();
}

// Those that the machine brings along, and what is tedious to do by hand.
void Overlay::AddTestActions() {
    auto& actions = GetObject().Add<TestActionsOfObject>();
    const engine::Ref<slots::SlotMachine> machine = engine::World::Get().FindFirst<slots::SlotMachine>();
    // Without a machine the component for the actions is there all the same, but nothing is added
    // to it.
    if (!machine) return;
    // The act is a plain function pointer, so the lambdas passed in can't capture anything and get
    // the machine as an argument. The reference is tested again at each press, since the machine
    // may be gone by then.
    const auto add = [&](const char* id, const char* name, void (*act)(slots::SlotMachine&)) {
        actions.Add({id, "Machine", name, {}, [machine, act] {
                         if (machine) act(*machine);
                     }});
    };
    add("spin", "Spin", [](slots::SlotMachine& it) { it.StartSpin(); });
    add("auto", "Auto spin on or off", [](slots::SlotMachine& it) { it.SetAutoSpin(!it.AutoSpin()); });
    add("fast", "Fast spin on or off", [](slots::SlotMachine& it) { it.SetFastSpin(!it.FastSpin()); });
    add("stop", "Stop the reels", [](slots::SlotMachine& it) { it.ForceStop(); });
    add("skip", "Skip the result", [](slots::SlotMachine& it) { it.SkipResult(); });
    add("paytable", "Paytable",
        [](slots::SlotMachine& it) { it.OpenPaytable(slots::PaytableType::General); });
    actions.AddAllBelow(machine->GetObject());
}

}  // namespace devtools
