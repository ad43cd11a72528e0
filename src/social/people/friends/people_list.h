#pragma once

#include <set>

#include "social/model/messenger.h"
#include "social/model/relations.h"
#include "ui/widgets/parts/paged_rows.h"

namespace social {

class PeopleList;

// A row or cell that shows one player of a list.
class PeopleRow : public engine::Component {
public:
    virtual void ShowIn(PeopleList& list, const UserListInfo& info, int index) = 0;
    EXPOSE(PeopleRow)
};

// What a list asks for.
struct PeopleQuery {
    Messenger operation{};
    app::FormFields fields;
    int rows = 30;         // of a page
    bool pages = true;     // false: the first one is all
    bool by_name = false;  // sorted here
    int keeps = -1;        // the relation without which a player leaves; -1: everybody stays
    const char* loading = "common_data_loading";
    const char* none = "friend_nonesuch";
};

// Players from the messenger service: those followed, blocked, met or found. While it ticks, rows have check
// boxes. Who doesn't belong to it any more leaves at once, wherever the player has changed that.
class PeopleList : public ui::PagedList {
public:
    using Query = PeopleQuery;
    void Load(Query query);
    void Renew() { rows_.Renew(); }  // in place: the player goes on reading
    // For samples: as if a server had sent them.
    void ShowSample(std::vector<UserListInfo> people, Query query = {});

    const std::vector<UserListInfo>& People() const { return rows_.rows; }
    // What is here now, and what still comes for this query.
    using Order = std::function<bool(const UserListInfo&, const UserListInfo&)>;
    void Sort(Order order);

    void SetTicking(bool ticking);
    bool IsTicking() const { return ticking_; }
    void Tick(int index, bool ticked);
    std::vector<int64> Ticked() const;

    // Whose chat stands beside the list.
    void Select(int64 user);
    int64 Selected() const { return selected_; }

    // How many there are, also on later pages, and how many there may be.
    engine::Event<int, int> Counted;
    engine::Event<> TicksChanged;
    // Whoever listens shows the chat in place of the popup.
    engine::Event<int> ChatWanted;

    void OnCreated() override;

private:
    using Rows = ui::PagedRows<UserListInfo>;
    engine::Routine AskForPage(int page, std::function<void(Rows::Page)> take);
    void OnRows();
    void OnRelationChanged(int64 user, int relation);
    void OnNews(const ConversationNews& news);
    engine::Ref<engine::Object> RowAt(engine::ListView& list, int index);

    engine::Ref<engine::Text> _textLoading, _textHaveNotFriend;
    std::string row_ = "item_krvFriend";  // the template
    Query query_;
    Rows rows_;
    Order order_;
    int total_ = 0, most_ = 0;
    bool ticking_ = false;
    std::set<int64> ticked_;
    int64 selected_ = 0;
    EXPOSE(PeopleList, _textLoading, _textHaveNotFriend, row_)
};

// Whether the service looks for such a short name; if not, the player is told.
bool IsLongEnough(const std::string& keyword);

}  // namespace social
