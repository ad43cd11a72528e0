#include <openssl/evp.h>

#include "benchmarks/bench.h"
#include "net/transport/aes256_cbc.h"
#include "net/transport/packet_object.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"

namespace {

using namespace transport;

const ByteList kKey(32, 7);
const ByteList kIv(16, 9);

// A frame of 1,000 bytes has about this much content, encrypted to the next whole block.
constexpr size_t kFrame = 1000;
constexpr size_t kContent = 975;
constexpr size_t kSecret = 976;

struct Text : pk_encoder {
    ByteList content = ByteList(kContent - 2, 'a');  // its count takes two bytes

    bool ReadContent(Bytes buff, size_t& index) override { return read_bytes(content, buff, index); }
    bool WriteContent(ByteList& buffer) const override { return write_bytes(buffer, content); }
};

// From a packet to its frame, and from the frame to the event for the main thread.
class OurFrame {
public:
    void operator()() {
        bytes_.clear();
        frame_.clear();
        packet_.write(bytes_, &aes_);
        sender_.ScramblePacket(bytes_, frame_);
        receiver_.AddRecvData(frame_);
        if (!receiver_.EndReadWaiting()) std::abort();
        bench::Keep(PacketObject::Received(receiver_.recvPacketData(), &aes_));
    }

private:
    const aes256_cbc aes_{kKey, kIv};
    Text packet_;
    ByteList bytes_, frame_;
    VXSendBuffer sender_;
    VXRecvBuffer receiver_;
};

// What no such frame can do without: AES-256-CBC both ways and MD5 twice, with everything set up beforehand.
class BarePrimitives {
public:
    BarePrimitives() {
        EVP_CipherInit_ex(encrypt_.get(), EVP_aes_256_cbc(), nullptr, kKey.data(), kIv.data(), 1);
        EVP_CipherInit_ex(decrypt_.get(), EVP_aes_256_cbc(), nullptr, kKey.data(), kIv.data(), 0);
        EVP_DigestInit_ex(md5_.get(), EVP_md5(), nullptr);
    }
    void operator()() {
        Run(encrypt_, plain_.data(), kContent, secret_.data());
        Run(decrypt_, secret_.data(), kSecret, back_.data());
        if (back_.front() != plain_.front()) std::abort();
        for (int side = 0; side < 2; ++side) {
            uint8_t digest[16];
            EVP_DigestInit_ex(md5_.get(), nullptr, nullptr);
            EVP_DigestUpdate(md5_.get(), plain_.data(), plain_.size());
            EVP_DigestFinal_ex(md5_.get(), digest, nullptr);
            bench::Keep(digest);
        }
    }

private:
    using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

    static void Run(Cipher& cipher, const uint8_t* from, int size, uint8_t* to) {
        int written = 0, last = 0;
        EVP_CipherInit_ex(cipher.get(), nullptr, nullptr, nullptr, kIv.data(), -1);
        EVP_CipherUpdate(cipher.get(), to, &written, from, size);
        EVP_CipherFinal_ex(cipher.get(), to + written, &last);
    }

    Cipher encrypt_{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
    Cipher decrypt_{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> md5_{EVP_MD_CTX_new(), EVP_MD_CTX_free};
    const ByteList plain_ = ByteList(kFrame, 'a');
    ByteList secret_ = ByteList(kFrame);
    ByteList back_ = ByteList(kFrame);
};

template <class Work>
double ThousandMs(Work& work) {
    return bench::BestMs([&] {
        for (int i = 0; i < 1000; ++i) work();
    });
}

}  // namespace

MEASURE("wire.frame_ratio") {
    OurFrame ours;
    BarePrimitives bare;
    double our_ms = ThousandMs(ours), bare_ms = ThousandMs(bare);
    // In turns, so that a change of the processor's speed meets both.
    for (int round = 0; round < 10; ++round) {
        our_ms = std::min(our_ms, ThousandMs(ours));
        bare_ms = std::min(bare_ms, ThousandMs(bare));
    }
    return bare_ms / our_ms;
}
