#include "devtools/system/system_contents.h"

#include <malloc.h>

#include "devtools/system/device_info.h"
#include "engine/data/text_pattern.h"
#include "engine/platform/device.h"
#include "slots/framework/info/slot_preset.h"

namespace devtools {
namespace {

std::string Title(std::string_view title) { return fmt::format("<color=#FF6A00>{}  :  </color>", title); }

std::string Fact(std::string_view title, const std::string& value) {
    return Title(title) + engine::Text::Literal(value) + '\n';
}

std::string Megabytes(size_t bytes) { return fmt::format("{}mb", bytes >> 20); }

// The second that runs counts. Whole days aren't shown.
std::string Uptime(std::string_view clock, double seconds) {
    const int64 passed = int64(seconds + engine::Clock::kGrace) + 1;
    return engine::FillText("{0} - {1:D2}h {2:D2}m {3:D2}s\n", clock, passed / 3600 % 24, passed / 60 % 60,
                            passed % 60);
}

}  // namespace

void SystemContents::OnCreated() {
    Component::OnCreated();
    createdInReal = engine::World::Get().clock.RealTime();
    createdInGame = engine::World::Get().clock.GameTime();
}

void SystemContents::Initialize() { slotVersion = slots::SlotGameVersion::Full(); }

void SystemContents::SetActive(bool on) {
    DeveloperToolsContents::SetActive(on);
    on ? updating.Restart(*this, UpdateSystemInfo()) : updating.Stop();
}

engine::Routine SystemContents::UpdateSystemInfo() {
    for (;;) {
        systemText->SetRich(SystemInfo());
        co_await engine::Seconds(1);
    }
}

std::string SystemContents::SystemInfo() const {
    const engine::Clock& clock = engine::World::Get().clock;
    const DeviceInfo device = DeviceInfo::Read();
    const engine::Rect safe = engine::Platform<engine::Screen>().SafeArea();
    const struct mallinfo2 memory = mallinfo2();
    return Title("Uptime") + '\n' + Uptime("Real", clock.RealTime() - createdInReal) +
           Uptime("Game", clock.GameTime() - createdInGame) + '\n' +

           Fact("Slot Version", slotVersion) + Fact("Program Version", device.AppVersion) + '\n' +

           Fact("OS", device.operatingSystem) +
           Fact("Screen Size", fmt::format("{} x {}", device.screenWidth, device.screenHeight)) +
           Fact("Screen SafeArea",
                fmt::format("(x:{}, y:{}, width:{}, height:{})", safe.x, safe.y, safe.w, safe.h)) +
           Fact("Device Model", device.deviceModel) + Fact("Device Name", device.deviceName) +
           Fact("Device Type", device.deviceType) + '\n' +

           Fact("Graphics Device Name", device.graphicsDeviceName) +
           Fact("Graphics Device Memory Size",
                device.graphicsMemorySize > 0 ? fmt::format("{}mb", device.graphicsMemorySize) : "unknown") +
           Fact("Graphics Device Vendor", device.graphicsDeviceVendor) + '\n' +

           Fact("Reserved Memory", Megabytes(memory.arena + memory.hblkhd)) +
           Fact("Unused Reserved Memory", Megabytes(memory.fordblks)) +
           Fact("Allocated Memory", Megabytes(memory.uordblks + memory.hblkhd));
}

}  // namespace devtools
