// MessagePack values that follow each other without any wrapping.
//
//   MsgpackReader in(bytes);
//   return in.Read(seat, nick_name, bet_chips);       false at the first value that is missing, of another
//   kind, or too
//                                                     large for its variable
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class MsgpackReader {
public:
    // The bytes must live as long as the reader.
    explicit MsgpackReader(std::string_view bytes) : bytes_(bytes) {}

    template <class... Values>
    [[nodiscard]] bool Read(Values&... values) {
        return (ReadOne(values) && ...);
    }

private:
    template <std::unsigned_integral Number>
    bool ReadOne(Number& number) {
        uint64_t wide = 0;
        if (!ReadOne(wide) || wide > std::numeric_limits<Number>::max()) return false;
        number = static_cast<Number>(wide);
        return true;
    }
    template <class Enum>
    requires std::is_enum_v<Enum>
    bool ReadOne(Enum& value) {
        std::underlying_type_t<Enum> number{};
        if (!ReadOne(number)) return false;
        value = static_cast<Enum>(number);
        return true;
    }
    bool ReadOne(uint64_t& number);
    bool ReadOne(std::string& text);
    bool ReadOne(std::vector<uint8_t>& binary);
    bool ReadOne(std::vector<uint64_t>& array);

    template <class Take>
    bool ReadValue(Take take);

    std::string_view bytes_;
    size_t at_ = 0;
};

}  // namespace engine
