/*
 * Runs accounts that are opened with an address and a password, where a mailed code shows that the
 * address is the player's. SendCode stores a Mail and returns its token, CheckCode swaps that for
 * a new token when the code is right, and SignUp, ChangePassword or LinkAddress spends the new
 * one. The purpose has to be the same all the way. Mails are kept in the world's parts, passwords
 * in the links of the AccountBook, where CheckPassword compares them.
 */
#include "sandbox/web/platform/email.h"

#include <fmt/format.h>

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "sandbox/server/world.h"
#include "sandbox/web/platform/html.h"
#include "sandbox/web/platform/links.h"

namespace sandbox {
namespace {

constexpr int kMostWrong = 5;  // codes for one mail, and passwords in a row
constexpr std::chrono::minutes kLasts{10};

// By the "CallType" that names them.
const std::map<std::string, std::string_view> kPurposes{{"reg", "to sign up"},
                                                        {"lnk", "to link the address"},
                                                        {"pwr", "to change the password"},
                                                        {"evf", "to confirm the address"},
                                                        {"unl", "to unlock the account"}};

// Its token changes when the code was right, and is then good for one deed.
struct Mail {
    Identity to;
    std::string purpose, code, token;
    Clock::Duration sent;
    enum { unread, checked, used } state = unread;
    int wrong_codes = 0;
};

struct Mails {
    std::vector<Mail> all;
};

std::vector<Mail>& MailsOf(World& world) { return world.parts.Get<Mails>().all; }

Identity Address(const WebCall& call) { return {"email", engine::FoldCase(Required(call, "Email"))}; }
std::string Password(const WebCall& call) { return engine::Sha256(Required(call, "Password")); }

AccountBook::Link& Registered(World& world, const Identity& address) {
    AccountBook::Link* link = AccountBook::Of(world).Find(address);
    Require(link != nullptr, ErrorCode::UnregisteredEmailUser);
    return *link;
}

void RequireUnregistered(World& world, const Identity& address) {
    Require(!AccountBook::Of(world).Find(address), ErrorCode::RegisteredEmailAccount);
}

bool IsLocked(const AccountBook::Link& link) { return link.wrong_passwords >= kMostWrong; }

// --- Codes

std::string NextCode(World& world) {
    std::string code = Secret(world, fmt::format("mail {}", MailsOf(world).size())).substr(0, 6);
    // Each byte becomes a digit by its remainder: 200 gives '0' and 97 gives '7'. Where char is
    // signed, 200 would be -56 without the cast, and its remainder of -6 would give a character
    // below '0'.
    for (char& digit : code) digit = char('0' + uint8_t(digit) % 10);
    return code;
}

Json NewToken(Mail& mail) {
    mail.token = engine::ToHex(engine::RandomBytes(16));
    return {{"verifyToken", mail.token}};
}

Json SendCode(const WebCall& call) {
    const Identity address = Address(call);
    const std::string purpose = call.Text("CallType");
    Require(kPurposes.contains(purpose), ErrorCode::InvalidParameters);
    Require(address.id.find('@') != address.id.npos, ErrorCode::FailedToSendEmail);
    // A sign-up needs a free address, and a link isn't checked against the book yet. The other
    // purposes need a registered address, and of these "unl" also needs it to be locked.
    if (purpose == "reg") {
        RequireUnregistered(call.world, address);
    } else if (purpose != "lnk") {
        const bool locked = IsLocked(Registered(call.world, address));
        Require(locked || purpose != "unl", ErrorCode::EmailAccountNotLocked);
    }
    Mail mail{
        .to = address, .purpose = purpose, .code = NextCode(call.world), .sent = call.world.clock.Now()};
    // emplace_back returns the stored mail, so the token is set on that one and not on the local
    // copy.
    return NewToken(MailsOf(call.world).emplace_back(std::move(mail)));
}

Mail& FindMail(const WebCall& call, std::string_view purpose) {
    auto& mails = MailsOf(call.world);
    const auto mail = std::ranges::find(mails, call.Text("VerifyToken"), &Mail::token);
    Require(mail != mails.end(), ErrorCode::FailEmailTokenValidation);
    Require(mail->purpose == purpose, ErrorCode::InvalidEmailTokenType);
    Require(mail->state != Mail::used, ErrorCode::UsedEmailToken);
    // Counted from the sending, also after CheckCode: the code and the deed it allows have to fit
    // into the same ten minutes. Exactly ten still pass.
    Require(call.world.clock.Now() - mail->sent <= kLasts, ErrorCode::ExpiredVerifyCodeToken);
    return *mail;
}

Json CheckCode(const WebCall& call) {
    Mail& mail = FindMail(call, call.Text("CallType"));
    // Asked before the code is compared, so after five wrong ones even the right code is refused.
    Require(mail.wrong_codes < kMostWrong, ErrorCode::FailCountOverEmailVerifyCode);
    if (call.Text("VerifyCode") != mail.code) {
        ++mail.wrong_codes;
        throw Refusal{ErrorCode::IncorrectEmailVerifyCode};
    }
    mail.state = Mail::checked;
    if (mail.purpose == "unl") Registered(call.world, mail.to).wrong_passwords = 0;
    return NewToken(mail);
}

HttpReply Mailbox(const WebCall& call) {
    std::string list;
    for (const Mail& mail : MailsOf(call.world)) {
        list.insert(0, fmt::format("<p><b>{}</b> for {}, {}</p>", mail.code, Escaped(mail.to.id),
                                   kPurposes.at(mail.purpose)));
    }
    return HtmlPage("Mail",
                    list.empty() ? "<p>Nothing yet. The codes that clients ask for arrive here.</p>" : list);
}

// --- What a right code allows

Mail& CheckedMail(const WebCall& call, std::string_view purpose) {
    Mail& mail = FindMail(call, purpose);
    Require(mail.state == Mail::checked, ErrorCode::FailEmailTokenValidation);
    return mail;
}

// The address must be in the book by now, or Registered refuses. The mail is marked as used only
// at the end, so a player who is refused for repeating the old password can try another with the
// same token.
void SetPassword(World& world, Mail& mail, const std::string& password) {
    AccountBook::Link& link = Registered(world, mail.to);
    Require(link.password != password, ErrorCode::ExistPassword);
    link.password = password;
    link.wrong_passwords = 0;
    mail.state = Mail::used;
}

Json SignUp(const WebCall& call) {
    const std::string password = Password(call);
    Mail& mail = CheckedMail(call, "reg");
    // Asked again, as another mail to the same address may have been used for a sign-up since
    // SendCode.
    RequireUnregistered(call.world, mail.to);
    const SignIn sign_in = AccountBook::Of(call.world).Open(call.world, mail.to);
    SetPassword(call.world, mail, password);
    return Tickets(call.world, sign_in, true);
}

Json ChangePassword(const WebCall& call) {
    const std::string password = Password(call);
    SetPassword(call.world, CheckedMail(call, "pwr"), password);
    return Json::object();
}

Json LinkAddress(const SignIn& player, const WebCall& call) {
    const std::string password = Password(call);
    Mail& mail = CheckedMail(call, "lnk");
    const SignIn linked{player.user, mail.to};
    // This comes before SetPassword, which looks for the address in the book.
    Link(call.world, linked);
    SetPassword(call.world, mail, password);
    return Tickets(call.world, linked, false);
}

const Routes email_rows{
    Call("POST /Auth/*/Email/v3/SendEmailVerifyCode", SendCode),
    Call("POST /Auth/*/Email/v3/EmailVerifyCodeCheck", CheckCode),
    Call("POST /Auth/*/Email/v3/SetEmailSignUp", SignUp),
    Call("POST /Auth/*/Email/v3/SetEmailPasswordChange", ChangePassword),
    PlayerCall("POST /Auth/v3/LinkAccounts/*/*/email", Ticket::sdk, LinkAddress),
    Page("GET /mail", Mailbox),
};

}  // namespace

SignIn CheckPassword(const WebCall& call) {
    const Identity address = Address(call);
    AccountBook::Link& link = Registered(call.world, address);
    Require(!IsLocked(link), ErrorCode::AccountLockedPwMissMatch);
    const bool right = Password(call) == link.password;
    // The count is stored before Require throws, or wrong tries would never add up. The fifth in a
    // row locks the account, and then the right password is refused too, until an "unl" code or a
    // new password sets the count to 0.
    link.wrong_passwords = right ? 0 : link.wrong_passwords + 1;
    Require(right, ErrorCode::InvalidPassword);
    return {link.user, address};
}

}  // namespace sandbox
