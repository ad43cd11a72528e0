/*
 * Encodes packets to bytes and decodes them again, down to the single field. Writing puts the head
 * in front, adds what WriteContent yields, encrypted if there is a cipher, and fills in the length
 * last. Reading checks the head, then lets ReadContent move an index through the data. Numbers go
 * through append, which reports when the buffer passes the size limit, and take, which refuses to
 * read past the end.
 */
#include "net/transport/pk_encoder.h"

#include <bit>
#include <cstring>

#include "net/transport/aes256_cbc.h"
#include "net/transport/custom_exception.h"
#include "net/transport/option.h"
#include "net/transport/packet_object.h"

namespace transport {
namespace {

// The wire is little-endian, and append and take copy without swapping bytes.
static_assert(std::endian::native == std::endian::little, "numbers are copied as they stand in memory");

struct Utf8Step {
    size_t length;  // bytes up to the next character
    bool valid;
};

// Looks at the character at the front of a text that isn't empty.
Utf8Step NextCharacter(std::string_view text) {
    const auto lead = uint8_t(text[0]);
    if (lead < 0x80) return {1, true};
    // 0x80 to 0xBF can't start a character, 0xC0 and 0xC1 could only start overlong forms, and
    // leads above 0xF4 lie beyond U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4) return {1, false};
    const size_t length = lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    // The second byte's range leaves out overlong forms, surrogates and what lies above U+10FFFF.
    uint8_t lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    uint8_t highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    for (size_t i = 1; i < length; ++i) {
        // The byte that doesn't fit isn't counted, so it is looked at again as a possible start:
        // E2 82 41 gives {2, false}, then the letter A.
        if (i == text.size() || uint8_t(text[i]) < lowest || uint8_t(text[i]) > highest) return {i, false};
        lowest = 0x80;
        highest = 0xBF;
    }
    return {length, true};
}

std::string DecodeUtf8(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        const auto [length, valid] = NextCharacter(text);
        result += valid ? text.substr(0, length) : std::string_view("\xEF\xBF\xBD");
        text.remove_prefix(length);
    }
    return result;
}

std::string DecodeAscii(std::string_view text) {
    std::string result(text);
    for (char& c : result) {
        if (uint8_t(c) > 0x7F) c = '?';
    }
    return result;
}

std::string EncodeAscii(std::string_view text) {
    std::string result;
    for (const char c : text) {
        // Only the first byte of a character yields output, so the two bytes C3 A9 become one
        // question mark, not two.
        const bool continues_character = (uint8_t(c) & 0xC0) == 0x80;
        if (!continues_character) result += uint8_t(c) > 0x7F ? '?' : c;
    }
    return result;
}

// The count includes the 0 byte at the end, which an empty text doesn't have. False without a text: not all
// of its bytes are there.
bool TakeText(std::string_view& text, Bytes in, size_t& index) {
    uint16_t count = 0;
    if (!pk_encoder::read_ushort(count, in, index) || in.size() - index < count) return false;
    // The view points into `in` and leaves out the closing 0 byte: a count of 6 gives 5
    // characters. A count of 0 or 1 leaves the text as it was, which is empty for both callers.
    if (count > 1) text = {reinterpret_cast<const char*>(in.data()) + index, count - size_t{1}};
    index += count;
    return true;
}

}  // namespace

bool pk_encoder::write(ByteList& buf_, const aes256_cbc* aes) const {
    return write_packet({.high = high, .low = low, .add_delay = add_delay}, buf_, aes);
}

bool pk_encoder::relay_write(int64_t key_, ByteList& buf_, const aes256_cbc* aes) const {
    return write_packet(
        {.high = high, .low = low, .kind = PacketHead::kRelayed, .add_delay = add_delay, .relay_key = key_},
        buf_, aes);
}

// `buf_` has to be empty at the start, because SetLength writes to its first two bytes and the
// size check covers all of it.
bool pk_encoder::write_packet(PacketHead head, ByteList& buf_, const aes256_cbc* aes) const {
    head.Write(buf_);
    if (aes) {
        ByteList content;
        if (!WriteContent(content)) return false;
        try {
            // Empty content isn't encrypted; Received likewise doesn't decrypt it.
            if (!content.empty()) aes->encrypt(content, buf_);
        } catch (const CustomException& error) {
            throw CustomException(std::string("aes encrypt error! ") + error.what());
        }
    } else if (!WriteContent(buf_)) {
        return false;
    }
    PacketHead::SetLength(buf_);
    return check_max(buf_.size());
}

bool pk_encoder::read(const PacketObject& po_) { return read_packet(PacketHead::kDirect, po_._data); }
bool pk_encoder::read_relay(const PacketObject& po_) { return read_packet(PacketHead::kRelayed, po_._data); }

bool pk_encoder::read_packet(uint8_t kind, Bytes data) {
    const std::optional<PacketHead> head = PacketHead::Read(data);
    if (!head || head->length != data.size() || head->kind != kind) return false;
    high = head->high;
    low = head->low;
    add_delay = head->add_delay;
    size_t index = head->size();
    try {
        // Content that ends before the data does fails the packet too. The id and the flag are
        // already overwritten by then.
        return ReadContent(data, index) && index == data.size();
    } catch (const std::exception&) {
        return false;
    }
}

bool pk_encoder::check_max(size_t size) { return size <= option::Init_Buffer_Size; }

bool pk_encoder::append(ByteList& out, const void* data, size_t size) {
    const auto* bytes = static_cast<const uint8_t*>(data);
    out.insert(out.end(), bytes, bytes + size);
    return check_max(out.size());
}

bool pk_encoder::take(void* to, size_t size, Bytes in, size_t& index) {
    // The subtraction can't wrap as long as `index` is within `in`, whereas index + size could. On
    // false neither `to` nor `index` has changed.
    if (in.size() - index < size) return false;
    // An empty list may give a null pointer, which memcpy must not get even for 0 bytes.
    if (size > 0) std::memcpy(to, in.data() + index, size);
    index += size;
    return true;
}

bool pk_encoder::read_bool(bool& to, Bytes in, size_t& index) {
    // Goes through a byte, since a bool must not hold anything but 0 or 1 in memory.
    uint8_t byte = 0;
    if (!read_byte(byte, in, index)) return false;
    to = byte != 0;
    return true;
}

bool pk_encoder::write_wstring(ByteList& out, std::string_view text) {
    if (text.empty()) return write_ushort(out, 0);
    // Checked before the cast, which would wrap for a text of 65,535 bytes or more. The results of
    // the next two writes can be ignored, as the buffer only grows and the last write checks it
    // again.
    if (!check_max(text.size())) return false;
    write_ushort(out, uint16_t(text.size() + 1));
    append(out, text.data(), text.size());
    return write_byte(out, 0);
}

bool pk_encoder::write_string(ByteList& out, std::string_view text) {
    return write_wstring(out, EncodeAscii(text));
}

bool pk_encoder::read_string(std::string& to, Bytes in, size_t& index) {
    std::string_view text;
    if (!TakeText(text, in, index)) return false;
    to = DecodeAscii(text);
    return true;
}

bool pk_encoder::read_wstring(std::string& to, Bytes in, size_t& index) {
    std::string_view text;
    if (!TakeText(text, in, index)) return false;
    to = DecodeUtf8(text);
    return true;
}

bool pk_encoder::write_strings(ByteList& out, const std::vector<std::string>& list) {
    return append_each(out, list, write_string);
}
bool pk_encoder::write_wstrings(ByteList& out, const std::vector<std::string>& list) {
    return append_each(out, list, write_wstring);
}
bool pk_encoder::read_strings(std::vector<std::string>& to, Bytes in, size_t& index) {
    return take_each(to, in, index, read_string);
}
bool pk_encoder::read_wstrings(std::vector<std::string>& to, Bytes in, size_t& index) {
    return take_each(to, in, index, read_wstring);
}

}  // namespace transport
