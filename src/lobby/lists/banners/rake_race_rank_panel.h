#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/rankings.h"
#include "ui/widgets/parts/back_key.h"

namespace lobby {

// The player's rank and points in one channel of a rake race.
class Item_Rakerank : public engine::Widget {
public:
    void Set(const packets::_s_general_ranking_simple_info& rankInfo);

private:
    engine::Ref<engine::Image> _img_flag;
    engine::Ref<engine::Text> _text_rankname, _text_rank, _text_point;
    bool useBracket_Score = true;
    EXPOSE(Item_Rakerank, _img_flag, _text_rankname, _text_rank, _text_point, useBracket_Score)
};

// Opens out of the rake race's banner, with all channels. While it is open, the back key closes only it.
class RakeRaceRankPanel : public engine::Component {
public:
    void SetPanelInfo(const std::vector<packets::_s_general_ranking_simple_info>& list);
    void ClearList();
    // With its upper right corner at that point of the world.
    void Spawn_Panel(engine::Vec2 spawnPoint);
    void Hide_Panel();
    void ClosePanel();  // at once
    bool IsOpen() const { return back_key_.IsTaken(); }

    void OnShown() override { ClosePanel(); }
    void OnLateFrame() override;
    void OnHidden() override { ClosePanel(); }

private:
    engine::Ref<engine::Widget> rect_BackEventArea;
    engine::Ref<engine::Object> panel_info, root_item_rankInfo;
    ui::BackKey back_key_;  // taken while it is open, and not closing
    EXPOSE(RakeRaceRankPanel, rect_BackEventArea, panel_info, root_item_rankInfo, Hide_Panel)
};

}  // namespace lobby
