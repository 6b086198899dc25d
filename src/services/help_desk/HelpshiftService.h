#pragma once
#include "core/services/IService.h"
#include "engine/data/Json.h"
#include "engine/scene/DataAsset.h"
#include "engine/streams/Subscription.h"

class HelpDesk;
class NakamaServer;

// Which help desk the game belongs to.
class HelpDeskSettings : public DataAsset {
public:
    std::string DomainName, AndroidID;
    Link<NakamaServer> server;  // whose accounts the players have there
    FIELDS(DomainName, AndroidID, server)
};

// The players' way to the people who help them: they see with each question who asks, and how far he has come. It is
// ready at once and never calls back: the start doesn't wait for it.
class HelpshiftService : public Corvex::SystemOf<Object> {
public:
    HelpshiftService();
    ~HelpshiftService() override;

    void ShowConversation();

    void Init(OnSystemInit) override { OnInit({}); }
    void OnAllSystemsReady() override;
    void OnGameDestroy() override;
    std::string DisplayText() const override { return "HelpshiftService"; }

private:
    static json::object GetInstallConfig();
    json::object GetConversationConfig() const;
    json::object GetCifs() const;  // the custom issue fields, as they are now
    void OnAuthenticated(bool isAuthenticated);

    std::unique_ptr<HelpDesk> _helpshiftX;  // none until it is installed
    const NakamaServer* _nakama = nullptr;
    Subscription _authentication;
};
