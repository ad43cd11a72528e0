// The screens for trying things out, each by the name of its layout: "./run --screen TestProtocolManager".
#include "engine/ui/layout.h"
#include "ui/popup/window_stage.h"

namespace devtools {
namespace {

const bool test_screens_known = [] {
    for (const std::string name :
         {"TestProtocolManager", "TestPlayerSeat", "TestPopup", "TestTournamentResult", "TestSpinAndGoWheel",
          "TestHandCaculator", "TestCard", "SpineCardTest", "SpineTest", "TestTimeChip", "CsvExporter",
          "IssueReporter"})
        engine::World::RegisterScene(name, [name](engine::Object& root) {
            engine::Layouts::Build(name, ui::PlaceForPhoneLayouts(ui::AddSceneCanvas(root)));
        });
    return true;
}();

}  // namespace
}  // namespace devtools
