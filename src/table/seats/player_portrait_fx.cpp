/*
 * Plays a light once around the portrait, and for a bounty a second animation that can bring text
 * and sound. Play begins with Stop, so a new effect replaces the old one. Without a portrait
 * animation nothing happens at all, and without a bounty one there is neither text nor sound.
 */
#include "table/seats/player_portrait_fx.h"

#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"

namespace table {

using namespace engine;

namespace {

constexpr int kBountyLostSound = 88, kBountyWonSound = 89;
// Indexed by Type, so the order must match the enum.
constexpr const char* kStates[] = {"FX_MyWinPortrait_3rd", "FX_MyWinPortrait_MyTurn", "FX_BountyWinPortrait",
                                   "FX_BountyLosePortrait"};

void PlayOnce(const Ref<AnimatorController>& animation, const char* state) {
    animation->Play(state, [animation] { animation->Stop(); });
}

}  // namespace

void PlayerPortraitFX::Play(Type type, int64 val, MoneyType moneyType, bool playsound) {
    if (!_portraitAnimation) return;
    Stop();
    PlayOnce(_portraitAnimation, kStates[size_t(type)]);
    const bool won = type == Type::BountyWin;
    if (!_bountyAnimation || (!won && type != Type::BountyLose)) return;
    // Set after Stop, which cleared the text; a lost bounty leaves it empty.
    if (won) _textBounty->Set("+ " + app::DisplayBountyText(val, moneyType));
    const char* prize =
        moneyType == MoneyType::Poker_Chip ? "FX_bountyHunter_win_chip" : "FX_bountyHunter_win_coin";
    PlayOnce(_bountyAnimation, won ? prize : "FX_bountyHunter_lose");
    if (!playsound) app::SoundManager::Instance()->PlaySound(won ? kBountyWonSound : kBountyLostSound);
}

void PlayerPortraitFX::Stop() {
    if (_portraitAnimation) _portraitAnimation->Stop();
    if (_bountyAnimation) _bountyAnimation->Stop();
    _textBounty->Clear();
}

}  // namespace table
