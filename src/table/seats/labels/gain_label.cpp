/*
 * Springs an amount up over a seat, lets it rise and takes it away after its time. Show stores the
 * amount and restarts CorShow, which animates, waits and calls Hide. The stored amount also lets
 * UpdateUI rewrite a label that is already up when the BB display is switched.
 */
#include "table/seats/labels/gain_label.h"

#include "app/delegate_manager.h"
#include "engine/anim/tween.h"
#include "table/model/amounts.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {
namespace {

using engine::Ease;
using engine::Tween;

constexpr float MAX_SCALE_ANIMATION_TIME = 0.3f;
constexpr float MAX_MOVE_ANIMATION_TIME = 0.7f;

}  // namespace

void GainLabel::OnCreated() {
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateShowBBChip, this,
                                                  &GainLabel::UpdateUI);
}

void GainLabel::Show(int64 gcKey, int64 amountValue, float durationTime, bool isImmediate) {
    if (amountValue < 1) return;
    mGCKey = gcKey;
    mAmountValue = amountValue;
    // Restarting drops the earlier wait, which would otherwise hide the new amount too soon.
    show_.Restart(*this, CorShow(durationTime, isImmediate));
}

engine::Routine GainLabel::CorShow(float durationTime, bool isImmediate) {
    Tween::StopAll(*_goBase);
    // This must come before UpdateUI, which writes the text only while the base is active.
    _goBase->SetActive(true);
    _goBase->SetLocalPosition({});
    _goBase->SetScale(0);
    UpdateUI();
    const float appearing = isImmediate ? 0 : MAX_SCALE_ANIMATION_TIME;
    Animate(*_goBase, Tween::Scale(1), {.seconds = appearing, .ease = Ease::OutBack});
    Animate(
        *_goBase, Tween::LocalY(rise_),
        {.seconds = isImmediate ? 0 : MAX_MOVE_ANIMATION_TIME, .delay = appearing, .ease = Ease::OutExpo});
    // For a duration of 2 seconds, hiding starts 2 seconds after the call, or after 2.3 if the
    // time counts from when the label has appeared. An immediate show has no such difference.
    co_await engine::RealSeconds(timed_from_call_ ? durationTime : durationTime + appearing);
    Hide(false);
}

void GainLabel::Hide(bool isImmediate) {
    // A Hide from outside must also end the wait, or the routine would call it a second time.
    show_.Stop();
    if (!_goBase || !_goBase->Active()) return;
    Tween::StopAll(*_goBase);
    Animate(*_goBase, Tween::Scale(0),
            {.seconds = isImmediate ? 0 : MAX_SCALE_ANIMATION_TIME, .ease = Ease::InBack, .done = [this] {
                 _goBase->SetActive(false);
             }});
}

void GainLabel::UpdateUI() {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    if (table && _goBase->Active()) _textValue->Set("+" + ChipText(mGCKey, mAmountValue, table->mMoneyType));
}

}  // namespace table
