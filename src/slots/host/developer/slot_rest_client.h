#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/data/json.h"
#include "net/packets/core/json.h"
#include "slots/framework/base/types.h"

namespace slots {

// What a developer's slot server answers.
struct KRVSlotClientResponse {
    bool isSuccess = false;  // there was an answer
    int statusCode = 0;
    int64 ret = 0;  // 0: done
    std::string error;
    engine::Json data;

    bool Done() const { return isSuccess && ret == 0; }
    template <class Record>
    std::optional<Record> As() const {
        return data.is_object() ? packets::FromJson<Record>(data) : std::nullopt;
    }
};

// Sends JSON, and tries again where the net or the answer fails. Bodies hold a device's id: they are never
// logged.
class KRVSlotRestClient : public engine::Component {
public:
    static constexpr double DEFAULT_TIMEOUT = 10, DEFAULT_INTERVAL = 0.333333;  // seconds
    static constexpr int DEFAULT_RETRY = 3;
    using OnComplete = std::function<void(const KRVSlotClientResponse&)>;  // exactly once

    void Post(const std::string& uri, const engine::Json& body, OnComplete onComplete,
              int retry = DEFAULT_RETRY) {
        Send(uri, body, "POST", std::move(onComplete), retry);
    }
    void Send(const std::string& uri, engine::Json body, const std::string& method, OnComplete onComplete,
              int retry = DEFAULT_RETRY);

    // Go into every body.
    void AddDefaultMessage(const std::string& key, engine::Json value) {
        defaultMessageDic[key] = std::move(value);
    }
    void RemoveDefaultMessage(const std::string& key) { defaultMessageDic.erase(key); }
    void ClearDefaultMessages() { defaultMessageDic.clear(); }

    engine::Event<const std::string&> onErrorLogOccurred;

private:
    enum class RetryError { NetworkOrHttp, JsonParsing };
    struct Job;
    void Try(std::shared_ptr<Job> job);
    void TryAgain(std::shared_ptr<Job> job, RetryError kind, KRVSlotClientResponse failure);
    void Finish(const Job& job, const KRVSlotClientResponse& response);

    std::map<std::string, engine::Json> defaultMessageDic;
    EXPOSE(KRVSlotRestClient)
};

}  // namespace slots
