/*
 * Checks that skins, toggles and localized sounds show the right child or clip when the season, an
 * index or the language changes. Most tests write a small layout into a temporary folder, build it
 * on the canvas and then look at which children are active. Skin and language are global, so a
 * test that changes them has to put them back for the next one.
 */
#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/base/look/localized.h"
#include "slots/framework/base/look/skin.h"
#include "slots/framework/base/look/toggles.h"

namespace slots {
namespace {

class LookTest : public testing::Test, protected engine::TestScreen {
protected:
    // The global skin outlives the canvas, so it is reset even after a failed test.
    ~LookTest() override { Skin::SetGlobalSkin(SkinType::None); }
    // Names of the active direct children in their order, each followed by a space; hence the
    // space at the end of the expected texts.
    std::string Active(const engine::Object& parent) {
        std::string names;
        for (const auto& child : parent.Children())
            if (child->Active()) names += child->Name() + " ";
        return names;
    }
};

TEST_F(LookTest, AllFollowTheSeason) {
    EXPECT_EQ(Skin::ConvertToSkinType("CHRISTMAS"), SkinType::Christmas);
    EXPECT_EQ(Skin::ConvertToSkinType("other"), SkinType::None);
    engine::Object& dressed = canvas.AddChild("dressed");
    // The children are matched to a skin by name, in lower case.
    for (const char* name : {"none", "christmas"}) dressed.AddChild(name);
    dressed.Add<SceneObjectSkin>();
    EXPECT_EQ(Active(dressed), "none ");
    Skin::SetGlobalSkin(SkinType::Christmas);
    EXPECT_EQ(Active(dressed), "christmas ");
    Skin::SetGlobalSkin(SkinType::ChineseNewYear);  // it has no look for that
    EXPECT_EQ(Active(dressed), "christmas ");
    dressed.SetActive(false);
    // The season changes while the object is hidden. It must catch up when shown, or it would
    // still wear christmas.
    Skin::SetGlobalSkin(SkinType::None);
    dressed.SetActive(true);
    EXPECT_EQ(Active(dressed), "none ");
}

TEST_F(LookTest, ASkinOfItsOwnComesBackWhenShown) {
    engine::TempFolder folder;
    // With useGlobalSkin off, a change of season still dresses the object while it is visible.
    // Being shown again brings back its currentSkin.
    engine::WriteFile(folder.Path() / "TestSkin.xml",
                      "<SceneObjectSkin useGlobalSkin='false' currentSkin='ChineseNewYear'>"
                      "<Node name='christmas'/><Node name='chinesenewyear'/></SceneObjectSkin>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    engine::Object& dressed = *engine::Layouts::Build("TestSkin", canvas);
    EXPECT_EQ(Active(dressed), "chinesenewyear ");
    Skin::SetGlobalSkin(SkinType::Christmas);
    EXPECT_EQ(Active(dressed), "christmas ");
    dressed.SetActive(false);
    dressed.SetActive(true);
    EXPECT_EQ(Active(dressed), "chinesenewyear ");
}

TEST_F(LookTest, TogglesShowWhatTheyName) {
    engine::TempFolder folder;
    engine::WriteFile(folder.Path() / "TestToggle.xml",
                      "<SceneObjectVisibleToggle><Node name='onTargets'/><Node name='offTargets'/>"
                      "<Node name='targets'/><Node name='targets'/></SceneObjectVisibleToggle>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    const auto toggle = engine::Layouts::Build("TestToggle", canvas)->Get<SceneObjectVisibleToggle>();
    toggle->SetOn(true);
    // The index counts the nodes called targets from 0, so 1 is the last of the two. Just one of
    // them is active beside onTargets.
    toggle->TurnOnByIndexInMultiple(1);
    EXPECT_EQ(Active(toggle->GetObject()), "onTargets targets ");
    toggle->TurnOnByIndexInMultiple(2);  // there is none
    // An index past the end leaves an active object instead of none.
    EXPECT_TRUE(toggle->ActiveObject());
    toggle->SetOn(false);
    toggle->TurnOff();
    EXPECT_EQ(Active(toggle->GetObject()), "offTargets ");
}

TEST_F(LookTest, SoundsFollowTheLanguage) {
    // The id in the layout is a term's key, and the term's text in each language is the name of a
    // clip.
    engine::Terms::Merge("key,EN,KO\nbase_test_hello,slot_win,slot_coin\n", "test");
    engine::TempFolder folder;
    engine::WriteFile(folder.Path() / "TestHello.xml",
                      "<SoundPlayer class='LocalizationSoundPlayer' id='base_test_hello'/>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    const auto player = engine::Layouts::Build("TestHello", canvas)->Get<SoundPlayer>();
    EXPECT_EQ(player->AudioClip()->Name(), "slot_win");
    engine::Terms::SetLanguage("KO");
    // The player is not rebuilt: asking it again gives the clip of the language now set.
    EXPECT_EQ(player->AudioClip()->Name(), "slot_coin");
    engine::Terms::SetLanguage("JP");  // has none
    // Without a JP column the EN clip is used.
    EXPECT_EQ(player->AudioClip()->Name(), "slot_win");
    engine::Terms::SetLanguage("EN");
}

}  // namespace
}  // namespace slots
