#pragma once

#include "engine/core/routine.h"
#include "engine/ui/image.h"
#include "lobby/home/widgets/links/link.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/shared/account.h"
#include "ui/widgets/texts/marquee.h"
#include "ui/widgets/texts/text_counter.h"

namespace lobby {

enum class NoticeType { AOF = 1, BBJ, News, Notice };

// One notice of the line on the home page.
class ItemPanel : public engine::Component {
public:
    virtual void SetData(const packets::_s_lobby_notice& notice) { notice_ = notice; }
    // It is the one that the player sees now.
    virtual void Refresh() {}

protected:
    virtual LinkData GetLink() = 0;
    virtual void GotoLink();
    packets::_s_lobby_notice notice_;

private:
    EXPOSE(ItemPanel, GotoLink)
};

// What a jackpot stands at: that of all-in or fold, or the bad-beat jackpot of a game.
class ItemPanel_Jackpot : public ItemPanel {
public:
    void SetData(const packets::_s_lobby_notice& notice) override;
    void Refresh() override;

private:
    void ShowPrize(const packets::P_RingGame_Jackpot_Prize_Info_RES& reply);
    LinkData GetLink() override;

    engine::Ref<engine::Text> detailText;
    engine::Ref<engine::Image> icon;  // of what it is paid in
    engine::Ref<ui::TextCounter> _textCount_jackpot;
    packets::_e_si_no _sino = packets::_e_si_no::HO_NORMAL;
    EXPOSE(ItemPanel_Jackpot, detailText, icon, _textCount_jackpot)
};

// A headline of the news. What couldn't be loaded is asked for again each time it comes round, and by a
// press.
class ItemPanel_News : public ItemPanel {
public:
    void Refresh() override {
        if (!is_there_ && !request_.Running()) OnShown();
    }

    void OnShown() override { request_.Restart(*this, Ask()); }
    void OnHidden() override { Clear(request_); }

protected:
    void GotoLink() override { is_there_ ? ItemPanel::GotoLink() : OnShown(); }

private:
    engine::Routine Ask();
    LinkData GetLink() override;

    engine::Ref<ui::AreaMarqueeText_Loop> _areaMarquee;
    engine::RoutineSlot request_;
    bool is_there_ = false;
    EXPOSE(ItemPanel_News, _areaMarquee)
};

// A text of the operator's.
class ItemPanel_Notice : public ItemPanel {
public:
    void SetData(const packets::_s_lobby_notice& notice) override;
    void Refresh() override { _areaMarquee->SetText(notice_.notice_text); }  // from its beginning

private:
    LinkData GetLink() override;

    engine::Ref<ui::AreaMarqueeText_Loop> _areaMarquee;
    EXPOSE(ItemPanel_Notice, _areaMarquee)
};

}  // namespace lobby
