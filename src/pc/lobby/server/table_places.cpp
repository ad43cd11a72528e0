/*
 * Remembers where the table windows stand in a stored preference and picks the place for the next
 * one. Update gathers the connected windows, puts remembered ones behind them and writes the list
 * back when it has changed. Of looks a table up in that same list, while FreeFrom shifts a wished
 * place sideways until IsFree finds no table at its corner. Read and Store share one row layout of
 * six numbers, so both must change together.
 */
#include "pc/lobby/server/table_places.h"

#include <array>

#include "app/constants.h"
#include "engine/store/preferences.h"
#include "net/session/relay_sessions.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"

namespace pc {
namespace {

using engine::Json;
using engine::StoredPreferences;

constexpr char kKey[] = "tableplaces";
constexpr double kPause = 1;  // seconds between two looks

struct Place {
    int32_t tournament = 0, table = 0;  // a tournament moves its players from table to table
    RECT rect;

    // Tournament 7 at table 3 matches tournament 7 at table 5, as its number alone decides. Where
    // both tournament numbers are 0, the table numbers must agree too.
    bool IsOf(int32_t its_tournament, int32_t its_table) const {
        return tournament == its_tournament && (tournament != 0 || table == its_table);
    }
    friend bool operator==(const Place&, const Place&) = default;
};

std::vector<Place> Read() {
    const auto near = [](int32_t length) { return length > -kMostPixels && length < kMostPixels; };
    std::vector<Place> places;
    for (const Json& row : engine::ReadJson(StoredPreferences().GetText(kKey, "[]"))) {
        // A short row leaves the rest at 0, and numbers past the sixth are ignored. A row that
        // isn't an array stays all zeros for the size check below.
        std::array<int32_t, 6> numbers{};
        for (size_t i = 0; row.is_array() && i < std::min(row.size(), numbers.size()); ++i)
            engine::TakeJson(row[i], numbers[i]);
        const auto [tournament, table, left, top, width, height] = numbers;
        if (GlobalFunctionPC::IsTableSize({width, height}) &&
            std::ranges::all_of(std::array{left, top, width, height}, near))
            places.push_back({tournament, table, RECT::At({left, top}, {width, height})});
    }
    return places;
}

void Store(const std::vector<Place>& places) {
    Json rows = Json::array();
    for (const auto& [tournament, table, rect] : places)
        rows.push_back({tournament, table, rect.Left, rect.Top, rect.Width(), rect.Height()});
    StoredPreferences().SetText(kKey, engine::JsonText(rows));
}

std::vector<Place> PlacesNow(const WindowRecords& records) {
    std::vector<Place> places;
    for (const auto& table : records.GetTableProcessList()) {
        const WindowHandle window = table->_windowHandle;
        if (!table->_connectComplete || table->_tableNo == 0 || Window::IsIconic(window)) continue;
        if (const auto rect = Window::GetWindowRectangle(window))
            places.push_back({table->_tournamentID, int32_t(table->_tableNo), *rect});
    }
    return places;
}

}  // namespace

// The tables that have closed stay behind the open ones: all close when the link is lost.
void TablePlaces::Update(double now) {
    if (now - looked_at_ < kPause) return;
    looked_at_ = now;
    std::vector<Place> places = PlacesNow(records_);
    // With no window to show, the stored list stays as it is, so a lobby that has just started
    // doesn't wipe it.
    if (places.empty()) return;
    const std::vector<Place> before = Read();
    // The open tables come first. An old row follows only if its table isn't in the list yet and
    // there is room below the limit.
    for (const Place& old : before) {
        const auto same = [&](const Place& place) { return place.IsOf(old.tournament, old.table); };
        if (std::ssize(places) < app::MAX_TABLECOUNT_PC && std::ranges::none_of(places, same))
            places.push_back(old);
    }
    if (places != before) Store(places);
}

// One that is starting hasn't reported yet.
bool TablePlaces::IsFree(Point corner) const {
    return std::ranges::none_of(records_.GetTableProcessList(), [&](const auto& table) {
        return corner == (table->_windowState ? table->_windowState->rect.Corner() : table->_startCorner);
    });
}

std::optional<RECT> TablePlaces::Of(const session::TableDataInfo& table, bool isHorizontal) const {
    for (const Place& place : Read()) {
        if (!place.IsOf(table._tournamentNumber, table._tableNumber)) continue;
        const RECT& rect = place.rect;
        // A place of 800 by 600 counts as horizontal, so it is refused when isHorizontal is false.
        const bool turned = (rect.Width() > rect.Height()) != isHorizontal;
        // It may begin at the very edge, but the middle of the caption bar must be in reach.
        const bool in_reach =
            GlobalFunctionPC::IsValidMonitorRect(rect.Left + rect.Width() / 2, rect.Top + 20);
        if (turned || !in_reach || !IsFree(rect.Corner())) return {};
        return rect;
    }
    return {};
}

// To the right, or from the screen's edge to the left.
RECT TablePlaces::FreeFrom(const RECT& place) const {
    constexpr int32_t kStep = 60;  // pixels
    const RECT first = GlobalFunctionPC::OnMonitor(place);
    // From Left 300 the tries are 300, 360, 420 and on while OnMonitor leaves the place unchanged,
    // then 300, 240, 180. If each corner is taken, first is the answer all the same.
    for (const int32_t step : {kStep, -kStep})
        for (RECT next = first; GlobalFunctionPC::OnMonitor(next) == next;
             next = RECT::At({next.Left + step, next.Top}, next.Size()))
            if (IsFree(next.Corner())) return next;
    return first;
}

}  // namespace pc
