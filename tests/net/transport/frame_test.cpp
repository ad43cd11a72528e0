/*
 * Checks how packets are scrambled into frames and recovered from a stream. Sender and receiver
 * each keep a state that moves on with every frame, so frames must be taken in the order they were
 * made, by a receiver that began in the same state. A frame that can't be right makes
 * EndReadWaiting throw.
 */
#include <gtest/gtest.h>

#include <random>

#include "net/transport/custom_exception.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"
#include "net/transport/wire_constants.h"
#include "tests/net/transport/bytes.h"

namespace transport {
namespace {

// Worked out apart from this code, straight from the description of the format.
TEST(Frame, MatchesKnownFrames) {
    VXSendBuffer sender;
    // Uses the one sender for all calls, so the order of the checks below matters.
    const auto frame = [&](const char* packet) {
        ByteList out;
        EXPECT_TRUE(sender.ScramblePacket(FromHex(packet), out));
        return ToHex(out);
    };
    EXPECT_EQ(frame("080000ff01000000"), "a110f43b84f198a3b53a5a41809b56a5628e4bdf95ec69");
    sender.SetState(0x11111111, 0x22222222, 0x33333333, 0x44444444);
    const char* packet = "0d00 6400 3323 00 00 68656c6c6f";
    EXPECT_EQ(frame(packet), "f1eeee6ed3cccc4c9ec07550fb17ee4693919da093c77975cf686c4f37651d");
    // The same 13 bytes again, but the state has moved on: the three frames have 31, 27 and 30
    // bytes.
    EXPECT_EQ(frame(packet), "755dce77631221fad2c0d3e631b0f2a37735807397e8a100bdcef5");
    EXPECT_EQ(frame(packet), "e0c1de23a42067b2ed1017f0054d60e4d60c4f05894769b23604e9a92103");
}

TEST(Frame, ArriveHoweverTheyAreCut) {
    VXSendBuffer sender;
    VXRecvBuffer receiver;
    // A fixed seed makes each run cut the stream in the same places.
    std::mt19937 random(1);
    ByteList stream;
    std::vector<ByteList> sent, taken;
    for (int i = 0; i < 300; ++i) {
        ByteList packet(8 + random() % 3000);
        for (uint8_t& byte : packet) byte = uint8_t(random());
        ASSERT_TRUE(sender.ScramblePacket(packet, stream));
        sent.push_back(std::move(packet));
    }
    for (size_t start = 0; start < stream.size();) {
        // A piece may be empty, end inside a frame or hold several.
        const size_t size = std::min<size_t>(random() % 4000, stream.size() - start);
        receiver.AddRecvData({&stream[start], size});
        start += size;
        // One piece can complete more than one frame, so all that are ready are taken before more
        // is added.
        while (receiver.EndReadWaiting()) {
            const Bytes packet = receiver.recvPacketData();
            taken.emplace_back(packet.begin(), packet.end());
        }
    }
    EXPECT_EQ(taken, sent);
    EXPECT_EQ(receiver.Waiting(), 0u);
}

TEST(Frame, AnyChangedBitIsNoticed) {
    VXSendBuffer sender;
    ByteList frame;
    ASSERT_TRUE(sender.ScramblePacket(FromHex("080000ff01000000"), frame));
    for (size_t bit = 0; bit < frame.size() * 8; ++bit) {
        ByteList changed = frame;
        changed[bit / 8] ^= uint8_t(1 << bit % 8);
        // Each flipped bit needs a new receiver, since the frame is a sender's first and fits only
        // the initial state.
        VXRecvBuffer receiver;
        receiver.AddRecvData(changed);
        EXPECT_THROW(receiver.EndReadWaiting(), CustomException) << bit;
    }
}

TEST(Frame, ImpossibleLengthsAreRefused) {
    FSM fsm;
    fsm.InitVXFsm(kAdderTable, kMultiplierTable);
    for (const uint32_t size : {0u, 12u, 10'241u, 0x7FFFFFFFu}) {
        // Hides the size as a sender in its initial state would. The second word is derived from
        // the first, so the two agree and only the size itself is wrong.
        const uint32_t length_word = ~(fsm.GetState(FSM::VXFsm_0) ^ size) & 0x7FFFFFFF;
        ByteList bytes;
        pk_encoder::write_uint(bytes, length_word);
        pk_encoder::write_uint(bytes, length_word ^ fsm.GetState(FSM::VXFsm_1));
        bytes.resize(40);
        VXRecvBuffer receiver;
        receiver.AddRecvData(bytes);
        EXPECT_THROW(receiver.EndReadWaiting(), CustomException) << size;
    }
}

TEST(Frame, TheLongestHas4400Bytes) {
    // Holds for a new sender only, as the header's size changes with the state; that is why each
    // call below makes its own. The first known frame agrees: 8 bytes of packet give 23.
    const size_t first_header_size = 15;
    ByteList frame;
    EXPECT_FALSE(VXSendBuffer().ScramblePacket(ByteList(4401 - first_header_size), frame));
    EXPECT_TRUE(frame.empty());
    EXPECT_TRUE(VXSendBuffer().ScramblePacket(ByteList(4400 - first_header_size), frame));
    EXPECT_EQ(frame.size(), 4400u);
}

}  // namespace
}  // namespace transport
