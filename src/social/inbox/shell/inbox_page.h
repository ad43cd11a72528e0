#pragma once

#include "engine/core/component.h"

namespace social {

// One page of the inbox. It asks for its list whenever it is shown.
class InboxPage : public engine::Component {
public:
    void OnPage() { GetObject().SetActive(true); }
    void OnClose() { GetObject().SetActive(false); }
    EXPOSE(InboxPage)
};

}  // namespace social
