#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <string>

#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// One request for a popup, from its opening to its end.
struct PopupInfo {
    static constexpr float DEFAULT_BG_ALPHA = 0.5f;

    std::string name;  // of its layout; also its place in the cache
    engine::Ref<PopupBehaviour> popup;
    int32 order = 0;                   // a higher one lies above
    float bgAlpha = DEFAULT_BG_ALPHA;  // while it is on top
    bool bgRaycast = true;             // the dim panel stops touches
    bool useCache = false;
    bool ignoreCount = false;
    float delay = 0;           // seconds, with touches stopped
    bool useSequence = false;  // waits for others
    bool isLoadComplete = false;

    bool (*isKind)(const PopupBehaviour&) = nullptr;
    std::function<void(PopupBehaviour&)> initialize;
    std::function<void()> openAction, startClosingAction, closeAction, errorAction;

    bool closesOnceOpen = false;  // it was closed while it was still opening
    bool hasStartedClosing = false, hasClosed = false;
};

// Part of PopupSystem.
void JoinSequence(const std::shared_ptr<PopupInfo>& info, int32 index);

// A popup that was asked for. It is fetched in a later frame, so all that is said in the same call holds:
//
//     auto popup = PopupSystem::Get()->Open<FreeSpinPopup>("CommonFreeSpinPopup");
//     popup.OnInitialize([](FreeSpinPopup& shown) { shown.Initialize(10, true, false, true); });
//     co_await popup.Cache().WaitForClose();
template <class T>
class PopupObject {
public:
    using Action = std::function<void()>;

    explicit PopupObject(std::shared_ptr<PopupInfo> info) : popupInfo(std::move(info)) {}

    PopupObject& OnInitialize(std::function<void(T&)> handler) {
        popupInfo->initialize = {};
        if (handler)
            popupInfo->initialize = [handler = std::move(handler)](PopupBehaviour& popup) {
                handler(static_cast<T&>(popup));
            };
        return *this;
    }
    PopupObject& OnOpen(Action action) { return Set(&PopupInfo::openAction, std::move(action)); }
    PopupObject& OnStartClosing(Action action) {
        return Set(&PopupInfo::startClosingAction, std::move(action));
    }
    PopupObject& OnClose(Action action) { return Set(&PopupInfo::closeAction, std::move(action)); }
    // There is no such popup. What waits for its end goes on.
    PopupObject& OnError(Action action) { return Set(&PopupInfo::errorAction, std::move(action)); }
    // Waits for those asked for in the same way before it; an index puts it further ahead.
    PopupObject& Sequence(int32 index = std::numeric_limits<int32>::max()) {
        JoinSequence(popupInfo, index);
        return *this;
    }
    PopupObject& SetDelay(float seconds) { return Set(&PopupInfo::delay, seconds); }
    PopupObject& SetOrder(int32 order) { return Set(&PopupInfo::order, order); }
    PopupObject& SetBackgroundAlpha(float alpha, bool raycast = true) {
        popupInfo->bgRaycast = raycast;
        return Set(&PopupInfo::bgAlpha, alpha);
    }
    PopupObject& Cache() { return Set(&PopupInfo::useCache, true); }
    PopupObject& SetIgnoreCount(bool ignore) { return Set(&PopupInfo::ignoreCount, ignore); }

    engine::Routine WaitForStartClosing() const { return WaitFor(popupInfo, &PopupInfo::hasStartedClosing); }
    engine::Routine WaitForClose() const { return WaitFor(popupInfo, &PopupInfo::hasClosed); }
    // Nothing before it is shown.
    engine::Ref<T> GetPopup() const { return dynamic_cast<T*>(popupInfo->popup.Get()); }

private:
    template <class Value>
    PopupObject& Set(Value PopupInfo::*member, Value value) {
        (*popupInfo).*member = std::move(value);
        return *this;
    }
    static engine::Routine WaitFor(std::shared_ptr<PopupInfo> info, bool PopupInfo::*moment) {
        do co_await engine::NextFrame();
        while (!((*info).*moment));
    }

    std::shared_ptr<PopupInfo> popupInfo;
};

}  // namespace slots
