#include "engine/data/quicklz.h"

#include <array>

namespace engine {
namespace {

// The source, little endian. Reading past the end gives zeros and marks the block as damaged.
class Source {
public:
    explicit Source(std::string_view bytes) : rest_(bytes) {}

    uint32_t Peek() const {  // up to four bytes
        uint32_t value = 0;
        for (size_t i = 0; i < 4 && i < rest_.size(); ++i)
            value |= uint32_t{static_cast<uint8_t>(rest_[i])} << (8 * i);
        return value;
    }
    void Skip(size_t count) {
        damaged_ |= count > rest_.size();
        rest_.remove_prefix(std::min(count, rest_.size()));
    }
    uint32_t Take(size_t count) {
        uint32_t value = Peek();
        Skip(count);
        return count < 4 ? value & ((1u << 8 * count) - 1) : value;
    }
    bool Damaged() const { return damaged_; }
    std::string_view Rest() const { return rest_; }

private:
    std::string_view rest_;
    bool damaged_ = false;
};

struct Match {
    size_t from;  // in what is unpacked already
    size_t length;
};

// Level 3 says how far back a match lies, in one to four bytes.
Match TakeDistance(Source& source, size_t at) {
    uint32_t code = source.Peek();
    size_t back, length = 3, used;
    if ((code & 3) == 0) {
        back = (code & 0xff) >> 2, used = 1;
    } else if ((code & 2) == 0) {
        back = (code & 0xffff) >> 2, used = 2;
    } else if ((code & 1) == 0) {
        back = (code & 0xffff) >> 6, used = 2, length = (code >> 2 & 15) + 3;
    } else if ((code & 127) != 3) {
        back = code >> 7 & 0x1ffff, used = 3, length = (code >> 2 & 31) + 2;
    } else {
        back = code >> 15, used = 4, length = (code >> 7 & 255) + 3;
    }
    source.Skip(used);
    return {at - back,
            length};  // a distance beyond the start wraps round, and is refused like a place not yet written
}

// Level 1 names a match by the hash of its first three bytes, so the reader keeps the same table as the
// writer did.
class SeenPlaces {
public:
    // Notes the places up to and including `last`.
    void NoteUpTo(const std::string& text, size_t last) {
        for (; next_ <= last && next_ + 3 <= text.size(); ++next_) {
            uint32_t bytes = 0;
            for (size_t i = 0; i < 3; ++i)
                bytes |= uint32_t{static_cast<uint8_t>(text[next_ + i])} << (8 * i);
            places_[((bytes >> 12) ^ bytes) & 0xfff] = next_;
        }
    }
    // The inside of a match is not noted.
    void GoOnAt(size_t next) { next_ = next; }

    Match Take(Source& source) const {
        uint32_t code = source.Take(2);
        size_t length = (code & 15) != 0 ? (code & 15) + 2 : source.Take(1);
        return {places_[code >> 4], length};
    }

private:
    std::array<size_t, 4096> places_{};
    size_t next_ = 0;
};

std::optional<std::string> Unpack(Source source, size_t size, bool by_hash) {
    std::string text;
    SeenPlaces seen;
    uint32_t control = 1;  // one bit for each step, 1 is a match; the highest bit only marks the end
    while (text.size() < size && !source.Damaged()) {
        if (control == 1) control = source.Take(4);
        bool is_match = control & 1;
        control >>= 1;
        if (!is_match) {
            text += static_cast<char>(source.Take(1));
            if (by_hash && text.size() >= 3) seen.NoteUpTo(text, text.size() - 3);
            continue;
        }
        size_t start = text.size();
        Match match = by_hash ? seen.Take(source) : TakeDistance(source, start);
        if (match.from >= start || match.length > size - start) return {};
        for (size_t i = 0; i < match.length; ++i)
            text += text[match.from + i];  // may run into what it writes
        if (by_hash) {
            seen.NoteUpTo(text, start);
            seen.GoOnAt(text.size());
        }
    }
    if (source.Damaged()) return {};
    return text;
}

}  // namespace

std::optional<std::string> UnpackQuickLz(std::string_view block, size_t most) {
    Source source(block);
    uint32_t flags = source.Take(1);
    size_t width = flags & 2 ? 4 : 1;
    size_t packed_size = source.Take(width);
    size_t size = source.Take(width);
    if (source.Damaged() || packed_size > block.size() || size > most) return {};
    if (!(flags & 1)) {
        if (source.Rest().size() < size) return {};
        return std::string(source.Rest().substr(0, size));
    }
    uint32_t level = flags >> 2 & 3;
    if (level != 1 && level != 3) return {};
    return Unpack(source, size, level == 1);
}

}  // namespace engine
