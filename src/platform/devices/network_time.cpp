/*
 * Asks a time server for the time with a single UDP packet over IPv4. Ask starts a detached thread
 * that runs Exchange, which sends the request, waits at most three seconds for the reply and has
 * Read check and convert it. A name that isn't found, a silent server and a useless reply all end
 * as an empty result in the future.
 */
#include "platform/devices/network_time.h"

#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <memory>
#include <thread>

namespace {
constexpr size_t Size = 48;
constexpr int Patience = 3;  // seconds

// Highest byte first, as the network has it: 01 02 gives 258.
uint32_t Number(std::span<const uint8_t> bytes) {
    uint32_t number = 0;
    for (uint8_t byte : bytes) number = number << 8 | byte;
    return number;
}

std::optional<DateTime> Exchange(const std::string& server) {
    const size_t colon = server.find(':');
    const std::string host = server.substr(0, colon);
    const std::string port = colon == std::string::npos ? "123" : server.substr(colon + 1);
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), port.c_str(), &wanted, &found) != 0) return {};
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, freeaddrinfo);
    const int socket = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    if (socket < 0) return {};
    const timeval patience{Patience, 0};
    setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
    std::array<uint8_t, Size> message{0x1B};  // version 3, from a client
    ssize_t length = -1;
    // Connected, it hears nobody but the server.
    if (connect(socket, address->ai_addr, address->ai_addrlen) == 0 &&
        send(socket, message.data(), Size, 0) == Size)
        length = recv(socket, message.data(), Size, 0);
    close(socket);
    return NtpDateTime::Read(std::span(message).first(length < 0 ? 0 : static_cast<size_t>(length)));
}
}  // namespace

std::optional<DateTime> NtpDateTime::Read(std::span<const uint8_t> reply) {
    if (reply.size() < Size) return {};
    const int mode = reply[0] & 7, stratum = reply[1];
    const uint32_t seconds = Number(reply.subspan(40, 4)), fraction = Number(reply.subspan(44, 4));
    constexpr int server = 4;
    // Stratum 0 is a refusal, 16 a server that has no time itself.
    if (mode != server || stratum < 1 || stratum > 15 || seconds == 0) return {};
    // Their count began in 1900 and begins anew in 2036.
    const int64_t since = seconds + (seconds >> 31 ? int64_t{0} : int64_t{1} << 32);
    // `since` reaches from 1968 to 2104, as a count below 2^31 is taken for one begun in 2036. The
    // fraction is in parts of 2^32: 0x80000000 is half a second.
    return DateTime::Utc(1900, 1, 1) +
           TimeSpan{since * TimeSpan::Second + ((fraction * TimeSpan::Second) >> 32)};
}

std::future<std::optional<DateTime>> NtpDateTime::Ask(const std::string& server) {
    // Its future, unlike that of std::async, doesn't wait when dropped. The name is copied, as the
    // thread may outlive the caller's.
    std::packaged_task<std::optional<DateTime>()> exchange([server] { return Exchange(server); });
    auto time = exchange.get_future();
    std::thread(std::move(exchange)).detach();  // a name may take long to find, and the game may end before
    return time;
}
