/*
 * Passes emoticons and chat bubbles to the whole table, and answers chat without passing it on. A
 * player's request must get through Check, and only then is its time recorded and the remark sent
 * by Say. House players speak through Remark, which has neither the check nor the record. The
 * times in sent_ are kept by seat, so they are dropped when someone sits down there.
 */
#include "net/packets/game/play.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

// Emoticons, chat bubbles and chat. House players have something to say now and then.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr uint16 kEmoticons = 16;
constexpr uint16 kNiceHand = 1, kThankYou = 2;  // among the chat bubbles of /conf
// With kWhile this allows five in ten seconds; a sixth is refused until the oldest has run out.
constexpr size_t kMostInAWhile = 5;
constexpr auto kWhile = 10s;

class TableTalk : public Feature {
public:
    using Feature::Feature;

    void OnSeated(Seat& seat) override { sent_.erase(seat.index); }

    void BeforeCards(HandInPlay& play) override {
        if (!play.Wishes(Wish::Emoji)) return;
        bool bubble = false;
        for (const Hand::Player& player : play.hand().Players())
            if (play.SeatOf(player).house)
                Remark(play.SeatOf(player), std::exchange(bubble, !bubble), kNiceHand);
    }

    void AfterResult(HandInPlay& play) override {
        for (const Hand::Player* player : play.hand().Contenders()) {
            const Seat& seat = play.SeatOf(*player);
            // Winners say thanks and the others praise the hand, but the words matter only if the
            // second draw chooses a bubble.
            if (seat.house && table_.Draw(100) < 12)
                Remark(seat, table_.Draw(3) == 0, play.hand().Won(seat.index) > 0 ? kThankYou : kNiceHand);
        }
    }

    void OnEmoji(Watcher& watcher, const P_Emoji_REQ& request) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        P_Emoji_RES reply;
        reply.emojiTy = request.emojiTy;
        reply.emojiIdx = request.emodiIdx;
        // A passed check means that there is a seat, so it may be used below. The reply has been
        // moved away, which is why the request is read again.
        if (!Respond(watcher, std::move(reply), Check(seat, request))) return;
        // Recorded only on success: refused attempts do not lengthen the wait.
        sent_[seat->index].push_back(table_.world().clock.Now());
        Say(*seat, request.emojiTy, request.emodiIdx);
    }

    // The protocol has no push that would carry it to the others.
    void OnChat(Watcher& watcher, const P_Chat_REQ& request) {
        const bool sits = table_.ring().SeatOf(watcher.user) != nullptr;
        Respond(watcher, Echo<P_Chat_RES>(request), sits ? Code::no_error : Code::not_sitdown);
    }

private:
    Code Check(const Seat* seat, const P_Emoji_REQ& request) {
        if (!seat) return Code::not_sitdown;
        const bool exists = request.emojiTy == _e_emoji::chat_bubble ||
                            (request.emojiTy == _e_emoji::emoji && request.emodiIdx < kEmoticons);
        if (!exists) return Code::common_invalid_parameter;
        auto& sent = sent_[seat->index];
        // Old times are removed at each check, which keeps the list short. One sent at second 100
        // no longer counts at second 110.
        std::erase_if(sent,
                      [&](Clock::Duration time) { return time + kWhile <= table_.world().clock.Now(); });
        return sent.size() < kMostInAWhile ? Code::no_error : Code::emoji_overflow_send_count;
    }

    void Remark(const Seat& seat, bool in_words, uint16 bubble) {
        in_words ? Say(seat, _e_emoji::chat_bubble, bubble)
                 : Say(seat, _e_emoji::emoji, uint16(table_.Draw(kEmoticons)));
    }

    void Say(const Seat& seat, _e_emoji type, uint16 index) const {
        P_Emoji_INFO info;
        info.emojiTy = type;
        info.emojiIdx = index;
        info.senderSeat = seat.index;
        table_.ring().ToAll(info);
    }

    std::map<int, std::vector<Clock::Duration>> sent_;  // lately, by seat
};

const FeatureKind table_talk_kind(FeatureOrder::Rest, Games::All, MakeFeature<TableTalk>);
const Answers<PokerTable, Watcher> table_talk_rows{AnswerBy(&TableTalk::OnEmoji),
                                                   AnswerBy(&TableTalk::OnChat)};

}  // namespace
}  // namespace sandbox
