#include "engine/store/protected_text.h"

#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"

namespace engine {
namespace {

constexpr size_t kKeySize = 32;

// Reads the device's key, and makes it where there is none.
std::optional<std::string> DeviceKey() {
    std::filesystem::path file = DataFolder() / "device.key";
    auto key = ReadFile(file);
    if (key && key->size() != kKeySize) {
        LogError("{}: is damaged, what was protected with it is lost", file.string());
        unlink(file.c_str());
    }
    if (!std::filesystem::exists(file)) {
        // Two processes may get here at once. Only one of them can give the file its name; both then read
        // that key.
        std::filesystem::path made = file.string() + "." + ToHex(RandomBytes(8));
        if (!WriteFile(made, RandomBytes(kKeySize), Access::OnlyUser)) return {};
        if (link(made.c_str(), file.c_str()) != 0 && errno != EEXIST) rename(made.c_str(), file.c_str());
        unlink(made.c_str());
        key = ReadFile(file);
    }
    if (!key) LogError("{}: the key of protected values can't be read", file.string());
    return key;
}

}  // namespace

std::optional<std::string> Protect(std::string_view place, std::string_view plain) {
    auto key = DeviceKey();
    if (!key) return {};
    return ToBase64(Seal(*key, place, plain));
}

std::optional<std::string> Unprotect(std::string_view place, std::string_view text) {
    auto sealed = FromBase64(text);
    auto key = sealed ? DeviceKey() : std::nullopt;
    if (!key) return {};
    return Unseal(*key, place, *sealed);
}

}  // namespace engine
