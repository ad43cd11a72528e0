/*
 * Turns records and packets into frames and frames into messages. Write and WriteCopy choose a row
 * and let a Writer walk the content, appending to its frame; Read finds the row by type id and
 * lets a Reader fill a new Message from the body. Both classes only say how single values and
 * lists lie in bytes, while BodyArchive decides on their order. When a walk fails, the half-made
 * frame or message is dropped and the caller gets nothing.
 */
#include "pc/link/codec.h"

#include "engine/base/log.h"
#include "net/packets/core/declarations.h"
#include "pc/link/body_archive.h"
#include "pc/link/fields.h"

namespace pc {
namespace {

using packets::Field;

// A text's head is its length plus one, which leaves 0 for null.
constexpr size_t kLongestText = 0xFFFE;

bool IsText(const Field& field) {
    return field.type.width == Width::string || field.type.width == Width::wstring;
}

// The texts of packets know no null.
LinkText* NullableText(const Field& field) {
    // The address of the type tells a LinkText from an ordinary string, as both have the same
    // width. For the latter there is no null to write or to restore.
    return &field.type == &packets::TypeOf<LinkText>::value ? static_cast<LinkText*>(field.value) : nullptr;
}

class Writer final : public BodyArchive {
public:
    // The type id goes in before any walk, so the body always starts behind it.
    explicit Writer(const Row& row) : BodyArchive(row, Use::kShows) { Put(row.TypeId()); }

    Frame frame;

private:
    bool VisitValue(const Field& field) override {
        if (IsText(field)) return PutText(field);
        Put(field.value, BytesOf(field.type.width));
        return true;
    }

    bool VisitList(const Field& field) override {
        const size_t count = field.type.size(field.value);
        // An element has no mark of its own: the reader relies on this count alone.
        Put(int32(count));
        for (size_t i = 0; i < count; ++i) {
            if (!VisitElement(field, i)) return false;
        }
        return true;
    }

    bool PutText(const Field& field) {
        const std::string& text = field.Text();
        // One byte more and the head, 65,535 plus one, would wrap to 0 and be read as null.
        if (text.size() > kLongestText) return false;
        const LinkText* nullable = NullableText(field);
        // Null gives 0, an empty text 1 and "abc" 4.
        Put(uint16(nullable && nullable->IsNull() ? 0 : text.size() + 1));
        Put(text.data(), text.size());
        return true;
    }

    // As many bytes are put as the argument's type has, so the casts at the calls are part of the
    // format.
    template <class Number>
    void Put(Number number) {
        Put(&number, sizeof number);
    }

    void Put(const void* memory, size_t size) {
        const auto* bytes = static_cast<const uint8*>(memory);
        frame.insert(frame.end(), bytes, bytes + size);
    }
};

// Takes values from the front of the body, which it doesn't own: the bytes must outlive the
// reader.
class Reader final : public BodyArchive {
public:
    Reader(const Row& row, transport::Bytes body) : BodyArchive(row, Use::kFills), rest_(body) {}

private:
    bool VisitValue(const Field& field) override {
        if (IsText(field)) return TakeText(field);
        if (field.type.width != Width::boolean) return Take(field.value, BytesOf(field.type.width));
        // A bool may only hold 0 or 1, so the byte is not copied into it. Any other value than 0
        // counts as true.
        uint8 flag = 0;
        if (!Take(&flag, sizeof flag)) return false;
        *static_cast<bool*>(field.value) = flag != 0;
        return true;
    }

    bool VisitList(const Field& field) override {
        int32 count = 0;
        // An element is taken to need at least one byte, so a count above the bytes left can't be
        // true. The comparison is by value: a negative count passes it, and then the loop takes no
        // element.
        if (!Take(&count, sizeof count) || std::cmp_greater(count, rest_.size())) return false;
        // An element may be far larger than its bytes: make none before the one in front of it was there.
        for (size_t i = 0; std::cmp_less(i, count); ++i) {
            field.type.resize(field.value, i + 1);
            if (!VisitElement(field, i)) return false;
        }
        return true;
    }

    bool TakeText(const Field& field) {
        uint16 head = 0;
        if (!Take(&head, sizeof head)) return false;
        // A head of 1 is an empty text and not null. This comes before the text is filled, because
        // the assignment replaces what is there.
        if (LinkText* nullable = NullableText(field)) *nullable = head == 0 ? LinkText() : LinkText("");
        // For a head of 0 the subtraction would give -1, a huge size.
        const size_t size = head == 0 ? 0 : head - 1;
        // Checked before the resize, so that a false length doesn't claim memory.
        if (size > rest_.size()) return false;
        field.Text().resize(size);
        return Take(field.Text().data(), size);
    }

    // Takes everything or nothing: after a false the rest is where it was.
    bool Take(void* memory, size_t size) {
        if (size > rest_.size()) return false;
        std::memcpy(memory, rest_.data(), size);
        rest_ = rest_.subspan(size);
        return true;
    }

    transport::Bytes rest_;
};

}  // namespace

// The key is a copy, since VisitBody wants a variable to which it can write it back.
std::optional<Frame> Write(const Row& row, const void* content, int64 gc_key) {
    Writer writer(row);
    // Fields serves readers too, so it is not const. The writer changes nothing.
    if (!writer.VisitBody(const_cast<void*>(content), gc_key)) return std::nullopt;
    // A member is not moved by a plain return; without std::move the frame would be copied.
    return std::move(writer.frame);
}

// The direction is part of the search, because a packet id alone doesn't say which way the row
// goes.
const Row* FindCopy(const packets::Packet& packet, Direction direction) {
    const uint32 pid = packets::Pid(packet.high, packet.low);
    const Row* row = FindByPacketId(pid, direction);
    if (!row)
        engine::LogError("{} has no row in pc/link/copies",
                         packets::EntryName(pid, direction == Direction::kToLobby));
    return row;
}

std::optional<Frame> WriteCopy(const packets::Packet& packet, int64 gc_key, Direction direction) {
    const Row* row = FindCopy(packet, direction);
    // The packet itself is the content here, which VisitBody expects of a row without a record of
    // its own.
    return row ? Write(*row, &packet, gc_key) : std::nullopt;
}

// The frame must have at least four bytes, which is for the caller to check. Copying them works at
// any alignment.
uint32 TypeOfFrame(transport::Bytes frame) {
    uint32 type_id = 0;
    std::memcpy(&type_id, frame.data(), sizeof type_id);
    return type_id;
}

std::optional<Message> Read(transport::Bytes frame, Direction direction) {
    // Must come first: both the type id and the body are cut from the frame without a check.
    if (frame.size() < sizeof(uint32)) return std::nullopt;
    return Read(TypeOfFrame(frame), BodyOfFrame(frame), direction);
}

std::optional<Message> Read(uint32 type_id, transport::Bytes body, Direction direction) {
    const Row* row = FindByTypeId(type_id);
    // A known type that travels the other way is refused before any of its body is read.
    if (!row || !row->Goes(direction)) return std::nullopt;

    Message message(*row);
    Reader reader(*row, body);
    if (!reader.VisitBody(message.Content(), message.gcKey)) return std::nullopt;
    return message;
}

}  // namespace pc
