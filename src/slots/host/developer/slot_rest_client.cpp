#include "slots/host/developer/slot_rest_client.h"

#include "engine/http/http.h"

namespace slots {

using engine::HttpReply;

struct KRVSlotRestClient::Job {
    engine::HttpRequest request;
    std::string name;  // for the log
    OnComplete onComplete;
    int retry = 0;
    std::map<RetryError, int> retryCounts = {};  // left of each kind
};

void KRVSlotRestClient::Send(const std::string& uri, engine::Json body, const std::string& method,
                             OnComplete onComplete, int retry) {
    for (const auto& [key, value] : defaultMessageDic) body[key] = value;
    auto job = std::make_shared<Job>(Job{engine::HttpRequest::Json(uri, engine::JsonText(body)),
                                         engine::MemberText(body, "req"), std::move(onComplete), retry});
    job->request.method = method;
    job->request.time_limit = DEFAULT_TIMEOUT;
    job->request.headers.emplace_back("Cache-Control", "max-age=0, no-cache, no-store");
    job->request.headers.emplace_back("Pragma", "no-cache");
    Try(std::move(job));
}

void KRVSlotRestClient::Try(std::shared_ptr<Job> job) {
    engine::TheHttp().Send(job->request, [self = engine::Ref(this), job](const HttpReply& reply) {
        if (!self) return;
        KRVSlotClientResponse response{.isSuccess = reply.Succeeded(), .statusCode = reply.status};
        if (!reply.Succeeded()) {
            response.error = reply.error.empty() ? "Network Error" : reply.error;
            return self->TryAgain(job, RetryError::NetworkOrHttp, std::move(response));
        }
        const engine::Json json = engine::ReadJson(reply.body);
        if (!json.is_object()) {
            response.error = fmt::format("Json parsing error ({})", reply.status);
            return self->TryAgain(job, RetryError::JsonParsing, std::move(response));
        }
        engine::TakeMember(json, "ret", response.ret);
        engine::TakeMember(json, "error", response.error);
        if (json.contains("data")) response.data = json.at("data");
        self->Finish(*job, response);
    });
}

void KRVSlotRestClient::TryAgain(std::shared_ptr<Job> job, RetryError kind, KRVSlotClientResponse failure) {
    int& left = job->retryCounts.try_emplace(kind, job->retry).first->second;
    if (--left >= 0) {
        After(
            DEFAULT_INTERVAL, [this, job] { Try(job); }, engine::CallClock::Real);
        return;
    }
    failure.ret = 1;
    Finish(*job, failure);
}

void KRVSlotRestClient::Finish(const Job& job, const KRVSlotClientResponse& response) {
    if (!response.Done() || !response.error.empty()) {
        const std::string line = fmt::format("{}: status {}, ret {}, {}", job.name, response.statusCode,
                                             response.ret, response.error);
        engine::LogWarning("The slot server's answer to {}", line);
        onErrorLogOccurred.Raise(line);
    }
    if (job.onComplete) job.onComplete(response);
}

}  // namespace slots
