/*
 * Gives machines their texts by id, with a program-wide override that can replace single terms.
 * The component below names the terms for auto play and the highest win and fills in their
 * amounts. Its texts are looked up at each call, so they follow an override set later.
 */
#pragma once

#include "app/text/term.h"
#include "engine/core/component.h"
#include "slots/framework/base/string_utils.h"

namespace slots {

// Texts of machines by their ids: those of content/terms. While an override is set, the term "ID#OVERRIDE"
// comes before "ID", if it exists.
struct LocalizationSystem {
    // An empty id gives an empty text. With the override "7", "mx_pop_title" is tried as
    // "mx_pop_title#7" first.
    static std::string GetText(const std::string& id);
    // Stays in force for all lookups until it is replaced or cleared; an empty id has the same
    // effect as clearing.
    static void SetOverrideScriptID(std::string id) { overrideScriptID = std::move(id); }
    // The reference shows later changes too, so copy the string to put an earlier override back.
    static const std::string& GetOverrideScriptID() { return overrideScriptID; }
    static void ClearOverrideScriptID() { overrideScriptID.clear(); }

private:
    // Shared by the whole program and not tied to the life of any machine.
    inline static std::string overrideScriptID;
};

// What machines tell of auto play and of the highest win.
class SlotMachineLocalization : public engine::Component {
public:
    std::string GetAutoModeStopBalanceHigher(int64 coin) const {
        return Text("am_msg_stop_bal_higher", coin);
    }
    std::string GetAutoModeStopBalanceLower(int64 coin) const { return Text("am_msg_stop_bal_lower", coin); }
    std::string GetAutoModeStopMultiple(int64 multiple) const { return Text("am_msg_stop_mul", multiple); }
    // No unit is added to the number, so the term has to supply it.
    std::string GetAutoModeStopTime(int64 time) const { return Text("am_msg_stop_time", time); }
    std::string GetAutoModeStopSpin(int64 spin) const { return Text("am_msg_stop_spin", spin); }
    std::string GetAutoModeStopFeature() const { return Text("am_msg_stop_feature"); }
    std::string GetAutoModeStop() const { return Text("am_msg_stop"); }
    std::string GetAutoModeStart() const { return Text("am_msg_start"); }
    std::string GetFastAutoModeStart() const { return Text("am_msg_start_fast"); }
    std::string GetTurboAutoModeStart() const { return Text("am_msg_start_turbo"); }
    std::string GetTitleOfAutoModeStop() const { return Text("am_msg_stop_title"); }
    std::string GetTitleOfAutoModeOkButton() const { return Text("am_msg_stop_ok_btn"); }
    std::string GetTitleOfMaxWin() const { return Text("mx_pop_title"); }
    std::string GetMaxWinComplete(int64 winCoins) const { return Text("mx_pop_msg", winCoins); }
    std::string GetMaxWinOkButton() const { return Text("mx_pop_botton"); }

private:
    static std::string Text(const std::string& id) { return LocalizationSystem::GetText(id); }
    // The pattern comes through the same lookup, so an override may reword a message and still
    // receive the amount.
    static std::string Text(const std::string& id, int64 amount) {
        return engine::FillText(Text(id), StringUtils::ToComma(amount));
    }
    EXPOSE(SlotMachineLocalization)
};

}  // namespace slots
