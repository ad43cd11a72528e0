/*
 * Picks what players of the house say: the script of the text they heard selects a set of phrases,
 * and a sum over its bytes selects one of them. It also holds the letters a newcomer finds.
 */
#include "sandbox/social/people/small_talk.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/data/text.h"

namespace sandbox {
namespace {

enum class Script { latin, korean, japanese, chinese };

struct Phrases {
    std::vector<const char*> greetings, answers;
};

// The sets stand in the order of Script, whose value is the index. No list may be empty, since
// SmallTalk divides by its size.
const Phrases& PhrasesOf(Script script) {
    static const Phrases kPhrases[] = {
        {{"Hey! Good to see you at the tables.", "Hi there. Fancy a few hands later?",
          "Hello! How are the cards today?"},
         {"Ha, I had the same hand yesterday and folded it.", "Sounds good. I'm at 100/200 until midnight.",
          "You never know before the river.", "Good luck out there!", "I'll save you a seat.",
          "Tell me about it. Two pair is never two pair."}},
        {{"안녕하세요! 반가워요.", "안녕하세요, 오늘 카드는 어때요?"},
         {"저도 어제 같은 핸드를 폴드했어요.", "좋아요, 이따 테이블에서 봬요!", "리버까지는 모르는 거죠.",
          "행운을 빌어요!"}},
        {{"こんにちは！よろしくお願いします。", "やあ、今日のカードはどう？"},
         {"昨日、同じハンドを降りちゃいました。", "いいですね、あとでテーブルで！",
          "リバーまで分かりませんよ。", "幸運を！"}},
        {{"你好！很高兴认识你。", "嗨，今天手气怎么样？"},
         {"昨天我也拿到这手牌，结果弃了。", "好啊，待会儿牌桌见！", "不到河牌谁也说不准。", "祝你好运！"}},
    };
    return kPhrases[size_t(script)];
}

Script ScriptOf(const std::string& text) {
    const auto has = [letters = engine::Characters(text)](char32_t from, char32_t to) {
        return std::ranges::any_of(letters, [=](char32_t letter) { return letter >= from && letter <= to; });
    };
    // The order matters: Japanese mostly mixes kana with characters from the Chinese range, so
    // kana is looked for first. Text with none of these, even an empty one, counts as latin.
    if (has(U'\uac00', U'\ud7a3')) return Script::korean;
    if (has(U'\u3040', U'\u30ff')) return Script::japanese;
    return has(U'\u4e00', U'\u9fff') ? Script::chinese : Script::latin;
}

}  // namespace

std::string SmallTalk(int64_t speaker, const std::string& heard, bool first) {
    const Phrases& phrases = PhrasesOf(ScriptOf(heard));
    const auto& choice = first ? phrases.greetings : phrases.answers;
    // The same words get the same answer, whatever the standard library's hash is.
    size_t sum = size_t(speaker);
    for (const char byte : heard) sum = sum * 31 + uint8_t(byte);
    return choice[sum % choice.size()];
}

// For each partner the oldest comes first and the unread ones last, because Welcome numbers them
// in this order.
std::span<const Letter> Letters() {
    static const Letter kLetters[] = {
        {36, false, "友達申請ありがとう！また一緒に打ちましょう。", 100, true},
        {5, false, "That river card! I still can't believe it.", 30, true},
        {5, true, "Sorry about that one. Rematch tonight?", 29, true},
        {5, false, "Deal. Bring chips, you'll need them.", 28, true},
        {31, false, "Welcome to the card room! If you have a question, just write.", 3, false},
        {31, false, "The Friday tournament is a good one to start with: www.example.com/friday", 2, false},
    };
    return kLetters;
}

}  // namespace sandbox
