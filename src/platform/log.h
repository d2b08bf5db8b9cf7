#pragma once
// One line a message on the error output. Names what went wrong and where; never identities or tokens.
#include <string_view>

namespace Log {
void Info(std::string_view message);   // shown only when switched on
void Error(std::string_view message);  // always shown
void EnableInfo(bool enabled);
// For tests: everything logged as an error since the last call, a line each.
std::string_view Errors();
void ClearErrors();
}  // namespace Log
