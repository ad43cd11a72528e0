/*
 * Collects what the player is newly told by popups and toasts, in this process and, on the PC, in
 * the windows too. Begin notes what is already in sight, and each Look adds the texts that haven't
 * been seen since. Texts are compared without their digits but kept in full, as first seen.
 */
#include "tests/impatient/news.h"

#include "client/command_line/sight.h"
#include "engine/ui/text.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"

namespace impatient {
namespace {

constexpr const char* kTellers[] = {"CommonPopup",          "ReconnectPopup", "TableNoticePopup",
                                    "TableMessageBoxPopup", "BuyInPopup",     "MTT_ConfirmPopup",
                                    "ToastMessage"};

// Joins the texts of the parts with " | " and turns line breaks into spaces, so that one box gives
// one line.
std::string TextsIn(engine::Object& object) {
    std::string texts;
    object.Walk(
        [&texts](engine::Object& part) {
            const auto text = part.Get<engine::Text>();
            if (text && !text->Get().empty()) texts += (texts.empty() ? "" : " | ") + text->Get();
            return false;
        },
        false);
    std::ranges::replace(texts, '\n', ' ');
    return texts;
}

std::vector<std::string> TextsHere() {
    std::vector<std::string> texts;
    client::WalkInSight([&texts](engine::Object& object) {
        const bool tells = std::ranges::any_of(object.Components(), [](const auto& part) {
            return std::ranges::any_of(kTellers, [&](const char* teller) { return part->Is(teller); });
        });
        if (tells) texts.push_back(TextsIn(object));
        return false;
    });
    return texts;
}

// One that counts down is no news each second.
std::string WithoutNumbers(std::string text) {
    // "Wait 12 s" and "Wait 9 s" become the same text.
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

}  // namespace

void News::Begin() {
    known_.clear();
    told_.clear();
    for (const std::string& text : InSight()) known_.insert(WithoutNumbers(text));
}

void News::Look() {
    // insert succeeds once for each text, so one that vanishes and returns isn't told again until
    // the next Begin.
    for (const std::string& text : InSight())
        if (!text.empty() && known_.insert(WithoutNumbers(text)).second) told_.push_back(text);
}

std::vector<std::string> News::InSight() const {
    std::vector<std::string> texts = TextsHere();
    // Each window is a process of its own with its own objects, so TextsHere has to run there and
    // send its texts back.
    if (play_.IsPc())
        for (const auto& window : play_.Windows().Living())
            for (std::string& text : window->Ask([] { return TextsHere(); }))
                texts.push_back(std::move(text));
    return texts;
}

}  // namespace impatient
