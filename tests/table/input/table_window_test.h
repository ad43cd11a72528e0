/*
 * Gives the table tests a window with the sample table and a host that records requests instead of
 * sending them. Relay writes each request down twice, as short text and as raw content, and the
 * tests take these out with Sent() and SentOf(). Taking empties the record, so a check sees just
 * what came since the one before.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/ui/testing.h"
#include "net/packets/core/wire.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "tests/net/session/recording_host.h"

namespace table {

// A table window of the PC program, with the sample table. What it sends is written down.
class TableWindowTest : public testing::Test, protected engine::TestScreen {
protected:
    struct Host : session::RecordingHost {
        void Relay(const packets::Packet& request, int64) override {
            using packets::ToText;
            // Stores the written bytes and not the object, so SentOf can read them back as the
            // receiver would and thereby test the wire format too.
            request.WriteContent(contents[packets::Pid(request.high, request.low)].emplace_back());
            if (const auto* p = dynamic_cast<const packets::P_Select_REQ*>(&request))
                sent += fmt::format("{} {} {};", ToText(p->_byte_betActionTy), ToText(p->_uint_btnFlags),
                                    p->_long_betChip);
            else if (const auto* b = dynamic_cast<const packets::P_Buyin_REQ*>(&request))
                sent += fmt::format("{} {};", ToText(b->_byte_buyinTy), b->_long_buyinCurrency);
            else if (const auto* s = dynamic_cast<const packets::P_Show_PCard_Open_REQ*>(&request))
                sent += fmt::format("show {};", fmt::join(s->_openCardValList, " "));
            else
                sent += fmt::format("{}/{};", request.high, request.low);
        }
        std::string sent;
        std::map<uint32_t, std::vector<std::vector<uint8_t>>> contents;  // by the packet's id
    };

    TableWindowTest() {
        // Must come before the table is opened, so that stored settings go to the temporary folder
        // and not to the user's own.
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        host.SetRole(session::Role::table);
        app::ProcessRole::Set(session::Role::table);
        table = OpenSampleTable();
    }
    // Runs in the destructor's body, while the host, the folder and the table still exist.
    ~TableWindowTest() override { world.Quit(); }

    std::string Sent() { return std::exchange(host.sent, {}); }
    template <class Request>
    std::vector<Request> SentOf() {
        std::vector<Request> requests;
        for (const auto& content : std::exchange(host.contents[Request::kPid], {})) {
            size_t index = 0;
            EXPECT_TRUE(packets::OtherEnd(requests.emplace_back()).ReadContent(content, index));
        }
        return requests;
    }
    void Wait(double seconds) { world.StepFor(seconds); }

    engine::TempFolder folder;
    Host host;
    TablePtr table;
};

}  // namespace table
