// Pictures by atlas, and textures by key.
#include "tests/ui/content/content_test.h"
#include "ui/content/atlas_manager.h"
#include "ui/widgets/parts/small_parts.h"

namespace app {
namespace {

// The width serves as the mark by which a test recognises which file it got.
std::string Png(int width) { return engine::Picture(width, 1).EncodePng(); }

TEST_F(ContentTest, AtlasesHaveTheirFolders) {
    // The number of an atlas and the number in its folder's name don't agree, as 11 and "05.TV"
    // show, so the pairs are spelled out. Numbers without a folder, -1 among them, give an empty
    // name.
    const std::pair<int, std::string> rows[] = {{0, "avatar"},
                                                {6, "00.common"},
                                                {7, "001.lobby"},
                                                {11, "05.TV"},
                                                {21, "15.carddeck"},
                                                {28, "023.Ranking"},
                                                {32, "027.spinandgo"},
                                                {35, "034.pc_inbox"},
                                                {45, "200.localizeimage"},
                                                {46, ""},
                                                {47, ""},
                                                {-1, ""}};
    for (const auto& [number, folder] : rows) EXPECT_EQ(AtlasTypeByFileName(AtlasType(number)), folder);

    const auto atlases = AtlasManager::Instance();
    // The same name is found in one atlas and not in another: a sprite is looked up in the atlas
    // that was asked for, without searching the rest.
    EXPECT_FALSE(atlases->GetSprite(AtlasType::KRV_09_login, "loadingbar").Empty());
    EXPECT_TRUE(atlases->GetSprite(AtlasType::Club, "loadingbar").Empty());
    // Asked twice, because a miss must remain a miss when it is asked for again.
    EXPECT_FALSE(atlases->GetAtlas("no_such_atlas"));
    EXPECT_FALSE(atlases->GetAtlas("no_such_atlas"));
}

TEST_F(ContentTest, ADownloadedAtlasComesFirstAndOutlivesTheSlotMachines) {
    const auto atlases = AtlasManager::Instance();
    // The avatar atlas is given the content of the login folder, whose "loadingbar" then proves
    // where the sprite came from. Clear must leave this assignment alone.
    atlases->SetAddressableAtlas("avatar", {"009.login"});
    atlases->Clear();
    EXPECT_FALSE(atlases->GetSprite(AtlasType::Avata, "loadingbar").Empty());
}

TEST(NewestFew, DropsTheOldest) {
    // There is room for two. Renewing "a" makes "b" the oldest, so "c" pushes out "b" although "a"
    // came first. Keeping "a" again replaces its value and leaves "c" in place.
    NewestFew<int> kept(2);
    kept.Keep("a", 1);
    kept.Keep("b", 2);
    kept.Renew("a");
    kept.Keep("c", 3);
    EXPECT_TRUE(kept.Find("a"));
    EXPECT_FALSE(kept.Find("b"));
    kept.Keep("a", 4);
    EXPECT_EQ(*kept.Find("a"), 4);
    EXPECT_TRUE(kept.Find("c")) << "the same key takes no second place";
}

TEST_F(ContentTest, TexturesComeFromDownloadedContentOrFromTheProgram) {
    // The table puts the folder art/shop under a label. "Poster.png" there is 5 wide and the
    // program's "poster.png" is 3, so the width tells which one was taken, and that capitals don't
    // matter. "plain" exists in the program alone.
    engine::WriteFile(folder.Path() / "source/packs.csv", "label,path\nTexUI,art/shop\n");
    engine::WriteFile(folder.Path() / "source/art/shop/Poster.png", Png(5));
    engine::WriteFile(folder.Path() / "source/art/shop/broken.png", "no picture");
    engine::WriteFile(folder.Path() / "program/textures/poster.png", Png(3));
    engine::WriteFile(folder.Path() / "program/textures/plain.png", Png(4));
    engine::Sprites::AddFolder(folder.Path() / "program");
    engine::ContentPacks packs(folder.Path() / "source", folder.Path() / "loaded");
    packs.SetUp([](bool) {});

    EXPECT_EQ(LoadTexture(packs, "poster").NativeSize().x, 5);
    EXPECT_EQ(LoadTexture(packs, "plain").NativeSize().x, 4);
    // A file that can't be read as a picture ends like a missing one, with an empty texture.
    EXPECT_TRUE(LoadTexture(packs, "broken").Empty());
    EXPECT_TRUE(LoadTexture(packs, "missing").Empty());
}

TEST_F(ContentTest, AnImageWithoutItsTextureShowsItsOwnOne) {
    engine::WriteFile(folder.Path() / "art/textures/own.png", Png(3));
    engine::WriteFile(folder.Path() / "art/textures/special.png", Png(5));
    engine::Sprites::AddFolder(folder.Path() / "art");
    engine::Layouts::AddFolder(folder.Path());
    engine::WriteFile(
        folder.Path() / "Pictures.xml",
        R"(<Column><RawImageEx name="full" _imgName="own"/><RawImageEx name="bare"/></Column>)");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Build("Pictures", canvas);
    world.StepFor(0.1);

    const auto full = Find("full").Get<ui::RawImageEx>();
    const auto bare = Find("bare").Get<ui::RawImageEx>();
    EXPECT_EQ(full->GetSprite().NativeSize().x, 3);
    int done = 0;
    const auto count = [&] { ++done; };
    full->SetTexture("special", count);
    EXPECT_EQ(full->GetSprite().NativeSize().x, 5);
    // The fallback is the image's own picture, 3 wide, and not the 5 wide one shown just before.
    // It still counts as done.
    full->SetTexture("missing", count);
    EXPECT_EQ(full->GetSprite().NativeSize().x, 3);
    EXPECT_EQ(done, 2);
    // Without a picture of its own the image stays empty and the callback isn't called: the count
    // remains 2.
    bare->SetTexture("missing", count);
    EXPECT_TRUE(bare->GetSprite().Empty());
    EXPECT_EQ(done, 2);
}

}  // namespace
}  // namespace app
