/*
 * Runs bug reports, a CSV export and a mail against scripted answers and checks what goes out over
 * the wire. The report fixture gives each service an answer chosen by a piece of the URL and fills
 * in the reporter's settings. A test then presses a key, lets the world run for a second and reads
 * the recorded requests by position, so the order of requests is part of what is checked. The mail
 * test uses a real socket on the loopback address instead.
 */
#include <gtest/gtest.h>

#include <asio.hpp>
#include <thread>

#include "app/account/account_manager.h"
#include "devtools/report/csv_exporter.h"
#include "devtools/report/issue_reporter.h"
#include "devtools/report/screen_picture.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/data/json.h"
#include "engine/http/scripted_http.h"
#include "engine/platform/scripted.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace devtools {
namespace {

using engine::HttpRequest;
using engine::Json;
using engine::ScriptedHttp;

class ReportTest : public testing::Test, protected engine::TestScreen {
protected:
    ReportTest() {
        http.Answer("wiki.test/content",
                    R"({"id": "77", "_links": {"base": "https://wiki.test", "webui": "/pages/77"}})");
        http.Answer(
            "child/attachment",
            R"({"results": [{"_links": {"download": "/file"}}], "_links": {"base": "https://wiki.test"}})");
        http.Answer("tracker.test", R"({"key": "KRVP-5"})");
        http.Answer("chat.test", "1");
        http.Answer("address.test", "203.0.113.5");
        reporter = engine::Layouts::Build<IssueReporter>(canvas);
        // One empty setting is enough to stop a report, so all get a value. The key is then
        // overwritten with a text that can be recognised if it turns up in a body.
        for (std::string* setting : {&reporter->id, &reporter->apiKey, &reporter->rootPageId,
                                     &reporter->jiraProject, &reporter->issueType, &reporter->messageContext})
            *setting = "10";
        reporter->apiKey = "the-api-key";
        reporter->wikiUrl = "https://wiki.test/content";
        reporter->jiraUrl = "https://tracker.test/rest/api/latest/issue";
        reporter->teamsWebhookUrl = "https://chat.test/wiki";
        reporter->teamsWebhookUrlJira = "https://chat.test/tracker";
        reporter->addressUrl = "https://address.test";
        // The name holds markup so that a test can tell whether it was escaped on the page. The
        // account manager is shared, so both values outlast the test.
        app::AccountManager::Instance()->userName = "<b>Eve & Co</b>";
        app::AccountManager::Instance()->sessionTicket = "A-TICKET-41";
    }
    // "POST wiki.test/content"
    std::vector<std::string> Calls() const {
        std::vector<std::string> calls;
        for (const HttpRequest& request : http.Requests())
            calls.push_back(request.method + " " + request.url.substr(std::string_view("https://").size()));
        return calls;
    }
    // Joins the bodies only. A secret in a URL or in the sign-in of a request would not be found
    // here.
    std::string AllSent() const {
        std::string all;
        for (const HttpRequest& request : http.Requests()) all += request.body;
        return all;
    }

    ScriptedHttp http;
    engine::ScriptedDevice device;
    engine::Ref<IssueReporter> reporter;
};

TEST_F(ReportTest, FilesAPageWithPictureAndLogs) {
    // Written before the key is pressed, so that the lines are in the logs that get attached. The
    // level stands beside the token to show that only the secret part is taken out.
    engine::LogInfo("Cmd_P_LOGIN_RES: ticket A-TICKET-41, {{\"token\": \"abcdef\", \"level\": 3}}");
    engine::LogInfo("Authorization: Basic Zm9vOmJhcg==");
    Press("wiki");
    world.StepFor(1);
    // Nine calls: the address, the new page, then an upload and a page update for each of three
    // files, and the chat message last.
    const std::vector<std::string> calls{"GET address.test",
                                         "POST wiki.test/content",
                                         "POST wiki.test/content/77/child/attachment",
                                         "PUT wiki.test/content/77",
                                         "POST wiki.test/content/77/child/attachment",
                                         "PUT wiki.test/content/77",
                                         "POST wiki.test/content/77/child/attachment",
                                         "PUT wiki.test/content/77",
                                         "POST chat.test/wiki"};
    // An assertion that ends the test, because the lines below index into the requests.
    ASSERT_EQ(Calls(), calls);
    EXPECT_EQ(TextOf("statusText"), "The report is filed: https://wiki.test/pages/77");

    // Request 7 is the last of the three updates. The page starts at version 1 and each update
    // raises it by one, which gives 4.
    const Json page = engine::ReadJson(http.Requests()[7].body);
    EXPECT_EQ(page["version"]["number"], 4);
    // The setting is the text "10", but the page has to carry it as a number.
    EXPECT_EQ(page["ancestors"][0]["id"], 10);
    const std::string body = page["body"]["storage"]["value"];
    EXPECT_NE(body.find("&lt;b&gt;Eve &amp; Co&lt;/b&gt;"), body.npos);
    // The quote before LogFile.txt keeps it from matching inside NetLogFile.txt.
    for (const char* file : {"CurScene.png", "\"LogFile.txt", "NetLogFile.txt"})
        EXPECT_NE(body.find(file), body.npos) << file;
    EXPECT_EQ(body.find("<b>Eve"), body.npos);
    const HttpRequest& message = http.Requests().back();
    // The wiki's sign-in must not go along to the chat service.
    EXPECT_TRUE(message.user.empty());
    for (const char* label : {"ScreenShot :", "LogFile :", "NetLogFile :", "WikiPage :"})
        EXPECT_NE(message.body.find(label), std::string::npos) << label;

    // Finding the level first proves that the log text was sent at all; without it, the search for
    // secrets would also pass on empty logs.
    const std::string sent = AllSent();
    EXPECT_NE(sent.find("\"level\": 3"), sent.npos);
    for (const char* secret : {"A-TICKET-41", "abcdef", "Zm9vOmJhcg", "the-api-key"})
        EXPECT_EQ(sent.find(secret), sent.npos) << secret;
}

TEST_F(ReportTest, FilesAnIssueThatHoldsTheLogs) {
    Press("tracker");
    world.StepFor(1);
    // One call more than for a page: number 8 files the issue and number 9 tells the chat.
    ASSERT_EQ(Calls().size(), 10u);
    const Json issue = engine::ReadJson(http.Requests()[8].body);
    EXPECT_EQ(issue["fields"]["project"]["key"], "10");
    EXPECT_TRUE(issue["fields"]["versions"].is_null());
    const std::string environment = issue["fields"]["environment"];
    EXPECT_NE(environment.find("**NetLogFile :**https://wiki.test/file"), environment.npos);
    const Json card = engine::ReadJson(http.Requests().back().body)["attachments"][0]["content"];
    const std::string text = card["text"], picture = card["images"][0]["url"];
    EXPECT_NE(text.find("https://tracker.test/browse/KRVP-5"), text.npos);
    // This also rules out NetLogFile, which contains the same letters.
    EXPECT_EQ(text.find("LogFile"), text.npos);
    EXPECT_TRUE(picture.starts_with("data:image/png;base64,iVBOR"));
}

TEST(ReportForms, ATextHoldsALink) {
    // Only the texts and the address are given, so the types and the version in the expected JSON
    // must come from defaults. Parsing both sides makes spacing and the order of keys irrelevant.
    const Environment text{
        .content = {{.content = {{.text = "log", .marks = {{.attrs = {"https://wiki.test"}}}}}}}};
    EXPECT_EQ(Json::parse(packets::ToJsonText(text)),
              Json::parse(R"({"type": "doc", "version": 1, "content": [
        {"type": "paragraph", "content": [{"type": "text", "text": "log", "marks": [
            {"type": "link", "attrs": {"href": "https://wiki.test"}}]}]}]})"));
}

TEST_F(ReportTest, SendsNothingWhileASettingIsMissing) {
    // The check comes before the first request, so not even the address is asked for.
    reporter->teamsWebhookUrl.clear();
    Press("wiki");
    world.StepFor(1);
    EXPECT_TRUE(Calls().empty());
    EXPECT_NE(TextOf("statusText").find("lacks teamsWebhookUrl."), std::string::npos);
    // The world isn't stepped again, so this report is still running when it is checked. It also
    // shows that the refused one did not leave the reporter busy.
    Press("tracker");  // which doesn't need it
    EXPECT_TRUE(reporter->IsReporting());
}

TEST_F(ReportTest, IsOneAtATimeAndSaysWhatWentWrong) {
    // While answers are held, the first request stays open and the second press meets a running
    // report.
    http.Hold();
    Press("wiki");
    world.StepFor(1);
    Press("wiki");
    EXPECT_EQ(TextOf("statusText"), "The last report is still on its way.");
    EXPECT_EQ(Calls().size(), 1u);
    // Replaces the fixture's answer for uploads. The report gets through the address and the page,
    // then stops at the first upload: three calls, with no update and no chat message.
    http.Answer("child/attachment", [](const HttpRequest&) { return ScriptedHttp::Status(507); });
    http.Release();
    world.StepFor(1);
    EXPECT_EQ(TextOf("statusText"), "The report isn't complete: HTTP status 507");
    EXPECT_EQ(Calls().size(), 3u);
    EXPECT_FALSE(reporter->IsReporting());
}

TEST_F(ReportTest, ScreenshotsOfOneSecondKeepApart) {
    // Taken straight after each other, so a name made from the time in whole seconds would be the
    // same for both.
    const std::string first = SaveTestScreenshot(), second = SaveTestScreenshot();
    EXPECT_NE(first, second);
    for (const std::string& name : {first, second})
        EXPECT_TRUE(exists(engine::DataFolder() / "TestScreenshot" / name)) << name;
}

class CsvExporterTest : public testing::Test, protected engine::TestScreen {};

TEST_F(CsvExporterTest, WritesTheTableAnewAndMailsNothingWithoutAMailbox) {
    const std::filesystem::path file = engine::DataFolder() / "test.csv";
    // 25 characters against the 9 of the new table: writing over the start without emptying the
    // file would leave a tail.
    engine::WriteFile(file, "an older and longer table");
    engine::Layouts::Build("CsvExporter", canvas);
    world.StepFor(1);
    EXPECT_EQ(engine::ReadFile(file), "a,b\nc,d,e");
    EXPECT_NE(TextOf("statusText").find("Not mailed"), std::string::npos);
    // A comma puts a field in quotes, and quotes inside are doubled. Rows are joined by line
    // breaks, so the last row, a single empty field, leaves just the break before it.
    EXPECT_EQ(CsvExporter::TextOf({{"a,b", "say \"c\""}, {""}}), "\"a,b\",\"say \"\"c\"\"\"\n");
}

// The account's name and password are for a server that has shown its certificate.
TEST(Mail, SaysNothingToAServerWithoutTls) {
    using asio::ip::tcp;
    asio::io_context io;
    // Port 0 lets the system pick a free one, which the mail reads back below. The acceptor
    // listens from here on, so the client can connect before the thread accepts.
    tcp::acceptor acceptor(io, {asio::ip::address_v4::loopback(), 0});
    std::string heard;
    std::thread server([&] {
        tcp::socket client = acceptor.accept();
        // Takes the error when the client hangs up. An exception leaving the thread would end the
        // whole test program.
        std::error_code gone;
        std::string answer = "220 mail.test\r\n", line;
        while (!gone) {
            asio::write(client, asio::buffer(answer), gone);
            // More than one line may arrive at once; length covers just the first, and the rest
            // stays for the next round.
            const size_t length = asio::read_until(client, asio::dynamic_buffer(line), '\n', gone);
            heard += line.substr(0, length);
            line.erase(0, length);
            // Offers a login but no STARTTLS, whatever the client says, so a careless client would
            // go on to send its password.
            answer = "250 AUTH PLAIN LOGIN\r\n";
        }
    });
    std::string error;
    const Mail mail{"127.0.0.1", std::to_string(acceptor.local_endpoint().port()), "account", "password",
                    "tester"};
    // The error is read on this thread right after the queue is drained, so the sending and its
    // callback have to be over by then.
    engine::KeepBackgroundOnMain(true);
    mail.Send([&](const std::string& why) { error = why; });
    engine::DrainMainQueue();
    engine::KeepBackgroundOnMain(false);
    // The server thread writes to heard, so it must have ended before that is read.
    server.join();
    EXPECT_FALSE(error.empty());
    EXPECT_TRUE(heard.starts_with("EHLO"));
    EXPECT_EQ(heard.find("AUTH"), heard.npos) << heard;
}

}  // namespace
}  // namespace devtools
