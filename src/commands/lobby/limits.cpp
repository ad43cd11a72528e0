// The limits on what the player may bet, lose and pay.
#include "commands/lobby/limits.h"

#include "app/text/amounts.h"
#include "app/text/loss_limit.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "ui/openers/general.h"

namespace commands {
namespace {

using namespace packets;
using app::DataManager;

// The values go by position, so they must follow the order of the fields in _s_limit_info. Two
// amounts that change places may well compile and show up under the wrong game.
app::_s_limit_info LimitInfo(const P_Loss_Limit_INFO& info) {
    return {info.loss_limit_type,
            info.nlh_user_loss,
            info.ofc_user_loss,
            info.mtt_user_loss,
            info.png_user_loss,
            info.aof_user_loss,
            info.plo_user_loss,
            info.private_user_loss,
            info.loss_std,
            info.loss_limite_block_state,
            info.loss_limite_block_end_date};
}

std::string Gold(int64 amount) { return app::DisplayChipText(amount, app::MoneyType::Gold); }

// Says how much the player may still lose in the game that he enters. With a loss_std of 1000 and
// a png_user_loss of 300, a tourney of type png_game gives 700 under the name of common_png.
std::string LimitClose(const P_Loss_Limit_INFO& info) {
    const auto text = [&](const std::string& game, int64 lost) {
        return app::FillTerm("krv_regulation_access", game, Gold(info.loss_std - lost));
    };
    const auto term = [](const char* name) { return engine::Terms::Text(name); };
    switch (info.si_no) {
        case _e_si_no::HO_NORMAL:
            return text(term("common_nlh"), info.nlh_user_loss);
        case _e_si_no::OM_NORMAL:
            return text(term("common_plo"), info.plo_user_loss);
        case _e_si_no::HO_AOF:
            return text(term("lobbytitle_list_sub_aof"), info.aof_user_loss);
        case _e_si_no::HO_TOURNEY:
            if (info.tour_type == tour::_e_tour_type::png_game)
                return text(term("common_png"), info.png_user_loss);
            if (info.tour_type == tour::_e_tour_type::sng_game ||
                info.tour_type == tour::_e_tour_type::mtt_game ||
                info.tour_type == tour::_e_tour_type::mtt_game_poker_chip)
                return text(term("토너먼트 또는 싯앤고"), info.mtt_user_loss);
            // A tourney of any other type is treated like an unknown game.
            [[fallthrough]];
        default:
            // No game to name, so the limit itself is passed as the loss, and the amount left
            // comes out as 0.
            return text("", info.loss_std);
    }
}

std::string LimitReached(const P_Loss_Limit_INFO& info) {
    return app::LossLimitReached(info.loss_std, info.loss_limite_block_end_date);
}

const Rows limits_rows{
    For<P_Loss_Limit_INFO>().Does(ShowLossLimit),
    For<P_Betting_Limit_INFO>().Stores(&DataManager::BetLimitInfo).ToWindows(),
    For<P_Upp_CMS_INFO>().IgnoresErrors(),
    For<P_Limit_Setting_Popup_INFO>().IgnoresErrors(),
    For<P_Lift_Limit_Buy_Pay_RES>().IgnoresErrors(),
};

}  // namespace

void ShowLossLimit(const P_Loss_Limit_INFO& info) {
    // Stored before the type is looked at, so a record that brings up no message still updates the
    // amounts.
    DataManager::Instance()->LimitInfo = LimitInfo(info);
    const auto tell = [&info](std::string (*text)(const P_Loss_Limit_INFO&)) {
        // The inner [=] copies the whole packet, although info is a reference here. The words can
        // therefore still be made after the packet is gone.
        Tell(app::Words([=] { return text(info); }), {}, app::Say("krv_regulation_access_title"));
    };
    // Access tells what is left, and both kinds of Excess that the limit is reached. Other types,
    // arrival aside, are stored without a word.
    switch (info.loss_limit_type) {
        case _e_loss_limit_type::Access:
            return tell(LimitClose);
        case _e_loss_limit_type::arrival:
            return ui::ShowUsageRestrictionsPopup();
        case _e_loss_limit_type::Excess:
        case _e_loss_limit_type::mirandel_Excess:
            return tell(LimitReached);
        default:
            return;
    }
}

}  // namespace commands
