#pragma once

#include <functional>
#include <memory>

#include "engine/lists/scroll_view.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "handhistory/rows/street_columns.h"
#include "handhistory/rows/summary_row.h"
#include "net/packets/lobby/system/profile.h"
#include "platform_sdk/services/screen_shot_manager.h"

namespace handhistory {

struct HandOfGame;

// One hand in detail, in the lobby and at a table: summary, streets, the switch for big blinds, and the
// button that saves it all as a picture. A layout may leave the summary out.
class HandSheet : public engine::Widget {
public:
    struct Subject {
        std::shared_ptr<const Hand> hand;
        std::string title;
        bool bounty = false;
        int64 gcKey = 0;  // of its table; 0 in the lobby
        // For the name of the picture's file. What the hand itself tells is added to it.
        orvane::ScreenShotManager::Hand game;
    };

    void Draw(Subject subject);
    void Draw(const HandOfGame& shown);
    void Clear();

    void ToggleBB();
    void OnClickDownload();
    void OnClickDownPath();  // on a PC

    void OnCreated() override;
    void OnShown() override;
    void OnFrame() override;
    void OnHidden() override;

private:
    void OnUserImages(const studio::QNVariant& bag);
    bool AtTable() const { return subject_.gcKey != 0; }
    ShownHand Shown() const { return {*subject_.hand, portraits_, win_rates_, _toggleBB->On()}; }
    void DrawSummary(Item_HandHistory_summary& summary) const;
    void Redraw();
    void WorkOutWinRates();
    void RequestImages();
    std::string FileName() const;
    void ShowFolder();
    void OnSaved(bool saved);
    void Tell(const char* term);

    engine::Ref<Item_HandHistory_summary> _itemSummary;
    engine::Ref<StreetColumns> _streets;
    engine::Ref<engine::ScrollView> _scroll;
    engine::Ref<engine::Text> _textBroken, _textSaveInfo, _textDownPath;
    engine::Ref<engine::Toggle> _toggleBB;
    engine::Ref<engine::Button> _btnDownload;
    engine::Ref<engine::AlphaGroup> _imgFlash, _canvasGroupSaveInfo;

    Subject subject_;
    Portraits portraits_;
    WinRates win_rates_;
    // Takes the win rates of the hand that is shown. Those of an earlier hand find it gone.
    std::shared_ptr<std::function<void(const WinRates&)>> on_win_rates_;
    bool asks_for_images_ = false;  // in the next frame, for the hand that is shown then
    EXPOSE(HandSheet, _itemSummary, _streets, _scroll, _textBroken, _textSaveInfo, _textDownPath, _toggleBB,
           _btnDownload, _imgFlash, _canvasGroupSaveInfo, ToggleBB, OnClickDownload, OnClickDownPath)
};

}  // namespace handhistory
