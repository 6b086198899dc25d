/*
 * Makes a fresh key and a self-signed certificate in memory and puts both into a TLS server
 * context. The constructor does all of it, so Server can be used at once, while Write saves the
 * certificate alone, without its key, as PEM for a client to trust.
 */
#pragma once
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <cstdio>
#include <filesystem>
#include <memory>

// A new certificate for "localhost" that is its own authority. Nobody trusts it until its file is among the trusted.
class Certificate {
public:
    Certificate() {
        X509* it = _certificate.get();
        // Extensions, such as the host name below, need version 3.
        X509_set_version(it, X509_VERSION_3);
        ASN1_INTEGER_set(X509_get_serialNumber(it), 1);
        // Starting a day back leaves room for clocks that differ a little.
        X509_gmtime_adj(X509_getm_notBefore(it), -kDay);
        X509_gmtime_adj(X509_getm_notAfter(it), kDay);
        X509_NAME* name = X509_get_subject_name(it);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("A test"), -1, -1,
                                   0);
        // Issuer and subject are the same, as the certificate is signed with its own key.
        X509_set_issuer_name(it, name);
        X509_EXTENSION* hosts = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(it, hosts, -1);
        // X509_add_ext stores a copy, so this one is still ours to free.
        X509_EXTENSION_free(hosts);
        X509_set_pubkey(it, _key.get());
        // Signing comes last, because the signature covers everything set above.
        X509_sign(it, _key.get(), EVP_sha256());
        SSL_CTX_use_certificate(_server.get(), it);
        SSL_CTX_use_PrivateKey(_server.get(), _key.get());
    }

    void Write(const std::filesystem::path& path) const {
        const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "w"), std::fclose);
        PEM_write_X509(file.get(), _certificate.get());
    }
    // Stays owned by this object; the context takes its own references to the certificate and the
    // key.
    SSL_CTX* Server() const { return _server.get(); }

private:
    static constexpr long kDay = 24 * 60 * 60;
    // Members are built in this order and before the constructor's body, which uses all three.
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> _key{EVP_EC_gen("P-256"), EVP_PKEY_free};
    const std::unique_ptr<X509, void (*)(X509*)> _certificate{X509_new(), X509_free};
    const std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> _server{SSL_CTX_new(TLS_server_method()), SSL_CTX_free};
};
