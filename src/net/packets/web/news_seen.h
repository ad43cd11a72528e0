#pragma once

#include "engine/store/preferences.h"
#include "net/packets/core/declarations.h"

namespace packets {

// The numbers of the items that the player has opened, as they stand in the preferences.
struct NewsSeenList : WebRecord {
    List<int32> _list;
    FIELDS(_list)
};

// Tells which of the current news the player has not opened yet. The seen ones outlast the program; those
// that are no longer current are forgotten. Live events are kept in the same way, under a key of their own.
class NewsManager {
public:
    static NewsManager& Instance();

    explicit NewsManager(engine::Preferences& preferences, std::string key = "NewsSeenList");

    // True while a current item is unseen.
    bool CheckNewInventList(List<int32> newslist);
    bool CheckNewInventList();
    // Marks the item as seen.
    bool AddNewInvenList(int32 nno);

    bool IsCotainNews(int32 nno) const;

private:
    void Load();
    void Save();
    bool AnyUnseen() const;

    engine::Preferences& preferences_;
    const std::string key_;
    NewsSeenList seen_;
    std::optional<List<int32>> current_;  // empty until somebody has handed the list in
};

}  // namespace packets
