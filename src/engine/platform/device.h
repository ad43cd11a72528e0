#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/geometry.h"
#include "engine/platform/platform.h"

namespace engine {

struct DeviceFacts {
    std::string model;
    std::string system;          // such as "Debian GNU/Linux 12 (bookworm)"
    std::string device_id;       // stays the same on this device, and tells nothing else about it
    std::string advertising_id;  // empty where there is none, or the player refused it
    std::string address;         // in the local network
    std::string region;          // two capital letters, "KR"
    std::string language;        // two small letters, "ko"
    int memory = 0;              // megabytes
    std::string version;         // of this program
};

struct Position {
    double latitude = 0;
    double longitude = 0;
};

class Device {
public:
    static Device& Native();
    virtual ~Device() = default;
    virtual DeviceFacts Facts() = 0;
    // Of the first network card, one with a cable before one without: twelve digits in capitals, or empty.
    virtual std::string HardwareAddress() = 0;
    // Comes late, or never. Nothing: this device doesn't know where it is.
    virtual void FindPosition(std::function<void(std::optional<Position>)> done) = 0;
    virtual void Vibrate(int milliseconds) = 0;
};

class Clipboard {
public:
    static Clipboard& Native();
    virtual ~Clipboard() = default;
    virtual std::string Text() = 0;
    virtual void SetText(const std::string& text) = 0;
};

class Browser {
public:
    static Browser& Native();
    virtual ~Browser() = default;
    // Web and mail addresses only: what comes from a server must not start anything else.
    virtual bool Open(const std::string& address) = 0;
    // The system took the last address, and has found since that it has no browser for it.
    virtual bool Failed() { return false; }
};

class Permissions {
public:
    enum class Kind { Notifications, Position, Pictures };

    static Permissions& Native();
    virtual ~Permissions() = default;
    virtual bool Has(Kind kind) = 0;
    virtual void Ask(Kind kind, std::function<void(bool granted)> done) = 0;
};

class Screen {
public:
    enum class Orientation { Portrait, Landscape };

    static Screen& Native();
    virtual ~Screen() = default;
    virtual Vec2 Size() = 0;      // pixels
    virtual Rect SafeArea() = 0;  // pixels from the bottom left: what no notch or rounded corner covers
    virtual Orientation Held() = 0;
    // A phone turns later; a desktop reports the orientation as reached at once.
    virtual void Turn(Orientation wanted) = 0;
};

}  // namespace engine
