#pragma once
#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace client {

// Cards fly from the deck, chips to the pot; easings run side by side; a popup and a toast come and go.
class GalleryMotion : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

    void OnClickDeal();
    void OnClickPopup();
    void OnClickToast();

private:
    engine::Routine Deal();
    void Clear();
    engine::Ref<engine::Image> Put(const char* atlas, const char* name, engine::Vec2 at, engine::Vec2 size);
    void AddRace(const char* ease);

    engine::Ref<engine::Object> mTable, mRaces;
    engine::Ref<engine::Text> mTextPot;
    engine::RoutineSlot deal_;
    std::vector<engine::Ref<engine::Image>> dealt_;
    EXPOSE(GalleryMotion, mTable, mRaces, mTextPot, OnClickDeal, OnClickPopup, OnClickToast)
};

}  // namespace client
