#include "devtools/report/screen_picture.h"

#include "engine/base/files.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/ui/screen_picture.h"

namespace devtools {

std::string SaveTestScreenshot() {
    const engine::UtcTime now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    const std::string time = engine::DateText(engine::ToLocal(now), "yyyy_M_d_H_m_s");
    const std::filesystem::path folder = engine::DataFolder() / "TestScreenshot";
    std::string name = time + ".jpg";
    for (int number = 2; exists(folder / name); ++number) name = fmt::format("{}_{}.jpg", time, number);
    engine::WriteFile(folder / name, engine::ScreenPicture().EncodeJpeg());
    return name;
}

}  // namespace devtools
