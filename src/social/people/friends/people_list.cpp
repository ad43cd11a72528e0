/*
 * Keeps a list of players that the messenger service sends page by page, and draws its rows. Load
 * stores the query and starts rows_, which asks AskForPage for pages; what arrives passes through
 * OnRows, which puts ticks, unread counts and order right before Counted and TicksChanged are
 * raised. Changed relations and new messages then edit the same rows_.rows that RowAt draws from.
 * Ticks are held in ticked_ by player number, so they outlast a renewal of the rows, and in each
 * row's _isDelete.
 */
#include "social/people/friends/people_list.h"

#include "app/config/game_config.h"
#include "commands/boxes.h"
#include "engine/data/text.h"

namespace social {

static bool ByNickname(const UserListInfo& a, const UserListInfo& b) {
    return engine::CompareNames(a._userNick, b._userNick) < 0;
}

void PeopleList::OnCreated() {
    PagedList::OnCreated();
    View().Init(0, this, &PeopleList::RowAt);
    rows_.Bind(
        *this, this, [](const UserListInfo& info) { return info._userNo; },
        [this](int page, auto take) { return AskForPage(page, std::move(take)); });
    rows_.Came.Add(this, &PeopleList::OnRows);
    RelationChanged.Add(this, &PeopleList::OnRelationChanged);
    NewsCame.Add(this, &PeopleList::OnNews);
}

void PeopleList::Load(Query query) {
    query_ = std::move(query);
    // Without by_name the order is empty, so OnRows leaves the rows as the service sorted them. An
    // order set by Sort for the former query ends here too.
    order_ = query_.by_name ? ByNickname : Order();
    ticked_.clear();
    _textLoading->SetTerm(query_.loading);
    _textHaveNotFriend->SetTerm(query_.none);
    rows_.Load();
    TicksChanged.Raise();
}

engine::Routine PeopleList::AskForPage(int page, std::function<void(Rows::Page)> take) {
    return Ask(query_.operation, query_.fields + Page(query_.rows, page),
               [this, take = std::move(take)](const app::FormReply& reply) {
                   // A failed reply returns before take, so no page is handed over and the totals
                   // stay as they were.
                   if (!reply) return;
                   total_ = int(reply.Number("tot"));
                   most_ = int(reply.Number("max"));
                   auto people = reply.List<UserListInfo>();
                   // A page that isn't full is the last. With 30 rows to a page, 29 players end
                   // the list, while 30 leave it open, and the next page may then be empty.
                   const bool last = !query_.pages || std::ssize(people) < query_.rows;
                   take({std::move(people), last});
               });
}

void PeopleList::OnRows() {
    for (UserListInfo& info : rows_.rows) {
        // Rows that have just come don't carry the player's ticks, so these are put back from
        // ticked_. The chat of selected_ is open, so nothing of his counts as unread.
        info._isDelete = ticked_.contains(info._userNo);
        if (info._userNo == selected_) info._newCount = 0;
    }
    if (order_) std::ranges::stable_sort(rows_.rows, order_);
    Counted.Raise(total_, most_);
    TicksChanged.Raise();
}

void PeopleList::Sort(Order order) {
    order_ = std::move(order);
    std::ranges::stable_sort(rows_.rows, order_);
    View().RefreshShown();
}

void PeopleList::ShowSample(std::vector<UserListInfo> people, Query query) {
    query_ = query;
    _textHaveNotFriend->SetTerm(query_.none);
    rows_.Show(std::move(people));
}

// Others move up or come in: the service knows.
void PeopleList::OnRelationChanged(int64 user, int relation) {
    const auto found = std::ranges::find(rows_.rows, user, &UserListInfo::_userNo);
    if (found == rows_.rows.end()) {
        // The number alone isn't enough to draw a row, so a newcomer is fetched by renewing the
        // whole list. Turning into a stranger brings nobody in, not even where keeps is kStranger.
        if (relation != kStranger && relation == query_.keeps) Renew();
        return;
    }
    found->_relation = relation;
    if (query_.keeps >= 0 && relation != query_.keeps) {
        // Otherwise OnRows would tick him again if he came back later.
        ticked_.erase(user);
        const auto is_he = [user](const UserListInfo& info) { return info._userNo == user; };
        // A search goes on finding those who were followed or blocked from here.
        if (query_.keeps == kStranger)
            rows_.HideIf(is_he);
        else
            rows_.RemoveIf(is_he);
        return TicksChanged.Raise();
    }
    View().RefreshShown();
}

void PeopleList::OnNews(const ConversationNews& news) {
    // What has been seen, or belongs to the chat beside the list, isn't unread.
    if (news.seen || news.from == selected_) return;
    for (UserListInfo& info : rows_.rows)
        if (info._userNo == news.from) ++info._newCount;
    View().RefreshShown();
}

void PeopleList::Select(int64 user) {
    selected_ = user;
    for (UserListInfo& info : rows_.rows)
        if (info._userNo == user) info._newCount = 0;
    View().RefreshShown();
}

void PeopleList::SetTicking(bool ticking) {
    ticking_ = ticking;
    // Ticks are dropped on switching off as well as on, so a new round starts with none.
    ticked_.clear();
    for (UserListInfo& info : rows_.rows) info._isDelete = false;
    View().RefreshShown();
    TicksChanged.Raise();
}

void PeopleList::Tick(int index, bool ticked) {
    if (index < 0 || index >= std::ssize(rows_.rows)) return;
    UserListInfo& info = rows_.rows[size_t(index)];
    info._isDelete = ticked;
    if (ticked)
        ticked_.insert(info._userNo);
    else
        ticked_.erase(info._userNo);
    TicksChanged.Raise();
}

// Read from the rows and not from ticked_, so the numbers come in the order shown and leave out
// whoever isn't loaded.
std::vector<int64> PeopleList::Ticked() const {
    std::vector<int64> ticked;
    for (const UserListInfo& info : rows_.rows)
        if (info._isDelete) ticked.push_back(info._userNo);
    return ticked;
}

engine::Ref<engine::Object> PeopleList::RowAt(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(rows_.rows)) return {};
    const auto row = list.NewRow(row_, rows_.rows[size_t(index)]._userNo);
    row->SetName(fmt::format("item_krvFriend{}", index));
    row->Get<PeopleRow>()->ShowIn(*this, rows_.rows[size_t(index)], index);
    return row;
}

bool IsLongEnough(const std::string& keyword) {
    const auto least = size_t(app::GameConfig::Current().nicknameCheckminimum);
    // Counts characters, not bytes, and the minimum itself is enough: if it is 2, one character is
    // refused and two pass.
    const bool enough = engine::CountCharacters(keyword) >= least;
    if (!enough) commands::TellTerm("search_error_character");
    return enough;
}

}  // namespace social
