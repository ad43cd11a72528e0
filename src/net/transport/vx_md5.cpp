#include "net/transport/vx_md5.h"

#include <openssl/evp.h>

#include "net/transport/custom_exception.h"

namespace transport {

void VXMd5::Free::operator()(EVP_MD_CTX* context) const { EVP_MD_CTX_free(context); }

VXMd5::VXMd5() : context_(EVP_MD_CTX_new()) {
    if (!EVP_DigestInit_ex(context_.get(), EVP_md5(), nullptr)) throw CustomException("MD5 is not available");
}

uint32_t VXMd5::Digest(std::span<const uint8_t> data) {
    uint32_t words[4];
    // Without a type the context starts again with the one it has, which spares a slow search for it.
    const bool done = EVP_DigestInit_ex(context_.get(), nullptr, nullptr) &&
                      EVP_DigestUpdate(context_.get(), data.data(), data.size()) &&
                      EVP_DigestFinal_ex(context_.get(), reinterpret_cast<uint8_t*>(words), nullptr);
    if (!done) throw CustomException("MD5 failed");
    return words[0] ^ words[1] ^ words[2] ^ words[3];
}

}  // namespace transport
