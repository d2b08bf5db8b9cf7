/*
 * Runs a given httplib server on a thread of its own for as long as the object lives. The
 * constructor returns once the server is running, so requests can follow at once.
 */
#pragma once
// A server of this machine, on a free port.
#include <httplib.h>

#include <string>
#include <thread>

struct LocalHost {
    explicit LocalHost(httplib::Server& server) : server(server), port(server.bind_to_any_port("127.0.0.1")) {
        thread = std::thread([this] { this->server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~LocalHost() {
        // Ends the listening; without it, join would never return.
        server.stop();
        thread.join();
    }
    std::string At(const std::string& path, const std::string& scheme = "http") const {
        return scheme + "://127.0.0.1:" + std::to_string(port) + path;
    }
    httplib::Server& server;
    int port;
    std::thread thread;
};
