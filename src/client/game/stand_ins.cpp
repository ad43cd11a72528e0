/*
 * Plays a phone's store and its adverts against the sandbox server. A purchase goes from a
 * question to the player through a request into the stored preferences, and from there to the
 * listener. It stays stored until Confirm takes it out, so a later Start delivers it again if the
 * program ended too early. Start has to come before Buy, since it sets the listener and fetches
 * the list in which Buy looks up the product. An advert is a layout that stays for some seconds,
 * after which the client posts the proof and reports the outcome.
 */
#include "client/game/stand_ins.h"

#include "commands/boxes.h"
#include "engine/base/main_queue.h"
#include "engine/data/json.h"
#include "engine/http/http.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "ui/popup/popup_manager.h"

namespace client {
namespace {

using engine::HttpReply;
using engine::HttpRequest;
using engine::Json;
using engine::PostToMain;

// What was bought and not confirmed: {"transaction": {"product": ..., "receipt": ...}}
constexpr const char* kPending = "stand_in_store";

// With nothing stored, the default "{}" gives an empty object: Start then has nothing to deliver,
// and Buy can add its first entry.
Json Pending() { return engine::ReadJson(engine::StoredPreferences().GetText(kPending, "{}")); }
void Keep(const Json& pending) { engine::StoredPreferences().SetText(kPending, engine::JsonText(pending)); }

}  // namespace

// --- The store

void StandInStore::Start(const std::vector<std::string>& products, Listener listener,
                         std::function<void(const std::string&)> ready) {
    // Kept before the request goes out, because the reply's handler delivers old purchases to this
    // listener.
    listener_ = std::move(listener);
    engine::TheHttp().Send(HttpRequest::Get(server_ + "/standin/store"),
                           [this, products, ready](const HttpReply& reply) {
                               const Json list = engine::ReadJson(reply.body);
                               // After a failed request or a body that is no JSON object, the old
                               // list stays and pending purchases wait for another Start.
                               if (!reply.Succeeded() || !list.is_object())
                                   return ready("the store doesn't answer");
                               // Without this, a second Start would list its products twice.
                               products_.clear();
                               for (const std::string& id : products) {
                                   const std::string price = engine::MemberText(list, id);
                                   // An id without a price in the reply is left out, so Buy
                                   // reports it as Unavailable. A price of "4.99" is shown as
                                   // "$4.99".
                                   if (!price.empty()) products_.push_back({id, "$" + price, price, "USD"});
                               }
                               ready("");
                               // Old purchases follow only now, when the list is filled and
                               // Deliver can look up their products.
                               const Json pending = Pending();
                               for (const auto& [transaction, bought] : pending.items())
                                   Deliver(transaction, engine::MemberText(bought, "product"),
                                           engine::MemberText(bought, "receipt"));
                           });
}

const engine::StoreProduct* StandInStore::Find(const std::string& product) {
    // The pointer leads into products_ and holds only until a reply to Start fills the list anew.
    const auto found = std::ranges::find(products_, product, &engine::StoreProduct::id);
    return found == products_.end() ? nullptr : &*found;
}

void StandInStore::Buy(const std::string& product) {
    const engine::StoreProduct* found = Find(product);
    // Even this refusal is posted, so that the listener isn't called from inside Buy.
    if (!found)
        return PostToMain([=, this] { listener_.failed(product, Failure::Unavailable, "not on sale"); });
    // The price is read before the question opens. The callbacks copy the product's id and not the
    // found pointer, which a new list would invalidate meanwhile.
    commands::Ask(
        app::Say("stand_in_store", found->price_text),
        [=, this](bool yes) {
            if (!yes) return listener_.failed(product, Failure::Cancelled, "");
            engine::TheHttp().Send(
                HttpRequest::Json(server_ + "/standin/store", engine::JsonText({{"product", product}})),
                [=, this](const HttpReply& reply) {
                    const Json sold = engine::ReadJson(reply.body);
                    const std::string transaction = engine::MemberText(sold, "transaction");
                    // A reply without a transaction fails too: that is the key under which the
                    // purchase is kept and later confirmed.
                    if (!reply.Succeeded() || transaction.empty())
                        return listener_.failed(product, Failure::Other, "no receipt");
                    // Read only now, so that a purchase kept or confirmed while the request ran
                    // isn't overwritten with an older state.
                    Json pending = Pending();
                    pending[transaction] = {{"product", product},
                                            {"receipt", engine::MemberText(sold, "receipt")}};
                    // Stored before it is delivered: if the program ends between the two, the next
                    // Start still finds it.
                    Keep(pending);
                    Deliver(transaction, product, engine::MemberText(sold, "receipt"));
                });
        },
        app::Say("stand_in_store_title"));
}

void StandInStore::Deliver(const std::string& transaction, const std::string& product,
                           const std::string& receipt) {
    // A pending purchase may be of something no longer on sale. The listener then gets a product
    // with nothing but its id filled in.
    const engine::StoreProduct* found = Find(product);
    const engine::StorePurchase purchase{found ? *found : engine::StoreProduct{.id = product}, receipt,
                                         transaction};
    // The task holds copies of the callback and the purchase, so it needs nothing from this object
    // when it runs.
    PostToMain([purchased = listener_.purchased, purchase] { purchased(purchase); });
}

// Until this has run, a Start that gets its list delivers the transaction again, so a listener can
// meet the same one twice.
void StandInStore::Confirm(const std::string& transaction) {
    Json pending = Pending();
    pending.erase(transaction);
    Keep(pending);
}

// --- Adverts

void StandInAds::Start(Done done) {
    PostToMain([done = std::move(done)] { done(true, ""); });
}

void StandInAds::Load(const std::string&, Done done) {
    // Holds until Show uses the advert up; another Load is needed before Ready says true again.
    ready_ = true;
    PostToMain([done = std::move(done)] { done(true, ""); });
}

void StandInAds::Show(const std::string& proof, std::function<void(State, const std::string&)> changed) {
    constexpr double kSeconds = 5;
    ready_ = false;
    const engine::Ref<engine::Object> advert =
        engine::Layouts::Build("StandInAdvert", *ui::PopupManager::Instance()->GetToastPopupRoot());
    changed(State::Opened, "");
    // The network tells our servers, and not the game, that the advert was seen.
    advert->Get<engine::Widget>()->After(kSeconds, [=, this] {
        engine::TheHttp().Send(
            HttpRequest::Json(server_ + "/standin/advert", engine::JsonText({{"adToken", proof}})),
            [=](const HttpReply& reply) {
                // The advert stays up until the server has answered, which can take longer than
                // the five seconds. By then it may be gone already, hence the test.
                if (advert) advert->Destroy();
                // Reward waits for the server's answer, so the proof has arrived before the game
                // hears of it. Closed follows a failure as well.
                changed(reply.Succeeded() ? State::Reward : State::Failed, reply.error);
                changed(State::Closed, "");
            });
    });
}

}  // namespace client
