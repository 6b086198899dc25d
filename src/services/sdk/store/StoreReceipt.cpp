#include "services/sdk/store/StoreReceipt.h"

#include <openssl/hmac.h>
#include <openssl/rand.h>

#include "engine/assets/Preferences.h"

namespace {
constexpr std::string_view kSigningKey = "store.key", kUsedKey = "store.transactions";

std::string ToHex(std::span<const unsigned char> bytes) {
    std::string text;
    for (const unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}

std::string SigningKey() {
    std::string key = Preferences::GetSecret(kSigningKey);
    if (key.empty()) {
        std::array<unsigned char, 32> bytes;
        if (RAND_bytes(bytes.data(), bytes.size()) != 1)
            throw std::runtime_error("no random bytes for the store's key");
        key = ToHex(bytes);
        Preferences::SetSecret(kSigningKey, key);
    }
    return key;
}

std::string Sign(const std::string& content) {
    const std::string key = SigningKey();
    std::array<unsigned char, EVP_MAX_MD_SIZE> mark;
    unsigned length = 0;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(content.data()),
         content.size(), mark.data(), &length);
    return ToHex({mark.data(), length});
}

bool Holds(const json::value& content, std::string_view member, const std::string& text) {
    const json::value* found = FindMember(content, member);
    return found && *found == json::value(text);
}
}  // namespace

StoreReceipt StoreReceipt::Write(const std::string& productId, const std::string& transactionId) {
    const std::string content = ToText(json::object{{"productId", productId}, {"transactionId", transactionId}});
    return {content, Sign(content)};
}

std::optional<TamberPurchaseFailureReason> ReceiptValidator::Check(const StoreReceipt& receipt,
                                                                   const std::string& productId) {
    if (receipt.content.empty()) return TamberPurchaseFailureReason::IAPValidationAbortedEmptyReceipt;
    if (receipt.signature != Sign(receipt.content)) return TamberPurchaseFailureReason::SignatureInvalid;
    const json::value content = ParseJson(receipt.content).value_or(nullptr);
    if (!Holds(content, "productId", productId)) return TamberPurchaseFailureReason::SignatureInvalid;
    for (const std::string& used : UsedTransactions())
        if (Holds(content, "transactionId", used)) return TamberPurchaseFailureReason::DuplicateTransaction;
    return std::nullopt;
}

std::vector<std::string> ReceiptValidator::UsedTransactions() {
    std::vector<std::string> used;
    const auto saved = ParseJson(Preferences::GetText(kUsedKey, "[]"));
    if (saved) Codec<std::vector<std::string>>::Read(used, *saved, {});
    return used;
}

void ReceiptValidator::MarkUsed(const std::string& transactionId) {
    std::vector<std::string> used = UsedTransactions();
    used.push_back(transactionId);
    Preferences::SetText(kUsedKey, ToText(Codec<std::vector<std::string>>::Write(used, {})));
}
