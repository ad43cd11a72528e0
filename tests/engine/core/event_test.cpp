/*
 * Checks that an Event<int> calls its listeners in a fixed order, drops them with their owner and
 * copes with being changed or destroyed while it is raised, and that a named channel passes texts
 * on in the same spirit. The lambdas from Write append to one shared string and Listener
 * components to their own, so a test compares the sequence of calls as plain text.
 */
#include "engine/core/event_channel.h"
#include "tests/engine/core/probe.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

class Listener : public Component {
public:
    std::string heard;
    Event<int>* event = nullptr;

    void Hear(int n) { heard += std::to_string(n); }
    // Swaps itself for Hear in the middle of a raise. Hear must not get the same n as well, or
    // "once1" would become "once11".
    void HearOnce(int n) {
        heard += "once" + std::to_string(n);
        event->Remove(this, &Listener::HearOnce);
        event->Add(this, &Listener::Hear);
    }
    EXPOSE(Listener, heard, Hear)
};

class EventTest : public CoreTest {
protected:
    Listener& a = root.AddChild("a").Add<Listener>();
    Listener& b = root.AddChild("b").Add<Listener>();
    Event<int> event;
    std::string order;
    auto Write(std::string text) {
        return [this, text](int) { order += text; };
    }
    std::string Raise() {
        order.clear();
        event.Raise(1);
        return order;
    }
};

TEST_F(EventTest, CallsInOrderOfSubscriptionAndBoundOnesFirst) {
    EXPECT_FALSE(event.HasListeners());
    event.Add(&a, Write("a"));
    const Subscription second = event.Add(&b, Write("b"));
    event.Add(&a, Write("c"));
    event.Bind(&b, Write("layout "));
    EXPECT_EQ(Raise(), "layout abc");
    event.Remove(second);
    EXPECT_EQ(Raise(), "layout ac");
    b.GetObject().Destroy();
    EXPECT_EQ(Raise(), "ac") << "a subscription ends with its owner";
    event.Bind(&a, Write("kept"));
    // The bound call is spared, which is why HasListeners is still true below.
    event.RemoveAll();
    EXPECT_EQ(Raise(), "kept");
    EXPECT_TRUE(event.HasListeners());
}

TEST_F(EventTest, KnowsAnOperationByItsOwner) {
    event.Add(&a, &Listener::Hear);
    event.Add(&b, &Listener::Hear);
    // Writes to order, so it can't blur the count of Hear calls kept in heard.
    event.Add(&a, Write("x"));
    event.Add(&a, &Listener::Hear);
    event.Raise(7);
    EXPECT_EQ(a.heard + b.heard, "77") << "adding twice keeps one";
    event.Remove(&a, &Listener::Hear);
    event.Raise(8);
    EXPECT_EQ(a.heard + b.heard, "778");
}

TEST_F(EventTest, MayBeChangedRaisedAndDestroyedWhileRaising) {
    harness::ExpectError("failure is its own");
    a.event = &event;
    event.Add(&a, &Listener::HearOnce);
    Subscription last = 0;
    bool nested = false;
    event.Add(&a, [&](int n) {
        event.Remove(last);
        event.Add(&b, Write("new"));
        // The nested raise passes 2 and meets the list as changed so far: "third ", a's "2" from
        // Hear, then the first "new". The outer raise goes on with "third " alone. The exchange
        // keeps the inner call of this lambda from nesting again.
        if (!std::exchange(nested, true)) event.Raise(n + 1);
        throw std::runtime_error("a listener's failure is its own");
    });
    event.Add(&b, Write("third "));
    last = event.Add(&b, Write("removed"));
    EXPECT_EQ(Raise(), "third newthird ") << "a new listener is first called next time";
    EXPECT_EQ(a.heard, "once12") << "the nested raise is a new one";

    auto brief = std::make_unique<Event<int>>();
    // Ends the event inside its own Raise; the second listener must still have its turn.
    brief->Add(&a, [&](int) { brief.reset(); });
    brief->Add(&a, Write("still called"));
    order.clear();
    brief->Raise(1);
    EXPECT_EQ(order, "still called");
}

TEST_F(EventTest, AChannelTellsTheLastRegisteredFirst) {
    Object& badge = world.Detached().AddChild("badge");
    EventListener& original = badge.Add<EventListener>();
    badge.Add<Probe>();
    original.eventChannel = "news";
    original.response = "Note";
    std::vector<Ref<Object>> badges;
    for (const char* name : {"x", "y", "z"}) {
        badge.SetName(name);
        badges.push_back(badge.Clone(root));
    }
    // z is told first, then y, which hides itself and destroys x before x's turn. So x gets no
    // "on", and "off" reaches z alone.
    badges[1]->Get<Probe>()->then["on"] = [&] {
        badges[1]->SetActive(false);
        badges[0]->Destroy();
    };
    Probe::notes.clear();
    const EventChannel& news = EventChannel::Named("news");
    news.Broadcast(std::string("on"));
    news.Broadcast(std::string("off"));
    EXPECT_EQ(Probe::notes, (Notes{"z(Clone).on", "y(Clone).on", "y(Clone).hidden", "x(Clone).hidden",
                                   "x(Clone).destroyed", "z(Clone).off"}));
}

}  // namespace
}  // namespace engine
