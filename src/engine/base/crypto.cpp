/*
 * Wraps OpenSSL's EVP calls for digests, random bytes and two AES modes. Each encryption or
 * decryption builds one Cipher, which checks the lengths and is used for a single text. A failing
 * library call throws through Check, while a wrong padding or tag comes back from Run as an empty
 * optional. In GCM the order counts: Bind comes before Run, ExpectTag before Run when opening, and
 * Tag after Run when sealing.
 */
#include "engine/base/crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace engine {
namespace {

constexpr size_t kNonceSize = 12;
constexpr size_t kTagSize = 16;

const unsigned char* In(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }
unsigned char* Out(std::string& data) { return reinterpret_cast<unsigned char*>(data.data()); }

void Check(int result) {
    if (result <= 0) throw std::runtime_error("the crypto library failed");
}

std::string Digest(const EVP_MD* kind, std::string_view data) {
    std::string digest(static_cast<size_t>(EVP_MD_size(kind)), '\0');
    Check(EVP_Digest(data.data(), data.size(), Out(digest), nullptr, kind, nullptr));
    return digest;
}

// One run of a cipher over a whole text.
class Cipher {
public:
    Cipher(const EVP_CIPHER* kind, std::string_view key, std::string_view iv, bool encrypts)
        : context_(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free) {
        // OpenSSL gets bare pointers and reads as many bytes as the cipher needs, so a shorter
        // string would be read past its end.
        if (key.size() != static_cast<size_t>(EVP_CIPHER_key_length(kind)) ||
            iv.size() != static_cast<size_t>(EVP_CIPHER_iv_length(kind))) {
            throw std::invalid_argument("wrong length of cipher key or initialisation vector");
        }
        Check(EVP_CipherInit_ex(context_.get(), kind, nullptr, In(key), In(iv), encrypts));
    }

    void Bind(std::string_view place) {
        int count = 0;
        // Without an output buffer the bytes are only authenticated, not encrypted: they change
        // the tag but don't appear in the result.
        Check(EVP_CipherUpdate(context_.get(), nullptr, &count, In(place), static_cast<int>(place.size())));
    }

    // Nothing when the padding or the tag is wrong.
    std::optional<std::string> Run(std::string_view data) {
        // OpenSSL counts in int. The room for one more block is taken off too, so that count +
        // rest can't overflow.
        if (data.size() > INT_MAX - EVP_MAX_BLOCK_LENGTH)
            throw std::invalid_argument("too long for the cipher");
        // Padding can make the result longer than the input: 5 bytes become 16 in CBC mode. The
        // surplus is cut off once the real length is known.
        std::string result(data.size() + EVP_MAX_BLOCK_LENGTH, '\0');
        int count = 0, rest = 0;
        Check(EVP_CipherUpdate(context_.get(), Out(result), &count, In(data), static_cast<int>(data.size())));
        // Decrypting, this is where padding or tag is checked. What was decrypted before it is
        // dropped on failure and never reaches the caller.
        if (EVP_CipherFinal_ex(context_.get(), Out(result) + count, &rest) <= 0) return {};
        result.resize(static_cast<size_t>(count + rest));
        return result;
    }

    std::string Tag() {
        std::string tag(kTagSize, '\0');
        Check(EVP_CIPHER_CTX_ctrl(context_.get(), EVP_CTRL_AEAD_GET_TAG, kTagSize, tag.data()));
        return tag;
    }
    void ExpectTag(std::string tag) {
        Check(EVP_CIPHER_CTX_ctrl(context_.get(), EVP_CTRL_AEAD_SET_TAG, kTagSize, tag.data()));
    }

private:
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context_;
};

}  // namespace

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Out(bytes), static_cast<int>(count)));
    return bytes;
}

std::string Sha256(std::string_view data) { return Digest(EVP_sha256(), data); }
std::string Md5(std::string_view data) { return Digest(EVP_md5(), data); }

std::string EncryptAes(std::string_view key, std::string_view iv, std::string_view plain) {
    return Cipher(EVP_aes_256_cbc(), key, iv, true).Run(plain).value();
}

std::optional<std::string> DecryptAes(std::string_view key, std::string_view iv, std::string_view cipher) {
    return Cipher(EVP_aes_256_cbc(), key, iv, false).Run(cipher);
}

std::string Seal(std::string_view key, std::string_view place, std::string_view plain) {
    std::string nonce = RandomBytes(kNonceSize);
    Cipher cipher(EVP_aes_256_gcm(), key, nonce, true);
    cipher.Bind(place);
    // A statement of its own, because the tag exists only after the run and the operands of + have
    // no fixed order of evaluation. The result is nonce, text, tag: 5 bytes of plain text give 12
    // + 5 + 16 = 33.
    std::string sealed = cipher.Run(plain).value();
    return nonce + sealed + cipher.Tag();
}

std::optional<std::string> Unseal(std::string_view key, std::string_view place, std::string_view sealed) {
    // Shorter than nonce and tag together can't come from Seal, and the sizes computed below would
    // wrap around. Exactly 28 bytes is a sealed empty text.
    if (sealed.size() < kNonceSize + kTagSize) return {};
    Cipher cipher(EVP_aes_256_gcm(), key, sealed.substr(0, kNonceSize), false);
    cipher.ExpectTag(std::string(sealed.substr(sealed.size() - kTagSize)));
    cipher.Bind(place);
    return cipher.Run(sealed.substr(kNonceSize, sealed.size() - kNonceSize - kTagSize));
}

}  // namespace engine
