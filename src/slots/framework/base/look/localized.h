#pragma once

#include "engine/ui/image.h"
#include "slots/framework/base/sound/sound_player.h"

namespace slots {

// What differs by language without being a text. The term `id` holds the name of the picture or clip.
class LocalizationBehaviour : public engine::Component {
public:
    void OnCreated() override;

protected:
    virtual void OnLanguageChanged() = 0;
    std::string Name() const;  // none: it stays as it is

private:
    std::string id;
    EXPOSE(LocalizationBehaviour, id)
};

// The picture of the image on its object.
class LocalizationImage : public LocalizationBehaviour {
protected:
    void OnLanguageChanged() override;
    EXPOSE(LocalizationImage)
};

// The clip of the player on its object.
class LocalizationSoundPlayer : public LocalizationBehaviour {
protected:
    void OnLanguageChanged() override;
    EXPOSE(LocalizationSoundPlayer)
};

}  // namespace slots
