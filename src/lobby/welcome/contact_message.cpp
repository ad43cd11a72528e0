/*
 * Turns a message to support into the HTTP request that carries it. A category is found in a table
 * by its enum value, and the code of that row travels in the message. ToRequest then chooses among
 * three requests: a multipart upload if there is a picture, a short form for a sender without an
 * account, and a form with the session key for the rest. The account is read while the request is
 * built, so the user number and key are those of that moment.
 */
#include "lobby/welcome/contact_message.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"

namespace lobby {
namespace {

using app::WebService;
using engine::HttpRequest;
using ui::ContactUsType;

// In the order of ui::ContactUsCategory_KRV, because RowOf uses the enum value as the index. The
// codes don't follow the index: index 4 has code 9, while index 5 has code 5. A moved row would
// give its category another code and text.
constexpr ContactCategory kCategories[] = {
    {1, "contactus_category_billing"},
    {2, "contactus_category_connectivity"},
    {3, "contactus_category_game"},
    {4, "contactus_category_feedback"},
    {9, "common_etc"},
    {5, "contact_report_type1"},
    {6, "contact_report_type2"},
    {7, "contact_report_type3"},
    {8, "contact_report_type4"},
    {10, "contact_report_type5"},
};

HttpRequest WithPicture(const HttpRequest::Fields& fields, const engine::Picture& picture) {
    constexpr const char* kKind = "multipart/form-data";  // of every part, as the service wants it
    std::vector<HttpRequest::Section> sections;
    for (const auto& [name, value] : fields) sections.push_back({name, value, kKind, ""});
    sections.push_back({"image", picture.EncodeJpeg(), kKind, "image.png"});
    return HttpRequest::Multipart(app::GameConfig::Current().Url(WebService::imageUpload), sections);
}

}  // namespace

// The index isn't checked, so the value must be within the ten rows, 0 to 9.
const ContactCategory& RowOf(ui::ContactUsCategory_KRV category) { return kCategories[size_t(category)]; }

HttpRequest ContactMessage::ToRequest() const {
    const auto account = app::AccountManager::Instance();
    const std::string user = std::to_string(account->userNumber);
    const std::string kind = std::to_string(int(type));
    const std::string code = std::to_string(category);
    const bool has_account = type != ContactUsType::Login;

    // Tested before the account, so a message with a picture goes this way for both sorts of
    // sender.
    if (!picture.Empty()) {
        HttpRequest::Fields fields{{"p", "3"},
                                   {"type", kind},
                                   {"email", has_account ? "-" : email},
                                   {"category", code},
                                   {"reason", reason}};
        // Without an account there is no number or session key to send, and the e-mail above
        // identifies the sender. With one, that field holds "-".
        if (has_account)
            fields.insert(fields.end(), {{"my_userNo", user},
                                         {"target_userNo", std::to_string(about)},
                                         {"loginSessionKey", account->sessionKey}});
        return WithPicture(fields, picture);
    }
    const app::GameConfig& config = app::GameConfig::Current();
    if (!has_account)
        return HttpRequest::Form(config.Url(WebService::config),
                                 {{"p", "7"}, {"email", email}, {"category", code}, {"reason", reason}});
    // The names differ from those of the upload: the sender is "userNo" here and "my_userNo"
    // there, the reported player "uno" and "target_userNo".
    return HttpRequest::Form(config.Url(WebService::profile), {{"p", "5"},
                                                               {"userNo", user},
                                                               {"loginSessionKey", account->sessionKey},
                                                               {"uno", std::to_string(about)},
                                                               {"type", kind},
                                                               {"category", code},
                                                               {"reason", reason}});
}

}  // namespace lobby
