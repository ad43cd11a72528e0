#include "devtools/report/mail.h"

#include <curl/curl.h>

#include <memory>

#include "engine/base/main_queue.h"
#include "engine/content/background.h"

namespace devtools {
namespace {

std::string SendNow(const Mail& mail) {
    constexpr long kMostSeconds = 60;
    const std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    const std::unique_ptr<curl_slist, void (*)(curl_slist*)> recipients(
        curl_slist_append(nullptr, mail.recipient.c_str()), curl_slist_free_all);
    const std::string to = "To: " + mail.recipient, subject = "Subject: " + mail.subject;
    curl_slist* lines = curl_slist_append(nullptr, to.c_str());
    const std::unique_ptr<curl_slist, void (*)(curl_slist*)> head(curl_slist_append(lines, subject.c_str()),
                                                                  curl_slist_free_all);
    const std::unique_ptr<curl_mime, void (*)(curl_mime*)> parts(curl_mime_init(curl.get()), curl_mime_free);
    curl_mime_data(curl_mime_addpart(parts.get()), mail.body.c_str(), CURL_ZERO_TERMINATED);
    curl_mimepart* const file = curl_mime_addpart(parts.get());
    curl_mime_filedata(file, mail.attachment.c_str());
    curl_mime_encoder(file, "base64");

    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    const std::string url = "smtp://" + mail.server + ":" + mail.port;
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, mail.account.c_str());
    set(CURLOPT_PASSWORD, mail.password.c_str());
    set(CURLOPT_MAIL_FROM, mail.account.c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_HTTPHEADER, head.get());
    set(CURLOPT_MIMEPOST, parts.get());
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, kMostSeconds);
    const CURLcode result = curl_easy_perform(curl.get());
    return result == CURLE_OK ? "" : curl_easy_strerror(result);
}

}  // namespace

void Mail::Send(std::function<void(const std::string& error)> done) const {
    const auto error = std::make_shared<std::string>("it couldn't be written");
    engine::InBackground([=, mail = *this] { *error = SendNow(mail); },
                         [=, done = std::move(done)] { done(*error); });
}

}  // namespace devtools
