/*
 * Fills the common part of a tournament's row: name, cost, icons, tickets, prize, tags,
 * background, bookmark and selection. Set_PublicInfo stores the data and the list's callbacks
 * first, and the other steps read them from there. It may run again at any time for the same
 * tournament, so steps set parts both on and off, and a background that hasn't changed is left
 * alone. Between refills, ticket news, selection and bookmarks each update just their own part.
 * Hiding the row gives its picture up.
 */
#include "tournament/lists/rows/item_base_mtt_public.h"

#include "app/bookmarks.h"
#include "app/config/game_config.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/base/log.h"
#include "engine/draw/styles.h"
#include "lobby/lists/hosts/icon_tool_tips.h"
#include "platform_sdk/services/web_load_texture_manager.h"
#include "tournament/lists/source/list_rules.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"

namespace tournament {
namespace {

using packets::tour::_e_state;

// Bits of one number, so they combine: 18 is 16 + 2, a hyper turbo with rebuy.
enum RowFeature { kAddOn = 1, kRebuy = 2, kTurbo = 8, kHyperTurbo = 16, kSitOutElimination = 32 };

// The colour may be a style's name or a hex value, as both go through Styles::Color.
struct TicketPrize {
    int32 icon_type;
    const char* term;
    const char* color;
};
// An icon type that is not listed here makes the prize one of money.
constexpr TicketPrize kTicketPrizes[] = {{402, "krv_prize_mtt_ticket", "brass"},
                                         {406, "krv_prize_sattlite_ticket", "#52AEEA"},
                                         {407, "krv_prize_event_ticket", "#9FCB61"}};

}  // namespace

void ItemBase_MTT_Public::OnCreated() {
    // Layouts may leave icons out, and an icon without a Button gets no tip.
    for (const auto& icon : {_obj_AddOnIcon, _obj_RebuyIcon, _obj_TurboIcon, _obj_HyperTurboIcon,
                             _obj_BubbleProtectionIcon, _obj_SitOut, _obj_timechip, _obj_wait})
        if (const auto button = icon ? icon->Get<engine::Button>() : nullptr)
            lobby::IconToolTips::Attach(*button, lobby::RowIcon::TourIcon);
    // Tickets can change while the row stays as it is, so the count is renewed without a refill.
    TournamentManager::Instance()->OnUpdateTicketCountDelegate.Add(this,
                                                                   &ItemBase_MTT_Public::Update_TicketCount);
}

void ItemBase_MTT_Public::OnHidden() {
    guard_.Clear();
    // The empty name also resets background_, so the next filling loads the picture even if it is
    // the same file.
    SetCustomBackgroundImg({});
}

void ItemBase_MTT_Public::ShowPart(const engine::Ref<engine::Object>& part, bool shown) {
    if (part) part->SetActive(shown);
}

// --- Filling

void ItemBase_MTT_Public::Set_PublicInfo(MTT_ListInfo info, PrizeTickets tickets, RowLinks links) {
    // A refresh fills the rows again at any time, also between the two taps of a double one.
    if (info.data->tournament_id != Get_PublicInfo().tournament_id) guard_.Clear();
    // From here on Get_PublicInfo gives the new tournament, so the comparison of ids has to stay
    // above. The caller must pass data that is not null, as it is read at once.
    _listInfo = std::move(info);
    links_ = std::move(links);
    const auto& data = Get_PublicInfo();

    _areaMarquee->SetText(data.name);
    ShowPart(_obj_Abnormal, _listInfo.is_abnormal);
    Set_Buyin();
    Set_Icon();
    Set_TicketCount(TournamentManager::Instance()->AbleTicketCount(
        _listInfo.Cost(), _listInfo.is_holdem_pub, _listInfo.buyin_ticket_name, _listInfo.is2ndCurrencyTour));
    // Has to run before SetSelected, whose ShowTint uses the prize colour that is chosen here.
    SetPrize(tickets);
    SetTags();
    SetCustomBackgroundImg(TournamentManager::Get_MTT_BGFileName_ByType(
        data.bg_filename, TournamentInfo::MTT_BG_TYPE::MOB_LIST));
    ShowBookmark();
    SetSelected(links_.selected);
}

void ItemBase_MTT_Public::Set_Buyin() {
    const auto& data = Get_PublicInfo();
    const Currency& currency = CurrencyOf(_listInfo.is2ndCurrencyTour);
    // Tickets are asked about first: a ticket-only tournament with a buy-in of 0 shows the
    // ticket's term, not the one for a freeroll.
    const bool by_ticket = _listInfo.is_holdem_pub || IsTicketOnly(data.buyin_type);
    _img_currency->Set(by_ticket ? currency.TicketIcon() : currency.Icon());
    if (by_ticket)
        _text_buyin_value->SetTerm(_listInfo.is_holdem_pub ? "tournament_info_krv"
                                                           : "tournament_info_ticket");
    else if (data.buyin > 0 && in_columns_)
        _text_buyin_value->Set(currency.Exact(_listInfo.Cost()));
    else if (data.buyin > 0)
        _text_buyin_value->Set(app::FillTerm("center_buyin", currency.Text(_listInfo.Cost())));
    else
        _text_buyin_value->SetTerm("common_freeroll");
}

void ItemBase_MTT_Public::Set_Icon() {
    const int32 icon = Get_PublicInfo().icon;
    ShowPart(_obj_AddOnIcon, icon & kAddOn);
    ShowPart(_obj_RebuyIcon, icon & kRebuy);
    // The stronger icon replaces the weaker: 24 has both bits and shows hyper turbo alone.
    ShowPart(_obj_TurboIcon, (icon & kTurbo) && !(icon & kHyperTurbo));
    ShowPart(_obj_HyperTurboIcon, icon & kHyperTurbo);
    ShowPart(_obj_SitOut, icon & kSitOutElimination);
    ShowPart(_obj_BubbleProtectionIcon, Get_PublicInfo().is_bubble_protection);
    ShowPart(_obj_timechip, _listInfo.is_timeChip);
    ShowPart(_obj_wait, _listInfo.is_tour_wait);
}

void ItemBase_MTT_Public::Update_TicketCount(const packets::List<packets::P_Ticket_List_V2>& ticketList) {
    // Counts in the list that came with the event, by the same rules as Set_PublicInfo does.
    Set_TicketCount(TournamentManager::AbleTicketCount(_listInfo.Cost(), ticketList, _listInfo.is_holdem_pub,
                                                       _listInfo.buyin_ticket_name,
                                                       _listInfo.is2ndCurrencyTour));
}

void ItemBase_MTT_Public::Set_TicketCount(int32 count) {
    const auto& data = Get_PublicInfo();
    // A paused tournament has begun too, so the tickets for entering it are no longer shown.
    const bool begun =
        data.state == _e_state::play || data.state == _e_state::end || data.state == _e_state::pause;
    // Shown only where a ticket could still be used: one is held, play hasn't begun, the event is
    // not a multi-day one, money isn't the only way in, and this is no list of results.
    _text_ableTicketCount_value->Show(count > 0 && !begun && !data.is_multi_day_tour &&
                                      !IsMoneyOnly(data.buyin_type) &&
                                      _listInfo.curListType != ListType::Result);
    _text_ableTicketCount_value->Set(app::FillTerm("tournament_info_retention", count));
}

// "Prize 50,000"; tickets as their icon and "x3"; both as "Prize 50,000(", icon, "x3)".
void ItemBase_MTT_Public::SetPrize(PrizeTickets tickets) {
    const auto& data = Get_PublicInfo();
    const Currency& currency = CurrencyOf(_listInfo.is2ndCurrencyTour);
    // The icon type decides between a ticket's term and an amount of money, and gives the colour
    // for ShowTint.
    const auto kind = std::ranges::find(kTicketPrizes, data.icon_type, &TicketPrize::icon_type);
    const bool is_ticket = kind != std::end(kTicketPrizes);
    prize_color_ = is_ticket ? kind->color : "brass";
    std::string prize = is_ticket
                            ? engine::Terms::Text(kind->term)
                            : engine::Terms::Text("common_prize") + " " +
                                  app::DisplayChipPirzeText(data.total_prize, currency.money, false, true);
    // In columns the bare amount stands without the word for prize. A ticket prize keeps its term.
    if (in_columns_ && !is_ticket) prize = currency.Exact(data.total_prize);

    // Only a money prize of a live event is shown along with its tickets. With 3 tickets but no
    // live event, the amount gives way to the icon and "x3".
    const bool both = tickets.count != 0 && tickets.live_event && !is_ticket;
    _text_sub_totalPrize_value->Show(both);
    _text_sub_totalPrize_value->Set(prize + "(");
    _img_prizeticket_icon->Show(tickets.count != 0);
    _img_prizeticket_icon->Set(currency.TicketIcon());
    if (tickets.count != 0) {
        // The words are dropped once the first text or the icon stands for them. Without either
        // they stay, with the count behind them.
        if (both || _img_prizeticket_icon) prize.clear();
        prize += "x" + std::to_string(tickets.count) + (both ? ")" : "");
    }
    _text_totalPrize_value->Set(prize);
}

void ItemBase_MTT_Public::SetTags() {
    std::string tags;
    for (const int32 id : Get_PublicInfo().tag_list) {
        const std::string name = TournamentManager::Instance()->GetTagName(id);
        // An id without a name is left out, so no lone "#" appears. Two names give "#A #B ", and
        // the one tag that is itself a term is translated first.
        if (!name.empty()) tags += "#" + (name == kHoldemPubTag ? engine::Terms::Text(name) : name) + " ";
    }
    _text_tournament_tags->Set(tags);
}

void ItemBase_MTT_Public::SetCustomBackgroundImg(const std::string& fileName) {
    // A refill with the same file ends here, which spares a new load and keeps the picture from
    // flickering.
    if (!_img_customBG || fileName == background_) return;
    // Noted before the name is checked, so a malformed one is logged once and not again at each
    // refill.
    background_ = fileName;
    // The former load is let go and the old picture cleared first, so the row doesn't show another
    // tournament's background while it waits.
    load_ = {};
    _img_customBG->Clear();
    _img_customBG->Show(false);
    if (fileName.empty()) return;
    // A name without an underscore is not requested, and the row stays without a picture.
    if (fileName.find('_') == std::string::npos)
        return engine::LogError("CustomBg Loading: file Format error");
    const auto show = [this](const engine::Sprite& picture) {
        _img_customBG->Set(picture);
        // Shown only when the picture is there, so no empty image lies behind the row.
        _img_customBG->Show(true);
    };
    load_ = orvane::WebLoadTextureManager::Instance()->LoadTextrue(
        fileName, app::GameConfig::Current().Images(app::ImageStore::tourbg), show);
}

// --- Selection and bookmark

void ItemBase_MTT_Public::SetSelected(bool isSelected) {
    // Stored as well as shown, because ShowTint reads it.
    links_.selected = isSelected;
    if (_canvasGroup_select) _canvasGroup_select->SetOpacity(isSelected ? 1 : 0);
    ShowTint();
}

bool ItemBase_MTT_Public::IsIdle() const {
    const _e_state state = Get_PublicInfo().state;
    return state == _e_state::none || state == _e_state::end || state == _e_state::pause;
}

// Only in lists with a selection: the phone's page of results would be faint all over.
void ItemBase_MTT_Public::ShowTint() {
    const bool idle = links_.on_selected && IsIdle();
    // Null means that each text keeps its own colour. An abnormal idle row is red even when
    // selected; otherwise an idle one is dim until it is selected. A row that isn't idle is never
    // tinted.
    const char* all = !idle ? nullptr : _listInfo.is_abnormal ? "red" : links_.selected ? nullptr : "dim";
    const auto tint = [all](const auto& text, const char* own) {
        text->SetColor(engine::Styles::Color(all ? all : own));
    };
    tint(_areaMarquee, "ivory");
    tint(_text_buyin_value, "ivory");
    tint(_text_totalPrize_value, prize_color_);
    tint(_text_player_count, "soft");
    tint(_text_EndDate, "soft");
}

void ItemBase_MTT_Public::OnSelectItem() {
    // The copy keeps the callback alive if the selection refills this row and replaces links_
    // during the call.
    if (const auto select = links_.on_selected) select(links_.index);
}

void ItemBase_MTT_Public::ShowBookmark() {
    if (!_img_bookmarkOn) return;
    // The kind follows the currency, so tournaments of the two currencies are looked up under the
    // kind that each currency names.
    _img_bookmarkOn->SetActive(app::Bookmarks::Instance()->isBookMaked(
        CurrencyOf(_listInfo.is2ndCurrencyTour).bookmark, std::to_string(Get_PublicInfo().tournament_id)));
}

void ItemBase_MTT_Public::OnChange_BookMark() {
    app::SoundManager::Instance()->PlaySound(37);
    const auto bookmarks = app::Bookmarks::Instance();
    const app::BOOKMARK_KIND kind = CurrencyOf(_listInfo.is2ndCurrencyTour).bookmark;
    const std::string key = std::to_string(Get_PublicInfo().tournament_id);
    // Removing is tried first and works with a full store too; the limit holds back new bookmarks
    // only.
    if (bookmarks->isBookMaked(kind, key))
        bookmarks->Remove_BookMarkData(kind, key);
    else if (!bookmarks->isMaxBookMarkCount())
        bookmarks->RegistBookMarkData(kind, key);
    // Read back from the store, not assumed: at the limit nothing was added, so the icon stays off
    // and the list is told false.
    ShowBookmark();
    if (const auto tell = links_.on_bookmark) tell(bookmarks->isBookMaked(kind, key));
}

void ItemBase_MTT_Public::OnClickInformation() {
    // The popup gets its own copy of the info, as a refresh may give this row another tournament
    // while the popup is open.
    ui::Show_MTT_InfoPopup(std::make_shared<MTT_ListInfo>(_listInfo),
                           ui::enums::MTT_InfoPopup::E_PANEL_TYPE::Info);
}

}  // namespace tournament
