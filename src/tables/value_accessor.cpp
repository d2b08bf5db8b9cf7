/*
 * Turns the text of a setting into a value, with the way of reading chosen by type at compile
 * time. Lists are split at commas and read item by item through the accessor of their element
 * type. RandomAccessor reads both bounds through ValueAccessor too, then draws between them.
 */
#include "tables/value_accessor.h"

#include "platform/random.h"
#include "platform/texts.h"
#include "tables/read_cell.h"

template <class T>
T ValueAccessor<T>::Get(std::string_view value) {
    if constexpr (requires { typename cells::Kind<T>::List; }) {
        T list;
        for (std::string_view item : Split(value, ','))
            list.push_back(ValueAccessor<typename T::value_type>::Get(item));
        return list;
    } else if constexpr (std::same_as<T, bool>) {
        // Trimming and lowering let " TRUE " read like "true".
        return cells::ReadBool(Lower(Trimmed(std::string(value))));
    } else if constexpr (std::same_as<T, float>) {
        if (value.find(';') != value.npos) cells::Refuse(value, "is no number");
        return static_cast<float>(Fields(value).Number(0));
    } else {
        return ReadCell<T>(value);
    }
}

template <class T>
T RandomAccessor<T>::Get(std::string_view value) {
    auto bounds = Split(value, '-');
    // "3-5" gives the bounds 3 and 5; a text without '-' has one part and is refused.
    if (bounds.size() < 2) cells::Refuse(value, "is no range");
    T from = ValueAccessor<T>::Get(bounds[0]), to = ValueAccessor<T>::Get(bounds[1]);
    if constexpr (std::same_as<T, int>)
        return Random::IntTo(from, to);
    else
        return static_cast<T>(Random::Number(from, to));
}

// The template bodies are visible only here, so a further type needs its own line below to link.
template struct ValueAccessor<std::string>;
template struct ValueAccessor<int>;
template struct ValueAccessor<float>;
template struct ValueAccessor<bool>;
template struct ValueAccessor<std::vector<std::string>>;
template struct ValueAccessor<std::vector<int>>;
template struct ValueAccessor<std::vector<float>>;
template struct ValueAccessor<std::vector<bool>>;
template struct RandomAccessor<int>;
template struct RandomAccessor<float>;
