#include "ui/widgets/cards/spine_helper.h"

namespace devtools {

// Three figures that play one animation.
class SpineTest : public engine::Component {
public:
    void play() {
        for (const auto& figure : {sg1, sg2, sg3})
            ui::SpineHelper::SetAnimation(figure, 0, "animation", false);
    }
    void OnclickPlay() { play(); }
    void play2() {  // from the pose that they were set up in
        for (const auto& figure : {sg1, sg2, sg3}) {
            figure->SetUp();
            figure->Play("animation");
        }
    }

private:
    engine::Ref<engine::Figure> sg1, sg2, sg3;
    EXPOSE(SpineTest, sg1, sg2, sg3, OnclickPlay, play2)
};

}  // namespace devtools
