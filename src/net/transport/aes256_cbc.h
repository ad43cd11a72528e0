#pragma once

#include <memory>
#include <string_view>

#include "net/transport/pk_encoder.h"

struct evp_cipher_ctx_st;

namespace transport {

// The cipher of packet contents: AES-256 in CBC mode with PKCS7 padding. Every message starts from the same
// IV, as the peers expect. May be used from several threads at once. All failures throw CustomException.
class aes256_cbc {
public:
    static constexpr size_t key_size = 32;
    static constexpr size_t iv_size = 16;

    aes256_cbc(Bytes key_, Bytes iv_);

    static ByteList hex_to_bytes(std::string_view hex_);

    // Both append their result to `out`.
    void encrypt(Bytes data_, ByteList& out) const;
    void decrypt(Bytes data_, ByteList& out) const;

private:
    struct Free {
        void operator()(evp_cipher_ctx_st* context) const;
    };
    using Context = std::unique_ptr<evp_cipher_ctx_st, Free>;

    static Context Prepare(Bytes key, Bytes iv, bool encrypts);
    static void Run(const Context& prepared, Bytes data, ByteList& out, std::string_view operation);

    // With key and IV set; each message runs on a copy, which is far quicker than setting them again.
    Context encrypt_;
    Context decrypt_;
};

}  // namespace transport
