#pragma once

#include <span>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/lists/rings/tag_filter.h"
#include "tournament/lists/source/list_rules.h"
#include "ui/openers/enums.h"

namespace tournament {

using CurrencyType = ui::enums::CurrencyTypeSelector::TYPE;

// The panel above the lists of tournaments: a row of tags, one switch, and options for buy-in and speed that
// fold out. It holds the player's choice, and stores the options; Filtered() applies it.
class MTT_Filter : public engine::Component {
public:
    const Tournamnet_Filter& CurTournament_Filter() const { return curFilter; }
    const TagIds& CurTag_Filter() const { return _tags->CurTag_Filter(); }
    engine::Event<const Tournamnet_Filter&, const TagIds&> onFilter;  // once for each change
    // The player has other means than before, and the list shows only what he can enter.
    engine::Event<> MeansChanged;

    // The bands' labels. The tags follow when they are another currency's.
    void SetCurrencyType(CurrencyType type);
    // That currency and its tags, with "all" chosen.
    void Update_TagList(CurrencyType type) { Update_TagIcon({}, type); }
    // The same with these chosen. Those that the row doesn't have are passed over.
    void Update_TagIcon(const TagIds& tagIDs, CurrencyType type);

    void SetBuyinAbleName(std::string_view term) { _text_BuyinAble_name->SetTerm(term); }
    void SetBuyinAbleToggle(bool isOn) { _toggle_BuyinAble->Set(isOn); }
    void ShowBuyinAbleToggle(bool isShow) { _toggle_BuyinAble->Show(isShow); }

    void Open_AdditionalSettings() { Fold(true); }
    void Close_AdditionalSettings() { Fold(false); }

    void OnCreated() override;

private:
    struct Option {
        const char* key;
        bool Tournamnet_Filter::*flag;
        engine::Ref<engine::Toggle> MTT_Filter::*toggle;
    };
    static const Option kBuyIns[5], kSpeeds[3];
    using Group = std::span<const Option>;

    void LoadFilterData();
    void OnOption(Group group, const Option& changed, bool on);
    void Commit();
    void ShowOptions();
    void SetFilterRange(CurrencyType type);
    void Fold(bool open);
    void OnClickAdditionalSetting() { Fold(!isAdditionalSetting_Open); }

    engine::Ref<lobby::Tag_Filter> _tags;
    engine::Ref<engine::Toggle> _toggle_BuyinAble, _toggle_TicketOnly, _toggle_Freeroll, _toggle_Buyin_Low,
        _toggle_Buyin_Normal, _toggle_Buyin_High, _toggle_Speed_Normal, _toggle_Speed_Tourbo,
        _toggle_Speed_Hyper;
    engine::Ref<engine::Text> _text_BuyinAble_name, _text_low, _text_mid, _text_high;
    engine::Ref<engine::Text> _text_free, _text_blindup2, _text_blindup4;  // the PC's
    engine::Ref<engine::Object> _goNarrowed;  // a mark for options that hide something, also while folded
    engine::Ref<engine::Object> img_btn_Arrow;
    // It folds by its own height in its container, so its object needs a Mask.
    float closedHeight = 115, openHeight = 380, foldTime = 0.5f;

    Tournamnet_Filter curFilter;
    CurrencyType curType = CurrencyType::NONE;
    bool isPresetTag = false;
    bool isAdditionalSetting_Open = false;
    EXPOSE(MTT_Filter, _tags, _toggle_BuyinAble, _toggle_TicketOnly, _toggle_Freeroll, _toggle_Buyin_Low,
           _toggle_Buyin_Normal, _toggle_Buyin_High, _toggle_Speed_Normal, _toggle_Speed_Tourbo,
           _toggle_Speed_Hyper, _text_BuyinAble_name, _text_low, _text_mid, _text_high, _text_free,
           _text_blindup2, _text_blindup4, _goNarrowed, img_btn_Arrow, closedHeight, openHeight, foldTime,
           OnClickAdditionalSetting)
};

}  // namespace tournament
