#pragma once

#include <memory>

#include "engine/core/component.h"

namespace pc {

class LinkClient;

// A link client that only connects, and ends its process when the link stops. It says and hears nothing, so
// the popup windows have a PCTableNetworkManager instead. It takes that one's port and token.
class PCPopupNetworkManager : public engine::Component {
public:
    inline static engine::Ref<PCPopupNetworkManager> Instance;
    inline static int64_t GCKey = 0;  // for the log

    PCPopupNetworkManager();
    ~PCPopupNetworkManager() override;

    bool IsConnected() const;
    bool IsClientConnected() const { return isClientConnected; }  // ever
    void SetupClient();

    void OnCreated() override;
    void OnLateFrame() override;

private:
    std::unique_ptr<LinkClient> link_;
    bool isClientConnected = false;
    EXPOSE(PCPopupNetworkManager)
};

}  // namespace pc
