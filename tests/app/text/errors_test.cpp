/*
 * Checks which error codes open a message box and with what text. The fixture listens for wanted
 * boxes, keeps their texts and answers at once with button 0. A test calls one of the ShowError
 * functions and then takes the collected texts with Shown.
 */
#include "app/text/errors.h"

#include "engine/data/text.h"
#include "tests/app/text/text_test.h"

namespace app {
namespace {

using engine::Terms;
using packets::_e_gcs_err_t;
using packets::_e_lcs_err_t;

class Errors : public TextTest, public engine::Tracked {
protected:
    Errors() {
        MessageBox::Wanted().Add(static_cast<engine::Tracked*>(this), [this](const MessageBox& box) {
            boxes.push_back(box.text.Text());
            if (box.closed) box.closed(0);
        });
    }
    // Done in the body, while the list still exists that the handler writes into.
    ~Errors() override { Expire(); }

    // Empties the list as well, so the next check sees only boxes opened since.
    std::vector<std::string> Shown() { return std::exchange(boxes, {}); }
    std::vector<std::string> boxes;
};

TEST_F(Errors, AreToldOrOnlyLogged) {
    // For these codes the result is false and no box opens.
    for (const int code : {0, 1, 2, -2109, -2105, -2104, -2037})
        EXPECT_FALSE(ShowError(_e_lcs_err_t(code), "Test")) << code;
    for (const int code : {0, 1, 2, -1159, -1116, -1006})
        EXPECT_FALSE(ShowError(_e_gcs_err_t(code), "Test")) << code;
    EXPECT_TRUE(Shown().empty());

    // A text is found under the code's number or under a name. The last code is unknown and still
    // gets a box, with the general text for its number.
    const struct {
        _e_lcs_err_t code;
        std::string text;
    } kTexts[] = {
        {_e_lcs_err_t::club_none, Terms::Text("-8006")},
        {_e_lcs_err_t::union_join_disband_homegame, Terms::Text("-5026")},
        {_e_lcs_err_t::device_creation_account_over, "You can create up to 10 accounts on one device."},
        {_e_lcs_err_t::nickname_banned_word, Terms::Text("nickname_banned_word")},
        {_e_lcs_err_t::common_parse, GetErrorString(-2003).Text()},
        {_e_lcs_err_t(-4321), GetErrorString(-4321).Text()},
    };
    for (const auto& row : kTexts) {
        EXPECT_TRUE(ShowError(row.code, "Test"));
        EXPECT_EQ(Shown(), std::vector{row.text});
    }
    // The term is looked up when the box is shown, so a row merged this late still counts.
    Terms::Merge("key,EN\n-1821,Not now", "test");
    EXPECT_TRUE(ShowError(_e_gcs_err_t::time_chip_use_state, "Test"));
    EXPECT_EQ(Shown(), std::vector<std::string>{"Not now"});
}

TEST_F(Errors, TheAnswerComesBack) {
    // Starts at -1, so the 0 can only come from the callback.
    int button = -1;
    ShowError(_e_lcs_err_t::club_none, "Test", "Club", [&](int pressed) { button = pressed; });
    EXPECT_EQ(button, 0);
}

TEST_F(Errors, OfTheServicesAreAlwaysTold) {
    EXPECT_TRUE(ShowErrorWebAPI(-7));
    // A known code has a text of its own and the service's message is left out. The unknown -1207
    // shows result, code and message as they came.
    EXPECT_TRUE(ShowErrorOrvane(orvane::ResultCode::Fail, 201001, "ignored"));
    EXPECT_TRUE(ShowErrorOrvane(orvane::ResultCode::Fail, -1207, "NotFoundAccount"));
    EXPECT_EQ(Shown(),
              (std::vector<std::string>{"The service isn't available right now. (-7)",
                                        "There is no such account.", "Fail\n-1207\nNotFoundAccount\n"}));
}

TEST_F(Errors, HaveTextsInBothLanguages) {
    for (const ErrorRow& row : ErrorRows()) {
        if (row.term.empty()) continue;
        for (const char* language : {"EN", "KO"}) {
            Terms::SetLanguage(language);
            // A missing term counts as an empty one, so both fail here.
            EXPECT_FALSE(Terms::Find(row.term).value_or("").empty()) << row.term << " " << language;
        }
    }
}

}  // namespace
}  // namespace app
