/*
 * Recognises a page whose script submits its form and builds the address and body that a browser
 * would post. The pattern fixes the order of the attributes, and "to" is the one field sent.
 */
#pragma once
#include <optional>
#include <regex>
#include <string>

#include "engine/data/encoding.h"

namespace orvane {

// What a browser posts by itself when a page is there, because its script says so.
struct PostedForm {
    std::string address, body;

    static std::optional<PostedForm> On(const std::string& page) {
        static const std::regex kForm(
            "<form method=\"post\" action=\"([^\"]*)\"><input type=\"hidden\" name=\"to\" "
            "value=\"([^\"]*)\"");
        std::smatch form;
        if (page.find(".submit()") == page.npos || !std::regex_search(page, form, kForm)) return {};
        // HTML escapes are undone before the URL encoding: "&#38;" becomes "&", then "%26".
        return PostedForm{Unescaped(form.str(1)), "to=" + engine::UrlEncode(Unescaped(form.str(2)))};
    }

private:
    static std::string Unescaped(std::string text) {
        // Goes on behind the replaced character, so a decoded "&" isn't decoded twice.
        for (size_t at = text.find("&#"); at != text.npos; at = text.find("&#", at + 1)) {
            const size_t end = text.find(';', at);
            text.replace(at, end + 1 - at, 1, char(std::stoi(text.substr(at + 2, end - at - 2))));
        }
        return text;
    }
};

}  // namespace orvane
