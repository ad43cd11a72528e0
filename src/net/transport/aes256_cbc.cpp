/*
 * Encrypts and decrypts messages through OpenSSL. The constructor prepares one context for each
 * direction; Run copies the fitting one into a context of the calling thread and works on that.
 * The prepared ones therefore keep their initial state, and no message depends on the one before.
 */
#include "net/transport/aes256_cbc.h"

#include <fmt/core.h>
#include <openssl/err.h>
#include <openssl/evp.h>

#include <charconv>

#include "net/transport/custom_exception.h"

namespace transport {

void aes256_cbc::Free::operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }

aes256_cbc::aes256_cbc(Bytes key_, Bytes iv_) {
    // OpenSSL gets bare pointers and reads 32 and 16 bytes from them, whatever the lists hold.
    if (key_.size() != key_size || iv_.size() != iv_size) {
        throw CustomException(fmt::format("aes256_cbc.constructor 2 error! {}, {}", key_.size(), iv_.size()));
    }
    encrypt_ = Prepare(key_, iv_, true);
    decrypt_ = Prepare(key_, iv_, false);
}

aes256_cbc::Context aes256_cbc::Prepare(Bytes key, Bytes iv, bool encrypts) {
    Context context(EVP_CIPHER_CTX_new());
    if (!EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data(), encrypts)) {
        throw CustomException("aes256_cbc.constructor 2 error! AES-256-CBC is not available");
    }
    return context;
}

ByteList aes256_cbc::hex_to_bytes(std::string_view hex_) {
    ByteList bytes;
    for (size_t i = 0; i < hex_.size(); i += 2) {
        const std::string_view digits = hex_.substr(i, 2);
        uint8_t byte = 0;
        // Parsing stops at the first character that is no hex digit, so "4g" yields a 4 without an
        // error; only `end` gives it away. An odd last digit fails by its size. "0aff" becomes 10,
        // 255.
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), byte, 16);
        // The text is part of a key: it must not show up in a log.
        if (digits.size() != 2 || error != std::errc() || end != digits.data() + 2) {
            throw CustomException(fmt::format("aes256_cbc.hex_to_bytes error! at {}", i));
        }
        bytes.push_back(byte);
    }
    return bytes;
}

void aes256_cbc::encrypt(Bytes data_, ByteList& out) const { Run(encrypt_, data_, out, "encrypt"); }
void aes256_cbc::decrypt(Bytes data_, ByteList& out) const { Run(decrypt_, data_, out, "decrypt"); }

void aes256_cbc::Run(const Context& prepared, Bytes data, ByteList& out, std::string_view operation) {
    // Refused in both directions, although padding would turn an empty message into one block.
    if (data.empty()) {
        const char* present = data.data() ? "True" : "False";
        throw CustomException(fmt::format("aes256_cbc.{} {}, 0, 0", operation, present));
    }

    const size_t start = out.size();
    // Padding adds 1 to 16 bytes: 20 become 32, and 32 become 48. The surplus is cut off below.
    out.resize(start + data.size() + iv_size);  // room for the padding
    // Allocated once per thread and overwritten by the copy for each message.
    thread_local const Context context(EVP_CIPHER_CTX_new());
    int size = 0, last_size = 0;
    const bool done = EVP_CIPHER_CTX_copy(context.get(), prepared.get()) &&
                      EVP_CipherUpdate(context.get(), &out[start], &size, data.data(), int(data.size())) &&
                      EVP_CipherFinal_ex(context.get(), &out[start] + size, &last_size);
    // After a failure `out` has its former length again, so what stood there before is kept and no
    // partial result follows it.
    out.resize(start + (done ? size + last_size : 0));
    if (done) return;

    const char* reason = ERR_reason_error_string(ERR_get_error());
    // Errors queue up per thread: a leftover would be reported as the reason of a later failure.
    ERR_clear_error();
    throw CustomException(fmt::format("aes256_cbc.{} exception! {}", operation, reason ? reason : ""));
}

}  // namespace transport
