/*
 * Runs one grid of reels: gives it lines and effects, darkens it, and writes, saves and restores
 * its symbols. Work goes to whatever GetReelGroup returns, so setting an override redirects the
 * later calls to other reels. Setup has to come first, as it makes the helpers that the override
 * methods and ChangeSymbols dereference. Grids arrive row by row; Columns turns them into one list
 * per reel, and ChangeSymbols puts these on the strips and then on the reels.
 */
#include "slots/framework/play/machine_item.h"

#include "engine/data/random.h"
#include "engine/ui/layout.h"
#include "slots/framework/core/machine_base.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/dim_panel.h"

namespace slots {

MachineItem::MachineItem() : linesHelper(std::make_unique<slots::PaylinesHelper>()) {}
MachineItem::~MachineItem() = default;

// A group named in the layout wins over the search. It must be known before the group helper is
// made from it. Calling this again replaces both helpers, so references from GroupHelper and
// StripHelper don't outlast it.
void MachineItem::Setup(const SlotMachineInfo& machine) {
    if (reelGroupAutoSetup && !baseReelGroup) baseReelGroup = GetObject().GetBelow<ReelGroup>();
    stripHelper = std::make_unique<ReelStripHelper>();
    groupHelper = std::make_unique<ReelGroupHelper>(GetReelGroup());
    SetupPaylines(machine);
    savedSymbols.clear();
    savedSymbolValues.clear();
}

void MachineItem::WakeIn(ReelMode mode) {
    // Without modes the sleeping flag and the object stay as they are.
    if (modes.empty()) return;
    sleeping = std::find(modes.begin(), modes.end(), mode) == modes.end();
    GetObject().SetActive(!sleeping);
}

// Without setActive both grids stay as visible as they were. The list of lines isn't rebuilt here;
// that takes another SetupPaylines.
void MachineItem::SetOverrideReelGroup(engine::Ref<ReelGroup> group, bool setActive) {
    if (group == overrideReelGroup) return;
    overrideReelGroup = group;
    if (setActive) ShowOverride(true);
    groupHelper->reelGroup = group;
}

void MachineItem::ClearOverrideReelGroup(bool setActive) {
    if (!overrideReelGroup) return;
    // Must run before the override is dropped, because ShowOverride dereferences it.
    if (setActive) ShowOverride(false);
    overrideReelGroup = nullptr;
    groupHelper->reelGroup = baseReelGroup;
}

void MachineItem::ShowOverride(bool shown) {
    baseReelGroup->GetObject().SetActive(!shown);
    overrideReelGroup->GetObject().SetActive(shown);
}

// --- Lines, suspense and the panel that darkens

void MachineItem::SetupPaylines(const SlotMachineInfo& machine) {
    const engine::Ref<ReelGroup> reels = GetReelGroup();
    // Built before the walk below, so that new lines under this item get their data too.
    if (reels) BuildCommonEffects(*reels);
    std::vector<std::vector<int32>> lines;
    for (int32 i = 0; i < machine.GetPaylinesCount(); ++i) lines.push_back(machine.GetPayline(i));
    GetObject().Walk([&](engine::Object& object) {
        for (const auto& component : object.Components())
            if (const auto setter = dynamic_cast<IPaylinesDataSetter*>(component.get()))
                setter->SetPaylinesData(machine.IsAllWays(), lines);
        return false;
    });
    linesHelper->Clear();  // what is left of another grid's
    linesHelper->paylinesList = GetObject().GetAllBelow<Paylines>(true);
    // Lines of other grids under this item are dropped, or a win would be drawn on them as well.
    std::erase_if(linesHelper->paylinesList,
                  [&](const auto& paylines) { return paylines->GetReelGroup() != reels; });
}

// Each grid has its own, unless the machine brings some for it. Its suspense may stand beside the items.
void MachineItem::BuildCommonEffects(ReelGroup& reels) {
    // Also true when there are no effects at all, since none_of holds for an empty list.
    const auto lacks = [&](const auto& own) {
        return std::none_of(own.begin(), own.end(),
                            [&](const auto& effect) { return effect->GetReelGroup() == &reels; });
    };
    if (lacks(GetObject().GetAllBelow<Paylines>(true))) engine::Layouts::Build<Paylines>(reels.GetObject());
    const engine::Ref<MachineBase> machine = GetObject().GetAbove<MachineBase>();
    if (lacks((machine ? machine->GetObject() : GetObject()).GetAllBelow<ReelEffect>(true)))
        engine::Layouts::Build("CommonReelEffect", reels.GetObject());
}

void MachineItem::ClearLines() { linesHelper->Clear(); }

void MachineItem::DrawLine(const WinInfo& win, PaylineIgnoreType ignore, bool clearOthers) {
    linesHelper->Draw(win, ignore, clearOthers);
}

void MachineItem::DrawAllLines(const SpinResult& result, PaylineIgnoreType ignore, int32 awakeIndex) {
    linesHelper->DrawAll(result, ignore, awakeIndex);
}

// The machine's own, or the common one. That lies in the grid, over which its winners are lifted.
engine::Ref<DimPanel> MachineItem::SetupDimPannel() {
    const engine::Ref<ReelGroup> grid = GetReelGroup();
    // A panel outside any grid serves them all, while one inside another grid is passed over. One
    // built below lies in the present grid, so the next call finds it there if that grid is under
    // this item.
    for (const engine::Ref<DimPanel>& panel : GetObject().GetAllBelow<DimPanel>(true)) {
        const engine::Ref<ReelGroup> around = panel->GetObject().GetAbove<ReelGroup>();
        if (!around || around == grid) return panel;
    }
    if (!dimPanelAutoSetup) return {};
    return engine::Layouts::Build("CommonDimPanel", grid->GetObject())->Get<DimPanel>();
}

void MachineItem::ShowDimPanel() {
    if (const auto panel = SetupDimPannel()) panel->Show();
}

void MachineItem::HideDimPanel() {
    if (const auto panel = SetupDimPannel()) panel->Hide();
}

// --- Symbols

bool MachineItem::Fits(const std::vector<int32>& syms) const {
    // Only a grid that is too short is refused: 5 reels of 3 rows need 15 ids, so 14 fail and 18
    // pass.
    return int32(syms.size()) >= GetReelGroup()->Column() * GetReelGroup()->mainSymbolsLength;
}

std::vector<std::vector<std::string>> MachineItem::Columns(const std::vector<int32>& syms) const {
    if (!Fits(syms)) return {};
    return SlotMachineUtils::ConvertSymsToList(syms, GetReelGroup()->Column(),
                                               GetReelGroup()->mainSymbolsLength);
}

// Calls with each visible cell, from the top left, row by row.
void MachineItem::ForEachCell(const std::function<void(BaseReel&, int32 row)>& call) const {
    const ReelGroup& group = *GetReelGroup();
    // The row count is read from reel 0, which an empty group doesn't have.
    if (group.Column() == 0) return;
    // Row 0 is the bottom one: with 3 rows the order is 2, 1, 0. Each other reel needs at least as
    // many main symbols as reel 0.
    for (int32 row = group.GetReel(0)->mainSymbolsLength - 1; row >= 0; --row)
        for (int32 reel = 0; reel < group.Column(); ++reel) call(*group.GetReel(reel), row);
}

void MachineItem::SaveSymbols(bool includeStickySymbol, bool includeValues) {
    savedSymbols.clear();
    savedSymbolValues.clear();
    // Visits the cells in the order of the server's grids, so the saved ids can go to
    // ChangeSymbols unchanged.
    ForEachCell([&](BaseReel& reel, int32 row) {
        const Symbol& symbol = *reel.GetMainSymbol(row, includeStickySymbol);
        // An id that isn't a number is saved as 0, which is what atoi gives for it.
        savedSymbols.push_back(std::atoi(symbol.symbolID.c_str()));
        if (includeValues) savedSymbolValues.push_back(symbol.extraValue);
    });
}

void MachineItem::LoadSymbols() {
    if (savedSymbols.empty()) return;
    ChangeSymbols(savedSymbols);
    // The values are used up by the first load, while the ids stay: a second load restores the ids
    // alone.
    const std::vector<std::string> values = std::exchange(savedSymbolValues, {});
    auto value = values.begin();
    if (!values.empty())
        ForEachCell([&](BaseReel& reel, int32 row) {
            // A grid with more cells than were saved gets empty values for the rest.
            reel.GetMainSymbol(row, false)->SetValue(value == values.end() ? std::string() : *value++);
        });
}

void MachineItem::DrawSymbols(const std::vector<int32>& ids) {
    if (ids.empty()) return;
    std::vector<int32> syms(size_t(GetReelGroup()->Column() * GetReelGroup()->mainSymbolsLength));
    // Each cell is drawn on its own, so ids can repeat, and one listed twice is twice as likely.
    // The upper bound has to be exclusive for the index to stay in range.
    std::ranges::generate(syms, [&] { return ids[size_t(engine::RandomInteger(0, int64(ids.size())))]; });
    ChangeSymbols(syms);
}

void MachineItem::ChangeSymbols(const std::vector<int32>& syms) {
    // A grid that doesn't fit gives no columns, so the loop leaves all reels as they were.
    const auto columns = Columns(syms);
    for (size_t i = 0; i < columns.size(); ++i) {
        BaseReel& reel = *GetReelGroup()->GetReel(int32(i));
        ReelStrip& strip = reel.Strip();
        const int32 stop = StripHelper().PlaceOnReelStrip(strip, columns[i]);
        strip.Jump(stop);
        // Fills the places beyond the visible rows too. With 5 places, a half length of 1 and stop
        // 10, places 0 to 4 show strip positions 9 to 13.
        for (int32 place = 0; place < reel.AllSymbolsLength(); ++place)
            reel.ChangeSymbol(place, strip.GetInfo(stop + place - reel.SubSymbolsHalfLength()).id);
    }
}

}  // namespace slots
