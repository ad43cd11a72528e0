/*
 * Ties the world to its two servers and to real time. Links and web requests act on the world, and
 * whatever is to happen later goes through its clock, which Tick moves on by the time that has
 * really passed. Web replies are made by Answer, then altered or delayed as the scenario wants.
 */
#include "sandbox/server/server.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/visitor.h"
#include "sandbox/web/own_site.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using std::chrono::steady_clock;

constexpr std::chrono::milliseconds kTick{10};

int64_t StartTime(const Server::Setup& setup) {
    return setup.start_utc ? setup.start_utc : std::time(nullptr);
}

// Fields are merged last, into the new body if the change has one, and replace those of the same
// name.
HttpReply Changed(HttpReply reply, const WebChange& change) {
    if (change.status) reply.status = *change.status;
    if (change.body) reply.body = *change.body;
    if (change.fields.is_null()) return reply;
    Json json = engine::ReadJson(reply.body);
    // A body that is no JSON object is dropped, and the reply consists of the changed fields
    // alone.
    if (!json.is_object()) json = Json::object();
    json.update(change.fields);
    reply.body = engine::JsonText(json);
    return reply;
}

}  // namespace

Server::Server(asio::io_context& io, const Setup& setup)
    : world(setup.seed, StartTime(setup)),
      links(io,
            {.aes = LinkCipher(world),
             .new_client = [this](Link& link) { return std::make_unique<Visitor>(world, link); },
             .after = [this](auto delay, auto task) { world.clock.After(delay, std::move(task)); },
             .random = [source = std::mt19937(setup.seed)]() mutable { return uint32_t(source()); }},
            setup.lobby_port),
      web(
          io, [this](const auto& request, auto respond) { OnWebRequest(request, std::move(respond)); },
          setup.web_port),
      ticks_(io) {
    // The world is constructed before the links that use it, so it learns of them only here.
    world.links = &links;
    world.parts.Get<OwnSite>().root = WebAddress();
}

// Visitors leave while world and links still exist. Leave has to take the visitor out of the set,
// or the loop wouldn't end.
Server::~Server() {
    while (!world.visitors.empty()) (*world.visitors.begin())->Leave();
}

std::string Server::WebAddress() const { return fmt::format("http://127.0.0.1:{}", web.port()); }

void Server::OnWebRequest(const HttpRequest& request, HttpServer::Respond respond) {
    // The 500 stands if Answer doesn't get to its end.
    HttpReply reply{.status = 500};
    engine::RunGuarded(request.path, [&] { reply = Answer(world, request, WebAddress()); });
    const auto change = world.script.web.Take(request.path).value_or(WebChange{});
    reply = Changed(std::move(reply), change);
    // Taken before the delay, so a late reply carries the time at which it was made.
    reply.date = world.clock.Utc();
    if (change.delay.count() == 0) return respond(reply);
    world.clock.After(change.delay, [respond = std::move(respond), reply] { respond(reply); });
}

void Server::FollowRealTime() { Tick(steady_clock::now()); }

void Server::Tick(steady_clock::time_point last) {
    ticks_.expires_after(kTick);
    ticks_.async_wait([this, last, alive = std::weak_ptr(alive_)](std::error_code) {
        // Checked before anything of the server is touched, since `this` may be gone by now.
        if (alive.expired()) return;
        const auto passed = std::chrono::floor<Clock::Duration>(steady_clock::now() - last);
        world.clock.Step(passed);
        // Only whole milliseconds are stepped, and the rest is carried over: after 10.7 ms the
        // clock moves by 10, and the 0.7 count towards the next tick.
        Tick(last + passed);
    });
}

}  // namespace sandbox
