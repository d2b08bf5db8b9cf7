/*
 * Answers the game's cloud requests over HTTP on this machine, out of fields that a test sets and
 * reads. All routes run through one wrapper that counts the request, can hold it back, checks the
 * login and then lets Answer or the route's own handler write the body. The handlers run on other
 * threads than the test, which therefore waits with Await while the game's clock goes on.
 * Construction points CloudServer here and destruction clears it again.
 */
#pragma once
// The game's own server, as large as tests need it: it keeps the copy of one player.
#include <atomic>
#include <functional>

#include "app/services/cloud/cloud_server.h"
#include "core/json.h"
#include "local_host.h"
#include "platform/devices/driver.h"

class GameServer {
  public:
    GameServer() {
        auto route = [this](auto own) {
            return [this, own](const httplib::Request& request, httplib::Response& response) {
                // Counted before the hold and the login check, so a test can see that a hanging or
                // refused request has arrived.
                Asked++;
                while (Hangs) std::this_thread::sleep_for(std::chrono::milliseconds(1));
                bool known = request.get_header_value("Authorization") == "Basic Z2FtZTpzZWNyZXQ=";
                if (!known) return void(response.status = 401);
                // Answer replaces the route's handler altogether: while it is set, a post changes
                // neither Data nor Posts.
                response.set_content(Answer ? Answer(request) : own(request), "application/json");
            };
        };
        server.Get("/api/v1/", route([](auto&) { return "{}"; }));
        server.Get("/api/v1/user_data/version", route([this](auto&) { return Sound(false); }));
        server.Get("/api/v1/user_data/get", route([this](auto&) { return Sound(true); }));
        server.Get("/api/v1/gift_code/get", route([this](auto& request) {
                       return request.get_param_value("id") == "LEMON"
                                  ? Gift(Worth)
                                  : R"({"status":404,"message":"Unknown"})";
                   }));
        // Its library reads no form of this length by itself.
        server.Post("/api/v1/user_data/set",
                    [set = route([this](auto& request) {
                         Data = request.get_param_value("data");
                         Code = std::stoi(request.get_param_value("code"));
                         // Counted last, so a test that sees Posts change finds Data and Code
                         // already written.
                         Posts++;
                         return Sound(true);
                     })](const httplib::Request& request, httplib::Response& response,
                         const httplib::ContentReader& read) {
                        // The request is const, so a copy gathers the body part by part.
                        httplib::Request whole = request;
                        read([&](const char* part, size_t length) {
                            whole.body.append(part, length);
                            return true;
                        });
                        // The handler asks for form fields with get_param_value, which finds them
                        // only once the body is parsed into params.
                        httplib::detail::parse_query_text(whole.body, whole.params);
                        set(whole, response);
                    });
        server.Post("/api/v1/user_data/delete", route([this](auto& request) {
                        // The same id that Sound hands out; its space arrives intact only if the
                        // game escapes the form correctly.
                        if (request.get_param_value("uid") != "u 1") return R"({"status":400})";
                        Data.clear();
                        Code = 0;
                        return R"({"status":200})";
                    }));
        Use();
    }
    void Use() { CloudServer::Get() = {host.At(""), "game", "secret"}; }  // loading the game forgets it
    ~GameServer() {
        // Held handlers must end first, or stopping the host would wait for them forever.
        Hangs = false;
        CloudServer::Get() = {};
    }

    static std::string Gift(const std::string& value) {
        std::string text = R"({"status":200,"data":{"value":)";
        Json::AppendText(text, value);
        return text + "}}";
    }
    std::string Sound(bool data) const {
        std::string text = R"({"status":200,"message":"","data":{"uid":"u 1","version":")" + Version +
                           R"(","code":)" + std::to_string(Code);
        if (data) Json::AppendText(text += ",\"data\":", Data);
        return text + "}}";
    }
    // Answers need real time, however fast the game runs.
    static bool Await(const std::function<bool()>& happened) {
        // 3000 rounds sleep for at least 3 real seconds but pass only 6 on the game's clock.
        for (int i = 0; i < 3000 && !happened(); i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Driver::Pass(0.002, 0.002);
        }
        return happened();
    }
    // Gives an empty T when no answer comes in time. The type needs its leading :: because the
    // member Answer hides it.
    template <class T>
    static T Await(const ::Answer<T>& answer) {
        return Await([&] { return answer.Given(); }) ? answer.Value() : T{};
    }

    // Read and written by the test only while nothing is asked.
    std::string Data, Version = "1.0.0", Worth;
    int Code = 0;
    std::function<std::string(const httplib::Request&)> Answer;  // in place of a sound one
    // Atomic, because the server's threads and the test use them at the same time.
    std::atomic<int> Asked = 0, Posts = 0;
    std::atomic<bool> Hangs = false;

  private:
    // The order matters: host binds server in its constructor and is destroyed before it, and both
    // go before the fields above that the handlers use.
    httplib::Server server;
    LocalHost host{server};
};
