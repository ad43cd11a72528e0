#include "social/people/friends/people_list.h"

#include "app/config/game_config.h"
#include "app/lives.h"
#include "commands/boxes.h"
#include "engine/data/text.h"

namespace social {

void PeopleList::OnCreated() {
    PagedList::OnCreated();
    View().Init(0, this, &PeopleList::RowAt);
    PageWanted.Add(this, &PeopleList::AskForPage);
    RelationChanged.Add(this, &PeopleList::OnRelationChanged);
    NewsCame.Add(this, &PeopleList::OnNews);
    app::LinkRestored.Add(this, [this] {
        if (IsActive() && !ticking_ && !IsLoading()) Reload();  // who is online, and who has written
    });
}

void PeopleList::Load(Query query) {
    query_ = std::move(query);
    people_.clear();
    _page = 1;
    has_more_ = false;
    _textLoading->SetTerm(query_.loading);
    _textHaveNotFriend->SetTerm(query_.none);
    Restart();
    TicksChanged.Raise();
    AskForPage();
}

void PeopleList::AskForPage() {
    Ask(query_.operation, query_.fields + Page(query_.rows, _page), this,
        [this, request = ++request_](const app::FormReply& reply) {
            if (request == request_) OnPage(reply);
        });
}

void PeopleList::OnPage(const app::FormReply& reply) {
    if (!reply) return ShowFailure();
    total_ = int(reply.Number("tot"));
    most_ = int(reply.Number("max"));
    const auto page = reply.List<UserListInfo>();
    for (const UserListInfo& info : page) {
        // Players who left meanwhile push later ones onto an earlier page, and the other way about.
        const auto is_same = [&](const UserListInfo& one) { return one._userNo == info._userNo; };
        if (std::ranges::none_of(people_, is_same)) people_.push_back(info);
    }
    if (query_.by_name)
        std::ranges::stable_sort(people_, [](const UserListInfo& a, const UserListInfo& b) {
            return engine::CompareNames(a._userNick, b._userNick) < 0;
        });
    ++_page;
    Counted.Raise(total_, most_);
    Redraw(query_.pages && std::ssize(page) >= query_.rows);
}

void PeopleList::ShowSample(std::vector<UserListInfo> people, Query query) {
    ++request_;
    query_ = query;
    _textHaveNotFriend->SetTerm(query_.none);
    people_ = std::move(people);
    Redraw(false);
}

void PeopleList::Redraw(bool has_more) {
    has_more_ = has_more;
    ShowRows(people_.size(), has_more);
    TicksChanged.Raise();
}

void PeopleList::Change(const std::function<void(std::vector<UserListInfo>&)>& change) {
    change(people_);
    if (!IsLoading()) Redraw(has_more_);
}

void PeopleList::OnRelationChanged(int64 user, int relation) {
    const auto is_user = [&](const UserListInfo& one) { return one._userNo == user; };
    const auto found = std::ranges::find_if(people_, is_user);
    if (found == people_.end()) {
        if (relation != kStranger && relation == query_.keeps && IsActive()) Reload();
        return;
    }
    Change([&](auto&) {
        found->_relation = relation;
        if (query_.keeps >= 0 && relation != query_.keeps) people_.erase(found);
    });
    if (query_.keeps <= kStranger || relation == query_.keeps) return;
    // The service's later players have moved up too, some of them onto the pages that were read.
    _page = int(people_.size()) / query_.rows + 1;
    Counted.Raise(--total_, most_);
}

void PeopleList::OnNews(const ConversationNews& news) {
    if (news.seen || news.from == selected_) return;
    for (UserListInfo& info : people_)
        if (info._userNo == news.from) ++info._newCount;
    View().RefreshShown();
}

void PeopleList::Select(int64 user) {
    selected_ = user;
    for (UserListInfo& info : people_)
        if (info._userNo == user) info._newCount = 0;
    View().RefreshShown();
}

void PeopleList::SetTicking(bool ticking) {
    ticking_ = ticking;
    for (UserListInfo& info : people_) info._isDelete = false;
    View().RefreshShown();
    TicksChanged.Raise();
}

void PeopleList::Tick(int index, bool ticked) {
    if (index < 0 || index >= std::ssize(people_)) return;
    people_[size_t(index)]._isDelete = ticked;
    TicksChanged.Raise();
}

std::vector<int64> PeopleList::Ticked() const {
    std::vector<int64> ticked;
    for (const UserListInfo& info : people_)
        if (info._isDelete) ticked.push_back(info._userNo);
    return ticked;
}

engine::Ref<engine::Object> PeopleList::RowAt(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(people_)) return {};
    const auto row = list.NewRow(row_);
    row->SetName(fmt::format("item_krvFriend{}", index));
    row->Get<PeopleRow>()->ShowIn(*this, people_[size_t(index)], index);
    return row;
}

bool IsLongEnough(const std::string& keyword) {
    const auto least = size_t(app::GameConfig::Current().nicknameCheckminimum);
    const bool enough = engine::CountCharacters(keyword) >= least;
    if (!enough) commands::TellTerm("search_error_character");
    return enough;
}

}  // namespace social
