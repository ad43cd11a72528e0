/*
 * Builds the last page a browser tab shows once a web page of the game has ended. FarewellPage
 * reads the state from what the page said, EndingOf turns it into term keys and a look, and the
 * template is filled with the translated texts, a colour and a sign. The finished page then asks
 * for a next address below its own path and moves there if it gets one.
 */
#include "platform_sdk/webview/farewell.h"

#include <fmt/format.h>

#include "engine/content/terms.h"
#include "platform_sdk/webview/page_message.h"

namespace orvane {
namespace {

// It may wait for the game's next page, which then needs no tab of its own.
constexpr const char* kPage = R"(<!DOCTYPE html>
<html lang="{5}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="dark"><link rel="icon" href="data:,"><title>{0}</title><style>
:root {{ --letters: "Noto Sans CJK KR" }}
:lang(zh-TW) {{ --letters: "Noto Sans CJK TC" }}
:lang(zh-CN) {{ --letters: "Noto Sans CJK SC" }}
:lang(ja) {{ --letters: "Noto Sans CJK JP"; word-break: auto-phrase }}
:lang(ko) {{ word-break: keep-all }}
body {{ margin: 0; min-height: 100vh; display: grid; place-items: center; text-align: center;
       background: #0d1312; color: #aebbb4; font: 18px/1.5 Lato, var(--letters), sans-serif }}
main {{ max-width: 460px; margin: 24px; padding: 40px 32px; border: 1.5px solid #31423d; border-radius: 26px;
       background: linear-gradient(#1a2522, #121a18) }}
i {{ display: grid; place-items: center; width: 72px; height: 72px; margin: 0 auto 22px; border-radius: 50%;
    font: 700 36px/1 sans-serif; color: #0d1312; background: {3} }}
h1 {{ margin: 0 0 12px; font-size: 28px; line-height: 1.2; color: #f3eee2 }}
h1, p {{ text-wrap: balance }}
small {{ color: #86968e }}
</style></head><body><main><i>{4}</i><h1 id="outcome">{0}</h1><p>{1}</p><small>{2}</small></main>
<script>fetch(location.pathname + "/next").then(r => r.text()).then(a => a && location.replace(a))</script>
</body></html>
)";

// The order matters: the value is the index into kLooks in FarewellPage.
enum class Look { Good, Plain, Bad };

// Title and text are keys for engine::Terms, not words to show.
struct Ending {
    const char* title;
    const char* text;
    Look look;
};

// What the player reads depends on the page's purpose as well as its state. With awaited false,
// endings that would report something done or cancelled become "browser_late", except in a shop,
// where Close still says that nothing was bought.
Ending EndingOf(WebState state, const Page& page, bool awaited) {
    const bool shop = page.purpose == PagePurpose::Shop;
    switch (state) {
        case WebState::WebPurchaseSuccess:
            // A payment is confirmed even when nobody awaits it; only the text below the title
            // differs.
            return {"browser_paid", awaited ? "browser_paid_text" : "browser_paid_late", Look::Good};
        case WebState::WebPurchaseFail:
        case WebState::Fail:
            // The shop is tested before the terms, so a failed shop page reads as declined
            // whatever its mode.
            if (shop) return {"browser_declined", "browser_declined_text", Look::Bad};
            if (page.mode == WebViewMode::TermsInfo)
                return {"browser_not_agreed", "browser_terms_needed", Look::Plain};
            return {"browser_failed", "browser_failed_text", Look::Bad};
        case WebState::Close:
            if (shop) return {"browser_not_bought", "browser_not_bought_text", Look::Plain};
            if (awaited) return {"browser_cancelled", "browser_cancelled_text", Look::Plain};
            // Leaves the switch for the "browser_late" ending, as an unawaited state does in the
            // default case.
            break;
        default:
            if (awaited) return {"browser_done", "browser_done_text", Look::Good};
    }
    return {"browser_late", "browser_late_text", Look::Plain};
}

}  // namespace

std::string FarewellPage(const std::string& said, const Page& page, bool awaited) {
    const engine::Json message = ReadPageMessage(said, page.purpose, page.mode);
    // Read before the test for an empty text below, so ReadPageMessage has to give a number for
    // that too: std::stoi throws when there is none.
    const auto state = WebState(std::stoi(engine::MemberText(message, "WebViewState")));
    // An old entry address says nothing, not even that the player has left a page.
    const Ending ending = said.empty() && !awaited ? Ending{"browser_late", "browser_late_text", Look::Plain}
                                                   : EndingOf(state, page, awaited);
    // One row for each Look, in its order: Good, Plain, Bad. Look::Bad is 2 and so takes the third
    // row, with "!".
    constexpr std::pair<const char*, const char*> kLooks[] = {
        {"#5fc48c", "&#10003;"}, {"#86968e", "&#8592;"}, {"#e07a6a", "!"}};
    const auto [colour, sign] = kLooks[int(ending.look)];
    const auto term = [](const char* key) { return engine::Terms::Text(key); };
    // The arguments follow the numbers in kPage: title {0}, text {1}, closing hint {2}, colour
    // {3}, sign {4}, language {5}. The template goes through fmt, which is why the braces of its
    // styles are doubled.
    return fmt::format(kPage, term(ending.title), term(ending.text), term("browser_close_tab"), colour, sign,
                       engine::Terms::Current().code);
}

}  // namespace orvane
