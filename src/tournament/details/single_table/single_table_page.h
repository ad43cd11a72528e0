#pragma once

#include "tournament/details/single_table/single_table.h"
#include "tournament/info/pages/info_page.h"

namespace tournament {

// A page about one sit-and-go or pick-and-go. It fills its parent, from 540 to 720 units wide, and begins
// hidden.
//
//     page->Init({.tournament = 7, .table = 3});
//     page->OnPage();
class SingleTablePage : public StreamView {
public:
    // Hides the page: it shows this game from its next OnPage on.
    void Init(const SingleTable& game);
    // The same, for one number at a time.
    void Update_TournmanetID(int32 id);
    void Update_tableNo(int32 tableNo_, bool isMy_ = false);
    void Update_game_option_no(int32 option);

    void OnPage() { GetObject().SetActive(true); }
    void Close() { GetObject().SetActive(false); }

protected:
    virtual void Req_info() = 0;
    const SingleTable& Game() const { return game_; }

private:
    bool Begin() final;

    SingleTable game_;
    EXPOSE(SingleTablePage)
};

}  // namespace tournament
