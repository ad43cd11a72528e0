/*
 * Starts a headless browser as a child process and drives it with JSON messages over two pipes.
 * Call numbers a command, writes it and then alternates between Read, which sorts replies by
 * number, and the meanwhile function, until its reply is there. Ask runs a script in the last
 * opened tab that way, and what looks at or clicks on a page goes through it. Waiting ends with an
 * exception after kPatience, except in Quit, which kills the browser instead.
 */
#include "tests/web_pages/chromium.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>

namespace harness {
namespace {

using engine::Json;
using std::chrono::steady_clock;

constexpr std::chrono::minutes kPatience{2};
constexpr int kCommands = 3, kAnswers = 4;  // as the browser numbers the ends of the pipe
constexpr int kStep = 10;                   // milliseconds

// Runs in the child after fork and never returns: it turns into the browser or exits.
[[noreturn]] void Become(const std::filesystem::path& profile, int commands, int answers) {
    // The kernel kills the browser if the test dies without calling Quit.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    // Makes the child the leader of a new process group, which Quit needs to kill its helpers with
    // it.
    setsid();
    // Out of the way of the numbers that they get.
    commands = fcntl(commands, F_DUPFD, 10);
    answers = fcntl(answers, F_DUPFD, 10);
    // dup2 makes copies that stay open through execlp, unlike the ends from pipe2 with O_CLOEXEC.
    dup2(commands, kCommands);
    dup2(answers, kAnswers);
    const int nowhere = open("/dev/null", O_RDWR);
    for (int stream : {0, 1, 2}) dup2(nowhere, stream);
    const std::string folder = "--user-data-dir=" + profile.string();
    // Its own sandbox refuses to work for root.
    const char* as_root = geteuid() == 0 ? "--no-sandbox" : "--no-first-run";
    execlp("chromium", "chromium", "--headless=new", "--remote-debugging-pipe", folder.c_str(), as_root,
           "--no-first-run", "--disable-gpu", "--disable-dev-shm-usage", "--disable-background-networking",
           "--disable-component-update", "--disable-sync", "--password-store=basic", "about:blank", nullptr);
    // Reached only if the browser couldn't be started. The parent notices when its read meets the
    // end of the pipe.
    _exit(127);
}

}  // namespace

Chromium::Chromium(const std::filesystem::path& profile, std::function<void()> meanwhile)
    : meanwhile_(std::move(meanwhile)) {
    int commands[2], answers[2];
    if (pipe2(commands, O_CLOEXEC) != 0 || pipe2(answers, O_CLOEXEC) != 0)
        throw std::runtime_error("no pipe to the browser");
    process_ = fork();
    if (process_ == 0) Become(profile, commands[0], answers[1]);
    // The parent must give up the child's ends. With its own copy of the writing end open, it
    // would never read an end of file.
    close(commands[0]);
    close(answers[1]);
    commands_ = commands[1];
    answers_ = answers[0];
    // Lets the loop in Read stop when the pipe is empty instead of blocking.
    fcntl(answers_, F_SETFL, O_NONBLOCK);
    // Writing to a browser that has ended then returns an error, which Call turns into an
    // exception, instead of killing the tests.
    signal(SIGPIPE, SIG_IGN);
    // Waits until the browser answers, so a failed start shows here.
    Call("Browser.getVersion", Json::object());
}

void Chromium::Quit() {
    // A second call does nothing, so the destructor may follow an explicit Quit.
    if (process_ == 0) return;
    const std::string text = R"({"id":0,"method":"Browser.close"})";
    // The length includes the closing zero that ends a message. The answer to number 0 is not
    // kept.
    [[maybe_unused]] const auto written = write(commands_, text.c_str(), text.size() + 1);
    const auto end = steady_clock::now() + kPatience;
    while (waitpid(process_, nullptr, WNOHANG) == 0 && steady_clock::now() < end) usleep(kStep * 1000);
    kill(-process_, SIGKILL);  // what it may have left behind
    process_ = 0;
    close(commands_);
    close(answers_);
}

// --- The pipe: JSON texts that end with a zero

void Chromium::Read() {
    pollfd ready{answers_, POLLIN, 0};
    // Waits 10 milliseconds at most, so that the caller can soon run its meanwhile function again.
    poll(&ready, 1, kStep);
    char buffer[64 << 10];
    ssize_t count;
    while ((count = read(answers_, buffer, sizeof buffer)) > 0) received_.append(buffer, size_t(count));
    if (count == 0) throw std::runtime_error("chromium has ended, or isn't installed");
    // A read may bring several messages or a part of one. From "A\0B" it takes A and leaves B
    // until its zero has come.
    for (size_t end; (end = received_.find('\0')) != received_.npos; received_.erase(0, end + 1)) {
        Json message = Json::parse(received_.substr(0, end), nullptr, false);
        // Events carry no id and are dropped here, which is why calls count from 1.
        const int number = message.value("id", 0);
        if (number > 0) replies_[number] = std::move(message);
    }
}

Json Chromium::Call(const std::string& method, Json parameters, const std::string& session) {
    const int number = ++last_call_;
    Json call{{"id", number}, {"method", method}, {"params", std::move(parameters)}};
    if (!session.empty()) call["sessionId"] = session;
    const std::string text = call.dump();
    if (write(commands_, text.c_str(), text.size() + 1) < 0) throw std::runtime_error("chromium has ended");
    for (const auto end = steady_clock::now() + kPatience; steady_clock::now() < end;) {
        Read();
        // A reply that reports an error has no result and comes back as an empty object.
        if (const auto reply = replies_.extract(number))
            return reply.mapped().value("result", Json::object());
        meanwhile_();
    }
    throw std::runtime_error("chromium doesn't answer " + method);
}

// --- Tabs

void Chromium::Open(const std::string& address) {
    Tab tab{Call("Target.createTarget", {{"url", address}}).value("targetId", ""), ""};
    tab.session =
        Call("Target.attachToTarget", {{"targetId", tab.target}, {"flatten", true}}).value("sessionId", "");
    tabs_.push_back(tab);
}

void Chromium::CloseTab() {
    Call("Target.closeTarget", {{"targetId", tabs_.back().target}});
    // The tab opened before it, if there is one, is the one meant from now on.
    tabs_.pop_back();
}

// Empty while the page changes.
std::string Chromium::Ask(const std::string& script) {
    if (tabs_.empty()) throw std::runtime_error("no tab is open");
    const Json reply =
        Call("Runtime.evaluate", {{"expression", "String(" + script + ")"}, {"userGesture", true}},
             tabs_.back().session);
    return reply.value("/result/value"_json_pointer, "");
}

void Chromium::Await(const std::function<bool()>& holds, const std::string& what) {
    for (const auto end = steady_clock::now() + kPatience; steady_clock::now() < end; meanwhile_())
        if (holds()) return;
    throw std::runtime_error("'" + what + "' doesn't come. The page says: " + Ask("document.body.innerText"));
}

bool Chromium::Shows(const std::string& text) {
    // Written as JSON, the text is a valid script string, whatever quotes it holds. While a page
    // loads it may have no body yet.
    return Ask("!!document.body && document.body.innerText.includes(" + Json(text).dump() + ")") == "true";
}

void Chromium::AwaitText(const std::string& text) {
    Await([&] { return Shows(text); }, text);
}

void Chromium::Click(const std::string& id_or_text) {
    // Finds and clicks in one script, so the page can't change in between. Until the element is
    // there it returns false, and Await tries again.
    const std::string script = fmt::format(R"((() => {{
        const all = [...document.querySelectorAll('a, button')];
        const found = all.find(e => e.id == {0} || e.innerText.trim() == {0});
        if (found) found.click();
        return !!found }})())",
                                           Json(id_or_text).dump());
    Await([&] { return Ask(script) == "true"; }, id_or_text);
}

// Doesn't wait for the earlier page; the caller has to look for its text.
void Chromium::Back() { Ask("history.back()"); }

}  // namespace harness
