#pragma once
#include "engine/data/Json.h"
#include "engine/scene/SceneObject.h"

// The help desk's part on the device. Behind this one sits nobody: each question is written to a file among the
// player's data, with all that was sent along, and the player is told so.
class HelpDesk {
public:
    // The desk of the app with that id on this platform, at that host.
    void Install(std::string platformId, std::string domain, json::object configuration);
    void Login(json::object user);
    void Logout();
    void ShowConversation(json::object configuration);  // nothing while one is open

    // Whether the disk took it.
    bool Send(std::string_view question, const json::object& configuration) const;
    static std::filesystem::path Folder();  // where the questions are

private:
    json::object _installation, _user;  // no user when nobody is logged in
    Ref<SceneObject> _conversation;
};
