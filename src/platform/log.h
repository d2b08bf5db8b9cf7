#pragma once
// One line a message on the error output. Names what went wrong and where; never identities or tokens.
#include <string>
#include <string_view>
#include <typeinfo>

namespace Log {
void Info(std::string_view message);   // shown only when switched on
void Error(std::string_view message);  // always shown
void EnableInfo(bool enabled);
// Everything logged as an error since the last call, a line each. Tests ask for it.
std::string_view Errors();
void ClearErrors();

std::string NameOf(const std::type_info& type);
// Inside a catch block: logs what was thrown, with the name of where it came from.
void Caught(std::string_view where);
// One of many: what it throws is logged, and its neighbours go on.
template <class F>
void Guard(const std::type_info& type, F&& run) {
    try {
        run();
    } catch (...) {
        Caught(NameOf(type));
    }
}
}  // namespace Log
