#pragma once

#include "app/settings/setting_rows.h"
#include "settings/options/option_choice.h"
#include "settings/panels/slide_up_panel.h"

namespace settings {

// Chooses the voice of the player's own actions. Each can be heard first.
class VoiceSelectControls : public SlideUpPanel {
public:
    static engine::Ref<VoiceSelectControls> Of(const engine::Component& component);

    void Show(app::VoiceType nowtype, float vol, std::function<void(int)> done);

    void OnCreated() override;

private:
    int Chosen() const override { return int(_nowvoice); }

    engine::Ref<engine::Object> _voices;  // gets a line for each voice
    ChoiceToggles _togglevoice;
    app::VoiceType _nowvoice = app::VoiceType::M_Voice1;
    float _volume = 1;
    EXPOSE(VoiceSelectControls, _voices)
};

// A short sample of the voice. It is silent while voices are switched off.
void PlayVoiceSample(app::VoiceType voice, float volume);

}  // namespace settings
