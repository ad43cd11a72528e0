/*
 * Exercises the studio tools one by one: log lines, XML lookup, ini values, queued procedures,
 * signals and singletons. Tests that depend on frames build an engine::World and let time pass
 * only through Step and StepFor. Errors a tool is meant to log are announced with ExpectError
 * before they happen. In the script tests Actor keeps a story, a letter when a procedure starts
 * and a dot when it ends, so one string shows order, overlap and interruption.
 */
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/core/world.h"
#include "studio/debug.h"
#include "studio/dont_destroy_object.h"
#include "studio/ini_manager.h"
#include "studio/proc_script.h"
#include "studio/signal.h"
#include "studio/singleton.h"
#include "studio/xml_loader.h"
#include "tests/harness/log/errors.h"

namespace studio {
namespace {

TEST(QNDebugTest, LinesSayTimePrefixAndMessage) {
    harness::ExpectError("<Err>lost");
    std::vector<std::string> lines;
    const auto listening = engine::ListenToLog([&](const engine::LogEvent& event) {
        // Without a '>' find gives npos, and npos + 1 wraps to 0, so the whole text is kept.
        lines.push_back(event.text.substr(event.text.find('>') + 1));  // without the time of day
    });
    QNDebug::Log("Net", "{0} items", 3);
    EXPECT_TRUE(lines.empty());

    QNDebug::showLog = true;
    QNDebug::Log("Net", "{0} items", 3);
    QNDebug::LogErr("Net", "lost");
    QNDebug::Log("all in", QNDebug::LogColor::Red);
    // The switch is shared by all users of QNDebug, so it is put back. The lines of QNDebugEx
    // below are expected even with it off.
    QNDebug::showLog = false;
    // The last line is compared with itself here, so this checks the first two and the count. Its
    // ending is checked next.
    EXPECT_EQ(lines,
              (std::vector<std::string>{"         Net::3 items", "         Net::<Err>lost", lines.back()}));
    EXPECT_TRUE(lines.back().ends_with(">         all in</color>"));

    QNDebugEx log("Shop");
    // No LogIn has been made, so there is nothing to measure from and no line is written.
    log.LogWithElapseTime("too early");
    EXPECT_EQ(lines.size(), 3u);
    log.LogIn("open");
    log.LogOut("open");
    EXPECT_EQ(lines[3], "          Shop::==> open");
    EXPECT_TRUE(lines[4].ends_with("       Shop::<== open"));
    EXPECT_NE(lines[4].front(), ' ') << "the time it took";
}

TEST(QNXmlLoaderTest, AnswersByName) {
    harness::ExpectError("can't be read");
    harness::ExpectError("xml:1");
    QNXmlLoader xml;
    ASSERT_TRUE(
        xml.LoadXml("<Config><!-- --><SERVERINFO><Ip>10.0.0.1</Ip><Port> 80 </Port><Empty/>"
                    "<Test>True</Test><Odd>1</Odd></SERVERINFO></Config>"));
    const auto info = xml.GetNodeByName("serverinfo");
    // "serverinfo" finds SERVERINFO, but "config" doesn't find Config, which answers only to its
    // own spelling at the end of this test. Values inside a node are less strict: "ip" finds Ip.
    EXPECT_FALSE(xml.GetNodeByName("config"));
    EXPECT_EQ(QNXmlLoader::GetString(info, "ip"), "10.0.0.1");
    // An element that is there but empty gives an empty text. The default is only for one that
    // isn't there.
    EXPECT_EQ(QNXmlLoader::GetString(info, "Empty", "x"), "");
    EXPECT_EQ(QNXmlLoader::GetString(info, "none", "x"), "x");
    // Blanks around the number are ignored. The address is no whole number, so the default of 1
    // comes back.
    EXPECT_EQ(QNXmlLoader::GetInt(info, "Port", 1), 80);
    EXPECT_EQ(QNXmlLoader::GetInt(info, "Ip", 1), 1);
    EXPECT_TRUE(QNXmlLoader::GetBool(info, "Test", false));
    EXPECT_FALSE(QNXmlLoader::GetBool(info, "Odd", false));

    EXPECT_FALSE(xml.Load("DB/NoSuchTable"));
    EXPECT_TRUE(xml.GetNodeByName("Config")) << "the document before it still answers";
    EXPECT_FALSE(xml.LoadXml("<Config>"));
}

TEST(IniManagerTest, ValuesComeBack) {
    const engine::TempFolder folder;
    const auto file = folder.Path() / "Test.ini";
    EXPECT_FALSE(IniManager::IsVaildKey("LOG", "show", file));
    EXPECT_TRUE(IniManager::WriteValue("LOG", "show", 1, file));
    EXPECT_TRUE(IniManager::WriteValue("TIME", "flop", 0.3f, file));
    // An empty value can be written, but its key then counts as not valid, like one that was never
    // there.
    EXPECT_TRUE(IniManager::WriteValue("LOG", "name", "", file));
    EXPECT_EQ(IniManager::ReadValueToInteger("LOG", "show", file), 1);
    EXPECT_EQ(IniManager::ReadValueToFloat("TIME", "flop", file), 0.3f);
    EXPECT_FALSE(IniManager::IsVaildKey("LOG", "name", file));
}

struct Actor : engine::Component {
    ProcScript script{*this};
    std::string story;
    // DoneProc is what lets the script go on to the next procedure, so it has to come last. One
    // that is stopped during the wait leaves its letter without a dot.
    engine::Routine Play(char name, double seconds) {
        story += name;
        if (seconds > 0) co_await engine::Seconds(seconds);
        story += '.';
        script.DoneProc();
    }
    // Exposed so that a script can start it by its name alone, as AddProc("Bow") does.
    engine::Routine Bow() { return Play('z', 1); }
    EXPOSE(Actor, Bow)
};

TEST(ProcScriptTest, RunsOneAfterTheOther) {
    engine::World world;
    auto& actor = world.ServiceRoot().AddChild("actor").Add<Actor>();
    ProcScript& script = actor.script;
    // Creating the routines doesn't run them; the script starts each in its turn. That is why the
    // story is only "a" although four are queued.
    script.AddProc("a", actor.Play('a', 1));
    script.AddProc("c", actor.Play('c', 0));
    script.AddProc("d", actor.Play('d', 1), "late");
    script.InsertProc("c", "b", actor.Play('b', 0));
    EXPECT_TRUE(script.IsProcPending("b"));
    EXPECT_FALSE(script.IsProcPending("a"));
    EXPECT_EQ(actor.story, "a");
    // a ends after 1 second, b and c take no time, and d starts right behind them. At 1.5 it is
    // still waiting, so it has no dot yet.
    world.StepFor(1.5);
    EXPECT_EQ(actor.story, "a.b.c.d");

    script.AddProc("e", actor.Play('e', 1));
    int stops = 0;
    script.onStoppedTrigger = [&] { ++stops; };
    // d is running and carries the tag, so it is cut off and e starts. DeleteAllProc then cuts off
    // e, and the trigger fires once in all.
    script.DeleteProcWithTag("late");
    EXPECT_EQ(script.CurrentProcName(), "e");
    script.DeleteAllProc();
    world.StepFor(2);
    EXPECT_EQ(actor.story, "a.b.c.de");
    EXPECT_EQ(stops, 1);
    EXPECT_EQ(script.CurrentProcName(), "");
}

struct Listener : engine::Component {
    int heard = 0;
    void OnSignal(const QNVariant&) { ++heard; }
};

TEST(QNSignalTest, AsynchronousSlotsAreCalledOneFrameLater) {
    engine::World world;
    auto& listener = world.ServiceRoot().AddChild("listener").Add<Listener>();
    QNSignal signal("news", &listener);
    signal.connect(&listener, &Listener::OnSignal, QNSignal::SlotType::Asynchronous);
    signal.Emit();
    EXPECT_EQ(listener.heard, 0);
    world.Step(0.02);
    EXPECT_EQ(listener.heard, 1);
    // Without a slot type the call happens inside Emit, so the count rises with no step in
    // between.
    signal.connect(&listener, &Listener::OnSignal);
    signal.Emit();
    EXPECT_EQ(listener.heard, 2);
    signal.Disconnect(&listener, &Listener::OnSignal);
    signal.Emit();
    EXPECT_EQ(listener.heard, 2);
}

TEST(ProcScriptTest, AProcedureThatIsDoneTakesItsTriggerAlong) {
    engine::World world;
    auto& actor = world.ServiceRoot().AddChild("actor").Add<Actor>();
    actor.script.AddProc("a", actor.Play('a', 1));
    actor.script.AddProc("Bow");
    int stops = 0;
    // Set while a is running, so the trigger belongs to a and goes when a is done at 1 second.
    // Stopping Bow at 1.5 must not fire it.
    actor.script.onStoppedTrigger = [&] { ++stops; };
    world.StepFor(1.5);
    actor.script.StopCurrentProc();
    world.StepFor(2);
    EXPECT_EQ(actor.story, "a.z");
    EXPECT_EQ(stops, 0);
}

TEST(SingletonTest, IsFoundAgainUntilItIsRemoved) {
    struct Manager : QNMonoSingleton<Manager> {
        int value = 0;
    };
    engine::World world;
    Manager::Instance()->value = 7;
    // Terminate only lets go of the instance. The object lives on, so Instance finds it again with
    // its 7, while after RemoveObject a new one starts at 0.
    Manager::Terminate();
    EXPECT_FALSE(Manager::Exists());
    EXPECT_EQ(Manager::Instance()->value, 7);
    Manager::Instance()->RemoveObject();
    EXPECT_EQ(Manager::Instance()->value, 0);
}

TEST(SingletonTest, AMarkedObjectOutlivesWhatBroughtItAlong) {
    engine::World world;
    // Added inactive, so both children are in place before SetActive wakes them together. Two
    // neighbours are used because one leaving the scene must not make the other be passed over.
    engine::Object& scene = world.ServiceRoot().AddChild("scene", false);
    const engine::Ref<QNDontDestroyObject> kept = &scene.AddChild("kept").Add<QNDontDestroyObject>();
    const engine::Ref<QNDontDestroyObject> next = &scene.AddChild("next").Add<QNDontDestroyObject>();
    scene.SetActive(true);
    scene.Destroy();
    EXPECT_TRUE(kept && next);
}

}  // namespace
}  // namespace studio
