#pragma once

#include "engine/content/content_packs.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "lobby/home/widgets/slot_panel.h"
#include "net/packets/lobby/slot/slots.h"
#include "ui/widgets/texts/text_counter.h"

namespace slots {

// The poster of one machine, which leads to it. While its content isn't there, it offers to load it.
class Panel_SlotInfo : public lobby::SlotPanel {
public:
    void Update_PanelInfo(const packets::_s_slot_info& machine) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnHidden() override { download_ = nullptr; }

private:
    void SetIcon(packets::_e_slot_icon_type kind);
    void SetDownloadPercent();
    void OnClick_Banner();
    void OnClick_Download();
    std::vector<std::string> Labels() const;

    engine::Ref<engine::Surface> root_poster, img_icon;
    engine::Ref<engine::Image> img_hero, img_scenery, img_downloadGauge;
    engine::Ref<engine::Text> textTitle, text_icon, text_downloadPer;
    engine::Ref<engine::Object> obj_JackpotPanel, obj_btnGroup, obj_downloading, obj_maintenance,
        img_event_frame;
    engine::Ref<ui::TextCounter> textCnter_JackpotPanel;

    inline static engine::ClickGuard guard_;  // of all panels: one machine can be entered at a time
    packets::_s_slot_info machine_;
    std::shared_ptr<const engine::ContentPacks::Download> download_;
    EXPOSE(Panel_SlotInfo, root_poster, img_icon, img_hero, img_scenery, img_downloadGauge, textTitle,
           text_icon, text_downloadPer, obj_JackpotPanel, obj_btnGroup, obj_downloading, obj_maintenance,
           img_event_frame, textCnter_JackpotPanel, OnClick_Banner, OnClick_Download)
};

// A row of the list. Its machines share its lines evenly: four of them stand two by two.
class Item_SlotBanner : public engine::Component {
public:
    void Update_ItemInfo(const packets::List<packets::_s_slot_info>& machines);

private:
    std::vector<engine::Ref<Panel_SlotInfo>> panel_SlotInfos;  // line by line
    int lines = 1;
    EXPOSE(Item_SlotBanner, panel_SlotInfos, lines)
};

}  // namespace slots
