#pragma once

#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/tables/pc_page_table_list.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/views.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/harness/play_test.h"

namespace pc {

// The PC lobby on its home view. Each test ends there too, with nothing left that the server pushes.
class PcScreensTest : public harness::PcPlayTest {
protected:
    void SetUp() override { EnterLobby(); }
    void TearDown() override {
        PCLobbyMain::Current()->OnClickLobby();
        Wait(1);
        EXPECT_EQ(sandbox::Views::StillOpen(Sandbox()), std::vector<std::string>());
        PcPlayTest::TearDown();
    }

    template <class Screen>
    Screen& Shown() {
        const auto page = PCLobbyMain::Current()->Get_Page<PCPage_TableList>(E_PCLOBBY_TYPE::TABLELIST);
        return dynamic_cast<Screen&>(*page->Get_CurrentPage());
    }
    // And time for the replies.
    void Click(const std::string& name) {
        Press(name);
        Wait(0.7);
    }
    bool SeesTerm(const std::string& term) { return client::SeesText(engine::Terms::Text(term)); }
    template <class Request>
    int Asked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    sandbox::Tournament& Real(int32_t number) { return *sandbox::Schedule::Of(Sandbox()).Find(number); }
};

}  // namespace pc
