// What an all-in-or-fold table announces, and the page that explains it.
#include "app/game_kind.h"
#include "app/sound/sound_manager.h"
#include "engine/anim/animator.h"
#include "table/jackpots/jackpot_player.h"
#include "table/model/currency.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/texts/text_counter.h"

namespace table {

using packets::_e_si_no;

// Counts a prize up, and closes by itself.
class PrizePopup : public TablePopupBase {
protected:
    // Shows 0 with the currency's icon, starts the counter towards the prize after `countAfter`
    // seconds, and schedules the closing. Call it before PlaySoundAfter: it cancels pending calls,
    // and sounds scheduled earlier would be lost with them.
    void Announce(int64 prize, double countAfter) {
        NoUseOnAosBack();
        const auto game = _e_si_no(Number("goldtype"));
        const Currency currency(game == _e_si_no::HO_AOF_SECOND ? MoneyType::Poker_Chip : MoneyType::Gold);
        currency.SetIcon(_imageCurrency);
        _counter->initValue(0);
        _counter->SetForcedChageToStringValue("0");
        // The prize is turned into whole units of the currency. For a game that is not
        // all-in-or-fold the counter stays at 0.
        const int64 amount = app::IsAOFGame(game) ? prize / currency.Unit() : 0;
        CancelCalls();  // those of an earlier prize
        After(
            countAfter, [this, amount] { _counter->SetValue(amount); }, engine::CallClock::Real);
        After(kSeconds, [this] { ClosePopup(); });
    }
    void PlaySoundAfter(double seconds, int sound) {
        After(
            seconds, [sound] { app::SoundManager::Instance()->PlaySound(sound); }, engine::CallClock::Real);
    }

private:
    static constexpr double kSeconds = 5;

    engine::Ref<engine::Image> _imageCurrency;
    engine::Ref<ui::TextCounter> _counter;
    EXPOSE(PrizePopup, _imageCurrency, _counter)
};

// Adds the winner and a start clip to the count. The clip here and the icon in Announce are both
// chosen by goldtype, so they show the same currency.
class AOFJackPotPopup : public PrizePopup {
    bool Fill() override {
        Announce(Number("jackpotprize"), 0.5);
        PlaySoundAfter(0, 62);
        _winner->Set(GetParam().GetString("UserName"), Boxed<packets::_e_client_label>("client_label"),
                     GetParam().GetString("country"));
        _winner->SetAvatar(GetParam().GetString("UserImageName"));
        const bool pokerChips = _e_si_no(Number("goldtype")) == _e_si_no::HO_AOF_SECOND;
        _animator->Play(pokerChips ? "FX_AOFJackpot_start_pokerchip" : "FX_AOFJackpot_start_coin");
        return true;
    }

    engine::Ref<JackpotPlayer> _winner;
    engine::Ref<engine::Animator> _animator;
    EXPOSE(AOFJackPotPopup, _winner, _animator)
};

class AOFBingoPopup : public PrizePopup {
    bool Fill() override {
        Announce(Number("bingoprize"), 1.6);
        PlaySoundAfter(0.1, 60);
        PlaySoundAfter(1.2, 59);
        PlaySoundAfter(2.5, 59);
        return true;
    }
    EXPOSE(AOFBingoPopup)
};

class AOFHelpPopup : public ui::InstantiatePopup {
    bool ShowPopup() override {
        const auto* game = GetParam().GetObject<RingGameList>("curGameType");
        // The default is the reverse of that in PrizePopup: gold needs an explicit AOF here, and
        // another value or a missing parameter gives poker chips, while there gold is what
        // remains.
        const Currency currency(game && *game == RingGameList::AOF ? MoneyType::Gold : MoneyType::Poker_Chip);
        for (const auto& image : _imageCurrency) currency.SetIcon(image);
        // Comes last, so that the icons are in place when the base class shows the popup.
        return InstantiatePopup::ShowPopup();
    }
    void OnClickCancelButton() { ClosePopup(); }

    std::vector<engine::Ref<engine::Image>> _imageCurrency;
    EXPOSE(AOFHelpPopup, _imageCurrency, OnClickCancelButton)
};

static const ui::PopupClass<AOFJackPotPopup> jackpot_row(ui::PopupType::AOFJackPotPopup);
static const ui::PopupClass<AOFBingoPopup> bingo_row(ui::PopupType::AOFBingoPopup);
static const ui::PopupClass<AOFHelpPopup> help_row(ui::PopupType::AOFHelpPopup);

}  // namespace table
