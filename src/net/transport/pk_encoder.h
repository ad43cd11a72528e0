#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace transport {

class aes256_cbc;
struct PacketHead;
struct PacketObject;

using Bytes = std::span<const uint8_t>;
using ByteList = std::vector<uint8_t>;

// A number or enumeration that has the given width in memory.
template <class T, size_t kWidth>
concept Wide = sizeof(T) == kWidth && !std::is_same_v<T, bool> &&
               (std::is_arithmetic_v<T> || std::is_enum_v<T>);

// The base of every packet and of every record inside one. It carries the codec: a writer and a reader for
// each width on the wire. All integers are little-endian, without padding between fields.
//
// Writers append to the end of `out`; readers take from `in` at `index` and move it. False means that the
// whole packet is to be abandoned. List readers append to the list they are given, so decode into a fresh
// object.
class pk_encoder {
public:
    virtual bool ReadContent(Bytes buff, size_t& index) = 0;
    virtual bool WriteContent(ByteList& buffer) const = 0;
    virtual ~pk_encoder() = default;

    uint16_t high = 0;  // segment of the packet id
    uint16_t low = 0;   // offset of the packet id
    bool add_delay = false;

    void set(uint32_t pid_) { set(uint16_t(pid_ >> 16), uint16_t(pid_)); }
    void set(uint16_t high_, uint16_t low_) { high = high_, low = low_; }

    // The whole inner packet: head and content. The relayed form carries the key of its relay session.
    // Without a cipher the content stays plain. An error of the cipher is thrown on.
    bool write(ByteList& buf_, const aes256_cbc* aes) const;
    bool relay_write(int64_t key_, ByteList& buf_, const aes256_cbc* aes) const;
    bool read(const PacketObject& po_);
    bool read_relay(const PacketObject& po_);

    // Whether a packet of this size may exist at all.
    static bool check_max(size_t size);

    // For each width: write_byte, read_byte, write_bytes, read_bytes and so on. Readers and lists also take
    // an enumeration of that width.
#define WIRE_WIDTH(type, name)                                                                        \
    static bool write_##name(ByteList& out, type value) { return append(out, &value, sizeof value); } \
    template <Wide<sizeof(type)> T>                                                                   \
    static bool read_##name(T& to, Bytes in, size_t& index) {                                         \
        return take(&to, sizeof to, in, index);                                                       \
    }                                                                                                 \
    template <Wide<sizeof(type)> T>                                                                   \
    static bool write_##name##s(ByteList& out, const std::vector<T>& list) {                          \
        write_ushort(out, uint16_t(list.size()));                                                     \
        return append(out, list.data(), list.size() * sizeof(T));                                     \
    }                                                                                                 \
    template <Wide<sizeof(type)> T>                                                                   \
    static bool read_##name##s(std::vector<T>& to, Bytes in, size_t& index) {                         \
        return take_numbers(to, in, index);                                                           \
    }
    WIRE_WIDTH(uint8_t, byte)
    WIRE_WIDTH(int8_t, sbyte)
    WIRE_WIDTH(uint16_t, ushort)
    WIRE_WIDTH(int16_t, short)
    WIRE_WIDTH(uint32_t, uint)
    WIRE_WIDTH(int32_t, int)
    WIRE_WIDTH(uint64_t, ulong)
    WIRE_WIDTH(int64_t, long)
#undef WIRE_WIDTH

    static bool write_double(ByteList& out, double value) { return append(out, &value, sizeof value); }
    static bool read_double(double& to, Bytes in, size_t& index) { return take(&to, sizeof to, in, index); }
    static bool write_bool(ByteList& out, bool value) { return write_byte(out, value ? 1 : 0); }
    static bool read_bool(bool& to, Bytes in, size_t& index);

    // Texts are UTF-8 in memory. The first pair travels as ASCII, with "?" for every other character.
    static bool write_string(ByteList& out, std::string_view text);
    static bool write_wstring(ByteList& out, std::string_view text);
    static bool read_string(std::string& to, Bytes in, size_t& index);
    static bool read_wstring(std::string& to, Bytes in, size_t& index);

    static bool write_strings(ByteList& out, const std::vector<std::string>& list);
    static bool write_wstrings(ByteList& out, const std::vector<std::string>& list);
    static bool read_strings(std::vector<std::string>& to, Bytes in, size_t& index);
    static bool read_wstrings(std::vector<std::string>& to, Bytes in, size_t& index);

    template <class T>
    static bool write_list(ByteList& out, const std::vector<T>& list) {
        return append_each(out, list, [](ByteList& to, const T& record) { return record.WriteContent(to); });
    }
    template <class T>
    static bool read_list(std::vector<T>& to, Bytes in, size_t& index) {
        return take_each(to, in, index, [](T& record, Bytes from, size_t& at) {
            const size_t start = at;
            // A record without bytes would let a count of two bytes make 65,535 objects.
            return record.ReadContent(from, at) && at > start;
        });
    }

private:
    bool write_packet(PacketHead head, ByteList& buf_, const aes256_cbc* aes) const;
    bool read_packet(uint8_t kind, Bytes data);

    static bool append(ByteList& out, const void* data, size_t size);
    static bool take(void* to, size_t size, Bytes in, size_t& index);

    template <class T>
    static bool take_numbers(std::vector<T>& to, Bytes in, size_t& index) {
        uint16_t count = 0;
        if (!read_ushort(count, in, index) || in.size() - index < count * sizeof(T)) return false;
        const size_t old_size = to.size();
        to.resize(old_size + count);
        return take(to.data() + old_size, count * sizeof(T), in, index);
    }

    template <class T, class Write>
    static bool append_each(ByteList& out, const std::vector<T>& list, Write write) {
        write_ushort(out, uint16_t(list.size()));
        for (const T& element : list) {
            if (!write(out, element)) return false;
        }
        return check_max(out.size());
    }

    // Makes one element after the other: a count from outside reserves nothing.
    template <class T, class Read>
    static bool take_each(std::vector<T>& to, Bytes in, size_t& index, Read read) {
        uint16_t count = 0;
        if (!read_ushort(count, in, index)) return false;
        for (; count > 0; --count) {
            T element;
            if (!read(element, in, index)) return false;
            to.push_back(std::move(element));
        }
        return true;
    }
};

}  // namespace transport
