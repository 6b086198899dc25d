#pragma once
#include <map>
#include <optional>
#include <set>

#include "services/game_server/NakamaService.h"
#include "services/game_server/client/NakamaClient.h"
#include "services/game_server/storage/StorableObjectHandler.h"

class PersistenceDataSystem;
class PlayerDataSystem;
class ServerCopies;

// Carries records to the game server and back. A record is written over no other copy than the one that was merged
// last, so that no device can wipe what another one has reached.
class NakamaStorageService : public NakamaService {
public:
    void OnNakamaStarted() override;
    void OnNakamaShutDown() override { Dispose(); }
    void Dispose() override { _authenticated.End(); }

    void WriteStateObject(StorableObjectHandler& handler, std::string value);
    Task<> ReadStateObject(StorableObjectHandler& handler);
    const std::string& Ancestor() const { return _ancestor; }

    // Records of an account that is given up for this one: each is merged after the next reading of its own.
    static void KeepToMerge(const NakamaClient::Objects& records);
    static void ForgetToMerge(const NakamaClient::Objects& records);

    FIELDS(responseTimeout, _persistenceDataSystem, _playerDataSystem)

private:
    struct PendingRequest {
        bool isInFlight = false;
        std::optional<std::string> waiting;  // the latest value
    };
    enum class Outcome { Done, Conflict, Unreachable, Refused };

    Task<> SendWaiting(StorableObjectHandler& handler);
    Task<Outcome> Deliver(StorableObjectHandler& handler, std::string value);
    Task<Outcome> Write(StorableObjectHandler& handler, std::string value);
    Task<> SavePlayer();
    Task<Outcome> Read(StorableObjectHandler& handler);
    std::string FindAncestor(const StorableObjectHandler& handler, const NakamaStorageObject& copy) const;
    void RememberCopy(const StorableObjectHandler& handler, const NakamaStorageObject& copy,
                      const std::string& merged = {});
    bool Merge(const StorableObjectHandler& handler, const std::string& remote) const;  // false if it can't be read
    std::string KeptCopy(const StorableObjectHandler& handler) const;  // none until the accounts are one
    ServerCopies& Copies() const;

    double responseTimeout = 10;
    Link<PersistenceDataSystem> _persistenceDataSystem;
    Link<PlayerDataSystem> _playerDataSystem;

    std::map<StorableObjectHandler*, PendingRequest> pendingRequests;
    std::set<StorableObjectHandler*> _reading;
    std::set<std::string> _known;  // whose copy on the server was seen in this run
    std::string _ancestor;         // of that copy and the own record
    Subscription _authenticated;
};
