// The scenes of the windows, and a table's window with something in it: "./run --screen PCTableWindow".
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "pc/window/frame/pc_popup_window.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/table_caption_bar.h"
#include "table/samples/samples.h"

namespace pc {
namespace {

// Gives the layout a canvas of its own under the scene's root and returns the component that was
// built in it.
template <class Component>
engine::Ref<Component> Build(engine::Object& root) {
    return engine::Layouts::Build<Component>(root.AddChild("canvas").Add<engine::UiCanvas>().GetObject());
}

void BuildSample(engine::Object& root) {
    const auto window = Build<PCTableWindow>(root);
    // The call runs after BuildSample has returned, so it holds the window by a captured copy of
    // the reference.
    window->After(0, [window] {
        table::ShowSampleTable(packets::_e_si_no::HO_NORMAL, 6);
        window->GetCaptionBar().SetTableName("Harbour 12");
        window->GetCaptionBar().SetObserverCount(engine::Terms::Text("common_watching") + " 4");
        window->RefreshMultiTableButton(1);
    });
}

// The constant exists for its initializer, which registers the scenes by name during static
// initialization. Its value carries no meaning.
const bool kRegistered = [] {
    engine::World::RegisterScene("PCTable", Build<PCTableWindow>);
    engine::World::RegisterScene("PCPopup", Build<PCPopupWindow>);
    engine::World::RegisterScene("PCTableWindow", BuildSample);
    return true;
}();

}  // namespace
}  // namespace pc
