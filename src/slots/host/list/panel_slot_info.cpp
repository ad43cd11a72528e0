#include "slots/host/list/panel_slot_info.h"

#include "app/config/game_config.h"
#include "app/text/game_labels.h"
#include "commands/boxes.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "lobby/model/slot_list.h"
#include "lobby/model/table_entry.h"
#include "slots/framework/info/slot_preset_list.h"
#include "slots/host/list/slot_rows.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace slots {

using packets::_e_slot_icon_type;

void Panel_SlotInfo::OnCreated() {
    ui::BusyCover::Attach(img_hero->GetObject(), [this] {
        return lobby::IsUnderWay(session::Wish::Machine(int32(machine_.slot_id)));
    });
}

void Panel_SlotInfo::Update_PanelInfo(const packets::_s_slot_info& machine) {
    // Another machine's jackpot is no number to count from.
    if (machine.slot_id != machine_.slot_id) textCnter_JackpotPanel->initValue(0);
    machine_ = machine;
    download_ = nullptr;
    guard_.Clear();
    const SlotPosterItem poster = SlotPresetList::Shared().PosterOf(int32(machine.slot_id));
    root_poster->SetStyle("slot-poster-" + poster.sky);
    img_hero->Set("emoji", poster.hero);
    img_scenery->Show(!poster.scenery.empty());
    if (!poster.scenery.empty()) img_scenery->Set("slots_sceneries", poster.scenery);
    textTitle->Set(machine.slot_title);

    obj_maintenance->SetActive(machine.is_maintenance);
    obj_btnGroup->SetActive(false);
    obj_downloading->SetActive(false);
    obj_JackpotPanel->SetActive(machine.is_jackpot && !machine.is_maintenance);
    if (machine.is_jackpot) textCnter_JackpotPanel->SetValue(int64_t(machine.jackpot));
    SetIcon(machine.is_maintenance ? _e_slot_icon_type::none : machine.slot_icon_type);
    if (!machine.is_maintenance) SetDownloadPercent();
}

void Panel_SlotInfo::SetIcon(_e_slot_icon_type kind) {
    struct Icon {
        const char* term;
        const char* style;
    };
    static const std::map<_e_slot_icon_type, Icon> kIcons{
        {_e_slot_icon_type::New, {"slot_filter_new", "badge-green"}},
        {_e_slot_icon_type::Featured, {"slot_filter_feature", "badge-violet"}},
        {_e_slot_icon_type::Hot, {"slot_filter_hot", "badge-red"}}};
    const bool season =
        !machine_.is_maintenance &&
        app::IsEventTargetSlot(int(machine_.slot_id), app::GameConfig::Current().isSlot_ChristmasSkin);
    img_event_frame->SetActive(season);
    const auto found = kIcons.find(kind);
    img_icon->Show(season || found != kIcons.end());
    if (!season && found == kIcons.end()) return;
    const Icon icon = season ? Icon{"slot_tag_event", "badge-red"} : found->second;
    img_icon->SetStyle(icon.style);
    text_icon->SetTerm(icon.term);
}

// --- Content

std::vector<std::string> Panel_SlotInfo::Labels() const {
    return {AssetBundleName::Slot(int32(machine_.slot_id)), "slotloading"};
}

void Panel_SlotInfo::SetDownloadPercent() {
    engine::ContentPacks::Shared().FindSize(
        Labels(), [self = engine::Ref(this), id = machine_.slot_id](int64_t missing) {
            if (self && self->machine_.slot_id == id) self->obj_btnGroup->SetActive(missing > 0);
        });
}

void Panel_SlotInfo::OnClick_Download() {
    if (!download_) download_ = engine::ContentPacks::Shared().Load(Labels());
    obj_downloading->SetActive(true);
}

void Panel_SlotInfo::OnFrame() {
    if (!download_) return;
    const float part = download_->total > 0 ? float(download_->loaded) / float(download_->total) : 0;
    img_downloadGauge->SetShown(part);
    text_downloadPer->Set(fmt::format("{:.0f}%", part * 100));
    if (download_->state == engine::ContentPacks::Download::State::Loading) return;
    download_ = nullptr;
    obj_downloading->SetActive(false);
    SetDownloadPercent();
}

void Panel_SlotInfo::OnClick_Banner() {
    // It may be open again by now.
    if (machine_.is_maintenance)
        return commands::TellTerm("slot_maintenance_lobby_error", lobby::RefreshSlotList);
    if (guard_.Take()) lobby::EnterSlot(*this, machine_.slot_id);
}

void Item_SlotBanner::Update_ItemInfo(const packets::List<packets::_s_slot_info>& machines) {
    const size_t in_line = panel_SlotInfos.size() / size_t(lines);
    const size_t used = (machines.size() + size_t(lines) - 1) / size_t(lines);
    for (size_t i = 0; i < panel_SlotInfos.size(); ++i) {
        const size_t place = i % in_line, machine = i / in_line * used + place;
        const bool shown = place < used && machine < machines.size();
        panel_SlotInfos[i]->GetObject().SetActive(shown);
        if (shown) panel_SlotInfos[i]->Update_PanelInfo(machines[machine]);
    }
}

}  // namespace slots
