/*
 * Creates a world's tournaments, carries them through time and forgets them. The first look for a
 * kind goes through Open: Announce creates the editions, CatchUp plays their past in coarse steps,
 * and from then on Tick moves them about once a second. CatchUp and Tick share Advance, so past
 * and present take the same steps. The editions own the tournaments and by_number_ only points at
 * them, so the two must change together.
 */
#include "sandbox/tournament/schedule/schedule.h"

#include "sandbox/server/world.h"
#include "sandbox/tournament/play/floors.h"
#include "sandbox/tournament/schedule/clock_play.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/programme.h"

namespace sandbox {
namespace {

// How long one is remembered after its end, in seconds.
int64_t TimeKept(const TournamentTerms& terms) { return terms.IsSingleTable() ? 300 : 6 * 3600; }

// How far the past reaches at the first look: far enough to find some running and some over.
int64_t PastOf(TournamentTerms::Kind kind) {
    using enum TournamentTerms::Kind;
    return kind == Scheduled ? 3 * 3600 : kind == SitAndGo ? 1200 : 300;
}

// Walks the chances down from a lot of 0 to 999. A lot of 700 leaves 80 after the first 620 and
// falls below zero at the next 250, which gives 3. The chances add up to 999, so only lot 999
// reaches the jackpot.
int DrawMultiple(std::mt19937_64& random, int64_t buy_in) {
    int lot = int(random() % 1000);
    for (const Multiple& multiple : kMultiples)
        if ((lot -= multiple.chance) < 0) return multiple.times;
    return JackpotMultiple(buy_in);
}

}  // namespace

Schedule& Schedule::Of(World& world) {
    Schedule& schedule = world.parts.Get<Schedule>();
    if (!std::exchange(schedule.world_, &world)) schedule.random_.seed(world.seed);
    return schedule;
}

std::vector<Tournament*> Schedule::All(Kind kind) {
    Open(kind);
    std::vector<Tournament*> all;
    for (const auto& [number, tournament] : by_number_)
        if (tournament->terms.kind == kind) all.push_back(tournament);
    return all;
}

// Opens only the scheduled kind, so a number of another kind is found only once that kind has been
// opened.
Tournament* Schedule::Find(int32_t number) {
    Open(Kind::Scheduled);
    const auto found = by_number_.find(number);
    return found == by_number_.end() ? nullptr : found->second;
}

std::vector<Tournament*> Schedule::EnteredBy(const User& user) const {
    std::vector<Tournament*> entered;
    for (const auto& [number, tournament] : by_number_)
        if (tournament->LastEntryOf(user)) entered.push_back(tournament);
    return entered;
}

Tournament& Schedule::Add(const TournamentTerms& terms, int64_t start) {
    Open(terms.kind);
    Edition& edition = Announce({0, 0, {{terms}}}, start, world_->clock.Utc());
    // The series was a temporary and is gone by now. Clearing the pointer keeps Tick from
    // following it.
    edition.series = nullptr;
    return *edition.stages.front();
}

void Schedule::Open(Kind kind) {
    if (kind != Kind::Scheduled) Open(Kind::Scheduled);  // they have the first numbers, whoever looks first
    if (std::exchange(opened_[size_t(kind)], true)) return;

    const int64_t now = world_->clock.Utc();
    const auto announce = [&](const Series& series, int64_t start) -> Edition& {
        // An edition whose start is past is created one round before that start, so that CatchUp
        // leads it through sign-up and start.
        const int64_t from = std::min(start - kSecondsOfRound, now);
        Edition& edition = Announce(series, start, from);
        CatchUp(edition, from);
        return edition;
    };
    for (const Series& series : Programme(kind)) announce(series, now + series.first);
    // With every at 3600 and first at 600, ago runs through 3000, 6600 and 10200 for the scheduled
    // kind, whose limit is 10800. These lose their series, since the edition announced above
    // carries it on.
    for (const Series& series : Programme(kind))
        for (int64_t ago = series.every - series.first; ago <= PastOf(kind); ago += series.every)
            announce(series, now - ago).series = nullptr;
    Tick();
}

Schedule::Edition& Schedule::Announce(const Series& series, int64_t start, int64_t now) {
    Edition& edition = editions_.emplace_back(Edition{&series, start, {}});
    std::vector<Tournament*> stages;
    for (auto [terms, after] : series.stages) {
        // The terms are a copy, so the drawn multiple stays with this edition and the next one
        // draws again.
        if (terms.kind == Kind::PickAndGo && !terms.multiple)
            terms.multiple = DrawMultiple(random_, terms.buy_in);
        edition.stages.push_back(std::make_unique<Tournament>(++last_number_, terms, start + after, now));
        stages.push_back(by_number_[last_number_] = edition.stages.back().get());
    }
    for (Tournament* stage : stages) {
        if (stages.size() > 1) stage->stages = stages;
        stage->on_done = [this](Tournament& one, Entry& entry) { Floors::Of(*world_).OnDone(one, entry); };
        stage->on_gone = [this](Tournament& one, Entry& entry) { Floors::Of(*world_).OnGone(one, entry); };
        stage->on_cancelled = TellOfCancellation;
    }
    return edition;
}

void Schedule::CatchUp(Edition& edition, int64_t from) {
    // Fewer rounds than in the present, or the first look would take long.
    const int64_t step = kSecondsOfRound * (edition.stages.front()->terms.IsSingleTable() ? 4 : 3);
    // Begins at the first multiple of step after from and stops short of the present, which is
    // left to Tick. Each utc is a multiple of kSecondsOfRound, so each step plays a round.
    for (int64_t utc = from / step * step + step; utc < world_->clock.Utc(); utc += step)
        Advance(edition, utc);
}

void Schedule::Advance(Edition& edition, int64_t utc) {
    for (const auto& stage : edition.stages) {
        SignUpInhabitants(*world_, *stage, utc);
        stage->AdvanceTo(utc);
        Floors::Of(*world_).Advance(*stage);
        if (utc % kSecondsOfRound == 0) PlayRound(*stage, random_);
    }
}

void Schedule::Tick() {
    using namespace std::chrono_literals;
    const int64_t now = world_->clock.Utc();
    for (auto edition = editions_.begin(); edition != editions_.end();) {
        Advance(*edition, now);
        const Tournament& last = *edition->stages.back();
        if (edition->series && last.HasStarted()) {
            // Taking the series out lets the next edition be announced only once. Appending to a
            // list leaves this iterator valid, and the new edition gets its turn in the same pass.
            const Series& series = *std::exchange(edition->series, nullptr);
            // A single table opens when the one before it is full; the others keep to their times.
            Announce(series, (last.terms.IsSingleTable() ? last.start() : edition->start) + series.every,
                     now);
        }
        // Asked last, once the time is up; a refusal keeps the edition until a later tick.
        const auto release = [&](const auto& stage) { return Floors::Of(*world_).Release(*stage); };
        if (!last.IsOver() || now < last.end() + TimeKept(last.terms) ||
            !std::ranges::all_of(edition->stages, release)) {
            ++edition;
            continue;
        }
        // The numbers must go before the tournaments they point at are destroyed.
        for (const auto& stage : edition->stages) by_number_.erase(stage->number);
        edition = editions_.erase(edition);
    }
    // Aims at the next full second: at 12.3 s it waits 0.7 s.
    timer_.Start(world_->clock, 1s - world_->clock.Now() % 1s, [this] { Tick(); });
}

}  // namespace sandbox
