// Speaks TLS with a certificate that it made for itself.
#pragma once
#include <openssl/evp.h>
#include <openssl/ssl.h>
#include <openssl/x509.h>

#include "tests/engine/http/loopback_server.h"

// Answers a single connection on a thread of its own, so the test's own thread is free to be the
// client.
class SelfSignedServer {
public:
    SelfSignedServer() : context_(SSL_CTX_new(TLS_server_method())), listener_(Listen(port_)) {
        EVP_PKEY* key = EVP_EC_gen("P-256");
        X509* certificate = X509_new();
        // Valid from now on and for 3600 seconds, an hour.
        X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        auto* host = reinterpret_cast<const unsigned char*>("127.0.0.1");
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
        // Issuer and subject are the same name, and the key signs its own certificate. Signing
        // comes last because the signature covers the fields set above.
        X509_set_issuer_name(certificate, name);
        X509_sign(certificate, key, EVP_sha256());
        SSL_CTX_use_certificate(context_, certificate);
        SSL_CTX_use_PrivateKey(context_, key);
        // The context holds references of its own to both, so these calls only give up the
        // constructor's.
        X509_free(certificate);
        EVP_PKEY_free(key);
        // Started last, when the context has its certificate and key: a client may connect at
        // once.
        thread_ = std::thread([this] { ServeOne(); });
    }
    ~SelfSignedServer() {
        // On Linux this wakes an accept that still waits, so join returns even if no client ever
        // came.
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
        SSL_CTX_free(context_);
    }

    std::string Url() const { return "https://127.0.0.1:" + std::to_string(port_) + "/"; }

private:
    void ServeOne() {
        int peer = accept(listener_, nullptr, nullptr);
        if (peer < 0) return;
        SSL* session = SSL_new(context_);
        SSL_set_fd(session, peer);
        char request[4096];
        std::string reply = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
        // A client that refuses the certificate breaks off the handshake and gets no reply.
        if (SSL_accept(session) == 1 && SSL_read(session, request, sizeof request) > 0) {
            SSL_write(session, reply.data(), static_cast<int>(reply.size()));
        }
        SSL_free(session);
        close(peer);
    }

    SSL_CTX* context_;
    int port_ = 0;
    int listener_;
    std::thread thread_;
};
