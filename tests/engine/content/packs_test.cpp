/*
 * Checks how labelled content is measured, downloaded, cleared and looked up, using one folder as
 * the source and another as the store. The fixture writes a small catalogue and its files, and the
 * tests count bytes to see what is still missing from the store. Answers arrive through the main
 * queue, so the helpers drain it before they return. Files shared by two labels count once.
 */
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/content/content_packs.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::ElementsAre;
using Download = ContentPacks::Download;

// Callbacks hold Refs, which no other thread may so much as copy.
struct ForMainThread {
    ForMainThread() = default;
    // Declaring a copy constructor leaves the type without a move, so handing the callback on by
    // moving it is checked here too.
    ForMainThread(const ForMainThread&) { EXPECT_TRUE(OnMainThread()); }
    ~ForMainThread() { EXPECT_TRUE(OnMainThread()); }
};

class PacksTest : public testing::Test {
protected:
    // A label may name a folder or single files. TexShop covers both pictures, 10 + 5 = 15 bytes;
    // TexHelp covers the first picture and the text, 10 + 4 = 14.
    void SetUp() override {
        WriteFile(folder.Path() / "from/packs.csv",
                  "label,path\nTexShop,art/shop\nTexHelp,art/shop/Gold_1.png\nTexHelp,help.txt\n");
        WriteFile(folder.Path() / "from/art/shop/Gold_1.png", "0123456789");
        WriteFile(folder.Path() / "from/art/shop/gold_2.png", "01234");
        WriteFile(folder.Path() / "from/help.txt", "help");
        packs.SetUp([](bool worked) { EXPECT_TRUE(worked); });
    }
    int64_t SizeOf(const ContentPacks::Labels& labels) {
        int64_t size = -1;
        // The callback writes to a local variable, so the queue must be drained before this method
        // returns.
        packs.FindSize(labels, [&](int64_t found) { size = found; });
        EXPECT_EQ(size, -1) << "answers never come inside the call";
        DrainMainQueue();
        return size;
    }
    Download Load(const ContentPacks::Labels& labels) {
        // Returns a copy of the state once it has left Loading, whether the download succeeded or
        // failed.
        const auto download = packs.Load(labels);
        DrainMainQueueUntil([&] { return download->state != Download::State::Loading; });
        return *download;
    }

    TempFolder folder;
    ContentPacks packs{folder.Path() / "from", folder.Path() / "to"};
};

TEST_F(PacksTest, LabelsCountAsTheirUnion) {
    EXPECT_EQ(SizeOf({"TexShop"}), 15);
    EXPECT_EQ(SizeOf({"TexShop", "TexHelp"}), 19);
    EXPECT_EQ(SizeOf({"Unknown"}), 0);

    const Download first = Load({"TexHelp"});
    EXPECT_EQ(first.state, Download::State::Succeeded);
    EXPECT_EQ(first.loaded, 14);
    // Sizes count only what is not yet stored. TexHelp brought the shared picture along, so
    // TexShop lacks just the 5 bytes of gold_2.
    EXPECT_EQ(SizeOf({"TexShop"}), 5);
    EXPECT_EQ(Load({"TexShop", "TexHelp"}).total, 5);
    EXPECT_EQ(SizeOf({"TexShop", "TexHelp"}), 0);
    // Clearing a label also removes the file it shares: 10 + 4 bytes are missing again, and gold_2
    // stays.
    packs.Clear({"TexHelp"});
    EXPECT_EQ(SizeOf({"TexShop", "TexHelp"}), 14);
}

TEST_F(PacksTest, AFailedDownloadSaysSo) {
    harness::ExpectError("help.txt: can't be read");
    std::filesystem::remove(folder.Path() / "from/help.txt");
    const Download download = Load({"TexHelp"});
    EXPECT_EQ(download.state, Download::State::Failed);
    // The picture's 10 bytes arrived before the missing text failed, and they remain counted.
    EXPECT_EQ(download.loaded, 10);
}

TEST_F(PacksTest, AssetsAreFoundByKeyAndFetchedWhenMissing) {
    // A key is the file name without folder or extension, in either case. Finding it fetches the
    // file if need be, which is why TexShop then lacks only 5 bytes.
    ASSERT_TRUE(packs.Find("GOLD_1"));
    EXPECT_EQ(packs.Find("gold_1")->bytes, "0123456789");
    EXPECT_EQ(SizeOf({"TexShop"}), 5);
    EXPECT_FALSE(packs.Find("gold_9"));

    std::vector<std::string> order;
    // An unknown key is skipped without a call of its own; the last callback then reports that the
    // set wasn't whole. The held objects check on which thread the callbacks are copied and
    // destroyed.
    packs.FindLater(
        {"gold_2", "gold_9", "help"},
        [&, held = ForMainThread()](auto asset) { order.push_back(asset->key + "=" + asset->bytes); },
        [&, held = ForMainThread()](bool whole) { order.push_back(whole ? "whole" : "not whole"); });
    DrainMainQueueUntil([&] { return order.size() == 3; });
    EXPECT_THAT(order, ElementsAre("gold_2=01234", "help=help", "not whole"));
}

TEST(ContentTest, WithoutACatalogueThereIsNothing) {
    harness::ExpectError("no catalogue of content");
    const TempFolder folder;
    ContentPacks packs(folder.Path(), folder.Path() / "to");
    // The optional tells an answer of false from no answer at all.
    std::optional<bool> worked;
    packs.SetUp([&](bool answer) { worked = answer; });
    DrainMainQueue();
    EXPECT_EQ(worked, false);
    EXPECT_FALSE(packs.Find("anything"));
}

}  // namespace
}  // namespace engine
