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
    packets::_s_lobby_notice notice_;

private:
    void GotoLink();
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

// A headline of the news.
class ItemPanel_News : public ItemPanel {
public:
    void OnShown() override;
    void OnHidden() override { Clear(request_); }

private:
    LinkData GetLink() override;

    engine::Ref<ui::AreaMarqueeText_Loop> _areaMarquee;
    engine::RoutineSlot request_;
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
