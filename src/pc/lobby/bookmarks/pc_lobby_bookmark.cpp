/*
 * Loads, merges and draws the player's bookmarks. A load goes from SetBookmarkInfo, which holds
 * back a second request while one is pending, through GetBookMark_MttInfo, which sends it, to
 * OnReply, which gathers the pieces and rebuilds _datas from the tournaments and then the
 * recommended sections. request_ carries what was asked and answered between these steps, and is
 * empty when no reply is awaited. The list view takes its rows from _datas through
 * OnGetItemByIndex, so a change to _datas must be followed by ShowRows.
 */
#include "pc/lobby/bookmarks/pc_lobby_bookmark.h"

#include "app/bookmarks.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/send.h"
#include "pc/lobby/bookmarks/item_bookmark.h"
#include "tournament/model/spin_and_go_manager.h"

namespace pc {
namespace {

using app::BOOKMARK_KIND;
using app::Bookmarks;

constexpr double kPatience = 10;  // seconds, after which a reply counts as lost

double Now() { return engine::World::Get().clock.RealTime(); }

// Builds new rows, so callers can remove entries from the store while they walk through them.
std::vector<BookmarkInfo> Stored(BOOKMARK_KIND kind) {
    std::vector<BookmarkInfo> rows;
    for (const std::string& entry : Bookmarks::Instance()->GetBookMarkDataList(kind))
        rows.push_back(BookmarkInfo::FromEntry(kind, entry));
    return rows;
}

}  // namespace

void PCLobbyBookmark::OnCreated() {
    _loopListView->Init(0, this, &PCLobbyBookmark::OnGetItemByIndex);
    engine::Terms::Changed().Add(this, [this] {
        ShowTexts();
        update_BookMarkList();
        if (isLoadInfo) SetBookmarkInfo();  // the server names tournaments in the player's language
    });
    app::SignalManager::Instance()->AddListener(app::ESignal::SngTimeAttack, this,
                                                &PCLobbyBookmark::OnTimeAttack);
    ShowTexts();
}

// The configuration follows the login's reply, and may come later than the lobby.
engine::Routine PCLobbyBookmark::LoadFirst() {
    co_await engine::Until([] { return !app::DataManager::Instance()->RecommendOptions.empty(); });
    if (!isLoadInfo) SetBookmarkInfo();
}

// --- Loading

// A reply doesn't say what it answers, so only one request is under way at a time.
void PCLobbyBookmark::SetBookmarkInfo() {
    // With a request sent at 100 and a call at 104, wait is 100 + 10 - 104 = 6, so the call is put
    // off until 110. Without a request, or with one older than kPatience, the load starts at once.
    const double wait = request_ ? request_->time + kPatience - Now() : 0;
    if (wait <= 0) return GetBookMark_MttInfo();
    request_->again = true;
    // The reply may have been lost with the link.
    After(wait, [this] {
        // If the reply came in the meantime, OnReply has already started the waiting load, and
        // again is unset in the new request_.
        if (request_ && request_->again) SetBookmarkInfo();
    });
}

void PCLobbyBookmark::GetBookMark_MttInfo() {
    isLoadInfo = true;
    request_ = Request{.time = Now()};
    packets::P_PC_Ver_MTT_BookMark_REQ request;
    for (const BOOKMARK_KIND kind : {BOOKMARK_KIND::MTT, BOOKMARK_KIND::MTTCHIP})
        for (const BookmarkInfo& row : Stored(kind)) {
            // A key that doesn't read as a number gets into asked alone. An answer then takes that
            // bookmark out of the store.
            request_->asked.push_back(row);
            const auto id = engine::ReadNumber<int32_t>(row._key);
            // An id that is stored under both kinds is sent once.
            if (id && std::ranges::count(request.tour_list, *id) == 0) request.tour_list.push_back(*id);
        }
    session::Send(request, this, &PCLobbyBookmark::OnReply);
}

// Without an answer, the tournaments are those that it has named before. All others need none.
void PCLobbyBookmark::OnReply(const packets::P_PC_Ver_MTT_BookMark_RES* reply) {
    if (!request_) return;
    const bool answered = reply && Succeeded(reply->errCd);
    if (answered) {
        request_->answered.insert(request_->answered.end(), reply->datas.begin(), reply->datas.end());
        // request_ stays set until the last piece, so other loads go on waiting.
        if (!reply->last) return;
    }

    const Request done = *std::exchange(request_, {});
    // After an answer all rows go, since they are added anew below. Without one, tournaments that
    // are still bookmarked stay, and the others go because TakeRecommended adds them again.
    std::erase_if(_datas, [&](const BookmarkInfo& row) {
        return answered || BookmarkKind::Of(row._kind).game != BookmarkKind::Game::Tournament ||
               !Bookmarks::Instance()->isBookMaked(row._kind, row._key);
    });
    if (answered) TakeTournaments(done);
    TakeRecommended();
    // Stable, so at equal ticks the tournaments stay ahead of the recommended sections.
    std::ranges::stable_sort(_datas, std::greater(), &BookmarkInfo::_tick);
    ShowRows();
    if (done.again) GetBookMark_MttInfo();
}

// Those that the server knows stay, under the kind that it gives. What the player added or removed while the
// request was under way is left as it is.
void PCLobbyBookmark::TakeTournaments(const Request& request) {
    const auto store = Bookmarks::Instance();
    std::map<std::string, std::string> ticks;
    for (const BookmarkInfo& row : request.asked) {
        // The tick is saved before the removal, so that the bookmark keeps its place in the order.
        // One that the player removed meanwhile gets no tick, and so isn't put back below.
        if (store->isBookMaked(row._kind, row._key)) ticks.emplace(row._key, row._tick);
        store->Remove_BookMarkData(row._kind, row._key);
    }
    for (const auto& [tournament, type] : request.answered) {
        // extract takes the tick out of the map, so a tournament that is named twice gives one
        // row.
        const auto tick = ticks.extract(std::to_string(tournament.data.tournament_id));
        if (!tick) continue;
        const bool chips = type == packets::tour::_e_tour_type::mtt_game_poker_chip;
        const BOOKMARK_KIND kind = chips ? BOOKMARK_KIND::MTTCHIP : BOOKMARK_KIND::MTT;
        store->RegistBookMarkData(kind, tick.key(), tick.mapped());
        _datas.push_back({kind, tick.key(), tick.mapped(), tournament, {}});
    }
}

void PCLobbyBookmark::TakeRecommended() {
    // Without the configuration, every bookmark would look stale.
    if (app::DataManager::Instance()->RecommendOptions.empty()) return;
    for (const BookmarkKind& kind : BookmarkKind::All()) {
        if (kind.game == BookmarkKind::Game::Tournament) continue;
        for (BookmarkInfo& row : Stored(kind.kind)) {
            if (const RecommendedSection* section = kind.FindSection(row._key)) {
                row._info = *section;
                _datas.push_back(std::move(row));
            } else {
                Bookmarks::Instance()->Remove_BookMarkData(kind.kind, row._key);
            }
        }
    }
}

bool PCLobbyBookmark::IsBehindStore() const {
    const auto store = Bookmarks::Instance();
    // The count alone would miss a swap: with one of three bookmarks removed and another added,
    // both sides are 3, but the removed one's row fails the second test.
    return store->GetBookMarkCount() != std::ssize(_datas) ||
           !std::ranges::all_of(_datas,
                                [&](const auto& row) { return store->isBookMaked(row._kind, row._key); });
}

// --- The list

void PCLobbyBookmark::delete_BookMarkInfo(BOOKMARK_KIND kind, std::string_view data) {
    const auto row =
        std::ranges::find_if(_datas, [&](const auto& r) { return r._kind == kind && r._key == data; });
    if (row == _datas.end()) return;
    _datas.erase(row);
    ShowRows();
}

void PCLobbyBookmark::update_BookMarkList() { _loopListView->SetCount(int(_datas.size()), false, true); }

void PCLobbyBookmark::ShowRows() {
    _loopListView->SetCount(int(_datas.size()), true, true);
    // Goes by the store, so the hint stays hidden while there are bookmarks whose rows aren't
    // loaded.
    _goEmptyList->Show(Bookmarks::Instance()->GetBookMarkCount() == 0);
    ShowTexts();
}

void PCLobbyBookmark::ShowTexts() {
    const int limit = app::GameConfig::Current().bookmarkCount;
    const int count = Bookmarks::Instance()->GetBookMarkCount();
    _textBookmarkCount->Set(fmt::format("{} ({}/{})", engine::Terms::Text("krv_favs"), count, limit));
    _textNoListBookmark->Set(app::FillTerm("krv_pc_favories_limit_none", limit));
}

engine::Ref<engine::Object> PCLobbyBookmark::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(_datas)) return {};
    const BookmarkInfo& info = _datas[index];
    // The kind is added to the key's hash, so that the same key under two kinds gives two numbers.
    const auto row = list.NewRow("Item_bookmark", std::hash<std::string>()(info._key) + size_t(info._kind));
    row->Get<Item_bookmark>()->UpdateInfo(info);
    return row;
}

void PCLobbyBookmark::update_timeAttack() {
    // After a call at 50, the next one goes through from 53 on. OnHidden sets the time back to 0,
    // so the first call after that isn't held up.
    if (Now() < time_attack_free_at_) return;
    time_attack_free_at_ = Now() + 3;
    tournament::SpinAndGoManager::Instance()->AskForTimeAttack(true);
}

}  // namespace pc
