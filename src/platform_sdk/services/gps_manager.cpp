/*
 * Holds a position with its load flags and can fill it from a web service. DoGetLocationInfoByIP
 * shows a waiting overlay, sends the request and, once both coordinates are read, stores them and
 * sets isLoadComplete.
 */
#include "platform_sdk/services/gps_manager.h"

#include "engine/base/log.h"
#include "engine/data/encoding.h"
#include "engine/data/json.h"
#include "engine/data/numbers.h"
#include "engine/http/http.h"
#include "net/session/session_host.h"

namespace orvane {

void GPSManager::Reset() {
    // Zeros are also a real place, so isLoadComplete has to tell whether a position was loaded.
    latitude = longititude = altitude = timeStamp = 0;
    horizontalAccuracy = 0;
    isLoadComplete = isTimeout = false;
}

void GPSManager::DoGetLocationInfoByIP(const std::string& service, const std::string& access_key) {
    // The key travels in the URL and in the form, so any other scheme is refused before the
    // overlay appears.
    if (!service.starts_with("https://")) return engine::LogError("No key goes to {}", service);
    session::Notices->ShowWait(10, false);
    const std::string url = service + "?access_key=" + engine::UrlEncode(access_key);
    engine::TheHttp().Send(
        engine::HttpRequest::Form(url, {{"access_key", access_key}}),
        [self = engine::Ref(this)](const engine::HttpReply& reply) {
            const auto json = engine::ReadJson(reply.body);
            const auto latitude = engine::ReadNumber<double>(engine::MemberText(json, "latitude"));
            const auto longitude = engine::ReadNumber<double>(engine::MemberText(json, "longitude"));
            // Both coordinates must be readable before either is stored, so no half-updated
            // position is left.
            if (!self || !reply.Succeeded() || !latitude || !longitude)
                return;  // the waiting overlay ends by itself
            self->latitude = *latitude;
            self->longititude = *longitude;
            self->isLoadComplete = true;
            session::Notices->HideWait();
        });
}

}  // namespace orvane
