#pragma once
#include "core/services/AssetSystem.h"

// The game server, as the game sees it.
class NakamaServer : public DataAsset {
public:
    Reactive<bool> isUserAuthenticated;
    const std::string& UserId() const { return _userId; }  // empty until then

    Subject<> accountMerged;  // the player's account and another one became one

    FIELDS()

private:
    std::string _userId;
};

// Keeps the connection to the game server while the game runs.
class NakamaServerSystem : public AssetSystem {
public:
    NakamaServer& Server() const { return *_server; }

    FIELDS(_server)

private:
    Link<NakamaServer> _server;
};
