#pragma once
// Requests to servers. The answer comes in a later frame, after 15 seconds at the latest:
//
//     Http::Response answer = co_await Http::Get(address, {user, password});
//
// Certificates are checked. Neither addresses nor logins are ever logged: they name the player.
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/world/routine.h"

namespace Http {
struct Login {
    std::string User, Password;
};
struct Field {
    std::string Name, Value;
};
struct Request {
    std::string Address;
    Login As;                                // none when the user is empty
    std::optional<std::vector<Field>> Form;  // sent in this order; none: GET
};
struct Response {
    int Status = 0;  // 0: no answer
    std::string Body;
    bool Ok() const { return Status >= 200 && Status < 300; }
};

Answer<Response> Get(std::string address, Login as = {});
Answer<Response> Post(std::string address, std::vector<Field> form, Login as = {});

// Percent-encoded, for a value in an address.
std::string Escape(const std::string& text);

// Gives up what is still asked, before the program ends.
void Close();

// A test answers in place of the network; none: the network again.
void SetNetwork(std::function<Response(const Request&)> network);
}  // namespace Http
