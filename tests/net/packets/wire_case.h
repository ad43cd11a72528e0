#pragma once

#include <gtest/gtest.h>

#include "net/packets/core/json.h"
#include "net/packets/core/wire.h"
#include "tests/net/transport/bytes.h"

namespace packets {

// The record with these members (absent ones keep their defaults) is these bytes, and the other way round.
template <class Record>
void ExpectWire(const char* members, std::string_view hex) {
    SCOPED_TRACE(NameOf(TypeOf<Record>::value));
    const auto record = FromJson<Record>(engine::Json::parse(members));
    ASSERT_TRUE(record);
    const transport::ByteList bytes = transport::FromHex(hex);
    EXPECT_EQ(transport::ToHex(*Encode(*record)), transport::ToHex(bytes));

    const auto read = Decode<Record>(bytes);
    ASSERT_TRUE(read);
    EXPECT_EQ(ToJsonText(*read), ToJsonText(*record));
}

}  // namespace packets
