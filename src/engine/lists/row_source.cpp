/*
 * Supplies a list's rows by running its provider and reusing what it can. During Ask, NewRow hands
 * out the index's former row, then a parked one of the same template, then a newly made one. It
 * notes each in taken_, so that Ask can park whatever the provider didn't return. index_ and
 * before_ pass the request from one to the other, which is why NewRow refuses to work outside Ask.
 */
#include "engine/lists/row_source.h"

#include "engine/base/log.h"
#include "engine/lists/list_view.h"
#include "engine/ui/layout.h"

namespace engine {

void RowSource::Start(Provider provider, Object& content) {
    provider_ = std::make_shared<const Provider>(std::move(provider));
    content_ = content;
    parked_.clear();
}

Ref<Object> RowSource::Ask(int index, Ref<Object> before) {
    ++calls_;
    index_ = index;
    before_ = std::move(before);
    asking_ = true;
    Ref<Object> row;
    const std::shared_ptr<const Provider> provider = provider_;  // it may start the list afresh
    RunGuarded("row provider", [&] { row = (*provider)(list_, index); });
    asking_ = false;
    if (row && !row->Get<ListRow>()) {
        LogError("{}: rows must come from NewRow", list_.GetObject().Name());
        row = nullptr;
    }
    // What the provider took but didn't return is no row.
    taken_.push_back(std::exchange(before_, {}));
    // A former row that NewRow didn't hand out is in here too, and is parked with the rest.
    for (const Ref<Object>& other : std::exchange(taken_, {}))
        if (other != row) Park(other);
    return row;
}

Ref<Object> RowSource::NewRow(std::string_view name, std::optional<int64_t> item) {
    if (!asking_) {
        LogError("{}: only its provider makes rows", list_.GetObject().Name());
        return {};
    }
    const Ref<Object> row = TakeRow(std::string(name));
    if (!row) return {};
    taken_.push_back(row);
    const Ref<ListRow> info = row->Get<ListRow>();
    info->index_ = index_;
    info->list = list_.GetObject().Id();
    info->item = item.value_or(index_);
    info->padding_.reset();
    row->SetActive(true);
    return row;
}

Ref<Object> RowSource::TakeRow(const std::string& name) {
    if (before_ && before_->Get<ListRow>()->template_ == name) return std::exchange(before_, {});
    std::vector<Ref<Object>>& parked = parked_[name];
    while (!parked.empty()) {
        // A reference may have gone empty while it was parked, so the search goes on until one
        // still holds a row.
        const Ref<Object> row = std::move(parked.back());
        parked.pop_back();
        if (row) return row;
    }
    return MakeRow(name);
}

Ref<Object> RowSource::MakeRow(const std::string& name) {
    Ref<Object> row;
    // There is no break: of several children with this name, the last one is the template.
    for (const auto& child : list_.GetObject().Children())
        if (child->Name() == name) row = child->Clone(*content_);
    if (!row) row = Layouts::Build(name, *content_, false);
    if (!row) return {};
    ListRow& info = row->Add<ListRow>();
    info.list_ = list_;
    info.template_ = name;
    return row;
}

void RowSource::Park(const Ref<Object>& row) {
    if (!row) return;
    row->SetActive(false);
    if (row) parked_[row->Get<ListRow>()->template_].push_back(row);
}

}  // namespace engine
