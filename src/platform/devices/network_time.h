#pragma once
// The true time, as a time server tells it (SNTP).
#include <cstdint>
#include <future>
#include <optional>
#include <span>
#include <string>

#include "platform/datetime.h"

namespace NtpDateTime {
// None: the reply is none of a server that knows the time.
std::optional<DateTime> Read(std::span<const uint8_t> reply);

// Asks "host" or "host:port" once, in a thread of its own. None: nothing sound came within three seconds.
// Whoever no longer waits may drop the answer.
std::future<std::optional<DateTime>> Ask(const std::string& server);
}  // namespace NtpDateTime
