#include "net/session/turns.h"

#include <algorithm>

#include "engine/core/world.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"

namespace session {

// Seconds.
constexpr double kPatienceForNobody = 2, kLatestReply = 60;

static double RealNow() { return engine::World::Get().clock.RealTime(); }
static int ThisLink() { return NetworkManager::link_number; }

// Whoever has gone keeps the next one waiting for a moment only.
struct Turns::Asker {
    explicit Asker(Turns& turns) : turns_(turns) {}
    ~Asker() {
        if (waits && IsLast()) turns_.last_.left = true;
    }
    bool IsLast() const { return turns_.last_.asker == this; }

    bool waits = false;

private:
    Turns& turns_;
};

bool Turns::IsTaken() const {
    const double patience = last_.left ? kPatienceForNobody : last_.patience;
    return last_.unanswered && last_.asked_at + patience > RealNow() && last_.link == ThisLink();
}

// Before the player's sign-in the server refuses everything.
bool Turns::IsFree() const { return !IsTaken() && !(WayBack::Exists() && WayBack::Instance()->IsTrying()); }

// The last question was given up, or has its reply. An old link owes nothing.
void Turns::NoteOwed() {
    if (last_.link != ThisLink()) {
        last_.unanswered = false;
        owed_.clear();
    }
    if (last_.unanswered) owed_[last_.about] = RealNow() + kLatestReply;
}

bool Turns::Owes(int about) const {
    const auto found = owed_.find(about);
    return last_.link == ThisLink() && found != owed_.end() && found->second > RealNow();
}

// A reply that came too late for a question about something else. Who refuses may not say about what.
bool Turns::IsOld(int named, int asked) {
    const auto is_other = [&](const auto& one) { return one.first != asked && Owes(one.first); };
    const bool old = named != asked && (named != 0 || std::ranges::any_of(owed_, is_other));
    if (old) owed_.erase(named);
    return old;
}

void Turns::OnReply(Answer& answer, const Reply& reply, int asked) {
    if (reply && IsOld(reply->About(), asked)) return;
    if (!IsTaken()) owed_.erase(asked);
    last_.unanswered = false;
    ++answer.came;
    answer.reply = reply;
}

engine::Routine Turns::Ask(std::shared_ptr<packets::Packet> question, packets::uint32 id,
                           std::function<void(const packets::Packet*)> take, Manner manner) {
    Asker asker(*this);
    const auto answer = std::make_shared<Answer>();
    const int about = question->About();
    const Handler handler{reply_, NetworkManager::Instance().Get(),
                          [this, answer, about](const Reply& reply) { OnReply(*answer, reply, about); }};
    const auto is_free = [this] { return IsFree(); };

    co_await engine::Until(is_free);
    NoteOwed();
    // After a lost reply the first one may be the old one: another is waited for behind it.
    const int wanted = Owes(about) ? 2 : 1;
    int link = 0;
    for (int next = 1; next <= wanted && answer->came == next - 1; ++next) {
        co_await engine::Until(is_free);
        link = ThisLink();
        last_ = {.asker = &asker,
                 .about = about,
                 .link = link,
                 .asked_at = RealNow(),
                 .patience = manner.patience,
                 .unanswered = true};
        asker.waits = !manner.acts;
        if (next == 1 || !manner.acts) SendRequest(kLobby, *question, id, &handler, manner.quiet);
        co_await engine::Until([&] { return answer->came >= next || !IsTaken(); });
        asker.waits = false;
    }
    // What is sent once and answered once was answered: the old reply is lost for good. But if the link was
    // lost meanwhile, it may have been the old one.
    const bool alone = manner.acts && answer->came > 0 && link == ThisLink();
    const bool answered = answer->came == wanted || alone;
    if (answered && asker.IsLast()) {
        last_.unanswered = false;
        if (manner.acts && wanted == 2) owed_.erase(about);
    }
    take(answered ? answer->reply.get() : nullptr);
}

}  // namespace session
