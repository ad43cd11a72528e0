// What is built of the engine's components, but stands below the popups.
#pragma once
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/json.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "logic.h"
#include "packets.h"

// Never called. It has the templates that every screen uses instantiated here, once.
template <class... Widgets>
inline void InstantiateWidgets() {
    (engine::Ref<Widgets>()->GetObject().template Get<Widgets>(), ...);
}
inline void InstantiateForScreens() {
    using namespace engine;
    InstantiateWidgets<AlphaGroup, Button, Image, Surface, Text, Toggle>();
    Event<>().Raise();
    Event<bool>().Raise({});
    Event<int>().Raise({});
    std::vector<Ref<Object>>().emplace_back();
}
