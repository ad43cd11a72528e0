#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/widget.h"

namespace engine {

// Many small pictures that leave its area and fly: coins that rain, sparks, confetti.
//
//   <Particles name="rain" sprite="common/coin" rate="26" life="2.4" direction="-90" speed="380 640"
//              heights="34 78" flips="2" deep="true"/>
//   mRain->Play(3);
//
// Where each one is follows from the time alone. So frames may be skipped, and nothing runs while none flies.
class Particles : public Widget {
public:
    static constexpr float kEndless = -1;

    // The first ones at once, then new ones for so many seconds. Begins anew when it plays already.
    void Play(float seconds);
    void Play() { Play(length_); }
    void Stop();   // no new ones
    void Clear();  // nor the old ones
    bool Flying() const;

    void OnShown() override;
    void OnDraw(Canvas& canvas) override;

private:
    float Age() const;
    float Born(int index) const;  // seconds after the start
    void Draw(Canvas& canvas, int index, float age) const;

    std::string sprite_;
    Color tint_;
    int burst_ = 0;   // at once
    float rate_ = 0;  // a second, after that
    float length_ = 0;
    bool auto_play_ = false;  // whenever it is shown
    float life_ = 1;          // seconds
    Vec2 spread_{1, 1};       // the part of the area, about its middle, that they come from
    float direction_ = 90;    // degrees, counterclockwise from the right
    float angle_ = 0;         // how far they stray from it, to both sides
    Vec2 speed_{100, 100};    // least and most, in units a second
    float gravity_ = 0;       // downwards
    Vec2 heights_{20, 20};    // least and most
    float grow_ = 1;          // to so much of its size
    float spin_ = 0;          // turns a second, at most
    float flips_ = 0;         // the same about the upright axis, as coins do
    bool deep_ = false;       // small ones are slow and faint
    Vec2 fade_{0, 0.25f};     // seconds, in and out
    bool glow_ = false;       // they add their light to what lies behind

    Sprite picture_;
    std::string found_;
    double since_ = 0;  // game time
    float lasts_ = 0;
    bool playing_ = false;
    EXPOSE(Particles, sprite_, tint_, burst_, rate_, length_, auto_play_, life_, spread_, direction_, angle_,
           speed_, gravity_, heights_, grow_, spin_, flips_, deep_, fade_, glow_, Stop, Clear)
};

}  // namespace engine
