/*
 * Turns described types into JSON text and back, choosing the form at compile time from the type
 * of the value. Write and Read are the centre: they handle plain values themselves and pass
 * objects, dictionaries and variants to helpers, which call them again for what is inside. Reading
 * goes over an existing value, so what the text lacks keeps what it had. RECORD ties a type to
 * this by handing Add a set of functions that work on an Owner and cast it to the registered type.
 */
#pragma once
// Writes and reads described types. Include it only where a RECORD stands: it is heavy.
#include <algorithm>
#include <concepts>
#include <limits>
#include <memory>
#include <optional>
#include <typeindex>
#include <variant>
#include <vector>

#include "core/json_serializer.h"
#include "platform/datetime.h"
#include "platform/describe.h"
#include "platform/dictionary.h"

// The constant exists for its initializer, which registers the type at program start. Its name is
// pasted from Type, so Type must be a plain identifier without a namespace.
#define RECORD(Type) [[maybe_unused]] static const bool recordOf##Type = records::Register<Type>();

namespace records {
bool Add(std::type_index type, const RecordType& record);
std::string DateText(DateTime date);
// Empty when the text is no date; Read then keeps the date it had.
std::optional<DateTime> ReadDate(std::string_view text);

template <class T>
constexpr bool IsList = false;
template <class T>
constexpr bool IsList<std::vector<T>> = true;
template <class T>
constexpr bool IsDictionary = false;
template <class K, class V>
constexpr bool IsDictionary<Dictionary<K, V>> = true;
template <class T>
constexpr bool IsVariant = false;
template <class... T>
constexpr bool IsVariant<std::variant<T...>> = true;
// The comparison with the full type matters, since a vector has a value_type too. A unique_ptr
// with a deleter of its own does not match.
template <class T>
concept Nullable = requires(T& value) {
    requires std::same_as<T, std::optional<typename T::value_type>>;
}
|| requires(T& value) {
    requires std::same_as<T, std::unique_ptr<typename T::element_type>>;
};

// Declared ahead because the helpers below call it for member types such as int, for which a later
// definition would not be found.
template <class T>
void Write(const T& value, std::string& out);

// A key that writes as a text.
template <class K>
std::string KeyText(const K& key) {
    if constexpr (DescribedEnum<K>) {
        std::string_view name = EnumName(key);
        // An enum value without a name is written as its number in quotes, which ReadEnumName
        // understands.
        return name.empty() ? std::to_string(static_cast<int>(key)) : std::string(name);
    } else {
        return key;
    }
}

// Names the members that are stored only while they hold something.
template <class T>
concept HasOptional = requires {
    T::Optional;
};

// A `type` that is not empty is added as a last member, $type, by which ReadVariant finds the
// class again.
template <class T>
void WriteMembers(const T& value, std::string& out, std::string_view type) {
    out += '{';
    bool first = true;
    auto name = [&](std::string_view text) {
        if (!std::exchange(first, false)) out += ',';
        (out += '"').append(text) += "\":";
    };
    ForEachMember<T>([&](std::string_view member, auto pointer) {
        // The member goes into a text of its own first, so that it can still be left out together
        // with its name and comma.
        std::string text;
        Write(value.*pointer, text);
        if constexpr (HasOptional<T>) {
            std::string usual;
            Write(T().*pointer, usual);
            // Left out when it is listed in Optional and writes the same as in a new T. With a
            // default of 0, a stored 0 vanishes and comes back from the fresh object that Register
            // reads into.
            if (text == usual && std::ranges::count(T::Optional, member)) return;
        }
        name(member);
        out += text;
    });
    if (!type.empty()) {
        name("$type");
        Json::AppendText(out, type);
    }
    out += '}';
}

template <class K, class V>
void WriteDictionary(const Dictionary<K, V>& entries, std::string& out) {
    // Texts and named enums can be JSON names and give an object. Other keys give a list of pairs:
    // 3 with 5 becomes [{"Key":3,"Value":5}]. An empty dictionary is {} for both.
    constexpr bool texts = std::is_same_v<K, std::string> || DescribedEnum<K>;
    if (texts || entries.Empty()) {
        out += '{';
        for (auto& entry : entries) {
            // No written value ends in an opening brace, so finding one here means that this is
            // the first entry.
            if (out.back() != '{') out += ',';
            // This branch is compiled for other keys too, because of the empty case, and KeyText
            // has no form for those. The loop does not run for them.
            if constexpr (texts) Json::AppendText(out, KeyText(entry.Key));
            out += ':';
            Write(entry.Value, out);
        }
        out += '}';
        return;
    }
    out += '[';
    for (auto& entry : entries) {
        out += out.back() == '[' ? "{\"Key\":" : ",{\"Key\":";
        Write(entry.Key, out);
        out += ",\"Value\":";
        Write(entry.Value, out);
        out += '}';
    }
    out += ']';
}

template <class T>
void Write(const T& value, std::string& out) {
    // Must come before the integers, as bool is one of them and would be written as 1 or 0.
    if constexpr (std::is_same_v<T, bool>) {
        out += value ? "true" : "false";
    } else if constexpr (std::is_integral_v<T>) {
        // Values of all widths go through int64_t; an unsigned 64-bit value above the signed
        // maximum turns negative here, and Read turns it back.
        out += std::to_string(static_cast<int64_t>(value));
    } else if constexpr (std::is_floating_point_v<T>) {
        out += Json::NumberText(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        Json::AppendText(out, value);
    } else if constexpr (DescribedEnum<T>) {
        Json::AppendText(out, KeyText(value));
    } else if constexpr (std::is_same_v<T, DateTime>) {
        Json::AppendText(out, DateText(value));
    } else if constexpr (IsList<T>) {
        out += '[';
        for (size_t i = 0; i < value.size(); i++) {
            if (i > 0) out += ',';
            Write<typename T::value_type>(value[i], out);
        }
        out += ']';
    } else if constexpr (IsDictionary<T>) {
        WriteDictionary(value, out);
    } else if constexpr (Nullable<T>) {
        if (value)
            Write(*value, out);
        else
            out += "null";
    } else if constexpr (IsVariant<T>) {
        // One of several classes at a place: it names itself.
        std::visit(
            [&out](auto& one) { WriteMembers(one, out, TypeName<std::remove_cvref_t<decltype(one)>>()); },
            value);
    } else {
        // A type that fits no branch above stops the build here instead of being stored
        // incompletely.
        static_assert(Described<T>, "List the type's members with MEMBERS.");
        WriteMembers(value, out, {});
    }
}

// Reads over what the value holds; leaves it alone when the text holds something else.
template <class T>
void Read(T& value, const JsonValue& json);

template <class T>
void ReadObject(T& value, const JsonValue& json) {
    // Goes by the type's members, not by the text: names it does not know are passed over, and the
    // order in the text does not matter.
    ForEachMember<T>([&](std::string_view name, auto pointer) {
        if (const JsonValue* member = json.Find(name)) Read(value.*pointer, *member);
    });
}

template <DescribedEnum E>
std::optional<E> ReadEnumName(std::string_view text) {
    if (auto value = EnumParse<E>(text)) return value;
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be the number, so 7 is taken and 7x is not. The number need not belong
    // to a named value.
    return error == std::errc{} && end == text.data() + text.size() ? std::optional(static_cast<E>(number))
                                                                    : std::nullopt;
}

template <class K, class V>
void ReadDictionary(Dictionary<K, V>& entries, const JsonValue& json) {
    auto set = [&entries](K key, const JsonValue& stored) {
        // The value is read into a new V, so nothing of an earlier entry under this key is mixed
        // in. Entries that the text does not mention stay.
        V value{};
        Read(value, stored);
        entries.Set(key, std::move(value));
    };
    // Both forms are tried whatever the key type, since an empty dictionary is stored as an object
    // even when its keys would need a list.
    if (auto list = json.As<JsonValue::List>()) {
        for (auto& entry : *list) {
            const JsonValue *key = entry.Find("Key"), *value = entry.Find("Value");
            K read{};
            // A pair that lacks its key or its value is passed over.
            if (key && value) Read(read, *key), set(std::move(read), *value);
        }
    } else if (auto object = json.As<JsonValue::Object>()) {
        for (auto& [name, value] : *object) {
            if constexpr (std::is_same_v<K, std::string>) {
                // Names beginning with $, such as $type, tell about the object and are no entries.
                if (!name.starts_with('$')) set(name, value);
            } else if constexpr (DescribedEnum<K>) {
                // An entry whose key names no known value and is no number is dropped; the others
                // are still read.
                if (auto key = ReadEnumName<K>(name)) set(*key, value);
            }
        }
    }
}

template <class... T>
void ReadVariant(std::variant<T...>& value, const JsonValue& json) {
    const JsonValue* type = json.Find("$type");
    // Without a $type that is a text, or with one that names none of the classes, the variant
    // stays as it is.
    const std::string* name = type ? type->As<std::string>() : nullptr;
    auto take = [&]<class One>(std::type_identity<One>) {
        if (!name || *name != TypeName<One>()) return;
        // A variant that already holds the named class keeps it, so members missing in the text
        // keep their values. Otherwise reading starts from a new one.
        if (!std::holds_alternative<One>(value)) value = One{};
        ReadObject(std::get<One>(value), json);
    };
    (take(std::type_identity<T>{}), ...);
}

template <class T>
void Read(T& value, const JsonValue& json) {
    // As in Write, bool must be told apart before the integers.
    if constexpr (std::is_same_v<T, bool>) {
        if (auto truth = json.As<bool>()) value = *truth;
    } else if constexpr (std::is_integral_v<T>) {
        // Unsigned ones above the signed maximum were written as negative numbers.
        if (auto whole = json.Integer())
            if (sizeof(T) == sizeof(int64_t) || std::in_range<T>(*whole)) value = static_cast<T>(*whole);
    } else if constexpr (std::is_floating_point_v<T>) {
        if (auto number = json.Number()) value = static_cast<T>(*number);
    } else if constexpr (std::is_same_v<T, std::string>) {
        // Null empties a text, where numbers, enums and dates ignore it.
        if (auto text = json.As<std::string>())
            value = *text;
        else if (json.IsNull())
            value.clear();
    } else if constexpr (DescribedEnum<T>) {
        // Enums are taken by name or by number. An unknown name or a number outside int leaves the
        // old value.
        if (auto text = json.As<std::string>())
            value = ReadEnumName<T>(*text).value_or(value);
        else if (auto whole = json.Integer(); whole && std::in_range<int>(*whole))
            value = static_cast<T>(*whole);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        if (auto text = json.As<std::string>()) value = ReadDate(*text).value_or(value);
    } else if constexpr (IsList<T>) {
        if (json.IsNull()) value.clear();
        if (auto list = json.As<JsonValue::List>()) {
            // The list grows but does not shrink: five elements read over with a list of three
            // keep their last two. Null is what empties it.
            if (value.size() < list->size()) value.resize(list->size());
            for (size_t i = 0; i < list->size(); i++) {
                // Read needs a real reference, which an element of vector<bool> cannot give, so
                // the element is moved out and back. It keeps what it held where the text is
                // silent.
                typename T::value_type element = std::move(value[i]);
                Read(element, (*list)[i]);
                value[i] = std::move(element);
            }
        }
    } else if constexpr (IsDictionary<T>) {
        // After a null, ReadDictionary finds neither a list nor an object and adds nothing.
        if (json.IsNull()) value.Clear();
        ReadDictionary(value, json);
    } else if constexpr (Nullable<T>) {
        if (json.IsNull()) {
            value.reset();
        } else {
            if constexpr (requires { typename T::element_type; }) {
                // There must be something to read into. A value that exists already is read over
                // rather than replaced.
                if (!value) value = std::make_unique<typename T::element_type>();
            } else if (!value) {
                value.emplace();
            }
            Read(*value, json);
        }
    } else if constexpr (IsVariant<T>) {
        ReadVariant(value, json);
    } else {
        if (json.As<JsonValue::Object>()) ReadObject(value, json);
    }
}

// A record whose stored members are others than its own has a type Stored: made from the record, read, and
// restored, it is the record again. The record's own members are read as older versions stored them.
template <class T>
concept StoredOtherwise = requires {
    typename T::Stored;
};

template <std::derived_from<Owner> T>
bool Register() {
    return Add(typeid(T), {.Name = TypeName<T>(),
                           .Write =
                               [](const Owner& owner, std::string& out) {
                                   // The cast is unchecked: the owner passed in must really be a
                                   // T, the type under which these functions were added.
                                   const T& record = static_cast<const T&>(owner);
                                   if constexpr (StoredOtherwise<T>)
                                       WriteMembers(typename T::Stored(record), out, {});
                                   else
                                       WriteMembers(record, out, {});
                               },
                           .Read =
                               [](Owner& record, const JsonValue& object) {
                                   if constexpr (StoredOtherwise<T>) {
                                       // The text is read twice. The first pass fills the record's
                                       // own members, from which Stored is made; the second lays
                                       // the stored members over it, so they win where both are
                                       // present.
                                       T older;
                                       ReadObject(older, object);
                                       typename T::Stored stored{older};
                                       ReadObject(stored, object);
                                       stored.Restore();
                                       // Stored derives from T, and only its T part is copied into
                                       // the record. Restore must run before this, or that part
                                       // would lack what the stored members hold.
                                       static_cast<T&>(record) = static_cast<T&>(stored);
                                   } else {
                                       // Reading into a new T gives missing members their defaults
                                       // rather than what the record held before. The record
                                       // changes only once reading is done.
                                       T fresh;
                                       ReadObject(fresh, object);
                                       static_cast<T&>(record) = std::move(fresh);
                                   }
                               },
                           .Reset = [](Owner& record) { static_cast<T&>(record) = T(); }});
}
}  // namespace records
