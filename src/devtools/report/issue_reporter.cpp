/*
 * Files a tester's report as a wiki page with a screenshot and two logs, on request also as an
 * issue, and announces it in a chat. Begin checks the settings and starts StartReport, which runs
 * File step by step on one Report that the steps fill in turn. Each later step needs what an
 * earlier one stored: the page's address for the attachments, their links for the issue, and the
 * issue's key for the chat. Web calls end in Ask, whose exceptions stop the remaining steps and
 * surface in StartReport as the message to the tester.
 */
#include "devtools/report/issue_reporter.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/edition.h"
#include "devtools/system/device_info.h"
#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/json.h"
#include "engine/data/numbers.h"
#include "engine/ui/screen_picture.h"
#include "net/packets/core/json.h"

namespace devtools {

using engine::HttpReply;
using engine::HttpRequest;
using engine::Json;
using engine::Routine;

namespace {

// The tail that Site cuts off jiraUrl to get the address of the site itself.
constexpr std::string_view kIssuePath = "/rest/api/latest/issue";

// For markup. Players choose their names.
std::string Escaped(std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        // The two lists run in parallel: the position of a letter in the first picks its entity in
        // the second. Each letter is looked at once, so the ampersand of an inserted entity isn't
        // escaped again.
        constexpr std::string_view kLetters = "&<>\"'";
        constexpr std::string_view kEntities[] = {"&amp;", "&lt;", "&gt;", "&quot;", "&#39;"};
        const size_t found = kLetters.find(letter);
        found == kLetters.npos ? void(escaped += letter) : void(escaped += kEntities[found]);
    }
    return escaped;
}

// Just the value is escaped. The label goes in as it is, so it has to be a fixed text of the
// program.
std::string Line(std::string_view label, std::string_view value) {
    return fmt::format("<p><b>{} :</b> {}</p>", label, Escaped(value));
}

std::string Link(std::string_view label, const std::string& address) {
    // Quotes are escaped too, so the address can't end the attribute that it stands in.
    const std::string safe = Escaped(address);
    return fmt::format("<p><b>{} :</b> <a href=\"{}\">{}</a></p>", label, safe, safe);
}

// Points to an attachment of the same page by its name, so the name has to match the uploaded
// file's.
std::string PictureMarkup(std::string_view file) {
    return fmt::format("<p><ac:image ac:height=\"500\"><ri:attachment ri:filename=\"{}\"/></ac:image></p>",
                       file);
}

std::string FileMarkup(std::string_view file) {
    std::string guid = engine::ToHex(engine::RandomBytes(16));
    // The 16 bytes give 32 digits. Each position counts the dashes already inserted, which makes
    // groups of 8, 4, 4, 4 and 12.
    for (const size_t at : {8, 13, 18, 23}) guid.insert(at, "-");
    return fmt::format(
        "<ac:structured-macro ac:name =\"view-file\" ac:schema-version=\"1\" ac:macro-id=\"{}\">"
        "<ac:parameter ac:name=\"name\"><ri:attachment ri:filename=\"{}\"/></ac:parameter>"
        "<ac:parameter ac:name=\"height\">250</ac:parameter></ac:structured-macro>",
        guid, file);
}

// A member of an answer, such as "/_links/base".
std::string Answered(const std::string& reply, const char* path) {
    const Json json = engine::ReadJson(reply);
    const Json::json_pointer pointer(path);
    // Text that isn't JSON and a missing member end alike, in an exception that stops the report.
    if (json.is_discarded() || !json.contains(pointer))
        throw std::runtime_error(fmt::format("the answer has no {}", path));
    const Json& value = json.at(pointer);
    // A string comes without its quotes, so an id of "123" and one of 123 both give 123.
    return value.is_string() ? value.get<std::string>() : engine::JsonText(value);
}

// Each of a report's files takes the place of the last one.
std::filesystem::path WriteAnew(const char* name, const std::string& content) {
    const std::filesystem::path file = engine::DataFolder() / name;
    // If the writing fails, no file is left. The upload then throws instead of sending the file of
    // an earlier report.
    std::filesystem::remove(file);
    engine::WriteFile(file, content, engine::Access::OnlyUser);
    return file;
}

}  // namespace

// Lives in the frame of StartReport, which awaits the steps, so they can hold it by reference
// across their waits.
struct IssueReporter::Report {
    std::string webhook;
    bool createJira = false;
    std::string time, address;  // when, and from where
    // Kept whole, since each update sends the complete page again.
    WikiForm page;
    std::string page_address, page_link;
    std::string chat, tracker;  // the two texts with the attachments' links
    std::filesystem::path picture;
};

void IssueReporter::OnCreated() {
    DeveloperToolsContents::OnCreated();
    // The keys are those of [reports]. A new setting that a report can't do without also needs a
    // row in MissingSettings.
    for (const auto& [key, setting] : std::initializer_list<std::pair<const char*, std::string*>>{
             {"id", &id},
             {"apiKey", &apiKey},
             {"wikiUrl", &wikiUrl},
             {"jiraUrl", &jiraUrl},
             {"rootPageId", &rootPageId},
             {"jiraProject", &jiraProject},
             {"issueType", &issueType},
             {"teamsWebhookUrl", &teamsWebhookUrl},
             {"teamsWebhookUrlJira", &teamsWebhookUrlJira},
             {"messageContext", &messageContext},
             {"addressUrl", &addressUrl}})
        *setting = app::DeploymentSetting("reports", key);
}

void IssueReporter::ReportWiki() { Begin(false); }
void IssueReporter::ReportJira() { Begin(true); }

void IssueReporter::Begin(bool createJira) {
    // Reports write their files under the same names in the data folder, so two at once would
    // overwrite each other's.
    if (IsReporting()) return Tell("The last report is still on its way.");
    const std::string missing = MissingSettings(createJira);
    if (!missing.empty())
        return Tell("Nothing was sent. [reports] in content/deployment.ini lacks " + missing + ".");
    Tell("The report is on its way.");
    reporting_.Restart(*this, StartReport(createJira ? teamsWebhookUrlJira : teamsWebhookUrl, createJira));
}

std::string IssueReporter::MissingSettings(bool createJira) const {
    struct Need {
        const char* key;
        const std::string& value;
        bool wiki, jira;
    };
    std::string missing;
    // The two flags say which kind of report needs the setting. An issue also needs those of the
    // wiki, since the page is made in either case. With the first two empty the result is "id,
    // apiKey".
    for (const Need& need : {Need{"id", id, true, true},
                             {"apiKey", apiKey, true, true},
                             {"wikiUrl", wikiUrl, true, true},
                             {"rootPageId", rootPageId, true, true},
                             {"addressUrl", addressUrl, true, true},
                             {"messageContext", messageContext, true, false},
                             {"teamsWebhookUrl", teamsWebhookUrl, true, false},
                             {"jiraUrl", jiraUrl, false, true},
                             {"jiraProject", jiraProject, false, true},
                             {"issueType", issueType, false, true},
                             {"teamsWebhookUrlJira", teamsWebhookUrlJira, false, true}})
        if ((createJira ? need.jira : need.wiki) && need.value.empty())
            missing += (missing.empty() ? "" : ", ") + std::string(need.key);
    return missing;
}

void IssueReporter::Tell(const std::string& text) {
    statusText->Set(text);
    engine::LogInfo("Issue reporter: {}", text);
}

// --- The report

Routine IssueReporter::StartReport(std::string webhookUrl, bool createJira) {
    Report report{.webhook = std::move(webhookUrl), .createJira = createJira};
    std::string failure;
    try {
        co_await File(report);
    } catch (const std::exception& error) {
        // What was sent before the failure stays: a page that was already made isn't taken back.
        failure = error.what();
    }
    // The failure text reaches the screen and the log, so it goes through CoverSecrets with the
    // key first.
    Tell(failure.empty() ? "The report is filed: " + report.page_link
                         : "The report isn't complete: " + CoverSecrets(failure, {apiKey}));
}

Routine IssueReporter::File(Report& report) {
    const engine::UtcTime now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    report.time = engine::DateText(engine::ToLocal(now), "yyyyMMdd_HHmmss");
    // First of all, since what the tester means may be gone in a moment.
    report.picture = CaptureScreen();
    // Has to come before WifiInfo, which writes the address into the page.
    co_await Get_IP(report.address);

    report.page = WifiInfo(report);
    std::string created;
    co_await ReqData(wikiUrl, "POST", packets::ToJsonText(report.page), true, created);
    // Two addresses of one page: this one takes the updates and attachments, page_link is the one
    // for people to open.
    report.page_address = wikiUrl + "/" + Answered(created, "/id");
    report.page_link = Answered(created, "/_links/base") + Answered(created, "/_links/webui");
    const auto account = app::AccountManager::Instance();
    report.chat = Line("PlayfabID", account->playfabID) + Line("UserName", account->userName);

    // Each call updates the page by itself, so a failure halfway leaves it with the pieces
    // attached until then.
    co_await Attach(report, "ScreenShot", report.picture, PictureMarkup("CurScene.png"));
    co_await Attach(report, "LogFile", MakeLogFile(), FileMarkup("LogFile.txt"));
    co_await Attach(report, "NetLogFile", MakeNetLogFile(), FileMarkup("NetLogFile.txt"));
    // Comes after the attachments because the issue carries their links, and before the message
    // because that links to the issue.
    if (report.createJira) co_await CreateIssue(report);
    co_await SendMessage(report);
}

// The links of the logs go to the chat only where there is no issue to hold them.
Routine IssueReporter::Attach(Report& report, std::string label, std::string file, std::string markup) {
    std::string reply;
    // Uploaded before the page is updated, since the added markup refers to the attachment by
    // name.
    co_await ReqFileUpLoad(report.page_address + "/child/attachment", file, reply);
    const std::string link = Answered(reply, "/_links/base") + Answered(reply, "/results/0/_links/download");
    if (label == "ScreenShot" || !report.createJira) report.chat += Link(label, link);
    report.tracker += fmt::format("**{} :**{}\n", label, link);
    report.page.body.storage.value += markup;
    co_await UpdatePage(report);
}

Routine IssueReporter::UpdatePage(Report& report) {
    // The wiki accepts an update only with the next version number, so the count rises before each
    // PUT. Three attachments raise it by three.
    ++report.page.version.number;
    std::string unread;
    // The answer isn't needed, as a failed call has already thrown.
    co_await ReqData(report.page_address, "PUT", packets::ToJsonText(report.page), true, unread);
}

Routine IssueReporter::CreateIssue(Report& report) {
    std::string reply;
    co_await ReqData(jiraUrl, "POST", packets::ToJsonText(JiraInfo(report)), true, reply);
    // The device's name goes in front of the lines gathered so far and the issue's link behind
    // them. A key of ABC-12 gives an address that ends in /browse/ABC-12.
    report.chat = Line("deviceName", DeviceInfo::Read().deviceName) + report.chat +
                  Link("JiraPage", Site() + "/browse/" + Answered(reply, "/key"));
}

Routine IssueReporter::SendMessage(const Report& report) {
    TeamsWebhookForm card{.context = messageContext, .text = report.chat};
    card.title = fmt::format("Project_{}_{}", app::GetEdition().ProjectName,
                             report.createJira ? "Jira_Ticket" : "Issue");
    std::string body;
    // With an issue the message is a card that carries the screenshot itself as base64 text.
    // Without one it is the plain form, with the link to the wiki page added.
    if (report.createJira) {
        const std::string picture = engine::ToBase64(engine::ReadFile(report.picture).value_or(""));
        const Json content = {{"title", card.title},
                              {"text", card.text},
                              {"images", Json::array({{{"url", "data:image/png;base64," + picture}}})}};
        const Json attachment = {{"contentType", "application/vnd.microsoft.card.hero"},
                                 {"content", content}};
        body = engine::JsonText({{"type", "message"}, {"attachments", Json::array({attachment})}}, 2);
    } else {
        card.text += Link("WikiPage", report.page_link);
        body = packets::ToJsonText(card);
    }
    std::string reply;
    co_await ReqData(report.webhook, "POST", body, false, reply);
    // A call can succeed while the chat still refuses the message, so the body is compared too.
    // Just a "1" counts as delivered.
    if (reply != "1") throw std::runtime_error("the chat answers " + reply);
}

// --- Web calls

Routine IssueReporter::ReqData(std::string url, std::string method, std::string data, bool useAuth,
                               std::string& reply) {
    // The texts come by value, because the routine outlasts the expressions that they were made
    // from. The reply is a reference into the awaiting routine, which stays alive until this one
    // ends.
    HttpRequest request{.method = std::move(method),
                        .url = std::move(url),
                        .headers = {{"Content-Type", "application/json"}, {"Accept", "application/json"}},
                        .body = std::move(data)};
    // Left out for the chat, whose webhook is addressed by its URL and gets neither the id nor the
    // key.
    if (useAuth) std::tie(request.user, request.password) = std::tie(id, apiKey);
    co_await Ask(std::move(request), reply);
}

Routine IssueReporter::ReqFileUpLoad(std::string url, std::filesystem::path filePath, std::string& reply) {
    std::optional<std::string> content = engine::ReadFile(filePath);
    // The file was written just before the call, so a failed read is told as a failed write.
    if (!content) throw std::runtime_error(filePath.filename().string() + " couldn't be written");
    const std::vector<HttpRequest::Section> sections{
        {"file", std::move(*content), "application/json", filePath.filename()}};
    HttpRequest request = HttpRequest::Multipart(std::move(url), sections);
    // Atlassian's services refuse an upload of this kind without the token header, as a guard
    // against forged requests.
    request.headers.insert(request.headers.end(),
                           {{"Accept", "application/json"}, {"X-Atlassian-Token", "nocheck"}});
    std::tie(request.user, request.password) = std::tie(id, apiKey);
    co_await Ask(std::move(request), reply);
}

Routine IssueReporter::Get_IP(std::string& address) {
    // The whole body of the answer is taken as the address. A failure here ends the report before
    // a page is made.
    HttpRequest request = HttpRequest::Get(addressUrl);
    request.time_limit = 30;
    co_await Ask(std::move(request), address);
}

Routine IssueReporter::Ask(HttpRequest request, std::string& reply) {
    // Shared with the callback, which may still be called when this routine has been stopped and
    // its frame is gone.
    const auto answer = std::make_shared<std::optional<HttpReply>>();
    engine::TheHttp().Send(std::move(request), [answer](const HttpReply& got) { *answer = got; });
    // Turns the callback into a wait: the routine goes on once the answer is there, whether it is
    // good or bad.
    co_await engine::Until([&answer] { return answer->has_value(); });
    if (!(*answer)->Succeeded()) throw std::runtime_error((*answer)->error);
    reply = std::move((*answer)->body);
}

// --- What goes along

std::filesystem::path IssueReporter::CaptureScreen() {
    // The tool hides itself to stay out of the picture, then returns to the state it was in, which
    // may have been hidden.
    const bool shown = Target().Active();
    ShowTarget(false);
    const std::string picture = engine::ScreenPicture().EncodePng();
    ShowTarget(shown);
    return WriteAnew("CurScene.png", picture);
}

std::filesystem::path IssueReporter::MakeLogFile() const {
    return WriteAnew("LogFile.txt", ReportLog::OfProgram().Text());
}
std::filesystem::path IssueReporter::MakeNetLogFile() const {
    return WriteAnew("NetLogFile.txt", ReportLog::OfProgram().PacketLines());
}

std::string IssueReporter::CollectBaseInfo(const Report& report) const {
    const auto account = app::AccountManager::Instance();
    // The values are escaped because this text becomes the body of the page, where they would
    // otherwise be read as markup.
    return fmt::format(
        "<p><b>Date : {}</b></p><p><b>PlayfabID : {}</b></p><p><b>UserName : {}</b></p><p><b>MyIP : "
        "{}</b></p>"
        "<p></p><p><b>DeviceInfo</b> : \n{}</p>",
        report.time, Escaped(account->playfabID), Escaped(account->userName), Escaped(report.address),
        Escaped(packets::ToJsonText(DeviceInfo::Read())));
}

// The same facts as in CollectBaseInfo, for the issue's environment field, with asterisks for bold
// type.
std::string IssueReporter::CollectBaseInfoMarkDown(const Report& report) const {
    const auto account = app::AccountManager::Instance();
    return fmt::format("*Date : {}*\n*PlayfabID : {}*\n*UserName : {}*\n*MyIP : {}*\n*DeviceInfo* : \n{}",
                       report.time, Escaped(account->playfabID), Escaped(account->userName),
                       Escaped(report.address), engine::JsonText(packets::ToJson(DeviceInfo::Read()), 2));
}

WikiForm IssueReporter::WifiInfo(const Report& report) const {
    WikiForm form;
    // The time to the second keeps the titles of one player's reports apart. The name isn't
    // escaped, as the title travels as a JSON string and not as markup.
    form.title = report.time + "_" + app::AccountManager::Instance()->userName;
    form.body.storage.value = CollectBaseInfo(report);
    // The setting is text and the form takes a number. Text that isn't a number gives 0.
    form.ancestors[0].id = engine::NumberOr0<int32_t>(rootPageId);
    return form;
}

JiraForm IssueReporter::JiraInfo(const Report& report) const {
    JiraForm form;
    form.fields.project.key = jiraProject;
    form.fields.summary = report.time + "_" + app::AccountManager::Instance()->userName + "_제목";
    form.fields.issuetype.id = issueType;
    // Needs the links that Attach has gathered in tracker, so the form can't be built before the
    // uploads.
    form.fields.environment = report.tracker + "\n" + CollectBaseInfoMarkDown(report);
    form.fields.priority.iconUrl = Site() + "/images/icons/priorities/medium.svg";
    return form;
}

// A jiraUrl of the site's address followed by /rest/api/latest/issue gives the site's address
// alone. If that path isn't in it, find returns npos and the whole of jiraUrl comes back.
std::string IssueReporter::Site() const { return jiraUrl.substr(0, jiraUrl.find(kIssuePath)); }

}  // namespace devtools
