#pragma once
#include "core/services/AssetSystem.h"

// The game server, as the game sees it.
class NakamaServer : public DataAsset {
public:
    Subject<> accountMerged;  // the player's account and another one became one

    FIELDS()
};

// Keeps the connection to the game server while the game runs.
class NakamaServerSystem : public AssetSystem {
public:
    NakamaServer& Server() const { return *_server; }

    FIELDS(_server)

private:
    Link<NakamaServer> _server;
};
