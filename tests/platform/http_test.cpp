/*
 * Tests the HTTP client against real servers on this machine. Each test sets up routes, starts a
 * LocalHost and sends a request; the server answers on its own threads, and the answer reaches the
 * test in a step of the engine. The client's time limit runs on the engine's clock, so tests reach
 * it with one long step instead of waiting. A failed request shows as status 0.
 */
#include "platform/devices/http.h"

#include <gtest/gtest.h>
#include <openssl/x509v3.h>

#include "local_host.h"
#include "platform/world/engine.h"

namespace {
// No answer may be there before the first step. The loop waits about 10 real seconds but passes
// only 2 on the engine's clock, which keeps clear of the client's own limit of fifteen. Status -1
// sets "nothing came" apart from the client's 0.
Http::Response Await(const Answer<Http::Response>& answer) {
    EXPECT_FALSE(answer.Given());
    for (int i = 0; i < 2000 && !answer.Given(); i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        Engine::Step(0.001);
    }
    return answer.Given() ? answer.Value() : Http::Response{-1, "nothing came"};
}

struct HttpTest : testing::Test {
    ~HttpTest() override { Engine::Reset(); }
};

TEST_F(HttpTest, SendsLoginAndFormAsTheServerReadsThem) {
    httplib::Server server;
    auto echo = [](const httplib::Request& request, httplib::Response& response) {
        // Sends back the login, the raw body and the name as the server decoded it, so both the
        // escaping and its meaning can be compared.
        response.set_content(request.get_header_value("Authorization") + "|" + request.body + "|" +
                                 request.get_param_value("name"),
                             "text/plain");
    };
    server.Get("/get", echo);
    server.Post("/set", echo);
    LocalHost host(server);

    // Each special letter can go wrong in its own way: a bare & would begin a new field, and a
    // bare + would be read as a space.
    std::string name = "Zoë & Co+";
    Http::Response got = Await(Http::Get(host.At("/get?name=" + Http::Escape(name)), {"me", "secret"}));
    EXPECT_EQ(got.Status, 200);
    EXPECT_EQ(got.Body, "Basic bWU6c2VjcmV0||" + name);

    got = Await(Http::Post(host.At("/set"), {{"uid", "1"}, {"data", "{\"a\": 1}"}, {"name", name}}));
    EXPECT_EQ(got.Body, "|uid=1&data=%7B%22a%22%3A%201%7D&name=Zo%C3%AB%20%26%20Co%2B|" + name);

    // 404 is an answer and keeps its status; a server that cannot be reached and an address that
    // cannot be read both give 0.
    EXPECT_EQ(Await(Http::Get(host.At("/none"))).Status, 404);
    EXPECT_EQ(Await(Http::Get("http://127.0.0.1:1/")).Status, 0);
    EXPECT_EQ(Await(Http::Get("no address")).Status, 0);
}

TEST_F(HttpTest, GivesUpAfterFifteenSeconds) {
    std::atomic<bool> over = false;
    httplib::Server server;
    server.Get("/", [&](const httplib::Request&, httplib::Response&) {
        while (!over) std::this_thread::yield();
    });
    LocalHost host(server);
    auto answer = Http::Get(host.At("/"));
    Engine::Step(14.9);
    EXPECT_FALSE(answer.Given());
    Engine::Step(0.2);
    ASSERT_TRUE(answer.Given());
    EXPECT_EQ(answer.Value().Status, 0);
    // Lets the handler end, or the host's destructor would wait for it forever.
    over = true;
}

TEST_F(HttpTest, AnAnswerWithoutAnEndFillsNoMemory) {
    std::atomic<size_t> sent = 0;
    httplib::Server server;
    server.Get("/endless", [&](const httplib::Request&, httplib::Response& response) {
        response.set_chunked_content_provider("text/plain", [&](size_t, httplib::DataSink& sink) {
            const std::string part(1 << 16, 'x');
            sent += part.size();
            // Returns true as long as the client takes the data, so only the client can end this
            // answer.
            return sink.write(part.data(), part.size());
        });
    });
    server.Get("/long", [&](const httplib::Request&, httplib::Response& response) {
        // 20 MiB with an honest length, which is too much as well.
        response.set_content(std::string(20 << 20, 'x'), "text/plain");
    });
    LocalHost host(server);
    for (const char* path : {"/endless", "/long"}) {
        const Http::Response got = Await(Http::Get(host.At(path)));
        EXPECT_EQ(got.Status, 0);
        EXPECT_EQ(got.Body, "");
    }
    // The client must hang up early: the server got rid of less than 100 MiB in parts of 64 KiB.
    EXPECT_LT(sent, 100u << 20);
}

TEST_F(HttpTest, ServersAreLeftThatNeverComeToTheAnswer) {
    std::atomic<bool> begun = false, left = false;
    httplib::Server server;
    server.Get("/", [&](const httplib::Request&, httplib::Response& response) {
        // The header promises chunks, but the provider writes its bytes as they are. A chunk
        // begins with its length in hexadecimal digits, and zeros without an end never complete
        // that number, so no byte of a body ever arrives.
        response.set_header("Transfer-Encoding", "chunked");
        response.set_content_provider("text/plain", [&](size_t, httplib::DataSink& sink) {
            const std::string length(1 << 16, '0');  // of the first part
            begun = true;
            // Writing fails once the client has closed the connection.
            left = !sink.write(length.data(), length.size());
            return !left;
        });
    });
    LocalHost host(server);
    const auto wait = [](const std::atomic<bool>& happened) {
        for (int i = 0; i < 2000 && !happened; i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Engine::Step(0.001);
        }
        return happened.load();
    };
    const auto answer = Http::Get(host.At("/"));
    ASSERT_TRUE(wait(begun));
    EXPECT_FALSE(answer.Given());
    Engine::Step(15);
    EXPECT_TRUE(answer.Given());
    // Giving the answer is not enough: the connection has to be closed too, or the server would go
    // on writing.
    EXPECT_TRUE(wait(left));
}

TEST_F(HttpTest, TrustsNoUnknownCertificate) {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    // Issuer and subject are the same and the key signs itself, so no known authority stands
    // behind it. Signing comes last because it covers the fields set before.
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    X509_sign(certificate, key, EVP_sha256());
    {
        bool reached = false;
        httplib::SSLServer server(certificate, key);
        server.Get("/", [&](const httplib::Request&, httplib::Response&) { reached = true; });
        LocalHost host(server);
        EXPECT_EQ(Await(Http::Get(host.At("/", "https"))).Status, 0);
        // The client has to break off before it sends the request, not merely drop the answer.
        EXPECT_FALSE(reached);
    }
    // Freed only after the block in which the server used them.
    X509_free(certificate);
    EVP_PKEY_free(key);
}
}  // namespace
