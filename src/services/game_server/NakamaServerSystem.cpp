#include "services/game_server/NakamaServerSystem.h"

#include "services/game_server/NakamaConstants.h"
#include "services/game_server/screens/MergeAccountsPopup.h"
#include "services/sdk/analytics/AnalyticsChannels.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(NakamaServerSystem);

void NakamaServerSystem::OnAllSystemsReady() {
    NakamaServer::AuthProviders providers;
    providers.push_back(std::make_unique<FacebookAuthProvider>(Server()));
    providers.push_back(std::make_unique<AppleAuthProvider>(Server()));
    Server().StartServer(std::move(providers));
    _authenticated = Server().isUserAuthenticated.Subscribe([this] { TellTamberId(); });
}

void NakamaServerSystem::TellTamberId() {
    if (!Server().isUserAuthenticated.Get()) return;
    const std::string id = AnalyticsUserIdHelper::GetUserId();
    AreAnalyticsAllowed() ? Server().LinkTamberId(id) : Server().UnlinkTamberId(id);
}

void NakamaServerSystem::OnGameDestroy() {
    _authenticated.End();
    Server().StopServer();
}

Task<bool> NakamaServerSystem::LogIn(AuthProvider& provider) {
    const bool isLinked = co_await Server().LinkProvider(provider, *this);
    if (!isLinked && UiSystem::GetStackedUiScreen<MergeAccountsPopup>()) UiSystem::CloseScreen<MergeAccountsPopup>();
    co_return isLinked;
}

// --- which of two accounts is kept

Task<AccountMergeOption> NakamaServerSystem::MergeAccounts(NakamaSession currentSession, NakamaSession newSession) {
    const std::string collection(NakamaConstants::PlayerDataCollectionKey);
    const Objects shown{{collection, std::string(NakamaConstants::CoinsStorageKey), {}},
                        {collection, std::string(NakamaConstants::CityStateStorageKey), {}},
                        {collection, std::string(NakamaConstants::LevelStorageKey), {}}};
    const Objects current = co_await Server().Client()->ReadObjects(currentSession, shown);
    const Objects other = co_await Server().Client()->ReadObjects(newSession, shown);
    co_return co_await DefineMergeOptionAsync(current, other);
}

Task<AccountMergeOption> NakamaServerSystem::DefineMergeOptionAsync(Objects oldPlayerState, Objects newPlayerState) {
    const TaskSource<AccountMergeOption> choice;
    ShowPopupToSelectProfile(oldPlayerState, newPlayerState,
                             [choice](AccountMergeOption option) { choice.Finish(option); });
    co_return co_await choice;
}

void NakamaServerSystem::ShowPopupToSelectProfile(const Objects& oldPlayerState, const Objects& newPlayerState,
                                                  std::function<void(AccountMergeOption)> onFinishCallback) {
    UiSystem::ShowScreen<MergeAccountsPopup>(
        [&](MergeAccountsPopup& popup) { popup.Init(oldPlayerState, newPlayerState, std::move(onFinishCallback)); });
}
