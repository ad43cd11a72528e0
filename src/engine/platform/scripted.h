// Services that answer what a test has written down, and remember what was asked.
//
//   ScriptedStore store;                     is Platform<Store>() until it goes
//   store.products = {{"diamonds_100", "$1.99", "1.99", "USD"}};
//
// Late answers come with the main queue, as from the real ones.
#pragma once
#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "engine/platform/input_method.h"
#include "engine/platform/key_store.h"
#include "engine/platform/notifications.h"
#include "engine/platform/partners.h"
#include "engine/platform/processes.h"
#include "engine/platform/store.h"
#include "engine/platform/video.h"
#include "engine/platform/web_view.h"

namespace engine {

struct ScriptedDevice : InPlaceOf<Device> {
    DeviceFacts facts{"Test phone", "Test OS 1", "device-1", "", "192.0.2.1", "US", "en", 4096, "1.0.0"};
    std::string hardware_address;
    std::optional<Position> position;
    int vibrated = 0;  // milliseconds in all

    DeviceFacts Facts() override { return facts; }
    std::string HardwareAddress() override { return hardware_address; }
    void FindPosition(std::function<void(std::optional<Position>)> done) override {
        // `position` is read when the answer is delivered, so a test may still set it after the
        // call. The double has to live until then.
        PostToMain([this, done = std::move(done)] { done(position); });
    }
    void Vibrate(int milliseconds) override { vibrated += milliseconds; }
};

struct ScriptedClipboard : InPlaceOf<Clipboard> {
    std::string text;
    std::string Text() override { return text; }
    void SetText(const std::string& set) override { text = set; }
};

struct ScriptedInputMethod : InPlaceOf<InputMethod> {
    std::function<bool(const Key&)> takes;  // may have the listener told something
    Listener listener;                      // while a field is being written in
    std::string composed;                   // for the test's use, until that is dropped
    int restarts = 0;
    Rect caret;
    // Goes by `typed` alone: a listener without that callback counts as no field.
    bool Begun() const { return listener.typed != nullptr; }

    void Begin(Listener to) override { listener = std::move(to); }
    void End() override {
        listener = {};
        composed.clear();
    }
    // Unlike End, this keeps the listener: the field stays open and only the unfinished text goes.
    void Restart() override {
        ++restarts;
        composed.clear();
    }
    void PlaceAt(const Rect& place) override { caret = place; }
    // Only a key going down reaches `takes`. A release, or an unset `takes`, answers false.
    bool Takes(const Key& key) override { return key.down && takes && takes(key); }
    void Poll() override {}
};

struct ScriptedBrowser : InPlaceOf<Browser> {
    std::vector<std::string> opened;
    // Opens nothing; the address is noted and the call reports success.
    bool Open(const std::string& address) override {
        opened.push_back(address);
        return true;
    }
};

struct ScriptedPermissions : InPlaceOf<Permissions> {
    std::map<Kind, bool> granted;  // those not named are refused
    // Looking up a kind that isn't named adds it to the map as false, which is the refusal.
    bool Has(Kind kind) override { return granted[kind]; }
    void Ask(Kind kind, std::function<void(bool)> done) override {
        // The answer is fixed at the time of asking, and asking grants nothing: a test that wants
        // a yes sets `granted` beforehand.
        PostToMain([has = granted[kind], done = std::move(done)] { done(has); });
    }
};

struct ScriptedKeyStore : InPlaceOf<KeyStore> {
    Secrets secrets;
    // When false, a visit is answered with nullopt, and what it wanted to leave isn't stored.
    bool opens = true;
    // When false, secrets left are dropped, yet the visit is still answered as one that opened.
    bool keeps = true;           // what is left with it
    bool asks_password = false;  // then visits wait for EndQuestion
    int visits = 0;

    void Open(Visit visit, Done done) override;
    // Answers the visits that wait, by `opens` and `keeps` as they are now and not as they were at
    // Open. A test that plays a wrong password sets `opens` to false first.
    void EndQuestion();

private:
    std::vector<std::pair<Visit, Done>> waiting_;
};

struct ScriptedScreen : InPlaceOf<Screen> {
    Vec2 size{1080, 2340};
    Rect safe_area{0, 60, 1080, 2180};
    Orientation held = Orientation::Portrait;
    Orientation wanted = Orientation::Portrait;  // set `held` to it when the phone has turned
    Vec2 Size() override { return size; }
    Rect SafeArea() override { return safe_area; }
    Orientation Held() override { return held; }
    // Only notes the wish. `size` and `safe_area` stay as they are too, so a test that turns the
    // phone changes them along with `held`.
    void Turn(Orientation to) override { wanted = to; }
};

struct ScriptedNotifications : InPlaceOf<Notifications> {
    struct Scheduled {
        Notification notification;
        // As it was passed in. Nothing counts it down and no notification goes off by itself.
        double seconds;
    };
    std::map<int, Scheduled> scheduled;
    std::vector<std::string> channels;
    std::string push_token = "push-1";

    void AddChannel(const std::string& id, const std::string&, const std::string&) override {
        channels.push_back(id);
    }
    int Schedule(const Notification& notification, double seconds) override {
        // A notification with a number of its own keeps it, and replaces what was scheduled under
        // it. With 0 it gets the next from `last_`, the first being 1, so 0 is never handed out.
        const int number = notification.number != 0 ? notification.number : ++last_;
        scheduled[number] = {notification, seconds};
        return number;
    }
    // An unknown number is ignored.
    void Cancel(int number) override { scheduled.erase(number); }
    void CancelAll() override { scheduled.clear(); }
    void FindPushToken(std::function<void(std::string)> done) override {
        PostToMain([token = push_token, done = std::move(done)] { done(token); });
    }

private:
    int last_ = 0;
};

struct ScriptedGallery : InPlaceOf<Gallery> {
    Picture picture;             // what the player picks, or else
    std::filesystem::path file;  // a file
    std::filesystem::path folder;
    std::map<std::string, std::string> saved;  // "album/name" and the bytes
    bool saves = true;
    void PickFolder(std::function<void(std::filesystem::path)> done) override {
        PostToMain([picked = folder, done = std::move(done)] { done(picked); });
    }
    void Save(const std::string& png, const std::string& album, const std::string& name,
              std::function<void(bool)> done) override {
        // The same album and name replace the earlier bytes. With `saves` false nothing is stored
        // and `done` gets false.
        if (saves) saved[album + "/" + name] = png;
        PostToMain([worked = saves, done = std::move(done)] { done(worked); });
    }

private:
    void PickFile(std::function<void(std::filesystem::path)> done) override {
        const std::filesystem::path drawn = DataFolder() / "by-script.png";
        // A picture wins over `file`. It is written to a real file first, since the caller is
        // given a path and not a picture. With neither set, the answer is an empty path.
        if (!picture.Empty()) picture.SavePng(drawn);
        PostToMain([picked = picture.Empty() ? file : drawn, done = std::move(done)] { done(picked); });
    }
};

struct ScriptedStore : InPlaceOf<Store> {
    std::vector<StoreProduct> products;
    std::optional<Failure> failure;                // of the next purchases
    std::map<std::string, StorePurchase> pending;  // by transaction; delivered again by Start

    void Start(const std::vector<std::string>&, Listener listener,
               std::function<void(const std::string&)> ready) override {
        // Has to be set before the loop below, because Deliver copies the callback out of
        // `listener_`.
        listener_ = std::move(listener);
        PostToMain([ready = std::move(ready)] { ready(""); });
        // Unconfirmed purchases are posted after `ready`. They go in the order of their names as
        // text, so "transaction-10" comes before "transaction-2".
        for (const auto& known : pending) Deliver(known.second);
    }
    // The pointer leads into `products`, and holds only until the test changes that vector. Null
    // for an unknown id.
    const StoreProduct* Find(const std::string& product) override {
        const auto found =
            std::find_if(products.begin(), products.end(), [&](auto& p) { return p.id == product; });
        return found == products.end() ? nullptr : &*found;
    }
    void Buy(const std::string& product) override {
        const StoreProduct* found = Find(product);
        // An unknown product fails as Unavailable, unless `failure` names another reason.
        // `failure` isn't used up: later purchases fail too until the test resets it.
        if (!found || failure)
            return PostToMain(
                [failed = listener_.failed, product, why = failure.value_or(Failure::Unavailable)] {
                    failed(product, why, "scripted");
                });
        const std::string transaction = "transaction-" + std::to_string(++last_);
        // Stored before it is delivered, so that a Start without a Confirm in between delivers it
        // again. The product is copied, and later changes to `products` don't reach it.
        pending[transaction] = {*found, "receipt of " + product, transaction};
        Deliver(pending[transaction]);
    }
    void Confirm(const std::string& transaction) override { pending.erase(transaction); }
    void AskForReview() override { ++reviews; }
    int reviews = 0;

private:
    void Deliver(const StorePurchase& purchase) {
        // The post holds its own copies of the callback and the purchase, so a Confirm that erases
        // the entry meanwhile does no harm to it.
        PostToMain([purchased = listener_.purchased, purchase] { purchased(purchase); });
    }
    Listener listener_;
    int last_ = 0;
};

struct ScriptedAds : InPlaceOf<Ads> {
    bool works = true;
    std::vector<State> course{State::Opened, State::Seen, State::Reward, State::Closed};  // of each ad
    std::string proof;                                                                    // of the last one
    void Start(Done done) override { Answer(std::move(done)); }
    void Load(const std::string&, Done done) override {
        // Takes effect at once, before `done` is told. A load that fails also takes away an advert
        // that was ready.
        ready_ = works;
        Answer(std::move(done));
    }
    bool Ready() override { return ready_; }
    void Show(const std::string& with, std::function<void(State, const std::string&)> changed) override {
        proof = with;
        // Showing uses the advert up: Ready() is false until the next Load that works.
        ready_ = false;
        // Each state is a post of its own, in the order of `course`. A test shortens the list for
        // an advert closed early, say Opened and Closed without Reward.
        for (const State state : course) PostToMain([changed, state] { changed(state, ""); });
    }

private:
    void Answer(Done done) {
        PostToMain([worked = works, done = std::move(done)] { done(worked, worked ? "" : "scripted"); });
    }
    bool ready_ = false;
};

struct ScriptedSocialSignIn : InPlaceOf<SocialSignIn> {
    std::map<std::string, Answer> answers;  // by provider; only these are offered
    std::vector<std::string> calls;         // "SignIn Google"

    bool Offers(const std::string& provider) override { return answers.count(provider) != 0; }
    void SignIn(const std::string& provider, Done done) override {
        Tell("SignIn ", provider, std::move(done));
    }
    // The user is ignored, and the answer is the same one that SignIn gives.
    void CheckSignIn(const std::string& provider, const std::string&, Done done) override {
        Tell("CheckSignIn ", provider, std::move(done));
    }
    // Leaves `answers` alone: a later CheckSignIn still says what is written there until the test
    // changes it.
    void SignOut(const std::string& provider) override { calls.push_back("SignOut " + provider); }
    void Revoke(const std::string& provider, std::function<void(bool)> done) override {
        calls.push_back("Revoke " + provider);
        PostToMain([worked = Offers(provider), done = std::move(done)] { done(worked); });
    }

private:
    void Tell(const char* call, const std::string& provider, Done done) {
        calls.push_back(call + provider);
        // Offers is asked first because `answers[provider]` would add a missing provider, which
        // would then count as offered. One that isn't offered gets the default answer, whose
        // outcome is Failed.
        const Answer answer = Offers(provider) ? answers[provider] : Answer();
        PostToMain([answer, done = std::move(done)] { done(answer); });
    }
};

struct ScriptedAttribution : InPlaceOf<Attribution> {
    std::vector<std::string> events;
    // Keeps the names in order, repeated ones too, and drops the fields.
    void Report(const std::string& event, const std::map<std::string, std::string>&) override {
        events.push_back(event);
    }
};

struct ScriptedWebView : InPlaceOf<WebView> {
    std::string address;
    Rect area;
    // What the page does: Raise({WebView::Event::Kind::Address, "orvane://success"}).
    void Raise(Event event) {
        // The listener is copied now, so the event arrives even if Close drops it before the queue
        // runs. Raise it only while a page is showing: calling an empty listener throws.
        PostToMain([listener = listener_, event = std::move(event)] { listener(event); });
    }
    void Show(const std::string& of, Listener listener) override {
        address = of;
        listener_ = std::move(listener);
    }
    void Place(const Rect& to) override { area = to; }
    void Close() override {
        if (!listener_) return;
        // Raised before the listener is dropped, or there would be nobody left to tell. A second
        // Close returns above, so a page is closed once.
        Raise({Event::Kind::Closed, ""});
        listener_ = nullptr;
    }
    bool Showing() override { return listener_ != nullptr; }

private:
    Listener listener_;
};

// Plays by the game's clock.
class ScriptedVideo : public InPlaceOf<Video> {
public:
    double length = 60;
    std::function<Picture(double time)> draws;  // the film's pictures; without it there are none
    std::string fails;                          // with this error, if it isn't empty
    bool stalls = false;                        // it says that it plays, but doesn't go on
    float volume = 1;

    void Open(const std::string& address, Listener listener) override;
    void Clear() override;
    void Play() override;
    void Pause() override;
    // Turns false as soon as the time reaches `length`, even if no Frame call has yet cleared
    // `playing_` and posted `ended`.
    bool Playing() override { return playing_ && Time() < length; }
    bool CanSeek() override { return true; }
    void Seek(double time) override;
    double Time() override;
    double Length() override { return length; }
    void SetVolume(float to) override { volume = to; }
    Sprite Frame() override;

private:
    Listener listener_;
    Sprite frame_;
    // No real time is negative, so the first Frame after Open draws even at 0.
    double frame_time_ = -1;
    // `time_` is the position at game time `since_`. With 10 and 100, a clock at 103 means 13 s
    // into the film, and never more than `length`.
    double time_ = 0, since_ = 0;
    bool playing_ = false;
};

// Starts no real process. Failed isn't overridden, so it stays false; a test lets a process die by
// erasing it from `running`.
struct ScriptedProcesses : InPlaceOf<Processes> {
    std::map<int, std::vector<std::string>> running;
    int Start(const std::vector<std::string>& arguments) override {
        // Counts up before use, so the first number is 1 and 0 keeps its meaning of a failed
        // start. Ended numbers aren't given out again.
        running[++last_] = arguments;
        return last_;
    }
    bool Alive(int number) override { return running.count(number) != 0; }
    void End(int number) override { running.erase(number); }
    int OwnId() override { return 1; }

private:
    int last_ = 0;
};

}  // namespace engine
