// Other companies' services that a phone brings along. None of them exists on Linux: they answer so, once.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/platform/platform.h"

namespace engine {

class Ads {
public:
    enum class State { Opened, Closed, Seen, Clicked, Failed, Paid, Reward };

    static Ads& Native();
    virtual ~Ads() = default;
    using Done = std::function<void(bool worked, const std::string& message)>;
    virtual void Start(Done done) = 0;
    virtual void Load(const std::string& unit, Done done) = 0;
    virtual bool Ready() = 0;
    // That device gets adverts that nobody pays for.
    virtual void SetTestDevice(const std::string& /*id*/) {}
    // `proof` goes to our server with the network's own confirmation, which alone grants a reward.
    virtual void Show(const std::string& proof,
                      std::function<void(State, const std::string& message)> changed) = 0;
};

// The pages of a partner's own Android library.
class PartnerAds {
public:
    static PartnerAds& Native();
    virtual ~PartnerAds() = default;
    // Calls a static method of a class in the partner's package. False where the library is missing.
    virtual bool Call(const std::string& android_class, const std::string& method,
                      const std::vector<std::string>& arguments) = 0;
};

// The sign-in software of "Google", "Facebook", "LineBiz", "Apple" and "GameCenter". It brings its own
// application ids, and starts itself when it is first asked.
class SocialSignIn {
public:
    struct Answer {
        enum class Outcome { SignedIn, Cancelled, Failed, SignedOut };
        Outcome outcome = Outcome::Failed;
        std::string message;
        std::map<std::string, std::string> tokens;  // "access", "id", "user"
        int code = 0;                               // of a failure, where the provider has its own
    };
    using Done = std::function<void(const Answer&)>;

    static SocialSignIn& Native();
    virtual ~SocialSignIn() = default;
    virtual bool Offers(const std::string& provider) = 0;
    virtual void SignIn(const std::string& provider, Done done) = 0;
    // Whether the last sign-in still holds, without asking the player. Tokens in the answer are fresh ones.
    virtual void CheckSignIn(const std::string& provider, const std::string& user, Done done) = 0;
    virtual void SignOut(const std::string& provider) = 0;
    // Makes the provider's token worthless, also for whoever has a copy.
    virtual void Revoke(const std::string& provider, std::function<void(bool worked)> done) = 0;
};

// Tells advertisers which installation did what.
class Attribution {
public:
    static Attribution& Native();
    virtual ~Attribution() = default;
    virtual void Report(const std::string& event, const std::map<std::string, std::string>& fields) = 0;
};

}  // namespace engine
