#pragma once

#include "engine/ui/driver.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "tests/harness/play_test.h"

namespace pc {

// The player stands on the PC lobby's home view, and it has all its answers.
class ShellTest : public harness::PcPlayTest {
protected:
    void SetUp() override { Enter(); }
    void Enter() {
        EnterLobby();
        Wait(1);
    }

    static PCLobbyMain& Main() { return *PCLobbyMain::Current(); }
    template <class Part>
    static Part& Below() {
        return *Main().GetObject().GetBelow<Part>(true);
    }
    // The page uses its bag up when it is shown. Switched off, it leaves that for the test to read.
    static const studio::QNVariant& NextBagOfTableList() {
        const auto page = Main().Get_Page(E_PCLOBBY_TYPE::TABLELIST);
        page->SetEnabled(false);
        return page->GetParam();
    }
    std::string TextOf(const char* name) { return Screen().TextOf(name); }
};

}  // namespace pc
