/*
 * Prints messages to the error output and also gathers the errors in memory, up to a limit.
 */
#include "platform/log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>

namespace {
bool infoEnabled = false;
std::string errors;

void Print(std::string_view message) {
    // The length is passed along because a string_view need not end in a null character.
    std::fprintf(stderr, "%.*s\n", static_cast<int>(message.size()), message.data());
}
}  // namespace

void Log::Info(std::string_view message) {
    if (infoEnabled) Print(message);
}

void Log::Error(std::string_view message) {
    Print(message);
    constexpr size_t limit = 64 * 1024;
    // Checked before appending, so the last message may run past the limit; later ones are only
    // printed.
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

std::string Log::NameOf(const std::type_info& type) {
    int status = 0;
    // The demangled name is allocated with malloc, hence free. On failure it is null and the raw
    // name serves.
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return name ? name.get() : type.name();
}

void Log::Caught(std::string_view where) {
    try {
        // Needs an exception in flight; without one this ends the program.
        throw;
    } catch (const std::exception& failure) {
        Error(std::string(where) + " failed: " + failure.what());
    } catch (...) {
        Error(std::string(where) + " failed");
    }
}
