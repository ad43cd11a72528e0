/*
 * Builds keys from a layout and keeps their label and lit look in step with their state.
 */
#include "devtools/frame/developer_key.h"

#include "engine/ui/layout.h"

namespace devtools {

DeveloperKey& DeveloperKey::Make(engine::Object& parent, const std::string& label,
                                 std::function<void()> press, const char* layout) {
    // The built object must carry a DeveloperKey, as the result is dereferenced at once.
    DeveloperKey& key = *engine::Layouts::Build(layout, parent)->Get<DeveloperKey>();
    key.SetLabel(label);
    key.press = std::move(press);
    return key;
}

void DeveloperKey::SetLabel(const std::string& label) {
    text->Set(label);
    GetObject().SetName(label);
}

void DeveloperKey::SetOn(bool on) {
    // A new key counts as unlit, so SetOn(false) leaves the layout's own style.
    if (std::exchange(isOn, on) != on)
        GetObject().Get<engine::Button>()->SetStyle(on ? "dev-key-on" : "dev-key");
}

}  // namespace devtools
