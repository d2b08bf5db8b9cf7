// Parsed once instead of in every file: what the lower folders include all the time, and what seldom changes.
// Files still include what they use.
#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <numeric>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <variant>
#include <vector>

#include "platform/datetime.h"
#include "platform/describe.h"
#include "platform/dictionary.h"
#include "platform/geometry.h"
#include "platform/log.h"
#include "platform/owner.h"
#include "platform/world/object.h"
#include "platform/world/routine.h"
