#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

#include "net/packets/core/types.h"
#include "ui/widgets/parts/paged_list.h"

namespace ui {

// The rows of a PagedList, which a server hands out page by page.
template <class Row>
class PagedRows {
public:
    struct Page {
        std::vector<Row> rows;
        bool last = true;
    };
    // Asks for one page, from 1 on. `take` isn't called when that fails.
    using Ask = std::function<engine::Routine(int page, std::function<void(Page)> take)>;
    using Key = std::function<packets::int64(const Row&)>;  // rows may move to another page meanwhile

    void Bind(engine::Component& owner, engine::Ref<PagedList> list, Key key, Ask ask) {
        owner_ = &owner;
        list_ = list;
        key_ = std::move(key);
        ask_ = std::move(ask);
        list_->PageWanted.Add(&owner, [this] { Start(is_old_ ? 1 : pages_ + 1, pages_ + 1); });
        list_->RenewWanted.Add(&owner, [this] { Renew(); });
    }
    // Other rows than before: empty, and from the top.
    void Load() {
        rows.clear();
        pages_ = 0;
        is_loaded_ = true;
        is_old_ = false;
        list_->Restart();
        Start(1, 1);
    }
    // The same rows as they are now. Those that show, and the place, stay until all of them are there.
    void Renew() {
        if (!is_loaded_) return;
        is_old_ = true;
        Start(1, std::max(pages_, 1));
    }
    // They have gone, and the server's later rows have moved up.
    template <class Test>
    void RemoveIf(Test test) {
        HideIf(test);
        Renew();
    }
    // Only here: the server still has them, and they come again with the rest.
    template <class Test>
    void HideIf(Test test) {
        std::erase_if(rows, test);
        list_->View().SetCount(int(rows.size()), false, true);
    }
    // As if a server had sent them, and no more.
    void Show(std::vector<Row> all) {
        loading_.Stop();
        rows = std::move(all);
        Came.Raise();
        list_->ShowRows(rows.size(), false);
    }

    std::vector<Row> rows;
    engine::Event<> Came;  // just before new ones show

private:
    void Start(int page, int last) { loading_.Restart(*owner_, Read(page, last)); }

    engine::Routine Read(int page, int last) {
        std::vector<Row> read;
        for (bool anew = page == 1, more = true; more; ++page) {
            std::optional<Page> came;
            co_await ask_(page, [&came](Page arrived) { came = std::move(arrived); });
            if (!came) co_return list_->ShowFailure();
            Join(read, std::move(came->rows));
            more = !came->last;
            if (more && page < last) continue;
            if (std::exchange(anew, false)) rows.clear();
            Join(rows, std::exchange(read, {}));
            is_old_ = false;
            pages_ = page;
            Came.Raise();
            list_->ShowRows(rows.size(), more);
            if (!more || !IsAllInSight()) co_return;
            list_->ShowLoading();  // nothing is left to pull at
        }
    }

    void Join(std::vector<Row>& to, std::vector<Row> page) const {
        for (Row& row : page)
            if (std::ranges::find(to, key_(row), key_) == to.end()) to.push_back(std::move(row));
    }

    bool IsAllInSight() const {
        const engine::ListView& view = list_->View();
        return rows.empty() || (view.RowAt(0) && view.RowAt(view.Count() - 1));
    }

    engine::Component* owner_ = nullptr;
    engine::Ref<PagedList> list_;
    Key key_;
    Ask ask_;
    int pages_ = 0;
    bool is_loaded_ = false;  // or about to be
    bool is_old_ = false;     // the rows are about to be renewed
    engine::RoutineSlot loading_;
};

}  // namespace ui
