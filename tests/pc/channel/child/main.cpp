// Stands in for a window or a lobby in the channel's tests.
//
//     link_child window PORT [WORD...]   says its words, echoes each message, and ends with the link
//     link_child lobby PORT              starts two children that hang, and says their ids
//     link_child token FILE              writes its token there, so that a test can speak for it, and hangs
//     link_child exit CODE
//     link_child hang
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <string>
#include <vector>

#include "pc/channel/child_processes.h"
#include "pc/channel/link_client.h"

namespace {

[[noreturn]] void Hang() {
    for (;;) pause();
}

int Talk(uint16_t port, const std::vector<std::string>& words) {
    pc::LinkClient client(port, pc::TakeLaunchToken().value_or(""));
    if (pc::TakeLaunchToken()) return 1;
    bool lost = false;
    client.on_connected = [&] {
        for (const std::string& word : words)
            client.Send({1, {reinterpret_cast<const uint8_t*>(word.data()), word.size()}});
    };
    client.on_message = [&](pc::LinkMessage message) { client.Send(message); };
    client.on_lost = [&] { lost = true; };
    while (!lost) {
        client.Poll();
        usleep(2000);
    }
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    alarm(120);  // a failed test leaves nothing behind for long
    const std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.empty() || words[0] == "--help") {
        std::puts("Stands in for a window in the tests of the PC program's channel. Nobody else needs it.");
        return 0;
    }
    if (words[0] == "hang") Hang();
    if (words[0] == "token") {
        std::ofstream(words.at(1), std::ios::binary) << pc::TakeLaunchToken().value();
        Hang();
    }
    const int number = std::stoi(words.at(1));
    if (words[0] == "exit") return number;
    if (words[0] == "window") return Talk(number, {words.begin() + 2, words.end()});

    pc::ChildProcesses children;
    const auto start = [&] { return std::to_string(children.Start(pc::OwnProgram(), {"hang"})); };
    return Talk(number, {start(), start()});
}
