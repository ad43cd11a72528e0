/*
 * Lists the voices in a sliding panel, each with a toggle to pick it and a button to hear it. The
 * lines are built once, and Show sets the current voice and the volume of the samples for each
 * opening. Hearing a voice doesn't choose it: only a toggle changes what is handed over on
 * confirmation.
 */
#include "settings/panels/voice_select_controls.h"

#include "app/sound/sound_manager.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "settings/options/choices.h"
#include "ui/popup/base_popup.h"

namespace settings {

using app::VoiceType;

void PlayVoiceSample(VoiceType voice, float volume) {
    // The samples lie ten numbers apart, beginning at 16: a voice with the value 0 plays 16, and
    // one with the value 2 plays 2 * 10 + 16 = 36.
    app::SoundManager::Instance()->PlayVoice(int(voice) * 10 + 16, volume);
}

engine::Ref<VoiceSelectControls> VoiceSelectControls::Of(const engine::Component& component) {
    const auto popup = component.GetObject().GetAbove<ui::BasePopupMonoBehaviour>();
    return popup ? popup->GetObject().GetBelow<VoiceSelectControls>(true)
                 : engine::Ref<VoiceSelectControls>();
}

void VoiceSelectControls::OnCreated() {
    for (const Choice& choice : ChoicesOf("voice_ty")) {
        const auto voice = VoiceType(choice.value);
        const auto line = engine::Layouts::Build("ChoiceVoice", *_voices);
        line->SetName("voice" + std::to_string(choice.value));
        line->GetBelow<engine::Text>(true)->SetTerm(choice.caption);
        const auto toggle = line->Get<engine::Toggle>();
        toggle->Changed.Add(this, [this, voice](bool on) {
            if (on) _nowvoice = voice;
        });
        _togglevoice.emplace_back(choice.value, toggle);
        // The voice is fixed for each line, but _volume is read at the click, so the volume of the
        // latest Show counts.
        line->Find("test")->Get<engine::Button>()->Clicked.Add(
            this, [this, voice] { PlayVoiceSample(voice, _volume); });
    }
}

void VoiceSelectControls::Show(VoiceType nowtype, float vol, std::function<void(int)> done) {
    // Set before any toggle is touched, so confirming at once hands back the voice that was passed
    // in.
    _nowvoice = nowtype;
    _volume = vol;
    Open(std::move(done));
    Select(_togglevoice, int(nowtype));
}

}  // namespace settings
