#include "services/game_server/storage/NakamaStorageService.h"

#include <random>

#include "core/persistence/PersistenceDataSystem.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Preferences.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/storage/StorableObjectHandler.h"

REGISTER_ASSET(StorableObjectHandler);
REGISTER_ASSET(NakamaStorageService);

namespace {
constexpr double kPauseWithoutNetwork = 15;

// Beside the version of the copy that was known last, this is kept of each record, so that a later run too can tell
// which of two states came first:
std::string OwnKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".own"; }  // its last state
std::string UnsentKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".unsent"; }
std::string SentKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".sent"; }  // no answer yet
std::string AccountKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".account"; }
std::string BaseKey(const StorableObjectHandler& handler) { return handler.CompoundKey() + ".base"; }  // that copy
std::string KeptKey(const std::string& compoundKey) { return compoundKey + ".merge"; }

// A copy names the last write of each device that is in it. So two devices that come to the same number are told apart,
// and a write without an answer is found again in what others have made of it.
constexpr std::string_view kWrites = "Writes", kDeviceKey = "game_server.device";

std::string NewName() { return fmt::format("{:08x}", std::random_device()()); }

json::object WritesIn(const std::string& copy) {
    const auto document = ParseJson(copy);
    const json::value* writes = document ? FindMember(*document, kWrites) : nullptr;
    return writes && writes->is_object() ? writes->get_object() : json::object();
}

std::optional<json::value> WithoutWrites(const std::string& copy) {
    auto document = ParseJson(copy);
    if (document && document->is_object()) document->get_object().erase(kWrites);
    return document;
}

std::string Signed(const std::string& value, const std::string& base) {
    if (!Preferences::Has(kDeviceKey)) Preferences::SetText(kDeviceKey, NewName());
    std::optional<json::value> document = ParseJson(value);
    if (!document || !document->is_object()) return value;
    json::object writes = WritesIn(base);
    writes[Preferences::GetText(kDeviceKey)] = NewName();
    document->get_object()[kWrites] = std::move(writes);
    return ToText(*document);
}
}  // namespace

void StorableObjectHandler::Save(std::string value) { storageService->WriteStateObject(*this, std::move(value)); }
void StorableObjectHandler::Read() { storageService->ReadStateObject(*this); }
bool StorableObjectHandler::IsUnsent() const { return storageService->IsUnsent(*this); }
ServerCopy StorableObjectHandler::Compare(const std::string& own) const { return storageService->Compare(*this, own); }
const std::string& StorableObjectHandler::Ancestor() const { return storageService->Ancestor(); }

void NakamaStorageService::OnNakamaStarted() {
    _authenticated = nakama->isUserAuthenticated.Subscribe([this](bool isAuthenticated) {
        if (!isAuthenticated) return _known.clear();
        for (auto& [handler, request] : pendingRequests)
            if (!request.isInFlight) SendWaiting(*handler);
    });
}

// --- writing

void NakamaStorageService::WriteStateObject(StorableObjectHandler& handler, std::string value) {
    if (!nakama) return;  // offline for good
    Preferences::SetInt(UnsentKey(handler), 1);
    Preferences::SetText(OwnKey(handler), value);
    PendingRequest& request = pendingRequests[&handler];
    request.waiting = std::move(value);
    if (!request.isInFlight && nakama->isUserAuthenticated.Get()) SendWaiting(handler);
}

bool NakamaStorageService::IsUnsent(const StorableObjectHandler& handler) const {
    return Preferences::Has(UnsentKey(handler));
}

Task<> NakamaStorageService::SendWaiting(StorableObjectHandler& handler) {
    PendingRequest& request = pendingRequests[&handler];
    request.isInFlight = true;
    while (request.waiting) {
        const std::string base = Preferences::GetText(BaseKey(handler));
        const std::string value = Signed(*std::exchange(request.waiting, std::nullopt), base);
        Outcome outcome = co_await Deliver(handler, value);
        // The same again: it may have arrived, and only the answer was lost. But if the record was merged meanwhile,
        // that is waiting, and this would wipe what others have reached.
        while (outcome == Outcome::Unreachable) {
            co_await RealSeconds(kPauseWithoutNetwork);
            const bool isMerged = Preferences::GetText(BaseKey(handler)) != base;
            outcome = isMerged ? Outcome::Conflict : co_await Deliver(handler, value);
        }
        if (outcome == Outcome::Done && !request.waiting) Preferences::Delete(UnsentKey(handler));
    }
    request.isInFlight = false;
}

// Over no other copy than one that was seen in this run: the player's record may have been lost since an earlier one.
Task<NakamaStorageService::Outcome> NakamaStorageService::Deliver(StorableObjectHandler& handler, std::string value) {
    Outcome outcome = Outcome::Conflict;
    if (_known.contains(handler.CompoundKey())) outcome = co_await Write(handler, value);
    if (outcome == Outcome::Conflict) outcome = co_await Read(handler);
    if (outcome != Outcome::Unreachable) Preferences::Delete(SentKey(handler));
    co_return outcome;
}

Task<NakamaStorageService::Outcome> NakamaStorageService::Write(StorableObjectHandler& handler, std::string value) {
    const std::string version = Preferences::GetText(handler.CompoundKey()), account = nakama->UserId();
    const NakamaStorageObject object{handler.Collection(), handler.Key(), value, version.empty() ? "*" : version};
    Preferences::SetText(SentKey(handler), value);
    try {
        const std::string written = co_await nakama->Request(&NakamaClient::WriteObject, object, responseTimeout);
        if (account != nakama->UserId()) co_return Outcome::Conflict;  // the player has another account by now
        NakamaLog::Info("Saved: " + value);
        const bool isReadMeanwhile = Preferences::GetText(handler.CompoundKey()) != version;  // with what came after it
        if (!isReadMeanwhile) RememberCopy(handler, {{}, {}, value, written});
        co_return Outcome::Done;
    } catch (const NakamaError& error) {
        if (error.IsVersionConflict()) co_return Outcome::Conflict;
        NakamaLog::Problem("Failed to write. ", error);
        co_return error.IsUnreachable() ? Outcome::Unreachable : Outcome::Refused;
    }
}

// --- reading

Task<> NakamaStorageService::ReadStateObject(StorableObjectHandler& handler) {
    if (!_reading.insert(&handler).second) co_return;
    while (co_await Read(handler) == Outcome::Unreachable) co_await RealSeconds(kPauseWithoutNetwork);
    _reading.erase(&handler);
}

Task<NakamaStorageService::Outcome> NakamaStorageService::Read(StorableObjectHandler& handler) {
    const NakamaStorageObject wanted{handler.Collection(), handler.Key(), {}};
    NakamaStorageObject copy;
    std::string known, account;
    do {  // again, if a write was faster: what the answer tells is over then
        known = Preferences::GetText(handler.CompoundKey());
        account = nakama->UserId();
        try {
            const NakamaClient::Objects found =
                co_await nakama->Request(&NakamaClient::ReadObjects, NakamaClient::Objects{wanted});
            copy = found.empty() ? wanted : found.front();
        } catch (const NakamaError& error) {
            NakamaLog::Problem("Failed to read. ", error);
            co_return error.IsUnreachable() ? Outcome::Unreachable : Outcome::Refused;
        }
    } while (known != Preferences::GetText(handler.CompoundKey()) || account != nakama->UserId());
    if (!copy.value.empty()) NakamaLog::Info("Recieved: " + copy.value);
    _ancestor = FindAncestor(handler, copy);
    const ServerCopy judged = JudgeCopy(handler, copy);
    RememberCopy(handler, copy);
    Merge(handler, copy.value, judged);
    _ancestor.clear();
    MergeKept(handler);
    co_return Outcome::Done;
}

// Nobody else has changed anything since, if it says the same as the one that both come from. Each start of a device
// writes it anew.
ServerCopy NakamaStorageService::JudgeCopy(const StorableObjectHandler& handler,
                                           const NakamaStorageObject& copy) const {
    if (Preferences::GetText(AccountKey(handler)) != nakama->UserId()) return ServerCopy::Apart;
    if (WithoutWrites(copy.value) == WithoutWrites(_ancestor)) return ServerCopy::Older;
    return IsUnsent(handler) ? ServerCopy::Apart : ServerCopy::Newer;
}

// The copy that was known last; or the one that was sent after it, if others have made theirs from that.
std::string NakamaStorageService::FindAncestor(const StorableObjectHandler& handler,
                                               const NakamaStorageObject& copy) const {
    if (Preferences::GetText(AccountKey(handler)) != nakama->UserId()) return {};
    const std::string base = Preferences::GetText(BaseKey(handler)), sent = Preferences::GetText(SentKey(handler));
    const std::string device = Preferences::GetText(kDeviceKey);
    const auto own = [&device](const std::string& text) {
        const json::object writes = WritesIn(text);
        const json::value* name = writes.if_contains(device);
        return name ? ToText(*name) : "";
    };
    const bool hasArrived = !sent.empty() && own(copy.value) == own(sent) && own(base) != own(sent);
    return hasArrived ? sent : base;
}

void NakamaStorageService::RememberCopy(const StorableObjectHandler& handler, const NakamaStorageObject& copy) {
    const std::string account = Preferences::GetText(AccountKey(handler));
    if (!account.empty() && account != nakama->UserId()) Preferences::SetInt(UnsentKey(handler), 1);
    Preferences::SetText(AccountKey(handler), nakama->UserId());
    Preferences::SetText(handler.CompoundKey(), copy.version);
    Preferences::SetText(BaseKey(handler), copy.value);
    _known.insert(handler.CompoundKey());
}

// Whether what came of it is on the disk. What was added up must be there before it is noted that it was.
bool NakamaStorageService::Merge(const StorableObjectHandler& handler, const std::string& remote, ServerCopy copy) {
    _merged = copy;
    try {
        if (handler.mergeAction) handler.mergeAction(remote);
    } catch (const std::exception& error) {
        NakamaLog::Error(fmt::format("The server's copy of {} can't be merged: {}", handler.Key(), error.what()));
    }
    _merged = ServerCopy::Apart;
    if (copy == ServerCopy::Newer) _persistenceDataSystem->SaveAtOnce();
    return copy != ServerCopy::Apart || _persistenceDataSystem->SaveToFiles();
}

// A record that isn't as it was left has lost something, or was changed while the game had no server.
ServerCopy NakamaStorageService::Compare(const StorableObjectHandler& handler, const std::string& own) const {
    return own == Preferences::GetText(OwnKey(handler)) ? _merged : ServerCopy::Unknown;
}

// --- the records of an account that was given up

void NakamaStorageService::KeepToMerge(const NakamaClient::Objects& records) {
    for (const auto& record : records) Preferences::SetText(KeptKey(record.collection + record.key), record.value);
    Preferences::Flush();
}

void NakamaStorageService::ForgetToMerge(const NakamaClient::Objects& records) {
    for (const auto& record : records) Preferences::Delete(KeptKey(record.collection + record.key));
}

void NakamaStorageService::MergeKept(const StorableObjectHandler& handler) {
    const std::string key = KeptKey(handler.CompoundKey()), other = Preferences::GetText(key);
    if (other.empty() || nakama->IsMergeOpen()) return;
    if (Merge(handler, other, ServerCopy::Apart)) Preferences::Delete(key);
}
