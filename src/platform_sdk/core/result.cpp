#include "platform_sdk/core/result.h"

#include <fmt/format.h>

#include "engine/core/expose.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"

namespace orvane {
namespace {

const packets::EnumMembers& ErrorCodes() { return packets::MembersOf(MembersText(ErrorCode{})); }

bool IsErrorCode(std::int32_t number) {
    return std::ranges::any_of(ErrorCodes(), [&](auto& member) { return member.second == number; });
}

}  // namespace

std::string Result::ToString() const {
    return fmt::format("orvane Result :: {}, ErrorCode :: {}, Message :: {}, Type :: {}",
                       packets::ToText(resultCode), errorCode, message, engine::ShortName(typeid(*this)));
}

ErrorCode Result::ErrorCodeToEnum() const {
    for (const std::int32_t number : {errorCode, errorCode % 10000}) {
        if (IsErrorCode(number)) return ErrorCode(number);
    }
    return ErrorCode::Unknown;
}

std::int32_t Result::ParseErrorCode(std::string_view text) {
    for (const auto& [name, number] : ErrorCodes()) {
        if (engine::EqualIgnoringCase(name, text)) return std::int32_t(number);
    }
    return engine::ReadNumber<std::int32_t>(text).value_or(std::int32_t(ErrorCode::Unknown));
}

}  // namespace orvane
