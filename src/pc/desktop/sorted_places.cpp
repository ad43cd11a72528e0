/*
 * Keeps a list of window places as JSON in one stored preference, so that a place outlives the
 * window that held it. Each record carries its holder's handle, or 0 when it is free. Claim and
 * Release load the whole list with Read, change one handle and write everything back with Store,
 * all within one InOneStep call, so that no other process's change is lost in between.
 */
#include "pc/desktop/sorted_places.h"

#include "engine/store/preferences.h"
#include "pc/desktop/window_sizes.h"

namespace pc::SortedPlaces {
namespace {

using engine::Json;
using engine::StoredPreferences;

constexpr char kKey[] = "savesortlist";

// Read and Store both go through this list of keys, so a member added here is read and written
// alike.
void EachMember(auto& place, auto visit) {
    visit("table_inptr", place.table_inptr);
    visit("x", place.x);
    visit("y", place.y);
    visit("w", place.w);
    visit("h", place.h);
    visit("isHorizontalMode", place.isHorizontalMode);
}

bool IsUsable(const _SortTable_info& place) {
    // With both below a million, a corner plus a length stays under two million and fits an
    // int32_t.
    const auto near = [](int32_t length) { return length > -kMostPixels && length < kMostPixels; };
    return GlobalFunctionPC::IsTableSize({place.w, place.h}) && near(place.x) && near(place.y) &&
           near(place.w) && near(place.h);
}

}  // namespace

std::vector<_SortTable_info> Read() {
    const Json json = engine::ReadJson(StoredPreferences().GetText(kKey, "{}"));
    std::vector<_SortTable_info> places;
    if (!json.is_object() || !json.contains("target") || !json["target"].is_array()) return places;
    for (const Json& object : json["target"]) {
        _SortTable_info place;
        EachMember(place, [&](const char* key, auto& value) {
            // A missing key leaves the member's default, so a record without "table_inptr" counts
            // as free.
            if (object.contains(key)) engine::TakeJson(object[key], value);
        });
        if (IsUsable(place)) places.push_back(place);
    }
    return places;
}

void Store(std::span<const _SortTable_info> places) {
    Json list = Json::array();
    for (const _SortTable_info& place : places) {
        Json& object = list.emplace_back();
        EachMember(place, [&](const char* key, auto value) { object[key] = value; });
    }
    StoredPreferences().SetText(kKey, engine::JsonText(Json{{"target", list}}));
}

void Forget() { StoredPreferences().Delete(kKey); }

std::optional<RECT> Claim(WindowHandle window, bool isHorizontal, std::optional<Point> corner) {
    std::optional<RECT> claimed;
    StoredPreferences().InOneStep([&] {
        std::vector<_SortTable_info> places = Read();
        auto free = std::ranges::find_if(places, [&](const _SortTable_info& place) {
            return place.table_inptr == 0 && corner == Point{place.x, place.y};
        });
        // No free place at the wanted corner, or no corner given: the first free one in the list
        // will do.
        if (free == places.end()) free = std::ranges::find(places, 0, &_SortTable_info::table_inptr);
        // Only the place chosen above is tested; a mismatch ends the claim without trying later
        // ones.
        if (free == places.end() || free->isHorizontalMode != isHorizontal) return;
        free->table_inptr = window;
        claimed = RECT::At({free->x, free->y}, {free->w, free->h});
        Store(places);
    });
    return claimed;
}

void Release(WindowHandle window) {
    StoredPreferences().InOneStep([&] {
        std::vector<_SortTable_info> places = Read();
        const auto held = std::ranges::find(places, window, &_SortTable_info::table_inptr);
        // Handle 0 would match a free place, which has nothing to release.
        if (held == places.end() || window == 0) return;
        held->table_inptr = 0;
        Store(places);
    });
}

}  // namespace pc::SortedPlaces
