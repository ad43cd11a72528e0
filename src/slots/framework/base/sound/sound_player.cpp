/*
 * Plays clips through the shared sound system, which knows each sound by a key. A player turns its
 * settings into options, clears the way for its key and starts the clip; stopping, pausing and
 * changing pitch or volume find the sound by that same key. Groups choose among several players,
 * and Soundproof turns other sound down for a while. Calls do nothing when there is no sound
 * system.
 */
#include "slots/framework/base/sound/sound_player.h"

#include "engine/data/random.h"
#include "engine/data/text.h"

namespace slots {

bool ParseSetting(std::string_view text, AudioItem& item) {
    // "win=big" gives the key "win" and the value "big". Text without "=" is all value, and
    // further "=" signs stay in the value.
    const size_t mark = text.find('=');
    item.key = mark == text.npos ? "" : text.substr(0, mark);
    item.value = mark == text.npos ? text : text.substr(mark + 1);
    return true;
}

std::string PrintSetting(const AudioItem& item) {
    return item.key.empty() ? item.value : item.key + "=" + item.value;
}

// --- SoundPlayer

const SoundClip& SoundPlayer::AudioClip() {
    // Looked up at first use and then kept; an empty result is tried again at the next call.
    if (!loaded && !clip.empty()) loaded = SoundSystem::FindClip(clip.front().value);
    return loaded;
}

void SoundPlayer::SetAudioClip(const std::string& name) {
    if (clip.empty()) clip.emplace_back();
    clip.front().value = name;
    // Forgets the clip found for the old name, so the next AudioClip call looks up the new one.
    loaded = nullptr;
}

const std::string& SoundPlayer::Key() {
    if (!key.empty()) return key;
    const engine::Object& object = GetObject();
    // With overwrite the object's id is left out, so players on objects of the same name share a
    // key and one replaces the other. Otherwise the id keeps them apart. The key is made once, so
    // renaming the object later doesn't lose a sound in play.
    key = !customKeyName.empty() ? customKeyName
                                 : "sound_" + object.Name() + (overwrite ? "" : std::to_string(object.Id()));
    return key;
}

SoundOptions SoundPlayer::Options() const {
    return {.type = playType,
            .delay = delay,
            .repeat = repeat,
            .fadeIn = fadeIn,
            .depth = depth,
            .isBgm = isBgm,
            .volume = volume,
            .pitch = pitch,
            .freezing = freezing};
}

// Decides whether a new sound may start, after stopping the old one if overwrite is set. It is
// false without a sound system, so callers may use the system unchecked once it has returned true.
bool SoundPlayer::MakeWay() {
    const auto system = SoundSystem::Get();
    if (!system) return false;
    if (overwrite) system->Stop(Key(), fadeOut);
    return overlap || !system->IsInPlay(Key());
}

void SoundPlayer::PlayClip(const SoundClip& sound) {
    if (MakeWay()) SoundSystem::Get()->Play(Key(), sound, Options());
}

void SoundPlayer::PlayOwn(const SoundOptions& options) {
    if (clip.empty() || !MakeWay()) return;
    // Music is handed over by name, without loading the clip here; other sounds need the clip
    // itself.
    if (isBgm)
        SoundSystem::Get()->PlayMusic(Key(), clip.front().value, options);
    else
        SoundSystem::Get()->Play(Key(), AudioClip(), options);
}

void SoundPlayer::Play() { PlayOwn(Options()); }

void SoundPlayer::PlayWithDelay(float seconds) {
    SoundOptions options = Options();
    options.delay = seconds;
    PlayOwn(options);
}

void SoundPlayer::PlayWithDuration(float seconds) {
    // No time to play means silence, so a sound already running is stopped too.
    if (seconds <= 0) return Stop();
    SoundOptions options = Options();
    options.duration = seconds;
    PlayOwn(options);
}

void SoundPlayer::PlayWithPitch(float otherPitch) {
    SoundOptions options = Options();
    options.pitch = otherPitch;
    PlayOwn(options);
}

void SoundPlayer::PlayWithAudioKey(const std::string& audioKey) {
    const auto found = std::ranges::find(clip, audioKey, &AudioItem::key);
    // An unknown key leaves the present sound playing, as the stop comes after this test.
    if (found == clip.end()) return;
    Stop();
    PlayClip(SoundSystem::FindClip(found->value));
}

void SoundPlayer::Stop() {
    if (const auto system = SoundSystem::Get()) system->Stop(Key(), fadeOut);
}

void SoundPlayer::Pause() {
    const auto system = SoundSystem::Get();
    if (!system) return;
    // The position has to be read before Stop. Pausing is a stop with a remembered time, and
    // Resume starts the clip anew from there.
    if (const auto source = system->GetAudioSource(Key())) pauseTime = source->Time();
    Stop();
}

void SoundPlayer::Resume() {
    SoundOptions options = Options();
    // The time is used up, so another Resume without a Pause begins at 0.
    options.time = float(std::exchange(pauseTime, 0));
    PlayOwn(options);
}

bool SoundPlayer::IsInPlay() const {
    const auto system = SoundSystem::Get();
    // Key() may have to make and store the key, hence the cast in a const method.
    return system && system->IsInPlay(const_cast<SoundPlayer*>(this)->Key());
}

void SoundPlayer::ChangeVolume(float value) {
    if (const auto system = SoundSystem::Get()) system->ChangeVolume(Key(), value);
}

void SoundPlayer::ChangeMasterVolume(float value) {
    const auto system = SoundSystem::Get();
    // Sets the volume of all music or all effects, depending on which kind this player is.
    if (system) isBgm ? system->SetBgmVolume(value) : system->SetSfxVolume(value);
}

void SoundPlayer::ChangePitch(float value, float duration) {
    if (const auto system = SoundSystem::Get()) system->ChangePitch(Key(), value, duration);
}

void SoundPlayer::OnShown() {
    Component::OnShown();
    if (triggerType == AudioTriggerType::WhenEnabled) Play();
}

void SoundPlayer::OnHidden() {
    Component::OnHidden();
    if (stopWhenDisabled || triggerType == AudioTriggerType::WhenDisabled) Stop();
}

// --- SoundPlayerGroup

void SoundPlayerGroup::OnCreated() {
    Component::OnCreated();
    if (!includeChildren) return;
    // Players already listed by the layout are skipped, or PlayAll would start them twice.
    for (const auto& player : GetObject().GetAllBelow<SoundPlayer>())
        if (!std::ranges::count(soundPlayers, player)) soundPlayers.push_back(player);
}

void SoundPlayerGroup::PlayRandom(bool noRepeatSound) {
    const int32 count = int32(soundPlayers.size());
    // A single player has no other to change to, so it repeats even with noRepeatSound; an empty
    // group is handled by Play.
    if (count < 2) return Play(0);
    // One of the others, counted on from the last one.
    if (noRepeatSound) return Play((currentIndex + engine::RandomInteger(1, count)) % count);
    Play(engine::RandomInteger(0, count));
}

void SoundPlayerGroup::Play(int32 index) {
    if (soundPlayers.empty()) return;
    // An index out of range plays the nearest end.
    currentIndex = std::clamp(index, 0, int32(soundPlayers.size()) - 1);
    soundPlayers[size_t(currentIndex)]->Play();
}

void SoundPlayerGroup::Step(int32 by) {
    const int32 count = int32(soundPlayers.size());
    // Adding count keeps the sum from going negative on a step back: with 3 players, from 0 by -1
    // gives (0 - 1 + 3) % 3 = 2.
    if (count > 0) Play((currentIndex + by + count) % count);
}

void SoundPlayerGroup::PlayAll() {
    for (const auto& player : soundPlayers) player->Play();
}

void SoundPlayerGroup::Stop() {
    for (const auto& player : soundPlayers) player->Stop();
}

// --- Soundproof

void Soundproof::OnShown() {
    Component::OnShown();
    hush.TurnDown(depth, fadeOut, volume, SoundProofDepthType::Bgm | SoundProofDepthType::Sfx);
    // Without a target sound, or with one that has no clip, no end is set here and the hush waits
    // for Restore.
    if (targetSound) EndWith(targetSound->AudioClip());
}

void Soundproof::EndWith(const SoundClip& sound) {
    if (!sound) return;
    // A later sound moves the end instead of adding a second one.
    CancelCalls("restore");
    After(
        sound->Length(), [this] { Restore(); }, engine::CallClock::Game, "restore");
}

void Soundproof::Restore() {
    // When called early, this keeps the timer from restoring a second time.
    CancelCalls("restore");
    hush.Restore(fadeIn, delayToRestore);
}

}  // namespace slots
