// How pages and other things outside the game report to it: messages of JSON, by the number under which the
// caller waits for them.
#pragma once
#include <functional>
#include <string>

#include "engine/core/component.h"
#include "engine/data/json.h"

namespace orvane {

class OrvaneNativeCallback {
public:
    explicit OrvaneNativeCallback(engine::Json message) : message_(std::move(message)) {}

    int GetInt(std::string_view key) const;             // 0 when it is no whole number
    std::string GetString(std::string_view key) const;  // empty when it is missing
    bool HasKey(std::string_view key) const { return message_.contains(key); }
    int GetCallbackNum() const { return GetInt("callBackNum"); }
    const engine::Json& GetMsgDic() const { return message_; }

private:
    engine::Json message_;
};

class OrvaneNativeCallbackManager {
public:
    using OnReturnMessage = std::function<void(const OrvaneNativeCallback&)>;
    // Answers the number to give along, from 1 on; 0 for no handler. A handler may hear several messages.
    static int AddReturnMessage(OnReturnMessage handler);
    static bool InvokeMessage(const OrvaneNativeCallback& message);
};

// The SDK's object in the scene.
class OrvaneGameObject : public engine::Component {
public:
    // One message. What a page about terms, promotions or rights says is dealt with before its caller hears
    // of it.
    static void Callback(const std::string& text);
    // A log event that something outside the game wants to send.
    static void SendOrvaneLogFromNative(const std::string& text);

    void OnSuspended() override;
    void OnResumed() override;
    void OnFocusChanged(bool focused) override;
};

}  // namespace orvane
