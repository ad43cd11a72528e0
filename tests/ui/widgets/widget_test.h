/*
 * Gives widget tests a screen and builds the widget under test from its own layout or from XML
 * written into a temporary folder.
 */
#pragma once
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace ui {

class WidgetTest : public testing::Test, protected engine::TestScreen {
protected:
    WidgetTest() { engine::Layouts::AddFolder(folder_.Path()); }
    ~WidgetTest() override { canvas.Destroy(); }

    // From its layout, or from one that is written here.
    template <class T>
    engine::Ref<T> Build() {
        return engine::Layouts::Build<T>(canvas);
    }
    template <class T>
    engine::Ref<T> Build(std::string_view xml) {
        engine::WriteFile(folder_.Path() / "UnderTest.xml", xml);
        // Comes after writing, so that a second Build in one test doesn't get the earlier layout.
        engine::Layouts::Forget();
        return engine::Layouts::Build("UnderTest", canvas)->GetBelow<T>(true);
    }

private:
    engine::TempFolder folder_;
};

}  // namespace ui
