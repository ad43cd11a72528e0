// Cells of half a list's width, and the rows that hold two of them.
#pragma once

#include "engine/ui/alpha_group.h"
#include "lobby/model/groups.h"
#include "lobby/tournament_rows/sng_list_item.h"

namespace lobby {

// The mark of the group that suits the player.
class EffectControll_Recommend : public engine::Widget {
public:
    void ActiveFocused(bool isFocused);  // glows once, or not at all
    float GetRecommendIconWidth() const { return _img_RecommendIcon->Size().x; }

private:
    engine::Ref<engine::Object> _img_RecommendIcon;
    engine::Ref<engine::AlphaGroup> _canvasGroup_RecommendEff;
    EXPOSE(EffectControll_Recommend, _img_RecommendIcon, _canvasGroup_RecommendEff)
};

// One group. Its button leads to any of its tables.
class gridItem_TableList_HoldemGroup : public engine::Component {
public:
    // `isRequestList`: the list is new, and a recommended group glows.
    void UpdateInfo(const Group& group, bool isRecommend, bool isRequestList);
    void ShowPlaceholder();  // shows its ground only, and leads nowhere
    void ShowIcon();
    void UpdatePosTableName();

    void OnHidden() override { guard_.Clear(); }

private:
    static constexpr float ORIGIN_TITLE_WIDTH = 295, MAX_HEAD_WIDTH = 315;

    void OnClickEnter();

    engine::Ref<engine::Object> _goContent, _go6PlayerIcon, _go9PlayerIcon;
    std::vector<engine::Ref<engine::Object>> _goIcon;  // rake cap, ante, turbo
    engine::Ref<engine::Text> _textGameType, _textSB_BB, _textUserCount, _textBuyIn;
    engine::Ref<EffectControll_Recommend> _effectControll_Recommend;

    Group _listitem;
    bool _isRecommend = false;
    engine::ClickGuard guard_;
    EXPOSE(gridItem_TableList_HoldemGroup, _goContent, _go6PlayerIcon, _go9PlayerIcon, _goIcon, _textGameType,
           _textSB_BB, _textUserCount, _textBuyIn, _effectControll_Recommend, OnClickEnter)
};

class gridItem_Table_NLHGroup : public engine::Component {
public:
    // Without a second group the right cell is hidden.
    void UpdateInfo(const Group& left, const Group* right, int64_t recommenMinBuyin, bool isRequestList);
    void OnAllItem();  // two placeholders

private:
    engine::Ref<gridItem_TableList_HoldemGroup> _goLeft, _goRight;
    EXPOSE(gridItem_Table_NLHGroup, _goLeft, _goRight)
};

class gridItem_Table_SNG : public engine::Component {
public:
    void UpdateInfo(const packets::_s_list_info& left, const packets::_s_list_info* right);
    void OnAllItem();

private:
    engine::Ref<gridItem_SNGListItem> _goLeft, _goRight;
    EXPOSE(gridItem_Table_SNG, _goLeft, _goRight)
};

}  // namespace lobby
