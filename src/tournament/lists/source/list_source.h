// One screen's view of the server's lists: open, own and finished tournaments, each in two currencies.
//
//     ListSource source_{*this, [this](bool complete) { ... source_.Entries() ... }};
//
//     source_.Load(ListType::Normal, poker_chips);      when it is shown, and for each refresh
//     source_.Close();                                  when it is hidden
//
// A list comes in pieces, and is reported once it is whole. Any number of screens may read at once, and a
// Load may come at any time: none gets a piece of another list, of another currency, or a piece twice.
#pragma once

#include <functional>
#include <optional>

#include "engine/core/component.h"
#include "tournament/lists/source/list_entry.h"

namespace tournament {

class ListSource {
public:
    // False: the list was refused, can't be read, or didn't come in ten seconds. The entries are as before.
    // True may come again unasked, with a newer list that another screen has fetched.
    using Done = std::function<void(bool complete)>;

    ListSource(engine::Component& owner, Done done) : owner_(owner), done_(std::move(done)) {}
    ListSource(const ListSource&) = delete;

    // The entries stay until the new ones are there, unless it is another list or currency. After a lost link
    // it asks again by itself. Quietly: the player sees nothing of it, nor of a refusal.
    void Load(ListType list, bool poker_chips, bool quietly = false);
    void Close();  // forgets the entries; nothing more is reported

    const ListEntries& Entries() const { return entries_; }  // in the server's order
    bool HasList() const { return has_list_; }               // even an empty one
    bool IsLoading() const { return patience_ != 0; }
    bool ForPokerChips() const { return wanted_ && wanted_->poker_chips; }

    struct Kind {
        ListType list;
        bool poker_chips;
        auto operator<=>(const Kind&) const = default;
    };

private:
    void Listen();
    void Finish(const ListEntries* entries);
    void StopWaiting();

    engine::Component& owner_;
    Done done_;
    std::optional<Kind> wanted_;
    ListEntries entries_;
    bool has_list_ = false;
    bool listens_ = false;
    engine::CallId patience_ = 0;
};

}  // namespace tournament
