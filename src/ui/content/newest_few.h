#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace app {

// Things by key, of which only the newest few are kept.
template <class T>
class NewestFew {
public:
    explicit NewestFew(size_t most) : most_(most) {}

    // Good until the next call.
    const T* Find(std::string_view key) {
        const auto at = Place(key);
        return at == kept_.end() ? nullptr : &at->second;
    }
    // Makes it the newest again.
    void Renew(std::string_view key) {
        const auto at = Place(key);
        if (at != kept_.end()) std::rotate(at, at + 1, kept_.end());
    }
    void Keep(std::string_view key, T value) {
        const auto at = Place(key);
        if (at != kept_.end()) kept_.erase(at);
        kept_.emplace_back(key, std::move(value));
        if (kept_.size() > most_) kept_.erase(kept_.begin());
    }
    void Clear() { kept_.clear(); }

private:
    auto Place(std::string_view key) {
        return std::find_if(kept_.begin(), kept_.end(), [=](const auto& item) { return item.first == key; });
    }

    size_t most_;
    std::vector<std::pair<std::string, T>> kept_;  // the oldest first
};

}  // namespace app
