/*
 * Saves where table windows stand and moves them back there later. SaveTableLayout gathers the
 * rectangles, puts them into the list read from the account's file and writes the whole list back;
 * both forms of LoadTableLayout end in Apply, which reads the file afresh. The list in memory
 * serves GetTableLayoutList alone and changes only in LoadLayoutList and after a successful save.
 * Windows are matched to saved places by display number, because handles aren't stored.
 */
#include "pc/desktop/table_layouts.h"

#include <span>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/json.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"

namespace pc::GlobalFunctionPC {
namespace {

using engine::Json;

std::vector<TableLayout> mTableLayoutList;

// The file's members, in its order, for reading and writing alike.
void EachMember(TableSetting& setting, auto visit) {
    visit("tableIndex", setting.tableIndex);
    visit("posX", setting.posX);
    visit("posY", setting.posY);
    visit("width", setting.width);
    visit("height", setting.height);
}

void EachMember(TableLayout& layout, auto visit) {
    visit("listTableSetting", layout.listTableSetting);
    visit("layoutIndex", layout.layoutIndex);
    visit("name", layout.name);
    visit("isHorizontal", layout.isHorizontal);
}

// Plain values land here; a vector of records picks the overload below, which is the more
// specialized one.
Json ToJson(const auto& value) { return value; }

// Takes a copy because EachMember wants records it may change. A layout's own list of settings
// comes back through here, which nests the arrays.
template <class Record>
Json ToJson(std::vector<Record> records) {
    Json list = Json::array();
    for (Record& record : records) {
        Json& object = list.emplace_back();
        EachMember(record, [&](const char* key, const auto& value) { object[key] = ToJson(value); });
    }
    return list;
}

void Take(const Json& json, auto& value) { engine::TakeJson(json, value); }

// A member that is missing or of another type keeps its default.
template <class Record>
void Take(const Json& list, std::vector<Record>& records) {
    if (!list.is_array()) return;
    for (const Json& object : list) {
        if (!object.is_object()) continue;
        EachMember(records.emplace_back(), [&](const char* key, auto& value) {
            if (object.contains(key)) Take(object[key], value);
        });
    }
}

// Built anew for each use, since the user number changes with the account.
std::filesystem::path LayoutFile() {
    return std::filesystem::current_path() / fmt::format("Table_{}.json", CurrentWindowHost().UserNumber());
}

std::vector<TableLayout> ReadLayouts() {
    const std::string text = engine::ReadFile(LayoutFile()).value_or("");
    if (text.empty()) return {};
    const Json json = engine::ReadJson(text);
    // Only logged: Take then adds nothing, and the result is an empty list.
    if (!json.is_array()) engine::LogError("Table.json Load: Error !!");
    std::vector<TableLayout> layouts;
    Take(json, layouts);
    return layouts;
}

bool IsLayoutIndex(int32_t index) { return index >= 0 && index < kLayoutCount; }

// The saved width isn't checked because it is never used; the one derived from the height is
// tested instead.
bool IsUsable(const TableSetting& setting) {
    const auto near = [](int32_t length) { return length > -kMostPixels && length < kMostPixels; };
    return near(setting.height) && near(setting.posX) && near(setting.posY) &&
           IsTableSize(AdjustTableSetting(setting.height));
}

// Places the windows in `tables` that the layout knows. A window without a setting stays put, and
// one unusable setting doesn't stop the others.
void Apply(int32_t index, std::span<const TableWindowEntry> tables) {
    if (!IsLayoutIndex(index)) return;
    for (const TableLayout& layout : ReadLayouts()) {
        if (layout.layoutIndex != index) continue;
        for (const TableSetting& setting : layout.listTableSetting) {
            const auto table =
                std::ranges::find(tables, setting.tableIndex, &TableWindowEntry::displayNumber);
            if (table == tables.end() || !IsUsable(setting)) continue;
            // Restored before it is moved, so that the new place applies to a window on show and
            // not to a minimized one.
            Window::Restore(table->handle);
            Window::BringWindowToTopWithFocus(table->handle, false);
            const RECT place = RECT::At({setting.posX, setting.posY}, AdjustTableSetting(setting.height));
            // The monitors may have changed since the layout was saved, so the place goes through
            // OnScreen first.
            MoveWindow(table->handle, OnScreen(place), {}, false);
        }
    }
}

}  // namespace

void LoadLayoutList() { mTableLayoutList = ReadLayouts(); }

const std::vector<TableLayout>& GetTableLayoutList() { return mTableLayoutList; }

bool SaveTableLayout(int32_t index, std::string name, bool isHorizontal) {
    const auto tables = CurrentWindowHost().TableWindows();
    if (!IsLayoutIndex(index) || !tables) return false;
    TableLayout layout{{}, index, std::move(name), isHorizontal};
    for (const TableWindowEntry& table : *tables) {
        // A window whose rectangle can't be had is left out, and the rest are still saved.
        if (const auto rect = Window::GetWindowRectangle(table.handle))
            layout.listTableSetting.push_back(
                {table.displayNumber, rect->Left, rect->Top, rect->Width(), rect->Height()});
    }
    if (layout.listTableSetting.empty()) return false;

    // The file is read again: the list in memory may be another account's, or never have been loaded.
    std::vector<TableLayout> layouts = ReadLayouts();
    // Replaces the layout with this index where it stands, or appends a new one, so the other
    // layouts keep their order.
    const auto old = std::ranges::find(layouts, index, &TableLayout::layoutIndex);
    (old == layouts.end() ? layouts.emplace_back() : *old) = std::move(layout);
    if (!engine::WriteFile(LayoutFile(), engine::JsonText(ToJson(layouts), 2))) return false;
    // Comes after the write, so that a failed one leaves the list in memory as it was.
    mTableLayoutList = std::move(layouts);
    return true;
}

void LoadTableLayout(int32_t index) {
    if (const auto tables = CurrentWindowHost().TableWindows()) Apply(index, *tables);
}

// A list of one entry lets Apply do the work; settings for other display numbers find no match and
// are passed over.
void LoadTableLayout(WindowHandle hWnd, int32_t index, int64_t tableIndex) {
    const TableWindowEntry own[] = {{tableIndex, hWnd}};
    Apply(index, own);
}

// The width is cut to whole pixels: at a ratio of 1.5, a height of 601 gives 901 and not 901.5.
PixelSize AdjustTableSetting(int32_t height) {
    return SizeOfHeight(height, GetAspectRatio(CurrentWindowHost().Settings().isStreamingMode, false));
}

}  // namespace pc::GlobalFunctionPC
