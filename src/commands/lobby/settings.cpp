// The player's settings, and the limits on play.
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/player_keys.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "app/toasts.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/consents.h"
#include "commands/lobby/lobby_calls.h"
#include "commands/lobby/profile_calls.h"
#include "commands/lobby/settings_calls.h"
#include "commands/openings.h"
#include "engine/data/dates.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "ui/popup/popup_host.h"

namespace commands {
namespace {

using namespace packets;
using app::DataManager;
using app::GameSettingManager;

constexpr const char* kStoredSettings = "setting_info_global";
constexpr const char* kIntroLanguage = "Global_IntroLanguage";

void Load(const std::string& document) {
    if (GameSettingManager::Instance()->Load(document))
        engine::StoredPreferences().SetText(kStoredSettings, document);
}

// --- After the login

// The consents, and the language chosen in the intro, hold over what the server has. It gets them, and also a
// complete document in place of an older one.
void Reconcile(const Consents& consents) {
    const auto settings = GameSettingManager::Instance();
    const app::Language saved = settings->GetLanguage();
    if (const int chosen = engine::StoredPreferences().GetInteger(kIntroLanguage))
        settings->SetLanguage(app::Language(chosen));

    if (settings->LacksMembers() || settings->GetLanguage() != saved ||
        consents.push != settings->IsNotification())
        SaveSettings(consents);
    else
        engine::Terms::SetLanguage(ToText(settings->GetLanguage()));
}

void OnSettings(const P_Setting_Data_INFO& info) {
    app::AccountManager::Instance()->UID = info.uid;
    app::PlayerKeys::UID = info.uid;
    Load(info.settingData);
    AskConsents(Reconcile);
}

// --- After a change

bool Quits() {
    const bool quits = EndGame.IsOpen();
    EndGame();
    return quits;
}

void UseLanguage() {
    const app::Language language = GameSettingManager::Instance()->GetLanguage();
    if (engine::Terms::SetLanguage(ToText(language)))
        engine::StoredPreferences().SetInteger(kIntroLanguage, int(language));
}

void TellSaved() {
    if (CompareModifiedSetting.IsOpen() || CompareModifiedSettingInGame.IsOpen())
        app::Toast::Wanted().Raise({engine::Terms::Text("krv_set_saves"), 0.5, app::Toast::Icon::Check});
}

void UseMusic() {
    if (ui::Host().Scene() != ui::SceneType::Lobby) return;
    const auto settings = GameSettingManager::Instance();
    if (settings->IsBGM_New())
        app::SoundManager::Instance()->PlayBgm(int(settings->GetBgmType()));
    else
        app::SoundManager::Instance()->StopBgm();
}

// --- Limits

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

std::string LimitReached(const P_Loss_Limit_INFO& info) {
    constexpr int kHoursUntilReset = 6;
    std::string text = app::FillTerm("krv_regulation_excess_main", Gold(info.loss_std), kHoursUntilReset);
    if (const auto end = engine::ReadWallTime(info.loss_limite_block_end_date)) {
        const engine::DateParts date = engine::PartsOf(*end);
        text += "\n\n" + app::FillTerm("krv_regulation_excess_main2", date.month, date.day,
                                       engine::DateText(*end, "HH:mm"));
    }
    return text;
}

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
                info.tour_type == tour::_e_tour_type::mtt_game)
                return text("토너먼트 또는 싯앤고", info.mtt_user_loss);
            [[fallthrough]];
        default:
            return text("", info.loss_std);
    }
}

void OnLossLimit(const P_Loss_Limit_INFO& info) {
    DataManager::Instance()->LimitInfo = LimitInfo(info);
    const auto tell = [](std::string text) {
        Tell(std::move(text), {}, engine::Terms::Text("krv_regulation_access_title"));
    };
    switch (info.loss_limit_type) {
        case _e_loss_limit_type::Access:
            return tell(LimitClose(info));
        case _e_loss_limit_type::arrival:
            return ShowUsageRestrictionsPopup();
        case _e_loss_limit_type::Excess:
        case _e_loss_limit_type::mirandel_Excess:
            return tell(LimitReached(info));
        default:
            return;
    }
}

void StoreUpp(const std::shared_ptr<const P_Upp_INFO>& info) {
    if (info->upp_level >= 0) DataManager::Instance()->UppInfo = info;
}

void EnterLobbyAfterUpp() {
    if (!CloseUppPopup.IsOpen()) return;
    DataManager::Instance()->UppInfo = nullptr;
    CloseUppPopup();
    AfterUppProcess();
}

const Rows rows{
    For<P_Setting_Data_INFO>().Does(OnSettings),
    For<P_Setting_Change_RES>()
        .First(Quits)
        .Does([](const P_Setting_Change_RES& reply) { Load(reply.settingData); })
        .Does(UseLanguage)
        .Does(TellSaved)
        .Refreshes(CompareModifiedSetting)
        .Refreshes(CheckNoti)
        .Refreshes(CompareModifiedSettingInGame)
        .Refreshes(RefreshApplyLayoutButton)
        .Does(UseMusic),

    For<P_Setting_Day_Loss_Limit_RES>()
        .Stores(&P_Setting_Day_Loss_Limit_RES::cnt, &DataManager::_limitChangeCount)
        .Stores(&P_Setting_Day_Loss_Limit_RES::loss_std, &DataManager::_limitChangeMoney)
        .Refreshes(SetLimitCount)
        .Refreshes(WebCall_GetUserInfos),
    For<P_Loss_Limit_INFO>().Does(OnLossLimit),
    For<P_Betting_Limit_INFO>().Stores(&DataManager::BetLimitInfo).ToWindows(),
    For<P_Upp_INFO>().Does(StoreUpp),
    For<P_Set_Upp_RES>().On(_e_lcs_err_t::no_error_value_1).Does(EnterLobbyAfterUpp),

    For<P_Upp_CMS_INFO>().IgnoresErrors(),
    For<P_Limit_Setting_Popup_INFO>().IgnoresErrors(),
    For<P_Lift_Limit_Buy_Pay_RES>().IgnoresErrors(),
};

}  // namespace
}  // namespace commands
