/*
 * Turns records into bytes and back, one field at a time. ReadFields and WriteFields each wrap the
 * caller's bytes in an Archive and pass it to the type's `fields` function. Visit then picks the
 * byte routine by the field's width, and false means that the field failed. Records go on through
 * VisitInside, while list elements being read come back through Visit.
 */
#include "net/packets/core/wire.h"

namespace packets {
namespace {

using transport::pk_encoder;

// The bytes that a number takes; 0 for everything else.
size_t NumberSize(Width width) {
    // Relies on the enum placing the two integer widths of each size side by side, smallest first:
    // 4 and 5 both halve to 2, and 1 << 2 gives 4 bytes.
    if (width <= Width::int64) return size_t(1) << (size_t(width) / 2);
    return width == Width::float64 ? 8 : width == Width::boolean ? 1 : 0;
}

// The cast checks nothing, so each case in Visit must name the T that its width stands for.
template <class T>
T& Value(const Field& field) {
    return *static_cast<T*>(field.value);  // only to be filled byte by byte
}

class Reader final : public Archive {
public:
    Reader(transport::Bytes bytes, size_t& index) : Archive(Use::kFills), bytes_(bytes), index_(index) {}

    bool Visit(const Field& field) override {
        switch (field.type.width) {
            case Width::uint8:
                return pk_encoder::read_byte(Value<uint8>(field), bytes_, index_);
            case Width::int8:
                return pk_encoder::read_sbyte(Value<int8>(field), bytes_, index_);
            case Width::uint16:
                return pk_encoder::read_ushort(Value<uint16>(field), bytes_, index_);
            case Width::int16:
                return pk_encoder::read_short(Value<int16>(field), bytes_, index_);
            case Width::uint32:
                return pk_encoder::read_uint(Value<uint32>(field), bytes_, index_);
            case Width::int32:
                return pk_encoder::read_int(Value<int32>(field), bytes_, index_);
            case Width::uint64:
                return pk_encoder::read_ulong(Value<uint64>(field), bytes_, index_);
            case Width::int64:
                return pk_encoder::read_long(Value<int64>(field), bytes_, index_);
            case Width::float64:
                return pk_encoder::read_double(Value<float64>(field), bytes_, index_);
            case Width::boolean:
                return pk_encoder::read_bool(Value<bool>(field), bytes_, index_);
            case Width::string:
                return pk_encoder::read_string(field.Text(), bytes_, index_);
            case Width::wstring:
                return pk_encoder::read_wstring(field.Text(), bytes_, index_);
            case Width::record:
                return VisitInside(field);
            case Width::list:
                return ReadList(field);
        }
        return false;
    }

private:
    // Appends to what the list already holds. On failure the elements read before the bad one
    // stay.
    bool ReadList(const Field& field) {
        uint16 count = 0;
        if (!pk_encoder::read_ushort(count, bytes_, index_)) return false;
        // With this mark 0xFFFF is -1 and means no elements; without it the same two bytes
        // announce 65535.
        if (field.mark == Field::kSignedCount && int16(count) < 1) return true;
        const Type& type = field.type;
        // Refuses at once when the numbers cannot all be there: three int64 need 24 bytes. Text,
        // records and lists count as 0 here and are left to the loop.
        if (bytes_.size() - index_ < count * NumberSize(type.element->width)) return false;

        // The count comes from outside: make no element before the bytes of the one before it were there.
        for (size_t size = type.size(field.value); count > 0; --count, ++size) {
            const size_t start = index_;
            type.resize(field.value, size + 1);
            // An element must also move the index. Otherwise a record without fields would let a
            // two-byte count create 65535 elements out of nothing.
            if (Visit({"", *type.element, type.at(field.value, size)}) && index_ > start) continue;
            type.resize(field.value, size);
            return false;
        }
        return true;
    }

    const transport::Bytes bytes_;
    size_t& index_;
};

class Writer final : public Archive {
public:
    explicit Writer(transport::ByteList& out) : Archive(Use::kShows), out_(out) {}

    bool Visit(const Field& field) override {
        // A missing value fails the write; skipping it would shift the later fields for the
        // reader.
        if (!field.value) return false;
        switch (field.type.width) {
            case Width::uint8:
                return pk_encoder::write_byte(out_, field.Number<uint8>());
            case Width::int8:
                return pk_encoder::write_sbyte(out_, field.Number<int8>());
            case Width::uint16:
                return pk_encoder::write_ushort(out_, field.Number<uint16>());
            case Width::int16:
                return pk_encoder::write_short(out_, field.Number<int16>());
            case Width::uint32:
                return pk_encoder::write_uint(out_, field.Number<uint32>());
            case Width::int32:
                return pk_encoder::write_int(out_, field.Number<int32>());
            case Width::uint64:
                return pk_encoder::write_ulong(out_, field.Number<uint64>());
            case Width::int64:
                return pk_encoder::write_long(out_, field.Number<int64>());
            case Width::float64:
                return pk_encoder::write_double(out_, field.Number<float64>());
            case Width::boolean:
                return pk_encoder::write_bool(out_, field.Number<bool>());
            case Width::string:
                return pk_encoder::write_string(out_, field.Text());
            case Width::wstring:
                return pk_encoder::write_wstring(out_, field.Text());
            case Width::record:
                return VisitInside(field);
            case Width::list:
                return pk_encoder::write_ushort(out_, uint16(field.type.size(field.value))) &&
                       VisitInside(field);
        }
        return false;
    }

private:
    transport::ByteList& out_;
};

}  // namespace

// Success does not mean that all bytes were used: `index` stops after the last field, and Decode
// and OtherEnd compare it with the size themselves. After a failure the record may be partly
// filled.
bool ReadFields(const Type& type, void* record, transport::Bytes bytes, size_t& index) {
    Reader reader(bytes, index);
    return type.fields(record, reader);
}

// Does not take back what was written before a failing field; Encode drops its buffer then.
bool WriteFields(const Type& type, const void* record, transport::ByteList& out) {
    Writer writer(out);
    // Fields serves readers too, so it is not const. The writer changes nothing.
    return type.fields(const_cast<void*>(record), writer);
}

}  // namespace packets
