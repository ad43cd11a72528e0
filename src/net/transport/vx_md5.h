#pragma once

#include <cstdint>
#include <memory>
#include <span>

struct evp_md_ctx_st;

namespace transport {

// The digest of a frame: MD5, folded to 32 bits.
class VXMd5 {
public:
    VXMd5();
    uint32_t Digest(std::span<const uint8_t> data);

private:
    struct Free {
        void operator()(evp_md_ctx_st* context) const;
    };
    std::unique_ptr<evp_md_ctx_st, Free> context_;
};

}  // namespace transport
