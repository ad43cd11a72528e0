/*
 * Reads MessagePack values one after another from a position in the bytes. Each ReadOne here hands
 * ReadValue a function that checks the type and copies the content out; ReadValue does the
 * unpacking and owns the step forward. The header's overloads for narrower numbers and enums end
 * up in the one for uint64_t.
 */
#include "engine/data/msgpack_reader.h"

#include <msgpack.hpp>

namespace engine {

// Unpacks one value and hands it on. The reader moves only when the value is taken.
template <class Take>
bool MsgpackReader::ReadValue(Take take) {
    // A copy for unpack() to move on, so a refused value leaves at_ where it was.
    size_t next = at_;
    try {
        // Nothing here is nested deeper than a list of numbers.
        msgpack::unpack_limit limit(bytes_.size(), 0, bytes_.size(), bytes_.size(), bytes_.size(), 2);
        // This owns what the unpacked object points to, so `take` has to copy whatever it keeps.
        auto value = msgpack::unpack(bytes_.data(), bytes_.size(), next, nullptr, nullptr, limit);
        if (!take(value.get())) return false;
    } catch (const msgpack::unpack_error&) {
        // Too few bytes end here as well as malformed ones, so reading past the last value is
        // simply false.
        return false;
    }
    at_ = next;
    return true;
}

bool MsgpackReader::ReadOne(uint64_t& number) {
    return ReadValue([&](const msgpack::object& value) {
        // Negative numbers have a type of their own and are refused.
        if (value.type != msgpack::type::POSITIVE_INTEGER) return false;
        number = value.via.u64;
        return true;
    });
}

bool MsgpackReader::ReadOne(std::string& text) {
    return ReadValue([&](const msgpack::object& value) {
        if (value.type != msgpack::type::STR) return false;
        text.assign(value.via.str.ptr, value.via.str.size);
        return true;
    });
}

bool MsgpackReader::ReadOne(std::vector<uint8_t>& binary) {
    return ReadValue([&](const msgpack::object& value) {
        if (value.type != msgpack::type::BIN) return false;
        binary.assign(value.via.bin.ptr, value.via.bin.ptr + value.via.bin.size);
        return true;
    });
}

bool MsgpackReader::ReadOne(std::vector<uint64_t>& array) {
    return ReadValue([&](const msgpack::object& value) {
        if (value.type != msgpack::type::ARRAY) return false;
        // Collected aside, so `array` keeps its content when a later element is no number.
        std::vector<uint64_t> numbers;
        for (const msgpack::object& element : value.via.array) {
            if (element.type != msgpack::type::POSITIVE_INTEGER) return false;
            numbers.push_back(element.via.u64);
        }
        array = std::move(numbers);
        return true;
    });
}

}  // namespace engine
