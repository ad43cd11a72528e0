#include "slots/host/list/panel_slot_info.h"

#include "app/config/game_config.h"
#include "app/text/game_labels.h"
#include "commands/boxes.h"
#include "engine/data/random.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "slots/host/play/slot_game_asset.h"

namespace slots {

using packets::_e_slot_icon_type;

void Panel_SlotInfo::Update_PanelInfo(const packets::_s_slot_info& machine) {
    machine_ = machine;
    download_ = nullptr;
    const SlotPoster poster = SlotPoster::Of(std::to_string(machine.slot_id));
    root_poster->SetStyle("slot-poster-" + poster.sky);
    img_hero->Set("emoji", poster.hero);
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
    const bool season = app::IsEventTargetSlot(int(machine_.slot_id), app::GameConfig::Current().isSlot_ChristmasSkin);
    const char* term = season                               ? "slot_tag_event"
                       : kind == _e_slot_icon_type::New      ? "slot_filter_new"
                       : kind == _e_slot_icon_type::Featured ? "slot_filter_feature"
                       : kind == _e_slot_icon_type::Hot      ? "slot_filter_hot"
                                                             : nullptr;
    img_icon->Show(term && kind != _e_slot_icon_type::none);
    if (!term) return;
    img_icon->SetStyle(season || kind == _e_slot_icon_type::Hot ? "badge-red"
                       : kind == _e_slot_icon_type::New         ? "badge-green"
                                                                : "badge-violet");
    text_icon->SetTerm(term);
}

// --- Content

std::vector<std::string> Panel_SlotInfo::Labels() const {
    return {fmt::format("slot_{}", machine_.slot_id), "slotloading"};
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
    if (machine_.is_maintenance) return commands::TellTerm("slot_maintenance_txt");
    lobby::EnterSlot(*this, machine_.slot_id);
}

void Item_SlotBanner::Update_ItemInfo(const packets::List<packets::_s_slot_info>& machines) {
    for (size_t i = 0; i < panel_SlotInfos.size(); ++i) {
        const bool used = i < machines.size();
        panel_SlotInfos[i]->GetObject().SetActive(used);
        if (used) panel_SlotInfos[i]->Update_PanelInfo(machines[i]);
    }
}

}  // namespace slots
