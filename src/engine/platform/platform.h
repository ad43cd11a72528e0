// What the device does for us: one small interface per service.
//
//   Platform<Clipboard>().SetText(code);
//
// Platform answers the system's own service, or whatever stands in its place: a test's scripted double
// (scripted.h), or the sandbox's store. Answers may come late, and always reach the main thread.
#pragma once
#include <utility>

namespace engine {

template <class Service>
Service*& PlatformStandIn() {
    static Service* stand_in = nullptr;
    return stand_in;
}

template <class Service>
Service& Platform() {
    Service* stand_in = PlatformStandIn<Service>();
    return stand_in ? *stand_in : Service::Native();
}

// Derive from InPlaceOf<Clipboard>, and Platform<Clipboard>() is that object for as long as it lives.
template <class Service>
class InPlaceOf : public Service {
public:
    InPlaceOf() : before_(std::exchange(PlatformStandIn<Service>(), this)) {}
    ~InPlaceOf() { PlatformStandIn<Service>() = before_; }
    InPlaceOf(const InPlaceOf&) = delete;
    InPlaceOf& operator=(const InPlaceOf&) = delete;

private:
    Service* before_;
};

}  // namespace engine
