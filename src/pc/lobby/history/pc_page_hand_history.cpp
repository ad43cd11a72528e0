#include "handhistory/lobby/game_browser.h"
#include "pc/lobby/shell/base_page.h"

namespace pc {

// The history of games in the PC lobby. It differs from a phone's only in its layouts.
class PCPage_HandHistory : public BasePage {
public:
    // The browser below it is made after this page, so it is opened in the first frame.
    void OnShown() override { opened_ = false; }
    void OnFrame() override {
        if (!std::exchange(opened_, true)) _browser->Open();
    }

private:
    engine::Ref<handhistory::GameBrowser> _browser;
    bool opened_ = false;
    EXPOSE(PCPage_HandHistory, _browser)
};

static const PageClass<PCPage_HandHistory> hand_history_page(E_PCLOBBY_TYPE::HANDHISTORY);

}  // namespace pc
