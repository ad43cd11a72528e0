#pragma once

#include "pc/link/row.h"

// In place of FIELDS, in a record that is a message: its direction, and its members in wire order.
#define TO_LOBBY(...) LINK_FIELDS(kToLobby, __VA_ARGS__)
#define TO_WINDOW(...) LINK_FIELDS(kToWindow, __VA_ARGS__)
#define BOTH_WAYS(...) LINK_FIELDS(kBothWays, __VA_ARGS__)
#define LINK_FIELDS(DIRECTION, ...)                                           \
    static constexpr ::pc::Direction kDirection = ::pc::Direction::DIRECTION; \
    FIELDS(__VA_ARGS__)

// What the link carries beyond the packets' widths.
namespace pc {

// Archives see an int32 with its bits.
using float32 = float;

using packets::Secret;

// UTF-8. One that was never given a text is null: it reads as empty, but travels differently.
class LinkText : public std::string {
public:
    LinkText() = default;
    LinkText(const char* text) : LinkText(std::string(text)) {}
    LinkText(std::string text) : std::string(std::move(text)), given_(true) {}

    bool IsNull() const { return !given_ && empty(); }

private:
    bool given_ = false;
};

template <class K, class V>
struct Entry {
    K key{};
    V value{};
    FIELDS(key, value)
};

// In the order of insertion.
template <class K, class V>
using Dictionary = List<Entry<K, V>>;

}  // namespace pc

template <>
struct packets::TypeOf<pc::LinkText> {
    static constexpr Type value{Width::wstring};
};
