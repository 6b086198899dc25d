/*
 * Writes and checks signed receipts and keeps the book of open and closed transactions. A receipt
 * is a short JSON text with an HMAC-SHA256 over it, made with a random key that is created on
 * first use. StoreBook::Open reads a new copy each time, and Add and Close write the whole copy
 * back, so changes have to be made through one copy at a time.
 */
#include "services/sdk/store/StoreReceipt.h"

#include <openssl/hmac.h>
#include <openssl/rand.h>

#include "engine/assets/Preferences.h"

namespace {
constexpr std::string_view kSigningKey = "store.key", kBookKey = "store.book";

std::string ToHex(std::span<const unsigned char> bytes) {
    std::string text;
    for (const unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}

std::string SigningKey() {
    std::string key = Preferences::GetSecret(kSigningKey);
    // Made once and then kept, since under another key the signatures of earlier receipts would no
    // longer match.
    if (key.empty()) {
        std::array<unsigned char, 32> bytes;
        if (RAND_bytes(bytes.data(), bytes.size()) != 1)
            throw std::runtime_error("no random bytes for the store's key");
        // The 32 bytes become 64 hex characters, and it is this text, not the bytes, that Sign
        // uses as the key.
        key = ToHex(bytes);
        Preferences::SetSecret(kSigningKey, key);
    }
    return key;
}

std::string Sign(const std::string& content) {
    const std::string key = SigningKey();
    // Has room for the longest digest; for SHA-256 the length comes back as 32, so the signature
    // is 64 hex characters.
    std::array<unsigned char, EVP_MAX_MD_SIZE> mark;
    unsigned length = 0;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(content.data()),
         content.size(), mark.data(), &length);
    return ToHex({mark.data(), length});
}

// Text that doesn't parse, a missing member and one that isn't a string all give an empty string,
// so callers need no error path.
std::string TextOf(const std::string& content, std::string_view member) {
    const json::value parsed = ParseJson(content).value_or(nullptr);
    const json::value* found = FindMember(parsed, member);
    return found && found->is_string() ? std::string(found->get_string()) : "";
}
}  // namespace

StoreReceipt StoreReceipt::Write(const std::string& productId, const std::string& transactionId) {
    const std::string content = ToText(json::object{{"productId", productId}, {"transactionId", transactionId}});
    // The signature covers this exact text, so the content has to be stored unchanged: the same
    // ids with other spacing would no longer match.
    return {content, Sign(content)};
}

std::string StoreReceipt::ProductId() const { return TextOf(content, "productId"); }
std::string StoreReceipt::TransactionId() const { return TextOf(content, "transactionId"); }

// Among the secrets, with the key that signs its receipts: one file holds both, so neither is ever without the other.
StoreBook StoreBook::Open() {
    StoreBook book;
    // Without a saved book, or when its text doesn't parse, the book stays empty.
    if (const auto saved = ParseJson(Preferences::GetSecret(kBookKey))) ReadFields(book, *saved);
    return book;
}

bool StoreBook::Save() const {
    Preferences::SetSecret(kBookKey, ToText(WriteFields(*this)));
    return Preferences::Flush();
}

bool StoreBook::Add(const StoreReceipt& receipt) {
    _open.push_back(receipt);
    if (Save()) return true;
    _open.pop_back();
    // SetSecret already holds the version with the receipt, so the shorter book is put in its
    // place; otherwise a later Flush could write a purchase that was reported as failed.
    Save();
    return false;
}

bool StoreBook::Close(const std::string& transactionId) {
    std::erase_if(_open, [&](const StoreReceipt& receipt) { return receipt.TransactionId() == transactionId; });
    // A repeated Close lists the id once but saves again, so a caller may retry after false.
    if (!IsClosed(transactionId)) _closed.push_back(transactionId);
    return Save();
}

std::optional<TamberPurchaseFailureReason> ReceiptValidator::Check(const StoreReceipt& receipt,
                                                                   const std::string& productId) {
    if (receipt.content.empty()) return TamberPurchaseFailureReason::IAPValidationAbortedEmptyReceipt;
    // The product is compared as well, so a receipt signed for one product doesn't pass for
    // another.
    if (receipt.signature != Sign(receipt.content) || receipt.ProductId() != productId)
        return TamberPurchaseFailureReason::SignatureInvalid;
    // The transaction id is read from the content, so this waits until the signature matches. An
    // open receipt passes here, and after Close the same one is a duplicate.
    if (StoreBook::Open().IsClosed(receipt.TransactionId())) return TamberPurchaseFailureReason::DuplicateTransaction;
    return std::nullopt;
}
