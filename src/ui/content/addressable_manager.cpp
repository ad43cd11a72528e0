/*
 * Builds a layout from an address by dropping its folders and last extension, so that
 * "Shop/Offer.prefab" asks for the layout "Offer".
 */
#include "ui/content/addressable_manager.h"

#include "engine/core/world.h"
#include "engine/ui/layout.h"

namespace app {

void AddressableManager::InstantiateObjectByName(const std::string& name,
                                                 std::function<void(engine::Ref<engine::Object>)> done) {
    engine::Layouts::BuildLater(std::filesystem::path(name).stem().string(), engine::World::Get().Detached(),
                                std::move(done));
}

}  // namespace app
