#include "services/game_server/storage/NakamaStorageService.h"

#include <random>

#include "core/persistence/PersistenceDataSystem.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Preferences.h"
#include "game/player/PlayerDataSystem.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/storage/ServerCopies.h"

REGISTER_ASSET(StorableObjectHandler);
REGISTER_ASSET(NakamaStorageService);

namespace {
constexpr double kPauseWithoutNetwork = 15;

std::string KeptKey(const std::string& compoundKey) { return compoundKey + ".merge"; }

// A copy names the last write of each device that is in it. So two devices that come to the same number are told apart,
// and a write without an answer is found again in what others have made of it. The names of one device rise.
constexpr std::string_view kWrites = "Writes", kDeviceKey = "game_server.device";

std::string NewName() { return fmt::format("{:08x}", std::random_device()()); }

std::string NameAfter(const std::string& last) {
    const unsigned long count = std::strtoul(last.substr(0, 8).c_str(), nullptr, 16);
    return fmt::format("{:08x}{}", count + 1, NewName());
}

json::object WritesIn(const std::string& copy) {
    const auto document = ParseJson(copy);
    const json::value* writes = document ? FindMember(*document, kWrites) : nullptr;
    return writes && writes->is_object() ? writes->get_object() : json::object();
}

std::string OwnWriteIn(const std::string& copy) {
    const json::object writes = WritesIn(copy);
    const json::value* name = writes.if_contains(Preferences::GetText(kDeviceKey));
    return name && name->is_string() ? std::string(std::string_view(name->get_string())) : "";
}

// The later copy of one account has no earlier write of any device.
bool IsOlder(const std::string& copy, const std::string& known) {
    const json::object writes = WritesIn(copy);
    return std::ranges::any_of(WritesIn(known), [&writes](const auto& write) {
        const json::value* name = writes.if_contains(write.key());
        return name && name->is_string() && write.value().is_string() &&
               name->get_string() < write.value().get_string();
    });
}

std::optional<json::value> WithoutWrites(const std::string& copy) {
    auto document = ParseJson(copy);
    if (document && document->is_object()) document->get_object().erase(kWrites);
    return document;
}

std::string WithWrites(const std::string& copy, json::object writes) {
    std::optional<json::value> document = ParseJson(copy);
    if (!document || !document->is_object()) return copy;
    document->get_object()[kWrites] = std::move(writes);
    return ToText(*document);
}

// The copy, naming also the writes that are in the other one.
std::string WithWritesOf(const std::string& other, const std::string& copy) {
    json::object writes = WritesIn(other);
    for (const auto& [device, name] : WritesIn(copy)) writes[device] = name;
    return WithWrites(copy, std::move(writes));
}

std::string Signed(const std::string& value, const std::string& base) {
    if (!Preferences::Has(kDeviceKey)) Preferences::SetText(kDeviceKey, NewName());
    json::object writes = WritesIn(base);
    writes[Preferences::GetText(kDeviceKey)] = NameAfter(OwnWriteIn(base));
    return WithWrites(value, std::move(writes));
}
}  // namespace

void StorableObjectHandler::Save(std::string value) { storageService->WriteStateObject(*this, std::move(value)); }
void StorableObjectHandler::Read() { storageService->ReadStateObject(*this); }
const std::string& StorableObjectHandler::Ancestor() const { return storageService->Ancestor(); }

ServerCopies& NakamaStorageService::Copies() const { return _playerDataSystem->PlayerData()->ServerCopies(); }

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
    PendingRequest& request = pendingRequests[&handler];
    const ServerCopy& known = Copies().Of(handler.CompoundKey());
    const bool isThere = known.account == nakama->UserId() && WithoutWrites(known.value) == ParseJson(value) &&
                         !OwnWriteIn(known.value).empty() && known.merged.empty();
    if (isThere && !request.isInFlight && !request.waiting) return;
    request.waiting = std::move(value);
    if (!request.isInFlight && nakama->isUserAuthenticated.Get()) SendWaiting(handler);
}

Task<> NakamaStorageService::SendWaiting(StorableObjectHandler& handler) {
    PendingRequest& request = pendingRequests[&handler];
    request.isInFlight = true;
    while (request.waiting) {
        const std::string base = Copies().Of(handler.CompoundKey()).value;
        const std::string value = Signed(*std::exchange(request.waiting, std::nullopt), base);
        Outcome outcome = co_await Deliver(handler, value);
        // The same again: it may have arrived, and only the answer was lost. But if the record was merged meanwhile,
        // that is waiting, and this would wipe what others have reached.
        while (outcome == Outcome::Unreachable) {
            co_await RealSeconds(kPauseWithoutNetwork);
            const bool isMerged = Copies().Of(handler.CompoundKey()).value != base;
            outcome = isMerged ? Outcome::Conflict : co_await Deliver(handler, value);
        }
    }
    request.isInFlight = false;
}

// Over no other copy than one that was seen in this run: the player's record may have been lost since an earlier one.
Task<NakamaStorageService::Outcome> NakamaStorageService::Deliver(StorableObjectHandler& handler, std::string value) {
    Outcome outcome = Outcome::Conflict;
    if (_known.contains(handler.CompoundKey())) outcome = co_await Write(handler, value);
    if (outcome == Outcome::Conflict) outcome = co_await Read(handler);
    co_return outcome;
}

Task<NakamaStorageService::Outcome> NakamaStorageService::Write(StorableObjectHandler& handler, std::string value) {
    const std::string version = Preferences::GetText(handler.CompoundKey()), account = nakama->UserId();
    const NakamaStorageObject object{handler.Collection(), handler.Key(), value, version.empty() ? "*" : version};
    auto& sent = Copies().Change(handler.CompoundKey()).sent;
    if (!std::ranges::count(sent, value)) sent.push_back(value);
    co_await SavePlayer();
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
        if (error.IsUnreachable()) co_return Outcome::Unreachable;
        std::erase(Copies().Change(handler.CompoundKey()).sent, value);
        co_return Outcome::Refused;
    }
}

// Before anything leaves: if the game is killed when the server has it and the disk hasn't, it counts twice. A disk
// that takes nothing holds up nothing for long.
Task<> NakamaStorageService::SavePlayer() {
    constexpr double kLongest = 1;
    const double end = Clock::RealSinceStart() + kLongest;
    const auto isSaved = [this] {
        const PlayerData& player = *_playerDataSystem->PlayerData();
        return !player.IsDirty() && !player.IsSaving();
    };
    _persistenceDataSystem->SaveAtOnce();
    while (!isSaved() && Clock::RealSinceStart() < end) co_await NextFrame();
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
    const std::string kept = KeptCopy(handler);
    RememberCopy(handler, copy, kept);

    PendingRequest& request = pendingRequests[&handler];
    const bool wasInFlight = std::exchange(request.isInFlight, true);  // what is made of all goes out at once
    const bool isMerged = Merge(handler, copy.value);
    if (!isMerged) Copies().Change(handler.CompoundKey()).value.clear();  // what the player has isn't made from it
    _ancestor.clear();
    if (!kept.empty()) Merge(handler, kept);
    request.isInFlight = wasInFlight;
    if (!wasInFlight && request.waiting) WriteStateObject(handler, *std::exchange(request.waiting, std::nullopt));
    if (!kept.empty() && _persistenceDataSystem->SaveToFiles()) Preferences::Delete(KeptKey(handler.CompoundKey()));
    co_return Outcome::Done;
}

// The copy that was known last; or the one that was sent after it, if others have made theirs from that. It may be one
// of an account that was merged into this one. None if this copy is older: then the server was restored from a backup.
// None either if another device has merged the same account into it by itself: what came from there would count twice.
std::string NakamaStorageService::FindAncestor(const StorableObjectHandler& handler,
                                               const NakamaStorageObject& copy) const {
    const ServerCopy& known = Copies().Of(handler.CompoundKey());
    const std::string own = OwnWriteIn(copy.value), last = OwnWriteIn(known.value);
    for (const std::string& sent : known.sent)
        if (!own.empty() && own == OwnWriteIn(sent)) return sent;
    const auto isInCopy = [writes = WritesIn(copy.value)](const auto& write) { return writes.contains(write.key()); };
    if (std::ranges::any_of(WritesIn(known.merged), isInCopy)) return {};
    const bool isSameAccount = known.account == nakama->UserId();
    if (isSameAccount) return IsOlder(copy.value, known.value) ? std::string() : known.value;
    return !own.empty() && own == last ? known.value : std::string();
}

// With the writes that are known of, though the server may not have heard yet of those in an account that was merged.
void NakamaStorageService::RememberCopy(const StorableObjectHandler& handler, const NakamaStorageObject& copy,
                                        const std::string& merged) {
    ServerCopy& known = Copies().Change(handler.CompoundKey());
    const bool isSameAccount = std::exchange(known.account, nakama->UserId()) == nakama->UserId();
    known.value = isSameAccount ? WithWritesOf(known.value, copy.value) : copy.value;
    if (!merged.empty()) known.value = WithWritesOf(known.merged = merged, known.value);
    if (WritesIn(known.value) == WritesIn(copy.value)) known.merged.clear();
    if (copy.version != Preferences::GetText(handler.CompoundKey())) known.sent.clear();
    Preferences::SetText(handler.CompoundKey(), copy.version);
    _known.insert(handler.CompoundKey());
}

bool NakamaStorageService::Merge(const StorableObjectHandler& handler, const std::string& remote) const {
    try {
        if (handler.mergeAction) handler.mergeAction(remote);
        return true;
    } catch (const std::exception& error) {
        NakamaLog::Error(fmt::format("The server's copy of {} can't be merged: {}", handler.Key(), error.what()));
        return false;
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

std::string NakamaStorageService::KeptCopy(const StorableObjectHandler& handler) const {
    return nakama->IsMergeOpen() ? std::string() : Preferences::GetText(KeptKey(handler.CompoundKey()));
}
