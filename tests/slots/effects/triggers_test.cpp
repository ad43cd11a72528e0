/*
 * Builds small reel groups and layouts written as XML, and checks the components that react to
 * reels and symbols: by calling named methods, playing sounds, slowing a reel, changing a symbol's
 * look, spawning an effect or showing a coin's value. Each layout is written to a file in the
 * test's folder, built through engine::Layouts, and then driven by a spin, a raised event or a
 * direct call. File names are written again with other content, so Layouts::Forget stands between
 * writing and building.
 */
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/triggers/coin_visual.h"
#include "slots/framework/triggers/reel_sound_player.h"
#include "slots/framework/triggers/reel_speed_controller.h"
#include "slots/framework/triggers/reel_triggers.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

// Takes down the calls it gets, in their order, as words in one string. The methods are exposed,
// so a layout can name them as its triggers. Each word ends with a space, and so do the strings
// that the tests expect.
struct Noted : engine::Component {
    void Shine() { calls += "shine "; }
    void Ring() { calls += "ring "; }
    void Night(bool on) { calls += on ? "night " : "day "; }
    std::string calls;
    EXPOSE(Noted, Shine, Ring, Night)
};

class ReelTriggersTest : public testing::Test, protected TestReels {
protected:
    // An element on the reels, with what it calls.
    template <class T>
    T& Put(const std::string& xml) {
        engine::WriteFile(folder.Path() / "TestTrigger.xml", xml);
        engine::Layouts::Forget();
        T& made = *engine::Layouts::Build("TestTrigger", group->GetObject())->Get<T>();
        world.StepFor(0.05);
        return made;
    }
    // `stops` holds one stop for each reel, from the left. All of them are handed over at once
    // after half a second of turning. The loop then steps until the group rests, but at most 2000
    // times, about 33 seconds of game time, so that reels which don't stop can't hang the test.
    void Spin(const std::vector<int32>& stops) {
        std::vector<ReelStopInfo> all;
        for (int32 i = 0; i < int32(stops.size()); ++i) all.push_back({0, i, stops[size_t(i)], 0});
        group->StartSpin();
        world.StepFor(0.5);
        group->StopSpin(all, 0);
        for (int i = 0; i < 2000 && group->IsBusy(); ++i) world.Step(1.0 / 60);
    }
};

TEST_F(ReelTriggersTest, LayoutsReactToReels) {
    Build("columns='3' rows='3'");
    Noted& noted = group->GetObject().Add<Noted>();
    Put<ReelStateTrigger>(
        "<ReelStateTrigger targetReelState='Slowdown' targetTiming='End' trigger='Shine'/>");
    auto& reel =
        Put<ReelStateConditionTrigger>("<ReelStateConditionTrigger conditions='1 None Ring; 2 Free Ring'/>");
    Spin({0, 0, 0});
    // A shine for each of the three reels that ends its slowdown. Two conditions name Ring, but
    // this spin meets just one of them, after the second reel.
    EXPECT_EQ(noted.calls, "shine shine ring shine ");
    reel.Deactive();
    noted.calls.clear();
    Spin({0, 0, 0});
    EXPECT_EQ(noted.calls, "shine shine shine ");
}

TEST_F(ReelTriggersTest, ModesBeginAndEnd) {
    engine::Object& root = canvas.AddChild("machine");
    SlotMachine& machine = root.Add<SlotMachine>();
    Noted& noted = root.Add<Noted>();
    engine::WriteFile(folder.Path() / "TestMode.xml",
                      "<ReelModeMatchTrigger free='Night' regular='Shine,Ring'/>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    engine::Layouts::Build("TestMode", root);
    // Drops whatever was called while the layout was being built, so that just the raised modes
    // count.
    noted.calls.clear();
    for (const ReelMode mode :
         {ReelMode::Regular, ReelMode::RespinOnRegular, ReelMode::Free, ReelMode::RespinOnFree})
        machine.OnChangeReelMode.Raise(mode);
    // Regular gives "shine day ": its own pair begins, and Night hears false. Free gives "ring
    // night ": the regular pair ends, and Night hears true. The two respin modes add no word, as
    // each belongs to the mode before it.
    EXPECT_EQ(noted.calls, "shine day ring night ");
}

TEST_F(ReelTriggersTest, SpecialSymbolsAreHeardOncePerReel) {
    Build("columns='3' rows='3'");
    Put<ReelSoundPlayer>(
        "<ReelSoundPlayer soundTriggerType='SymbolCount' symbolID='8,9' sounds='slot_scatter,slot_coin' "
        "exceptionSymbols='7'/>");
    std::vector<std::string> heard;
    group->OnStateEnd.Add(&canvas, [&](int32, ReelState state, BaseReel&) {
        if (state != ReelState::Slowdown) return;
        heard.emplace_back();
        for (const char* sound : {"slot_scatter", "slot_coin"})
            if (SoundSystem::Get()->IsInPlay(sound)) heard.back() += sound;
        // A sound that still runs would be counted for the next reel too.
        SoundSystem::Get()->StopAll();
    });
    Spin({0, 7, 6});  // nothing; 8 and 9; 8 beside an exception
    // The second reel shows both 8 and 9, and yet has one sound, the first in the list. On the
    // third, the 7 silences the 8.
    EXPECT_EQ(heard, (std::vector<std::string>{"", "slot_scatter", ""}));
}

TEST_F(ReelTriggersTest, AChosenSymbolCreepsIntoView) {
    // Answers how long the slowdown of a single reel takes, in game time. Each call builds its own
    // reel and controller.
    const auto slowdown = [&](int32 stop) {
        Build("columns='1' rows='3'");
        engine::WriteFile(folder.Path() / "TestSpeed.xml",
                          "<ReelSpeedController targetSymbolID='8' timeRate='0.5'/>");
        engine::Layouts::Forget();
        engine::Layouts::Build("TestSpeed", group->GetReel(0)->GetObject());
        double began = 0, ended = 0;
        group->OnStateStart.Add(&canvas, [&](int32, ReelState s, BaseReel&) {
            if (s == ReelState::Slowdown) began = world.clock.GameTime();
        });
        group->OnStateEnd.Add(&canvas, [&](int32, ReelState s, BaseReel&) {
            if (s == ReelState::Slowdown) ended = world.clock.GameTime();
        });
        Spin({stop});
        // The rate has to be back at 1 after the spin, or the next one would be slow as well.
        EXPECT_EQ(group->GetReel(0)->timeRate, 1);
        return ended - began;
    };
    // Half the rate for the whole slowdown would double its time. A fifth more is enough here, so
    // the rate may hold for a part of it.
    EXPECT_GT(slowdown(7), slowdown(0) * 1.2);
}

TEST_F(ReelTriggersTest, OnlyWhatStillLiesThereIsChanged) {
    Build("columns='3' rows='3'");
    auto& changer = Put<ReelSymbolVisualChanger>(
        "<ReelSymbolVisualChanger targetSymbolID='1' additionalTargetIDs='3' symbolVisualType='Hit'/>");
    std::vector<int32> changed;
    changer.OnExecuteEvent.Add(&canvas, [&](const auto& info) { changed.push_back(info.symbolInfo.row); });
    // Each call claims that symbol 1 lies in its row, but what counts is what the reel holds
    // there. Row 0 has the target, row 2 the additional 3; row 1 has a 2, and row 3 lies below the
    // three visible ones.
    for (int32 row = 0; row < 4; ++row) changer.Execute({0, {"1", 0, row, 1}});  // 1, 2 and 3 lie there
    EXPECT_EQ(changed, (std::vector<int32>{0, 2}));
    EXPECT_EQ(At(0).GetMainSymbol(0)->GetVisual().visualType, SymbolVisualType::Hit);
    EXPECT_EQ(At(0).GetMainSymbol(1)->GetVisual().visualType, SymbolVisualType::Idle);
}

TEST_F(ReelTriggersTest, EffectsOverReelsGoAwayAgain) {
    Build("columns='3' rows='3'");
    auto& spawner = Put<ReelPrefabSpawner>(
        "<ReelPrefabSpawner duration='0.5'><Node name='prefab' size='20'/></ReelPrefabSpawner>");
    spawner.SpawnReelEffect(0);
    spawner.SpawnReelEffect(2);
    EXPECT_TRUE(spawner.IsPlaying());
    EXPECT_NEAR(spawner.GetObject().Child(2).WorldPosition().x,
                group->GetReel(2)->GetObject().WorldPosition().x, 0.1f);
    // Longer than the duration of 0.5, so both effects must be over.
    world.StepFor(0.6);
    EXPECT_FALSE(spawner.IsPlaying());
}

TEST_F(ReelTriggersTest, CoinsShowTheirJackpotOrTheirAmount) {
    engine::Object& object = canvas.AddChild("symbol");
    Symbol& symbol = object.Add<Symbol>();
    engine::WriteFile(folder.Path() / "TestCoin.xml",
                      "<CoinVisual><Node name='mini'/><Text name='coinTextList'/></CoinVisual>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    CoinVisual& coin = *engine::Layouts::Build("TestCoin", object)->Get<CoinVisual>();
    // A value that is the name of a child shows that child and hides the text. "25K" names none,
    // so the text takes over.
    symbol.SetValue("mini");
    EXPECT_TRUE(coin.GetObject().Child(0).Active());
    EXPECT_FALSE(coin.GetObject().Child(1).Active());
    symbol.SetValue("25K");
    EXPECT_FALSE(coin.GetObject().Child(0).Active());
    EXPECT_TRUE(coin.GetObject().Child(1).Active());
    EXPECT_EQ(coin.GetValue(), "25K");
}

}  // namespace
}  // namespace slots
