/*
 * Keeps the player's marked items by kind, in memory and in the stored preferences.
 * Import_BookMarkDatas fills the memory, and each change afterwards writes the list of its kind
 * back through Store. The keys contain PlayerKeys::UID, so that must be set before the import or
 * any change.
 */
#include "app/bookmarks.h"

#include "app/config/game_config.h"
#include "app/lives.h"
#include "app/player_keys.h"
#include "app/toasts.h"
#include "engine/content/terms.h"
#include "engine/core/world.h"
#include "engine/store/preferences.h"

namespace app {
namespace {

std::string KeyOf(BOOKMARK_KIND kind) { return "BookMarkData_" + packets::ToText(kind) + PlayerKeys::UID; }

// An item may hold "_" itself; the time never does.
std::string_view ItemOf(std::string_view entry) { return entry.substr(0, entry.rfind('_')); }

}  // namespace

void Bookmarks::OnCreated() {
    // Clears the memory only; the stored lists wait for the account's next import.
    PlayerGone.Add(this, [this] { _bookMarkData.clear(); });
}

void Bookmarks::Import_BookMarkDatas() {
    _bookMarkData.clear();
    for (const auto& [name, value] : packets::MembersOf(MembersText(BOOKMARK_KIND{}))) {
        const auto kind = BOOKMARK_KIND(value);
        const std::string stored = engine::StoredPreferences().GetText(KeyOf(kind));
        // Splits at the commas and skips empty pieces: "a_1,,b_2" gives "a_1" and "b_2". The last
        // piece has no comma behind it, so min puts its end at the end of the text.
        for (size_t start = 0; start < stored.size();) {
            const size_t end = std::min(stored.find(',', start), stored.size());
            if (end > start) _bookMarkData[kind].push_back(stored.substr(start, end - start));
            start = end + 1;
        }
    }
}

bool Bookmarks::isBookMaked(BOOKMARK_KIND kind, std::string_view item) const {
    const List& list = GetBookMarkDataList(kind);
    return std::any_of(list.begin(), list.end(),
                       [&](const std::string& entry) { return ItemOf(entry) == item; });
}

void Bookmarks::RegistBookMarkData(BOOKMARK_KIND kind, std::string_view item) {
    RegistBookMarkData(kind, item, std::to_string(engine::World::Get().clock.ServerUtcTicks()));
}

void Bookmarks::RegistBookMarkData(BOOKMARK_KIND kind, std::string_view item, std::string_view ticks) {
    // The order matters: isMaxBookMarkCount raises a toast, and an item that is already marked
    // shouldn't cause one.
    if (isBookMaked(kind, item) || isMaxBookMarkCount()) return;
    _bookMarkData[kind].push_back(fmt::format("{}_{}", item, ticks));
    Store(kind);
}

void Bookmarks::Remove_BookMarkData(BOOKMARK_KIND kind, std::string_view item) {
    // This may create an empty list for the kind, which changes neither the count nor what is
    // stored.
    List& list = _bookMarkData[kind];
    const auto entry =
        std::find_if(list.begin(), list.end(), [&](const std::string& e) { return ItemOf(e) == item; });
    if (entry == list.end()) return;
    list.erase(entry);
    Store(kind);
}

void Bookmarks::RemoveAll_BookMarkData(BOOKMARK_KIND kind) {
    _bookMarkData.erase(kind);
    // The list is gone by now, so Store finds it empty and deletes the key.
    Store(kind);
}

const Bookmarks::List& Bookmarks::GetBookMarkDataList(BOOKMARK_KIND kind) const {
    // Static, so that a reference to it can be returned; looking up a kind without marks adds no
    // entry to the map.
    static const List kNone;
    const auto list = _bookMarkData.find(kind);
    return list == _bookMarkData.end() ? kNone : list->second;
}

int Bookmarks::GetBookMarkCount() const {
    size_t count = 0;
    for (const auto& [kind, list] : _bookMarkData) count += list.size();
    return int(count);
}

bool Bookmarks::isMaxBookMarkCount() const {
    // The limit is for all kinds together: with a limit of 50, 49 marks leave room for one more
    // and 50 don't. Asking at the limit also tells the player.
    if (GetBookMarkCount() < GameConfig::Current().bookmarkCount) return false;
    Toast::Wanted().Raise({engine::Terms::Text("krv_pc_favories_limit"), 2.5, Toast::Icon::Fail});
    return true;
}

void Bookmarks::Store(BOOKMARK_KIND kind) {
    const List& list = GetBookMarkDataList(kind);
    // No marks means no key, rather than an empty text.
    if (list.empty()) return engine::StoredPreferences().Delete(KeyOf(kind));
    engine::StoredPreferences().SetText(KeyOf(kind), fmt::format("{}", fmt::join(list, ",")));
}

}  // namespace app
