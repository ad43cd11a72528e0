// Effects over the whole table, which close when their clip has ended.
#include "engine/anim/animator.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"
#include "ui/popup/popup_class.h"

namespace table {

// A window of another shape has a layout of its own, so there is one animator here.
class JackpotEffectPopup : public TablePopupBase {
protected:
    bool Play(const std::string& state) {
        _animator->Play(state);
        return true;
    }

private:
    void OnAnimatorEventEndDelegate() { ClosePopup(); }

    engine::Ref<engine::Animator> _animator;
    EXPOSE(JackpotEffectPopup, _animator, OnAnimatorEventEndDelegate)
};

class BadBeatJackpotPopup : public JackpotEffectPopup {
    bool Fill() override { return Play("FX_BadBeat"); }
    EXPOSE(BadBeatJackpotPopup)
};

class PiggyJackpotPopup : public JackpotEffectPopup {
    bool Fill() override { return Play("FX_PiggyJackpot"); }
    EXPOSE(PiggyJackpotPopup)
};

static const ui::PopupClass<BadBeatJackpotPopup> bad_beat_row(ui::PopupType::BadBeatJackpotPopup);
static const ui::PopupClass<PiggyJackpotPopup> piggy_row(ui::PopupType::PiggyJackpotPopup);

}  // namespace table
