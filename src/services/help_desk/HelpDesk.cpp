/*
 * Stores the questions of players as JSON files in the data folder. Install and Login keep what
 * describes the app and the user, and Send adds both to each question. ShowConversation opens the
 * page and gives it a callback that leads back to Send.
 */
#include "services/help_desk/HelpDesk.h"

#include <system_error>

#include "core/time/TimeUtils.h"
#include "engine/assets/Files.h"
#include "services/help_desk/ConversationPage.h"

void HelpDesk::Install(std::string platformId, std::string domain, json::object configuration) {
    _installation = {{"platformId", platformId}, {"domain", domain}, {"configuration", std::move(configuration)}};
}

void HelpDesk::Login(json::object user) {
    _user = std::move(user);
    Log::Event("help_desk", "login");
}

void HelpDesk::Logout() {
    _user.clear();
    Log::Event("help_desk", "logout");
}

void HelpDesk::ShowConversation(json::object configuration) {
    if (_conversation) return;
    // The callback holds this desk's pointer, so the desk must outlive the page. The configuration
    // is the one from the opening, whereas user and installation are read when the question is
    // sent.
    _conversation = ConversationPage::Show([this, configuration = std::move(configuration)](
                                               const std::string& question) { return Send(question, configuration); });
}

std::filesystem::path HelpDesk::Folder() { return Files::DataFolder() / "help_desk"; }

bool HelpDesk::Send(std::string_view question, const json::object& configuration) const {
    // One reading serves both as the record's time and as the file name: 1700000000000 gives
    // question-1700000000000.json.
    const auto time = TimeUtils::TimestampMilliseconds();
    const json::object asked{{"question", question},
                             {"time", time},
                             {"user", _user},
                             {"desk", _installation},
                             {"conversation", configuration}};
    try {
        Files::Replace(Folder() / fmt::format("question-{}.json", time), ToText(asked));
    } catch (const std::system_error& error) {
        // Only system errors, which include those of std::filesystem, turn into false; other
        // exceptions pass through to the caller.
        Log::Event("help_desk", "failure", {{"reason", error.what()}});
        return false;
    }
    Log::Event("help_desk", "question");
    return true;
}
