/*
 * Walks through web pages as plain HTML text, without drawing them. Pages of the sandbox server
 * are fetched by a direct call, other addresses through a Visitor, whose reply is gathered over
 * several frames. page_ holds the current page and is empty while one is on its way. Shows moves a
 * pending visit forward, so a test repeats it until the page is there, and then calls Follow.
 */
#include "tests/harness/browser.h"

#include <regex>

#include "engine/data/encoding.h"
#include "sandbox/server/server.h"
#include "tests/harness/log/posted_form.h"
#include "tests/harness/log/visitor.h"

namespace harness {

Browser::Browser(sandbox::Server& server) : server_(server) {}
// Defined here, where Visitor is a complete type: the unique_ptr needs that to delete it.
Browser::~Browser() = default;

void Browser::Show(const std::string& address, Listener) { Open(address); }

void Browser::Open(const std::string& address) {
    // Otherwise Shows could still find text of the old page while the new one loads.
    page_.clear();
    const std::string root = server_.WebAddress();
    // The slash keeps a root that ends in port 80 from matching port 8080.
    if (!address.starts_with(root + "/")) {
        visitor_ = std::make_unique<orvane::Visitor>(address);
        return visitor_->Ask();
    }
    sandbox::HttpRequest request{.method = "GET"};
    request.SetTarget(address.substr(root.size()));
    std::string location;
    server_.OnWebRequest(request, [&](const sandbox::HttpReply& reply) {
        page_ = reply.body;
        location = reply.location;
    });
    if (!location.empty()) Open(location);
    // After a redirect the inner Open has done this already and left no such form in page_, so the
    // second call does nothing.
    SendItself();
}

void Browser::SendItself() {
    const auto form = orvane::PostedForm::On(page_);
    if (!form) return;
    page_.clear();
    visitor_ = std::make_unique<orvane::Visitor>(form->address);
    visitor_->Post(form->body);
}

void Browser::Step() {
    if (!visitor_) return;
    // A copy, because the visitor that owns the text is destroyed before it is searched. Reply
    // also brings `ended` up to date.
    const std::string reply = visitor_->Reply();
    if (!visitor_->ended) return;
    visitor_.reset();
    std::smatch location;
    static const std::regex kLocation("Location: ([^\r]*)");
    if (std::regex_search(reply, location, kLocation)) return Open(location.str(1));
    // Here the page includes the status line and the headers.
    page_ = reply;
}

bool Browser::Shows(const std::string& text) {
    Step();
    return page_.find(text) != std::string::npos;
}

// A form with a button for each choice, such as who signs in.
bool Browser::PressInForm(const std::string& button) {
    const size_t pressed = page_.find("\">" + button + "</button>");
    const size_t start = page_.rfind("<form ", pressed);
    if (pressed == std::string::npos || start == std::string::npos) return false;
    // The cut ends with the quote that closes the button's value, so the "$" in kPressed can match
    // this button only, not an earlier one of the form.
    const std::string form = page_.substr(start, pressed + 1 - start);
    static const std::regex kAction("action=\"([^\"]*)"),
        kHidden("type=\"hidden\" name=\"([^\"]*)\" value=\"([^\"]*)"),
        kPressed("<button name=\"([^\"]*)\" value=\"([^\"]*)\"$");
    std::smatch action, choice;
    if (!std::regex_search(form, action, kAction) || !std::regex_search(form, choice, kPressed)) return false;
    std::string address = action.str(1) + "?" + choice.str(1) + "=" + engine::UrlEncode(choice.str(2));
    for (std::sregex_iterator kept(form.begin(), form.end(), kHidden), end; kept != end; ++kept)
        address += "&" + kept->str(1) + "=" + engine::UrlEncode(kept->str(2));
    Open(address);
    return true;
}

void Browser::Follow(const std::string& link) {
    static const std::regex kLink("<a ([^>]*)>([^<]*)");
    for (std::sregex_iterator found(page_.begin(), page_.end(), kLink), end; found != end; ++found) {
        const std::string attributes = found->str(1);
        // The text is taken up to the first tag inside the link, so a link that begins with a tag
        // is found by its id alone.
        if (found->str(2) != link && attributes.find("id=\"" + link + "\"") == std::string::npos) continue;
        static const std::regex kAddress("href=\"([^\"]*)");
        std::smatch address;
        std::regex_search(attributes, address, kAddress);
        // The loop must end here: Open clears page_, into which `found` points.
        return Open(address.str(1));
    }
    if (!PressInForm(link)) throw std::runtime_error("the page has no link '" + link + "'");
}

}  // namespace harness
