// Components that show or hide objects by the edition of the program.
#pragma once
#include "engine/core/component.h"

namespace ui {

// Hides its object from the reviewers of a store. It does so only with targetSymbol="KOREA" and
// onlyIOSVersion="false".
class ObjectHideBySymbol : public engine::Component {
public:
    enum class Symbol { TQN, CHINA, KOREA };

    void CheckSymbolAndHide();
    void OnFirstRun() override;

private:
    friend bool ParseSetting(std::string_view text, Symbol& setting);
    friend std::string PrintSetting(Symbol setting);

    Symbol targetSymbol = Symbol::TQN;
    bool onlyCheckVersion = true;
    bool onlyIOSVersion = true;
    EXPOSE(ObjectHideBySymbol, targetSymbol, onlyCheckVersion, onlyIOSVersion)
};

// Shows this edition's object and hides the other edition's.
class ObjectSelectorBySymbol : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::Object> object_TQN, object_KRV;
    EXPOSE(ObjectSelectorBySymbol, object_TQN, object_KRV)
};

// Shows the objects of one of three skins and hides those of the other two.
class SkinObjectController : public engine::Component {
public:
    void SetCurrentSkin() { Active_TQN(); }
    void Active_TQN() { ShowOnly(Objects_TQN); }
    void Active_China() { ShowOnly(Objects_CHINA); }
    void Active_Korea() { ShowOnly(Objects_KOREA); }

    void OnCreated() override { SetCurrentSkin(); }

private:
    using Skin = std::vector<engine::Ref<engine::Object>>;
    void ShowOnly(const Skin& shown);

    Skin Objects_TQN, Objects_CHINA, Objects_KOREA;
    EXPOSE(SkinObjectController, Objects_TQN, Objects_CHINA, Objects_KOREA)
};

}  // namespace ui
