/*
 * Turns a wheel in a popup by a phase that the buttons set and the frames act on. A press only
 * changes the phase and redraws the buttons; OnLateFrame works out speed and angle from it and
 * brings the wheel back to rest by itself. The same class is entered under two popup types.
 */
#include "app/sound/sound_manager.h"
#include "engine/core/world.h"
#include "ui/openers/people.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace missions {
namespace {

// A wheel that the player spins and stops. It awards nothing.
class MiniGamePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        Draw();
        return InstantiatePopup::ShowPopup();
    }

    void OnLateFrame() override {
        if (phase_ == Phase::Rests) return;
        // Speeds are per sixtieth of a second, so the wheel turns alike at any frame rate: a frame
        // of 1/30 second counts as 2 and adds 0.17. Top speed takes about 3 seconds to reach, and
        // about 5.6 to lose.
        const float frames = world().clock.RealStep() * 60;
        speed_ += phase_ == Phase::Spins ? 0.085f * frames : -0.045f * frames;
        speed_ = std::min(speed_, kTopSpeed);
        angle_ = std::fmod(angle_ + speed_ * frames, 360.f);
        if (phase_ == Phase::Stops && speed_ <= 0) {
            phase_ = Phase::Rests;
            // The rotation below then puts the wheel at 0, whatever angle it slowed down at.
            speed_ = angle_ = 0;
            Draw();
        }
        _goMachine->SetRotation(angle_);
    }

private:
    enum class Phase { Rests, Spins, Stops };
    static constexpr float kTopSpeed = 15;  // degrees, in a sixtieth of a second

    static engine::World& world() { return engine::World::Get(); }
    void Draw() {
        _buttonSpin->SetActive(phase_ == Phase::Rests);
        // While the wheel slows down both buttons are hidden, so no press can change the phase
        // before it rests.
        _buttonStop->SetActive(phase_ == Phase::Spins);
    }
    void Go(Phase phase) {
        phase_ = phase;
        Draw();
    }
    void OnClickSpin() { Go(Phase::Spins); }
    void OnClickStop() { Go(Phase::Stops); }

    engine::Ref<engine::Object> _buttonSpin, _buttonStop, _goMachine;
    Phase phase_ = Phase::Rests;
    float speed_ = 0, angle_ = 0;
    EXPOSE(MiniGamePopup, _buttonSpin, _buttonStop, _goMachine, OnClickSpin, OnClickStop)
};

// The show operation opens it under the kind of another popup.
const ui::PopupClass<MiniGamePopup> mini_game_row(ui::PopupType::MiniGame);
const ui::PopupClass<MiniGamePopup> mini_game_opened_row(ui::PopupType::UserList,
                                                         "popup_instantiate_fullscreen_minigame");

}  // namespace
}  // namespace missions
