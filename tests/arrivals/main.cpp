// arrivals [--pc] [--few] [WORD...]: see README.md.
#include <fmt/format.h>

#include "client/command_line/sight.h"
#include "studio/debug.h"
#include "tests/arrivals/heard.h"
#include "tests/arrivals/moments.h"
#include "tests/arrivals/news.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/log/errors.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/typed_texts.h"
#include "tests/harness/windows/table_windows.h"

namespace {

using arrivals::Heard;
using arrivals::Moment;
using arrivals::News;
using harness::Playthrough;

// A piece of news is watched in about four looks, 0.4 / 0.1, and the moment after the last one in
// about twenty.
constexpr double kMoment = 2, kBetweenNews = 0.4, kUntilHeard = 150, kBetweenLooks = 0.1;  // seconds

// In the lobby's process and in each window's.
template <class Function>
std::string FirstOf(Playthrough& play, Function function) {
    std::string found = function();
    if (!play.IsPc()) return found;
    // Each window is asked even when an answer is already there, because the call stands before
    // the condition. Look depends on it: every process has to keep its own record.
    for (const auto& window : play.Windows().Living())
        if (const std::string there = window->Ask(function); found.empty()) found = there;
    return found;
}

// The empty text is there only to fit FirstOf, which takes functions that answer with one.
std::string LookHere() { return Heard::Here().Look(), std::string(); }
void Look(Playthrough& play) {
    FirstOf(play, [] { return LookHere(); });
}

bool Answers(const std::string& button) {
    const engine::Object* object = client::FindInSight(button);
    return object && client::CanBePressed(*object);
}

// Throws as soon as the player is disturbed. In a moment with pages, news may cover the screen, so
// it is only recorded. Otherwise either nothing may cover the view, if he is just watching, or his
// button must still answer.
void Watch(Playthrough& play, const Moment& moment) {
    Look(play);
    if (moment.pages) return;
    const auto& here = play.Addressed();
    if (moment.button.empty()) {
        const auto covering = [] { return Heard::Here().Covering(); };
        // The question goes to the window he is playing in, or to this process if there is none.
        const std::string cover = here ? here->Ask(covering) : covering();
        if (!cover.empty()) throw std::runtime_error(cover + " covers what he is watching");
        return;
    }
    const auto answers = [](const std::string& button) { return Answers(button); };
    // Checked before the button, which could still answer in a window that is no longer in front.
    if (here && play.Windows().InFront() != here) throw std::runtime_error("another window has come forward");
    if (here ? !here->Ask(answers, moment.button) : !answers(moment.button))
        throw std::runtime_error(moment.button + " doesn't answer");
}

// What waits for the end of the turn opens in the next one's way again, unless he is quick.
void HearAll(Playthrough& play) {
    const auto unseen = [] { return Heard::Here().Unseen(); };
    for (double waited = 0; !FirstOf(play, unseen).empty(); waited += kBetweenLooks) {
        if (waited > kUntilHeard) throw std::runtime_error(FirstOf(play, unseen) + " never comes into sight");
        // Folding and collecting keep the game moving, so that whatever waits for the end of a
        // turn gets its chance to open.
        play.Do("try fold/_actionBtns\ntry collectButton\n");
        play.Wait(kBetweenLooks);
        Look(play);
    }
}

// Plays one round: brings the player to the moment, lets the news arrive while watching him, then
// has him go on and waits until he has seen everything. Anything wrong is thrown and becomes the
// fault that FaultOf answers.
void Try(Playthrough& play, const Moment& moment, const std::vector<News>& news) {
    play.EnterLobby();
    play.Do(moment.way, moment.name, 240);
    // Noted before the first news, so that a later loss can be told from a text that was never
    // there.
    if (moment.types) harness::TypedTexts::Here().Note();
    std::vector<std::string> texts;
    for (const News& one : news)
        if (!one.text.empty()) texts.push_back(one.text);
    // Starts only after the way there, so popups opened on the way don't count as news. The texts
    // are given to this process alone: FirstOf reports what any process still misses, so each
    // window would otherwise have to show them too.
    Heard::Here().Begin(texts);
    if (play.IsPc())
        for (const auto& window : play.Windows().Living()) window->Ask([] { Heard::Here().Begin({}); });
    for (const News& one : news) {
        play.Scenario(one.lines);
        for (double waited = 0; waited < kBetweenNews; waited += kBetweenLooks) {
            play.Wait(kBetweenLooks);
            Watch(play, moment);
        }
    }
    for (double waited = 0; waited < kMoment; waited += kBetweenLooks) {
        play.Wait(kBetweenLooks);
        Watch(play, moment);
    }
    // Here news may lie over the button, so it is read and closed before he presses it. In the
    // other moments he acts first, with the news still waiting.
    if (moment.pages) {
        HearAll(play);
        Heard::Here().Close();
        play.Wait(1);
    }
    // Asked before he goes on, since his next press may close the field he typed in.
    if (const std::string lost = harness::TypedTexts::Here().TakeLost(); !lost.empty())
        throw std::runtime_error("the text is lost: " + lost);
    harness::TypedTexts::Here().Forget();
    play.Do(moment.act, moment.name, 2);
    HearAll(play);
}

// What is known to show something comes alone. The rest shares its plays, unless a word asks for it.
std::vector<std::vector<News>> Rounds(bool few, const std::vector<std::string>& words) {
    // Without --few, what is left to share goes in groups: thirty such pieces would make plays of
    // 12, 12 and 6.
    constexpr size_t kInOnePlay = 12;
    const auto is_named = [&](const News& news) {
        return std::ranges::any_of(
            words, [&](const std::string& word) { return news.name.find(word) != std::string::npos; });
    };
    // Starts with one empty group, so that back() is valid from the first piece on.
    std::vector<std::vector<News>> rounds, shared(1);
    for (const News& news : arrivals::AllNews()) {
        // With --few only the common news is kept, and all of it goes into a single play, whatever
        // its number.
        if (few && !news.common) continue;
        if (!few && (news.written || is_named(news))) {
            rounds.push_back({news});
            continue;
        }
        if (!few && shared.back().size() == kInOnePlay) shared.emplace_back();
        shared.back().push_back(news);
    }
    // Only the first group can be empty, as a new one is opened just before it gets a piece. The
    // shared plays come after those of a single piece.
    if (!shared.back().empty()) rounds.insert(rounds.end(), shared.begin(), shared.end());
    return rounds;
}

std::string NameOf(const std::vector<News>& news) {
    std::vector<std::string> names;
    for (const News& one : news) names.push_back(one.name);
    return fmt::format("{}", fmt::join(names, ", "));
}

// Answers what goes wrong, or nothing.
std::string FaultOf(const Moment& moment, const std::vector<News>& news, bool pc) {
    std::string fault;
    // Keeps the first error logged, as later ones are often its consequences. The callback writes
    // to fault, which is declared first so that it outlives the watch.
    const harness::ErrorWatch watch([&fault](const std::string& text) {
        if (fault.empty()) fault = text;
    });
    harness::AllowError("[Cmd_P_Select_RES] ErrorCode(not_match_table_state)");
    Playthrough play(fmt::format("{}arrivals", pc ? "pc-" : ""), 7,
                     pc ? harness::Device::kPc : harness::Device::kPhone);
    try {
        Try(play, moment, news);
    } catch (const std::exception& error) {
        // What stopped the play replaces an error logged before it. The picture is taken at once,
        // while the screen still shows the trouble.
        fault = error.what();
        const std::string name = fmt::format("{} - {}", moment.name, news.front().name);
        pc ? play.ShotOfDesktop(name) : play.Shot(name);
    }
    return fault;
}

}  // namespace

int main(int count, char** arguments) {
    harness::become_window(count, arguments);
    std::vector<std::string> words(arguments + 1, arguments + count);
    // Takes the option out of the words as well, so that those left are only names to look for.
    const auto take = [&words](const char* option) { return std::erase(words, option) > 0; };
    const bool pc = take("--pc"), few = take("--few");
    studio::QNDebug::showLog = take("--verbose");
    const auto wanted = [&words](const std::string& name) {
        return words.empty() || std::ranges::any_of(words, [&](const std::string& word) {
                   return name.find(word) != std::string::npos;
               });
    };

    // Made once for all moments, so that each of them meets the same news in the same groups.
    const auto rounds = Rounds(few, words);
    int tried = 0, failed = 0;
    for (const Moment& moment : arrivals::AllMoments(pc)) {
        for (const auto& news : rounds) {
            const std::string name = fmt::format("{}: {}", moment.name, NameOf(news));
            // A word may name a moment or a piece of news, since both are in the name. "raise"
            // picks that moment with all its rounds, while "gift" picks the news of that name in
            // every moment.
            if (!wanted(name)) continue;
            ++tried;
            const std::string fault = FaultOf(moment, news, pc);
            if (fault.empty()) continue;
            ++failed;
            fmt::print("FAILED {}: {}\n", name, fault);
            // A full run is long, and output to a pipe would otherwise be held back until the
            // buffer fills.
            std::fflush(stdout);
        }
    }
    fmt::print("{} tried, {} failed\n", tried, failed);
    // A run in which nothing matched the words counts as failed, so a mistyped word can't pass for
    // success.
    return failed == 0 && tried > 0 ? 0 : 1;
}
