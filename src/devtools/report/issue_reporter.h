#pragma once

#include <optional>

#include "devtools/frame/developer_tools_contents.h"
#include "devtools/report/report_forms.h"
#include "devtools/report/report_log.h"
#include "engine/http/http.h"
#include "engine/ui/text.h"

namespace devtools {

// Files what a tester sees now: a page of the wiki with the picture, the device's facts and the log, on
// request an issue in the tracker as well, and a message to the chat.
//
// One report at a time. While an address or a key is missing in content/deployment.ini, nothing is sent.
class IssueReporter : public DeveloperToolsContents {
public:
    // --- Of the deployment: the section [reports]
    std::string id, apiKey;  // of the account that files
    std::string wikiUrl, jiraUrl;
    std::string rootPageId;  // the page that reports go below
    std::string jiraProject, issueType;
    std::string teamsWebhookUrl, teamsWebhookUrlJira;
    std::string messageContext;  // of a message card
    std::string addressUrl;      // answers the address that it was asked from

    void ReportWiki();
    void ReportJira();
    bool IsReporting() const { return reporting_.Running(); }

    void OnCreated() override;
    void Initialize() override {}

private:
    struct Report;

    void Begin(bool createJira);
    std::string MissingSettings(bool createJira) const;
    void Tell(const std::string& text);

    engine::Routine StartReport(std::string webhookUrl, bool createJira);
    engine::Routine File(Report& report);
    engine::Routine Attach(Report& report, std::string label, std::string file, std::string markup);
    engine::Routine UpdatePage(Report& report);
    engine::Routine CreateIssue(Report& report);
    engine::Routine SendMessage(const Report& report);
    // These throw when there is no good answer.
    engine::Routine ReqData(std::string url, std::string method, std::string data, bool useAuth,
                            std::string& reply);
    engine::Routine ReqFileUpLoad(std::string url, std::filesystem::path filePath, std::string& reply);
    engine::Routine Get_IP(std::string& address);
    engine::Routine Ask(engine::HttpRequest request, std::string& reply);

    std::filesystem::path CaptureScreen();
    std::filesystem::path MakeLogFile() const;
    std::filesystem::path MakeNetLogFile() const;
    std::string CollectBaseInfo(const Report& report) const;
    std::string CollectBaseInfoMarkDown(const Report& report) const;
    WikiForm WifiInfo(const Report& report) const;
    JiraForm JiraInfo(const Report& report) const;
    std::string Site() const;  // of the tracker

    engine::Ref<engine::Text> statusText;
    engine::RoutineSlot reporting_;
    EXPOSE(IssueReporter, statusText, ReportWiki, ReportJira)
};

}  // namespace devtools
