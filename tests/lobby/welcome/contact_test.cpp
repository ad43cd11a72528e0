// Messages to support, and reports of other players.
#include <ctime>
#include <thread>

#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/ui/button.h"
#include "lobby/welcome/contact_us_popup_krv.h"
#include "tests/harness/log/errors.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

using engine::Terms;
using ui::ContactUsCategory;
using ui::ContactUsType;
using Category = ui::ContactUsCategory_KRV;

// Takes the support popup through whole exchanges: a test sets the service's answer, opens the
// form, fills it in and sends it, then reads the request's body and the notice shown to the
// player. Show sets the answer before it opens the popup, so it is ready by the time of sending.
// The gallery and the permissions are scripted too, which lets a test decide what picture there is
// and whether it may be read.
class ContactTest : public LobbyTest {
protected:
    // With the answer that the service will give.
    void Show(Category category, ContactUsType type, std::string answer = R"({"result":0})") {
        http.Answer("", std::move(answer));
        ui::ShowContactUsPopup(category, type, "river_rat", 7);
        world.StepFor(1);
    }
    bool CanSend() { return Find("_buttonSend").Get<engine::Button>()->Interactable(); }
    // Reads the newest request, so something must have been sent before.
    std::string Body() const { return http.Requests().back().body; }

    engine::ScriptedGallery gallery;
    engine::ScriptedPermissions permissions;
};

TEST_F(ContactTest, ARequestSaysWhoWritesAboutWhat) {
    // Cuts the body before the message, which is checked apart. Without a reason the search finds
    // nothing and the whole body is compared.
    const auto fields = [](std::string body) { return body.substr(0, body.find("&reason=")); };
    // Category::Other is sent as 9 from the settings but as 5 in a report. The login form has no
    // user to name, so it uses another p and a dash for the address.
    const struct {
        Category category;
        ContactUsType type;
        const char* fields;
    } rows[] = {
        {Category::Billing, ContactUsType::Shop,
         "p=5&userNo=1001&loginSessionKey=key&uno=7&type=2&category=1"},
        {Category::Other, ContactUsType::GameSetting,
         "p=5&userNo=1001&loginSessionKey=key&uno=7&type=4&category=9"},
        // A report has reasons of its own.
        {Category::Other, ContactUsType::IngameProfile,
         "p=5&userNo=1001&loginSessionKey=key&uno=7&type=3&category=5"},
        {Category::Game, ContactUsType::Login, "p=7&email=-&category=3"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.fields);
        Show(row.category, row.type);
        EXPECT_FALSE(CanSend());
        Type("Hello", "_inputContent");
        Press("_buttonSend");
        world.StepFor(1);
        EXPECT_EQ(fields(Body()), row.fields);
        // Decoded, this is "Hello - (1.0.0) (Test OS 1)": the form adds the version and the system
        // to the player's text.
        EXPECT_THAT(Body(), testing::EndsWith("&reason=Hello%20-%20%281.0.0%29%20%28Test%20OS%201%29"));
        EXPECT_EQ(Answer(),
                  Terms::Text(row.type == ContactUsType::IngameProfile ? "contactus_send_injury_success"
                                                                       : "contactus_send_success"));
        EXPECT_FALSE(IsOpen(ui::PopupType::ContactUs));
    }
}

TEST_F(ContactTest, AMessageThatDidNotArriveKeepsItsText) {
    harness::ExpectError("contact:1");
    // A refusal, an answer without a result and one that is not JSON must all count as failures; a
    // missing result must not pass for 0.
    for (const char* answer : {R"({"result":3})", "{}", "no json"}) {
        SCOPED_TRACE(answer);
        Show(Category::Game, ContactUsType::Shop, answer);
        // Set replaces the text. The popup of the round before is still open, and Type would add
        // to what a field holds.
        Find("_inputContent").Get<engine::InputField>()->Set("A long story");
        Press("_buttonSend");
        EXPECT_EQ(Answer(), Terms::Text("contactus_send_failed"));
        // The loading cover has to go after a failure as well, so that the player can try again.
        EXPECT_FALSE(Popups().IsShowLoadingUI());
        EXPECT_TRUE(IsOpen(ui::PopupType::ContactUs));
        EXPECT_EQ(Find("_inputContent").Get<engine::InputField>()->Get(), "A long story");
        EXPECT_TRUE(CanSend());
    }
}

TEST_F(ContactTest, ThePlayerChoosesAReason) {
    Show(Category::Other, ContactUsType::IngameProfile);
    EXPECT_EQ(TextOf("_categoryName"), Terms::Text("contact_report_type1"));
    Press("_buttonCategory");
    EXPECT_TRUE(ShowsText(Terms::Text("contact_report_type4")));
    EXPECT_FALSE(ShowsText(Terms::Text("contactus_category_billing")));

    const auto popup = Popups().Find<ContactUsPopup_KRV>();
    const auto toggles = popup->GetObject().GetAllBelow<engine::Toggle>(true);
    // The category's number serves as the index here, so the toggles must lie in the order of the
    // enum. With too few of them, at() throws.
    toggles.at(size_t(Category::WrongNick))->Set(true);
    EXPECT_EQ(TextOf("_categoryName"), Terms::Text("contact_report_type2"));
    EXPECT_FALSE(Shows("_goCategoryDropDown"));

    // In the second round the last reason is chosen already, and tapping it must still close the
    // list.
    for (const char* time : {"first", "again"}) {
        SCOPED_TRACE(time);
        Press("_buttonCategory");
        world.StepFor(0.1);        // until the list lies in its place
        Press("_toggleCategory");  // the last one
        EXPECT_EQ(TextOf("_categoryName"), Terms::Text("contact_report_type5"));
        EXPECT_FALSE(Shows("_goCategoryDropDown"));
    }
}

TEST_F(ContactTest, APictureGoesAlongOnceItMayBeSeen) {
    gallery.picture = engine::Picture(8, 8);
    Show(Category::Game, ContactUsType::Shop);
    // The label before any choice. Without the permission the button must leave it as it is.
    const std::string none = TextOf("_imageName");
    Press("_buttonImage");
    world.StepFor(0.1);
    EXPECT_EQ(TextOf("_imageName"), none);

    permissions.granted[engine::Permissions::Kind::Pictures] = true;
    Press("_buttonImage");
    world.StepFor(0.1);
    EXPECT_THAT(TextOf("_imageName"), testing::EndsWith(".png"));
    EXPECT_FALSE(Popups().IsShowLoadingUI());

    Type("Look", "_inputContent");
    Press("_buttonSend");
    std::vector<std::string> parts;
    const std::string body = Body();
    // The searched text is eight characters long, so the name starts at + 8 and runs to the next
    // quote. Moving on by one keeps the search from finding the same place again. A filename does
    // not match, because its name does not directly follow the semicolon and space.
    for (size_t at = 0; (at = body.find("; name=\"", at)) != body.npos;)
        parts.push_back(body.substr(at + 8, body.find('"', at + 8) - at - 8)), ++at;
    EXPECT_THAT(parts, ElementsAre("p", "type", "email", "category", "reason", "my_userNo", "target_userNo",
                                   "loginSessionKey", "image"));
    // The chosen file is called .png, but the bytes sent begin as a JPEG does.
    EXPECT_THAT(body, testing::HasSubstr("\xFF\xD8\xFF")) << "a JPEG";
}

// Counts the processor time of the calling thread alone, so sleeping, other threads and a busy
// machine do not add to it.
double SecondsOfThisThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + 1e-9 * double(time.tv_nsec);
}

// Phones take photos of 17 million pixels and more. At a table, a client that stands still costs the turn.
TEST_F(ContactTest, ALargePhotoGoesAlongAndHoldsUpNoFrame) {
    // The heavy work must run on other threads here; on this one it would count towards the
    // longest step.
    engine::KeepBackgroundOnMain(false);
    const engine::TempFolder folder;
    gallery.file = folder.Path() / "photo.jpg";
    engine::WriteFile(gallery.file, engine::Picture(5000, 3400).EncodeJpeg());
    permissions.granted[engine::Permissions::Kind::Pictures] = true;
    Show(Category::Game, ContactUsType::Shop);
    Type("Look", "_inputContent");

    double longest = 0;
    // Keeps the longest single step, since one slow frame is what the player would notice, not the
    // sum.
    const auto take = [&](const std::function<void()>& step) {
        const double start = SecondsOfThisThread();
        step();
        longest = std::max(longest, SecondsOfThisThread() - start);
    };
    take([&] { Press("_buttonImage"); });
    // Gives the work at least 30 seconds, 6000 rounds of 5 ms, and stops as soon as the name
    // appears. Step(0) runs frames without moving the world's clock.
    for (int i = 0; i < 6000 && TextOf("_imageName") != "photo.jpg"; ++i) {
        take([&] { world.Step(0); });
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    EXPECT_EQ(TextOf("_imageName"), "photo.jpg");
    take([&] { Press("_buttonSend"); });
    EXPECT_LT(longest, 0.5);

    const std::string body = Body();
    // If there is no JPEG, find returns npos and substr would throw. The limit turns that into an
    // empty string, and the test then ends at the ASSERT.
    const auto sent = engine::Picture::Decode(body.substr(std::min(body.find("\xFF\xD8\xFF"), body.size())));
    ASSERT_TRUE(sent);
    // The width comes down from 5000 to 2048, and the height in proportion: 3400 * 2048 / 5000 =
    // 1392.64, cut to 1392.
    EXPECT_EQ(sent->Width(), 2048);
    EXPECT_EQ(sent->Height(), 1392);
}

TEST_F(ContactTest, ThePlainerFormWantsAnAddressToAnswerTo) {
    http.Answer("", R"({"result":0})");
    // ContactUsCategory, without the _KRV, selects the plainer form.
    ui::ShowContactUsPopup(ContactUsCategory::Feedback, ContactUsType::Login, "", 0);
    world.StepFor(1);
    Type("An idea", "_inputContent");
    EXPECT_FALSE(CanSend());
    Type("me", "_inputEmail");
    EXPECT_TRUE(Shows("_textErrorEmail"));
    EXPECT_FALSE(CanSend());
    Type("@home.test", "_inputEmail");
    EXPECT_FALSE(Shows("_textErrorEmail"));
    Press("_buttonSend");
    // Unlike the other form, this one adds no version or system after the text.
    EXPECT_EQ(Body(), "p=7&email=me%40home.test&category=4&reason=An%20idea");
}

}  // namespace
}  // namespace lobby
