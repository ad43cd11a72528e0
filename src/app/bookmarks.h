#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "app/enums.h"
#include "studio/singleton.h"

namespace app {

// The games that the player has marked in the lists, by kind. They stand in the stored preferences of the
// account.
class Bookmarks : public studio::QNMonoSingleton<Bookmarks> {
public:
    // Each is the item's text, "_" and the time of marking, in ticks.
    using List = std::vector<std::string>;

    // Again from what is stored: after each login, before anything else is asked.
    void Import_BookMarkDatas();

    bool isBookMaked(BOOKMARK_KIND kind, std::string_view item) const;
    // Nothing when it is there already, or when there are too many; then the player is told.
    void RegistBookMarkData(BOOKMARK_KIND kind, std::string_view item);
    void RegistBookMarkData(BOOKMARK_KIND kind, std::string_view item, std::string_view ticks);
    void Remove_BookMarkData(BOOKMARK_KIND kind, std::string_view item);
    void RemoveAll_BookMarkData(BOOKMARK_KIND kind);

    const List& GetBookMarkDataList(BOOKMARK_KIND kind) const;
    int GetBookMarkCount() const;     // of all kinds
    bool isMaxBookMarkCount() const;  // by GameConfig::bookmarkCount

    bool _isRefreshBookmark = false;

    void OnCreated() override;

private:
    void Store(BOOKMARK_KIND kind);

    std::map<BOOKMARK_KIND, List> _bookMarkData;
};

}  // namespace app
