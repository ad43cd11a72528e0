/*
 * Writes a small fixed table as a CSV file and then mails it with the settings read in OnCreated.
 * DoExport ends early when the file can't be written or a mail setting is empty; in the second
 * case the file stays. Each outcome goes through Tell to the screen and the log.
 */
#include "devtools/report/csv_exporter.h"

#include "app/config/deployment.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace devtools {

void CsvExporter::OnCreated() {
    Component::OnCreated();
    const auto setting = [](const char* key) { return app::DeploymentSetting("mail", key); };
    mail = {.server = setting("server"),
            .port = setting("port"),
            .account = setting("account"),
            .password = setting("password"),
            .recipient = setting("recipient"),
            .subject = "Test Title",
            .body = "Test Body"};
}

// Takes the name by value, since the routine may go on after the caller's string is gone.
engine::Routine CsvExporter::DoExport(std::string fileName) {
    mail.attachment = engine::DataFolder() / (fileName + ".csv");
    const Rows rows{{"a", "b"}, {"c", "d", "e"}};
    if (!engine::WriteFile(mail.attachment, TextOf(rows))) {
        Tell("The table can't be written.");
        co_return;
    }
    const std::string written = "Written: " + mail.attachment.string() + "\n";
    for (const std::string* needed :
         {&mail.server, &mail.port, &mail.account, &mail.password, &mail.recipient}) {
        if (!needed->empty()) continue;
        Tell(written + "Not mailed: [mail] in content/deployment.ini isn't complete.");
        co_return;
    }
    Tell(written + "The mail is on its way.");
    co_await engine::Seconds(0.5);
    // The answer may come when this component is gone, so the callback tests its Ref first. It
    // holds its own copy of the text because the routine has ended by then.
    mail.Send([self = engine::Ref(this), written](const std::string& error) {
        if (self) self->Tell(written + (error.empty() ? "Mailed." : "Not mailed: " + error));
    });
}

std::string CsvExporter::TextOf(const Rows& rows) {
    std::string text;
    for (const auto& row : rows) {
        // Rows and cells are compared by address, so one with the same content as the first still
        // gets its separator.
        if (&row != &rows.front()) text += '\n';
        for (const std::string& cell : row) {
            if (&cell != &row.front()) text += ',';
            if (cell.find_first_of(",\"\r\n") == cell.npos) {
                text += cell;
                continue;
            }
            // A quote inside the cell is doubled: 5" wide becomes "5"" wide".
            text += '"';
            for (const char letter : cell) text += letter == '"' ? "\"\"" : std::string(1, letter);
            text += '"';
        }
    }
    return text;
}

void CsvExporter::Tell(const std::string& text) {
    statusText->Set(text);
    engine::LogInfo("CSV export: {}", text);
}

}  // namespace devtools
