#include "engine/platform/linux_device.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/core/world.h"
#include "engine/platform/device.h"
#include "engine/platform/processes.h"

namespace engine {
namespace {

constexpr const char* kVersion = "1.0.0";

std::string FirstLine(const char* file) {
    const std::string text = ReadFile(file).value_or("");
    return text.substr(0, text.find('\n'));
}

std::string SystemName() {
    const std::string text = "\n" + ReadFile("/etc/os-release").value_or("");
    constexpr std::string_view kName = "\nPRETTY_NAME=\"";
    const size_t found = text.find(kName);
    if (found == std::string::npos) return "Linux";
    const size_t begin = found + kName.size();
    return text.substr(begin, text.find('"', begin) - begin);
}

// The machine's own id must stay here; its digest together with our name can go out.
std::string DeviceId() {
    std::string id;
    for (const char byte : Sha256("cardroom " + FirstLine("/etc/machine-id")).substr(0, 16))
        id += fmt::format("{:02x}", static_cast<uint8_t>(byte));
    return id;
}

std::string LocalAddress() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return {};
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> owner(all, freeifaddrs);
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET || one->ifa_flags & IFF_LOOPBACK) continue;
        char text[INET_ADDRSTRLEN] = "";
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
        return text;
    }
    return {};
}

// "ko_KR.UTF-8" gives "ko" and "KR".
std::pair<std::string, std::string> LanguageAndRegion() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const std::string_view value = std::getenv(name) ? std::getenv(name) : "";
        if (value.size() >= 5 && value[2] == '_')
            return {std::string(value.substr(0, 2)), std::string(value.substr(3, 2))};
    }
    return {"en", "US"};
}

class LinuxDevice : public Device {
public:
    DeviceFacts Facts() override {
        const auto [language, region] = LanguageAndRegion();
        const int64_t memory = int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGE_SIZE);
        return {.model = FirstLine("/sys/devices/virtual/dmi/id/product_name"),
                .system = SystemName(),
                .device_id = DeviceId(),
                .advertising_id = {},
                .address = LocalAddress(),
                .region = region,
                .language = language,
                .memory = static_cast<int>(memory >> 20),
                .version = kVersion};
    }
    std::string HardwareAddress() override { return FirstHardwareAddress("/sys/class/net"); }
    void FindPosition(std::function<void(std::optional<Position>)> done) override {
        PostToMain([done = std::move(done)] { done(std::nullopt); });
    }
    void Vibrate(int) override {}
};

// Without a window, as in tests, the program has a clipboard to itself.
class LinuxClipboard : public Clipboard {
public:
    std::string Text() override {
        if (!SDL_WasInit(SDL_INIT_VIDEO)) return text_;
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        return text ? text.get() : "";
    }
    void SetText(const std::string& text) override {
        text_ = text;
        if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
    }

private:
    std::string text_;
};

class LinuxBrowser : public Browser {
public:
    bool Open(const std::string& address) override {
        for (const char* allowed : {"https://", "http://", "mailto:"}) {
            if (!address.starts_with(allowed)) continue;
            opener_ = Platform<Processes>().Start({"xdg-open", address});
            return opener_ != 0;
        }
        LogWarning("not opened, as it is no web address: {}", address);
        return false;
    }
    bool Failed() override { return Platform<Processes>().Failed(opener_); }

private:
    int opener_ = 0;
};

// A desktop asks nobody.
class LinuxPermissions : public Permissions {
public:
    bool Has(Kind) override { return true; }
    void Ask(Kind, std::function<void(bool)> done) override {
        PostToMain([done = std::move(done)] { done(true); });
    }
};

class LinuxScreen : public Screen {
public:
    Vec2 Size() override { return World::Get().ScreenSize(); }
    Rect SafeArea() override { return {0, 0, Size().x, Size().y}; }
    Orientation Held() override { return held_; }
    void Turn(Orientation wanted) override { held_ = wanted; }

private:
    Orientation held_ = Orientation::Portrait;
};

}  // namespace

// Bridges and tunnels come and go: they have no device behind them.
std::string FirstHardwareAddress(const std::filesystem::path& cards) {
    std::map<std::pair<bool, std::string>, std::string> addresses;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(cards, error)) {
        const std::filesystem::path& card = entry.path();
        const bool ethernet_frames = ReadFile(card / "type") == "1\n";
        if (!ethernet_frames || !exists(card / "device", error)) continue;
        std::string& address = addresses[{exists(card / "wireless", error), card.filename()}];
        for (const unsigned char letter : ReadFile(card / "address").value_or("")) {
            if (std::isxdigit(letter)) address += static_cast<char>(std::toupper(letter));
        }
    }
    return addresses.empty() ? "" : addresses.begin()->second;
}

Device& Device::Native() {
    static LinuxDevice device;
    return device;
}
Clipboard& Clipboard::Native() {
    static LinuxClipboard clipboard;
    return clipboard;
}
Browser& Browser::Native() {
    static LinuxBrowser browser;
    return browser;
}
Permissions& Permissions::Native() {
    static LinuxPermissions permissions;
    return permissions;
}
Screen& Screen::Native() {
    static LinuxScreen screen;
    return screen;
}

}  // namespace engine
