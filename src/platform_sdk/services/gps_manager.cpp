#include "platform_sdk/services/gps_manager.h"

#include "engine/data/json.h"
#include "engine/http/http.h"
#include "net/session/session_host.h"

namespace orvane {

void GPSManager::Reset() {
    latitude = longititude = 0;
    isLoadComplete = isTimeout = false;
}

void GPSManager::DoGetLocationInfoByIP(const std::string& service, const std::string& access_key) {
    session::Host().ShowWait(10, false);
    const std::string url = service + "?access_key=" + engine::UrlEncode(access_key);
    engine::TheHttp().Send(engine::HttpRequest::Form(url, {{"access_key", access_key}}),
                           [self = engine::Ref(this)](const engine::HttpReply& reply) {
                               const auto json = engine::Json::parse(reply.body, nullptr, false);
                               double latitude = 0, longitude = 0;
                               if (!self || !reply.Succeeded() || !json.contains("latitude") ||
                                   !engine::TakeMember(json, "latitude", latitude) ||
                                   !engine::TakeMember(json, "longitude", longitude))
                                   return;  // the waiting overlay ends by itself
                               self->latitude = latitude;
                               self->longititude = longitude;
                               self->isLoadComplete = true;
                               session::Host().HideWait();
                           });
}

}  // namespace orvane
