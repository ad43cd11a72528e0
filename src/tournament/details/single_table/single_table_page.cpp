#include "tournament/details/single_table/single_table_page.h"

namespace tournament {

// Each closes first: the end request must name the game that was started.

void SingleTablePage::Init(const SingleTable& game) {
    Close();
    game_ = game;
}

void SingleTablePage::Update_TournmanetID(int32 id) {
    Close();
    game_.tournament = id;
}

void SingleTablePage::Update_tableNo(int32 tableNo_, bool) {
    Close();
    game_.table = tableNo_;
}

void SingleTablePage::Update_game_option_no(int32 option) {
    Close();
    game_.game_option = option;
}

bool SingleTablePage::Begin() {
    if (!game_.HasStreams()) return false;
    Req_info();
    return true;
}

}  // namespace tournament
