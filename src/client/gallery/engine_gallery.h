// The engine's parts at work, for those who build screens from them: "./run --screen EngineGallery".
// What they look like stands in content/layouts/gallery/.
#pragma once
#include "engine/lists/list_view.h"
#include "engine/lists/tree_counter.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace client {

class EngineGallery : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::DropDown> mDropLanguage;
    engine::Ref<engine::Object> mTabs;
    EXPOSE(EngineGallery, mDropLanguage, mTabs)
};

class GalleryControls : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::Slider> mSliderBet;
    engine::Ref<engine::Text> mTextBet;
    EXPOSE(GalleryControls, mSliderBet, mTextBet)
};

// A list of tables by game. Pressing a game opens and closes its group.
class GalleryLists : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, int index);
    void Toggle(int group);

    engine::TreeCounter tree_;
    engine::Ref<engine::ListView> mListTables;
    EXPOSE(GalleryLists, mListTables)
};

class GalleryArt : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::ListView> mGridIcons;
    EXPOSE(GalleryArt, mGridIcons)
};

// A plain area in one of the named colours.
class GalleryColor : public engine::Widget {
public:
    void OnDraw(engine::Canvas& canvas) override;

private:
    std::string color;
    EXPOSE(GalleryColor, color)
};

}  // namespace client
