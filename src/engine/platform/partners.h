// Other companies' services that a phone brings along. None of them exists on Linux: they answer so, once.
#pragma once
#include <functional>
#include <map>
#include <string>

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
    // `proof` goes to our server with the network's own confirmation, which alone grants a reward.
    virtual void Show(const std::string& proof,
                      std::function<void(State, const std::string& message)> changed) = 0;
};

class SocialSignIn {
public:
    struct Answer {
        enum class Outcome { SignedIn, Cancelled, Failed };
        Outcome outcome = Outcome::Failed;
        std::string message;
        std::map<std::string, std::string> tokens;  // "access", "id", "user"
    };

    static SocialSignIn& Native();
    virtual ~SocialSignIn() = default;
    virtual bool Offers(const std::string& provider) = 0;
    virtual void SignIn(const std::string& provider, std::function<void(const Answer&)> done) = 0;
    virtual void SignOut(const std::string& provider) = 0;
};

// Tells advertisers which installation did what.
class Attribution {
public:
    static Attribution& Native();
    virtual ~Attribution() = default;
    virtual void Report(const std::string& event, const std::map<std::string, std::string>& fields) = 0;
};

}  // namespace engine
