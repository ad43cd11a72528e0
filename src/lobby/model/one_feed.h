#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/core/ref.h"

namespace lobby {

// A subscription that the server grants once, for lists that may lie over each other. It serves the one that
// came last; when that ends, the one below has it again.
class OneFeed {
public:
    void Start(engine::Tracked* reader, std::function<void()> ask) {
        auto found = std::ranges::find(readers_, reader, &Reader::who);
        if (found == readers_.end()) found = readers_.insert(found, {reader, {}});
        found->ask = std::move(ask);
        if (Serves(reader)) AskAgain();
    }
    // True if nobody is left: the subscription ends.
    bool End(const engine::Tracked* reader) {
        const bool served = Serves(reader);
        std::erase_if(readers_, [&](const Reader& one) { return one.who == reader; });
        if (served) AskAgain();
        return served && readers_.empty();
    }
    bool Serves(const engine::Tracked* reader) const {
        return !readers_.empty() && readers_.back().who == reader;
    }
    void AskAgain() const {
        if (!readers_.empty()) readers_.back().ask();
    }

private:
    struct Reader {
        engine::Tracked* who;  // only compared. A reader ends its list when it is hidden
        std::function<void()> ask;
    };
    std::vector<Reader> readers_;
};

}  // namespace lobby
