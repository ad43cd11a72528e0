/*
 * Delivers a signal's bag to its slots, at once or through the component's real-time clock. Emit
 * owns its bag, so the added entries don't reach the caller's.
 */
#include "studio/signal.h"

namespace studio {

QNSignal::QNSignal(std::string name, engine::Component* async_object)
    : name_(std::move(name)), async_object_(async_object), debug_(fmt::format("signal({}-{})", name_, id_)) {}

void QNSignal::Emit(QNVariant bag) {
    bag.AppendString("signalName", name_).AppendObject("signal", this);
    if (slot_type_ == SlotType::Synchronous) return slots_.Raise(bag);
    if (!async_object_) return debug_.LogErr("Emit - _slotType::Asynchronous,  _asyncObject::null");
    async_object_->After(
        0,
        [signal = engine::Ref<QNSignal>(this), bag = std::move(bag)] {
            if (signal) signal->slots_.Raise(bag);
        },
        engine::CallClock::Real);
}

}  // namespace studio
