#include "platform/log.h"

#include <cstdio>
#include <string>

namespace {
bool infoEnabled = false;
std::string errors;

void Print(std::string_view message) {
    std::fprintf(stderr, "%.*s\n", static_cast<int>(message.size()), message.data());
}
}  // namespace

void Log::Info(std::string_view message) {
    if (infoEnabled) Print(message);
}

void Log::Error(std::string_view message) {
    Print(message);
    constexpr size_t limit = 64 * 1024;
    if (errors.size() < limit) errors.append(message).push_back('\n');
}

void Log::EnableInfo(bool enabled) {
    infoEnabled = enabled;
}
std::string_view Log::Errors() {
    return errors;
}
void Log::ClearErrors() {
    errors.clear();
}
