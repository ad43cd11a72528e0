#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/ui/text.h"

namespace app {

// Gives a text another style in some languages: characters of one script may need a size, weight or line
// height that another one doesn't. Languages without a style show the text's own.
//
//   <Text style="title" class="SetCustomLocalizeText" ko="title-small" jp="title-small"/>
class SetCustomLocalizeText : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnLocalize();

    std::string en_, tc_, sc_, ko_, jp_;
    engine::Ref<engine::Text> text_;
    std::string default_;  // the text's own style
    EXPOSE(SetCustomLocalizeText, en_, tc_, sc_, ko_, jp_)
};

}  // namespace app
