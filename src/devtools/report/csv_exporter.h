#pragma once

#include "devtools/report/mail.h"
#include "engine/ui/text.h"

namespace devtools {

// Checks that a build can write a table into the player's data folder, and mail it by the mailbox of [mail]
// in content/deployment.ini. It does both as soon as it is shown.
class CsvExporter : public engine::Component {
public:
    using Rows = std::vector<std::vector<std::string>>;

    Mail mail;

    void OnCreated() override;
    void OnFirstRun() override { Start(DoExport("test")); }
    engine::Routine DoExport(std::string fileName);
    // Cells with commas, quotes or line ends stand in quotes. No line end follows the last row.
    static std::string TextOf(const Rows& rows);

private:
    void Tell(const std::string& text);

    engine::Ref<engine::Text> statusText;
    EXPOSE(CsvExporter, statusText, DoExport)
};

}  // namespace devtools
