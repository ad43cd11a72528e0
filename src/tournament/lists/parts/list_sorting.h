// The heads of the lists' columns. Each is a toggle, as for lobby::SortHeader; on is descending.
#pragma once

#include "lobby/lists/rings/sort_header.h"
#include "lobby/model/sorting.h"

namespace tournament {

enum class SortKey { State, Time, PlayerCount, BuyIn, Prize };

// The sorts that the player has made, to make them again on each new list. Earlier ones settle ties.
class ChosenOrder {
public:
    void Choose(SortKey key, bool descending) {
        std::erase_if(sorts_, [key](const auto& sort) { return sort.first == key; });
        sorts_.emplace_back(key, descending);
    }
    void Forget() { sorts_.clear(); }

    template <class Row, class Figure>
    void Apply(std::vector<Row>& rows, Figure figure) const {
        for (const auto& sort : sorts_)
            lobby::SortBy(
                rows, [&](const Row& row) { return figure(row, sort.first); }, sort.second);
    }

private:
    std::vector<std::pair<SortKey, bool>> sorts_;
};

class ListSorting : public engine::Component {
public:
    engine::Event<SortKey, bool> Sorted;  // and whether descending
    void Reset() { header_.Reset(); }     // the list is in its own order again

    void OnCreated() override {
        Add(toggle_buyin, SortKey::BuyIn);
        Add(toggle_prize, SortKey::Prize);
    }

protected:
    void Add(engine::Ref<engine::Toggle> head, SortKey key) {
        header_.Add(this, head, [this, key](bool descending) { Sorted.Raise(key, descending); });
    }

private:
    engine::Ref<engine::Toggle> toggle_buyin, toggle_prize;
    lobby::SortHeader header_;
    EXPOSE(ListSorting, toggle_buyin, toggle_prize)
};

class MTT_Sorting : public ListSorting {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::Toggle> toggle_state, toggle_date;
    EXPOSE(MTT_Sorting, toggle_state, toggle_date)
};

class SNG_Sorting : public ListSorting {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::Toggle> toggle_playerCount;
    EXPOSE(SNG_Sorting, toggle_playerCount)
};

using PNG_Sorting = SNG_Sorting;

}  // namespace tournament
