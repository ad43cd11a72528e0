#pragma once

#include "engine/ui/image.h"
#include "pc/lobby/bookmarks/bookmark_info.h"
#include "ui/widgets/texts/marquee.h"

namespace pc {

// A row of the bookmark bar. It leads to its game's list, and its cross removes the bookmark.
class Item_bookmark : public engine::Component {
public:
    void UpdateInfo(const BookmarkInfo& info);
    void OnClick();
    void OnClick_X();

    void OnHidden() override { Clear(state_); }

private:
    void ShowTournament();
    void ShowSection();
    void ShowPrize(const char* term, int64_t prize, const std::string& more = {});
    void ShowTimeAttack();
    std::string Amount(int64_t chips) const;
    engine::Routine CountTournamentTime();
    engine::Routine CountTimeAttack();

    engine::Ref<engine::Image> _imgChipIcon;
    engine::Ref<ui::AreaMarqueeText_Loop> _areaMarquee_title;
    engine::Ref<engine::Text> _textGameType, _textBuyIn, _textPrize, _textState;
    BookmarkInfo _info;
    engine::RoutineSlot state_;
    EXPOSE(Item_bookmark, _imgChipIcon, _areaMarquee_title, _textGameType, _textBuyIn, _textPrize, _textState,
           OnClick, OnClick_X)
};

// How a marked tournament stands for the player. Nothing for a state that has no words.
std::optional<std::string> TournamentStateText(const packets::_s_mtt_list_info& tournament);

}  // namespace pc
