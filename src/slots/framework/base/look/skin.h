#pragma once

#include "engine/anim/figure.h"
#include "slots/framework/base/types.h"

namespace slots {

ENUM(SkinType, int, None = 0, Christmas = 1, ChineseNewYear = 10)

// Something that looks different in some seasons. All follow one skin for the whole program. One with a skin
// of its own begins with that whenever it is shown.
class Skin : public engine::Component {
public:
    static void SetGlobalSkin(SkinType skin);
    static SkinType GetGlobalSkin() { return currentGlobalSkin; }
    static std::string ConvertToSkinName(SkinType skin);         // "chinesenewyear"
    static SkinType ConvertToSkinType(const std::string& name);  // None for any other text

    void SetSkin(SkinType skin);  // nothing while it follows the others
    SkinType GetSkin() const { return useGlobalSkin ? currentGlobalSkin : currentSkin; }
    void UpdateSkin() { OnUpdateSkin(GetSkin()); }

    void OnShown() override;

protected:
    virtual void OnUpdateSkin(SkinType skin) = 0;

private:
    static engine::Event<SkinType>& OnGlobalSkinChanged();

    inline static SkinType currentGlobalSkin = SkinType::None;
    bool useGlobalSkin = true;
    SkinType currentSkin = SkinType::None;
    EXPOSE(Skin, useGlobalSkin, currentSkin)
};

// Shows the child that is named like the skin. A skin without one changes nothing.
class SceneObjectSkin : public Skin {
protected:
    void OnUpdateSkin(SkinType skin) override;
    EXPOSE(SceneObjectSkin)
};

// Dresses the figure on its object. A skin without a name changes nothing.
class SkeletonGraphicSkin : public Skin {
protected:
    void OnUpdateSkin(SkinType skin) override;

private:
    std::string none, christmas, chinesenewyear;  // skins of the figure
    EXPOSE(SkeletonGraphicSkin, none, christmas, chinesenewyear)
};

}  // namespace slots
