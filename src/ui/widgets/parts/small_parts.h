// Components of a few lines, for layouts to attach.
#pragma once
#include "engine/lists/scroll_view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ui {

// Removes its object after some seconds.
class AutoDestoryer : public engine::Component {
public:
    void SetLifeTime(float seconds) { _lifeTime = seconds; }  // before its first frame
    void OnFirstRun() override {
        After(_lifeTime, [this] { GetObject().Destroy(); });
    }

private:
    float _lifeTime = 10;
    EXPOSE(AutoDestoryer, _lifeTime)
};

// Tells single from double clicks. A double click begins with a single one.
class ClickController : public engine::Control {
public:
    engine::Event<> onSingleClick;
    engine::Event<> onDoubleClick;

protected:
    void OnClick(const engine::Gesture& gesture) override;
    bool BindEvent(std::string_view event, const Handler& handler) override;  // "single", "double"
    EXPOSE(ClickController)
};

// Shows the picture that a term names for the player's language: "atlas/name".
class ImageLocalizeController : public engine::Image {
public:
    void OnCreated() override;

private:
    void Localize();
    std::string _imageKey;
    EXPOSE(ImageLocalizeController, _imageKey)
};

// A picture like any other, under a name of its own.
class CustomImage : public engine::Image {
    EXPOSE(CustomImage)
};

// A scroll view like any other, under a name of its own.
class MoveScroll : public engine::ScrollView {
    EXPOSE(MoveScroll)
};

// Gives the text on its object the words of another text, once, before its first frame.
class TargetTextValueCopy : public engine::Component {
public:
    void OnFirstRun() override;

private:
    engine::Ref<engine::Text> targetText;
    EXPOSE(TargetTextValueCopy, targetText)
};

// A large picture by its key.
class RawImageEx : public engine::Image {
public:
    // Where there is none, its own one shows.
    void SetTexture(std::string_view key, std::function<void()> done = {});
    const std::string& DefaultTextureName() const { return _imgName; }
    void OnFirstRun() override { SetDefaultRawImage(); }
    void SetDefaultRawImage();

private:
    bool _isSetOnStart = true;
    std::string _imgName;
    EXPOSE(RawImageEx, _isSetOnStart, _imgName)
};

// A scroll view inside another one, or inside a pager, which has the drags in its own direction.
class SubScrollView : public engine::ScrollView {
public:
    SubScrollView() { SetOuterFirst(true); }
    EXPOSE(SubScrollView)
};

}  // namespace ui
