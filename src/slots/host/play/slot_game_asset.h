#pragma once

#include <memory>
#include <string>

#include "engine/core/object.h"
#include "slots/framework/info/slot_preset.h"

namespace slots {

class SlotMachine;

// The content of the running machine. A machine is its layout
// content/layouts/slots/machines/1008/Machine1008.xml, whose outermost element is its class. What the host
// must know of it before stands in content/slots/1008.xml:
//
//     <slot title="Triple Bell" orientation="Landscape">
//       <paytable><page layout="Paytable1008Wins"/></paytable>
//       <cheat id="201" name="Respin"/>       a feature of its own, for developers
//
// A machine without "orientation" stands upright.
class SlotGameAsset {
public:
    static std::string LayoutOf(const std::string& slotID) { return "Machine" + slotID; }
    static bool Exists(const std::string& slotID);

    static void Initialize(const std::string& slotID);
    // Nothing where there is no such machine.
    static engine::Ref<SlotMachine> BuildMachine(engine::Object& parent);
    static void Release();

    inline static std::shared_ptr<const SlotPreset> slotPreset;

private:
    inline static std::string slotID_;
};

}  // namespace slots
