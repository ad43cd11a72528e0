#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "studio/debug.h"
#include "studio/variant.h"

namespace studio {

// A named event whose listeners get a bag of parameters. The bag also says which signal it came from: its
// name under "signalName", and the signal itself under "signal".
class QNSignal : public engine::Tracked {
public:
    enum class SlotType { Synchronous, Asynchronous, Max };

    // Asynchronous delivery runs on a component: in its next frame, as long as it lives.
    explicit QNSignal(std::string name, engine::Component* async_object = nullptr);

    const std::string& SignalName() const { return name_; }
    int SignalID() const { return id_; }

    // The type of the last connection holds for all of this signal's slots. A slot connected again stays one.
    template <class Owner, class Base>
    void connect(Owner* owner, void (Base::*slot)(const QNVariant&), SlotType type = SlotType::Synchronous) {
        slot_type_ = type;
        slots_.Add(owner, slot);
    }
    template <class Owner, class Base>
    void Disconnect(Owner* owner, void (Base::*slot)(const QNVariant&)) {
        slots_.Remove(owner, slot);
    }
    void Emit(QNVariant bag = {});

private:
    inline static int signal_index_ = 0;

    int id_ = signal_index_++;
    std::string name_;
    SlotType slot_type_ = SlotType::Synchronous;
    engine::Ref<engine::Component> async_object_;
    engine::Event<const QNVariant&> slots_;
    QNDebugEx debug_;
};

}  // namespace studio
