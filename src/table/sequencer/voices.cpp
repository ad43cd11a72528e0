/*
 * Finds the sound with which a seat speaks its action, and plays it. First comes the voice: from
 * the settings for the player, from the seat for a picture of one's own, else from the number in
 * the avatar's file name. The voice picks a block of sounds and the action a place in it. Without
 * a voice above zero the answer is kNone, and nothing is played.
 */
#include "table/sequencer/voices.h"

#include <algorithm>
#include <charconv>

#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/players.h"

namespace table {

using packets::_e_select_flag;
using enum _e_select_flag;

constexpr int32 kNone = -1;

// The 12 of "avata_012.png".
static int32 AvatarNumber(std::string_view name) {
    if (std::ranges::count(name, '_') != 1) return kNone;
    name.remove_prefix(name.find('_') + 1);
    if (std::ranges::count(name, '.') != 1) return kNone;
    const char* const dot = name.data() + name.find('.');
    int32 number = kNone;
    // The digits must reach right up to the dot: "avata_12a.png" stops at the a and gives none. A
    // number too large for int32 leaves the value at kNone.
    return std::from_chars(name.data(), dot, number).ptr == dot ? number : kNone;
}

static int32 VoiceOf(bool isMySeat, std::string_view avatar, int32 seatIdx) {
    // One is added because VoiceSound takes zero for no voice.
    if (isMySeat) return int32(app::GameSettingManager::Instance()->GetVoiceType()) + 1;
    if (app::IsCustomAvatarImage(avatar)) return app::DataManager::GetVoiceCustomIndex(seatIdx);
    return app::DataManager::GetVoiceIndex(AvatarNumber(avatar));
}

// Each voice has a block of ten sound numbers.
static int32 PlaceInBlock(_e_select_flag flag) {
    constexpr std::pair<_e_select_flag, int32> kPlaces[] = {
        {CO_BTN_ALLIN, 1}, {CO_BTN_ALLIN_RAISE, 1}, {CO_BTN_BET, 2},  {CO_BTN_CALL, 3},
        {CO_BTN_CHECK, 4}, {CO_BTN_FOLD, 5},        {CO_BTN_RAISE, 6}};
    for (const auto& [action, place] : kPlaces)
        if (action == flag) return place;
    return 0;
}

int32 VoiceSound(_e_select_flag flag, bool isMySeat, std::string_view avatar, int32 seatIdx) {
    const int32 voice = VoiceOf(isMySeat, avatar, seatIdx);
    // Voice 3 raising gives 36, and either kind of all-in 31. An action without a place gets 30,
    // the start of the block.
    return voice > 0 ? voice * 10 + PlaceInBlock(flag) : kNone;
}

void PlayVoiceSound(_e_select_flag flag, bool isMySeat, std::string_view avatar, int32 seatIdx) {
    const int32 sound = VoiceSound(flag, isMySeat, avatar, seatIdx);
    if (sound != kNone) app::SoundManager::Instance()->PlayVoice(sound);
}

}  // namespace table
