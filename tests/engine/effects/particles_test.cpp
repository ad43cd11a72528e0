/*
 * Builds a particle shower from a small layout, moves the time of a test screen forward and
 * compares screenshots. A shot equal to the one taken before anything was built means that no
 * particle is visible. The tests cover how long particles live, showers that start by themselves,
 * and positions that depend on time and not on the number of frames.
 */
#include "engine/effects/particles.h"

#include "engine/base/files.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

class ParticlesTest : public testing::Test, protected TestScreen {
protected:
    // Each test writes the same "Shower" with other settings. Forget() therefore comes after
    // writing and before building, or a layout read earlier could be used again.
    Particles& Make(const std::string& settings) {
        WriteFile(folder.Path() / "Shower.xml",
                  "<Particles anchor='centre middle' size='20' sprite='common/coin' heights='20 30' " +
                      settings + "/>");
        Layouts::AddFolder(folder.Path());
        Layouts::Forget();
        return *Layouts::Build("Shower", canvas)->Get<Particles>();
    }
    using Pixels = std::vector<uint32_t>;
    Pixels Shot() {
        const auto screen = Canvas::InMemory(720, 1280);
        screen->Begin();
        ui.Draw(*screen);
        screen->End();
        const Picture shot = screen->Shot();
        // Copies the rows as one range, from the first pixel to just behind the last.
        return {shot.Row(0), shot.Row(shot.Height())};
    }

    TempFolder folder;
    // Taken while the fixture is being constructed, before a test can add a shower.
    const Pixels empty = Shot();
};

TEST_F(ParticlesTest, FlyAsLongAsAskedAndTheirOwnLife) {
    Particles& shower = Make("rate='20' life='1' speed='200 300' angle='180'");
    EXPECT_FALSE(shower.Flying());
    shower.Play(0.5f);
    // New particles appear until 0.5 and live for 1, so the last are gone by 1.5. The checks fall
    // at 0.4, 1.4 and 1.6.
    world.StepFor(0.4);
    EXPECT_FALSE(Shot() == empty);
    world.StepFor(1);
    EXPECT_FALSE(Shot() == empty);
    world.StepFor(0.2);
    EXPECT_FALSE(shower.Flying());
    EXPECT_TRUE(Shot() == empty);

    shower.Play(Particles::kEndless);
    // Far beyond one life, so new particles must still be coming.
    world.StepFor(60);
    EXPECT_FALSE(Shot() == empty);
    shower.Stop();
    // Stop() ends the supply but not the flight: some are left after 0.5, none after 1.1.
    world.StepFor(0.5);
    EXPECT_FALSE(Shot() == empty);  // the last ones
    world.StepFor(0.6);
    EXPECT_TRUE(Shot() == empty);

    shower.Play(5);
    world.StepFor(1);
    // Clear() also removes those in flight, with no time passing.
    shower.Clear();
    EXPECT_TRUE(Shot() == empty);
}

TEST_F(ParticlesTest, StartByThemselvesWhereTheLayoutSaysSo) {
    Particles& shower = Make("burst='8' life='1' speed='300 300' angle='180' auto_play='true'");
    // Play() is never called. The second turn shows that hiding and showing again starts a new
    // burst.
    for (int turn = 0; turn < 2; ++turn) {
        world.StepFor(0.5);
        EXPECT_FALSE(Shot() == empty);
        world.StepFor(0.6);
        EXPECT_TRUE(Shot() == empty);
        shower.Hide();
        shower.Show();
    }
}

// A slow device draws fewer frames, and the same picture.
TEST_F(ParticlesTest, LieWhereTheTimePutsThem) {
    Particles& shower =
        Make("burst='5' rate='30' life='1' speed='100 300' angle='40' gravity='500' flips='2' spin='1'");
    shower.Play(2);
    // 48 steps of 1/64 and 3 of 1/4 both make 0.75. These fractions are exact in binary, so no
    // rounding sets the two runs apart.
    for (int frame = 0; frame < 48; ++frame) world.Step(1 / 64.0);
    const Pixels often = Shot();
    // Playing again must drop the old particles and repeat the same random choices, or the shots
    // couldn't be equal.
    shower.Play(2);
    for (int frame = 0; frame < 3; ++frame) world.Step(1 / 4.0);
    EXPECT_TRUE(Shot() == often);
}

}  // namespace
}  // namespace engine
