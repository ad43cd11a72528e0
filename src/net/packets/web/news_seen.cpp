/*
 * Keeps the numbers of opened news in the preferences and compares them with the current list.
 * Checks and additions load the stored numbers first, then change and save them, so that what
 * another process wrote is taken in.
 */
#include "net/packets/web/news_seen.h"

#include "net/packets/core/json.h"

namespace packets {

NewsManager& NewsManager::Instance() {
    static NewsManager instance(engine::StoredPreferences());
    return instance;
}

NewsManager::NewsManager(engine::Preferences& preferences, std::string key)
    : preferences_(preferences), key_(std::move(key)) {
    Load();
}

bool NewsManager::CheckNewInventList(List<int32> newslist) {
    current_ = std::move(newslist);
    return CheckNewInventList();
}

bool NewsManager::CheckNewInventList() {
    Load();
    // Without a list there is nothing to compare with, and going on would forget nothing usefully;
    // the stored numbers stay as they are.
    if (!current_) return false;
    // With 3 and 5 seen and 5 and 7 current, 3 is dropped and 7 makes the answer true. An empty
    // current list clears the seen ones.
    std::erase_if(seen_._list, [&](int32 nno) { return std::ranges::count(*current_, nno) == 0; });
    Save();
    return AnyUnseen();
}

bool NewsManager::AddNewInvenList(int32 nno) {
    Load();
    if (!IsCotainNews(nno)) {
        seen_._list.push_back(nno);
        Save();
    }
    return AnyUnseen();
}

bool NewsManager::IsCotainNews(int32 nno) const { return std::ranges::count(seen_._list, nno) > 0; }

// Another process may have written since.
void NewsManager::Load() {
    if (!preferences_.Has(key_)) return;
    // Text that can't be read leaves the numbers in memory unchanged.
    const auto json = engine::ParseJson(preferences_.GetText(key_), key_);
    auto stored = json ? FromJson<NewsSeenList>(*json) : std::nullopt;
    if (stored) seen_ = std::move(*stored);
}

void NewsManager::Save() { preferences_.SetText(key_, ToJsonText(seen_)); }

bool NewsManager::AnyUnseen() const {
    return current_ && !std::ranges::all_of(*current_, [&](int32 nno) { return IsCotainNews(nno); });
}

}  // namespace packets
