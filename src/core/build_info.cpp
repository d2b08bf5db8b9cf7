/*
 * Takes version and build from macros defined outside the code.
 */
#include "core/build_info.h"

const std::string_view BuildInfo::Version = ZESTORIA_VERSION;
const std::string_view BuildInfo::BuildId = ZESTORIA_BUILD;
