#include "services/game_server/storage/NakamaStorageService.h"

#include "core/persistence/PersistenceDataSystem.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Preferences.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/storage/StorableObjectHandler.h"

REGISTER_ASSET(StorableObjectHandler);
REGISTER_ASSET(NakamaStorageService);

namespace {
std::string UnsentKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".unsent"; }
std::string KeptKey(const std::string& compoundKey) { return compoundKey + ".merge"; }
}  // namespace

void StorableObjectHandler::Save(std::string value) { storageService->WriteStateObject(*this, std::move(value)); }
void StorableObjectHandler::Read() { storageService->ReadStateObject(*this); }
bool StorableObjectHandler::IsUnsent() const { return storageService->IsUnsent(*this); }

void NakamaStorageService::OnNakamaStarted() {
    _authenticated = nakama->isUserAuthenticated.Subscribe([this](bool isAuthenticated) {
        if (!isAuthenticated) return;
        for (auto& [handler, request] : pendingRequests)
            if (!request.isInFlight) SendWaiting(*handler);
    });
}

// --- writing

void NakamaStorageService::WriteStateObject(StorableObjectHandler& handler, std::string value) {
    if (!nakama) return;  // offline for good
    Preferences::SetInt(UnsentKey(handler), 1);
    PendingRequest& request = pendingRequests[&handler];
    request.waiting = std::move(value);
    if (!request.isInFlight && nakama->isUserAuthenticated.Get()) SendWaiting(handler);
}

bool NakamaStorageService::IsUnsent(const StorableObjectHandler& handler) const {
    return Preferences::Has(UnsentKey(handler));
}

Task<> NakamaStorageService::SendWaiting(StorableObjectHandler& handler) {
    constexpr double kPauseWithoutNetwork = 15;
    PendingRequest& request = pendingRequests[&handler];
    request.isInFlight = true;
    while (request.waiting) {
        request.sent = *std::exchange(request.waiting, std::nullopt);
        Outcome outcome = co_await Write(handler, request.sent);
        if (outcome == Outcome::Conflict) outcome = co_await Read(handler);
        if (outcome == Outcome::Done && !request.waiting) Preferences::Delete(UnsentKey(handler));
        if (outcome == Outcome::Unreachable) {
            if (!request.waiting) request.waiting = request.sent;
            co_await RealSeconds(kPauseWithoutNetwork);
        }
    }
    request.isInFlight = false;
}

// What an earlier run knew doesn't count: its record may have been lost since then, and must not wipe the copy.
Task<NakamaStorageService::Outcome> NakamaStorageService::Write(StorableObjectHandler& handler, std::string value) {
    const std::string& key = handler.CompoundKey();
    const std::string version = _known.contains(key) ? Preferences::GetText(key) : "";
    const NakamaStorageObject object{handler.Collection(), handler.Key(), value, version.empty() ? "*" : version};
    try {
        const std::string written = co_await nakama->Request(&NakamaClient::WriteObject, object, responseTimeout);
        NakamaLog::Info("Saved: " + value);
        Preferences::SetText(key, written);
        _known.insert(key);
        co_return Outcome::Done;
    } catch (const NakamaError& error) {
        if (error.IsVersionConflict()) co_return Outcome::Conflict;
        NakamaLog::Problem("Failed to write. ", error);
        co_return error.IsUnreachable() ? Outcome::Unreachable : Outcome::Refused;
    }
}

// --- reading

Task<> NakamaStorageService::ReadStateObject(StorableObjectHandler& handler) { co_await Read(handler); }

Task<NakamaStorageService::Outcome> NakamaStorageService::Read(StorableObjectHandler& handler) {
    NakamaStorageObject copy{handler.Collection(), handler.Key(), {}};
    try {
        const NakamaClient::Objects found =
            co_await nakama->Request(&NakamaClient::ReadObjects, NakamaClient::Objects{copy});
        if (!found.empty()) copy = found.front();
    } catch (const NakamaError& error) {
        NakamaLog::Problem("Failed to read. ", error);
        co_return error.IsUnreachable() ? Outcome::Unreachable : Outcome::Refused;
    }
    if (!copy.value.empty()) NakamaLog::Info("Recieved: " + copy.value);
    Preferences::SetText(handler.CompoundKey(), copy.version);
    _known.insert(handler.CompoundKey());
    if (!IsOwn(handler, copy.value)) Merge(handler, copy.value);
    MergeKept(handler);
    co_return Outcome::Done;
}

// The answer to a write may be lost on the way. What was sent then is no news: it would bring back what the player has
// spent meanwhile.
bool NakamaStorageService::IsOwn(StorableObjectHandler& handler, const std::string& value) const {
    const auto request = pendingRequests.find(&handler);
    return request != pendingRequests.end() && request->second.isInFlight && !value.empty() &&
           ParseJson(request->second.sent) == ParseJson(value);
}

void NakamaStorageService::Merge(const StorableObjectHandler& handler, const std::string& remote) const {
    try {
        if (handler.mergeAction) handler.mergeAction(remote);
    } catch (const std::exception& error) {
        NakamaLog::Error(fmt::format("The server's copy of {} can't be merged: {}", handler.Key(), error.what()));
    }
}

// --- the records of an account that was given up

void NakamaStorageService::KeepToMerge(const NakamaClient::Objects& records) {
    for (const auto& record : records) Preferences::SetText(KeptKey(record.collection + record.key), record.value);
    Preferences::Flush();
}

void NakamaStorageService::ForgetToMerge(const NakamaClient::Objects& records) {
    for (const auto& record : records) Preferences::Delete(KeptKey(record.collection + record.key));
}

// Forgotten only when what was taken of it is on the disk.
void NakamaStorageService::MergeKept(const StorableObjectHandler& handler) const {
    const std::string key = KeptKey(handler.CompoundKey()), other = Preferences::GetText(key);
    if (other.empty()) return;
    Merge(handler, other);
    if (_persistenceDataSystem->SaveToFiles()) Preferences::Delete(key);
}
