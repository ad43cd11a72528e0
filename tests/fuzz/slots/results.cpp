/*
 * Feeds the state of a slot machine with records read from JSON and checks it after each spin and
 * at the end. Take hands over a record only if it can be read, SetData and Update change the one
 * SlotMachineInfo, and Look then goes through what can be asked of it. The records come in a fixed
 * order, enter, bet, spins, choice, special, whatever their order in the text.
 */
#include <cstdlib>

#include "net/packets/core/json.h"
#include "slots/framework/info/auto_play_data.h"
#include "slots/framework/info/slot_machine_info.h"

using namespace slots;

namespace {

template <class Record, class Use>
void Take(const engine::Json& json, const char* name, Use use) {
    const auto member = json.find(name);
    if (member == json.end()) return;
    if (const auto record = packets::FromJson<Record>(*member)) use(*record);
}

void Look(SlotMachineInfo& info) {
    const SpinResult& result = info.GetSpinResult();
    // Goes one too far at both ends: with 2 wins it asks for -1, 0, 1 and 2.
    for (int32 i = -1; i <= result.GetWinInfoCount(0); ++i) result.GetWinInfo(0, i);
    for (const WinInfo* win : result.totalWinInfoList) {
        // There has to be one list for each reel, and in it rows from 0 to ReelRow - 1.
        if (win->hitSymbolPositions.size() != size_t(info.ReelColumn)) std::abort();
        for (const auto& rows : win->hitSymbolPositions)
            for (const int32 row : rows)
                if (row < 0 || row >= info.ReelRow) std::abort();
    }
    for (int32 i = 0; i < info.GetPaylinesCount(); ++i)
        if (info.GetPayline(i).size() != size_t(info.ReelColumn)) std::abort();
    info.GetPrettySyms(info.ReelRow);
    info.CurrentLineBet();
    info.UpdateNextReels();
    info.RestoreReelsBeforeFreeGames();
    for (AutoPlayCondition* condition : info.AutoPlay().conditions) {
        condition->Edit(true, info.TotalWinCoins);
        condition->Apply();
        condition->Execute();
        condition->UpdateComplete();
    }
    AutoPlayData(info, info.ID, PlayMode::Normal, false).ToJson();
}

}  // namespace

// An object for each record that the server may send: {"enter": {}, "bet": {}, "spins": [{}], ...}.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const engine::Json json = engine::ReadJson({reinterpret_cast<const char*>(data), size});
    if (!json.is_object()) return 0;
    SlotMachineInfo info(5, 3, SlotOrientationType::Portrait, JackpotWinType::ExcludeHitWin);
    Take<EnterData>(json, "enter", [&](const EnterData& record) { info.SetData(record); });
    Take<BetData>(json, "bet", [&](const BetData& record) { info.SetData(record); });
    // Without "spins" the loop gets an empty array. Look runs also after a spin that couldn't be
    // read, on the state left by what came before.
    for (const auto& spin : json.value("spins", engine::Json::array())) {
        if (const auto record = packets::FromJson<SpinData>(spin)) info.SetData(*record, 2, 5, 3, false);
        Look(info);
    }
    Take<ChoiceData>(json, "choice", [&](const ChoiceData& record) { info.Update(record); });
    Take<SpecialData>(json, "special", [&](const SpecialData& record) { info.Update(record); });
    Look(info);
    return 0;
}
