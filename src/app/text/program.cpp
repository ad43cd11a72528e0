/*
 * Answers questions about the device and the installed version. The device's facts are asked for
 * at each call, and version.txt is read again each time. FromFile hands its text to one of the two
 * Extract functions, which can also be given a text from elsewhere.
 */
#include "app/text/program.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/text.h"
#include "engine/platform/device.h"

namespace app {
namespace {

// The names are looked for anywhere in the system's name, and case counts.
bool SystemIs(std::initializer_list<std::string_view> names) {
    const std::string system = engine::Platform<engine::Device>().Facts().system;
    return std::any_of(names.begin(), names.end(),
                       [&](std::string_view name) { return system.find(name) != system.npos; });
}

// "name: value" on a line of its own.
std::string Extract(std::string_view info, std::string_view name) {
    while (!info.empty()) {
        // The name must begin the line with a colon right behind it, so a longer name that starts
        // alike doesn't match. The first match wins, and its value ends at the next colon:
        // "buildVersion: 1.2:7" gives "1.2".
        std::string_view line = info.substr(0, info.find('\n'));
        info.remove_prefix(std::min(line.size() + 1, info.size()));
        if (!line.starts_with(name) || !line.substr(name.size()).starts_with(':')) continue;
        line.remove_prefix(name.size() + 1);
        return std::string(engine::Trim(line.substr(0, line.find(':'))));
    }
    engine::LogError("{} 항목을 찾을 수 없습니다.", name);
    return "Unknown";
}

// Takes the extractor as a plain function, so that both versions share the reading and the logging
// of a file that can't be read.
std::string FromFile(std::string (*extract)(std::string_view)) {
    const auto file = engine::DataFolder() / "version.txt";
    if (const auto text = engine::ReadFile(file)) return extract(*text);
    engine::LogError("PersistentDataPath에서 version.txt 파일을 찾을 수 없습니다: {}", file.string());
    return {};
}

}  // namespace

bool IsInIOS() { return SystemIs({"iOS", "iPhone", "iPadOS"}); }
bool IsInMacOS() { return SystemIs({"Mac OS"}); }

std::string GetDeviceCID() { return engine::Platform<engine::Device>().Facts().device_id; }

std::string GetMyIP() {
    const std::string address = engine::Platform<engine::Device>().Facts().address;
    return address.empty() ? "127.0.0.1" : address;
}

std::string GetBuildVersion() { return FromFile(ExtractBuildVersion); }
std::string GetSlotVersion() { return FromFile(ExtractSlotVersion); }
std::string ExtractBuildVersion(std::string_view version_info) {
    return Extract(version_info, "buildVersion");
}
std::string ExtractSlotVersion(std::string_view version_info) { return Extract(version_info, "slotVersion"); }

}  // namespace app
