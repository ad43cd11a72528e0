/*
 * Tells a player without gold whether a refill was granted, how much it was and how many were had
 * today, and may add an offer. Read brings two differently shaped sources into one AllinMoney, and
 * ShowPopup fills the views from that alone. Closing asks for the balance again, through the
 * table's window or the lobby session. Both buttons close the popup before they lead elsewhere, so
 * they cause that request too.
 */
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "engine/ui/layout.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "table/model/table_window.h"
#include "ui/openers/games.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace missions {
namespace {

using packets::int64;
using packets::popuplist;

// A player who has lost everything gets some gold, a few times a day. In the lobby the server's list of
// popups says so, at a table the game server.
struct AllinMoney {
    popuplist type{};
    int64 balance = 0;
    std::string count;  // of today
    int product = 0;    // the offer that goes with it, and when that ends
    std::string product_end;
    bool guard = false;
};

class AllinMoneyPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        const AllinMoney money = Read();
        // Just this one type counts as a refill. Any other, including the allin_reward_end that
        // Read falls back on, shows the panel for a used-up count.
        const bool refilled = money.type == popuplist::allin_reward_info;
        _goAllinMoneyPanel->SetActive(refilled);
        _goNotEnoughCount->SetActive(!refilled);
        _goAllinGuard->SetActive(money.guard);
        _textRefillMoney->Set(app::DisplayChipUnitText(money.balance, app::MoneyType::Gold));
        _textRefillCount->Set(app::FillTerm("krv_today_counts", money.count));
        ShowOffer(money);
        app::SoundManager::Instance()->PlaySound(68);
        return InstantiatePopup::ShowPopup();
    }

    void ClosePopup() override {
        // ClosePopup can be called on a popup that is closed already. Returning here keeps the
        // balance request from being sent a second time.
        if (IsClose()) return;
        InstantiatePopup::ClosePopup();
        // "gckey" tells which table to ask for. If it is missing or 0, if this process is no table
        // or if there is no window, the request goes through the session instead.
        const int64 table = GetParam().IsExistKey("gckey") ? GetParam().GetLong("gckey") : 0;
        if (app::ProcessRole::IsTable() && table != 0 && table::Window)
            table::Window->Send_P_Get_Balance_REQ_PC(table, 0, 0);
        else
            session::Send(packets::P_Get_Balance_REQ{});
    }

private:
    AllinMoney Read() const {
        const auto& bag = GetParam();
        using Info = std::shared_ptr<const packets::_s_popuplist_info>;
        // The parameter is itself a shared pointer, so both the parameter and what it points to
        // may be null. If it is there, it wins over the separate keys below.
        if (const Info* in_lobby = bag.GetObject<Info>("dataInfo"); in_lobby && *in_lobby) {
            const packets::_s_popuplist_info& info = **in_lobby;
            // The record's fields carry other things than their names say: nickname holds today's
            // count, allin_cnt the product number, tmp_1 the end of the offer, and tmp_2 the
            // guard, which is on at 1. The values must stay in the order of AllinMoney's members.
            return {info.type,     info.balance,
                    info.nickname, engine::NumberOr0<int>(info.allin_cnt),
                    info.tmp_1,    engine::NumberOr0<int>(info.tmp_2) == 1};
        }
        const popuplist* type = bag.GetObject<popuplist>("type");
        // Without a "type" the popup takes the refills for used up, so it does not announce gold
        // that nobody granted.
        return {type ? *type : popuplist::allin_reward_end,
                bag.GetLong("balance"),
                bag.GetString("nickname"),
                bag.GetInt("product_num"),
                bag.GetString("product_expire_dt"),
                bag.GetInt("allin_guard") == 1};
    }

    void ShowOffer(const AllinMoney& money) {
        const ui::Offer product = ui::GetOfferItemInfo(money.product);
        const bool offered =
            product && product->product_type == packets::_e_special_product_type::allin_offer;
        // The product must be known and be an all-in offer. _Revenge is tested as well, since it
        // is dereferenced here.
        if (offered && _Revenge) ui::FillRevenge(*_Revenge, money.product, money.product_end);
    }

    void OnClickShop() {
        constexpr auto kDiamonds = ui::enums::ShopPopup::E_TAB_TYPE::DIAMOND;
        ClosePopup();
        // A game room has a shop popup of its own. Elsewhere a lobby of type LobbyBase handles the
        // click as if its own shop button had been pressed, and without such a lobby the shop
        // popup opens on the diamonds.
        if (ui::Host().Scene() == ui::SceneType::GameRoom) return ui::ShowIngameShopPopup(kDiamonds);
        const auto phone = app::GameUIManager::Instance()->GetLobby<lobby::LobbyBase>();
        phone ? phone->OnClick_ShopButton() : ui::ShowLobbyShopPopup(kDiamonds);
    }
    void OnClickFreeroll() {
        ClosePopup();
        // The tag is passed as the displayed text of the term, not as its key.
        lobby::LobbyLinkNavigator::Instance()->Navigate(
            {lobby::Link::Tournament, lobby::LinkType::MTT_TAG, engine::Terms::Text("filter_freeroll"), {}});
    }

    engine::Ref<engine::Object> _goAllinMoneyPanel, _goNotEnoughCount, _goAllinGuard, _Revenge;
    engine::Ref<engine::Text> _textRefillMoney, _textRefillCount;
    EXPOSE(AllinMoneyPopup, _goAllinMoneyPanel, _goNotEnoughCount, _goAllinGuard, _Revenge, _textRefillMoney,
           _textRefillCount, OnClickShop, OnClickFreeroll)
};

const ui::PopupClass<AllinMoneyPopup> allin_money_row(ui::PopupType::AllinMoney);

}  // namespace
}  // namespace missions
