/*
 * Checks that a text takes the style its layout names for the current language, and its usual
 * style in any language without one, as soon as the language changes.
 */
#include "tests/ui/content/content_test.h"
#include "ui/content/set_custom_localize_text.h"

namespace app {
namespace {

TEST_F(ContentTest, ATextHasAnotherStyleInSomeLanguages) {
    engine::WriteFile(folder.Path() / "Localized.xml",
                      R"(<Text name="label" style="title" class="SetCustomLocalizeText" ko="small"/>)");
    engine::Layouts::AddFolder(folder.Path());
    engine::Terms::SetLanguage("EN");
    engine::Layouts::Build("Localized", canvas);
    engine::Object& label = Find("label");
    const auto style = [&] { return label.Get<engine::Text>()->Style(); };

    EXPECT_EQ(style(), "title");
    engine::Terms::SetLanguage("KO");
    EXPECT_EQ(style(), "small");
    // Switching the object off gives the usual style back, and switching it on applies the
    // language's style again.
    label.SetActive(false);
    EXPECT_EQ(style(), "title");
    label.SetActive(true);
    EXPECT_EQ(style(), "small");
    engine::Terms::SetLanguage("JP");
    EXPECT_EQ(style(), "title");
    engine::Terms::SetLanguage("EN");
}

}  // namespace
}  // namespace app
