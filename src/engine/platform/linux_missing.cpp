// What no Linux desktop offers. Every question is answered once, with "not available here".
#include "engine/base/main_queue.h"
#include "engine/platform/partners.h"
#include "engine/platform/store.h"

namespace engine {
namespace {

constexpr const char* kMissing = "not available on this device";

// Answers through the main queue, so that the answer doesn't come from inside the question. The
// arguments are taken and captured by value, since they must outlive the call; an empty callback
// is dropped without a post.
template <class Call, class... Args>
void AnswerLater(Call call, Args... args) {
    if (call) PostToMain([call = std::move(call), args...] { call(args...); });
}

class NoStore : public Store {
    void Start(const std::vector<std::string>&, Listener listener,
               std::function<void(const std::string&)> ready) override {
        // Buy has no callback of its own, so its refusals go to the listener given here. The
        // listener's other calls are let go, and a Buy before any Start finds failed_ empty and is
        // passed over in silence.
        failed_ = std::move(listener.failed);
        AnswerLater(std::move(ready), std::string(kMissing));
    }
    const StoreProduct* Find(const std::string&) override { return nullptr; }
    void Buy(const std::string& product) override {
        // failed_ is copied and not moved, so that each further purchase can be refused as well.
        AnswerLater(failed_, product, Failure::Unavailable, std::string(kMissing));
    }
    void Confirm(const std::string&) override {}
    void AskForReview() override {}

    std::function<void(const std::string&, Failure, const std::string&)> failed_;
};

class NoAds : public Ads {
    void Start(Done done) override { AnswerLater(std::move(done), false, std::string(kMissing)); }
    void Load(const std::string&, Done done) override {
        AnswerLater(std::move(done), false, std::string(kMissing));
    }
    bool Ready() override { return false; }
    void Show(const std::string&, std::function<void(State, const std::string&)> changed) override {
        // The show ends with its first state: changed hears Failed, and nothing before or after
        // it.
        AnswerLater(std::move(changed), State::Failed, std::string(kMissing));
    }
};

class NoPartnerAds : public PartnerAds {
    bool Call(const std::string&, const std::string&, const std::vector<std::string>&) override {
        return false;
    }
};

class NoSocialSignIn : public SocialSignIn {
    bool Offers(const std::string&) override { return false; }
    void SignIn(const std::string&, Done done) override {
        AnswerLater(std::move(done),
                    Answer{.outcome = Answer::Outcome::Failed, .message = kMissing, .tokens = {}});
    }
    void CheckSignIn(const std::string& provider, const std::string&, Done done) override {
        // The provider makes no difference: SignIn answers Failed for any name, and so does this.
        SignIn(provider, std::move(done));
    }
    void SignOut(const std::string&) override {}
    void Revoke(const std::string&, std::function<void(bool)> done) override {
        AnswerLater(std::move(done), false);
    }
};

class NoAttribution : public Attribution {
    void Report(const std::string&, const std::map<std::string, std::string>&) override {}
};

}  // namespace

// Made at the first call and shared by all later ones, which is how failed_ lasts from Start to
// Buy.
Store& Store::Native() {
    static NoStore store;
    return store;
}
Ads& Ads::Native() {
    static NoAds ads;
    return ads;
}
PartnerAds& PartnerAds::Native() {
    static NoPartnerAds ads;
    return ads;
}
SocialSignIn& SocialSignIn::Native() {
    static NoSocialSignIn sign_in;
    return sign_in;
}
Attribution& Attribution::Native() {
    static NoAttribution attribution;
    return attribution;
}

}  // namespace engine
