#pragma once
#include "core/services/AssetSystem.h"
#include "services/game_server/NakamaServer.h"

// Keeps the connection to the game server while the game runs, and asks the player which account he wants to keep when
// a login belongs to another one.
class NakamaServerSystem : public AssetSystem, public IAccountMergeHandler {
public:
    NakamaServer& Server() const { return *_server; }

    Task<bool> LogIn(AuthProvider& provider);  // whether it is linked now
    void TellTamberId();                       // the server knows it as long as the player allows analytics
    Task<AccountMergeOption> MergeAccounts(NakamaSession currentSession, NakamaSession newSession) override;

    void OnAllSystemsReady() override;
    void OnGameDestroy() override;

    FIELDS(_server)

private:
    using Objects = NakamaClient::Objects;
    Task<AccountMergeOption> DefineMergeOptionAsync(Objects oldPlayerState, Objects newPlayerState);
    static void ShowPopupToSelectProfile(const Objects& oldPlayerState, const Objects& newPlayerState,
                                         std::function<void(AccountMergeOption)> onFinishCallback);

    Link<NakamaServer> _server;
    Subscription _authenticated;
};
