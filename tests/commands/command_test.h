/*
 * The fixture for tests of commands, with both ends of the link in one process. Packets to the
 * client skip the socket: Arrive writes them as the server would and hands the bytes to the
 * dispatcher. Requests from the client do travel over a local connection to a LinkServer, whose
 * Listener notes their names and keeps the last one's bytes. Sent collects those names and Last
 * reads the bytes, in that order. The fixture is also the popup host and the login's steps, and
 * writes what is asked of it into story.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/login_steps.h"
#include "app/process_role.h"
#include "commands/command_manager.h"
#include "commands/host/client_host.h"
#include "commands/pc_windows.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/encoding.h"
#include "engine/http/scripted_http.h"
#include "engine/platform/scripted.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "net/packets/core/wire.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/network_manager.h"
#include "net/transport/aes256_cbc.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_terms.h"
#include "sandbox/link/link_server.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace commands {

using namespace packets;
using testing::ElementsAre;
using testing::IsEmpty;
using Names = std::vector<std::string>;

// A packet with these members: With(&P_Edit_NickName_RES::nick_name, "Bob").
template <class P, class Member, class... More>
P With(Member P::*member, std::type_identity_t<Member> value, More... more) {
    P packet;
    // The rest of the list is built first and replaces the whole packet, so this member has to be
    // set afterwards. If a member is given twice, the first value stays.
    if constexpr (sizeof...(More) > 0) packet = With(more...);
    packet.*member = std::move(value);
    return packet;
}

// A phone in the lobby, with a link to a lobby server that only listens. What the server would answer is
// received as bytes, and its command runs in the next frame.
class CommandTest : public testing::Test,
                    protected engine::TestScreen,
                    private ui::PopupHost,
                    protected app::LoginSteps {
protected:
    CommandTest() {
        engine::SetLogWritten(false);
        // Set before the instances below are fetched, so that what they look up in the data folder
        // is found in this test's own.
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        app::ProcessRole::Set(session::Role::phone);
        // The host and the login's steps are in place before the controller is built and the
        // managers are fetched.
        ui::SetPopupHost(this);
        app::LoginSteps::SetCurrent(this);
        engine::Layouts::Build<ui::PopupController>(canvas);
        ClientHost::Instance();
        CommandManager::Instance();
    }
    ~CommandTest() override {
        // The world ends while the host and the login's steps can still be called. After that the
        // global pointers to this object are cleared, as they would outlive it.
        world.Quit();
        PcWindows::SetOfLobby(nullptr);
        app::LoginSteps::SetCurrent(nullptr);
        ui::SetPopupHost(nullptr);
    }

    // Brings the packet to the dispatcher without running its command, so a test can let several
    // arrive before one Frame. Receive does both.
    template <class P>
    void Arrive(P packet, int64 gc_key = session::kLobby) {
        OtherEnd sender(packet);
        transport::ByteList bytes;
        // Packets with a key other than the lobby's are written in the relayed form, which carries
        // that key.
        gc_key == session::kLobby ? sender.write(bytes, nullptr) : sender.relay_write(gc_key, bytes, nullptr);
        Network().dispatcher.Dispatch(gc_key, packet.high, packet.low,
                                      transport::PacketObject::Received(bytes, nullptr));
    }
    template <class P>
    void Receive(const P& packet, int64 gc_key = session::kLobby) {
        Arrive(packet, gc_key);
        Frame();
    }
    void Frame() { world.Step(1 / 60.); }

    // The requests that the server got since the last call.
    Names Sent() {
        // Connecting clears story, so a test that needs its earlier entries has to connect or read
        // them first.
        if (!server_) Connect();
        // The last one says that all others have come.
        Network().Write(session::kLobby, P_App_Front_REQ());
        while (requests_.empty() || requests_.back() != "App_Front_REQ") Poll();
        // The marker was sent by this method and not by the code under test, so it isn't reported.
        requests_.pop_back();
        return std::exchange(requests_, {});
    }
    // Reads the bytes of the latest request as a P. At least one request must have come, and it
    // must be a P, since neither is checked here. Sent doesn't clear it, so after an empty Sent
    // this is still the older request.
    template <class P>
    P Last() const {
        P request;
        OtherEnd(request).read(*last_);
        return request;
    }
    void Connect() {
        ASSERT_TRUE(Network().Initialize(KeyText(32), KeyText(16)));
        server_.emplace(io_, LinkSetup());
        // The server chose its port by itself. Both ends have to report the link before a test
        // goes on: the client through its manager, the server by making a Listener.
        Network().Connect("127.0.0.1", server_->port(), false);
        while (!Network().IsLsConnected() || !linked_) Poll();
        // What the login noted while connecting is no part of the test.
        story.clear();
    }

    // At the account platform, which knows these consents.
    void SignIn(const std::string& consents) {
        // The answer has to be ready before the terms are agreed to below, because they are asked
        // for at that moment.
        http.Answer("/DeviceTermsInfo", consents);
        orvane::OV::Instance().IsInitialized = true;
        orvane::OV::CreateUserInfo(orvane::Platform::Guest, {.PID = "player-1"});
        orvane::OVTerms::SetTermsAgree();  // the terms page answers at once
        Account().playfabID = "player-1";
    }

    session::NetworkManager& Network() { return *session::NetworkManager::Instance(); }
    ui::PopupManager& Popups() { return *ui::PopupManager::Instance(); }
    app::AccountManager& Account() { return *app::AccountManager::Instance(); }
    app::DataManager& Data() { return *app::DataManager::Instance(); }
    // The text of the box that is open, after pressing its button.
    std::string Answer(const std::string& button = "btn_single") {
        // A second passes before the box is looked for and another after the press, so that it can
        // open and close. Without a box nothing is pressed and the answer is "no box", which lets
        // a test expect silence.
        world.StepFor(1);
        const std::string text = Shows("_text_contents") ? TextOf("_text_contents") : "no box";
        if (text != "no box") Press(button);
        world.StepFor(1);
        return text;
    }

    // What is asked of the login, and what a test notes down beside it.
    Names story;
    Names Story() { return std::exchange(story, {}); }
    // What HasIntro and Scene answer; a test may change either before it acts.
    bool intro = true;
    ui::SceneType scene = ui::SceneType::Lobby;

    engine::TempFolder folder;
    engine::ScriptedHttp http;
    engine::ScriptedDevice device;
    engine::ScriptedWebView web_view;

private:
    // Made by the server for the client that connects, and its construction is the sign that
    // Connect waits for.
    struct Listener : sandbox::Client {
        explicit Listener(CommandTest& test_) : test(test_) { test.linked_ = true; }
        void OnPacket(const sandbox::Packet& packet) override {
            test.requests_.push_back(EntryName(Pid(packet.segment, packet.offset), true));
            // The marker of Sent is left out, so that Last still finds the request before it.
            if (test.requests_.back() != "App_Front_REQ") test.last_ = packet.data;
        }
        CommandTest& test;
    };

    ui::SceneType Scene() const override { return scene; }
    void SetState(app::LoginState state) override { story.push_back(ToText(state)); }
    void CheckWhiteList(int32_t maintenance) override {
        story.push_back("maintenance " + std::to_string(maintenance));
    }
    void GoToIntro() override { story.push_back("intro"); }
    bool HasIntro() const override { return intro; }
    void ShowSignIn() override { story.push_back("sign in"); }
    void SetLoginStepText(const std::string& text) override { story.push_back("text '" + text + "'"); }
    void LoginProcess(const std::string& player, const std::string&, app::AccountType) override {
        story.push_back("login " + player);
    }
    void SendRegisterAccount(const std::string& player, app::AccountType, const std::string&,
                             const std::string&) override {
        story.push_back("register " + player);
    }

    // As the account platform's SDK hands them out.
    static std::string KeyText(size_t size) { return engine::ToBase64(std::string(size * 2, '7')); }
    // These keys must equal the ones that Connect gives to the client. KeyText(32) encodes 64
    // digits "7", which read as hexadecimal are 32 bytes of 0x77.
    sandbox::LinkSetup LinkSetup() {
        return {.aes = std::make_shared<const transport::aes256_cbc>(transport::ByteList(32, 0x77),
                                                                     transport::ByteList(16, 0x77)),
                .new_client = [this](sandbox::Link&) { return std::make_unique<Listener>(*this); },
                .after = [](auto, auto) {}};
    }
    // Moves both ends on from a single thread. The server's handlers run only if they are ready,
    // and the client gets a step of no length, so waiting for the network doesn't advance the
    // test's clock.
    void Poll() {
        io_.poll();
        world.Step(0);
        std::this_thread::yield();
    }

    // Declared before the server that uses it, so it is destroyed after it.
    asio::io_context io_;
    std::optional<sandbox::LinkServer> server_;
    bool linked_ = false;
    // Names in order of arrival, up to the next call of Sent.
    Names requests_;
    std::optional<transport::PacketObject> last_;
};

}  // namespace commands
