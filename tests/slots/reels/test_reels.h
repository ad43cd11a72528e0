/*
 * Gives tests a reel group built from a layout file that is written on the spot, and the means to
 * spin it and read it. Build comes first, since it sets the group that the other helpers use.
 * SpinTo then runs a whole spin, and Rows and StripFrom return lists in the same order, lowest row
 * first, so they can be compared directly.
 */
#pragma once

#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/vertical_reel.h"

namespace slots {

// Reels without a machine, over strips that count upwards: item i of each has the id i.
struct TestReels : engine::TestScreen {
    // Not a multiple of the nine ids, so the pattern breaks where the strip closes: item 39 has id
    // 4 and item 0 follows with 1.
    static constexpr int32 kItems = 40;

    // Settings and children go into the XML as they are, so attribute values in them need single
    // quotes around them, and markup characters must be escaped by the caller.
    void BuildGroup(const std::string& settings, const std::string& symbols,
                    const std::string& children = "") {
        engine::WriteFile(folder.Path() / "TestReels.xml",
                          "<ReelGroup size='664 450' anchor='centre middle' symbols='" + symbols + "' " +
                              settings + ">" + children + "</ReelGroup>");
        engine::Layouts::AddFolder(folder.Path());
        // The file has the same name for each build, so a layout read earlier has to be dropped or
        // it would be used again.
        engine::Layouts::Forget();
        group = engine::Layouts::Build("TestReels", canvas)->Get<ReelGroup>();
    }
    // Reels that spin without a machine. The settings are those of the ReelGroup.
    ReelGroup& Build(const std::string& settings, const std::string& symbols = "9001",
                     const std::string& children = "") {
        BuildGroup(settings, symbols, children);
        std::vector<std::string> ids;
        for (int32 i = 0; i < kItems; ++i) ids.push_back(std::to_string(1 + i % 9));
        for (int32 i = 0; i < group->Column(); ++i) {
            group->GetReel(i)->Strip().Setup(ids);
            group->GetReel(i)->Initialize();
        }
        world.StepFor(0.1);
        return *group;
    }
    // The cast is to a reference, so asking for the wrong kind of reel throws std::bad_cast.
    template <class Reel = VerticalReel>
    Reel& At(int32 index) {
        return dynamic_cast<Reel&>(*group->GetReel(index));
    }
    // The ids on a reel, from the lowest visible row.
    std::vector<std::string> Rows(int32 index, int32 rows = 3) {
        std::vector<std::string> ids;
        for (int32 row = 0; row < rows; ++row)
            ids.push_back(group->GetReel(index)->GetMainSymbol(row)->symbolID);
        return ids;
    }
    // What Rows should return for a reel that stopped at place. Indexes past the end wrap round,
    // as with place 39.
    std::vector<std::string> StripFrom(int32 index, int32 place, int32 rows = 3) {
        std::vector<std::string> ids;
        for (int32 row = 0; row < rows; ++row)
            ids.push_back(group->GetReel(index)->Strip().GetID(place + row));
        return ids;
    }
    // Gives up after 1000 frames, nearly 17 seconds, without reporting it; a caller that depends
    // on the end checks IsBusy itself.
    void SpinTo(const std::vector<ReelStopInfo>& stops, double after = 0.5) {
        group->StartSpin();
        world.StepFor(after);
        group->StopSpin(stops);
        for (int i = 0; i < 1000 && group->IsBusy(); ++i) world.Step(1.0 / 60);
    }

    engine::TempFolder folder;
    engine::Ref<ReelGroup> group;
};

}  // namespace slots
