/*
 * Sends requests over HTTP, each in a thread of its own, and hands the answer back through
 * Engine::Post. Get and Post lead to Send, which puts an Exchange into `exchanges` and starts the
 * routine GiveUp beside it; that one answers with an empty response when time runs out and shuts
 * the socket until the Exchange is gone. The posted callback erases the Exchange, whose destructor
 * joins the thread. With a replacement set, no Exchange is made.
 */
#include "platform/devices/http.h"

#include <fcntl.h>
#include <httplib.h>

#include <atomic>
#include <csignal>
#include <list>
#include <mutex>
#include <thread>

#include "platform/world/engine.h"
#include "platform/world/time.h"

namespace {
constexpr int Patience = 15;         // seconds
constexpr size_t Longest = 2 << 20;  // answer, in bytes: a whole progress takes a twentieth

std::function<Http::Response(const Http::Request&)> replacement;

std::string Encoded(const std::vector<Http::Field>& form) {
    std::string body;
    for (auto& [name, value] : form)
        body += (body.empty() ? "" : "&") + Http::Escape(name) + "=" + Http::Escape(value);
    return body;
}

// One request in a thread of its own.
class Exchange : public Owner {
  public:
    Exchange(const Http::Request& request, size_t path)
        : client(request.Address.substr(0, path)),
          path(path < request.Address.size() ? request.Address.substr(path) : "/") {
        client.set_connection_timeout(Patience);
        client.set_read_timeout(Patience);
        client.set_write_timeout(Patience);
        client.set_socket_options([this](socket_t opened) { Follow(opened); });
        client.set_url_encode(false);  // it is already
        if (!request.As.User.empty()) client.set_basic_auth(request.As.User, request.As.Password);
        if (request.Form) body = Encoded(*request.Form);
    }
    void Start(std::function<void(Http::Response)> done) {
        thread = std::thread([this, done = std::move(done)] {
            httplib::Request request;
            request.method = body ? "POST" : "GET";
            request.path = path;
            if (body) {
                request.body = *body;
                request.set_header("Content-Type", "application/x-www-form-urlencoded");
            }
            Http::Response response;
            request.content_receiver = [&](const char* part, size_t size, uint64_t, uint64_t) {
                response.Body.append(part, size);
                // False breaks the request off: an answer over 2,097,152 bytes ends like one that
                // never came, with status 0 and no body.
                return response.Body.size() <= Longest;
            };
            if (auto result = client.send(request))
                response.Status = result->status;
            else
                response = {};
            finished = true;
            // `done` erases this Exchange, whose destructor joins this very thread, so it can't be
            // called from here.
            Engine::Post([done, response = std::move(response)] { done(response); });
        });
    }
    // Ends whatever it waits for. While it still looks for the server there may be nothing to end yet.
    void Shut() {
        std::lock_guard lock(mutex);
        ::shutdown(socket, SHUT_RDWR);
    }
    // Nobody waits for a server when the program ends.
    ~Exchange() {
        // Start must have been called before, as only its thread sets `finished`.
        while (!finished) {
            Shut();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        thread.join();
        ::close(socket);
    }

  private:
    // Keeps a number of its own for the socket: that of the client is free for any other file as soon as the
    // request is over.
    void Follow(socket_t opened) {
        std::lock_guard lock(mutex);
        ::close(socket);
        // Both numbers stand for one connection, so shutting this one ends the client's wait too.
        socket = ::fcntl(opened, F_DUPFD_CLOEXEC, 0);
    }

    httplib::Client client;
    std::string path;
    std::optional<std::string> body;
    std::atomic<bool> finished = false;
    std::mutex mutex;
    socket_t socket = -1;
    std::thread thread;
};
std::list<Exchange> exchanges;

Routine GiveUp(Answer<Http::Response> answer, Ref<Exchange> exchange) {
    // The client's timeouts hold for each wait by itself, so a server that sends a byte every ten
    // seconds would never meet them; this limit holds for the whole.
    double end = Time::Real() + Patience;
    co_await Until{[=] { return answer.Given() || Time::Real() >= end; }};
    answer.Give({});
    while (exchange) {
        exchange->Shut();
        co_yield NextFrame();
    }
}

Answer<Http::Response> Send(Http::Request request) {
    Answer<Http::Response> answer;
    if (replacement) {
        Engine::Post([answer, request = std::move(request)] { answer.Give(replacement(request)); });
        return answer;
    }
    static const Owner waiting;
    std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up must not end the game
    size_t host = request.Address.find("://");
    size_t path = request.Address.find_first_of("/?", host == std::string::npos ? 0 : host + 3);
    // A list, as its elements never move: the callback keeps the iterator and the thread keeps
    // `this` while others come and go.
    auto exchange = exchanges.emplace(exchanges.end(), request, path);
    exchange->Start([answer, exchange](Http::Response response) {
        exchanges.erase(exchange);
        answer.Give(std::move(response));
    });
    Routines::StartFor(&waiting, GiveUp(answer, &*exchange), Segment::Real);
    return answer;
}
}  // namespace

Answer<Http::Response> Http::Get(std::string address, Login as) {
    return Send({std::move(address), std::move(as), {}});
}

Answer<Http::Response> Http::Post(std::string address, std::vector<Field> form, Login as) {
    // An empty form is still a form: it makes a POST with an empty body.
    return Send({std::move(address), std::move(as), std::move(form)});
}

void Http::Close() {
    exchanges.clear();
}

std::string Http::Escape(const std::string& text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    // Unsigned, or bytes above 127 could be negative and index outside of `digits`. "é" is C3 A9
    // in UTF-8 and becomes "%C3%A9"; a space becomes "%20".
    for (unsigned char c : text)
        if (c < 128 && (std::isalnum(c) ||
                        std::string_view("-_.~").find(static_cast<char>(c)) != std::string_view::npos))
            escaped += static_cast<char>(c);
        else
            escaped += {'%', digits[c >> 4], digits[c & 15]};
    return escaped;
}

void Http::SetNetwork(std::function<Response(const Request&)> network) {
    replacement = std::move(network);
}
