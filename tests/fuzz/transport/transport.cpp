#include "net/transport/aes256_cbc.h"
#include "net/transport/control_packets.h"
#include "net/transport/custom_exception.h"
#include "net/transport/packet_object.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"

namespace {

using namespace transport;

// Reads one of everything that the codec knows.
struct Everything : pk_encoder {
    bool ReadContent(Bytes buff, size_t& index) override {
        uint8_t byte = 0;
        int16_t number = 0;
        bool flag = false;
        double real = 0;
        std::string text;
        std::vector<uint8_t> bytes;
        std::vector<int64_t> longs;
        std::vector<std::string> texts;
        std::vector<Everything> records;
        return read_byte(byte, buff, index) && read_short(number, buff, index) &&
               read_bool(flag, buff, index) && read_double(real, buff, index) &&
               read_string(text, buff, index) && read_wstring(text, buff, index) &&
               read_bytes(bytes, buff, index) && read_longs(longs, buff, index) &&
               read_wstrings(texts, buff, index) && read_list(records, buff, index);
    }
    bool WriteContent(ByteList&) const override { return true; }
};

template <class... Packet>
void ReadAs(const PacketObject& event) {
    (Packet().read(event), ...);
    (Packet().read_relay(event), ...);
}

void TakePacket(Bytes packet, const aes256_cbc* aes) {
    try {
        ReadAs<Everything, MPSC_SecretNumRes, s_pk_low_connect_to_ls, s_pk_low_connect_res, s_pk_low_close>(
            PacketObject::Received(packet, aes));
    } catch (const CustomException&) {
        // ends the link
    }
}

// The bytes as they come from the socket, in two parts.
void TakeStream(Bytes stream) {
    VXRecvBuffer receiver;
    try {
        for (const Bytes part : {stream.first(stream.size() / 2), stream.subspan(stream.size() / 2)}) {
            receiver.AddRecvData(part);
            while (receiver.EndReadWaiting()) TakePacket(receiver.recvPacketData(), nullptr);
        }
    } catch (const CustomException&) {
        // ends the link
    }
}

// Two true frames around the input, so that what lies behind the checks is reached as well. The first byte
// says where one of them is spoilt.
void TakeFrames(Bytes packet) {
    VXSendBuffer sender;
    ByteList stream;
    sender.ScramblePacket(packet, stream);
    sender.ScramblePacket(packet, stream);
    if (stream.empty()) return;
    TakeStream(stream);
    stream[size_t{packet[0]} % stream.size()] ^= 0x10;
    TakeStream(stream);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const aes256_cbc aes(ByteList(32, 7), ByteList(16, 9));
    if (size == 0) return 0;
    TakeStream({data, size});
    TakeFrames({data, size});
    TakePacket({data, size}, nullptr);
    TakePacket({data, size}, &aes);
    return 0;
}
