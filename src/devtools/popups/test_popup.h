#pragma once

#include <span>

#include "app/enums.h"
#include "engine/ui/input_field.h"

namespace devtools {

// A list of all popups with sample values. Each opens on its own, in place of the last one; the key in the
// corner leads back to the list.
class TestPopup : public engine::Component {
public:
    enum class TestType { Mobile, PCVertical, PCHorizontal };
    struct Row {
        std::string_view operation, sample;  // and the screen that shows it
    };
    static std::span<const Row> Rows();

    void Open(const std::string& sample);
    void Close();
    void Search(const std::string& text);
    // How popups are laid out from now on.
    void SetType(TestType testType_);
    void Language(app::Language language_);

    void OnFirstRun() override { Search({}); }
    void OnDestroyed() override;

private:
    engine::Ref<engine::Object> list_, keys, back;
    TestType testType = TestType::Mobile;
    app::Language language = app::Language::EN;
    std::string open_;
    EXPOSE(TestPopup, list_, keys, back, Close, Search, SetType, Language)
};

}  // namespace devtools
