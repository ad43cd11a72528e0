#include "platform_sdk/core/orvane_http.h"

#include "engine/core/service.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/application_insights.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using engine::HttpReply;
using engine::HttpRequest;

constexpr int kMostRetries = 3;
constexpr double kFirstDelay = 0.5, kLongestDelay = 2;  // seconds
constexpr size_t kMostWaitingLogs = 500;                // a silent service takes a minute for each

void SetHeader(HttpRequest& request, const std::string& name, const std::string& value) {
    for (auto& header : request.headers) {
        if (header.first == name) return void(header.second = value);
    }
    request.headers.emplace_back(name, value);
}

HttpRequest Build(const OrvaneRequest& from) {
    HttpRequest request;
    if (!from.form.empty()) {
        request = HttpRequest::Multipart(from.url, from.form);
    } else {
        request.method = from.method;
        request.url = from.url;
        request.body = from.json;
        SetHeader(request, "Content-Type", "application/json");
    }
    SetHeader(request, "Orvane-Accept-Language", OVLocale::GetLocaleCode());
    SetHeader(request, "Orvane-ClientSDK-Version", OVUtils::kVersion);
    SetHeader(request, "Orvane-OS-Type", OrvaneDefaultLogData::GetLogDictData("I_OS"));
    for (const auto& [name, value] : from.headers) SetHeader(request, name, value);
    return request;
}

void Trace(const OrvaneRequest& request, int attempt) {
    std::string line = fmt::format(
        "debug Header mode :: {}, URL :: {}, RetryCount :: {}, RetryMode :: {}", request.method, request.url,
        attempt,
        request.retry_mode == RetryMode::ConnectionError ? "ConnectionError" : "EverythingButSuccess");
    for (const auto& [name, value] : request.headers)
        line += fmt::format(", [ headerKey :: {}, headerValue :: {} ]", name, value);
    OVUtils::OrvaneDebug(line + ", [ bodyString :: " + MaskRequestBody(request.json) + " ]");
}

}  // namespace

void OrvaneHttp::SendOrvaneRequest(OrvaneRequest request, engine::Http::Callback done) {
    request.retries = std::clamp(request.retries, 0, kMostRetries);
    const int retries = request.retries;
    engine::Service<OrvaneHttp>::Get()->Try(std::make_shared<const OrvaneRequest>(std::move(request)),
                                            retries, std::move(done));
}

void OrvaneHttp::Try(std::shared_ptr<const OrvaneRequest> request, int retries_left,
                     engine::Http::Callback done) {
    const int attempt = request->retries - retries_left;
    if (OV::Instance().Settings.zone != Zone::REAL) Trace(*request, attempt);

    const double start = engine::World::Get().clock.RealTime();
    auto on_reply = [self = engine::Ref(this), request, retries_left, attempt, start,
                     done = std::move(done)](const HttpReply& reply) {
        if (!self) return;  // the program has ended
        const double seconds = engine::World::Get().clock.RealTime() - start;
        ApplicationInsights::TrackRequest(*request, reply, seconds, attempt);
        OVUtils::OrvaneDebug(
            fmt::format("SendOrvaneRequest: {}, {}, {}", request->url, reply.status, reply.body));

        const bool again = request->retry_mode == RetryMode::ConnectionError ? reply.status == 0
                                                                             : !engine::Is2xx(reply.status);
        if (!again || retries_left == 0) return done ? done(reply) : void();
        const double delay = std::min(kFirstDelay * (1 << (kMostRetries - retries_left)), kLongestDelay);
        self->After(
            delay, [self, request, retries_left, done] { self->Try(request, retries_left - 1, done); },
            engine::CallClock::Real);
    };
    engine::TheHttp().Send(Build(*request), std::move(on_reply));
}

void OrvaneHttp::SendFerrowLog(std::string url, std::string payload, engine::Http::Callback done) {
    const auto refuse = [&](const char* why) { return done ? done({.body = why}) : void(); };
    if (url.empty()) return refuse("ferrowUrl not fount");
    auto& logs = engine::Service<OrvaneHttp>::Get()->logs_;
    if (logs.size() >= kMostWaitingLogs) return refuse("too many logs are waiting");
    logs.push_back({std::move(url), std::move(payload), std::move(done)});
}

void OrvaneHttp::OnFrame() {
    if (sending_log_ || logs_.empty()) return;
    FerrowLog log = std::move(logs_.front());
    logs_.pop_front();
    sending_log_ = true;

    HttpRequest request{.method = "POST", .url = std::move(log.url), .body = std::move(log.payload)};
    request.headers = {{"Content-Type", "application/json"},
                       {"Orvane-Accept-Language", OVLocale::GetLocaleCode()},
                       {"X-Orvane-Language", OVLocale::GetLanguageCode()},
                       {"X-Orvane-Country", OVLocale::GetCountryCode()},
                       {"logkey", OVUtils::FerrowLogKey()}};
    engine::TheHttp().Send(std::move(request),
                           [self = engine::Ref(this), done = std::move(log.done)](const HttpReply& reply) {
                               if (!self) return;
                               self->sending_log_ = false;
                               if (done) done(reply);
                           });
}

}  // namespace orvane
