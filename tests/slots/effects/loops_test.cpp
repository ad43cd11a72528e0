/*
 * Checks that landed trigger symbols keep their Hit look while the last reel is held, and go back
 * to Idle once the reels have stopped. Both loop classes go through the same run, each with its
 * own item element. Spin only starts the reels and names their stops; the test itself steps to the
 * moments it looks at.
 */
#include "slots/framework/effects/loops/reel_effect_symbol_loop.h"
#include "slots/framework/effects/loops/reel_effect_symbol_loop_v2.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

// Two of three symbols land, and the last reel is held.
class SymbolLoopTest : public testing::Test, protected TestReels {
protected:
    // The loop text completes the opening ReelEffect tag with its class and then adds the item, so
    // it must come straight after the element's name.
    void Put(const std::string& loop) {
        Build("columns='3' rows='3'");
        engine::WriteFile(folder.Path() / "TestLoops.xml",
                          "<ReelEffect " + loop +
                              "<ReelEffectPreset triggerSymbols='8' startCount='3' overPaylineOnly='false'>"
                              "<Node name='prefab'/></ReelEffectPreset></ReelEffect>");
        engine::Layouts::Forget();
        effect = engine::Layouts::Build("TestLoops", group->GetObject())->Get<ReelEffect>();
        effect->SetPaylinesData(false, {});
        world.StepFor(0.1);
    }
    void Spin() {
        group->StartSpin();
        world.StepFor(0.5);
        // Stop 7 shows the 8 in row 0 and stop 0 shows none, so two of the three needed land and
        // reel 2 is held.
        group->StopSpin({{0, 0, 7, 0}, {0, 1, 7, 0}, {0, 2, 0, 0}}, 0);
    }
    engine::Ref<ReelEffect> effect;
    SymbolVisualType Shown(int32 reel, int32 row) {
        return group->GetReel(reel)->GetMainSymbol(row)->GetVisual().visualType;
    }
};

TEST_F(SymbolLoopTest, LandedSymbolsMoveUntilTheReelsStop) {
    for (const char* loop : {"class='ReelEffectSymbolLoop'><ReelEffectSymbolLoopItem targetSymbolID='8' "
                             "loopVisualType='Hit' loopAnimCycle='0.2'/>",
                             "class='ReelEffectSymbolLoopV2'><ReelEffectSymbolLoopV2Item presetIndexList='0' "
                             "targetSymbolIDList='8' loopVisualType='Hit'/>"}) {
        Put(loop);
        Spin();
        world.StepFor(2);
        // Cutting the loop off midway must not spoil the next spin, which is the one checked.
        effect->GetObject().SetActive(false);  // in its middle
        effect->GetObject().SetActive(true);
        world.StepFor(4);
        Spin();
        world.StepFor(2.5);
        // While reel 2 spins, the Hit looks below can only come from the loop's own phase, so the
        // test stops here if it has already landed.
        ASSERT_TRUE(group->GetReel(2)->IsSpinning()) << loop;
        EXPECT_EQ(Shown(0, 0), SymbolVisualType::Hit) << loop;
        EXPECT_EQ(Shown(1, 0), SymbolVisualType::Hit) << loop;
        EXPECT_NE(Shown(0, 1), SymbolVisualType::Hit) << loop;
        world.StepFor(3);
        EXPECT_EQ(Shown(0, 0), SymbolVisualType::Idle) << loop;
        EXPECT_EQ(Shown(1, 0), SymbolVisualType::Idle) << loop;
    }
}

}  // namespace
}  // namespace slots
