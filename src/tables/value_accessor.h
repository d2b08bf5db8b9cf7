#pragma once
// Settings that are kept as texts, read as what somebody asks for. What can't be read throws
// std::invalid_argument.
#include <string>
#include <string_view>
#include <vector>

// "true", " 1,000.5", "1, 2, 3"
template <class T>
struct ValueAccessor {
    static T Get(std::string_view value);
};
using StringAccessor = ValueAccessor<std::string>;
using IntAccessor = ValueAccessor<int>;
using FloatAccessor = ValueAccessor<float>;
using BoolAccessor = ValueAccessor<bool>;
using StringArrayAccessor = ValueAccessor<std::vector<std::string>>;
using IntArrayAccessor = ValueAccessor<std::vector<int>>;
using FloatArrayAccessor = ValueAccessor<std::vector<float>>;
using BoolArrayAccessor = ValueAccessor<std::vector<bool>>;

// "3-5": drawn from there, both included.
template <class T>
struct RandomAccessor {
    static T Get(std::string_view value);
};
using IntRandomAccessor = RandomAccessor<int>;
using FloatRandomAccessor = RandomAccessor<float>;
