/*
 * Walks a message's body in the order in which it travels, whatever the derived archive does with
 * the values. VisitBody places the key, the fields and the spare number. The type's field list
 * calls back into Visit, which leaves out, postpones or converts fields as the row's traits say
 * and passes the rest to VisitValue, VisitList or VisitRecord. A false from any of these ends the
 * walk and comes out of VisitBody.
 */
#include "pc/link/body_archive.h"

#include <bit>

#include "net/packets/core/packet.h"

namespace pc {
namespace {

using packets::Field;

static_assert(std::endian::native == std::endian::little, "numbers travel as they lie in memory");

// The names are separated by single spaces and compared whole: "pot" is not among "potCount".
bool IsAmong(std::string_view name, std::string_view names) {
    while (!names.empty()) {
        const size_t end = std::min(names.find(' '), names.size());
        if (names.substr(0, end) == name) return true;
        // The last name has no space after it. Without the limit, remove_prefix would go one past
        // the end.
        names.remove_prefix(std::min(end + 1, names.size()));
    }
    return false;
}

// Looks for the field of a record that holds the key itself. Only an int64 will do, since the key
// is read and filled through this pointer. The false after a find merely stops the search.
class KeyFinder final : public packets::Archive {
public:
    explicit KeyFinder(std::string_view name) : Archive(Use::kShows), name_(name) {}

    bool Visit(const Field& field) override {
        if (field.Name() == name_ && field.type.width == Width::int64) key = static_cast<int64*>(field.value);
        return !key;
    }

    int64* key = nullptr;

private:
    const std::string_view name_;
};

int64 IntegerAt(const void* memory, size_t bytes, Width width) {
    uint64 bits = 0;
    std::memcpy(&bits, memory, bytes);
    // Signed widths have odd numbers. A single byte 0xFF is shifted up by 56 bits and back: as a
    // signed one it gives -1, as an unsigned one 255.
    const bool is_signed = size_t(width) % 2;
    const size_t unused = 64 - 8 * bytes;
    return is_signed ? int64(bits << unused) >> unused : int64(bits);
}

}  // namespace

bool BodyArchive::VisitBody(void* content, int64& gc_key) {
    const packets::Type& type = row_.record ? *row_.record : packets::TypeOf<packets::Packet>::value;
    KeyFinder own(row_.traits.key_field);
    if (!row_.traits.key_field.empty()) type.fields(content, own);
    // The key lives in the record when that has a field for it, or else in the caller's variable.
    // Either way it travels from here, so Visit skips that field.
    const Field key{"_gcKey", packets::TypeOf<int64>::value, own.key ? own.key : &gc_key};
    // A writer sends this zero, and a reader drops what it takes into it.
    int32 zero = 0;
    const Field spare{row_.traits.spare.data(), packets::TypeOf<int32>::value, &zero};

    if (row_.KeyPlace() == Key::kFirst && !VisitValue(key)) return false;
    if (!VisitFields(type, content)) return false;
    if (spare.declared && !VisitValue(spare)) return false;
    if (row_.KeyPlace() == Key::kLast && !VisitValue(key)) return false;
    // A reader may have filled the record's own field, so the caller's variable is brought in
    // line.
    gc_key = key.Number<int64>();
    return true;
}

// The fields of an inner record pass through Visit too, so the row's traits also apply to equal
// names inside it.
bool BodyArchive::VisitRecord(const Field& field) { return VisitFields(field.type, field.value); }

// An element has no name for the traits to match, so it goes past Visit.
bool BodyArchive::VisitElement(const Field& list, size_t index) {
    return VisitByWidth({"", *list.type.element, list.type.at(list.value, index)});
}

size_t BodyArchive::BytesOf(Width number) {
    // The integer widths come in pairs of one size: numbers 4 and 5 both give 1 << 2, which is 4
    // bytes.
    if (number <= Width::int64) return size_t(1) << (size_t(number) / 2);
    return number == Width::float64 ? 8 : 1;
}

bool BodyArchive::VisitFields(const packets::Type& type, void* record) {
    // An inner record starts with a first pass of its own. If it inherited the second pass of the
    // outer one, its ordinary fields would be skipped.
    const Pass outer = std::exchange(pass_, Pass::kFirst);
    bool visited = type.fields(record, *this);
    if (visited && pass_ == Pass::kFirstWithFieldsLeft) {
        pass_ = Pass::kSecond;
        visited = type.fields(record, *this);
    }
    pass_ = outer;
    return visited;
}

bool BodyArchive::Visit(const Field& field) {
    const Traits& traits = row_.traits;
    const std::string_view name = field.Name();
    if (name == traits.key_field || IsAmong(name, traits.without)) return true;

    const bool is_last = IsAmong(name, traits.last);
    if (is_last && pass_ == Pass::kFirst) pass_ = Pass::kFirstWithFieldsLeft;
    // The first pass skips the fields that travel last, the second one all others. Only a field
    // found in the first pass brings about a second.
    if (is_last != (pass_ == Pass::kSecond)) return true;

    for (const Traits::OtherWidth& other : traits.as) {
        if (other.field == name) return VisitAs(field, other.width);
    }
    return VisitByWidth(field);
}

bool BodyArchive::VisitByWidth(const Field& field) {
    // An embedded record that is not set has no address, and then the whole body fails.
    if (!field.value) return false;
    if (field.type.width == Width::record) return VisitRecord(field);
    return field.type.width == Width::list ? VisitList(field) : VisitValue(field);
}

bool BodyArchive::VisitAs(const Field& field, Width width) {
    const size_t own_bytes = BytesOf(field.type.width);
    int64 number = IntegerAt(field.value, own_bytes, field.type.width);
    if (!VisitValue({field.declared, packets::Type{width}, &number})) return false;
    // A reader has filled only the low bytes of the number, so it is widened again from the width
    // that travelled. Going back into a narrower field keeps the low bytes: 300 in one byte
    // becomes 44.
    number = IntegerAt(&number, BytesOf(width), width);
    // A writer's content must stay untouched.
    if (fills_) std::memcpy(field.value, &number, own_bytes);
    return true;
}

}  // namespace pc
