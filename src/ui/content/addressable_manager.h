#pragma once

#include <functional>
#include <string>

#include "engine/content/content_packs.h"
#include "studio/singleton.h"

namespace app {

// The game's way to labelled content (engine/content/content_packs.h). Callbacks come in a later frame. There
// are no handles to release: an asset is freed when its last holder lets go.
class AddressableManager : public studio::QNMonoSingleton<AddressableManager> {
public:
    using Labels = engine::ContentPacks::Labels;
    using Download = engine::ContentPacks::Download;
    using Asset = std::shared_ptr<const engine::Asset>;
    using Worked = std::function<void(bool)>;

    void InitAddressable(Worked done) { Packs().SetUp(std::move(done)); }
    void UpdateCatalog(Worked done) { Packs().SetUp(std::move(done)); }  // reads the catalogue again

    // The bytes that are still to be loaded.
    void CheckSize(const Labels& labels, std::function<void(int64_t)> done) {
        Packs().FindSize(labels, std::move(done));
    }
    std::shared_ptr<const Download> BundleDown(const Labels& labels,
                                               std::function<void(const Download&)> done = {}) {
        return Packs().Load(labels, std::move(done));
    }
    void BundelDelete(const Labels& labels) { Packs().Clear(labels); }

    Asset LoadAsset(std::string_view key) { return Packs().Find(key); }
    void LoadAssets(const std::vector<std::string>& keys, std::function<void(Asset)> each, Worked all) {
        Packs().FindLater(keys, std::move(each), std::move(all));
    }
    // Builds the layout that the address's file is named after. The object stands outside all scenes until
    // the callback gives it a parent; it is empty when there is no such layout.
    void InstantiateObjectByName(const std::string& name,
                                 std::function<void(engine::Ref<engine::Object>)> done);

private:
    static engine::ContentPacks& Packs() { return engine::ContentPacks::Shared(); }
    EXPOSE(AddressableManager)
};

}  // namespace app
