#pragma once
// Names at run time: list an enumeration's values or a struct's members once, and saving, loading, binding,
// reading table cells and printing all use that list.
//
//     ENUM(Rarity, Common, Rare, Epic = 10)
//     struct Point { int X = 0; ::Rarity Rarity = ::Rarity::Common; };
//     MEMBERS(Point, X, Rarity)
//     MEMBERS_OF(Point3, Point, Z)              // adds to the members of its base
//
// Both stand at namespace scope, in the namespace of the type.
#include <algorithm>
#include <charconv>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

#define ENUM(Name, ...)                         \
    enum class Name : int { __VA_ARGS__ };      \
    constexpr std::string_view EnumList(Name) { \
        return #__VA_ARGS__;                    \
    }

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires(E e) {
    EnumList(e);
};

namespace describe {
struct EnumTable {
    std::vector<std::string_view> Names;
    std::vector<int> Values;
};
// Reads "A, B = 1000, C" into names and values.
inline EnumTable ReadEnumList(std::string_view list) {
    EnumTable table;
    int next = 0;
    while (!list.empty()) {
        size_t comma = list.find(',');
        std::string_view item = list.substr(0, comma);
        list = comma == list.npos ? std::string_view{} : list.substr(comma + 1);
        size_t start = item.find_first_not_of(" \n\t");
        if (start == item.npos) continue;
        item.remove_prefix(start);
        std::string_view name = item.substr(0, item.find_first_of(" ="));
        if (size_t equals = item.find('='); equals != item.npos) {
            item = item.substr(item.find_first_not_of(" ", equals + 1));
            std::from_chars(item.data(), item.data() + item.size(), next);
        }
        table.Names.push_back(name);
        table.Values.push_back(next++);
    }
    return table;
}
template <DescribedEnum E>
const EnumTable& TableOf() {
    static const EnumTable table = ReadEnumList(EnumList(E{}));
    return table;
}
}  // namespace describe

// The value's name; empty when the enumeration has no such value.
template <DescribedEnum E>
std::string_view EnumName(E value) {
    const auto& table = describe::TableOf<E>();
    for (size_t i = 0; i < table.Values.size(); i++)
        if (table.Values[i] == static_cast<int>(value)) return table.Names[i];
    return {};
}

template <DescribedEnum E>
std::optional<E> EnumParse(std::string_view name) {
    const auto& table = describe::TableOf<E>();
    for (size_t i = 0; i < table.Names.size(); i++)
        if (table.Names[i] == name) return static_cast<E>(table.Values[i]);
    return std::nullopt;
}

// How many values it has.
template <DescribedEnum E>
constexpr size_t EnumCount = static_cast<size_t>(std::ranges::count(EnumList(E{}), ',')) + 1;

// All values in the order in which they are declared.
template <DescribedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (int value : describe::TableOf<E>().Values) values.push_back(static_cast<E>(value));
    return values;
}

// visit(name, pointer to member) for every listed member of T, those of its base first.
template <class T, class Visit>
constexpr void ForEachMember(Visit&& visit) {
    VisitMembers(std::type_identity<T>{}, visit);
}

template <class T>
concept Described = requires(void (*visit)(std::string_view, ...)) {
    VisitMembers(std::type_identity<T>{}, visit);
};

// The name under which T is described.
template <class T>
constexpr std::string_view TypeName() {
    return NameOfType(std::type_identity<T>{});
}

#define MEMBERS(Type, ...)                                                 \
    DESCRIBE_NAME(Type)                                                    \
    template <class Visit>                                                 \
    constexpr void VisitMembers(std::type_identity<Type>, Visit&& visit) { \
        (void)visit;                                                       \
        DESCRIBE_EACH(DESCRIBE_MEMBER, Type, __VA_ARGS__)                  \
    }

#define MEMBERS_OF(Type, Base, ...)                                        \
    DESCRIBE_NAME(Type)                                                    \
    template <class Visit>                                                 \
    constexpr void VisitMembers(std::type_identity<Type>, Visit&& visit) { \
        VisitMembers(std::type_identity<Base>{}, visit);                   \
        DESCRIBE_EACH(DESCRIBE_MEMBER, Type, __VA_ARGS__)                  \
    }

#define DESCRIBE_NAME(Type)                                                            \
    [[maybe_unused]] constexpr std::string_view NameOfType(std::type_identity<Type>) { \
        return #Type;                                                                  \
    }
#define DESCRIBE_MEMBER(Type, name) visit(std::string_view(#name), &Type::name);

// DESCRIBE_EACH(macro, arg, a, b, ...) gives macro(arg, a) macro(arg, b) ... for up to a thousand items.
#define DESCRIBE_EACH(macro, arg, ...) __VA_OPT__(DESCRIBE_EXPAND(DESCRIBE_STEP(macro, arg, __VA_ARGS__)))
#define DESCRIBE_STEP(macro, arg, first, ...) \
    macro(arg, first) __VA_OPT__(DESCRIBE_AGAIN DESCRIBE_PARENS(macro, arg, __VA_ARGS__))
#define DESCRIBE_AGAIN() DESCRIBE_STEP
#define DESCRIBE_PARENS ()
#define DESCRIBE_EXPAND(...) \
    DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(__VA_ARGS__))))
#define DESCRIBE_EXPAND4(...) \
    DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(__VA_ARGS__))))
#define DESCRIBE_EXPAND3(...) \
    DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(__VA_ARGS__))))
#define DESCRIBE_EXPAND2(...) \
    DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(__VA_ARGS__))))
#define DESCRIBE_EXPAND1(...) __VA_ARGS__
