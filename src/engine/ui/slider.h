#pragma once
#include "engine/ui/button.h"

namespace engine {

// <Slider name="mSlider" from="0" to="100" whole="true" change="OnSlider"/>
class Slider : public Control {
public:
    Slider() { style_ = "slider"; }

    // Clamped to the range; reports inside the setter, but never an equal value.
    void Set(double value) { Change(value, true); }
    void SetSilent(double value) { Change(value, false); }
    double Value() const { return value_; }
    // Clamps the value too, and reports it if that changed it.
    void SetRange(double least, double most);
    double Least() const { return from_; }
    double Most() const { return to_; }
    void SetWhole(bool whole);
    // The value as a part of the range, 0 to 1.
    double Part() const;

    Event<double> Changed;

    bool Takes(Gesture::Kind kind) const override;
    bool DragsAtOnce() const override { return true; }
    void OnGesture(const Gesture& gesture) override;
    void OnFilled() override;
    void OnDraw(Canvas& canvas) override;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

private:
    void Change(double value, bool report);
    float KnobPlace() const;  // its middle, from the lower or left end
    void MoveTo(Vec2 world_position);

    double value_ = 0;
    double from_ = 0;
    double to_ = 1;
    bool whole_ = false;
    bool upright_ = false;
    std::string fill_ = "slider-filled";
    std::string knob_ = "slider-knob";
    float knob_size_ = 44;
    float thickness_ = 10;  // of the track
    float grip_ = 0;        // from the knob's middle to where it was taken
    EXPOSE(Slider, value_, from_, to_, whole_, upright_, fill_, knob_, knob_size_, thickness_)
};

}  // namespace engine
