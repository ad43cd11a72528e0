/*
 * Writes the version into the text when it is created, and offers the build date as a formatted
 * string.
 */
#include "ui/widgets/texts/version_text.h"

#include "app/build_date.h"
#include "engine/platform/device.h"

namespace ui {

void VersionText::OnCreated() {
    Text::OnCreated();
    Set("Ver " + engine::Platform<engine::Device>().Facts().version);
}

std::string VersionText::GetBuileDate() { return app::BuildDate::ToString("yyyy-MM-dd HH:mm:ss"); }

}  // namespace ui
