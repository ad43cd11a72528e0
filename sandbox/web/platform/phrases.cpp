/*
 * Picks the texts of pages by the "lang" parameter in a call's address. IndexOf turns that code
 * into a column, and the public functions all build on it: as an index into the phrase table, as a
 * number counted from one in names that hold several languages, or as the code itself. Unknown
 * codes and missing texts end in English or in the text as given, so a page gets something to show
 * in either case.
 */
#include "sandbox/web/platform/phrases.h"

#include "engine/data/text.h"

namespace sandbox {
namespace {

// As names that hold all languages number them.
constexpr const char* kLanguages[] = {"en", "zh-TW", "zh-CN", "ko", "ja"};

// The columns follow kLanguages, and the first one is also the key that Say looks for. A row needs
// all five texts, since a column left out would be a null pointer, from which no string can be
// made. Placeholders are filled in order, so a translation has to keep the order of the English
// ones: in "{} gold a day for {} days" the gold comes first in every language.
constexpr const char* kPhrases[][5] = {
    {"Cancel", "取消", "取消", "취소", "キャンセル"},
    {"Done", "完成", "完成", "완료", "完了"},
    {"Back to the game", "返回遊戲", "返回游戏", "게임으로 돌아가기", "ゲームに戻る"},
    {"This is a test server: no money moves, whatever you press.", "這是測試伺服器，無論按什麼都不會扣款。",
     "这是测试服务器，无论按什么都不会扣款。", "테스트 서버입니다. 무엇을 눌러도 결제되지 않습니다.",
     "テスト用サーバーです。何を押しても請求は発生しません。"},
    // --- Paying
    {"Checkout", "結帳", "结账", "결제", "お支払い"},
    {"Pay {}", "支付 {}", "支付 {}", "{} 결제", "{}を支払う"},
    {"Have the card declined", "模擬刷卡失敗", "模拟刷卡失败", "카드 승인 거절하기", "カードを拒否させる"},
    {"Paid", "已付款", "已付款", "결제 완료", "支払い済み"},
    {"This order is paid. It is charged once, whatever you press.", "此訂單已付款，不會重複扣款。",
     "此订单已付款，不会重复扣款。", "이미 결제된 주문입니다. 다시 청구되지 않습니다.",
     "この注文は支払い済みです。二重に請求されることはありません。"},
    {"Not on sale", "目前未販售", "目前未出售", "판매 중이 아닙니다", "販売していません"},
    {"You can't buy this now, or have it already. Nothing was charged.",
     "你目前無法購買，或已經擁有。未扣款。", "你目前无法购买，或已经拥有。未扣款。",
     "지금은 구매할 수 없거나 이미 가지고 있는 상품입니다. 청구된 금액은 없습니다.",
     "現在は購入できないか、すでに購入済みです。請求は発生していません。"},
    // --- The shop
    {"Shop", "商店", "商店", "상점", "ショップ"},
    {"Offers", "特惠", "特惠", "특별 상품", "オファー"},
    {"Diamonds", "鑽石", "钻石", "다이아", "ダイヤ"},
    {"{} gold", "{} 金幣", "{} 金币", "골드 {}", "{}ゴールド"},
    {"{} diamonds", "{} 鑽石", "{} 钻石", "다이아 {}개", "ダイヤ{}個"},
    {"card deck for {} days", "{} 天牌組", "{} 天牌组", "카드 덱 {}일", "カードデッキ{}日間"},
    {"{} gold a day for {} days", "每日 {} 金幣，共 {} 天", "每日 {} 金币，共 {} 天",
     "골드 {}, {}일 동안 매일", "毎日{}ゴールドを{}日間"},
    {"Once for each account", "每個帳號限購一次", "每个账号限购一次", "계정당 1회", "1アカウント1回限り"},
    {"Please sign in", "請先登入", "请先登录", "로그인해 주세요", "ログインしてください"},
    {"The shop doesn't know you. Open it from the game.", "請從遊戲中開啟商店。", "请从游戏中打开商店。",
     "게임에서 상점을 열어 주세요.", "ゲームからショップを開いてください。"},
    // --- Signing in
    {"Sign in with {}", "使用 {} 登入", "使用 {} 登录", "{}(으)로 로그인", "{}でログイン"},
    {"This is a test server: be whoever you like. The same name is the same account.",
     "這是測試伺服器，可以使用任何名字。相同的名字就是相同的帳號。",
     "这是测试服务器，可以使用任何名字。相同的名字就是相同的账号。",
     "테스트 서버입니다. 원하는 이름을 쓰세요. 같은 이름은 같은 계정입니다.",
     "テスト用サーバーです。好きな名前を使えます。同じ名前は同じアカウントです。"},
    {"Or any other name", "或其他名字", "或其他名字", "다른 이름", "ほかの名前"},
    {"Sign in", "登入", "登录", "로그인", "ログイン"},
    {"Terms of service", "服務條款", "服务条款", "이용약관", "利用規約"},
    {"This is a test server. Nothing here is worth anything.", "這是測試伺服器，這裡的一切都沒有價值。",
     "这是测试服务器，这里的一切都没有价值。", "테스트 서버입니다. 여기 있는 것은 가치가 없습니다.",
     "テスト用サーバーです。ここにあるものに価値はありません。"},
    {"Help", "說明", "帮助", "도움말", "ヘルプ"},
    {"Videos", "影片", "视频", "영상", "動画"},
    {"Earlier news", "過往消息", "往期消息", "지난 소식", "過去のニュース"},
    {"Card room", "牌室", "牌室", "카드룸", "カードルーム"},
    {"I agree", "我同意", "我同意", "동의합니다", "同意します"},
    {"I don't agree", "我不同意", "我不同意", "동의하지 않습니다", "同意しません"},
    // --- Limits
    {"Daily loss limit", "每日損失上限", "每日损失上限", "일일 손실 한도", "1日の損失上限"},
    {"Raise it by {} gold?", "要提高 {} 金幣嗎？", "要提高 {} 金币吗？", "골드 {}만큼 올릴까요?",
     "{}ゴールド引き上げますか？"},
    {"Set it to {} gold?", "要設為 {} 金幣嗎？", "要设为 {} 金币吗？", "골드 {}으로 설정할까요?",
     "{}ゴールドに設定しますか？"},
    {"Set it", "設定", "设置", "설정하기", "設定する"},
    {"Raise it", "提高", "提高", "올리기", "引き上げる"},
    {"Leave it", "不變更", "不变更", "그대로 두기", "変更しない"}};

// The column for the call's language. The code must match exactly, so "ko" gives 3, while "KO" or
// no code at all gives 0, English.
size_t IndexOf(const WebCall& call) {
    const std::string code = call.Parameter("lang");
    const auto found =
        std::ranges::find(kLanguages, code, [](const char* known) { return std::string(known); });
    return found == std::end(kLanguages) ? 0 : size_t(found - std::begin(kLanguages));
}

}  // namespace

// The key has to equal the first column to the letter, placeholders included. When an English text
// changes on a page but not in the table, its translations silently stop showing. Placeholders
// come back unfilled, and the caller formats them.
std::string Say(const WebCall& call, std::string_view english) {
    const auto row = std::ranges::find_if(kPhrases, [&](const auto& phrase) { return phrase[0] == english; });
    return row == std::end(kPhrases) ? std::string(english) : (*row)[IndexOf(call)];
}

std::string NameFor(const WebCall& call, std::string_view names) {
    // Tries the player's language, then English. With "1^Starter pack|2^新手禮包", "zh-TW" has index
    // 1, looks for "2^" and gets "新手禮包". "ja" looks for "5^", finds nothing and falls back to
    // "1^", which gives "Starter pack".
    for (const size_t number : {IndexOf(call) + 1, size_t(1)}) {
        const std::string start = std::to_string(number) + "^";
        const size_t at = names.find(start);
        if (at == names.npos) continue;
        names.remove_prefix(at + start.size());
        // The last name has no bar after it. The search then gives npos, and substr takes all that
        // is left.
        return std::string(names.substr(0, names.find('|')));
    }
    // No number was found, so this is a plain name and goes out whole.
    return std::string(names);
}

const char* LanguageOf(const WebCall& call) { return kLanguages[IndexOf(call)]; }
int LanguageNumberOf(const WebCall& call) { return int(IndexOf(call)) + 1; }

}  // namespace sandbox
